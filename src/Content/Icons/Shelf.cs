using SkiaSharp;

namespace Content;

/// <summary>Puts square pictures side by side on one texture, row after row.</summary>
sealed class Shelf(int width)
{
    /// <summary>Keeps neighbours apart when the texture is seen small.</summary>
    const int Gap = 6;

    readonly List<(int X, int Y, int Size, float Scale, Action<Brush> Paint)> _pictures = [];
    int _x = Gap, _y = Gap, _row;

    /// <returns>Where the picture will stand.</returns>
    public (int X, int Y) Add(int size, float scale, Action<Brush> paint)
    {
        if (_x + size + Gap > width) (_x, _y, _row) = (Gap, _y + _row + Gap, 0);
        _pictures.Add((_x, _y, size, scale, paint));
        _row = Math.Max(_row, size);
        _x += size + Gap;
        return (_x - size - Gap, _y);
    }

    public Texture Finish()
    {
        int height = (_y + _row + Gap + 63) / 64 * 64;
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        foreach (var (x, y, size, scale, paint) in _pictures)
        {
            canvas.Save();
            canvas.ClipRect(new(x, y, x + size, y + size));
            canvas.Translate(x + size / 2f, y + size / 2f);
            canvas.Scale(scale);
            paint(new(canvas));
            canvas.Restore();
        }
        canvas.Flush();
        using var file = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return new() { Name = "icons", Width = width, Height = height, File = file.ToArray() };
    }
}
