using Engine;
using static Content.Musician;

namespace Content;

/// <summary>The frozen wall: a darker mode, harps like ice, horns that call from tower to tower.</summary>
static class FrostMusic
{
    const string Theme = """
        E5 - - C5 - - A4 - | C5 - D5 - E5 - - - | F5 - - E5 - C5 - - | D5 - - B4 - - G4 - |
        E5 - - C5 - - A4 - | C5 - E5 - A5 - - - | G5 - F5 - E5 - D5 - | E5 - - - - - . .
        """;

    const string Answer = """
        A5 - - G5 - - E5 - | F5 - - E5 - - C5 - | G5 - - F5 - - D5 - | E5 - - - B4 - - - |
        A5 - - G5 - - E5 - | F5 - - G5 - - A5 - | B5 - A5 - G5 - F5 - | E5 - - - - - . .
        """;

    public static Sound Run()
    {
        var score = new Score("Music/frost", 118, -14.5f, "AAFE AAFGAAFE AAFGAAFE AFGEAFGE AAFFGGEE AAFGAAFE AFGEAFGE") { Phrases = "calls tune tune tune tune horns horns calm calm all all all all" };
        const string gallop = "X..x..X.x..X..x. | X..x..X.x..X.xxx", answering = "....o..x....o..x | ....o..x..x.o.xx", glitter = "8 12 10 12 15 12 10 12 | 8 12 10 12 17 15 12 10";

        // The first tower calls, the next one answers.
        score.Play(Horns, 1, 4, "A3 - - E4 - - - - | - - . . . . . . | A3 - - F4 - - - - | E4 - - - - - . .", 0.9f);
        score.Play(Harp, 1, 4, glitter, 0.5f);
        score.Play(GreatDrum, 1, 4, "X.....x.X.......", 0.9f);
        score.Play(Swell, 4, 4, "x...");

        void Ride(int first, int last, float force)
        {
            score.Play(GreatDrum, first, last, gallop, force);
            score.Play(HighDrums, first, last, answering, force * 0.9f);
            score.Play(Shaker, first, last, "x.xoX.xox.xoX.xo", force);
            score.Play(Bass, first, last, "1 . . 1 . . 1 5 | 1 . . 1 . 8 5 .", force);
        }

        Ride(5, 12, 0.8f);
        score.Play(Cymbal, 5, 5, "x...", 0.8f);
        score.Play(Flute, 5, 12, Theme, 0.85f);
        score.Play(Lute, 5, 12, "1 8 5 8 1 8 5 8", 0.65f);
        score.Play(LowHorns, 5, 12, "1 - - - - - - .", 0.45f);

        Ride(13, 20, 0.85f);
        score.Play(Flute, 13, 20, Theme, 0.9f);
        score.Play(SecondFlute, 13, 20, "C5 - - A4 - - E4 - | A4 - B4 - C5 - - - | C5 - - C5 - A4 - - | B4 - - G4 - - D4 - | C5 - - A4 - - E4 - | A4 - C5 - E5 - - - | E5 - D5 - C5 - A4 - | B4 - - - - - . .", 0.7f);
        score.Play(Harp, 13, 20, glitter, 0.55f);
        score.Play(Lute, 13, 20, "1 8 5 8 1 8 5 8", 0.7f);
        score.Play(Hands, 13, 20, "....X.......X.o.");

        // Horns over the wall.
        Ride(21, 28, 0.9f);
        score.Play(Cymbal, 21, 21, "x...", 0.9f);
        score.Play(Horns, 21, 28, "A3 - - E4 - - C4 - | F4 - - - C4 - - - | G4 - - D4 - - B3 - | E4 - - - - - . . | A3 - - E4 - - C4 - | F4 - - G4 - - A4 - | G4 - F4 - E4 - D4 - | E4 - - - - - . .", 0.95f);
        score.Play(LowHorns, 21, 28, "1 - - 1 - - 1 -", 0.6f);
        score.Play(SecondLute, 21, 28, ". 8 . 10 . 8 . 5", 0.7f);

        // A still night: only snow falls.
        score.Play(Harp, 29, 36, "8 . 12 . 15 . 17 . 15 . 12 . 10 . 12 .", 0.65f);
        score.Play(Flute, 29, 36, "E5 - - - - - - - | - - - - C5 - - - | A4 - - - - - C5 - | F5 - - - E5 - - - | D5 - - - - - - - | - - - - B4 - D5 - | E5 - - - - - - - | - - - - - - . .", 0.5f);
        score.Play(LowHorns, 29, 36, "1 - - - - - - - | - - - - - - - .", 0.35f);
        score.Play(GreatDrum, 29, 36, "x.......o.......", 0.6f);
        score.Play(Blocks, 31, 36, "..o.....x.....o.", 0.5f);
        score.Play(Drums, 35, 36, "..o...o...x...x. | x.x.x.x.xxxxXXXX", new Contour(0, 0.5f, 2, 1));
        score.Play(Swell, 36, 36, "x...");

        Ride(37, 52, 0.95f);
        score.Play(Cymbal, 37, 45, "x... | .... | .... | .... | .... | .... | .... | ....");
        score.Play(Flute, 37, 44, Theme, 1);
        score.Play(Flute, 45, 52, Answer, 1);
        score.Play(Horns, 37, 52, "1 - - 5 - - 5 - | 8 - - 5 - - 5 -", 0.8f);
        score.Play(LowHorns, 37, 52, "1 - - 1 - - 1 -", 0.75f);
        score.Play(Harp, 37, 52, glitter, 0.6f);
        score.Play(Lute, 37, 52, "1 8 5 8 1 8 5 8", 0.8f);
        score.Play(Drums, 37, 52, "..x.x..xx..x..xx", 0.85f);
        return score.Record();
    }

    public static Sound Menu()
    {
        var score = new Score("Music/frost-menu", 84, -17.5f, "AFCE AFCE AFGE AFGE AFDE AFCE");
        score.Play(Harp, 1, 24, "8 . 12 . 15 . 12 10 | 8 . 12 . 17 . 15 12", 0.6f);
        score.Play(LowHorns, 5, 24, "1 - - - - - - .", 0.32f);
        score.Play(Flute, 5, 12, "E5 - - - C5 - A4 - | C5 - - - - - F5 - | E5 - - - G4 - C5 - | B4 - - - - - . . | E5 - - - C5 - A4 - | F5 - - - - - A5 - | G5 - - - D5 - F5 - | E5 - - - - - . .", 0.5f);
        score.Play(Bass, 9, 24, "1 - - - - - 5 - | 1 - - - - - - -", 0.55f);
        score.Play(Horns, 13, 16, "A3 - - - E4 - - - | F4 - - - C4 - - - | G4 - - - D4 - - - | E4 - - - - - . .", 0.4f);
        score.Play(Blocks, 13, 24, "......o......... | ..........o.o...", 0.45f);
        score.Play(GreatDrum, 13, 24, "x............... | x.......o.......", 0.4f);
        score.Play(Flute, 17, 24, "A4 - - - C5 - E5 - | F5 - - - - - E5 C5 | D5 - - - F5 - A5 - | G5 - - - E5 - B4 - | C5 - - - E5 - A5 - | A5 - - - G5 F5 C5 - | E5 - - - C5 - G4 - | B4 - - - - - . .", 0.5f);
        score.Play(SecondLute, 21, 24, ". . 8 - . . 10 - | . . 8 - 12 - 8 -", 0.45f);
        return score.Record();
    }
}
