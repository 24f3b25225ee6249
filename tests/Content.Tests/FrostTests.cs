/*
 * Builds the sled zone, picks the mesh on the object Loose out of each obstacle variation through
 * Shown, and compares its highest corners in the middle of the run with those on both banks.
 */
namespace Content.Tests;

public sealed class FrostTests : IDisposable
{
    /// <summary>Where things lie in the way.</summary>
    const float Across = 7;

    readonly World _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void What_lies_across_the_sled_run_is_as_high_on_its_banks_and_stays_there()
    {
        var sled = FrostSled.Make();
        Assert.All(["SledBlocks", "SledFire"], look =>
        {
            // What melts before the camera is no part of this mesh.
            var corners = Shown(sled, look).First(static r => r.Object.Name == "Loose").Mesh!.Positions;
            // Looks at corners within 0.3 m sideways of aside and 0.6 m along the run of z = -7;
            // if there are none, Max throws and the test fails.
            float Top(float aside) =>
                corners.Where(p => MathF.Abs(p.X - aside) < 0.3f && MathF.Abs(p.Z + Across) < 0.6f).Max(static p => p.Y);
            // The ice climbs by 0.7 m.
            Assert.All([-1.9f, 1.9f], bank => Assert.InRange(Top(bank), Top(0) + 0.5f, Top(0) + 1));
        });
    }

    static IEnumerable<MeshRenderer> Shown(SceneObject zone, string look) =>
        zone.Get<Zephyrine.RegionZoneInfo>()!
            .Definitions.SelectMany(static d => d.Variations)
            .Single(v => v.PieceName == look)
            .Prefab!.AllBelow<MeshRenderer>(inactive: true);
}
