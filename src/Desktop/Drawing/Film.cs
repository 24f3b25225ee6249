namespace Desktop;

/// <summary>
/// The world's picture on its way to the window: its edges are smoothed, bright things glow, and a window too large for
/// a machine without a graphics card gets a smaller picture, stretched.
/// </summary>
public sealed class Film : IDisposable
{
    /// <summary>The most points that a processor can paint in time.</summary>
    const float MostPoints = 900_000;
    const int Samples = 4,
        GlowShrink = 4,
        BlurShrink = 3;

    readonly CardMesh _sheet = Sheet();
    readonly Dictionary<string, CardProgram> _programs = [];
    CardTarget? _picture,
        _glow,
        _spread;
    Quality _quality;
    bool _isBlurred;

    /// <summary>Whether the world can go straight into the window.</summary>
    static bool IsNeeded(Quality quality, int width, int height) => quality > Quality.Low || Share(width, height) < 1;

    static float Share(int width, int height) => Gl.IsSoftware ? MathF.Min(1, MathF.Sqrt(MostPoints / ((float)width * height))) : 1;

    /// <summary>Opens the picture that the cameras draw into.</summary>
    public void Open(Quality quality, int width, int height, bool isBlurred)
    {
        if (!isBlurred && !IsNeeded(quality, width, height))
        {
            Free();
            Rlgl.DisableFramebuffer();
            Rlgl.Viewport(0, 0, width, height);
            return;
        }
        float share = isBlurred ? 1f / BlurShrink : Share(width, height);
        (width, height) = ((int)(width * share), (int)(height * share));
        if (_picture is null || _quality != quality || _isBlurred != isBlurred || _picture.Width != width || _picture.Height != height)
        {
            Free();
            (_quality, _isBlurred) = (quality, isBlurred);
            _picture = new(width, height, quality >= Quality.High && !isBlurred ? Samples : 1);
            if (isBlurred)
                _spread = new(width, height, depth: false);
            else if (quality >= Quality.Full)
                (_glow, _spread) = (
                    new(width / GlowShrink, height / GlowShrink, depth: false),
                    new(width / GlowShrink, height / GlowShrink, depth: false)
                );
        }
        _picture.Open();
    }

    /// <summary>Finishes what the cameras have drawn.</summary>
    public void Develop()
    {
        if (_picture is null)
            return;
        _picture.Finish();
        Lay();
        if (_glow is not null && _spread is not null)
        {
            Paint("Bright", _picture, _glow);
            for (int round = 1; round <= 2; round++)
            {
                Paint("Blur", _glow, _spread, new Vector2(round, 0));
                Paint("Blur", _spread, _glow, new Vector2(0, round));
            }
        }
        else if (_spread is not null)
        {
            Paint("Blur", _picture, _spread, Vector2.UnitX);
            Paint("Blur", _spread, _picture, Vector2.UnitY);
        }
    }

    /// <summary>Brings the finished picture into the window.</summary>
    public void Show(int width, int height)
    {
        if (_picture is null)
            return;
        Lay();
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, width, height);
        var program = Use(
            _glow is not null ? "GLOW"
                : _quality == Quality.Medium && !_isBlurred ? "SMOOTH"
                : "PLAIN",
            "Show",
            _picture
        );
        if (_glow is not null)
            program.SetTexture("glow", _glow.Texture, 2);
        _sheet.Faces.Draw();
        Rlgl.EnableColorBlend();
    }

    /// <summary>Sheets lie flat and cover all.</summary>
    static void Lay()
    {
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
    }

    void Paint(string name, CardTarget from, CardTarget to, Vector2 step = default)
    {
        to.Open();
        Use("PLAIN", name, from).Set("way", step / new Vector2(from.Width, from.Height));
        _sheet.Faces.Draw();
    }

    CardProgram Use(string feature, string name, CardTarget from)
    {
        if (!_programs.TryGetValue(name + feature, out var program))
            _programs[name + feature] = program = new(name, feature);
        program.Use();
        program.SetTexture("source", from.Texture, 1);
        program.Set("point", new Vector2(1f / from.Width, 1f / from.Height));
        return program;
    }

    static CardMesh Sheet()
    {
        // One triangle that reaches beyond the picture covers it without a seam.
        Vector3[] corners = [new(-1, -1, 0), new(3, -1, 0), new(-1, 3, 0)];
        return new(
            new Mesh
            {
                Positions = corners,
                Normals = new Vector3[3],
                Colors = new uint[3],
            }
        );
    }

    void Free()
    {
        _picture?.Dispose();
        _glow?.Dispose();
        _spread?.Dispose();
        _picture = _glow = _spread = null;
    }

    public void Dispose()
    {
        Free();
        foreach (var program in _programs.Values)
            program.Dispose();
        _sheet.Dispose();
    }
}
