namespace Zephyrine;

/// <summary>
/// Gives a running figure weight beyond its clips: it lies into curves, looks round them before it turns, stretches when
/// it leaps and gives way when it lands.
/// </summary>
public sealed class BodyWeight : Component
{
    /// <summary>Share of a turn that is still ahead after a tick.</summary>
    const float TurnLeft = 0.8f;

    /// <summary>Degrees of lean for each degree still to turn, and for each metre a second sideways.</summary>
    const float LeanInTurn = 0.3f,
        LeanAside = 4;
    const float LookAhead = 0.7f,
        LookAside = 5,
        MostLean = 28,
        MostLook = 45;

    /// <summary>
    /// Degrees by which the figure looks, and leans, to the side to which the player wants to turn; share of that way in a tick.
    /// </summary>
    const float GlanceLook = 42,
        GlanceLean = 7,
        GlanceShare = 0.3f;

    /// <summary>The body as a spring: swings a second, and how fast they die away.</summary>
    const float Bounce = 3.4f,
        BounceLoss = 0.4f;
    const float SquashOnLanding = 0.68f,
        StretchOnLeap = 0.25f,
        MostSquash = 0.3f;

    /// <summary>Metres a second between which a figure leans: slower ones stand upright, and faster ones have been put elsewhere.</summary>
    const float SlowestRun = 2,
        FastestRun = 60;

    /// <summary>The end of the name of a landing clip; the rest of the name is that of the clip over which it plays.</summary>
    public const string Landing = "Land";

    /// <summary>Seconds in which a landing clip fades, and metres a second downwards at which it is seen in full.</summary>
    const float LandingTime = 0.36f,
        HardLanding = 9;
    const int LandingLayer = 2;

    /// <summary>A node above all bones, and one above the head, that no clip moves.</summary>
    public SceneObject? Body,
        Neck;

    /// <summary>The side to which it wants to turn at the next corner: -1 is left, 1 is right.</summary>
    [Live]
    public int Glance { get; set; }

    Vector3 _place;
    float _heading,
        _toTurn,
        _aside,
        _glance,
        _rise,
        _stretch,
        _stretchSpeed;

    protected override void Enabled()
    {
        (_place, _heading) = (Object.Position, HeadingOf(Object));
        _toTurn = _aside = _glance = _rise = _stretch = _stretchSpeed = 0;
    }

    /// <summary>Without this component, the figure has the pose of its clips.</summary>
    protected override void Disabled()
    {
        if (Body.Live() is { } body)
            (body.LocalRotation, body.LocalScale) = (Quaternion.Identity, Vector3.One);
        if (Neck.Live() is { } neck)
            neck.LocalRotation = Quaternion.Identity;
    }

    /// <summary>Lets the knees of a figure give way over a clip that has just begun, until another one is played.</summary>
    /// <param name="speed">Metres a second, downwards.</param>
    public static void Land(AnimationPlayer figure, string clip, float speed)
    {
        if (figure[clip + Landing] is not { } landing)
            return;
        landing.Layer = LandingLayer;
        figure.Rewind(landing.Name);
        figure.Blend(landing.Name, Math.Clamp(speed / HardLanding, 0, 1), 0);
        figure.Blend(landing.Name, 0, LandingTime);
    }

    protected override void LateUpdate()
    {
        float seconds = Time.Delta;
        if (seconds <= 0 || Body is null || Neck is null)
            return;
        var speed = (Object.Position - _place) / seconds;
        float heading = HeadingOf(Object),
            turned = Space.Wrap(heading - _heading),
            pace = new Vector2(speed.X, speed.Z).Length();
        (_place, _heading) = (Object.Position, heading);
        if (pace > FastestRun)
            speed = default;

        bool runs = pace is > SlowestRun and < FastestRun;
        _toTurn = runs ? (_toTurn + turned) * TurnLeft : _toTurn * TurnLeft;
        _aside += ((runs ? Vector3.Dot(speed, Object.Right) : 0) - _aside) * 0.2f;
        _glance += (Glance - _glance) * GlanceShare;
        float lean = Math.Clamp(_toTurn * LeanInTurn + _aside * LeanAside + _glance * GlanceLean, -MostLean, MostLean);
        Body.LocalRotation = Space.FromAngles(0, -_toTurn, -lean);
        Neck.LocalRotation = Space.FromAngles(
            0,
            Math.Clamp(_toTurn * LookAhead + _aside * LookAside + _glance * GlanceLook, -MostLook, MostLook),
            lean * 0.5f
        );

        float change = speed.Y - _rise;
        if (_rise < -2 && change > 2)
            _stretchSpeed -= change * SquashOnLanding;
        else if (_rise > -1 && speed.Y > 3 && change > 3)
            _stretchSpeed += change * StretchOnLeap;
        _rise = speed.Y;
        const float pull = Bounce * MathF.Tau;
        _stretchSpeed -= (_stretch * pull * pull + _stretchSpeed * 2 * BounceLoss * pull) * seconds;
        _stretch = Math.Clamp(_stretch + _stretchSpeed * seconds, -MostSquash, MostSquash);
        Body.LocalScale = new(1 - _stretch / 2, 1 + _stretch, 1 - _stretch / 2);
    }

    static float HeadingOf(SceneObject figure) => Space.SignedAngle(Vector3.UnitZ, figure.Forward);
}
