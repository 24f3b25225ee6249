/*
 * Checks synthesised audio by measuring its samples. Effects are tested for peak, loudness, a
 * quiet start and a quiet end or loop seam, and instruments for pitch, by comparing a note with
 * itself twenty waves later. The score tests put a recording function in place of an instrument:
 * it writes down the pitch it is asked for and returns a take of one sample, so that notes can be
 * compared as a list and, in a finished recording, each one shows as a single spike.
 */
using Zephyrine;

namespace Content.Tests;

public class SoundLibraryTests
{
    /// <summary>What answers a touch or a prize, and must be heard at once.</summary>
    static readonly string[] _answers =
    [
        "angelWings",
        "bonusMeterFull",
        "bonusPickup",
        "buttonClick",
        "cardFlip",
        "cashRegister",
        "chestOpen",
        "coin",
        "gem",
        "recharged",
    ];

    [Fact]
    public void Sound_effects_are_evenly_loud_and_begin_and_end_without_a_click()
    {
        // Effects are made on several threads at once, so making one must not lean on state that
        // making another changes.
        Parallel.ForEach(SoundLibrary.Effects, effect =>
        {
            var sound = SoundLibrary.Make(effect);
            float[] samples = [.. sound.Samples.ToArray().Select(s => s / 32768f)];
            float peak = samples.Max(Math.Abs),
                widest = Jumps(samples).Max();
            Assert.True(peak is > 0.05f and < 0.9f, $"{effect.Name}: peak {peak}");
            Assert.True(Math.Abs(samples[0]) < 0.003f, $"{effect.Name} starts with a click");
            float loudness = Master.Loudness(samples);
            Assert.True(
                Math.Abs(loudness - (float)effect.Presence) < 1,
                $"{effect.Name}: {loudness} decibels instead of {(int)effect.Presence}"
            );
            // The peak itself passes the search, so an index is always found. It must lie within
            // the first twentieth of a second: at a rate of 40000, before sample 2000.
            if (_answers.Contains(effect.Name))
                Assert.True(Array.FindIndex(samples, s => Math.Abs(s) > peak / 4) < 0.05f * sound.Rate, $"{effect.Name} comes late");
            // A loop jumps from its last sample back to LoopStart, and that step may be as wide as
            // the widest between two neighbours within the sound. Without a loop the sound must
            // have sunk to 0.003 or less.
            float last = effect.Loop > 0 ? Math.Abs(samples[^1] - samples[sound.LoopStart]) - widest : Math.Abs(samples[^1]) - 0.003f;
            Assert.True(last <= 0, $"{effect.Name} ends with a click");
        });
    }

    static IEnumerable<float> Jumps(float[] samples) => samples.Zip(samples.Skip(1), (a, b) => Math.Abs(b - a));

    /// <summary>Laid under a longer sound, they would else break off in the middle of it.</summary>
    [Fact]
    public void Grains_of_a_sound_have_died_away_when_they_end()
    {
        for (int seed = 0; seed < 30; seed++)
            Assert.Equal(0, Take.Grains(0.12f, 3000, new(seed)).Band(900).Even().Samples[^1], 0.01f);
    }

    [Theory]
    [InlineData("D3")]
    [InlineData("A4")]
    [InlineData("F5")]
    public void Synthesised_instruments_are_in_tune(string note)
    {
        var dice = new Random(1);
        float hertz = Pitch.Of(note);
        foreach (
            var take in new[]
            {
                Plucked.Lute.Note(hertz, 1, 0.8f, dice),
                Blown.Flute.Note(hertz, 1, 0.8f, dice),
                Blown.Horns.Note(hertz, 1, 0.8f, dice),
            }
        )
        {
            // Twenty waves later the sound is most like itself at exactly the right distance.
            float waves = 20 * Take.Rate / hertz;
            // Tries each whole lag from 98 to about 102 percent of twenty waves and keeps the one
            // with the largest sum of products. Over twenty waves, rounding to whole samples stays
            // small beside the 0.3 percent, about five cents, allowed below.
            int best = Enumerable
                .Range((int)(waves * 0.98f), (int)(waves * 0.04f) + 2)
                .MaxBy(lag => Enumerable.Range(6000, 8000).Sum(i => take.Samples[i] * take.Samples[i + lag]));
            Assert.Equal(1, best / waves, 0.003f);
        }
    }

    [Fact]
    public void Each_runner_can_say_the_voice_effects_in_the_order_in_which_the_game_asks_for_them()
    {
        string[] asked = [.. Enum.GetNames<AudioManager.Effects>().SkipWhile(static name => name != "gruntTrip").Take(6)];
        // Keeps the library's own order and drops all other names, so a missing, doubled or
        // swapped voice effect fails.
        Assert.Equal(asked, SoundLibrary.Effects.Select(static effect => effect.Name).Where(asked.Contains));
    }

    [Fact]
    public void A_bass_line_takes_the_nearest_note_of_each_next_chord()
    {
        var heard = new List<float>();
        var bass = new Musician((hertz, _, _, _) => Note(hertz), 1, 0, 0, Walks: true);
        var score = new Score("test", 120, -20, "DCAGE");
        score.Play(bass, 1, 5, "1 . . .");
        score.Record();
        // C2 falls three semitones to A1. G1 would be only two further down, yet G2 is expected:
        // here the line turns upwards instead of going below A1.
        Assert.Equal(new[] { "D2", "C2", "A1", "G2", "E2" }.Select(Pitch.Of), heard);

        Take Note(float hertz)
        {
            heard.Add(hertz);
            return new Take([1]);
        }
    }

    [Fact]
    public void A_written_score_gives_each_note_its_time_and_the_pitch_of_its_chord()
    {
        var heard = new List<(float Hertz, float Seconds)>();
        var player = new Musician(
            (hertz, seconds, _, _) =>
            {
                // A note is asked for at 0.96 of its written time, and dividing undoes that: 0.48
                // seconds become 0.5, one beat at 120 a minute.
                heard.Add((hertz, MathF.Round(seconds / 0.96f, 2)));
                return new Take([1]);
            },
            1,
            0,
            0,
            3
        );
        var score = new Score("test", 120, -20, "DG");
        score.Play(player, 1, 2, "1 - 5 . | A4 8 - - | never");
        var sound = score.Record();

        // In D the steps 1 and 5 are D3 and A3, in G the step 8 is G4, while A4 is 440 hertz under
        // any chord. A dash adds half a second to the note before it and a point is silent. The
        // third bar lies beyond the two asked for and is not played.
        Assert.Equal([(Pitch.Of("D3"), 1), (Pitch.Of("A3"), 0.5f), (440, 0.5f), (Pitch.Of("G4"), 1.5f)], heard);
        // Two bars, and both again for the loop.
        Assert.Equal((8 * Mixer.Rate, 4 * Mixer.Rate), (sound.Frames, sound.LoopStart));
        // A frame holds two samples, of which 2 * i reads the first. Takes of one sample make each
        // loud frame the start of a note.
        int[] strokes = [.. Enumerable.Range(0, sound.Frames).Where(i => sound.Samples.Span[2 * i] > 3000)];
        Assert.All(strokes.Zip([0, 1, 2, 2.5f, 4, 5, 6, 6.5f]), pair => Assert.Equal(pair.Second, (float)pair.First / Mixer.Rate, 0.01f));
        // Zip stops at the shorter list, so only this count notices a missing or extra stroke.
        Assert.Equal(8, strokes.Length);
    }
}
