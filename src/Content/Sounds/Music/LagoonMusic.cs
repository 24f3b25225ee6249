/*
 * Builds two looping pieces from text: 48 swinging bars for the run and 24 straight ones for the
 * menu. Run lays a rhythm of eight bars at a time with its local Dance, sets tunes and broken
 * chords over it, and leaves it out of the slow bars 33 to 40. Theme and Answer are written over
 * the same eight chords, so they can follow each other and later sound together. In both methods
 * Record comes last, since it mixes only the parts already given to the Score.
 */
using static Content.Musician;

namespace Content;

/// <summary>The lagoon: a bright mode that swings, sung by wooden bars and answered by strings, over many hands and bells like drops of water.</summary>
static class LagoonMusic
{
    /// <summary>
    /// Bars are cut at "|" and then trimmed, so the one at the end of the first line is needed to
    /// part bars four and five. Another after the last bar would add a ninth, silent one.
    /// </summary>
    const string Theme = """
        E5 - G5 - - E5 C5 - | F5 - A5 - - F5 C5 - | G5 - F5 - D5 - B4 - | C5 - - E5 - - . . |
        E5 - A5 - - G5 E5 - | F5 - E5 - C5 - A4 - | B4 - D5 - G5 - F5 - | E5 - - C5 - - . .
        """;

    const string Answer = """
        C6 - - B5 - G5 E5 - | A5 - - G5 - F5 C5 - | D5 - G5 - B5 - A5 - | G5 - - E5 - - . . |
        A5 - - G5 - E5 C5 - | F5 - A5 - C6 - A5 - | B5 - A5 - G5 - D5 - | C5 - - E5 G5 - . .
        """;

    const string Swaying = "1 . 5 . 8 . . 10 . 8 . 5 . 8 . . | 1 . 5 . 10 . . 8 . 12 . 10 . 8 . .", Rolling = "8 5 10 5 8 12 10 5 8 5 10 5 12 10 8 5";
    /// <summary>
    /// A bar without spaces inside is read letter by letter, so these sixteen signs are sixteenths.
    /// One space within a bar would make it split at spaces instead, as the steps above need
    /// because "10" is two letters.
    /// </summary>
    const string Palms = "..o.x.o...o.x.xo | ..o.x.o.x.o.x.xx";

    /// <summary>The bass, louder than elsewhere: there is no great drum here.</summary>
    static readonly Musician _bass = Bass with { Level = 1 };

    public static Sound Run()
    {
        // At a swing of 0.6 the second half of a beat starts late: what stands at 0.5 moves to
        // 0.6, at 0.25 to 0.3 and at 0.75 to 0.8. A beat lasts 0.556 seconds, so an off-beat
        // eighth comes 0.333 seconds after the beat instead of 0.278.
        var score = new Score("Music/lagoon", 108, -12.5f, "CFGC AFGC CFGC AFGC CFGC AFGC FGAA FGCC FCGA FCGG CFGC AFGC") { Swing = 0.6f, Phrases = "drums drums tune tune tune tune horns horns calm calm all all" };

        // No great drum here: many hands, and a fill before each new part.
        void Dance(int first, float force, bool isFull)
        {
            // Hands play seven bars and the other drums six, so the band thins out before the high
            // drums fill the eighth alone, over shaker and bass.
            score.Play(Hands, first, first + 6, isFull ? "x.o.X.o.x.oxX.ox | x.o.X.oxx.o.X.xx" : Palms, force);
            score.Play(HighDrums, first, first + 5, isFull ? "X..x..X...X.x.X." : "X.....x.X.......", force * 0.8f);
            score.Play(HighDrums, first + 7, first + 7, "x.x.x.xxX.XxXXXX", force);
            score.Play(Drums, first, first + 5, "X.......x..x....", force * 0.8f);
            score.Play(Shaker, first, first + 7, "xoXoxoXoxoXoxoXo", force);
            score.Play(_bass, first, first + 7, isFull ? "1 - 5 1 - 5 8 - | 1 - 5 1 8 - 5 3" : "1 - - 5 - - 8 - | 1 - - 5 - 8 5 -", force);
        }

        // The opening, like a wave that runs up the sand; the hand drums already play.
        score.Play(Marimba, 1, 8, Swaying, 0.85f);
        score.Play(Bells, 1, 4, ". . 15 . . . 12 . | . . 17 . . . . .", 0.6f);
        Dance(1, 0.7f, isFull: false);

        // The wooden bars have the tune, and strings answer.
        Dance(9, 0.85f, isFull: false);
        score.Play(Wood, 9, 16, Theme, 0.9f);
        score.Play(SecondLute, 9, 16, ". 8 . 10 . 8 . 10", 0.4f);
        score.Play(LowHorns, 9, 16, "1 - - - - - - .", 0.3f);

        Dance(17, 0.9f, isFull: false);
        score.Play(Duet, 17, 24, Answer, 1);
        // Lower takes one from each digit, so C6 becomes C5. That suits only named notes: a step
        // such as "10" would turn into "0/", which cannot be read as a number.
        score.Play(Lute, 17, 24, Score.Lower(Answer), 0.9f);
        score.Play(SecondLute, 17, 24, ". . 8 . . 8 . .", 0.6f);
        score.Play(Marimba, 17, 24, Rolling, 0.45f);
        score.Play(Bells, 17, 24, ". . . . 15 . 12 . | . . . . . . 17 .", 0.5f);

        // The full band, like ships that come in under full sail.
        Dance(25, 0.92f, isFull: true);
        score.Play(Cymbal, 25, 25, "x...", 0.9f);
        score.Play(Horns, 25, 32, "A3 - - C4 - - F4 - | G4 - - D4 - - B3 - | C4 - - E4 - - A4 - | E4 - - - - - . . | A3 - - C4 - - F4 - | G4 - F4 - D4 - B3 - | C4 - D4 - E4 - G4 - | E4 - - - - - . .", 0.95f);
        score.Play(LowHorns, 25, 32, "1 - - 1 - - 5 -", 0.6f);
        score.Play(Marimba, 25, 32, Rolling, 0.7f);

        // A slow part, like a look below the surface.
        score.Play(Bells, 33, 40, "8 . 12 . 15 . 17 . | 15 . 12 . 10 . 12 .", 0.95f);
        score.Play(Harp, 33, 40, "1 5 8 10 12 10 8 5", 0.85f);
        score.Play(Wood, 33, 40, "C5 - - - - - A4 - | G4 - - - E4 - - - | D5 - - - - - B4 - | C5 - - - - - E5 - | F5 - - - - - C5 - | E5 - - - G4 - - - | B4 - - - - - - - | D5 - - - - - . .", 0.85f);
        score.Play(LowHorns, 33, 40, "1 - - - - - - .", 0.6f);
        score.Play(_bass, 33, 40, "1 - - - - - 5 -", 0.6f);
        score.Play(Shaker, 37, 40, "x.o.x.o.x.o.x.o.", 0.6f);
        // The curve counts bars from the part's own first one: force 0.5 as bar 39 begins, 1 as
        // bar 40 ends.
        score.Play(Hands, 39, 40, "..o...o...x...x. | x.x.x.x.xxxxXXXX", new Contour(0, 0.5f, 2, 1));
        score.Play(Swell, 40, 40, "x...");

        Dance(41, 1, isFull: true);
        // A text of four bars over five bars starts again at the last, so the cymbal sounds at
        // bars 41 and 45.
        score.Play(Cymbal, 41, 45, "x... | .... | .... | ....");
        score.Play(Wood, 41, 48, Theme, 1);
        score.Play(Duet, 41, 48, Answer, 0.6f);
        score.Play(Marimba, 41, 48, Rolling, 0.6f);
        score.Play(Horns, 41, 48, "1 - - 5 - - 5 - | 8 - - 5 - - 3 -", 0.75f);
        score.Play(LowHorns, 41, 48, "1 - - 1 - - 5 -", 0.65f);
        return score.Record();
    }

    public static Sound Menu()
    {
        var score = new Score("Music/lagoon-menu", 88, -17.5f, "AFCG FCFG CFGC FCAG CFCG CFCG");
        score.Play(Harp, 1, 24, "1 . 5 . 8 . 10 . 12 . 10 . 8 . 5 .", 0.9f);
        score.Play(Bells, 1, 24, ". . . . 15 . . . | . . 12 . . . 17 . | . . . . . . 12 . | . . . . . . . .", 0.55f);
        score.Play(Marimba, 1, 20, "8 . . 10 . . 12 . | . . 10 . . 8 . .", 0.6f);
        // Flute and second flute take eight bars each, from opposite sides. After bar 16 no tune
        // is left, and after bar 20 the hands, shaker and marimba stop too, which thins the end
        // before the loop.
        score.Play(Flute, 1, 8, "E5 - - - A4 - C5 - | F5 - - - - - E5 C5 | E5 - - - G4 - C5 - | D5 - - - - - . . | A5 - - - F5 - C5 - | G5 - - - E5 - C5 - | A4 - C5 - F5 - - - | D5 - - - - - . .", 0.5f);
        score.Play(Bass, 1, 24, "1 - - . 5 - - . | 1 - - - - - - .", 0.55f);
        score.Play(Shaker, 5, 20, "x.o...o.x.o...o.", 0.5f);
        score.Play(Hands, 5, 20, "o.....o...x..... | o.....o...x..o..", 0.45f);
        score.Play(LowHorns, 1, 24, "1 - - - - - - .", 0.32f);
        score.Play(SecondFlute, 9, 16, "G4 - - - C5 - E5 - | F5 - - - - - C5 - | B4 - - - D5 - G5 - | E5 - - - - - . . | A4 - - - C5 - F5 - | E5 - - - - - G4 - | C5 - - - E5 - A5 - | G5 - - - - - . .", 0.5f);
        return score.Record();
    }
}
