/*
 * Builds the sounds of the surroundings, from long loops of wind and water to single falls of
 * snow, iron and rock. Most recipes start with filtered noise as a bed and add layers at given
 * seconds and weights, often small sounds that Scatter strews over a stretch of time. The helpers
 * below the table make those small sounds: Whistle computes its samples directly, and Bird, Chirp
 * and the dolphins are put together from it. The Random handed to a recipe goes through all of its
 * layers, so the order of the draws is part of the result.
 */
using static Content.Foley;

namespace Content;

/// <summary>What is heard of the places along the path: air, water, animals, fire, and things that fall.</summary>
static class PlaceSounds
{
    /// <summary>
    /// What stands before In gets the echo. The cave keeps its noise dry and puts only the bubbles
    /// in the valley, while thunder goes in whole. Bird applies it by itself, so forest and wings
    /// do not do so again, which would echo the calls twice.
    /// </summary>
    static readonly Hall _valley = new(2.6f, 2.2f, 0.3f, 3000);

    /// <summary>
    /// Apart from the dolphins, each looping recipe lays a bed 0.25 seconds longer than its Loop,
    /// so the two numbers change together, along with the last point of a Contour that spans the
    /// bed. The machine needs that rest: its creaks end at 0.9 and 1.85, and the knocks after them
    /// fall at 0.95 and 2.0, the second already at the loop's length. The draught's filter is back
    /// at its first 240 hertz after 4 seconds, so the turn of the loop brings no jump in pitch.
    /// </summary>
    public static readonly SoundRecipe[] All =
    [
        new("waterLoopC", Presence.Back, dice => Stream(dice, 5.25f, 900, 120), Loop: 5),
        new(
            "waterfall",
            Presence.Back,
            dice => Stream(dice, 5.25f, 480, 40).Add(Take.Noise(5.25f, dice).Low(220).Waver(7, 0.3f, dice).Even(), 0, 0.8f),
            Loop: 5
        ),
        new(
            "wind",
            Presence.Ground,
            dice =>
                Take.Noise(8.25f, dice)
                    .Band(new(0, 320, 2, 520, 4, 300, 6.5f, 620, 8.25f, 350), 2.2f)
                    .Waver(0.9f, 0.6f, dice)
                    .Even()
                    .Add(Take.Noise(8.25f, dice).Band(1500, 0.7f).Waver(1.3f, 0.8f, dice).Even(), 0, 0.2f),
            Loop: 8
        ),
        new(
            "forest",
            Presence.Back,
            dice =>
                Take.Noise(9.25f, dice)
                    .Band(1600, 0.5f)
                    .Waver(0.8f, 0.5f, dice)
                    .Even()
                    .Level(0.6f)
                    .Add(Scatter(dice, 7.6f, 13, () => Bird(dice), 1, 0.15f), 0.3f, 0.7f),
            Loop: 9
        ),
        new(
            "cave",
            Presence.Ground,
            dice =>
                Take.Noise(8.25f, dice)
                    .Band(140, 1.4f)
                    .Waver(0.8f, 0.4f, dice)
                    .Even()
                    .Level(0.5f)
                    .Add(Scatter(dice, 5.5f, 8, () => Bubble(dice, 700 + 900 * dice.NextSingle())).In(_valley), 0.3f, 0.9f),
            Loop: 8
        ),
        new(
            "fire",
            Presence.Ground,
            dice =>
                Take.Noise(4.25f, dice)
                    .Low(380)
                    .Waver(9, 0.5f, dice)
                    .Even()
                    .Add(Take.Grains(4.25f, 26, dice).Band(1900, 1.2f).Even(), 0, 0.9f)
                    .Add(Take.Noise(4.25f, dice).High(3500).Waver(15, 0.8f, dice).Even(), 0, 0.12f),
            Loop: 4
        ),
        new(
            "machine",
            Presence.Ground,
            dice =>
                Take.Silence(2.25f)
                    .Add(Creak(dice, 0.8f, new(0, 24, 0.8f, 60), 340), 0.1f, 0.6f)
                    .Add(Creak(dice, 0.7f, new(0, 50, 0.7f, 22), 300), 1.15f, 0.6f)
                    .Add(Struck.Wood.Hit(190, dice, 1800).Even(), 0.95f, 0.8f)
                    .Add(Struck.Wood.Hit(150, dice, 1500).Even(), 2, 0.8f),
            Loop: 2
        ),
        new(
            "dolphins",
            Presence.Middle,
            dice =>
                Scatter(
                        dice,
                        3.8f,
                        9,
                        () => Whistle(2600 + 1800 * dice.NextSingle(), 0.5f - dice.NextSingle(), 0.12f + 0.2f * dice.NextSingle()),
                        1,
                        0.15f
                    )
                    .In(_valley),
            Loop: 4
        ),
        new("thunder", Presence.Back, dice =>
            Take.Noise(0.5f, dice)
                .Band(900, 0.6f)
                .Decay(0.4f)
                .Even()
                .Add(
                    Take.Noise(3.2f, dice)
                        .Low(new(0, 320, 3.2f, 70))
                        .Level(new(0, 0, 0.1f, 1, 0.7f, 0.7f, 3.2f, 0))
                        .Waver(6, 0.8f, dice)
                        .Even(),
                    0.04f,
                    1.2f
                )
                .In(_valley)
        ),
        new("northernLights", Presence.Ground, dice =>
            Hum(6, (Pitch.Of("A4"), 0.5f, 0.7f), (Pitch.Of("E5"), 0.5f, 1.1f), (Pitch.Of("B5"), 0.35f, 1.6f), (Pitch.Of("E6"), 0.2f, 2.3f))
                .Level(new(0, 0, 2, 1, 3.5f, 0.7f, 6, 0))
        ),
        // Each thing in the way is heard before it is seen.
        new(
            "creak",
            Presence.Back,
            dice =>
                Take.Silence(3.25f)
                    .Add(Creak(dice, 1.1f, new(0, 14, 0.6f, 42, 1.1f, 20), 250), 0.3f, 0.8f)
                    .Add(Creak(dice, 0.9f, new(0, 34, 0.9f, 12), 210), 1.8f, 0.7f)
                    .Add(Take.Noise(3.25f, dice).Band(500, 0.8f).Waver(2, 0.6f, dice).Even(), 0, 0.06f),
            Loop: 3
        ),
        // In pairs, so that two of them are heard on the way there.
        new(
            "knocking",
            Presence.Back,
            dice => Take.Silence(3.25f).Add(Row(0.6f, [.. Enumerable.Range(0, 5).Select(_ => Knocks(dice))]), 0.1f),
            Loop: 3
        ),
        new(
            "pebbles",
            Presence.Back,
            dice =>
                Scatter(dice, 2.9f, 46, () => Struck.Stone.Hit(380 + 1300 * dice.NextSingle(), dice, 4500).Even())
                    .Add(Take.Noise(3.25f, dice).Band(310, 1.4f).Waver(9, 0.6f, dice).Even(), 0, 0.4f),
            Loop: 3
        ),
        new(
            "draught",
            Presence.Back,
            dice =>
                Take.Noise(4.25f, dice)
                    .Band(new(0, 240, 1, 380, 2.5f, 260, 4, 240, 4.25f, 255), 1.8f)
                    .Waver(1.7f, 0.4f, dice)
                    .Even()
                    .Add(Take.Noise(4.25f, dice).Low(130).Even(), 0, 0.5f),
            Loop: 4
        ),
        new("trickle", Presence.Back, dice =>
            Scatter(dice, 0.7f, 22, () => Struck.Stone.Hit(500 + 1500 * dice.NextSingle(), dice, 5000).Even(), 1.2f)
                .Add(Take.Grains(0.7f, new(0, 300, 0.7f, 1800), dice).Band(1800, 0.9f).Even(), 0, 0.35f)
        ),
        new("wings", Presence.Middle, dice =>
            Scatter(dice, 1.4f, 34, () => Gust(dice, 0.07f, new(0, 1500, 0.07f, 700), 1, new(0, 0, 0.02f, 1, 0.07f, 0)).Even(), 1.5f)
                .Add(Scatter(dice, 0.7f, 4, () => Bird(dice)), 0.1f, 0.25f)
        ),
        new("snowFall", Presence.Front, dice =>
            Thud(dice, 58, 260)
                .Add(
                    Take.Noise(1.1f, dice)
                        .Band(new(0, 900, 1.1f, 350), 0.7f)
                        .Level(new(0, 0, 0.05f, 1, 0.4f, 0.5f, 1.1f, 0))
                        .Waver(20, 0.5f, dice)
                        .Even(),
                    0,
                    0.9f
                )
                .Add(Take.Grains(1, new(0, 2600, 1, 60), dice).Band(1500, 0.8f).Even(), 0.03f, 0.4f)
        ),
        new("ironFall", Presence.Front, dice =>
            Thud(dice, 62)
                .Add(Struck.Metal.Hit(118, dice, 1800).Decay(1.3f).Even(), 0, 0.9f)
                .Add(Struck.Metal.Hit(277, dice, 3000).Decay(0.8f).Even(), 0.01f, 0.5f)
                .Add(Struck.Metal.Hit(131, dice, 1600).Decay(0.6f).Even(), 0.13f, 0.4f)
                .In(_valley)
        ),
        new("rockFall", Presence.Front, dice =>
            Thud(dice, 50)
                .Add(
                    Scatter(
                        dice,
                        1.2f,
                        40,
                        () => Struck.Stone.Hit(130 + 700 * dice.NextSingle() * dice.NextSingle(), dice, 2500).Even(),
                        1.7f
                    ),
                    0,
                    0.7f
                )
                .Add(Take.Noise(1.3f, dice).Low(300).Level(new(0, 0, 0.08f, 1, 1.3f, 0)).Waver(18, 0.7f, dice).Even(), 0, 0.7f)
                .In(_valley)
        ),
    ];

    /// <summary>Two dry pieces of wood in the wind.</summary>
    static Take Knocks(Random dice)
    {
        // Drawn once, from 290 up to 380, and used for both knocks, so the interval between them
        // stays the same while the pair moves up or down.
        float hertz = 290 + 90 * dice.NextSingle();
        // The second knock follows after 0.1 to 0.15 seconds, well inside the 0.6 between pairs.
        // The recipe sets five pairs from 0.1 to 2.5, and 5 * 0.6 is just the Loop of 3, so the
        // rhythm runs on evenly when it starts over.
        return Struck
            .Wood.Hit(hertz, dice, 2400)
            .Even()
            .Add(Struck.Wood.Hit(hertz * 1.19f, dice, 2000).Even(), 0.1f + 0.05f * dice.NextSingle(), 0.7f);
    }

    /// <summary>
    /// Two separate noises, the upper at 3.2 times the pitch of the lower: 900 gives 2880, and the
    /// waterfall's 480 gives 1536. The bubbles are strewn over 0.2 seconds less than the noise,
    /// 5.05 of 5.25, to leave the last ones room; so seconds has to be more than 0.2.
    /// </summary>
    static Take Stream(Random dice, float seconds, float hertz, int bubbles) =>
        Take.Noise(seconds, dice)
            .Band(hertz, 0.5f)
            .Waver(5, 0.3f, dice)
            .Even()
            .Add(Take.Noise(seconds, dice).Band(hertz * 3.2f, 0.9f).Waver(11, 0.4f, dice).Even(), 0, 0.35f)
            .Add(Scatter(dice, seconds - 0.2f, bubbles, () => Bubble(dice, 350 + 1000 * dice.NextSingle()), 1, 0.1f), 0, 0.4f);

    /// <summary>A few quick whistles that all bend the same way.</summary>
    static Take Bird(Random dice)
    {
        // Drawn once for the whole call, so that its notes belong to one bird. The bend lies
        // between -0.125 and 0.125; its sign decides whether the call rises or falls.
        float hertz = 1900 + 1800 * dice.NextSingle(),
            bend = 0.25f * (dice.NextSingle() - 0.5f),
            seconds = 0.05f + 0.09f * dice.NextSingle();
        // Only a start to add to. Six notes of 0.14 seconds put the last at 5 * 0.14 * 1.5 = 1.05,
        // so the code relies on Add to lengthen the take.
        var call = Take.Silence(0.1f);
        // The count, two to six, is drawn in the initializer and so only once; in the condition it
        // would be drawn again on each round. Add's result is dropped, because it changes call
        // itself. With 2000 hertz, a bend of 0.1 and five notes the pitches are 2000, 2040, 2080,
        // 2120 and 2160. The product bend * i comes first to keep the division in floats: i /
        // notes alone would be 0.
        for (int i = 0, notes = 2 + dice.Next(5); i < notes; i++)
            call.Add(Whistle(hertz * (1 + bend * i / notes), bend * 1.6f, seconds), i * seconds * 1.5f);
        // After the loop, so that the notes share one echo instead of each bringing its own.
        return call.In(_valley);
    }

    /// <summary>Two quick notes that bend upwards, as of a very small bird.</summary>
    public static Take Chirp(float hertz, Random dice) =>
        Whistle(hertz * (0.97f + 0.06f * dice.NextSingle()), 0.35f, 0.05f).Add(Whistle(hertz * 1.2f, 0.25f, 0.045f), 0.05f, 0.8f);

    /// <summary>
    /// Glides from hertz to hertz * (1 + bend) in the given seconds: 2000 with a bend of 0.35 ends
    /// near 2700, and a negative bend falls. A bend below -1 would take the frequency through zero.
    /// </summary>
    static Take Whistle(float hertz, float bend, float seconds)
    {
        // Silence serves as the buffer; its length in samples sets the length of the loop below.
        var take = Take.Silence(seconds);
        // Carried from sample to sample, so that the wave stays unbroken while its frequency
        // changes.
        float phase = 0;
        for (int i = 0; i < take.Samples.Length; i++)
        {
            // Runs from 0 to just below 1. Without the cast the division would be between ints and
            // give 0 throughout.
            float share = (float)i / take.Samples.Length;
            // The second sine is half a wave over the whole note: 0 at the start, 1 in the middle
            // and almost 0 at the end, so the whistle begins and ends without a click.
            take.Samples[i] = MathF.Sin(phase) * MathF.Sin(MathF.PI * share);
            // Adds the turn of one sample at the present frequency. Multiplying that frequency by
            // the time passed would bend twice as far: 2000 hertz with 0.35 would end at 3400
            // instead of 2700.
            phase += MathF.Tau * hertz * (1 + bend * share) / Take.Rate;
        }
        return take;
    }
}
