/*
 * Holds one player's record, with fields stored under the short keys of their attributes.
 * Extension methods such as AwardCurrency and InitializeCharacterList change it from outside. A
 * player made with an id passes through Reset and gets the starting state; one made without an id
 * keeps the plain initial values, with no characters.
 */
namespace Zephyrine;

/// <summary>One player: what he owns and has achieved. What he may do with it stands beside, one file for each kind of thing.</summary>
public sealed class PlayerStats : Record
{
    public const string LogChannel = "PlayerStats";
    const int CurrentVersion = 2;

    [Key("v", Always = true)] public int Version { get; private set; } = CurrentVersion;
    [Key("pid")] public int playerId;

    [Key("coinCount")] public int CoinCount { get; internal set; }
    /// <summary>Gems.</summary>
    [Key("specialCurrencyCount")] public int SpecialCurrencyCount { get; internal set; }
    [Key("scrollCount")] public int ScrollCount { get; internal set; }
    [Key("LCC", Merge = Merge.Max)] public int LifetimeCoins { get; internal set; }
    [Key("LSCC", Merge = Merge.Max)] public int LifetimeGems { get; internal set; }

    [Key("activePlayerCharacter")] public int activePlayerCharacter;
    [Key("artifactsPurchased")] public List<int> artifactsPurchased = [];
    [Key("powersPurchased", Merge = Merge.Union)] public List<int> powersPurchased = [];
    [Key("LPRID", Default = 0, Omit = 0)] public int LastPlayedRegion = -1;
    [Key("gameStats")] public GameStatsManager GameStatsMgr = new();
    [Key("Characters")] public List<PlayableCharacter> Characters = [];

    public PlayerStats() { }

    /// <summary>A new player, with what everybody owns.</summary>
    public PlayerStats(int newPlayerId)
    {
        playerId = newPlayerId;
        Reset();
    }

    /// <summary>
    /// Clears balances, lifetime totals and artifacts, and goes back to the default power and
    /// character. The id and GameStatsMgr are left as they are.
    /// </summary>
    public override void Reset()
    {
        (CoinCount, SpecialCurrencyCount, ScrollCount, LifetimeCoins, LifetimeGems) = (0, 0, 0, 0, 0);
        (activePlayerCharacter, LastPlayedRegion) = (CharacterManager.DefaultCharacterID, 0);
        artifactsPurchased = [];
        powersPurchased = [PowerStore.GetDefaultPowerID()];
        // Owned characters survive a reset; an empty list, as in a new player, gets the default
        // one.
        if (Characters.Count == 0) this.InitializeCharacterList();
    }
}
