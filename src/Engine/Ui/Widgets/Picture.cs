namespace Engine;

/// <summary>The way in which a picture appears as its fill grows.</summary>
public enum FillWay
{
    None,
    Right,
    Left,
    Up,
    Down,
    Clockwise,
}

/// <summary>Shows a sprite, a whole texture or what a camera draws. Without any it shows nothing.</summary>
public class Picture : Widget
{
    public Sprite? Sprite;

    /// <summary>A <see cref="Texture"/> or <see cref="RenderTarget"/> that is shown whole, when there is no sprite.</summary>
    public Asset? Image;

    /// <summary>The picture keeps its proportions inside the rectangle.</summary>
    public bool KeepsAspect;

    /// <summary>Repeats the sprite in its own size instead of stretching it.</summary>
    public bool IsTiled;
    public FillWay FillWay;

    /// <summary>The share that is shown.</summary>
    public float Fill = 1;

    /// <summary>What it shows, in units; zero when it shows nothing.</summary>
    public Vector2 OwnSize =>
        Sprite.Live()?.Size
        ?? Image.Live() switch
        {
            Texture t => new(t.Width, t.Height),
            RenderTarget t => new(t.Width, t.Height),
            _ => default,
        };

    protected internal override void Paint(Sheet sheet)
    {
        if (OwnSize is not { X: > 0, Y: > 0 } own || Tint.A <= 0)
            return;
        var box = Box;
        if (KeepsAspect)
        {
            var size = own * MathF.Min(box.Width / own.X, box.Height / own.Y);
            box = new(box.Middle - size / 2, box.Middle + size / 2);
        }
        float fill = FillWay == FillWay.None ? 1 : Math.Clamp(Fill, 0, 1);
        if (box.IsEmpty || fill <= 0)
            return;
        var sprite = Sprite.Live()?.For(box.Height);
        var (picture, uv) = sprite is null ? (Image, new Box(0, 0, 1, 1)) : (sprite.Texture, sprite.Uv);
        if (FillWay == FillWay.Clockwise && fill < 1)
        {
            Sweep(sheet, picture, box, uv, fill);
            return;
        }
        var seen = FillWay switch
        {
            FillWay.Right => box with { Max = new(box.Min.X + box.Width * fill, box.Max.Y) },
            FillWay.Left => box with { Min = new(box.Max.X - box.Width * fill, box.Min.Y) },
            FillWay.Up => box with { Max = new(box.Max.X, box.Min.Y + box.Height * fill) },
            FillWay.Down => box with { Min = new(box.Min.X, box.Max.Y - box.Height * fill) },
            _ => box,
        };
        if (IsTiled)
            Tile(sheet, picture, box, uv, own, seen);
        else if (sprite is { IsSliced: true })
            Slice(sheet, sprite, box, uv, seen);
        else
            Put(sheet, picture, box, uv, seen);
    }

    /// <summary>One rectangle of the picture, as much of it as is seen.</summary>
    void Put(Sheet sheet, Asset? picture, Box box, Box uv, Box seen)
    {
        var part = box.Cut(seen);
        if (part.IsEmpty)
            return;
        Vector2 low = (part.Min - box.Min) / box.Size,
            high = (part.Max - box.Min) / box.Size;
        // Rows of a picture count from above.
        sheet.Add(
            picture,
            part,
            new(uv.Min.X + uv.Width * low.X, uv.Max.Y - uv.Height * high.Y, uv.Min.X + uv.Width * high.X, uv.Max.Y - uv.Height * low.Y),
            Tint
        );
    }

    void Slice(Sheet sheet, Sprite sprite, Box box, Box uv, Box seen)
    {
        // Edges that do not fit side by side shrink together.
        float left = sprite.Left / sprite.Density,
            right = sprite.Right / sprite.Density,
            bottom = sprite.Bottom / sprite.Density,
            top = sprite.Top / sprite.Density;
        float fit = MathF.Min(1, MathF.Min(box.Width / MathF.Max(left + right, 0.01f), box.Height / MathF.Max(bottom + top, 0.01f)));
        float u = uv.Width / sprite.Width,
            v = uv.Height / sprite.Height;
        Span<float> x = [box.Min.X, box.Min.X + left * fit, box.Max.X - right * fit, box.Max.X],
            y = [box.Min.Y, box.Min.Y + bottom * fit, box.Max.Y - top * fit, box.Max.Y];
        Span<float> across = [uv.Min.X, uv.Min.X + sprite.Left * u, uv.Max.X - sprite.Right * u, uv.Max.X],
            down = [uv.Max.Y, uv.Max.Y - sprite.Bottom * v, uv.Min.Y + sprite.Top * v, uv.Min.Y];
        for (int row = 0; row < 3; row++)
        for (int column = 0; column < 3; column++)
            Put(
                sheet,
                sprite.Texture,
                new(x[column], y[row], x[column + 1], y[row + 1]),
                new(across[column], down[row + 1], across[column + 1], down[row]),
                seen
            );
    }

    void Tile(Sheet sheet, Asset? picture, Box box, Box uv, Vector2 size, Box seen)
    {
        seen = seen.Cut(box);
        for (float y = box.Max.Y; y > box.Min.Y; y -= size.Y)
        for (float x = box.Min.X; x < box.Max.X; x += size.X)
            Put(sheet, picture, new(x, y - size.Y, x + size.X, y), uv, seen);
    }

    /// <summary>A share of a round, as a clock's hand sweeps it from the top.</summary>
    void Sweep(Sheet sheet, Asset? picture, Box box, Box uv, float fill)
    {
        Span<SheetCorner> shape = stackalloc SheetCorner[3];
        shape[0] = Corner(Vector2.Zero);
        for (float from = 0; from < fill; )
        {
            // Each piece ends at a corner of the rectangle at the latest.
            float to = MathF.Min(fill, MathF.Floor((from + 0.125f + 1e-4f) * 4) / 4 + 0.125f);
            (shape[1], shape[2]) = (Corner(Rim(from)), Corner(Rim(to)));
            sheet.Add(picture, shape);
            from = to;
        }

        static Vector2 Rim(float round)
        {
            var (sin, cos) = MathF.SinCos(round * MathF.Tau);
            return new Vector2(sin, cos) / MathF.Max(MathF.Abs(sin), MathF.Abs(cos));
        }
        SheetCorner Corner(Vector2 at)
        {
            var share = at / 2 + new Vector2(0.5f);
            return new(box.At(share), new(uv.Min.X + uv.Width * share.X, uv.Max.Y - uv.Height * share.Y), Tint, 0);
        }
    }
}
