/*
 * Assembles the mine zone: its kinds of track piece, the looks each may take, the cart the runner
 * rides, and the light, animations and lessons that go with them. Recipe defers to Make, which
 * registers kinds and looks on a ZoneMaker, builds the zone and then attaches the remaining
 * components to the result. The looks are callbacks that receive a PieceMaker; those defined here
 * dress the two ends, the tunnel, the props and the things to duck under, while walls, pits and
 * crystals come from MineSides. Station and Buffers also join the rails to the terraces' stone
 * road.
 */
using static Content.InTheWay;
using static Content.MineSides;
using static Content.UsualKinds;
using Category = Zephyrine.TrackPieceDefinition.Category;

namespace Content;

/// <summary>An old crystal mine beside the terraces, crossed in a cart.</summary>
public static class TerraceMine
{
    /// <summary>
    /// Lays the rails for the looks in Make and for the railed parts of Station and Buffers, whose
    /// stone parts use TerraceBase.Road instead.
    /// </summary>
    internal static readonly RoadKit Road = new Trestle();

    /// <summary>Metres above the rails at which coins and finds hang: nobody can jump in a cart.</summary>
    const float InReach = 1;

    /// <summary>Shares of the day's light on the rails, and below a roof of rock.</summary>
    const float Daylight = 0.6f,
        Underground = 0.5f;
    /// <summary>
    /// Colours the frames and the station's posts. MineSides has a private colour of the same name
    /// for its walls, so changing one leaves the other as it is.
    /// </summary>
    static readonly Color _timber = Color.Hex("A8683A");

    public static readonly ZoneBundleInfo Info = ZoneMaker.Bundle(TerraceRegion.Name, 3, "Mine");

    /// <summary>
    /// Static fields are set in the order they are written, so Info has to stay above this one.
    /// Make sits inside a lambda and does no work until the recipe calls for it.
    /// </summary>
    public static readonly Recipe Recipe = new(Info, () => [("Zones/Terrace/Mine", Make())]);

    /// <summary>
    /// With bakes false, the cart gets neither mesh nor sound, and the zone's Build is told the
    /// same; the structure of kinds, looks and components is still put together.
    /// </summary>
    public static SceneObject Make(bool bakes = true)
    {
        // Look names no kind, so each call has to follow the Kind it belongs to; moving a Look
        // past the next Kind would give it to another piece.
        var zone = new ZoneMaker(0, 3, "Mine");
        zone.Kind(0, "Carts", new() { CategoryType = Category.ZoneEntranceTransition, PostPieces = zone.Calm() });
        zone.Look("Station", Station);
        zone.Kind(2, "End of the rails", new() { CategoryType = Category.ZoneExitTransition });
        zone.Look("Buffers", Buffers);
        zone.Kind(Plain, "Rails", new());
        // The first builder dresses the left side and the second the right, as WallLeft and
        // WallRight show. An optional third one runs for the whole piece, such as the room under
        // the bridge or the tunnel's roof.
        zone.Look("WallLeft", Road.Between(Wall, Pit))
            .Look("WallRight", Road.Between(Pit, Wall))
            .Look("Open", Road.Between(Pit, Pit))
            .Look("Bridge", Road.Between(Pit, Pit, piece => piece.Room(RoomKind.Across, 0, 0, Stretches.Length / 2, 11, 10)))
            .Look("Cut", Road.Between(Wall, Wall, Props))
            .Look("Tunnel", Road.Between(Wall, Wall, Tunnel));
        zone.Bends(Road, Wall, Pit);
        zone.Kind(
            4,
            "Rails left",
            new()
            {
                IsTurnLeft = true,
                PostPieces = zone.Calm(),
                SelectionOdds = 0.6f,
            }
        );
        // -1 means left and 1 means right, as elsewhere, so this number must agree with IsTurnLeft
        // above it.
        zone.Look("Left", Road.Turn(Sign, -1));
        zone.Kind(
            5,
            "Rails right",
            new()
            {
                IsTurnRight = true,
                PostPieces = zone.Calm(),
                SelectionOdds = 0.6f,
            }
        );
        zone.Look("Right", Road.Turn(Sign, 1));
        // The numbers 12, 15 and 16 are used again by the lessons near the end of Make;
        // renumbering one of these kinds means changing it there too.
        zone.Kind(12, "Low beam", ToSlide());
        zone.Look("Beam", Road.Between(Wall, Pit, Beam)).Look("Chute", Road.Between(Pit, Wall, Chute));
        zone.Kind(13, "Stone mouth", ToSlide());
        zone.Look("Mouth", Road.Between(Wall, Wall, Obstacles.Mouth));
        // Half and Ledge are given the same side, which keeps the rule for where one may ride in
        // step with the rails that are drawn.
        zone.Kind(15, "Left rail", Half(-1, DeathTypes.MineLedge, difficulty: 1, odds: 0.8f));
        zone.Look("LeftRail", Road.Ledge(-1, Wall, Pit));
        zone.Kind(16, "Right rail", Half(1, DeathTypes.MineLedge, difficulty: 1, odds: 0.8f));
        zone.Look("RightRail", Road.Ledge(1, Wall, Pit));
        // Adds to the zone while it can still take more kinds, and so has to come before Build.
        Diggings.Add(zone);
        // Daylight is used twice: as the zone's Sunlight and as the divisor in Dusk. The sun's red
        // of 1.35 thus becomes 1.35 / 0.6 = 2.25, and a new Daylight changes both the dimming and
        // its compensation.
        var made = zone.Build(
            new RegionZoneInfo
            {
                AllowObstacleDuringFastTurn = true,
                Gameplay = ZPGameRunnerGameplay.Ride,
                VehiclePrefab = Cart(bakes),
                Sunlight = Daylight,
                CoinSettings = new() { HeightAboveGround = InReach, BonusItemHeightAboveGround = InReach },
            },
            bakes
        );
        // A blue dusk, in which lamps and crystals are what shines.
        made.Add(
            new ZoneAir
            {
                Sun = Dusk(1.35f, 1.3f, 1.35f),
                SkyLight = Dusk(0.26f, 0.36f, 0.85f),
                GroundLight = Dusk(0.3f, 0.14f, 0.42f),
                Horizon = Dusk(0.1f, 0.5f, 0.54f),
                MiddleSky = Dusk(0.09f, 0.22f, 0.42f),
                HighSky = Dusk(0.05f, 0.07f, 0.22f),
                DeepAir = Dusk(0.08f, 0.36f, 0.46f),
                FogStart = 22,
                FogEnd = 90,
            }
        );
        // Swaps the runner's default and duck clips for ones that suit a cart. The pet keeps the
        // same clip in both cases.
        made.Add(
            new RunnerAnimations
            {
                ZPAnimationClips =
                [
                    new()
                    {
                        CoreAnim = CoreAnims.Default,
                        Name = "Cart",
                        PetName = "Ride",
                    },
                    new()
                    {
                        CoreAnim = CoreAnims.SlideDuckStart,
                        Name = "CartDuck",
                        PetName = "Ride",
                    },
                ],
            }
        );
        // Takes the same two numbers as the ZoneMaker above. The first lesson concerns the low
        // beam, where jumping is no answer; the second covers both half-rail kinds.
        var lessons = new Lessons(0, 3);
        made.Add(
            Lessons.OnTheWay(
                "Mine",
                lessons.Past("Duck", "趴下,躲过横梁!", thing: 12, jump: false),
                lessons.Aside("断轨了!靠剩下的一边!", 15, 16)
            )
        );
        return made;

        // The sky is seen through the dimmed daylight of the rails, so its colours are made brighter.
        static Color Dusk(float red, float green, float blue) => new Color(red, green, blue) * (1 / Daylight);
    }

    /// <summary>Box, wheels and lamps of a cart.</summary>
    static Shape CartBody()
    {
        // Has a Carver of its own because no piece is at hand: the shape serves both the ridden
        // cart and the one waiting at the station.
        var carver = new Carver(8);
        Shape Side(float width, float x, float z, float turn) =>
            carver.Block(width, 0.62f, 0.09f, 0.02f).Turn(0, -8).Paint(carver.Tint("9A6038")).Turn(turn).Move(x, 0.34f, z)
            + carver.Block(width + 0.1f, 0.1f, 0.14f, 0.02f).Paint("F08A3C").Glow(0.4f).Turn(turn).Move(x * 1.1f, 0.92f, z * 1.08f);
        // Each side is tilted by 8 degrees first, then turned, then moved. The turn has to match
        // the position (0 in front, 180 behind, 90 and -90 at the sides), or a board would slant
        // inwards while the others slant out.
        var body =
            Side(1.25f, 0, 0.78f, 0)
            + Side(1.25f, 0, -0.78f, 180)
            + Side(1.56f, 0.62f, 0, 90)
            + Side(1.56f, -0.62f, 0, -90)
            + carver.Slab(1.2f, 0.1f, 1.5f, 0.02f).Move(0, 0.28f, 0).Paint("5A3A24");
        // Whole-number division and remainder lay out the four wheels: i of 0 to 3 gives x of
        // -0.56, 0.68, -0.56, 0.68 and z of -0.5, -0.5, 0.5, 0.5.
        var wheels = Shape.Join(
            Enumerable
                .Range(0, 4)
                .Select(i => carver.Prism(9, 0.22f, 0.12f).Turn(0, 0, 90).Move(i % 2 * 1.24f - 0.56f, 0.22f, i / 2 - 0.5f).Paint("5E5654"))
        );
        var lamp =
            carver.Block(0.3f, 0.26f, 0.16f, 0.04f).Move(0, 0.55f, 0.92f).Paint("FFD27A").Glow(0.9f)
            + carver.Block(0.26f, 0.2f, 0.04f, 0.02f).Move(0, 0.5f, -0.92f).Paint(Palette.Gold);
        return body + wheels + lamp;
    }

    /// <summary>
    /// The mesh goes on a child named Box, so the clips can shake it while the root and the wheel
    /// anchors stay steady. Parts find each other by name: the tracks look for Box, ZPVehicle for
    /// the two wheels, and the vehicle animations for the clips Roll and Board.
    /// </summary>
    static SceneObject Cart(bool bakes)
    {
        var cart = new SceneObject("Cart");
        var box = PieceMaker.Child(cart, "Box");
        if (bakes)
            box.Add(new MeshRenderer { Mesh = CartBody().ToMesh("cart"), SharedMaterial = Materials.Solid });
        // These children carry no mesh, as the visible wheels belong to the body; they mark the
        // points that ZPVehicle takes as its left and right anchors.
        foreach (int side in (int[])[-1, 1])
            PieceMaker.Child(cart, side < 0 ? "Left wheel" : "Right wheel").LocalPosition = new(side * 0.62f, 0, 0);
        // Splits the keys into two lists of equal length and order, one of times and one of
        // rotations turned from angles into quaternions.
        Track Shaken(params (float Time, Vector3 Angles)[] keys) =>
            new()
            {
                Bone = "Box",
                Channel = Channel.Rotation,
                Times = [.. keys.Select(k => k.Time)],
                Values = [.. keys.Select(k => Space.FromAngles(k.Angles).AsVector4())],
            };
        // Roll loops, so its last key, at 0.36, equals both the clip's length and the pose of its
        // first key; a difference would show as a jerk on each round. Board plays through once,
        // tipping the box at 0.2 and returning it to rest.
        cart.Add(
            new AnimationPlayer
            {
                Clips =
                [
                    new Clip
                    {
                        Name = "Roll",
                        Length = 0.36f,
                        Wrap = Wrap.Loop,
                        Tracks =
                        [
                            Shaken(
                                (0, new(0, 0, 0.8f)),
                                (0.1f, new(-0.9f, 0, -0.5f)),
                                (0.22f, new(0.7f, 0, -0.8f)),
                                (0.36f, new(0, 0, 0.8f))
                            ),
                        ],
                    },
                    new Clip
                    {
                        Name = "Board",
                        Length = 0.5f,
                        Tracks = [Shaken((0, default), (0.2f, new(6, 0, 3)), (0.5f, default))],
                    },
                ],
            }
        );
        cart.Add(
            new VehicleAnimations
            {
                VehicleAnimationOverrides =
                [
                    new() { VehicleAnim = VehicleAnims.Default, Name = "Roll" },
                    new() { VehicleAnim = VehicleAnims.Enter, Name = "Board" },
                ],
            }
        );
        // The sound is looked up by name when baking, and First throws if no entry is called
        // mineCartLoop, so a renamed sound stops the bake instead of leaving a silent cart.
        cart.Add(
            new ZPVehicle
            {
                LeftAnchorName = "Left wheel",
                RightAnchorName = "Right wheel",
                LoopSound = bakes ? SoundLibrary.Make(RunSounds.All.First(s => s.Name == "mineCartLoop")) : null,
            }
        );
        return cart;
    }

    /// <summary>The stone road ends on a platform, where a cart is ready to roll.</summary>
    static void Station(PieceMaker piece)
    {
        const float road = 9,
            length = 27;
        var carver = piece.Carver;
        // Pairs of distance and height: level past the platform until 14, then falling to -1.2 at
        // the end.
        piece.Line((0, 0), (road, 0), (14, 0), (20, -0.7f), (length, -1.2f));
        // Stone road and rails meet exactly at the same distance, 9, so there is neither a gap nor
        // an overlap. Valley sides end there too, and the rock walls start 1 further on.
        TerraceBase.Road.Road(piece, 0, road);
        Road.Road(piece, road, length);
        foreach (int side in (int[])[-1, 1])
        {
            Roadsides.Valley(piece, side, 0, road);
            Wall(piece, side, road + 1, length);
            piece.Add(carver.Slab(0.4f, 5.4f, 0.4f, 0.05f).Paint(_timber), side * 2.9f, -0.2f, road - 0.6f);
            Gems(piece, side * 3.3f, 0, road - 1.8f, 1);
        }
        piece.Add(carver.Roof(7.4f, 1.7f, 4.4f, 0.22f).Paint(carver.Tint("B8432C")), 0, 5, road - 1.4f);
        piece.Add(
            carver.Extrude(0.16f, 0.03f, new(-0.5f, 0), new(0, 0.55f), new(0.5f, 0), new(0, -0.55f)).Paint(Palette.Magic).Glow(0.8f),
            0,
            5.3f,
            road - 3.7f
        );
        piece.Ambience("cave");
        piece.Shade(road - 3, road);
        // Only the shape of a cart is needed here, without its clips or anchors. It waits at 10.3
        // and the trigger lies at 10.4, so the zone starts just as the runner gets to it.
        piece.Waiting(CartBody(), new(0, 0, road + 1.3f));
        piece.Trigger(TrackTrigger.ZoneStart, new(0, 0, road + 1.4f), new(8, 6, 1));
    }

    /// <summary>
    /// The reverse of Station: rails climb from 0 to 1.2, then stone road takes over at 14 and runs
    /// level to 26.
    /// </summary>
    static void Buffers(PieceMaker piece)
    {
        const float rails = 14,
            length = 26;
        piece.Line((0, 0), (5, 0.4f), (rails, 1.2f), (20, 1.2f), (length, 1.2f));
        Road.Road(piece, 0, rails);
        TerraceBase.Road.Road(piece, rails, length);
        TerraceBase.Road.Dress(piece, rails, length);
        Ruins.Gate(piece, rails + 3);
        foreach (int side in (int[])[-1, 1])
        {
            Wall(piece, side, 0, rails - 1);
            Roadsides.Fields(piece, side, rails, length);
        }
        piece.Ambience("forest");
        // Lies at 13.5, half a metre before the rails give way to stone, so the ride ends while
        // there is still track below the cart.
        piece.Trigger(TrackTrigger.ZoneStop, new(0, 0, rails - 0.5f), new(8, 6, 1));
    }

    /// <summary>Frames of timber that hold the walls apart, with lamps.</summary>
    static void Props(PieceMaker piece)
    {
        // Gives three frames, at 2.5, 6.5 and 10.5.
        for (float z = 2.5f; z < 12; z += 4)
            Frame(piece, z, 4.9f);
    }

    /// <summary>
    /// Roofs the stretch with timber frames and rock arches, and dims the light beneath them. The
    /// side walls are already supplied by the Wall builders passed along with it in Make.
    /// </summary>
    static void Tunnel(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.Shade(0.5f, 11);
        // The light drops to the underground share at the start of the piece, and the call for 11
        // names no share, which ends the dimming where the shade ends too.
        piece.Daylight(0, Underground);
        piece.Daylight(11);
        piece.Flurry(new(0, 4.4f, 6), MineSides.Dust, chance: 0.8f, ahead: 0);
        // Frames stand at 2.5, 5.4 and 8.3, each with an arch 0.4 behind it. The arch is painted
        // after it has been moved, so middle.Y is a height in the piece: faces turned upwards
        // become green, and the rest blend halfway between the two blues at a height of 4.
        for (float z = 2.5f; z < 11; z += 2.9f)
        {
            Frame(piece, z, 4.9f);
            Vault(piece, 5.2f, z + 0.4f, (middle, normal, _) =>
                carver.Tint(
                    normal.Y > 0.55f ? Color.Hex("3E9A86") : Color.Lerp(Color.Hex("34406E"), Color.Hex("8A84BE"), middle.Y / 8),
                    0.07f
                )
            );
        }
        // The crystals hang so close behind a beam that both melt before the camera together: alone they would float.
        Gems(piece, -1.6f, 5.4f, 2.9f, 0.9f, 180);
        // The z values 2.9 and 5.8 are those of the first two arches, so they have to follow if
        // the spacing of the loop changes. A lean of 180 turns the crystals upside down, and their
        // ground of 5.4 lies just above the arch's lower side at 5.2, which hides their roots in
        // the rock.
        Gems(piece, 1.9f, 5.4f, 5.8f, 0.8f, 180);
    }

    /// <summary>
    /// Height is where the posts end: they start at -1.2 and are height + 1.2 long, so 4.9 gives
    /// posts of 6.1. Beam, lantern and lamp glow are all placed relative to it, and a lower frame
    /// brings them down together.
    /// </summary>
    static void Frame(PieceMaker piece, float z, float height)
    {
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
            piece.Add(carver.Slab(0.34f, height + 1.2f, 0.34f, 0.05f).Paint(carver.Tint(_timber)), side * 2.8f, -1.2f, z);
        piece.Add(carver.Block(6.4f, 0.42f, 0.42f, 0.06f).Paint(carver.Tint(_timber)), 0, height - 0.1f, z);
        piece.Add(
            carver.Limb(new(0, height, 0), new(0, height - 0.5f, 0), 0.03f, 0.03f, 3).Paint("4A3A30")
                + carver.Block(0.26f, 0.32f, 0.26f, 0.06f).Move(0, height - 0.8f, 0).Paint("FFC25A").Glow(0.9f),
            1.5f,
            0,
            z,
            0,
            Detail.Medium
        );
        // Set at the lantern's height but 0.2 nearer to the approaching runner, so the glow lies
        // in front of the block.
        piece.Lamp(new(1.5f, height - 0.64f, z - 0.2f), 0.9f, "FFB45A");
    }

    // To duck under

    static void Beam(PieceMaker piece)
    {
        // The striped pole marks the edge to duck under, slanting from 1.35 on the left to 1.2 on
        // the right, with a plain board above it. Hang gets its own height rather than one taken
        // from the pole, so moving the pole means checking that number as well.
        var carver = piece.Carver;
        Frame(piece, At, 3.8f);
        piece.Add(Danger.Pole(carver, new(-3.1f, 1.35f, 0), new(3.1f, 1.2f, 0), 0.3f, 0.26f, bands: 7).Glow(0.4f), 0, 0, At);
        piece.Add(carver.Block(5.4f, 0.5f, 0.3f, 0.05f).Paint(carver.Tint("8A5630")), 0, 1.75f, At);
        Hang(piece, 0.8f, DeathTypes.MineDuck);
    }

    /// <summary>A chute for ore hangs over the rails.</summary>
    static void Chute(PieceMaker piece)
    {
        // The funnel starts at 1 and widens up to 3.2, and the rock at 2.8 fills its mouth like a
        // load of ore. Squeezing along z comes after the 45 degree turn; done before it, the
        // funnel would be skewed across its diagonal.
        var carver = piece.Carver;
        Frame(piece, At, 4.4f);
        piece.Add(
            // The chute is narrow along the way, so that it melts before the camera all at once.
            (
                carver.Revolve(4, (0.9f, 0), (2.3f, 2.2f)).Turn(45).Paint(carver.Tint("7A6A62"))
                + carver.Revolve(4, (0.95f, -0.05f), (1.15f, 0.25f)).Turn(45).Paint(Danger.White)
            ).Scale(1, 1, 0.6f),
            0,
            1,
            At
        );
        // Runs level at 1.16, within the white lip that spans 0.95 to 1.25, so the stripes carry
        // the warning out to both sides of the chute.
        piece.Add(Danger.Pole(carver, new(-2.6f, 1.16f, 0), new(2.6f, 1.16f, 0), 0.22f, 0.22f, bands: 7, sides: 4).Glow(0.4f), 0, 0, At);
        piece.Add(carver.Rock(2.6f, 1, 1.5f).Paint(carver.Tint("8A90A8")), 0, 2.8f, At);
        Hang(piece, 1.2f, DeathTypes.Mine);
    }
}
