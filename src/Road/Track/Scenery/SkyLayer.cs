namespace Zephyrine;

/// <summary>
/// A ring of the far landscape. The sky travels with the runner; the ring turns a little on the way, a near one more than a
/// far one, so that the land seems to pass by.
/// </summary>
public sealed class SkyLayer : Component
{
    /// <summary>Metres in a frame beyond which the sky was put elsewhere: the land must not turn by that way.</summary>
    const float LongestStep = 5;

    /// <summary>Degrees by which the ring turns for each metre of the way, and for each second.</summary>
    public float TurnPerMetre,
        TurnPerSecond;

    Vector3 _last;

    protected override void Started() => _last = Object.Position;

    protected override void LateUpdate()
    {
        var place = Object.Position;
        float metres = Vector3.Distance(place, _last);
        _last = place;
        float turn = TurnPerSecond * Time.Delta + (metres < LongestStep ? TurnPerMetre * metres : 0);
        if (turn != 0)
            Object.Turn(Vector3.UnitY, turn);
    }
}
