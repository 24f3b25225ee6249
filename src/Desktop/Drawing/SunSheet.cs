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
        Texture = Rlgl.LoadTextureDepth(size, size, false);
        Rlgl.EnableTexture(Texture);
        Gl.CompareDepth();
        Rlgl.DisableTexture();
        int filter = isHard ? Rlgl.TEXTURE_FILTER_NEAREST : Rlgl.TEXTURE_FILTER_LINEAR;
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MIN_FILTER, filter);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MAG_FILTER, filter);
        _frame = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(_frame);
        Gl.DrawNoColor();
        Rlgl.DisableFramebuffer();
        Rlgl.FramebufferAttach(_frame, Texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
    }

    public float Radius { get; }
    public uint Texture { get; }
    public Eye Sun { get; private set; }
    public Vector3 Middle { get; private set; }

    /// <summary>Begins a new picture of the land around a place.</summary>
    public void Begin(Vector3 sunWay, Vector3 middle)
    {
        Middle = middle;
        Sun = Eye.OfSun(sunWay, middle, Radius, Depth, _size);
        Open();
        Rlgl.ClearScreenBuffers();
    }

    /// <summary>What is drawn from now on goes here.</summary>
    public void Open()
    {
        Rlgl.EnableFramebuffer(_frame);
        Rlgl.Viewport(0, 0, _size, _size);
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(0);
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
