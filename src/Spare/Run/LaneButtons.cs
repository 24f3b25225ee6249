namespace Zephyrine;

/// <summary>Steering by a button for each lane.</summary>
public static class LaneButtons
{
    static readonly PerGame<SimulatedTilt> _tilt = new(static () => new());

    extension(ZPPlayerController controller)
    {
        /// <summary>The tilt for players who steer with buttons. It begins anew whenever the run stops listening.</summary>
        public SimulatedTilt ButtonTilt
        {
            get
            {
                if (!controller.IsSteering)
                    _tilt.Value.Reset();
                return _tilt.Value;
            }
        }

        public void HandleLeftLaneInput() => controller.ButtonTilt.Direction = SimulatedTilt.SimTilt.Left;

        public void HandleMiddleLaneInput() => controller.ButtonTilt.Direction = SimulatedTilt.SimTilt.None;

        public void HandleRightLaneInput() => controller.ButtonTilt.Direction = SimulatedTilt.SimTilt.Right;

        /// <summary>Called when the button for the left lane goes down.</summary>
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
