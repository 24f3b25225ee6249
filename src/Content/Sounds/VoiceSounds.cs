/*
 * Describes, as recipes, the runner's voice for two speakers and the sounds of the beasts. A
 * recipe carries a name, a presence and a maker that takes a Random and returns a Take, so the
 * sound itself is rendered only when its maker runs. Voices gives the same six recipes for any
 * speaker; All joins those of the usual speakers with three for the beasts, while Of hands one
 * speaker's recipes straight to SoundLibrary. Beast layers two Throat voices, and both the roar
 * and Pack are built on it. Randomness comes from the dice passed in, so changing the order of
 * draws changes the sound.
 */
using static Content.Foley;

namespace Content;

/// <summary>The runner's grunts and screams, each also in a higher voice, and the beasts behind.</summary>
static class VoiceSounds
{
    /// <summary>
    /// Shared by the roar, the pack and the scream, so a change here is heard in all three.
    /// </summary>
    static readonly Hall _ravine = new(2.0f, 1.1f, 0.14f);

    /// <summary>
    /// Has to stand above All: static fields are filled from top to bottom, and All walks through
    /// this array at once. Below it, the array would still be null and SelectMany would throw. The
    /// first value is added to each recipe's name, so "Female" turns "scream" into "screamFemale"
    /// and the empty one leaves it as it is.
    /// </summary>
    static readonly Speaker[] _usual = [new("", 1, 1), new("Female", 1.72f, 0.84f)];

    /// <summary>
    /// The looped breath starts a gust at seconds 0, 1, 2 and 3 and a short one at 4, which is also
    /// the value of Loop; change the spacing and the loop together.
    /// </summary>
    public static readonly SoundRecipe[] All =
    [
        .. _usual.SelectMany(Voices),
        new("izododRoar", Presence.Front, dice => Beast(dice, 1.5f, 1.7f, [0, 110, 0.12f, 135, 0.8f, 105, 1.5f, 55], "aaoao").In(_ravine)),
        new("izodods", Presence.Front, Pack, Takes: 3),
        new(
            "izododBreath",
            Presence.Ground,
            dice =>
                Breath(dice, 0.85f, 700, 1)
                    .Add(Breath(dice, 0.85f, 420, 1.2f), 1, 1)
                    .Add(Breath(dice, 0.85f, 720, 0.9f), 2)
                    .Add(Breath(dice, 0.85f, 400, 1.2f), 3)
                    .Add(Breath(dice, 0.25f, 700, 1), 4),
            Loop: 4
        ),
    ];

    /// <summary>All that one runner can say, in the order in which the game lists its effects.</summary>
    static IEnumerable<SoundRecipe> Voices(Speaker who) =>
        [
            new(
                "gruntTrip" + who.Name,
                Presence.Front,
                dice =>
                    who.Call(
                            dice,
                            0.42f,
                            [0, 190, 0.08f, 260, 0.42f, 125],
                            "hahou",
                            new(0, 0, 0.02f, 1, 0.2f, 0.75f, 0.42f, 0),
                            0.8f,
                            0.25f
                        )
                        .Add(Gust(dice, 0.2f, 1300, 1, new(0, 0, 0.02f, 1, 0.2f, 0)).Even(), 0.04f, 0.12f),
                Takes: 3
            ),
            new("gruntJump" + who.Name, Presence.Middle, dice => Grunt(who, dice, 0.16f + 0.16f * dice.NextSingle()), Takes: 8),
            new(
                "gruntJumpLand" + who.Name,
                Presence.Middle,
                dice =>
                    who.Call(dice, 0.2f, [0, 150, 0.2f, 95], "ohu", new(0, 0, 0.02f, 1, 0.09f, 0.7f, 0.2f, 0), 0.35f, 0.1f, 0.12f)
                        .Add(Thud(dice, 88, 600), 0, 0.7f),
                Takes: 4
            ),
            new(
                "splat" + who.Name,
                Presence.Front,
                dice =>
                    Thud(dice, 70, 900)
                        .Add(Struck.Stone.Hit(170, dice, 1500).Even(), 0, 0.5f)
                        .Add(
                            who.Call(
                                dice,
                                0.34f,
                                [0, 230, 0.34f, 100],
                                "ohum",
                                new(0, 0, 0.015f, 1, 0.12f, 0.6f, 0.34f, 0),
                                0.7f,
                                0.35f,
                                0.1f
                            ),
                            0.02f,
                            0.9f
                        ),
                Takes: 2
            ),
            new("scream" + who.Name, Presence.Front, dice =>
                who.Call(
                        dice,
                        1.7f,
                        [0, 260, 0.12f, 420, 0.5f, 445, 0.75f, 400, 1.7f, 250],
                        "haaaaho",
                        new(0, 0, 0.05f, 1, 0.9f, 0.7f, 1.7f, 0),
                        0.95f,
                        0.18f,
                        0.1f
                    )
                    .Low(new(0, 9000, 0.7f, 6000, 1.7f, 1500))
                    .In(_ravine)
            ),
            new(
                "woohoo" + who.Name,
                Presence.Middle,
                dice =>
                    who.Call(dice, 0.28f, [0, 190, 0.12f, 250, 0.28f, 235], "uou", new(0, 0, 0.04f, 1, 0.2f, 0.8f, 0.28f, 0), 0.6f)
                        .Add(
                            who.Call(
                                dice,
                                0.62f,
                                [0, 280, 0.14f, 400, 0.35f, 385, 0.62f, 270],
                                "huuuo",
                                new(0, 0, 0.05f, 1, 0.4f, 0.8f, 0.62f, 0),
                                0.7f,
                                0.05f,
                                0.1f
                            ),
                            0.22f + 0.08f * dice.NextSingle()
                        ),
                Takes: 4
            ),
        ];

    /// <summary>
    /// The spread runs the query to its end, so each sound has been made before this returns, in
    /// the order of Voices.
    /// </summary>
    public static Sound[] Of(Speaker who) => [.. Voices(who).Select(SoundLibrary.Make)];

    /// <summary>Three throats, each time in another order, and the paws of all.</summary>
    static Take Pack(Random dice)
    {
        // Held as functions so that nothing is rendered before the shuffle; the draws from the
        // dice then follow the shuffled order.
        Func<Take>[] throats =
        [
            () => Beast(dice, 0.6f, 1.5f, [0, 90, 0.2f, 140, 0.6f, 80], "uao"),
            () => Beast(dice, 0.5f, 1.25f, [0, 130, 0.2f, 190, 0.5f, 120], "oah").Level(0.7f),
            () => Beast(dice, 1.0f, 1.8f, [0, 65, 0.3f, 105, 1, 60], "moaao"),
        ];
        dice.Shuffle(throats);
        // The throats are rendered first, then nine thuds, each with its own value from 60 to 72.
        // The hall comes last and so covers voices and paws alike.
        return Row(0.36f, [.. throats.Select(throat => throat())])
            .Add(Row(0.17f, [.. Enumerable.Range(0, 9).Select(_ => Thud(dice, 60 + 12 * dice.NextSingle(), 350))]), 0.1f, 0.45f)
            .In(_ravine);
    }

    /// <summary>
    /// Spelled only with letters that have an entry in the vowel table of Throat, where looking up
    /// any other letter throws.
    /// </summary>
    static readonly string[] _efforts = ["hao", "hu", "hae", "ohu", "eh", "hoa", "uh", "ha"];

    /// <summary>No effort sounds like the one before: some are long and rise, some are cut short.</summary>
    static Take Grunt(Speaker who, Random dice, float seconds)
    {
        // The peak of 190 to 240 lies above any start (135 to 165) and any end (125 to 185), so
        // the pitch always rises and then falls. It comes after 20 to 70 % of the time: for 0.2
        // seconds, between 0.04 and 0.14. An early peak leaves mostly a fall, a late one mostly a
        // rise.
        float top = 190 + 50 * dice.NextSingle(),
            at = seconds * (0.2f + 0.5f * dice.NextSingle()),
            end = 125 + 60 * dice.NextSingle();
        // The times in the loudness contour rise only while half of seconds is more than 0.02; the
        // jump passes 0.16 to 0.32.
        return who.Call(
            dice,
            seconds,
            [0, 135 + 30 * dice.NextSingle(), at, top, seconds, end],
            _efforts[dice.Next(_efforts.Length)],
            new(0, 0, 0.02f, 1, seconds * 0.5f, 0.8f, seconds, 0),
            0.35f + 0.4f * dice.NextSingle(),
            0.05f + 0.1f * dice.NextSingle()
        );
    }

    /// <summary>Two throats in one: a growl, and a rumble an octave below it.</summary>
    static Take Beast(Random dice, float seconds, float size, float[] pitch, string mouth)
    {
        // Times and pitches alternate in the list, so only the odd places are halved: 0, 90, 0.2,
        // 140 becomes 0, 45, 0.2, 70. Halving the even ones as well would squeeze the melody in
        // time.
        float[] below = [.. pitch.Select((value, i) => i % 2 == 0 ? value : value * 0.5f)];
        // Both throats use this one contour and so swell and fade together. Its times stay in
        // order only if seconds is above about 0.17, because 0.1 must come before 60 % of the
        // length.
        var loudness = new Contour(0, 0, 0.1f, 1, seconds * 0.6f, 0.8f, seconds, 0);
        // With a roughness of 0.75 and 0.9, every other pulse drops to 0.475 and 0.37 of its
        // strength, which makes the growl. The lower throat is 1.2 times as long, so its
        // resonances lie lower, too. Drive, Waver and Even work on the sum, not on each voice.
        return new Throat(size, 0.35f, 0.75f)
            .Call(seconds, new(pitch), mouth, loudness, dice, 0.8f)
            .Add(new Throat(size * 1.2f, 0.2f, 0.9f).Call(seconds, new(below), mouth, loudness, dice, 0.6f), 0, 0.8f)
            .Drive(2.2f)
            .Waver(27, 0.35f, dice)
            .Even();
    }

    /// <summary>
    /// The pitch climbs from 70 % of hertz to its full value at half time and sinks to 80 %: 490,
    /// 700, 560 for 700. Loudness peaks a little earlier, at 45 %. The inner times scale with
    /// seconds, so short and long breaths keep one shape.
    /// </summary>
    static Take Breath(Random dice, float seconds, float hertz, float level) =>
        Gust(
                dice,
                seconds,
                new(0, hertz * 0.7f, seconds * 0.5f, hertz, seconds, hertz * 0.8f),
                1.3f,
                new(0, 0, seconds * 0.45f, level, seconds, 0)
            )
            .Waver(24, 0.4f, dice);
}
