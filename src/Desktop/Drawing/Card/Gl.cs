using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Desktop;

/// <summary>The few functions of OpenGL that the drawing library keeps to itself.</summary>
static unsafe class Gl
{
    const int Texture2D = 0x0DE1,
        Renderbuffer = 0x8D41,
        Framebuffer = 0x8D40,
        ReadFramebuffer = 0x8CA8,
        DrawFramebuffer = 0x8CA9,
        ColorAttachment = 0x8CE0,
        DepthAttachment = 0x8D00,
        Rgba8 = 0x8058,
        Depth24 = 0x81A6,
        Depth16 = 0x81A5,
        DepthPart = 0x1902,
        UnsignedShort = 0x1403,
        CompareMode = 0x884C,
        CompareToTexture = 0x884E,
        ColorBit = 0x4000,
        DepthBit = 0x0100,
        Nearest = 0x2600,
        Rgba = 0x1908,
        UnsignedByte = 0x1401,
        MinFilter = 0x2801,
        MagFilter = 0x2800,
        LastSize = 0x813D,
        Renderer = 0x1F01,
        Triangles = 0x0004,
        UnsignedInt = 0x1405;

    static delegate* unmanaged<int, int, int, void> _textureParameter;
    static delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void> _textureImage,
        _texturePart;
    static delegate* unmanaged<int, uint*, void> _makeTextures;
    static delegate* unmanaged<int, void> _drawBuffer,
        _readBuffer;
    static delegate* unmanaged<void> _flush,
        _letGoOfCompiler;
    static delegate* unmanaged<int, int, int, void*, void> _drawElements;
    static delegate* unmanaged<int, uint*, void> _makeBuffers,
        _deleteBuffers;
    static delegate* unmanaged<int, uint, void> _bindBuffer,
        _bindFrame;
    static delegate* unmanaged<int, int, int, int, int, void> _storeSamples;
    static delegate* unmanaged<int, int, int, uint, void> _attachBuffer;
    static delegate* unmanaged<int, int, int, int, int, int, int, int, int, int, void> _copyFrame;

    /// <summary>What the graphics card calls itself.</summary>
    public static string Card { get; private set; } = "";

    /// <summary>Draws on the processor, for want of a graphics card.</summary>
    public static bool IsSoftware { get; private set; }

    /// <summary>
    /// Without a graphics card the driver draws on every processor, and a picture waits for the one that is late because another program
    /// needs it. It draws as fast with a few less. A number that the user has set stays. It is said before there are other threads: one that
    /// reads such a setting in this moment would crash.
    /// </summary>
    [ModuleInitializer]
    internal static void SpareProcessors()
    {
        if (SystemMemory.Find("setenv") is not (var set and not 0))
            return;
        fixed (
            byte* name = "LP_NUM_THREADS"u8,
                count = Encoding.ASCII.GetBytes($"{(Environment.ProcessorCount * 3 + 3) / 4}\0")
        )
            ((delegate* unmanaged<byte*, byte*, int, int>)set)(name, count, 0);
    }

    /// <summary>Finds the functions; needs an open window.</summary>
    public static void Load()
    {
        _textureParameter = (delegate* unmanaged<int, int, int, void>)Find("glTexParameteri");
        _textureImage = (delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void>)Find("glTexImage2D");
        _texturePart = (delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void>)Find("glTexSubImage2D");
        _makeTextures = (delegate* unmanaged<int, uint*, void>)Find("glGenTextures");
        _drawBuffer = (delegate* unmanaged<int, void>)Find("glDrawBuffer");
        _readBuffer = (delegate* unmanaged<int, void>)Find("glReadBuffer");
        _flush = (delegate* unmanaged<void>)Find("glFlush");
        _letGoOfCompiler = (delegate* unmanaged<void>)Find("glReleaseShaderCompiler");
        _drawElements = (delegate* unmanaged<int, int, int, void*, void>)Find("glDrawElements");
        _makeBuffers = (delegate* unmanaged<int, uint*, void>)Find("glGenRenderbuffers");
        _deleteBuffers = (delegate* unmanaged<int, uint*, void>)Find("glDeleteRenderbuffers");
        _bindBuffer = (delegate* unmanaged<int, uint, void>)Find("glBindRenderbuffer");
        _bindFrame = (delegate* unmanaged<int, uint, void>)Find("glBindFramebuffer");
        _storeSamples = (delegate* unmanaged<int, int, int, int, int, void>)Find("glRenderbufferStorageMultisample");
        _attachBuffer = (delegate* unmanaged<int, int, int, uint, void>)Find("glFramebufferRenderbuffer");
        _copyFrame = (delegate* unmanaged<int, int, int, int, int, int, int, int, int, int, void>)Find("glBlitFramebuffer");
        Card = Marshal.PtrToStringUTF8(((delegate* unmanaged<int, nint>)Find("glGetString"))(Renderer)) ?? "";
        IsSoftware = Card.Contains("llvmpipe") || Card.Contains("softpipe") || Card.Contains("SwiftShader") || Card.Contains("GDI Generic");
    }

    /// <summary>Room for a picture with all its sizes, smooth at each.</summary>
    /// <param name="smaller">How a picture is read that is shown smaller than it is.</param>
    public static uint MakeTexture(CardPicture picture, int smaller)
    {
        uint texture;
        _makeTextures(1, &texture);
        Rlgl.EnableTexture(texture);
        // Told first, or the driver makes room for one size, and for all of them again as the second comes.
        _textureParameter(Texture2D, LastSize, picture.Sizes - 1);
        _textureParameter(Texture2D, MinFilter, smaller);
        _textureParameter(Texture2D, MagFilter, Rlgl.TEXTURE_FILTER_LINEAR);
        var (width, height) = (picture.Width, picture.Height);
        for (int size = 0; size < picture.Sizes; size++)
        {
            _textureImage(Texture2D, size, Rgba8, width, height, 0, Rgba, UnsignedByte, null);
            (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        }
        Rlgl.DisableTexture();
        return texture;
    }

    /// <summary>Fills some rows of one size of a picture.</summary>
    public static void Fill(uint texture, int size, int row, int width, int rows, ReadOnlySpan<uint> points)
    {
        Rlgl.EnableTexture(texture);
        fixed (uint* first = points)
            _texturePart(Texture2D, size, 0, row, width, rows, Rgba, UnsignedByte, first);
        Rlgl.DisableTexture();
    }

    /// <summary>A texture for the depths of a picture, as exact as those that have samples.</summary>
    public static uint StoreDepths(int width, int height)
    {
        uint texture = MakeDepths(Depth24, width, height, Rlgl.TEXTURE_FILTER_NEAREST);
        Rlgl.DisableTexture();
        return texture;
    }

    /// <summary>A square texture of depths. Asked for one, it answers which share of its points lies behind it.</summary>
    /// <param name="filter">How neighbouring answers are mixed.</param>
    public static uint StoreShadows(int size, int filter)
    {
        uint texture = MakeDepths(Depth16, size, size, filter);
        _textureParameter(Texture2D, CompareMode, CompareToTexture);
        Rlgl.DisableTexture();
        return texture;
    }

    static uint MakeDepths(int format, int width, int height, int filter)
    {
        uint texture;
        _makeTextures(1, &texture);
        Rlgl.EnableTexture(texture);
        _textureParameter(Texture2D, LastSize, 0);
        _textureImage(Texture2D, 0, format, width, height, 0, DepthPart, UnsignedShort, null);
        _textureParameter(Texture2D, MinFilter, filter);
        _textureParameter(Texture2D, MagFilter, filter);
        _textureParameter(Texture2D, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        _textureParameter(Texture2D, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
        return texture;
    }

    /// <summary>Tells the bound frame that it has no colours. Before OpenGL 4.1 one that would read some is not whole.</summary>
    public static void DrawNoColor()
    {
        _drawBuffer(0);
        _readBuffer(0);
    }

    /// <summary>Draws triangles by the bound order of corners, of which the library takes only short ones.</summary>
    public static void DrawOrdered(int count, int first = 0) => _drawElements(Triangles, count, UnsignedInt, (void*)(first * sizeof(uint)));

    /// <summary>Frees what drivers keep to compile drawing programs. The next one that comes takes longer.</summary>
    public static void LetGoOfCompiler()
    {
        if (_letGoOfCompiler is not null)
            _letGoOfCompiler();
    }

    /// <summary>Has the card begin with what it was told so far.</summary>
    public static void Flush() => _flush();

    /// <summary>Gives a frame a buffer of its own, with some samples for each point.</summary>
    public static uint AttachSamples(uint frame, bool depth, int samples, int width, int height)
    {
        uint buffer;
        _makeBuffers(1, &buffer);
        _bindBuffer(Renderbuffer, buffer);
        _storeSamples(Renderbuffer, samples > 1 ? samples : 0, depth ? Depth24 : Rgba8, width, height);
        _bindBuffer(Renderbuffer, 0);
        _bindFrame(Framebuffer, frame);
        _attachBuffer(Framebuffer, depth ? DepthAttachment : ColorAttachment, Renderbuffer, buffer);
        _bindFrame(Framebuffer, 0);
        return buffer;
    }

    public static void Delete(uint buffer) => _deleteBuffers(1, &buffer);

    /// <summary>Copies the colours or depths of one frame into another of the same size, joining its samples.</summary>
    public static void Copy(uint from, uint to, int width, int height, bool depth = false)
    {
        _bindFrame(ReadFramebuffer, from);
        _bindFrame(DrawFramebuffer, to);
        _copyFrame(0, 0, width, height, 0, 0, width, height, depth ? DepthBit : ColorBit, Nearest);
        _bindFrame(Framebuffer, 0);
    }

    static void* Find(string name)
    {
        var (file, question) = OperatingSystem.IsWindows() ? ("opengl32.dll", "wglGetProcAddress") : ("libGL.so.1", "glXGetProcAddressARB");
        nint library = NativeLibrary.Load(file);
        // Windows exports only the oldest functions by name, the others are asked for.
        if (NativeLibrary.TryGetExport(library, name, out nint found))
            return (void*)found;
        var ask = (delegate* unmanaged<byte*, void*>)NativeLibrary.GetExport(library, question);
        fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0'))
            return ask(text);
    }
}
