/*
 * Tests how dangers look by measuring mesh corners: their height, their colour and their place.
 * Three tests make zones, fetch the renderers of one variation through Shown and look only at the
 * corners near the spot in question. The fourth finds its subjects by reflection and builds each
 * one with a PieceMaker of its own. Corner colours are packed with red in the lowest byte, then
 * green, then blue.
 */
using System.Reflection;

namespace Content.Tests;

public sealed class DangerSightTests : IDisposable
{
    /// <summary>Where things lie in the way, and where a side road begins.</summary>
    const float Across = 7,
        Rim = 2.4f;

    /// <summary>
    /// xUnit makes a new instance of the class for each test, so a World exists before the test
    /// body builds anything and is disposed after it.
    /// </summary>
    readonly World _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void Obstacles_across_the_sled_run_are_as_high_on_its_banks_as_in_the_middle()
    {
        var sled = FrostSled.Make();
        Assert.All(["SledBlocks", "SledFire", "SledStakes"], look =>
        {
            // What melts before the camera is no part of this mesh.
            var corners = Shown(sled, look).First(static r => r.Object.Name == "Loose").Mesh!.Positions;
            // The highest corner in a window of 0.8 m by 1.2 m around the spot. Max throws on an
            // empty window, so an obstacle that does not reach the bank fails too. With a top of 1
            // m in the middle, the banks must reach 1.4 to 2.2 m.
            float Top(float aside) =>
                corners.Where(p => MathF.Abs(p.X - aside) < 0.4f && MathF.Abs(p.Z + Across) < 0.6f).Max(static p => p.Y);
            // The ice climbs by 0.7 m.
            Assert.All([-1.9f, 1.9f], bank => Assert.InRange(Top(bank), Top(0) + 0.4f, Top(0) + 1.2f));
        });
    }

    [Fact]
    public void No_dark_wedge_lies_on_the_snow_where_a_corner_of_the_piste_leads_on()
    {
        var piste = FrostPiste.Make();
        // The number mirrors x, so that both corners are measured at +2.4: on PisteRight a corner
        // at x = -2.4 becomes 2.4.
        Assert.All([("PisteLeft", 1), ("PisteRight", -1)], corner =>
        {
            var snow = Shown(piste, corner.Item1).First(static r => r.Object.Name == "Always").Mesh!;
            var green = snow
                .Positions.Select((at, i) => (At: at, Up: snow.Normals[i].Y, Green: snow.Colors[i] >> 8 & 255))
                .Where(c => c.Up > 0.95f && MathF.Abs(c.At.Y) < 0.06f && c.At.Z is < -7 and > -11)
                .Where(c => MathF.Abs(c.At.X * corner.Item2 - Rim) < 0.15f)
                .Select(static c => c.Green)
                .ToList();
            // Assert.All passes on an empty list, so a filter that finds nothing must fail here.
            Assert.NotEmpty(green);
            Assert.All(green, static g => Assert.InRange(g, 150u, 255u));
        });
    }

    [Fact]
    public void A_row_of_warning_signs_stands_before_a_half_missing_road()
    {
        // The last value is the height above which a corner counts as part of a sign. With -1 for
        // a missing left half, corners are sought near x = -0.5, -1, -1.5 and -2.
        foreach (
            var (zone, name, least) in ((SceneObject, string, float)[])
                [(FrostBase.Make(), "Frost", 0.05f), (LagoonBase.Make(), "Lagoon", 0.05f), (LagoonFlume.Make(), "Flume", 0.5f)]
        )
        foreach (var (half, missing) in ((string, int)[])[("HalfLeft", -1), ("HalfRight", 1)])
        {
            // The piece begins at 0 and runs along -z.
            var before = Shown(zone, name + half)
                .SelectMany(static r => r.Mesh!.Positions)
                .Where(p => p.Z is > 0.1f and < 0.9f && p.Y > least && p.Y < 2)
                .ToList();
            Assert.All([0.5f, 1, 1.5f, 2], aside => Assert.Contains(before, p => MathF.Abs(p.X - aside * missing) < 0.4f));
        }
    }

    [Fact]
    public void Dangers_are_red_and_never_golden_like_coins()
    {
        // Static classes are both abstract and sealed to reflection. Of their own public static
        // methods, those with a PieceMaker as sole parameter are taken, so a new one is tested
        // without being listed here.
        var things = typeof(PieceMaker)
            .Assembly.GetTypes()
            .Where(static t => t.IsAbstract && t.IsSealed)
            .SelectMany(static t => t.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.DeclaredOnly))
            .Where(static m => m.GetParameters() is [{ ParameterType: var only }] && only == typeof(PieceMaker));
        List<string> seen = [],
            faults = [];
        foreach (var thing in things)
        {
            var maker = new PieceMaker(thing.Name);
            maker.Straight(15);
            thing.Invoke(null, [maker]);
            maker.Bake();
            var piece = maker.Assemble();
            var harms = piece
                .AllBelow<Zephyrine.TrackPieceCollisionInfo>(inactive: true)
                .Where(static h => h.Trigger is Zephyrine.TrackTrigger.Obstacle or Zephyrine.TrackTrigger.Stumble)
                .ToList();
            // Only the first harm found decides whether the thing counts as fire and is left out.
            if (harms.Count == 0 || harms[0].DeathType == Zephyrine.DeathTypes.Fire)
                continue;
            var corners = piece
                .AllBelow<MeshRenderer>(inactive: true)
                .Where(static r => r.CastsShadow)
                .SelectMany(static r => r.Mesh!.Positions.Select((at, i) => (At: r.Object.ToWorld(at), Color: r.Mesh.Colors[i])))
                .Select(static c => (c.At, Red: (float)(c.Color & 255), Green: c.Color >> 8 & 255, Blue: c.Color >> 16 & 255))
                .ToList();
            // Some things have no mesh, and only tell where they harm.
            if (corners.Count == 0)
                continue;
            seen.Add(thing.Name);
            // One red corner is enough to pass: 160, 60, 50 does, as both others are below 80. One
            // golden corner near the middle is enough to fail: 230, 180, 60 does, as 180 is above
            // 138 and 60 below 115.
            if (!corners.Exists(static c => c.Red > 100 && c.Green < 0.5f * c.Red && c.Blue < 0.5f * c.Red))
                faults.Add(thing.Name + " is not red");
            // Roofs and posts around it may shine.
            if (
                corners.Exists(c => MathF.Abs(c.At.X) < Rim && c.At.Y < 4 && c.Red > 190 && c.Green > 0.6f * c.Red && c.Blue < 0.5f * c.Red)
            )
                faults.Add(thing.Name + " is golden");
        }
        Assert.Empty(faults);
        // Shows that the loop did judge things and did not skip them all.
        Assert.Contains("Cargo", seen);
    }

    /// <summary>
    /// Single throws when no variation or more than one has the name, so a renamed piece cannot
    /// pass unnoticed.
    /// </summary>
    static IEnumerable<MeshRenderer> Shown(SceneObject zone, string look) =>
        zone.Get<Zephyrine.RegionZoneInfo>()!
            .Definitions.SelectMany(static d => d.Variations)
            .Single(v => v.PieceName == look)
            .Prefab!.AllBelow<MeshRenderer>(inactive: true);
}
