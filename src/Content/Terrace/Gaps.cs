namespace Content;

/// <summary>Places where water or a gorge crosses the road.</summary>
static class Gaps
{
    const float From = 4.8f, To = 9.2f;

    /// <summary>A stream has carried the road away.</summary>
    public static Action<PieceMaker> Brook(Roadside left, Roadside right) => piece =>
    {
        var carver = piece.Carver;
        piece.Straight(Stretches.Length);
        TerraceBase.Road.Ends(piece, From, To);
        foreach (var (side, scene) in ((int, Roadside)[])[(-1, left), (1, right)])
        {
            scene(piece, side, 0, From - 0.4f);
            scene(piece, side, To + 0.4f, Stretches.Length);
            for (int i = 0; i < 6; i++)
                piece.Add(carver.Rock(carver.Between(0.7f, 1.5f), carver.Between(0.6f, 1.2f), 1, 7).Paint(carver.Tint("8A8478")), side * (3.6f + i * 1.6f), -1.2f, i % 2 == 0 ? From - 0.1f : To + 0.1f);
        }
        piece.Water(-16, 16, -0.8f, From - 0.6f, To + 0.6f);
        Masonry.Deep(piece, carver.Slab(32, Masonry.Depth, To - From + 1.6f, 0.1f), Color.Hex("5E6A5C"), 0, -1.7f, (From + To) / 2);
        Edges.Fall(piece, From, To, TrackTrigger.Water, DeathTypes.WaterLeft);
    };

    /// <summary>A bridge of planks over a gorge; with a hole in it, or whole.</summary>
    public static Action<PieceMaker> Bridge(bool whole) => piece =>
    {
        var carver = piece.Carver;
        piece.Straight(Stretches.Length);
        for (float z = 0.3f; z < Stretches.Length; z += 0.6f)
        {
            if (!whole && z is > From and < To) continue;
            piece.Add(carver.Slab(4.9f + carver.Between(-0.2f, 0.3f), 0.16f, 0.54f, 0.04f).Paint(carver.Tint(!whole && z > From - 0.7f && z < From ? "C23A22" : carver.Pick("B98450", "A97544", "C4935C"))), carver.Between(-0.06f, 0.06f), -0.17f, z, carver.Between(-1.5f, 1.5f));
        }
        foreach (int side in (int[])[-1, 1])
        {
            piece.Add(carver.Limb(new(side * 1.9f, -0.34f, 0), new(side * 1.9f, -0.34f, Stretches.Length), 0.15f, 0.15f, 5).Paint(Palette.Wood * 0.7f));
            for (float z = 0.4f; z < Stretches.Length; z += 3.73f)
            {
                Masonry.Deep(piece, carver.Prism(6, 0.2f, 9, 0.16f), carver.Tint(Palette.Wood), side * 2.75f, 1.5f, z);
                piece.Add(carver.Prism(6, 0.24f, 0.2f).Paint(Palette.Gold), side * 2.75f, 1.4f, z, 0, Detail.Medium);
                if (z + 3.73f > Stretches.Length) continue;
                foreach (float height in (float[])[0.75f, 1.3f])
                    piece.Add(carver.Tube([.. Enumerable.Range(0, 5).Select(i => new Vector3(0, height - 0.25f * MathF.Sin(i * MathF.PI / 4), i * 3.73f / 4))], _ => 0.05f, 4).Paint("D8BC84"), side * 2.75f, 0, z, 0, height > 1 ? Detail.Always : Detail.Medium);
            }
            Roadsides.Woods(piece, side, 0, Stretches.Length);
        }
        if (!whole) Edges.Fall(piece, From, To, TrackTrigger.MissedTurn, DeathTypes.Fall);
    };
}
