namespace Zephyrine;

/// <summary>Menus that belong together: those around the runs, and those within one.</summary>
public enum UIMenuSet { FrontEnd, InGame }

/// <summary>The way to the interface for all who need a menu.</summary>
public interface IUISystemController
{
    IUIHUDController? UIHUDController { get; }

    void OpenMenu(UIMenuSet set, string menuName);
    /// <summary>Closes all menus of the set.</summary>
    void CloseMenus(UIMenuSet set);
    /// <summary>Puts a menu above the one that is open.</summary>
    void PushMenu(string menuName);
    /// <param name="inSystemPause">The system paused the game, not the player.</param>
    void OpenPauseMenu(bool inSystemPause);
}
