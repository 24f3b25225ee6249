/*
 * Each spark gets its own tween, whose single progress value drives position, scale and turn
 * together; the spark is destroyed when it ends, so callers clean up nothing.
 */
namespace Zephyrine;

/// <summary>Little stars that burst out of a point of a page.</summary>
public static class Sparkles
{
    const float Seconds = 0.8f;

    /// <summary>
    /// Sparks stop between 0.55 and 1 times the reach: with 420, spark 0 ends 231 from the place,
    /// spark 1 about 348.
    /// </summary>
    public static void Burst(SceneObject parent, Vector2 place, int count, float reach)
    {
        for (int i = 0; i < count; i++)
        {
            // Spread evenly without touching the dice of the run.
            float angle = i * 2.4f,
                way = reach * (0.55f + i * 0.618f % 1 * 0.45f),
                size = 34 + i * 0.37f % 1 * 40;
            var spark = Kit.Picture(parent, "sparkleParticle", Frame.At(Frame.Middle, place.X, place.Y, size, size), "Spark");
            spark.Tint = i % 3 == 0 ? Color.White : Color.Hex("FFE070");
            Tween
                .To(spark, 0, 1, Seconds, share =>
                {
                    spark.Object.Area!.Position = place + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * way * share;
                    // Shrinks from 1.3 to 0, slowly at first (0.975 at half), so nothing visible
                    // pops away on destruction.
                    spark.Object.LocalScale = new(1.3f * (1 - share * share));
                    spark.Object.LocalRotation = Space.FromAngles(0, 0, 200 * share);
                })
                .With(Ease.OutCubic)
                .OnDone(() => spark.Object.Destroy());
        }
    }
}
