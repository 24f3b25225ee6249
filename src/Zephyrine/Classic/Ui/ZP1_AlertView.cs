/*
 * Shows one message at a time with one or two buttons and runs the action that belongs to the
 * answer. ShowAlert fills the card and stores both actions, replacing those of an earlier call;
 * Confirm and Decline close the panel and run theirs. The back key counts as Decline.
 */
namespace Zephyrine;

/// <summary>Asks before something is lost.</summary>
public sealed class ZP1_AlertView : ZP1_BasePanel
{
    const float Aside = 130;

    Label _title = null!, _text = null!, _left = null!, _right = null!;
    SceneObject _decline = null!, _confirm = null!;
    /// <summary>
    /// With no left button both hold the same action, so the back key does what the only button
    /// does. Null means closing is enough.
    /// </summary>
    Action? _confirmed, _declined;

    protected override void Build(SceneObject content)
    {
        content.Add(new Shade { Tint = Color.Black.Fade(0.5f) });
        var card = Kit.Picture(content, "Plate_Parchment", Frame.At(Frame.Middle, 0, 0, 580, 420), "Card").Object;
        _title = Kit.Text(card, "", Frame.At(Frame.Top, 0, -34, 500, 80), 60, Kit.Gold);
        _text = Kit.Text(card, "", Frame.At(Frame.Top, 0, -136, 500, 100), 36, Kit.Quiet);
        _text.Wraps = true;
        _decline = Kit.Button(card, "Button_Wood", Frame.At(Frame.Bottom, -Aside, 40, 240, 100), "-", size: 44, clicked: Decline, name: "Cancel").Object;
        _confirm = Kit.Button(card, "Button_Orange", Frame.At(Frame.Bottom, Aside, 40, 240, 100), "-", size: 44, clicked: Confirm, name: "Confirm").Object;
        (_left, _right) = (_decline.Below<Label>()!, _confirm.Below<Label>()!);
    }

    /// <param name="leftButton">Null when there is nothing to decide.</param>
    public void ShowAlert(string title, string description, string? leftButton, string rightButton, Action? confirmed = null, Action? declined = null)
    {
        (_title.Text, _text.Text, _left.Text, _right.Text, _confirmed, _declined) = (title, description, leftButton ?? "", rightButton, confirmed, leftButton is null ? confirmed : declined);
        _decline.Active = leftButton is not null;
        // A lone button moves to the middle; with two, they stand 130 to either side.
        _confirm.Area!.Frame = Frame.At(Frame.Bottom, leftButton is null ? 0 : Aside, 40, 240, 100);
        ShowAll();
    }

    void Confirm()
    {
        // Hidden first, because the action may show the next alert, which hiding afterwards would
        // close.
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
