/*
 * Models five sights that hang or stand in the air beside the road. A method takes a PieceMaker,
 * shapes its parts with that piece's Carver, puts the still ones in with Add and gives the rest to
 * an object from Moving, which carries their motion. The methods share no state and can be called
 * in any order. Positions are set by hand, so ropes, beams and pivots meet only because their
 * numbers agree across separate calls.
 */
namespace Content;

/// <summary>What hangs, climbs or nests where the mountain falls away beside the road. The origin is as high as the road.</summary>
static class HighAir
{
    /// <summary>Three chicks in a nest on a rock want to be fed at once.</summary>
    public static void Nest(PieceMaker piece)
    {
        var carver = piece.Carver;
        Snow.Crag(piece, 0, 0.1f, 0, 3.4f);
        // Fourteen steps of 51.4 degrees go round twice. Stick 7 points almost the same way as
        // stick 0 but lies at 0.5 instead of 0.2, so the second round fills in at other heights.
        // The move outwards must come before the last turn, which swings the stick around the
        // nest.
        for (int i = 0; i < 14; i++)
            piece.Add(
                carver
                    .Limb(new(-1, 0, 0), new(1, 0.2f, 0), 0.13f, 0.09f, 4)
                    .Turn(0, 0, carver.Between(-12f, 12))
                    .Move(0, 0.2f + i % 3 * 0.3f, -1.7f)
                    .Turn(i * 51.4f)
                    .Paint(carver.Tint("8A5E46", 0.14f))
            );
        // One colour per chick, read by index, so there must be at least as many as the loop has
        // rounds.
        string[] downs = ["FFD86A", "F4F2FF", "9AD4F0"];
        var mover = piece.Moving("Nest", 1.5f);
        for (int i = 0; i < 3; i++)
        {
            // The two beak halves are turned 52 degrees apart, which holds the beak open. The eye
            // is modelled on one side and doubled by Twice.
            var chick =
                carver.Ball(1.15f, 1.3f, 1.1f, 1, 0.05f).Paint((_, _, _) => carver.Tint(downs[i], 0.04f))
                + carver.Revolve(4, (0.34f, 0), (0.02f, 0.6f)).Turn(0, -60).Move(0, 0.95f, -0.45f).Paint("FF9A2E")
                + carver.Revolve(4, (0.3f, 0), (0.02f, 0.5f)).Turn(0, -112).Move(0, 0.75f, -0.45f).Paint("F0702E")
                + carver.Ball(0.2f, 0.24f, 0.14f).Move(0.3f, 0.95f, -0.45f).Paint("1E2444").Twice()
                + carver.Limb(new(0, 1.2f, 0), new(0.1f, 1.6f, 0.1f), 0.06f, 0.02f, 3).Paint(downs[i]);
            // A shift in time of 0, 0.3 and 0.6, so that the chicks do not hop in step.
            float late = i * 0.3f;
            // The absolute value turns each half wave into a hop, so a chick hops twice, up to
            // 0.4, for one full nod. The outer two are turned 16 degrees in opposite ways, and the
            // middle one sits further back.
            mover.Add($"Chick{i}", chick, new((i - 1) * 1.05f, 0.5f, i == 1 ? 0.35f : -0.35f), t =>
                new(
                    t,
                    new(0, 0.4f * MathF.Abs(MathF.Sin((t + late) * MathF.PI * 2)), 0),
                    new(12 * MathF.Sin((t + late) * MathF.Tau), (1 - i) * 16, 0)
                )
            );
        }
    }

    /// <summary>Birds on one rope climb a needle of ice; the last one has slipped, and swings.</summary>
    public static void Climbers(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The profile runs from a tip at 7 down to -13, far below the road, so that the foot of
        // the needle is not seen to end in the air.
        Masonry.Deep(
            piece,
            carver.Revolve(7, (2.4f, -13), (1.9f, -4), (1.5f, 1), (0.9f, 4.5f), (0.1f, 7)),
            Color.Hex("8CC8EC"),
            0,
            7,
            0.6f
        );
        // The pole starts at 6.7, a little below the tip at 7, so it is stuck in the ice. Only the
        // cloth sways.
        piece.Add(
            carver.Prism(5, 0.06f, 1.6f, cut: 0).Paint("4A3440")
                + carver.Slab(0.9f, 0.6f, 0.05f, 0).Move(0.5f, 0.95f, 0).Paint("FFC733").Sway(0.06f),
            0,
            6.7f,
            0.6f
        );
        (float X, float Y, float Z)[] places = [(0.2f, 4.1f, -0.55f), (-0.5f, 2, -0.95f)];
        string[] scarves = ["F27BA8", "2FA8A0"];
        // Bird i takes place i and scarf i, so the two arrays must stay equally long. The places
        // lie on the near side of the needle, whose axis is at z = 0.6.
        for (int i = 0; i < 2; i++)
            piece.Add(Fauna.Penguin(carver, scarves[i]).Scale(1.25f).Turn(180), places[i].X, places[i].Y, places[i].Z);
        // The rope runs from the tip past both birds and ends at (-0.6, 2, -1.5), which is the
        // point the slipped bird swings from. Move one and the other must follow.
        piece.Add(
            carver
                .Tube([new(0.1f, 6.6f, 0.1f), new(0.2f, 4.9f, -0.9f), new(-0.5f, 2.8f, -1.3f), new(-0.6f, 2, -1.5f)], _ => 0.035f, 3)
                .Paint("FFE2A0")
        );
        // The shape hangs down from its own origin, 2.2 of rope and then the bird, so the swing
        // turns it about the upper end of the rope.
        piece
            .Moving("Slipped", 2.6f)
            .Swing(
                "Bird",
                carver.Limb(default, new(0, -2.2f, 0), 0.035f, 0.035f, 3).Paint("FFE2A0")
                    + Fauna.Penguin(carver, "FFC733").Scale(1.3f).Turn(0, 0, 24).Move(0.2f, -3.2f, 0),
                new(-0.6f, 2, -1.5f),
                new(0, 20, 26)
            );
    }

    /// <summary>A hut on a rock, and the basket in which its hermit has his soup drawn up.</summary>
    public static void Hermitage(PieceMaker piece)
    {
        var carver = piece.Carver;
        Snow.Crag(piece, 0.4f, 0.2f, 0.5f, 4.4f);
        // Snow.On wraps just the walls and the roof. Gable, door, window, chimney and beam are
        // joined on afterwards and so get no snow from it.
        piece.Add(
            Snow.On(
                carver.Slab(2.5f, 2, 2.3f, 0.08f).Paint(carver.Tint("B8703A"))
                    + carver.Roof(3.4f, 1.7f, 3.1f, 0.26f).Move(0, 1.9f, 0).Paint("3F66B8"),
                carver,
                0.75f
            )
                + carver.Extrude(2.2f, 0, new(-1.25f, 1.9f), new(0, 3.2f), new(1.25f, 1.9f)).Paint("B8703A")
                + carver.Slab(0.75f, 1.35f, 0.1f, 0).Move(0.4f, 0, -1.17f).Paint("5A3A34")
                + carver.Slab(0.6f, 0.6f, 0.1f, 0).Move(-0.6f, 0.8f, -1.17f).Paint("FFC15A").Glow(0.85f)
                + carver.Slab(0.45f, 1.5f, 0.45f, 0.03f).Move(0.8f, 2.5f, 0.5f).Paint(carver.Tint("7C88A6"))
                + carver.Block(2.4f, 0.16f, 0.2f, 0).Move(-1.6f, 2.3f, -0.9f).Paint("5A3A34"),
            0.6f,
            0.1f,
            0.5f
        );
        // This is the mouth of the chimney in the piece's measure: x is 0.6 + 0.8, z is 0.5 + 0.5,
        // and the top at 0.1 + 2.5 + 1.5 = 4.1 lies just under the steam.
        Winterers.Steam(piece, new(1.4f, 4.2f, 1), 0.55f, 1.5f);
        // The rope is part of the basket and moves with it. Drawn up, its end is at -1 + 3.4 =
        // 2.4, the height of the beam, 0.1 + 2.3; both are at z = -0.4.
        var basket =
            carver.Limb(new(0, 0.6f, 0), new(0, 3.4f, 0), 0.03f, 0.03f, 3).Paint("FFE2A0")
            + carver.Revolve(8, (0.42f, 0), (0.6f, 0.6f)).Paint("C4935C")
            + carver.Ball(0.7f, 0.5f, 0.7f).Move(0, 0.3f, 0).Paint("FF8A3A");
        // Up in 2.4 seconds, a wait of one second at the top, and down by 6, which is the length
        // given to Moving. The last key repeats the first, so the loop has no jump.
        piece
            .Moving("Basket", 6)
            .Add(
                "Basket",
                basket,
                new(-1.9f, -1, -0.4f),
                null,
                new(0, new(0, -1.6f, 0), new(0, 0, 3)),
                new(2.4f, default, new(0, 0, -3)),
                new(3.4f, default, new(0, 0, 2)),
                new(6, new(0, -1.6f, 0), new(0, 0, 3))
            );
    }

    /// <summary>A bird that always wanted to fly has built itself wings.</summary>
    public static void Glider(PieceMaker piece)
    {
        var carver = piece.Carver;
        Vector3 nose = new(0, 1.6f, -1.6f),
            left = new(-2.7f, 1.35f, 0.9f),
            right = new(2.7f, 1.35f, 0.9f),
            back = new(0, 1.75f, 0.7f);
        // The triangle is listed in both windings, so the thin wing can be seen from above and
        // from below.
        Shape Half(Vector3 tip, string color) =>
            Shape
                .Of([
                    [nose, tip, back],
                    [back, tip, nose],
                ])
                .Paint(color)
                .Glow(0.4f);
        // The spar along the left wing and one strut are doubled by Twice for the other side; the
        // crossbar then joins the lower ends of the struts at x = -0.5 and 0.5.
        var glider =
            Half(left, "FFC733")
            + Half(right, "FF8A3A")
            + carver.Limb(nose, left, 0.05f, 0.04f, 4).Paint("F4F2FF").Twice()
            + carver.Limb(new(0, 1.65f, -0.2f), new(0.5f, 0.3f, -0.5f), 0.035f, 0.035f, 3).Paint("3A3444").Twice()
            + carver.Limb(new(-0.5f, 0.3f, -0.5f), new(0.5f, 0.3f, -0.5f), 0.04f, 0.04f, 4).Paint("3A3444")
            + Fauna.Penguin(carver, "2FA8A0").Scale(1.3f).Turn(0, -62).Move(0, 0.2f, 0.9f);
        // Height follows the sine and tilt the cosine: the glider leans most where it rises or
        // sinks fastest and is level in its motion at the top and bottom. The waves close after
        // one whole unit of t.
        piece
            .Moving("Glider", 6)
            // It comes in with its nose up: level wings would be no more than a line to the runner.
            .Add("Glider", glider.Scale(1.08f).Turn(0, 38), new(0, 3.4f, 0), t =>
                new(
                    t,
                    new(0.3f * MathF.Sin(t * MathF.Tau), 1.1f * MathF.Sin(t * MathF.Tau), 1.2f * MathF.Cos(t * MathF.Tau)),
                    new(8 * MathF.Cos(t * MathF.Tau), 0, -16 * MathF.Cos(t * MathF.Tau))
                )
            );
    }

    /// <summary>The Great Bear, as those see it who have been out in the cold for long.</summary>
    public static void StarBear(PieceMaker piece)
    {
        var carver = piece.Carver;
        Vector2[] stars =
        [
            new(-2.6f, 3.4f),
            new(-2, 4.4f),
            new(-1.1f, 4.7f),
            new(0.4f, 4.5f),
            new(1.9f, 4.2f),
            new(2.5f, 3),
            new(2.2f, 0.6f),
            new(1.3f, 0.5f),
            new(1.1f, 2),
            new(-0.5f, 2),
            new(-0.7f, 0.5f),
            new(-1.6f, 0.5f),
            new(-1.5f, 2.7f),
        ];
        var bear = Shape.Join(
            stars.Select(
                (star, i) =>
                {
                    // The remainder leads from the last star back to the first, so the outline
                    // closes. The order of the stars is thus the order of the lines.
                    var next = stars[(i + 1) % stars.Length];
                    // Stars 0, 3, 6, 9 and 12 are the big ones. A star is a thin spindle crossed
                    // with its copy turned by 90 degrees.
                    float size = i % 3 == 0 ? 0.34f : 0.24f;
                    var ray = carver.Revolve(4, (0.02f, -size), (size * 0.5f, 0), (0.02f, size));
                    return (ray + ray.Turn(0, 0, 90)).Move(star.X, star.Y, -0.05f).Paint("FFF6C8")
                        + carver.Limb(new(star.X, star.Y, 0), new(next.X, next.Y, 0), 0.045f, 0.045f, 3).Paint("7AC8FF");
                }
            )
        );
        piece.Moving("Bear", 5).Swing("Bear", bear.Glow(), new(0, 3.6f, 0), new(0, 12, 4));
        // The halo is added to the piece and not to the moving bear, so it stays still behind the
        // swing.
        piece.Halo(new(0, 6.4f, -0.6f), 2.6f, "7ABCFF");
    }
}
