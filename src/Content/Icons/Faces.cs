using static Content.Brush;

namespace Content;

/// <summary>Heads of runners, for lists of players.</summary>
static class Faces
{
    /// <summary>Darker than every skin. Eyes have no whites: on dark skin, small ones would seem to stare.</summary>
    const string Features = "180A06";

    /// <param name="cover">What sits on the head, from the hair up.</param>
    public static Action<Brush> Face(string skin, string hair, string shirt, Action<Brush>? cover = null) =>
        b =>
        {
            // Light, so that dark faces and brown caps stand out; its edge is below the frame.
            b.Flat(Box(-42, -42, 42, 42, 12), "B9DCE6");
            b.Solid(Path("M-40,46 C-36,20 36,20 40,46Z"), shirt, shirt);
            b.Solid(Box(-29, -34, 29, 28, 18), skin, skin);
            b.Fill(Path("M-30,-10 C-34,-48 34,-48 30,-10 C20,-22 -20,-22 -30,-10Z"), hair, hair);
            foreach (int x in (int[])[-12, 12])
                b.Flat(Oval(x, 0, 5, 6.5f), Features);
            b.Line(Path("M-10,14 C-5,21 5,21 10,14"), Features, 4);
            cover?.Invoke(b);
        };

    public static void Cap(Brush b)
    {
        b.Solid(Path("M-34,-18 C-38,-52 38,-52 34,-18 C20,-26 -20,-26 -34,-18Z"), "B8682C", "7A3E16", 3);
        b.Solid(Path("M-8,-24 C14,-28 34,-24 44,-14 C30,-16 10,-16 -8,-18Z"), "8A4A1C", "5C2E10", 2.5f);
    }

    public static void Band(Brush b) => b.Fill(Path("M-30,-18 C-12,-27 12,-27 30,-18 L30,-8 C12,-17 -12,-17 -30,-8Z"), "E2513A", "B4301C");

    public static void Crown(Brush b) => b.Solid(Path("M-36,26 L-44,-22 L-20,-2 L0,-34 L20,-2 L44,-22 L36,26Z"), "FFF0A0", "EE9A1C");

    /// <summary>A frame around a portrait.</summary>
    public static Action<Brush> Frame(string light, string dark) =>
        b =>
        {
            b.Solid(Without(Box(-46, -46, 46, 46, 15), Box(-35, -35, 35, 35, 9)), light, dark, 3);
        };
}
