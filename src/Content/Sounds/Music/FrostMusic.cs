/*
 * Writes two looping pieces as text and has them rendered to sound: 72 short bars in threes for
 * the run, 24 slower bars for the menu. Both methods build a Score with one chord for each bar,
 * lay parts on it with Play, and end with Record, which mixes what was laid down before it. The
 * eight-bar tunes fit one row of eight chords, so in the run they enter at bars 9, 17, 25 and so
 * on, and Tower can sound under Theme or Answer. Named notes stay as written, while numbered steps
 * move with the chord of their bar.
 */
using static Content.Musician;

namespace Content;

/// <summary>The frozen wall: a darker mode that sways in threes, a choir of guards, bells like ice, and horns that call from tower to tower.</summary>
static class FrostMusic
{
    const string Theme = """
        A4 - - E5 - - | D5 - C5 B4 - - | C5 - - D5 - E5 | B4 - - - - . | A4 - - E5 - - | F5 - E5 D5 - C5 | B4 - C5 D5 - B4 | A4 - - - - .
        """;

    const string Answer = """
        E5 - - A5 - - | G5 - F5 E5 - - | F5 - - E5 - D5 | E5 - - - - . | E5 - - A5 - - | A5 - G5 F5 - E5 | E5 - D5 D5 - B4 | C5 - - A4 - .
        """;

    const string Tower = """
        A3 - - E4 - - | D4 - - B3 - - | C4 - - A3 - C4 | E4 - - - - . | A3 - - E4 - - | F4 - - A4 - F4 | E4 - D4 E4 - G4 | A4 - - - - .
        """;

    /// <summary>
    /// One root for each bar of an eight-bar round. Run strings nine rounds together, 9 x 8 = 72
    /// bars, and that count alone sets the length of the piece.
    /// </summary>
    const string Chords = "AGFE AFEA ";

    public static Sound Run()
    {
        var score = new Score("Music/frost", 100, -14.5f, string.Concat(Enumerable.Repeat(Chords, 9)))
        {
            // Two beats at 100 a minute make a bar of 1.2 seconds. A word stands for four bars, so
            // 18 words cover the 72; one more round of chords needs two more words.
            Beats = 2, Phrases = "calls calls tune tune tune tune horns horns calm calm all all all all horns horns all all",
        };
        const string ice = "8 10 12 15 12 10 | 8 12 15 17 15 12";

        // Two bars of each part belong to the small drums, which run towards the next one.
        void Ride(int first, float force, bool isFull)
        {
            score.Play(GreatDrum, first, first + 5, isFull ? "X..x.x | X.xx.X" : "X..x.. | X..x.x", force);
            score.Play(Drums, first, first + 5, isFull ? "..x.xx | .xx.xx" : "..o..x | ..o.xx", force * 0.9f);
            // The beat above stops after six bars to leave room for this. The second bar holds
            // twelve signs instead of six, so its strokes come twice as fast, 0.1 seconds apart.
            score.Play(Drums, first + 6, first + 7, "x..x.x | xxxxxxXXXXXX", force);
            score.Play(Shaker, first, first + 7, "Xoxxox", force);
            score.Play(Bass, first, first + 7, isFull ? "1 . 1 5 . 8 | 1 . 1 5 . 3" : "1 - . 1 5 . | 1 - . 5 8 .", force);
        }

        // The first tower calls, the next one answers, and far below the guards begin to hum.
        score.Play(Horns, 1, 8, "A3 - - E4 - - | - - - . . . | A3 - - F4 - - | E4 - - - - . | . . . . . . | A3 - - E4 - - | G4 - - - D4 - | E4 - - - - .", 0.85f);
        score.Play(Choir, 1, 8, "1 - - - - -", 0.4f);
        score.Play(Bells, 1, 8, ice, 0.45f);
        score.Play(GreatDrum, 1, 6, "X..... | X....x", 0.85f);
        score.Play(Drums, 7, 8, "x..x.x | xxxxxxXXXXXX", 0.9f);

        Ride(9, 0.8f, isFull: false);
        // Loud enough to keep the choir on its open "oa", which needs a force above 0.6: a note
        // between the beats gets 0.82 x 0.8 = 0.656, and chance leaves at least 0.94 of that,
        // 0.617. At 0.4, as in the opening, it sings "uo".
        score.Play(Choir, 9, 16, Theme, 0.8f);
        score.Play(Harp, 9, 16, "1 5 8 10 8 5", 0.6f);
        score.Play(LowHorns, 9, 16, "1 - - - - .", 0.45f);

        Ride(17, 0.85f, isFull: false);
        score.Play(Choir, 17, 24, Answer, 0.85f);
        score.Play(Bells, 17, 24, ice, 0.6f);
        score.Play(Lute, 17, 24, "1 8 5 8 1 8", 0.7f);
        score.Play(LowHorns, 17, 24, "1 - - 5 - -", 0.55f);

        // The full band, with horns.
        Ride(25, 0.92f, isFull: true);
        score.Play(Cymbal, 25, 25, "x..", 0.9f);
        score.Play(Horns, 25, 32, Tower, 0.95f);
        score.Play(LowHorns, 25, 32, "1 - 1 1 - 1", 0.65f);
        score.Play(Choir, 25, 32, "5 - - - - -", 0.45f);

        // A calm part, like a still night in which snow falls.
        score.Play(Choir, 33, 40, "A4 - - - - - | B4 - - - - - | A4 - - C5 - - | B4 - - - - . | E5 - - - - - | C5 - - - - - | B4 - - G4 - - | A4 - - - - .", 0.5f);
        score.Play(Bells, 33, 40, "15 . 12 . 10 . | 12 . 17 . 12 .", 0.55f);
        score.Play(Harp, 33, 40, "1 . 5 . 8 .", 0.55f);
        score.Play(GreatDrum, 33, 38, "x.....", 0.5f);
        score.Play(Drums, 39, 40, "o..o.x | xxxxxxXXXXXX", new Contour(0, 0.5f, 2, 1));
        score.Play(Swell, 40, 40, "x.");

        // Bars 57 to 64 are missing here because the horns take them below. Parts are placed by
        // bar number, so the order of calls does not move them in time; it only changes the seed
        // of their small chance variations.
        foreach (var (first, tune) in ((int, string)[])[(41, Theme), (49, Answer), (65, Theme)])
        {
            Ride(first, 1, isFull: true);
            score.Play(Cymbal, first, first, "x..", 0.9f);
            score.Play(Choir, first, first + 7, tune, 1);
            score.Play(Horns, first, first + 7, Tower, 0.75f);
            score.Play(LowHorns, first, first + 7, "1 - 1 1 - 1", 0.75f);
            score.Play(Bells, first, first + 7, ice, 0.65f);
            score.Play(Lute, first, first + 7, "1 8 5 8 1 8", 0.8f);
        }

        // The horns of the towers once more, without the choir.
        Ride(57, 0.85f, isFull: true);
        score.Play(Horns, 57, 64, Tower, 0.85f);
        score.Play(Harp, 57, 64, ice, 0.7f);
        return score.Record();
    }

    public static Sound Menu()
    {
        var score = new Score("Music/frost-menu", 84, -18, "AFCE AFGE AFGE AFDE AFCE AFCE");
        score.Play(Harp, 1, 24, "8 . 12 . 15 . 12 10 | 8 . 12 . 17 . 15 12", 0.9f);
        score.Play(LowHorns, 1, 24, "1 - - - - - - .", 0.32f);
        score.Play(Flute, 1, 8, "E5 - - - C5 - A4 - | C5 - - - - - F5 - | E5 - - - G4 - C5 - | B4 - - - - - . . | E5 - - - C5 - A4 - | F5 - - - - - A5 - | G5 - - - D5 - F5 - | E5 - - - - - . .", 0.5f);
        score.Play(Bass, 1, 24, "1 - - - - - 5 - | 1 - - - - - - -", 0.55f);
        score.Play(Horns, 9, 12, "A3 - - - E4 - - - | F4 - - - C4 - - - | G4 - - - D4 - - - | E4 - - - - - . .", 0.4f);
        score.Play(Blocks, 9, 20, "......o......... | ..........o.o...", 0.45f);
        score.Play(GreatDrum, 9, 20, "x............... | x.......o.......", 0.4f);
        // The flute leaves bars 9 to 12 to the horns and stops after bar 20, so that harp, low
        // horns and bass alone lead back to the start.
        score.Play(Flute, 13, 20, "A4 - - - C5 - E5 - | F5 - - - - - E5 C5 | D5 - - - F5 - A5 - | G5 - - - E5 - B4 - | C5 - - - E5 - A5 - | A5 - - - G5 F5 C5 - | E5 - - - C5 - G4 - | B4 - - - - - . .", 0.5f);
        score.Play(SecondLute, 17, 20, ". . 8 - . . 10 - | . . 8 - 12 - 8 -", 0.45f);
        return score.Record();
    }
}
