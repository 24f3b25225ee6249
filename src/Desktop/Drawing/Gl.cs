using System.Runtime.InteropServices;
using System.Text;

namespace Desktop;

/// <summary>The few functions of OpenGL that the drawing library keeps to itself.</summary>
static unsafe class Gl
{
    public const int Texture2D = 0x0DE1, Renderbuffer = 0x8D41, Framebuffer = 0x8D40, DepthAttachment = 0x8D00, ColorAttachment = 0x8CE0,
        CompareMode = 0x884C, CompareToTexture = 0x884E, None = 0, Rgba8 = 0x8058, Depth24 = 0x81A6;

    static delegate* unmanaged<int, int, int, void> _textureParameter;
    static delegate* unmanaged<int, void> _drawBuffer;

    public static void TextureParameter(int target, int name, int value) => _textureParameter(target, name, value);
    public static void DrawBuffer(int buffer) => _drawBuffer(buffer);

    /// <summary>Finds the functions; needs an open window.</summary>
    public static void Load()
    {
        _textureParameter = (delegate* unmanaged<int, int, int, void>)Find("glTexParameteri");
        _drawBuffer = (delegate* unmanaged<int, void>)Find("glDrawBuffer");
    }

    static void* Find(string name)
    {
        var library = NativeLibrary.Load(OperatingSystem.IsWindows() ? "opengl32.dll"
            : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1");
        // Windows exports only the oldest functions by name, the others are asked for.
        if (NativeLibrary.TryGetExport(library, name, out nint found)) return (void*)found;
        var ask = (delegate* unmanaged<byte*, void*>)NativeLibrary.GetExport(library, OperatingSystem.IsWindows() ? "wglGetProcAddress" : "glXGetProcAddressARB");
        fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0')) return ask(text);
    }
}
