namespace Content;

/// <summary>A small light that lies on what stands around it. It is painted on the faces, so it costs nothing to draw.</summary>
/// <param name="Place">In the space of the track.</param>
readonly record struct Glimmer(Vector3 Place, float Radius, Color Color)
{
    const float Strongest = 0.9f,
        FromTheSide = 0.25f;

    public void LightUp(Mesh mesh)
    {
        for (int i = 0; i < mesh.Positions.Length; i++)
        {
            var way = Place - mesh.Positions[i];
            float far = way.Length() / Radius;
            if (far >= 1)
                continue;
            float near = 1 - far * far,
                faced = MathF.Max(0, Vector3.Dot(mesh.Normals[i], Space.Unit(way))),
                share = Strongest * near * near * (FromTheSide + (1 - FromTheSide) * faced);
            uint old = mesh.Colors[i];
            var paint = new Color((old & 255) / 255f, (old >> 8 & 255) / 255f, (old >> 16 & 255) / 255f, (old >> 24) / 255f);
            // What shines by itself stays as it is.
            share *= paint.A;
            float bright = 0.35f + 0.25f * paint.R + 0.4f * paint.G;
            mesh.Colors[i] = Color.Lerp(paint, Color.Lerp(paint, Color * bright, 0.85f).Fade(0), share).Packed;
        }
    }
}
