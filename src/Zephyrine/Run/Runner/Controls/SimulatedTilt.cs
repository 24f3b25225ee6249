namespace Zephyrine;

/// <summary>The tilt of a device that somebody steers by buttons for its lanes.</summary>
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

/// <summary>Steering by a button for each lane.</summary>
public static class LaneButtons
{
    extension(ZPPlayerController controller)
    {
        public void HandleLeftLaneInput() => controller.ButtonTilt.Direction = SimulatedTilt.SimTilt.Left;

        public void HandleMiddleLaneInput() => controller.ButtonTilt.Direction = SimulatedTilt.SimTilt.None;

        public void HandleRightLaneInput() => controller.ButtonTilt.Direction = SimulatedTilt.SimTilt.Right;

        /// <summary>The button has just gone down.</summary>
        public void HandleLeftLaneInputBegin()
        {
            controller.HandleLeftLaneInput();
            if (controller.TiltForTurn)
                controller.HandleTurnLeftInput();
        }

        public void HandleRightLaneInputBegin()
        {
            controller.HandleRightLaneInput();
            if (controller.TiltForTurn)
                controller.HandleTurnRightInput();
        }

        public void SimulateTilt() => controller.ButtonTilt.Advance(Time.Delta);
    }
}
