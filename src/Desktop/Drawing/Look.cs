namespace Desktop;

/// <summary>What the solid program must be able to do for a thing; each is a switch in its text.</summary>
[Flags]
enum Look
{
    Plain = 0,

    /// <summary>Corners hang on the bones of a figure.</summary>
    Bones = 1,
    Texture = 2,

    /// <summary>Comes into being far away.</summary>
    Fade = 4,
    Shadows = 8,
    Soft = 16,

    /// <summary>Tells how bright each point shines by itself.</summary>
    Glow = 32,

    /// <summary>Waves that mirror the sky.</summary>
    Water = 64,

    /// <summary>Adds light to what is behind: beams, halos, ghosts.</summary>
    Light = 128,

    /// <summary>Clouds, mountains and stars, behind everything and without air before them.</summary>
    Sky = 256,

    /// <summary>A soft shadow on the ground, where a figure casts no real one.</summary>
    Blob = 512,

    /// <summary>All sides in the same light.</summary>
    Unlit = 1024,

    /// <summary>So near that shadows of moving things may fall on it, and that the edges of all shadows have to be round.</summary>
    Near = 2048,

    /// <summary>Water and ice that mirror what stands around them, as far as it is in the picture.</summary>
    Mirror = 4096,

    /// <summary>The light of a lamp lies on its side.</summary>
    Lamp = 8192,

    /// <summary>Each corner tells how much is seen through it.</summary>
    Cloud = 16384,

    /// <summary>Gives way before the camera, point by point.</summary>
    Melt = 32768,
    Blended = Light | Sky | Blob,
}

static class Looks
{
    /// <summary>The look that a material's program name asks for; all others are plain.</summary>
    public static Look Of(Material material) =>
        material.Shader switch
        {
            "Solid" => Look.Plain,
            "Water" => Look.Water | Look.Mirror,
            "Ice" => Look.Mirror,
            "Light" => Look.Light,
            "Sky" => Look.Sky,
            "Sea" => Look.Sky | Look.Mirror,
            "Blob" => Look.Blob,
            var other => other.Contains("Additive") ? Look.Light : Look.Plain,
        };
}
