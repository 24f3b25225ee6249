/*
 * Registers the sights of a frozen sledding channel with a zone and builds their models. Add
 * passes the builder methods on as delegates, with a name, the kind of room they need and whether
 * they are rare. A builder gets a PieceMaker, carves shapes with its Carver, places still parts
 * with piece.Add and hands moving parts to piece.Moving, together with the length of their loop.
 * The builders do not depend on one another; they share only readonly colours and the Spike
 * helper. Fronts look towards lower z, so eyes, windows and lit faces have negative offsets there,
 * and a figure that must look the other way is turned by 180.
 */
namespace Content;

/// <summary>All that one remembers of the frozen channel: what shines there in the night.</summary>
static class SledSights
{
    /// <summary>
    /// Needs at least five entries: Organ, Snowdrops and Choir reach the last one, while other
    /// builders wrap earlier with % 3 or % 4 and so leave the gold out.
    /// </summary>
    static readonly string[] _lights = ["4FE8D0", "7A9CFF", "C88AF4", "FFA0D0", "FFD47A"];

    /// <summary>
    /// The two ends of the ice gradient. Where a builder blends them by height or by normal, _ice
    /// is the lower end and _clear the upper.
    /// </summary>
    static readonly Color _ice = Color.Hex("3F8FD0"),
        _clear = Color.Hex("C9F4FF");

    public static void Add(ZoneMaker zone)
    {
        // The name is a string of its own, so renaming a builder method does not change the name
        // under which the sight is registered.
        zone.Sight("Geode", RoomKind.Ground, Geode, turn: 30)
            .Sight("LightShrine", RoomKind.Ground, LightShrine)
            .Sight("Organ", RoomKind.Ground, Organ, turn: 25)
            .Sight("Stargazer", RoomKind.Ground, Stargazer, turn: 20)
            .Sight("IceCastle", RoomKind.Ground, IceCastle, turn: 15)
            .Sight("Snowdrops", RoomKind.Ground, Snowdrops, turn: 15)
            .Sight("Seals", RoomKind.Ground, Seals, turn: 25)
            .Sight("Sleeper", RoomKind.Ground, Sleeper, turn: 35)
            .Sight("Carousel", RoomKind.Ground, Carousel);
        // StarBear is built by HighAir, not here. The two sights registered as Across stand on
        // both sides of x = 0 and leave the middle open for the channel.
        zone.Sight("SkyLanterns", RoomKind.Air, SkyLanterns)
            .Sight("StarBear", RoomKind.Air, HighAir.StarBear)
            .Sight("Jellies", RoomKind.Air, Jellies)
            .Sight("StarGate", RoomKind.Across, StarGate)
            .Sight("Cave", RoomKind.Across, Cave);
        zone.Sight("MoonFisher", RoomKind.Air, MoonFisher, rare: true)
            .Sight("Choir", RoomKind.Ground, Choir, turn: 20, rare: true)
            .Sight("IceDragon", RoomKind.Ground, IceDragon, turn: 15, rare: true);
    }

    /// <summary>
    /// A five-sided crystal whose foot reaches 0.3 * size below its origin, so that it sits in the
    /// ground without a gap. The paint runs after Scale and therefore divides the height by size
    /// again: an upright spike gets the same blend at any size, at most 0.14 * 2.6 = 0.36 of white
    /// at the tip. The lean is also applied before the paint, so a leaning spike is lower and stays
    /// darker.
    /// </summary>
    static Shape Spike(Carver carver, float size, float lean, string color) =>
        carver
            .Revolve(5, (0.5f, -0.3f), (0.6f, 1.5f), (0.03f, 2.6f))
            .Scale(size)
            .Turn(0, 0, lean)
            .Paint((middle, _, _) => carver.Tint(Color.Lerp(Color.Hex(color), Color.White, 0.14f * middle.Y / size), 0.06f))
            .Glow(0.7f);

    /// <summary>A rock has burst, and is full of light.</summary>
    static void Geode(PieceMaker piece)
    {
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
        {
            // One half of the rock, cut by a plane that looks inwards and to the front. The paint
            // finds the cut face by its normal: for side 1 the direction (-1, 0, -0.9) has unit
            // length at about (-0.74, 0, -0.67), and both numbers are below -0.6, so that face
            // turns violet. If the direction of the cut changes, these limits have to change with
            // it.
            piece.Add(
                Snow.On(
                    carver
                        .Ball(4.4f, 5, 4.4f, 1, 0.07f)
                        .Cut(new(side * 0.5f, 0, -0.4f), Space.Unit(new(-side, 0, -0.9f)))
                        .Paint(
                            (_, normal, _) =>
                                carver.Tint(normal.Z < -0.6f && normal.X * side < -0.6f ? Color.Hex("8A5AD0") : Color.Hex("4E5878"), 0.06f)
                        ),
                    carver,
                    0.7f
                ),
                side * 0.9f,
                -0.6f,
                0.8f
            );
            // Going up the half, the crystals shrink from 0.85 to 0.49 and lean 12, 26, 40 and 54
            // degrees. The odd ones stand 0.7 farther out and 0.4 farther forward, so they do not
            // form one straight column.
            for (int i = 0; i < 4; i++)
                piece.Add(
                    Spike(carver, 0.85f - 0.12f * i, -side * (12 + i * 14), _lights[(i + 2) % 4]),
                    side * (0.5f + i % 2 * 0.7f),
                    i * 0.75f,
                    -0.5f - i % 2 * 0.4f
                );
        }
        piece.Add(Spike(carver, 1.25f, 0, "C88AF4"), 0, 0, 0.2f);
        // Fills the cleft between the halves, which looked like a bottom from behind.
        piece.Add(Snow.On(carver.Rock(4.2f, 6, 2.6f, 10).Paint(carver.Tint("4E5878")), carver, 0.7f), 0.2f, -0.6f, 1.7f);
        piece.Halo(new(0, 2, -2), 2.6f, "C88AF4");
    }

    /// <summary>Old stones stand in a ring, and the northern lights come down to them.</summary>
    static void LightShrine(PieceMaker piece)
    {
        var carver = piece.Carver;
        for (int i = 0; i < 7; i++)
        {
            // The half step turns the ring so that one stone stands exactly in front, at i = 3,
            // and the back has a gap between two.
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 7);
            // Only stones behind the middle grow, so the front ones do not hide the lights. In
            // front the height is 1.7; at i = 0 the cosine is 0.9 and the height about 2.87.
            float height = 1.7f + 1.3f * MathF.Max(0, cos);
            piece.Add(
                Snow.On(carver.Slab(0.9f, height, 0.6f, 0.12f).Paint(carver.Tint("6C7694")), carver)
                    + carver.Slab(0.34f, 0.5f, 0.08f, 0).Move(0, height * 0.45f, -0.32f).Paint(_lights[i % 3]).Glow(0.95f),
                sin * 2.9f,
                0,
                cos * 2.9f,
                sin * 30
            );
        }
        piece.Add(carver.Prism(8, 0.9f, 0.5f, 0.7f).Paint(carver.Tint("8E9AB6")) + Spike(carver, 0.5f, 0, "4FE8D0").Move(0, 0.5f, 0));
        // The second argument is the length of the loop in seconds, as the constant in SkyLanterns
        // shows.
        var mover = piece.Moving("Lights", 6);
        for (int k = 0; k < 3; k++)
        {
            // Each tongue ends at another height.
            Vector3 At(int i, float tier)
            {
                // Gives a point of sheet k: i runs from 0 to 10 across a width of 4.4, and tier
                // from 0 at the lower edge to 1 at the upper. The edges follow different waves,
                // and k shifts them so that the three sheets differ.
                float low = 1.8f + MathF.Sin(i * 1.3f + k) * 0.4f,
                    high = 4.9f + MathF.Sin(i * 2.4f + k * 2) * 1.3f;
                return new((i / 10f - 0.5f) * 4.4f, float.Lerp(low, high, tier), 0.5f * MathF.Sin(i * 0.9f + k * 2) + 0.3f * tier);
            }
            // Twenty faces make ten columns of two bands: i / 2 is the column and i % 2 the band,
            // from 0 to 0.45 or from 0.45 to 1. So i = 7 is the upper band of column 3. A face is
            // given a second time with its corners reversed, so that the thin sheet has a side to
            // show from behind as well. The colour runs from _lights[k] at a height of 2.1 to the
            // next one at 5.1.
            var sheet = Shape
                .Of(
                    Enumerable
                        .Range(0, 20)
                        .SelectMany(i =>
                        {
                            float tier = i % 2 * 0.45f,
                                next = i % 2 == 0 ? 0.45f : 1;
                            Vector3[] face = [At(i / 2, tier), At(i / 2, next), At(i / 2 + 1, next), At(i / 2 + 1, tier)];
                            return (Vector3[][])[face, [.. face.Reverse()]];
                        })
                )
                .Paint((middle, _, _) => Color.Lerp(Color.Hex(_lights[k]), Color.Hex(_lights[k + 1]), middle.Y / 3 - 0.7f))
                .Glow(0.9f);
            // The sines make whole turns per unit of t, so the last pose meets the first and the
            // loop has no jump; a factor such as 1.5 would break that. The size breathes between
            // 0.63 and 1.07. The lambdas capture the loop's single k, so they must run within
            // their own round to get its value.
            mover.Add($"Sheet{k}", sheet, new(0, 1, 0.7f * (k - 1)), t =>
                new(
                    t,
                    new(0, 0.4f * MathF.Sin(t * MathF.Tau + k), 0),
                    new(0, (k - 1) * 24 + 12 * MathF.Sin(t * MathF.Tau + k * 2), 0),
                    0.85f + 0.22f * MathF.Sin(t * MathF.Tau + k * 2)
                )
            );
        }
        piece.Halo(new(0, 3.5f, -1), 2.8f, "4FE8D0");
    }

    /// <summary>A bird in tails plays on pipes of ice.</summary>
    static void Organ(PieceMaker piece)
    {
        var carver = piece.Carver;
        for (int i = 0; i < 11; i++)
        {
            // Pipes are highest in the middle and fall by 0.55 per place, while odd ones gain 0.5.
            // That gives 5.9 at i = 5, 4.85 beside it and 2.65 at the ends. They start at 0.9,
            // inside the case, which is 1.2 high.
            float x = (i - 5) * 0.52f,
                height = 5.4f - 0.55f * MathF.Abs(i - 5) + i % 2 * 0.5f;
            piece.Add(
                carver.Revolve(7, (0.14f, 0), (0.25f, 0.5f), (0.25f, height), (0.17f, height)).Paint(_ice, _clear).Glow(0.35f)
                    + carver.Block(0.26f, 0.3f, 0.1f, 0).Move(0, 0.85f, -0.24f).Paint(_lights[i % 5]).Glow(),
                x,
                0.9f,
                1.3f
            );
        }
        piece.Add(
            Snow.On(carver.Slab(6.2f, 1.2f, 1.4f, 0.1f).Paint(carver.Tint("5A4A7A")), carver).Move(0, 0, 1.3f)
                + carver.Slab(3, 0.9f, 0.9f, 0.06f).Move(0, 0, 0.2f).Paint(carver.Tint("5A4A7A"))
                + carver.Slab(2.7f, 0.12f, 0.5f, 0).Move(0, 0.95f, -0.2f).Paint("FFF8EC")
                + carver.Slab(1, 0.6f, 0.6f, 0.05f).Move(0, 0, -1.5f).Paint("8A5C38")
        );
        // The bird is turned by 180 to face the keys, and sits at 0.6, which is the height of the
        // stool.
        piece
            .Moving("Player", 1.6f)
            .Swing("Bird", Fauna.Penguin(carver, "FFD47A").Turn(180).Scale(1.4f), new(0, 0.6f, -1.5f), new(8, 0, 16));
        // The notes go up, and begin anew.
        var notes = Shape.Join(
            Enumerable
                .Range(0, 5)
                .Select(i =>
                    (
                        carver.Ball(0.36f, 0.28f, 0.2f)
                        + carver.Block(0.07f, 0.8f, 0.07f, 0).Move(0.15f, 0.1f, 0)
                        + carver.Block(0.34f, 0.1f, 0.07f, 0).Move(0.3f, 0.82f, 0)
                    )
                        .Paint(_lights[i])
                        .Move((i - 2) * 1.1f, i * 7 % 5 * 0.45f, 0)
                )
        );
        // The notes are squeezed to 0.02 of their height at the start and again at 3.8, when they
        // have risen by 2.2. The way back down falls between 3.8 and 4, while they are still flat,
        // so it is hardly seen. The last key repeats the first pose, which closes the loop. Within
        // the group i * 7 % 5 mixes the heights: 0, 2, 4, 1, 3 steps of 0.45.
        piece
            .Moving("Notes", 4)
            .Add(
                "Notes",
                notes.Glow(),
                new(0, 5, 0.2f),
                null,
                new(0, default, Height: 0.02f),
                new(0.6f, new(0, 0.4f, 0)),
                new(3.2f, new(0.4f, 1.8f, 0)),
                new(3.8f, new(0.5f, 2.2f, 0), Height: 0.02f),
                new(4, default, Height: 0.02f)
            );
    }

    /// <summary>Somebody counts the stars.</summary>
    static void Stargazer(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.Add(Winterers.Ball(carver, 5, -3.6f), 0, 0, 0.4f);
        // Three legs of the tripod. An angle of 2.1 radians is about 120 degrees, so they spread
        // evenly. They stand at x = 0.4, under the pivot of the telescope, and must move together
        // with it.
        foreach (int i in (int[])[0, 1, 2])
            piece.Add(
                carver
                    .Limb(new(0, 2.6f, 0), new(0.9f * MathF.Sin(i * 2.1f), 0.7f, 0.9f * MathF.Cos(i * 2.1f)), 0.09f, 0.07f, 4)
                    .Paint("8A5C38"),
                0.4f,
                0,
                0
            );
        // Three square boxes of wood with golden frames: a round one looked indecent from the road.
        Shape Box(float size, float from, float to) =>
            carver.Block(size, size, from - to, 0.03f).Move(0, -size / 2, (from + to) / 2).Paint("3F66D8")
            + carver.Block(size + 0.12f, size + 0.12f, 0.16f, 0.03f).Move(0, -size / 2 - 0.06f, to + 0.06f).Paint(Palette.Gold);
        // The boxes grow towards the front and overlap by 0.1, so that no gap opens between them.
        // In a call to Box the first end must be greater than the second, because their difference
        // is the depth. Box centres its shape on the axis, which lets the tube turn about the head
        // of the tripod.
        var tube =
            Box(0.36f, 1.1f, 0.5f)
            + Box(0.58f, 0.6f, -0.3f)
            + Box(0.82f, -0.2f, -1.3f)
            + carver.Slab(0.66f, 0.66f, 0.04f, 0).Move(0, -0.33f, -1.33f).Paint("B8F4FF").Glow()
            + carver.Block(0.16f, 0.16f, 1, 0.02f).Move(0, 0.44f, -0.7f).Paint(Palette.Gold);
        // The first angle is the tilt, and a greater one lifts the front to the sky. The equal
        // keys at 3 and 4 make the telescope rest on one star, and the last key returns to the
        // first pose.
        piece
            .Moving("Telescope", 8)
            .Add(
                "Tube",
                tube,
                new(0.4f, 2.9f, 0),
                null,
                new(0, default, new(34, -20, 0)),
                new(3, default, new(46, 24, 0)),
                new(4, default, new(46, 24, 0)),
                new(7, default, new(30, -20, 0)),
                new(8, default, new(34, -20, 0))
            );
        piece.Add(
            Folk.Person(carver, "8A4AA0", "3A3A7A", 0).Scale(1.4f)
                + carver.Revolve(7, (0.42f, 0), (0.03f, 1.3f)).Move(0, 1.5f, 0).Paint("3F66D8"),
            0.6f,
            0.95f,
            1.7f
        );
        for (int i = 0; i < 5; i++)
        {
            // Two slim double cones, one turned by 90, cross to form a star with four points. The
            // middle star is the largest, and the heights go 5.2, 6.4, 5.8, 7.0 and 6.4.
            float size = i == 2 ? 0.4f : 0.26f;
            piece.Add(
                (
                    carver.Revolve(4, (0.02f, -size), (size * 0.45f, 0), (0.02f, size))
                    + carver.Revolve(4, (0.02f, -size), (size * 0.45f, 0), (0.02f, size)).Turn(0, 0, 90)
                )
                    .Paint("FFF0B0")
                    .Glow(),
                (i - 2) * 1.1f,
                5.2f + i % 2 * 0.9f + 0.3f * i,
                -0.5f
            );
        }
        Winterers.Hanging(piece, new(-2.4f, 0, -1));
    }

    /// <summary>A castle of ice, small enough for birds, with a light in each window.</summary>
    static void IceCastle(PieceMaker piece)
    {
        var carver = piece.Carver;
        void Tower(float x, float z, float radius, float height, string roof)
        {
            // Crown, roof and window are measured from the radius and height, so a tower can be
            // changed by its arguments alone. The great tower, with radius 1.15 and height 4.6,
            // has its roof from 4.95 to about 7.94. The window sits at 0.7 of the height, set into
            // the front.
            piece.Add(
                carver.Prism(8, radius, height, radius * 0.92f, 0).Paint(_ice, _clear).Glow(0.25f)
                    + carver.Prism(8, radius * 1.2f, 0.35f, cut: 0.05f).Move(0, height, 0).Paint("E8FAFF").Glow(0.25f)
                    + carver
                        .Revolve(8, (radius * 1.15f, 0), (0.04f, radius * 2.6f))
                        .Move(0, height + 0.35f, 0)
                        .Paint(Color.Hex(roof), Color.Lerp(Color.Hex(roof), Color.White, 0.45f))
                        .Glow(0.3f)
                    + carver.Slab(0.3f, 0.6f, 0.12f, 0).Move(0, height * 0.7f, -radius * 0.95f).Paint("FFD47A").Glow(),
                x,
                0,
                z
            );
        }
        // The tallest body stands farthest back, so it shows above the others instead of hiding
        // them.
        Tower(0, 1.7f, 1.15f, 4.6f, "7A6AF0");
        Tower(-2.3f, 0.3f, 0.75f, 2.9f, "F27BA8");
        Tower(2.3f, 0.3f, 0.75f, 3.4f, "2FA8A0");
        Tower(-1.2f, 2.9f, 0.6f, 5.2f, "2FA8A0");
        // The gate is a round body flattened to a fifth of its depth and set at -0.5, the front
        // face of the wall, so half of it stands out as a glowing arch. The teeth start 0.05 below
        // the top of the wall.
        piece.Add(
            carver.Slab(4.2f, 1.9f, 1, 0.08f).Paint(_ice, _clear).Glow(0.2f)
                + carver.Revolve(8, (0.6f, 0), (0.6f, 0.9f), (0.3f, 1.35f)).Scale(1, 1, 0.2f).Move(0, 0, -0.5f).Paint("FFB84A").Glow(0.9f)
                + Shape.Join(
                    Enumerable
                        .Range(0, 5)
                        .Select(i => carver.Block(0.5f, 0.42f, 0.5f, 0.05f).Move((i - 2) * 0.85f, 1.85f, -0.2f).Paint("E8FAFF").Glow(0.2f))
                ),
            0,
            0,
            0
        );
        foreach (int side in (int[])[-1, 1])
            piece.Add(
                Fauna.Penguin(carver, "FFC733").Scale(0.95f)
                    + carver.Limb(new(0.5f, 0, -0.1f), new(0.5f, 1.9f, -0.1f), 0.04f, 0.04f, 4).Paint(Palette.Gold),
                side * 1.1f,
                0,
                -1.3f
            );
        piece.Halo(new(0, 2, -1.6f), 2.2f, "8FE8FF");
    }

    /// <summary>Flowers of ice as high as trees nod in the wind, each with a light.</summary>
    static void Snowdrops(PieceMaker piece)
    {
        var carver = piece.Carver;
        for (int i = 0; i < 5; i++)
        {
            // The remainder mixes the heights without any draw from the carver: 3.3, 4.8, 3.8,
            // 5.3, 4.3. Neighbours bend to opposite sides.
            float height = 3.3f + i * 3 % 5 * 0.5f,
                way = i % 2 == 0 ? -1 : 1;
            // The stem ends here, and the blossom and its light are placed from the same point.
            // Change it here only, or the flower comes apart.
            var bell = new Vector3(way * 0.85f, height - 0.45f, -0.4f);
            // The stem goes up, bends over and thins from 0.15 to 0.08. The light hangs 1.6 below
            // the top of the bell, whose edge is at 1.25, so it shows beneath.
            var flower =
                carver
                    .Tube(
                        [
                            default,
                            new(-way * 0.15f, height * 0.45f, 0),
                            new(-way * 0.05f, height * 0.85f, 0),
                            new(way * 0.2f, height + 0.2f, -0.1f),
                            new(way * 0.55f, height + 0.2f, -0.25f),
                            bell,
                        ],
                        t => 0.15f - 0.07f * t,
                        5
                    )
                    .Paint("2F9A8A")
                + carver.Slab(0.5f, 2.1f, 0.12f, 0.05f).Turn(0, -10, way * 22).Paint("3FB8A0")
                + carver
                    .Revolve(6, (0.62f, -1.25f), (0.8f, -1.1f), (0.66f, -0.5f), (0.14f, 0))
                    .Paint((_, _, _) => carver.Tint("EAF6FF", 0.04f))
                    .Glow(0.4f)
                    .Move(bell)
                + carver.Ball(0.62f, 0.6f, 0.62f).Move(bell - Vector3.UnitY * 1.6f).Paint(_lights[i]).Glow();
            // The sway grows with height and is zero at the root, so the flower stays fast in the
            // ground. The remainder spreads the depths as -2, 0.2, 2.4, -0.9 and 1.3.
            piece.Add(flower.Sway(p => 0.05f * p.Y), (i - 2) * 1.15f, 0, i * 2 % 5 * 1.1f - 2);
        }
        piece.Halo(new(0, 2.6f, -2.4f), 2, "8FE8FF");
    }

    /// <summary>A seal balances a ball of light, and others look on.</summary>
    static void Seals(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The body is a tube from the tail at z = 1.7 up to the neck. Its first tenth is only 0.15
        // thick, which makes the tail; then it jumps to 0.5 and narrows to 0.32. Faces that look
        // forward become the pale belly. Eyes and flippers are given for one side, and Twice()
        // supplies the other.
        Shape Seal(string coat) =>
            carver
                .Tube(
                    [new(0, 0.25f, 1.7f), new(0, 0.4f, 0.9f), new(0, 0.55f, 0), new(0, 1.2f, -0.5f), new(0, 1.75f, -0.6f)],
                    t => t < 0.1f ? 0.15f : 0.52f - 0.2f * t,
                    8
                )
                .Paint((_, normal, _) => carver.Tint(normal.Z < -0.5f ? "DCE6FA" : coat))
            + carver.Ball(0.72f, 0.62f, 0.7f, 0, 0.03f).Move(0, 1.6f, -0.7f).Paint(coat)
            + carver.Ball(0.38f, 0.26f, 0.3f, 0, 0.03f).Move(0, 1.68f, -1.05f).Paint("F4F2FF")
            + carver.Block(0.1f, 0.12f, 0.08f, 0).Move(0.2f, 1.98f, -0.98f).Paint("1E2444").Twice()
            + (
                carver.Slab(0.7f, 0.1f, 0.4f, 0.03f).Turn(-24).Move(0.65f, 0.05f, -0.2f)
                + carver.Slab(0.3f, 0.1f, 0.6f, 0.03f).Turn(24).Move(0.25f, 0.15f, 1.9f)
            )
                .Twice()
                .Paint(coat);
        piece.Add(carver.Prism(10, 1.5f, 0.7f, 1.3f, 0.08f).Paint(_ice, _clear).Glow(0.25f), 0, 0, 0.2f);
        // The drum is 0.7 high, and the seal sinks 0.05 into it.
        piece.Add(Seal("5A6AA0").Scale(1.35f), 0, 0.65f, 0.2f);
        foreach (int side in (int[])[-1, 1])
            piece.Add(Seal(side < 0 ? "7A6A9A" : "4E7AA8").Scale(0.95f), side * 2.2f, 0, -1.3f, -side * 35);
        // The throw peaks at 0.6, with equal heights 0.25 before and after, and the ball is back
        // on the nose from 1.2 to 1.8. The angle climbs on to 360, which looks like 0, so the loop
        // closes without turning back. Centre() makes the ball turn about its middle instead of
        // its foot.
        piece
            .Moving("Ball", 1.8f)
            .Add(
                "Ball",
                carver
                    .Ball(1, 1, 1, 1, 0.02f)
                    .Centre()
                    .Paint((middle, _, _) => Color.Hex(middle.X * middle.Z > 0 ? "FFD47A" : "FFA0D0"))
                    .Glow(0.8f),
                new(0, 4, -1),
                null,
                new(0),
                new(0.35f, new(0, 0.9f, 0), new(0, 60, 0)),
                new(0.6f, new(0, 1.15f, 0), new(0, 110, 0)),
                new(0.85f, new(0, 0.9f, 0), new(0, 170, 0)),
                new(1.2f, default, new(0, 240, 0)),
                new(1.8f, default, new(0, 360, 0))
            );
        piece.Halo(new(0, 4.5f, -1.6f), 1.4f, "FFC8A0");
    }

    /// <summary>The face of a giant in the ice. He sleeps, and smiles.</summary>
    static void Sleeper(PieceMaker piece)
    {
        var carver = piece.Carver;
        // These parts are joined before they are painted, so one blend by height runs over the
        // whole face. The mouth's ends are 0.35 higher than its middle, which makes the smile.
        var face =
            carver.Block(4.4f, 5.2f, 2.6f, 0.7f).Move(0, -0.4f, 1)
            + carver.Block(0.95f, 1.9f, 0.9f, 0.2f).Move(0, 1.5f, -0.6f)
            + carver.Block(3.4f, 0.5f, 0.7f, 0.14f).Move(0, 3.25f, -0.35f)
            + carver.Tube(
                [new(-1.1f, 1.15f, -0.4f), new(-0.5f, 0.8f, -0.5f), new(0.5f, 0.8f, -0.5f), new(1.1f, 1.15f, -0.4f)],
                _ => 0.2f,
                5
            )
            + carver.Block(0.6f, 1.7f, 1, 0.15f).Move(2.3f, 1.4f, 0.8f).Twice();
        // Upward faces get snow, and the rest goes from _ice to _clear over a height of 5. The
        // closed lids, which sag in the middle, are added after this paint and keep their own dark
        // blue.
        piece.Add(
            face.Paint((middle, normal, _) => carver.Tint(normal.Y > 0.75f ? Snow.White : Color.Lerp(_ice, _clear, middle.Y / 5), 0.05f))
                .Glow(0.25f)
                + carver
                    .Tube([new(0.65f, 2.8f, -0.38f), new(1.15f, 2.55f, -0.42f), new(1.65f, 2.8f, -0.38f)], _ => 0.09f, 4)
                    .Paint("1E5A92")
                    .Twice()
        );
        Winterers.Steam(piece, new(0.3f, 1.6f, -1.6f), 0.45f, 1.3f);
        for (int i = 0; i < 4; i++)
            Snow.Crystals(piece, (i - 1.5f) * 1.8f, 0, -0.9f - i % 2 * 0.5f, 0.7f);
        // The head's top is at 5.2 - 0.4 = 4.8, so the bird's feet sink in a little.
        piece.Add(Fauna.Penguin(carver, "FFA0D0"), 0.9f, 4.7f, 0.9f, 20);
    }

    /// <summary>A merry-go-round of ice turns by itself.</summary>
    static void Carousel(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.Add(carver.Prism(12, 3, 0.4f, 2.9f, 0.05f).Paint(_ice, _clear).Glow(0.2f));
        // In the roof paint the angle divided by Tau lies between -0.5 and 0.5; adding 1 keeps the
        // number positive before the cast, so the twelve stripes alternate evenly all round. The
        // mounts are moved out by 2.1 first and then turned by i * 90, which carries them round
        // the pole; in the other order they would turn on the spot. Odd mounts have no rider and
        // join an empty shape instead. The lamps under the edge are set out in the same way, 30
        // degrees apart.
        var round =
            carver.Prism(8, 0.3f, 3.6f, cut: 0).Paint("FFD47A").Glow(0.4f)
            + carver
                .Revolve(12, (2.9f, 3.3f), (2.9f, 3.65f), (1.4f, 4.4f), (0.05f, 5.2f))
                .Paint(
                    (middle, _, _) =>
                        carver.Tint((int)((MathF.Atan2(middle.X, middle.Z) / MathF.Tau + 1) * 12) % 2 == 0 ? "7A6AF0" : "CDEBFF", 0.03f)
                )
                .Glow(0.35f)
            + Shape.Join(
                Enumerable
                    .Range(0, 4)
                    .Select(i =>
                        (
                            carver.Prism(5, 0.05f, 3.2f, cut: 0).Paint("FFD47A")
                            + (i % 2 == 0 ? Fauna.Penguin(carver, "F27BA8").Move(0, 0.9f, 0) : Shape.Join())
                            + carver.Ball(0.75f, 0.7f, 1.4f, 0, 0.03f).Move(0, 0.45f, 0).Paint(_lights[i])
                            + carver.Limb(new(0, 1, -0.5f), new(0, 1.6f, -0.95f), 0.2f, 0.2f, 5).Paint(_lights[i])
                            + carver.Revolve(4, (0.09f, 0), (0.01f, 0.6f)).Turn(0, -30).Move(0, 1.7f, -1).Paint(Color.White).Glow()
                        )
                            .Turn(-90)
                            .Move(0, 0.1f, -2.1f)
                            .Turn(i * 90)
                    )
            )
            + Shape.Join(
                Enumerable
                    .Range(0, 12)
                    .Select(i => carver.Ball(0.24f, 0.24f, 0.24f).Move(0, 3.3f, -2.9f).Turn(i * 30).Paint("FFF0B0").Glow())
            );
        // A full 360 is needed for the loop to close, because the mounts differ in colour. The
        // base of 0.4 is the top of the fixed disc.
        piece.Moving("Round", 8).Spin("Round", round, new(0, 0.4f, 0), new(0, 360, 0));
        piece.Halo(new(0, 3, -2.8f), 2.4f, "FFE0A0");
    }

    // In the air, and over the channel

    /// <summary>Paper lanterns rise over the valley.</summary>
    static void SkyLanterns(PieceMaker piece)
    {
        const float seconds = 8;
        var carver = piece.Carver;
        var mover = piece.Moving("Lanterns", seconds);
        for (int i = 0; i < 3; i++)
        {
            // Three lanterns of sizes 1, 1.25 and 1.5, at heights of 0, 2.2 and 1.1. The depth
            // uses (k + i) % 3, so the order from front to back shifts from flock to flock.
            var flock = Shape.Join(
                Enumerable
                    .Range(0, 3)
                    .Select(k =>
                        (
                            carver
                                .Revolve(7, (0.34f, 0), (0.5f, 0.7f), (0.36f, 1.1f), (0.05f, 1.25f))
                                .Paint(Color.Hex("FF8A2E"), Color.Hex("FFE8A0"))
                                .Glow(0.9f) + carver.Prism(7, 0.36f, 0.1f, cut: 0).Move(0, -0.05f, 0).Paint("C8502E")
                        )
                            .Scale(1 + 0.25f * k)
                            .Move((k - 1) * 2 + i * 0.4f, k * 2 % 3 * 1.1f, (k + i) % 3 * 1.3f - 1.3f)
                    )
            );
            // The flocks start at 0, 2.4 and 4.8, one above another.
            float from = i * 2.4f;
            // The flocks do not climb away: they bob 0.9 up and down, drift 0.3 sideways and sway.
            // The phase depends on i, so they do not move as one, and whole turns per unit of t
            // close the loop.
            mover.Add($"Flock{i}", flock, new(0, from, (i - 1) * 1.4f), t =>
                new(
                    t,
                    new(0.3f * MathF.Sin(t * MathF.Tau + i), 0.9f * MathF.Sin(t * MathF.Tau + i * 2), 0),
                    new(0, 20 * MathF.Sin(t * MathF.Tau + i), 3 * MathF.Cos(t * MathF.Tau + i))
                )
            );
        }
        piece.Halo(new(0, 4.5f, -1.5f), 2.4f, "FFB04A");
    }

    /// <summary>Soft things of light swim through the night and nobody knows what they eat.</summary>
    static void Jellies(PieceMaker piece)
    {
        var carver = piece.Carver;
        var mover = piece.Moving("Jellies", 5);
        for (int i = 0; i < 3; i++)
        {
            // The sizes are 1.15, 0.93 and 0.71. The smaller ones hang higher, which makes them
            // seem farther off.
            float size = 1.15f - i * 0.22f;
            Color color = Color.Hex(_lights[i]);
            // The six arms are moved out by 0.75 and then turned by k * 60, so they form a ring
            // under the bell. They hang below zero, hence the Abs: the sway is nothing where they
            // meet the bell and about 0.24 at their tips, 2.7 down.
            var jelly =
                carver
                    .Revolve(9, (1.1f, 0), (1.3f, 0.35f), (0.95f, 1.05f), (0.1f, 1.45f))
                    .Paint(color, Color.Lerp(color, Color.White, 0.6f))
                + Shape.Join(
                    Enumerable
                        .Range(0, 6)
                        .Select(k =>
                            carver
                                .Tube([default, new(0.2f, -1, 0), new(-0.1f, -1.9f, 0), new(0.1f, -2.7f, 0)], t => 0.11f - 0.09f * t, 3)
                                .Move(0, 0, -0.75f)
                                .Turn(k * 60)
                                .Paint(Color.Lerp(color, Color.White, 0.3f))
                                .Sway(p => 0.09f * MathF.Abs(p.Y))
                        )
                );
            // The body pulses twice for each rise and fall. The factor 2 must stay a whole number,
            // or the size would jump where the loop begins again.
            mover.Add($"Jelly{i}", jelly.Scale(size).Glow(0.85f), new((i - 1) * 2, 4 + i * 1.9f, (1 - i) * 2.2f), t =>
                new(
                    t,
                    new(0, 0.7f * MathF.Sin(t * MathF.Tau + i * 2), 0),
                    new(0, 0, 6 * MathF.Sin(t * MathF.Tau + i)),
                    1 + 0.16f * MathF.Sin(t * 2 * MathF.Tau + i * 2)
                )
            );
        }
        piece.Halo(new(0, 5.6f, -2.4f), 2.6f, "7ABCFF");
    }

    /// <summary>A ring of crystals through which the channel leads.</summary>
    static void StarGate(PieceMaker piece)
    {
        var carver = piece.Carver;
        for (int i = 0; i < 11; i++)
        {
            // Eleven crystals from -1.5 to 1.5 radians, about 86 degrees to either side of the
            // top, so the arch is open below. Long and short ones alternate.
            float turn = (i - 5) * 0.3f;
            var (sin, cos) = MathF.SinCos(turn);
            // The factor 57 turns radians into degrees, near enough, so that the crystals point
            // away from the centre at a height of 1.2. The top one stands at 6, and the last ones
            // at about 1.54 and 4.59 to the side, where the rocks below take over.
            piece.Add(
                carver
                    .Revolve(5, (0.55f, -0.5f), (0.65f, 0.6f), (0.03f, i % 2 == 0 ? 2.3f : 1.4f))
                    .Turn(0, 0, -turn * 57)
                    .Paint(carver.Tint(Color.Lerp(Color.Hex(_lights[i % 3]), _ice, 0.3f)), Color.White)
                    .Glow(0.6f),
                sin * 4.6f,
                1.2f + cos * 4.8f,
                6
            );
        }
        foreach (int side in (int[])[-1, 1])
            Masonry.Deep(piece, carver.Rock(2.2f, 12, 2.4f, 9), Color.Hex("3A6AA8"), side * 4.7f, 1.4f, 6);
        piece.Halo(new(0, 6.2f, 5.4f), 2, "7AE8FF");
    }

    /// <summary>A roof of ice that glows from within.</summary>
    static void Cave(PieceMaker piece)
    {
        // The builder keeps x between the walls clear for the sled.
        var carver = piece.Carver;
        // It comes down with the channel.
        piece.Course = static place => place - Vector3.UnitY * (FrostSled.Road.Fall * (place.Z / Stretches.Length - 0.5f));
        // The 11 here and in the daylight below is also the end of the loop that sets the rocks. A
        // longer or shorter cave needs them changed together.
        piece.Shade(0.5f, 11);
        piece.Daylight(0, 0.5f);
        piece.Daylight(11);
        // The day beyond shines through the ice.
        foreach (var (z, radius) in (ReadOnlySpan<(float, float)>)[(11.5f, 3.6f), (6, 2.4f)])
            piece.Lamp(new(0, 2.6f, z), radius, "8FE8FF");
        // Runs at 2.2, 5.2 and 8.2. The rocks are deeper than this step of 3, at 4.4 for the roof
        // and 4.2 for the walls, so they overlap and let no sky through.
        for (float z = 2.2f; z < 11; z += 3)
        {
            piece.Add(
                carver
                    .Rock(11, 3.4f, 4.4f, 9)
                    .Paint(
                        (middle, normal, _) =>
                            carver.Tint(
                                normal.Y > 0.6f ? Snow.White : Color.Lerp(Color.Hex("2F68AC"), Color.Hex("8CC8EC"), middle.Y / 3.4f),
                                0.08f
                            )
                    )
                    .Glow(0.12f),
                0,
                5.6f,
                z
            );
            foreach (int side in (int[])[-1, 1])
            {
                // The walls start at -5.2 and are 12 high, so they end near 6.8, well above the
                // roof's underside at 5.6. That hides the seam.
                piece.Add(
                    carver
                        .Rock(2.6f, 12, 4.2f, 9)
                        .Paint((middle, _, _) => carver.Tint(Color.Lerp(Color.Hex("2C5E9C"), Color.Hex("6FB4E0"), middle.Y / 12), 0.06f))
                        .Glow(0.12f),
                    side * 4.7f,
                    -5.2f,
                    z
                );
                // The crystals stand at the foot of the walls, no nearer to the middle than 3.2.
                Snow.Crystals(piece, side * carver.Between(3.2f, 3.5f), 1, z - 0.6f, 1.1f);
            }
            Snow.Icicles(piece, -2.4f, 2.4f, 5.9f, z, 1.1f, Detail.Medium);
        }
        // The mouth of the cave has a brow of snow, fangs and crystals at its corners.
        for (int i = 0; i < 6; i++)
            piece.Add(
                carver.Ball(carver.Between(2.8f, 3.6f), carver.Between(1.2f, 1.8f), 2.6f).Paint(carver.Tint(Snow.White, 0.03f)).Glow(0.45f),
                (i - 2.5f) * 2,
                8 - 0.2f * MathF.Abs(i - 2.5f),
                0.4f
            );
        Snow.Icicles(piece, -3.4f, 3.4f, 6, 0, 2);
        foreach (int side in (int[])[-1, 1])
            Snow.Crystals(piece, side * 4.3f, 0.4f, -0.4f, 2);
    }

    // Hardly ever seen

    /// <summary>Somebody sits on the moon and fishes for stars.</summary>
    static void MoonFisher(PieceMaker piece)
    {
        var carver = piece.Carver;
        const int corners = 9;
        // Thick at the bottom, with its horns up: a boat.
        static Vector2 On(int i, float radius, float rise)
        {
            // Angle 0 is the lowest point, and the arc goes 2.05 radians, about 117 degrees, up
            // either side. The 1f keeps the division from being one of whole numbers, which would
            // drop the points in between.
            var (sin, cos) = MathF.SinCos(2.05f * (i / (corners - 1f) * 2 - 1));
            return new(sin * radius, rise - cos * radius);
        }
        // The outer arc runs one way and the inner one back, so the points form one closed outline
        // that does not cross itself. The inner circle is smaller and 0.75 higher: at the bottom
        // the arcs lie at -2.5 and -1.15, which makes the moon 1.35 thick there, while the horns
        // grow thin.
        Vector2[] crescent =
        [
            .. Enumerable.Range(0, corners).Select(i => On(i, 2.5f, 0)),
            .. Enumerable.Range(0, corners).Select(i => On(corners - 1 - i, 1.9f, 0.75f)),
        ];
        // The fisher, rod, line and star belong to the same shape as the moon, so they swing with
        // it. The line starts where the rod ends, at (2.9, 1), and reaches into the star; move one
        // and the others must follow.
        var moon =
            carver.Extrude(0.8f, 0.14f, crescent).Paint((_, _, _) => carver.Tint("FFE48A", 0.05f)).Glow(0.8f)
            + (Folk.Person(carver, "3F66D8", "F4F2FF", 0) + carver.Revolve(6, (0.3f, 1.2f), (0.04f, 1.95f)).Paint("F27BA8"))
                .Scale(1.25f)
                .Move(0, -1.35f, 0)
            + carver.Tube([new(0.2f, -0.4f, 0), new(1.6f, 0.9f, 0), new(2.9f, 1, 0)], t => 0.06f - 0.03f * t, 4).Paint("C79A63")
            + carver.Limb(new(2.9f, 1, 0), new(2.9f, -2.6f, 0), 0.015f, 0.015f, 3).Paint("F4F2FF")
            + (
                carver.Revolve(4, (0.02f, -0.5f), (0.22f, 0), (0.02f, 0.5f))
                + carver.Revolve(4, (0.02f, -0.5f), (0.22f, 0), (0.02f, 0.5f)).Turn(0, 0, 90)
            )
                .Move(2.9f, -2.9f, 0)
                .Paint("FFFFFF")
                .Glow();
        piece.Moving("Moon", 6).Swing("Moon", moon, new(0, 6.4f, 0), new(0, 0, 8.5f));
        piece.Halo(new(0, 6, -1), 3, "FFE08A");
    }

    /// <summary>Three beasts sing to the northern lights.</summary>
    static void Choir(PieceMaker piece)
    {
        var carver = piece.Carver;
        string[] furs = ["4E5E9A", "6A4A8A", "3A7A8A"];
        var mover = piece.Moving("Choir", 3);
        for (int i = 0; i < 3; i++)
        {
            Color fur = Color.Hex(furs[i]),
                light = Color.Lerp(fur, Color.White, 0.42f);
            float size = 1.1f - 0.22f * i,
                x = (i - 1) * 2.1f,
                z = i == 1 ? 1.2f : -0.3f;
            // The middle beast gets its own size, so the three are 1.1, 1.15 and 0.66. It also
            // stands 1.5 farther back.
            size = i == 1 ? 1.15f : size;
            // The body stays still, and only the head is given to the mover. The collar uses
            // _lights[2] to _lights[4], so a fourth beast would run past the end of the array.
            piece.Add(
                carver.Leaves(2, 2.3f, 1.7f, 7, fur, light, 0, 0.02f).Scale(size)
                    + carver.Revolve(8, (0.85f, 1.75f), (0.9f, 1.95f), (0.75f, 2.15f)).Scale(size).Paint(_lights[i + 2]),
                x,
                0,
                z
            );
            // The open mouth looks at the sky.
            var head = Fauna.BeastHead(carver, fur, light) + carver.Ball(0.6f, 0.5f, 0.3f).Move(0, -0.2f, -0.75f).Paint("3A1E3A");
            // The heads rise one after another, 0.3 apart. For the last beast the keys fall at 1.2
            // and 2.2, still before the closing one at 3; the times must keep rising. The head's
            // height is scaled with the beast, so that it stays on the neck.
            mover.Add(
                $"Singer{i}",
                head.Scale(size),
                new(x, 2.1f * size, z - 0.2f),
                null,
                new(0, default, new(10, 0, 0)),
                new(0.6f + i * 0.3f, default, new(34, 0, -8)),
                new(1.6f + i * 0.3f, default, new(38, 0, 8)),
                new(3, default, new(10, 0, 0))
            );
        }
        piece.Add(
            carver.Prism(5, 0.06f, 1.6f, cut: 0).Paint(Palette.Gold)
                + carver.Slab(0.9f, 0.7f, 0.06f, 0).Turn(0, -30).Move(0, 1.5f, 0).Paint("FFF8EC"),
            0.9f,
            0,
            -2.6f
        );
        // Turned by 180, the conductor faces the singers and the sheet of music.
        piece.Add(
            (
                Fauna.Penguin(carver, "FFD47A") + carver.Limb(new(0.4f, 0.7f, 0), new(0.8f, 1.3f, 0), 0.04f, 0.03f, 3).Paint(Color.White)
            ).Scale(1.3f),
            -0.2f,
            0,
            -2.9f,
            180
        );
    }

    /// <summary>A dragon of ice lies around its hoard of lights.</summary>
    static void IceDragon(PieceMaker piece)
    {
        var carver = piece.Carver;
        Vector3 At(float t)
        {
            // The spine goes round 5.6 radians, about 321 degrees, so tail and neck do not meet.
            // The height waves between 0.4 and 1.1. The body, the spikes and the neck take their
            // places from this curve.
            var (sin, cos) = MathF.SinCos(t * 5.6f - 2);
            return new(sin * 2.3f, 0.75f + 0.35f * MathF.Sin(t * 9), 0.8f + cos * 2.1f);
        }
        // The radius is about 0.4 at the tail, 0.97 at two thirds and 0.84 at the neck. The sine's
        // argument runs only from 0.08 to 0.7 of pi, where it is positive; a negative base with
        // the power 0.8 would give NaN.
        piece.Add(
            carver
                .Tube(
                    [.. Enumerable.Range(0, 13).Select(i => At(i / 12f))],
                    t => 0.12f + 0.85f * MathF.Pow(MathF.Sin((0.08f + 0.62f * t) * MathF.PI), 0.8f),
                    8
                )
                .Paint(
                    (middle, normal, _) =>
                        carver.Tint(normal.Y > 0.7f ? Snow.White : Color.Lerp(_ice, _clear, normal.Y * 0.5f + 0.5f), 0.05f)
                )
                .Glow(0.25f)
        );
        // Leaves out both ends of the body, so no spike stands on the tip of the tail or in the
        // neck.
        for (int i = 2; i < 11; i++)
        {
            var at = At(i / 12f);
            piece.Add(carver.Revolve(4, (0.28f, -0.2f), (0.02f, 1)).Paint("B4F2FF").Glow(0.6f), at.X, at.Y + 0.7f, at.Z);
        }
        // Steps of 2.4 radians scatter the seven lights round the middle of the dragon's ring,
        // each 0.14 higher than the one before, so they make a heap.
        for (int i = 0; i < 7; i++)
            piece.Add(
                carver.Ball(0.7f, 0.7f, 0.7f).Paint(_lights[i % 5]).Glow(0.9f),
                0.75f * MathF.Sin(i * 2.4f),
                i * 0.14f,
                0.8f + 0.7f * MathF.Cos(i * 2.4f)
            );
        var end = At(1);
        // Takes its x and z from the end of the body but has a fixed height, so a change to the
        // height of the curve stretches the neck and leaves the head where it is.
        Vector3 neck = new(end.X, 3.1f, end.Z - 0.5f);
        // Starts at 0.8, close to the body's 0.84, so the joint hardly shows. The last two points
        // lie straight above each other, and the neck arrives upright.
        piece.Add(
            carver
                .Tube([end, end + new Vector3(0.15f, 0.9f, -0.45f), neck - Vector3.UnitY * 0.6f, neck], t => 0.8f - 0.3f * t, 8)
                .Paint((_, normal, _) => carver.Tint(Color.Lerp(_ice, _clear, normal.Y * 0.5f + 0.5f), 0.05f))
                .Glow(0.25f)
        );
        var head =
            carver.Block(1.5f, 1, 1.5f, 0.25f).Move(0, -0.4f, 0)
            + carver.Block(1.05f, 0.65f, 1.3f, 0.18f).Move(0, -0.4f, -1.2f)
            + carver.Tube([new(0.5f, 0.5f, 0.4f), new(0.8f, 1.1f, 1), new(0.8f, 1.2f, 1.8f)], t => 0.2f - 0.17f * t, 5).Twice();
        // The head looks to one side, turns over to the other by 3.4, rests there until 4.8 and
        // comes back to its first pose. Eyes and nostrils are part of the same shape and turn with
        // it.
        piece
            .Moving("Dragon", 6)
            .Add(
                "Head",
                head.Paint((_, normal, _) => carver.Tint(Color.Lerp(_ice, Color.White, normal.Y * 0.4f + 0.45f), 0.04f)).Glow(0.3f)
                    + carver.Block(0.1f, 0.3f, 0.4f, 0).Move(0.74f, 0.1f, -0.35f).Paint("FFD47A").Glow().Twice()
                    + carver.Block(0.16f, 0.12f, 0.1f, 0).Move(0.26f, 0.05f, -1.85f).Paint("1E5A92").Twice(),
                neck + new Vector3(0, 0.1f, -0.2f),
                null,
                new(0, default, new(-4, 20, 0)),
                new(2.5f, default, new(10, 20, 0)),
                new(3.4f, new(0, 0.2f, 0), new(4, -16, 0)),
                new(4.8f, new(0, 0.2f, 0), new(4, -16, 0)),
                new(6, default, new(-4, 20, 0))
            );
        piece.Halo(new(0, 1.6f, -1.4f), 2, "FFD8A0");
        // Placed from the neck, just before the snout, and not joined to the head's mover.
        Winterers.Steam(piece, neck + new Vector3(0, 0, -1.9f), 0.4f, 1.2f);
    }
}
