namespace Zephyrine;

/// <summary>
/// How the beasts of a pack stand to each other and to the runner: bunched while they are far behind, on both sides of him
/// when they are near, so that he is seen between them, and face to face with the player once they have caught him.
/// </summary>
public sealed class PackFormation : Component
{
    /// <summary>Metres behind the runner at which the beasts begin to spread, and those at which they are nearest.</summary>
    const float SpreadsFrom = 6,
        Near = 3;

    /// <summary>Share of the way that they make each second: storming up, and falling back.</summary>
    const float StormsUp = 7,
        FallsBack = 2,
        CrossesOver = 2.5f;

    /// <summary>Seconds of the last leap: at its end the first beast has the runner in its hand.</summary>
    public const float LeapTime = 0.1f;

    /// <summary>Seconds after the catch when they begin to turn to the player, and when they have.</summary>
    const float TurnFrom = 0.3f,
        TurnTo = 0.75f;

    /// <summary>
    /// On half a road the pack keeps to the half on which the runner is: the share of its width that is left, metres from the road's middle
    /// to the half's, and metres that the pack stays back, so that the runner is seen above it.
    /// </summary>
    const float WidthOnHalf = 0.65f,
        MiddleOfHalf = 1.15f,
        BackOnHalf = 0.6f;

    /// <summary>Share of its leaps that the pack makes there: higher ones would hide the runner.</summary>
    const float LeapOnHalf = 0.3f;

    /// <summary>
    /// Where the road falls, a beast stands higher than the runner whom it follows, and would hide him: metres by which it goes aside for each
    /// metre, and where the road ends.
    /// </summary>
    const float MakesRoom = 1.5f,
        Rim = 1.9f;

    /// <summary>Metres by which the second beast gives way while the two change sides.</summary>
    const float GivesWay = 1.3f;

    /// <summary>Metres between the points of the runner's way that are kept, and their number.</summary>
    const float TrailStep = 0.3f;
    const int TrailLength = 48;
    const float BreathFrom = 0.5f;
    const float Weave = 0.14f,
        GlanceInwards = 14,
        StepJolt = 0.035f;

    /// <summary>Where each beast runs when the pack is near: metres to the side of the first one, and ahead.</summary>
    public List<Vector3> NearPlaces = [];

    /// <summary>The heading of each beast beside its catch; 180 looks at the player.</summary>
    public List<float> CatchHeadings = [];

    /// <summary>Sounds with each heavy step while the pack is near.</summary>
    public AudioSource? Step;

    /// <summary>Panting that is heard while the pack is at the runner's heels.</summary>
    public AudioSource? Breath;

    readonly List<(SceneObject Beast, Vector3 Home)> _beasts = [];

    /// <summary>
    /// The last points of the runner's way, in a ring: each beast stands at the height of the ground where it is, not where he is.
    /// </summary>
    readonly Vector3[] _trail = new Vector3[TrailLength];
    int _trailCount;
    float _behind = -1,
        _side = 1,
        _wishedSide = 1,
        _half,
        _caughtFor;

    /// <summary>0 while the pack is out of sight, 1 when it is at the runner's heels.</summary>
    public float Nearness { get; private set; }

    protected override void Created()
    {
        foreach (var child in Object.Children)
            if (child.Below<SkinnedRenderer>(inactive: true) is not null)
                _beasts.Add((child, child.LocalPosition));
    }

    /// <summary>Once a frame, after the pack itself has moved.</summary>
    /// <param name="runner">His point on the road.</param>
    /// <param name="actual">Metres between the pack's node and the runner.</param>
    /// <param name="wanted">Metres behind him where it should be seen.</param>
    /// <param name="lean">How far the runner leans, from -1 to 1.</param>
    /// <param name="isNarrow">There is no road on one side.</param>
    public void Arrange(Vector3 runner, float actual, float wanted, float lean, bool isNarrow, bool hasCaught, float dt)
    {
        Remember(runner);
        if (_behind < 0)
            _behind = wanted;
        if (hasCaught)
            _caughtFor += dt;
        else
        {
            _caughtFor = 0;
            _behind += (wanted - _behind) * MathF.Min(1, dt * (wanted < _behind ? StormsUp : FallsBack));
        }
        // The first beast comes up on the side that the runner leaves free; on half a road that is the outer one.
        if (MathF.Abs(lean) > 0.35f)
            _wishedSide = isNarrow ? MathF.Sign(lean) : -MathF.Sign(lean);
        _side += (_wishedSide - _side) * MathF.Min(1, dt * CrossesOver);
        _half += ((isNarrow ? lean : 0) - _half) * MathF.Min(1, dt * StormsUp);
        float near = Math.Clamp((SpreadsFrom - _behind) / (SpreadsFrom - Near), 0, 1),
            leapt = MathF.Min(1, _caughtFor / LeapTime),
            turned = Math.Clamp((_caughtFor - TurnFrom) / (TurnTo - TurnFrom), 0, 1);
        turned *= turned * (3 - 2 * turned);
        Nearness = hasCaught ? 0 : near;
        if (Breath.Live() is { } breath)
        {
            breath.Volume = Nearness;
            AudioManager.Switch(breath, Nearness > BreathFrom);
        }
        // Far behind, a leap would lift no more than the nape of a beast into the picture.
        float lowers = (Object.Position.Y - runner.Y) * (1 - near * Space.Lerp(1, LeapOnHalf, MathF.Abs(_half)));
        for (int i = 0; i < _beasts.Count; i++)
        {
            var (beast, home) = _beasts[i];
            var place = home;
            float heading = 0;
            if (i < NearPlaces.Count)
            {
                var beside = NearPlaces[i] * new Vector3(_side, 1, 1);
                beside.X *= Space.Lerp(1, WidthOnHalf, MathF.Abs(_half));
                beside.X += Weave * MathF.Sin((float)Time.Now * 2.1f + i * 2.4f);
                heading = -MathF.Sign(beside.X) * GlanceInwards * near;
                beside.X += _half * MiddleOfHalf;
                beside.Z -= BackOnHalf * MathF.Abs(_half) + (i == 1 ? GivesWay * (1 - _side * _side) : 0);
                float higher = MathF.Max(0, GroundBehind(runner, _behind - beside.Z) - runner.Y);
                beside.X = Math.Clamp(beside.X + MathF.Sign(NearPlaces[i].X) * _side * higher * MakesRoom, -Rim, Rim);
                place = Vector3.Lerp(home, beside, near);
            }
            place.Z -= _behind;
            if (hasCaught)
            {
                // The beast that caught him comes to where the runner was, before the camera: from the middle of the road its hand would
                // swing him out of the picture.
                place = Vector3.Lerp(place, home + new Vector3(lean * ZPRunnerPawn.LaneWidth, 0, 0), leapt);
                heading = Space.Lerp(heading, i < CatchHeadings.Count ? CatchHeadings[i] * turned : 0, leapt);
            }
            beast.LocalPosition = place + new Vector3(0, GroundBehind(runner, -place.Z) - runner.Y - lowers, actual);
            beast.LocalAngles = new(0, heading, 0);
        }
    }

    /// <summary>Puts the beasts in their places at once, without gliding there.</summary>
    public void Settle() => (_behind, _caughtFor, _trailCount) = (-1, 0, 0);

    void Remember(Vector3 runner)
    {
        if (_trailCount == 0 || Vector3.DistanceSquared(_trail[(_trailCount - 1) % TrailLength], runner) >= TrailStep * TrailStep)
            _trail[_trailCount++ % TrailLength] = runner;
    }

    float GroundBehind(Vector3 runner, float metres)
    {
        var from = runner;
        for (int i = _trailCount - 1; i >= Math.Max(0, _trailCount - TrailLength); i--)
        {
            var to = _trail[i % TrailLength];
            float step = Vector3.Distance(from, to);
            if (step >= metres)
                return Space.Lerp(from.Y, to.Y, metres / MathF.Max(step, 1e-3f));
            (metres, from) = (metres - step, to);
        }
        return from.Y;
    }

    /// <summary>The ground trembles under a heavy beast.</summary>
    protected override void ClipEvent(string name, int value)
    {
        if (Nearness <= 0 || name is not ("HandHitGroundEvent" or "FeetHitGroundEvent"))
            return;
        ZPWorldInfo.RunnerGame?.Stage.TheCamera?.Jolt(StepJolt * Nearness);
        if (Step.Live() is not { } step)
            return;
        step.Volume = Nearness;
        step.Play();
    }
}
