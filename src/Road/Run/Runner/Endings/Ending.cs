namespace Zephyrine;

/// <summary>How the camera watches: where it stands and what it looks at, seen from the place where the run ended.</summary>
public readonly record struct Shot(Vector3 Place, Vector3 Aim);

/// <summary>How a run ends for the runner, and what stays behind. Each kind has its own numbers, camera and steps.</summary>
public abstract class Ending(ZPRunnerPawn runner)
{
    /// <summary>Seconds after a runner went under when his hat comes up, and metres of water over him by then.</summary>
    protected const float HatRises = 0.22f,
        Under = 0.5f;

    /// <summary>Seconds in which the runner's voice dies away when he is gone.</summary>
    const float VoiceDies = 1.1f;

    readonly List<SceneObject> _props = [];

    protected ZPRunnerPawn Runner => runner;

    /// <summary>The place where the run ended, and the runner's direction there.</summary>
    protected Vector3 Place { get; } = runner.Object.Position with { Y = runner.CurrentPosition.Y };
    protected Quaternion Turn { get; } = runner.Object.Rotation;

    /// <summary>The height of the water around; without any, infinitely low.</summary>
    protected float Water { get; set; } = runner.CurrentTrackPiece?.WaterLevel ?? float.NegativeInfinity;

    /// <summary>Seconds since the beginning, now and in the frame before.</summary>
    protected float Seconds { get; private set; }
    protected float SecondsBefore { get; private set; }

    /// <summary>The runner is gone, and only what he left is still seen.</summary>
    protected bool IsGone { get; private set; }
    protected LostHat? Hat { get; private set; }

    /// <summary>Where the camera stands; null leaves it where it is.</summary>
    public virtual Shot? Shot => null;

    /// <summary>The height above which the camera's place is counted.</summary>
    protected virtual float Level => Place.Y;
    public Vector3 CameraPlace => ToWorld(Shot!.Value.Place);
    public virtual Vector3 CameraAim => ToWorld(Shot!.Value.Aim);

    /// <summary>The point on which the round wipe closes.</summary>
    public virtual Vector3 Middle => runner.Body.HeadPosition;

    /// <summary>A runner near one side is watched from the other: 1 for the right, -1 for the left.</summary>
    protected virtual float Side => runner.PlayerXOffset > 0 ? -1 : 1;

    Vector3 ToWorld(Vector3 local) => (Place + Vector3.Transform(local with { X = local.X * Side }, Turn)) with { Y = Level + local.Y };

    protected Vector3 Ahead(float metres) => Place + Vector3.Transform(new(0, 0, metres), Turn);

    public virtual void Begin() { }

    public void Advance(SceneObject model, float dt)
    {
        (SecondsBefore, Seconds) = (Seconds, Seconds + dt);
        Advance(model);
    }

    protected abstract void Advance(SceneObject model);

    public virtual void End()
    {
        foreach (var prop in _props)
            prop.Destroy();
    }

    // What endings are made of

    protected SceneObject? Bring(string name, SceneObject? carrier = null, Vector3 place = default)
    {
        if (Resources.Load<SceneObject>("Effects/" + name) is not { } template)
            return null;
        var prop = SceneObject.Instantiate(template, carrier);
        prop.LocalPosition = place;
        _props.Add(prop);
        return prop;
    }

    protected LostHat? LoseHat()
    {
        if (runner.Body.TakeHat() is not { } hat)
            return null;
        _props.Add(hat);
        return Hat = hat.Add<LostHat>();
    }

    protected void Vanish(string effect, Vector3 place)
    {
        IsGone = true;
        AudioManager.Instance?.VoiceSource.FadeOut(VoiceDies);
        Flourish.Show(effect, place);
        runner.SetVisible(false);
    }

    protected void GoUnder(Vector3 splash)
    {
        if (LoseHat() is { } hat)
            hat.Object.Active = false;
        runner.Audio.PlaySplash();
        Vanish("Splash", splash);
    }

    /// <summary>Lets the hat alone come up from the water.</summary>
    /// <param name="at">Seconds after the beginning.</param>
    protected void RaiseHat(Vector3 splash, float at)
    {
        if (SecondsBefore >= at || Seconds < at || Hat.Live() is not { } hat)
            return;
        hat.Object.Place(splash + new Vector3(0, 0.1f, 0), Turn);
        hat.Speed = new(0, 4, 0);
        hat.Tumble = new(0, 200, 120);
        hat.Ground = Water + 0.05f;
        hat.Swims = true;
        hat.Object.Active = true;
        runner.Audio.Play(Noise.hatRises);
    }
}
