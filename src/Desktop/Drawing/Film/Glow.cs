namespace Desktop;

/// <summary>Light that spreads from lamps, fire, gold and the sun over what is beside them.</summary>
sealed class Glow : IDisposable
{
    /// <summary>Rows of its picture. Light spreads as far in a large window as in a small one.</summary>
    const int Rows = 240;

    readonly Sheet _sheet;
    readonly CardTarget _glow,
        _spare;

    public Glow(Sheet sheet, int width, int height)
    {
        _sheet = sheet;
        int rows = Math.Min(Rows, height / 4);
        (_glow, _spare) = (new(width * rows / height, rows, depth: false), new(width * rows / height, rows, depth: false));
    }

    public uint Texture => _glow.Texture;

    public void Draw(CardTarget picture)
    {
        _glow.Open();
        _sheet.Use("Bright", picture).Set("share", new Vector2(1f / _glow.Width, 1f / _glow.Height));
        _sheet.Draw();
        for (int round = 1; round <= 2; round++)
            _sheet.Blur(_glow, _spare, round);
    }

    public void Dispose()
    {
        _glow.Dispose();
        _spare.Dispose();
    }
}
