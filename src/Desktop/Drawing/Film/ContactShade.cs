namespace Desktop;

/// <summary>Darkens the corners where stones, steps and feet meet, as far as the picture's depths tell of them.</summary>
sealed class ContactShade(Sheet sheet, int width, int height) : IDisposable
{
    /// <summary>The shade is soft, so half the size is enough.</summary>
    readonly CardTarget _shade = new(width / 2, height / 2, depth: false);

    /// <summary>Lays it over the picture. What is see-through comes later and stays bright.</summary>
    public void Draw(CardTarget picture, Vision vision)
    {
        picture.FinishDepths();
        Sheet.Lay();
        _shade.Open();
        sheet.Use("Contact", picture, vision: vision);
        sheet.Draw();

        picture.Open();
        // Colours are multiplied, and how much things shine by themselves stays.
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactorsSeparate(Rlgl.DST_COLOR, Rlgl.ZERO, Rlgl.ZERO, Rlgl.ONE, Rlgl.FUNC_ADD, Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
        sheet.Use("Contact", picture, "LAID", vision).SetTexture("shades", _shade.Texture, 2);
        sheet.Draw();
    }

    public void Dispose() => _shade.Dispose();
}
