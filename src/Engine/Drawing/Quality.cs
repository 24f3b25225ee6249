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

    /// <summary>Light and air for each point of the picture, glow around bright things.</summary>
    Full,
}
