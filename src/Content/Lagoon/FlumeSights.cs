/*
 * Builds the set pieces that a zone can place beside or across the channel. Add registers each
 * builder under a name and a kind of room, and the builder later fills the PieceMaker it is
 * handed, around that piece's own origin. Still parts go straight into the piece, while moving
 * ones go through Moving with a number for the length of their round. Sights beside the channel
 * stand on Deep or hang in the air; the three across it call Sink before they add anything, so
 * that they follow its slope. Faces, beaks and jets point towards -z.
 */
using static Content.SeaCreatures;

namespace Content;

/// <summary>All that one remembers of the hanging gardens. Beside the channel the origin is as high as the water.</summary>
static class FlumeSights
{
    const float Deep = -10;

    /// <summary>
    /// A new sight needs a method that takes a PieceMaker and an entry here, under the kind of room
    /// it is built for.
    /// </summary>
    public static void Add(ZoneMaker zone)
    {
        zone.Sight("Falls", RoomKind.Air, Falls, turn: 35)
            .Sight("Toucan", RoomKind.Air, Toucan, turn: 10)
            .Sight("Monkey", RoomKind.Air, Monkey)
            .Sight("Wheel", RoomKind.Air, Wheel, turn: 55)
            .Sight("Bees", RoomKind.Air, Bees, turn: 20)
            .Sight("Frogs", RoomKind.Air, Frogs, turn: 15)
            .Sight("Butterflies", RoomKind.Air, Butterflies)
            .Sight("Spout", RoomKind.Air, Spout, turn: 50)
            .Sight("Judges", RoomKind.Air, Judges, turn: 25, rare: true)
            .Sight("Island", RoomKind.Air, Island, rare: true);
        // These get no help with the slope from the registration: a sight of this kind has to call
        // Sink itself.
        zone.Sight("Jets", RoomKind.Across, Jets).Sight("Grotto", RoomKind.Across, Grotto).Sight("Garlands", RoomKind.Across, Garlands);
    }

    /// <summary>Another fall comes down beside the channel.</summary>
    static void Falls(PieceMaker piece)
    {
        Reef.Rock(piece, 0.6f, 6.6f, 1.6f, 4.6f, sea: Deep);
        Reef.Rock(piece, -2, 2.4f, 1, 2.7f, sea: Deep);
        Reef.Rock(piece, 2, 3.6f, -0.6f, 2.5f, sea: Deep);
        // The water starts at 5.6, a metre below the top of the highest rock, so it seems to
        // spring from the rock face, and it ends at -7, still above Deep.
        Waters.Fall(piece, new(0, 5.6f, -0.8f), 0, 2.3f, -7);
        Reef.Palm(piece, 0.9f, 6.2f, 2, 0.5f);
        Reef.Blossom(piece, -2.3f, 2.3f, 0.2f, 1);
    }

    /// <summary>A toucan of great dignity sits in a dead tree.</summary>
    static void Toucan(PieceMaker piece)
    {
        var carver = piece.Carver;
        var bark = Color.Hex("9A7A5C");
        // The trunk starts 2 below Deep, so its cut end stays hidden. Its radius shrinks from 0.6
        // at the foot to 0.25 at the tip, as t runs from 0 to 1 along the tube.
        piece.Add(
            carver
                .Tube([new(0.6f, Deep - 2, 0.6f), new(0.4f, -3, 0.4f), new(0.7f, 1, 0.3f), new(1.6f, 4, 0.6f)], t => 0.6f - 0.35f * t, 7)
                .Paint(bark)
        );
        piece.Add(carver.Tube([new(0.6f, 0.2f, 0.3f), new(-0.9f, 0.9f, 0), new(-2.4f, 1, 0)], t => 0.3f - 0.12f * t, 6).Paint(bark));
        piece.Add(carver.Leaves(2.6f, 1.4f, 2.4f, 4, Color.Hex("1F7A3E"), Color.Hex("8FCB44")), 1.7f, 3.7f, 0.6f);
        // Body, head, beak and tail are made around the bird's own origin and joined into one
        // shape, so a single track turns them together. The pale breast is chosen by the faces
        // that look forwards and lie above 1, not by a shape of its own.
        var bird =
            carver
                .Ball(1.7f, 2.3f, 1.6f, 1, 0.03f)
                .Paint((middle, normal, _) => normal.Z < -0.3f && middle.Y > 1 ? Color.Hex("FFF2C8") : Color.Hex("26304A"))
            + carver.Ball(1.35f, 1.2f, 1.25f, 1, 0.03f).Move(0, 1.85f, -0.1f).Paint("26304A")
            + carver
                .Tube([new(0, 2.5f, -0.5f), new(0, 2.55f, -1.2f), new(0, 2.35f, -1.9f), new(0, 1.95f, -2.3f)], t => 0.44f - 0.34f * t, 7)
                .Paint(Color.Hex("FF7A2E"), Color.Hex("FFD23A"))
            + carver.Prism(7, 0.3f, 0.1f, cut: 0).Turn(0, 0, -90).Move(0.55f, 2.6f, -0.4f).Twice().Paint("3AC0E8")
            + Eyes(carver, 0.5f, 0.3f, 2.7f, -0.55f)
            + carver.Block(0.7f, 1.7f, 0.2f, 0.05f).Turn(0, 20).Move(0, -1.1f, 0.9f).Paint("26304A")
            + carver.Ball(0.4f, 1.5f, 1.2f, 0, 0.03f).Move(0.8f, 0.45f, 0.2f).Twice().Paint("38486E");
        // The bird rests until 0.8, looks to one side from 1.1 to 2.1 and to the other from 2.4 to
        // 3.5, and is back at rest by 4. That is also the length given to Moving, so the round
        // closes without a jerk.
        piece
            .Moving("Toucan", 4)
            .Add(
                "Toucan",
                bird,
                new(-1.4f, 1.15f, 0),
                null,
                new(0),
                new(0.8f),
                new(1.1f, default, new(0, 34, 8)),
                new(2.1f, default, new(0, 34, 8)),
                new(2.4f, default, new(0, -26, -8)),
                new(3.5f, default, new(0, -26, -8)),
                new(4)
            );
    }

    /// <summary>A monkey swings on a liana, as fast as the runners below.</summary>
    static void Monkey(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color fur = Color.Hex("A8683A"),
            face = Color.Hex("FFD8A8");
        Reef.Rock(piece, 2.2f, 0.4f, 1.8f, 2.8f, sea: Deep);
        piece.Add(
            carver
                .Tube([new(2.2f, 0, 1.8f), new(2.4f, 3, 1.8f), new(1.6f, 6.2f, 1.2f), new(-0.6f, 7.4f, 0.6f)], t => 0.5f - 0.26f * t, 7)
                .Paint("8A6A4C")
        );
        piece.Add(carver.Leaves(4.4f, 2, 4, 6, Color.Hex("1F7A3E"), Color.Hex("9CD04A")), 0.6f, 6.9f, 1);
        // The top of the liana is the shape's origin and the monkey hangs below it, because the
        // whole swings about that point, which is placed by the end of the bough. Eyes and ears
        // are made as pairs about x = 0 and only then moved by -0.1 to the middle of the head;
        // moving them first would set them unevenly.
        var monkey =
            carver.Tube([default, new(0, -2.4f, 0), new(0, -5.6f, 0)], _ => 0.07f, 4).Paint("4E8A3A")
            + carver.Ball(1.3f, 1.5f, 1.1f, 1, 0.03f).Move(-0.1f, -5.2f, 0).Paint((_, normal, _) => normal.Z < -0.55f ? face : fur)
            + carver.Ball(1.25f, 1.1f, 1.05f, 1, 0.03f).Move(-0.1f, -3.95f, -0.1f).Paint(fur)
            + carver.Ball(0.85f, 0.75f, 0.4f, 0, 0.03f).Move(-0.1f, -3.9f, -0.55f).Paint(face)
            + Eyes(carver, 0.2f, 0.22f, -3.3f, -0.72f).Move(-0.1f, 0, 0)
            + carver.Ball(0.5f, 0.5f, 0.2f, 0, 0.03f).Move(0.68f, -3.7f, 0).Twice().Move(-0.1f, 0, 0).Paint(face)
            + carver.Tube([new(0.3f, -4.3f, 0), new(0.6f, -3.4f, 0.1f), new(0, -2.6f, 0)], _ => 0.14f, 5).Paint(fur)
            + carver.Tube([new(-0.6f, -4.3f, 0), new(-1.5f, -3.9f, -0.3f), new(-1.9f, -3.1f, -0.4f)], _ => 0.14f, 5).Paint(fur)
            + carver.Limb(new(0.2f, -5, -0.2f), new(0.6f, -5.7f, -0.7f), 0.17f, 0.14f, 5).Twice().Paint(fur)
            + carver.Tube([new(0, -5, 0.5f), new(0.6f, -5.5f, 0.9f), new(1.2f, -5, 0.9f), new(1, -4.5f, 0.8f)], _ => 0.09f, 4).Paint(fur);
        piece.Moving("Monkey", 3).Swing("Monkey", monkey, new(-0.5f, 7.3f, 0.4f), new(4, 0, 17));
    }

    /// <summary>The water of the gardens turns a great wheel.</summary>
    static void Wheel(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The paint sees heights from the slab's own foot, before it is placed at Deep. So 11
        // there means 1 in the piece, and only faces near the top at 2.6 take the coral.
        foreach (int side in (int[])[-1, 1])
            piece.Add(
                carver.Slab(1.3f, 12.6f, 0.8f, 0.1f).Paint((middle, _, _) => carver.Tint(middle.Y > 11 ? Reef.Coral : Reef.White, 0.04f)),
                0,
                Deep,
                side * 1.1f
            );
        // The axle is turned to lie along z from -1.3 to 1.3, so both its ends are buried in the
        // pillars, which begin at 0.7 from the middle.
        var parts = new List<Shape> { carver.Prism(8, 0.4f, 2.6f, cut: 0).Turn(0, 90).Move(0, 0, -1.3f).Paint(Palette.Gold) };
        for (int i = 0; i < 10; i++)
        {
            parts.Add(carver.Block(0.16f, 2.9f, 0.16f, 0).Turn(0, 0, i * 36).Paint("9A6A44"));
            // Moved out first and turned afterwards, each board goes round the hub instead of
            // turning on the spot. A tenth of a ring at 2.8 from the hub is about 1.82 wide, so
            // boards of 1.95 overlap into a closed rim. The buckets are set 18 degrees on, halfway
            // between two spokes.
            parts.Add(carver.Block(1.95f, 0.25f, 1.2f, 0).Move(0, 2.8f, 0).Turn(0, 0, i * 36).Paint(i % 2 == 0 ? "22A7A8" : "C79A63"));
            parts.Add(carver.Slab(0.7f, 0.6f, 1.1f, 0.05f).Turn(0, 0, 30).Move(0, 3, 0).Turn(0, 0, i * 36 + 18).Paint("FFB84A"));
        }
        // A full turn of 360 degrees ends in the pose it began with, so the wheel runs on without
        // a jump.
        piece.Moving("Wheel", 8).Spin("Wheel", Shape.Join(parts), new(0, 1.5f, 0), new(0, 0, 360));
        piece.Rushing(new(0, 1, 0), 0.4f);
        Reef.Blossom(piece, 0, 2.6f, 1.1f, 0.8f);
        Waters.Fall(piece, new(-1.9f, 0.6f, 0), 90, 0.9f, -8);
    }

    /// <summary>Bees as large as cats visit a flower as large as a house.</summary>
    static void Bees(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.Add(
            carver
                .Tube([new(0.6f, Deep - 2, 0.8f), new(0.9f, -3, 0.8f), new(0, 1.9f, 0.2f)], t => 0.5f - 0.2f * t, 7)
                .Paint(Color.Hex("2E7A3A"), Color.Hex("6FBF4A"))
        );
        // Two triangles make the petal, and the other two are the same ones with their corners
        // reversed, so that it is seen from behind as well.
        var petal = Shape.Of([
            [new(0, 0, 0), new(-0.95f, 1.5f, -0.35f), new(0, 2.7f, -0.2f)],
            [new(0, 0, 0), new(0, 2.7f, -0.2f), new(0.95f, 1.5f, -0.35f)],
            [new(0, 2.7f, -0.2f), new(-0.95f, 1.5f, -0.35f), new(0, 0, 0)],
            [new(0.95f, 1.5f, -0.35f), new(0, 2.7f, -0.2f), new(0, 0, 0)],
        ]);
        piece.Add(
            (
                Shape.Join(Enumerable.Range(0, 9).Select(i => petal.Turn(0, 0, i * 40).Paint(i % 2 == 0 ? "F0609E" : "FF9AC4"))).Glow(0.2f)
                + carver.Ball(2, 2, 1, 1, 0.06f).Centre().Paint(Color.Hex("F09A1E"), Color.Hex("FFE25A")).Glow(0.2f)
            ).Turn(0, 12),
            0,
            2.4f,
            0
        );
        for (int i = 0; i < 2; i++)
        {
            // The factor is -1 for the first bee and 1 for the second, so at t = 0 they are at x =
            // -2.2 and 2.2, one 0.6 below the middle and the other 0.6 above. Each goes up and
            // down twice in one round. Every sine and cosine covers whole turns, so t = 1 joins
            // onto t = 0.
            int way = i * 2 - 1;
            piece
                .Moving("Bee" + i, 3 + i)
                .Add("Bee", Bee(carver), new(0, 2.6f, -1.7f), t =>
                    new(
                        t,
                        new(
                            way * 2.2f * MathF.Cos(t * MathF.Tau),
                            way * 0.6f + 0.9f * MathF.Sin(t * 2 * MathF.Tau),
                            0.9f * MathF.Sin(t * MathF.Tau)
                        ),
                        new(0, 30 * MathF.Sin(t * MathF.Tau), 0)
                    )
                );
        }
    }

    /// <summary>
    /// Stripes come from the place of each face along the body, in bands 1 / 3.6, or about 0.28,
    /// long. At z = 0.1 the sum is 20.36, which is even and takes the first colour; at -0.1 it is
    /// 19.64, which is odd and takes the second.
    /// </summary>
    static Shape Bee(Carver carver) =>
        carver
            .Ball(0.9f, 0.85f, 1.3f, 1, 0.02f)
            .Centre()
            .Paint((middle, _, _) => Color.Hex((int)MathF.Floor(middle.Z * 3.6f + 20) % 2 == 0 ? "FFCB2E" : "3A2A24"))
        + Eyes(carver, 0.2f, 0.24f, 0.16f, -0.56f)
        + carver.Ball(1.1f, 0.08f, 0.6f, 0, 0.02f).Turn(0, 0, 24).Move(0.6f, 0.45f, 0.1f).Twice().Paint("E4FAFF").Glow(0.4f);

    /// <summary>A choir of frogs on lily leaves, each on a stalk that comes up from the sea.</summary>
    static void Frogs(PieceMaker piece)
    {
        var carver = piece.Carver;
        ReadOnlySpan<(float X, float Y, float Z, float Size)> all =
        [
            (-1.6f, 0.2f, -1.8f, 1),
            (1.2f, 1, -0.5f, 1.35f),
            (-1.3f, 1.9f, 2, 1.15f),
        ];
        // One track for the three frogs gives them a common clock, and i / 3 sets each a third of
        // a round apart. They swell to 1.14 in turn, the first at t = 0.25, the third at about
        // 0.58 and the second at about 0.92. The function captures i itself, which the loop goes
        // on changing, so the phases rely on Add reading it at once.
        var choir = piece.Moving("Choir", 1.8f);
        for (int i = 0; i < all.Length; i++)
        {
            var (x, y, z, size) = all[i];
            // The stalk ends exactly where the leaf lies. The frog sits at y + 0.14 on a leaf 0.16
            // thick, so it sinks in slightly and shows no gap.
            piece.Add(carver.Tube([new(x * 0.5f, Deep - 2, z), new(x * 1.2f, -3, z), new(x, y, z)], _ => 0.2f, 5).Paint("3E9A4A"));
            piece.Add(carver.Prism(11, 1.6f * size, 0.16f, 1.75f * size, 0.03f).Paint(carver.Tint("5FBF4A")), x, y, z);
            choir.Add("Frog" + i, Frog(carver, i == 1 ? "FFB02E" : "8FD83A").Scale(size * 1.15f), new(x, y + 0.14f, z), t =>
                new(t, default, default, 1 + 0.14f * MathF.Sin((t + i / 3f) * MathF.Tau))
            );
        }
    }

    static Shape Frog(Carver carver, string color)
    {
        var skin = Color.Hex(color);
        // The pale belly is the part of the body that faces forwards below 0.75; the other parts
        // take the skin colour, darkened for the legs.
        return carver
                .Ball(1.9f, 1.35f, 1.7f, 1, 0.03f)
                .Paint((middle, normal, _) => normal.Z < -0.35f && middle.Y < 0.75f ? Color.Hex("FFFAC8") : carver.Tint(skin, 0.05f))
            + carver.Ball(0.6f, 0.6f, 0.55f, 0, 0.03f).Move(0.48f, 1, -0.4f).Twice().Paint(skin)
            + Eyes(carver, 0.48f, 0.42f, 1.35f, -0.62f)
            + carver.Tube([new(-0.62f, 0.85f, -0.72f), new(0, 0.72f, -0.86f), new(0.62f, 0.85f, -0.72f)], _ => 0.05f, 4).Paint("2A4A1E")
            + carver.Ball(0.8f, 0.5f, 1.2f, 0, 0.03f).Move(0.95f, 0, 0.2f).Twice().Paint(skin * 0.88f)
            + carver.Limb(new(0.5f, 0.5f, -0.6f), new(0.65f, 0.08f, -1), 0.15f, 0.2f, 5).Twice().Paint(skin * 0.94f);
    }

    /// <summary>Butterflies as large as sails around a rock in flower.</summary>
    static void Butterflies(PieceMaker piece)
    {
        var carver = piece.Carver;
        Reef.Rock(piece, 0.4f, 0.2f, 0.6f, 3.4f, sea: Deep);
        for (int i = 0; i < 3; i++)
            FlumeSides.Flower(piece, 0.4f + (i - 1) * 1.1f, 0.1f, 0.2f + i % 2, 1.5f);
        Reef.Blossom(piece, 0.4f, 0.1f, 1.6f, 1);
        string[] silks = ["FFA02E", "3AB0E8", "C85AE0"];
        // Butterfly i uses silks i and i + 1, so the list must hold one more colour than there are
        // butterflies.
        for (int i = 0; i < 2; i++)
        {
            var parts = piece.Moving("Butterfly" + i, 1.2f);
            Vector3 place = new(i == 0 ? -1.5f : 1.3f, i == 0 ? 2.2f : 4.2f, i - 1);
            foreach (int side in (int[])[-1, 1])
            {
                Vector3[] upper = [default, new(side * 0.5f, 0, -1.1f), new(side * 1.9f, 0, -1.3f), new(side * 1.7f, 0, -0.2f)],
                    lower = [default, new(side * 1.5f, 0, 0.1f), new(side * 1.3f, 0, 1.1f), new(side * 0.4f, 0, 1.2f)];
                // Each half of the wing is listed forwards and backwards, because a flat face has
                // to be seen from above and from below.
                var wing =
                    Shape.Of([upper, [.. upper.Reverse()]]).Paint(silks[i])
                    + Shape.Of([lower, [.. lower.Reverse()]]).Paint(silks[i + 1])
                    + carver.Prism(6, 0.28f, 0.1f, cut: 0).Move(side * 1.25f, -0.05f, -0.75f).Paint("FFF6DC");
                // The body goes with the right wing alone, so that there is one and not two. It
                // therefore rolls with that wing.
                if (side > 0)
                    wing += carver.Limb(new(0, 0, -0.8f), new(0, 0, 0.9f), 0.14f, 0.08f, 5).Paint("3A2A3A");
                // Both wings share the track and the place, and side mirrors the angle, so they
                // beat together. The angle swings between 44 and -8 degrees, twice in a round,
                // while the whole rises and sinks by 0.25 once.
                parts.Add("Wing" + side, wing.Glow(0.25f).Turn(0, -50), place, t =>
                    new(t, new(0, 0.25f * MathF.Sin(t * MathF.Tau), 0), new(0, side * (18 + 26 * MathF.Cos(2 * t * MathF.Tau)), 0))
                );
            }
        }
    }

    /// <summary>A carved fish on a column spits water over the gardens.</summary>
    static void Spout(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.Add(Reef.Pier(carver, 1.9f, 11, 1.9f), 0, Deep, 0.8f);
        piece.Add(LagoonSides.Fish(carver).Scale(2), 0, 0.9f, 0.8f);
        // The water leaves at height 2, peaks at 2.08 when t = 0.1, and falls to -4.4 at t = 1, by
        // then 3 metres further out. Eight samples from 0 to 1 bend the tube along this curve, and
        // its radius widens from 0.15 to 0.35.
        Vector3 Jet(float t) => new(0, 2 + 1.6f * t - 8 * t * t, -1.7f - 3 * t);
        piece.Add(
            carver
                .Tube([.. Enumerable.Range(0, 8).Select(k => Jet(k / 7f))], t => 0.15f + 0.2f * t, 5)
                .Paint(Color.Hex("7FDCE4"), Color.Hex("F4FFFF"))
                .Glow(0.35f)
                .Sway(0.03f)
        );
        piece.Rushing(new(0, 1, 0), 0.4f);
    }

    /// <summary>Three capybaras judge how everybody comes down, and they are generous.</summary>
    static void Judges(PieceMaker piece)
    {
        var carver = piece.Carver;
        string[] coats = ["2E7FC0", "FFB02E", "7A4AA0"];
        for (int i = 0; i < 2; i++)
            Reef.Rock(piece, (i - 0.5f) * 3.2f, 0.2f, 1, 3.6f, sea: Deep);
        piece.Add(carver.Slab(6.2f, 0.9f, 1, 0.06f).Paint(carver.Tint("C79A63")), 0, 0.1f, -0.9f);
        var judges = piece.Moving("Judges", 2);
        for (int i = 0; i < 3; i++)
        {
            Color fur = Color.Hex("B07A4A");
            float x = (i - 1) * 2;
            piece.Add(
                carver.Ball(1.5f, 1.7f, 1.3f, 1, 0.03f).Paint(fur)
                    + carver.Ball(1.2f, 1.1f, 1.5f, 1, 0.03f).Move(0, 1.3f, -0.25f).Paint(fur * 1.08f)
                    + carver.Block(0.85f, 0.7f, 0.4f, 0.1f).Move(0, 1.4f, -0.95f).Paint("8A5A38")
                    + carver.Ball(0.26f, 0.3f, 0.16f, 0, 0).Move(0.4f, 2.3f, 0).Twice().Paint("8A5A38")
                    + carver.Ball(0.16f, 0.2f, 0.12f, 0, 0).Centre().Move(0.42f, 2.05f, -0.75f).Twice().Paint("1A1A22")
                    + carver.Prism(7, 0.72f, 0.25f, cut: 0).Move(0, 1.15f, 0).Paint(coats[i]),
                x,
                0.2f,
                0.5f
            );
            // The lower edge of the board is the origin, with the handle running down from it. The
            // digits lie at about -0.1 in z, in front of the board's face at -0.06, or they would
            // be buried in it. The nought is an ellipse of nine points, of which the last falls on
            // the first and closes the ring.
            var board =
                carver.Block(1.65f, 1.2f, 0.12f, 0.03f).Paint("FFFDF0")
                + carver.Block(0.1f, 1.6f, 0.08f, 0).Move(0, -1.5f, 0).Paint(Palette.Wood);
            // Ten points from each.
            board += (
                carver.Block(0.2f, 0.85f, 0.08f, 0).Move(-0.45f, 0.17f, -0.09f)
                + carver.Tube(
                    [
                        .. Enumerable
                            .Range(0, 9)
                            .Select(k => k / 8f * MathF.Tau)
                            .Select(a => new Vector3(0.25f + 0.25f * MathF.Sin(a), 0.6f + 0.34f * MathF.Cos(a), -0.1f)),
                    ],
                    _ => 0.1f,
                    4
                )
            ).Paint(coats[i]);
            // The last value moves each board a third of a round on from the one before, so they
            // do not bob in step.
            judges.Afloat("Board" + i, board, new(x + 0.3f, 3.3f, 0), 0.25f, 5, i / 3f);
        }
    }

    /// <summary>An island that has forgotten to fall, with somebody who enjoys the view.</summary>
    static void Island(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The outline is turned round the upright axis, from the tip at -3.4 to the top at 0.35.
        // Faces that look up become grass, and the rest blend from one rock colour at -3 to the
        // other at 0. The palm's seven leaves are moved to the exact end of its trunk.
        var island =
            carver
                .Revolve(9, (0.1f, -3.4f), (1, -2), (2.3f, -0.6f), (2.6f, 0), (2.2f, 0.35f))
                .Paint(
                    (middle, normal, _) =>
                        carver.Tint(
                            normal.Y > 0.5f ? Color.Hex("6FC04A") : Color.Lerp(Color.Hex("9A4A5A"), Color.Hex("F5B490"), (middle.Y + 3) / 3)
                        )
                )
            + LagoonSides.House(carver, 2.6f, dome: true).Scale(0.62f).Move(-0.7f, 0.9f, 0.6f)
            + carver.Tube([new(1.2f, 0.2f, 0.6f), new(1.3f, 1.6f, 0.5f), new(1.8f, 3.2f, 0.3f)], t => 0.2f - 0.08f * t, 5).Paint("A87C4E")
            + Shape
                .Join(
                    Enumerable
                        .Range(0, 7)
                        .Select(i =>
                            carver
                                .Extrude(0.05f, 0.01f, new(0, -0.15f), new(0.8f, 0.05f), new(1.5f, -0.6f), new(0.8f, 0.28f), new(0, 0.15f))
                                .Turn(i * 51)
                                .Move(1.8f, 3.2f, 0.3f)
                        )
                )
                .Paint("5FB03C")
            + Folk.Person(carver, "FFB23A", "F2D08A", 0.45f).Scale(1.1f).Move(0.7f, 0.3f, -1.1f);
        // The clouds are joined to the island itself, so they float with it and need no track of
        // their own.
        for (int i = 0; i < 4; i++)
            island += carver
                .Ball(1.9f, 0.8f, 1.3f, 0, 0.05f)
                .Move((i - 1.5f) * 1.4f, -3.9f + i % 2 * 0.5f, i % 2 - 0.5f)
                .Paint("FFFFFF")
                .Glow(0.4f);
        piece.Moving("Island", 7).Afloat("Island", island, new(0, 1.2f, 0), 0.45f, 2);
    }

    // On both sides of the channel, which falls as it goes

    /// <summary>Metres above the water at which a room across it begins: the channel's rims are higher where it comes from.</summary>
    public const float OverRims = 0.6f;

    /// <summary>
    /// Shifts each place by its share of the slope: with a fall of 1.9 that is 0.95 up at the
    /// start, nothing in the middle and 0.95 down at the end. OverRims is then taken off, because
    /// the room begins that far above the water, so the heights in these sights count from the
    /// water.
    /// </summary>
    static void Sink(PieceMaker piece) =>
        piece.Course = static place => place + new Vector3(0, LagoonFlume.Road.Fall * (0.5f - place.Z / Stretches.Length) - OverRims, 0);

    /// <summary>Jets that rise from the rims of the channel and fall into the depth.</summary>
    static void Jets(PieceMaker piece)
    {
        var carver = piece.Carver;
        Sink(piece);
        piece.Rushing(new(0, 2, 6), 0.5f);
        for (int i = 0; i < 4; i++)
            foreach (int side in (int[])[-1, 1])
            {
                float z = 1.8f + i * 2.8f;
                piece.Add(carver.Revolve(7, (0.3f, 0), (0.45f, 0.3f), (0.2f, 0.75f)).Paint(Palette.Gold), side * 2.75f, 1.15f, z);
                // From inside the nozzle at 1.8 the curve peaks at about 4.2 when t = 0.44. The
                // main strand follows it to t = 1.3, which is about -5 and well outside the
                // channel; the thinner one stops at 0.95, near height 1.
                Vector3 On(float t) => new(side * (2.75f + 2.6f * t), 1.8f + 11 * t - 12.5f * t * t, 0);
                for (int strand = 0; strand < 2; strand++)
                    piece.Add(
                        carver
                            .Tube(
                                [.. Enumerable.Range(0, 9).Select(k => On(k / 8f * (strand == 0 ? 1.3f : 0.95f)))],
                                t => (strand == 0 ? 0.08f : 0.05f) + 0.13f * t,
                                4
                            )
                            .Paint(strand == 0 ? "8FE6EA" : "FAFFFE")
                            .Glow(0.6f)
                            .Sway(0.04f),
                        0,
                        0,
                        z - strand * 0.14f
                    );
            }
    }

    /// <summary>Old coral has grown together over the channel, and shines in its own shade.</summary>
    static void Grotto(PieceMaker piece)
    {
        var carver = piece.Carver;
        Sink(piece);
        piece.Shade(1, 11);
        // Handed to Vault as its paint. Faces that look up turn green, and the others blend
        // between two colours from height -1 to 7, since (y + 1) / 8 runs from 0 to 1 there.
        Color Stone(Vector3 middle, Vector3 normal, Color _) =>
            carver.Tint(
                normal.Y > 0.55f ? Color.Hex("63B548") : Color.Lerp(Color.Hex("6E64A8"), Color.Hex("C79AC4"), (middle.Y + 1) / 8),
                0.07f
            );
        for (int row = 0; row < 3; row++)
        {
            float z = 2.2f + 3.3f * row;
            MineSides.Vault(piece, 7.4f, z, Stone);
            foreach (int side in (int[])[-1, 1])
            {
                Reef.Rock(piece, side * 4.7f, 0.6f, z, 3, sea: Deep);
                // Picked once for both the coral and its halo, so that the light matches what
                // seems to give it. The halo sits 0.4 nearer to -z than the branches, in front of
                // them.
                string color = carver.Pick("2AF0D0", "F06AE8", "FFB83A");
                float x = side * carver.Between(3, 3.3f),
                    y = carver.Between(1.2f, 2.6f);
                piece.Add(Reef.Branches(carver, 1.5f, Color.Hex(color)).Turn(carver.Between(0f, 90)).Glow(0.75f), x, y, z - 0.6f);
                piece.Halo(new(x, y + 0.6f, z - 1), 0.9f, color, reach: 4.5f);
            }
        }
        foreach (int side in (int[])[-1, 1])
            Reef.Blossom(piece, side * 3.6f, 8.4f, 1.4f, 1.1f);
    }

    /// <summary>The gardeners have hung garlands over the channel, for a feast.</summary>
    static void Garlands(PieceMaker piece)
    {
        var carver = piece.Carver;
        Sink(piece);
        string[] flowers = ["FF7AB4", "FFC733", "FF9A4E", "C88AF0", "FFF4DC"];
        for (int row = 0; row < 3; row++)
        {
            float z = 2 + row * 3.8f;
            foreach (int side in (int[])[-1, 1])
            {
                // The posts start 3 below the origin, which hides their feet beneath the channel,
                // and end at 8.5, just above the height of 8.4 from which the garland hangs.
                piece.Add(carver.Prism(6, 0.2f, 11.5f, 0.14f).Paint(carver.Tint("3E9A6A")), side * 3.6f, -3, z);
                piece.Add(carver.Leaves(1.6f, 1.3f, 1.6f, 3, Color.Hex("2A7A36"), Color.Hex("8FCB4A")), side * 3.6f, 8, z);
            }
            for (int i = 0; i < 12; i++)
            {
                // The half step keeps the flowers clear of the posts: x runs from -3.3 to 3.3
                // between posts at 3.6. The sag is a parabola, 0 at the posts and 1 in the middle,
                // so the first flower hangs at about 8.2 and the middle ones at about 7.2. Each
                // row starts two colours further on.
                float t = (i + 0.5f) / 12,
                    sag = 1 - (2 * t - 1) * (2 * t - 1);
                piece.Add(
                    carver.Ball(0.8f, 0.8f, 0.8f, 0, 0.1f).Centre().Paint(carver.Tint(flowers[(i + row * 2) % flowers.Length])),
                    3.6f * (2 * t - 1),
                    8.4f - 1.2f * sag,
                    z
                );
            }
        }
    }
}
