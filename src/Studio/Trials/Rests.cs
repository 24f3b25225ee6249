using Zephyrine;

namespace Studio;

/// <summary>
/// Notes how long a player has nothing to do in each zone: no obstacle, no corner, nothing to be picked up beside his way. The
/// first metres of a run and of a zone are given to him. And counts how much each minute of a run asks of him.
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

    /// <summary>Corners in a minute of a run, and other things that harm a player who does not answer them.</summary>
    sealed class Demand
    {
        public double Seconds;
        public int Corners,
            Others;
    }

    readonly Dictionary<string, Tally> _zones = [];
    readonly Dictionary<(string Region, int Minute), Demand> _minutes = [];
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
        var stats = ZPWorldInfo.RunnerGame!.Tally.Stats;
        var minute = (TrackSystem.TrackMgr.Info?.Name ?? "", (int)stats.TimeInRun / 60);
        if (!_minutes.TryGetValue(minute, out var demand))
            _minutes[minute] = demand = new();
        demand.Seconds += Time.Delta;
        if (piece != _piece)
            Count(piece.Definition, demand);
        if (piece != _piece)
            Enter(piece);
        // What lies far ahead on a long piece appears only later.
        if (_isTempted || !_zones.TryGetValue(_zone, out var tally) || !piece.Items.BonusItems.Any(item => Tempts(piece, item)))
            return;
        _isTempted = true;
        EndRest(tally);
    }

    static void Count(TrackPieceDefinition kind, Demand demand)
    {
        if (kind.IsMandatoryTurn)
            demand.Corners++;
        else if (Harms(kind))
            demand.Others++;
    }

    static bool Harms(TrackPieceDefinition kind) =>
        kind.IsObstacle
        || kind.IsMandatoryTurn
        || kind.IsLedgeCenter
        || kind.LedgeZoneTransitionType != TrackPieceDefinition.LedgeZoneTransition.None;

    void Enter(TrackPiece piece)
    {
        _piece = piece;
        var kind = piece.Definition;
        var track = TrackSystem.TrackMgr;
        string zone =
            $"{track.Info?.Name} {track.GetZoneInfo(piece.GetZoneID())?.Name}{(track.Pacing?.IsTutorial() == true ? " in lessons" : "")}";
        double now = Time.Now;
        // A row of coins keeps the player busy to the end of its piece.
        if (_isTempted)
            _busy = now;
        _isTempted = false;
        if (!_zones.TryGetValue(zone, out var tally))
            _zones[zone] = tally = new();
        bool arrives = zone != _zone || kind.CategoryType == TrackPieceDefinition.Category.ZoneEntranceTransition;
        if (arrives || ZPWorldInfo.RunnerGame!.Tally.Stats.DistanceTraveled < Opening)
        {
            _zone = zone;
            _entered = now;
            _busy = now;
            _harmed = now;
            return;
        }
        tally.Played += now - _entered;
        _entered = now;
        bool harms = Harms(kind);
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
    public static void Tell(IReadOnlyCollection<Rests> players)
    {
        TellMinutes(players);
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

    /// <summary>What each minute of a run asks for in a second, in corners and in all.</summary>
    static void TellMinutes(IEnumerable<Rests> players)
    {
        foreach (var region in players.SelectMany(p => p._minutes).GroupBy(m => m.Key.Region).OrderBy(r => r.Key))
        {
            var minutes = region
                .GroupBy(m => m.Key.Minute, m => m.Value)
                .OrderBy(m => m.Key)
                .Select(m => (Seconds: m.Sum(d => d.Seconds), Corners: m.Sum(d => d.Corners), Others: m.Sum(d => d.Others)));
            Console.WriteLine(
                $"{region.Key} asks for so much a second, minute by minute: {string.Join(", ", minutes.Select(m => FormattableString.Invariant($"{(m.Corners + m.Others) / m.Seconds:0.00} ({m.Corners / m.Seconds:0.00} corners)")))}"
            );
        }
    }

    static string Describe(double share, double longest) =>
        FormattableString.Invariant($"{share:0%} of the time, at most for {longest:0.0} s");
}
