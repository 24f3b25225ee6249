namespace Zephyrine;

/// <summary>How a camera shakes: hard at first, and less and less until it stands still.</summary>
public sealed class Tremor(SceneObject camera)
{
    /// <summary>Swings sideways and upwards, in radians a second.</summary>
    const float Sideways = 35,
        Upwards = 50;

    float _strength,
        _length,
        _frequency,
        _time;
    Vector3 _push;

    /// <summary>Holds the shake until play goes on.</summary>
    public bool IsPaused { get; set; }

    /// <param name="metres">At the start.</param>
    public void Begin(float metres, float seconds, float frequency)
    {
        if (metres > 0 && seconds > 0)
        {
            _strength = metres;
            _length = seconds;
            _frequency = frequency;
            _time = 0;
            _push = default;
        }
    }

    public void End() => (_strength, IsPaused) = (0, false);

    /// <param name="standsStill">Nothing else moves the camera, so that the last push has to be taken back first.</param>
    public void Advance(float dt, bool standsStill)
    {
        if (_strength <= 0 || IsPaused)
            return;
        if (standsStill)
            camera.Position -= _push;
        _time += dt;
        float metres = _strength * (1 - _time / _length);
        if (metres <= 0)
        {
            _strength = 0;
            return;
        }
        var way = new Vector3(MathF.Sin(_time * Sideways * _frequency), MathF.Sin(_time * Upwards * _frequency), 0);
        _push = Vector3.Transform(metres * way, camera.Rotation);
        camera.Position += _push;
    }
}
