using SkiaSharp;

namespace Desktop;

/// <summary>
/// Turns a letter into distances to its edge: 128 on the edge, more inside, 0 at the reach and farther outside. Such an
/// image stays sharp at every size.
/// </summary>
sealed class DistanceField(int reach)
{
    /// <summary>The letter is looked at in this many times the size of its image.</summary>
    const int Fineness = 2;
    const float Far = 1e9f;

    float[] _outside = [],
        _inside = [],
        _line = [],
        _parabolas = [];
    int[] _owners = [];

    public byte[] Make(SKFont font, string text, int left, int top, int width, int height)
    {
        int across = width * Fineness,
            down = height * Fineness,
            count = across * down;
        using var picture = new SKBitmap(new SKImageInfo(across, down, SKColorType.Alpha8, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(picture))
        using (var paint = new SKPaint { IsAntialias = true, Color = SKColors.White })
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Scale(Fineness);
            canvas.DrawText(text, -left, -top, SKTextAlign.Left, font, paint);
        }
        if (_outside.Length < count)
            (_outside, _inside) = (new float[count], new float[count]);
        int longest = Math.Max(across, down);
        if (_line.Length < longest)
            (_line, _parabolas, _owners) = (new float[longest], new float[longest + 1], new int[longest]);
        var seen = picture.GetPixelSpan();
        for (int y = 0; y < down; y++)
        for (int x = 0; x < across; x++)
        {
            // A point that the edge crosses lies as far from it as its cover tells.
            float cover = seen[y * picture.RowBytes + x] / 255f,
                way = cover - 0.5f;
            _outside[y * across + x] =
                cover >= 1 ? 0
                : cover <= 0 ? Far
                : way < 0 ? way * way
                : 0;
            _inside[y * across + x] =
                cover <= 0 ? 0
                : cover >= 1 ? Far
                : way > 0 ? way * way
                : 0;
        }
        Spread(_outside, across, down);
        Spread(_inside, across, down);

        var result = new byte[width * height];
        for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
        {
            int middle = (y * Fineness + Fineness / 2) * across + x * Fineness + Fineness / 2;
            float distance = (MathF.Sqrt(_inside[middle]) - MathF.Sqrt(_outside[middle])) / Fineness;
            result[y * width + x] = (byte)Math.Clamp(127.5f + 127.5f * distance / reach, 0, 255);
        }
        return result;
    }

    /// <summary>Gives each point the least squared distance to any other, plus what that one had.</summary>
    void Spread(float[] grid, int across, int down)
    {
        for (int x = 0; x < across; x++)
            Spread(grid, x, across, down);
        for (int y = 0; y < down; y++)
            Spread(grid, y * across, 1, across);
    }

    void Spread(float[] grid, int first, int step, int count)
    {
        // Each point throws a parabola over the line; the lowest at a place tells the distance there.
        int lowest = 0;
        _owners[0] = 0;
        _parabolas[0] = -Far;
        _parabolas[1] = Far;
        for (int i = 0; i < count; i++)
            _line[i] = grid[first + i * step];
        for (int i = 1; i < count; i++)
        {
            float cross;
            do
            {
                int owner = _owners[lowest];
                cross = (_line[i] + (float)i * i - _line[owner] - (float)owner * owner) / (2 * (i - owner));
            } while (cross <= _parabolas[lowest] && --lowest >= 0);
            lowest++;
            _owners[lowest] = i;
            _parabolas[lowest] = cross;
            _parabolas[lowest + 1] = Far;
        }
        for (int i = 0, at = 0; i < count; i++)
        {
            while (_parabolas[at + 1] < i)
                at++;
            float way = i - _owners[at];
            grid[first + i * step] = way * way + _line[_owners[at]];
        }
    }
}
