using Zephyrine;

namespace Studio;

/// <summary>
/// Notes how long a player has nothing to do in each zone: no obstacle, no corner, nothing to be picked up beside his way. The
/// first metres of a run and of a zone are given to him.
/// </summary>
sealed class Rests
{
    /// <summary>Seconds after which nothing to do is a rest, and nothing that could harm him a lull.</summary>
    const double Rest = 3,
        Lull = 5;

    /// <summary>Metres from the middle of the road at which a coin asks for a lean, and above it for a jump.</summary>
    const float Aside = 0.6f,
        Above = 1.2f;

    /// <summary>Metres in which a run begins.</summary>
    const float Opening = 60;

    /// <summary>Seconds in a zone, and those of them that were too long.</summary>
    sealed class Tally
    {
        public double Played,
            Rested,
            Lulled,
            LongestRest,
            LongestLull;
    }

    readonly Dictionary<string, Tally> _zones = [];
    TrackPiece? _piece;
    string _zone = "";
    double _entered,
        _busy,
        _harmed;
    bool _isTempted;

    /// <summary>Once a tick, while he runs.</summary>
    public void Watch(ZPRunnerPawn runner)
    {
        if (runner.CurrentTrackPiece is not { } piece)
            return;
        if (piece != _piece)
            Enter(piece);
        // What lies far ahead on a long piece appears only later.
        if (_isTempted || !_zones.TryGetValue(_zone, out var tally) || !piece.Items.BonusItems.Any(item => Tempts(piece, item)))
            return;
        _isTempted = true;
        EndRest(tally);
    }

    void Enter(TrackPiece piece)
    {
        _piece = piece;
        var kind = piece.Definition;
        var track = TrackSystem.TrackMgr;
        string zone =
            $"{track.Info?.Name} {track.GetZoneInfo(piece.GetZoneID())?.Name}{(track.Pacing?.IsTutorial() == true ? " in lessons" : "")}";
        double now = Time.Now;
        // A row lasts to the end of its piece.
        if (_isTempted)
            _busy = now;
        _isTempted = false;
        if (!_zones.TryGetValue(zone, out var tally))
            _zones[zone] = tally = new();
        bool arrives = zone != _zone || kind.CategoryType == TrackPieceDefinition.Category.ZoneEntranceTransition;
        if (arrives || ZPWorldInfo.RunnerGame!.Tally.Stats.DistanceTraveled < Opening)
        {
            (_zone, _entered, _busy, _harmed) = (zone, now, now, now);
            return;
        }
        tally.Played += now - _entered;
        _entered = now;
        bool crosses = kind.LedgeZoneTransitionType != TrackPieceDefinition.LedgeZoneTransition.None;
        bool harms = kind.IsObstacle || kind.IsMandatoryTurn || kind.IsLedgeCenter || crosses;
        if (harms)
        {
            if (now - _harmed > Lull)
                tally.Lulled += now - _harmed;
            tally.LongestLull = Math.Max(tally.LongestLull, now - _harmed);
            _harmed = now;
        }
        if (harms || kind.IsTurn)
            EndRest(tally);
    }

    void EndRest(Tally tally)
    {
        double rest = Time.Now - _busy;
        if (rest > Rest)
            tally.Rested += rest;
        tally.LongestRest = Math.Max(tally.LongestRest, rest);
        _busy = Time.Now;
    }

    static bool Tempts(TrackPiece piece, BonusItem item)
    {
        var at = piece.Object.ToLocal(item.Wish.StartPosition);
        return MathF.Abs(at.X) > Aside || at.Y > Above;
    }

    /// <summary>What all players together have met.</summary>
    public static void Tell(IEnumerable<Rests> players)
    {
        foreach (
            var zone in players
                .SelectMany(p => p._zones)
                .Where(z => z.Value.Played > 0)
                .GroupBy(z => z.Key, z => z.Value)
                .OrderBy(z => z.Key)
        )
        {
            double played = zone.Sum(t => t.Played);
            string idle = Describe(zone.Sum(t => t.Rested) / played, zone.Max(t => t.LongestRest));
            string safe = Describe(zone.Sum(t => t.Lulled) / played, zone.Max(t => t.LongestLull));
            Console.WriteLine(FormattableString.Invariant($"{zone.Key}, {played:0} s: nothing to do {idle}; nothing to fear {safe}"));
        }
    }

    static string Describe(double share, double longest) =>
        FormattableString.Invariant($"{share:0%} of the time, at most for {longest:0.0} s");
}
