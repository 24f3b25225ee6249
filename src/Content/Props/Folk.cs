namespace Content;

/// <summary>Small people beside the road, of so few faces that they cost no more than a bush.</summary>
static class Folk
{
    static readonly Color _skin = Color.Hex("E8B088");

    /// <summary>Somebody of runner's height who looks towards -z, wrapped in a coat.</summary>
    /// <param name="hat">Radius of its brim; 0 is a hood.</param>
    public static Shape Person(Carver carver, string coat, string hat, float brim)
    {
        var head = carver.Ball(0.34f, 0.34f, 0.32f, 0, 0.04f).Move(0, 0.86f, 0).Paint(_skin);
        var cover =
            brim > 0
                ? carver.Revolve(7, (brim, 1.1f), (0.03f, 1.38f)).Paint(hat)
                : carver.Ball(0.44f, 0.44f, 0.4f, 0, 0.04f).Move(0, 0.84f, 0.07f).Paint(hat);
        return carver.Revolve(6, (0.32f, 0), (0.24f, 0.5f), (0.13f, 0.88f)).Paint(carver.Tint(coat)) + head + cover;
    }

    /// <summary>An arm or two that hold something out.</summary>
    public static Shape Arm(Carver carver, Vector3 to, string sleeve) =>
        carver.Tube([new(0, 0.72f, 0), to], t => 0.085f - 0.03f * t, 4).Paint(sleeve);
}
