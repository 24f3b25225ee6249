namespace Zephyrine;

/// <summary>Measures the frame rate, and lowers the quality when frames are late for a while.</summary>
public sealed class PictureRate : Component
{
    static readonly PerGame<PictureRate> _instance = new(SceneObject.CreateKept<PictureRate>);

    public static PictureRate Instance => _instance.Value;

    readonly FrameCounter _fps = new(static () => Time.RealNow);
    readonly LatePictures _late = new(static () => Time.RealNow);
    int _pictures;

    /// <summary>The lowest and the highest frame rate in runs since the start; 0 before the first run.</summary>
    public float MinFPS { get; private set; }
    public float MaxFPS { get; private set; }

    /// <summary>Seconds for a frame at present; 0 without a window.</summary>
    public float PictureTime => _fps.FrameTime;

    protected override void Created() => LatePictures.TryHigher();

    protected override void Update()
    {
        if (Surroundings.Current.Pictures == _pictures)
            return;
        _pictures = Surroundings.Current.Pictures;
        _fps.Update();
        // While the game loads, frames are late on every machine, and fewer are drawn while the player looks at another window.
        _late.Judge(World.Current is { IsLoading: false, HasFocus: true } ? _fps.FrameTime : 0);
        if (WorldInfo.TheRun is not { InProgress: true, IsPaused: false } || _fps.FPS <= 0)
            return;
        MinFPS = MinFPS == 0 ? _fps.FPS : MathF.Min(MinFPS, _fps.FPS);
        MaxFPS = MathF.Max(MaxFPS, _fps.FPS);
    }

    protected override void Quitting() => ZPQualitySettingsManager.RemoveQualityCrashGuard();
}
