namespace Content;

/// <summary>The ways between the road on the mountain and the river in the gorge.</summary>
static class Passages
{
    /// <summary>Metres from the stone road down to the planks.</summary>
    const float Drop = 8;

    /// <summary>Where the runner must have jumped, where he lets go, and where the piece ends.</summary>
    const float Cable = 16,
        LetGo = 58,
        NearTower = Cable - 2,
        FarTower = LetGo + 2.5f,
        LineEnd = 72;

    /// <summary>The cable is dark, since haze, water and planks behind it are all bright.</summary>
    const string CableColor = "4A3236";
    const float CableRadius = 0.05f;

    /// <summary>Metres from the middle of the way to the posts of a tower.</summary>
    const float Post = 3.4f;
    const float StairsLength = 38,
        Foot = 3,
        Head = 30;

    /// <summary>
    /// From beside the cable and no higher: it comes from over the camera, passes the runner's hands and leads down to its end. From above
    /// or behind, all its length would be a dot.
    /// </summary>
    static readonly CameraTransition _besideCable = new()
    {
        FocusOffsetSettings = CameraSettingsType.Custom,
        CameraFocusOffset = new(0.7f, 2.7f, 0),
        FocusRotationSettings = CameraSettingsType.Custom,
        CameraFocusRotation = new(0, -8, 0),
        PitchHeightSettings = CameraSettingsType.Custom,
        CameraPitchHeight = 1.6f,
        FollowDistanceSettings = CameraSettingsType.Custom,
        CameraFollowDistance = 6.5f,
        FocusDistanceSettings = CameraSettingsType.Custom,
        CameraFocusDistance = 6.4f,
        ChangeRateSettings = CameraSettingsType.Custom,
        CameraChangeRate = 0.12f,
    };

    /// <summary>The road ends high above the river; a cable leads on, for runners who jump.</summary>
    public static void ZipLineDown(PieceMaker piece)
    {
        var carver = piece.Carver;
        (float, float)[] cable = [.. Enumerable.Range(1, 14).Select(i => i / 14f).Select(t => (float.Lerp(Cable, LetGo, t), -Drop * t))];
        piece.Line([(0, 0), (6, 0), (12, 0), (Cable, 0), .. cable, (62, -Drop), (65, -Drop), (68, -Drop), (LineEnd, -Drop)]);

        TerraceBase.Road.Road(piece, 0, Cable - 0.4f);
        TerraceBase.Road.Break(piece, Cable - 0.4f, comes: true);
        TerraceBase.Road.Brink(piece, -RoadKit.Half, RoadKit.Half, Cable - 0.8f);
        foreach (int side in (int[])[-1, 1])
        {
            Danger.Flag(piece, side, Cable - 1);
            Roadsides.Valley(piece, side, 0, Cable - 4);
        }
        // The cable, its two towers and the sign.
        var slope = piece.Course;
        piece.Course = static place => place;
        Shape Rope(params Vector3[] line) => carver.Tube(line, static _ => CableRadius, 4).Paint(CableColor);
        // Once the runner has let go, it would hang before the camera as a black beam.
        piece.Waiting(
            Rope([.. Enumerable.Range(0, 13).Select(i => OnCable(float.Lerp(NearTower, FarTower, i / 12f)))])
                // A stay holds the first tower: when the camera has passed it, the cable still comes from somewhere.
                + Rope(OnCable(NearTower), new(-Post - 1.4f, -0.6f, NearTower - 6))
                + Hanger(carver, NearTower, 0, Palette.OldStone)
                + Hanger(carver, FarTower, -Drop, Palette.Wood),
            default
        );
        piece.Course = slope;
        Tower(piece, NearTower, Palette.OldStone);
        Tower(piece, FarTower, Palette.Wood);
        for (int i = 0; i < 3; i++)
            piece.Add(
                carver
                    .Extrude(
                        0.14f,
                        0.03f,
                        new(-0.75f, 0),
                        new(0, 0.62f),
                        new(0.75f, 0),
                        new(0.75f, -0.28f),
                        new(0, 0.34f),
                        new(-0.75f, -0.28f)
                    )
                    .Paint(Palette.Gold)
                    .Glow(0.7f),
                0,
                4.7f + i * 0.5f,
                NearTower - 0.2f
            );

        var walk = TerraceGorge.Road;
        walk.Road(piece, LetGo - 1, LineEnd);
        walk.Break(piece, LetGo - 1, comes: false);
        Walls(piece, Cable - 3, LineEnd, -Drop, z => 2.5f);
        foreach (int side in (int[])[-1, 1])
            piece.Foam(Waters.Ring(carver, 0.9f).Move(side * Post, Boardwalk.River, FarTower));
        piece.Ambience("waterfall");
        piece.View(NearTower, _besideCable);
        piece.View(LetGo + 2);
        piece.Trigger(TrackTrigger.ZipLineLetGo, new(0, 0, LetGo + 1), new(8, 6, 1));
        piece.Trigger(TrackTrigger.ZoneStart, new(0, 0, LetGo + 4), new(8, 6, 1));
    }

    public static void StairsDown(PieceMaker piece)
    {
        piece.Ambience("waterfall");
        Stairs(piece, -Drop);
        Ruins.Gate(piece, Foot - 0.5f);
        piece.Trigger(TrackTrigger.ZoneStart, new(0, 0, Head + 2), new(8, 6, 1));
    }

    public static void StairsUp(PieceMaker piece)
    {
        piece.Ambience("forest");
        Stairs(piece, Drop);
        Ruins.Gate(piece, Head + 3);
        piece.Trigger(TrackTrigger.ZoneStop, new(0, 0, Head + 4), new(8, 6, 1));
    }

    static void Stairs(PieceMaker piece, float climb)
    {
        piece.Line(
            (0, 0),
            (Foot, 0),
            ((Foot + Head) / 2, climb / 2),
            (Head, climb),
            ((Head + StairsLength) / 2, climb),
            (StairsLength, climb)
        );
        var slope = piece.Course;
        var (low, high) = (TerraceGorge.Road, TerraceBase.Road);
        var (first, last) = climb < 0 ? (high, low) : (low, high);
        const int steps = 27;
        const float depth = (Head - Foot) / steps;
        piece.Course = static place => place;
        for (int i = 0; i < steps; i++)
            piece.Add((i < steps / 2 ? first : last).Step(piece, i, depth), 0, climb * (i + 0.5f) / steps, Foot + (i + 0.5f) * depth);
        piece.Course = slope;
        first.Road(piece, 0, Foot);
        last.Road(piece, Head, StairsLength);
        float middle = (Foot + Head) / 2;
        foreach (var (kit, from, to) in ((RoadKit, float, float)[])[(first, Foot, middle), (last, middle, Head)])
        {
            kit.Carry(piece, -RoadKit.Half, RoadKit.Half, from, to);
            foreach (int side in (int[])[-1, 1])
                kit.Rim(piece, side, from, to);
        }
        Walls(piece, 0, StairsLength, MathF.Min(0, climb), z => MathF.Max(0, climb) + 1.5f);
    }

    /// <summary>The cleft in the mountain, from the river to the height of the fields.</summary>
    /// <param name="planks">Height of the planks in the gorge.</param>
    static void Walls(PieceMaker piece, float from, float to, float planks, Func<float, float> top)
    {
        var carver = piece.Carver;
        var slope = piece.Course;
        piece.Course = place => place with { Y = place.Y + planks };
        piece.Water(-13, 13, Boardwalk.River, from, to);
        foreach (int side in (int[])[-1, 1])
        {
            for (float z = from + 2; z < to; z += 4.6f)
            {
                float height = top(z) - planks;
                GorgeSides.Rock(piece, side * carver.Between(7f, 7.8f), height * carver.Between(0.25f, 0.6f), z, 5);
                GorgeSides.Rock(piece, side * carver.Between(10.4f, 11.4f), height + carver.Between(-1f, 2.5f), z, 6);
                if (carver.Chance(0.5f))
                    Greenery.Tree(piece, side * 10.8f, height, z, 0.8f, Detail.Medium);
            }
            float fall = float.Lerp(from, to, side < 0 ? 0.45f : 0.75f);
            GorgeSides.Rock(piece, side * 8, top(fall) - planks - 0.6f, fall + 3, 6);
            Waters.Fall(piece, new(side * 6.6f, top(fall) - planks - 1.4f, fall - 0.2f), side * 30, 2.8f, Boardwalk.River);
        }
        piece.Course = slope;
    }

    /// <summary>The cable runs straight on to its towers, while the way below it is already level there.</summary>
    static Vector3 OnCable(float z) => new(0, ZipLine.CableHeight + LastProps.TrolleyHeight - Drop * (z - Cable) / (LetGo - Cable), z);

    static void Tower(PieceMaker piece, float z, Color color)
    {
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
        {
            Masonry.Deep(piece, carver.Slab(0.7f, 14, 0.7f, 0.08f), color, side * Post, 8.4f, z);
            piece.Add(carver.Block(0.6f, 0.5f, 0.6f, 0.1f).Paint(Palette.Gold), side * Post, 8.35f, z);
            piece.Add(carver.Limb(new(side * 3.3f, 5.6f, 0), new(side * 1.6f, 7.4f, 0), 0.12f, 0.12f, 5).Paint(color), 0, 0, z);
        }
        piece.Add(carver.Block(8, 0.6f, 0.7f, 0.08f).Paint(carver.Tint(color)), 0, 7.3f, z);
    }

    /// <summary>Holds the cable on its tower, and is seen as long as the cable: the tower's head is gone before the camera is there.</summary>
    static Shape Hanger(Carver carver, float z, float road, Color color) =>
        carver.Limb(OnCable(z), new(1.6f, road + 7.4f, z), 0.12f, 0.12f, 5).Paint(color).Twice()
        + carver.Block(0.4f, 0.4f, 0.4f, 0.08f).Centre().Paint(Palette.Gold).Move(OnCable(z));
}
