/*
 * Builds the sights that stand in the river beside the classic road and returns them as children
 * of one object. All pairs each maker with a scenery type, gives it a numbered carver, lowers its
 * shape to the water and adds the component that the game reads. Each maker works in metres around
 * its own middle, with height 0 at the water and the front towards -z, and joins small painted
 * parts. Parts that come in pairs are made for the right side and doubled with Twice. Ripples or
 * an island at the foot tie most of them to the river.
 */
namespace Content;

/// <summary>
/// What one remembers of the classic road: each stands once in the river, beside it, and looks towards -z, at the coming runner. Height 0 is
/// the water. None is wider or longer than the square beside the road, nor so high that it hides the road behind the next corner.
/// </summary>
static class RiverSights
{
    /// <summary>
    /// The level of the water in the metres of the road. Makers do not use it themselves; All
    /// applies it once, and only Ring and Isle take it back.
    /// </summary>
    const float Water = -3.36f;

    static readonly Color _dark = Color.Hex("1E4638"),
        _light = Color.Hex("5E8A3C"),
        _gold = Color.Hex("FFC733"),
        _stone = Color.Hex("8E7660"),
        _moss = Color.Hex("66803A"),
        _wood = Color.Hex("8A5A34"),
        _darkWood = Color.Hex("4E3226");

    /// <summary>All of them under one parent. So rare that players tell their friends: the last three.</summary>
    public static SceneObject All()
    {
        (Func<Carver, Shape> Make, SceneryType Type)[] usual =
        [
            (Turtle, SceneryType.kSceneryTypeRock),
            (FrogKing, SceneryType.kSceneryTypeRock),
            (Crocodile, SceneryType.kSceneryTypeRock),
            (Hippo, SceneryType.kSceneryTypeRock),
            (Flamingos, SceneryType.kSceneryTypeGroundPatch),
            (Elephant, SceneryType.kSceneryTypeRock),
            (House, SceneryType.kSceneryTypeTree),
            (Hand, SceneryType.kSceneryTypeRock),
            (Serpent, SceneryType.kSceneryTypeRock),
            (Mushrooms, SceneryType.kSceneryTypeTree),
            (Blossom, SceneryType.kSceneryTypeGroundPatch),
            (Wreck, SceneryType.kSceneryTypeTree),
            (Fisher, SceneryType.kSceneryTypeTree),
            (Monkeys, SceneryType.kSceneryTypeTree),
            (Lanterns, SceneryType.kSceneryTypeTree),
            (Bones, SceneryType.kSceneryTypeRock),
            (Balloon, SceneryType.kSceneryTypeTree),
            (Giant, SceneryType.kSceneryTypeRock),
            (Shrine, SceneryType.kSceneryTypeRock),
            (Totem, SceneryType.kSceneryTypeTree),
        ];
        (Func<Carver, Shape> Make, SceneryType Type)[] rare =
        [
            (DragonBath, SceneryType.kSceneryTypeRock),
            (Holiday, SceneryType.kSceneryTypeRock),
            (MoonFisher, SceneryType.kSceneryTypeTree),
        ];
        var all = new SceneObject("Sights");
        // The order counts: usual ones come first and get the carvers 100 to 119, the rare ones
        // 120 to 122. A sight put in the middle would change the random details of those after it,
        // so a new one disturbs least at the end.
        foreach (var (make, type) in usual.Concat(rare))
        {
            // The name of the method is the name of the model, so renaming a maker renames what it
            // makes.
            string name = make.Method.Name;
            // The number grows because each model becomes a child of all at the end of the loop.
            // Without that step each sight would get the same carver number.
            var carver = new Carver(100 + all.Children.Count) { Unevenness = 0.05f };
            // The fourth value of each colour is capped at 0.8: 1 becomes 0.8, while 0.5 stays as
            // it is. This comes after the maker's own paint and glow, so it holds for all parts.
            var model = ClassicJungle
                .AboveWater(make(carver).Move(0, Water, 0))
                // The sun stands behind many of them.
                .Paint(static (_, _, old) => old.Fade(MathF.Min(old.A, 0.8f)))
                .ToModel(name, 2);
            // Contains compares the pair by value, and two delegates are equal when they call the
            // same method, so this is true just for the entries of rare.
            model.Add(new ZP1_SceneryElement { Type = type, IsRare = rare.Contains((make, type)) });
            model.SetParent(all, keepWorld: false);
        }
        return all;
    }

    // Parts that many of them have

    /// <summary>An eye that looks towards -z; its place is its lowest point.</summary>
    static Shape Eye(Carver carver, float size, string pupil = "2A2024") =>
        carver.Ball(size, size, size, 0, 0.03f).Paint("FFF8E8")
        + carver.Ball(size * 0.5f, size * 0.6f, size * 0.3f, 0, 0.03f).Move(0, size * 0.2f, -size * 0.42f).Paint(pupil);

    /// <summary>
    /// Ripples come at the height of the river, but the maker's shape is still at 0 and will be
    /// lowered later. Lifting them by 3.36 here cancels that move, so a ring must not be moved up
    /// or down by its maker.
    /// </summary>
    static Shape Ring(Carver carver, float radius) => ClassicJungle.Ripples(carver, radius).Move(0, -Water, 0);

    /// <summary>
    /// Lifted for the same reason as Ring; the bank takes its place at the water once All has
    /// lowered the whole sight.
    /// </summary>
    static Shape Isle(Carver carver, float size) => ClassicJungle.Bank(carver, size, _light).Move(0, -Water, 0);

    /// <summary>A boat with pointed ends along z.</summary>
    static Shape Hull(Carver carver, float width, float length, string color) =>
        carver
            .Revolve(8, (0.5f, -0.3f), (0.86f, 0.15f), (1, 0.55f))
            .Scale(width / 2, 1, length / 2)
            .Bend(p => p with { Y = p.Y + (p.Y > 0 ? MathF.Pow(MathF.Abs(p.Z) / length * 2, 3) * 0.35f : 0) })
            .Paint((_, normal, _) => normal.Y > 0.5f ? _darkWood : carver.Tint(color, 0.1f));

    /// <summary>Something flat that is seen from both sides.</summary>
    static Shape Sheet(params Vector3[] corners)
    {
        // The corners must follow one another around the edge. The flipped copy gives the back its
        // own face, so wings, sails and cloths do not vanish when seen from behind.
        var sheet = Shape.Of([corners]);
        return sheet + sheet.Flip();
    }

    /// <summary>
    /// The bird stands on its origin and looks towards -z. Its beak is made as an upright cone and
    /// tipped by -90 degrees to point forward, then moved to the head; moved first, it would swing
    /// away around the origin.
    /// </summary>
    static Shape Bird(Carver carver, string feathers, string beak) =>
        carver.Ball(0.36f, 0.36f, 0.5f, 0, 0.04f).Paint(feathers)
        + carver.Ball(0.26f, 0.26f, 0.26f, 0, 0.04f).Move(0, 0.28f, -0.18f).Paint(feathers)
        + carver.Revolve(4, (0.06f, 0), (0.01f, 0.2f)).Turn(0, -90).Move(0, 0.4f, -0.28f).Paint(beak);

    // Animals

    /// <summary>A turtle so old that somebody lives on it.</summary>
    static Shape Turtle(Carver carver)
    {
        // The tests run from top to bottom: what faces up is moss, then what lies below 0.4 is the
        // yellow rim, and the rest is green. A flat part of the rim would therefore be mossy too.
        var shell = carver
            .Revolve(8, (1.75f, 0), (1.9f, 0.4f), (1.5f, 1.05f), (0.7f, 1.45f))
            .Paint(
                (at, normal, _) =>
                    carver.Tint(
                        normal.Y > 0.85f ? _moss
                            : at.Y < 0.4f ? Color.Hex("D8A850")
                            : Color.Hex("5C7E3E"),
                        0.16f
                    )
            );
        // Twice belongs to the flipper alone, since neck and head stand in the middle. All of them
        // are left unpainted here and get their skin together in the result.
        var head =
            carver.Limb(new(0, 0.1f, -1.5f), new(0, 1, -2), 0.3f, 0.32f, 6)
            + carver.Ball(0.95f, 0.78f, 1.05f, 1, 0.05f).Move(0, 0.85f, -2.2f)
            + carver.Ball(0.8f, 0.3f, 1.2f).Move(1.75f, 0, -1.1f).Twice();
        // A roof made of four sides has its corners on the axes, so a turn of 45 degrees lines it
        // up with the walls. It starts at 0.75 under a wall height of 0.8, and the small overlap
        // leaves no gap.
        var hut =
            carver.Block(0.9f, 0.8f, 0.9f, 0.04f).Paint("E0B070")
            + carver.Revolve(4, (0.95f, 0), (0.05f, 0.75f)).Turn(45).Move(0, 0.75f, 0).Paint(carver.Tint("B8602C"))
            + carver.Block(0.3f, 0.42f, 0.06f, 0).Move(0, 0.16f, -0.45f).Paint("FFE08A").Glow(0.9f);
        var tree =
            carver.Limb(new(0, 0, 0), new(0.15f, 1.1f, 0), 0.12f, 0.08f, 4).Paint(_darkWood)
            + carver.Leaves(1.6f, 1, 1.5f, 4, _dark, Color.Hex("8AAE3E")).Move(0.15f, 1, 0);
        // Eyes, hut and tree join after the head is painted, so they keep their own colours. The
        // shell is 1.45 high and the hut starts at 1.35, so its floor sinks a little into the
        // curve.
        return shell
            + head.Paint((_, normal, _) => carver.Tint(normal.Y > 0.3f ? "9CB05A" : "7C9448", 0.06f))
            + Eye(carver, 0.26f).Move(0.34f, 1.22f, -2.5f).Twice()
            + hut.Move(-0.35f, 1.35f, -0.1f)
            + tree.Move(0.75f, 1.2f, 0.3f)
            + Ring(carver, 2.1f);
    }

    /// <summary>A fat frog with a crown waits on his leaf for a princess.</summary>
    static Shape FrogKing(Carver carver)
    {
        var leaf = carver
            .Prism(10, 2.4f, 0.16f, 2.5f, 0)
            .Paint((_, normal, _) => carver.Tint(normal.Y > 0.5f ? "3E8A4A" : "2A5E3A", 0.06f));
        // The bracket holds thigh and eye socket of the right side and is doubled as one; the foot
        // is doubled by itself. The belly and the head are in the middle and need no twin.
        var body =
            carver.Ball(2.5f, 2, 2.3f, 1, 0.04f)
            + carver.Ball(1.9f, 1.2f, 1.5f, 1, 0.04f).Move(0, 1.2f, -0.4f)
            + (
                carver.Ball(1.1f, 1, 1.7f, 0, 0.05f).Move(1.15f, 0, 0.1f)
                + carver.Ball(0.62f, 0.62f, 0.62f, 0, 0.03f).Move(0.52f, 2.1f, -0.5f)
            ).Twice()
            + carver.Ball(0.7f, 0.2f, 0.6f).Move(0.6f, 0, -1.2f).Twice();
        // The eyes sit a little higher and further forward than the sockets in body, 0.7 against
        // 0.5, so that they look out of them. If one is moved, the other has to follow.
        var face =
            Eye(carver, 0.46f).Move(0.54f, 2.2f, -0.7f).Twice()
            + carver
                .Tube([new(-0.72f, 1.72f, -0.95f), new(0, 1.5f, -1.18f), new(0.72f, 1.72f, -0.95f)], static _ => 0.05f, 4)
                .Paint("1E4A2A");
        // Each spike is first moved 0.34 out from the middle and then turned, which carries it
        // around the rim. Turned first, all seven would stand in one place.
        var crown =
            carver.Revolve(7, (0.36f, 0), (0.42f, 0.24f)).Paint(_gold)
            + Shape
                .Join(
                    Enumerable
                        .Range(0, 7)
                        .Select(i => carver.Revolve(3, (0.12f, 0), (0.01f, 0.3f)).Move(0, 0.22f, 0.34f).Turn(i * 360f / 7))
                )
                .Paint("FFE070")
                .Glow(0.3f);
        // The belly is what lies in front, below 1.3 and does not face up. The test uses heights
        // from before the move by 0.12, which sets the frog on his leaf, 0.16 thick, and lets him
        // sink in by 0.04.
        return leaf
            + (
                body.Paint((at, normal, _) => carver.Tint(at.Z < -0.5f && at.Y < 1.3f && normal.Y < 0.5f ? "E8E08A" : "6EBE3A", 0.06f))
                + face
                + crown.Move(0, 2.34f, 0)
            ).Move(0, 0.12f, 0.2f)
            + Ring(carver, 2.5f);
    }

    /// <summary>A crocodile keeps its mouth open for a bird that cleans its teeth.</summary>
    static Shape Crocodile(Carver carver)
    {
        const string skin = "5E8A48";
        var lower = carver.Block(1.1f, 0.3f, 2.2f, 0.08f).Move(0, 0.05f, -1.4f);
        // The jaw is first moved so that its back edge lies at the origin, because the turn goes
        // around that point. Then it opens by 28 degrees and goes to the joint at (0, 0.45, -0.3).
        // Its front, 2.2 away, rises by about 2.2 x 0.47 = 1.03.
        var upper = carver.Block(1.1f, 0.4f, 2.2f, 0.1f).Move(0, 0, -1.1f).Turn(0, 28).Move(0, 0.45f, -0.3f);
        // Lower teeth stand at 0.34, on the top of the jaw at 0.35. Upper ones point down and go
        // through the same turn and move as the upper jaw; whoever changes the angle there must
        // change it here as well.
        var teeth = Shape.Join(
            Enumerable
                .Range(0, 5)
                .Select(i =>
                    carver.Revolve(3, (0.08f, 0), (0.01f, 0.24f)).Move(0.46f, 0.34f, -2.3f + i * 0.4f)
                    + carver.Revolve(3, (0.08f, 0), (0.01f, -0.24f)).Move(0.46f, 0, -2 + i * 0.4f).Turn(0, 28).Move(0, 0.45f, -0.3f)
                )
        );
        // The tail gets thinner from 0.4 x 1.1 = 0.44 to 0.04. The 1.1 keeps a little thickness at
        // the tip, where a plain 1 - t would end at nothing.
        var body =
            carver.Ball(2, 1.2f, 2.8f, 1, 0.04f).Move(0, -0.3f, 0.9f)
            + carver.Tube([new(0, 0.2f, 1.8f), new(0.5f, 0.35f, 2.5f), new(1.3f, 0.7f, 2.6f)], static t => 0.4f * (1.1f - t), 5)
            + Shape.Join(Enumerable.Range(0, 5).Select(i => carver.Revolve(3, (0.2f, 0), (0.01f, 0.4f)).Move(0, 0.7f, 0.1f + i * 0.42f)));
        var mouth = carver.Slab(0.86f, 0.06f, 2, 0).Move(0, 0.34f, -1.35f).Paint("E87A8A");
        // Faces of the upper jaw that look down are pink, and so form the roof of the mouth. The
        // bird stands at 0.4, the top of the tongue, and is turned by 160 degrees to look into the
        // throat.
        var beast =
            (lower + body).Paint((_, normal, _) => carver.Tint(normal.Y > 0.4f ? skin : "8AA45A", 0.1f))
            + upper.Paint((_, normal, _) => carver.Tint(normal.Y < -0.6f ? "E87A8A" : skin, 0.08f))
            + mouth
            + teeth.Twice().Paint("FFF8E8")
            + (carver.Ball(0.6f, 0.6f, 0.6f, 0, 0.04f).Paint(skin) + Eye(carver, 0.42f).Move(0.06f, 0.2f, -0.18f))
                .Move(0.55f, 0.8f, -0.35f)
                .Twice()
            + Bird(carver, "FFD23A", "F07A2A").Turn(160).Scale(1.4f).Move(0, 0.4f, -1.7f);
        // The beast is turned as a whole at the very end, so the parts above can be placed as if
        // it looked straight ahead.
        return beast.Turn(28) + Ring(carver, 2);
    }

    /// <summary>A hippo yawns; a heron on its head is not impressed.</summary>
    static Shape Hippo(Carver carver)
    {
        Color hide = Color.Hex("8E7A9A");
        var lower = carver.Ball(2, 0.9f, 2, 1, 0.03f).Move(0, -0.2f, -0.9f);
        // As with the crocodile, the move before the turn puts the back of the jaw near the
        // origin, so that the mouth opens there by 30 degrees and not around the middle of the
        // jaw.
        var upper = carver.Ball(1.9f, 0.9f, 2.1f, 1, 0.03f).Move(0, 0, -0.9f).Turn(0, 30).Move(0, 0.9f, 0.2f);
        var back =
            carver.Ball(2.5f, 1.9f, 2.6f, 1, 0.03f).Move(0, -0.6f, 1.1f) + carver.Ball(1.5f, 1.6f, 1.3f, 0, 0.03f).Move(0, 0.2f, 0.2f);
        var ears = carver.Ball(0.3f, 0.42f, 0.2f, 0, 0.03f).Move(0.62f, 1.75f, 0.35f).Twice();
        // Fills the gap between the open jaws, so that one looks into a red throat and not through
        // the head.
        var throat = carver.Ball(1.6f, 1, 0.9f, 0, 0.03f).Move(0, 0.4f, -0.65f).Paint("E0708A");
        var teeth = carver.Prism(5, 0.15f, 0.5f, 0.12f).Move(0.55f, 0.55f, -1.45f).Twice().Paint("FFF8E8");
        var heron =
            carver.Limb(default, new(0, 0.9f, 0), 0.035f, 0.035f, 3).Paint("F08A3A")
            + carver.Ball(0.5f, 0.45f, 0.8f, 0, 0.04f).Move(0, 0.85f, 0).Paint("F4F0FF")
            + carver.Tube([new(0, 1.15f, -0.3f), new(0, 1.5f, -0.5f), new(0, 1.85f, -0.3f)], static _ => 0.07f, 4).Paint("F4F0FF")
            + carver.Ball(0.24f, 0.22f, 0.3f, 0, 0.03f).Move(0, 1.78f, -0.36f).Paint("F4F0FF")
            + carver.Revolve(3, (0.05f, 0), (0.01f, 0.45f)).Turn(0, -90).Move(0, 1.88f, -0.48f).Paint("FFB03A");
        // What faces up has the full colour and the rest 0.85 of it, which gives shade from above.
        // Lid and eye are put together first, then moved and doubled as one piece, so the eye
        // keeps its seat in the lid.
        return (lower + upper + back + ears).Paint((_, normal, _) => carver.Tint(normal.Y > 0.2f ? hide : hide * 0.85f, 0.05f))
            + throat
            + teeth
            + (carver.Ball(0.6f, 0.6f, 0.6f, 0, 0.03f).Paint(hide) + Eye(carver, 0.42f).Move(0.04f, 0.2f, -0.18f))
                .Move(0.68f, 1.65f, -0.1f)
                .Twice()
            + heron.Turn(60).Move(0, 1.75f, 0.6f)
            + Ring(carver, 1.9f);
    }

    static Shape Flamingos(Carver carver)
    {
        Shape One(float size, string pink, bool drinks)
        {
            // Both necks start at the same point of the body, and the last of the four points
            // carries the head. Head and beak are placed from neck[3], so they follow either neck;
            // a neck with fewer points would fail there.
            Vector3[] neck = drinks
                ? [new(0, 2, -0.4f), new(0, 2.1f, -0.9f), new(0, 1.2f, -1.2f), new(0, 0.5f, -1)]
                : [new(0, 2, -0.4f), new(0, 2.4f, -0.9f), new(0, 2.9f, -0.5f), new(0, 3.4f, -0.7f)];
            // One leg reaches the water, and the other is bent and ends in the air at height 1.
            // The beak turns by -125 degrees, past the level at -90, and so points forward and
            // down. The scale works from the foot, so birds of all sizes stand at height 0.
            return (
                carver.Limb(default, new(0, 1.7f, 0), 0.05f, 0.05f, 3).Paint("F08A5A")
                + carver.Limb(new(0.05f, 1.7f, 0.1f), new(0.1f, 1, -0.25f), 0.05f, 0.04f, 3).Paint("F08A5A")
                + carver
                    .Ball(0.9f, 0.8f, 1.4f, 1, 0.04f)
                    .Move(0, 1.6f, 0.1f)
                    .Paint((_, normal, _) => carver.Tint(normal.Y > 0 ? pink : "E0558A", 0.06f))
                + carver.Tube(neck, static t => 0.13f - 0.04f * t, 5).Paint(pink)
                + carver.Ball(0.3f, 0.28f, 0.36f, 0, 0.03f).Move(neck[3] + new Vector3(0, -0.1f, -0.06f)).Paint(pink)
                + carver.Revolve(4, (0.09f, 0), (0.01f, 0.36f)).Turn(0, -125).Move(neck[3] + new Vector3(0, 0.04f, -0.2f)).Paint("3A2A34")
            ).Scale(size);
        }
        // The rings repeat x and z of the two front birds, so they have to move with them.
        return One(1.15f, "FF8AB4", false).Turn(-15).Move(-0.9f, 0, -0.5f)
            + One(0.95f, "FFA0C4", true).Turn(35).Move(1, 0, -0.2f)
            + One(0.7f, "FFC0D8", false).Turn(150).Move(0.1f, 0, 1.5f)
            + Ring(carver, 0.5f).Move(-0.9f, 0, -0.5f)
            + Ring(carver, 0.5f).Move(1, 0, -0.2f);
    }

    /// <summary>An elephant takes a shower.</summary>
    static Shape Elephant(Carver carver)
    {
        Color hide = Color.Hex("7E8EA4");
        // The trunk dips to 0.9, comes forward and then rises to 2.9 over the head. Its radius
        // falls from 0.34 to 0.16 on the way.
        var body =
            carver.Ball(2.9f, 2.8f, 3.2f, 1, 0.03f).Move(0, -0.6f, 0.9f)
            + carver.Ball(1.7f, 1.8f, 1.6f, 1, 0.03f).Move(0, 1, -0.8f)
            + carver.Tube(
                [new(0, 1.6f, -1.4f), new(0, 0.9f, -1.9f), new(0, 1.1f, -2.4f), new(0, 2, -2.4f), new(0.1f, 2.9f, -2)],
                static t => 0.34f - 0.18f * t,
                6
            );
        var ears = carver.Ball(1.5f, 1.7f, 0.3f, 0, 0.06f).Turn(-25).Move(1.35f, 0.95f, -0.5f).Twice();
        var tusk = carver.Tube(
            [new(0.45f, 1.2f, -1.4f), new(0.6f, 0.9f, -1.9f), new(0.6f, 1.15f, -2.3f)],
            static t => 0.12f * (1.1f - t),
            4
        );
        // The drops start near the end of the trunk and fly back over the elephant. far runs from
        // 0 to 15/16, and the height follows an arc: 3.1 at first, about 3.36 at a third of the
        // way, about 2.57 at the last drop. The angle of 2.4 radians between drops spreads them
        // without visible rows, and the spread grows with far.
        var drops = Shape.Join(
            Enumerable
                .Range(0, 16)
                .Select(i =>
                {
                    float far = i / 16f,
                        turn = i * 2.4f;
                    return carver
                        .Ball(0.17f, 0.22f, 0.17f)
                        .Move(
                            0.1f + MathF.Sin(turn) * far * 1.1f,
                            3.1f + 1.5f * far - 2.2f * far * far,
                            -1.9f + far * 2 + MathF.Cos(turn) * 0.5f * far
                        );
                })
        );
        // hide * 1.1 makes the parts that face up lighter. Tusks, eyes and drops are added after
        // this paint, so the skin colour does not reach them.
        return (body + ears).Paint((_, normal, _) => carver.Tint(normal.Y > 0.3f ? hide * 1.1f : hide, 0.05f))
            + tusk.Twice().Paint("FFF0D0")
            + Eye(carver, 0.24f).Move(0.5f, 1.95f, -1.42f).Twice()
            + drops.Paint("A8F0F8").Glow(0.6f).Sway(0.12f)
            + Ring(carver, 2.1f);
    }

    /// <summary>Three monkeys: one sees nothing, one hears nothing, one says nothing.</summary>
    static Shape Monkeys(Carver carver)
    {
        // The paw is the only thing besides the fur that tells the three apart. It is measured
        // from the monkey's own foot, and the arm ends at it, so a new gesture needs just another
        // point.
        Shape One(string fur, Vector3 paw)
        {
            var hand = carver.Ball(0.3f, 0.28f, 0.24f, 0, 0.04f).Move(paw);
            // Fur goes on body, head, ears and arms together, before face, eyes and hands are
            // added in their own colours.
            return (
                    carver.Ball(0.95f, 1.15f, 0.85f, 1, 0.04f)
                    + carver.Ball(0.9f, 0.85f, 0.8f, 1, 0.04f).Move(0, 1, -0.05f)
                    + carver.Ball(0.3f, 0.34f, 0.14f, 0, 0.04f).Move(0.48f, 1.25f, 0).Twice()
                    + carver
                        .Tube([new(0.4f, 0.85f, -0.1f), new(0.75f, 0.85f, -0.4f), paw + new Vector3(0, 0.1f, 0.05f)], static _ => 0.1f, 4)
                        .Twice()
                ).Paint((_, _, _) => carver.Tint(fur, 0.07f))
                + carver.Ball(0.62f, 0.62f, 0.3f, 0, 0.03f).Move(0, 1.08f, -0.36f).Paint("F2C898")
                + Eye(carver, 0.16f).Move(0.14f, 1.42f, -0.5f).Twice()
                + hand.Twice().Paint("F2C898");
        }
        // The height given here must be repeated in the move of the monkey above it, as in the
        // three lines below, or the monkey floats or sinks into its post.
        Shape Post(float height) => carver.Prism(7, 0.62f, height, 0.56f).Paint(carver.Tint(_stone)).PaintTop(_moss);
        // Here the paws lie at 1.38, close to the eyes at 1.42. The next monkey has them at x =
        // 0.48, where the ears are, and the last at 1.08, over the mouth.
        return (Post(1.1f) + One("A8622C", new(0.17f, 1.38f, -0.56f)).Move(0, 1.1f, 0)).Move(-1.55f, 0, 0.1f)
            + (Post(1.9f) + One("C8843A", new(0.48f, 1.26f, -0.1f)).Move(0, 1.9f, 0)).Move(0, 0, 0.5f)
            + (Post(1.3f) + One("8A4E30", new(0.1f, 1.08f, -0.58f)).Move(0, 1.3f, 0)).Move(1.55f, 0, 0.1f)
            + Ring(carver, 2.2f);
    }

    /// <summary>All that is left of a fish that was longer than a boat.</summary>
    static Shape Bones(Carver carver)
    {
        var spine = carver.Tube(
            [new(0, 1.7f, -1.2f), new(0, 1.9f, 0.4f), new(0, 1.1f, 1.8f), new(0, 0.8f, 2.5f)],
            static t => 0.2f - 0.1f * t,
            5
        );
        // Ribs get narrower and lower towards the tail. The last, i = 4, lies at z = 1.7 with a
        // width of 0.62 and a top of 1.05, which follows the fall of the spine to 1.1 near there.
        // Each one is half a rib, doubled, and its end at -0.3 lies under the water.
        var ribs = Enumerable
            .Range(0, 5)
            .Select(i =>
            {
                float z = -0.7f + i * 0.6f,
                    wide = 1.5f - i * 0.22f,
                    top = 1.85f - i * i * 0.05f;
                return carver
                    .Tube(
                        [new(0, top, z), new(wide, top - 0.35f, z), new(wide, 0.5f, z), new(wide * 0.6f, -0.3f, z)],
                        static t => 0.12f - 0.05f * t,
                        4
                    )
                    .Twice();
            });
        var skull = carver.Ball(1.7f, 1.5f, 1.6f, 1, 0.05f).Move(0, 1, -2) + carver.Block(1.2f, 0.26f, 1.2f, 0.08f).Move(0, 0.95f, -2.2f);
        // The third corner lies at z = 2.7, nearer than its neighbours at 2.9, and cuts the notch
        // into the fin.
        var tail = Sheet(new(0, 0.9f, 2.3f), new(0, 2.1f, 2.9f), new(0, 1, 2.7f), new(0, 0, 2.9f));
        return (spine + Shape.Join(ribs) + skull + tail).Paint((_, normal, _) => carver.Tint(normal.Y > 0.3f ? "FFF0D0" : "D8C09A", 0.05f))
            + Eye(carver, 0.44f).Move(0.4f, 1.6f, -2.68f).Twice()
            + Bird(carver, "4AB8E8", "FFB03A").Move(0.1f, 2.45f, -1.9f)
            + Ring(carver, 1.9f);
    }

    // What grows

    static Shape Mushrooms(Carver carver)
    {
        Shape One(float high, float wide, string cap, float lean)
        {
            var top = new Vector3(lean, high, 0);
            // Dot 0 sits in the middle of the cap, the other six at 0.62 of the cap's radius,
            // turned by 60 to 360 degrees. At that radius the slope of the cap is about 0.44 of
            // the radius high, and the dots start at 0.4, so they are set into it.
            var dots = Enumerable
                .Range(0, 7)
                .Select(i =>
                    carver.Ball(0.26f, 0.14f, 0.26f).Move(wide * (i == 0 ? 0 : 0.62f), (i == 0 ? 0.62f : 0.4f) * wide, 0).Turn(i * 60)
                );
            // The stalk leans to top, and cap and dots are built around their own middle and then
            // moved there together. Faces that look down get a pale colour, which makes the
            // underside seem lit.
            return carver.Limb(default, top, 0.26f, 0.18f, 6).Paint("F0DCC0")
                + (
                    carver
                        .Revolve(9, (wide * 0.3f, -0.06f), (wide, 0), (wide * 0.85f, wide * 0.3f), (wide * 0.4f, wide * 0.58f))
                        .Paint((_, normal, _) => normal.Y < -0.3f ? Color.Hex("FFE8A0") : carver.Tint(cap, 0.07f))
                        .Glow(0.35f) + Shape.Join(dots).Paint("E8FFF0").Glow(0.8f)
                ).Move(top);
        }
        return One(3.1f, 1.3f, "2EB8B0", 0.2f).Move(-0.2f, 0, 0.6f)
            + One(1.9f, 0.9f, "8A5AD8", 0.1f).Move(1.4f, 0, -0.4f)
            + One(1.3f, 0.7f, "E88AC8", -0.1f).Move(-1.5f, 0, -0.7f)
            + One(0.8f, 0.45f, "2EB8B0", 0).Move(0.3f, 0, -1.4f)
            + Isle(carver, 1.7f);
    }

    /// <summary>A water lily as large as a boat, with a light inside and a dragonfly above.</summary>
    static Shape Blossom(Carver carver)
    {
        Shape Petals(int count, float length, float rise, string color, float turn) =>
            Shape.Join(
                Enumerable
                    .Range(0, count)
                    .Select(i =>
                    {
                        // A petal is two triangles that meet along the line from root to tip.
                        // Their outer corners are raised by 0.2, so the petal is hollow like a
                        // spoon, and the second half is darkened to 0.88 so that the fold shows.
                        float half = length * 0.3f;
                        Vector3 root = new(0, 0.25f, 0.2f),
                            belly = new(0, 0.2f + rise * 0.35f, length * 0.6f),
                            tip = new(0, 0.3f + rise, length);
                        return (
                            Sheet(root, belly with { X = -half, Y = belly.Y + 0.2f }, tip).Paint(carver.Tint(color, 0.05f))
                            + Sheet(root, tip, belly with { X = half, Y = belly.Y + 0.2f }).Paint(carver.Tint(color, 0.05f) * 0.88f)
                        )
                            .Glow(0.3f)
                            .Turn(turn + i * 360f / count);
                    })
            );
        var wing =
            Sheet(default, new(0.9f, 0.12f, -0.16f), new(0.95f, 0.12f, 0.12f))
            + Sheet(default, new(0.75f, 0.1f, 0.2f), new(0.7f, 0.1f, 0.42f));
        // The sway grows with the distance from the middle: 0 on the body and about 0.11 at the
        // tip of a wing, 0.95 out. It needs Abs because the wings are already doubled and one of
        // them has negative x.
        var dragonfly =
            carver.Tube([new(0, 0, -0.3f), new(0, 0.04f, 0.3f), new(0, 0, 1.1f)], static t => 0.1f - 0.06f * t, 4).Paint("2EC8D8")
            + carver.Ball(0.26f, 0.24f, 0.22f).Move(0, -0.1f, -0.42f).Paint("1E6A9A")
            + wing.Twice().Paint("D8FFF8").Glow(0.6f).Sway(p => MathF.Abs(p.X) * 0.12f);
        // Each row further in has shorter petals that rise more steeply. The nine outer petals are
        // 40 degrees apart, and the second row starts at 20, half of that, so its first petal
        // stands in a gap.
        return Petals(9, 2.5f, 0.5f, "FF7AB0", 0)
            + Petals(8, 1.9f, 1.2f, "FF9AC8", 20)
            + Petals(6, 1.2f, 1.6f, "FFC8E0", 5)
            + carver.Ball(0.8f, 0.8f, 0.8f).Move(0, 0.3f, 0).Paint("FFE070").Glow(0.9f)
            + dragonfly.Turn(30, 10).Move(0.7f, 3, -0.3f)
            + Ring(carver, 2.2f);
    }

    // What people have left there

    /// <summary>A house on stilts with lit windows and the washing of the day.</summary>
    static Shape House(Carver carver)
    {
        const float floor = 1.9f;
        // The posts are 0.3 longer than the floor is high, so they go through the boards, 0.16
        // thick, and end inside the house.
        var posts = (
            carver.Prism(5, 0.12f, floor + 0.3f).Move(1.2f, 0, -1.1f) + carver.Prism(5, 0.12f, floor + 0.3f).Move(1.2f, 0, 1.1f)
        ).Twice();
        // Rungs and rails have the same slope: the rail goes 0.8 back over a height of 1.9, a rung
        // 0.14 over 0.33. The fifth rung lies at 1.65, still below the floor.
        var ladder =
            carver.Limb(new(-0.25f, 0, -2.3f), new(-0.25f, floor, -1.5f), 0.05f, 0.05f, 3).Twice()
            + Shape.Join(Enumerable.Range(1, 5).Select(i => carver.Slab(0.5f, 0.07f, 0.08f, 0).Move(0, i * 0.33f, -2.3f + i * 0.14f)));
        var walls = carver.Block(2.3f, 1.4f, 2, 0.05f).Paint((_, _, _) => carver.Tint("D89A58", 0.08f));
        // Door and windows are thin blocks centred on the faces of the walls, at z = -1 and x =
        // 1.15. Half of their 0.08 stands out, which keeps them from lying in the same plane as
        // the wall.
        var lights =
            carver.Block(0.5f, 0.95f, 0.08f, 0).Move(0, 0.02f, -1).Paint("6A3A24")
            + carver.Block(0.42f, 0.42f, 0.08f, 0).Move(0.75f, 0.55f, -1).Twice().Paint("FFE08A").Glow(0.95f)
            + carver.Block(0.08f, 0.42f, 0.5f, 0).Move(1.15f, 0.55f, 0).Twice().Paint("FFE08A").Glow(0.95f);
        var roof = carver.Revolve(4, (2.15f, 0), (1.3f, 0.7f), (0.2f, 1.5f)).Turn(45).Paint((_, _, _) => carver.Tint("C8A040", 0.12f));
        string[] cloths = ["4AB8E8", "FFD23A", "8AD85A"];
        // The upper edge of each cloth lies at height 0, on the line, and does not move. The hem
        // at -0.75 sways by 0.75 x 0.25, about 0.19. The sway is set before the washing is moved
        // to the house, because it counts from the line.
        var washing = Shape.Join(
            cloths.Select(
                (cloth, i) =>
                    Sheet(new(0, 0, i * 0.65f), new(0, 0, i * 0.65f + 0.5f), new(0, -0.75f, i * 0.65f + 0.5f), new(0, -0.75f, i * 0.65f))
                        .Paint(cloth)
                        .Sway(p => -p.Y * 0.25f)
            )
        );
        // All that stands on the boards is moved by floor + 0.16, the top of the slab. The height
        // of the whole house hangs on floor; only the rungs of the ladder have their own numbers.
        return (posts + ladder + carver.Slab(3, 0.16f, 3, 0.04f).Move(0, floor, 0)).Paint((_, _, _) => carver.Tint(_wood, 0.1f))
            + (walls + lights + roof.Move(0, 1.35f, 0)).Move(0, floor + 0.16f, 0.2f)
            + (washing + carver.Limb(new(0, 0, -0.3f), new(0, 0, 2.2f), 0.02f, 0.02f, 3).Paint("F0E0C0")).Move(-1.75f, floor + 1.2f, -1)
            + Ring(carver, 1.7f);
    }

    /// <summary>A hand of stone holds up a light that never goes out.</summary>
    static Shape Hand(Carver carver)
    {
        var palm = carver.Block(1.7f, 2.1f, 0.8f, 0.14f) + carver.Prism(6, 0.75f, 0.9f, 0.85f).Scale(1, 1, 0.7f).Move(0, -0.3f, 0);
        // The fingers stand 0.44 apart and fan out slightly through the factor 1.15. Their lengths
        // come from the distance to 1.4: 0.73, 0.89, 0.85 and 0.69, so the two in the middle are
        // the longest. The second limb starts where the first ends and bends towards -z.
        var fingers = Enumerable
            .Range(0, 4)
            .Select(i =>
            {
                float x = -0.66f + i * 0.44f,
                    high = 0.95f - MathF.Abs(i - 1.4f) * 0.16f;
                return carver.Limb(new(x, 2, 0.05f), new(x * 1.15f, 2 + high, 0.1f), 0.22f, 0.2f, 5)
                    + carver.Limb(new(x * 1.15f, 2 + high, 0.1f), new(x * 1.05f, 2.5f + high, -0.45f), 0.2f, 0.15f, 5);
            });
        var thumb =
            carver.Limb(new(0.8f, 1, -0.1f), new(1.35f, 1.7f, -0.4f), 0.26f, 0.22f, 5)
            + carver.Limb(new(1.35f, 1.7f, -0.4f), new(1.2f, 2.3f, -0.75f), 0.21f, 0.16f, 5);
        // The ball and the leaves join after the scale by 1.15, so their places are in final
        // metres, while those of palm and fingers are not. The ball lies in front, under the bent
        // fingertips.
        return (palm + Shape.Join(fingers) + thumb)
                .Scale(1.15f)
                .Paint((_, normal, _) => normal.Y > 0.75f ? _moss : carver.Tint(_stone * 1.08f, 0.1f))
            + carver.Ball(1.2f, 1.2f, 1.2f, 1, 0.03f).Move(0.1f, 2.1f, -1.05f).Paint(Color.Hex("1E9C98"), Color.Hex("A0FFEC")).Glow(0.5f)
            + carver.Leaves(1.2f, 0.6f, 0.9f, 3, _dark, _light).Move(-0.8f, 0.2f, -0.5f)
            + Ring(carver, 1.4f);
    }

    /// <summary>A snake of stone with feathers dives through the river.</summary>
    static Shape Serpent(Carver carver)
    {
        // Eight points over half a circle make one bow of the body. Both ends lie at -0.2, under
        // the water, and 0.7 squeezes the bow along z. A radius of 1.5 gives a bow from z = -1.05
        // to 1.05, about 1.26 high.
        Shape Bow(float radius, float thick) =>
            carver.Tube(
                [
                    .. Enumerable
                        .Range(0, 8)
                        .Select(i => i / 7f * MathF.PI)
                        .Select(a => new Vector3(0, MathF.Sin(a) * radius - 0.2f, -MathF.Cos(a) * radius * 0.7f)),
                ],
                _ => thick,
                6
            );
        var neck = carver.Tube(
            [new(0, -0.3f, -0.6f), new(0, 1.3f, -0.5f), new(0, 2.5f, -0.9f), new(0, 2.8f, -1.6f)],
            static t => 0.5f - 0.1f * t,
            6
        );
        var head =
            carver.Block(1.1f, 0.6f, 1.4f, 0.12f).Move(0, 0.25f, -0.3f)
            + carver.Block(0.95f, 0.2f, 1.1f, 0.06f).Turn(0, -14).Move(0, -0.05f, -0.3f);
        // Seven feathers fan out from -78 to 78 degrees around the head, with colours that
        // alternate. The i in the second Select is the place in the sequence, not the angle.
        var feathers = Enumerable
            .Range(0, 7)
            .Select(i => (i - 3) * 26f)
            .Select(
                (turn, i) =>
                    Sheet(new(-0.2f, 0.3f, 0), new(-0.24f, 1.3f, 0.3f), new(0, 1.7f, 0.4f), new(0.24f, 1.3f, 0.3f), new(0.2f, 0.3f, 0))
                        .Paint(i % 2 == 0 ? "2EC8B0" : "FFC23A")
                        .Turn(0, 0, turn)
            );
        // Bands a third of a metre wide run across the body, and every third one is golden. The 30
        // keeps the value positive for negative z; without it the cast would round towards zero
        // and make one band twice as wide.
        var body = (neck + Bow(1.5f, 0.46f).Move(0, 0, 0.75f) + Bow(0.9f, 0.34f).Move(0, 0, 2.2f)).Paint(
            (at, normal, _) =>
                (int)(at.Z * 3 + 30) % 3 == 0 ? carver.Tint("E0B04A", 0.06f) : carver.Tint(normal.Y > 0.6f ? "5AA88A" : "3E8A7A", 0.08f)
        );
        // The rings lie where the body goes through the water: the neck at z = -0.6, and the back
        // end of the large bow at 0.75 + 1.05 = 1.8.
        return body
            + (
                head.Paint((_, _, _) => carver.Tint("4A9C84", 0.06f))
                + Shape.Join(feathers).Move(0, 0.2f, 0.35f)
                + carver.Ball(0.3f, 0.3f, 0.2f, 0, 0.03f).Move(0.36f, 0.5f, -0.95f).Twice().Paint("FF9A3A").Glow(0.9f)
            ).Move(0, 2.6f, -1.5f)
            + Ring(carver, 0.8f).Move(0, 0, -0.6f)
            + Ring(carver, 0.6f).Move(0, 0, 1.8f);
    }

    /// <summary>A boat that came too late in the year; its lantern still burns.</summary>
    static Shape Wreck(Carver carver)
    {
        // Hull first makes a round bowl of radius 1 and stretches it to the given width and
        // length. It then lifts only what lies above 0, by the cube of the distance along z: 0.35
        // at the ends but only 0.04 halfway, so the middle stays level. The sail sways from the
        // yard at 3.3, which keeps still, to about 0.23 at its lowest corner.
        var boat =
            Hull(carver, 2.4f, 4.8f, "A8622C")
            + carver.Limb(new(0, 0.4f, 0.2f), new(0, 3.9f, 0.2f), 0.12f, 0.08f, 5).Paint(_wood)
            + carver.Limb(new(-1.3f, 3.3f, 0.2f), new(1.3f, 3.3f, 0.2f), 0.07f, 0.06f, 4).Paint(_wood)
            + (
                Sheet(
                    new(-1.2f, 3.3f, 0.15f),
                    new(0.1f, 3.3f, 0.15f),
                    new(0.1f, 1.5f, -0.2f),
                    new(-0.5f, 2, -0.1f),
                    new(-1.1f, 1.4f, -0.2f)
                ) + Sheet(new(0.3f, 3.3f, 0.15f), new(1.2f, 3.3f, 0.15f), new(1.1f, 2.2f, -0.1f), new(0.7f, 1.7f, -0.1f))
            )
                .Paint("F0D8A0")
                .Sway(p => (3.3f - p.Y) * 0.12f)
            + carver.Block(1.2f, 0.7f, 1, 0.05f).Move(0, 0.5f, 1.3f).Paint("C8843A")
            + carver.Ball(0.42f, 0.5f, 0.42f).Move(0, 0.95f, -1.9f).Paint("FFD86A").Glow(0.95f);
        // The boat leans in two directions, but the ring is added afterwards and so stays flat on
        // the water.
        return boat.Turn(18, -8, 16).Move(0, 0.15f, 0) + Ring(carver, 1.9f);
    }

    /// <summary>An old man fishes; his cat waits for the fish.</summary>
    static Shape Fisher(Carver carver)
    {
        var cat =
            (
                carver.Ball(0.46f, 0.6f, 0.5f, 0, 0.04f)
                + carver.Ball(0.42f, 0.38f, 0.38f, 0, 0.04f).Move(0, 0.5f, -0.08f)
                + carver.Revolve(3, (0.1f, 0), (0.01f, 0.2f)).Move(0.12f, 0.82f, -0.05f).Twice()
                + carver.Tube([new(0.1f, 0.1f, 0.2f), new(0.4f, 0.2f, 0.35f), new(0.4f, 0.7f, 0.3f)], static _ => 0.06f, 4)
            ).Paint("F08A2A") + Eye(carver, 0.12f, "2A8A4A").Move(0.1f, 0.64f, -0.24f).Twice();
        // The end of the rod is used three times: for the rod, for the line down to 0.1 and for
        // the float at 0. A change here moves all three together.
        Vector3 tip = new(1.5f, 2.9f, -1.9f);
        var rod =
            carver.Tube([new(0.1f, 1.1f, -0.4f), new(0.9f, 2.3f, -1.2f), tip], static t => 0.05f - 0.03f * t, 4).Paint(_darkWood)
            + carver.Limb(tip, tip with { Y = 0.1f }, 0.015f, 0.015f, 3).Paint("F4F0E0")
            + carver.Ball(0.24f, 0.3f, 0.24f).Move(tip with { Y = 0 }).Paint("FFD23A").Glow(0.4f);
        // Everything in the boat, rod and float included, is placed in the boat's own directions.
        // The turn at the end goes around the upright axis alone, so the float stays at height 0;
        // a boat that leaned would lift it or drown it.
        var boat =
            Hull(carver, 1.5f, 4.6f, "B8742E")
            + (Folk.Person(carver, "2E8AA8", "F2D08A", 0.55f) + Folk.Arm(carver, new(0.1f, 0.75f, -0.45f), "2E8AA8"))
                .Scale(1.5f)
                .Move(0, 0.4f, 0.2f)
            + cat.Scale(1.2f).Move(0, 0.5f, -1.2f)
            + rod
            + carver.Ball(0.34f, 0.42f, 0.34f).Move(0, 1.6f, 1.9f).Paint("FFD86A").Glow(0.95f)
            + carver.Limb(new(0, 0.5f, 2), new(0, 2.1f, 1.95f), 0.04f, 0.04f, 3).Paint(_darkWood);
        return boat.Turn(35) + Ring(carver, 1.7f);
    }

    /// <summary>Paper lanterns on a raft, sent down the river with a wish each.</summary>
    static Shape Lanterns(Carver carver)
    {
        // Six logs lie 0.62 apart from -1.55 to 1.55. With a radius of up to 0.28 each is about
        // 0.56 wide, so narrow gaps stay between them.
        var raft = Shape.Join(
            Enumerable
                .Range(0, 6)
                .Select(i => carver.Limb(new((i - 2.5f) * 0.62f, 0.12f, -1.9f), new((i - 2.5f) * 0.62f, 0.12f, 1.9f), 0.28f, 0.26f, 6))
        );
        Shape Light(string color, float size) =>
            (
                carver.Revolve(8, (0.3f, 0), (0.62f, 0.35f), (0.62f, 0.75f), (0.3f, 1.1f)).PaintLantern(Color.Hex(color))
                + carver.Prism(6, 0.32f, 0.1f, cut: 0).Move(0, 1.08f, 0).Paint(_darkWood)
            ).Scale(size);
        var post =
            carver.Limb(new(0, 0.2f, 0.3f), new(0, 3.3f, 0.3f), 0.09f, 0.07f, 4)
            + carver.Limb(new(-1.2f, 3.1f, 0.3f), new(1.2f, 3.1f, 0.3f), 0.06f, 0.06f, 4);
        // Two lanterns hang and three stand. A hanging one starts at 1.9 and is 1.18 high, so it
        // ends at 3.08, at the bar. The standing ones start at 0.4, the top of the logs, and do
        // not sway. Light scales from its bottom, so size does not change where a lantern stands.
        return (raft + post).Paint((_, _, _) => carver.Tint(_wood, 0.12f))
            + Light("FFC23A", 1).Move(-1, 1.9f, 0.3f).Sway(0.05f)
            + Light("5AE0C8", 1).Move(1, 1.9f, 0.3f).Sway(0.05f)
            + Light("FF9A3A", 1.25f).Move(-0.7f, 0.4f, -1)
            + Light("FF8AC0", 0.95f).Move(0.8f, 0.4f, -1.1f)
            + Light("FFE08A", 0.8f).Move(0.1f, 0.4f, 1.3f)
            + Ring(carver, 2.2f);
    }

    /// <summary>A balloon has come down; its pilot waves.</summary>
    static Shape Balloon(Carver carver)
    {
        // The angle around the axis is cut into twelve parts, one for each side of the bag, with
        // two colours in turn. The added 0.5 puts the jump of Atan2 inside a stripe: its two ends
        // give 0 and 12, both even, so no seam shows. Paint must come before the turn, while the
        // axis still stands upright.
        var bag = carver
            .Revolve(12, (0.4f, 0), (1.5f, 1.1f), (1.85f, 2.1f), (1.4f, 3), (0.5f, 3.45f))
            .Paint(
                (at, _, _) =>
                    (int)((MathF.Atan2(at.X, at.Z) + MathF.PI) / MathF.Tau * 12 + 0.5f) % 2 == 0 ? Color.Hex("FFC23A") : Color.Hex("2EA8B8")
            )
            .Turn(0, 18, 24)
            .Move(0.6f, 1.35f, 0.6f);
        var basket =
            carver.Revolve(6, (0.55f, 0), (0.75f, 0.9f)).Paint((_, normal, _) => normal.Y > 0.5f ? _darkWood : carver.Tint("C8904A", 0.1f))
            + (Folk.Person(carver, "8A5AC8", "5A3A24", 0) + Folk.Arm(carver, new(-0.4f, 1.35f, -0.2f), "8A5AC8"))
                .Scale(1.2f)
                .Move(0, 0.5f, 0);
        var ropes = Shape
            .Join(
                (((float, float)[])[(-0.35f, -0.9f), (-1.4f, -1), (-0.8f, -1.9f)]).Select(end =>
                    carver.Limb(new(end.Item1, 0.9f, end.Item2), new(0.3f, 1.7f, 0.3f), 0.025f, 0.025f, 3)
                )
            )
            .Paint("F0E0C0");
        // The ropes are given in final places and not tied to bag or basket, so their ends need
        // new numbers if either one moves.
        return bag + basket.Turn(0, 0, 8).Move(-0.9f, 0.05f, -1.3f) + ropes + Ring(carver, 2);
    }

    /// <summary>A giant head of stone has sunk up to its nose; storks nest on it.</summary>
    static Shape Giant(Carver carver)
    {
        var nest =
            carver.Revolve(8, (0.7f, 0), (0.95f, 0.35f)).Paint((_, normal, _) => carver.Tint(normal.Y > 0.5f ? _darkWood : _wood, 0.2f))
            + Bird(carver, "F4F0FF", "F07A2A").Scale(1.4f).Move(-0.1f, 0.3f, 0)
            + Bird(carver, "F4F0FF", "F07A2A").Scale(0.8f).Move(0.5f, 0.35f, -0.2f);
        // The head is sunk by 0.7 and leans by 9 degrees. The nest does not take part in that, so
        // its place on the head is set by hand and must be checked when scale, turn or depth
        // changes.
        return ClassicRoad.Idol(carver).Scale(1.75f).Turn(0, 6, 9).Move(0, -0.7f, 0.2f)
            + nest.Move(-0.55f, 3.45f, 0.2f)
            + Ring(carver, 2.1f);
    }

    /// <summary>A small temple in steps, with a fire on top.</summary>
    static Shape Shrine(Carver carver)
    {
        // The four blocks are 4.4, 3.45, 2.5 and 1.55 wide. Each is 0.75 high but only 0.7 above
        // the one before, so they overlap, and the lowest begins at -0.2, under the water.
        var steps = Shape.Join(
            Enumerable.Range(0, 4).Select(i => carver.Block(4.4f - i * 0.95f, 0.75f, 4.4f - i * 0.95f, 0.1f).Move(0, i * 0.7f - 0.2f, 0))
        );
        var stairs = Shape.Join(
            Enumerable.Range(0, 8).Select(i => carver.Slab(0.9f, 0.34f, 0.4f, 0.03f).Move(0, i * 0.33f - 0.1f, -2.35f + i * 0.2f))
        );
        // The lamp stands at 0.5 on the lowest step, whose top is at 0.55. Twice puts the second
        // one on the other side of the stairs, not at the back.
        var lamps = (carver.Block(0.4f, 0.5f, 0.4f, 0.05f).Paint(_stone) + ClassicRoad.Flame(carver, 0.42f).Move(0, 0.5f, 0))
            .Move(1.75f, 0.5f, -1.75f)
            .Twice();
        // The bowl stands at 2.6, just inside the highest step, which ends at 3 x 0.7 - 0.2 + 0.75
        // = 2.65. The flame starts at 2.95, below the rim at 3.05.
        return steps.Paint((_, normal, _) => normal.Y > 0.7f ? carver.Tint(_moss, 0.1f) : carver.Tint("A88A68", 0.12f))
            + stairs.Paint((_, _, _) => carver.Tint("D0B088", 0.06f))
            + lamps
            + carver.Revolve(7, (0.35f, 0), (0.7f, 0.45f)).Move(0, 2.6f, 0).Paint("3A3440")
            + ClassicRoad.Flame(carver, 1.1f).Move(0, 2.95f, 0)
            + Ring(carver, 2.6f);
    }

    /// <summary>A pole of painted faces; the uppermost has wings.</summary>
    static Shape Totem(Carver carver)
    {
        string[] colors = ["2E8AA8", "E0A030", "5AA04A", "8A5AA8"];
        // Each face is 1.15 high and is moved up by 1.15 for each one below it, so the pole ends
        // at 4.6. Faces 0 and 2 have a beak, 1 and 3 a mouth. Both sizes must change together, or
        // gaps appear.
        var faces = colors.Select(
            (color, i) =>
                (
                    carver.Prism(8, 0.85f, 1.15f, 0.8f, 0.06f).Paint(carver.Tint(color, 0.05f))
                    + Eye(carver, 0.34f).Move(0.32f, 0.58f, -0.72f).Twice()
                    + (
                        i % 2 == 0
                            ? carver.Revolve(4, (0.2f, 0), (0.02f, 0.55f)).Turn(0, -100).Move(0, 0.5f, -0.7f).Paint("FFD23A")
                            : carver.Block(0.8f, 0.2f, 0.16f, 0.03f).Move(0, 0.2f, -0.78f).Paint("FFF0D0")
                    )
                ).Move(0, i * 1.15f, 0)
        );
        // The lower feathers lie 0.04 nearer to the runner than the upper ones. The two overlap,
        // and in one plane their colours would flicker.
        var wing =
            Sheet(new(0.6f, 3.8f, 0), new(2.4f, 4.6f, 0.1f), new(2.5f, 4, 0.1f), new(0.6f, 3.2f, 0)).Paint("FFC23A")
            + Sheet(new(0.6f, 3.5f, -0.04f), new(2.1f, 4, 0.06f), new(2, 3.5f, 0.06f), new(0.6f, 3, -0.04f)).Paint("2EB8A0");
        return Shape.Join(faces) + wing.Twice() + Isle(carver, 1.5f);
    }

    // Rare

    /// <summary>A dragon takes a bath, with foam and a yellow duck.</summary>
    static Shape DragonBath(Carver carver)
    {
        var neck = carver.Tube(
            [new(0, -0.4f, 0.9f), new(0, 1.2f, 0.7f), new(0, 2.3f, 0.1f), new(0, 2.7f, -0.6f)],
            static t => 0.62f - 0.22f * t,
            7
        );
        var head =
            carver.Ball(1.3f, 1, 1.2f, 1, 0.03f)
            + carver.Ball(1, 0.7f, 1.1f, 1, 0.03f).Move(0, 0.05f, -0.7f)
            + carver.Ball(0.26f, 0.22f, 0.26f).Move(0.26f, 0.6f, -1.05f).Twice();
        // The tail comes out of the water at the side and tapers from about 0.35 to 0.03, so that
        // it ends thin but not in nothing.
        var body =
            carver.Ball(2.8f, 1.8f, 2.4f, 1, 0.03f).Move(0, -0.7f, 1.1f)
            + carver.Tube([new(-1, 0, 1.6f), new(-2, 0.9f, 1.3f), new(-2.1f, 1.7f, 0.9f)], static t => 0.32f * (1.1f - t), 5);
        // Heights and depths of the spikes are chosen by hand to follow the back of the neck. Each
        // is tipped by 50 degrees, away from the runner, so a new curve of the neck needs new
        // numbers here.
        var spikes = ((float Y, float Z)[])[(1.3f, 1.35f), (2.1f, 0.85f), (2.9f, 0.3f)];
        // Sixteen balls stand in an oval around the body, 1.9 wide and 1.7 deep to each side of a
        // middle at z = 0.5. Their sizes are drawn from the carver, so the foam is uneven although
        // the angles are not.
        var foam = Enumerable
            .Range(0, 16)
            .Select(i => (Turn: i * MathF.Tau / 16, Size: carver.Between(0.6f, 1.1f)))
            .Select(b =>
                carver.Ball(b.Size, b.Size * 0.8f, b.Size, 0, 0.05f).Move(MathF.Sin(b.Turn) * 1.9f, -0.15f, 0.5f + MathF.Cos(b.Turn) * 1.7f)
            );
        var duck =
            carver.Ball(0.7f, 0.5f, 0.9f, 0, 0.03f).Paint("FFD81E")
            + carver.Ball(0.48f, 0.46f, 0.46f, 0, 0.03f).Move(0, 0.4f, -0.26f).Paint("FFE03A")
            + carver.Block(0.24f, 0.09f, 0.24f, 0).Move(0, 0.54f, -0.56f).Paint("FF8A1E")
            + Eye(carver, 0.12f).Move(0.13f, 0.62f, -0.45f).Twice();
        // What faces the runner below 2.4 is the pale belly; the head lies higher and stays green.
        // One duck is used twice: on the head, whose top is at 3.45, and smaller beside the neck.
        return (neck + head.Move(0, 2.45f, -0.9f) + body).Paint(
                (at, normal, _) => carver.Tint(normal.Z < -0.6f && at.Y < 2.4f ? "F0E08A" : "3EB8A0", 0.06f)
            )
            + Shape.Join(spikes.Select(s => carver.Revolve(3, (0.24f, 0), (0.01f, 0.6f)).Turn(0, 50).Move(0, s.Y, s.Z))).Paint(_gold)
            + (
                Eye(carver, 0.36f).Move(0.36f, 3.15f, -1.3f)
                + carver.Revolve(4, (0.13f, 0), (0.01f, 0.6f)).Turn(0, 30, -16).Move(0.4f, 3.3f, -0.7f).Paint(_gold)
            ).Twice()
            + Shape.Join(foam).Paint("F4FFFF").Glow(0.25f)
            + duck.Move(0, 3.4f, -0.95f)
            + duck.Scale(0.8f).Turn(40).Move(1.3f, 0.45f, -1)
            + Ring(carver, 2.6f);
    }

    /// <summary>One of the beasts has the day off: a swimming ring, dark glasses and something to drink.</summary>
    static Shape Holiday(Carver carver)
    {
        // Twelve short tubes close the circle, each starting where the one before ends. i % 4 < 2
        // paints two of them yellow and the next two blue, which makes three pairs of stripes and
        // fits only while the count is a multiple of four.
        var ring = Shape.Join(
            Enumerable
                .Range(0, 12)
                .Select(i =>
                {
                    float from = i * MathF.Tau / 12,
                        to = (i + 1) * MathF.Tau / 12;
                    return carver
                        .Tube(
                            [
                                new(MathF.Sin(from) * 1.7f, 0.25f, MathF.Cos(from) * 1.7f),
                                new(MathF.Sin(to) * 1.7f, 0.25f, MathF.Cos(to) * 1.7f),
                            ],
                            static _ => 0.5f,
                            6
                        )
                        .Paint(i % 4 < 2 ? "FFD23A" : "2EB8C8");
                })
        );
        Color dark = Color.Hex("4E2E5A"),
            light = Color.Hex("9A6A94");
        // Tufts turn by 137.5 degrees from one to the next, so they spread without rows, and go
        // through five heights from 0.5 to 1.9. Each is tipped by 120 degrees to hang outwards and
        // down, moved to the surface, which is nearer to the middle higher up, and only then
        // turned around the body.
        var fur = Enumerable
            .Range(0, 22)
            .Select(i => (Turn: i * 137.5f, High: 0.5f + i % 5 * 0.35f))
            .Select(t => carver.Revolve(3, (0.22f, 0), (0.01f, 0.6f)).Turn(0, 120).Move(0, t.High, 1.02f - t.High * 0.12f).Turn(t.Turn));
        var body =
            carver.Ball(2.2f, 2.5f, 2, 1, 0.05f)
            + carver.Ball(1.6f, 1.3f, 1.4f, 1, 0.05f).Move(0, 1.9f, -0.3f)
            + Shape.Join(fur)
            + carver.Limb(new(0.9f, 1.6f, 0), new(1.7f, 0.9f, -0.5f), 0.34f, 0.28f, 6).Twice()
            + carver.Limb(new(0.5f, 0.5f, -0.8f), new(0.7f, 0.95f, -2), 0.34f, 0.3f, 6).Twice();
        var face =
            carver.Ball(0.9f, 0.6f, 0.6f, 0, 0.04f).Move(0, 2, -0.95f).Paint("C89A96")
            + carver.Block(0.6f, 0.34f, 0.12f, 0.04f).Move(0.34f, 2.55f, -0.98f).Twice().Paint("1E1A2A")
            + carver.Block(0.3f, 0.08f, 0.1f, 0).Move(0, 2.74f, -1).Paint("FFC23A")
            + carver
                .Tube([new(0.55f, 2.85f, -0.2f), new(1.2f, 2.95f, -0.2f), new(1.4f, 3.6f, -0.4f)], static t => 0.2f - 0.17f * t, 5)
                .Twice()
                .Paint("EAD9AE");
        // The glass is made around its own foot and moved at the end to (1.75, 1, -0.75), close to
        // where the right arm ends in body. If the arm moves, the glass has to follow.
        var drink =
            carver.Revolve(6, (0.18f, 0), (0.32f, 0.6f)).Paint("8AF05A").Glow(0.4f)
            + carver.Limb(new(0.05f, 0.4f, 0), new(0.3f, 1.1f, 0), 0.035f, 0.035f, 3).Paint("FFF8E8")
            + carver.Revolve(7, (0.5f, 0), (0.02f, 0.24f)).Turn(0, 0, -20).Move(-0.1f, 0.95f, 0).Paint("FF8AC0");
        // The colour follows the slope: 0.5 + 0.4 = 0.9 of the way to light where the fur faces
        // up, and 0.1 where it faces down.
        return ring
            + body.Paint((_, normal, _) => carver.Tint(Color.Lerp(dark, light, 0.5f + normal.Y * 0.4f), 0.08f))
            + face
            + drink.Move(1.75f, 1, -0.75f)
            + Ring(carver, 2.2f);
    }

    /// <summary>The moon sits on a post and fishes for stars.</summary>
    static Shape MoonFisher(Carver carver)
    {
        // The inner arc meets the outer one at both tips.
        const int steps = 10;
        // The arc leaves out an opening of tip radians to each side of +x, so the moon is open to
        // the right, towards the rod.
        IEnumerable<Vector2> Arc(float middle, float radius, float tip) =>
            Enumerable
                .Range(0, steps)
                .Select(i => float.Lerp(tip, MathF.Tau - tip, i / (steps - 1f)))
                .Select(turn => new Vector2(middle + MathF.Cos(turn) * radius, MathF.Sin(turn) * radius));
        // The outer arc ends at about (1.10, 1.02), and 0.55 + 1.159 x cos 1.079 brings the inner
        // one to the same point. The numbers of both lines depend on each other; change one and
        // the tips no longer close.
        var outer = Arc(0, 1.5f, 0.75f);
        // The first and last points are dropped because the outer arc already has them. The rest
        // is reversed, so that the outline goes out along one arc and back along the other; in the
        // same direction it would cross itself.
        var inner = Arc(0.55f, 1.159f, 1.079f).Skip(1).SkipLast(1).Reverse();
        var moon = carver.Extrude(0.6f, 0, [.. outer.Concat(inner)]).Paint("FFF0B0").Glow(0.8f);
        var cap =
            carver.Tube([new(-0.3f, 1.2f, 0), new(-0.6f, 1.8f, 0), new(-1.3f, 1.7f, 0)], static t => 0.5f * (1.05f - t), 6).Paint("5A6AD8")
            + carver.Ball(0.34f, 0.34f, 0.34f).Move(-1.4f, 1.5f, 0).Paint("FFF8E8");
        var face = (
            carver.Ball(0.2f, 0.28f, 0.2f).Move(-1.15f, 0.15f, -0.32f)
            + carver.Ball(0.2f, 0.28f, 0.2f).Move(-0.72f, 0.15f, -0.32f)
            + carver.Tube([new(-1.15f, -0.1f, -0.32f), new(-0.92f, -0.24f, -0.34f), new(-0.68f, -0.1f, -0.32f)], static _ => 0.04f, 4)
        ).Paint("3A3050");
        Vector3 tip = new(2.3f, 4.5f, -0.4f);
        // Ten corners in turn at 0.5 and 0.22 from the middle give five points, the first straight
        // up.
        var star = carver.Extrude(
            0.16f,
            0,
            [
                .. Enumerable
                    .Range(0, 10)
                    .Select(i => (Turn: i * MathF.Tau / 10, Far: i % 2 == 0 ? 0.5f : 0.22f))
                    .Select(p => new Vector2(MathF.Sin(p.Turn), MathF.Cos(p.Turn)) * p.Far),
            ]
        );
        // The line ends at height 2 and the star hangs with its middle at 1.6, so its upper point
        // at 2.1 meets the line. The other two stars are tipped by 80 degrees and lie almost flat,
        // just above the water.
        return (moon + cap + face).Turn(0, 0, -8).Move(0, 3.1f, 0)
            + carver.Prism(6, 0.4f, 1.7f, 0.34f).Paint((_, _, _) => carver.Tint(_wood, 0.1f))
            + carver.Tube([new(0.2f, 2.6f, -0.4f), new(1.3f, 3.7f, -0.4f), tip], static t => 0.06f - 0.03f * t, 4).Paint(_darkWood)
            + carver.Limb(tip, tip with { Y = 2 }, 0.02f, 0.02f, 3).Paint("FFF8E8")
            + star.Move(tip with { Y = 1.6f }).Paint("FFF6C0").Glow()
            + star.Scale(0.8f).Turn(0, 80).Move(1.2f, 0.12f, -1.4f).Paint("FFE890").Glow()
            + star.Scale(0.7f).Turn(0, 80).Move(-1.3f, 0.12f, -1).Paint("FFE890").Glow()
            + Ring(carver, 1.5f);
    }
}
