namespace Zephyrine;

/// <summary>Something calls for attention: it grows and shrinks without end.</summary>
public sealed class Pulse : Component
{
    const float Seconds = 0.7f;

    float _peak;
    double _start;

    /// <param name="peak">How large it grows.</param>
    public static void Set(SceneObject thing, bool calls, float peak)
    {
        var pulse = thing.Get<Pulse>() ?? thing.Add(new Pulse { IsEnabled = false });
        if (pulse.IsEnabled != calls)
            (pulse.IsEnabled, pulse._peak, pulse._start, thing.LocalScale) = (calls, peak, Time.RealNow, Vector3.One);
    }

    protected override void Update()
    {
        float share = (1 - MathF.Cos((float)(Time.RealNow - _start) * MathF.PI / Seconds)) / 2;
        Object.LocalScale = new(1 + (_peak - 1) * share);
    }
}
