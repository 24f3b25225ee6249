using System.Text;

namespace Engine;

/// <summary>Shows a text. It shrinks where it would leave its rectangle.</summary>
public class Label : Widget
{
    const float ShrinkStep = 0.94f,
        SmallestSize = 6,
        LongEnough = 0.5f;

    /// <summary>A last line that is shorter, as a share of the letter size, holds hardly more than one letter.</summary>
    const float Lonely = 2.1f;

    /// <summary>By how much lines may stand over their rectangle: a little, and a single line, which has no neighbours, by more.</summary>
    const float Overhang = 1.02f,
        LineOverhang = 1.25f;
    const string NeverFirst = "，。！？；：、）》】”’…·%,.!?:;)]}",
        NeverLast = "（《【“‘([{",
        Pauses = "，。！？；：、,.!?;:";
    const int FirstWide = 0x2E80,
        Halvings = 7;

    record struct Spot(Rune Letter, float Advance, float X, int Line);

    readonly record struct Wish(Vector2 Room, float Size, bool Wraps, bool Shrinks, float LineHeight, bool EvenDigits, int Version);

    /// <summary>Height of the letters in units.</summary>
    public float Size = 32;
    public Lettering Look = Lettering.White;

    /// <summary>Where the text stands in its rectangle, as shares from the lower left corner.</summary>
    public Vector2 Align = Frame.Middle;

    /// <summary>Begins a new line where the rectangle ends.</summary>
    public bool Wraps;

    /// <summary>Takes smaller letters when the text does not fit.</summary>
    public bool Shrinks = true;

    /// <summary>From line to line, as a share of the letter size.</summary>
    public float LineHeight = 1.2f;

    /// <summary>Gives all digits the same width, so that a running number stands still.</summary>
    public bool EvenDigits;

    /// <summary>Shows the text to the letter, as a player typed it.</summary>
    public bool IsLiteral;

    /// <summary>Draws a line through the text, as through an old price.</summary>
    public bool IsStruck;

    char[] _text = [];
    string? _string = "";
    Spot[] _spots = [];
    float[] _widths = new float[4];
    int _length,
        _count,
        _lines,
        _version;
    float _size;
    Wish _done;
    (int Version, bool EvenDigits, float Width) _natural = (-1, false, 0);
    (int Version, string? Text) _translated = (-1, null);

    public Label() => CatchesTouches = false;

    [Authored]
    public string Text
    {
        get => _string ??= new(_text, 0, _length);
        set
        {
            if (_string == value)
                return;
            Write(value);
            _string = value ?? "";
        }
    }

    /// <summary>Shows a text without keeping it, for what changes every tick.</summary>
    public void Write(ReadOnlySpan<char> text)
    {
        if (text.SequenceEqual(_text.AsSpan(0, _length)))
            return;
        if (_text.Length < text.Length)
            _text = new char[Math.Max(16, text.Length * 2)];
        text.CopyTo(_text);
        _length = text.Length;
        _string = null;
        _version++;
    }

    /// <summary>Shows a number, as "#,##0" with marks between the thousands.</summary>
    public void Write<T>(T number, ReadOnlySpan<char> format = default)
        where T : ISpanFormattable
    {
        Span<char> text = stackalloc char[64];
        if (number.TryFormat(text, out int length, format, System.Globalization.CultureInfo.InvariantCulture))
            Write(text[..length]);
    }

    /// <summary>The text in the player's language.</summary>
    public ReadOnlySpan<char> Shown
    {
        get
        {
            var text = _text.AsSpan(0, _length);
            if (IsLiteral || Screen.Current.Translate is not { } translate || !HasWords(text))
                return text;
            if (_translated.Version != _version)
                _translated = (_version, translate(Text));
            return _translated.Text;
        }
    }

    /// <summary>Whether two letters stand side by side, since single ones are units and keys, or a narrow mark beside wide letters.</summary>
    static bool HasWords(ReadOnlySpan<char> text)
    {
        bool hasMark = false,
            isWide = false;
        for (int i = 0; i < text.Length; i++)
        {
            if (i > 0 && char.IsAsciiLetter(text[i]) && char.IsAsciiLetter(text[i - 1]))
                return true;
            isWide |= text[i] >= FirstWide;
            hasMark |= char.IsAscii(text[i]) && char.IsPunctuation(text[i]);
        }
        return isWide && hasMark;
    }

    /// <summary>The room that the text takes as it is shown.</summary>
    public Vector2 Printed
    {
        get
        {
            Arrange();
            return new Vector2(Widest, _lines * LineHeight) * _size;
        }
    }

    /// <summary>The width that the text takes in full size without a new line of its own.</summary>
    public float NaturalWidth
    {
        get
        {
            if (_natural.Version == _version && _natural.EvenDigits == EvenDigits)
                return _natural.Width * Size;
            Read();
            Break(float.MaxValue);
            _done = default;
            _natural = (_version, EvenDigits, Widest);
            return Widest * Size;
        }
    }

    /// <summary>The height that the text takes in full size in the width of its rectangle.</summary>
    public float NaturalHeight
    {
        get
        {
            if (!Wraps && _done != default)
                return _lines * LineHeight * Size;
            Read();
            Break(Wraps ? Box.Width / Size : float.MaxValue);
            _done = default;
            return _lines * LineHeight * Size;
        }
    }

    /// <summary>The lower end of a stroke before a character of the text, in the object's own space, and its height.</summary>
    public (Vector2 Middle, float Height) PlaceOf(int character)
    {
        Arrange();
        float x = 0;
        int line = Math.Max(0, _lines - 1),
            passed = 0,
            i = 0;
        for (; i < _count && passed < character; i++)
            passed += _spots[i].Letter.Utf16SequenceLength;
        if (i > 0 && _spots[i - 1].Letter.Value == '\n')
            line = i < _count ? _spots[i].Line : line;
        else if (i > 0)
            (x, line) = (_spots[i - 1].X + _spots[i - 1].Advance, _spots[i - 1].Line);
        else
            line = 0;
        var box = Box;
        float width = _lines > 0 ? _widths[line] : 0,
            size = _size > 0 ? _size : Size;
        float top = box.Min.Y + (box.Height - Math.Max(1, _lines) * LineHeight * size) * Align.Y + Math.Max(1, _lines) * LineHeight * size;
        return (new(box.Min.X + (box.Width - width * size) * Align.X + x * size, top - (line + 0.5f) * LineHeight * size), size * 1.05f);
    }

    float Widest
    {
        get
        {
            float widest = 0;
            for (int i = 0; i < _lines; i++)
                widest = MathF.Max(widest, _widths[i]);
            return widest;
        }
    }

    protected internal override void Paint(Sheet sheet)
    {
        if (_length == 0 || Tint.A <= 0)
            return;
        Arrange();
        var letters = Screen.Current.Letters;
        if (Look.Shadow.A > 0)
            Paint(sheet, letters, Look.Shadow, Look.Shadow, Look.Thickness, -Look.Drop);
        if (Look.Thickness > 0)
            Paint(sheet, letters, Look.Outline, Look.Outline, Look.Thickness, 0);
        Paint(sheet, letters, Look.Upper, Look.Lower, 0, 0);
        if (!IsStruck)
            return;
        var box = Box;
        for (int line = 0; line < _lines; line++)
        {
            float width = _widths[line] * _size,
                left = box.Min.X + (box.Width - width) * Align.X,
                thick = _size * 0.05f;
            float middle = box.Min.Y + (box.Height - _lines * LineHeight * _size) * Align.Y + (_lines - line - 0.5f) * LineHeight * _size;
            sheet.Add(null, new(left, middle - thick, left + width, middle + thick), default, Look.Lower * Tint);
        }
    }

    void Paint(Sheet sheet, ILetters letters, Color upper, Color lower, float thickness, float drop)
    {
        (upper, lower) = (upper * Tint, lower * Tint);
        var box = Box;
        float edge = MathF.Max(0.02f, 0.5f - 0.5f * thickness / letters.Reach),
            high = letters.Ascent + letters.Descent;
        float first =
            box.Min.Y
            + (box.Height - _lines * LineHeight * _size) * Align.Y
            + (_lines - 1) * LineHeight * _size
            + (LineHeight - high) / 2 * _size
            + letters.Descent * _size;
        for (int i = 0; i < _count; i++)
        {
            ref var spot = ref _spots[i];
            // A face shows an empty box for what ends a line.
            if (Rune.IsControl(spot.Letter))
                continue;
            var letter = letters.Draw(spot.Letter);
            if (letter.Page is null)
                continue;
            float x = box.Min.X + (box.Width - _widths[spot.Line] * _size) * Align.X + spot.X * _size,
                y = first + (drop - spot.Line * LineHeight) * _size;
            if (EvenDigits && Rune.IsDigit(spot.Letter))
                x += (spot.Advance - letters.Advance(spot.Letter)) / 2 * _size;
            Vector2 start = new(x, y),
                low = letter.Box.Min,
                top = letter.Box.Max;
            sheet.Add(letter.Page, new(start + low * _size, start + top * _size), letter.Uv, Shade(top.Y), Shade(low.Y), edge);
        }
        Color Shade(float height) => Color.Lerp(lower, upper, (height + letters.Descent) / high);
    }

    /// <summary>Finds lines and size anew when something changed.</summary>
    void Arrange()
    {
        var room = Box.Size;
        var wish = new Wish(room, Size, Wraps, Shrinks, LineHeight, EvenDigits, _version);
        if (wish == _done)
            return;
        _done = wish;
        Read();
        _size = Size;
        if (!Wraps)
        {
            Break(float.MaxValue);
            if (!Shrinks)
                return;
            _size = MathF.Min(
                Size,
                MathF.Min(room.X / MathF.Max(Widest, 0.01f), room.Y / (MathF.Max(_lines, 1) * LineHeight) * LineOverhang)
            );
            return;
        }
        for (; ; _size *= ShrinkStep)
        {
            bool hasWholeWords = Break(room.X / _size),
                isTooHigh = _lines * LineHeight * _size > room.Y * Overhang;
            if (hasWholeWords && !isTooHigh || !Shrinks || _size <= SmallestSize)
                break;
        }
        if (_lines > 1 && Align.X == Frame.Middle.X)
            Balance(room.X / _size);
        else if (_lines > 1)
            Break(room.X / _size, accompanies: true);
    }

    /// <summary>Gives the lines of a text in the middle much the same length, so that no last one holds a single letter. Where that takes no more of them, they end where one pauses.</summary>
    void Balance(float width)
    {
        int lines = _lines;
        bool hasPauses = Break(width, atPauses: true) && _lines == lines;
        float least = width / 2;
        for (int i = 0; i < Halvings; i++)
        {
            float middle = (least + width) / 2;
            if (Break(middle, hasPauses) && _lines == lines)
                width = middle;
            else
                least = middle;
        }
        Break(width, hasPauses);
    }

    void Read()
    {
        var letters = Screen.Current.Letters;
        var text = Shown;
        if (_spots.Length < text.Length)
            _spots = new Spot[Math.Max(text.Length, _text.Length)];
        float digit = EvenDigits ? letters.Advance(new('0')) : 0;
        _count = 0;
        foreach (var letter in text.EnumerateRunes())
            if (letter.Value != '\r')
                _spots[_count++] = new(
                    letter,
                    letter.Value == '\n' ? 0
                        : EvenDigits && Rune.IsDigit(letter) ? digit
                        : letters.Advance(letter),
                    0,
                    0
                );
    }

    /// <summary>Spreads the letters over lines; false when a single word is wider than that.</summary>
    /// <param name="atPauses">A line that is long enough ends behind a comma rather than anywhere.</param>
    /// <param name="accompanies">
    /// No paragraph ends with a single letter or number on a line of its own, if the line before can give it company.
    /// </param>
    bool Break(float width, bool atPauses = false, bool accompanies = false)
    {
        bool fits = true;
        int start = 0,
            last = -1,
            pause = -1;
        // Where the line before begins, while this one may still take something of it.
        int giver = -1;
        float x = 0;
        _lines = 0;
        for (int i = 0; i <= _count; i++)
        {
            if (i == _count || _spots[i].Letter.Value == '\n')
            {
                var (isWord, first) = (last < 0, start);
                End(i, i + 1);
                bool isLonely = accompanies && giver >= 0 && (isWord || _widths[_lines - 1] < Lonely);
                if (isLonely && FindCompany(giver, first, width) is > 0 and var company)
                {
                    (start, _lines, i) = (giver, _lines - 2, company - 1);
                    End(company, company);
                }
                giver = -1;
                continue;
            }
            ref var spot = ref _spots[i];
            if (i > start && MayBreak(_spots[i - 1].Letter.Value, spot.Letter.Value))
            {
                last = i;
                if (x > width * LongEnough && _spots[i - 1].Letter.Value is var sign and <= char.MaxValue && Pauses.Contains((char)sign))
                    pause = i;
            }
            if (x + spot.Advance > width + 1e-3f && spot.Letter.Value != ' ' && i > start)
            {
                if (atPauses && pause > start)
                    last = pause;
                // A word that no line can hold is cut anywhere.
                if (last <= start)
                    (last, fits) = (i, false);
                (giver, i) = (start, last - 1);
                End(last, last);
                continue;
            }
            spot.X = x;
            spot.Line = _lines;
            x += spot.Advance;
        }
        return fits;

        void End(int end, int next)
        {
            if (_lines == _widths.Length)
                Array.Resize(ref _widths, _lines * 2);
            while (end > start && _spots[end - 1].Letter.Value == ' ')
                end--;
            _widths[_lines++] = end > start ? _spots[end - 1].X + _spots[end - 1].Advance : 0;
            start = next;
            last = -1;
            pause = -1;
            x = 0;
        }
    }

    /// <summary>From where on a line gives its end to the short last one behind it; -1 if it cannot.</summary>
    int FindCompany(int giver, int end, float width)
    {
        float x = _widths[_lines - 1];
        for (int i = end - 1; i > giver; i--)
        {
            x += _spots[i].Advance;
            if (x > width)
                break;
            if (x >= Lonely && MayBreak(_spots[i - 1].Letter.Value, _spots[i].Letter.Value))
                return i;
        }
        return -1;
    }

    static bool MayBreak(int before, int after) =>
        after != ' '
        && (before is ' ' or '-' || before >= FirstWide || after >= FirstWide)
        && !(after <= char.MaxValue && NeverFirst.Contains((char)after))
        && !(before <= char.MaxValue && NeverLast.Contains((char)before));
}
