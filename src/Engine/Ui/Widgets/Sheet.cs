using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A corner of a triangle of the interface.</summary>
/// <param name="Position">In units from the middle of the window.</param>
/// <param name="Edge">0 paints the picture; else the picture holds distances, and what is nearer than this is filled.</param>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct SheetCorner(Vector2 Position, Vector2 Uv, Vector4 Color, float Edge);

/// <summary>The triangles of the interface from back to front, in as few runs as their pictures allow.</summary>
public sealed class Sheet
{
    /// <summary>A convex shape with more corners than this, once it is cut, is not drawn.</summary>
    const int MostCorners = 16;

    /// <param name="Picture">A texture, a camera's target or a page of letters; null is plain colour.</param>
    public readonly record struct Run(Asset? Picture, int First, int Count);

    readonly List<SheetCorner> _corners = [];
    readonly List<Run> _runs = [];
    readonly SheetCorner[] _shape = new SheetCorner[MostCorners],
        _cut = new SheetCorner[MostCorners],
        _part = new SheetCorner[MostCorners];
    Matrix4x4 _place;
    Box _clip;
    float _alpha;
    Fade _fade;

    /// <summary>Places along a direction between which all is seen, and those at which nothing is left.</summary>
    internal readonly record struct Fade(Vector2 Way, float Start, float Low, float High, float End);

    public ReadOnlySpan<SheetCorner> Corners => CollectionsMarshal.AsSpan(_corners);
    public ReadOnlySpan<Run> Runs => CollectionsMarshal.AsSpan(_runs);

    internal void Clear()
    {
        _corners.Clear();
        _runs.Clear();
    }

    internal void Begin(in Matrix4x4 place, Box clip, float alpha, Fade fade = default) =>
        (_place, _clip, _alpha, _fade) = (place, clip, alpha, fade);

    /// <summary>An upright rectangle in the widget's own space.</summary>
    public void Add(Asset? picture, Box box, Box uv, Color color) => Add(picture, box, uv, color, color, 0);

    /// <param name="edge">As in <see cref="SheetCorner"/>.</param>
    public void Add(Asset? picture, Box box, Box uv, Color upper, Color lower, float edge)
    {
        Add(
            picture,
            [
                new(box.Min, new(uv.Min.X, uv.Max.Y), lower, edge),
                new(new(box.Min.X, box.Max.Y), uv.Min, upper, edge),
                new(box.Max, new(uv.Max.X, uv.Min.Y), upper, edge),
                new(new(box.Max.X, box.Min.Y), uv.Max, lower, edge),
            ]
        );
    }

    /// <summary>A convex shape in the widget's own space.</summary>
    public void Add(Asset? picture, ReadOnlySpan<SheetCorner> shape)
    {
        Vector2 low = new(float.MaxValue),
            high = new(float.MinValue);
        for (int i = 0; i < shape.Length; i++)
        {
            var at = Vector3.Transform(new Vector3(shape[i].Position, 0), _place);
            var position = new Vector2(at.X, at.Y);
            (low, high) = (Vector2.Min(low, position), Vector2.Max(high, position));
            _shape[i] = shape[i] with { Position = position, Color = shape[i].Color with { W = shape[i].Color.W * _alpha } };
        }
        int count = shape.Length;
        var around = new Box(low, high);
        if (around.Cut(_clip).IsEmpty)
            return;
        if (!_clip.Holds(around))
        {
            count = Cut(_shape, count, _cut, new(1, 0), _clip.Min.X);
            count = Cut(_cut, count, _shape, new(-1, 0), -_clip.Max.X);
            count = Cut(_shape, count, _cut, new(0, 1), _clip.Min.Y);
            count = Cut(_cut, count, _shape, new(0, -1), -_clip.Max.Y);
        }
        var way = _fade.Way;
        if (way == default || Vector2.Dot(low, way) >= _fade.Low && Vector2.Dot(high, way) <= _fade.High)
        {
            Emit(picture, _shape, count);
            return;
        }
        // A strip at each end, and what is between them.
        EmitStrip(picture, Cut(_shape, count, _part, -way, -_fade.Low), _fade.Start, _fade.Low);
        EmitStrip(picture, Cut(_shape, count, _part, way, _fade.High), _fade.End, _fade.High);
        count = Cut(_shape, count, _part, way, _fade.Low);
        Emit(picture, _cut, Cut(_part, count, _cut, -way, -_fade.High));
    }

    void EmitStrip(Asset? picture, int count, float gone, float whole)
    {
        if (whole == gone)
            return;
        for (int i = 0; i < count; i++)
            _part[i] = _part[i] with
            {
                Color = _part[i].Color with
                {
                    W = _part[i].Color.W * Math.Clamp((Vector2.Dot(_part[i].Position, _fade.Way) - gone) / (whole - gone), 0, 1),
                },
            };
        Emit(picture, _part, count);
    }

    void Emit(Asset? picture, SheetCorner[] shape, int count)
    {
        if (count < 3)
            return;
        if (_runs.Count == 0 || !ReferenceEquals(_runs[^1].Picture, picture))
            _runs.Add(new(picture, _corners.Count, 0));
        for (int i = 2; i < count; i++)
        {
            _corners.Add(shape[0]);
            _corners.Add(shape[i - 1]);
            _corners.Add(shape[i]);
        }
        _runs[^1] = _runs[^1] with { Count = _corners.Count - _runs[^1].First };
    }

    /// <summary>Keeps what lies farther along a direction than a distance.</summary>
    static int Cut(SheetCorner[] from, int count, SheetCorner[] to, Vector2 way, float least)
    {
        int kept = 0;
        for (int i = 0; i < count && kept < MostCorners - 1; i++)
        {
            var (a, b) = (from[i], from[(i + 1) % count]);
            float inA = Vector2.Dot(a.Position, way) - least,
                inB = Vector2.Dot(b.Position, way) - least;
            if (inA >= 0)
                to[kept++] = a;
            if (inA >= 0 == inB >= 0)
                continue;
            float share = inA / (inA - inB);
            to[kept++] = new(
                Vector2.Lerp(a.Position, b.Position, share),
                Vector2.Lerp(a.Uv, b.Uv, share),
                Vector4.Lerp(a.Color, b.Color, share),
                a.Edge
            );
        }
        return kept;
    }
}
