using Engine;
using static Content.Musician;

namespace Content;

/// <summary>The lagoon: a bright mode over wooden bars and hand drums, with bells like drops of water.</summary>
static class LagoonMusic
{
    const string Theme = """
        E5 - G5 - - E5 C5 - | F5 - A5 - - F5 C5 - | G5 - F5 - D5 - B4 - | C5 - - E5 - - . . |
        E5 - A5 - - G5 E5 - | F5 - E5 - C5 - A4 - | B4 - D5 - G5 - F5 - | E5 - - C5 - - . .
        """;

    const string Answer = """
        C6 - - B5 - G5 E5 - | A5 - - G5 - F5 C5 - | D5 - G5 - B5 - A5 - | G5 - - E5 - - . . |
        A5 - - G5 - E5 C5 - | F5 - A5 - C6 - A5 - | B5 - A5 - G5 - D5 - | C5 - - E5 G5 - . .
        """;

    const string Swaying = "1 . 5 . 8 . . 10 . 8 . 5 . 8 . . | 1 . 5 . 10 . . 8 . 12 . 10 . 8 . .", Rolling = "8 5 10 5 8 12 10 5 8 5 10 5 12 10 8 5";
    const string Step = "X...x..X..x.x... | X...x..X..x.x.x.", Palms = "..o.x.o...o.x.xo | ..o.x.o.x.o.x.xx";

    public static Sound Run()
    {
        var score = new Score("Music/lagoon", 120, -14.5f, "CFGC AFGC CFGC AFGC CFGC AFGC FGAA FGCC FCGA FCGG CFGC AFGC CFGC AFGC") { Phrases = "drums drums tune tune tune tune horns horns calm calm all all all all" };

        void Dance(int first, int last, float force)
        {
            score.Play(GreatDrum, first, last, Step, force);
            score.Play(Hands, first, last, Palms, force);
            score.Play(Shaker, first, last, "xoXoxoXoxoXoxoXo", force);
            score.Play(Bass, first, last, "1 . . 5 . . 8 . | 1 . . 5 . 8 5 .", force);
        }

        // A wave runs up the sand, and the drums are already dancing.
        score.Play(Marimba, 1, 8, Swaying, 0.85f);
        score.Play(Bells, 1, 4, ". . 15 . . . 12 . | . . 17 . . . . .", 0.6f);
        score.Play(Hands, 1, 4, Palms, 0.7f);
        score.Play(Shaker, 1, 4, "xoXoxoXoxoXoxoXo", 0.6f);
        Dance(5, 8, 0.75f);
        score.Play(Swell, 8, 8, "x...");

        Dance(9, 16, 0.85f);
        score.Play(Flute, 9, 16, Theme, 0.85f);
        score.Play(Marimba, 9, 16, Swaying, 0.75f);
        score.Play(SecondLute, 9, 16, ". 8 . 10 . 8 . 10", 0.55f);

        Dance(17, 24, 0.9f);
        score.Play(Cymbal, 17, 17, "x...", 0.7f);
        score.Play(Flute, 17, 24, Theme, 0.9f);
        score.Play(SecondFlute, 17, 24, "C5 - E5 - - C5 G4 - | C5 - F5 - - C5 A4 - | D5 - D5 - B4 - G4 - | G4 - - C5 - - . . | C5 - E5 - - E5 C5 - | C5 - C5 - A4 - F4 - | G4 - B4 - D5 - D5 - | C5 - - G4 - - . .", 0.8f);
        score.Play(Marimba, 17, 24, Rolling, 0.65f);
        score.Play(Horns, 17, 24, "1 - - - 5 - - - | 1 - - - 3 - 5 -", 0.5f);
        score.Play(Bells, 17, 24, ". . . . 15 . 12 . | . . . . . . 17 .", 0.5f);

        // Ships come in under full sail.
        Dance(25, 32, 0.92f);
        score.Play(Cymbal, 25, 25, "x...", 0.9f);
        score.Play(Horns, 25, 32, "A3 - - C4 - - F4 - | G4 - - D4 - - B3 - | C4 - - E4 - - A4 - | E4 - - - - - . . | A3 - - C4 - - F4 - | G4 - F4 - D4 - B3 - | C4 - D4 - E4 - G4 - | E4 - - - - - . .", 0.95f);
        score.Play(LowHorns, 25, 32, "1 - - 1 - - 5 -", 0.6f);
        score.Play(Marimba, 25, 32, Rolling, 0.7f);
        score.Play(Drums, 25, 32, "..x...x...x..xx.", 0.7f);

        // Below the surface all is slow.
        score.Play(Bells, 33, 40, "8 . 12 . 15 . 17 . | 15 . 12 . 10 . 12 .", 0.75f);
        score.Play(Harp, 33, 40, "1 5 8 10 12 10 8 5 1 5 8 12 15 12 8 5", 0.6f);
        score.Play(Flute, 33, 40, "C5 - - - - - A4 - | G4 - - - E4 - - - | D5 - - - - - B4 - | C5 - - - - - E5 - | F5 - - - - - C5 - | E5 - - - G4 - - - | B4 - - - - - - - | D5 - - - - - . .", 0.55f);
        score.Play(LowHorns, 33, 40, "1 - - - - - - .", 0.35f);
        score.Play(GreatDrum, 33, 40, "X.......o.......", 0.55f);
        score.Play(Shaker, 37, 40, "x.o.x.o.x.o.x.o.", 0.6f);
        score.Play(Hands, 39, 40, "..o...o...x...x. | x.x.x.x.xxxxXXXX", new Contour(0, 0.5f, 2, 1));
        score.Play(Swell, 40, 40, "x...");

        Dance(41, 56, 0.97f);
        score.Play(Cymbal, 41, 49, "x... | .... | .... | .... | .... | .... | .... | ....");
        score.Play(Flute, 41, 48, Theme, 1);
        score.Play(Flute, 49, 56, Answer, 1);
        score.Play(SecondFlute, 49, 56, Theme, 0.75f);
        score.Play(Marimba, 41, 56, Rolling, 0.8f);
        score.Play(Horns, 41, 56, "1 - - 5 - - 5 - | 8 - - 5 - - 3 -", 0.75f);
        score.Play(LowHorns, 41, 56, "1 - - 1 - - 5 -", 0.65f);
        score.Play(Lute, 41, 56, ". 8 . 10 . 8 . 5", 0.75f);
        score.Play(Drums, 41, 56, "..x.x..x..x.x.xx", 0.8f);
        return score.Record();
    }

    public static Sound Menu()
    {
        var score = new Score("Music/lagoon-menu", 88, -17.5f, "CFCG AFCG FCFG CFGC FCAG CFCG");
        score.Play(Harp, 1, 24, "1 . 5 . 8 . 10 . 12 . 10 . 8 . 5 .", 0.6f);
        score.Play(Bells, 3, 24, ". . . . 15 . . . | . . 12 . . . 17 . | . . . . . . 12 . | . . . . . . . .", 0.55f);
        score.Play(Marimba, 5, 24, "8 . . 10 . . 12 . | . . 10 . . 8 . .", 0.6f);
        score.Play(Flute, 5, 12, "E5 - - - A4 - C5 - | F5 - - - - - E5 C5 | E5 - - - G4 - C5 - | D5 - - - - - . . | A5 - - - F5 - C5 - | G5 - - - E5 - C5 - | A4 - C5 - F5 - - - | D5 - - - - - . .", 0.5f);
        score.Play(Bass, 5, 24, "1 - - . 5 - - . | 1 - - - - - - .", 0.55f);
        score.Play(Shaker, 9, 24, "x.o...o.x.o...o.", 0.5f);
        score.Play(Hands, 9, 24, "o.....o...x..... | o.....o...x..o..", 0.45f);
        score.Play(LowHorns, 13, 24, "1 - - - - - - .", 0.32f);
        score.Play(SecondFlute, 13, 20, "G4 - - - C5 - E5 - | F5 - - - - - C5 - | B4 - - - D5 - G5 - | E5 - - - - - . . | A4 - - - C5 - F5 - | E5 - - - - - G4 - | C5 - - - E5 - A5 - | G5 - - - - - . .", 0.5f);
        return score.Record();
    }
}
