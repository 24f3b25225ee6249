namespace Zephyrine;

/// <summary>The player's account, and the copy of his save on its server.</summary>
public interface IPlayerAccount
{
    /// <summary>The name of the save. If it is a number, it is also the player's number in the save.</summary>
    string UserId { get; }

    /// <summary>The id under which the player has played here before he had this account; null when there is none.</summary>
    string? FormerId => null;

    /// <summary>Called when the account takes over the save of <see cref="FormerId"/>.</summary>
    void TookOver() { }

    /// <summary>The copy that was downloaded; null without a server.</summary>
    CloudEventInfo? CloudLoadEventInfo => null;

    /// <summary>The state of the last upload.</summary>
    CloudEventInfo? CloudSaveEventInfo => null;

    /// <summary>Called when the save of this device was read.</summary>
    /// <param name="written">When it was written; null when there was none for this account that could be used.</param>
    /// <param name="isSpare">The newest copy was damaged, so this is an older one.</param>
    /// <param name="fromServer">It is the server's copy, because this device had none.</param>
    /// <returns>A later save of this device that takes its place, or null.</returns>
    GameProfileData? FindLaterSave(DateTime? written, bool isSpare, bool fromServer) => null;

    /// <summary>Called when this device has a newer save than the server.</summary>
    void SaveWritten() { }

    /// <summary>Starts to upload a save; <see cref="CloudSaveEventInfo"/> shows when it is done.</summary>
    void SendSave(string text) { }

    /// <summary>The number of the present day on the account's server.</summary>
    int Day => (int)(Epoch.Seconds(Time.UtcNow) / TimeSpan.SecondsPerDay);

    /// <summary>Sends a question to the account's server; does nothing without one.</summary>
    void AskServer(string uri, (string Name, string Value)[] args, Action<Dict> answered, string checkSum = "") { }

    /// <summary>Merges the records of the classic game from two copies of a save.</summary>
    string? JoinClassicRecords(string? mine, string? theirs) => string.IsNullOrEmpty(mine) ? theirs : mine;
}
