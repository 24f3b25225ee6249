using System.Text;
using SkiaSharp;

namespace Desktop;

/// <summary>
/// Letters of the game's face, or of another that has them. Each is drawn once, as distances to its edge, when it is first
/// shown; when all pages are full, the oldest is filled anew.
/// </summary>
public sealed class Letters : ILetters, IDisposable
{
    public const int Margin = 9;
    const int Size = 56,
        MostPages = 6;

    /// <summary>A typeface that has this letter has the other Chinese letters, too.</summary>
    const char Chinese = '跑';

    /// <summary>The published game brings this typeface along, as not every machine has a Chinese one.</summary>
    const string Own = "fonts/SmileySans-Oblique.ttf";
    static readonly string[] _faces =
    [
        "Smiley Sans",
        "Noto Sans CJK SC",
        "Source Han Sans SC",
        "PingFang SC",
        "Microsoft YaHei",
        "WenQuanYi Zen Hei",
    ];

    readonly Dictionary<Rune, SKFont> _fonts = [];
    readonly List<SKFont> _open = [];
    readonly Dictionary<Rune, float> _advances = [];
    readonly Dictionary<Rune, Letter> _letters = [];
    readonly List<LetterPage> _pages = [];
    readonly DistanceField _field = new(Margin);
    int _filling;

    public Letters()
    {
        var fonts = SKFontManager.Default;
        _open.Add(
            _faces
                .Select(SKTypeface.FromFamilyName)
                .Prepend(SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, Own)))
                .OfType<SKTypeface>()
                .Select(Open)
                .FirstOrDefault(static font => font.ContainsGlyph(Chinese))
                ?? Open(fonts.MatchCharacter(Chinese) ?? fonts.MatchCharacter('0') ?? SKTypeface.Default)
        );
        var metrics = _open[0].Metrics;
        // The face's own measures leave much air; these are the edges of its large letters.
        (Ascent, Descent) = (MathF.Min(0.88f, -metrics.Ascent / Size), MathF.Min(0.14f, metrics.Descent / Size));
    }

    /// <summary>False on a machine without any Chinese face: most texts stay empty there.</summary>
    public bool IsComplete => _open[0].ContainsGlyph(Chinese);
    public int Pages => _pages.Count;
    public float Ascent { get; }
    public float Descent { get; }
    public float Reach => (float)Margin / Size;

    public float Advance(Rune letter)
    {
        if (!_advances.TryGetValue(letter, out float advance))
            _advances[letter] = advance = FontOf(letter).MeasureText(letter.ToString()) / Size;
        return advance;
    }

    public Letter Draw(Rune letter)
    {
        if (_letters.TryGetValue(letter, out var known))
            return known;
        var font = FontOf(letter);
        string text = letter.ToString();
        font.MeasureText(text, out var bounds);
        if (bounds.IsEmpty || !font.ContainsGlyph(letter.Value))
            return _letters[letter] = default;
        int left = (int)MathF.Floor(bounds.Left) - Margin,
            top = (int)MathF.Floor(bounds.Top) - Margin;
        int width = (int)MathF.Ceiling(bounds.Right) + Margin - left,
            height = (int)MathF.Ceiling(bounds.Bottom) + Margin - top;
        var (page, uv) = Store(_field.Make(font, text, left, top, width, height), width, height);
        return _letters[letter] = new(page, new Box(left, -top - height, left + width, -top).Times(1f / Size), uv);
    }

    (LetterPage, Box) Store(byte[] pixels, int width, int height)
    {
        if (_pages.Count > 0 && _pages[_filling].Add(pixels, width, height) is { } place)
            return (_pages[_filling], place);
        if (_pages.Count < MostPages)
        {
            _filling = _pages.Count;
            _pages.Add(new());
        }
        else
        {
            _filling = (_filling + 1) % MostPages;
            var full = _pages[_filling];
            full.Empty();
            foreach (var (letter, drawn) in _letters)
                if (ReferenceEquals(drawn.Page, full))
                    _letters.Remove(letter);
        }
        return (_pages[_filling], _pages[_filling].Add(pixels, width, height)!.Value);
    }

    SKFont FontOf(Rune letter)
    {
        if (_fonts.TryGetValue(letter, out var known))
            return known;
        var font = _open.Find(f => f.ContainsGlyph(letter.Value));
        if (font is null && SKFontManager.Default.MatchCharacter(letter.Value) is { } other)
            _open.Add(font = Open(other));
        return _fonts[letter] = font ?? _open[0];
    }

    static SKFont Open(SKTypeface face) =>
        new(face, Size)
        {
            Edging = SKFontEdging.Antialias,
            Hinting = SKFontHinting.None,
            Subpixel = true,
            LinearMetrics = true,
        };

    public void Dispose()
    {
        foreach (var page in _pages)
            page.Dispose();
        foreach (var font in _open)
            font.Dispose();
    }
}
