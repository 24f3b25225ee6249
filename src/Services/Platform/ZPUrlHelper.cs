/*
 * Supplies values about the active player for the parameters of a link. One table gives each short
 * name its display name and the function that computes its value; the list of offered parameters
 * and the lookup of values both draw on it, so a new parameter needs only a new entry. Links
 * should go through Fill, because the player's consent is checked there and the address comes back
 * unchanged without it.
 */
using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>Fills facts about the player into the links of messages, if he allows the game to tell them.</summary>
public sealed class ZPUrlHelper : UrlHelper
{
    const char _AbiltyProgressionSequenceIndexSeparator = '_';

    /// <summary>
    /// The functions run at each lookup, so a link gets the values of that moment. The order of
    /// entries is also the order of GETParameters.
    /// </summary>
    static readonly OrderedDictionary<string, (string DisplayName, Func<PlayerStats, object> Value)> _parameters = new()
    {
        ["adi"] = ("Advertising Identifier", player => player.GetHash()),
        ["ltr"] = ("Lifetime Runs", player => player.GameStatsMgr.GetCumulativeStat(Type.TotalRuns)),
        ["ltd"] = ("Lifetime Distance", player => player.GameStatsMgr.GetCumulativeStat(Type.TotalDistance)),
        ["cgm"] = ("Current Gems", player => player.SpecialCurrencyCount),
        ["lgm"] = ("Lifetime Gems", player => player.GameStatsMgr.GetCumulativeStat(Type.TotalGemsCollected)),
        ["ccn"] = ("Current Coins", player => player.CoinCount),
        ["lcn"] = ("Lifetime Coins", player => player.GameStatsMgr.GetCumulativeStat(Type.TotalCoinsCollected)),
        ["scm"] = ("Score Multiplier", _ => GameProfile.GetScoreMultiplier()),
        ["lvl"] = ("Player Level", player => player.GetCurrentRank()),
        ["dst"] = ("Daily Streak", player => player.CurrentDailyStreak),
        ["bdst"] = ("Best Daily Streak", player => player.LongestDailyStreak),
        ["mu"] = ("Maps Unlocked", _ => Join(WorldInfo.RegionMgr.GetPurchasedRegionIDs())),
        ["cu"] = ("Characters Unlocked", player => Join(player.Characters.Select(character => character.CharacterId))),
        ["au"] = ("Abilities Unlocked", AbilitiesOf),
        ["abid"] = ("AB ID", player => player.GetABGroupID()),
        ["pl"] = ("Platform", _ => "Google"),
    };

    /// <summary>
    /// Must stay below the table: static initialisers run from top to bottom, and creating this
    /// instance reads the table for GETParameters.
    /// </summary>
    public static ZPUrlHelper SharedInstance { get; } = new();

    public override IReadOnlyList<GETParameter> GETParameters { get; } =
    [.. _parameters.Select(parameter => new GETParameter(parameter.Key, parameter.Value.DisplayName))];

    /// <summary>The address with the facts for which it has places.</summary>
    public static string Fill(string url, List<string> names) =>
        names.Count > 0 && KorvexPrivacyManager.GetInstance().MayTellOfPlayer ? SharedInstance.BuildUrlWithParameters(url, names) : url;

    /// <summary>
    /// The name must be a key of the table, in the same case; "LVL" instead of "lvl" throws.
    /// </summary>
    protected override string DetermineGETParameterValue(string name) =>
        Stored.TextOf(_parameters[name].Value(GameProfile.GetActiveUserData()));

    /// <summary>
    /// Puts DefaultEmptyListValue in place of an empty result, so a player without abilities still
    /// yields a value.
    /// </summary>
    static string Join<T>(IEnumerable<T> things) => string.Join(',', things) is { Length: > 0 } list ? list : DefaultEmptyListValue;

    /// <summary>The highest level of each ability.</summary>
    static string AbilitiesOf(PlayerStats player)
    {
        // Keyed by title without spaces, so the levels of one ability share an entry, which keeps
        // the place of its first purchase.
        OrderedDictionary<string, int> levels = [];
        // Ids without data are skipped. Starting from int.MinValue lets the first index found win,
        // whatever it is.
        foreach (int id in player.artifactsPurchased)
            if (ArtifactStore.GetArtifactProtoData(id)?.title.Replace(" ", "") is { } name)
                levels[name] = Math.Max(
                    levels.GetValueOrDefault(name, int.MinValue),
                    ArtifactStore.GetProgressionSequenceIndexFromArtifact(id)
                );
        // If "Coin Value" was bought at indexes 1 and 3, it appears once, as CoinValue_3.
        return Join(levels.Select(ability => $"{ability.Key}{_AbiltyProgressionSequenceIndexSeparator}{ability.Value}"));
    }
}
