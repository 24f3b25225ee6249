namespace Zephyrine;

/// <summary>The messages that wait for the player between his runs, for those who have something to tell him.</summary>
public interface IAlerts
{
    /// <summary>Takes over what a save knows of them.</summary>
    void TakeState(GameProfileData data);
    void GiveBackState(GameProfileData data);

    /// <summary>Something that the player should soon know, with one button.</summary>
    void Inform(int id, string title, string message, string button);

    /// <summary>New powers; the first button leads to them.</summary>
    void GivePower(string title, string message, string yes, string no);
}
