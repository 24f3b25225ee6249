namespace Zephyrine;

/// <summary>Darkness that closes in a circle around the runner when a run or a lesson ends, and opens again on the road.</summary>
public sealed class RoundWipe : Widget
{
    /// <summary>Seconds in which it closes, stays shut and opens.</summary>
    public const float Closing = 0.42f;
    const float Shut = 0.08f,
        Opening = 0.35f;

    /// <summary>The circle stops at this radius for a moment, between these shares of the closing time.</summary>
    const float Peephole = 125,
        PeepholeFrom = 0.5f,
        PeepholeTo = 0.82f;

    /// <summary>Over the display of a run, under the menus.</summary>
    const int Order = 15;
    const int Sides = 40;

    /// <summary>Units that reach beyond every corner of the window, and the width of the circle's soft edge.</summary>
    const float Everywhere = 4000,
        Soft = 3;

    static readonly Vector4 _dark = Color.Hex("160B08"),
        _clear = _dark with { W = 0 };

    Vector2 _middle;
    float _radius;

    /// <param name="find">Where the thing is now, as shares of the picture from its lower left corner.</param>
    public static void Play(Func<Vector2> find)
    {
        var canvas = Canvas.Create(nameof(RoundWipe), Order).Object;
        var wipe = SceneObject.Create("Dark", canvas).Add(new RoundWipe { CatchesTouches = false });
        wipe.Object.Add(new Area { Frame = Frame.Fill() });
        var size = Screen.Current.Whole;
        float open = size.Length() * 0.6f;
        Close(0);
        Tween
            .To(wipe, 0, 1, Closing, Close)
            .With(Ease.Linear)
            .OnDone(() =>
            {
                wipe._middle = new(0, -size.Y / 10);
                Tween.To(wipe, 0, open, Opening, radius => wipe._radius = radius).With(Ease.InQuad).After(Shut).OnDone(canvas.Destroy);
            });

        void Close(float time)
        {
            wipe._middle = (Vector2.Clamp(find(), new(0.15f), new(0.85f)) - new Vector2(0.5f)) * size;
            wipe._radius =
                time < PeepholeFrom ? Space.Lerp(open, Peephole, time / PeepholeFrom)
                : time < PeepholeTo ? Peephole
                : Space.Lerp(Peephole, 0, (time - PeepholeTo) / (1 - PeepholeTo));
        }
    }

    protected override void Paint(Sheet sheet)
    {
        Span<SheetCorner> part = stackalloc SheetCorner[4];
        for (int i = 0; i < Sides; i++)
        {
            Vector2 from = Way(i),
                to = Way(i + 1);
            Ring(sheet, part, from, to, _radius, _radius + Soft, _clear, _dark);
            Ring(sheet, part, from, to, _radius + Soft, Everywhere, _dark, _dark);
        }

        static Vector2 Way(int side)
        {
            var (sin, cos) = MathF.SinCos(side * MathF.Tau / Sides);
            return new(sin, cos);
        }
    }

    void Ring(Sheet sheet, Span<SheetCorner> part, Vector2 from, Vector2 to, float inner, float outer, Vector4 near, Vector4 far)
    {
        (part[0], part[1]) = (new(_middle + from * inner, default, near, 0), new(_middle + from * outer, default, far, 0));
        (part[2], part[3]) = (new(_middle + to * outer, default, far, 0), new(_middle + to * inner, default, near, 0));
        sheet.Add(null, part);
    }
}
