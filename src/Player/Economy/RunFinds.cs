namespace Zephyrine;

/// <summary>What a run has found on the road. Only its end shows what the chests contain.</summary>
public sealed class RunFinds : Record
{
    [Key("R")]
    public int Region;

    [Key("C")]
    public int Chests;

    [Key("CT")]
    public int CharacterTokens;

    [Key("RT")]
    public int RegionTokens;

    [Key("T")]
    public int Totems;

    public static RunFinds Of(GameStats? run, int region)
    {
        return new()
        {
            Region = region,
            Chests = Count(BonusItemType.Collectable),
            CharacterTokens = Count(BonusItemType.TokenCharacter),
            RegionTokens = Count(BonusItemType.TokenRegion),
            Totems = DailyCollectablesManager.Instance.TotemsCollectedInaRun,
        };

        int Count(BonusItemType kind) => run?.CollectedBonusItemPerRun[(int)kind] ?? 0;
    }

    /// <summary>Gives the player all of it, and returns what it was.</summary>
    public List<RewardData> Award(PlayerStats player)
    {
        var rewards = ProgressRewards.AwardFinds(player, Region, Chests, CharacterTokens, RegionTokens);
        DailyCollectablesManager.Instance.UpdateTotemsForTheDay();
        return [.. rewards, .. DailyCollectablesManager.Instance.RewardsOfLastRun];
    }

    /// <summary>Gives the player the finds of a run that was never ended, because the game was killed at its last question.</summary>
    public static void AwardLost(PlayerStats player)
    {
        var finds = player.OpenFinds;
        // The definitions of collectables may still be loading: without them the chests would be empty.
        if (finds.Chests > 0 && CollectablesManager.Collectables.Count == 0)
        {
            World.Current.Post(() => AwardLost(player));
            return;
        }
        player.OpenFinds = new();
        DailyCollectablesManager.Instance.TakeUpRun(finds.Totems);
        finds.Award(player);
    }
}
