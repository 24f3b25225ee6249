
/*
 * Creates a colour texture and a depth buffer of one size and ties both to a framebuffer, so that
 * what is drawn into Frame can later be read through Texture. The constructor makes them all and
 * Dispose releases them, so both need a current OpenGL context.
 */
namespace Desktop;

/// <summary>A picture on the graphics card that can be drawn into.</summary>
public sealed unsafe class CardTarget : IDisposable
{
    public CardTarget(int width, int height)
    {
        (Width, Height) = (width, height);
        // Null data reserves the storage without filling it, so the contents are undefined until
        // something is drawn or cleared.
        Texture = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        // Without clamping, linear filtering at an edge would mix in points from the opposite
        // edge.
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
        Frame = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(Frame, Texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        // True asks for a renderbuffer, which must match the attachment type here; shaders can't
        // sample it. Its id is kept only by the framebuffer.
        Rlgl.FramebufferAttach(Frame, Rlgl.LoadTextureDepth(width, height, true), FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
    }

    public int Width { get; }
    public int Height { get; }
    public uint Texture { get; }
    public uint Frame { get; }

    public void Dispose()
    {
        Rlgl.UnloadTexture(Texture);
        // Takes the attached depth with it.
        Rlgl.UnloadFramebuffer(Frame);
    }
}
