namespace Content;

/// <summary>The colours that the whole game shares; regions add their own.</summary>
public static class Palette
{
    public static readonly Color Stone = Color.Hex("BDA885"),
        OldStone = Color.Hex("75614F"),
        Moss = Color.Hex("618F29"),
        DarkLeaf = Color.Hex("246B2E"),
        Leaf = Color.Hex("8FA329"),
        Wood = Color.Hex("80522F"),
        Gold = Color.Hex("FFC733"),
        Magic = Color.Hex("33D9BF");
}
