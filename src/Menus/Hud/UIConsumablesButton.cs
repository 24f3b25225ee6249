namespace Zephyrine;

/// <summary>Buys the power that is on offer during a run, and shows how much of it is left.</summary>
public sealed class UIConsumablesButton : Component
{
    /// <summary>Units between two of its places at the right edge. The lowest one is above the potions.</summary>
    const float Step = 164;

    /// <summary>How much of it is to be seen while the player cannot pay.</summary>
    const float Faint = 0.45f;

    Button _button = null!;
    Picture _icon = null!,
        _coin = null!,
        _ring = null!;
    Label _text = null!;
    Group _look = null!;
    int _shown;
    ConsumableOverrideConfigData? _offer;

    public static UIConsumablesButton Create(SceneObject sheet)
    {
        var node = Kit.Node(sheet, "Consumable", Frame.At(Frame.Right, -14, 0, 112, 112));
        var self = node.Add<UIConsumablesButton>();
        var place = Frame.Fill();
        self._button = Kit.Button(node, "Button_Blue", place, static () => ConsumablesManager.ActivateConsumable(), "Buy");
        var face = self._button.Object;
        self._icon = Kit.Picture(face, "Magnet", Frame.At(Frame.Middle, 0, 12, 74, 74), "Icon");
        self._ring = Kit.Picture(face, "GoldFrame", Frame.Sized(126), "Ring");
        self._ring.FillWay = FillWay.Clockwise;
        self._coin = Kit.Picture(face, "Icon_Coin", Frame.At(Frame.BottomLeft, 8, 4, 30, 30), "Currency");
        self._text = Kit.Text(face, "", Frame.At(Frame.BottomRight, -6, 0, 72, 38), 28, Kit.Light, name: "Cost");
        self._look = node.Add(new Group());
        KeyCap.Put(self._button, Key.Digit3);
        return self;
    }

    protected override void Update()
    {
        var offer = ConsumablesManager.Offer;
        bool shows =
            offer.IsOffered
            && ZPWorldInfo.RunnerGame is { InProgress: true, IsIntroActive: false, IsPaused: false, Tutorials.IsActive: false };
        float left = shows ? ConsumablesManager.GetConsumableDurationLeft() : 0;
        bool canBuy = shows && ConsumablesManager.CanUseConsumable();
        _button.Object.Active = shows;
        if (!shows)
            return;
        _button.IsInteractable = canBuy;
        _look.Alpha = canBuy || left > 0 ? 1 : Faint;
        _ring.Object.Active = left > 0;
        _ring.Fill = ConsumablesManager.GetConsumablePercent();
        _coin.Object.Active = left <= 0;
        int number = left > 0 ? (int)(left * 10) : -1;
        if (number == _shown && offer == _offer)
            return;
        if (offer != _offer)
        {
            _offer = offer;
            Object.Area!.Position = new(-14, Step * (VerticalPosition.Middle - offer.VerticalPositioning));
            (_icon.Sprite, _coin.Sprite) = (
                Kit.Sprite(ConsumablesManager.GetConsumableSpriteName()),
                Kit.Sprite(ConsumablesManager.GetCostSpriteName())
            );
        }
        _shown = number;
        if (left > 0)
            _text.Write(left, ConsumablesManager.GetConsumablePostFix() == "m" ? "0.0'm'" : "0.0's'");
        else
            _text.Write(offer.Cost);
    }
}
