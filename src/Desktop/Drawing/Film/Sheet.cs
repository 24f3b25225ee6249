namespace Desktop;

/// <summary>Covers whole pictures with what a drawing program makes of others.</summary>
public sealed class Sheet : IDisposable
{
    readonly CardMesh _triangle = Triangle();
    readonly Dictionary<(string, string), CardProgram> _programs = [];

    /// <summary>Prepares the card for sheets, which lie flat and cover everything.</summary>
    public static void Lay()
    {
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
    }

    /// <summary>Chooses a program that reads a picture.</summary>
    /// <param name="feature">Switches in its text.</param>
    /// <param name="vision">For programs that ask for light, air or places in the world.</param>
    public CardProgram Use(string name, CardTarget from, string feature = "PLAIN", Vision? vision = null)
    {
        if (!_programs.TryGetValue((name, feature), out var program))
            _programs[(name, feature)] = program = new(name, feature.Split(' '));
        if (vision is null)
            program.Use();
        else
        {
            vision.Use(program);
            program.SetTexture("depths", from.Depths, 4);
        }
        program.SetTexture("source", from.Texture, 1);
        program.Set("point", new Vector2(1f / from.Width, 1f / from.Height));
        return program;
    }

    /// <summary>Covers the open picture by the program in use.</summary>
    public void Draw() => _triangle.Faces.Draw();

    /// <summary>Spreads what a picture shows over its neighbourhood.</summary>
    /// <param name="spare">Another picture of the same size, which is painted over.</param>
    /// <param name="step">1 for a narrow neighbourhood.</param>
    public void Blur(CardTarget picture, CardTarget spare, float step)
    {
        Pass(picture, spare, new(step, 0));
        Pass(spare, picture, new(0, step));

        void Pass(CardTarget source, CardTarget to, Vector2 way)
        {
            to.Open();
            Use("Blur", source).Set("way", way / new Vector2(source.Width, source.Height));
            Draw();
        }
    }

    static CardMesh Triangle()
    {
        // One triangle that reaches beyond the picture covers it without a seam.
        Vector3[] corners = [new(-1, -1, 0), new(3, -1, 0), new(-1, 3, 0)];
        return new(
            new Mesh
            {
                Positions = corners,
                Normals = new Vector3[3],
                Colors = new uint[3],
            }
        );
    }

    public void Dispose()
    {
        foreach (var program in _programs.Values)
            program.Dispose();
        _triangle.Dispose();
    }
}
