namespace Desktop;

/// <summary>Draws the interface over the world.</summary>
public sealed class SheetArtist(Textures textures) : IDisposable
{
    readonly CardProgram _pictures = new("Widget"), _letters = new("Widget", "LETTERS");
    readonly CardBatch _batch = new();
    readonly CardTexture _white = new([255, 255, 255, 255], 1, 1);

    public Letters Letters { get; } = new();
    /// <summary>How often the last picture handed triangles to the card.</summary>
    public int Runs { get; private set; }

    public void Draw(Screen screen, int width, int height)
    {
        var sheet = screen.Paint();
        Runs = sheet.Runs.Count;
        if (Runs == 0) return;
        _batch.Clear();
        var corners = sheet.Corners;
        var vertices = _batch.Add(corners.Length);
        for (int i = 0; i < corners.Length; i++)
        {
            ref readonly var corner = ref corners[i];
            vertices[i] = new(new(corner.Position, corner.Edge), 0, ((Color)corner.Color).Packed, corner.Uv, 0);
        }
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        foreach (var program in (ReadOnlySpan<CardProgram>)[_pictures, _letters])
        {
            program.Use();
            program.Set("scale", new Vector2(2 * screen.Scale / width, 2 * screen.Scale / height));
            program.Set("reach", LetterPage.Size * 0.5f / Letters.Margin);
        }
        _batch.Load();
        foreach (var run in sheet.Runs)
        {
            var program = run.Picture is LetterPage ? _letters : _pictures;
            program.Use();
            program.SetTexture("source", run.Picture.Live() switch
            {
                Texture texture => textures.ForInterface(texture),
                RenderTarget target => textures.Of(target),
                LetterPage page => page.Id,
                _ => _white.Id,
            }, 1);
            CardBatch.Draw(run.First, run.Count);
        }
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    public void Dispose()
    {
        _pictures.Dispose();
        _letters.Dispose();
        _batch.Dispose();
        _white.Dispose();
        Letters.Dispose();
    }
}
