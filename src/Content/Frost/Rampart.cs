/*
 * Builds the parts of a snowy wall-top road for the RoadKit it extends: floor, battlements, steps,
 * broken ends, lamps and the land beside it. The methods take a PieceMaker, carve shapes with its
 * Carver and add them at places worked out from the given stretch. Floor ends by calling Carry,
 * which lays the wall beneath it; the other overrides do not call one another. Nothing is kept
 * between calls except the constants and readonly colours, while sizes, tints and gaps are largely
 * drawn from the carver.
 */
namespace Content;

/// <summary>The crown of a great wall that runs over the mountains.</summary>
class Rampart : RoadKit
{
    /// <summary>
    /// Both are aims, not exact sizes: a stretch is divided into a whole number of rows or teeth,
    /// which are then stretched or squeezed to fill it.
    /// </summary>
    const float Brick = 1.5f,
        Merlon = 1.7f;
    static readonly Color[] _bricks = [Color.Hex("8E9AB6"), Color.Hex("8490AC"), Color.Hex("99A4BE"), Color.Hex("7C88A6")];
    static readonly Color _wall = Color.Hex("646F8E"),
        _drifted = Color.Hex("C6D2EA");

    public override void Floor(PieceMaker piece, float left, float right, float from, float to)
    {
        var carver = piece.Carver;
        // At least one row, even on a very short stretch. A length of 4 gives 4 / 1.5 = 2.67, so 3
        // rows of 1.33.
        int rows = Math.Max(1, (int)MathF.Round((to - from) / Brick));
        float depth = (to - from) / rows;
        for (int row = 0; row < rows; row++)
        {
            // Every second row begins with half a brick.
            for (float x = left, width = row % 2 == 0 ? Brick : Brick / 2; x < right - 0.05f; x += width, width = Brick)
            {
                // Lets the last brick end exactly at the right edge and leaves no sliver under
                // 0.3. From -2.5 to 2.5 an even row has three bricks of 1.5 and one of 0.5.
                if (x + width > right - 0.3f)
                    width = right - x;
                var brick = carver
                    .Slab(width - 0.04f, 0.4f, depth - 0.04f, 0.05f)
                    .Paint(carver.Tint(IsSnowy(x + width / 2) ? _drifted : carver.Pick<Color>(_bricks), 0.07f));
                // The bricks are 0.4 thick, so their tops lie between 0 and 0.03 below the ground
                // line. A star-shaped wear is offered only to bricks wider than 1.
                piece.Add(
                    Wear.Age(brick, width, depth, Masonry.NumberOf(from, row, (int)x), width > 1 ? Wear.Star : null),
                    x + width / 2,
                    -0.4f - carver.Between(0f, 0.03f),
                    from + (row + 0.5f) * depth
                );
            }
        }
        Carry(piece, left, right, from, to);

        // The wind has swept the middle.
        bool IsSnowy(float x) => carver.Chance(MathF.Abs(x) > 1.5f ? 0.4f : 0.03f);
    }

    public override void Carry(PieceMaker piece, float left, float right, float from, float to)
    {
        var carver = piece.Carver;
        // Blocks are about 4 long, at least one. They stand out 0.65 past the floor on both sides,
        // which gives the battlements something to stand on.
        int blocks = Math.Max(1, (int)MathF.Round((to - from) / 4));
        float length = (to - from) / blocks;
        for (int i = 0; i < blocks; i++)
            Masonry.Deep(
                piece,
                carver.Slab(right - left + 1.3f, Depth, length, 0.1f),
                carver.Tint(_wall, 0.04f),
                (left + right) / 2,
                -0.36f,
                from + (i + 0.5f) * length
            );
    }

    /// <summary>Battlements, each tooth with a cap of snow.</summary>
    public override void Rim(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        float x = side * 2.75f;
        // The parapet's top is at 0.4 and the teeth start at 0.36, so they sink in and show no
        // gap.
        piece.Add(carver.Slab(0.66f, 0.85f, to - from, 0.05f).Paint(carver.Tint(_wall)), x, -0.45f, (from + to) / 2);
        int teeth = Math.Max(1, (int)MathF.Round((to - from) / Merlon));
        float step = (to - from) / teeth;
        for (int i = 0; i < teeth; i++)
        {
            // The height is drawn once, because the snow cap must sit on this very tooth.
            float z = from + (i + 0.5f) * step,
                height = carver.Between(0.6f, 0.68f);
            piece.Add(carver.Slab(0.64f, height, step * 0.56f, 0.05f).Paint(carver.Tint(_bricks[i % 4])), x, 0.36f, z);
            piece.Add(carver.Slab(0.74f, 0.16f, step * 0.64f, 0.07f).Paint(carver.Tint(Snow.White, 0.03f)), x, 0.36f + height - 0.03f, z);
        }
    }

    /// <summary>
    /// The index is 0 for even steps and 2 for odd ones, so neighbours differ in colour. The number
    /// must not be negative.
    /// </summary>
    public override Shape Step(PieceMaker piece, int number, float depth) => Stones(piece.Carver, number, depth, _bricks[number % 2 * 2]);

    /// <summary>Snow that the wind has left along the battlements.</summary>
    public override void Dress(PieceMaker piece, float from, float to, float share = 0.35f)
    {
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
            for (float z = from + 0.8f; z < to; z += 1.5f)
                if (carver.Chance(share * 1.8f))
                    Snow.Drift(
                        piece,
                        side * carver.Between(2.15f, 2.5f),
                        0,
                        z,
                        carver.Between(0.8f, 1.7f),
                        carver.Between(0.08f, 0.26f),
                        Detail.Medium
                    );
    }

    public override void Break(PieceMaker piece, float z, bool comes)
    {
        var carver = piece.Carver;
        for (float x = -2.4f; x < 2.5f; x += carver.Between(0.7f, 1.1f))
            piece.Add(carver.Rock(carver.Between(0.5f, 1f), carver.Between(0.7f, 1.4f), 0.8f, 7).Paint(carver.Tint("3E4660")), x, -1.5f, z);
        // Two breaks at one z with opposite values of comes have slabs 0.04 apart, not in one
        // plane.
        piece.Add(carver.Slab(5.9f, 3, 0.3f, 0.05f).Paint("2E3550"), 0, -3.5f, comes ? z + 0.02f : z - 0.02f);
    }

    public override void Tear(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        // Here x stays within 0.15 of zero, unlike in Rim, which goes out to 2.75 itself.
        for (float z = from + 0.4f; z < to; z += carver.Between(0.7f, 1.3f))
            piece.Add(
                carver.Rock(carver.Between(0.3f, 0.75f), 0.8f, carver.Between(0.5f, 0.9f), 7).Paint(carver.Tint("4C5672")),
                side * 0.15f,
                -0.8f,
                z
            );
    }

    /// <summary>A basket of fire on a pole.</summary>
    public override void Lamp(PieceMaker piece, float x, float ground, float z)
    {
        var carver = piece.Carver;
        piece.Add(
            carver.Prism(6, 0.1f, 1.5f).Paint("3A3444")
                + carver.Revolve(6, (0.14f, 0), (0.42f, 0.4f), (0.36f, 0.4f)).Move(0, 1.4f, 0).Paint("4A3A3E"),
            x,
            ground,
            z
        );
        piece.Add(Flames.Fire(carver, 0.4f, 0.3f, 0.95f, 4), x, ground + 1.62f, z);
    }

    public override Color[] Round => [Palette.Gold, Color.Hex("3F66B8"), _bricks[2], _bricks[0]];

    public override void Open(PieceMaker piece, int side, float from, float to) => FrostSides.Slope(piece, side, from, to);

    public override void Crook(PieceMaker piece, int side, float from, float to, float reach)
    {
        // Fills the ground from 3.2 out to reach: a reach of 7.2 gives a width of 4 around 5.2.
        // The reach must be more than 3.2, and the stretch longer than 2 for the drifts.
        float width = reach - 3.2f,
            middle = side * (3.2f + width / 2);
        Masonry.Deep(piece, piece.Carver.Slab(width, Depth, to - from, 0.2f), Snow.Shade, middle, -0.2f, (from + to) / 2);
        for (int i = 0; i < 4; i++)
            Snow.Drift(
                piece,
                middle + piece.Carver.Between(-0.35f, 0.35f) * width,
                -0.2f,
                piece.Carver.Between(from + 1, to - 1),
                2.4f,
                0.45f
            );
    }

    public override void Beyond(PieceMaker piece, float way)
    {
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
            for (int i = 0; i < 3; i++)
            {
                // Crags stand at 5.8, 9.4 and 13, rising outwards. The farthest has no fir.
                float x = side * (5.8f + 3.6f * i),
                    top = carver.Between(-2f, 0.5f) + i,
                    z = way + carver.Between(-1f, 3);
                Snow.Crag(piece, x, top, z, 5.5f);
                if (i < 2)
                    Snow.Fir(piece, x, top - 0.6f, z, 0.85f, i == 0 ? Detail.Always : Detail.Medium);
            }
    }
}
