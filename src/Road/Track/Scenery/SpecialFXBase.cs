namespace Zephyrine;

/// <summary>
/// Something in the surroundings of a region that comes and goes by itself, also before a run. It follows the wall clock and
/// rests while the game is paused.
/// </summary>
public abstract class SpecialFXBase : Component
{
    ZPGameRunner? _game;

    protected override void Started()
    {
        if ((_game = ZPWorldInfo.RunnerGame) is null)
            return;
        _game.GameStarted += Begin;
        _game.GamePaused += Hide;
        _game.GameUpdated += OnUpdateGame;
        SetUp();
        Begin();
    }

    protected override void Destroyed()
    {
        if (_game is null)
            return;
        _game.GameStarted -= Begin;
        _game.GamePaused -= Hide;
        _game.GameUpdated -= OnUpdateGame;
        End();
    }

    void OnUpdateGame()
    {
        // A run ends in a pause, which hides the effects; the title after it is no pause, and shows them.
        if (_game is { IsPaused: false })
            Advance(Time.RealNow);
    }

    protected virtual void SetUp() { }

    /// <summary>A run starts, or the region has just been loaded.</summary>
    protected virtual void Begin() { }

    protected virtual void Hide() { }

    protected virtual void End() { }

    /// <param name="now">Seconds of the wall clock.</param>
    protected abstract void Advance(double now);

    protected static void Play(AudioSource? source, float volume, float pitch)
    {
        if (source is null)
            return;
        (source.Volume, source.Pitch) = (volume, pitch);
        source.Play();
    }

    protected static float Between(float low, float high) => float.Lerp(low, high, World.Current.Random.NextSingle());
}
