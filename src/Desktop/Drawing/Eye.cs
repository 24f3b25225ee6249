namespace Desktop;

/// <summary>What a camera, or the sun, sees: its place, its axes and the way onto the picture.</summary>
public readonly record struct Eye(Vector3 Place, Vector3 Right, Vector3 Up, Vector3 Ahead, Matrix4x4 Clip)
{
    /// <summary>1 / the distance of the nearest and of the farthest point that can be seen.</summary>
    public Vector2 Span { get; init; }

    /// <summary>Metres from which on a portrait lens softens things; 0 for an eye that sees all sharp.</summary>
    public float SoftFrom { get; init; }

    /// <summary>Metres beyond which nothing shows.</summary>
    public float Farthest { get; init; } = float.MaxValue;

    /// <summary>Everything is seen along the same way.</summary>
    public bool IsFlat => Clip is { M14: 0, M24: 0, M34: 0 };

    /// <param name="flipped">Draws upside down, so that the first row of a target is its upper one.</param>
    public static Eye Of(Camera camera, in Matrix4x4 stand, float aspect, bool flipped)
    {
        var place = stand.Translation;
        var turn = Space.Look(new(stand.M31, stand.M32, stand.M33), new(stand.M21, stand.M22, stand.M23));
        float near = camera.Near,
            far = camera.Far,
            high = camera.HalfHeight(1, aspect);
        float x = 1 / (high * aspect),
            y = (flipped ? -1 : 1) / high;
        // The game's world is left-handed; looking along +z with x to the right mirrors it into OpenGL's.
        var picture =
            camera.FlatSize > 0
                ? new Matrix4x4(x, 0, 0, 0, 0, y, 0, 0, 0, 0, 2 / (far - near), 0, 0, 0, -(far + near) / (far - near), 1)
                : new Matrix4x4(x, 0, 0, 0, 0, y, 0, 0, 0, 0, (far + near) / (far - near), 1, 0, 0, -2 * far * near / (far - near), 0);
        return Of(place, turn, picture) with
        {
            Right = Vector3.Transform(Vector3.UnitX, turn) / x,
            Up = Vector3.Transform(Vector3.UnitY, turn) / y,
            Span = new(1 / near, 1 / far),
            SoftFrom = camera.SoftFrom,
        };
    }

    /// <summary>The sun's view of a round piece of land, moved in whole points of its map, so that edges stand still.</summary>
    public static Eye OfSun(Vector3 sunWay, Vector3 middle, float radius, float depth, int points)
    {
        var turn = Space.Look(-sunWay);
        var seen = Vector3.Transform(middle, Quaternion.Inverse(turn));
        float point = 2 * radius / points;
        seen = new(MathF.Round(seen.X / point) * point, MathF.Round(seen.Y / point) * point, MathF.Round(seen.Z / point) * point);
        var picture = new Matrix4x4(1 / radius, 0, 0, 0, 0, 1 / radius, 0, 0, 0, 0, 1 / depth, 0, 0, 0, 0, 1);
        return Of(Vector3.Transform(seen, turn), turn, picture);
    }

    /// <summary>Whether a ball may be in the picture.</summary>
    public bool Sees(Vector3 middle, float radius) =>
        SeesWay(middle, radius)
        && Inside(Clip.M14 + Clip.M13, Clip.M24 + Clip.M23, Clip.M34 + Clip.M33, Clip.M44 + Clip.M43, middle, radius)
        && Inside(Clip.M14 - Clip.M13, Clip.M24 - Clip.M23, Clip.M34 - Clip.M33, Clip.M44 - Clip.M43, middle, radius);

    /// <summary>The same for what is drawn however far away it is.</summary>
    public bool SeesWay(Vector3 middle, float radius)
    {
        var m = Clip;
        return Inside(m.M14 + m.M11, m.M24 + m.M21, m.M34 + m.M31, m.M44 + m.M41, middle, radius)
            && Inside(m.M14 - m.M11, m.M24 - m.M21, m.M34 - m.M31, m.M44 - m.M41, middle, radius)
            && Inside(m.M14 + m.M12, m.M24 + m.M22, m.M34 + m.M32, m.M44 + m.M42, middle, radius)
            && Inside(m.M14 - m.M12, m.M24 - m.M22, m.M34 - m.M32, m.M44 - m.M42, middle, radius);
    }

    static bool Inside(float x, float y, float z, float w, Vector3 middle, float radius) =>
        x * middle.X + y * middle.Y + z * middle.Z + w > -radius * MathF.Sqrt(x * x + y * y + z * z);

    static Eye Of(Vector3 place, Quaternion turn, in Matrix4x4 picture) =>
        new(
            place,
            Vector3.UnitX,
            Vector3.UnitY,
            Vector3.Transform(Vector3.UnitZ, turn),
            Matrix4x4.CreateTranslation(-place) * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(turn)) * picture
        );
}
