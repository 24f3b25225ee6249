namespace Zephyrine;

/// <summary>
/// Collected coins on their way to the counter. They fly in the picture, close before the camera: nothing hides them there,
/// and the camera may move as it likes.
/// </summary>
sealed class CoinFlights
{
    const float Seconds = 0.5f;

    /// <summary>Metres from the camera.</summary>
    const float Depth = 1.2f;

    /// <summary>Shares of its size with which a coin sets off and arrives: a flying coin must not hide the road.</summary>
    const float SizeAtStart = 0.55f,
        SizeAtEnd = 0.25f;

    struct Flight
    {
        public BonusItem Coin;
        public Vector2 From;

        /// <summary>Share of the flight, and the scale at which the coin looks as large as where it lay.</summary>
        public float Alpha,
            Size;
    }

    readonly List<Flight> _flights = [];

    public int Count => _flights.Count;

    public void Start(BonusItem coin, Camera eye, float aspect)
    {
        var seen = eye.ToPicture(coin.Object.Position, aspect);
        _flights.Add(
            new()
            {
                Coin = coin,
                From = new(seen.X, seen.Y),
                Size = Depth / MathF.Max(seen.Z, Depth),
            }
        );
    }

    /// <summary>Moves them on to a point in the picture and returns how many arrived.</summary>
    public int Advance(Camera eye, float aspect, Vector2 target)
    {
        int arrived = 0;
        for (int i = _flights.Count - 1; i >= 0; i--)
        {
            var flight = _flights[i];
            flight.Alpha += Time.Delta / Seconds;
            if (flight.Alpha > 1)
            {
                arrived++;
                Remove(i);
                continue;
            }
            var thing = flight.Coin.Object;
            flight.Coin.Turn(BonusItem.SpinAt(Time.Now), eye.Object.Angles.Y);
            thing.Position = eye.FromPicture(new(Vector2.Lerp(flight.From, target, flight.Alpha), Depth), aspect);
            thing.LocalScale = new(flight.Size * float.Lerp(SizeAtStart, SizeAtEnd, flight.Alpha));
            _flights[i] = flight;
        }
        return arrived;
    }

    public void Clear()
    {
        for (int i = _flights.Count - 1; i >= 0; i--)
            Remove(i);
    }

    void Remove(int index)
    {
        _flights[index].Coin.DestroySelf();
        _flights.RemoveAt(index);
    }
}
