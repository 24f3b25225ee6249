/*
 * Sets up the store that the tests derived from it work on. For each test the constructor binds a
 * new world's clock to _now, reads the goods in Lines through Configure and hands the store's
 * progress callbacks to the profile. A test then earns currency, adds deals or moves _now, and
 * buys through Till. Prices in real money need TakeMoney first, which puts a Cashier behind Till.
 * Dispose ends the world, so it must come last.
 */
namespace Zephyrine.Tests;

/// <summary>A store with a few goods, and somebody who buys there.</summary>
public abstract class StoreKit : IDisposable
{
    /// <summary>A chest once a day, a pack that is cheaper for an hour, and goods of all kinds.</summary>
    protected const string Lines = """
        0;Potions;{"PEDK":true}
        0;CharData;{"CID":2}
        0;CharData;{"CID":4}
        0;AttachmentData;{"CID":2}
        0;PetData;{"CID":2}
        0;PetData;{"CID":3}
        1;Chest;{"ID":"daily","DN":"Chest","CT":"Chest","L":[{"W":1,"R":[{"T":"Coins","V":200}]}]}
        2;ProductData;{"PID":"daily","PT":"Chest","IE":true,"CT":"Free","IDR":true}
        3;ProductData;{"PID":"coins","PT":"Product","IE":true,"CT":"Special","P":"5","Q":{"Coin":1500}}
        4;ProductData;{"PID":"broken","PT":"Product","IE":true,"CT":"Coin","P":"-5","Q":{"Special":1}}
        5;ProductData;{"PID":"gems","PT":"Product","IE":true,"CT":"RealMoney","P":"¥6.00","Q":{"Special":50}}
        6;ProductData;{"PID":"power","PT":"ContentPack","IE":true,"CT":"Coin","P":"500","C":[{"CT":"Power","CV":3}]}
        7;ProductData;{"PID":"pack","PT":"ContentPack","IE":true,"CT":"Special","P":"10","DOP":true,"IDR":true,"C":[{"CT":"Coins","CV":300},{"CT":"Power","CV":3}]}
        8;ProductData;{"PID":"gift","PT":"ContentPack","IE":true,"CT":"RealMoney","P":"6","C":[{"CT":"Power","CV":3},{"CT":"Gems","CV":5}]}
        8;ProductData;{"PID":"future","PT":"Product","IE":true,"CT":"Coin","P":"1","MnAV":"99.0","Q":{"Special":1}}
        9;DealData;{"DID":1,"PID":"daily","DPT":"Free","DDT":"Sale","IE":true,"CT":"Free","DLM":2,"LIMITS":[{"USES":1,"TIMESPAN":86400,"LOCAL":false,"UNAVAILTXT":"{0}"}]}
        9;DealData;{"DID":2,"PID":"pack","DPT":"ContentPack","DDT":"Limited","IE":true,"CT":"Special","P":"4","DU":60,"SP":true,"DOP":true,"DC":[{"T":"R","Mn":3,"Mx":-1}]}
        """;

    /// <summary>
    /// Must stand before _player: initialisers run in textual order, and the profile is asked for
    /// once this world exists. The seed keeps random draws repeatable.
    /// </summary>
    protected readonly World _world = new() { Random = new(1) };
    /// <summary>
    /// Read once, so a test that opens another world asks GameProfile again instead of using this.
    /// </summary>
    protected readonly PlayerStats _player = GameProfile.GetActiveUserData();
    protected DateTime _now = new(2026, 3, 1, 10, 0, 0, DateTimeKind.Utc);

    protected static ZPKorvexStoreManager Store => ZPKorvexStoreManager.Instance;
    protected static ProductData FirstCharge => Store.StoreItemsDict[GiftSystem.FirstCharge].ProductData;
    protected static ZPKeldaStoreManager Till => ZPKeldaStoreManager.Instance;

    protected StoreKit()
    {
        _world.Clock.Calendar = () => _now;
        // The packs in Lines hold power 3, which has to exist to be given.
        PowerStore.Powers.Add(new() { PowerID = 3 });
        Configure();
        GameProfile.SharedInstance.Share(Store.TakeProgress, Store.GiveBackProgress);
        // The gift for a first payment comes on top, and has its own test.
        FirstCharge.IsEnabled = false;
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Reads Lines in two steps: ProcessPromo takes the text and Finish completes the readers. It
    /// works on the current world, so a test with a world of its own calls it again.
    /// </summary>
    protected static void Configure()
    {
        Assert.True(new PromoFile().ProcessPromo(Lines));
        PromoReaders.Finish();
    }

    /// <summary>
    /// Gems pay the prices whose cost type is Special.
    /// </summary>
    protected void Earn(int coins, int gems = 0)
    {
        _player.AwardCurrency(RewardType.Coins, coins, "Test");
        _player.AwardCurrency(RewardType.Gems, gems, "Test");
    }

    protected static void Buy(string id) => Till.PurchaseProduct(Store.StoreItemsDict[id], "Test");

    protected static void Offer(DealData deal) => Store.StoreItemsDict[deal.ProductId].AddDealData(deal);

    /// <summary>
    /// Costs 2 where Lines asks 5 for the same product, so the price tells whether the deal is in
    /// force.
    /// </summary>
    protected static DealData CheaperCoins() =>
        new()
        {
            DealId = 9,
            ProductId = "coins",
            ProductType = DealProductType.Product,
            DealCostType = CostType.Special,
            IsEnabled = true,
            Price = "2",
        };

    protected static string Offers() => string.Join(" ", Store.GetDealStoreItems().Select(item => $"{item.ProductId}:{item.Price}"));

    protected static Label FindCoins<T>(string part)
        where T : StorePage, new()
    {
        var page = Canvas.Create("view").Object.Add(new T());
        page.Build(0);
        page.Refresh();
        return page.Object.Find("coins")!.Find(part)!.Get<Label>()!;
    }

    /// <summary>A payment service that answers as it is told.</summary>
    protected sealed class Cashier : IStorePayment
    {
        /// <summary>
        /// Left unset it is the enum's zero value, and the tests that set nothing count on that
        /// being Paid.
        /// </summary>
        public PaymentResult Answer;
        public Action? Paying;
        public List<string> Purchases = [];
        public bool IsAvailable => true;

        public IReadOnlyList<string> GetPurchases() => Purchases;

        /// <summary>
        /// Answers before it returns. Paying runs first, so what it does falls into the open
        /// payment; a paid product is listed before the callback hears of it.
        /// </summary>
        public void Purchase(StoreItemInfo item, Action<PaymentResult, string> finished)
        {
            Paying?.Invoke();
            if (Answer == PaymentResult.Paid)
                Purchases.Add(item.ProductId);
            finished(Answer, "");
        }
    }

    protected static Cashier TakeMoney()
    {
        Cashier cashier = new();
        Till.Payment = cashier;
        FeatureManager.SetFeatureEnabledState("ZPIapStore", true);
        return cashier;
    }
}
