namespace Zephyrine;

/// <summary>
/// How the beasts of a pack stand to each other and to the runner: bunched while they are far behind, on both sides of him
/// when they are near, so that he is seen between them, and face to face with the player once they have caught him.
/// </summary>
public sealed class PackFormation : Component
{
    /// <summary>Metres behind the runner from which on they spread, and where they are as near as they come.</summary>
    const float SpreadsFrom = 6, Near = 3;
    /// <summary>Share of the way that they make each second: storming up, and falling back.</summary>
    const float StormsUp = 7, FallsBack = 2, CrossesOver = 2.5f;
    /// <summary>Seconds after the catch when they begin to turn to the player, and when they have.</summary>
    const float TurnFrom = 0.3f, TurnTo = 0.75f;
    const float Weave = 0.14f, GlanceInwards = 14, StepJolt = 0.035f;

    /// <summary>Where each beast runs when the pack is near: metres to the side of the first one, and ahead.</summary>
    public List<Vector3> NearPlaces = [];
    /// <summary>The heading of each beast beside its catch; 180 looks at the player.</summary>
    public List<float> CatchHeadings = [];
    /// <summary>Sounds with each heavy step while the pack is near.</summary>
    public AudioSource? Step;

    readonly List<(SceneObject Beast, Vector3 Home)> _beasts = [];
    float _behind = -1, _side = 1, _wishedSide = 1, _caughtFor;

    /// <summary>0 while the pack is out of sight, 1 when it is at the runner's heels.</summary>
    public float Nearness { get; private set; }

    protected override void Created()
    {
        foreach (var child in Object.Children)
            if (child.Below<SkinnedRenderer>(inactive: true) is not null) _beasts.Add((child, child.LocalPosition));
    }

    /// <summary>Once a frame, after the pack itself has moved.</summary>
    /// <param name="actual">Metres between the pack's node and the runner.</param>
    /// <param name="wanted">Metres behind him where it should be seen.</param>
    /// <param name="lean">How far the runner leans, from -1 to 1.</param>
    public void Arrange(float actual, float wanted, float lean, bool hasCaught, float dt)
    {
        if (_behind < 0) _behind = wanted;
        if (hasCaught) (_behind, _caughtFor) = (0, _caughtFor + dt);
        else
        {
            _caughtFor = 0;
            _behind += (wanted - _behind) * MathF.Min(1, dt * (wanted < _behind ? StormsUp : FallsBack));
        }
        // The first one comes up on the side that the runner leaves free.
        if (MathF.Abs(lean) > 0.35f) _wishedSide = -MathF.Sign(lean);
        _side += (_wishedSide - _side) * MathF.Min(1, dt * CrossesOver);
        float near = Math.Clamp((SpreadsFrom - _behind) / (SpreadsFrom - Near), 0, 1), turned = Math.Clamp((_caughtFor - TurnFrom) / (TurnTo - TurnFrom), 0, 1);
        turned *= turned * (3 - 2 * turned);
        Nearness = hasCaught ? 0 : near;
        for (int i = 0; i < _beasts.Count; i++)
        {
            var (beast, home) = _beasts[i];
            var place = home;
            float heading = 0;
            if (hasCaught) heading = i < CatchHeadings.Count ? CatchHeadings[i] * turned : 0;
            else if (i < NearPlaces.Count)
            {
                var beside = NearPlaces[i] * new Vector3(_side, 1, 1);
                beside.X += Weave * MathF.Sin((float)Time.Now * 2.1f + i * 2.4f);
                place = Vector3.Lerp(home, beside, near);
                heading = -MathF.Sign(beside.X) * GlanceInwards * near;
            }
            beast.LocalPosition = place + new Vector3(0, 0, actual - _behind);
            beast.LocalAngles = new(0, heading, 0);
        }
    }

    /// <summary>Is where it should be at once.</summary>
    public void Settle() => (_behind, _caughtFor) = (-1, 0);

    /// <summary>The ground trembles under a heavy beast.</summary>
    protected override void ClipEvent(string name, int value)
    {
        if (Nearness <= 0 || name is not ("HandHitGroundEvent" or "FeetHitGroundEvent")) return;
        ZPWorldInfo.RunnerGame?.Stage.TheCamera?.Jolt(StepJolt * Nearness);
        if (Step.Live() is not { } step) return;
        step.Volume = (AudioManager.Instance?.SoundVolume ?? 1) * Nearness;
        step.Play();
    }
}
