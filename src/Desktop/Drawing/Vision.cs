namespace Desktop;

/// <summary>What one camera sees by: its eye, the light and the shadows. Every drawing program gets the same.</summary>
public sealed class Vision
{
    readonly HashSet<CardProgram> _ready = [];

    public Eye Eye { get; private set; }
    public Surroundings Light { get; private set; } = null!;

    /// <summary>An upside-down picture that keeps its opacity, for the interface.</summary>
    public bool IsTarget { get; private set; }

    public ShadowMap? Shadows { get; private set; }

    public void Begin(in Eye eye, Surroundings light, ShadowMap? shadows, bool isTarget)
    {
        Eye = eye;
        Light = light;
        Shadows = shadows;
        IsTarget = isTarget;
        _ready.Clear();
    }

    /// <summary>Chooses a program; the first time for this camera, it gets all that stays the same.</summary>
    public void Use(CardProgram program)
    {
        program.Use();
        if (!_ready.Add(program))
            return;
        var flash = new Vector3(Light.Flash);
        float day = Light.Daylight;
        program.Set("clip", Eye.Clip);
        program.Set("time", (float)(World.Current.Clock.Now % 3600));
        program.Set("eye", Eye.Place);
        program.Set("right", Eye.Right);
        program.Set("up", Eye.Up);
        program.Set("ahead", Eye.Ahead);
        program.Set("span", Eye.Span);
        program.Set("sunWay", Light.SunDirection);
        program.Set("sunColor", Rgb(Light.Sun) * day);
        program.Set("skyLight", Rgb(Light.SkyLight) * day + flash);
        program.Set("groundLight", Rgb(Light.GroundLight) * day + flash * 0.5f);
        program.Set("lampPlace", Light.LampPlace);
        program.Set("lampLight", Rgb(Light.Lamp));
        program.Set("horizon", Rgb(Light.Horizon) * day + flash * 0.3f);
        program.Set("middleSky", Rgb(Light.MiddleSky) * day + flash * 0.3f);
        program.Set("highSky", Rgb(Light.HighSky) * day + flash * 0.3f);
        program.Set("deepAir", Rgb(Light.DeepAir) * day);
        program.Set(
            "air",
            new Vector4(Light.FogStart, 1 / MathF.Max(0.01f, Light.FogEnd - Light.FogStart), Light.GroundHeight, Light.FogStrength)
        );
        if (Shadows is null)
            return;
        program.Set("shade", Shade(0));
        program.Set("shadowClip", Shadows.Land.Sun.Clip);
        // The points of a wider map are larger, and those of a coarse one larger still.
        program.Set("lift", MathF.Max(Shadows.Land.Radius / 350, Shadows.Land.Point));
        program.SetTexture("shadows", Shadows.Land.Texture, 1);
        // The same sun looks along the same way at both.
        Matrix4x4.Invert(Shadows.Land.Sun.Clip, out var back);
        var step = back * Shadows.Near.Sun.Clip;
        var scale = new Vector3(step.M11, step.M22, step.M33);
        program.Set("nearScale", scale);
        program.Set("nearShift", (step.Translation - scale + Vector3.One) / 2);
        program.SetTexture("nearShadows", Shadows.Near.Texture, 3);
    }

    static Vector3 Rgb(Color color) => new(color.R, color.G, color.B);

    /// <summary>The share of the sunlight that reaches a place in the shade.</summary>
    /// <param name="more">Share of what is missing that comes there from elsewhere.</param>
    public Vector3 Shade(float more) => Vector3.Lerp(Rgb(Light.Shade), Vector3.One, more);

    /// <summary>How see-through things mix with what is behind them. Choose the program afterwards: this lets go of it.</summary>
    /// <param name="covers">False adds light and covers nothing.</param>
    /// <param name="isMixed">The colours have been weakened by their opacity already.</param>
    /// <param name="hides">Nothing that is drawn later shows behind them.</param>
    public void Blend(bool covers, bool isMixed = false, bool hides = false)
    {
        Rlgl.EnableColorBlend();
        if (hides)
            Rlgl.EnableDepthMask();
        else
            Rlgl.DisableDepthMask();
        int rest = covers ? Rlgl.ONE_MINUS_SRC_ALPHA : Rlgl.ONE;
        // The picture's own opacity: a target keeps it, elsewhere it tells how bright a point shines by itself.
        Rlgl.SetBlendFactorsSeparate(
            isMixed ? Rlgl.ONE : Rlgl.SRC_ALPHA,
            rest,
            IsTarget && covers ? Rlgl.ONE : Rlgl.ZERO,
            rest,
            Rlgl.FUNC_ADD,
            Rlgl.FUNC_ADD
        );
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
    }
}
