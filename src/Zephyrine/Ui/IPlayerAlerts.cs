namespace Zephyrine;

/// <summary>Messages that wait for the player in the menus.</summary>
public interface IPlayerAlerts
{
    /// <summary>New powers; the first button leads to them.</summary>
    void GivePower(string title, string message, string yes, string no) { }
}
