/*
 * Shows the data of the featured region challenge, or of the next one if none is featured, and
 * offers ways to play it or push it on. The rows are pairs of a caption and a function, and each
 * looks up the challenge again when its value is read, so they follow a change without a rebuild.
 * Play uses the challenge that is shown, while the other two buttons go through Hurry and need a
 * featured one.
 */
namespace Zephyrine;

/// <summary>All about the region challenge that runs or comes next, and ways to hurry it.</summary>
public sealed class UGUIDebugCell_RegionChallengeData : DebugPage
{
    const int Step = 1000;

    public override string Title => "Global";

    static RegionChallengeManager Challenges => ZPWorldInfo.RegionChallengeMgr;
    static RegionChallengeData? Shown => Challenges.GetFeatureChallenge() ?? Challenges.GetNextFeatureChallenge();

    protected override void Build()
    {
        (string Prefix, Func<RegionChallengeData, object?> Value)[] rows =
        [
            ("Title:", static c => c.Title),
            ("ID:", static c => c.ID),
            ("Version:", static c => c.Version),
            ("Region:", static c => ZPWorldInfo.RegionMgr.GetRegionNameByID(c.Region, "")),
            ("Is Active Global Challenge", static c => c == Challenges.ActiveChallenge),
            ("Is Feature Global Challenge", static c => c == Challenges.GetFeatureChallenge()),
            ("Peview Timer Date:", static c => c.PreviewTimerDate),
            ("Start Date:", static c => c.StartDate),
            ("End Date:", static c => c.EndDate),
            ("Is Active For Date:", static c => c.IsActive(Time.UtcNow)),
            ("Obj Time Type:", static c => c.TimeType),
            ("Obj Filter Type:", static c => c.FilterType),
            ("Obj Type:", static c => c.StatType),
            ("Player Earned Stat Value", static c =>
                GameProfile.GetActiveUserData().RegionChallengePlayerDataMgr.GetRegionChallengeEarnedStatValue(c.ID)
            ),
        ];
        // Shown is read inside the function, so the row moves on to the next challenge by itself;
        // without any, null becomes "-".
        foreach (var (prefix, value) in rows)
            Fact(prefix, () => Shown is { } challenge ? value(challenge) : null);
        // "End now" can rely on a featured challenge, because Hurry has looked for it just before.
        // It also passes through the player's record, and so marks him as a participant.
        Buttons(
            "",
            200,
            ("Play", OnPlayChallenge),
            ($"+{Step}", static () => Hurry(static progress => progress.EarnedStatValue += Step)),
            ("End now", static () => Hurry(static _ => Challenges.GetFeatureChallenge()!.EndDate = Time.UtcNow))
        );
    }

    static void OnPlayChallenge()
    {
        if (Shown is not { } challenge)
            return;
        KorvexLog.Log(
            "UISystem",
            "UIDebugCell_RegionChallengeData.OnPlayChallenge - Challenge ID:{0} Title:{1}",
            challenge.ID,
            challenge.Title
        );
        // The press is logged in any case, but the challenge starts only if there is a runner game
        // and no run is active in it; a null game does not match the pattern.
        if (ZPWorldInfo.RunnerGame is { IsGameActive: false })
            RegionChallengeHelper.PlayChallenge(challenge);
    }

    /// <summary>Changes the player's progress as if he had run for the challenge.</summary>
    static void Hurry(Action<RegionChallengePlayerProgress> deed)
    {
        if (Challenges.GetFeatureChallenge() is not { } challenge)
            return;
        var progress = GameProfile.GetActiveUserData().RegionChallengePlayerDataMgr.AddRegionChallengePlayerProgressRecord(challenge);
        // Set before the deed, so that progress is never added for a player who does not count as
        // taking part. Two presses of the step button add 2 * 1000.
        progress.Set(RegionChallengePlayerProgress.Flags.Participated, true);
        deed(progress);
    }
}
