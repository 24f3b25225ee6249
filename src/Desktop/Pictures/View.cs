namespace Desktop;

/// <summary>One picture of the game: steps that lead there, in a game of its own. It is taken when they end.</summary>
/// <param name="Name">What it shows, as its file's name.</param>
public sealed record View(string Name, Func<IEnumerator<Wait>> Show)
{
    /// <summary>All views that can be taken; each area adds its own.</summary>
    public static readonly View[] All =
    [
        new("trial-road", Trial.Show),
    ];
}
