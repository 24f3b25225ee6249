namespace Content;

/// <summary>Somebody's voice. A higher one is not only higher: its throat is smaller, too.</summary>
/// <param name="Name">Ends the names of its sounds.</param>
/// <param name="Height">Times the pitch of a man.</param>
/// <param name="Size">Of the throat: see <see cref="Throat"/>.</param>
/// <param name="Mask">What the voice comes through.</param>
public sealed record Speaker(
    string Name,
    float Height,
    float Size,
    float Rough = 0,
    float Breath = 0,
    bool IsFemale = false,
    Func<Take, Take>? Mask = null
)
{
    public static readonly Speaker Rook = new("Rook", 1.14f, 0.95f),
        Mei = new("Mei", 1.85f, 0.83f, Breath: 0.05f, IsFemale: true),
        Bron = new("Bron", 0.7f, 1.2f, Rough: 0.3f),
        // Vix yelps.
        Vix = new("Vix", 2.1f, 0.7f, IsFemale: true),
        Po = new("Po", 1.4f, 0.92f, Rough: 0.5f, Breath: 0.14f, IsFemale: true),
        // Clank's voice rings in his head.
        Clank =
            new("Clank", 0.86f, 1.08f, Mask: static voice =>
                voice.Colour(520, 12, 4).Colour(1380, 14, 4).Colour(2900, 12, 3).In(new(0.3f, 0.25f, 0.5f))
            ),
        Yun = new("Yun", 1.6f, 0.87f, Breath: 0.2f, IsFemale: true);

    public Take Call(
        Random dice,
        float seconds,
        float[] pitch,
        string mouth,
        Contour loudness,
        float press,
        float rough = 0.05f,
        float breath = 0.06f
    )
    {
        // Nobody shouts twice at quite the same pitch.
        float height = Height * (0.95f + 0.1f * dice.NextSingle());
        float[] raised = [.. pitch.Select((value, i) => i % 2 == 0 ? value : value * height)];
        var call = new Throat(Size, breath + Breath, MathF.Min(1, rough + Rough)).Call(seconds, new(raised), mouth, loudness, dice, press);
        return Mask is null ? call : Mask(call).Even();
    }
}
