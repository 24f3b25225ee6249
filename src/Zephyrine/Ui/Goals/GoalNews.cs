namespace Zephyrine;

/// <summary>Tells the player after a run of a feature that is his from now on.</summary>
public static class GoalNews
{
    public static void Tell(PostGameInfo info)
    {
        if (info.IsTold || WorldInfo.UISystemController is not { } ui) return;
        info.IsTold = true;
        if (FTUEManager.GetFTUEDataForModule(FTUEManager.ActiveFTUEModuleTrigger) is { PrimaryText: { Length: > 0 } text })
            ui.ShowDialog(new() { TitleText = "新功能!", Messages = [text], CenterButtonText = "好的", AndroidBackButtonDialogChoice = UIDialogWidget.DialogChoice.CenterButton }, rightNow: false);
    }
}
