namespace Content;

/// <summary>Water that falls for ever.</summary>
static class Waterfalls
{
    /// <summary>Metres from one streak to the next, and the seconds in which the water makes them.</summary>
    const float Step = 1.9f, Time = 0.42f;
    /// <summary>Steps that a streak is long: each runs into the next, so that they make one ribbon.</summary>
    const float Long = 2.3f;
    /// <summary>Metres above the lip up to which leaves hide where the water begins.</summary>
    const float Hidden = 0.5f;
    /// <summary>Half the width of each ribbon, as a share of the room it has: some overlap their neighbours.</summary>
    static readonly float[] _widths = [0.42f, 0.8f, 0.55f, 0.3f];
    static readonly Color[] _tones = [Color.Hex("F8FFFC"), Color.Hex("C4EEEC"), Color.Hex("E2F9F6")];

    /// <param name="lip">Where it leaves the rock.</param>
    /// <param name="turn">0 shows the water to whoever comes along the road, 90 to whoever passes on its left.</param>
    public static void Fall(PieceMaker piece, Vector3 lip, float turn, float width, float river)
    {
        var carver = piece.Carver;
        float length = lip.Y - river, half = width / 2;
        piece.Rushing(lip with { Y = 0 });
        Shape Placed(Shape part) => part.Turn(turn);
        var back = Shape.Of([[new(-half, 0, 0), new(half, 0, 0), new(half * 1.12f, -length, 0), new(-half * 1.12f, -length, 0)]]);
        piece.Add(Placed(back.Paint("8FD3DC").Glow(0.3f)).Move(lip));

        var ribbons = new List<Shape>();
        int columns = Math.Max(3, (int)(width / 0.55f));
        for (int i = 0; i < columns; i++)
        {
            var streaks = new List<Vector3[]>();
            float x = ((i + 0.5f) / columns - 0.5f) * width, wide = width / columns * _widths[i % _widths.Length], front = -0.1f - i % _tones.Length * 0.04f;
            for (float top = Hidden - i * 0.37f * Step % Step; top - Step * 1.4f > -length; top -= Step)
            {
                float end = MathF.Max(top - Long * Step, -length);
                streaks.Add([new(x, top, front), new(x + wide, top - Step * 0.6f, front), new(x, end, front), new(x - wide, top - Step * 0.6f, front)]);
            }
            ribbons.Add(Shape.Of(streaks).Paint(_tones[i % _tones.Length]));
        }
        piece.Moving($"Fall {lip.X:0} {lip.Z:0}", Time).Add("Streaks", Placed(Shape.Join(ribbons).Glow(0.5f)), piece.Course(lip), null, new(0), new(Time, new(0, -Step, 0)));

        // Green hides where the streaks begin, foam where they end.
        piece.Add(Placed(carver.Leaves(width * 1.35f, 1.3f, 1.3f, 4, Color.Hex("3F7434"), Color.Hex("8DB33A"), 0, 0.02f).Move(0, -0.75f, -0.1f)).Move(lip));
        for (int i = 0; i < 5; i++)
            piece.Add(Placed(carver.Ball(carver.Between(0.8f, 1.5f), carver.Between(0.5f, 0.9f), 1).Move((i / 4f - 0.5f) * width * 1.1f, -length - 0.15f, -carver.Between(0.1f, 0.7f))).Paint("EEFBF7").Glow(0.35f).Move(lip));
    }
}
