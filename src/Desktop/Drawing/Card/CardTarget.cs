namespace Desktop;

/// <summary>A picture on the graphics card that can be drawn into.</summary>
public sealed unsafe class CardTarget : IDisposable
{
    readonly uint _frame,
        _samples,
        _sampledColor;

    /// <param name="samples">How often each point is looked at, for smooth edges; 1 is plain.</param>
    /// <param name="keepsDepths">How far away each point lies can be read, too, and what was drawn so far while more is drawn.</param>
    public CardTarget(int width, int height, int samples = 1, bool depth = true, bool keepsDepths = false)
    {
        (Width, Height) = (width, height);
        Texture = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
        _frame = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(_frame, Texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (samples > 1 || keepsDepths)
        {
            _samples = Rlgl.LoadFramebuffer();
            _sampledColor = Gl.AttachSamples(_samples, depth: false, samples, width, height);
            Gl.AttachSamples(_samples, depth: true, samples, width, height);
        }
        if (keepsDepths)
        {
            Depths = Gl.StoreDepths(width, height);
            Rlgl.FramebufferAttach(_frame, Depths, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        }
        else if (depth && samples == 1)
            Rlgl.FramebufferAttach(
                _frame,
                Rlgl.LoadTextureDepth(width, height, true),
                FramebufferAttachType.Depth,
                FramebufferAttachTextureType.Renderbuffer,
                0
            );
    }

    public int Width { get; }
    public int Height { get; }
    public uint Texture { get; }
    public uint Depths { get; }

    /// <summary>What is drawn from now on goes here.</summary>
    public void Open()
    {
        Rlgl.EnableFramebuffer(_samples > 0 ? _samples : _frame);
        Rlgl.Viewport(0, 0, Width, Height);
    }

    /// <summary>Makes the texture show what was drawn.</summary>
    public void Finish()
    {
        if (_samples > 0)
            Gl.Copy(_samples, _frame, Width, Height);
    }

    /// <summary>The same for its depths.</summary>
    public void FinishDepths()
    {
        if (_samples > 0)
            Gl.Copy(_samples, _frame, Width, Height, depth: true);
    }

    public void Dispose()
    {
        Rlgl.UnloadTexture(Texture);
        // Each takes its attached depth with it.
        Rlgl.UnloadFramebuffer(_frame);
        if (_samples == 0)
            return;
        Rlgl.UnloadFramebuffer(_samples);
        Gl.Delete(_sampledColor);
    }
}
