using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>All that the player has done so far, counted for every character in every region.</summary>
public sealed class GameStatsManager : IParsableJSONListElement
{
    public const string LogChannel = "GameStatsManager";
    const int Version = 1;

    readonly Dictionary<int, CharacterStats> _characters = [];
    readonly Stats _cumulative = new();

    public IReadOnlyCollection<int> CharacterIds => _characters.Keys;

    /// <summary>Counts of older saves that do not name the character.</summary>
    public Stats LegacyStats { get; } = new();

    public void UpdateStat(int characterId, int regionId, Type type, int value, bool legacy = false)
    {
        if (!_characters.TryGetValue(characterId, out var character))
            _characters[characterId] = character = new();
        character.UpdateRegionStat(regionId, type, value);
        if (!legacy)
            _cumulative.UpdateStat(type, value);
    }

    /// <summary>Returns an action that restores the present values of a character in a region.</summary>
    public Action Remember(int characterId, int regionId)
    {
        // Adding 0 makes the entry for this character and region, if it does not exist yet.
        UpdateStat(characterId, regionId, Type.TotalRuns, 0);
        var stats = GetRegionStatsForCharacter(characterId, regionId)!;
        var (before, total) = (stats.Copy(), _cumulative.Copy());
        return () =>
        {
            stats.Take(before);
            _cumulative.Take(total);
        };
    }

    /// <param name="characterId">Below 0 when the old save does not say.</param>
    public void UpdateLegacyStat(Type type, int value, int characterId)
    {
        if (characterId < 0)
            LegacyStats.UpdateStat(type, value);
        else
            UpdateStat(characterId, 0, type, value, legacy: true);
    }

    public int GetStat(int characterId, int regionId, Type type) => GetRegionStatsForCharacter(characterId, regionId)?.GetStat(type) ?? 0;

    public CharacterStats? GetCharacterStats(int characterId) => _characters.GetValueOrDefault(characterId);

    public Stats? GetRegionStatsForCharacter(int characterId, int regionId) =>
        GetCharacterStats(characterId)?.RegionStats.GetValueOrDefault(regionId);

    /// <summary>The value over all regions: a sum, or the best one.</summary>
    public int GetStatForCharacter(int characterId, Type type) => GetCharacterStats(characterId)?.GetStat(type) ?? 0;

    /// <summary>The sum over all characters, also of best values; region -1 means all regions.</summary>
    public int GetCumulativeRegionStat(int regionId, Type type) =>
        regionId == -1
            ? GetCumulativeStat(type)
            : (int)Math.Min(int.MaxValue, _characters.Keys.Sum(id => (long)GetStat(id, regionId, type)));

    public int GetCumulativeStat(Type type)
    {
        if (_cumulative.IsEmpty)
            GetCumulativeStats();
        return _cumulative.GetStat(type);
    }

    /// <summary>Computes the totals again.</summary>
    public Stats GetCumulativeStats()
    {
        _cumulative.ResetStats();
        foreach (var character in _characters.Values)
        foreach (var region in character.RegionStats.Values)
            _cumulative.Add(region);
        if (!LegacyStats.IsEmpty)
            _cumulative.Add(LegacyStats);
        return _cumulative;
    }

    /// <summary>
    /// Takes the larger values of another copy of the save. They are not added up, because both copies counted the same runs.
    /// </summary>
    public void ResolveConflicts(GameStatsManager other)
    {
        foreach (var (id, theirs) in other._characters)
        {
            if (!_characters.TryGetValue(id, out var mine))
                _characters[id] = mine = new();
            foreach (var (region, stats) in theirs.RegionStats)
            {
                if (!mine.RegionStats.TryGetValue(region, out var own))
                    mine.RegionStats[region] = own = new();
                own.MergeStats(stats);
            }
        }
        LegacyStats.MergeStats(other.LegacyStats);
        GetCumulativeStats();
    }

    public Dict ToDict()
    {
        Dict characters = [];
        foreach (var (id, character) in _characters)
            characters[id.ToString()] = character.ToDict();
        return new()
        {
            ["V"] = Version,
            ["LS"] = LegacyStats.ToDict(),
            ["CharStats"] = characters,
        };
    }

    public bool FromDict(Dict dict)
    {
        int version = dict.TryGetValue("V", out object? v) ? Stored.Int(v) : -1;
        foreach (var (name, stored) in dict.GetValueOrDefault("CharStats") as Dict ?? [])
        {
            if (!int.TryParse(name, out int id) || stored is not Dict regions)
                KorvexLog.Error(LogChannel, "The CharacterStats are missing!");
            else
                (_characters[id] = new()).FromDict(regions);
        }
        if (version <= 0 && dict.GetValueOrDefault("CumulativeStats") is Dict totals)
            TakeTotals(totals);
        if (dict.GetValueOrDefault("LS") is Dict legacy)
            LegacyStats.FromDict(legacy);
        // The first layout lost the distances of the characters that it kept in region 0: count them here.
        if (version == 0)
            LegacyStats.UpdateStat(
                Type.TotalDistance,
                _characters.Where(c => c.Key is >= 0 and <= 7 or 9).Sum(c => GetStat(c.Key, 0, Type.TotalDistance))
            );
        GetCumulativeStats();
        return true;
    }

    /// <summary>Older saves kept totals: the part that belongs to no character becomes legacy.</summary>
    void TakeTotals(Dict stored)
    {
        KorvexLog.Warn(LogChannel, "The CumulativeStats exist - converting to LegacyStats!");
        var known = GetCumulativeStats();
        Stats totals = new();
        totals.FromDict(stored);
        for (var type = (Type)0; type < Type.TotalStats; type++)
        {
            int rest = totals.GetStat(type) - (type < Type.TotalAdditiveStats ? known.GetStat(type) : 0);
            if (rest < 0)
                KorvexLog.Warn(LogChannel, "The old CumulativeStats stat value for {0} is less than 0!", type);
            LegacyStats.SetStat(type, Math.Max(0, rest));
        }
    }

    /// <summary>The statistics of one character, by region.</summary>
    public sealed class CharacterStats
    {
        public Dictionary<int, Stats> RegionStats { get; } = [];

        public void UpdateRegionStat(int regionId, Type type, int value)
        {
            if (!RegionStats.TryGetValue(regionId, out var stats))
                RegionStats[regionId] = stats = new();
            stats.UpdateStat(type, value);
        }

        public int GetStat(Type type)
        {
            Stats sum = new();
            foreach (var region in RegionStats.Values)
                sum.UpdateStat(type, region.GetStat(type));
            return sum.GetStat(type);
        }

        public Dict ToDict()
        {
            Dict dict = [];
            foreach (var (region, stats) in RegionStats)
                dict[region.ToString()] = stats.ToDict();
            return dict;
        }

        public void FromDict(Dict dict)
        {
            RegionStats.Clear();
            foreach (var (name, stored) in dict)
                if (int.TryParse(name, out int region) && stored is Dict stats)
                    (RegionStats[region] = new()).FromDict(stats);
                else
                    KorvexLog.Error(LogChannel, "The RegionStats entry is missing!");
        }
    }

    /// <summary>One set of the eighteen statistics: the first twelve add up, the others keep their best.</summary>
    public sealed class Stats
    {
        public enum Type
        {
            TotalHeadStartsUsed,
            TotalMegaHeadStartsUsed,
            TotalStumbles,
            TotalRuns,
            TotalRess,
            TotalDistance,
            TotalCoinsCollected,
            TotalGemsCollected,
            TotalDailyChallengesCompleted,
            TotalWeeklyChallengesCompleted,
            TotalInstantChallengesCompleted,
            LifetimePlayerV119,
            HighScore,
            HighScoreNoRessurection,
            HighCoinCount,
            HighGemCount,
            LongestDistance,
            LongestDistanceNoCoins,
            TotalStats,
            TotalAdditiveStats = HighScore,
        }

        // The order is that of the saved values: add new statistics only at the end.
        static readonly string[] _keys =
        [
            "THSU",
            "TMHSU",
            "TS",
            "TRUNS",
            "TRESS",
            "TD",
            "TCC",
            "TGC",
            "TDCC",
            "TWCC",
            "TICC",
            "LPV119",
            "HS",
            "HSNR",
            "HCC",
            "HGC",
            "LD",
            "LDNC",
        ];

        readonly int[] _values = new int[(int)Type.TotalStats];

        // Most sets do not change between two saves, so each keeps its last written form.
        Dict? _written;

        public bool IsEmpty => Array.TrueForAll(_values, v => v <= 0);

        public int GetStat(Type type) => type < Type.TotalStats ? _values[(int)type] : 0;

        public void SetStat(Type type, int value)
        {
            if (type >= Type.TotalStats)
                return;
            _values[(int)type] = value;
            _written = null;
        }

        public void UpdateStat(Type type, int value)
        {
            int present = GetStat(type);
            SetStat(type, type < Type.TotalAdditiveStats ? int.CreateSaturating((long)present + value) : Math.Max(present, value));
        }

        public Stats Copy()
        {
            Stats copy = new();
            copy.Take(this);
            return copy;
        }

        public void Take(Stats other)
        {
            other._values.CopyTo(_values, 0);
            _written = other._written;
        }

        public void Add(Stats other)
        {
            for (var type = (Type)0; type < Type.TotalStats; type++)
                UpdateStat(type, other.GetStat(type));
        }

        /// <summary>Keeps the larger of both for each value, also for sums.</summary>
        public void MergeStats(Stats other)
        {
            for (var type = (Type)0; type < Type.TotalStats; type++)
                SetStat(type, Math.Max(GetStat(type), other.GetStat(type)));
        }

        public void ResetStats()
        {
            Array.Clear(_values);
            _written = null;
        }

        public Dict ToDict()
        {
            if (_written is not null)
                return _written;
            Dict values = new(_keys.Length);
            for (int i = 0; i < _keys.Length; i++)
                values[_keys[i]] = _values[i];
            return _written = new() { ["Stats"] = values };
        }

        public void FromDict(Dict dict)
        {
            int at = 0;
            foreach (var (key, value) in dict.GetValueOrDefault("Stats") as Dict ?? [])
            {
                if (at == _keys.Length)
                    return;
                if (key == _keys[at])
                    SetStat((Type)at++, Stored.Int(value));
                else
                    KorvexLog.Log(LogChannel, "The key {0} does not exist in the key map!", key);
            }
        }
    }
}
