/*
 * Shows one currency's balance beside its icon. While enabled it listens to the profile's
 * CurrencyChanged and writes each balance of its own type; Disabled ends the subscription.
 */
namespace Zephyrine;

/// <summary>Shows how many coins or gems the player has.</summary>
public sealed class UICurrencyWidget : Component
{
    MoneyType _type;
    Label _count = null!;

    public static UICurrencyWidget Create(SceneObject parent, MoneyType type, Frame frame)
    {
        var well = Kit.Picture(parent, "Plate_Well", frame, type.ToString()).Object;
        float side = frame.Growth.Y - 2;
        Kit.Picture(well, type == MoneyType.Gems ? "Icon_Gem" : "Icon_Coin", Frame.At(Frame.Left, -2, 0, side, side), "Icon");
        // Both fields are filled before the component is added, as Enabled already reads _type.
        var purse = new UICurrencyWidget { _type = type, _count = Kit.Text(well, "", Frame.Fill(side - 2, 4, 12, 4), 30, Kit.Light, Frame.Right, "Count") };
        return well.Add(purse);
    }

    protected override void Enabled()
    {
        GameProfile.SharedInstance.CurrencyChanged += OnCurrencyChanged;
        // Asks for a notice of the present balance. Subscribing comes first, or the label would
        // miss it and stay empty.
        GameProfile.GetActiveUserData().NotifyCurrencyAmountChanged(_type, UICurrencyChangeReason.Refresh);
    }

    protected override void Disabled() => GameProfile.SharedInstance.CurrencyChanged -= OnCurrencyChanged;

    void OnCurrencyChanged(CurrencyChange change)
    {
        if (change.Type == _type) _count.Write(change.Balance, "#,##0");
    }
}
