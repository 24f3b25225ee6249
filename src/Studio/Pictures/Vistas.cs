/*
 * Stands a runner on a short road in a region's scenery, without a game, and looks along it from
 * behind. Stand mounts the bundles, calls Surround for the sky and the fog and Pave for the road,
 * then turns the road to the heading. Panorama starts from the same scene, hides the road and the
 * runner, and narrows the view.
 */
namespace Studio;

/// <summary>A region's far landscape, as runners see it in each of the directions that the road takes.</summary>
static class Vistas
{
    const float PieceLength = 12;

    public static IEnumerable<View> All =>
        ((string[])["Terrace", "Frost", "Lagoon"]).SelectMany(region =>
            ((int[])[0, 90, 180, 270]).SelectMany(heading =>
                (View[])
                    [
                        new($"vista-{region}-{heading:000}".ToLowerInvariant(), content => Show(content, region, heading)),
                        new($"panorama-{region}-{heading:000}".ToLowerInvariant(), content => Panorama(content, region, heading)),
                    ]
            )
        );

    /// <summary>Brings the light, the air and the far land of a region.</summary>
    internal static void Surround(string name)
    {
        // The RegionInfo is required, while a region without a RegionSky or a RegionVertexFog
        // simply goes without.
        var region = Put("Regions/" + name);
        var info = region.Get<Zephyrine.RegionInfo>()!;
        region.Get<Zephyrine.RegionSky>()?.Apply(info);
        region.Get<Zephyrine.RegionVertexFog>()?.SetFogRenderSettings();
        SceneObject.Instantiate(info.SkyboxPrefab!);
    }

    internal static IEnumerator<Wait> Show(string content, string region, float heading)
    {
        Stand(content, region, heading);
        yield return Wait.Seconds(0.4f);
    }

    /// <summary>Lets a runner stand on the plain road of a region, with a camera behind.</summary>
    internal static void Stand(string content, string region, float heading = 0)
    {
        Workbench.Mount(content, $"Zone{region}Base", "Region" + region);
        Surround(region);
        var road = Pave(region);
        var rook = Workbench.Put("Models/Rook", default);
        rook.SetParent(road, keepWorld: false);
        rook.Get<AnimationPlayer>()!.Play("Run");
        var eye = SceneObject
            .Create("camera", road)
            .Add(
                new Camera
                {
                    FieldOfView = 62,
                    Background = Color.Black,
                    Far = 300,
                }
            );
        (eye.Object.LocalPosition, eye.Object.LocalAngles) = (new(0, 3.99f, -5.82f), new(16.7f, 0, 0));
        // The road turns, not the land; the runner and the camera are its children and turn with
        // it. A heading of 90 gives 270 degrees.
        road.LocalAngles = new(0, 180 + heading, 0);
    }

    /// <summary>Lays plain pieces of a region's road ahead.</summary>
    internal static SceneObject Pave(string region)
    {
        var road = SceneObject.Create("road");
        var plain = Resources
            .Load<SceneObject>($"Zones/{region}/Base")!
            .Get<Zephyrine.RegionZoneInfo>()!
            .Definitions.Find(d => d.IsStraight && !d.IsStart)!
            .Variations;
        // Lays nine pieces, from 12 behind the runner to 84 ahead. The variations repeat in turn:
        // with three of them, the fourth piece is the first again.
        for (int i = -1; i < 8; i++)
        {
            var piece = SceneObject.Instantiate(plain[(i + 1) % plain.Count].Prefab!, road);
            (piece.LocalPosition, piece.LocalAngles) = (new(0, 0, i * PieceLength), new(0, 180, 0));
        }
        return road;
    }

    /// <summary>The land without the road; best in a wide window.</summary>
    static IEnumerator<Wait> Panorama(string content, string region, float heading)
    {
        // Runs through Show without handing on its waits, so the scene is built at once and the
        // 0.4 s are skipped.
        for (var steps = Show(content, region, heading); steps.MoveNext(); ) { }
        var eye = Camera.All[0];
        eye.FieldOfView = 43;
        eye.Object.LocalAngles = new(-4, 0, 0);
        // The road's pieces and the runner are siblings of the camera, so this hides them; the
        // camera's own object has to stay active.
        foreach (var piece in eye.Object.Parent!.Children)
            piece.Active = piece == eye.Object;
        yield return Wait.Frame;
    }

    static SceneObject Put(string name) => Workbench.Put(name, default);
}
