/*
 * Composes a 96-bar waltz on one Score and records it as a Sound. Run fixes the chords, a letter
 * for each bar, and the phrase names, one for every four bars; then the local function Dance lays
 * drums, bass and chords under each section, and melodies and harmonies are added over the same
 * bars. The quiet bars 57 to 64 do without Dance. Each 16-bar melody has its own chord string, and
 * the two must stand at the same bars.
 */
using static Content.Musician;

namespace Content;

/// <summary>The frozen wall dances: a music box falls down its chords, sleigh bells ring, and the guards waltz with their horns.</summary>
static class WaltzMusic
{
    /// <summary>
    /// Six steps a bar make two to a beat, so A5 - E5 - C5 - is one note on each beat. A dash at
    /// the start of a bar holds the note from the bar before, as at the very end.
    /// </summary>
    const string Box = """
        A5 - E5 - C5 - | E5 - - - - - | A5 - F5 - D5 - | F5 - - - - - | G5 - D5 - B4 - | D5 - - - E5 - | C5 - E5 - G5 - | E5 - - - - . |
        A5 - F5 - C5 - | A5 - - - G5 - | F5 - D5 - A4 - | F5 - - - E5 - | E5 - B4 - G4 - | B4 - D5 - B4 - | A4 - - - - - | - - - - . .
        """;

    const string Song = """
        A4 - - - C5 - | B4 - - - D5 - | E5 - - - - - | - - D5 - C5 - | A4 - - - C5 - | D5 - - - B4 - | A4 - - - - - | - - - - . . |
        C5 - - - F5 - | D5 - - - G5 - | G5 - - - E5 - | A5 - - - E5 - | F5 - - - D5 - | E5 - - - B4 - | A4 - - - - - | - - - - . .
        """;

    /// <summary>
    /// One letter a bar. Joined in Run, the groups come to 8 + 16 + 16 + 16 + 8 + 16 + 16 = 96
    /// bars, which puts the songs' chords at bars 41 and 81.
    /// </summary>
    const string BoxChords = "AADDGGCC FFDDEEAA ", SongChords = "FGCAFGAA FGCADEAA ";

    /// <summary>
    /// Both are altered copies; Bells and Lute themselves, which the shanty plays as they are, stay
    /// unchanged.
    /// </summary>
    static readonly Musician _box = Bells with { Level = 0.45f, Side = 0.1f }, _chords = Lute with { Side = 0.3f, Lowest = 3 };

    public static Sound Run()
    {
        var score = new Score("Music/waltz", 168, -13.5f, "AADDAAEE " + BoxChords + BoxChords + SongChords + "FFCCDDEE " + BoxChords + SongChords)
        {
            Beats = 3, Phrases = "bells bells tune tune tune tune tune tune tune tune song song song song calm calm all all all all all all all all",
        };

        // One, two, three; and at the end a roll into the next part.
        void Dance(int first, int last, float force, bool isFull)
        {
            // The three drum patterns end at last - 1, so that none of them sounds against the
            // roll in the last bar.
            score.Play(GreatDrum, first, last - 1, isFull ? "X..... | X...x." : "X.....", force);
            score.Play(Drums, first, last - 1, isFull ? "..x.x. | ..x.xx" : "..o.o.", force * 0.9f);
            score.Play(HighDrums, first, last - 1, isFull ? "..x.x. | ..xxx." : "....x.", force * 0.7f);
            score.Play(Drums, last, last, "X.xxxxXXXXXX", force);
            score.Play(Sleigh, first, last, "X.x.x.", force);
            score.Play(Bass, first, last, "1 - . . . . | 5 - . . . .", force);
            // A pattern has one note for each step, so a chord of two notes takes two calls with
            // the same rhythm. They fall on beats two and three, after the bass on one.
            score.Play(_chords, first, last, ". . 8 . 8 .", force * 0.75f);
            score.Play(_chords, first, last, ". . 10 . 10 .", force * 0.75f);
        }

        Dance(1, 8, 0.8f, isFull: false);
        score.Play(Harp, 1, 8, "1 5 8 10 12 10 | 15 12 10 8 5 3", 0.75f);

        Dance(9, 24, 0.82f, isFull: false);
        score.Play(_box, 9, 24, Box, 0.95f);
        score.Play(Harp, 9, 24, "1 . 5 . 8 .", 0.45f);

        // Now the horns play the waltz, too.
        Dance(25, 40, 0.9f, isFull: true);
        score.Play(Cymbal, 25, 25, "x..", 0.8f);
        score.Play(_box, 25, 40, Box, 1);
        score.Play(Horns, 25, 40, "1 - - - - - | 5 - - - 3 -", 0.55f);
        score.Play(LowHorns, 25, 40, "1 - - - - .", 0.55f);
        score.Play(Harp, 25, 40, "1 5 8 10 8 5", 0.65f);

        Dance(41, 56, 0.88f, isFull: true);
        score.Play(Choir, 41, 56, Song, 0.95f);
        score.Play(Harp, 41, 56, "1 5 8 10 8 5", 0.7f);
        score.Play(LowHorns, 41, 56, "1 - - - - .", 0.5f);

        // The music box runs down, and is wound up again.
        score.Play(_box, 57, 64, "A5 - F5 - C5 - | F5 - - - - - | G5 - E5 - C5 - | E5 - - - - - | F5 - D5 - A4 - | D5 - - - - - | B4 - E5 - G5 - | B5 - - - - -", 0.75f);
        // One note is held for two bars, which fits because the chords here, FFCCDDEE, also change
        // every two bars.
        score.Play(Choir, 57, 64, "1 - - - - - | - - - - - .", 0.45f);
        score.Play(Sleigh, 57, 64, "x.....", 0.6f);
        score.Play(Bass, 57, 64, "1 - - - - -", 0.6f);
        // The strokes thicken from three to six to twelve a bar while the force climbs from 0.4 to
        // 1, leading into bar 65.
        score.Play(Blocks, 61, 64, "o.o.o. | oooooo | xxxxxx | xxxxxxXXXXXX", new Contour(0, 0.4f, 4, 1));
        score.Play(Swell, 63, 63, "x..");

        // The order of the pairs follows the end of the chord string, BoxChords and then
        // SongChords; swapping the tunes means swapping those as well.
        foreach (var (first, tune) in ((int, string)[])[(65, Box), (81, Song)])
        {
            Dance(first, first + 15, 1, isFull: true);
            // The pattern is eight bars long and the range nine, so the cymbal strikes again in
            // the ninth bar, halfway through the tune.
            score.Play(Cymbal, first, first + 8, "x.. | ... | ... | ... | ... | ... | ... | ...", 0.95f);
            score.Play(_box, first, first + 15, tune, 1);
            score.Play(Choir, first, first + 15, tune, 0.95f);
            score.Play(Horns, first, first + 15, "1 - - - 5 - | 8 - - - 5 -", 0.85f);
            score.Play(LowHorns, first, first + 15, "1 - - - 1 -", 0.7f);
            score.Play(Harp, first, first + 15, "1 5 8 10 8 5", 0.8f);
        }
        return score.Record();
    }
}
