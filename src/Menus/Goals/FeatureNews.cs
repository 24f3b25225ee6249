namespace Zephyrine;

/// <summary>What a newly opened feature is, and the way to it.</summary>
public static class FeatureNews
{
    /// <param name="Text">For a player who has never met it.</param>
    public sealed record Feature(string Icon, string Title, string Text, Action Go);

    static IUISystemController? Ui => WorldInfo.UISystemController;
    static GameProfileData Profile => GameProfile.SharedInstance.ProfileData;

    static readonly Dictionary<FTUEModule, Feature> _features = new()
    {
        [FTUEModule.Objectives] = new("Trophy", "等级任务", "", static () => UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Objectives)),
        [FTUEModule.DailyChallenges] = new(
            "Star",
            "Daily Challenges",
            "每天有三个新挑战，每完成一个得一颗星。星越多，第二天的宝箱越好。",
            static () => UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Daily)
        ),
        [FTUEModule.GlobalChallenges] = new("Trophy", "全球挑战", "限时限地，谁都能跑。登得越高，奖励越好。", static () =>
            UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Global)
        ),
        [FTUEModule.Perks] = new("Mirage", "药水", "一次能带两种药水上路。有的替你挡撞，有的让时间变慢。", static () =>
            UGUIPotionsDialogWidget.Open()
        ),
        [FTUEModule.DCM] = new("Relic", "今日图腾", "每天在路上找齐五个图腾，就有一阵子的加成。", static () =>
            Ui?.Show<UIDailyCollectablesDialogWidget>(static d => d.ShowDialog(), DialogTurn.Now)
        ),
    };

    public static Feature? Of(FTUEModule module) => _features.GetValueOrDefault(module);

    /// <summary>The feature that the last run opened, in the words of the configuration; null without one.</summary>
    /// <param name="by">How the configuration wants it told.</param>
    public static FTUEModuleData? Opened(PostGameFTUETriggerType by) =>
        FTUEManager.GetFTUEDataForModule(FTUEManager.ActiveFTUEModuleTrigger) is { } module && module.TriggerType == by ? module : null;

    /// <summary>After a run: introduces what it opened, where that is to be done by a dialog. False when there is nothing to say.</summary>
    public static bool Tell(PostGameInfo info)
    {
        if (info.IsTold || Opened(PostGameFTUETriggerType.Popup) is not { ModuleName: var module })
            return false;
        info.IsTold = true;
        return Introduce(module);
    }

    /// <summary>Introduces an open feature on the title, where no notice board does it.</summary>
    public static bool TellWhatIsUnknown() =>
        PotionsManager.IsPotionsEnabled && !Profile.HasSeenPotionsFTUEPopup && Introduce(FTUEModule.Perks)
        || DailyCollectablesManager.IsDailyCollectablesEnabled(CheckFTUE: true)
            && !Profile.HasSeenDCMFTUEPopup
            && Introduce(FTUEModule.DCM);

    static bool Introduce(FTUEModule module)
    {
        if (module == FTUEModule.Objectives)
        {
            IntroduceObjectives();
            return true;
        }
        if (Ui is not { } ui || Of(module) is not { Text.Length: > 0 } feature)
            return false;
        // The notice board has a sheet for each feature, and marks it.
        if (!ZPAlertManager.IsNoticeBoardEnabled)
        {
            Profile.HasSeenPotionsFTUEPopup |= module == FTUEModule.Perks;
            Profile.HasSeenDCMFTUEPopup |= module == FTUEModule.DCM;
            ZPPersistentData.Instance.SetDelayedSerialize();
        }
        ui.Ask(feature.Title, feature.Text, "好的", "看看", feature.Go);
        return true;
    }

    /// <summary>Shows the player his objectives, as soon as he has some.</summary>
    public static void IntroduceObjectives()
    {
        Profile.HasSeenFTUEObjectivePopupInPostGame = true;
        ZPPersistentData.Instance.SetDelayedSerialize();
        Ui?.Tell("等级任务", "完成等级任务就能升级，得分也涨得更快。", content: static (card, width) =>
        {
            PlayerPlate.Create(card, Frame.At(Frame.Top, 0, 0, width, 96), isButton: false).Refresh("您");
            foreach (var objective in GameProfile.GetActiveUserData().objectivesActive)
                GoalCard.Create(card, width).Show(objective);
        });
    }
}
