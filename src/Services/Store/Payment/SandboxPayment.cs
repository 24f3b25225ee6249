using System.Globalization;

namespace Zephyrine;

/// <summary>
/// A payment service for testing. It takes no money, says so, and lets the tester choose how the payment ends. The setting <see
/// cref="PlatformGameSettings.Payment"/> turns it on.
/// </summary>
public sealed class SandboxPayment : IStorePayment
{
    public const string Name = "sandbox";
    const string PurchasesKey = "SandboxPurchases";
    const char Separator = ',';

    static Settings Settings => World.Current.Settings;

    public bool IsAvailable => true;

    /// <summary>A product without a readable price costs its estimated one.</summary>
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
