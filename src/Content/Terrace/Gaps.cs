namespace Content;

/// <summary>Places where the road itself is missing.</summary>
static class Gaps
{
    const float From = 4.8f, To = 9.2f;

    /// <summary>A piece of the road has fallen into the valley.</summary>
    public static Action<PieceMaker> Broken(Roadside left, Roadside right) => piece =>
    {
        piece.Straight(Straights.Length);
        Ends(piece);
        left(piece, -1, 0, Straights.Length);
        right(piece, 1, 0, Straights.Length);
        Fall(piece, TrackTrigger.MissedTurn, DeathTypes.Fall);
    };

    /// <summary>A stream has carried the road away.</summary>
    public static Action<PieceMaker> Brook(Roadside left, Roadside right) => piece =>
    {
        var carver = piece.Carver;
        piece.Straight(Straights.Length);
        Ends(piece);
        foreach (var (side, scene) in ((int, Roadside)[])[(-1, left), (1, right)])
        {
            scene(piece, side, 0, From - 0.4f);
            scene(piece, side, To + 0.4f, Straights.Length);
            for (int i = 0; i < 6; i++)
                piece.Add(carver.Rock(carver.Between(0.7f, 1.5f), carver.Between(0.6f, 1.2f), 1, 7).Paint(carver.Tint("8A8478")), side * (3.6f + i * 1.6f), -1.2f, i % 2 == 0 ? From - 0.1f : To + 0.1f);
        }
        piece.Water(-16, 16, -0.8f, From - 0.6f, To + 0.6f);
        Masonry.Deep(piece, carver.Slab(32, Masonry.Depth, To - From + 1.6f, 0.1f), Color.Hex("5E6A5C"), 0, -1.7f, (From + To) / 2);
        Fall(piece, TrackTrigger.Water, DeathTypes.WaterLeft);
    };

    /// <summary>A bridge of planks over a gorge; with a hole in it, or whole.</summary>
    public static Action<PieceMaker> Bridge(bool whole) => piece =>
    {
        var carver = piece.Carver;
        piece.Straight(Straights.Length);
        for (float z = 0.3f; z < Straights.Length; z += 0.6f)
        {
            if (!whole && z is > From and < To) continue;
            piece.Add(carver.Slab(4.9f + carver.Between(-0.2f, 0.3f), 0.16f, 0.54f, 0.04f).Paint(carver.Tint(!whole && z > From - 0.7f && z < From ? "C23A22" : carver.Pick("B98450", "A97544", "C4935C"))), carver.Between(-0.06f, 0.06f), -0.17f, z, carver.Between(-1.5f, 1.5f));
        }
        foreach (int side in (int[])[-1, 1])
        {
            piece.Add(carver.Limb(new(side * 1.9f, -0.34f, 0), new(side * 1.9f, -0.34f, Straights.Length), 0.15f, 0.15f, 5).Paint(Palette.Wood * 0.7f));
            for (float z = 0.4f; z < Straights.Length; z += 3.73f)
            {
                Masonry.Deep(piece, carver.Prism(6, 0.2f, 9, 0.16f), carver.Tint(Palette.Wood), side * 2.75f, 1.5f, z);
                piece.Add(carver.Prism(6, 0.24f, 0.2f).Paint(Palette.Gold), side * 2.75f, 1.4f, z, 0, Detail.Medium);
                if (z + 3.73f > Straights.Length) continue;
                foreach (float height in (float[])[0.75f, 1.3f])
                    piece.Add(carver.Tube([.. Enumerable.Range(0, 5).Select(i => new Vector3(0, height - 0.25f * MathF.Sin(i * MathF.PI / 4), i * 3.73f / 4))], _ => 0.05f, 4).Paint("D8BC84"), side * 2.75f, 0, z, 0, height > 1 ? Detail.Always : Detail.Medium);
            }
            Roadsides.Woods(piece, side, 0, Straights.Length);
        }
        if (!whole) Fall(piece, TrackTrigger.MissedTurn, DeathTypes.Fall);
    };

    /// <summary>Half of the road is gone; the runner must keep to the side that is left.</summary>
    public static Action<PieceMaker> Ledge(int side, Roadside wall) => piece =>
    {
        var carver = piece.Carver;
        piece.Straight(Straights.Length);
        float inner = -side * 0.1f, outer = side * Masonry.HalfRoad;
        Masonry.Pave(piece, MathF.Min(inner, outer), MathF.Max(inner, outer), 0, Straights.Length);
        Masonry.Carry(piece, MathF.Min(inner, outer + side * 0.6f), MathF.Max(inner, outer + side * 0.6f), 0, Straights.Length);
        Rims.Wall(piece, side, 0, Straights.Length);
        wall(piece, side, 0, Straights.Length);
        for (float z = 0.4f; z < Straights.Length; z += carver.Between(0.7f, 1.3f))
            piece.Add(carver.Rock(carver.Between(0.3f, 0.75f), 0.7f, carver.Between(0.5f, 0.9f), 7).Paint(carver.Tint("6E5B49")), -side * 0.15f, -0.75f, z);
        Masonry.Flag(piece, -side, 0.2f);
        Masonry.Posts(piece, -side, 3, 9, 6, -1.2f);
        Roadsides.Woods(piece, -side, 0, Straights.Length);
        // Who jumps too far to the open side is thrown back onto the ledge.
        piece.Trigger(TrackTrigger.FallSaver, new(-side * 1.5f, -1.5f, 6.6f), new(2.4f, 2, 10));
    };

    static void Ends(PieceMaker piece)
    {
        var carver = piece.Carver;
        foreach (var (from, to, edge) in ((float, float, float)[])[(0, From, From), (To, Straights.Length, To)])
        {
            Masonry.Road(piece, from, to);
            Masonry.Overgrow(piece, from, to);
            // The broken end is dark, so that the brink stands out.
            piece.Add(carver.Slab(6, 3, 0.3f, 0.05f).Paint(carver.Tint("2A2220")), 0, -3.5f, edge == From ? From + 0.02f : To - 0.02f);
            for (float x = -2.3f; edge == From && x < 2.4f; x += carver.Between(0.6f, 1.1f))
                piece.Add(carver.Rock(carver.Between(0.5f, 1f), 0.7f, carver.Between(0.4f, 0.9f), 7).Paint(carver.Tint("3E322B")), x, -1.05f, edge);
        }
        Masonry.Brink(piece, -Masonry.HalfRoad, Masonry.HalfRoad, From - 0.32f);
        foreach (int side in (int[])[-1, 1]) Masonry.Flag(piece, side, From - 0.35f);
    }

    static void Fall(PieceMaker piece, TrackTrigger trigger, DeathTypes death) =>
        piece.Trigger(trigger, new(0, -1.6f, (From + To) / 2), new(6, 2, To - From - 1.4f), death);
}
