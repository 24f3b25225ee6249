namespace Zephyrine;

/// <summary>Tells the player after a run of a feature that is his from now on.</summary>
public static class GoalNews
{
    /// <param name="read">Called when the player has read it.</param>
    /// <returns>False when there is nothing new to tell.</returns>
    public static bool Tell(PostGameInfo info, Action? read = null)
    {
        if (info.IsTold || WorldInfo.UISystemController is not { } ui) return false;
        info.IsTold = true;
        if (FTUEManager.GetFTUEDataForModule(FTUEManager.ActiveFTUEModuleTrigger) is not { PrimaryText: { Length: > 0 } text }) return false;
        ui.Tell("新功能!", text, read: read, rightNow: false);
        return true;
    }
}
