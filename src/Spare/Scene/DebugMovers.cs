namespace Zephyrine;

/// <summary>Turns its object about its own axes.</summary>
public sealed class RotateWorld : Component
{
    /// <summary>Degrees a second.</summary>
    public Vector3 RotationRate = Vector3.UnitZ;

    protected override void Update()
    {
        var turn = RotationRate * Time.Delta;
        Object.LocalRotation *= Space.FromAngles(turn.X, turn.Y, turn.Z);
    }
}

/// <summary>Moves its object ahead through the world.</summary>
public sealed class debug_mover : Component
{
    /// <summary>Metres a second.</summary>
    public float speed = 10;

    protected override void Update() => Object.Position += Vector3.UnitZ * speed * Time.Delta;
}

/// <summary>Ends the program as soon as an automatic test creates it.</summary>
public sealed class AutomatedUnitTestRunnerComponent : Component
{
    protected override void Created() => World.Current.Quit();
}
