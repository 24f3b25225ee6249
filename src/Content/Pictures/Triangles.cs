namespace Content;

/// <summary>Finds the points of a picture that triangles cover. Corners are places in it, y down; their depth is left to the caller.</summary>
static class Triangles
{
    /// <param name="point">Gets a point and how much of it belongs to each corner.</param>
    public static void Fill(Vector3 a, Vector3 b, Vector3 c, int width, int height, Action<int, int, Vector3> point)
    {
        float area = Side(a, b, c.X, c.Y);
        if (MathF.Abs(area) < 1e-4f)
            return;
        int left = Math.Max(0, (int)MathF.Min(a.X, MathF.Min(b.X, c.X))),
            right = Math.Min(width - 1, (int)MathF.Max(a.X, MathF.Max(b.X, c.X)) + 1);
        int top = Math.Max(0, (int)MathF.Min(a.Y, MathF.Min(b.Y, c.Y))),
            bottom = Math.Min(height - 1, (int)MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) + 1);
        for (int y = top; y <= bottom; y++)
        for (int x = left; x <= right; x++)
        {
            float u = Side(b, c, x + 0.5f, y + 0.5f) / area,
                v = Side(c, a, x + 0.5f, y + 0.5f) / area,
                w = 1 - u - v;
            if (u >= 0 && v >= 0 && w >= 0)
                point(x, y, new(u, v, w));
        }

        static float Side(Vector3 from, Vector3 to, float x, float y) => (to.X - from.X) * (y - from.Y) - (to.Y - from.Y) * (x - from.X);
    }
}
