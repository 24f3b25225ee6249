/*
 * Adds bounds on the player's progress to the checks inherited from KorvexRequirements. Each field
 * is a range with both ends open until configuration sets them, so an untouched one refuses
 * nobody. The inherited checks run first, and the player's figures are compared only once those
 * pass.
 */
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

    /// <summary>
    /// The figures come from Audience.Player, not from the arguments, so that must be set before
    /// this is called.
    /// </summary>
    public override bool IsValid(
        ApplicationVersionInfo? appVersion,
        KorvexLocaleInfo? locale,
        DateTime time,
        IReadOnlyDictionary<int, int> groups
    ) => base.IsValid(appVersion, locale, time, groups) && IsValid(Audience.Player());

    /// <summary>
    /// Every range must admit its figure. With a disable value of -1, a Min of 5 and a Max of -1
    /// admit 5 and anything above.
    /// </summary>
    public bool IsValid(IPlayerFacts player) =>
        PlayerRank.IsValid(player.Rank)
        && PurchaseCount.IsValid(player.Purchases)
        && CoinCount.IsValid(player.Coins)
        && GemCount.IsValid(player.Gems)
        && LifetimeCoinCount.IsValid(player.LifetimeCoins)
        && LifetimeGemCount.IsValid(player.LifetimeGems)
        && RunCount.IsValid(player.Runs)
        && MaxDistance.IsValid(player.LongestDistance)
        && LifetimeDistance.IsValid(player.LifetimeDistance)
        && MaxScore.IsValid(player.HighScore)
        && MaxScoreNoSaveMe.IsValid(player.HighScoreWithoutRevival);
}
