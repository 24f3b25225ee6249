namespace Content;

/// <summary>The camera's ways over the terraces. Runs begin at the origin and lead towards -z.</summary>
static class Flights
{
    const float Rate = 30;

    /// <summary>Metres a second at which a run begins.</summary>
    const float StartSpeed = 10;

    /// <summary>A moment of a flight: where the camera is and what it looks at.</summary>
    readonly record struct Stop(float Time, Vector3 Place, Vector3 Aim);

    /// <summary>Before the runner's face, where the game waits for its player.</summary>
    static readonly Stop _before = new(8.4f, new(0, 3.2f, 8), new(0, 1.79f, 0));

    /// <summary>Seconds after which birds cross the first flight.</summary>
    const float BirdsAt = 1.3f;

    /// <summary>From over the trees, along the road and down to the relic at its beginning.</summary>
    public static Clip Arrival() =>
        Fly(
            "Arrival",
            "StopFlyIN",
            new(0, new(19, 15, -24), new(-4, 5, -78)),
            new(2.2f, new(19, 15, -7), new(-4, 4, -56)),
            new(4.4f, new(15, 16, 6), new(-1, 3, -30)),
            new(5.8f, new(7, 14.5f, 12), new(0, 2, -16)),
            new(7.2f, new(1.5f, 8, 13), new(0, 1.7f, -6)),
            _before
        );

    /// <summary>Past a sail, low over the sea towards the causeway, up over its first gate, and round to the court where it begins.</summary>
    public static Clip OverWater()
    {
        var flight = Fly(
            "OverWater",
            "StopFlyIN",
            new(0, new(-120, 5, -150), new(0, 16, -420)),
            new(2.2f, new(-66, 3.4f, -112), new(20, 6, -150)),
            new(4, new(-19, 7, -70), new(4, 1, -36)),
            new(5.4f, new(10, 15, -34), new(0, 2, -8)),
            new(6.8f, new(13, 8, -1), new(0, 1.8f, -4)),
            new(7.7f, new(5, 4.6f, 9.5f), new(0, 1.7f, -3)),
            _before
        );
        flight.Mark(0.02f, Sailor.Name);
        return flight;
    }

    /// <summary>
    /// At the start of a run: before the runner, who has the pack at his heels, then round to his back. What it looks at is up
    /// to the game.
    /// </summary>
    public static Clip SetOff()
    {
        Stop Beside(float time, float aside, float up, float behind) =>
            new(time, new(aside, up, behind - StartSpeed * time), new(0, 1, -StartSpeed * time));
        return Fly(
            "SetOff",
            "StartFlyoutEndingPhase",
            Beside(0, -0.9f, 0.9f, -5),
            Beside(0.55f, -1.4f, 1.3f, -4.6f),
            Beside(0.95f, -2.3f, 3.1f, -1.8f),
            Beside(1.3f, -2, 4.1f, 3),
            Beside(1.6f, -0.4f, 4, 5.7f)
        );
    }

    /// <param name="atEnd">What the game is told when the flight has done its part.</param>
    static Clip Fly(string name, string atEnd, params Stop[] stops)
    {
        float length = stops[^1].Time;
        int frames = (int)MathF.Round(length * Rate);
        float[] times = [.. Enumerable.Range(0, frames + 1).Select(f => f * length / frames)];
        var places = Array.ConvertAll(times, t => Smooth(stops, t, s => s.Place));
        var turns = times.Select((t, i) => Space.Look(Smooth(stops, t, s => s.Aim) - places[i]).AsVector4());
        var clip = new Clip
        {
            Name = name,
            Length = length,
            Tracks =
            [
                new()
                {
                    Channel = Channel.Position,
                    Times = times,
                    Values = Array.ConvertAll(places, p => new Vector4(p, 0)),
                },
                new()
                {
                    Channel = Channel.Rotation,
                    Times = times,
                    Values = [.. turns],
                },
            ],
        };
        clip.Mark(length, atEnd);
        if (stops[^1] == _before)
            clip.Mark(BirdsAt, "Flock");
        return clip;
    }

    /// <summary>A smooth line through the stops that comes to rest at both ends.</summary>
    static Vector3 Smooth(Stop[] stops, float time, Func<Stop, Vector3> part)
    {
        int next = Math.Clamp(Array.FindIndex(stops, s => s.Time > time), 1, stops.Length - 1);
        if (time >= stops[^1].Time)
            return part(stops[^1]);
        float span = stops[next].Time - stops[next - 1].Time,
            t = (time - stops[next - 1].Time) / span;
        Vector3 Slope(int i) =>
            i == 0 || i == stops.Length - 1
                ? Vector3.Zero
                : (part(stops[i + 1]) - part(stops[i - 1])) / (stops[i + 1].Time - stops[i - 1].Time) * span;
        float t2 = t * t,
            t3 = t2 * t;
        return part(stops[next - 1]) * (2 * t3 - 3 * t2 + 1)
            + Slope(next - 1) * (t3 - 2 * t2 + t)
            + part(stops[next]) * (3 * t2 - 2 * t3)
            + Slope(next) * (t3 - t2);
    }
}
