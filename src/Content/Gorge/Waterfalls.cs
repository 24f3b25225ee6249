namespace Content;

/// <summary>Water that falls for ever.</summary>
static class Waterfalls
{
    /// <summary>Metres from one streak to the next, and the seconds in which the water makes them.</summary>
    const float Step = 1.9f, Time = 0.42f;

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

        var streaks = new List<Vector3[]>();
        int columns = Math.Max(3, (int)(width / 0.55f));
        for (float y = 0; y > Step - length; y -= Step)
            for (int i = 0; i < columns; i++)
            {
                float x = ((i + 0.5f) / columns - 0.5f) * width, wide = width / columns * 0.36f, top = y - i * 0.37f * Step % Step;
                if (top - Step < -length) continue;
                streaks.Add([new(x, top, -0.12f), new(x + wide, top - Step * 0.35f, -0.12f), new(x, top - Step * 0.92f, -0.12f), new(x - wide, top - Step * 0.35f, -0.12f)]);
            }
        piece.Moving($"Fall {lip.X:0} {lip.Z:0}", Time).Add("Streaks", Placed(Shape.Of(streaks).Paint("F8FFFC").Glow(0.5f)), lip, null, new(0), new(Time, new(0, -Step, 0)));

        // Green hides where the streaks begin, foam where they end.
        piece.Add(Placed(carver.Leaves(width * 1.35f, 1.3f, 1.3f, 4, Color.Hex("3F7434"), Color.Hex("8DB33A"), 0, 0.02f).Move(0, -0.75f, -0.1f)).Move(lip));
        for (int i = 0; i < 5; i++)
            piece.Add(Placed(carver.Ball(carver.Between(0.8f, 1.5f), carver.Between(0.5f, 0.9f), 1).Move((i / 4f - 0.5f) * width * 1.1f, -length - 0.15f, -carver.Between(0.1f, 0.7f))).Paint("EEFBF7").Glow(0.35f).Move(lip));
    }
}
