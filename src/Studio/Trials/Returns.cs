using Zephyrine;

namespace Studio;

/// <summary>Notes how soon a player comes past the same sight again.</summary>
sealed class Returns
{
    /// <summary>Metres after which a player may have forgotten what he saw.</summary>
    const float Forgotten = 400;

    /// <summary>What was seen in a region, and on how many metres.</summary>
    sealed class Tally
    {
        public readonly Dictionary<string, float> Last = [];
        public int Seen,
            Rare;
        public float Metres,
            Shortest = float.MaxValue;
        public string Soonest = "";
    }

    readonly Dictionary<string, Tally> _regions = [];
    TrackPiece? _piece;
    float _before;

    /// <summary>Once a tick, while he runs.</summary>
    /// <param name="metres">Made so far.</param>
    public void Watch(ZPRunnerPawn runner, float metres)
    {
        if (runner.CurrentTrackPiece is not { } piece || piece == _piece)
            return;
        _piece = piece;
        string region = TrackSystem.TrackMgr.Info?.Name ?? "";
        if (!_regions.TryGetValue(region, out var tally))
            _regions[region] = tally = new();
        tally.Metres += metres - _before;
        _before = metres;
        foreach (var sight in piece.Sights)
        {
            string name = sight.Object.Name;
            if (tally.Last.TryGetValue(name, out float last) && metres - last < tally.Shortest)
                (tally.Shortest, tally.Soonest) = (metres - last, name);
            tally.Last[name] = metres;
            tally.Seen++;
            tally.Rare += sight.IsRare ? 1 : 0;
        }
    }

    /// <summary>What all players together have seen. Returns how many regions repeat themselves too soon.</summary>
    public static int Tell(IEnumerable<Returns> players)
    {
        int faults = 0;
        foreach (var region in players.SelectMany(p => p._regions).GroupBy(r => r.Key, r => r.Value).OrderBy(r => r.Key))
        {
            int kinds = region.SelectMany(t => t.Last.Keys).Distinct().Count(),
                seen = region.Sum(t => t.Seen);
            var soonest = region.MinBy(t => t.Shortest)!;
            bool isFault = soonest.Shortest < Forgotten;
            faults += isFault ? 1 : 0;
            Console.WriteLine(
                seen == 0
                    ? $"{region.Key} has no sights beside the road"
                    : FormattableString.Invariant(
                        $"{region.Key} showed {kinds} sights, one every {region.Sum(t => t.Metres) / seen:0} m and {region.Sum(t => t.Rare)} rare ones in {region.Sum(t => t.Metres) / 1000:0} km; the same one came back after {soonest.Shortest:0} m at the soonest ({soonest.Soonest}){(isFault ? ", which is too soon" : "")}"
                    )
            );
        }
        return faults;
    }
}
