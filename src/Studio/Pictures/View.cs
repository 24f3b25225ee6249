namespace Studio;

/// <summary>One picture of the game: steps that lead there, in a game of its own. It is taken when they end.</summary>
/// <param name="Name">What it shows, as its file's name.</param>
/// <param name="Show">Gets the folder of the content.</param>
public sealed record View(string Name, Func<string, IEnumerator<Wait>> Show)
{
    /// <summary>All views but those of single pieces of the track; each area adds its own.</summary>
    public static readonly View[] All =
    [
        new("sketches", Sketches),
        new("figures-rook", Parade.Runner),
        new("figures-faces", Parade.Faces),
        new("figures-runners", content => Parade.Runners(content, 10, "Run")),
        new("figures-runners-front", content => Parade.Runners(content, 170, "Idle")),
        new("figures-hats", content => Parade.Hats(content, 15)),
        new("figures-hats-front", content => Parade.Hats(content, 170)),
        new("figures-pets", content => Parade.Pets(content, 10)),
        new("figures-pets-front", content => Parade.Pets(content, 165)),
        new("figures-chase", Parade.Chase),
        new("figures-caught", Parade.Caught),
        new("finds", Parade.Finds),
        .. RunViews.All,
        .. ZoneViews.All,
        .. HudViews.All,
        .. PotionViews.All,
        .. StoreViews.All,
        .. RewardViews.All,
        .. Vistas.All,
        .. EffectShow.All.Select((effect, i) => new View("effect-" + effect.Name, content => EffectShow.Show(content, i))),
        .. MenuViews.All,
        .. BoardViews.All,
        .. AdViews.All,
        .. ClassicViews.All,
        new("letters", Pages.Letters),
        new("icons", Pages.Icons),
        new("images", Pages.Images),
        new("notice", Pages.Notice),
        new("page-controls", Pages.Controls),
        new("page-previews", Pages.Previews),
    ];

    /// <summary>
    /// The views whose name contains a text; all for an empty one. Pieces of the track are named in the content, which takes
    /// seconds to open, so they are looked for where nothing else fits.
    /// </summary>
    public static View[] Named(string text, string content)
    {
        View[] found = Array.FindAll(All, view => view.Name.Contains(text));
        return found.Length > 0 && text != "" ? found : [.. found, .. PieceParade.Pieces(content).Where(view => view.Name.Contains(text))];
    }

    /// <summary>The shapes that developers may draw into the world.</summary>
    static IEnumerator<Wait> Sketches(string content)
    {
        Vistas.Stand(content, "Terrace");
        var sketches = Zephyrine.DebugVisualizer.Instance.GlobalContext;
        sketches.WireCube(new(0, 1, 0.6f), new(0.6f, 1, 0.4f), Quaternion.Identity, Color.Hex("FF4040"));
        sketches.Ray(new(0, 1.2f, 1.5f), Vector3.UnitZ, Color.Hex("40FF60"));
        sketches.MultiPointLine(
            0.12f,
            Color.Hex("FFE040"),
            new(-1.5f, 0.5f, 2),
            new(-1.5f, 1.5f, 4),
            new(1.5f, 1.5f, 6),
            new(1.5f, 0.5f, 3)
        );
        yield return Wait.Seconds(0.1f);
    }
}
