/*
 * Picks at most one hint after a run and shows it as a question or a plain message. Offer asks All
 * for the hints in order of precedence, takes the first that is due and whose place is open, marks
 * it as seen, requests a save and then hands it to the menu system. The marks live in the player's
 * data and the profile's data, so they outlast the page. Callers learn from the result whether a
 * hint was chosen.
 */
namespace Zephyrine;

/// <summary>After a run, points a player to one place that he does not know yet. The configuration may leave players in peace.</summary>
public static class PostGamePrompts
{
    /// <summary>
    /// Works the other way round from most switches: while this feature is enabled, Offer returns
    /// false before it looks at any hint.
    /// </summary>
    const string Quiet = "PostGameCleanUp";

    /// <param name="Seen">Keeps it from coming again.</param>
    /// <param name="Place">Nobody is sent there while its button does not answer: the hint waits until it does.</param>
    sealed record Prompt(
        Func<bool> IsDue,
        string Title,
        string Message,
        string No,
        string Yes,
        Action? Go,
        Action Seen,
        FeatureKnobs Place = FeatureKnobs.Unknown
    );

    /// <summary>
    /// These three look up their object at each use, so a condition or a mark in the list below
    /// acts on the profile and player that are current when it runs, not when the list was built.
    /// </summary>
    static GameProfile Profile => GameProfile.SharedInstance;
    static GameProfileData Data => Profile.ProfileData;
    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <summary>
    /// With 5 to collect and 3 collected this gives 2, the number in the message. It can reach zero
    /// or less, which WantsMoreTotems rules out.
    /// </summary>
    static int TotemsLeft => Player.ExtraTotemToCollect - Player.ExtraTotemsCollected;
    /// <summary>
    /// The order matters: the manager's instance is only touched once both features have reported
    /// that they are enabled.
    /// </summary>
    static bool WantsMoreTotems =>
        ScrollsManager.IsScrollsEnabled(CheckFTUE: true)
        && DailyCollectablesManager.IsDailyCollectablesEnabled(CheckFTUE: true)
        && DailyCollectablesManager.Instance.IsTotemColletedForDay
        // After a run over midnight, they are those of yesterday.
        && !DailyCollectablesManager.CanRefreshDailyCollectables(Player)
        && TotemsLeft > 0;

    /// <summary>Of the hints that are due, the first one comes.</summary>
    static IEnumerable<Prompt> All(PostGameInfo info, bool isInChallenge) =>
        [
            new(
                static () => WantsMoreTotems && !Player.DCMPostgamePopupSeen,
                isInChallenge ? "获得更多的卷轴" : "赚取更多的卷轴",
                isInChallenge
                    ? $"你已经完成今天的图腾收集! 通过奔跑来获得 {TotemsLeft} 更多图腾和获得 {Player.ExtraScrollReward} 更多卷轴."
                    : $"你已经完成今天的图腾收集! 通过奔跑来获得 {TotemsLeft} 更多的图腾和获得 {Player.ExtraScrollReward} 更多的卷轴.",
                "",
                isInChallenge ? "Ok" : "好的",
                null,
                static () => Player.DCMPostgamePopupSeen = true
            ),
            new(
                () => info.NewPlayerRank > info.PlayerRank && Profile.CanShowNewPowerupNag,
                "调整技能!",
                "您获得了一个新的技能.\n尝试着调整您的技能搭配\n去获得更高的分数吧!",
                "下一次再说",
                "前往调整",
                static () => UGUIStoreScreen.GoTo(UGUITabType.Powers),
                static () => Data.HasSeenNagToSwitchPower = true,
                FeatureKnobs.Store
            ),
            new(
                static () => Profile.CanShowPlayGameServicesNag,
                "记下你的成绩!",
                "登录以后，成绩和成就\n都替你记着。",
                "不 谢谢",
                "好的!",
                static () => WorldInfo.UISystemController?.PushMenu("FE_Settings"),
                static () => Data.HasSeenPlayGameNag = true
            ),
            new(
                static () => Profile.CanShowMapTip,
                "提示!",
                "想跑到新的地方吗?前往地图菜单更改地图!",
                "不 谢谢",
                "好的!",
                static () => WorldInfo.UISystemController?.PushMenu("FE_RegionSelect"),
                static () => Data.HasSeenTipForMapScreen = true,
                FeatureKnobs.Maps
            ),
            new(
                static () => Profile.CanShowArtifactStoreNag,
                "升级个人技能!",
                "您已经收集了金币.\n尝试升级您的个人技能\n获得更高的得分!",
                "下次再说",
                "升级!",
                static () => UGUIStoreScreen.GoTo(UGUITabType.Abilities),
                static () => Data.HasSeenNagForArtifactStore = true,
                FeatureKnobs.Store
            ),
            new(
                static () => Profile.CanShowPowerupStoreNag,
                "升级个人能量!",
                "您已经收集了钻石.\n尝试增强你的能力,\n让它们变得更强大!",
                "下次再说",
                "升级!",
                static () => UGUIStoreScreen.GoTo(UGUITabType.Powers),
                static () => Data.HasSeenNagForPowerupStore = true,
                FeatureKnobs.Store
            ),
        ];

    /// <summary>False when nothing was said.</summary>
    public static bool Offer(PostGameInfo info)
    {
        // No hint leads a player away from a region challenge.
        bool isInChallenge = ZPWorldInfo.RegionChallengeMgr.ActiveChallenge is not null;
        // The cheap reasons for silence come first, so the list is not even built when one holds.
        // During a challenge only the first entry is considered, the one about totems, which has
        // no action to lead anywhere; a new hint put before it would take that role. A hint whose
        // place is shut is passed over without being marked, so a later one may come now and this
        // one another time.
        if (
            FeatureManager.IsFeatureEnabled(Quiet)
            || FTUEManager.ActiveFTUEModuleTrigger != FTUEModule.Undefined
            || All(info, isInChallenge)
                .Take(isInChallenge ? 1 : int.MaxValue)
                .FirstOrDefault(static p => p.IsDue() && !FTUEManager.IsShut(p.Place))
                is not { } prompt
        )
            return false;
        // Marked before the player answers, so declining counts as seen just as accepting does.
        prompt.Seen();
        ZPPersistentData.Instance.SetPendingSerialize();
        // Without an action there is nothing to decide: the message has a single button, and the
        // text for No goes unused.
        if (prompt.Go is { } go)
            WorldInfo.UISystemController?.Ask(prompt.Title, prompt.Message, prompt.No, prompt.Yes, go);
        else
            WorldInfo.UISystemController?.Tell(prompt.Title, prompt.Message, prompt.Yes);
        return true;
    }
}
