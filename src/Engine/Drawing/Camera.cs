namespace Engine;

/// <summary>An eye in the scene. Several draw one after the other, each only the layers it sees.</summary>
public sealed class Camera : Component
{
    static readonly PerGame<List<Camera>> _all = new(() => []);

    /// <summary>A narrower window sees more above and below, so that the way beside the path stays in the picture.</summary>
    const float Narrowest = 0.5f;

    /// <summary>Cameras of this depth and above draw before the interface.</summary>
    public const int OverInterface = 100;

    /// <summary>Degrees from the lower to the upper edge of a portrait picture.</summary>
    public float FieldOfView = 60;
    public float Near = 0.1f,
        Far = 400;

    /// <summary>Half the height in metres of a picture without perspective; 0 draws with perspective.</summary>
    public float FlatSize;

    /// <summary>A bit for each layer that is drawn; at first all but the interface's own.</summary>
    public int Layers = ~(1 << InFront.Layer);

    /// <summary>Lower ones draw first.</summary>
    public int Depth;

    /// <summary>Painted over the finished picture, under the interface.</summary>
    [Live]
    public Color Fade = Color.Clear;

    /// <summary>Blurs the whole picture, as behind a menu; it costs less than a sharp one.</summary>
    [Live]
    public bool IsBlurred;

    /// <summary>Metres from which on the best quality softens what is seen, as behind a portrait; 0 keeps all sharp.</summary>
    [Live]
    public float SoftFrom;

    /// <summary>Where the picture goes instead of the window.</summary>
    [Live]
    public RenderTarget? Target;

    /// <summary>Null keeps what earlier cameras drew and clears only the depth.</summary>
    public Color? Background;

    /// <summary>Sees the sky, the air and the light of the region; others see things as in a studio.</summary>
    public bool IsOutdoors = true;

    public static List<Camera> All => _all.Value;

    protected internal override void Enabled() => _all.Value.Add(this);

    protected internal override void Disabled() => _all.Value.Remove(this);

    /// <summary>From the world to the camera's space: +x right, +y up, +z ahead.</summary>
    public Matrix4x4 View =>
        Matrix4x4.CreateTranslation(-Object.Position) * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(Object.Rotation));

    /// <summary>Metres from the middle of the picture to its upper edge, so many metres ahead.</summary>
    /// <param name="aspect">Width of the picture as a share of its height.</param>
    public float HalfHeight(float ahead, float aspect) =>
        FlatSize > 0 ? FlatSize : MathF.Tan(float.DegreesToRadians(FieldOfView) / 2) * ahead * MathF.Max(1, Narrowest / aspect);

    /// <summary>Share of the picture, 0 to 1 from the lower left, and the distance ahead.</summary>
    public Vector3 ToPicture(Vector3 world, float aspect)
    {
        var seen = Vector3.Transform(world, View);
        float high = HalfHeight(seen.Z, aspect);
        return new(0.5f + seen.X / (2 * high * aspect), 0.5f + seen.Y / (2 * high), seen.Z);
    }

    public Vector3 FromPicture(Vector3 picture, float aspect)
    {
        float high = HalfHeight(picture.Z, aspect);
        var seen = new Vector3((picture.X - 0.5f) * 2 * high * aspect, (picture.Y - 0.5f) * 2 * high, picture.Z);
        return Object.Position + Vector3.Transform(seen, Object.Rotation);
    }
}

/// <summary>A picture that a camera draws into and that the interface shows.</summary>
public sealed class RenderTarget : Asset
{
    public int Width = 512,
        Height = 512;

    internal override string? FindFault() =>
        Width is <= 0 or > Texture.Longest || Height is <= 0 or > Texture.Longest ? $"is {Width} points wide and {Height} high" : null;
}
