/*
 * Checks what surrounds the run in a region: the camera's flights, the horizon and the particle
 * effects. xUnit makes a new instance for each case, so each has its own World and its own terrace
 * region, and Dispose ends that world. The world's field stands before the region's because
 * initializers run in this order, and the region is made while the world exists.
 */
using Zephyrine;

namespace Content.Tests;

public sealed class RegionTests : IDisposable
{
    readonly World _world = new();
    readonly SceneObject _region = (SceneObject)TerraceRegion.Recipe.Make().First().Thing;

    static readonly Dictionary<string, Func<SceneObject>> _horizons = new()
    {
        ["terraces"] = TerraceHorizon.Make,
        ["frost"] = FrostHorizon.Make,
        ["lagoon"] = LagoonHorizon.Make,
    };
    /// <summary>
    /// The names are the cases of the theory, so a horizon added to the table is tested as well.
    /// </summary>
    public static TheoryData<string> Horizons => [.. _horizons.Keys];

    public void Dispose() => _world.Dispose();

    [Fact]
    public void The_camera_flights_of_a_region_end_where_the_game_takes_the_camera_over()
    {
        var flights = _region.Get<RegionCameraSettings>()!.CameraClips;
        var waits = new ZPCameraController();
        Assert.Equal(waits.EndLocation, flights[0]!.Tracks[0].Values[^1].AsVector3());
        var turn = flights[0]!.Tracks[1].Values[^1].AsQuaternion();
        // Directions are compared and not quaternions, since two of opposite sign turn alike. A
        // dot product of 0.999 allows about 2.6 degrees.
        Assert.True(
            Vector3.Dot(Vector3.Transform(Vector3.UnitZ, turn), Vector3.Transform(Vector3.UnitZ, Space.FromAngles(waits.EndRotation)))
                > 0.999f
        );
        Assert.Equal(["StopFlyIN", "StartFlyoutEndingPhase"], flights.Select(f => f!.Marks.MaxBy(m => m.Time).Name));
    }

    [Theory, MemberData(nameof(Horizons))]
    public void Each_regions_horizon_has_few_triangles_and_no_gaps(string name)
    {
        var rings = _horizons[name]().AllBelow<MeshRenderer>(inactive: true);
        Assert.InRange(rings.Sum(r => r.Mesh!.TriangleCount), 0, 9000);
        // Whichever way the road leads, something stands at the horizon of a portrait picture. What flies or shines in the sky is seen from both sides.
        var heights = new float[24];
        foreach (var ring in rings.Where(r => r.SharedMaterial is not { DoubleSided: true }))
        foreach (var place in ring.Mesh!.Positions)
        {
            // Sectors of 15 degrees, counted from +Z towards +X: 45 degrees fall into sector 3,
            // and -30 become 330 and fall into 22. The remainder keeps a rounded 360 inside the
            // array.
            int way = (int)(Space.Repeat(float.RadiansToDegrees(MathF.Atan2(place.X, place.Z)), 360) / 15) % 24;
            // The height is an angle seen from the origin. A sector that no vertex falls into
            // stays at 0 and fails the lower limit of 3.
            heights[way] = MathF.Max(heights[way], float.RadiansToDegrees(MathF.Atan2(place.Y, new Vector2(place.X, place.Z).Length())));
        }
        Assert.All(heights, height => Assert.InRange(height, 3, 22));
    }

    [Fact]
    public void Every_particle_effect_of_a_run_appears_and_ends()
    {
        var ground = _region.Get<RunnerEffectsMapping>()!;
        foreach (
            var kind in new[] { PawnEnvironmentEffectType.Land, PawnEnvironmentEffectType.SlideDuck, PawnEnvironmentEffectType.DeathByFire }
        )
            Assert.NotNull(ground.Find(kind));
        // Total closes the range, so the names before it must match the effects one by one and in
        // the same order.
        Assert.Equal(Enum.GetNames<PowerEffectType>()[..(int)PowerEffectType.Total], PowerEffects.All.Select(e => e.Name));

        foreach (var (path, effect) in EffectLibrary.Recipe.Make())
            Resources.Put(path, effect);
        foreach (string name in new[] { "Coin", "Stumble", "Crash", "Poof", "Revival" })
        {
            Flourish.Show(name, Vector3.Zero);
            _world.Tick();
            Assert.Contains(ParticleSystem.All, s => s.Count > 0);
            for (int i = 0; i < 240; i++)
                _world.Tick();
            Assert.DoesNotContain(_world.Roots, r => r.Active && r.Get<Flourish>() is not null);
        }
    }
}
