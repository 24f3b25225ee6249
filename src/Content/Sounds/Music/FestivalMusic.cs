/*
 * Writes one piece of 64 bars, built from eight parts of eight bars each. Three melodies of that
 * length are shared between the players, and the local March lays drums, blocks, claps and bass
 * under every part but the calm one. Chords, phrases and bar numbers are set apart from each other
 * and must agree. The score is recorded once all parts are in.
 */
using static Content.Musician;

namespace Content;

/// <summary>The terraces on a holiday: five bright notes, plucked strings in front, and a village that claps in every gap of the tune.</summary>
static class FestivalMusic
{
    /// <summary>
    /// Eight bars of eight steps. Bars 2, 4 and 8 end in two empty steps, and there the claps fall:
    /// their second bar strikes at 12 and 14 of sixteen, counted from 0, which are steps 6 and 7
    /// here.
    /// </summary>
    const string Theme = """
        G5 - E5 D5 - E5 D5 B4 | A4 - B4 D5 - - . . | E5 - D5 B4 - D5 B4 A4 | G4 - A4 B4 - - . . |
        G4 A4 B4 D5 E5 - G5 - | A5 - G5 E5 D5 - E5 - | G5 - E5 D5 B4 - A4 - | G4 - - - - - . .
        """;

    const string Answer = """
        E5 - - G5 - - A5 - | G5 - E5 D5 - - B4 - | A4 - B4 D5 E5 - - - | B4 - - - . . D5 E5 |
        G5 - - A5 - - B5 - | D6 - B5 A5 - - G5 - | A5 - G5 E5 - - D5 - | E5 - G5 A5 - - - -
        """;

    /// <summary>Few, long notes, which also fit below the theme.</summary>
    const string Procession = """
        G4 - - - - - D4 - | A4 - - - - - - - | G4 - - - - - E4 - | D4 - - - B3 - D4 - |
        E4 - - - - - G4 - | A4 - - - - - D4 - | G4 - - - E4 - B3 - | G4 - - - - - . .
        """;

    /// <summary>
    /// Eight chords for eight bars each. The space at the end keeps the groups apart when the texts
    /// are joined.
    /// </summary>
    const string ThemeChords = "GDEGCDEG ", AnswerChords = "CGAECGAD ";

    public static Sound Run()
    {
        // Eight groups of eight chords give the 64 bars, and the 16 phrases cover four bars each.
        // The procession at 33 is played over the chords of the theme, which is why the two can
        // sound together from 49.
        var score = new Score("Music/festival", 132, -14.5f, "GGCCGGDD " + ThemeChords + ThemeChords + AnswerChords + ThemeChords + "ECGGECAD " + ThemeChords + AnswerChords)
        {
            Phrases = "drums drums tune tune tune tune answer answer horns horns calm calm all all all all",
        };
        const string rolling = "1 5 8 9 8 5 9 8 | 1 5 8 9 12 9 8 5", drone = "1 . 1 5 . 1 8 . | 1 . 1 5 . 8 5 .";
        const string wood = "X.x.x.X.x.x.X.xx", clapping = "....X.......X... | ........X...X.X.";

        // The last bar of each part is a roll on the small drums.
        void March(int first, float force, bool isFull)
        {
            // Ends at first + 6 to leave the eighth bar to the roll: March(9, ...) beats through
            // 15 and rolls in 16. The pattern of two bars is therefore cut off in its fourth
            // round, after its first bar. Blocks, claps and bass go on through the roll.
            score.Play(GreatDrum, first, first + 6, isFull ? "X..x..X.x..x..x. | X..x..X.X.x.X.x." : "X.....X...x..... | X.....X.x...x...", force);
            score.Play(HighDrums, first, first + 6, isFull ? "..x.xx..x.xx..xx" : "..x..x..x...x.x.", force * 0.8f);
            score.Play(HighDrums, first + 7, first + 7, "x.x.x.x.xxxxXXXX", force);
            score.Play(GreatDrum, first + 7, first + 7, "X...X...X.X.XXXX", force);
            score.Play(Blocks, first, first + 7, wood, force * 0.8f);
            score.Play(Hands, first, first + 7, clapping, force);
            score.Play(Bass, first, first + 7, drone, force);
        }

        score.Play(Cymbal, 1, 1, "x...", 0.8f);
        March(1, 0.85f, isFull: false);
        score.Play(Lute, 1, 8, rolling, 0.85f);
        score.Play(SecondLute, 5, 8, ". 8 . 9 . 8 . 5", 0.7f);

        March(9, 0.8f, isFull: false);
        score.Play(Duet, 9, 16, Theme, 1);
        score.Play(Lute, 9, 16, Score.Lower(Theme), 0.8f);
        score.Play(Harp, 9, 16, "1 . 5 . 8 . 5 .", 0.35f);

        March(17, 0.88f, isFull: true);
        score.Play(Duet, 17, 24, Theme, 1);
        score.Play(Flute, 17, 24, Theme, 0.75f);
        score.Play(Lute, 17, 24, rolling, 0.6f);
        score.Play(LowHorns, 17, 24, "1 - - - - - - .", 0.4f);

        // The tune again, as an answer from the next terrace.
        March(25, 0.85f, isFull: false);
        score.Play(Flute, 25, 32, Answer, 0.95f);
        score.Play(Lute, 25, 32, rolling, 0.7f);
        score.Play(SecondLute, 25, 32, ". . 8 . . 8 . .", 0.6f);

        // The full band, like a procession that comes down the stairs.
        March(33, 0.95f, isFull: true);
        // The pattern is four bars long and the part five, so the cymbal sounds at 33 and again at
        // 37.
        score.Play(Cymbal, 33, 37, "x... | .... | .... | ....", 0.9f);
        score.Play(Horns, 33, 40, Procession, 1);
        score.Play(LowHorns, 33, 40, "1 - - - 5 - - -", 0.5f);
        score.Play(Lute, 33, 40, "1 5 8 5 1 5 8 5", 0.6f);

        // A calm part, like lanterns on the water.
        score.Play(Flute, 41, 48, "B4 - - - - - A4 - | G4 - - - E4 - - - | D4 - - - G4 - A4 - | B4 - - - - - . . | E5 - - - - - D5 - | G4 - - - A4 - B4 - | A4 - - - E4 - G4 - | A4 - - - - - - -", 0.65f);
        score.Play(Harp, 41, 48, "1 5 8 9 12 9 8 5", 0.7f);
        score.Play(Bells, 41, 48, ". . . . 12 . . . | . . 15 . . . . .", 0.5f);
        score.Play(Blocks, 41, 48, "x.......x.......", 0.6f);
        score.Play(Bass, 41, 48, "1 - - - - - 5 -", 0.7f);
        // March is left out of the calm part, so the roll that leads back is written here. Its
        // contour spans two bars and climbs from 0.4 to 1, the force with which the next March
        // starts.
        score.Play(HighDrums, 47, 48, "..o...o...o.o.o. | x.x.x.x.xxxxXXXX", new Contour(0, 0.4f, 2, 1));
        score.Play(Swell, 48, 48, "x...");

        March(49, 1, isFull: true);
        score.Play(Cymbal, 49, 53, "x... | .... | .... | ....");
        score.Play(Duet, 49, 56, Theme, 1);
        score.Play(Flute, 49, 56, Theme, 1);
        score.Play(Horns, 49, 56, Procession, 0.9f);
        score.Play(LowHorns, 49, 56, "1 - - 1 - - 1 -", 0.75f);
        score.Play(Lute, 49, 56, rolling, 0.75f);

        March(57, 1, isFull: true);
        score.Play(Cymbal, 57, 57, "x...");
        score.Play(Flute, 57, 64, Answer, 1);
        score.Play(Duet, 57, 64, Answer, 0.9f);
        // The horns leave the procession here, as the chords are now those of the answer.
        score.Play(Horns, 57, 64, "1 - - 5 - - 5 - | 8 - - 5 - - 5 -", 0.8f);
        score.Play(LowHorns, 57, 64, "1 - - 1 - - 1 -", 0.75f);
        score.Play(Lute, 57, 64, rolling, 0.8f);
        return score.Record();
    }
}
