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

    /// <summary>What older saves counted without telling the character.</summary>
    public Stats LegacyStats { get; } = new();

    public void UpdateStat(int characterId, int regionId, Type type, int value, bool legacy = false)
    {
        if (!_characters.TryGetValue(characterId, out var character))
            _characters[characterId] = character = new();
        character.UpdateRegionStat(regionId, type, value);
        if (!legacy)
            _cumulative.UpdateStat(type, value);
    }

    /// <summary>Returns what brings back the present values of a character in a region.</summary>
    public Action Remember(int characterId, int regionId)
    {
        // The first value of all makes the place where they stand.
        UpdateStat(characterId, regionId, Type.TotalRuns, 0);
        var stats = GetRegionStatsForCharacter(characterId, regionId)!;
        var (before, total) = (stats.Copy(), _cumulative.Copy());
        return () =>
        {
            stats.Take(before);
            _cumulative.Take(total);
        };
    }

    /// <param name="characterId">Below 0 when the old save did not know.</param>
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

    /// <summary>Over all regions: the sum, or the best one.</summary>
    public int GetStatForCharacter(int characterId, Type type) => GetCharacterStats(characterId)?.GetStat(type) ?? 0;

    /// <summary>The plain sum over all characters, of best values too; region -1 stands for all regions.</summary>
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

    /// <summary>Counts the totals anew.</summary>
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

    /// <summary>Takes over what the other copy of the save knows better. Nothing is added up: both copies counted the same runs.</summary>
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
        // The first layout lost the distances of those characters that it kept in region 0.
        if (version == 0)
            LegacyStats.UpdateStat(
                Type.TotalDistance,
                _characters.Where(c => c.Key is >= 0 and <= 7 or 9).Sum(c => GetStat(c.Key, 0, Type.TotalDistance))
            );
        GetCumulativeStats();
        return true;
    }

    /// <summary>Older saves kept totals: what no character accounts for becomes legacy.</summary>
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

        // Read by position: a new statistic may only follow the last one.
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

        // Most sets never change between two saves: each keeps the form that it was last written in.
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

        /// <summary>Keeps the larger of each value, sums too.</summary>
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
