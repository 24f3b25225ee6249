/*
 * Keeps one canvas in step with World.Current.Notice. Step compares the notice and the window size
 * with those last drawn, then either just waits for Enter or destroys the board and builds it
 * anew. Building takes places in window pixels from Notice.Layout, and Add hangs a node for each
 * under _board, which therefore has to be created first.
 */
namespace Engine;

/// <summary>Shows the game's notice over everything else: a sheet of parchment, made of nothing but colours and letters if need be.</summary>
sealed class NoticeBoard
{
    static readonly Color _edge = Color.Hex("6A4426"),
        _paper = Color.Hex("F2DFB4"),
        _ink = Color.Hex("4A2E18"),
        _green = Color.Hex("58B82E"),
        _greenEdge = Color.Hex("2C6A14");
    const float Border = 6,
        SecondsToRead = 0.8f;

    SceneObject? _board;
    Notice? _shown;
    Vector2 _window;
    double _readable;

    public void Step()
    {
        var notice = World.Current.Notice;
        var window = Screen.Current.Window;
        if (ReferenceEquals(notice, _shown) && (notice is null || _window == window && _board.IsAlive()))
        {
            // A key that comes before the notice can have been read was meant for something else.
            if (notice is { Button: not null } && Time.RealNow > _readable && Input.IsEnterPressed)
                World.Current.DismissNotice();
            return;
        }
        // A resize builds the same notice again without restarting its 0.8 seconds of reading
        // time.
        if (!ReferenceEquals(notice, _shown))
            _readable = Time.RealNow + SecondsToRead;
        _board.Live()?.Destroy();
        _board = null;
        _shown = notice;
        _window = window;
        if (notice is null)
            return;

        _board = Canvas.Create("notice", int.MaxValue).Object;
        _board.IsKept = true;
        var (text, button, size) = Notice.Layout(new(0, 0, window.X, window.Y));
        Add(new(0, 0, window.X, window.Y)).Add(new Shade { Tint = notice.Background });
        AddPlate(text, notice.Paper, _edge, _paper);
        // The text is inset by its letter size on each side; dividing by Scale turns window pixels
        // into interface units.
        Add(Grow(text, -size))
            .Add(
                new Label
                {
                    Text = notice.Text,
                    Size = size / Screen.Current.Scale,
                    Wraps = true,
                    Tint = _ink,
                }
            );
        if (notice.Button is null)
            return;
        // AddPlate grows the edge by Border again, so a button 200 wide gets a face of 188 within
        // an edge of 200.
        var press = AddPlate(Grow(button, -Border), notice.Face, _greenEdge, _green);
        press.Add(new Label { Text = notice.Button, Size = size / Screen.Current.Scale });
        press.Add(new Button { Clicked = World.Current.DismissNotice });
    }

    SceneObject AddPlate(Notice.Area place, Sprite? sprite, Color edge, Color face)
    {
        // A sprite gets no edge and fills just the place itself.
        if (sprite is null)
            Add(Grow(place, Border)).Add(new Shade { Tint = edge });
        var plate = Add(place);
        plate.Add<Widget>(sprite is null ? new Shade { Tint = face } : new Picture { Sprite = sprite });
        return plate;
    }

    static Notice.Area Grow(Notice.Area place, float by) => new(place.X - by, place.Y - by, place.Width + 2 * by, place.Height + 2 * by);

    /// <summary>A node at a place in the window, which counts from the upper left.</summary>
    SceneObject Add(Notice.Area place)
    {
        var screen = Screen.Current;
        // ToUnits is given Y from below, so it is turned over: in a window 1000 high, a place at
        // 100 with height 200 has its middle at 800.
        var middle = screen.ToUnits(new(place.X + place.Width / 2, screen.Window.Y - place.Y - place.Height / 2));
        var node = SceneObject.Create("part", _board);
        node.Add(new Area { Frame = Frame.At(Frame.Middle, middle.X, middle.Y, place.Width / screen.Scale, place.Height / screen.Scale) });
        return node;
    }
}
