using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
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

    /// <summary>Squared distances of a point to the letter and to what is around it, by its cover: the edge lies as far from it as that tells.</summary>
    static readonly float[] _wayIn = [Far, .. Enumerable.Range(1, 255).Select(static c => Square(MathF.Min(c / 255f - 0.5f, 0)))],
        _wayOut = [.. Enumerable.Range(0, 255).Select(static c => Square(MathF.Max(c / 255f - 0.5f, 0))), Far];

    /// <summary>Points around each that are looked at: farther edges are out of reach.</summary>
    readonly int _range = reach * Fineness;
    float[] _inside = [],
        _outside = [],
        _row = [];

    public byte[] Make(SKFont font, string text, int left, int top, int width, int height)
    {
        int across = width * Fineness,
            down = height * Fineness,
            // Rounded up to whole vectors.
            step = (across + Vector256<float>.Count - 1) / Vector256<float>.Count * Vector256<float>.Count;
        using var picture = new SKBitmap(new SKImageInfo(across, down, SKColorType.Alpha8, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(picture))
        using (var paint = new SKPaint { IsAntialias = true, Color = SKColors.White })
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Scale(Fineness);
            canvas.DrawText(text, -left, -top, SKTextAlign.Left, font, paint);
        }
        // As many empty rows lie above and below as a point looks at.
        int size = step * (down + 2 * _range);
        if (_inside.Length < size)
            (_inside, _outside) = (new float[size], new float[size]);
        if (_row.Length < step + 2 * _range)
            _row = new float[step + 2 * _range];
        _inside.AsSpan(0, size).Fill(Far);
        _outside.AsSpan(0, size).Fill(Far);
        for (int y = 0; y < down; y++)
        {
            var seen = picture.GetPixelSpan().Slice(y * picture.RowBytes, across);
            Span<float> inside = _inside.AsSpan((y + _range) * step, across),
                outside = _outside.AsSpan((y + _range) * step, across);
            for (int x = 0; x < seen.Length; x++)
                (inside[x], outside[x]) = (_wayIn[seen[x]], _wayOut[seen[x]]);
        }

        var result = new byte[width * height];
        Span<float> toInside = new float[step],
            toOutside = new float[step];
        for (int y = 0; y < height; y++)
        {
            int row = y * Fineness + Fineness / 2;
            Measure(_inside, row, toInside);
            Measure(_outside, row, toOutside);
            for (int x = 0; x < width; x++)
            {
                int middle = x * Fineness + Fineness / 2;
                float distance = (MathF.Sqrt(toOutside[middle]) - MathF.Sqrt(toInside[middle])) / Fineness;
                result[y * width + x] = (byte)Math.Clamp(127.5f + 127.5f * distance / reach, 0, 255);
            }
        }
        return result;
    }

    static float Square(float way) => way * way;

    /// <summary>Gives each point of a row the least squared distance to any other, plus what that one has.</summary>
    void Measure(ReadOnlySpan<float> grid, int row, Span<float> to)
    {
        // First the least of each column, then of those.
        var columns = _row.AsSpan(0, to.Length + 2 * _range);
        columns.Fill(Far);
        Lower(grid, (row + _range) * to.Length, to.Length, columns.Slice(_range, to.Length));
        Lower(columns, _range, 1, to);
    }

    /// <summary>Gives each point the least of those before and behind it, plus the square of the steps to them.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Lower(ReadOnlySpan<float> from, int first, int step, Span<float> to)
    {
        ref float source = ref MemoryMarshal.GetReference(from),
            target = ref MemoryMarshal.GetReference(to);
        for (int x = 0; x < to.Length; x += Vector256<float>.Count)
        {
            var lowest = Vector256.LoadUnsafe(ref source, (nuint)(first + x));
            for (int way = 1; way <= _range; way++)
            {
                var before = Vector256.LoadUnsafe(ref source, (nuint)(first + x - way * step));
                var behind = Vector256.LoadUnsafe(ref source, (nuint)(first + x + way * step));
                lowest = Vector256.MinNative(lowest, Vector256.MinNative(before, behind) + Vector256.Create((float)(way * way)));
            }
            lowest.StoreUnsafe(ref target, (nuint)x);
        }
    }
}
