namespace Zephyrine;

/// <summary>Steering by a button for each lane.</summary>
public static class LaneButtons
{
    extension(ZPPlayerController controller)
    {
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
