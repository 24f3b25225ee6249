/*
 * Writes two pieces, one for the run and one for the menu, out of three shared four-bar tunes.
 * Each method opens a score with its chords, adds parts by player, first bar and last bar, and
 * only then records it. Both bar numbers count as played, so a part that ends at 16 meets the next
 * at 17. The recipe gathers the two sounds, and one of the forest, under their names.
 */
using static Content.Musician;

namespace Content;

/// <summary>The music of the classic game, and its jungle: few players, a drum that does not let go, and one tune in the dark.</summary>
static class ClassicMusic
{
    /// <summary>
    /// Names come from the finished sounds themselves; the cast to Thing gives the pairs one common
    /// type.
    /// </summary>
    public static readonly Recipe Recipe = new("Classic/Music", static () =>
        [.. new[] { Run(), Menu() }.Select(s => (s.Name, (Thing)s)), ("Sound/forest", PieceMaker.SoundOf("forest"))]
    );

    /// <summary>
    /// Four bars of eight steps, like the two tunes below, so they can be played over each other.
    /// Drum patterns have sixteen steps to the bar, two for each step of a tune.
    /// </summary>
    const string Tune = "D4 - F4 - A4 - G4 F4 | E4 - C4 - E4 - D4 - | D4 - F4 - A4 - C5 A4 | G4 - E4 - G4 - - .";
    const string Cry = "A4 - - - D5 - C5 A4 | G4 - - - C5 - A4 G4 | F4 - G4 - A4 - F4 D4 | E4 - C4 - D4 - - .";

    const string Hunt = "C5 - A4 - F4 - A4 C5 | G4 - E4 - C4 - E4 G4 | F4 - A4 - D5 - C5 A4 | E4 - C5 - B4 - A4 .";

    static Sound Run()
    {
        // There are 14 groups of four chords, one letter for each of the 56 bars, and 14 phrases,
        // one for each group: the third, "tune", covers bars 9 to 12. A part added or cut in the
        // middle moves the bar numbers of all that follows, and both texts must change with it.
        var score = new Score("Music/classicRun", 118, -13.2f, "DCDC DCDC DCDC DCFC DCFC AGFE DCDC DCFC FCDA FCDA DDCC DEFG FCDA DCFC") { Phrases = "drums drums tune tune calm rise all all hunt hunt calm rise all all" };
        const string steady = "X..oX..oX..oX.x.", logs = "x.x..x.xx.x..x.x | x.x..x.xx.xx.x.x";

        score.Play(GreatDrum, 1, 16, steady);
        score.Play(Blocks, 1, 32, logs, 0.75f);
        score.Play(Bass, 1, 16, "1 . 1 . . 1 5 . | 1 . 1 . 5 . 3 .");
        score.Play(HighDrums, 5, 16, "....x..o....x.oo", 0.7f);

        // Eight bars hold the tune twice; the flute joins for the second time, at 9.
        score.Play(Lute, 5, 12, Tune, 0.85f);
        score.Play(Flute, 9, 12, Tune, 0.6f);
        score.Play(LowHorns, 9, 16, "1 - - - - - - .", 0.5f);
        score.Play(Flute, 13, 16, Cry, 0.9f);
        score.Play(Hands, 13, 16, "..x...x...x.x.x.", 0.7f);

        // A quiet part, of wood and breath only.
        score.Play(GreatDrum, 17, 20, "X...............");
        score.Play(Bass, 17, 20, "1 - - - - - - -", 0.6f);
        score.Play(Flute, 17, 20, Cry, 0.5f);
        // The strokes thicken from 4 in a bar to 8 and then 16, while the force climbs from 0.5 to
        // 1. The contour ends at 4, the number of bars in this part.
        score.Play(GreatDrum, 21, 24, "X...X...X...X... | X...X...X...X... | X.x.X.x.X.x.X.x. | XxXxXxXxXxXxXxXx", new Contour(0, 0.5f, 4, 1));
        score.Play(Horns, 21, 24, "1 - - - 5 - - - | 1 - - - 5 - - - | 1 - - - 5 - - - | 1 - 3 - 5 - 7 -", new Contour(0, 0.5f, 4, 0.9f));
        score.Play(Bass, 21, 24, "1 . 1 . 1 . 1 .", 0.8f);

        score.Play(Cymbal, 25, 25, "x...");
        score.Play(GreatDrum, 25, 32, "X..xX..xX..xX.xx");
        score.Play(HighDrums, 25, 32, "..o.x..o..o.x.ox", 0.8f);
        score.Play(Hands, 25, 32, "....X.......X...");
        score.Play(Bass, 25, 32, "1 . 1 1 . 1 5 . | 1 . 1 1 5 . 3 .", 0.9f);
        score.Play(Horns, 25, 32, Tune, 0.85f);
        score.Play(Lute, 25, 32, "1 5 8 5 1 5 8 5 | 1 5 8 5 3 5 8 5", 0.7f);
        score.Play(Flute, 29, 32, Cry, 0.9f);

        // The chase: a second tune, first below and then above.
        score.Play(GreatDrum, 33, 40, "X.xxX.x.X.xxX.x.");
        // Runs on to 48, through the pause, so a pulse remains when the great drum stops after 40.
        score.Play(Blocks, 33, 48, logs, 0.75f);
        score.Play(Shaker, 37, 40, "xoxoXoxoxoxoXoxo", 0.7f);
        score.Play(Bass, 33, 40, "1 . 5 1 . 5 1 . | 1 . 5 1 . 5 8 5", 0.9f);
        score.Play(Horns, 33, 36, Score.Lower(Hunt), 0.8f);
        score.Play(Lute, 33, 40, "8 5 1 5 8 5 1 5", 0.6f);
        score.Play(Flute, 37, 40, Hunt, 0.85f);
        score.Play(LowHorns, 37, 40, "1 - - - - - - .", 0.6f);

        // A pause in the chase, before it goes on.
        score.Play(Hands, 41, 44, "o..o....o..o..x.", 0.7f);
        score.Play(Duet, 41, 44, Cry, 0.5f);
        score.Play(Bass, 41, 44, "1 - - - - - 5 -", 0.6f);
        score.Play(HighDrums, 45, 48, "x...x...x...x... | x...x...x...x... | x.x.x.x.x.x.x.x. | xxxxxxxxXxXxXxXx", new Contour(0, 0.4f, 4, 1));
        score.Play(GreatDrum, 45, 48, "X.......X....... | X...X...X...X...", new Contour(0, 0.6f, 4, 1));
        // The pattern is two bars long and comes twice, but the contour rises just once over all
        // four.
        score.Play(Lute, 45, 48, "1 5 8 5 1 5 8 5 | 1 5 8 5 8 5 10 5", new Contour(0, 0.5f, 4, 0.9f));
        score.Play(Horns, 47, 48, "1 - - - 5 - - - | 1 - 3 - 5 - 8 -", 0.9f);

        score.Play(Cymbal, 49, 49, "x...");
        score.Play(GreatDrum, 49, 56, "X..xX..xX..xX.xx");
        score.Play(HighDrums, 49, 56, "..o.x..o..o.x.ox", 0.8f);
        score.Play(Hands, 49, 56, "....X.......X...");
        score.Play(Shaker, 49, 56, "xoxoXoxoxoxoXoxo", 0.8f);
        score.Play(Bass, 49, 56, "1 . 1 1 . 1 5 . | 1 . 1 1 5 . 3 .", 0.9f);
        // Now both heights of the second tune sound at once, where the chase had them one after
        // the other.
        score.Play(Horns, 49, 52, Score.Lower(Hunt), 0.9f);
        score.Play(Flute, 49, 52, Hunt, 0.9f);
        score.Play(Horns, 53, 56, Tune, 0.85f);
        score.Play(Flute, 53, 56, Cry, 0.9f);
        score.Play(Lute, 49, 56, "1 5 8 5 1 5 8 5 | 1 5 8 5 3 5 8 5", 0.7f);
        return score.Record();
    }

    static Sound Menu()
    {
        // Six groups of four chords make 24 bars.
        var score = new Score("Music/classicMenu", 80, -18, "DCDC FCDC DCDC FEDC DCDC FEDC");
        score.Play(GreatDrum, 1, 16, "x.......o....... | x.......o...o...", 0.5f);
        score.Play(Blocks, 1, 16, "....x.....o.x...", 0.5f);
        score.Play(LowHorns, 1, 16, "1 - - - - - - .", 0.5f);
        score.Play(Harp, 1, 16, "1 5 8 5 9 5 8 5 | 1 5 8 5 7 5 8 5", 0.8f);
        score.Play(Flute, 5, 8, Cry, 0.65f);
        score.Play(Lute, 9, 12, Tune, 0.7f);
        score.Play(Flute, 13, 16, Cry, 0.7f);
        // A calm part, like somebody alone by a fire.
        score.Play(Duet, 17, 20, Cry, 0.45f);
        score.Play(Duet, 21, 24, Tune, 0.5f);
        // The only part below the duet, since drums, blocks, horns and harp all end at 16.
        score.Play(Bass, 17, 24, "1 - - - - - - -", 0.3f);
        return score.Record();
    }
}
