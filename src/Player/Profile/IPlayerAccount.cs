namespace Zephyrine;

/// <summary>The account that plays, and the copy of its save that a server keeps.</summary>
public interface IPlayerAccount
{
    /// <summary>Names the save; as a number it also names the player in it.</summary>
    string UserId { get; }

    /// <summary>The id under which somebody has played here before this account had ever saved anything; null when there is none.</summary>
    string? FormerId => null;

    /// <summary>The copy that was fetched; null where there is no server.</summary>
    CloudEventInfo? CloudLoadEventInfo => null;

    /// <summary>How the last upload went.</summary>
    CloudEventInfo? CloudSaveEventInfo => null;

    /// <summary>The save of this device has been read.</summary>
    /// <param name="written">When it was written; null when there was none of this account that can be used.</param>
    /// <param name="isSpare">A later one was damaged.</param>
    /// <param name="fromServer">The server's copy took its place.</param>
    void SaveRead(DateTime? written, bool isSpare, bool fromServer) { }

    /// <summary>A newer save lies on this device than the server has.</summary>
    void SaveWritten() { }

    /// <summary>Starts to send a save; <see cref="CloudSaveEventInfo"/> tells the end.</summary>
    void SendSave(string text) { }

    /// <summary>Two copies of a save hold records of the classic game: what they come to together.</summary>
    string? JoinClassicRecords(string? mine, string? theirs) => string.IsNullOrEmpty(mine) ? theirs : mine;
}
