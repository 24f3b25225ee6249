namespace Zephyrine;

/// <summary>Lets a thing float: it turns, or sways, and goes gently up and down.</summary>
public sealed class Hover : Component
{
    /// <summary>Degrees a second.</summary>
    public float TurnSpeed = 90;

    /// <summary>Degrees to each side, for what shall face those who come towards it and never show its edge; 0 lets it turn round.</summary>
    public float Sway;

    /// <summary>Metres up and down, and seconds from one top to the next.</summary>
    public float Height = 0.1f,
        Period = 1.6f;

    Vector3 _place;

    protected override void Created() => _place = Object.LocalPosition;

    protected override void Update()
    {
        float now = (float)(Time.Now % (Period * 360));
        Object.LocalPosition = _place + new Vector3(0, Height * MathF.Sin(now / Period * MathF.Tau), 0);
        float turn = Sway > 0 ? 180 + Sway * MathF.Sin(now / Period / 2 * MathF.Tau) : TurnSpeed * now;
        Object.LocalRotation = Space.FromAngles(0, turn, 0);
    }
}
