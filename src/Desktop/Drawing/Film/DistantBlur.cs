namespace Desktop;

/// <summary>Softens all that lies far behind a figure before the camera, as a portrait lens does.</summary>
sealed class DistantBlur(Sheet sheet, int width, int height) : IDisposable
{
    const int Shrink = 3;

    /// <summary>Seconds until it has come or gone.</summary>
    const float Change = 0.5f;

    readonly CardTarget _soft = new(width / Shrink, height / Shrink, depth: false),
        _spare = new(width / Shrink, height / Shrink, depth: false);
    double? _last;
    float _from,
        _strength;

    /// <summary>Lays it over the finished picture.</summary>
    public void Draw(CardTarget picture, Vision vision)
    {
        // A game that starts anew begins its time anew, too.
        double now = Time.RealNow;
        float wanted = vision.Eye.SoftFrom > 0 ? 1 : 0,
            step = _last is { } last && last <= now ? (float)(now - last) / Change : 1;
        _last = now;
        _strength += Math.Clamp(wanted - _strength, -step, step);
        if (wanted > 0)
            _from = vision.Eye.SoftFrom;
        if (_strength == 0)
            return;

        _soft.Open();
        Use("PLAIN");
        sheet.Blur(_soft, _spare, 1);
        picture.Open();
        Rlgl.EnableColorBlend();
        // How much things shine by themselves stays.
        Rlgl.SetBlendFactorsSeparate(Rlgl.SRC_ALPHA, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.ZERO, Rlgl.ONE, Rlgl.FUNC_ADD, Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
        Use("LAID");
        Rlgl.DisableColorBlend();
        picture.Finish();

        void Use(string feature)
        {
            var program = sheet.Use("Distant", picture, feature, vision);
            program.SetTexture("soft", _soft.Texture, 2);
            program.Set("from", _from);
            program.Set("strength", _strength);
            sheet.Draw();
        }
    }

    public void Dispose()
    {
        _soft.Dispose();
        _spare.Dispose();
    }
}
