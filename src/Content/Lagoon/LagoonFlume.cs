/*
 * Builds the second zone of the lagoon region, a water channel in which runners are carried along
 * and dive instead of sliding. Make registers the kinds and their looks, adds the sights, builds
 * the zone, and then hangs animations, camera, effects and lessons on the finished object. All
 * kinds registered in Make are marked as water slide, directly or through Wet. Mouth and Basin
 * join the channel to the causeway by laying both road kits in one piece and easing the hollow of
 * the channel in or out. The obstacles follow the floor through Flume.Height and end in a call
 * that bars the way.
 */
using static Content.FlumeSides;
using static Content.InTheWay;
using static Content.UsualKinds;
using Category = Zephyrine.TrackPieceDefinition.Category;

namespace Content;

/// <summary>The old water channel through the hanging gardens: nobody runs there, the water carries everybody.</summary>
public static class LagoonFlume
{
    internal static readonly RoadKit Road = new Flume();

    public static readonly ZoneBundleInfo Info = ZoneMaker.Bundle(LagoonRegion.Name, 2, "Flume");

    public static readonly Recipe Recipe = new(Info, () => [("Zones/Lagoon/Flume", Make())]);

    /// <summary>The clips that runners have for their feet, and those that take their place in the water.</summary>
    static readonly (CoreAnims Movement, string Clip)[] _clips =
    [
        (CoreAnims.Default, "Flume"),
        (CoreAnims.Enter, "FlumeHop"),
        (CoreAnims.SlideDuckStart, "FlumeDive"),
        (CoreAnims.SlideDuckIdle, "FlumeDived"),
    ];

    public static SceneObject Make(bool bakes = true)
    {
        var zone = new ZoneMaker(LagoonRegion.ID, 2, "Flume");
        // Here, too, 0 is the entrance and 2 the exit, as on the cornice. What follows the mouth
        // is left to zone.Calm(), as it is for both bends.
        zone.Kind(
            0,
            "Mouth",
            new()
            {
                IsWaterSlide = true,
                CategoryType = Category.ZoneEntranceTransition,
                PostPieces = zone.Calm(),
            }
        );
        zone.Look("Mouth", Mouth);
        zone.Kind(2, "Basin", new() { IsWaterSlide = true, CategoryType = Category.ZoneExitTransition });
        zone.Look("Basin", Basin);
        zone.Kind(Plain, "Channel", new() { IsWaterSlide = true });
        zone.Look("Gardens", Road.Between(Wall, Gulf))
            .Look("GardensRight", Road.Between(Gulf, Wall))
            .Look("Ravine", Road.Between(Wall, Terraces))
            .Look("Terraces", Road.Between(Terraces, Gulf))
            .Look("TerracesRight", Road.Between(Gulf, Terraces));
        zone.Look("Open", Road.Between(Gulf, Gulf, Court)).Look("Aqueduct", Road.Between(Stacks, Stacks, Court));
        zone.Kind(
            3,
            "Channel left",
            new()
            {
                IsWaterSlide = true,
                IsCurveLeft = true,
                PostPieces = zone.Calm(),
                SelectionOdds = 0.5f,
            }
        );
        // The sign of the angle has to agree with the curve flag above. The right bend is the
        // mirror image, with the angle negated and the two sides swapped.
        zone.Look("BendLeft", Road.Bend(-30, Gulf, Wall));
        zone.Kind(
            4,
            "Channel right",
            new()
            {
                IsWaterSlide = true,
                IsCurveRight = true,
                PostPieces = zone.Calm(),
                SelectionOdds = 0.5f,
            }
        );
        zone.Look("BendRight", Road.Bend(30, Wall, Gulf));
        // Number 12 is used again below, where the lesson about diving is tied to it.
        zone.Kind(12, "Dive", ToDive());
        zone.Look("Sluice", Road.Between(Wall, Gulf, Sluice), TrackPieceDefinition.CoinPlacement.None)
            .Look("Jaws", Road.Between(Wall, Wall, PieceMaker.AsOne(Jaws)), TrackPieceDefinition.CoinPlacement.None);
        zone.Kind(14, "Arms", ToDive());
        zone.Look("Arms", Road.Between(Gulf, Gulf, Arms), TrackPieceDefinition.CoinPlacement.None);
        zone.Kind(13, "Driftwood", ToDive());
        zone.Look("Log", Road.Between(Gulf, Wall, Log), TrackPieceDefinition.CoinPlacement.None);
        // The name tells where the rocks are, but Shoal takes the side that is free, so a reef on
        // the right is Shoal(-1) with the coins on the left. The lesson about keeping aside refers
        // to 17 and 18.
        zone.Kind(17, "Reef on the right", Wet(ToPass()));
        zone.Look("ReefRight", Road.Between(Gulf, Wall, PieceMaker.AsOne(Shoal(-1))), TrackPieceDefinition.CoinPlacement.Left);
        zone.Kind(18, "Reef on the left", Wet(ToPass()));
        zone.Look("ReefLeft", Road.Between(Wall, Gulf, PieceMaker.AsOne(Shoal(1))), TrackPieceDefinition.CoinPlacement.Right);
        zone.Kind(15, "Half channel left", Wet(Half(-1)));
        zone.Look("HalfLeft", Road.Ledge(-1, Wall, Gulf));
        zone.Kind(16, "Half channel right", Wet(Half(1)));
        zone.Look("HalfRight", Road.Ledge(1, Wall, Gulf));

        // A diving runner takes no coins, and comes up only behind the next piece.
        TrackPieceDefinition ToDive()
        {
            // A dive is a slide in the water: the definition is that of a slide, and the clips
            // named FlumeDive and FlumeDived replace its movements. Each call makes a new
            // definition, as three kinds need their own.
            var kind = Wet(ToSlide());
            kind.PostPieces =
            [
                new()
                {
                    // The next piece is a plain channel with its coins switched off, which takes
                    // the override flag as well as the placement.
                    ID = zone.Id(Plain),
                    OverrideCoinPlacement = true,
                    CoinPlacement = TrackPieceDefinition.CoinPlacement.None,
                },
            ];
            return kind;
        }

        // Has to come before Build, like the looks. FlumeSights also gives the height at which
        // Court keeps its room.
        FlumeSights.Add(zone);
        // Coins take their sideways limit and their height from RoadKit's values for hollow roads,
        // since the floor is curved here and not flat.
        var made = zone.Build(
            new RegionZoneInfo
            {
                AllowObstacleDuringFastTurn = true,
                Gameplay = ZPGameRunnerGameplay.WaterSlide,
                TiltRatePercentModifier = 1.2f,
                CoinSettings = new()
                {
                    MaxHorizontalOffset = RoadKit.HollowLane,
                    HeightAboveGround = RoadKit.HollowCoins,
                    // Finds hang low, as the runner cannot leap out of the water.
                    UseTrackDefinitonsForAllowingBonus = true,
                    BonusItemHeightAboveGround = 1,
                },
            },
            bakes
        );
        // Turns the table of clips into entries that pair a core movement with the name of the
        // clip to play for it. A movement missing from the table gets no entry here.
        made.Add(
            new RunnerAnimations
            {
                ZPAnimationClips = [.. _clips.Select(c => new ZPAnimationClip { CoreAnim = c.Movement, Name = c.Clip })],
            }
        );
        made.Add(
            new CameraSettings
            {
                Transition = new()
                {
                    PitchHeightSettings = CameraSettingsType.Custom,
                    CameraPitchHeight = 1.5f,
                    FollowDistanceSettings = CameraSettingsType.Custom,
                    CameraFollowDistance = 6.4f,
                },
            }
        );
        // Without baking, the scene object still gets its animations, camera and lessons; the
        // watery effects are what it goes without.
        if (bakes)
            made.Add(EffectLibrary.Watery);
        // The region and zone number must be those given to ZoneMaker above, and 12, 17 and 18
        // those of the kinds. A renumbered kind would leave its lesson pointing at the wrong
        // piece. The dive is taught with jump set to false, as runners cannot leap in the water.
        var lessons = new Lessons(LagoonRegion.ID, 2);
        made.Add(Lessons.OnTheWay("Flume", lessons.Past("Dive", "潜下去!", thing: 12, jump: false), lessons.Aside("避开礁石!", 17, 18)));
        return made;
    }

    /// <summary>
    /// Like the court of the causeway, but raised by OverRims, so that what stands there clears the
    /// rims of the channel.
    /// </summary>
    static void Court(PieceMaker piece) => piece.Room(RoomKind.Across, 0, FlumeSights.OverRims, Stretches.Length / 2, 10, 10);

    /// <summary>
    /// Sets the flag on the definition it is given and returns that same object, so that it can
    /// wrap ToSlide, ToPass and Half in place.
    /// </summary>
    static TrackPieceDefinition Wet(TrackPieceDefinition kind)
    {
        kind.IsWaterSlide = true;
        return kind;
    }

    /// <summary>The causeway ends in the mouth of a great fish of stone; behind it the water takes hold.</summary>
    static void Mouth(PieceMaker piece)
    {
        const float road = 9,
            length = 30,
            fall = 4.6f;
        var carver = piece.Carver;
        // Level as far as the channel begins, then down to -4.6 at the end. The course and the
        // hollow are set before either road is laid, so that the floors can follow them.
        piece.Line((0, 0), (5, 0), (road + 1, 0), (17, -1.6f), (24, -3.4f), (length, -fall));
        // Flat on the causeway, then deepening over 1.5: at z = 9.75 the channel has half its
        // depth, from 10.5 on all of it. Without this the flat road would meet the curved one in a
        // step.
        piece.Hollow = static (x, z) => z < road ? 0 : Flume.Height(x) * MathF.Min(1, (z - road) / 1.5f);
        LagoonBase.Road.Road(piece, 0, road);
        Road.Road(piece, road, length);
        foreach (int side in (int[])[-1, 1])
        {
            LagoonSides.Cliff(piece, side, 0, road - 2);
            Wall(piece, side, road, length);
            // An eye of three balls around one centre: white, gold and dark. Each is smaller than
            // the one before and moved further towards the runner, or it would be hidden inside.
            piece.Add(
                carver.Ball(2.1f, 2.1f, 1.3f, 1, 0.04f).Centre().Paint("FFF6DA")
                    + carver.Ball(1.15f, 1.15f, 0.7f, 1, 0.03f).Centre().Move(0, 0, -0.5f).Paint(Palette.Gold).Glow(0.4f)
                    + carver.Ball(0.55f, 0.8f, 0.4f).Centre().Move(0, 0, -0.85f).Paint("14303E"),
                side * 3.3f,
                7.6f,
                road - 2.3f
            );
            piece.Add(
                carver.Rock(4.4f, 9.6f, 5, 10).Paint((middle, _, _) => carver.Tint(middle.Y < 4 ? "22867E" : "2FB0A4")),
                side * 4.9f,
                -3,
                road + 0.6f
            );
            // The outline of the fin points to the right, so on the left it is turned by 180
            // degrees to point outwards as well.
            piece.Add(
                carver.Extrude(0.5f, 0.08f, new(0, 0), new(2.6f, 1.6f), new(2.2f, 0.2f), new(3, -0.8f)).Paint(Reef.Coral),
                side * 6.2f,
                4.2f,
                road,
                side < 0 ? 180 : 0
            );
        }
        // In two parts, each so short that it melts before the camera all at once: of a longer one the palate would stay in the air.
        foreach (var (depth, middle) in ((float, float)[])[(2.3f, -1.2f), (3.2f, 1.9f)])
            piece.Add(
                // The lips and teeth of the mouth glow a little, so that they show in the shade.
                carver
                    .Rock(12.5f, 4.4f, depth, 12)
                    .Paint((at, _, _) => carver.Tint(at.Y < 0.9f ? Color.Hex("FF8A6A").Fade(0.6f) : Color.Hex("2FB0A4").Fade(0.85f))),
                0,
                5,
                road + middle
            );
        // Seven teeth from x = -2.34 to 2.34. The profile starts at the tip, below zero, and
        // widens to the root at zero, so they hang down from y = 5.35.
        for (int i = 0; i < 7; i++)
            piece.Add(
                carver.Revolve(5, (0.01f, -carver.Between(0.7f, 1)), (0.26f, 0)).Paint("FFFDF0").Glow(0.5f),
                (i - 3) * 0.78f,
                5.35f,
                road - 1.9f
            );
        piece.Ambience("waterfall");
        // The zone starts 0.2 before the channel does, so it is already on when the runner reaches
        // the water.
        piece.Trigger(TrackTrigger.ZoneStart, new(0, 0, road - 0.2f), new(8, 6, 1));
    }

    /// <summary>The channel ends in a wide basin, out of which steps lead back to the causeway.</summary>
    static void Basin(PieceMaker piece)
    {
        const float water = 15,
            length = 30;
        var carver = piece.Carver;
        // Runs down to -1.6 by z = 10 and is level from there, so the water ends and the causeway
        // begins on even ground.
        piece.Line((0, 0), (5, -1.1f), (10, -1.6f), (water, -1.6f), (22, -1.6f), (length, -1.6f));
        // The reverse of the mouth: full depth up to z = 12, half of it at 13.5, flat at 15, where
        // the causeway takes over.
        piece.Hollow = static (x, z) => z > water ? 0 : Flume.Height(x) * MathF.Min(1, (water - z) / 3);
        Road.Road(piece, 0, water);
        LagoonBase.Road.Road(piece, water, length);
        LagoonBase.Road.Dress(piece, water, length);
        LagoonObstacles.Gate(piece, water + 5);
        piece.Add(Waters.Breaker(carver, 5, 0.4f), 0, 0, water);
        foreach (int side in (int[])[-1, 1])
        {
            Wall(piece, side, 0, 11);
            LagoonSides.Garden(piece, side, water, length);
            piece.Add(LagoonSides.Fish(carver).Scale(1.2f), side * 4.2f, 0.1f, water - 0.6f, side * 20);
            // The pier is 5 high and stands at -4.9, so its top is at 0.1, the height at which the
            // fish is set.
            piece.Add(Reef.Pier(carver, 1.9f, 5, 1.9f), side * 4.2f, -4.9f, water - 0.6f);
        }
        piece.Ambience("waterLoopC");
        // The zone stops half a unit before the water does, so it is over by the time the runner
        // is on the steps.
        piece.Trigger(TrackTrigger.ZoneStop, new(0, 0, water - 0.5f), new(8, 6, 1));
    }

    // To get past

    /// <summary>Rocks that the water breaks on; buoys lead to the side that is free.</summary>
    static Action<PieceMaker> Shoal(int free) =>
        piece =>
        {
            var carver = piece.Carver;
            for (int i = 0; i < 3; i++)
            {
                // Minus free puts the rocks on the other side: for free = -1 they lie at x = 0.45,
                // 1.2 and 1.95. The floor of the channel rises towards its rims, so every rock
                // takes its height from Flume.Height, and is sunk by 0.3 to leave no gap below.
                float x = -free * (0.45f + i * 0.75f),
                    ground = Flume.Height(x);
                piece.Add(
                    carver
                        .Rock(1.1f, 1.3f + i * 0.35f, 1.2f, 8)
                        .Paint((_, normal, _) => carver.Tint(normal.Y > 0.6f ? Danger.White : Danger.Red * 0.8f, 0.07f)),
                    x,
                    ground - 0.3f,
                    At + (i % 2 - 0.5f) * 0.5f,
                    carver.Between(0f, 90)
                );
                piece.Add(Reef.Branches(carver, 0.8f, Reef.Coral), x, ground + 0.8f + i * 0.3f, At, carver.Between(0f, 90));
                piece.Add(Waters.Breaker(carver, 1.3f, 0.35f), x, ground + Flume.Film, At - 0.7f);
            }
            for (int i = 0; i < 3; i++)
            {
                // The buoys begin near the blocked rim and come in towards the middle, at 2, 1.25
                // and 0.5 from it, so that their row points to the free side before the rocks are
                // reached.
                float x = -free * (2 - i * 0.75f),
                    ground = Flume.Height(x);
                piece.Add(Flume.Buoy(carver), x, ground + 0.02f, 2.6f + i * 1.1f);
            }
            Bar(piece, free, 1.2f, DeathTypes.SceneryRock);
        };

    // To dive under

    /// <summary>A great fish of stone bites at the runner; its lower jaw is the channel.</summary>
    static void Jaws(PieceMaker piece)
    {
        var carver = piece.Carver;
        // Half is half the width of the snout, and mouth the height of the opening; head, upper
        // lip and teeth are all set by these two.
        const float mouth = 1.35f,
            half = 3.5f;
        // Round the snout, as far behind its tip as the place is aside.
        float Snout(float x) => At - 1.3f + 1.5f * (x / half) * (x / half);
        // The ball is cut flat at 1.15 and then set at mouth - 1.15, which brings the cut to
        // exactly the height of the mouth. Whoever moves the cut has to change both numbers. The
        // colours run from 1.2 up, as nothing is left below the cut.
        piece.Add(
            // The head is so short that it melts before the camera all at once, together with its fins.
            carver
                .Ball(7.8f, 5, 3, 1, 0.03f)
                .Cut(new(0, 1.15f, 0), -Vector3.UnitY)
                .Paint(
                    (middle, _, _) => carver.Tint(Color.Lerp(Color.Hex("4FD0B8"), Color.Hex("1F8A8C"), (middle.Y - 1.2f) / 3.6f), 0.07f)
                ),
            0,
            mouth - 1.15f,
            At + 0.2f
        );
        // The upper lip hangs over the water, the lower one lies in it, just over the waves. In all this turquoise only its bands are seen.
        Vector3[] Lip(Func<float, float> height) =>
            [.. Enumerable.Range(0, 9).Select(i => (i / 4f - 1) * half).Select(x => new Vector3(x, height(x), Snout(x)))];
        // Lip gives nine points from x = -3.5 to 3.5 that curve around the snout. The upper lip
        // has one height throughout, while the lower one follows the hollow floor and thus rises
        // at both ends.
        piece.Add(Danger.Pole(carver, Lip(_ => mouth + 0.28f), _ => 0.44f, 6), 0, 0, 0.18f);
        piece.Add(carver.Tube(Lip(x => Flume.Height(x) + 0.08f), _ => 0.16f, 6).Paint((_, _, _) => carver.Tint(Danger.Red)));
        for (int i = 0; i < 7; i++)
        {
            float x = (i - 3) * 0.72f;
            // Every tooth asks Snout for its place, so the row bends with the lip instead of
            // standing straight across.
            piece.Add(
                carver.Revolve(5, (0.01f, -carver.Between(0.4f, 0.55f)), (0.22f, 0)).Paint(Danger.White),
                x,
                mouth + 0.02f,
                Snout(x) + 0.1f
            );
        }
        foreach (int side in (int[])[-1, 1])
        {
            // The pupil is moved a little towards the middle and forwards, and the brow is tilted
            // by 16 degrees, mirrored by side, which makes both eyes glare at the runner.
            piece.Add(
                carver.Ball(1.25f, 1.25f, 0.9f, 1, 0.04f).Centre().Paint("FFF6DA")
                    + carver.Ball(0.62f, 0.74f, 0.4f).Centre().Move(-side * 0.08f, -0.04f, -0.4f).Paint("14303E")
                    + carver.Block(1.7f, 0.42f, 0.8f, 0.1f).Turn(0, 0, side * 16).Move(0, 0.42f, -0.18f).Paint("176E74"),
                side * 1.75f,
                3.35f,
                At - 0.75f
            );
            piece.Add(carver.Ball(0.3f, 0.22f, 0.2f).Paint("10484E"), side * 0.42f, 2.35f, At - 1.4f);
            piece.Add(
                carver
                    .Extrude(0.3f, 0.06f, new(0, -0.7f), new(1.9f, -1.1f), new(1.3f, -0.1f), new(2.1f, 0.7f), new(0, 0.8f))
                    .Paint(Reef.Coral),
                side * 3.4f,
                2.7f,
                At + 0.9f,
                side < 0 ? 180 : 0
            );
        }
        // The rays of its back fin.
        for (int i = 0; i < 5; i++)
            piece.Add(
                carver
                    .Revolve(4, (0.34f, 0), (0.28f, 0.7f), (0.02f, 1.9f - 0.25f * MathF.Abs(i - 2)))
                    .Turn(0, 0, (2 - i) * 17)
                    .Paint(Color.Hex("D8503A"), Color.Hex("FFB45A")),
                (i - 2) * 0.55f,
                4.9f - 0.08f * (i - 2) * (i - 2),
                At + 0.7f
            );
        // The looks of the dives all end in Skim with a death type, and a new one should do
        // likewise.
        Skim(piece, 0.8f, DeathTypes.MineDuck);
    }

    /// <summary>The arms of the kraken reach into the channel, too.</summary>
    static void Arms(PieceMaker piece)
    {
        // The model is shared with the causeway's obstacles and brought down by lower to suit the
        // channel; Skim is added here because diving belongs to the flume.
        LagoonObstacles.Arms(piece, lower: 0.28f);
        Skim(piece, 0.9f, DeathTypes.DeathThrow);
    }

    /// <summary>A gate of planks that keeps the water back, all but a gap.</summary>
    static void Sluice(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The posts reach from -2.6 to 3.4, and the caps are moved up by 6, the height of a post,
        // to sit on top.
        foreach (int side in (int[])[-1, 1])
            piece.Add(
                carver.Slab(0.7f, 6, 0.8f, 0.08f).Paint(carver.Tint(Reef.White))
                    + carver.Slab(0.9f, 0.3f, 1, 0.08f).Move(0, 6, 0).Paint(Reef.Coral),
                side * 2.9f,
                -2.6f,
                At
            );
        piece.Add(carver.Block(6.4f, 0.3f, 0.4f, 0.06f).Paint(carver.Tint("6E4630")), 0, 3.1f, At);
        // The rods begin at 1.4, within the upper plank, and end at 3.2, at the beam, so that the
        // gate appears to hang from it.
        foreach (int side in (int[])[-1, 1])
            piece.Add(carver.Slab(0.14f, 1.8f, 0.1f, 0.02f).Paint("3A4A56"), side * 1.7f, 1.4f, At);
        // Two planks, 0.46 high and 0.47 apart, cover 0.62 to 1.55. What is open below 0.62 is the
        // gap to dive through.
        for (int i = 0; i < 2; i++)
            piece.Add(carver.Slab(5.2f, 0.46f, 0.2f, 0.03f).Paint(Danger.Of(i)), 0, 0.62f + i * 0.47f, At);
        Skim(piece, 0.7f, DeathTypes.MineDuck);
    }

    /// <summary>A tree has fallen across and caught what the water brought.</summary>
    static void Log(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The trunk falls from 1.5 on the left to 1.2 on the right and thins from 0.46 to 0.36.
        // The blossoms on it are set at 1.7 and 1.55 for the same reason.
        piece.Add(Danger.Pole(carver, new(-4.6f, 1.5f, 0.2f), new(4.6f, 1.2f, -0.2f), 0.46f, 0.36f, bands: 9, sides: 8), 0, 0.05f, At);
        // Eight snags from x = -2 to about 2 hang below the trunk, their tips between 0.58 and
        // 0.73, and show how low one has to be.
        for (int i = 0; i < 8; i++)
            piece.Add(
                carver.Revolve(5, (0.02f, -carver.Between(0.35f, 0.5f)), (0.2f, 0.1f), (0.1f, 0.5f)).Paint(Danger.Of(i)).Sway(0.05f),
                -2 + i * 0.57f,
                1.08f,
                At + carver.Between(-0.15f, 0.15f)
            );
        Reef.Blossom(piece, -1.6f, 1.7f, At, 0.6f);
        Reef.Blossom(piece, 1.9f, 1.55f, At, 0.5f);
        Skim(piece, 0.8f, DeathTypes.MineDuck);
    }
}
