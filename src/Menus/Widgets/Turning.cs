/*
 * Accumulates an angle and writes it to the object on every update.
 */
namespace Zephyrine;

/// <summary>Turns its object without end.</summary>
public class Turning(float degreesPerSecond) : Component
{
    float _turn;

    /// <summary>
    /// Overwrites any local rotation set elsewhere.
    /// </summary>
    protected override void Update() => Object.LocalRotation = Space.FromAngles(0, 0, _turn += degreesPerSecond * Clock.Step);
}
