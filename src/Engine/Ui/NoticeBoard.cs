namespace Engine;

/// <summary>Shows the game's notice over everything else, with nothing but colours and letters.</summary>
sealed class NoticeBoard
{
    SceneObject? _board;
    Notice? _shown;
    Vector2 _window;

    public void Step()
    {
        var notice = World.Current.Notice;
        var window = Screen.Current.Window;
        if (ReferenceEquals(notice, _shown) && (notice is null || _window == window && _board.IsAlive())) return;
        _board.Live()?.Destroy();
        (_board, _shown, _window) = (null, notice, window);
        if (notice is null) return;

        _board = Canvas.Create("notice", int.MaxValue).Object;
        _board.IsKept = true;
        var (text, button, size) = Notice.Layout(new(0, 0, window.X, window.Y));
        Add(new(0, 0, window.X, window.Y)).Add(new Shade { Tint = notice.Background });
        Add(text).Add(new Label { Text = notice.Text, Size = size / Screen.Current.Scale, Wraps = true });
        if (notice.Button is null) return;
        var press = Add(button);
        press.Add(new Shade { Tint = new(1, 1, 1, 0.25f) });
        press.Add(new Label { Text = notice.Button, Size = size / Screen.Current.Scale });
        press.Add(new Button { Clicked = World.Current.DismissNotice });
    }

    /// <summary>A node at a place in the window, which counts from the upper left.</summary>
    SceneObject Add(Notice.Area place)
    {
        var screen = Screen.Current;
        var middle = screen.ToUnits(new(place.X + place.Width / 2, screen.Window.Y - place.Y - place.Height / 2));
        var node = SceneObject.Create("part", _board);
        node.Add(new Area { Frame = Frame.At(Frame.Middle, middle.X, middle.Y, place.Width / screen.Scale, place.Height / screen.Scale) });
        return node;
    }
}
