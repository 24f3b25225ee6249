namespace Desktop;

/// <summary>Draws the interface over the world.</summary>
public sealed class SheetArtist(Textures textures) : IDisposable
{
    readonly CardProgram _pictures = new("Widget"),
        _letters = new("Widget", "LETTERS"),
        _colors = new("Widget", "PLAIN");
    readonly CardBatch _batch = new();
    bool _isRehearsed;

    public Letters Letters { get; } = new();

    public void Draw(Screen screen, int width, int height)
    {
        var sheet = screen.Paint();
        if (sheet.Runs.IsEmpty)
            return;
        _batch.Clear();
        var corners = sheet.Corners;
        var vertices = _batch.Add(corners.Length);
        for (int i = 0; i < corners.Length; i++)
        {
            ref readonly var corner = ref corners[i];
            vertices[i] = new(new(corner.Position, corner.Edge), 0, ((Color)corner.Color).Packed, corner.Uv);
        }
        if (!_isRehearsed)
            AddUnseen(corners);
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        foreach (var program in (ReadOnlySpan<CardProgram>)[_pictures, _letters, _colors])
        {
            program.Use();
            program.Set("scale", new Vector2(2 * screen.Scale / width, 2 * screen.Scale / height));
            program.Set("reach", LetterPage.Size * 0.5f / Letters.Margin);
        }
        _batch.Load();
        if (!_isRehearsed)
            Rehearse(unseen: corners.Length);
        _isRehearsed = true;
        foreach (var run in sheet.Runs)
        {
            var (program, texture) = run.Picture.Live() switch
            {
                Texture picture => (_pictures, textures.ForInterface(picture)),
                RenderTarget target => (_pictures, textures.Of(target)),
                LetterPage page => (_letters, page.Id),
                _ => (_colors, 0u),
            };
            program.Use();
            if (texture != 0)
                program.SetTexture("source", texture, 1);
            CardBatch.Draw(run.First, run.Count);
        }
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    /// <summary>The first triangle once more, without any colour.</summary>
    void AddUnseen(ReadOnlySpan<SheetCorner> corners)
    {
        var unseen = _batch.Add(3);
        for (int i = 0; i < unseen.Length; i++)
            unseen[i] = new(new(corners[i].Position, 0), 0, 0, corners[i].Uv);
    }

    /// <summary>
    /// Draws all kinds of things into the first picture, while the window is still hidden: the first of each takes so long that a later
    /// picture would be late. For a driver without a graphics card, pictures whose sides are powers of two are kinds of their own.
    /// </summary>
    /// <param name="unseen">The first corner of a triangle that leaves no trace.</param>
    void Rehearse(int unseen)
    {
        _colors.Use();
        CardBatch.Draw(unseen, 3);
        _pictures.Use();
        foreach (int width in (ReadOnlySpan<int>)[2, 3])
        foreach (int height in (ReadOnlySpan<int>)[2, 3])
        {
            using var clear = new CardTexture(new(new byte[width * height * sizeof(uint)], width, height));
            _pictures.SetTexture("source", clear.Whole, 1);
            CardBatch.Draw(unseen, 3);
        }
    }

    public void Dispose()
    {
        _pictures.Dispose();
        _letters.Dispose();
        _colors.Dispose();
        _batch.Dispose();
        Letters.Dispose();
    }
}
