/*
 * Builds free stretches: the country road, and the much larger opening piece. Country returns an
 * action that runs later, while Start is such an action itself. Start lays the road forward from z
 * = 0 and the court backward from it to -16, then closes the court with BeastGate, which in turn
 * places the blinking Watchers before its dark door. Unlike the gates on the road, this door faces
 * towards larger z, into the court.
 */
namespace Content;

/// <summary>Stretches on which nothing stands in the way.</summary>
static class Straights
{
    const float Length = Stretches.Length;

    /// <summary>A farmers' way of earth between fences.</summary>
    public static Action<PieceMaker> Country(Roadside left, Roadside right) =>
        piece =>
        {
            piece.Straight(Length);
            Masonry.Track(piece, 0, Length);
            foreach (int side in (int[])[-1, 1])
                Rims.Fence(piece, side, 0, Length);
            left(piece, -1, 0, Length);
            right(piece, 1, 0, Length);
        };

    /// <summary>Where a run begins: the court of a temple, the relic in its middle, and the door through which the beasts come.</summary>
    public static void Start(PieceMaker piece)
    {
        // The piece is two stretches long, so length / 2 is the seam between the near and the far
        // roadsides. The court lies at negative z, before the piece's own course begins.
        const float length = Length * 2,
            back = -16,
            bay = 3.5f;
        var carver = piece.Carver;
        piece.Straight(length);
        Masonry.Road(piece, 0, length);
        Masonry.Overgrow(piece, 0, length);
        Ruins.Gate(piece, length - 3);
        const float half = 5.6f;
        // The road ends at 0, so the court needs its own paving and its own masonry. The masonry
        // goes 1.5 further back, under the gate.
        Masonry.Pave(piece, -half, half, back, 0);
        Masonry.Carry(piece, -half - 0.5f, half + 0.5f, back - 1.5f, 0);
        Masonry.Mosaic(piece, -4.2f);
        piece.Ambience("forest");
        piece.Mark("RelicMarker", new(0.86f, 0.03f, 0.95f), 200);
        foreach (int side in (int[])[-1, 1])
        {
            Masonry.Posts(piece, side, 4, length, 5, 2.6f);
            // Only low land on the left: the sun has to reach the waiting runner.
            if (side < 0)
                Roadsides.Valley(piece, side, 0, length / 2);
            else
                Roadsides.Fields(piece, side, 0, length / 2);
            Roadsides.Fields(piece, side, length / 2, length);
            Roadsides.Foothill(piece, side, back, -0.5f);
            // Seen from above, too: the first flight passes over them.
            for (float z = back + 1; z < 0; z += bay)
            {
                float x = side * (half - 0.2f);
                Ruins.Column(piece, x, 4.6f, z, radius: 0.55f);
                // Above the columns the parts overlap slightly: capital up to 4.98, beam from 4.95
                // to 5.75, slabs from 5.74 to 6.09, gold from 6.07. Each slab is 0.06 shorter than
                // the bay, which leaves a joint.
                piece.Add(carver.Slab(1.5f, 0.35f, bay - 0.06f, 0.1f).Paint(carver.Tint("A08D70", 0.12f)), x, 5.74f, z);
                piece.Add(carver.Block(0.8f, 0.6f, 0.8f, 0.16f).Paint(Palette.Gold), x, 6.07f, z);
                Greenery.Bush(piece, x + side * 0.3f, 6.07f, z + carver.Between(1f, 1.6f), carver.Between(0.35f, 0.5f));
            }
            // One beam for the whole side: 16 long and centred at -8, so it reaches from -16 to 0.
            piece.Add(carver.Block(1.2f, 0.8f, -back, 0.1f).Paint(carver.Tint("A08D70")), side * (half - 0.2f), 4.95f, back / 2);
            piece.Add(carver.Slab(2.9f, 0.9f, 0.7f, 0.1f).Paint(carver.Tint("96724F")), side * 4.3f, 0, -0.3f);
            Ruins.Lantern(piece, side * 3.4f, 0, -1.6f);
        }
        BeastGate(piece, back);
    }

    /// <summary>Eyes in the dark behind the door; each pair blinks at its own pace.</summary>
    static void Watchers(PieceMaker piece, float z)
    {
        // X is also part of the name of the moving group, so two pairs with the same X would share
        // a name.
        ReadOnlySpan<(float X, float Y, float Size, float Seconds)> pairs =
        [
            (-1.3f, 1.5f, 1, 3.1f),
            (0.2f, 2.2f, 1.3f, 4.3f),
            (1.5f, 1.2f, 0.8f, 2.3f),
        ];
        foreach (var (x, y, size, seconds) in pairs)
        {
            var eye = piece.Carver.Extrude(
                0.04f,
                0,
                new(-0.15f, 0.05f),
                new(0.02f, 0.1f),
                new(0.15f, 0),
                new(0.06f, -0.07f),
                new(-0.1f, -0.05f)
            );
            // The offset of an eye grows with its size, so that larger pairs keep their
            // proportions. The eyes stay open until 0.3 seconds before the end, are squeezed to a
            // height of 0.05 at 0.2 before it, and open again: for 3.1 the times are 0, 2.8, 2.9,
            // 3 and 3.1. Seconds must be more than 0.3 for the times to rise. The first and last
            // poses are alike, so a repeat shows no jump.
            piece
                .Moving($"Watcher {x}", seconds)
                .Add(
                    "Eyes",
                    eye.Scale(size, size, 1).Turn(0, 0, -8).Move(0.26f * size, 0, 0).Twice().Paint(Palette.Magic).Glow(),
                    new(x, y, z),
                    null,
                    new(0),
                    new(seconds - 0.3f),
                    new(seconds - 0.2f, Height: 0.05f),
                    new(seconds - 0.1f),
                    new(seconds)
                );
        }
    }

    /// <summary>The house of the beasts: a dark door under golden roofs, between fires, and a mask that watches the court.</summary>
    static void BeastGate(PieceMaker piece, float z)
    {
        var carver = piece.Carver;
        Color red = Color.Hex("B8402A"),
            stone = Color.Hex("A08D70"),
            tiles = Color.Hex("C9772A");
        // The dark slab is 5.4 wide behind an opening of 5.2 between the side walls, and it ends
        // at 5, above the foot of the lintel at 4.9. No daylight shows around it.
        piece.Add(carver.Slab(5.4f, 5.2f, 0.3f, 0.05f).Paint("17131A"), 0, -0.2f, z - 0.6f);
        // The front of the dark slab lies at z - 0.45. The eyes must stay before it, or it would
        // hide them.
        Watchers(piece, z - 0.3f);
        piece.Add(carver.Block(12.6f, 1.3f, 1.8f, 0.16f).Paint(carver.Tint(stone)), 0, 4.9f, z);
        foreach (int side in (int[])[-1, 1])
        {
            piece.Add(carver.Slab(3.6f, 5.3f, 1.6f, 0.16f).Paint(carver.Tint("8A765E")), side * 4.4f, -0.2f, z);
            piece.Add(
                carver.Prism(8, 0.34f, 5.2f).Paint(carver.Tint(red))
                    + carver.Prism(8, 0.46f, 0.4f).Paint(Palette.Gold)
                    + carver.Prism(8, 0.42f, 0.35f).Move(0, 4.6f, 0).Paint(Palette.Gold),
                side * 2.75f,
                -0.1f,
                z + 0.95f
            );
            var cloth =
                carver.Block(1.3f, 3.1f, 0.08f, 0.02f).Paint(red * 1.15f)
                + carver.Block(1.34f, 0.22f, 0.12f, 0.02f).Move(0, 0.2f, 0).Paint(Palette.Gold)
                + carver
                    .Extrude(0.14f, 0.03f, new(-0.38f, 0), new(0, 0.55f), new(0.38f, 0), new(0, -0.55f))
                    .Move(0, 1.8f, 0)
                    .Paint(Palette.Gold);
            piece.Add(cloth, side * 4.6f, 1.5f, z + 0.9f);
            piece.Add(
                carver.Revolve(7, (0.2f, 0), (0.26f, 0.75f), (0.55f, 1.15f), (0.5f, 1.2f)).Paint(carver.Tint(Palette.OldStone))
                    + Flames.Fire(carver, 0.6f, 0.4f, 1, 5).Turn(180).Move(0, 1.1f, 0),
                side * 3.9f,
                0,
                z + 3.2f
            );
            Greenery.Cypress(piece, side * 7.6f, 0, z - 1.5f, 1.7f);
        }
        // Two roofs with a low storey between them.
        Shape Roof(float width, float depth, float height) =>
            carver
                .Revolve(4, (1, 0), (0.98f, 0.12f), (0.62f, 0.55f), (0.42f, 1))
                .Turn(45)
                .Scale(width / 1.41f, height, depth / 1.41f)
                .Paint(tiles, Palette.Gold);
        // The profile has a radius of 1 and four corners, which makes a square with sides of about
        // 1.41. Roof turns it by 45 degrees to set its sides along the axes and then divides by
        // 1.41, so width and depth come out nearly as given. Scaling before the turn would set the
        // long side askew.
        piece.Add(Roof(15, 4.6f, 1.6f), 0, 6.1f, z);
        // The storey stands from 7.3 to 9, so it begins inside the lower roof, which ends at 7.7,
        // and reaches into the upper one, which starts at 8.8.
        piece.Add(
            carver.Slab(5.6f, 1.7f, 1.5f, 0.1f).Paint(red)
                + carver.Block(0.7f, 0.7f, 0.1f, 0).Move(0, 0.75f, 0.75f).Paint("FFC15A").Glow(0.8f)
                + carver.Block(0.7f, 0.7f, 0.1f, 0).Move(1.6f, 0.75f, 0.75f).Paint("FFC15A").Glow(0.8f).Twice(),
            0,
            7.3f,
            z
        );
        piece.Add(Roof(8.4f, 3.6f, 1.7f) + carver.Prism(6, 0.24f, 1.3f, 0.04f, 0).Move(0, 1.6f, 0).Paint(Palette.Gold), 0, 8.8f, z);
        // The horn thins from 0.22 at the head to 0.02 at its tip. Horn, eye and tusk are modelled
        // for one side only and doubled together at the end.
        var horn = carver
            .Tube([new(0.5f, 0.9f, 0), new(1.2f, 0.95f, 0.1f), new(1.6f, 1.5f, 0.2f)], t => 0.2f * (1.1f - t), 5)
            .Paint("EAD9AE");
        var eye = carver.Block(0.34f, 0.22f, 0.2f, 0.04f).Turn(0, 0, -14).Move(0.36f, 0.62f, 0.42f).Paint(Palette.Magic).Glow();
        var tusk = carver.Revolve(4, (0.09f, 0), (0.01f, 0.4f)).Move(0.4f, 0.02f, 0.5f).Paint("FFF3D6");
        piece.Add(
            carver.Block(1.5f, 1.2f, 0.8f, 0.2f).Paint(carver.Tint("6B4A58"))
                + carver.Block(1, 0.5f, 0.6f, 0.12f).Move(0, -0.02f, 0.35f).Paint("8A6070")
                + (horn + eye + tusk).Twice(),
            0,
            4.9f,
            z + 0.95f
        );
    }
}
