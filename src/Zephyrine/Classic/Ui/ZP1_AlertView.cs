namespace Zephyrine;

/// <summary>Asks before something is lost.</summary>
public sealed class ZP1_AlertView : ZP1_BasePanel
{
    Label _title = null!, _text = null!, _left = null!, _right = null!;
    Action? _confirmed, _declined;

    protected override void Build(SceneObject content)
    {
        content.Add(new Shade { Tint = Color.Black.Fade(0.5f) });
        var card = Kit.Picture(content, "Plate_Parchment", Frame.At(Frame.Middle, 0, 0, 580, 420), "Card").Object;
        _title = Kit.Text(card, "", Frame.At(Frame.Top, 0, -34, 500, 80), 60, Kit.Gold);
        _text = Kit.Text(card, "", Frame.At(Frame.Top, 0, -136, 500, 100), 36, Kit.Quiet);
        _left = Kit.Button(card, "Button_Wood", Frame.At(Frame.Bottom, -130, 40, 240, 100), "-", size: 44, clicked: Decline, name: "Cancel").Object.Below<Label>()!;
        _right = Kit.Button(card, "Button_Orange", Frame.At(Frame.Bottom, 130, 40, 240, 100), "-", size: 44, clicked: Confirm, name: "Confirm").Object.Below<Label>()!;
    }

    public void ShowAlert(string title, string description, string leftButton, string rightButton, Action confirmed, Action? declined = null)
    {
        (_title.Text, _text.Text, _left.Text, _right.Text, _confirmed, _declined) = (title, description, leftButton, rightButton, confirmed, declined);
        ShowAll();
    }

    void Confirm()
    {
        HideAll();
        _confirmed?.Invoke();
    }

    void Decline()
    {
        HideAll();
        _declined?.Invoke();
    }

    protected override void Update()
    {
        if (Input.IsBackPressed) Decline();
    }
}
