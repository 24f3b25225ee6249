/*
 * Builds the human traces of the lagoon, such as boats, huts, a mill and ruins, and some sights
 * that span the road. A scene method takes the Carver from its piece, makes and paints solids, and
 * gives the still ones to the piece and the moving ones to a named mover whose number is the
 * length of its round in seconds. Local functions hold what a scene repeats, such as a tower or a
 * paint; Heron, PaperBoat, Frond and Pelican return shapes for the caller to place. In the scenes
 * beside the road the water is y = 0. Ribs, Awnings, FlyingFish and Pelicans use the frame of the
 * road instead, so what stands in the sea there is measured from Reef.Sea.
 */
namespace Content;

/// <summary>What people have built, moored, lost or forgotten on the water beside the causeway. The origin lies on the water.</summary>
static class SeaFolk
{
    /// <summary>The hand of a sunken colossus still holds its light over the sea.</summary>
    public static void Colossus(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color bronze = Color.Hex("4FA898"),
            bright = Color.Hex("A8E0C0");
        // Colours bronze by the way a face looks: 0.5 + 0.5 * normal.Y gives 0 for a face looking
        // down, 0.5 for an upright one and 1 for one looking up. Faces below 0.7 are darkened.
        // That height is measured in the frame of the part, because it is painted before the piece
        // puts it in place.
        Shape Cast(Shape part) =>
            part.Paint(
                (middle, normal, _) => carver.Tint(Color.Lerp(bronze, bright, 0.5f + 0.5f * normal.Y) * (middle.Y < 0.7f ? 0.7f : 1), 0.05f)
            );
        piece.AddInWater(
            Cast(carver.Tube([new(0.5f, -0.6f, 1), new(0.2f, 1.2f, 0.6f), new(0, 2.5f, 0.2f)], t => 1 - 0.2f * t, 8)),
            0,
            0,
            0,
            0
        );
        piece.Add(carver.Prism(9, 1.15f, 0.5f, 1.1f, 0.08f).Turn(0, -8, 5).Paint(Palette.Gold), 0.25f, 1.3f, 0.6f);
        // Palm and fingers share the axis x = 0, z = 0.2. A finger starts 1 away from it, bows out
        // to 1.85 and bends back to 1.25, so the turned copies form a cage. Four stand at -63,
        // -21, 21 and 63 degrees on the far side; the thumb at 205 closes the side of the runner.
        piece.Add(Cast(carver.Ball(2.9f, 1.1f, 2.8f, 1, 0.03f)), 0, 2.3f, 0.2f);
        // Five fingers around the light, the thumb apart.
        for (int i = 0; i < 5; i++)
            piece.Add(
                Cast(
                    carver
                        .Tube([new(0, 0, 1), new(0, 0.6f, 1.75f), new(0, 1.7f, 1.85f), new(0, 2.6f, 1.25f)], t => 0.4f - 0.14f * t, 6)
                        .Turn(i < 4 ? (i - 1.5f) * 42 : 205)
                ),
                0,
                2.75f,
                0.2f
            );
        piece.Halo(new(0, 4.4f, -0.6f), 2.2f, "FFC85A", reach: 4);
        Reef.Blossom(piece, 1.2f, 0.7f, 0, 0.6f);
        // The light floats on the axis of the fingers. Over t from 0 to 1 it makes one full sine,
        // 0.2 up at t = 0.25 and 0.2 down at 0.75, and one full turn, so the last pose equals the
        // first.
        piece
            .Moving("Light", 3)
            .Add(
                "Light",
                carver.Revolve(6, (0.3f, -1), (1, 0), (0.3f, 1.3f)).Paint(Color.Hex("FFB02E"), Color.Hex("FFF0A0")).Glow(0.85f),
                new(0, 4.4f, 0.2f),
                t => new(t, new(0, 0.2f * MathF.Sin(t * MathF.Tau), 0), new(0, t * 360, 0))
            );
    }

    /// <summary>Boats under bright umbrellas sell fruit and tea to each other.</summary>
    public static void Market(PieceMaker piece)
    {
        var carver = piece.Carver;
        var market = piece.Moving("Market", 3.8f);
        ReadOnlySpan<(float X, float Z, float Turn, string Hull, string Silk, string Coat, string Fruit)> boats =
        [
            (-1.5f, -2.2f, 62, "2E6FA8", "FFC733", "7A4AA0", "F08A24"),
            (1.4f, 0.3f, -70, "FF8A4E", "22A7A8", "2E6FA8", "9CC22C"),
            (-1.2f, 2.9f, 80, "5A8F2E", "F27BA8", "FFB23A", "FFD02E"),
        ];
        for (int i = 0; i < boats.Length; i++)
        {
            var (x, z, turn, hull, silk, coat, fruit) = boats[i];
            // The seller is turned by -turn and the finished boat by turn, so the two cancel and
            // the seller faces the runner whatever way the boat lies: -62 + 62 = 0. The silk has
            // ten sectors in two colours by turns; the + 1 makes the angle positive before %, as a
            // negative rest would upset the pattern.
            var boat =
                LagoonSides.Hull(Color.Hex(hull), Color.Hex("FFF0CC")).Scale(1.3f, 1.2f, 1.35f)
                + Folk.Person(carver, coat, "F2D08A", 0.5f).Scale(1.25f).Turn(-turn).Move(0, 0.5f, -1.2f)
                + carver.Prism(4, 0.05f, 2.7f, cut: 0).Move(0, 0.5f, 0.3f).Paint(Palette.Wood)
                + carver
                    .Revolve(10, (1.6f, 0), (0.9f, 0.45f), (0.04f, 0.75f))
                    .Paint(
                        (middle, _, _) =>
                            (int)MathF.Floor((MathF.Atan2(middle.X, middle.Z) / MathF.Tau + 1) * 10) % 2 == 0
                                ? Color.Hex(silk)
                                : Color.Hex("FFF0CC")
                    )
                    .Move(0, 3, 0.3f);
            // Whole-number division lays out the fruit: k % 3 picks one of three columns, k / 3
            // the row at z = 0.2, 0.56 or 0.92, and k / 6 is 1 for the last piece alone and lifts
            // it by 0.3. Written with floats, these steps would become a slope.
            for (int k = 0; k < 7; k++)
                boat += carver
                    .Ball(0.44f, 0.42f, 0.44f, 0, 0.04f)
                    .Paint(carver.Tint(fruit))
                    .Move((k % 3 - 1) * 0.34f, 0.55f + k / 6 * 0.3f, 0.2f + k / 3 * 0.36f);
            piece.Foam(Waters.Ring(carver, 1.5f).Move(x, 0, z));
            // The boat turns around its own middle before the mover places it. Its foam ring gets
            // the same x and z but goes to the piece, so it keeps still while the boat rocks.
            market.Afloat("Boat" + i, boat.Turn(turn), new(x, 0, z), 0.08f, 4, i * 0.3f);
        }
    }

    /// <summary>A bottle as long as a boat, with a letter that nobody has been tall enough to take out.</summary>
    public static void Bottle(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color glass = Color.Hex("4FC08A"),
            light = Color.Hex("C8F4D0");
        // The outline runs from the bottom at -3.2 to the lip at 3.35 around an upright axis.
        // Paint works on that standing bottle, so normal.X and middle.Y mean its own side and
        // height, not those after the tilt. Max keeps the mix from falling below 0: a face towards
        // -x at height 0 would give 0.3 - 0.7 = -0.4. The letter starts at 2.85 and is 1.25 long,
        // so it sticks 0.75 out of the neck.
        var bottle =
            carver
                .Revolve(
                    10,
                    (0.9f, -3.2f),
                    (1.45f, -2.9f),
                    (1.5f, 0.6f),
                    (1.2f, 1.3f),
                    (0.5f, 1.9f),
                    (0.45f, 3),
                    (0.62f, 3.05f),
                    (0.62f, 3.35f)
                )
                .Paint(
                    (middle, normal, _) =>
                        carver.Tint(Color.Lerp(glass, light, MathF.Max(0, 0.3f + 0.7f * normal.X + 0.1f * middle.Y)), 0.05f)
                )
            // The letter looks out of the neck: on the outside it would be the label of a wine.
            + carver.Prism(8, 0.42f, 1.25f).Move(0, 2.85f, 0).Paint("FFF6DC").Glow(0.15f)
            + carver.Prism(8, 0.48f, 0.22f).Move(0, 3.6f, 0).Paint("FF8A3A");
        var gull =
            carver.Ball(0.6f, 0.55f, 1, 0, 0.03f).Paint("FFFFFF")
            + carver.Ball(0.42f, 0.42f, 0.42f, 0, 0.03f).Move(0, 0.45f, -0.4f).Paint("FFFFFF")
            + carver.Revolve(4, (0.08f, 0), (0.01f, 0.3f)).Turn(0, -90).Move(0, 0.64f, -0.55f).Paint("FF9A2A")
            + carver.Ball(0.2f, 0.4f, 0.9f, 0, 0.03f).Move(0.28f, 0.1f, 0.1f).Twice().Paint("8CA0B4");
        piece.Foam(Waters.Ring(carver, 2.4f));
        // Tilted by 58 degrees and lifted by 0.85, the bottom of the bottle comes to about 0.85
        // below the water and the mouth to about 2.6 above it. The gull is added after the tilt,
        // so it sits upright, and it rides along because it is part of the same shape.
        piece
            .Moving("Bottle", 4.2f)
            .Afloat("Bottle", bottle.Turn(0, 0, -58).Move(0, 0.85f, 0) + gull.Scale(1.2f).Move(-0.9f, 2.5f, 0), new(-0.2f, 0, 0), 0.2f, 6);
    }

    /// <summary>A fisherman's hut on stilts, and the heron that gets its share.</summary>
    public static void StiltHut(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The stilts lean inwards, from 1.9 at the foot to 1.5 below the deck. The foam uses the
        // foot, so both 1.9 and the z formula must stay equal in the two calls.
        foreach (int side in (int[])[-1, 1])
            for (int i = 0; i < 2; i++)
            {
                piece.Add(
                    carver.Limb(new(side * 1.9f, -0.5f, i * 3 - 1.5f), new(side * 1.5f, 2, i * 3 - 1.5f), 0.13f, 0.12f, 5).Paint("7A5A44")
                );
                piece.Foam(Waters.Ring(carver, 0.5f).Move(side * 1.9f, 0, i * 3 - 1.5f));
            }
        // Planks 0.78 wide are laid 0.82 apart, which leaves a slit of 0.04 between them. Their
        // top is 2 + 0.18 = 2.18, the height on which the heron stands.
        for (int i = 0; i < 6; i++)
            piece.Add(carver.Slab(4.4f, 0.18f, 0.78f, 0.03f).Paint(carver.Tint("C79A63", 0.08f)), 0, 2, (i - 2.5f) * 0.82f);
        piece.Add(carver.Slab(2.7f, 1.9f, 2.5f, 0.05f).Paint(carver.Tint("F2C878")), 0.3f, 2.15f, 0.7f);
        piece.Add(
            carver.Block(0.8f, 1.35f, 0.1f, 0).Paint("6A4630")
                + carver.Block(0.5f, 0.5f, 0.12f, 0).Move(1, 0.7f, 0).Paint("9CF6E0").Glow(0.5f),
            0,
            2.2f,
            -0.58f
        );
        // The roof is a pyramid made by a revolve with four sides; the turn of 45 brings its flat
        // sides in line with the walls. It starts at 3.95, which is 0.1 below the top of the walls
        // at 2.15 + 1.9 = 4.05, so no slit stays open.
        piece.Add(
            carver.Revolve(4, (2.8f, 0), (2, 0.7f), (0.5f, 2)).Turn(45).Paint(Color.Hex("A8743A"), Color.Hex("E8C468")),
            0.3f,
            3.95f,
            0.7f
        );
        // The rungs climb 0.42 and go back 0.08 at a time, nearly the slope of the rails, which go
        // back 0.5 over 2.7. Change the lean of the rails and the rungs will leave them.
        piece.Add(
            (
                carver.Limb(new(0.35f, -0.4f, 0), new(0.35f, 2.3f, 0.5f), 0.06f, 0.06f, 4).Twice()
                + Shape.Join(
                    Enumerable.Range(0, 5).Select(i => carver.Block(0.75f, 0.08f, 0.08f, 0).Move(0, 0.1f + i * 0.42f, 0.1f + i * 0.08f))
                )
            ).Paint("8A6240"),
            1,
            0,
            -2.9f
        );
        string[] fishes = ["5AA8C8", "FF9A4E", "8FC85A"];
        // A fish is modelled from -1 up to 0, so its origin is the end by which it hangs. At 3.1
        // that end is just below the line at 3.2, and the places z = -1.9, -1.25 and -0.6 lie
        // within the line's span from -2.2 to 0.
        for (int i = 0; i < 3; i++)
            piece.Add(
                carver.Revolve(5, (0.02f, -1), (0.2f, -0.55f), (0.06f, -0.1f), (0.2f, 0)).Scale(1, 1, 0.4f).Paint(fishes[i]).Sway(0.04f),
                -1.9f,
                3.1f,
                -1.9f + i * 0.65f
            );
        piece.Add(carver.Limb(new(-1.9f, 3.2f, -2.2f), new(-1.9f, 3.2f, 0), 0.04f, 0.04f, 3).Paint("6A4630"));
        piece.Add(carver.Prism(5, 0.08f, 1.2f, cut: 0).Paint("6A4630"), -1.9f, 2.1f, -2.2f);
        piece.Moving("Heron", 4.4f).Swing("Heron", Heron(carver).Scale(1.35f), new(-0.6f, 2.18f, -1.8f), new(5, 28, 0));
    }

    /// <summary>
    /// The feet are at the origin, so a swing pivots where the bird touches the deck. The beak,
    /// tipped by -95, falls 5 degrees below level; the crest, tipped by 70, points backwards and
    /// slightly up.
    /// </summary>
    static Shape Heron(Carver carver) =>
        carver.Limb(new(0, 0.85f, 0.35f), new(0, 1.15f, -0.3f), 0.2f, 0.26f, 6).Paint("6A8AB8")
        + carver
            .Tube([new(0, 1.15f, -0.35f), new(0, 1.5f, -0.65f), new(0, 1.95f, -0.4f), new(0, 2.15f, -0.55f)], t => 0.11f - 0.03f * t, 5)
            .Paint("F4F8FC")
        + carver.Ball(0.26f, 0.26f, 0.36f, 0, 0.03f).Centre().Move(0, 2.2f, -0.62f).Paint("F4F8FC")
        + carver.Prism(4, 0.06f, 0.6f, 0.01f, 0).Turn(0, -95).Move(0, 2.18f, -0.72f).Paint("FFB02E")
        + carver.Revolve(4, (0.06f, 0), (0.01f, 0.5f)).Turn(0, 70).Move(0, 2.3f, -0.55f).Paint("24344E")
        + carver.Prism(4, 0.035f, 0.95f, cut: 0).Move(0.1f, 0, 0).Twice().Paint("E8A02E");

    /// <summary>A small lighthouse turns its light even by day.</summary>
    public static void Lighthouse(PieceMaker piece)
    {
        var carver = piece.Carver;
        Reef.Rock(piece, 0, 1.3f, 0.3f, 4.4f, sea: 0);
        Reef.Rock(piece, -1.9f, 0.6f, -1.6f, 2.2f, grows: false, sea: 0);
        for (int i = 0; i < 5; i++)
        {
            // The upper radius of a storey, low - 0.13, is the lower radius of the next, so the
            // wall runs on without a step: 1.35 to 1.22, then 1.22 to 1.09. The 0.13 stands in
            // both lines and must be changed in both. With a height of 1.25 each, the tower ends
            // at 1.1 + 5 * 1.25 = 7.35, just inside the gallery at 7.3.
            float low = 1.35f - i * 0.13f;
            piece.Add(
                carver.Prism(9, low, 1.25f, low - 0.13f, 0).Paint(carver.Tint(i % 2 == 0 ? "FFF6E4" : "2E7FC0", 0.03f)),
                0,
                1.1f + i * 1.25f,
                0.3f
            );
        }
        piece.Add(carver.Slab(0.7f, 1.1f, 0.3f, 0.04f).Paint("8A5230"), 0, 1.2f, -1);
        piece.Add(carver.Prism(9, 1.2f, 0.25f).Paint("24507A"), 0, 7.3f, 0.3f);
        piece.Add(carver.Prism(7, 0.55f, 1.1f, cut: 0).Paint("FFE27A").Glow(0.9f), 0, 7.5f, 0.3f);
        piece.Add(carver.Revolve(9, (1.05f, 0), (0.7f, 0.5f), (0.05f, 1)).Paint("FFB02E"), 0, 8.55f, 0.3f);
        piece.Halo(new(0, 8.1f, -0.5f), 1.6f, "FFE08A", reach: 4);
        // The cone is modelled upright, starting 0.6 away from the axis so that it begins outside
        // the lamp. It is flattened in z first; once tipped forward by 90 degrees, that flat side
        // is its height.
        var beam = carver.Revolve(6, (0.16f, 0.6f), (0.75f, 3.6f)).Scale(1, 1, 0.5f).Turn(0, -90).Paint("FFF2B8").Glow(0.85f);
        // Beam and opposite beam turn about the middle of the lamp. The keys go round in quarter
        // turns because 0 and 360 are the same pose: the steps between them fix the direction and
        // the pace, 90 degrees a second.
        piece
            .Moving("Light", 4)
            .Add(
                "Beam",
                beam + beam.Turn(180),
                new(0, 8, 0.3f),
                null,
                new(0),
                new(1, default, new(0, 90, 0)),
                new(2, default, new(0, 180, 0)),
                new(3, default, new(0, 270, 0)),
                new(4, default, new(0, 360, 0))
            );
        piece.Add(Folk.Person(carver, "FFB23A", "2E6FA8", 0).Scale(1.15f), 1.5f, 1.25f, -0.9f, 20);
    }

    /// <summary>Somebody has sent a whole fleet of paper boats to sea.</summary>
    public static void PaperBoats(PieceMaker piece)
    {
        var carver = piece.Carver;
        string[] papers = ["FFF4DC", "FFD85A", "8FE0D8", "FFB0CC", "C8B0F4"];
        var fleet = piece.Moving("Fleet", 3.4f);
        // The squads share the fleet between them: the first takes the boats 0, 2, 4, 6 and the
        // second 1, 3, 5, 7. Neighbours along z thus belong to different squads and do not bob
        // alike, though the mover has just two parts to carry.
        for (int squad = 0; squad < 2; squad++)
        {
            var boats = new List<Shape>();
            for (int i = squad; i < 8; i += 2)
            {
                // x is drawn once and kept, because boat and foam both need it; a second call to
                // Between would give another number. The base runs through -1.9, 0 and 1.9 in
                // turn, while z goes from -3.5 to 3.5. Boat 4 is the large one, at a fixed scale
                // of 1.9.
                float x = (i % 3 - 1) * 1.9f + carver.Between(-0.3f, 0.3f),
                    z = -3.5f + i;
                boats.Add(
                    PaperBoat(papers[i % papers.Length])
                        .Scale(i == 4 ? 1.9f : carver.Between(1, 1.35f))
                        .Turn(carver.Between(55f, 110))
                        .Move(x, 0, z)
                );
                piece.Foam(Waters.Ring(carver, 0.9f).Move(x, 0, z));
            }
            fleet.Afloat("Squad" + squad, Shape.Join(boats).Glow(0.4f), default, 0.13f, 2.5f, squad * 0.5f);
        }
    }

    /// <summary>
    /// Folds one boat around the origin, with the bow towards -z and the bottom at -0.2, below the
    /// waterline. Its points describe the half with x at or above 0, and Twice adds the other half.
    /// </summary>
    static Shape PaperBoat(string paper)
    {
        Vector3 bow = new(0, 0.95f, -1.5f),
            stern = new(0, 0.95f, 1.5f),
            keel = new(0, -0.2f, -0.8f),
            end = new(0, -0.2f, 0.8f),
            side = new(0.6f, 0.45f, 0),
            peak = new(0, 1.55f, 0),
            fore = new(0, 0.4f, -0.75f),
            aft = new(0, 0.4f, 0.75f),
            fold = new(0.16f, 0.4f, 0);
        // Three faces make the side of the hull and two the sail. The fold stands 0.16 away from
        // the middle, which gives the sail some thickness at its foot, while peak, fore and aft
        // lie on the middle plane where the halves meet.
        Vector3[][] half =
        [
            [bow, side, keel],
            [keel, side, end],
            [end, side, stern],
            [fore, peak, fold],
            [fold, peak, aft],
        ];
        // A face is listed a second time with its corners in reverse order, so that the thin paper
        // has a side towards the inside too. Without these copies the boat would have faces in one
        // direction only.
        var shape = Shape.Of(half.Concat(half.Select(face => face.Reverse().ToArray())));
        var color = Color.Hex(paper);
        // The front half keeps the full colour and the rear is darkened to 0.86. The normal shifts
        // the border a little, so that a face close to the middle is judged by the way it looks.
        return shape.Twice().Paint((middle, normal, _) => color * (middle.Z + normal.Z * 0.2f < 0 ? 1 : 0.86f));
    }

    /// <summary>A mill pumps the sea into white heaps of salt.</summary>
    public static void SaltMill(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The ground is 0.9 high from -0.5, so its top is at 0.4. Mill and heaps start at 0.35 and
        // 0.38, slightly inside it; the worker stands exactly on it.
        piece.AddInWater(carver.Slab(6.4f, 0.9f, 6, 0.1f).Paint(carver.Tint("D8B88A")), 0, 0, -0.5f, 0.4f);
        // The heaps zigzag in two columns: i % 2 * 1.1 gives x = -2.2 or -1.1 by turns, while z
        // advances by 1.25.
        for (int i = 0; i < 4; i++)
            piece.Add(
                carver
                    .Revolve(7, (0.85f, 0), (0.5f, 0.55f), (0.04f, 1.05f))
                    .Scale(carver.Between(0.85f, 1.2f))
                    .Paint(Color.Hex("D8E4F4"), Color.Hex("FFFFFF")),
                -2.2f + i % 2 * 1.1f,
                0.38f,
                -1.9f + i * 1.25f
            );
        piece.Add(
            carver.Revolve(8, (1.35f, 0), (1, 3.6f)).Paint(carver.Tint(Reef.White, 0.03f))
                + carver.Revolve(8, (1.25f, 3.55f), (0.8f, 4.2f), (0.06f, 4.9f)).Paint("E8863A")
                + carver.Slab(0.7f, 1.3f, 0.3f, 0.03f).Move(0, 0, -1.3f).Paint("2E6FA8")
                + carver.Block(0.4f, 0.5f, 0.2f, 0).Move(0, 2.2f, -1.15f).Paint("FFC86A").Glow(0.5f),
            1,
            0.35f,
            0.7f
        );
        // A sail is a pole with one triangle of cloth, given in both corner orders so that it has
        // a front and a back. Six sails at 60 degrees fill the circle, and as six is even, the two
        // colours alternate without two equal neighbours where the circle closes.
        var sails = Shape.Join(
            Enumerable
                .Range(0, 6)
                .Select(i =>
                    (
                        carver.Limb(default, new(0, 2.5f, 0), 0.06f, 0.04f, 4).Paint("8A5C38")
                        + Shape
                            .Of([
                                [new(0, 0.6f, 0), new(0, 2.45f, 0), new(1.05f, 1.9f, 0.1f)],
                                [new(1.05f, 1.9f, 0.1f), new(0, 2.45f, 0), new(0, 0.6f, 0)],
                            ])
                            .Paint(i % 2 == 0 ? "FFC733" : "22A7A8")
                            .Glow(0.3f)
                    ).Turn(0, 0, i * 60)
                )
        );
        // The hub at z = -0.85 lies in front of the tower, whose foot reaches forward to 0.7 -
        // 1.35 = -0.65, so the sails pass it freely. They turn about z by one whole turn per
        // round, which brings them back to where they began.
        piece
            .Moving("Sails", 5)
            .Spin("Sails", sails + carver.Ball(0.5f, 0.5f, 0.5f, 0, 0).Centre().Paint(Palette.Gold), new(1, 4, -0.85f), new(0, 0, -360));
        piece.Add(
            (Folk.Person(carver, "2E6FA8", "F2D08A", 0.5f) + Folk.Arm(carver, new(0.3f, 0.5f, -0.5f), "2E6FA8")).Scale(1.2f),
            -0.4f,
            0.4f,
            -2,
            30
        );
    }

    /// <summary>A castle of sand that became larger than its builders.</summary>
    public static void SandCastle(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color low = Color.Hex("D8A860"),
            high = Color.Hex("FFE4AE");
        piece.AddInWater(carver.Ball(8, 1.3f, 9, 0, 0.07f).Centre().Paint(Reef.Sand), 0, 0, -0.1f, 0);
        // Builds one tower with roof, pole and flag on the sand at 0.4. The measures hang
        // together: battlements, roof and pole are placed from size and height, so a tower can be
        // resized by its arguments alone. For size 1 and height 3 the pole starts at 0.4 + 3 + 1.5
        // = 4.9.
        void Tower(float x, float z, float size, float height, string flag)
        {
            piece.Add(
                carver
                    .Revolve(8, (size * 1.12f, 0), (size, height), (size * 1.2f, height + 0.1f), (size * 1.2f, height + 0.45f))
                    .Paint(low, high)
                    + carver.Revolve(8, (size * 0.95f, height + 0.4f), (0.05f, height + 0.5f + size * 1.5f)).Paint(low, high)
                    + carver.Prism(4, 0.04f, 1, cut: 0).Move(0, height + size * 1.5f, 0).Paint("8A5C38"),
                x,
                0.4f,
                z
            );
            // The flag is modelled from the foot of the pole and fixed to it between 0.45 and
            // 0.95. Its height below must repeat the formula of the pole, or the two come apart.
            Vector3 a = new(0, 0.95f, 0),
                b = new(0, 0.45f, 0),
                tip = new(0.85f, 0.7f, 0);
            // The flag is added apart from the tower so that the wind touches the cloth alone.
            // Sway asks for the strength at a point, and the exact comparison with tip works
            // because nothing has moved the points yet; a Scale or Turn placed before Sway would
            // leave no point equal to tip. The two corner orders give the cloth two sides.
            piece.Add(
                Shape
                    .Of([
                        [a, b, tip],
                        [tip, b, a],
                    ])
                    .Paint(flag)
                    .Sway(p => p == tip ? 0.12f : 0),
                x,
                0.4f + height + size * 1.5f,
                z
            );
        }
        Tower(-1.7f, -0.7f, 0.75f, 1.5f, "22A7A8");
        Tower(1.7f, -0.7f, 0.75f, 1.7f, "F27BA8");
        Tower(0, 1.1f, 1, 3, "FFB02E");
        // The wall is 3 long, so it ends at x = -1.5 and 1.5, inside the side towers, which hide
        // its ends. The gate is a prism laid along z that stands 0.07 out of the front of the
        // wall.
        piece.Add(
            carver.Slab(3, 1.5f, 0.7f, 0.06f).Paint(low, high)
                + carver.Prism(8, 0.45f, 0.8f, cut: 0).Turn(0, 90).Move(0, 0.5f, -0.42f).Paint("8A5C30"),
            0,
            0.4f,
            -0.7f
        );
        piece.Add(
            (Folk.Person(carver, "2FA8A0", "FFC733", 0.45f) + Folk.Arm(carver, new(0.1f, 1.2f, -0.3f), "2FA8A0")).Scale(0.95f),
            -2.4f,
            0.35f,
            -2.4f,
            10
        );
        piece.Add(
            carver.Revolve(8, (0.42f, 0), (0.6f, 0.9f)).Paint("2E7FC0")
                + carver.Limb(new(1, -0.2f, 0.1f), new(1.3f, 1.9f, 0.2f), 0.07f, 0.07f, 5).Paint("C8955A")
                + carver.Slab(0.6f, 0.75f, 0.1f, 0.02f).Turn(0, 0, -8).Move(0.95f, -0.3f, 0.1f).Paint("FFB02E"),
            1.5f,
            0.45f,
            -2.6f
        );
    }

    /// <summary>Between two palms a sailor sleeps through everything.</summary>
    public static void Hammock(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.AddInWater(carver.Ball(8.2f, 1.3f, 5.5f, 0, 0.07f).Centre().Paint(Reef.Sand), 0, 0, -0.1f, 0);
        foreach (int side in (int[])[-1, 1])
        {
            piece.Add(
                carver
                    .Tube([new(side * 2.3f, 0.2f, 0.3f), new(side * 2.5f, 2, 0.3f), new(side * 3, 4.4f, 0.4f)], t => 0.28f - 0.1f * t, 6)
                    .Paint("A87C4E")
            );
            // Seven fronds at 51 degrees come to 357, nearly a full circle. The extra side * 10
            // turns the two palms differently, so they do not look like copies. The crown is put
            // just below the end of the trunk at (side * 3, 4.4, 0.4).
            piece.Add(
                Shape.Join(Enumerable.Range(0, 7).Select(i => Frond(carver).Scale(0.78f, 1, 1).Turn(i * 51 + side * 10))).Sway(0.05f),
                side * 3,
                4.35f,
                0.4f
            );
        }
        // Gives a point of the net, with t from 0 to 1 along it. The height is 0 at both ends and
        // -1.5 in the middle; the width is multiplied by a sine, so it is full at t = 0.5 and
        // shrinks to a point at the ends. At t = 0.25 the point lies at x = -1.15 and y = -1.125.
        Vector3 Net(float t, float z) =>
            new(4.6f * t - 2.3f, -1.5f + 1.5f * MathF.Pow(MathF.Abs(2 * t - 1), 2), z * MathF.Sin(t * MathF.PI));
        string[] cloth = ["FFC733", "22A7A8"];
        var hammock = Shape.Join(
            Enumerable
                .Range(0, 8)
                .Select(i =>
                {
                    // Neighbouring strips call Net with the same t at their common border, so the
                    // cloth has no slits. The first and last strips come out as triangles, because
                    // the width is 0 at the ends. The reversed copy is the other side of the
                    // cloth.
                    Vector3[] face = [Net(i / 8f, -0.6f), Net((i + 1) / 8f, -0.6f), Net((i + 1) / 8f, 0.6f), Net(i / 8f, 0.6f)];
                    return Shape.Of([face, [.. face.Reverse()]]).Paint(cloth[i % 2]);
                })
        );
        // The sailor is added to the net before the mover gets it, and his heights follow its sag,
        // so he swings with it and stays lying in it.
        hammock +=
            carver.Limb(new(-0.8f, -1, 0), new(0.5f, -1.15f, 0), 0.36f, 0.3f, 7).Paint("2E6FA8")
            + carver.Limb(new(0.6f, -1.1f, -0.15f), new(1.7f, -0.7f, -0.15f), 0.17f, 0.14f, 5).Paint("8A5C38")
            + carver.Ball(0.62f, 0.62f, 0.62f, 0, 0.03f).Centre().Move(-1.35f, -0.65f, 0).Paint("E8B088")
            + carver.Revolve(9, (0.75f, 0), (0.35f, 0.1f), (0.3f, 0.4f)).Turn(0, 0, -50).Move(-1.35f, -0.45f, -0.05f).Paint("F2D08A")
            + carver.Limb(new(-0.3f, -1, -0.35f), new(-0.2f, -1.9f, -0.7f), 0.1f, 0.08f, 5).Paint("2E6FA8");
        // The origin of the hammock is level with its two ends, which lie on the x axis. The swing
        // of 17 degrees goes about that axis, so the ends keep still while the belly moves.
        piece.Moving("Hammock", 3.4f).Swing("Hammock", hammock, new(0, 2.5f, 0.3f), new(17, 0, 0));
        piece.Add(Reef.Shell(carver, 0.7f, "FF9A7A"), 1.4f, 0.45f, -1.6f, 20);
    }

    /// <summary>
    /// Chance is asked once per call, so a frond has one of the two greens throughout and a palm
    /// gets a mixture.
    /// </summary>
    static Shape Frond(Carver carver) =>
        carver
            .Extrude(0.05f, 0.01f, new(0, -0.2f), new(0.9f, 0.05f), new(1.9f, -0.8f), new(0.95f, 0.35f), new(0, 0.2f))
            .Paint(carver.Tint(carver.Chance(0.5f) ? "3E9A3C" : "8FCB44"));

    /// <summary>A giant of stone has fallen asleep in the water; his dreams make bubbles.</summary>
    public static void SleepingFace(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color stone = Color.Hex("B8B4A8"),
            moss = Color.Hex("6FB04A");
        // Faces that look well upwards become moss, and this test comes first, so that a low ledge
        // is green too. Other faces below 0.4 are darkened as if wet. The height is that of the
        // part before it is placed.
        Shape Hewn(Shape part) =>
            part.Paint(
                (middle, normal, _) =>
                    carver.Tint(
                        normal.Y > 0.7f ? moss
                            : middle.Y < 0.4f ? stone * 0.7f
                            : stone,
                        0.05f
                    )
            );
        // The head is 6 high and starts at -2, so it rises 4 out of the water. Its front lies at
        // 0.9 - 2.3 = -1.4, and nose, brow and eyes are set around that z.
        piece.AddInWater(Hewn(carver.Ball(5.4f, 6, 4.6f, 1, 0.04f)), 0, 0, -2, 0.9f);
        piece.Add(Hewn(carver.Block(0.9f, 1.9f, 1, 0.18f).Turn(0, -8)), 0, 0.6f, -1.6f);
        piece.Add(Hewn(carver.Block(3.6f, 0.6f, 0.9f, 0.15f)), 0, 2.5f, -1.2f);
        // A lid is a bulge with a dark line across it that sags in the middle, from 0.1 to -0.08,
        // which makes the eye look shut. The line is put further forward than the lid, at -1.5
        // against -1.15, to stay visible.
        foreach (int side in (int[])[-1, 1])
        {
            piece.Add(carver.Ball(1.15f, 0.75f, 0.7f, 0, 0.03f).Paint(stone * 1.08f), side * 1.05f, 1.6f, -1.15f);
            piece.Add(
                carver.Tube([new(-0.5f, 0.1f, 0), new(0, -0.08f, -0.1f), new(0.5f, 0.1f, 0)], _ => 0.07f, 4).Paint("4A4A52"),
                side * 1.05f,
                1.8f,
                -1.5f
            );
            piece.Add(Hewn(carver.Block(0.6f, 1.9f, 1, 0.15f)), side * 2.75f, 0.7f, 0.6f);
        }
        piece.Add(carver.Prism(9, 2.1f, 0.6f, 1.9f, 0.1f).Paint(Palette.Gold), 0, 3.35f, 0.9f);
        Reef.Palm(piece, 0.4f, 3.7f, 1, 0.42f);
        Reef.Blossom(piece, -1.2f, 3.7f, 0.1f, 0.6f);
        piece.Foam(Waters.Ring(carver, 0.9f).Move(0, 0, -2.4f));
        // The bubble is 1 across, so at -0.9 it lies wholly under the water. It comes up within
        // half a second, drifts up to 4.2 by 2.7, drops below the surface in a tenth of a second,
        // and slides back to its start unseen. The last key equals the first, so the next bubble
        // follows without a jump.
        piece
            .Moving("Dream", 3)
            .Add(
                "Bubble",
                carver.Ball(1, 1, 1, 1, 0).Centre().Paint(Color.Hex("7FE0E8"), Color.Hex("FFFFFF")).Glow(0.5f)
                    + carver.Ball(0.5f, 0.5f, 0.5f, 0, 0).Centre().Move(0.7f, -0.5f, 0).Paint("D0FAFF").Glow(0.5f),
                new(0.2f, 0, -2.5f),
                null,
                new(0, new(0, -0.9f, 0)),
                new(0.5f, new(0, 0.5f, 0)),
                new(2.7f, new(0.9f, 4.2f, 0)),
                new(2.8f, new(0.9f, -0.9f, 0)),
                new(3, new(0, -0.9f, 0))
            );
    }

    // On both sides of the causeway. The frame is that of a plain piece.

    /// <summary>The road leads through the ribs of a whale that was larger than any now.</summary>
    public static void Ribs(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color low = Color.Hex("D8C8A0"),
            high = Color.Hex("FFFAEA");
        for (int i = 0; i < 4; i++)
        {
            // The second rib is the largest, and the others shrink with their distance from it:
            // the widths are 4.15, 4.4, 4.15, 3.9 and the heights 6.65, 7, 6.65, 6.3. They stand
            // 2.8 apart along the road.
            float z = 1.8f + i * 2.8f,
                wide = 4.4f - 0.25f * MathF.Abs(i - 1),
                high_ = 7 - 0.35f * MathF.Abs(i - 1);
            // Half a rib rises from 0.5 below the sea, bows outwards beside the road and ends over
            // its middle, growing from 0.22 to 0.36 thick. Both halves end at the same point, (0,
            // high_, z).
            foreach (int side in (int[])[-1, 1])
                piece.Add(
                    carver
                        .Tube(
                            [
                                new(side * 3.7f, Reef.Sea - 0.5f, z),
                                new(side * wide, 1.5f, z),
                                new(side * wide * 0.9f, 4.4f, z),
                                new(side * 2.2f, high_ - 0.5f, z),
                                new(0, high_, z),
                            ],
                            t => 0.22f + 0.14f * t,
                            6
                        )
                        .Paint(low, high)
                );
            // The vertebra covers the place where the two halves meet; it starts 0.3 below that
            // point and is 0.8 high.
            piece.Add(carver.Block(0.9f, 0.8f, 1.7f, 0.15f).Paint(carver.Tint(high, 0.03f)), 0, high_ - 0.3f, z);
        }
        // The blossoms sit on the second and third ribs, at z = 1.8 + 2.8 = 4.6 and 7.4. If the
        // spacing of the ribs changes, these numbers must follow.
        Reef.Blossom(piece, 3.6f, 5, 4.6f, 0.9f);
        Reef.Blossom(piece, -4.1f, 3.3f, 7.4f, 0.8f);
    }

    /// <summary>Old sails are stretched across the road, for shade.</summary>
    public static void Awnings(PieceMaker piece)
    {
        var carver = piece.Carver;
        string[] silks = ["FFC733", "22A7A8", "FFF0CC", "F0883E"];
        // The shade covers the stretch from the first pair of posts to the last, 1.5 to 1.5 + 3 *
        // 3 = 10.5, and has to be changed together with the loop.
        piece.Shade(1.5f, 10.5f);
        for (int i = 0; i < 4; i++)
        {
            float z = 1.5f + i * 3;
            foreach (int side in (int[])[-1, 1])
                piece.Add(
                    carver.Prism(6, 0.16f, 11, 0.1f).Paint(carver.Tint("9A6A44"))
                        + carver.Ball(0.4f, 0.4f, 0.4f, 0, 0).Move(0, 10.9f, 0).Paint(Palette.Gold),
                    side * 3.6f,
                    -3,
                    z
                );
            // Four pairs of posts hold three cloths, so the last round stops once its posts are
            // up.
            if (i == 3)
                break;
            // This is -1, 1, -1 for the three cloths and mirrors x in On, so the higher edge
            // changes sides from one cloth to the next.
            int high = i % 2 * 2 - 1;
            for (int k = 0; k < 5; k++)
            {
                // Gives a point of the cloth: t runs across the road from post to post, depth
                // along it. The edge at t = 1 is 0.5 higher, the middle sags by 0.4, and the cloth
                // climbs 0.75 per unit of depth. The lowest corner used is at t = 0.4 and depth 0,
                // where 5 + 0.2 - 0.38 gives 4.82 over the road; a deeper sag lowers that
                // clearance.
                Vector3 On(float t, float depth) =>
                    new(3.6f * (2 * t - 1) * high, 5 + depth * 0.75f + 0.5f * t - 0.4f * MathF.Sin(t * MathF.PI), z + 0.1f + depth);
                Vector3[] face = [On(k / 5f, 0), On((k + 1) / 5f, 0), On((k + 1) / 5f, 2.7f), On(k / 5f, 2.7f)];
                // The strips of a cloth alternate between two silks that lie two places apart in
                // the list: 0 and 2 for the first cloth, 1 and 3 for the second. The outer strips,
                // next to the posts, move less than the inner ones.
                piece.Add(
                    Shape
                        .Of([face, [.. face.Reverse()]])
                        .Paint(carver.Tint(silks[(i + k % 2 * 2) % 4], 0.03f))
                        .Sway(k is 0 or 4 ? 0.02f : 0.07f)
                );
            }
        }
    }

    /// <summary>Flying fish leap over the road, and over whoever runs there.</summary>
    public static void FlyingFish(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The round must outlast the latest fish: the third starts at 0.05 + 0.56 and lands 1.5
        // later, at 2.11, before the closing key at 2.4. A longer flight or more fish would need
        // more seconds, or the keys would no longer be in order of time.
        const float seconds = 2.4f,
            flight = 1.5f;
        string[] colors = ["3E8FE0", "FFB02E", "8A5AD0"];
        var shoal = piece.Moving("Shoal", seconds);
        for (int i = 0; i < 3; i++)
        {
            int way = i % 2 * 2 - 1;
            float late = i * 0.28f;
            var wing = Shape.Of([
                [new(0.2f, 0, -0.4f), new(1.5f, 0.35f, 0.5f), new(0.2f, 0, 0.5f)],
                [new(0.2f, 0, 0.5f), new(1.5f, 0.35f, 0.5f), new(0.2f, 0, -0.4f)],
            ]);
            // The body is 0.4 thick a third of the way along and tapers on both sides. Min holds
            // the sine at pi from t = 0.75 on, where it is 0, so the tail keeps an even 0.1.
            var fish =
                carver
                    .Tube(
                        [new(0, 0, -1), new(0, 0.05f, -0.3f), new(0, 0, 0.5f), new(0, 0, 1)],
                        t => 0.1f + 0.3f * MathF.Sin(MathF.Min(1, t * 1.2f + 0.1f) * MathF.PI),
                        6
                    )
                    .Paint((_, normal, _) => normal.Y < -0.3f ? Color.Hex("FFFBEA") : carver.Tint(colors[i]))
                + wing.Twice().Paint(Color.Lerp(Color.Hex(colors[i]), Color.White, 0.55f)).Glow(0.2f)
                + carver
                    .Extrude(0.06f, 0.01f, new(0, 0), new(0.5f, 0.5f), new(0, 0.25f), new(-0.5f, 0.5f))
                    .Turn(0, 90)
                    .Move(0, 0, 0.85f)
                    .Paint(colors[i])
                + carver.Ball(0.16f, 0.16f, 0.16f, 0, 0).Centre().Move(0.24f, 0.1f, -0.7f).Twice().Paint("10202E");
            // The leap is a parabola sampled at eleven keys: x goes from -6.4 to 6.4 in the
            // direction of way, and the height is 6.7 - 10.2 * (2t - 1)^2, that is -3.5 at the
            // ends and 6.7 over the road. The tilt goes from 55 through 0 to -55, so the nose
            // follows the curve. Before and after, the fish waits at -3.6; the return to the first
            // side falls between rounds, at this lowest point.
            shoal.Add(
                "Fish" + i,
                fish.Turn(way * 90),
                new(0, 0, 3 + i * 3),
                null,
                [
                    new(0, new(-way * 6.4f, -3.6f, 0), new(0, 0, way * 55)),
                    .. Enumerable
                        .Range(0, 11)
                        .Select(k => k / 10f)
                        .Select(t => new Mover.Key(
                            0.05f + late + t * flight,
                            new(way * 6.4f * (2 * t - 1), 6.7f - 10.2f * (2 * t - 1) * (2 * t - 1), 0),
                            new(0, 0, way * (55 - 110 * t))
                        )),
                    new(seconds, new(way * 6.4f, -3.6f, 0), new(0, 0, -way * 55)),
                ]
            );
        }
    }

    /// <summary>Fat pelicans sit on posts on both sides, as if they were judges of a race.</summary>
    public static void Pelicans(PieceMaker piece)
    {
        var carver = piece.Carver;
        for (int i = 0; i < 3; i++)
            foreach (int side in (int[])[-1, 1])
            {
                // The height is drawn once, since both the post and the bird on it depend on it.
                float top = carver.Between(1.4f, 2.4f),
                    z = 2 + i * 3.9f;
                // The post starts 0.5 below the sea and its length makes up for that: (Reef.Sea -
                // 0.5) + (top - Reef.Sea + 0.5) = top. It therefore ends exactly under the bird,
                // whatever the level of the sea.
                piece.AddInWater(
                    carver.Prism(7, 0.3f, top - Reef.Sea + 0.5f, 0.26f).Paint(carver.Tint("8A6A4C")),
                    Reef.Sea,
                    side * 3.9f,
                    Reef.Sea - 0.5f,
                    z
                );
                // The sign of the turn follows the side, so the two rows turn in opposite
                // directions, by up to 50 degrees.
                piece.Add(Pelican(carver).Scale(1.25f), side * 3.9f, top, z, -side * carver.Between(0f, 50));
            }
    }

    /// <summary>
    /// Makes a pelican that sits on the origin, for the caller to scale and place. The beak is
    /// widened in z before it is tipped; once it lies forward, that becomes its depth and makes the
    /// pouch. At -118 it hangs 28 degrees below level.
    /// </summary>
    public static Shape Pelican(Carver carver) =>
        carver.Ball(0.95f, 0.95f, 1.25f, 0, 0.03f).Paint(carver.Tint("FFF8EC", 0.02f))
        + carver.Tube([new(0, 0.6f, -0.4f), new(0, 1.1f, -0.55f), new(0, 1.55f, -0.35f)], t => 0.22f - 0.06f * t, 6).Paint("FFF8EC")
        + carver.Ball(0.46f, 0.44f, 0.5f, 0, 0.03f).Centre().Move(0, 1.65f, -0.4f).Paint("FFF8EC")
        + carver
            .Revolve(5, (0.14f, 0), (0.2f, 0.35f), (0.03f, 1.15f))
            .Scale(1, 1, 1.5f)
            .Turn(0, -118)
            .Move(0, 1.62f, -0.55f)
            .Paint(Color.Hex("FFC03A"), Color.Hex("FF9A2E"))
        + carver.Ball(0.14f, 0.14f, 0.1f, 0, 0).Centre().Move(0.2f, 1.74f, -0.56f).Twice().Paint("16202E")
        + carver.Ball(0.3f, 0.55f, 1.1f, 0, 0.04f).Move(0.42f, 0.25f, 0.15f).Twice().Paint("8C9CB0");
}
