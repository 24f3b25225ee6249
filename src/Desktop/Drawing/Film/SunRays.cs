namespace Desktop;

/// <summary>Rays that the sun sends through gates and leaves: air that it reaches is brighter than air in their shadow.</summary>
sealed class SunRays(Sheet sheet, int width, int height) : IDisposable
{
    const int Shrink = 4;

    readonly CardTarget _rays = new(width / Shrink, height / Shrink, depth: false),
        _spare = new(width / Shrink, height / Shrink, depth: false);

    public uint Texture => _rays.Texture;

    /// <summary>For a picture without a sun.</summary>
    public void Clear()
    {
        _rays.Open();
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
    }

    /// <summary>Draws them for a picture whose depths are known.</summary>
    public void Draw(CardTarget picture, Vision vision)
    {
        if (vision.Shadows is not { } shadows)
        {
            Clear();
            return;
        }
        Sheet.Lay();
        _rays.Open();
        sheet.Use("Rays", picture, vision: vision).SetTexture("shadows", shadows.Land.Texture, 2);
        sheet.Draw();
        sheet.Blur(_rays, _spare, 1);
    }

    public void Dispose()
    {
        _rays.Dispose();
        _spare.Dispose();
    }
}
