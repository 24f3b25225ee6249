/*
 * Composes a 96-bar song by laying parts on one Score and recording it as a Sound. Run gives the
 * Score one chord letter for each bar and 24 phrase names, one for every four bars, then adds
 * parts, each with a first and last bar, a pattern and a force. The constants hold the 16-bar
 * melodies, while the local function Stamp lays the rhythm beneath them on the same Score. Record
 * comes last, since it returns what was laid down. Bar numbers, chords and phrases have to agree,
 * so a change of length in one must be made in the others.
 */
using static Content.Musician;

namespace Content;

/// <summary>The crews of the lagoon: a squeezebox calls, sailors answer, and whoever has no part stamps on the planks.</summary>
static class ShantyMusic
{
    /// <summary>
    /// Sixteen bars of six steps; the stroke that ends the upper line joins it to the lower one.
    /// Reply doubles the line ends an octave below, as C4 - - G3 under C5 - - G4 in the third bar,
    /// so a change there belongs in both.
    /// </summary>
    const string Verse = """
        D5 - D5 D5 - E5 | F5 - E5 D5 - A4 | C5 - - G4 - - | E5 - D5 C5 - . | D5 - D5 D5 - E5 | F5 - G5 A5 - F5 | G5 - - D5 - - | E5 - - - - . |
        A5 - A5 A5 - G5 | F5 - E5 F5 - A5 | G5 - - E5 - - | C5 - D5 E5 - . | F5 - E5 D5 - A4 | G4 - B4 D5 - B4 | A4 - C5 E5 - C5 | D5 - - - - .
        """;

    /// <summary>What the crew throws in at the ends of the lines.</summary>
    const string Reply = """
        . . . . . . | . . . . . . | C4 - - G3 - - | C4 - - . . . | . . . . . . | . . . . . . | G4 - - D4 - - | E4 - - - - . |
        . . . . . . | . . . . . . | G4 - - E4 - - | C4 - - . . . | . . . . . . | . . . . . . | A3 - C4 E4 - C4 | D4 - - - - .
        """;

    /// <summary>
    /// The Reel is later played over the same sixteen chords at the same time, so new notes here
    /// have to suit that tune, too.
    /// </summary>
    const string Chorus = """
        D4 - - A3 - - | D4 - - - - . | C4 - - G3 - - | C4 - - - - . | F4 - - C4 - - | E4 - D4 C4 - . | A3 - C4 E4 - C4 | D4 - - - - . |
        F4 - - D4 - - | A4 - - - - . | G4 - - E4 - - | G4 - - - - . | F4 - E4 F4 - A4 | G4 - E4 C4 - E4 | E4 - C4 A3 - C4 | D4 - - - - .
        """;

    /// <summary>The tune of a round dance.</summary>
    const string Reel = """
        D5 E5 D5 A4 - D5 | F5 E5 D5 A4 - . | C5 D5 C5 G4 - C5 | E5 D5 C5 G4 - . | F5 G5 F5 C5 - F5 | E5 - D5 C5 D5 E5 | A4 B4 C5 E5 D5 C5 | D5 - - A4 - - |
        F5 - F5 F5 E5 D5 | A5 - G5 F5 E5 D5 | G5 - G5 G5 F5 E5 | C5 D5 E5 G5 - . | F5 E5 F5 A5 G5 F5 | G5 F5 E5 C5 D5 E5 | E5 D5 C5 A4 B4 C5 | D5 - - D5 - .
        """;

    /// <summary>
    /// One letter a bar, sixteen in each string. The space at the end keeps the groups of eight
    /// apart when Run joins them.
    /// </summary>
    const string VerseChords = "DDCCDFGA DFCCDGAD ", ChorusChords = "DDCCFCAD DDCCFCAD ";

    /// <summary>
    /// A copy, so Crew keeps its own side and level, and both can sing different parts in the same
    /// bars.
    /// </summary>
    static readonly Musician _mates = Crew with { Side = -0.3f, Level = 0.24f };

    public static Sound Run()
    {
        var score = new Score("Music/shanty", 116, -15, "DDCCDDAA " + VerseChords + ChorusChords + VerseChords + "DDFFCCAA " + ChorusChords + ChorusChords)
        {
            Beats = 2, Phrases = "stamp stamp tune tune tune tune chorus chorus chorus chorus tune tune tune tune calm calm all all all all all all all all",
        };

        void Stamp(int first, int last, float force, bool isFull)
        {
            // Drum and planks stop a bar early to leave the last one to the fill, so last has to
            // be greater than first.
            score.Play(GreatDrum, first, last - 1, isFull ? "X..x.x | X..X.." : "X..... | X..x..", force);
            score.Play(Planks, first, last - 1, isFull ? "X..X.x | X..Xxx" : "...X.. | ...X.x", force);
            // Twelve steps in the bar instead of six, so the fill runs twice as fast into the next
            // part.
            score.Play(Planks, last, last, "X.xX.xXXXXXX", force);
            score.Play(Shaker, first, last, "XoxXox", force);
            score.Play(Bass, first, last, isFull ? "1 . 1 5 . 5 | 1 . 8 5 . 3" : "1 - . 5 - .", force);
            score.Play(Lute, first, last, isFull ? ". . 8 . 10 8 | . . 8 . 12 10" : ". . 8 . . 8", force * 0.8f);
        }

        Stamp(1, 8, 0.85f, isFull: false);
        score.Play(Squeezebox, 1, 8, "D5 - . A4 - . | D5 - E5 F5 - . | C5 - . G4 - . | C5 - D5 E5 - . | D5 - . A4 - . | D5 - E5 F5 - D5 | E5 - C5 A4 - C5 | E5 - - - - .", 0.7f);

        Stamp(9, 24, 0.82f, isFull: false);
        score.Play(Squeezebox, 9, 24, Verse, 0.9f);
        score.Play(Crew, 9, 24, Reply, 0.8f);

        // The whole band.
        Stamp(25, 40, 0.95f, isFull: true);
        score.Play(Cymbal, 25, 25, "x.", 0.8f);
        score.Play(Crew, 25, 40, Chorus, 1);
        score.Play(_mates, 25, 40, "8 - - 8 - - | 8 - - - - .", 0.8f);
        score.Play(Squeezebox, 25, 40, "8 - 8 8 - 8 | 10 - 8 8 - .", 0.5f);

        // A whistle takes the next verse.
        Stamp(41, 56, 0.85f, isFull: false);
        score.Play(Flute, 41, 56, Verse, 0.95f);
        score.Play(Squeezebox, 41, 56, "8 - - 10 - -", 0.45f);
        score.Play(Marimba, 41, 56, "1 5 8 10 8 5", 0.6f);
        score.Play(Crew, 41, 56, Reply, 0.85f);

        // A calm part, as when the wind drops.
        score.Play(Squeezebox, 57, 64, "A4 - - - - - | D5 - - - - - | F5 - - - - - | C5 - - - - - | E5 - - - - - | G5 - - - - - | E5 - - C5 - - | A4 - - - - .", 0.5f);
        score.Play(Harp, 57, 64, "1 5 8 10 8 5", 0.65f);
        score.Play(Bells, 57, 64, "15 . . . . . | . . . 12 . .", 0.55f);
        score.Play(Bass, 57, 64, "1 - - - - -", 0.65f);
        // The force climbs from 0.5 to 1 over these four bars, to arrive at full strength where
        // the band returns in bar 65.
        score.Play(Planks, 61, 64, "X..... | X..... | X..X.. | x.xX.xXXXXXX", new Contour(0, 0.5f, 4, 1));
        score.Play(Swell, 63, 63, "x.");

        foreach (int first in (int[])[65, 81])
        {
            Stamp(first, first + 15, 1, isFull: true);
            // Eight bars of pattern are spread over nine, so it starts over in the last: the
            // cymbal sounds in bars 65 and 73, then in 81 and 89.
            score.Play(Cymbal, first, first + 8, "x. | .. | .. | .. | .. | .. | .. | ..", 0.95f);
            score.Play(Crew, first, first + 15, Chorus, 1);
            score.Play(_mates, first, first + 15, "8 - - 8 - - | 8 - - - - .", 0.6f);
            score.Play(first == 65 ? Squeezebox : Flute, first, first + 15, Reel, 0.75f);
            score.Play(LowHorns, first, first + 15, "1 - - 1 - - | 1 - - 5 - -", 0.5f);
        }
        // Outside the loop, because only the second round is doubled: here the squeezebox supports
        // the flute, while in bars 65 to 80 it has the reel to itself.
        score.Play(Squeezebox, 81, 96, Reel, 0.6f);
        return score.Record();
    }
}
