using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>Requirements that also ask how far the player has come.</summary>
public sealed class GameRequirements : KorvexRequirements
{
    [Key("PR")]
    public KorvexRequirementsMinMaxIntPair PlayerRank = new();

    [Key("CC")]
    public KorvexRequirementsMinMaxIntPair CoinCount = new();

    [Key("LCC")]
    public KorvexRequirementsMinMaxIntPair LifetimeCoinCount = new();

    [Key("GC")]
    public KorvexRequirementsMinMaxIntPair GemCount = new();

    [Key("LGC")]
    public KorvexRequirementsMinMaxIntPair LifetimeGemCount = new();

    [Key("RC")]
    public KorvexRequirementsMinMaxIntPair RunCount = new();

    [Key("PC")]
    public KorvexRequirementsMinMaxIntPair PurchaseCount = new();

    [Key("MD")]
    public KorvexRequirementsMinMaxIntPair MaxDistance = new();

    [Key("LD")]
    public KorvexRequirementsMinMaxIntPair LifetimeDistance = new();

    [Key("MS")]
    public KorvexRequirementsMinMaxIntPair MaxScore = new();

    [Key("MSNSM")]
    public KorvexRequirementsMinMaxIntPair MaxScoreNoSaveMe = new();

    public override bool IsValid(
        ApplicationVersionInfo? appVersion,
        KorvexLocaleInfo? locale,
        DateTime time,
        IReadOnlyDictionary<int, int> groups
    ) => base.IsValid(appVersion, locale, time, groups) && IsValid(GameProfile.GetActiveUserData());

    public bool IsValid(PlayerStats player) =>
        PlayerRank.IsValid(player.GetCurrentRank())
        && PurchaseCount.IsValid(player.iapPurchaseCount)
        && CoinCount.IsValid(player.CoinCount)
        && GemCount.IsValid(player.SpecialCurrencyCount)
        && LifetimeCoinCount.IsValid(Stat(player, Type.TotalCoinsCollected))
        && LifetimeGemCount.IsValid(Stat(player, Type.TotalGemsCollected))
        && RunCount.IsValid(Stat(player, Type.TotalRuns))
        && MaxDistance.IsValid(Stat(player, Type.LongestDistance))
        && LifetimeDistance.IsValid(Stat(player, Type.TotalDistance))
        && MaxScore.IsValid(Stat(player, Type.HighScore))
        && MaxScoreNoSaveMe.IsValid(Stat(player, Type.HighScoreNoRessurection));

    static int Stat(PlayerStats player, Type type) => player.GameStatsMgr.GetCumulativeStat(type);
}
