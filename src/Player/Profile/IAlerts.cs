namespace Zephyrine;

/// <summary>Messages that wait for the player until he is between two runs.</summary>
public interface IAlerts
{
    /// <summary>Reads the waiting messages from a save.</summary>
    void TakeState(GameProfileData data);
    void GiveBackState(GameProfileData data);

    /// <summary>Adds a message with one button.</summary>
    void Inform(int id, string title, string message, string button);

    /// <summary>Tells the player of new powers; one button leads to them.</summary>
    void GivePower(string title, string message, string yes, string no);
}
