namespace Desktop;

/// <summary>A sheet of letter images on the graphics card, filled in rows.</summary>
public sealed unsafe class LetterPage : Asset, IDisposable
{
    public const int Size = 1024;
    int _x,
        _y,
        _rowHeight;

    public LetterPage()
    {
        var empty = new byte[Size * Size];
        fixed (byte* data = empty)
            Id = Rlgl.LoadTexture(data, Size, Size, PixelFormat.UncompressedGrayscale, 1);
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
    }

    public uint Id { get; }

    /// <summary>Puts an image where there is room; null when the page is full.</summary>
    public Box? Add(byte[] pixels, int width, int height)
    {
        if (_x + width > Size)
        {
            _x = 0;
            _y = _y + _rowHeight;
            _rowHeight = 0;
        }
        if (_y + height > Size)
            return null;
        fixed (byte* data = pixels)
            Rlgl.UpdateTexture(Id, _x, _y, width, height, PixelFormat.UncompressedGrayscale, data);
        var place = new Box(_x / (float)Size, _y / (float)Size, (_x + width) / (float)Size, (_y + height) / (float)Size);
        _x += width;
        _rowHeight = Math.Max(_rowHeight, height);
        return place;
    }

    /// <summary>Forgets what it holds, to be filled anew.</summary>
    public void Empty() => _x = _y = _rowHeight = 0;

    public void Dispose() => Rlgl.UnloadTexture(Id);
}
