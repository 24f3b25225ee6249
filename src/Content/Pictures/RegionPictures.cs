using SkiaSharp;

namespace Content;

/// <summary>The regions as travellers see them: their road, and where it leads.</summary>
static class RegionPictures
{
    const int Width = 640,
        Height = 448,
        TokenSize = 192,
        SceneryWidth = 600,
        SceneryHeight = 556;

    /// <summary>Metres of the road that are on the way behind somebody who runs there, and how much farther than in a run the air is clear.</summary>
    const float RunnerAhead = 20,
        Clearness = 1.7f;

    /// <param name="Seconds">So long ships, clouds and birds have been on their way.</param>
    /// <param name="Pieces">What stands along the road, from near to far.</param>
    sealed record Sight(string Name, Func<SceneObject> Region, Func<SceneObject>? Runner, float Seconds, Action<PieceMaker>[] Pieces);

    static readonly Sight[] _sights =
    [
        new(
            "terrace",
            () => TerraceRegion.Make(sounds: false),
            () => Runners.Finish(Rook.Build()),
            0,
            [
                TerraceBase.Road.Between(Roadsides.Valley, Roadsides.Valley),
                TerraceBase.Road.Between(Roadsides.Valley, Roadsides.Village),
                TerraceBase.Road.Between(Roadsides.Fields, Roadsides.Valley),
                TerraceBase.Road.Between(Roadsides.Posts, Roadsides.Fields),
                TerraceBase.Road.Between(Roadsides.Columns, Roadsides.Columns),
                TerraceBase.Road.Between(Roadsides.Woods, Roadsides.Woods),
            ]
        ),
        new(
            "frost",
            () => FrostRegion.Make(sounds: false),
            () => Runners.Finish(Rook.Winter()),
            0,
            [
                FrostBase.Road.Between(FrostSides.Firs, FrostSides.Slope),
                FrostBase.Road.Between(FrostSides.Slope, FrostSides.Firs),
                FrostBase.Road.Between(FrostSides.Slope, FrostSides.Slope, WallWorks.Guards),
                FrostBase.Road.Between(FrostSides.Firs, FrostSides.Glade, static piece => WallWorks.Tower(piece, 6.4f, 6)),
                FrostBase.Road.Between(FrostSides.Slope, FrostSides.Firs),
                FrostBase.Road.Between(FrostSides.Firs, FrostSides.Slope),
            ]
        ),
        new(
            "lagoon",
            () => LagoonRegion.Make(sounds: false),
            () => Runners.Finish(Mei.Build()),
            60,
            [
                LagoonBase.Road.Between(LagoonSides.Garden, LagoonSides.Lagoon),
                LagoonBase.Road.Between(LagoonSides.Lagoon, LagoonSides.Garden),
                LagoonBase.Road.Between(LagoonSides.Columns, LagoonSides.Columns),
                LagoonBase.Road.Between(LagoonSides.Garden, LagoonSides.Lagoon),
                LagoonBase.Road.Between(LagoonSides.Columns, LagoonSides.Columns),
                LagoonBase.Road.Between(LagoonSides.Lagoon, LagoonSides.Lagoon),
            ]
        ),
    ];

    /// <summary>Each region's picture, and the coin that stands for it; its name follows from that of the picture.</summary>
    public static IEnumerable<Recipe> All =>
        _sights
            .SelectMany(sight =>
                (Recipe[])
                    [
                        PictureLibrary.Make(sight.Name, Width, Height, canvas => Paint(sight, canvas)),
                        PictureLibrary.Make(sight.Name + "_token", TokenSize, TokenSize, canvas => PaintToken(sight, canvas)),
                    ]
            )
            .Append(PictureLibrary.Make(UGUICharacterScreen.Scenery, SceneryWidth, SceneryHeight, PaintScenery));

    /// <summary>The background behind a character: an empty road, out of focus.</summary>
    static void PaintScenery(SKCanvas canvas)
    {
        using var picture = Take(_sights[0] with { Runner = null }, SceneryWidth, SceneryHeight, height: 2.2f, up: 3);
        using var blur = SKImageFilter.CreateBlur(5, 5, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { ImageFilter = blur };
        canvas.ClipPath(Brush.Box(0, 0, SceneryWidth, SceneryHeight, 16), antialias: true);
        canvas.DrawImage(picture, 0, 0, SKSamplingOptions.Default, paint);
    }

    static void Paint(Sight sight, SKCanvas canvas)
    {
        using var picture = Take(sight, Width, Height);
        canvas.DrawImage(picture, 0, 0, SKSamplingOptions.Default);
    }

    /// <param name="view">Degrees from the lower to the upper edge.</param>
    /// <param name="up">Degrees above the horizon, of its middle.</param>
    /// <param name="height">Metres of the eye above the road.</param>
    static SKImage Take(Sight sight, int across, int down, float view = 36, float up = 0, float height = 5.6f)
    {
        var region = sight.Region();
        var info = region.Get<RegionInfo>()!;
        region.Get<RegionSky>()!.Apply(info);
        region.Get<RegionVertexFog>()!.SetFogRenderSettings();
        var road = new SceneObject("road");
        float z = 0;
        foreach (var author in sight.Pieces)
        {
            PieceMaker maker = new($"{sight.Name} {z}");
            author(maker);
            maker.Bake();
            var piece = maker.Assemble();
            piece.SetParent(road, keepWorld: false);
            piece.LocalPosition = new(0, 0, -z);
            z += Stretches.Length;
        }
        List<SceneObject> near = [road];
        if (sight.Runner is { } make)
        {
            var runner = Cast.Pose(make(), "Run", 0.3f);
            (runner.LocalPosition, runner.LocalAngles) = (new(0, 0, -RunnerAhead), new(0, 180, 0));
            near.Add(runner);
        }
        Surroundings.Current.FogEnd *= Clearness;
        var eye = new SceneObject("eye").Add(new Camera { FieldOfView = view });
        (eye.Object.LocalPosition, eye.Object.LocalAngles) = (new(0, height, 0), new(-up, 180, 0));
        var horizon = info.SkyboxPrefab!;
        horizon.LocalPosition = eye.Object.LocalPosition;
        foreach (var ring in horizon.AllBelow<SkyLayer>())
            ring.Object.LocalAngles = new(0, ring.TurnPerSecond * sight.Seconds, 0);
        return Photograph.Take(eye, across, down, horizon, [.. near]);
    }

    /// <summary>A golden coin with the region in its middle.</summary>
    static void PaintToken(Sight sight, SKCanvas canvas)
    {
        const float middle = TokenSize / 2f,
            side = TokenSize * 0.68f;
        canvas.Save();
        canvas.Translate(middle, middle);
        canvas.Scale(TokenSize / 108f);
        new Brush(canvas).Solid(Brush.Disc(0, 0, 46), "FFF0A0", "E08A14");
        canvas.Restore();
        canvas.ClipPath(Brush.Disc(middle, middle, side / 2), antialias: true);
        using var picture = Take(sight, (int)side, (int)side, view: 21, up: 5);
        canvas.DrawImage(picture, middle - side / 2, middle - side / 2, SKSamplingOptions.Default);
    }
}
