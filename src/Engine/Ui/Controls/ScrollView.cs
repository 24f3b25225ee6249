namespace Engine;

/// <summary>
/// Shows a part of something larger, moved by finger or wheel. It glides on, and comes back when it was pulled beyond its
/// ends. A drag along an axis that it does not scroll goes to the control that holds it.
/// </summary>
public class ScrollView : Control, IRolled
{
    const float Friction = 0.94f,
        Return = 0.2f,
        Stretch = 0.4f,
        Stop = 0.05f,
        UnitsForNotch = 90,
        Glide = 0.25f;

    /// <summary>Units at an edge over which a list fades that goes on beyond it.</summary>
    const float FadeLength = 24;

    /// <summary>Units beyond the last thing of a list in which there is nothing to see.</summary>
    const float Margin = 30;

    public Area? Content;
    public bool IsHorizontal,
        IsVertical = true;

    /// <summary>Never shows what lies beyond the ends.</summary>
    public bool IsRigid;

    /// <summary>Raised whenever the content moves.</summary>
    [Live]
    public Action? Moved;

    /// <summary>Raised when its player moves the content, by whatever.</summary>
    [Live]
    public Action? Steered;

    Vector2 _speed,
        _seen;
    Vector2? _goal;
    bool _held;

    public Area View => Object.Area!;
    public override bool TakesPress => false;

    public override bool TakesDrag(Vector2 way) => Content.IsAlive() && (MathF.Abs(way.X) > MathF.Abs(way.Y) ? IsHorizontal : IsVertical);

    /// <summary>How far it is scrolled on both axes: 0 is left and bottom, 1 is right and top.</summary>
    public Vector2 Share
    {
        get
        {
            var room = Room;
            var gone = View.Box.Min - Held.Min;
            return new(room.X > 0 ? Math.Clamp(gone.X / room.X, 0, 1) : 0, room.Y > 0 ? Math.Clamp(gone.Y / room.Y, 0, 1) : 1);
        }
        set
        {
            var room = Room;
            Halt();
            Move(
                new(
                    (View.Box.Min.X - room.X * Math.Clamp(value.X, 0, 1) - Held.Min.X) * (room.X > 0 ? 1 : 0),
                    (View.Box.Min.Y - room.Y * Math.Clamp(value.Y, 0, 1) - Held.Min.Y) * (room.Y > 0 ? 1 : 0)
                )
            );
            Move(Excess);
        }
    }

    /// <summary>Glides (or jumps) until a rectangle of the content stands in the middle, as far as the ends allow.</summary>
    public void Centre(Area child, bool now = false) => Go(InView(MiddleOf(View) - MiddleOf(child)), now);

    /// <summary>Moves as little as needed to show a rectangle whole, and not where the list fades.</summary>
    public void Show(Area child, bool now = false)
    {
        Box view = View.WorldBox,
            box = child.WorldBox;
        Vector2 below = InView(view.Min - box.Min) + new Vector2(FadeLength),
            above = InView(box.Max - view.Max) + new Vector2(FadeLength);
        Go(Vector2.Max(Vector2.Zero, below) - Vector2.Max(Vector2.Zero, above), now);
    }

    /// <summary>Ends every movement.</summary>
    public void Halt() => (_speed, _goal) = (default, null);

    bool IRolled.Roll(Vector2 notches)
    {
        // A usual wheel moves a list that goes sideways, too.
        float by = IsVertical || notches.X == 0 ? notches.Y : notches.X;
        if (by == 0 || Room is var room && (IsVertical ? room.Y : room.X) <= 0)
            return false;
        Steered?.Invoke();
        var way = IsVertical ? new Vector2(0, -by) : new Vector2(by, 0);
        Go((_goal is { } goal && Content.Live() is { } content ? goal - content.Position : default) + way * UnitsForNotch, now: false);
        return true;
    }

    /// <summary>Shows what comes next on that side, as a share of what is seen now; false when there is nothing more.</summary>
    internal bool Leaf(Vector2 way, float share)
    {
        if (!Content.IsAlive() || Along(way) == default)
            return false;
        Box view = View.Box,
            held = Held;
        var under = _goal is { } goal ? goal - Content.Position : default;
        var more = way.X + way.Y > 0 ? held.Max + under - view.Max : view.Min - held.Min - under;
        if (Vector2.Dot(more, Vector2.Abs(way)) < Margin)
            return false;
        Steered?.Invoke();
        Go(under - way * view.Size * share, now: false);
        return true;
    }

    protected internal override void DragBegan(Pointer pointer)
    {
        _held = true;
        Steered?.Invoke();
        Halt();
        Dragged(pointer);
    }

    protected internal override void Dragged(Pointer pointer)
    {
        var way = Along(InView(pointer.Delta));
        _speed = Vector2.Lerp(_speed, way, 0.5f);
        if (Excess != default)
            way *= Stretch;
        Move(way);
        if (IsRigid)
            Move(Excess);
    }

    protected internal override void DragEnded(Pointer pointer) => _held = false;

    protected internal override void LateUpdate()
    {
        if (!Content.IsAlive())
            return;
        if (!_held)
        {
            if (_goal is { } goal)
            {
                var way = goal - Content.Position;
                Move(way.Length() < 0.5f ? way : way * Glide);
                if (way.Length() < 0.5f)
                    _goal = null;
            }
            else if (_speed.Length() > Stop)
            {
                Move(_speed);
                _speed *= Friction;
            }
            if (Excess is var back && back != default)
            {
                Move(IsRigid || back.Length() < 0.5f ? back : back * Return);
                _speed *= 0.6f;
            }
        }
        if (Object.Get<Mask>() is { } mask)
        {
            Vector2 before = View.Box.Min - Held.Min,
                after = Held.Max - View.Box.Max;
            mask.FadesSideways = !IsVertical;
            mask.Fades = IsVertical ? (Fade(before.Y), Fade(after.Y)) : (Fade(before.X), Fade(after.X));
        }
        if (Content.Position == _seen)
            return;
        _seen = Content.Position;
        Moved?.Invoke();
    }

    /// <param name="more">Units that lie beyond an edge.</param>
    static float Fade(float more) => Math.Clamp(more, 0, FadeLength);

    /// <summary>The content in the view's own space.</summary>
    Box Held
    {
        get
        {
            var content = Content!;
            var at = new Vector2(content.Object.LocalPosition.X, content.Object.LocalPosition.Y);
            return new(content.Box.Min + at, content.Box.Max + at);
        }
    }

    /// <summary>How much more there is than the view shows.</summary>
    Vector2 Room => Content.IsAlive() ? Along(Content.Size - View.Size) : default;

    /// <summary>The way back from beyond the ends. Content that is smaller than the view stays at its upper left.</summary>
    Vector2 Excess
    {
        get
        {
            Box view = View.Box,
                held = Held;
            float x = held.Width <= view.Width || held.Min.X > view.Min.X ? view.Min.X - held.Min.X : MathF.Max(0, view.Max.X - held.Max.X);
            float y =
                held.Height <= view.Height || held.Max.Y < view.Max.Y ? view.Max.Y - held.Max.Y : MathF.Min(0, view.Min.Y - held.Min.Y);
            return Along(new(x, y));
        }
    }

    void Go(Vector2 way, bool now)
    {
        if (!Content.IsAlive())
            return;
        Halt();
        var start = Content.Position;
        Move(Along(way));
        Move(Excess);
        if (now)
            return;
        _goal = Content.Position;
        Content.Position = start;
    }

    void Move(Vector2 way)
    {
        if (way != default)
            Content!.Position += way;
    }

    Vector2 Along(Vector2 way) => new(IsHorizontal ? way.X : 0, IsVertical ? way.Y : 0);

    /// <summary>A way on the screen in the units of a list that may be drawn smaller or larger; none while it has no size.</summary>
    Vector2 InView(Vector2 way) => Object.Scale.X is > 0 and var scale ? way / scale : default;

    static Vector2 MiddleOf(Area area) => area.WorldBox.Middle;
}
