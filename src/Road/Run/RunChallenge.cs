using Flags = Zephyrine.RegionChallengePlayerProgress.Flags;

namespace Zephyrine;

/// <summary>The region challenge that a run counts for: it shows how the run climbs from tier to tier, and credits it in the end.</summary>
public sealed class RunChallenge(ZPGameRunner game)
{
    const string BestText = "全球挑战最高分!";

    /// <summary>
    /// The best stretch of the run that kept the challenge's condition, and the count at which the present stretch began.
    /// </summary>
    int _best,
        _since;
    int _shown = -1,
        _tier;

    /// <summary>The challenge that the run counts for, or null.</summary>
    public RegionChallengeData? Played { get; private set; }

    /// <summary>The player's progress before the run, and after the last run that counted.</summary>
    public int Before { get; private set; }
    public int After { get; private set; }

    /// <summary>The highest tier that the player had reached before the run; -1 for none.</summary>
    public int TierBefore { get; private set; }

    /// <summary>The player's best single run before this one, for a challenge that counts single runs; else 0.</summary>
    public int Record { get; private set; }

    static RegionChallengePlayerDataManager Player => GameProfile.GetActiveUserData().RegionChallengePlayerDataMgr;

    int Counted => Math.Max(0, GoalManager.GetInGameStatValue(game.Tally.Stats, Played!.ObjectiveData));

    /// <summary>What this run alone has added to the challenge.</summary>
    int Brought => Math.Max(_best, Counted - _since);

    int Reached => Before + Brought;

    /// <summary>
    /// The player's progress with this run; in a challenge that counts single runs it begins at 0 each time. It stands still in a lesson,
    /// because the lesson's metres are taken back at its end.
    /// </summary>
    public int Value => game.Tutorials.IsActive && _shown >= 0 ? _shown : Reached;

    public void Begin()
    {
        Played = null;
        _best = 0;
        _since = 0;
        _shown = -1;
        // A challenge that has ended since the last run does not count; one that ends during this run still does.
        if (ZPWorldInfo.RegionChallengeMgr.ActiveChallenge is not { } challenge || !challenge.IsActive(Time.UtcNow))
            return;
        Played = challenge;
        // The tiers may have grown since the last run.
        challenge.RefreshTiers();
        int earned = Player.GetRegionChallengeEarnedStatValue(challenge.ID);
        (Before, Record) = challenge.IsPerRun ? (0, earned) : (earned, 0);
        TierBefore = RegionChallengeRewards.GetTierReached(challenge);
        _tier = Math.Max(0, TierBefore);
    }

    public void Update()
    {
        if (Played is not { } challenge || Value == _shown)
            return;
        _shown = Value;
        game.HUDController?.SetRegionChallengeProgress(_shown);
        if (!game.Tally.Stats.NewBestRegionChallengeRun && Record > 0 && _shown > Record)
        {
            game.Tally.Stats.NewBestRegionChallengeRun = true;
            game.HUDController?.ShowHighScore(BestText);
        }
        // A banner shows only a tier that no earlier run has reached.
        if (challenge.GetHighestTier(_shown) is var tier && tier <= _tier)
            return;
        _tier = tier;
        game.HUDController?.ShowRegionChallengeTier(challenge.CurrentTiers[tier]);
        game.Stage.TheRunner?.Actions.Celebrate();
    }

    /// <summary>The run did what the challenge forbids: its present stretch ends, and the best one stays.</summary>
    public void Break(ObjectiveFilterType condition)
    {
        if (Played?.FilterType == condition)
            (_best, _since) = (Brought, Counted);
    }

    /// <summary>Adds the run to the challenge when it ends.</summary>
    public void Credit()
    {
        if (Played is not { } challenge || Player.GetRegionChallengePlayerProgress(challenge.ID) is not { } progress)
            return;
        var run = game.Tally.Stats;
        After = Reached;
        progress.TotalRuns++;
        progress.TotalCoins += run.CoinCountTotal;
        progress.TotalGems += run.GemCountTotal;
        progress.TotalScore += run.Score;
        progress.TotalMeters += run.DistanceTraveled;
        progress.EarnedStatValue = Math.Max(progress.EarnedStatValue, After);
        progress.Set(Flags.Participated, true);
        progress.NagTime = Time.UtcNow;
        progress.SetTier(RegionChallengeRewards.GetTierReached(challenge, progress));
    }

    /// <summary>Adds the run to the challenge for a save while it may still go on. The returned action takes that back.</summary>
    public Action CreditForNow()
    {
        int after = After;
        var progress = Played is { } challenge ? Player.GetRegionChallengePlayerProgress(challenge.ID) : null;
        var before = progress?.ToDict();
        Credit();
        return () =>
        {
            After = after;
            if (before is not null)
                progress!.FromDict(before);
        };
    }
}
