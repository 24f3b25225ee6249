using System.Globalization;

namespace Zephyrine;

/// <summary>
/// Takes no money, says so, and lets whoever tries the store choose how the payment ends. It serves where the setting
/// <see cref="PlatformGameSettings.Payment"/> asks for it.
/// </summary>
public sealed class SandboxPayment : IStorePayment
{
    public const string Name = "sandbox";
    const string PurchasesKey = "SandboxPurchases";
    const char Separator = ',';

    static Settings Settings => World.Current.Settings;

    public bool IsAvailable => true;

    /// <summary>Products of the game itself come without a price.</summary>
    public string? GetPrice(StoreItemInfo item) =>
        (StoreItemInfo.ReadAmount(item.ListPrice) ?? item.EstimatedRetailPrice) is > 0 and var price
            ? string.Create(CultureInfo.InvariantCulture, $"¥{price}")
            : null;

    public void Purchase(StoreItemInfo item, Action<PaymentResult, string> finished) =>
        WorldInfo.UISystemController?.ShowDialog(
            new()
            {
                TitleText = "模拟付款",
                Messages = [$"{item.Title}  {item.Price}", "这里只是演练，不会扣款。\n请选择付款的结果："],
                LeftButtonText = "取消",
                LeftCallbackFunc = () => finished(PaymentResult.Cancelled, ""),
                CenterButtonText = "失败",
                CenterButtonImage = Kit.Sprite("Button_Red"),
                CenterCallbackFunc = () => finished(PaymentResult.Failed, "refused in the sandbox"),
                RightButtonText = "付款",
                RightCallbackFunc = () =>
                {
                    Settings.Set(PurchasesKey, string.Join(Separator, GetPurchases().Append(item.ProductId).Distinct()));
                    Settings.Save();
                    finished(PaymentResult.Paid, "");
                },
            }
        );

    public IReadOnlyList<string> GetPurchases() => Settings.Text(PurchasesKey).Split(Separator, StringSplitOptions.RemoveEmptyEntries);
}
