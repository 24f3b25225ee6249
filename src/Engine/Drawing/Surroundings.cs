namespace Engine;

/// <summary>How shadows end: in steps, in a line, or softly.</summary>
public enum ShadowEdge
{
    Hard,
    Smooth,
    Soft,
}

/// <summary>Light, air and sky of the running game; regions set them, the drawing reads them.</summary>
public sealed class Surroundings
{
    static readonly PerGame<Surroundings> _current = new(() => new());
    public static Surroundings Current => _current.Value;

    /// <summary>Towards the sun.</summary>
    public Vector3 SunDirection = Vector3.Normalize(new(-0.55f, 0.62f, 0.5f));
    public Color Sun = new Color(1.45f, 1.08f, 0.68f) * 1.9f;
    public Color SkyLight = new(0.36f, 0.45f, 0.80f),
        GroundLight = new(0.13f, 0.15f, 0.22f);

    /// <summary>The share of the sun's light, by colour, that still gets into shadows.</summary>
    public Color Shade = Color.Black;
    public Color Horizon = new(1.0f, 0.76f, 0.50f),
        MiddleSky = new(0.62f, 0.78f, 0.80f),
        HighSky = new(0.14f, 0.42f, 0.70f);

    /// <summary>What the eye meets when it looks far down beside the path.</summary>
    public Color DeepAir = new(0.46f, 0.70f, 0.74f);

    /// <summary>Metres where the air begins to hide things, and where it hides them whole.</summary>
    public float FogStart = 25,
        FogEnd = 160;

    /// <summary>Share that the air hides at most.</summary>
    public float FogStrength = 1;

    /// <summary>Height of the path; the air thickens below it.</summary>
    public float GroundHeight;

    /// <summary>Share of their light that sun and sky give: less below a roof of rock.</summary>
    public float Daylight = 1;

    /// <summary>A lamp that lights whoever passes it; black for none.</summary>
    public Vector3 LampPlace;
    public Color Lamp = Color.Black;

    /// <summary>A stroke of lightning: white light on everything, 0 to about 1.</summary>
    public float Flash;
    public Quality Quality = Quality.Medium;

    /// <summary>What whoever started the program asked for, whatever the player has chosen before; null once he chooses anew.</summary>
    public Quality? AskedQuality;

    /// <summary>Sun and shadow are told apart at each point of the picture, not only at the corners of faces.</summary>
    public bool LightsPoints = true;

    /// <summary>How often the picture is halved that shadows are read from.</summary>
    public int ShadowsHalved;
    public ShadowEdge ShadowEdge = ShadowEdge.Smooth;

    /// <summary>How small a thing may look and still be drawn: less than 1 lets it go earlier.</summary>
    public float DetailBias = 1;

    /// <summary>Seconds from which on a picture comes late on this screen; 0 where nobody minds.</summary>
    public float LatePicture;

    /// <summary>How many have been begun; 0 in a game without a window.</summary>
    public int Pictures;
}
