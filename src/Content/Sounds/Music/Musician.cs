using static Content.Foley;

namespace Content;

/// <summary>Makes one note or stroke. Drums have no pitch to follow.</summary>
public delegate Take Tone(float hertz, float seconds, float force, Random dice);

/// <summary>Someone in the band: an instrument, and the place from which it is heard.</summary>
/// <param name="Side">-1 is left, 1 is right.</param>
/// <param name="Echo">How much of it reaches the walls.</param>
/// <param name="Lowest">The octave in which chord steps begin, counted from D to C.</param>
/// <param name="Walks">A low player goes from chord to chord by the shortest way instead.</param>
public sealed record Musician(Tone Tone, float Level, float Side, float Echo, int Lowest = 3, bool Walks = false)
{
    public static readonly Musician Flute = new(Blown.Flute.Note, 0.25f, 0.15f, 0.45f),
        SecondFlute = new(Blown.Flute.Note, 0.16f, -0.35f, 0.5f),
        Horns = new(Blown.Horns.Note, 0.30f, -0.2f, 0.35f, 3),
        LowHorns = new(Blown.Horns.Note, 0.26f, 0.1f, 0.3f, Walks: true),
        Lute = new(Plucked.Lute.Note, 0.30f, -0.4f, 0.2f, 3),
        SecondLute = new(Plucked.Lute.Note, 0.28f, 0.45f, 0.25f, 4),
        Harp = new(Plucked.Harp.Note, 0.30f, 0.08f, 0.4f, 3),
        Squeezebox = new(Blown.Reeds.Note, 0.27f, 0.2f, 0.25f, 3),
        Choir = new(Sing, 0.42f, 0, 0.6f),
        Crew = new(Shout, 0.44f, 0.1f, 0.35f, 2),
        Duet = Lute with { Side = 0.15f, Level = 0.85f },
        Wood = new((hertz, _, force, dice) => Struck.Bar.Hit(hertz, dice, 1200 + 3000 * force).Even().Level(force), 0.62f, 0.05f, 0.3f),
        // The string alone is thin below: a soft tone an octave down carries it, or beside it where nobody would hear that.
        Bass =
            new(
                (hertz, seconds, force, dice) =>
                    Plucked
                        .Bass.Note(hertz, seconds, force, dice)
                        .Add(
                            Deep.Hit(hertz < 70 ? hertz : hertz / 2, dice, 400).Level(new(0, force, seconds, force, seconds + 0.08f, 0)),
                            0,
                            0.45f
                        ),
                0.6f,
                0,
                0.06f,
                Walks: true
            ),
        Marimba =
            new((hertz, _, force, dice) => Struck.Bar.Hit(hertz, dice, 900 + 2600 * force).Even().Level(force), 0.26f, -0.25f, 0.3f, 3),
        Bells =
            new((hertz, _, force, dice) => Struck.Chime.Hit(hertz, dice, 2500 + 2000 * force).Even().Level(force), 0.13f, 0.4f, 0.5f, 4),
        GreatDrum = Drum(0.75f, 0, 0.25f, (force, dice) =>
            Struck
                .Skin.Hit(58, dice, 250 + 500 * force, 0.5f)
                .Decay(0.55f)
                .Even()
                .Add(Deep.Hit(66, dice, 400, 0.25f).Even(), 0, 0.5f)
                .Add(Struck.Wood.Hit(210, dice, 2500).Even(), 0, 0.10f * force)
        ),
        Drums = Drum(0.58f, -0.3f, 0.25f, (force, dice) =>
            Struck.Skin.Hit(112 + 6 * dice.NextSingle(), dice, 500 + 1200 * force, 0.35f).Decay(0.5f).Even()
        ),
        HighDrums = Drum(0.60f, 0.35f, 0.25f, (force, dice) =>
            Struck.Skin.Hit(168 + 8 * dice.NextSingle(), dice, 700 + 1600 * force, 0.3f).Decay(0.35f).Even()
        ),
        Hands = Drum(0.52f, 0.5f, 0.2f, (force, dice) =>
            Struck
                .Skin.Hit(330 + 20 * dice.NextSingle(), dice, 1500 + 4000 * force, 0.1f)
                .Decay(0.16f)
                .Even()
                .Add(Gust(dice, 0.05f, 2400, 0.8f, new(0, 1, 0.05f, 0)).Even(), 0, 0.5f)
        ),
        Shaker = Drum(0.15f, -0.55f, 0.1f, (_, dice) => Gust(dice, 0.075f, 7200, 0.8f, new(0, 0, 0.018f, 1, 0.075f, 0)).Even()),
        Blocks = Drum(0.26f, -0.5f, 0.35f, (force, dice) => Struck.Wood.Hit(force > 0.75f ? 880 : 660, dice, 4000).Even()),
        Cymbal = Drum(0.26f, 0.25f, 0.3f, (_, dice) => PickupSounds.Cymbal(dice, 2)),
        Sleigh = Drum(0.17f, 0.4f, 0.25f, (_, dice) =>
            Scatter(dice, 0.05f, 7, () => Struck.Glass.Hit(3100 + 2600 * dice.NextSingle(), dice, 14000).Decay(0.16f).Even(), 1.5f).Even()
        ),
        Planks = Drum(0.5f, -0.15f, 0.3f, (force, dice) =>
            Struck.Wood.Hit(118 + 14 * dice.NextSingle(), dice, 700 + 900 * force).Even().Add(Thud(dice, 74, 420), 0, 0.9f).Even()
        ),
        Swell = Drum(0.24f, 0.25f, 0.3f, (_, dice) => PickupSounds.Cymbal(dice, 1.9f).Reverse());

    /// <summary>Three throats that are nearly one, open or half closed.</summary>
    static Take Sing(float hertz, float seconds, float force, Random dice)
    {
        const float release = 0.3f;
        var all = Take.Silence(seconds + release);
        var loudness = new Contour(0, 0, MathF.Min(0.12f, seconds / 2), 1, seconds, 0.8f, seconds + release, 0);
        for (int i = 0; i < 3; i++)
            all.Add(
                new Throat(0.84f + 0.1f * i, 0.04f, 0).Call(
                    seconds + release,
                    hertz * (1 + 0.005f * (i - 1)),
                    force > 0.6f ? "oa" : "uo",
                    loudness,
                    dice,
                    0.1f
                )
            );
        return all.Even().Level(force);
    }

    /// <summary>Five sailors who sing as loud as they can, not all of them at the same moment.</summary>
    static Take Shout(float hertz, float seconds, float force, Random dice)
    {
        const float release = 0.12f;
        var all = Take.Silence(seconds + release);
        var loudness = new Contour(0, 0, 0.03f, 1, seconds * 0.5f, 0.85f, seconds, 0.7f, seconds + release, 0);
        for (int i = 0; i < 5; i++)
            all.Add(
                new Throat(0.95f + 0.07f * i, 0.06f, 0.06f).Call(
                    seconds + release,
                    hertz * (1 + 0.006f * (i - 2)),
                    "hoa",
                    loudness,
                    dice,
                    0.4f
                ),
                0.02f * dice.NextSingle(),
                0.7f + 0.3f * dice.NextSingle()
            );
        return all.Even().Level(force);
    }

    /// <summary>One low tone that takes its time.</summary>
    static Struck Deep => new([1], 0.9f, 0, 0);

    static Musician Drum(float level, float side, float echo, Func<float, Random, Take> stroke) =>
        new((_, _, force, dice) => stroke(force, dice).Level(force), level, side, echo);
}
