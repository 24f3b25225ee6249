namespace Engine;

/// <summary>How much work a picture may be; each step adds to the one before.</summary>
public enum Quality
{
    /// <summary>Light at the corners of each face, no shadows but blobs.</summary>
    Low,

    /// <summary>Real shadows around the runner.</summary>
    Medium,

    /// <summary>Smooth edges, farther shadows.</summary>
    High,

    /// <summary>Shade where things touch, glow around bright ones, rays of the sun, and water that mirrors its shores.</summary>
    Full,
}
