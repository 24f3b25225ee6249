/*
 * Describes each totem by title, colour and the outline of its sign, and makes two things of every
 * entry. Recipe has Make carve the stone, wraps it through ItemTemplates.Find and stores the
 * prefab under Folder. Portraits hands the bare stone, without glow or shadow, to Portrait.Of.
 */
namespace Content;

/// <summary>The totems of the days: carved stones that each carry a sign. Those of a group share their colour.</summary>
static class Totems
{
    public const string Folder = "Prefabs/DCTotem/";

    /// <summary>
    /// Signs are outlines around their own centre, with the points in order along the edge. A title
    /// is part of the prefab's path, the portrait's name and the model's name.
    /// </summary>
    static readonly (string Title, string Color, Vector2[] Sign)[] _all =
    [
        ("Sun", "FFC42E", Star(10, 0.21f, 0.14f)),
        ("Moon", "FFD86A", Crescent()),
        ("Star", "FFB02E", Star(5, 0.22f, 0.1f)),
        (
            "Owl",
            "B58AFF",
            [
                new(-0.17f, 0.2f),
                new(-0.08f, 0.13f),
                new(0.08f, 0.13f),
                new(0.17f, 0.2f),
                new(0.17f, -0.08f),
                new(0, -0.2f),
                new(-0.17f, -0.08f),
            ]
        ),
        (
            "Fox",
            "FF8A4E",
            [
                new(-0.2f, 0.21f),
                new(-0.07f, 0.08f),
                new(0.07f, 0.08f),
                new(0.2f, 0.21f),
                new(0.17f, -0.03f),
                new(0, -0.2f),
                new(-0.17f, -0.03f),
            ]
        ),
        (
            "Crane",
            "E8F0FF",
            [
                new(-0.22f, 0.12f),
                new(-0.04f, 0.03f),
                new(0.03f, 0.2f),
                new(0.16f, 0.17f),
                new(0.07f, 0.13f),
                new(0.08f, -0.02f),
                new(0.22f, -0.06f),
                new(0.02f, -0.2f),
                new(-0.08f, -0.08f),
            ]
        ),
        ("Stone", "8ACB6A", Star(3, 0.2f, 0.19f)),
        (
            "River",
            "4EC4E8",
            [new(0, 0.23f), new(0.13f, -0.01f), new(0.11f, -0.14f), new(0, -0.2f), new(-0.11f, -0.14f), new(-0.13f, -0.01f)]
        ),
        ("Wind", "7FF0D0", Star(4, 0.22f, 0.08f)),
    ];

    /// <summary>
    /// In the order of the list.
    /// </summary>
    public static IEnumerable<string> Titles => _all.Select(static totem => totem.Title);

    /// <summary>Totems are flat: from its edge none can be told from another.</summary>
    const float Sway = 35;

    /// <summary>
    /// The colour is used twice, for the stone and for the light of its particles. Of what Find
    /// returns only the prefab is kept.
    /// </summary>
    public static readonly Recipe Recipe = new("Totems", static () =>
        [
            .. _all.Select(t =>
                (Folder + t.Title, (Thing)ItemTemplates.Find(BonusItemType.Totem, Make(t.Title, t.Color, t.Sign), t.Color, Sway).Prefab!)
            ),
        ]
    );

    /// <summary>
    /// "Sun" becomes "totem_sun", whatever the language of the machine.
    /// </summary>
    internal static IEnumerable<Recipe> Portraits =>
        _all.Select(t => Portrait.Of("Totems", "totem_" + t.Title.ToLowerInvariant(), () => Make(t.Title, t.Color, t.Sign)));

    /// <summary>
    /// Carves a new stone on every call, so prefab and portrait share no model.
    /// </summary>
    static SceneObject Make(string title, string color, Vector2[] sign)
    {
        var carver = new Carver(4) { Unevenness = 0.01f };
        // Foot, body and coloured slab are stacked by their heights: -0.34, -0.23 and -0.04.
        var stone =
            carver.Prism(6, 0.27f, 0.12f, 0.24f).Move(0, -0.34f, 0).Paint(Palette.OldStone)
            + carver.Block(0.32f, 0.2f, 0.28f, 0.03f).Move(0, -0.23f, 0).Paint(Palette.Stone)
            + carver.Block(0.4f, 0.06f, 0.34f, 0.02f).Move(0, -0.04f, 0).Paint(color);
        // One eye is carved at x = 0.07, and Twice makes the pair.
        var eyes = carver.Ball(0.04f, 0.04f, 0.025f, 0, 0).Move(0.07f, -0.13f, 0.14f).Paint(color).Glow();
        // Signs reach about 0.2 below their centre, so lifting them by 0.2 sets them down near the
        // slab.
        return (stone + eyes.Twice() + carver.Extrude(0.11f, 0.025f, sign).Move(0, 0.2f, 0).Paint(color).Glow(0.35f)).ToModel(
            "Totem" + title,
            0.12f
        );
    }

    /// <summary>
    /// Points alternate between outer and inner radius, the first straight up because sine gives x.
    /// Star(4, 0.22f, 0.08f) has eight points, 45 degrees apart: (0, 0.22), (0.057, 0.057), (0.22,
    /// 0) and so on.
    /// </summary>
    static Vector2[] Star(int rays, float outer, float inner) =>
        [
            .. Enumerable
                .Range(0, rays * 2)
                .Select(i => MathF.PI * i / rays)
                .Select((turn, i) => new Vector2(MathF.Sin(turn), MathF.Cos(turn)) * (i % 2 == 0 ? outer : inner)),
        ];

    /// <summary>
    /// The inner arc runs backwards, from 268 to 92 degrees, so that the outline closes without
    /// crossing itself. At the left the moon spans from -0.21 to -0.06.
    /// </summary>
    static Vector2[] Crescent() => [.. Arc(0, 0.21f, 48, 312), .. Arc(0.075f, 0.135f, 268, 92)];

    /// <summary>
    /// Nine points with both ends included, as i / 8f goes from 0 to 1: 48 to 312 degrees makes
    /// steps of 33.
    /// </summary>
    static IEnumerable<Vector2> Arc(float x, float radius, float from, float to) =>
        Enumerable
            .Range(0, 9)
            .Select(i => float.DegreesToRadians(float.Lerp(from, to, i / 8f)))
            .Select(turn => new Vector2(x + MathF.Cos(turn) * radius, MathF.Sin(turn) * radius));
}
