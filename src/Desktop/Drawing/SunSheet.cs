namespace Desktop;

/// <summary>The distances that the sun sees of a piece of land, as one picture.</summary>
public sealed class SunSheet : IDisposable
{
    /// <summary>Metres along the light that are told apart.</summary>
    const float Depth = 60;

    readonly uint _frame;
    readonly int _size;

    /// <param name="size">Points along a side.</param>
    /// <param name="radius">Metres from the middle of the land to its edge.</param>
    /// <param name="isHard">Shadows end in steps.</param>
    public SunSheet(int size, float radius, bool isHard)
    {
        (_size, Radius) = (size, radius);
        Texture = Gl.StoreShadows(size, isHard ? Rlgl.TEXTURE_FILTER_NEAREST : Rlgl.TEXTURE_FILTER_LINEAR);
        _frame = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(_frame);
        Gl.DrawNoColor();
        Rlgl.DisableFramebuffer();
        Rlgl.FramebufferAttach(_frame, Texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
    }

    public float Radius { get; }

    /// <summary>Metres of land that share a point.</summary>
    public float Point => 2 * Radius / _size;

    public uint Texture { get; }
    public Eye Sun { get; private set; }
    public Vector3 Middle { get; private set; }

    /// <summary>Begins a new picture of the land around a place: each strip of it has to be opened and drawn.</summary>
    public void Begin(Vector3 sunWay, Vector3 middle)
    {
        Middle = middle;
        Sun = Eye.OfSun(sunWay, middle, Radius, Depth, _size);
    }

    /// <summary>Clears one of some equal strips; what is drawn from now on goes there. Returns what the sun sees of it.</summary>
    public Eye Open(int strip, int strips)
    {
        Rlgl.EnableFramebuffer(_frame);
        Rlgl.Viewport(0, 0, _size, _size);
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(0, _size * strip / strips, _size, _size / strips);
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(0);
        // A driver without a graphics card makes its code anew for each way of mixing colours, even where there are none.
        Rlgl.DisableColorBlend();
        Rlgl.ClearScreenBuffers();
        float middle = (2f * strip + 1) / strips - 1;
        return Sun with { Clip = Sun.Clip * Matrix4x4.CreateTranslation(0, -middle, 0) * Matrix4x4.CreateScale(1, strips, 1) };
    }

    /// <summary>Whether a ball, or its shadow, may lie on the sheet.</summary>
    public bool Holds(Vector3 middle, float radius)
    {
        var at = Vector3.Transform(middle, Sun.Clip);
        float reach = 1 + radius / Radius;
        return MathF.Abs(at.X) < reach && MathF.Abs(at.Y) < reach;
    }

    /// <summary>Takes the attached texture with it.</summary>
    public void Dispose() => Rlgl.UnloadFramebuffer(_frame);
}
