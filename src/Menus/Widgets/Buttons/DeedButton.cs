namespace Zephyrine;

/// <summary>The large button below a thing that is shown: it says what can be done with it now, or what that costs.</summary>
public sealed class DeedButton(Button button, SceneObject row, float size) : Component
{
    const float Side = 16,
        Gap = 12;

    readonly Picture _icon = Kit.Picture(row, "Icon_Coin", Frame.Sized(size * 1.15f), "Icon");
    readonly Label _text = Kit.Text(row, "", Frame.Sized(100, size * 1.3f), size, Kit.Light);
    Action? _pressed;
    object? _terms;

    public static DeedButton Create(SceneObject parent, Frame frame, float size = 60, string name = "Deed")
    {
        var button = Kit.Button(parent, "Button_Green", frame, name: name);
        var row = Kit.Row(button.Object, "Row", Frame.Fill(Side, 8, Side, 4), Gap);
        var deed = button.Object.Add(new DeedButton(button, row, size));
        button.Clicked = deed.Press;
        return deed;
    }

    /// <summary>Two of them in one place: each has half of it, or all of it while the other one is hidden.</summary>
    public static void Share(Frame place, float gap, DeedButton left, DeedButton right)
    {
        Vector2 aside = new((place.Growth.X + gap) / 4, 0),
            size = new((place.Growth.X - gap) / 2, place.Growth.Y);
        bool isShared = left.Object.Active && right.Object.Active;
        left.Object.Area!.Frame = isShared ? place with { Position = place.Position - aside, Growth = size } : place;
        right.Object.Area!.Frame = isShared ? place with { Position = place.Position + aside, Growth = size } : place;
    }

    (string, string?, object?) Told => (_text.Text, _icon.Object.Active ? _icon.Sprite?.Name : null, _terms);

    /// <param name="icon">Stands before the text.</param>
    /// <param name="terms">What else a press agrees to.</param>
    public void Offer(string plate, string text, Action? pressed, string? icon = null, object? terms = null)
    {
        ((Picture)button.Face!).Sprite = Kit.Sprite(plate);
        if (_text.Text.Length > 0 && _text.Text != text)
            button.Renew();
        (_pressed, _terms) = (pressed, terms);
        button.IsInteractable = pressed is not null;
        (_text.Text, _text.Tint) = (text, pressed is null ? UIUtilities.DisabledColor : Color.White);
        _icon.Object.Active = !string.IsNullOrEmpty(icon);
        if (_icon.Object.Active)
            _icon.Sprite = Kit.Sprite(icon);
        _text.Object.GetOrAdd<TextFit>().MostWidth =
            Object.Area!.Frame.Growth.X - 2 * Side - (_icon.Object.Active ? _icon.Object.Area!.Size.X + Gap : 0);
    }

    /// <summary>Tells how much there is of what can only be found.</summary>
    public void Count(int have, int need, string? icon, Action? pressed = null) => Offer("Button_Dark", $"{have}/{need}", pressed, icon);

    /// <param name="before">Stands before the number.</param>
    public void OfferPrice(CostType type, int price, Action pressed, string before = "", object? terms = null) =>
        Offer(
            "Button_Orange",
            price > 0 ? before + UGUIScreenHelper.GetDefaultFormattedStatString(price) : "免费获得",
            () => UICurrencyTweenWidget.PayAt(Object, pressed),
            price > 0 ? UIUtilities.FindSpriteForCost(type) : null,
            terms
        );

    /// <summary>A sale may have ended, and another configuration have come: then the player sees the new terms before he agrees to them.</summary>
    void Press()
    {
        var sheet = Object.Above<Canvas>()!.Object;
        var told = Told;
        EachSecond.TellNow(sheet);
        if (!Object.ActiveInHierarchy || !Equals(told, Told))
            return;
        _pressed?.Invoke();
        EachSecond.TellNow(sheet);
    }
}
