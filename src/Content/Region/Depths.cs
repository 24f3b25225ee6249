/*
 * Rings a Vista with heaps of cloud at four angles below the horizon. Each heap joins three balls
 * with their undersides cut away, and is placed at random in the first half of its own share of
 * the circle, so that heaps spread all around.
 */
namespace Content;

/// <summary>A sea of cloud far below the path, for looks and falls into the depth.</summary>
static class Depths
{
    const float Depth = 300;

    /// <param name="haze">Share of the deep air before it.</param>
    public static SceneObject Make(Color cloud, float haze)
    {
        var carver = new Carver(21) { Unevenness = 0.1f };
        var sea = new Vista("Depths", haze, (-91, -90));
        foreach (var (rise, count) in ((float, int)[])[(-34, 9), (-46, 8), (-60, 6), (-76, 4)])
            for (int i = 0; i < count; i++)
            {
                float width = carver.Between(90f, 170f),
                    height = width * 0.3f;
                var heap = Shape.Join(
                    Enumerable
                        .Range(0, 3)
                        .Select(k =>
                            carver
                                .Ball(width * carver.Between(0.4f, 0.7f), height, width * carver.Between(0.35f, 0.5f))
                                // Seen only from above.
                                .Trim(new(0, height * 0.4f, 0), -Vector3.UnitY)
                                .Move((k - 1) * width * 0.4f, 0, carver.Between(-0.16f, 0.16f) * width)
                        )
                );
                // The distance follows from the angle, so that every ring lies on one level 300
                // below: at -34 degrees it is about 445, at -76 about 75. This is why the steeper
                // rings need fewer heaps.
                sea.Put(
                    heap.Paint(cloud).Glow(0.3f),
                    (i + carver.Between(0f, 0.5f)) * 360 / count,
                    Depth / MathF.Tan(float.DegreesToRadians(-rise)),
                    rise
                );
            }
        return sea.Make(0, 0.004f, 0.2f);
    }
}
