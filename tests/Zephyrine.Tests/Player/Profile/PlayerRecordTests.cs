/*
 * Checks that a player's record and run statistics survive saving, loading and merging, and that
 * older layouts can still be read. Fill gives the keyed members of a record random values through
 * reflection, Full builds a whole player from it, and Copy sends a player through JSON text and
 * back. The tests compare saves as text or ask GameStatsManager for totals after updates, merges
 * and loads. Each test runs in a World of its own.
 */
using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine.Tests;

public sealed class PlayerRecordTests : IDisposable
{
    readonly World _world = new();

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Goes through real JSON text and not just the dictionary, so FromDict meets the value types
    /// that the reader produces.
    /// </summary>
    internal static PlayerStats Copy(PlayerStats player)
    {
        PlayerStats copy = new();
        copy.FromDict((Dict)Json.Read(Json.Write(player.ToDict()))!);
        return copy;
    }

    /// <summary>Puts a value of its own into every keyed member, by its type.</summary>
    internal static T Fill<T>(T record, Random random, int depth = 0)
        where T : Record
    {
        const System.Reflection.BindingFlags all =
            System.Reflection.BindingFlags.Instance
            | System.Reflection.BindingFlags.Public
            | System.Reflection.BindingFlags.NonPublic
            | System.Reflection.BindingFlags.DeclaredOnly;
        // Climbs from the runtime type to just below Record. Each level is asked for its own
        // fields, since reflection on a derived type does not return the private fields of its
        // bases.
        for (var type = record.GetType(); type != typeof(Record); type = type!.BaseType)
            foreach (var field in type!.GetFields(all))
            {
                // The key attribute of an automatic property sits on the property, not on its
                // backing field. The name between the angle brackets leads back to it:
                // "<Cost>k__BackingField" gives "Cost".
                var member =
                    field.Name[0] == '<'
                        ? (System.Reflection.MemberInfo?)type.GetProperty(field.Name[1..field.Name.IndexOf('>')], all)
                        : field;
                if (member?.IsDefined(typeof(KeyAttribute), false) != true || member.Name == "Version")
                    continue;
                // Null from Make means that no value can be made for this type, and the member
                // keeps what its constructor gave it.
                if (Make(field.FieldType) is { } value)
                    field.SetValue(record, value);
            }
        return record;

        object? Make(System.Type type)
        {
            // Numbers start at 1, so a filled member differs from a default of 0 that a save might
            // leave out.
            if (type == typeof(int))
                return random.Next(1, 1 << 28);
            if (type == typeof(long))
                return random.NextInt64(1, 1L << 40);
            // Eighths here and sixteenths below are exact in binary, so writing and reading them
            // as text loses nothing to rounding.
            if (type == typeof(float))
                return random.Next(1, 1000) / 8f;
            if (type == typeof(double))
                return random.Next(1, 1000) / 16.0;
            if (type == typeof(bool))
                return true;
            if (type == typeof(string))
                return "保持 \"" + random.Next();
            if (type == typeof(DateTime))
                return new DateTime(2024, 1, 1, 0, 0, 0, DateTimeKind.Utc).AddSeconds(random.Next(1 << 26));
            // Picks the second or third value and skips the first, which is often the default. The
            // enum needs at least two values, or the index is out of range.
            if (type.IsEnum)
                return Enum.GetValues(type).GetValue(random.Next(1, Math.Min(3, Enum.GetValues(type).Length)));
            // Ends records that contain their own kind: the outermost is at depth 0, and records
            // below depth 4 are no longer made.
            if (type.IsSubclassOf(typeof(Record)))
                return depth > 3 ? null : Fill((Record)Activator.CreateInstance(type)!, random, depth + 1);
            if (!type.IsGenericType || !type.Namespace!.StartsWith("System") || type == typeof(Dict) || type == typeof(List<object?>))
                return null;
            // Creating a nullable value type this way yields null, so such members stay as they
            // were.
            var made = Activator.CreateInstance(type);
            var parts = type.GetGenericArguments();
            for (int i = 0; i < 3; i++)
                if (made is System.Collections.IDictionary map && Make(parts[0]) is { } key)
                    map[key] = Make(parts[1]);
                else if (made is System.Collections.IList list && Make(parts[0]) is { } item)
                    list.Add(item);
            return made;
        }
    }

    /// <summary>A player who has something of everything.</summary>
    internal static PlayerStats Full(int id, int seed)
    {
        var player = Fill(new PlayerStats(id), new(seed));
        // Fill may have replaced the id that was passed to the constructor.
        player.playerId = id;
        // Filled ints are below 1 << 28, so the longest streak ends up above any filled current
        // streak, without overflow.
        player.LongestDailyStreak += 1 << 28;
        player.GameStatsMgr.UpdateStat(5, 2, Type.HighScore, 77);
        return player;
    }

    [Fact]
    public void The_save_of_a_new_player_holds_only_what_he_has()
    {
        PowerStore.Powers.AddRange([new() { PowerID = 3, Unlock = UnlockType.Default }, new() { PowerID = 4 }]);
        PlayerStats player = new(5);
        Assert.StartsWith(
            """{"v":2,"pid":5,"gameCenterNeedsUpdate":true,"powersPurchased":["3"],"abgid":-1,"siapt":{},"gameStats":{"V":1,"LS":{"Stats":{"THSU":0,""",
            Json.Write(player.ToDict())
        );
        Assert.DoesNotContain("CharacterAttachments", player.ToDict().Keys);
        Assert.Equal(210f, player.ToDict()["SBC"]);
        Assert.Equal((0, 3), (player.Characters.Single().CharacterId, player.Characters[0].CurrPowerId));
    }

    [Fact]
    public void Every_field_of_a_player_comes_back_from_the_save()
    {
        for (int seed = 0; seed < 20; seed++)
        {
            var player = Full(5, seed);
            // Compares two saves as text, so a key that FromDict drops or changes shows up as a
            // difference.
            string text = Json.Write(player.ToDict());
            Assert.Equal(text, Json.Write(Copy(player).ToDict()));
        }
    }

    [Fact]
    public void Statistics_of_runs_add_up_or_keep_the_best_by_their_kind()
    {
        GameStatsManager stats = new();
        stats.UpdateStat(5, 1, Type.TotalDistance, 300);
        stats.UpdateStat(5, 1, Type.TotalDistance, 200);
        stats.UpdateStat(5, 2, Type.TotalDistance, 70);
        stats.UpdateStat(6, 1, Type.HighScore, 1200);
        stats.UpdateStat(6, 1, Type.HighScore, 900);
        stats.UpdateStat(5, 1, Type.HighScore, 100);
        // Distances add up: 300 + 200 = 500 for character 5 in region 1, and 570 with the 70 of
        // region 2.
        Assert.Equal(
            (500, 570, 570, 500),
            (
                stats.GetStat(5, 1, Type.TotalDistance),
                stats.GetStatForCharacter(5, Type.TotalDistance),
                stats.GetCumulativeStat(Type.TotalDistance),
                stats.GetCumulativeRegionStat(1, Type.TotalDistance)
            )
        );
        // A high score keeps the best of its own character and region, so 900 does not replace
        // 1200. The overall figure is the best one, while the figure for a region adds its
        // characters: 1200 + 100.
        Assert.Equal((1200, 1300), (stats.GetCumulativeStat(Type.HighScore), stats.GetCumulativeRegionStat(1, Type.HighScore)));
        stats.UpdateStat(5, 1, Type.TotalCoinsCollected, int.MaxValue);
        stats.UpdateStat(5, 2, Type.TotalCoinsCollected, 5);
        Assert.Equal(int.MaxValue, stats.GetCumulativeStat(Type.TotalCoinsCollected));
    }

    [Fact]
    public void Merging_saves_does_not_add_the_same_statistics_twice()
    {
        GameStatsManager mine = new(),
            theirs = new();
        mine.UpdateStat(1, 0, Type.TotalRuns, 10);
        theirs.UpdateStat(1, 0, Type.TotalRuns, 7);
        theirs.UpdateStat(1, 9, Type.HighScore, 800);
        theirs.UpdateStat(2, 0, Type.TotalRuns, 3);
        mine.ResolveConflicts(theirs);
        // Merging again must change nothing. Of 10 and 7 runs the larger stays, and the 3 of
        // character 2 come in once, which makes 13; adding would give 20 and then 30.
        mine.ResolveConflicts(theirs);
        Assert.Equal(
            (13, 800, 10),
            (mine.GetCumulativeStat(Type.TotalRuns), mine.GetCumulativeStat(Type.HighScore), mine.GetStat(1, 0, Type.TotalRuns))
        );
    }

    /// <summary>
    /// The distances give 50 + 2 * 7 = 64. An old total of 10 over a character's 3 stays 10, while
    /// a character's 30 outweighs it. Entries of the wrong shape, such as "x" or a bare 5, are
    /// passed over and loading still succeeds.
    /// </summary>
    [Theory]
    [InlineData("""{"V":1,"LS":{"Stats":{"THSU":4,"TS":5,"TRUNS":6}}}""", Type.TotalHeadStartsUsed, 4)]
    [InlineData("""{"V":1,"LS":{"Stats":{"THSU":4,"TS":5,"TRUNS":6}}}""", Type.TotalRuns, 0)]
    // Regions of the first layout: characters 0 to 7 and 9 count twice, character 8 once.
    [InlineData(
        """{"V":0,"CharStats":{"8":{"0":{"Stats":{"THSU":0,"TMHSU":0,"TS":0,"TRUNS":0,"TRESS":0,"TD":50}}},"9":{"0":{"Stats":{"THSU":0,"TMHSU":0,"TS":0,"TRUNS":0,"TRESS":0,"TD":7}}}}}""",
        Type.TotalDistance,
        64
    )]
    // Old totals hold what the characters do not account for.
    [InlineData("""{"CharStats":{"1":{"0":{"Stats":{"THSU":3}}}},"CumulativeStats":{"Stats":{"THSU":10}}}""", Type.TotalHeadStartsUsed, 10)]
    [InlineData(
        """{"CharStats":{"1":{"0":{"Stats":{"THSU":30}}},"x":{},"2":5},"CumulativeStats":{"Stats":{"THSU":10}}}""",
        Type.TotalHeadStartsUsed,
        30
    )]
    public void Statistics_of_older_saves_are_still_read(string saved, Type type, int expected)
    {
        GameStatsManager stats = new();
        Assert.True(stats.FromDict((Dict)Json.Read(saved)!));
        Assert.Equal(expected, stats.GetCumulativeStat(type));
    }

    [Fact]
    public void Completed_lessons_of_older_saves_are_still_read()
    {
        TutorialCompletionData lessons = new();
        // RTC holds objects and ZZTC bare numbers. Both feed one set of lessons, the stray 7 is
        // skipped, and 3 and 0 are not doubled.
        lessons.FromDict((Dict)Json.Read("""{"RTC":[{"RID":0},{"RID":2},{"RID":3},7],"ZZTC":[3,0]}""")!);
        Assert.Equal([0, 2, 3], lessons.ZoneTutorialsCompleted.Order());
    }
}
