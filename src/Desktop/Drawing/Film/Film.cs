namespace Desktop;

/// <summary>
/// The world's picture on its way to the window: its edges are smoothed, bright things glow, and a window too large for
/// a machine without a graphics card gets a smaller picture, stretched.
/// </summary>
public sealed class Film : IDisposable
{
    /// <summary>The most points that a processor can paint in time.</summary>
    const float MostPoints = 900_000;

    /// <summary>
    /// Looks at each point, for smooth edges. A processor would work out all that is hidden then, and takes less than half the time for a
    /// picture that is so much finer than the window.
    /// </summary>
    const int Samples = 4;
    const float Finer = 1.25f;
    const int BlurShrink = 3;

    readonly Sheet _sheet = new();
    CardTarget? _picture,
        _spare;
    ContactShade? _contacts;
    SunRays? _rays;
    DistantBlur? _distance;
    Glow? _glow;
    Quality _quality;
    bool _isBlurred;

    /// <summary>Whether the world can go straight into the window.</summary>
    static bool IsNeeded(Quality quality, int width, int height) => quality > Quality.Low || Share(quality, width, height) < 1;

    /// <summary>Whether there is more to do than to draw one thing after the other.</summary>
    public bool IsRich => _contacts is not null;

    /// <summary>How much finer the picture is than the window.</summary>
    static float Share(Quality quality, int width, int height) =>
        Gl.IsSoftware ? MathF.Min(quality >= Quality.High ? Finer : 1, MathF.Sqrt(MostPoints / ((float)width * height))) : 1;

    /// <summary>Opens the picture that the cameras draw into.</summary>
    public void Open(Quality quality, int width, int height, bool isBlurred)
    {
        if (!isBlurred && !IsNeeded(quality, width, height))
        {
            Free();
            Rlgl.DisableFramebuffer();
            Rlgl.Viewport(0, 0, width, height);
            Rlgl.ClearColor(0, 0, 0, 255);
            Rlgl.ClearScreenBuffers();
            return;
        }
        float share = isBlurred ? 1f / BlurShrink : Share(quality, width, height);
        (width, height) = ((int)(width * share), (int)(height * share));
        if (_picture is null || _quality != quality || _isBlurred != isBlurred || _picture.Width != width || _picture.Height != height)
        {
            Free();
            (_quality, _isBlurred) = (quality, isBlurred);
            bool isBest = quality == Quality.Full && !isBlurred;
            _picture = new(width, height, quality >= Quality.High && !isBlurred && !Gl.IsSoftware ? Samples : 1, keepsDepths: isBest);
            if (isBlurred)
                _spare = new(width, height, depth: false);
            if (isBest)
            {
                _contacts = new(_sheet, width, height);
                _rays = new(_sheet, width, height);
                _distance = new(_sheet, width, height);
                _glow = new(_sheet, width, height);
            }
            _rays?.Clear();
        }
        _picture.Open();
    }

    /// <summary>Adds what follows from the depths of all solid things, before see-through ones come. Only a rich film can do that.</summary>
    public void Enrich(Vision vision)
    {
        _contacts!.Draw(_picture!, vision);
        _rays!.Draw(_picture!, vision);
        GoOn();
    }

    /// <summary>What was drawn so far, for water that mirrors it.</summary>
    public CardTarget Look()
    {
        _picture!.Finish();
        GoOn();
        return _picture;
    }

    /// <summary>Opens the picture again, for more solid things.</summary>
    void GoOn()
    {
        _picture!.Open();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.DisableColorBlend();
    }

    /// <summary>Finishes what the cameras have drawn.</summary>
    /// <param name="vision">What the last of them saw by.</param>
    public void Develop(Vision vision)
    {
        if (_picture is null)
            return;
        _picture.Finish();
        Sheet.Lay();
        if (vision.Eye.Span != default)
            _distance?.Draw(_picture, vision);
        _glow?.Draw(_picture);
        if (_spare is not null)
            _sheet.Blur(_picture, _spare, 1);
    }

    /// <summary>Brings the finished picture into the window.</summary>
    public void Show(int width, int height)
    {
        if (_picture is null)
            return;
        Sheet.Lay();
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, width, height);
        bool isRough = !_isBlurred && (_quality == Quality.Medium || _quality > Quality.Medium && Gl.IsSoftware);
        string feature = _glow is not null
            ? isRough
                ? "GLOW STRETCHED"
                : "GLOW"
            : !isRough
                ? "PLAIN"
                : _picture.Width == width
                    ? "SMOOTH"
                    : "STRETCHED";
        var program = _sheet.Use("Show", _picture, feature);
        if (_glow is not null && _rays is not null)
        {
            program.SetTexture("glow", _glow.Texture, 2);
            program.SetTexture("rays", _rays.Texture, 3);
        }
        _sheet.Draw();
        Rlgl.EnableColorBlend();
    }

    void Free()
    {
        foreach (var held in (ReadOnlySpan<IDisposable?>)[_picture, _spare, _contacts, _rays, _distance, _glow])
            held?.Dispose();
        _picture = null;
        _spare = null;
        _contacts = null;
        _rays = null;
        _distance = null;
        _glow = null;
    }

    public void Dispose()
    {
        Free();
        _sheet.Dispose();
    }
}
