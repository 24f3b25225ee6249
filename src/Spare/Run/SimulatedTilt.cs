namespace Zephyrine;

/// <summary>The tilt of a device, made from buttons for the lanes.</summary>
public sealed class SimulatedTilt
{
    public enum SimTilt
    {
        None,
        Right,
        Left,
    }

    /// <summary>By how much the tilt grows in a second, and by how much it falls back.</summary>
    const float Speed = 1,
        Recovery = 100;

    public SimTilt Direction { get; set; }

    /// <summary>-1 is fully right, 1 fully left, as a device feels it.</summary>
    public float Amount { get; private set; }

    public void Reset() => (Direction, Amount) = (SimTilt.None, 0);

    /// <summary>Tilts on by one frame.</summary>
    public void Advance(float dt)
    {
        float wanted = Direction switch
        {
            SimTilt.Right => -1,
            SimTilt.Left => 1,
            _ => 0,
        };
        Amount = Space.MoveTowards(Amount, wanted, (wanted == 0 ? Recovery : Speed) * dt);
    }
}
