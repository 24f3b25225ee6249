namespace Zephyrine;

/// <summary>Buys the power that is on offer during a run, and shows how much of it is left.</summary>
public sealed class UIConsumablesButton(Button button) : Component
{
    /// <summary>Units between two of its places at the right edge. The lowest one is above the potions.</summary>
    const float Step = 164;

    /// <summary>How much of it is to be seen while the player cannot pay.</summary>
    const float Faint = 0.45f;

    readonly Group _group = button.Object.Add<Group>();
    readonly SceneObject _look = Kit.Node(button.Object, "Look", Frame.Fill());
    readonly Picture _ring = Kit.Picture(button.Object, "GoldFrame", Frame.Sized(126), "Ring");
    readonly Label _text = Kit.Text(button.Object, "", Frame.At(Frame.BottomRight, -6, 0, 72, 38), 28, Kit.Light, name: "Cost");

    public static void Create(SceneObject sheet)
    {
        var node = Kit.Node(sheet, "Consumable", Frame.At(Frame.Right, -14, 0, 112, 112));
        var button = Kit.Button(node, "Button_Blue", Frame.Fill(), Buy, "Buy");
        node.Add(new UIConsumablesButton(button))._ring.FillWay = FillWay.Clockwise;
        KeyCap.Put(button, Key.Digit3);
    }

    static void Buy() => ConsumablesManager.ActivateConsumable();

    protected override void Update()
    {
        var offer = ConsumablesManager.Offer;
        button.Object.Active =
            offer.IsOffered
            && ZPWorldInfo.RunnerGame is { InProgress: true, IsIntroActive: false, IsPaused: false, Tutorials.IsActive: false };
        if (!button.Object.Active)
            return;
        float left = ConsumablesManager.GetConsumableDurationLeft();
        button.IsInteractable = ConsumablesManager.CanUseConsumable();
        _group.Alpha = button.IsInteractable || left > 0 ? 1 : Faint;
        _ring.Object.Active = left > 0;
        _ring.Fill = ConsumablesManager.GetConsumablePercent();
        Object.Area!.Position = new(-14, Step * (VerticalPosition.Middle - offer.VerticalPositioning));
        _look.Show((ConsumablesManager.GetConsumableSpriteName(), left > 0 ? "" : ConsumablesManager.GetCostSpriteName()), Draw);
        if (left > 0)
            _text.Write(left, ConsumablesManager.GetConsumablePostFix() == "m" ? "0.0'm'" : "0.0's'");
        else
            _text.Write(offer.Cost);
    }

    static void Draw(SceneObject look, (string Icon, string Currency) told)
    {
        Kit.Picture(look, told.Icon, Frame.At(Frame.Middle, 0, 12, 74, 74), "Icon");
        if (told.Currency != "")
            Kit.Picture(look, told.Currency, Frame.At(Frame.BottomLeft, 8, 4, 30, 30), "Currency");
    }
}
