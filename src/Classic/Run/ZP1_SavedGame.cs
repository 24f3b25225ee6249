/*
 * Gathers a classic run under way into one nested dictionary, stores it in a single file as JSON
 * that has gone through Warble, and builds the run up again from there. The road is a tree of
 * tiles, which Write walks from the root and Read makes and links again. SaveBeside takes all
 * values before it returns and leaves the file to a job in _writing, for which SaveGame and
 * DeleteSavedGame wait. LoadGame removes the file, lets Apply set up the run, then saves it
 * afresh.
 */
using System.Text;

namespace Zephyrine;

/// <summary>Saves a classic run to a file while it lasts. If the program ends, the run goes on from there at the next start.</summary>
public static class ZP1_SavedGame
{
    const string FileName = "ZP1_SavedGame.dat";
    /// <summary>
    /// Some of these keys go into dictionaries that Snapshot.Of fills under member names, so they
    /// must differ from those names. EndsKey is a prefix: the end on a side with the number 2 is
    /// stored as "ends2", so the numbers of PathDirection are part of the file's form.
    /// </summary>
    const string RulesKey = "rules",
        RunKey = "run",
        RunnerKey = "runner",
        PathKey = "path",
        PlaceKey = "place",
        ItemsKey = "items",
        LastTurnKey = "lastTurn",
        OwnerKey = "owner",
        EndsKey = "ends",
        NetKey = "net";

    const int Seed = 0x5A2B91;

    /// <summary>The write that is under way.</summary>
    static readonly PerGame<Task> _writing = new(static () => Task.CompletedTask);

    static string SavedFilePath => Path.Combine(KorvexFileSystem.GetInternalPersistantDataPath(), FileName);

    static string UserId => GameProfile.SharedInstance.Account.UserId;

    /// <summary>Saves the run and waits until it is on the disk.</summary>
    public static void SaveGame(ZP1_GameController run)
    {
        // SaveBeside does nothing while a write is under way, so the first wait lets this state be
        // taken, and the second lets its write end.
        _writing.Value.Wait();
        SaveBeside(run);
        _writing.Value.Wait();
    }

    /// <summary>Saves the run without waiting for the disk, which may take longer than several frames.</summary>
    public static void SaveBeside(ZP1_GameController run)
    {
        // A call during a write is left out, not queued: the file keeps the older state until a
        // later call.
        if (run is not { IsGameStarted: true, IsGameOver: false, PathRoot: { } root } || !_writing.Value.IsCompleted)
            return;
        var runner = Snapshot.Of(run.GamePlayer);
        runner[PlaceKey] = Snapshot.Numbers(run.GamePlayer.Position);
        // Apply chooses the State from these two flags, so they are stored by name beside the
        // snapshot.
        var state = Snapshot.Of(run);
        (state[nameof(run.IsResurrecting)], state[nameof(run.IsInCountdown)]) = (run.IsResurrecting, run.IsInCountdown);
        var all = new Dict
        {
            [RulesKey] = Snapshot.Of(PathRules.Current),
            [RunKey] = state,
            [RunnerKey] = runner,
            [PathKey] = Write(root, PathDirection.kPathDirectionNone),
            [LastTurnKey] = run.LastTurnPathPiece?.TileIndex,
            [OwnerKey] = UserId,
        };
        string path = SavedFilePath;
        _writing.Value = World.Current.Beside(
            () => WriteFile(path, all),
            static fault =>
            {
                if (fault is not null)
                    Log.Error($"the classic run cannot be kept: {fault.Message}");
            }
        );
    }

    /// <summary>
    /// Returns a disk fault instead of throwing it, for the callback in SaveBeside to log; other
    /// faults pass through.
    /// </summary>
    static Exception? WriteFile(string path, Dict all)
    {
        try
        {
            SafeFile.Write(path, new Warble(Seed).BlabidyJibber(Encoding.UTF8.GetBytes(Json.Write(all))));
            return null;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return fault;
        }
    }

    public static void DeleteSavedGame()
    {
        // A write that ended after the deletion would bring the file back.
        _writing.Value.Wait();
        KorvexFileSystem.DeleteFile(SavedFilePath);
    }

    /// <summary>Restores the run of the file, if there is one, and waits for the player.</summary>
    public static bool LoadGame(ZP1_GameController run)
    {
        if (!KorvexFileSystem.FileExists(SavedFilePath))
            return false;
        KorvexFileSystem.ReadFile(SavedFilePath, out byte[] bytes);
        // Delete the file first: if its run crashes the program, it must not do so at each start.
        DeleteSavedGame();
        try
        {
            // A missing key throws KeyNotFoundException, and a value of another kind leads to the
            // exception below; the catch treats both as a lost run.
            if (
                new Warble(Seed).BlopJabber(bytes) is not { } sound
                || Json.Read(Encoding.UTF8.GetString(sound)) is not Dict all
                || all[PathKey] is not Dict path
                || all[RulesKey] is not Dict rules
                || all[RunKey] is not Dict state
                || all[RunnerKey] is not Dict runner
            )
                throw new InvalidDataException("it is incomplete");
            if (all.GetValueOrDefault(OwnerKey) is string owner && owner != UserId)
            {
                // The run belongs to another player of this device: keep it for him.
                KorvexFileSystem.WriteFile(SavedFilePath, bytes);
                // The run has not been touched yet, so it needs no restart, unlike after a fault.
                return false;
            }
            Apply(run, rules, state, runner, path);
            // Must follow Apply: the tile of the last turn is stored as an index and looked up in
            // the new road.
            if (all.GetValueOrDefault(LastTurnKey) is { } turn)
                run.LastTurnPathPiece = Find(run.PathRoot!, Stored.Int(turn), PathDirection.kPathDirectionNone);
            SaveGame(run);
            return true;
        }
        catch (Exception fault) when (fault is InvalidDataException or FormatException or KeyNotFoundException or ArgumentException)
        {
            Log.Error($"the broken-off classic run cannot be read and is lost: {fault.Message}");
            // Apply may have stopped halfway, with the former road already deleted.
            run.RestartGame();
            return false;
        }
    }

    static void Apply(ZP1_GameController run, Dict rules, Dict state, Dict runner, Dict path)
    {
        run.DeleteAnyExistingPath();
        run.PathRoot = Read(path, run.Object);
        Snapshot.Restore(PathRules.Current = new(), rules);
        Snapshot.Restore(run, state);
        run.State =
            Stored.Bool(state[nameof(run.IsResurrecting)]) ? ClassicState.Resurrecting
            : Stored.Bool(state[nameof(run.IsInCountdown)]) ? ClassicState.Countdown
            : ClassicState.Running;
        var player = run.GamePlayer;
        Snapshot.Restore(player, runner);
        // Since the save, the player may have chosen another runner, bought wings, or beaten his record on another device.
        run.HighScore = ZP1_RecordManager.Instance.Player.bestScore;
        player.SetupCharacter();
        player.AngelWingsCount = ZP1_RecordManager.Instance.LevelOf(StoreItemType.kStoreItemAngelWings);
        // Without a usable vector the runner starts at the root tile; a missing key still throws.
        player.Position = Stored.Vector3(runner[PlaceKey]) ?? run.PathRoot.Position;
        player.Face(player.Facing);
        player.SetVisibility(true);
        player.Play(
            player.IsSliding ? "Slide Loop"
            : player.IsJumping ? "Jump"
            : "Run"
        );
        run.NearestElement = run.PathRoot;
        run.IsIntroScene = false;
        run.SkipFrame = true;
        run.MainCamera.Reset();
        run.Chasers.SetupEnemy();
        run.Chasers.FallBack();
        ZP1_SceneryManager.Instance?.Reset(run.PathRoot);
    }

    /// <summary>
    /// Searches depth first and returns null if no tile has the index. The side in from leads back
    /// to the tile just left; without skipping it, two linked neighbours would call each other
    /// without end. The root passes kPathDirectionNone, as it was reached from no side.
    /// </summary>
    static ZP1_PathElement? Find(ZP1_PathElement tile, int index, PathDirection from)
    {
        if (tile.TileIndex == index)
            return tile;
        foreach (var side in PathShapes.Sides)
            if (side != from && tile.GetPath(side) is { } next && Find(next, index, PathShapes.GetOpposite(side)) is { } found)
                return found;
        return null;
    }

    static Dict Write(ZP1_PathElement tile, PathDirection from)
    {
        var written = Snapshot.Of(tile);
        written[PlaceKey] = Snapshot.Numbers(tile.Position);
        // Stores only whether there is a net; Read makes it anew between two linked tiles.
        written[NetKey] = tile.SafteyNet is not null;
        written[ItemsKey] = tile.Items.ConvertAll(item =>
            (object?)new List<object?> { (int)item.BonusType, item.Position.X, item.Position.Y, item.Position.Z }
        );
        foreach (var side in PathShapes.Sides)
            if (side != from && tile.GetPath(side) is { } next)
                written[EndsKey + (int)side] = Write(next, PathShapes.GetOpposite(side));
        return written;
    }

    static ZP1_PathElement Read(Dict written, SceneObject world)
    {
        var tile = ZP1_PathElement.Instantiate(
            (PathType)Stored.Int(written[nameof(ZP1_PathElement.Type)]),
            (PathLevel)Stored.Int(written[nameof(ZP1_PathElement.Level)]),
            world
        );
        tile.Position = Stored.Vector3(written[PlaceKey]) ?? throw new InvalidDataException("a tile has no place");
        tile.AddObstacle((ObstacleType)Stored.Int(written[nameof(ZP1_PathElement.Obstacles)]));
        Snapshot.Restore(tile, written);
        // An entry that is not a list of four (type number, x, y, z) is skipped, and the others
        // are kept.
        foreach (object? item in Stored.List(written[ItemsKey]) ?? Array.Empty<object>())
            if (Stored.List(item) is { Count: 4 } parts && ZP1_BonusItem.Instantiate((ClassicItem)Stored.Int(parts[0]), tile) is { } made)
                made.Position = new(Stored.Float(parts[1]), Stored.Float(parts[2]), Stored.Float(parts[3]));
        foreach (var side in PathShapes.Sides)
        {
            if (!written.TryGetValue(EndsKey + (int)side, out object? end) || end is not Dict beyond)
                continue;
            var next = Read(beyond, world);
            tile.Link(next, side);
            // A net needs both tiles, so it is added after the link. Of several ends, the first
            // one read gets it. The inner Read has already tried the ends of next, so the check
            // below mostly serves a tile where the road stops.
            if (tile.SafteyNet is null && Stored.Bool(written[NetKey]))
                tile.AddSafteyNet(next, PathShapes.GetOpposite(side));
            // The net belongs to the other tile when the road grew from there.
            if (next.SafteyNet is null && Stored.Bool(beyond[NetKey]))
                next.AddSafteyNet(tile, side);
        }
        return tile;
    }
}
