namespace Zephyrine;

/// <summary>Lets a pet blink and look about. With the pack close behind, it has eyes for nothing else.</summary>
public sealed class PetMood : Component
{
    const float Blink = 0.14f,
        LongestStare = 3.5f;

    /// <summary>Share of a look that is still ahead after a tick.</summary>
    const float TurnLeft = 0.86f;

    /// <summary>Degrees and speed of its trembling.</summary>
    const float Shiver = 3,
        ShiverSpeed = 55;

    /// <summary>
    /// The directions in which a pet looks one after the other, as shares of <see cref="Most"/>: 0 is ahead, 1 at the runner.
    /// </summary>
    static readonly float[] _looks = [0, 0.7f, 0.15f, -0.4f, 0, 1, -0.8f];

    /// <summary>The size of lids that hide above the eyes.</summary>
    public static readonly Vector3 Open = new(1, 0.02f, 1);

    /// <summary>A node above the part that looks, which no clip moves.</summary>
    public SceneObject? Neck;
    public SceneObject? Lids;

    /// <summary>Degrees by which it turns to the runner at most; negative ones where he is on its left.</summary>
    public float Most;

    float _toBlink,
        _toLook,
        _chance,
        _heading,
        _time;
    int _look;

    /// <summary>A number from 0 to 1: evenly spread, and the same row each time.</summary>
    float Next() => _chance = (_chance + 0.618034f) % 1;

    protected override void LateUpdate()
    {
        float seconds = Time.Delta;
        _time += seconds;
        _toBlink -= seconds;
        _toLook -= seconds;
        if (_toLook < 0)
            (_toLook, _look) = (0.6f + LongestStare * Next(), (_look + 1) % _looks.Length);
        if (_toBlink < -Blink)
            _toBlink = 0.8f + LongestStare * Next();
        if (Lids.Live() is { } lids)
            lids.LocalScale = _toBlink < 0 ? Vector3.One : Open;

        bool isAfraid = Object.Above<ZPRunnerPawn>() is { IsDead: false } runner && runner.Dangers.CalcStumbleKillPercent() < 1;
        float wanted = isAfraid ? -Most * 1.4f + Shiver * MathF.Sin(_time * ShiverSpeed) : Most * _looks[_look];
        _heading = wanted + (_heading - wanted) * TurnLeft;
        if (Neck.Live() is { } neck)
            neck.LocalRotation = Space.FromAngles(0, _heading, 0);
    }
}
