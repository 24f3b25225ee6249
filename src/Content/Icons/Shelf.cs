using SkiaSharp;

namespace Content;

/// <summary>
/// Puts pictures side by side, row after row, on as many textures as they need. Small ones reach the graphics card one by one, where a
/// large one would hold the game up.
/// </summary>
sealed class Shelf(int width, int height)
{
    /// <summary>Keeps neighbours apart when the texture is seen small.</summary>
    const int Gap = 6;

    readonly List<(Sprite Place, float Scale, Action<Brush> Paint)> _pictures = [];
    int _x = Gap,
        _y = Gap,
        _row;

    /// <summary>All that has been painted, each with its texture.</summary>
    public List<Sprite> Sprites { get; } = [];

    /// <param name="names">Separated by "|", for a picture that has several.</param>
    /// <param name="density">Pixels for each unit of the interface, and <paramref name="scale"/> for each of the painter.</param>
    public Sprite Add(string names, int wide, int high, float density, float scale, Action<Brush> paint)
    {
        if (_x + wide + Gap > width)
        {
            _x = Gap;
            _y = _y + _row + Gap;
            _row = 0;
        }
        if (_y + high + Gap > height)
            Finish();
        foreach (string name in names.Split('|'))
        {
            Sprites.Add(
                new()
                {
                    Name = name,
                    X = _x,
                    Y = _y,
                    Width = wide,
                    Height = high,
                    Density = density,
                }
            );
            _pictures.Add((Sprites[^1], scale, paint));
        }
        _row = Math.Max(_row, high);
        _x += wide + Gap;
        return Sprites[^1];
    }

    /// <summary>Paints the pictures that were added since the last call. Later ones go on another texture.</summary>
    public void Finish()
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, (_y + _row + Gap + 63) / 64 * 64, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        foreach (var (place, scale, paint) in _pictures.DistinctBy(static picture => (picture.Place.X, picture.Place.Y)))
        {
            canvas.Save();
            canvas.ClipRect(new(place.X, place.Y, place.X + place.Width, place.Y + place.Height));
            canvas.Translate(place.X + place.Width / 2f, place.Y + place.Height / 2f);
            canvas.Scale(scale);
            paint(new(canvas));
            canvas.Restore();
        }
        canvas.Flush();
        using var file = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        var texture = new Texture
        {
            Name = "icons",
            Width = bitmap.Width,
            Height = bitmap.Height,
            File = file.ToArray(),
        };
        foreach (var (place, _, _) in _pictures)
            place.Texture = texture;
        _pictures.Clear();
        _x = Gap;
        _y = Gap;
        _row = 0;
    }
}
