/*
 * Builds the frost region's second zone, a slope that is ridden on a board. Make gives a ZoneMaker
 * the kinds of track piece by number and their looks, which come from the landscapes of
 * FrostSides, the obstacles, and the methods Station, Finish and IceBridge. Once the zone is
 * built, it hangs the runner's board clips, the camera and the lessons on the result. Board makes
 * the vehicle that is ridden, and BoardDeck the shape which that vehicle shares with the board
 * waiting in Station. Recipe wraps Make in a lambda, so declaring it builds nothing.
 */
using static Content.FrostSides;
using static Content.UsualKinds;
using Category = Zephyrine.TrackPieceDefinition.Category;

namespace Content;

/// <summary>Where the wall ends the guards keep boards: a long slope between firs, ridden and not run.</summary>
public static class FrostPiste
{
    /// <summary>
    /// Between, Turn and Broken make most looks from this one kit. Station and Finish lay it by
    /// hand where it meets the wall's own road, and IceBridge takes only its Fall, so that the
    /// bridge sinks as the road does.
    /// </summary>
    internal static readonly RoadKit Road = new Piste();

    /// <summary>
    /// FrostRegion.Name is a constant, so reading it does not start FrostRegion's own static
    /// fields. That matters, as FrostRegion.Info reads this field in turn. The 2 is given again to
    /// ZoneMaker and Lessons in Make, and the three must stay alike.
    /// </summary>
    public static readonly ZoneBundleInfo Info = ZoneMaker.Bundle(FrostRegion.Name, 2, "Piste");

    /// <summary>
    /// The lambda puts off Make until the recipe is carried out. Static fields are set in the order
    /// in which they are written, so a direct call to Make here would find _clips still null.
    /// </summary>
    public static readonly Recipe Recipe = new(Info, () => [("Zones/Frost/Piste", Make())]);

    /// <summary>The clips that runners have for their feet, and those that take their place on a board.</summary>
    static readonly (CoreAnims Movement, string Clip)[] _clips =
    [
        (CoreAnims.Default, "Board"),
        (CoreAnims.IdleAlt, "BoardWave"),
        (CoreAnims.IdleAlt2, "BoardTuck"),
        (CoreAnims.IdleAlt3, "Board"),
        (CoreAnims.LeanLeft, "BoardLeft"),
        (CoreAnims.LeanRight, "BoardRight"),
        (CoreAnims.Enter, "BoardHop"),
        (CoreAnims.Jump, "BoardJump"),
        (CoreAnims.JumpAlt, "BoardJump"),
        (CoreAnims.JumpAlt1, "BoardSpin"),
        (CoreAnims.SlideDuckStart, "BoardDuck"),
        (CoreAnims.SlideDuckIdle, "BoardDucked"),
    ];

    /// <summary>
    /// With bakes false the zone still gets its kinds, looks, animations and lessons. The flag goes
    /// on to Build and to Board, which then leaves out the mesh of the deck and the sounds.
    /// </summary>
    public static SceneObject Make(bool bakes = true)
    {
        var zone = new ZoneMaker(FrostRegion.ID, 2, "Piste");
        zone.Kind(0, "Boards", new() { CategoryType = Category.ZoneEntranceTransition, PostPieces = zone.Calm() });
        zone.Look("Station", Station);
        zone.Kind(2, "Finish", new() { CategoryType = Category.ZoneExitTransition });
        zone.Look("Finish", Finish);
        zone.Kind(Plain, "Piste", new());
        // The landscapes are handed over as methods and not called here; each takes a side and a
        // range along the piece. Court takes the piece alone, so it stands in the third place,
        // apart from the two landscapes.
        zone.Look("Firs", Road.Between(Firs, Glade))
            .Look("FirsRight", Road.Between(Lookout, Firs))
            .Look("Wood", Road.Between(Frosted, Cove))
            .Look("Ice", Road.Between(IceFall, Steeps))
            .Look("Larches", Road.Between(Steeps, Larches, Court));
        zone.Bends(Road, Glade, Steeps);
        zone.Kind(
            4,
            "Piste left",
            new()
            {
                IsTurnLeft = true,
                PostPieces = zone.Calm(),
                SelectionOdds = 0.6f,
            }
        );
        zone.Look("Left", Road.Turn(FrostPlaces.BeaconSign, -1));
        zone.Kind(
            5,
            "Piste right",
            new()
            {
                IsTurnRight = true,
                PostPieces = zone.Calm(),
                SelectionOdds = 0.6f,
            }
        );
        zone.Look("Right", Road.Turn(FrostPlaces.IceSign, 1));
        zone.Kind(11, "Piste jump", ToJump());
        zone.Look("Stakes", Road.Between(Firs, Slope, FrostObstacles.Stakes))
            .Look("IceBlocks", Road.Between(Slope, Firs, FrostObstacles.IceBlocks));
        zone.Kind(12, "Piste slide", ToSlide());
        zone.Look("Icicles", Road.Between(Firs, Firs, FrostObstacles.Icicles))
            .Look("Banners", Road.Between(Slope, Firs, FrostObstacles.Banners));
        zone.Kind(14, "Crevasse", ToJump());
        zone.Look("Crevasse", Road.Broken(IceFall, Slope, to: 8));
        // These flags must agree with what IceBridge lays: blocks that reach only about a metre to
        // each side of the middle, with nothing to stand on beyond them. Calm pieces are asked for
        // before and after it.
        zone.Kind(
            15,
            "Ice bridge",
            new()
            {
                IsLedgeCenter = true,
                DeathType = DeathTypes.Ledge,
                DifficultyLevel = 1,
                SelectionOdds = 0.4f,
                PrePieces = zone.Calm(),
                PostPieces = zone.Calm(),
            }
        );
        zone.Look("IceBridge", IceBridge);
        // The sights need the zone while it is still being filled, so this comes before Build.
        // What follows works on the built object and no longer on the zone.
        PisteSights.Add(zone);
        // The tolerance at ledges is small, as the ice bridge has no firm side: a runner who leans falls.
        var made = zone.Build(
            new RegionZoneInfo
            {
                AllowObstacleDuringFastTurn = true,
                Gameplay = ZPGameRunnerGameplay.DownHillSlide,
                VehiclePrefab = Board(bakes),
                TiltRatePercentModifier = 1.2f,
                LedgeLeftRightMinTolerance = 0,
                LedgeLeftRightMaxTolerance = 0.6f,
            },
            bakes
        );
        // Each pair of _clips becomes one entry that plays a board clip for a movement. Two
        // movements may share a clip, as Jump and JumpAlt do, but a movement should stand in the
        // table only once.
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
                    CameraPitchHeight = 1.7f,
                    FollowDistanceSettings = CameraSettingsType.Custom,
                    CameraFollowDistance = 6.6f,
                },
            }
        );
        // The things 11 and 12 are the numbers of the kinds "Piste jump" and "Piste slide" above.
        // Whoever renumbers those kinds must change them here too, or the hints belong to other
        // pieces.
        var lessons = new Lessons(FrostRegion.ID, 2);
        made.Add(
            Lessons.OnTheWay(
                "Piste",
                lessons.Past("Jump", "跳过去!", thing: 11, jump: true),
                lessons.Past("Duck", "蹲下去!", thing: 12, jump: false)
            )
        );
        return made;
    }

    /// <summary>A narrow bridge that the frost has built over a crevasse. Only the middle holds.</summary>
    static void IceBridge(PieceMaker piece)
    {
        const float half = 1,
            length = Stretches.Length;
        var carver = piece.Carver;
        piece.Straight(length, -Road.Fall);
        // The blocks are 1.54 long and stand 1.5 apart, so each runs 0.04 into the next and no
        // slit opens between them. Starting at 0.75, half a step, puts the first block's near edge
        // at the start of the piece.
        for (float z = 0.75f; z < length; z += 1.5f)
        {
            // Thin in the middle, where it spans the depth.
            float thick = 0.5f + 2.2f * MathF.Pow(MathF.Abs(z / length * 2 - 1), 2);
            // The block is lowered by its own thickness, so its top stays at the height of the
            // road while only the underside arches. At half the length thick is 0.5; towards
            // either end it nears 2.7.
            piece.Add(
                carver
                    .Block(half * 2 + carver.Between(-0.1f, 0.25f), thick, 1.54f, 0.12f)
                    .Paint((_, normal, _) => carver.Tint(normal.Y > 0.6f ? "DDF6FF" : "5FB8E6", 0.05f))
                    .Glow(0.22f),
                carver.Between(-0.05f, 0.05f),
                -thick,
                z
            );
            // Icicles hang under both edges. Their upper end is set 0.06 above the underside of
            // the block, so that no gap shows where they meet.
            foreach (int side in (int[])[-1, 1])
                piece.Add(
                    carver.Revolve(4, (0.005f, -carver.Between(0.6f, 1.5f)), (0.13f, 0)).Paint("9BE0FA").Glow(0.35f),
                    side * (half - 0.08f),
                    -thick + 0.06f,
                    z,
                    0,
                    Detail.Medium
                );
        }
        foreach (int side in (int[])[-1, 1])
        {
            Danger.Flag(piece, side, 0.3f);
            // The row is as wide as the gap between the bridge's edge and the road's edge, and its
            // middle lies halfway between the two, so it marks just the part that does not hold.
            // At z = -0.35 it stands a little before the gap begins.
            piece.Add(Danger.Row(carver, RoadKit.Half - half, 0.5f), side * (RoadKit.Half + half) / 2, 0.05f, -0.35f);
            for (float z = 2; z < length; z += 4)
            {
                Snow.Crag(piece, side * carver.Between(7.4f, 8.2f), carver.Between(-3.5f, -1), z, 5);
                Snow.Fir(piece, side * carver.Between(10.5f, 12), -2.5f, z + 1, 0.9f, Detail.Medium);
            }
        }
        // The rock to which the bridge leads, as the runner looks straight at it.
        for (float x = -9; x <= 9; x += 1.8f)
            Snow.Crag(piece, x, carver.Between(-2.4f, -0.6f), length - carver.Between(0.5f, 0.9f), carver.Between(1.9f, 2.4f));
        piece.Heard("draught", new(0, -1, length / 2), 0.8f);
    }

    /// <summary>
    /// Takes no PieceMaker and brings its own carver, because Board calls it where there is no
    /// piece.
    /// </summary>
    static Shape BoardDeck()
    {
        var carver = new Carver(5);
        // Twelve points, 30 degrees apart, make a long oval. At 0 degrees x is 0.2 * 1.25 = 0.25,
        // and at 90 degrees y is 0.88, so the deck is about 0.5 wide and 1.76 long.
        var outline = Enumerable
            .Range(0, 12)
            .Select(i => i * MathF.Tau / 12)
            .Select(a => new Vector2(MathF.Cos(a) * 0.2f * (1 + 0.25f * MathF.Abs(MathF.Cos(a))), MathF.Sin(a) * 0.88f))
            .ToArray();
        // The turn lays the outline flat with its length along z, and must come before Bend and
        // Paint, which both measure the length by z. Up to 0.55 from the middle the deck stays
        // level; at the tip, 0.88, it rises by 0.33 * 0.7, about 0.23.
        return carver
            .Extrude(0.05f, 0, outline)
            .Centre()
            .Turn(0, 90)
            .Bend(p => p with { Y = p.Y + MathF.Max(0, MathF.Abs(p.Z) - 0.55f) * 0.7f })
            .Paint((middle, _, _) => MathF.Abs(middle.Z) > 0.6f ? Palette.Gold : carver.Tint("2E9E4A", 0.04f))
            .Move(0, 0.01f, 0);
    }

    static SceneObject Board(bool bakes)
    {
        var board = new SceneObject("Board");
        // The tracks below find this child by its name, so "Deck" here and Bone in Turned must
        // stay the same. Only the deck tilts; the board object itself is left to whatever moves
        // the vehicle.
        var wood = PieceMaker.Child(board, "Deck");
        if (bakes)
            wood.Add(new MeshRenderer { Mesh = BoardDeck().ToMesh("board"), SharedMaterial = Materials.Solid });
        // Splits keys of time and angles into the two lists that a track wants. Both come from the
        // same array, so they keep the same length and order.
        Track Turned(params (float Time, Vector3 Angles)[] keys) =>
            new()
            {
                Bone = "Deck",
                Channel = Channel.Rotation,
                Times = [.. keys.Select(k => k.Time)],
                Values = [.. keys.Select(k => Space.FromAngles(k.Angles).AsVector4())],
            };
        board.Add(
            new AnimationPlayer
            {
                Clips =
                [
                    new Clip
                    {
                        // The first and the last key are alike and the last lies at the clip's
                        // full length, so the loop closes without a jerk. Leap sets no wrap and
                        // ends in another pose than it began.
                        Name = "Glide",
                        Length = 0.9f,
                        Wrap = Wrap.Loop,
                        Tracks = [Turned((0, new(-1.5f, -3, 0)), (0.45f, new(1.5f, 3, 0)), (0.9f, new(-1.5f, -3, 0)))],
                    },
                    new Clip
                    {
                        Name = "Leap",
                        Length = 0.7f,
                        Tracks = [Turned((0, new(-16, 0, 0)), (0.35f, new(-4, 14, 0)), (0.7f, new(6, 0, 0)))],
                    },
                ],
            }
        );
        // Ties the vehicle's movements to the clips above by name. Renaming a clip means renaming
        // it here as well.
        board.Add(
            new VehicleAnimations
            {
                VehicleAnimationOverrides =
                [
                    new() { VehicleAnim = VehicleAnims.Default, Name = "Glide" },
                    new() { VehicleAnim = VehicleAnims.Jump, Name = "Leap" },
                ],
            }
        );
        // Without baking the list of sounds is not even searched. With it, First throws if no
        // sound has the name, so a misspelt name stops the build instead of leaving the board
        // silent.
        Sound? Heard(string name) => bakes ? SoundLibrary.Make(RunSounds.All.First(s => s.Name == name)) : null;
        board.Add(
            new ZPVehicle
            {
                LoopSound = Heard("lugeLoop"),
                JumpSound = Heard("lugeJump"),
                LandSound = Heard("lugeJumpLand"),
            }
        );
        return board;
    }

    /// <summary>The wall runs out into the snow; boards lean at the last hut.</summary>
    static void Station(PieceMaker piece)
    {
        const float wall = 7,
            length = 30,
            fall = 4;
        var carver = piece.Carver;
        // Each pair is a distance and a height. The course stays level up to z = 9, two metres
        // past the end of the wall, and then falls about 0.2 a metre down to -4 at z = 30.
        piece.Line((0, 0), (4, 0), (wall + 2, 0), (18, -1.8f), (24, -2.9f), (length, -fall));
        FrostBase.Road.Road(piece, 0, wall);
        Road.Road(piece, wall, length);
        FrostObstacles.Arch(piece, wall - 1);
        // Even numbers go left and odd ones right, and i / 2 is a whole division that counts the
        // pairs. Boards 4 and 5 both get 2, so they stand at z = 3.2 and 2.31 from the middle.
        for (int i = 0; i < 6; i++)
        {
            int side = i % 2 == 0 ? -1 : 1;
            piece.Add(
                carver.Slab(0.34f, 1.6f, 0.06f, 0.02f).Turn(0, 12, side * 8).Paint(carver.Pick("D2302A", "2F7FE0", "E8B23A")),
                side * (2.35f - i / 2 * 0.02f),
                0,
                1.6f + i / 2 * 0.8f
            );
        }
        Ruins.Flags(piece, wall + 4, 7.2f);
        foreach (int side in (int[])[-1, 1])
        {
            Slope(piece, side, 0, 12);
            Firs(piece, side, 12, length);
        }
        // The board waits at z = 7.7, just before the trigger at 8 that starts the zone. Both lie
        // on the level part of the course, which ends at 9.
        piece.Waiting(BoardDeck(), new(0, 0, wall + 0.7f));
        piece.Trigger(TrackTrigger.ZoneStart, new(0, 0, wall + 1), new(8, 6, 1));
    }

    /// <summary>The slope runs out before the next piece of the wall.</summary>
    static void Finish(PieceMaker piece)
    {
        const float snow = 15,
            length = 30;
        // The fall eases from 0.9 over the first six metres to 0.3 over the next. From z = 12 the
        // course is level, three metres before the snow gives way to the wall's road at 15.
        piece.Line((0, 0), (6, -0.9f), (12, -1.2f), (18, -1.2f), (24, -1.2f), (length, -1.2f));
        Road.Road(piece, 0, snow);
        FrostBase.Road.Road(piece, snow, length);
        FrostObstacles.Arch(piece, snow + 5);
        Ruins.Flags(piece, snow - 3, 7.2f);
        foreach (int side in (int[])[-1, 1])
        {
            Firs(piece, side, 0, snow);
            Slope(piece, side, snow, length);
        }
        // Lies at z = 14, on the last metre of snow, so the ride stops before the wall's road
        // begins.
        piece.Trigger(TrackTrigger.ZoneStop, new(0, 0, snow - 1), new(8, 6, 1));
    }
}
