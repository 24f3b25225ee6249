/*
 * Slides a row of pages sideways by moving Content, which rests at minus the page number times the
 * view's width. A drag moves Content with the finger; its end picks a page through Go, and
 * LateUpdate glides there over the next ticks. Selecting is raised when another page is picked,
 * Selected on arrival; Begin raises both at once, without a glide.
 */
namespace Engine;

/// <summary>Pages side by side, each as large as the view; a swipe goes to the next one.</summary>
public sealed class Pager : Control
{
    const float Glide = 0.22f,
        FlickSpeed = 8;

    /// <summary>Holds the pages, which stand in the order of its children.</summary>
    public Area? Content;

    /// <summary>The move to a page begins, and has ended.</summary>
    [Live]
    public Action<int>? Selecting,
        Selected;

    int _current;
    float _speed;
    bool _held,
        _moving;

    public int Count => Content.Live()?.Object.Children.Count ?? 0;
    /// <summary>
    /// Clamped at each reading, since pages may go while _current stays; 0 without pages.
    /// </summary>
    public int Current => Math.Clamp(_current, 0, Math.Max(0, Count - 1));

    public override bool TakesPress => false;

    public override bool TakesDrag(Vector2 way) => Count > 1 && MathF.Abs(way.X) > MathF.Abs(way.Y);

    /// <summary>Jumps to a page and reports it, as after the pages were set up.</summary>
    public void Begin(int page = 0)
    {
        _current = Math.Clamp(page, 0, Math.Max(0, Count - 1));
        Fit();
        Content!.Position = new(Goal, Content.Position.Y);
        Selecting?.Invoke(Current);
        Selected?.Invoke(Current);
        _moving = false;
    }

    public void Go(int page)
    {
        page = Math.Clamp(page, 0, Math.Max(0, Count - 1));
        bool isNew = page != _current;
        _current = page;
        _moving = true;
        // Returning to the same page raises no Selecting, but still glides and ends with Selected.
        if (isNew)
            Selecting?.Invoke(page);
    }

    protected internal override void DragBegan(Pointer pointer) => _held = true;

    protected internal override void Dragged(Pointer pointer)
    {
        // One still tick before the lift only halves the speed: 20 becomes 10, still a flick.
        _speed = _speed * 0.5f + pointer.Delta.X * 0.5f;
        Content!.Position += new Vector2(pointer.Delta.X, 0);
    }

    protected internal override void DragEnded(Pointer pointer)
    {
        _held = false;
        // Pages dragged past: with width 400 on page 1, X at -640 gives (-400 + 640) / 400 = 0.6,
        // rounded to one page on.
        float gone = (Goal - Content!.Position.X) / MathF.Max(1, Object.Area!.Size.X);
        Go(Current + (MathF.Abs(_speed) > FlickSpeed ? -MathF.Sign(_speed) : (int)MathF.Round(gone)));
        _speed = 0;
    }

    protected internal override void LateUpdate()
    {
        if (!Content.IsAlive())
            return;
        Fit();
        if (_held || !_moving)
            return;
        float way = Goal - Content.Position.X;
        // The last half unit is taken whole, as shares of the rest only creep closer.
        Content.Position += new Vector2(MathF.Abs(way) < 0.5f ? way : way * Glide, 0);
        if (MathF.Abs(way) >= 0.5f)
            return;
        _moving = false;
        Selected?.Invoke(Current);
    }

    float Goal => -Current * Object.Area!.Size.X;

    void Fit()
    {
        var size = Object.Area!.Size;
        for (int i = 0; i < Count; i++)
            if (Content!.Object.Children[i].Area is { } page)
            {
                var frame = new Frame(Vector2.Zero, Vector2.One, Frame.Middle, new(i * size.X, 0), Vector2.Zero);
                if (page.Frame != frame)
                    page.Frame = frame;
            }
    }
}
