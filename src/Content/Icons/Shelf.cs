using SkiaSharp;

namespace Content;

/// <summary>Puts pictures side by side on one texture, row after row.</summary>
sealed class Shelf(int width)
{
    /// <summary>Keeps neighbours apart when the texture is seen small.</summary>
    const int Gap = 6;

    readonly List<(int X, int Y, int Width, int Height, float Scale, Action<Brush> Paint)> _pictures = [];
    int _x = Gap, _y = Gap, _row;

    /// <returns>Where the picture will stand.</returns>
    public (int X, int Y) Add(int wide, int high, float scale, Action<Brush> paint)
    {
        if (_x + wide + Gap > width) (_x, _y, _row) = (Gap, _y + _row + Gap, 0);
        _pictures.Add((_x, _y, wide, high, scale, paint));
        _row = Math.Max(_row, high);
        _x += wide + Gap;
        return (_x - wide - Gap, _y);
    }

    public Texture Finish()
    {
        int height = (_y + _row + Gap + 63) / 64 * 64;
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        foreach (var (x, y, wide, high, scale, paint) in _pictures)
        {
            canvas.Save();
            canvas.ClipRect(new(x, y, x + wide, y + high));
            canvas.Translate(x + wide / 2f, y + high / 2f);
            canvas.Scale(scale);
            paint(new(canvas));
            canvas.Restore();
        }
        canvas.Flush();
        using var file = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return new() { Name = "icons", Width = width, Height = height, File = file.ToArray() };
    }
}
