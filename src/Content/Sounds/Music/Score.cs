namespace Content;

/// <summary>
/// A piece of music, written down part by part. Bars are divided by "|", and the signs of a bar share
/// its time evenly: eight signs are eighths. Signs stand apart, or close together when each is one letter.
///     A4      that note            5    the fifth step above the bar's chord (1 is its root, 8 the octave)
///     x X o   a stroke, hard, soft      -    the note before goes on           .    silence
/// </summary>
/// <param name="loudness">Decibels of its loudest moment.</param>
/// <param name="chords">The root of each bar's chord.</param>
public sealed class Score(string name, float beatsPerMinute, float loudness, string chords)
{
    /// <summary>Bars that are played again at the end, with the last echoes over them: from there the loop goes on.</summary>
    const int Overlap = 2;

    /// <summary>Seconds by which a player may come late.</summary>
    const float HumanDelay = 0.007f;
    const float LongestRing = 4;
    const int BarsOfPhrase = 4;

    static readonly Hall _hall = new(1.9f, 1.7f, 0.36f, 7000);

    /// <summary>How far apart the band sits, beside the places that its players name.</summary>
    const float Width = 1.7f,
        Outermost = 0.9f;

    /// <summary>Of a bar. Each may hold any number of signs: three of them make it sway.</summary>
    public int Beats { get; init; } = 4;

    /// <summary>Where the second half of a beat begins: later than in its middle, it swings.</summary>
    public float Swing { get; init; } = 0.5f;

    /// <summary>What each four bars are like, one word for each; the game finds its way by them.</summary>
    public string Phrases { get; init; } = "";

    sealed record Note(float Start, float Length, int Key, float Force);

    sealed record Part(Musician Musician, float Start, List<Note> Notes, int Seed);

    readonly string _chords = chords.Replace(" ", "");
    readonly int[] _walk = Walk(chords.Replace(" ", ""));
    readonly List<Part> _parts = [];
    float Bar => 60 * Beats / beatsPerMinute;

    /// <summary>
    /// Gives a player something to play from one bar to another, both included; a shorter text is repeated.
    /// </summary>
    /// <param name="force">Loudness and brightness, from the first bar to the last.</param>
    public void Play(Musician player, int first, int last, string text, Contour? force = null)
    {
        var bars = text.Split('|', StringSplitOptions.TrimEntries);
        var part = new Part(player, (first - 1) * Bar, [], _parts.Count + 1);
        for (int bar = first; bar <= last; bar++)
            Write(part, bar, bars[(bar - first) % bars.Length], force ?? 0.8f, bar - first);
        _parts.Add(part);
    }

    /// <summary>The same tune an octave lower: only its notes carry digits.</summary>
    public static string Lower(string tune) => string.Concat(tune.Select(sign => char.IsDigit(sign) ? (char)(sign - 1) : sign));

    void Write(Part part, int bar, string text, Contour force, int since)
    {
        string[] signs = text.Contains(' ') ? text.Split(' ', StringSplitOptions.RemoveEmptyEntries) : [.. text.Select(c => c.ToString())];
        float length = Bar / signs.Length;
        for (int i = 0; i < signs.Length; i++)
        {
            string sign = signs[i];
            if (sign == ".")
                continue;
            if (sign == "-")
            {
                if (part.Notes.Count > 0)
                    part.Notes[^1] = part.Notes[^1] with { Length = part.Notes[^1].Length + length };
                continue;
            }
            float beat = (float)Beats * i / signs.Length;
            // The first beat leads, the others follow, what lies between is lighter.
            float weight =
                beat == 0 ? 1
                : beat % 1 == 0 ? 0.92f
                : 0.82f;
            weight *= sign switch
            {
                "X" => 1.1f,
                "x" => 0.8f,
                "o" => 0.45f,
                _ => 1,
            };
            part.Notes.Add(
                new(
                    (bar - 1) * Bar - part.Start + Swung(beat) * Bar / Beats,
                    length,
                    KeyOf(sign, part.Musician, bar),
                    Math.Min(1, weight * force.At(since + (float)i / signs.Length))
                )
            );
        }
    }

    float Swung(float beat)
    {
        float whole = MathF.Floor(beat),
            rest = beat - whole;
        return whole + (rest < 0.5f ? rest * Swing * 2 : Swing + (rest - 0.5f) * (1 - Swing) * 2);
    }

    int KeyOf(string sign, Musician player, int bar)
    {
        if (sign is "x" or "X" or "o")
            return 0;
        if (char.IsLetter(sign[0]))
            return Pitch.Key(sign);
        int lowest = Pitch.Key("D" + player.Lowest),
            root = player.Walks ? _walk[bar - 1] : lowest + (Pitch.Key(_chords[bar - 1] + "9") - lowest) % 7;
        return root + int.Parse(sign) - 1;
    }

    /// <summary>The root of each bar as low players take it: the one nearest to that of the bar before.</summary>
    static int[] Walk(string chords)
    {
        var roots = new int[chords.Length];
        int at = Pitch.Key("D2"),
            lowest = Pitch.Key("A1"),
            highest = Pitch.Key("C3");
        for (int i = 0; i < roots.Length; i++)
        {
            int root = lowest + (Pitch.Key(chords[i] + "9") - lowest) % 7;
            if (root + 7 <= highest && Math.Abs(root + 7 - at) < Math.Abs(root - at))
                root += 7;
            roots[i] = at = root;
        }
        return roots;
    }

    public Sound Record()
    {
        int length = Frame(_chords.Length * Bar),
            overlap = Frame(Overlap * Bar);
        float[] left = new float[length + overlap],
            right = new float[length + overlap],
            echo = new float[length + overlap];
        foreach (var (part, samples) in _parts.AsParallel().AsOrdered().Select(p => (p, Perform(p))))
        {
            // The same power wherever a player sits.
            var player = part.Musician;
            float angle = (Math.Clamp(player.Side * Width, -Outermost, Outermost) + 1) * MathF.PI / 4,
                l = player.Level * MathF.Cos(angle),
                r = player.Level * MathF.Sin(angle),
                sent = player.Level * player.Echo;
            int start = Frame(part.Start),
                count = Math.Min(samples.Length, left.Length - start);
            for (int i = 0; i < count; i++)
            {
                left[start + i] += samples[i] * l;
                right[start + i] += samples[i] * r;
                echo[start + i] += samples[i] * sent;
            }
        }
        _hall.Echo(echo, left, right);
        for (int i = 0; i < overlap; i++)
        {
            left[length + i] += left[i];
            right[length + i] += right[i];
        }
        float gain = MathF.Pow(10, (loudness - Master.Loudness([.. left.Zip(right, (a, b) => (a + b) / 2)])) / 20);
        var both = new float[2 * left.Length];
        for (int i = 0; i < left.Length; i++)
            (both[2 * i], both[2 * i + 1]) = (Master.Round(left[i] * gain), Master.Round(right[i] * gain));
        var sound = Master.Record(name, both, 2, overlap);
        if (Phrases.Length > 0)
            (sound.Phrases, sound.PhraseSeconds) = (Phrases.Split(' '), BarsOfPhrase * Bar);
        return sound;
    }

    static float[] Perform(Part part)
    {
        var all = Take.Silence(part.Notes[^1].Start + part.Notes[^1].Length + LongestRing);
        var dice = new Random(part.Seed);
        var known = new Dictionary<(int, int, int, int), Take>();
        foreach (var note in part.Notes)
        {
            // Each note is made in up to three versions, and chance chooses one: no two strokes in a row sound the same.
            var kind = (note.Key, Frame(note.Length), (int)(note.Force * 20), dice.Next(3));
            if (!known.TryGetValue(kind, out var tone))
                known[kind] = tone = part.Musician.Tone(
                    Pitch.Of(note.Key),
                    note.Length * 0.96f,
                    note.Force * (0.94f + 0.06f * dice.NextSingle()),
                    dice
                );
            all.Add(tone, note.Start + HumanDelay * dice.NextSingle());
        }
        return all.Samples;
    }

    static int Frame(float seconds) => (int)(seconds * Take.Rate);
}
