using SkiaSharp;

namespace Content;

/// <summary>How large somebody stands where, in shares of the picture's height and width.</summary>
readonly record struct Place(float X, float Foot, float Size);

/// <summary>Puts the game's own figures into a painted view.</summary>
sealed class Cast(SKCanvas canvas, int width, int height)
{
    /// <summary>A living copy in one moment of a movement.</summary>
    public static SceneObject Pose(SceneObject template, string movement, float share)
    {
        var model = SceneObject.Instantiate(template);
        var player = model.Get<AnimationPlayer>()!;
        var clip = player[movement] ?? throw new InvalidDataException($"{template.Name} has no movement '{movement}'");
        clip.Enabled = true;
        clip.Weight = 1;
        clip.Time = share * clip.Length;
        player.Sample();
        return model;
    }

    /// <param name="turn">Degrees; 0 looks at the viewer.</param>
    /// <param name="hovers">Throws no shadow on what is below.</param>
    public void Put(Place place, SceneObject model, float turn, float pitch, bool hovers = false)
    {
        int size = (int)(place.Size * height);
        using var figure = SKImage.FromBitmap(Portrait.Paint(model, Space.FromAngles(pitch, turn, 0), size));
        float x = place.X * width,
            foot = place.Foot * height;
        using var shadow = new SKPaint
        {
            IsAntialias = true,
            Color = new(40, 26, 34, 110),
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, size * 0.02f),
        };
        if (!hovers)
            canvas.DrawOval(x, foot - size * 0.02f, size * 0.27f, size * 0.05f, shadow);
        canvas.DrawImage(figure, x - size / 2f, foot - size, new SKSamplingOptions(SKFilterMode.Linear));
    }
}
