/*
 * Builds the sled zone of the frost region: its kinds of track piece with their looks, the sled
 * itself, the rider's clips, the camera and the lessons. Make declares the kinds and looks on a
 * ZoneMaker, lets SledSights add to it, calls Build, and then adds the remaining parts to the
 * object that Build returns. The looks are methods or delegates that take a PieceMaker; Station
 * and Finish join the ice to the road of FrostBase at the two ends of the ride. The bakes flag
 * runs through Make and Sled, and without it the sled's mesh, its sounds and the icy effects are
 * left out.
 */
using static Content.FrostSides;
using static Content.InTheWay;
using static Content.UsualKinds;
using Category = Zephyrine.TrackPieceDefinition.Category;

namespace Content;

/// <summary>A frozen channel down the mountain, under the northern lights: one lies on a sled and steers with the whole body.</summary>
public static class FrostSled
{
    const int Zone = 3;
    /// <summary>
    /// One kit serves the whole zone: the looks made by Between and Bend, and the icy parts of
    /// Station and Finish.
    /// </summary>
    internal static readonly RoadKit Road = new IceChannel();

    public static readonly ZoneBundleInfo Info = ZoneMaker.Bundle(FrostRegion.Name, Zone, "Sled");

    /// <summary>
    /// Static fields are set in the order they are written, so Info must stand above this line.
    /// Make sits inside a lambda and runs later, which is why it can read _clips although that
    /// field is set further down.
    /// </summary>
    public static readonly Recipe Recipe = new(Info, () => [("Zones/Frost/Sled", Make())]);

    /// <summary>The clips that runners have for their feet, and those that take their place on a sled.</summary>
    static readonly (CoreAnims Movement, string Clip)[] _clips =
    [
        (CoreAnims.Default, "Sled"),
        (CoreAnims.IdleAlt, "Sled"),
        (CoreAnims.IdleAlt2, "Sled"),
        (CoreAnims.IdleAlt3, "Sled"),
        (CoreAnims.LeanLeft, "SledLeft"),
        (CoreAnims.LeanRight, "SledRight"),
        (CoreAnims.Enter, "SledHop"),
        (CoreAnims.Jump, "SledJump"),
        (CoreAnims.JumpAlt, "SledJump"),
        (CoreAnims.JumpAlt1, "SledJump"),
        (CoreAnims.SlideDuckStart, "SledDuck"),
    ];

    /// <summary>
    /// With bakes set to false the kinds, looks, clips, camera and lessons are still declared, but
    /// the parts that need a mesh, a sound or an effect are skipped.
    /// </summary>
    public static SceneObject Make(bool bakes = true)
    {
        var zone = new ZoneMaker(FrostRegion.ID, Zone, "Sled");
        // A Look names no kind, so the order of calls ties it to the Kind declared before it.
        // Moving a Look past another Kind would hand it to the wrong one.
        zone.Kind(0, "Sleds", new() { CategoryType = Category.ZoneEntranceTransition, PostPieces = zone.Calm() });
        zone.Look("Station", Station);
        zone.Kind(2, "Run-out", new() { CategoryType = Category.ZoneExitTransition });
        zone.Look("Finish", Finish);
        zone.Kind(Plain, "Ice channel", new());
        zone.Look("Firs", Road.Between(Firs, Glade))
            .Look("FirsRight", Road.Between(Cove, Firs))
            .Look("Ravine", Road.Between(IceFall, Lookout))
            .Look("Open", Road.Between(Steeps, Slope, Court))
            .Look("Pass", Road.Between(Slope, Steeps, Court));
        // The two bends mirror each other in their flags and share odds of 0.5. Calm pieces follow
        // them, as they follow the start.
        zone.Kind(
            9,
            "Ice bend left",
            new()
            {
                IsCurveLeft = true,
                SelectionOdds = 0.5f,
                PostPieces = zone.Calm(),
            }
        );
        // The sign of the angle must agree with the flag of the kind: -30 goes with IsCurveLeft,
        // 30 with IsCurveRight.
        zone.Look("BendLeft", Road.Bend(-30, Glade, IceFall));
        zone.Kind(
            10,
            "Ice bend right",
            new()
            {
                IsCurveRight = true,
                SelectionOdds = 0.5f,
                PostPieces = zone.Calm(),
            }
        );
        zone.Look("BendRight", Road.Bend(30, IceFall, Lookout));
        // The numbers 11, 12, 17 and 18 are used again by the lessons at the end of Make, so a
        // change here has to be made there too.
        zone.Kind(11, "Sled jump", ToJump());
        // Blocks, stakes and fire are made for level roads and go through Banked. The things to
        // duck under, further down, are passed as they are.
        zone.Look("Blocks", Road.Between(Slope, Firs, Banked(FrostObstacles.IceBlocks)))
            .Look("Stakes", Road.Between(Firs, Slope, Banked(FrostObstacles.Stakes)));
        zone.Kind(13, "Fire on the ice", ToJump());
        zone.Look("Fire", Road.Between(Slope, Firs, Banked(FrostObstacles.Fire)));
        zone.Kind(12, "Sled duck", ToSlide());
        zone.Look("Icicles", Road.Between(Firs, Firs, FrostObstacles.Icicles))
            .Look("Banners", Road.Between(Slope, IceFall, FrostObstacles.Banners));
        zone.Kind(14, "Gate over the ice", ToSlide());
        zone.Look("Portcullis", Road.Between(IceFall, Slope, FrostObstacles.Portcullis));
        // The argument of Snowmen is the free side, not the side they stand on: -1 frees the left,
        // so they fill the right and the coins lie on the left. Name, argument and coin placement
        // must be changed together.
        zone.Kind(17, "Snowmen on the right", ToPass());
        zone.Look("SnowmenRight", Road.Between(Slope, Firs, PieceMaker.AsOne(Snowmen(-1))), TrackPieceDefinition.CoinPlacement.Left);
        zone.Kind(18, "Snowmen on the left", ToPass());
        zone.Look("SnowmenLeft", Road.Between(Firs, Slope, PieceMaker.AsOne(Snowmen(1))), TrackPieceDefinition.CoinPlacement.Right);
        SledSights.Add(zone);
        // Build comes after the last Kind, Look and sight. What follows is added to the object it
        // returns.
        var made = zone.Build(
            new RegionZoneInfo
            {
                AllowObstacleDuringFastTurn = true,
                Gameplay = ZPGameRunnerGameplay.Luge,
                VehiclePrefab = Sled(bakes),
                TiltRatePercentModifier = 1.2f,
                CoinSettings = new() { MaxHorizontalOffset = RoadKit.HollowLane, HeightAboveGround = RoadKit.HollowCoins },
                Sunlight = 0.8f,
            },
            bakes
        );
        // The table becomes one clip entry per row. Several movements share a clip, as the three
        // jumps do with SledJump.
        made.Add(
            new RunnerAnimations
            {
                ZPAnimationClips = [.. _clips.Select(c => new ZPAnimationClip { CoreAnim = c.Movement, Name = c.Clip })],
            }
        );
        if (bakes)
            made.Add(EffectLibrary.Icy);
        made.Add(
            new CameraSettings
            {
                Transition = new()
                {
                    PitchHeightSettings = CameraSettingsType.Custom,
                    CameraPitchHeight = 1.5f,
                    FollowDistanceSettings = CameraSettingsType.Custom,
                    CameraFollowDistance = 6.2f,
                },
            }
        );
        // The lessons find their obstacles by kind number: 11 is the jump, 12 the duck, 17 and 18
        // the snowmen. The texts tell the player to jump over, to lie back and to avoid the
        // snowmen.
        var lessons = new Lessons(FrostRegion.ID, Zone);
        made.Add(
            Lessons.OnTheWay(
                "Sled",
                lessons.Past("Jump", "跳过去!", thing: 11, jump: true),
                lessons.Past("Duck", "向后躺!", thing: 12, jump: false),
                lessons.Aside("避开雪人!", 17, 18)
            )
        );
        return made;
    }

    /// <summary>
    /// Used for the ridden sled and for those standing at the station. It makes its own Carver,
    /// since the ridden sled is built without a PieceMaker.
    /// </summary>
    static Shape SledBody()
    {
        var carver = new Carver(9);
        var skid = carver
            .Tube(
                [new(0.3f, 0.04f, -0.75f), new(0.3f, 0.03f, 0.3f), new(0.3f, 0.05f, 0.75f), new(0.3f, 0.2f, 1), new(0.29f, 0.42f, 1.02f)],
                _ => 0.04f,
                5
            )
            .Paint(Palette.Gold)
            .Twice();
        // Five planks 0.13 wide are set 0.145 apart, which leaves gaps of 0.015. Their middles run
        // from -0.29 to 0.29, so the outer ones lie above the skids at 0.3; planks 0, 2 and 4 are
        // green.
        var deck = Shape.Join(
            Enumerable
                .Range(0, 5)
                .Select(i =>
                    carver
                        .Slab(0.13f, 0.05f, 1.5f, 0.01f)
                        .Paint(carver.Tint(i % 2 == 0 ? "2E9E4A" : "F0DCC0", 0.04f))
                        .Move((i - 2) * 0.145f, 0.13f, 0)
                )
        );
        var struts = Shape.Join(
            ((float[])[-0.5f, 0, 0.5f]).Select(z => carver.Block(0.66f, 0.09f, 0.08f, 0.01f).Move(0, 0.085f, z).Paint("6A4030"))
        );
        // The bar runs from x = -0.3 to 0.3 at z = 1, where the curled tips of the skids end, and
        // so ties them together.
        return skid + deck + struts + carver.Limb(new(-0.3f, 0.4f, 1), new(0.3f, 0.4f, 1), 0.03f, 0.03f, 5).Paint("6A4030");
    }

    /// <summary>
    /// The wood is a child of its own so that the clips can turn it while the sled object itself
    /// stays unturned.
    /// </summary>
    static SceneObject Sled(bool bakes)
    {
        var sled = new SceneObject("Sled");
        var wood = PieceMaker.Child(sled, "Wood");
        if (bakes)
            wood.Add(new MeshRenderer { Mesh = SledBody().ToMesh("sled"), SharedMaterial = Materials.Solid });
        // Bone must be the name of the child made above. Times and Values are filled from the same
        // keys in the same order, with the angles turned into rotations of four numbers.
        Track Turned(params (float Time, Vector3 Angles)[] keys) =>
            new()
            {
                Bone = "Wood",
                Channel = Channel.Rotation,
                Times = [.. keys.Select(k => k.Time)],
                Values = [.. keys.Select(k => Space.FromAngles(k.Angles).AsVector4())],
            };
        sled.Add(
            new AnimationPlayer
            {
                Clips =
                [
                    new Clip
                    {
                        // The first and last keys are equal, so the loop closes without a jerk.
                        // Leap has no Wrap set and ends at another angle than it began with.
                        Name = "Glide",
                        Length = 0.5f,
                        Wrap = Wrap.Loop,
                        Tracks = [Turned((0, new(-0.8f, -1, 0)), (0.25f, new(0.8f, 1, 0)), (0.5f, new(-0.8f, -1, 0)))],
                    },
                    new Clip
                    {
                        Name = "Leap",
                        Length = 0.6f,
                        Tracks = [Turned((0, new(-14, 0, 0)), (0.35f, new(-6, 0, 0)), (0.6f, new(5, 0, 0)))],
                    },
                ],
            }
        );
        // Clips are found by name, so Glide and Leap must be spelled as in the player above.
        sled.Add(
            new VehicleAnimations
            {
                VehicleAnimationOverrides =
                [
                    new() { VehicleAnim = VehicleAnims.Default, Name = "Glide" },
                    new() { VehicleAnim = VehicleAnims.Jump, Name = "Leap" },
                ],
            }
        );
        // First throws if no sound has that name, but the search is made only when baking;
        // otherwise the sound stays null.
        Sound? Heard(string name) => bakes ? SoundLibrary.Make(RunSounds.All.First(s => s.Name == name)) : null;
        sled.Add(
            new ZPVehicle
            {
                LoopSound = Heard("lugeLoop"),
                JumpSound = Heard("lugeJump"),
                LandSound = Heard("lugeJumpLand"),
            }
        );
        return sled;
    }

    /// <summary>Curtains of light that stay, in place of those that only flare up now and then.</summary>
    static Material Lights(float strength) =>
        new()
        {
            Name = "Sky",
            Shader = "Sky",
            RenderQueue = 3000,
            DoubleSided = true,
            Color = Color.White.Fade(strength),
        };

    /// <summary>The wall ends at a hut; its sleds stand before the mouth of the channel.</summary>
    static void Station(PieceMaker piece)
    {
        // The wall's road ends at z = 8. The line stays level up to z = 11, past the sled and the
        // trigger at 9, and then falls by 4 up to z = 30.
        const float wall = 8,
            length = 30,
            fall = 4;
        var carver = piece.Carver;
        piece.Line((0, 0), (4, 0), (wall + 3, 0), (18, -1.6f), (24, -2.8f), (length, -fall));
        // The hollow is flat on the wall and deepens over two units: half depth at z = 9, full
        // from z = 10. It is set before the ice is laid because IceChannel.Floor puts in its own
        // where none is set.
        piece.Hollow = static (x, z) => z < wall ? 0 : Flume.Height(x) * MathF.Min(1, (z - wall) / 2);
        FrostBase.Road.Road(piece, 0, wall);
        Road.Road(piece, wall, length);
        FrostObstacles.Arch(piece, wall - 2);
        piece.Waiting(SledBody(), new(0, 0, wall + 1));
        for (int i = 0; i < 4; i++)
        {
            // The sides alternate and i / 2 is a whole division, so sleds 0 and 1 stand at z = 1.4
            // and sleds 2 and 3 at z = 2.7, a pair on either side.
            int side = i % 2 == 0 ? -1 : 1;
            piece.Add(SledBody().Turn(0, -74).Turn(side * 90), side * 2.5f, 0.1f, 1.4f + i / 2 * 1.3f);
        }
        foreach (int side in (int[])[-1, 1])
        {
            // The three stretches of scenery meet at 12 and 21, so nothing overlaps and no gap is
            // left up to the end of the piece.
            Slope(piece, side, 0, 12);
            IceFall(piece, side, 12, 21);
            Firs(piece, side, 21, length);
            // A rock on either side of the seam at z = 8. Faces that look upwards by more than 0.6
            // are painted pale like snow, the others blue.
            piece.Add(
                carver
                    .Rock(2.6f, 4.4f, 2.4f, 9)
                    .Paint((_, normal, _) => carver.Tint(normal.Y > 0.6f ? "E6FAFF" : "2F86C8", 0.08f))
                    .Glow(0.2f),
                side * 4.4f,
                -0.8f,
                wall + 0.6f
            );
        }
        piece.Sky(() => Lights(0.99f));
        // The trigger stands at the same spot as the waiting sled, z = 9, one unit past the end of
        // the wall.
        piece.Trigger(TrackTrigger.ZoneStart, new(0, 0, wall + 1), new(8, 6, 1));
    }

    /// <summary>The channel grows shallow before the next piece of the wall.</summary>
    static void Finish(PieceMaker piece)
    {
        const float ice = 15,
            length = 30;
        piece.Line((0, 0), (6, -0.9f), (12, -1.2f), (18, -1.2f), (24, -1.2f), (length, -1.2f));
        // The reverse of Station: full depth up to z = 12, half at 13.5, flat from 15 on, where
        // the road of the wall takes over.
        piece.Hollow = static (x, z) => z > ice ? 0 : Flume.Height(x) * MathF.Min(1, (ice - z) / 3);
        Road.Road(piece, 0, ice);
        FrostBase.Road.Road(piece, ice, length);
        FrostObstacles.Arch(piece, ice + 5);
        Ruins.Flags(piece, ice - 3, 7.2f);
        foreach (int side in (int[])[-1, 1])
        {
            Firs(piece, side, 0, ice);
            Slope(piece, side, ice, length);
        }
        piece.Sky(() => Lights(0.45f));
        // One unit before the ice ends, while the channel is already nearly flat.
        piece.Trigger(TrackTrigger.ZoneStop, new(0, 0, ice - 1), new(8, 6, 1));
    }

    /// <summary>Fits an obstacle of level roads into the channel: otherwise the ice of both banks would hide its ends.</summary>
    static Action<PieceMaker> Banked(Action<PieceMaker> obstacle) => piece => piece.Bank(obstacle);

    /// <summary>Snowmen across the channel that leave one side free.</summary>
    static Action<PieceMaker> Snowmen(int free) =>
        piece =>
        {
            var carver = piece.Carver;
            for (int i = 0; i < 3; i++)
            {
                // The row starts beside the middle and grows away from the free side. With free =
                // 1, x is -0.45, -1.23 and -2.01, and the middle snowman is the biggest at 1.02
                // against 0.86.
                float x = -free * (0.45f + i * 0.78f),
                    size = 0.86f + i % 2 * 0.16f;
                Shape Ball(float width, float up) =>
                    carver
                        .Ball(width, width * 0.92f, width, 1, 0.05f)
                        .Move(0, up, 0)
                        .Paint((_, normal, _) => Color.Lerp(Snow.Shade, Snow.White, 0.5f + normal.Y / 2));
                // Nose and eyes have a negative z, so the faces look back at the rider, who comes
                // along rising z.
                var man =
                    Ball(1, -0.05f)
                    + Ball(0.7f, 0.68f)
                    + Ball(0.48f, 1.2f)
                    + carver.Prism(5, 0.06f, 0.34f, 0.01f, 0).Turn(0, -90).Move(0, 1.42f, -0.2f).Paint("FF8A1E")
                    + carver.Prism(8, 0.34f, 0.05f).Move(0, 1.58f, 0).Paint("2A2438")
                    + carver.Prism(8, 0.22f, 0.3f, 0.2f).Move(0, 1.6f, 0).Paint(Danger.Red)
                    + carver.Prism(8, 0.3f, 0.14f).Move(0, 1.14f, 0).Paint(Danger.Red)
                    + carver.Ball(0.07f, 0.07f, 0.05f, 0).Move(0.09f, 1.5f, -0.22f).Paint("1A1626").Twice();
                // Flume.Height lifts a snowman to the ice at its own x, and 0.05 sinks it in a
                // little. The depth alternates by 0.2 before and behind At, so they do not stand
                // in a ruled line.
                piece.Add(man.Scale(size).Turn(carver.Between(-16f, 16f)), x, Flume.Height(x) - 0.05f, At + (i % 2 - 0.5f) * 0.4f);
            }
            // Bar gets the same free side as the row above; the two must agree, or the rider would
            // be stopped where no snowman stands.
            Bar(piece, free, 1, DeathTypes.SceneryRock);
        };
}
