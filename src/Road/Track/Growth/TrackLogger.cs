/*
 * Writes a CSV table while the track is being built, one row for each attached piece that is a
 * junction, turn or obstacle. The track code calls LogTrackPiece as it attaches pieces, so a row's
 * time is that of attaching, not of the runner's arrival. Each row also feeds the running sums of
 * its kind, from which FinishLogFile writes the averages once a piece lies too far out. Append
 * creates the file on the first write, and _isOver then ends logging for this instance, whether
 * the table was closed or a write failed.
 */
namespace Zephyrine;

/// <summary>
/// For designers: writes the rhythm of junctions, turns and obstacles of a track to a table in the player's folder. It is
/// off unless the setting "TrackLoggerIsActive" is not 0.
/// </summary>
public sealed class TrackLogger
{
    const string LogChannel = "TrackLogger",
        ActiveKey = "TrackLoggerIsActive";

    /// <summary>Metres of a run after which the table is closed.</summary>
    const float TotalAllowedDistance = 10000;

    sealed class Kind(string name, string title, Func<TrackPieceDefinition, bool> holds, Func<TrackPiece, float> distanceSince)
    {
        public string Name => name;
        public string Title => title;
        public Func<TrackPieceDefinition, bool> Holds => holds;
        public Func<TrackPiece, float> DistanceSince => distanceSince;
        public int Total;
        public float LastTime,
            Times,
            Distances;
        /// <summary>
        /// The zero case keeps a kind that never occurred from dividing 0 by 0, which would print
        /// NaN.
        /// </summary>
        public (float Time, float Distance) Average => Total == 0 ? default : (Times / Total, Distances / Total);
    }

    /// <summary>
    /// Order matters: a piece counts only for the first kind that holds, and FinishLogFile takes
    /// index 0 as junctions and 1 as turns.
    /// </summary>
    readonly Kind[] _kinds =
    [
        new("JUNCTION", "JUNCTION", d => d.IsAnyJunction, p => p.DistanceSinceLastJunction),
        new("TURN", "TURNS", d => d.IsTurnLeftOrRight, p => p.DistanceSinceLastTurnLeftOrRight),
        new("OBSTACLE", "OBSTACLES", d => d.IsObstacleSlideJumpStumble, p => p.DistanceSinceLastObstacleSlideJumpStumble),
    ];
    string? _path;
    bool _isOver;

    public static bool IsActive => World.Current.Settings.Int(ActiveKey, 0) != 0;

    /// <summary>Notes a piece that has just been attached.</summary>
    public void LogTrackPiece(TrackPiece piece)
    {
        if (_isOver || ZPWorldInfo.RunnerGame.Live() is not { Stage.TheRunner: { } runner } game)
            return;
        float time = game.TimeSinceGameStart,
            distance = game.Tally.Stats.DistanceTraveled;
        // Adds the pieces strictly between the runner's and the new one: with 100 m run and pieces
        // of 20 m and 30 m between, the row says 150 m.
        for (
            var before = piece.PreviousTrackPiece;
            before is not null && before != runner.CurrentTrackPiece;
            before = before.PreviousTrackPiece
        )
            distance += before.Length;
        // Tested before the kind is looked up, so a plain piece can close the table too.
        if (distance > TotalAllowedDistance)
        {
            FinishLogFile();
            return;
        }
        if (Array.Find(_kinds, k => k.Holds(piece.Definition)) is not { } kind)
            return;
        // The distance comes from the piece before, the time from the last row of the same kind;
        // LastTime starts at 0, so the first delta equals the game time.
        float since = piece.PreviousTrackPiece is { } previous ? kind.DistanceSince(previous) : 0,
            delta = time - kind.LastTime;
        kind.LastTime = time;
        kind.Total++;
        kind.Times += delta;
        kind.Distances += since;
        Append(
            $"{time:0.00} s, {kind.Name} - {piece.Definition.DisplayName}, {distance:0.00} m, {runner.CurrentSpeed:0.00} m/s, {delta:0.00} s, {since:0.00} m\n"
        );
    }

    /// <summary>Closes the table with the averages of each kind.</summary>
    void FinishLogFile()
    {
        if (_isOver)
            return;
        _isOver = true;
        var lines = _kinds.Select(k => $"AVERAGE {k.Title} STATISTICS, {k.Total}, {k.Average.Time:0.00} s, {k.Average.Distance:0.00} m\n");
        var (junctions, turns) = (_kinds[0], _kinds[1]);
        Append(
            $"\n\nTITLE, TOTAL, AVERAGE TIME, AVERAGE DISTANCE\n{string.Concat(lines)}"
                + $"AVERAGE TURN OR JUNCTION STATISTICS, {junctions.Total + turns.Total}, {(junctions.Average.Time + turns.Average.Time) / 2:0.00} s, {(junctions.Average.Distance + turns.Average.Distance) / 2:0.00} m\n"
        );
    }

    void Append(string text)
    {
        try
        {
            if (_path is null)
            {
                string folder = Directory
                    .CreateDirectory(Path.Combine(KorvexFileSystem.GetInternalPersistantDataPath(), "Track", "Logs"))
                    .FullName;
                string Name(int number) => Path.Combine(folder, $"TrackLog{(number == 0 ? "" : number)}.csv");
                // Earlier tables are kept: if TrackLog.csv exists, TrackLog1.csv is tried next,
                // and so on.
                int free = 0;
                while (File.Exists(Name(free)))
                    free++;
                File.AppendAllText(_path = Name(free), "TIME, TYPE - NAME, DISTANCE, SPEED, TIME SINCE LAST, DISTANCE SINCE LAST\n");
            }
            File.AppendAllText(_path, text);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // After a failed write LogTrackPiece returns at once, so the error is reported once
            // and the game goes on.
            _isOver = true;
            KorvexLog.Warn(LogChannel, "the table of the track ends here: {0}", error.Message);
        }
    }
}
