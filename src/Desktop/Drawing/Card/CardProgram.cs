using System.Text;

namespace Desktop;

/// <summary>A drawing program on the graphics card and its values by name.</summary>
public sealed unsafe class CardProgram : IDisposable
{
    readonly uint _id;
    readonly Dictionary<string, int> _places = [];

    /// <summary>Puts a program together from shader files: "Name.vert" and "Name.frag", after what they include.</summary>
    /// <param name="features">Switches that the files ask for with #ifdef.</param>
    public CardProgram(string name, params IEnumerable<string> features)
    {
        string head = "#version 330\n" + string.Concat(features.Select(f => $"#define {f}\n"));
        fixed (
            byte* vertex = Text(head + Read(name + ".vert")),
                pixel = Text(head + Read(name + ".frag"))
        )
            _id = Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)pixel);
        if (_id == 0 || _id == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException($"the graphics card refuses the drawing program '{name}'");
    }

    public void Use() => Rlgl.EnableShader(_id);

    // Values go to the program in use.

    public void Set(string name, float value) => Put(name, &value, ShaderUniformDataType.Float, 1);

    public void Set(string name, Vector2 value) => Put(name, &value, ShaderUniformDataType.Vec2, 1);

    public void Set(string name, Vector3 value) => Put(name, &value, ShaderUniformDataType.Vec3, 1);

    public void Set(string name, Vector4 value) => Put(name, &value, ShaderUniformDataType.Vec4, 1);

    public void Set(string name, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* first = values)
            Put(name, first, ShaderUniformDataType.Vec4, values.Length);
    }

    /// <summary>The four columns, so that the program gets a place as four dot products.</summary>
    public void Set(string name, in Matrix4x4 m) =>
        Set(
            name,
            [
                new(m.M11, m.M21, m.M31, m.M41),
                new(m.M12, m.M22, m.M32, m.M42),
                new(m.M13, m.M23, m.M33, m.M43),
                new(m.M14, m.M24, m.M34, m.M44),
            ]
        );

    /// <summary>Binds a texture to one of the card's slots, from 1; 0 belongs to the drawing library.</summary>
    public void SetTexture(string name, uint texture, int slot)
    {
        Put(name, &slot, ShaderUniformDataType.Int, 1);
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        Rlgl.ActiveTextureSlot(0);
    }

    public void Dispose() => Rlgl.UnloadShaderProgram(_id);

    void Put(string name, void* value, ShaderUniformDataType type, int count)
    {
        if (!_places.TryGetValue(name, out int place))
            fixed (byte* text = Text(name))
                _places[name] = place = Rlgl.GetLocationUniform(_id, (sbyte*)text);
        if (place >= 0)
            Rlgl.SetUniform(place, value, (int)type, count);
    }

    static byte[] Text(string text) => Encoding.UTF8.GetBytes(text + '\0');

    static string Read(string file)
    {
        using var stream = typeof(CardProgram).Assembly.GetManifestResourceStream(file)
            ?? throw new InvalidOperationException($"there is no shader file '{file}'");
        using var reader = new StreamReader(stream);
        var text = new StringBuilder();
        while (reader.ReadLine() is { } line)
            text.Append(line.StartsWith("#include ") ? Read(line[9..].Trim('"')) : line).Append('\n');
        return text.ToString();
    }
}
