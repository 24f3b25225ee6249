namespace Desktop;

/// <summary>Rays that the sun sends through gates and leaves: the open sky around it, drawn out away from it.</summary>
sealed class SunRays(Sheet sheet, int width, int height) : IDisposable
{
    const int Shrink = 4;

    /// <summary>Length of a ray as a share of the way from the sun, and at most of the picture.</summary>
    const float Length = 0.6f,
        Longest = 0.5f;

    /// <summary>How often the program looks on its way to the sun.</summary>
    const int Steps = 16;

    /// <summary>How squarely the eye must look towards the sun, for the first rays and for all.</summary>
    const float First = 0.1f,
        All = 0.5f;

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
    public void Draw(CardTarget picture, Sight sight)
    {
        var (eye, sun) = (sight.Eye, sight.Light.SunDirection);
        float ahead = Vector3.Dot(sun, eye.Ahead),
            strength = Math.Clamp((ahead - First) / (All - First), 0, 1);
        if (strength == 0)
        {
            Clear();
            return;
        }
        Sheet.Lay();
        _rays.Open();
        var program = sheet.Use("Rays", picture, "OPEN", sight);
        program.Set("strength", strength);
        sheet.Draw();
        // On the picture, from 0 to 1.
        var place = new Vector2(
            0.5f + 0.5f * Vector3.Dot(sun, eye.Right) / (ahead * eye.Right.LengthSquared()),
            0.5f + 0.5f * Vector3.Dot(sun, eye.Up) / (ahead * eye.Up.LengthSquared())
        );
        // The second round fills the gaps between the steps of the first.
        Draw(_rays, _spare, 1, "PLAIN", null);
        Draw(_spare, _rays, 1f / Steps, "LAST", sight);

        void Draw(CardTarget from, CardTarget to, float share, string feature, Sight? sight)
        {
            to.Open();
            var program = sheet.Use("Rays", from, feature, sight);
            if (sight is not null)
                program.SetTexture("depths", picture.Depths, 4);
            program.Set("sun", place);
            program.Set("reach", new Vector2(Length, Longest) * share);
            sheet.Draw();
        }
    }

    public void Dispose()
    {
        _rays.Dispose();
        _spare.Dispose();
    }
}
