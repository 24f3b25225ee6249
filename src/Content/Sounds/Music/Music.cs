/*
 * Composes three sounds from text: a run of 56 bars, a menu piece of 32 and a jingle of six. Each
 * method sets tempo, loudness and chords on a new Score, adds parts with Play and returns what
 * Record mixes from them. Bar numbers tie it together: a section must lie over the chords its tune
 * was written for, and its parts share those bars. In the run, bars 9, 17 and 49 start the same
 * eight chords, which is why Theme can come back and Embroidered can take its place.
 */
using static Content.Musician;

namespace Content;

/// <summary>The two pieces of the game, of which the calm one is a slow memory of the theme that drives the run, and what sponsors like to hear.</summary>
static class Music
{
    const string Theme = """
        A4 - - D5 - - E5 - | F5 - E5 - D5 - A4 - | C5 - - A4 - - F4 - | G4 - A4 - G4 - E4 - |
        A4 - - D5 - - E5 - | G5 - F5 - D5 - B4 - | C5 - - E5 - - D5 - | A4 - - - - - C5 -
        """;

    /// <summary>
    /// Theme with its long notes broken up by passing ones, over the same chords. It ends high and
    /// moving, on A5 G5 E5, to lead into the horns at bar 25.
    /// </summary>
    const string Embroidered = """
        A4 - - D5 - - E5 - | F5 - E5 - D5 C5 A4 - | C5 - D5 A4 - G4 F4 - | G4 - A4 - G4 - E4 D4 |
        A4 - - D5 - - E5 - | G5 A5 G5 F5 D5 - B4 - | C5 - D5 E5 - - D5 - | A5 - - - G5 - E5 -
        """;

    public static Sound Run()
    {
        // Record scales the whole mix until its loudest moment stands at -14.5 decibels, so the
        // forces below weigh the parts against each other and set their brightness, not the final
        // volume. The 56 chords give bars of 1.9 seconds, and 14 phrase words of four bars each
        // must cover the same 56.
        var score = new Score("Music/run", 126, -14.5f, "DDFGDDCA DDFCDGCA DDFCDGCA FGAAFGCC DDCCFFAA DDEEFFGA DDFCDGCA") { Phrases = "drums drums tune tune tune tune horns horns calm calm rise rise all all" };
        const string rolling = "1 5 8 5 9 5 8 5 10 5 8 5 9 5 8 5 | 1 5 8 5 10 5 8 5 12 5 10 5 9 5 8 5";
        const string driving = "X..x..X...x.X... | X..x..X...x.X.x.", answering = "..o.x..ox..o..x. | ..o.x..ox.o.x.xx";
        const string ticking = "xoxoXoxoxoxoXoxo", clapping = "....X..o....X.o.";

        // The chase is on at once: drums and strings.
        score.Play(Cymbal, 1, 1, "x...");
        score.Play(GreatDrum, 1, 8, driving);
        score.Play(HighDrums, 1, 8, answering);
        score.Play(Shaker, 5, 8, ticking);
        score.Play(Lute, 1, 8, rolling);
        score.Play(Bass, 1, 8, "1 . . 1 . . 5 . | 1 . . 1 . 8 5 .");
        // The second bar opens with "-", so the note runs on over the bar line and keeps its
        // pitch: the C of bar 7 still sounds in bar 8, whose chord is A.
        score.Play(LowHorns, 5, 8, "1 - - - - - - - | - - - - - - . .", 0.5f);
        score.Play(Drums, 8, 8, "........X.x.XxXX");

        // The theme, alone first.
        score.Play(Flute, 9, 16, Theme);
        score.Play(GreatDrum, 9, 16, driving);
        score.Play(HighDrums, 9, 16, answering, 0.7f);
        score.Play(Hands, 9, 16, clapping);
        score.Play(Shaker, 9, 16, ticking);
        score.Play(Lute, 9, 16, rolling, 0.65f);
        score.Play(Bass, 9, 16, "1 . . 1 . . 5 . | 1 . . 1 . 8 5 .");

        // Again, with horns beneath and a second string above.
        score.Play(Cymbal, 17, 17, "x...", 0.7f);
        score.Play(Flute, 17, 24, Embroidered, 0.9f);
        score.Play(Horns, 17, 24, "F3 - - - A3 - - - | A3 - - - F3 - - - | A3 - - - F3 - - - | G3 - - - - - - - | F3 - - - A3 - - - | B3 - - - G3 - - - | G3 - - - - - - - | E3 - - - A3 - - -", 0.6f);
        score.Play(SecondLute, 17, 24, ". . 8 . . 8 . . | . 8 . 10 . 8 . .", 0.6f);
        score.Play(GreatDrum, 17, 24, driving);
        score.Play(Drums, 17, 24, "..x.o...x.o...x.");
        score.Play(HighDrums, 17, 24, answering, 0.7f);
        score.Play(Hands, 17, 24, clapping);
        score.Play(Shaker, 17, 24, ticking);
        score.Play(Lute, 17, 24, rolling, 0.65f);
        score.Play(Bass, 17, 24, "1 . . 1 . . 5 . | 1 . 1 . 5 . 8 5");

        // The horns take over; the flute answers where they breathe.
        score.Play(Horns, 25, 32, """
            A3 - - F3 - - A3 - | B3 - - G3 - - B3 - | C4 - B3 - A3 - B3 - | E4 - - - - - . . |
            C4 - - A3 - - C4 - | D4 - - B3 - - D4 - | E4 - D4 - C4 - D4 - | C4 - - - A3 - C4 -
            """, 0.95f);
        score.Play(LowHorns, 25, 32, "1 - - - - - 1 -", 0.6f);
        // Sixteen signs make these notes half as long as the horns' eighths. Four silent ones let
        // the horns' E4 speak for a beat before the flute runs up over it.
        score.Play(Flute, 28, 28, ". . . . A4 B4 C5 D5 E5 - D5 - C5 - B4 -");
        score.Play(Flute, 32, 32, ". . . . G4 A4 B4 C5 D5 - E5 - G5 - E5 -");
        score.Play(GreatDrum, 25, 32, "X...x.X...x.X.x. | X...x.X.X.x.X.x.");
        score.Play(Drums, 25, 32, "..xx..x...xx..x. | ..xx..x.x.xxx.x.");
        score.Play(Shaker, 25, 32, ticking);
        // The first nine sixteenths go in threes, 1 5 8, so the root falls on signs 1, 4 and 7 and
        // pulls against the four of the beat; the rest of the bar falls back into step.
        score.Play(Lute, 25, 32, "1 5 8 1 5 8 1 5 8 10 8 5 8 5 3 5", 0.75f);
        score.Play(Bass, 25, 32, "1 . 1 . . 1 . 5 | 1 . 1 . . 8 . 5");
        score.Play(HighDrums, 32, 32, "........x.xxX.X.");

        // A pause for breath, like a high bridge over mist.
        score.Play(Cymbal, 33, 33, "o...");
        score.Play(Harp, 33, 40, "1 . 5 . 8 . 9 . 10 . 9 . 8 . 5 .", 0.7f);
        score.Play(Flute, 33, 39, "D5 - - - - - - - | - - - - C5 - A4 - | G4 - - - - - - - | - - . . E4 - G4 - | A4 - - - - - C5 - | F5 - - - E5 - C5 - | E5 - - - - - - -", 0.6f);
        // Notes of nearly two bars are possible because the chords of this part come in pairs, D D
        // C C F F A A. With another row, every second bar would keep the wrong root.
        score.Play(LowHorns, 33, 40, "1 - - - - - - - | - - - - - - - .", 0.35f);
        score.Play(GreatDrum, 33, 40, "X.......x.......", 0.7f);
        score.Play(Hands, 33, 40, "..o.o..x..o.o.x.", 0.6f);
        score.Play(Blocks, 35, 40, "....x.......x.x.", 0.6f);
        score.Play(Bass, 37, 40, "1 - - - - - 5 -", 0.7f);

        // Step by step up the stairs, faster and louder.
        var rising = new Contour(0, 0.45f, 8, 1);
        score.Play(Flute, 41, 48, """
            A4 - - D5 - - A4 - | D5 - A4 - D5 - F5 - | B4 - - E5 - - B4 - | E5 - B4 - E5 - G5 - |
            C5 - - F5 - - C5 - | F5 - C5 - F5 - A5 - | D5 - G5 - B5 - G5 - | A5 - - - - - - -
            """, rising);
        score.Play(Lute, 41, 48, "1 5 8 5 1 5 8 5 1 5 8 5 1 5 8 5 | 8 5 10 5 8 5 10 5 8 5 12 5 8 5 12 5", rising);
        score.Play(SecondLute, 45, 48, "1 1 5 5 8 8 5 5 10 10 8 8 5 5 8 8", rising);
        score.Play(Horns, 43, 48, "1 . . 1 . . 1 . | 1 . . 1 . . 5 .", rising);
        score.Play(LowHorns, 41, 48, "1 - - - - - - -", rising);
        score.Play(Bass, 41, 48, "1 . 1 . 1 . 1 . | 1 . 1 . 1 1 1 1", rising);
        // Strokes in a bar grow from 2 to 3, 4, 4, 8, 8 and 16. The part stops after bar 47, and
        // the drums below rest for the last beat of bar 48, so the beat drops away just before the
        // whole band enters.
        score.Play(GreatDrum, 41, 47, "X.......X....... | X.......X...X... | X...X...X...X... | X...X...X...X... | X.x.X.x.X.x.X.x. | X.x.X.x.X.x.X.x. | XxXxXxXxXxXxXxXx", rising);
        score.Play(Drums, 43, 48, "..o...o...o...o. | ..o.o.o...o.o.o. | oxoxoxoxoxoxoxox | oxoxoxoxoxoxoxox | xxxxxxxxxxxxxxxx | xxxxxxxxXXXX....", rising);
        score.Play(Shaker, 45, 48, "xxxxxxxxxxxxxxxx", rising);
        // One stroke is enough, but no part may be without any: Perform takes a part's length from
        // its last note, and a text of silence alone would make it throw.
        score.Play(Swell, 48, 48, "x...");

        // The whole band.
        score.Play(Cymbal, 49, 53, "x... | .... | .... | ....");
        score.Play(Flute, 49, 56, Theme, 1);
        score.Play(SecondFlute, 49, 56, """
            F4 - - A4 - - C5 - | D5 - C5 - A4 - F4 - | A4 - - F4 - - C4 - | E4 - F4 - E4 - C4 - |
            F4 - - A4 - - C5 - | B4 - A4 - B4 - G4 - | G4 - - C5 - - B4 - | E4 - - - - - A4 -
            """, 0.9f);
        score.Play(Horns, 49, 56, "1 - - 5 - - 5 - | 8 - 8 - 5 - 5 -", 0.85f);
        score.Play(LowHorns, 49, 56, "1 - - 1 - - 1 -", 0.8f);
        score.Play(Lute, 49, 56, rolling, 0.8f);
        score.Play(SecondLute, 49, 56, ". . 8 . . 8 . . | . 8 . 10 . 8 . 5", 0.8f);
        score.Play(Bass, 49, 56, "1 . 1 1 . 1 5 . | 1 . 1 1 . 8 5 8", 0.95f);
        // Force is capped at 1. A hard stroke on the first beat would reach 1.1 and is cut to 1,
        // while the one at the seventh sign, between beats, keeps 0.82 x 1.1 = 0.902.
        score.Play(GreatDrum, 49, 56, "X..x..X...x.X.x.", 1);
        score.Play(Drums, 49, 56, "..x.x..xx..x..xx");
        score.Play(HighDrums, 49, 56, answering);
        score.Play(Hands, 49, 56, clapping, 0.9f);
        score.Play(Shaker, 49, 56, ticking, 0.9f);
        return score.Record();
    }

    public static Sound Menu()
    {
        var score = new Score("Music/menu", 92, -17.5f, "DFCG DFCA FGDD FCGA DFCG DFCA DFCG DFCG");
        const string flowing = "1 5 8 10 12 10 8 5 | 1 5 8 9 10 9 8 5";

        // Harp and blocks go through all 32 bars. The other parts have ended by bar 28, so these
        // two alone lead back to the start.
        score.Play(Harp, 1, 32, flowing, 0.65f);
        score.Play(Bass, 1, 8, "1 - - - - - 5 - | 1 - - - - - - -", 0.55f);
        score.Play(Blocks, 1, 32, "......x......... | ..........x.o...", 0.5f);

        score.Play(Flute, 1, 8, """
            A4 - - - D5 - E5 - | F5 - - - - - E5 D5 | C5 - - - E5 - D5 - | B4 - - - - - . . |
            A4 - - - D5 - E5 - | A5 - - - F5 - - - | G5 - - E5 - - D5 - | E5 - - - - - . .
            """, 0.45f);
        score.Play(LowHorns, 5, 8, "1 - - - - - - .", 0.3f);
        score.Play(Hands, 5, 24, "o.....o...x..... | o.....o...x..o..", 0.5f);

        score.Play(Lute, 9, 16, """
            C5 - A4 - F4 - A4 - | D5 - B4 - G4 - B4 - | A4 - - - F4 - - - | D4 - E4 - F4 - A4 - |
            C5 - - - A4 - C5 - | E5 - - - G4 - C5 - | D5 - - B4 - - G4 - | A4 - - - - - . .
            """, 0.65f);
        score.Play(Bass, 9, 24, "1 - - . 5 - 8 - | 1 - - . 5 - - -", 0.6f);
        score.Play(GreatDrum, 9, 24, "x............... | x.......o.......", 0.45f);
        score.Play(LowHorns, 13, 24, "1 - - - - - - .", 0.35f);

        // Bars 17 to 24 have the chords of bars 1 to 8, so the opening tune returns, with its
        // rests filled and a new ending.
        score.Play(Flute, 17, 24, """
            A4 - - - D5 - E5 - | F5 - - - - - E5 D5 | C5 - - - E5 - D5 - | B4 - - - D5 - - - |
            A4 - - - D5 - E5 - | A5 - - - G5 F5 E5 C5 | G5 - - E5 - - D5 - | C5 - - - A4 - - -
            """, 0.55f);
        score.Play(SecondLute, 17, 24, ". . . . 8 - 5 - | . . 8 - 9 - 8 -", 0.45f);
        score.Play(SecondFlute, 21, 24, "F4 - - - A4 - C5 - | C5 - - - A4 - - - | E5 - - C5 - - B4 - | A4 - - - E4 - - -", 0.45f);

        score.Play(Lute, 25, 28, "D4 - - - A4 - - - | C5 - A4 - - - - - | G4 - - - E4 - - - | D4 - - - - - - -", 0.5f);
        return score.Record();
    }

    /// <summary>Ten seconds from a market stall, as long as a sponsor may speak.</summary>
    public static Sound Jingle()
    {
        // Six bars of four beats at 144 a minute are 6 x 1.667 = 10 seconds. A chord more or less
        // changes that length, and numbered steps need a chord for every bar they are played in.
        var score = new Score("Music/sponsor", 144, -20f, "DGCADD");
        score.Play(Flute, 1, 6, "D5 . A4 . D5 E5 F5 . | G5 - F5 E5 D5 - B4 . | C5 . C5 D5 E5 - G5 . | A5 - G5 E5 C5 - A4 . | D5 F5 A5 . G5 E5 C5 . | D5 - - . A5 . D6 .");
        score.Play(SecondLute, 1, 5, ". 8 . 10 . 8 . 5", 0.75f);
        score.Play(Lute, 1, 6, "1 . 5 . 8 . 5 . | 1 . 5 . 8 5 3 5 | 1 . 5 . 8 . 5 . | 1 . 5 . 8 . 5 . | 1 5 8 5 1 5 8 5 | 8 - - . 5 . 8 .", 0.8f);
        score.Play(Bass, 1, 6, "1 . . 5 1 . 5 . | 1 . . 5 1 . 5 . | 1 . . 5 1 . 5 . | 1 . . 5 1 . 5 . | 1 . 5 . 1 . 5 . | 1 - - . 5 . 1 .", 0.85f);
        score.Play(Hands, 1, 5, "..x.x.x...x.x.xx", 0.85f);
        score.Play(Shaker, 1, 5, "xoxoxoxoxoxoxoxo");
        // The force picks the pitch of the block: above 0.75 it is 880 hertz, otherwise 660. At
        // the usual 0.8, "X" on a later beat gets 0.92 x 1.1 x 0.8 = 0.81, and at least 0.76 after
        // chance, so it is high; "x" gets at most 0.64 and is low. A smaller force here would lose
        // the high block.
        score.Play(Blocks, 1, 6, "X...x.......x.x. | ....x.......x... | X...x.......x.x. | ....x...x.x.x.x. | X.x.x.x.X.x.x.x. | X.......x...X...");
        score.Play(Cymbal, 6, 6, "o...........x...", 0.6f);
        return score.Record();
    }
}
