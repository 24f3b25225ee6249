using Flags = Zephyrine.RegionChallengePlayerProgress.Flags;

namespace Zephyrine;

/// <summary>The region challenge that a run counts for: it shows how the run climbs from tier to tier, and credits it in the end.</summary>
public sealed class RunChallenge(ZPGameRunner game)
{
    const string BestText = "全球挑战最高分!";

    /// <summary>The most that the run did in one go under the condition of the challenge, and since when it counts now.</summary>
    int _best,
        _since;
    int _shown = -1,
        _tier;

    /// <summary>Null for a run that counts for none.</summary>
    public RegionChallengeData? Played { get; private set; }

    /// <summary>Where the run set out from, and where the last one that counted has come.</summary>
    public int Before { get; private set; }
    public int After { get; private set; }

    /// <summary>The highest tier that its player had reached before it; -1 for none.</summary>
    public int TierBefore { get; private set; }

    /// <summary>The best single run before it, for a challenge that counts them; else 0.</summary>
    public int Record { get; private set; }

    static RegionChallengePlayerDataManager Player => GameProfile.GetActiveUserData().RegionChallengePlayerDataMgr;

    int Counted => Math.Max(0, GoalManager.GetInGameStatValue(game.Tally.Stats, Played!.ObjectiveData));

    /// <summary>What the run alone has done for the challenge.</summary>
    int Brought => Math.Max(_best, Counted - _since);

    int Reached => Before + Brought;

    /// <summary>
    /// Where the run has brought the player; a challenge that counts single runs begins at nothing each time. It stands still in a lesson,
    /// whose way is taken back at its end.
    /// </summary>
    public int Value => game.Tutorials.IsActive && _shown >= 0 ? _shown : Reached;

    public void Begin()
    {
        (Played, _best, _since, _shown) = (null, 0, 0, -1);
        // It may have ended since the last run; the one that it ends in still counts.
        if (ZPWorldInfo.RegionChallengeMgr.ActiveChallenge is not { } challenge || !challenge.IsActive(Time.UtcNow))
            return;
        Played = challenge;
        // Its goals may have grown since the last run.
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
        // Only what no earlier run has reached is worth a banner.
        if (challenge.GetHighestTier(_shown) is var tier && tier <= _tier)
            return;
        _tier = tier;
        game.HUDController?.ShowRegionChallengeTier(challenge.CurrentTiers[tier]);
        game.Stage.TheRunner?.Actions.Celebrate();
    }

    /// <summary>The run did what the challenge may forbid: it counts from nothing again, and its best stretch stays.</summary>
    public void Break(ObjectiveFilterType condition)
    {
        if (Played?.FilterType == condition)
            (_best, _since) = (Brought, Counted);
    }

    /// <summary>The run counts.</summary>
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
}
