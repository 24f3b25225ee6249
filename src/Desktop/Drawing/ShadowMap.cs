
namespace Desktop;

/// <summary>The distances that the sun sees, to tell what stands in shadow.</summary>
public sealed class ShadowMap : IDisposable
{
    readonly uint _frame;

    public ShadowMap(int size)
    {
        Size = size;
        Texture = Rlgl.LoadTextureDepth(size, size, false);
        Rlgl.EnableTexture(Texture);
        Gl.CompareDepth();
        Rlgl.DisableTexture();
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        _frame = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(_frame);
        Gl.DrawNoColor();
        Rlgl.DisableFramebuffer();
        Rlgl.FramebufferAttach(_frame, Texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
    }

    public int Size { get; }
    public uint Texture { get; }

    public void Open()
    {
        Rlgl.EnableFramebuffer(_frame);
        Rlgl.Viewport(0, 0, Size, Size);
        Rlgl.ClearScreenBuffers();
    }

    // Takes the attached texture with it.
    public void Dispose() => Rlgl.UnloadFramebuffer(_frame);
}
