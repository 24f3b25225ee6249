/*
 * Builds a railway on timber legs by carving painted shapes and adding them to the PieceMaker that
 * each method is handed. Across is x, with 0 midway between the rails; y is up, and z runs along
 * the track. Floor lays sleepers, rails and side beams, then calls Carry for the legs under the
 * same stretch; the other overrides add edges, barriers, wreckage and surroundings independently.
 * The class keeps no state beyond constants and colours. Variation comes from the piece's Carver,
 * which draws from one seeded sequence, so an added or reordered draw changes those after it.
 */
namespace Content;

/// <summary>Rails on a scaffold of timber, high over the diggings.</summary>
sealed class Trestle : RoadKit
{
    /// <summary>Metres from the middle to each rail.</summary>
    const float Gauge = 0.62f;
    /// <summary>
    /// Rail is only a target length, which Floor adjusts to fit. Rim spaces its lamps by a 6 of its
    /// own, so a change to Frame does not move them.
    /// </summary>
    const float Sleeper = 0.85f,
        Frame = 6,
        Rail = 2;
    static readonly Color _timber = Color.Hex("B4703A"),
        _iron = Color.Hex("5A6484");

    public override void Floor(PieceMaker piece, float left, float right, float from, float to)
    {
        var carver = piece.Carver;
        float middle = (left + right) / 2,
            width = MathF.Min(right - left, 3.3f);
        // Sleepers stay centred on 0 where the floor allows, else they shift just far enough to
        // fit: a floor from 0.5 to 5 puts them at 2.15.
        for (float z = from + Sleeper / 2; z < to; z += Sleeper)
            piece.Add(
                carver.Slab(width + carver.Between(-0.2f, 0.2f), 0.16f, 0.34f, 0.04f).Paint(carver.Tint(_timber, 0.09f)),
                Math.Clamp(0, left + width / 2, right - width / 2),
                -0.24f,
                z,
                carver.Between(-2f, 2)
            );
        // In short lengths, so that they follow a bend.
        int lengths = Math.Max(1, (int)MathF.Round((to - from) / Rail));
        // Whole lengths fill the stretch exactly: 7 metres give 4 of 1.75. At least one is kept,
        // so a very short stretch does not divide by zero.
        float length = (to - from) / lengths;
        // A rail is laid only if its middle lies strictly between left and right; a floor from 0
        // to 1.65 gets just the one at 0.62.
        foreach (int side in (int[])[-1, 1])
            for (int i = 0; i < lengths && side * Gauge > left && side * Gauge < right; i++)
            {
                float z = from + (i + 0.5f) * length;
                // Rings does not stray its corners, so neighbouring lengths meet without a step.
                // Only the top faces upward enough to be painted bright.
                piece.Add(
                    Carver
                        .Rings([Ring(side, z - length / 2), Ring(side, z + length / 2)])
                        .Paint((_, normal, _) => normal.Y > 0.8f ? Color.Hex("D9CFC8") : _iron)
                );
                // The beam's top comes to about -0.24 (-0.58 + 0.34), where the sleepers have
                // their underside.
                piece.Add(carver.Slab(0.3f, 0.34f, length, 0.04f).Paint(carver.Tint(_timber * 0.75f)), side * 1.1f, -0.58f, z);
            }
        Carry(piece, left, right, from, to);
    }

    /// <summary>
    /// The points must keep the same order at both ends, as Rings joins them by index; it turns the
    /// skin outward itself.
    /// </summary>
    static Vector3[] Ring(int side, float z) =>
        [
            new(side * Gauge - 0.065f, -0.1f, z),
            new(side * Gauge - 0.05f, 0.02f, z),
            new(side * Gauge + 0.05f, 0.02f, z),
            new(side * Gauge + 0.065f, -0.1f, z),
        ];

    public override void Carry(PieceMaker piece, float left, float right, float from, float to)
    {
        var carver = piece.Carver;
        // A stretch of 0.8 or less gets no frame; one of 12 gets two, at 0.8 and 6.8.
        for (float z = from + 0.8f; z < to; z += Frame)
            foreach (int side in (int[])[-1, 1])
            {
                piece.Add(
                    carver.Limb(new(side * 1.1f, -0.5f, 0), new(side * 2.6f, -10, 0), 0.2f, 0.22f, 5).Paint(carver.Tint(_timber * 0.85f)),
                    0,
                    0,
                    z
                );
                // Each brace starts on one leg and ends near the other: at -2.4 a leg has spread
                // to 1.4, at -7 to about 2.1. Change the legs and these ends must follow.
                piece.Add(
                    carver.Limb(new(side * 1.4f, -2.4f, 0), new(side * -2.2f, -7, 0), 0.11f, 0.11f, 4).Paint(_timber * 0.7f),
                    0,
                    0,
                    z,
                    0,
                    Detail.Medium
                );
            }
    }

    /// <summary>A low beam with lamps; there is nothing to step on beside it.</summary>
    public override void Rim(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        piece.Add(carver.Slab(0.2f, 0.22f, to - from, 0.04f).Paint(carver.Tint(_timber)), side * 1.75f, -0.1f, (from + to) / 2);
        for (float z = from + 2; z < to - 0.5f; z += 6)
            piece.Add(
                carver.Prism(5, 0.08f, 1.3f).Paint(_timber)
                    + carver.Block(0.2f, 0.3f, 0.2f, 0.03f).Move(0, 1.27f, 0).Paint("FFC25A").Glow(0.85f)
                    + (
                        carver.Slab(0.3f, 0.05f, 0.3f, 0.01f).Move(0, 1.22f, 0)
                        + carver.Prism(4, 0.24f, 0.16f, 0.04f, 0).Turn(45).Move(0, 1.56f, 0)
                        + carver.Block(0.04f, 0.32f, 0.04f, 0).Move(0.11f, 1.26f, -0.11f).Twice()
                    ).Paint("3E3436"),
                side * 1.85f,
                -0.1f,
                z
            );
        // Must run over the same places as the loop above, or halos and lamps part. The height of
        // 1.3 falls within the lamp box, which spans about 1.17 to 1.47.
        for (float z = from + 2; z < to - 0.5f; z += 6)
            piece.Halo(new(side * 1.85f, 1.3f, z - 0.15f), 0.5f, "FFB04A", reach: 7);
    }

    public override Shape Step(PieceMaker piece, int number, float depth) =>
        piece.Carver.Slab(3.2f, 0.16f, depth * 0.5f, 0.04f).Paint(piece.Carver.Tint(_timber)).Move(0, -0.2f, 0);

    public override void Brink(PieceMaker piece, float left, float right, float z)
    {
        // Blocks 0.85 wide at steps of 1.1 leave gaps of 0.25. They sink 0.1 into the depth of the
        // posts behind, so the two join.
        for (int i = 0; i < 4; i++)
            piece.Add(piece.Carver.Block(0.85f, 0.5f, 0.3f, 0.04f).Paint(Danger.Of(i)), left + 0.75f + i * 1.1f, 0.2f, z);
        foreach (int side in (int[])[-1, 1])
            piece.Add(piece.Carver.Slab(0.3f, 0.8f, 0.3f, 0.04f).Paint(_timber), side * 1.4f, -0.2f, z + 0.2f);
    }

    public override void Gap(PieceMaker piece, int side)
    {
        Danger.Flag(piece, side, 0.2f);
        piece.Add(Danger.Row(piece.Carver, 1.6f, 0.5f), side * 1.3f, 0.2f, -0.3f);
    }

    public override void Break(PieceMaker piece, float z, bool comes) { }

    /// <summary>The end of a rail sticks up where the other half is gone.</summary>
    public override void Tear(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        foreach (var (z, turn) in ((float, float)[])[(from + 1.2f, -38), (to - 1.2f, 34)])
            piece.Add(
                carver.Limb(new(0, 0, -1), new(0, 0.1f, 0.6f), 0.07f, 0.07f, 4).Turn(0, turn).Paint("D9CFC8"),
                side * Gauge,
                0.15f,
                z
            );
        // The sign of the tilt follows the side, so that broken planks lean in mirrored directions
        // left and right.
        for (float z = from + 1; z < to; z += 1.3f)
            piece.Add(
                carver
                    .Slab(carver.Between(0.4f, 0.9f), 0.14f, 0.3f, 0.03f)
                    .Turn(0, 0, side * -carver.Between(12f, 45f))
                    .Paint(carver.Tint(_timber * 0.8f)),
                side * 0.35f,
                -0.35f,
                z
            );
    }

    public override void Lamp(PieceMaker piece, float x, float ground, float z) => Ruins.Lantern(piece, x, ground, z);

    public override void Open(PieceMaker piece, int side, float from, float to) => MineSides.Pit(piece, side, from, to);

    public override void Crook(PieceMaker piece, int side, float from, float to, float reach) =>
        MineSides.Rock(piece, side * (reach - 1), -2.5f, (from + to) / 2, 5);

    public override void Beyond(PieceMaker piece, float way)
    {
        // Rocks stand at 5.6, 9.6 and 13.6 on both sides, each 1.5 higher on average than the one
        // before.
        foreach (int side in (int[])[-1, 1])
            for (int i = 0; i < 3; i++)
                MineSides.Rock(
                    piece,
                    side * (5.6f + 4 * i),
                    piece.Carver.Between(2f, 5) + i * 1.5f,
                    way + piece.Carver.Between(-1f, 2),
                    5.5f
                );
        MineSides.Gems(piece, -4.4f, 0.4f, way - 2.5f, 1.8f);
        MineSides.Gems(piece, 4.6f, -0.6f, way - 2.5f, 1.5f);
    }
}
