namespace Zephyrine;

/// <summary>Paper shreds that burst over a page and flutter down.</summary>
public static class Confetti
{
    const int Shreds = 60;
    const float Seconds = 2.4f,
        Rise = 760,
        Fall = 1900,
        Spread = 620;

    static readonly string[] _colors = ["FFC73300", "FF6A4A00", "33D9BF00", "8BE04A00", "FFF6D000", "C9A0FF00"];

    public static void Burst(SceneObject page)
    {
        for (int i = 0; i < Shreds; i++)
        {
            // Spread evenly without touching the dice of the run.
            float across = (i * 0.618f % 1 - 0.5f) * 2,
                power = 0.6f + i * 0.755f % 1 * 0.5f,
                spin = (i * 0.37f % 1 - 0.5f) * 1800;
            var shred = Kit.Picture(page, "White", Frame.Sized(13, 22), "Shred", Color.Hex(_colors[i % _colors.Length]));
            shred.KeepsAspect = false;
            var area = shred.Object.Area!;
            Tween
                .To(shred, 0, Seconds, Seconds, time =>
                {
                    area.Position = new(
                        across * Spread * MathF.Sqrt(time / Seconds) + MathF.Sin(time * 5 + i) * 22,
                        180 + Rise * power * time * 1.6f - Fall * time * time / 3
                    );
                    shred.Object.LocalRotation = Space.FromAngles(0, 0, spin * time);
                    shred.Object.LocalScale = new(1, MathF.Cos(time * 9 + i), 1);
                    // The shreds fade in, as they would be a lump where they start.
                    shred.Tint = shred.Tint with { A = Math.Clamp(MathF.Min(time * 8, (Seconds - time) * 2), 0, 1) };
                })
                .With(Ease.Linear)
                .OnDone(() => shred.Object.Destroy());
        }
    }
}
