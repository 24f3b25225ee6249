using Stat = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>How much a player runs and collects in a day, beside somebody who has just begun: what a week asks of him grows with it.</summary>
/// <param name="Metres">1 is as many as a beginner runs.</param>
/// <param name="Coins">1 is as many as a beginner collects on the road. Gems become more in the same measure.</param>
readonly record struct PlayerPace(float Metres, float Coins)
{
    /// <summary>On a day with 25 minutes of running.</summary>
    const float MetresOfBeginner = 42_000,
        CoinsOfBeginner = 11_500;

    /// <summary>Fewer days tell little about a player: he counts as a beginner on those that are missing.</summary>
    const int LeastDays = 3;

    /// <summary>Whoever was away for a week still has something to do in the next one.</summary>
    const float Least = 0.25f;

    /// <summary>Added to the multiplier: a week raises a small one much, and a large one little.</summary>
    const int MultiplierOfWeek = 30;

    /// <summary>Measures the pace since the last challenges began, and starts counting anew.</summary>
    /// <param name="began">When they began.</param>
    public static PlayerPace Take(PlayerStats player, DateTime began)
    {
        int metres = player.GameStatsMgr.GetCumulativeStat(Stat.TotalDistance),
            coins = player.GameStatsMgr.GetCumulativeStat(Stat.TotalCoinsCollected);
        // A new player, or a save from before weeks were measured.
        if (player.MetresBeforeWeek == 0)
            began = GameProfile.SharedInstance.ProfileData.InstallDate;
        int days = Math.Max(0, (Time.Today - began.Date).Days);
        PlayerPace pace = new(
            Share(metres - player.MetresBeforeWeek, MetresOfBeginner),
            Share(coins - player.CoinsBeforeWeek, CoinsOfBeginner)
        );
        (player.MetresBeforeWeek, player.CoinsBeforeWeek) = (metres, coins);
        return pace;

        float Share(int done, float usual) => Math.Max(Least, (done / usual + Math.Max(0, LeastDays - days)) / Math.Max(LeastDays, days));
    }

    /// <summary>The target that takes this player as long as the given one takes a beginner.</summary>
    public int Grow(ObjectiveType counts, int target, int multiplier) =>
        counts switch
        {
            ObjectiveType.CollectCoins or ObjectiveType.CollectSpecialCurrency => ObjectivesManager.Round(target * (double)Coins),
            ObjectiveType.Score => ObjectivesManager.Round(
                target * (double)Metres * (multiplier + MultiplierOfWeek) / (ObjectivesManager.BaseScoreMultiplier + MultiplierOfWeek)
            ),
            _ => ObjectivesManager.Round(target * (double)Metres),
        };
}
