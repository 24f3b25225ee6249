/*
 * Checks region prices, offers, purchases, access, the choice of the starting region and the save
 * format against a RegionManager with a fake customer in place of the player. The constructor
 * stops the clock at one UTC instant and hands the purse to the manager; xUnit builds a new
 * instance of the class for each case, so regions do not leak between cases. A test first calls
 * Add for its regions and then Offer or Sell, because Sell writes to the deal data that Add
 * initialises. Payments end up as text in Purse.Paid, where a test reads what was charged.
 */
namespace Zephyrine.Tests;

public sealed class RegionManagerTests : IDisposable
{
    static readonly DateTime _now = new(2021, 5, 10, 12, 0, 0, DateTimeKind.Utc);

    readonly World _world = new();
    readonly Purse _purse = new();
    readonly RegionManager _regions;

    public RegionManagerTests()
    {
        _world.Clock.Calendar = () => _now;
        _regions = new() { Player = _purse };
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Writes payments down instead of subtracting them, so a balance changes only when a test sets
    /// it: after paying 5000 coins the purse still holds 10000.
    /// </summary>
    sealed class Purse : IRegionCustomer
    {
        public List<string> Paid = [];
        public int LastPlayedRegion { get; set; }
        public int CoinCount { get; set; } = 10000;
        public int SpecialCurrencyCount { get; set; } = 500;
        public int Tokens = 3;

        public int Rank = 2;

        /// <summary>
        /// Only Coin is measured against the coins; any other cost type is measured against the
        /// special currency.
        /// </summary>
        public bool CanPay(CostType money, int price) => (money == CostType.Coin ? CoinCount : SpecialCurrencyCount) >= price;

        public int GetCurrentRank() => Rank;

        public int GetTokensForRegion(int regionID) => Tokens;

        public bool MapLtOActivated { get; set; }
        public int MapLtORegion { get; set; } = RegionManager.InvalidID;

        public void RemoveCurrency(CostType type, int amount, string reason, string detail) =>
            Paid.Add($"{amount} {type} {reason} {detail}");

        public void RemoveRegionTokens(int regionID, int amount, string reason) => Paid.Add($"{amount} tokens {reason}");

        public void RequestSave() => Paid.Add("save");
    }

    /// <summary>
    /// Registers a region in three steps: bundle, display data, deal data. The optional set runs
    /// before the manager receives the display data, so it can replace the usual price of 5000
    /// coins.
    /// </summary>
    void Add(int id, string name = "Deep Mine", Action<RegionDisplayConfigData>? set = null)
    {
        _regions.ProcessRegionBundleInfo(
            new()
            {
                BundleInfo = new() { RegionID = id, PrefabName = name },
            }
        );
        var display = new RegionDisplayConfigData
        {
            RegionID = id,
            DisplayName = name,
            PurchaseCostType = CostType.Coin,
            Price = 5000,
        };
        set?.Invoke(display);
        _regions.ProcessRegionDisplayInfo(display);
        _regions.InitializeRegionDealData();
    }

    void Offer(int region, float percent) =>
        _regions.ProcessRegionLTO(
            new()
            {
                isLTOEnabled = true,
                MapOffersList =
                [
                    new()
                    {
                        // The required level equals the purse's starting rank of 2, and the gem
                        // limit of 1000 lies above its 500, so the player's own figures do not
                        // keep the offer away.
                        RegionId = region,
                        discountPercent = percent,
                        RequiredLevel = 2,
                        MaxRequiredGems = 1000,
                    },
                ],
            }
        );

    /// <summary>
    /// With the default hours the sale began one hour ago and ends in one hour. Add must have run
    /// for this id, otherwise there is no deal to write to.
    /// </summary>
    void Sell(int id, int price, CostType type, int fromHour = -1, int toHour = 1)
    {
        var deal = _regions.GetRegionDealDataByID(id)!;
        (deal.SaleStartDate, deal.SaleEndDate, deal.SalePrice, deal.SaleCostType) = (Local(fromHour), Local(toHour), price, type);
    }

    /// <summary>
    /// The stopped clock is in UTC while sales, offers and free periods are dated in local time.
    /// Converting here lets the tests give the same result in any time zone.
    /// </summary>
    static DateTime Local(double hours) => _now.ToLocalTime().AddHours(hours);

    [Fact]
    public void The_price_of_a_region_is_the_sum_that_is_charged_in_every_sale_and_offer()
    {
        Add(7);
        Add(8);
        Add(9);
        Add(100, "Frozen Peak", d => (d.PurchaseCostType, d.Price) = (CostType.Special, 300));
        Offer(100, 50);
        Sell(100, 1, CostType.Special);
        Sell(8, 200, CostType.Special);
        Sell(9, 0, CostType.Special);

        // Region 7 has its plain price and 8 its sale price. The sale of 9 at 0 is ignored, so
        // 5000 stays. Region 100 costs 300 less 50 percent, and this 150 wins over the sale price
        // of 1.
        Assert.Equal([5000, 200, 5000, 150], new[] { 7, 8, 9, 100 }.Select(_regions.GetRegionPrice));
        // Buying region 7, which has no offer, must leave the flag alone; only buying region 100,
        // which the offer names, clears it.
        _purse.MapLtOActivated = true;
        Assert.True(_regions.Purchase(7));
        Assert.True(_purse.MapLtOActivated);
        Assert.True(_regions.Purchase(100));
        Assert.False(_purse.MapLtOActivated);
        _purse.SpecialCurrencyCount = 199;
        Assert.False(_regions.CanAffordRegion(8));
        Assert.False(_regions.Purchase(8));
        _purse.SpecialCurrencyCount = 200;
        Assert.True(_regions.Purchase(8));
        // The second purchase of an owned region also reports success, but the list below holds a
        // single payment of 200 for it.
        Assert.True(_regions.Purchase(8));
        Assert.Equal(
            ["5000 Coin PurchasedRegion DeepMine", "150 Special PurchasedRegion FrozenPeak", "200 Special PurchasedRegion DeepMine"],
            _purse.Paid.Where(p => p != "save")
        );
        // The ids come back as 7, 8, 100 although they were bought in the order 7, 100, 8.
        Assert.Equal([7, 8, 100], _regions.GetPurchasedRegionIDs());
    }

    [Fact]
    public void The_discounted_price_of_a_region_is_cut_to_whole_coins()
    {
        Add(5, set: d => d.Price = 75);
        Offer(5, 33);
        // 75 less 33 percent is 50.25, which is cut to 50; the payment below must name the same
        // number.
        Assert.Equal(50, _regions.GetRegionPrice(5));
        Assert.True(_regions.Purchase(5));
        Assert.Contains("50 Coin PurchasedRegion DeepMine", _purse.Paid);
        _purse.MapLtOActivated = true;
        // The flag is on, yet the offer is gone because its region is owned by now.
        Assert.Null(_regions.GetAvailableRegionOffer());
        // A discount below nothing makes it dearer, up to the highest price there is.
        Add(6, set: d => d.Price = 250_000_000);
        Offer(6, -1000);
        // A discount of -1000 percent means eleven times the price: 2,750,000,000 is more than an
        // int can hold, so the result stops at int.MaxValue instead of wrapping round to a
        // negative price.
        Assert.Equal(int.MaxValue, _regions.GetRegionPrice(6));
    }

    /// <summary>A new configuration may give a region away, or close it, and still name the offer.</summary>
    [Theory]
    [InlineData(CostType.Coin, true, true)]
    [InlineData(CostType.Free, true, false)]
    [InlineData(CostType.Coin, false, false)]
    public void A_discount_is_offered_only_on_a_region_that_is_for_sale(CostType type, bool isSold, bool isOffered)
    {
        Add(5, set: d => (d.PurchaseCostType, d.UnlockEnabled) = (type, isSold));
        Offer(5, 30);
        _purse.MapLtOActivated = true;
        Assert.Equal(isOffered, _regions.GetAvailableRegionOffer() is not null);
    }

    [Fact]
    public void A_region_discount_that_was_shown_to_the_player_stays_whatever_is_configured_later()
    {
        // The discount follows from the id, so region 6 gets 60 percent and 5 gets 50. Hours of 0
        // leave endDate at its default, which stands for an offer without an end.
        RegionOfferConfigData For(int region, int rank, double hours = 0) =>
            new()
            {
                RegionId = region,
                discountPercent = 10 * region,
                RequiredLevel = rank,
                MaxRequiredGems = 1000,
                endDate = hours == 0 ? default : Local(hours),
            };
        Add(4);
        Add(5);
        Add(6);
        _regions.ProcessRegionLTO(new() { isLTOEnabled = true, MapOffersList = [For(4, rank: 2, hours: -1), For(5, 1), For(6, 2)] });
        // The offer for 4 ended an hour ago, and at rank 2 the one that asks for rank 2 is chosen
        // over the one for rank 1.
        Assert.Equal(6, _regions.GetAvailableRegionOffer()!.RegionId);
        (_purse.MapLtOActivated, _purse.MapLtORegion) = (true, 6);
        Assert.Equal(2000, _regions.GetRegionPrice(6));
        _purse.Rank = 1;
        // At rank 1 the offer for region 5 would fit better, but region 6 was already shown: it
        // stays at 5000 less 60 percent, and 5 keeps its full price.
        Assert.Equal((2000, 5000), (_regions.GetRegionPrice(6), _regions.GetRegionPrice(5)));
    }

    [Fact]
    public void A_region_can_be_played_when_it_is_owned_free_or_open_for_a_first_look()
    {
        Add(0);
        Add(1);
        Add(2, set: d => (d.FreeStartDate, d.FreeEndDate) = (Local(-1), Local(0)));
        Add(3, set: d => (d.FreeStartDate, d.FreeEndDate) = (Local(0), Local(1)));
        Add(4, set: d => d.HasFreePreview = true);
        Add(5, set: d => d.HasFreePreview = d.OnlyShowPurchase = true);
        Add(105);
        _regions.UnlockRegion(105);
        // Region 2 stops being free at this very instant and 3 begins, so a free period includes
        // its start and excludes its end. OnlyShowPurchase takes the first look away from 5.
        // Region 0 is open without being bought.
        Assert.Equal([0, 3, 4, 105], _regions.SaveData.Keys.Where(_regions.IsAvailableToPlay));
        Assert.Equal([4], _regions.SaveData.Keys.Where(_regions.IsPreview));
        // Region 5 itself is closed, but 105 counts as its variation and is owned; region 1 has no
        // such variation.
        Assert.True(_regions.IsAnyRegionVariationAvailableToPlay(5));
        Assert.False(_regions.IsAnyRegionVariationAvailableToPlay(1));
        Assert.Equal(1, _regions.GetPurchasedRegionCount());

        Add(6, set: d => (d.UnlockEnabled, d.LimitedStartDate, d.LimitedEndDate) = (false, Local(0), Local(1)));
        // The limited period opens a region whose UnlockEnabled is false, and only inside the
        // period: its last instant is already outside.
        Assert.Equal([false, true, false], new[] { -0.1, 0.5, 1 }.Select(h => _regions.IsAvailable(Local(h), 6)));
    }

    [Fact]
    public void A_first_look_at_a_region_leads_to_its_price_only_while_it_is_for_sale()
    {
        Action<RegionDisplayConfigData>[] kinds =
        [
            static d => { },
            static d => d.OnlyShowFreePreview = true,
            static d => d.UnlockEnabled = false,
            d => (d.LimitedStartDate, d.LimitedEndDate) = (Local(-2), Local(-1)),
            d => (d.UnlockEnabled, d.LimitedStartDate, d.LimitedEndDate) = (false, Local(-1), Local(1)),
        ];
        // Index counts from 0, so ids begin at 1 and keep clear of region 0, which can be played
        // without a purchase. The added delegate runs after the kind and gives each region a first
        // look.
        foreach (var (id, kind) in kinds.Index())
            Add(id + 1, set: kind + (static d => d.HasFreePreview = true));
        Assert.Equal(kinds.Length, _regions.SaveData.Keys.Count(_regions.IsPreview));
        // Region 4 drops out because its limited period is over, while 5 stays because a running
        // period outweighs UnlockEnabled being false.
        Assert.Equal([1, 5], _regions.SaveData.Keys.Where(_regions.IsSoldAfterLook));
    }

    [Fact]
    public void The_game_starts_in_a_new_region_once_and_then_in_the_last_one_played()
    {
        // Regions 3 and 5 ask to be loaded at startup, but 5 wants int.MaxValue of memory, so
        // choosing it leads back to region 0.
        foreach (int id in (int[])[0, 3, 4, 5])
            Add(id, set: d => (d.LoadAtStartup, d.MemoryRequirement) = (id is 3 or 5, id == 5 ? int.MaxValue : -1));
        _regions.UnlockRegion(4);
        _purse.LastPlayedRegion = 4;
        Assert.Equal(4, Start());
        _regions.UnlockRegion(3);
        Assert.Equal(3, Start());
        // This mark ends the one-time start in region 3, so the last region played counts again. A
        // new version makes 3 eligible once more, which is why the mark is set a second time
        // below.
        _regions.SaveData[3].DidLoadAtStartup = true;
        Assert.Equal(4, Start());
        Assert.Equal(0, Start(canFetch: false));
        Assert.Equal(3, Start(isNewVersion: true));
        _regions.SaveData[3].DidLoadAtStartup = true;
        _regions.UnlockRegion(5);
        Assert.Equal(0, Start());
        _regions.SaveData[5].DidLoadAtStartup = true;
        _purse.LastPlayedRegion = 99;
        Assert.Equal(0, Start());

        int Start(bool isNewVersion = false, bool canFetch = true) => _regions.ChooseStart(isNewVersion, _ => canFetch);
    }

    [Fact]
    public void The_save_keeps_owned_regions_and_reads_those_of_older_saves()
    {
        Add(0);
        Add(3);
        _regions.MarkRegionAsPurchased(3);
        Assert.Equal("""{"RegSaveData":[{"ID":0,"P":false,"DLAS":false},{"ID":3,"P":true,"DLAS":false}]}""", Json.Write(_regions.ToDict()));

        var back = new RegionManager();
        back.FromDict(_regions.ToDict());
        // Reading merges into what is there: P false does not take region 3 away, DLAS true is
        // added, and the entry without an ID is skipped.
        back.FromDict((Dict)Json.Read("""{"RegSaveData":[{"ID":3,"P":false,"DLAS":true},{"P":true}]}""")!);
        Assert.True(back.SaveData[3] is { Purchased: true, DidLoadAtStartup: true });
        // When the older RegInfo list is present it is read and RegSaveData is passed over, so 9
        // arrives and 8 does not. Entries without a usable BI, or that are no dictionary at all,
        // are skipped.
        back.FromDict(
            (Dict)Json.Read("""{"RegInfo":[{"BI":{"ID":9},"P":true},{"P":true},7,{"BI":{},"P":true}],"RegSaveData":[{"ID":8,"P":true}]}""")!
        );
        Assert.Equal([0, 3, 9], back.SaveData.Keys);
        Assert.Empty(new RegionManager().ToDict());
    }
}
