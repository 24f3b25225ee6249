namespace Zephyrine;

/// <summary>One thing of the store in a row of its own: what it is, how much of it the player has, and what he can do with it now.</summary>
public sealed class WareCard : Component
{
    public const float Width = 656,
        Height = 152;
    const float Left = 138,
        DeedWidth = 176,
        DeedHeight = 90,
        Room = Width - Left - DeedWidth - 34;
    const float GainWidth = 66,
        GainUp = 17;
    const float TextSize = 29,
        PipSize = 22,
        PipGap = 5,
        CountSize = 46;

    /// <summary>Radians.</summary>
    const float RibbonTilt = 0.14f;

    /// <summary>Below the upper edge; without levels the words stand in the middle.</summary>
    const float TitleTop = 14,
        TitleTopAlone = 26,
        LineHeight = 48;
    static readonly Color _reached = Color.Hex("FFC23C"),
        _ahead = Color.Hex("241610C0");

    Button _button = null!;
    Picture _icon = null!;
    Label _title = null!,
        _text = null!,
        _count = null!,
        _was = null!,
        _now = null!,
        _next = null!,
        _ribbon = null!;
    SceneObject _levels = null!,
        _arrow = null!;
    RemotePicture? _remote;
    string _image = "";

    /// <summary>Says what the press of the moment does.</summary>
    public DeedButton Deed { get; private set; } = null!;

    public static WareCard Create(SceneObject parent, string name)
    {
        var button = Kit.Button(parent, "Card_Wood", Frame.At(Frame.Top, 0, 0, Width, Height), name: name);
        var node = button.Object;
        button.IsEnabled = false;
        var well = Kit.Picture(node, "Plate_Sky", Frame.At(Frame.Left, 18, 2, 106, 112), "Well").Object;
        var icon = Kit.Picture(well, "Question", Frame.Fill(8, 8, 8, 8), "Icon");
        icon.CatchesTouches = false;
        var levels = Kit.Node(node, "Levels", Frame.At(Frame.BottomLeft, Left, 22, Room, PipSize));
        levels.Add(
            new Layout
            {
                Columns = 0,
                Gap = new(PipGap, 0),
                Align = Frame.Left,
            }
        );
        var gain = Kit.Node(node, "Gain", Frame.At(Frame.BottomLeft, Left, GainUp, 2 * GainWidth + 32, 34));
        gain.Add(
            new Layout
            {
                Columns = 0,
                Gap = new(4, 0),
                Align = Frame.Left,
            }
        );
        var count = Kit.Badge(well);
        count.Object.Parent!.Area!.Frame = Frame.At(Frame.BottomRight, 8, -8, CountSize, CountSize);
        var ribbon = Kit.Picture(node, "Button_Red", Frame.At(Frame.TopLeft, -4, 10, 92, 56), "Ribbon");
        (ribbon.CatchesTouches, ribbon.Object.LocalRotation) = (false, Quaternion.CreateFromAxisAngle(Vector3.UnitZ, RibbonTilt));
        return node.Add(
            new WareCard
            {
                _ribbon = Kit.Text(ribbon.Object, "", Frame.Fill(6, 4, 6, 2), 28, Kit.Light),
                _button = button,
                _icon = icon,
                _levels = levels,
                _title = Kit.Text(node, "", Frame.At(Frame.TopLeft, Left, 0, Room, 46), 38, Kit.Gold, Frame.Left, "Title"),
                _text = Kit.Text(node, "", Frame.At(Frame.TopLeft, Left, 0, Room, 34), TextSize, Kit.Pale, Frame.TopLeft, "Text"),
                _count = count,
                _now = Kit.Text(gain, "", Frame.At(Frame.Middle, 0, 0, GainWidth, 34), 25, Kit.Pale, name: "Now"),
                _arrow = Kit.Picture(gain, "Next", Frame.At(Frame.Middle, 0, 0, 24, 24), "Arrow").Object,
                _next = Kit.Text(gain, "", Frame.At(Frame.Middle, 0, 0, GainWidth, 34), 28, Kit.Light, name: "Next"),
                _was = Kit.Text(node, "", Frame.At(Frame.TopRight, -18, -6, DeedWidth, 34), 26, Kit.Pale, name: "Was"),
                Deed = DeedButton.Create(node, Frame.At(Frame.Right, -18, 2, DeedWidth, DeedHeight), 36),
            }
        );
    }

    /// <summary>What a press of the card itself does, beside its deed.</summary>
    public Action? Pressed
    {
        set
        {
            _button.Clicked = value;
            _button.IsEnabled = value is not null;
        }
    }

    public string Text
    {
        set => _text.Text = value;
    }

    /// <summary>Praises the price.</summary>
    public string Ribbon
    {
        set
        {
            _ribbon.Text = value;
            _ribbon.Object.Parent!.Active = value != "";
            _ribbon.Object.Parent.Area!.Size = new(92, value.Contains('\n') ? 80 : 56);
        }
    }

    /// <summary>Stands struck out above the price of today.</summary>
    public string WasPrice
    {
        set
        {
            (_was.Text, _was.IsStruck) = (value, true);
            Deed.Object.Area!.Position = new(-18, value == "" ? 2 : -12);
        }
    }

    /// <summary>Lets a thing itself take the place of the icon.</summary>
    public void Picture(RewardData thing)
    {
        if (!_icon.Object.Active)
            return;
        _icon.Object.Active = false;
        RewardLook.Show(_icon.Object.Parent!, thing, Frame.At(Frame.Middle, 0, 0, 92, 98));
    }

    /// <summary>Lets a remote image take the place of the icon, which comes back where there is none.</summary>
    public void Show(string image)
    {
        bool isThing = _image == "" && !_icon.Object.Active;
        if (isThing || image == _image)
            return;
        _image = image;
        _icon.Object.Active = image == "";
        _remote ??= RemotePicture.Create(_icon.Object.Parent!, Frame.Fill(6, 6, 6, 6));
        // The icon stands in for one that does not come.
        _remote.Failed = () => _icon.Object.Active = true;
        _remote.Show(image);
    }

    /// <param name="count">On a badge, for what can be had more than once.</param>
    /// <param name="level">Reached ones of all levels, for what grows.</param>
    /// <param name="now">What the reached level brings.</param>
    /// <param name="next">What the next one will bring.</param>
    public void Tell(
        string icon,
        string title,
        string text,
        int count = 0,
        int level = 0,
        int levels = 0,
        string now = "",
        string next = "",
        bool isChosen = false
    )
    {
        foreach (var (label, gain) in ((Label, string)[])[(_now, now), (_next, next)])
        {
            label.Text = gain;
            label.Object.Active = gain != "";
            label.Object.Area!.Size = new(MathF.Min(label.NaturalWidth + 4, now == "" || next == "" ? 2 * GainWidth : GainWidth), 34);
        }
        _arrow.Active = next != "";
        _arrow.Parent!.Area!.Position = new(Left + levels * (PipSize + PipGap) + 2, GainUp);
        Ribbon = "";
        ((Picture)_button.Face!).Sprite = Kit.Sprite(isChosen ? "Card_Gold" : "Card_Wood");
        if (Kit.Sprite(icon) is { } sprite)
            _icon.Sprite = sprite;
        (_title.Text, _text.Text) = (title, text);
        // The levels take the place of a second line.
        _text.Wraps = levels == 0;
        _text.Look = isChosen ? Kit.Quiet : Kit.Pale;
        float top = levels == 0 ? TitleTopAlone : TitleTop;
        _title.Object.Area!.Position = new(Left, -top);
        _text.Object.Area!.Frame = Frame.At(Frame.TopLeft, Left, -top - LineHeight, Room, levels == 0 ? 68 : 34);
        Kit.SetBadge(_count, count);
        _levels.Active = levels > 0;
        while (_levels.Children.Count < levels)
            Kit.Picture(_levels, "Disc", Frame.At(Frame.Middle, 0, 0, PipSize, PipSize)).CatchesTouches = false;
        for (int i = 0; i < _levels.Children.Count; i++)
        {
            _levels.Children[i].Active = i < levels;
            _levels.Children[i].Get<Picture>()!.Tint = i < level ? _reached : _ahead;
        }
    }
}
