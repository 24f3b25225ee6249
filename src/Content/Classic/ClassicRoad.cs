/*
 * Builds the models of the classic road as a lazy sequence of pairs, a name and a finished scene
 * object. `All` walks the kinds of ground and passes `Both` a recipe, which it runs on a fresh
 * `ClassicGround` for each heading; corners, junctions and the gate call `Make` themselves. A
 * recipe lays floor and brinks on the ground, then adds shapes carved with that ground's `Carver`.
 * Positions given to the ground are in tenths of a metre, while shapes are in metres, hence the
 * many factors of 0.1.
 */
namespace Content;

/// <summary>All tiles of the classic road. Each shape is made once, going north, and turned for the other ways.</summary>
static class ClassicRoad
{
    /// <summary>Where gaps and narrows begin, in tenths of a metre from the middle of their tile.</summary>
    const float ShortGap = 18,
        LongGap = 5,
        CapGap = 15,
        Narrow = 10,
        StripFrom = 1,
        Rim = 2;

    /// <summary>Degrees from north.</summary>
    const float West = -90;

    static readonly Color _bark = Color.Hex("6A4430"),
        _leaf = Color.Hex("4E7A3A"),
        _darkLeaf = Color.Hex("2A5238"),
        _fire = Color.Hex("FF8A1E"),
        _hotFire = Color.Hex("FFF0A0"),
        _iron = Color.Hex("3A3440"),
        _temple = Color.Hex("96795A");

    /// <summary>
    /// Models are built only as the caller steps through the sequence, and a second pass builds
    /// them all again. The names are keys put together from ground, shape and heading, so a changed
    /// string here renames a tile.
    /// </summary>
    public static IEnumerable<(string Name, SceneObject Model)> All()
    {
        foreach (string ground in (string[])["plank", "sanctor", "cliff"])
        {
            foreach (var made in Usual(ground))
                yield return made;
            // Cliff gets the plain tiles only; the holes and towers below are made for plank and
            // sanctor.
            if (ground == "cliff")
                continue;
            // The road stops at -18 and starts again at 18, which leaves a gap of 3.6 metres. Each
            // brink lies `Rim` back on the solid side, at -20 and 20.
            foreach (
                var made in Both(ground + "StraightHole", g =>
                    g.Road(-30, -ShortGap).Road(ShortGap, 30).Brink(-ShortGap - Rim).Brink(ShortGap + Rim)
                )
            )
                yield return made;
            // The long hole is spread over two tiles. A has road from -30 to 5 and B from -5 to
            // 30, so A followed by B leaves 25 + 25 tenths open, 5 metres in all.
            foreach (var made in Both(ground + "StraightHoleLongA", g => g.Road(-30, LongGap).Brink(LongGap - Rim)))
                yield return made;
            // The mirror image of A: the solid part is now north of the gap, so the brink moves
            // the other way, to 2 - 5 = -3.
            foreach (var made in Both(ground + "StraightHoleLongB", g => g.Road(-LongGap, 30).Brink(Rim - LongGap)))
                yield return made;
            // On plank the towers carry a deadly obstacle between them; on sanctor they are only
            // scenery and the road stays free.
            foreach (var made in Both(ground + "StraightTower", g => ground == "plank" ? Trap(g, Thorns) : Towers(g)))
                yield return made;
        }
        // The variant is also the seed, and its number goes behind the heading, as in
        // "Walls/sanctorStraightVert2", which is why it is appended here and not passed to `Both`.
        // The recipe captures the loop variable, which a `for` loop shares between its rounds, so
        // the pairs have to be used up within their own round, as they are here.
        for (int variant = 2; variant <= 5; variant++)
            foreach (var (name, model) in Both("sanctorStraight", g => Worn(g.Road(), variant), variant))
                yield return (name + variant, model);
        // A cap takes the ground its name starts with: the first is built of sanctor, the second
        // of cliff. A ends at 15 and B begins at -15, and the sign of the value given to `End`
        // tells it on which side the road lies.
        foreach (string ground in (string[])["sanctorToPlankCap", "cliffToSanctorCap"])
        {
            foreach (var made in Both(ground + "A", g => End(g.Road(-30, CapGap), CapGap)))
                yield return made;
            foreach (var made in Both(ground + "B", g => End(g.Road(-CapGap, 30), -CapGap)))
                yield return made;
        }
        foreach (var made in Narrows())
            yield return made;
        foreach (var made in Both("sanctorStraightFlameTowerHigh", g => Trap(g, Fire)))
            yield return made;
        foreach (var made in Trees())
            yield return made;
        yield return ("Sanctor/sanctor", Gate());
    }

    /// <summary>The same shape going north and going east.</summary>
    static IEnumerable<(string, SceneObject)> Both(
        string name,
        Func<ClassicGround, ClassicGround> build,
        int seed = 1,
        string north = "Vert",
        string east = "Horz"
    )
    {
        // The kind of ground is read from the start of the name, with upper and lower case kept
        // apart. A name that starts with neither "plank" nor "cliff" silently becomes sanctor, so
        // a new kind of ground needs its own case.
        string ground =
            name.StartsWith("plank") ? "plank"
            : name.StartsWith("cliff") ? "cliff"
            : "sanctor";
        // The recipe runs twice, each time on a new ground, because adding to a ground changes it
        // in place. Both grounds get the same seed, and only the last argument of `Make` differs:
        // 0 leaves the tile going north, 1 turns it east.
        yield return ("Walls/" + name + north, build(new(ground, seed)).Make(name + north, 0));
        yield return ("Walls/" + name + east, build(new(ground, seed)).Make(name + east, 1));
    }

    static IEnumerable<(string, SceneObject)> Usual(string ground)
    {
        foreach (var made in Both(ground + "Straight", g => g.Road()))
            yield return made;
        // From the south to the east, and a road that branches off to the east.
        string[] corners = ["TurnB", "TurnA", "TurnC", "TurnD"],
            junctions = ["TRight", "TDown", "TLeft", "TUp"];
        // The place of a name in its array is also the number of turns given to `Make`, so
        // reordering either array would give tiles the wrong heading.
        for (int i = 0; i < 4; i++)
        {
            var corner = new ClassicGround(ground, 2);
            float half = corner.Half;
            // The south arm, the middle square and the east arm form the bend, and the two open
            // sides of the square get a brink. The western one ends at `half` - 4 instead of
            // `half`, so that it stops short of the northern one, which runs at `half` - 2.
            yield return (
                $"Walls/{ground}{corners[i]}",
                corner
                    .Floor(-half, half, -30, -half)
                    .Floor(-half, half, -half, half, "")
                    .RoadEast()
                    .Brink(half - Rim)
                    .Brink(half - Rim, -half, half - 2 * Rim, West)
                    .Make(corners[i], i)
            );
            // With road to the north, south and east, only the west side of the square is closed.
            // No other brink meets this one, so it spans the whole square.
            yield return (
                $"Walls/{ground}{junctions[i]}",
                new ClassicGround(ground, 3)
                    .Road(-30, -half)
                    .Floor(-half, half, -half, half, "")
                    .Road(half, 30)
                    .RoadEast()
                    .Brink(half - Rim, -half, half, West)
                    .Make(junctions[i], i)
            );
        }
    }

    static IEnumerable<(string, SceneObject)> Narrows()
    {
        // The second word names the same side after the turn to the east: what was left of a
        // runner going north lies up on the map, and what was right lies down.
        foreach (var (side, turned) in ((string, string)[])[("Left", "Up"), ("Right", "Down")])
        {
            // The part of the road that remains, from the outer edge to 1 tenth short of the
            // middle. The letter names the outer side, west or east.
            ClassicGround Strip(ClassicGround ground, float from, float to) =>
                side == "Left"
                    ? ground.Floor(-ground.Half, -StripFrom, from, to, "W")
                    : ground.Floor(StripFrom, ground.Half, from, to, "E");
            // A brink across the half that `Strip` leaves out. The two must stay opposite: for
            // "Left" the floor covers the negative side and the brink the positive one.
            ClassicGround Missing(ClassicGround ground, float at) =>
                side == "Left" ? ground.Brink(at, StripFrom, ground.Half) : ground.Brink(at, -ground.Half, -StripFrom);
            string name = "sanctorStraightNarrow";
            // Full road up to -10, a strip from -10 to 10, then full road again. The brinks lie at
            // -12 and 12, on the full road just before the missing half.
            foreach (
                var made in Both(
                    name + "Small",
                    g => Missing(Missing(Strip(g.Road(-30, -Narrow).Road(Narrow, 30), -Narrow, Narrow), -Narrow - Rim), Narrow + Rim),
                    north: side + "Vert",
                    east: turned + "Horz"
                )
            )
                yield return made;
            // A strip from end to end with no brink of its own. It fits between the A tile below,
            // which narrows at -10, and the B tile, which widens again at 10.
            foreach (var made in Both(name + "Long", g => Strip(g, -30, 30), north: side + "Vert", east: turned + "Horz"))
                yield return made;
            foreach (
                var made in Both(
                    name + "Long",
                    g => Missing(Strip(g.Road(-30, -Narrow), -Narrow, 30), -Narrow - Rim),
                    north: side + "AVert",
                    east: turned + "AHorz"
                )
            )
                yield return made;
            foreach (
                var made in Both(
                    name + "Long",
                    g => Missing(Strip(g.Road(Narrow, 30), -30, Narrow), Narrow + Rim),
                    north: side + "BVert",
                    east: turned + "BHorz"
                )
            )
                yield return made;
        }
    }

    static IEnumerable<(string, SceneObject)> Trees()
    {
        // The sign carries the side into the shapes: -1 puts a trunk's crown on the left, 1 on the
        // right.
        foreach (var (side, turned, sign) in ((string, string, int)[])[("Left", "Up", -1), ("Right", "Down", 1)])
        {
            // The root can be jumped but not slid under, and unlike the trunks below it does not
            // kill.
            foreach (
                var made in Both(
                    "sanctorStraightTreeTrip",
                    g => g.Road().Block(Root(g.Carver, sign), -12, 12, 3, jump: true, slide: false, kills: false),
                    north: side + "Vert",
                    east: turned + "Horz"
                )
            )
                yield return made;
            // At this height the trunk's axis rises only from 0.1 to 0.32, so it lies almost on
            // the road and leaves no room to slide.
            foreach (
                var made in Both(
                    "sanctorStraightTreeJump",
                    g => g.Road().Block(Trunk(g.Carver, sign, 0.2f, 0.26f), -12, 12, 4, jump: true, slide: false, kills: true),
                    north: side + "Vert",
                    east: turned + "Horz"
                )
            )
                yield return made;
        }
        // The axis now runs from 0.85 to 1.07. With a radius of 0.3 at the thick end and 0.225 at
        // the thin one, about 0.55 to 0.85 stays free below for sliding. Jumping does not help
        // here.
        foreach (
            var made in Both("sanctorStraightTreeSlide", g =>
                g.Road().Block(Trunk(g.Carver, 1, 0.95f, 0.3f), -12, 12, 0, jump: false, slide: true, kills: true)
            )
        )
            yield return made;
        foreach (
            var made in Both("cliffStraightTree", g =>
                g.Road().Block(Trunk(g.Carver, -1, 0.95f, 0.3f), -12, 12, 0, jump: false, slide: true, kills: true)
            )
        )
            yield return made;
    }

    /// <summary>A fallen tree across the road; its crown hangs over one side.</summary>
    static Shape Trunk(Carver carver, int side, float height, float radius)
    {
        // The thick end lies opposite the crown and 0.22 lower. Multiplying only x by `side` swaps
        // the ends without touching the slope.
        var trunk = Danger.Pole(
            carver,
            new(-1.9f * side, height - 0.1f, -0.1f),
            new(1.7f * side, height + 0.12f, 0.1f),
            radius,
            radius * 0.75f,
            bands: 7,
            sides: 6
        );
        var crown = carver.Leaves(1.5f, 1.2f, 1.6f, 5, _darkLeaf, _leaf).Move(2.2f * side, height - 0.5f, 0.1f);
        // The stump is made on the left, where the trunk starts when `side` is positive, and
        // mirrored otherwise, so it stands under the thick end either way. It starts 1.2 below the
        // road and ends at 0.1 above `height`.
        var stump = carver.Limb(new(-2, -1.2f, 0), new(-1.8f, height + 0.1f, -0.1f), 0.32f, 0.26f, 6).Paint(_bark);
        return trunk + crown + (side > 0 ? stump : stump.Mirror());
    }

    /// <summary>Two strands that wind around each other, out of the ground on one side and back into it on the other.</summary>
    static Shape Root(Carver carver, int side)
    {
        const int bands = 7;
        const float half = 1.47f;
        // Here x runs from -1 to 1 in `bands` steps. The sixth power keeps the strand level over
        // the road and drops it only near the ends: the base height is 0.16 in the middle, still
        // about 0.12 at x = 0.71, and -0.16 at the ends, which is below ground. Sine and cosine
        // share one phase, so a second strand half a turn on always lies across from the first.
        Shape Strand(float turn) =>
            carver.Tube(
                [
                    .. Enumerable
                        .Range(0, bands + 1)
                        .Select(i => i * 2f / bands - 1)
                        .Select(x => new Vector3(
                            x * half * side,
                            0.16f - 0.32f * MathF.Pow(x, 6) + 0.04f * MathF.Cos(x * 4 + turn),
                            0.13f * MathF.Sin(x * 4 + turn)
                        )),
                ],
                static t => 0.15f * (1.1f - 0.5f * t),
                4
            );
        // The band follows from where a face lies across the road, so both strands change colour
        // at the same places. A face at X = 0 gives (0 + 1) / 2 * 7 = 3.5, cut to 3, the middle
        // one of bands 0 to 6.
        return (Strand(0) + Strand(MathF.PI)).Paint(
            (middle, _, _) => carver.Tint(Danger.Of((int)((middle.X / half + 1) / 2 * bands)), 0.05f)
        );
    }

    /// <summary>Pillars on both sides with fire on top.</summary>
    static ClassicGround Towers(ClassicGround ground)
    {
        var carver = ground.Road().Carver;
        // Stacked from the ground up: shaft to 1.5, capstone to 1.7, then an iron bowl with the
        // flame set slightly into it. The foot hangs below, since the pillar stands beside the
        // road and not on it.
        var pillar =
            carver.Block(0.55f, 1.5f, 0.55f, 0.06f).Paint(carver.Tint("8A7258"))
            + carver.Block(0.7f, 0.2f, 0.7f, 0.04f).Move(0, 1.5f, 0).Paint(carver.Tint("A98A64"))
            + carver.Revolve(6, (0.16f, 0), (0.28f, 0.18f)).Move(0, 1.7f, 0).Paint(_iron)
            + Flame(carver, 0.4f).Move(0, 1.8f, 0)
            + Foot(carver, 0.36f);
        // The half width is turned into metres first. The 0.35 equals half the capstone's width,
        // so the capstone just touches the edge of the road and the shaft keeps clear of it.
        return ground.Add(pillar.Move(ground.Half * 0.1f + 0.35f, -0.1f, 0).Twice());
    }

    /// <summary>Something crosses the road from pillar to pillar, as high as a knee.</summary>
    static ClassicGround Trap(ClassicGround ground, Func<Carver, float, Shape> across) =>
        Towers(ground).Block(across(ground.Carver, ground.Half * 0.1f), -12, 12, 4, jump: true, slide: true, kills: true);

    /// <summary>
    /// `half` is half the road's width in metres, as `Trap` hands it over.
    /// </summary>
    static Shape Fire(Carver carver, float half)
    {
        var bar = Danger.Pole(carver, new(-half, 0.03f, 0), new(half, 0.03f, 0), 0.07f, 0.07f, bands: 7, sides: 4);
        // Six flames are centred by the 2.5: they stand from -0.875 to 0.875 of `half`, so none
        // burns beyond the ends of the bar. Their sizes differ, but they share one height, just
        // above the bar's axis at 0.55.
        var fire = Enumerable.Range(0, 6).Select(i => Flame(carver, carver.Between(0.13f, 0.2f)).Move((i - 2.5f) * half * 0.35f, 0.58f, 0));
        return bar.Move(0, 0.52f, 0) + Shape.Join(fire);
    }

    /// <summary>Creepers that hold a runner who touches them; their flowers warn of them.</summary>
    static Shape Thorns(Carver carver, float half)
    {
        const int bends = 9;
        // A vine reaches 0.12 past the road on each side. The pillars' shafts begin at 0.075, so
        // its ends vanish inside them. The step of 2.1 is about a third of a full turn, which
        // spreads the three vines evenly around their common line.
        Shape Vine(int number) =>
            carver.Tube(
                [
                    .. Enumerable
                        .Range(0, bends)
                        .Select(i => (i * 2f / (bends - 1) - 1) * (half + 0.12f))
                        .Select(x => new Vector3(
                            x,
                            0.62f + 0.16f * MathF.Sin(x * 4 + number * 2.1f),
                            0.1f * MathF.Cos(x * 4 + number * 2.1f)
                        )),
                ],
                static _ => 0.065f,
                4
            );
        var vines = Shape.Join(Enumerable.Range(0, 3).Select(Vine)).Paint((_, _, _) => carver.Tint(Danger.Red * 0.75f, 0.12f));
        // The flowers reach 0.9 of `half` to either side, and their heights vary between 0.42 and
        // 0.68, within the band in which the vines swing.
        var flowers = Enumerable
            .Range(0, 6)
            .Select(i => carver.Ball(0.2f, 0.2f, 0.36f).Move((i - 2.5f) * half * 0.36f, 0.54f + carver.Between(-0.12f, 0.14f), 0));
        return vines + Shape.Join(flowers).Paint(Danger.White).Glow(0.4f);
    }

    /// <summary>The column below a thing beside the road, down into the river.</summary>
    static Shape Foot(Carver carver, float radius) =>
        carver.Prism(5, radius, 3.7f, radius * 0.9f).Paint(Color.Hex("5A4A48"), Color.Hex("7A6656")).Move(0, -3.7f, 0);

    /// <summary>A flame with its bright heart towards -z.</summary>
    public static Shape Flame(Carver carver, float size) =>
        (
            carver
                .Revolve(5, (size * 0.35f, 0), (size * 0.5f, size * 0.4f), (0.01f, size * 1.5f))
                .Paint((middle, normal, _) => Color.Lerp(_hotFire, _fire, Math.Clamp(middle.Y / size + 0.35f * normal.X, 0, 1)))
            + carver.Revolve(5, (size * 0.2f, 0.02f), (size * 0.28f, size * 0.3f), (0.01f, size)).Move(0, 0, -size * 0.28f).Paint(_hotFire)
        )
            .Glow(0.85f)
            .Sway(p => p.Y > size ? 0.05f : 0);

    /// <summary>The brink before another height is marked by stones with glowing signs.</summary>
    static ClassicGround End(ClassicGround ground, float brink)
    {
        var carver = ground.Carver;
        var post =
            carver.Block(0.34f, 0.9f, 0.34f, 0.05f).Paint("9A7E5E")
            + carver.Block(0.14f, 0.2f, 0.36f, 0).Move(0, 0.5f, 0).Paint("FF9A4A").Glow(0.8f);
        // From the lower road, this step is a wall onto which the runner has to leap.
        var wall = Courses(carver, ground.Half * 0.2f, 2.4f, 0.5f).Move(0, -2.5f, brink * 0.1f);
        // The sign of `brink` points from the road to the drop, so posts and brink are pulled back
        // onto the road: for 15 the posts stand at 1.3 metres and the brink at 13, for -15 at -1.3
        // and -13. Only the post is doubled, as the wall already spans the road.
        return ground
            .Add(wall + post.Move(ground.Half * 0.1f + 0.05f, 0, brink * 0.1f - MathF.Sign(brink) * 0.2f).Twice())
            .Brink(brink - MathF.Sign(brink) * Rim);
    }

    /// <summary>Each variant of the plain road has aged in its own way.</summary>
    static ClassicGround Worn(ClassicGround ground, int variant)
    {
        var carver = ground.Carver;
        // Just outside the road, in metres. The decoration is set around this line and adds no
        // obstacle, so these tiles play like the plain one.
        float edge = ground.Half * 0.1f + 0.15f;
        // 2 adds bushes, 3 a whole and a broken pillar, 4 creepers over the edge and a rock. Every
        // other number gets the last case, which here means 5. The pillars and the rock beyond the
        // edge need a `Foot`, or they would float above the river.
        return ground.Add(
            variant switch
            {
                2 => carver.Leaves(0.9f, 0.7f, 1.2f, 4, _darkLeaf, _leaf).Move(edge + 0.2f, -0.1f, 1)
                    + carver.Leaves(0.7f, 0.5f, 0.8f, 3, _darkLeaf, _leaf).Move(-edge - 0.1f, -0.1f, -1.5f),
                3 => (
                    (carver.Block(0.5f, 1.5f, 0.5f, 0.06f) + carver.Block(0.62f, 0.16f, 0.62f, 0.04f).Move(0, 1.5f, 0)).Paint(
                        carver.Tint("94785A")
                    ) + Foot(carver, 0.34f)
                ).Move(edge + 0.2f, -0.1f, 0.6f)
                    + (carver.Block(0.5f, 0.7f, 0.5f, 0.06f).Turn(12, 0, 8).Paint(carver.Tint("94785A")) + Foot(carver, 0.36f)).Move(
                        -edge - 0.2f,
                        -0.1f,
                        0.6f
                    ),
                4 => Shape
                    .Join(
                        Enumerable
                            .Range(0, 5)
                            .Select(i =>
                                carver.Tube(
                                    [
                                        new(edge, 0.3f, i * 0.5f - 1),
                                        new(edge + 0.35f, 0, i * 0.5f - 1.05f),
                                        new(edge + 0.4f, -carver.Between(0.8f, 1.8f), i * 0.5f - 1),
                                    ],
                                    _ => 0.05f,
                                    4
                                )
                            )
                    )
                    .Paint(_leaf) + carver.Rock(0.5f, 0.35f, 0.45f, 7).Paint("8A7258").Move(-edge + 0.02f, 0.26f, 1.2f),
                _ => (carver.Rock(0.6f, 0.5f, 0.7f, 7).Paint(carver.Tint("8A7258")) + Foot(carver, 0.3f)).Move(edge + 0.25f, -0.1f, -0.9f)
                    + carver.Leaves(0.8f, 0.5f, 1.1f, 3, _darkLeaf, _leaf).Move(edge + 0.2f, -0.1f, 0.7f),
            }
        );
    }

    /// <summary>A square stone face with glowing eyes, as it stands all over the valley; it looks towards -z.</summary>
    public static Shape Idol(Carver carver)
    {
        // `Cut` binds to the first block alone and takes off its lower front corner on the -x
        // side. Brow, nose and lips sit around z = -0.56 because the front of that block lies at
        // -0.55; a change of its depth has to move them too.
        var face =
            carver.Block(1.5f, 1.8f, 1.1f, 0.12f).Cut(new(-0.6f, 0.25f, -0.4f), Vector3.Normalize(new(-1, -0.6f, -1)))
            // A crown of three stones, a brow, nose and lips.
            + carver.Block(1.7f, 0.3f, 1.3f, 0.08f).Move(0, 1.7f, 0)
            + carver.Block(1.1f, 0.32f, 0.9f, 0.08f).Move(0.05f, 1.98f, 0)
            + carver.Block(0.5f, 0.34f, 0.5f, 0.08f).Move(0, 2.28f, 0)
            + carver.Block(1.36f, 0.16f, 0.3f, 0.05f).Move(0, 1.32f, -0.56f)
            + carver.Block(0.34f, 0.62f, 0.36f, 0.06f).Move(0, 0.72f, -0.6f)
            + carver.Block(0.9f, 0.13f, 0.26f, 0.04f).Move(0, 0.44f, -0.56f)
            + carver.Block(0.8f, 0.15f, 0.3f, 0.04f).Move(0, 0.25f, -0.56f)
            + (carver.Block(0.28f, 0.7f, 0.42f, 0.06f) + carver.Block(0.2f, 0.24f, 0.5f, 0.04f).Move(0, -0.2f, 0))
                .Move(0.85f, 0.7f, 0)
                .Twice();
        var eye = carver.Block(0.3f, 0.2f, 0.1f, 0).Move(0.4f, 1.12f, -0.54f).Paint("FF8A3A").Glow(0.9f);
        // The eyes join after the face is painted, otherwise the stone colour would cover them.
        // Faces that look up turn mossy green.
        return face.Paint((_, normal, _) => normal.Y > 0.7f ? Color.Hex("66803A") : carver.Tint("8E7660", 0.08f)) + eye.Twice();
    }

    /// <summary>A wall of stones that bridge each other's joints. Some are mossy or have lost a corner; the lowest are dark from the water.</summary>
    public static Shape Courses(Carver carver, float width, float height, float depth)
    {
        var stones = new List<Shape>();
        // Switches with every course, so that the longer stone lies left, then right.
        bool isLong = carver.Chance(0.5f);
        for (float from = 0, next; from < height; from = next, isLong = !isLong)
        {
            next = from + carver.Between(0.62f, 0.95f);
            // A rest below 0.4 would make a sliver, so the current course takes it up. With a
            // height of 2.4, a course from 1.5 to 2.1 leaves 0.3 and is stretched to 2.4. This
            // also trims a course that overshoots, so the wall ends exactly at `height` and the
            // loop stops.
            if (height - next < 0.4f)
                next = height;
            // The joint falls between 0.57 and 0.71 of the width in one course and between 0.29
            // and 0.43 in the next, so joints above each other stay at least 0.14 of the width
            // apart.
            float joint = (isLong ? 0.64f : 0.36f) + carver.Between(-0.07f, 0.07f);
            foreach (var (left, right) in ((float, float)[])[(0, joint), (joint, 1)])
            {
                float wide = (right - left) * width,
                    high = next - from,
                    far = depth - carver.Between(0, 0.16f);
                var stone = carver.Block(wide - 0.02f, high - 0.01f, far, 0.06f);
                if (carver.Chance(0.3f))
                {
                    // The outer upper corner on the +z side: the right stone loses its right one,
                    // the left stone its left one. Damage thus shows only on that face, which has
                    // to be turned to the viewer.
                    var corner = new Vector3((left > 0 ? 0.5f : -0.5f) * wide, high, far / 2);
                    var way = Vector3.Normalize(new(MathF.Sign(corner.X) * carver.Between(0.5f, 1.2f), 1, carver.Between(0.6f, 1.4f)));
                    // The plane passes 0.12 to 0.26 inside the corner, and what lies beyond it in
                    // the direction of `way` goes.
                    stone = stone.Cut(corner - way * carver.Between(0.12f, 0.26f), way);
                }
                var color = carver.Chance(0.14f) ? carver.Tint("7C7A48", 0.06f) : carver.Tint(_temple, 0.17f);
                // A copy for this course, as the `for` loop has a single `from` that moves on
                // while the painter below holds on to what it captured. It counts from the wall's
                // own foot: the lowest course gets 0.2 of its colour, and only stones from 4
                // metres up get all of it.
                float at = from;
                stones.Add(
                    stone
                        .Paint(
                            (_, normal, _) =>
                                normal.Y > 0.7f ? Color.Hex("66803A") : Color.Lerp(Color.Hex("4A4446"), color, Math.Clamp(at / 4, 0.2f, 1))
                        )
                        .Move(((left + right) / 2 - 0.5f) * width, from, 0)
                );
            }
        }
        return Shape.Join(stones);
    }

    /// <summary>A tree has grown on the temple, and its roots hold what is left of it.</summary>
    static Shape Strangler(Carver carver)
    {
        // The front of the temple, from its top step down to the pillars.
        static float Front(float height) =>
            height > 6.1f ? 0.2f
            : height > 5.5f ? 0.68f
            : height > 4.9f ? 0.84f
            : height > 3.9f ? 1
            : height > 3.4f ? 1.08f
            : 0.88f;
        // A root runs down from 6.5 to `low` and follows `Front`, so it clings to the steps of the
        // temple. The square root makes it spread early: a quarter of the way down it has already
        // gone half of its way sideways. It swings wider towards the end and thins to a quarter of
        // `thick`.
        Shape Root(float from, float to, float low, float thick)
        {
            const int bends = 13;
            float sways = carver.Between(0f, 6);
            return carver.Tube(
                [
                    .. Enumerable
                        .Range(0, bends)
                        .Select(i => (float)i / (bends - 1))
                        .Select(t =>
                        {
                            float height = float.Lerp(6.5f, low, t);
                            return new Vector3(
                                float.Lerp(from, to, MathF.Sqrt(t)) + (0.1f + 0.16f * t) * MathF.Sin(sways + height * 1.9f),
                                height,
                                Front(height)
                            );
                        }),
                ],
                t => thick * (1 - 0.75f * t),
                5
            );
        }
        // The first two go down to -4, past the road; the others end on the stone. All start at
        // 6.5, a little above the trunk's foot at 5.9, so that wood and trunk meet.
        var wood =
            Root(1, 2.1f, -4, 0.3f)
            + Root(1.2f, 3.3f, -4, 0.24f)
            + Root(1.3f, 3.7f, 0.4f, 0.16f)
            + Root(0.9f, 1.5f, 1.3f, 0.17f)
            + Root(0.7f, -0.9f, 3.1f, 0.16f)
            + Root(0.5f, -2.2f, 4.2f, 0.14f);
        var trunk =
            carver.Revolve(7, (0.95f, 0), (0.5f, 0.6f), (0.34f, 1.5f), (0.3f, 2)).Move(0.9f, 5.9f, -0.3f)
            + carver.Limb(new(0.9f, 7.2f, -0.3f), new(2.3f, 8.2f, -0.4f), 0.22f, 0.1f, 5);
        var crown =
            carver.Leaves(5.4f, 1.9f, 4, 6, Color.Hex("1E4638"), Color.Hex("5E8A3C")).Move(0, 7.3f, -0.9f)
            + carver.Leaves(2.6f, 1.1f, 2.2f, 3, Color.Hex("1E4638"), Color.Hex("5E8A3C")).Move(2.6f, 7.8f, -0.4f);
        // The crown is added after the painting to keep its leaf colours.
        return (wood + trunk).Paint((_, normal, _) => carver.Tint(normal.Y > 0.75f ? "8A9A5A" : "B4946C", 0.1f)) + crown;
    }

    static Shape Bowl(Carver carver) => carver.Revolve(6, (0.2f, 0), (0.42f, 0.3f)).Paint(_iron) + Flame(carver, 0.62f).Move(0, 0.2f, 0);

    /// <summary>
    /// Hangs down from its origin, so moving it places its upper end. There is a leaf every 0.3: a
    /// length of 1.7 gives 5, and one below 0.3 gives none.
    /// </summary>
    static Shape Creeper(Carver carver, float length) =>
        carver.Tube([new(0, 0.1f, 0), new(0.03f, -length * 0.5f, 0.05f), new(0, -length, 0)], static _ => 0.035f, 3).Paint(_darkLeaf)
        + Shape.Join(
            Enumerable
                .Range(1, (int)(length / 0.3f))
                .Select(i =>
                    carver.Ball(0.24f, 0.2f, 0.12f).Move(carver.Between(-0.08f, 0.08f), -i * 0.3f, 0.05f).Paint(carver.Tint(_leaf, 0.15f))
                )
        );

    /// <summary>The temple from which every run breaks out.</summary>
    static SceneObject Gate()
    {
        // The gate bypasses `Both`, so it exists in one heading only.
        var ground = new ClassicGround("sanctor", 9).Road();
        var carver = ground.Carver;
        // The right side, doubled further down. Both walls start at -4.2, and their heights carry
        // them to 3.5 and 3.2, where the capstone and the fire bowl are set on top.
        var side =
            Courses(carver, 1.5f, 7.7f, 1.7f).Move(2, -4.2f, 0)
            + carver.Block(1.9f, 0.5f, 2.1f, 0.1f).Paint(carver.Tint(_temple)).Move(2, 3.5f, 0)
            + Courses(carver, 1.3f, 7.4f, 3).Move(3.35f, -4.2f, -0.6f)
            // Signs that glow as on the brinks of the road.
            + carver.Block(0.5f, 0.7f, 0.1f, 0).Move(2, 1.9f, 0.84f).Paint("4A3A3A")
            + carver.Block(0.16f, 0.44f, 0.12f, 0).Move(2, 2.03f, 0.87f).Paint("FF9A4A").Glow(0.8f)
            + Bowl(carver).Scale(1.25f).Move(3.4f, 3.2f, 0.3f)
            + carver.Leaves(1.3f, 0.8f, 1.1f, 4, _darkLeaf, _leaf).Move(3.6f, 3, -1.3f);
        // Three blocks, each resting on the one below at 4, 4.9 and 5.6. `Front` in `Strangler`
        // repeats half the depth of these and of the side walls with a little added, so a change
        // of size or height here must be made there too, or the roots sink in or float.
        var lintel =
            carver.Block(5.8f, 0.9f, 1.9f, 0.12f).Move(0, 4, 0)
            + carver.Block(4.2f, 0.7f, 1.6f, 0.12f).Move(0, 4.9f, 0)
            + carver.Block(2.4f, 0.6f, 1.3f, 0.1f).Move(0, 5.6f, 0);
        ground.Add(side.Twice() + lintel.Paint((_, normal, _) => normal.Y > 0.7f ? Color.Hex("66803A") : carver.Tint(_temple, 0.1f)));
        // The idol looks towards -z, so it is turned round to face out of the gate. Its front then
        // comes to about 1.09, past the lintel's at 0.95.
        ground.Add(Idol(carver).Scale(0.7f).Turn(180).Move(0, 4.05f, 0.7f));
        ground.Add(Strangler(carver));
        // Creepers hang from the edges.
        foreach (var (x, y, length) in ((float, float, float)[])[(-2.5f, 4, 1.7f), (-1.2f, 4, 0.8f), (-2.1f, 4, 0.7f), (-1.9f, 4.9f, 0.9f)])
            ground.Add(Creeper(carver, length).Move(x, y, 0.98f));
        // Behind the gate lies a dark hall, out of which the beasts come.
        var wall =
            carver.Block(0.5f, 13.6f, 8, 0.1f).Move(1.95f, -9.6f, -7).Twice()
            + carver.Block(5, 13.6f, 0.5f, 0.1f).Move(0, -9.6f, -10.9f)
            + carver.Block(5.6f, 0.5f, 8.6f, 0.1f).Move(0, 3.9f, -7)
            // The hall's roof rises in two steps; one corner has broken off, and a stair leads up behind.
            + carver.Block(4.2f, 0.8f, 6.4f, 0.1f).Cut(new(1.5f, 0.4f, -2.5f), new(1, 0.5f, -1)).Move(0, 4.3f, -6.8f)
            + carver.Block(2.8f, 0.8f, 4.2f, 0.1f).Move(0, 5, -6.2f)
            + Shape.Join(
                Enumerable.Range(0, 7).Select(i => carver.Block(1.8f, 9, 0.6f, 0.06f).Move(0, -4.6f - i * 0.7f, -11.5f - i * 0.5f))
            );
        // The first match wins: high upper faces are mossy, then all that lies within 1.9 of the
        // middle is dark. The side walls reach from 1.7 to 2.2, so their inner faces turn dark
        // while the outer ones keep the colour of stone.
        ground.Add(
            wall.Paint(
                (at, normal, _) =>
                    normal.Y > 0.7f && at.Y > 3 ? Color.Hex("66803A")
                    : MathF.Abs(at.X) < 1.9f ? Color.Hex("241C28")
                    : carver.Tint("7E644E", 0.08f)
            )
        );
        // Four stretches of masonry, each 2 deep and set 2 apart, clad the hall's plain side wall.
        // Their tops alternate between 3.2 and 3.7.
        var outside = Shape.Join(
            Enumerable.Range(0, 4).Select(i => Courses(carver, 0.9f, 7.4f + i % 2 * 0.5f, 2).Move(2.55f, -4.2f, -4 - i * 2))
        );
        ground.Add(outside.Twice());
        ground.Add(ClassicJungle.Ripples(carver, 1.5f).Scale(1.3f, 1, 0.9f).Move(2.6f, 0, -0.3f).Twice());
        ground.Add(carver.Slab(3.6f, 0.3f, 8, 0).Paint("2E242C").Move(0, -0.32f, -7));
        return ground.Make("sanctor", 0);
    }
}
