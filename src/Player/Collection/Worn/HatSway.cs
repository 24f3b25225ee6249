namespace Zephyrine;

/// <summary>Lets a hat rise from the head of a runner who falls, and hop when he lands.</summary>
public sealed class HatSway : Component
{
    /// <summary>Metres that it rises for each metre a second of the fall, and at most.</summary>
    const float Lightness = 0.012f,
        Most = 0.08f;

    /// <summary>Swings a second, how fast they die away, and how much of its speed it keeps when it hits the head.</summary>
    const float Swings = 3.2f,
        Loss = 0.25f,
        Hop = 0.5f;

    /// <summary>Degrees that it tips back for each metre.</summary>
    const float Tip = 70;

    /// <summary>Metres a second above which the runner was put elsewhere, and does not fall.</summary>
    const float FastestFall = 40;

    float _height,
        _lift,
        _speed;

    protected override void Enabled() => (_height, _lift, _speed) = (Height, 0, 0);

    float Height => Object.Parent?.Position.Y ?? 0;

    protected override void LateUpdate()
    {
        float seconds = Time.Delta;
        if (seconds <= 0)
            return;
        float fall = (_height - Height) / seconds;
        _height = Height;
        float wanted = fall is > 0 and < FastestFall ? MathF.Min(fall * Lightness, Most) : 0;
        const float pull = Swings * MathF.Tau;
        _speed += ((wanted - _lift) * pull * pull - _speed * 2 * Loss * pull) * seconds;
        _lift += _speed * seconds;
        if (_lift < 0)
            (_lift, _speed) = (0, -_speed * Hop);
        _lift = MathF.Min(_lift, Most);
        (Object.LocalPosition, Object.LocalRotation) = (new(0, _lift, 0), Space.FromAngles(-_lift * Tip, 0, 0));
    }
}
