using System.Globalization;

namespace Zephyrine;

/// <summary>The price of a character, hat or pet, with its sale and the time in which it can be had. Both ends of a time belong to it.</summary>
public sealed class ItemUnlockInfo : Record
{
    /// <summary>Sale and limit are in force.</summary>
    [Key("IA", Always = true)]
    public bool IsAvailable;

    [Key("CT", Always = true)]
    public CostType CostType;

    [Key("C", Always = true)]
    public int Cost;

    [Key("OS", Always = true)]
    public bool OnSale;

    [Key("SC", Always = true)]
    public int SaleCost;

    [Key("SCT", Always = true)]
    public CostType SaleCostType;

    [Key("SSD", Always = true, Keep = true)]
    public DateTime SaleStartDate;

    /// <summary>From here on a countdown is shown.</summary>
    [Key("STD", Always = true, Keep = true)]
    public DateTime SaleTimerDate;

    [Key("SED", Always = true, Keep = true)]
    public DateTime SaleEndDate;

    [Key("IL", Always = true)]
    public bool IsLimited;

    /// <summary>The dates are clock readings, the same in every time zone.</summary>
    [Key("ADL", Always = true)]
    public bool AreDatesLocal;

    [Key("LSD", Always = true, Keep = true)]
    public DateTime LimitedStartDate;

    [Key("LTD", Always = true, Keep = true)]
    public DateTime LimitedTimerDate;

    [Key("LED", Always = true, Keep = true)]
    public DateTime LimitedEndDate;

    /// <summary>So many hours before the end of sale or offer the player is reminded; 0 for never.</summary>
    [Key("NHEN", Always = true)]
    public int NumHoursExipireNotification;
    public int ScrollCost;

    /// <summary>The dates as texts, such as "Fri, 18 Dec 2026", where content brings them along; an empty one leaves its date.</summary>
    public string SaleStartDateString = "",
        SaleTimerDateString = "",
        SaleEndDateString = "",
        LimitedStartDateString = "",
        LimitedTimerDateString = "",
        LimitedEndDateString = "";

    protected override bool DatesAreLocal => AreDatesLocal;

    bool IsCheaper => OnSale && IsNow(SaleStartDate, SaleEndDate);

    /// <summary>What it costs now, in the currency of <see cref="GetCostType"/>. What has become free may still have its old price beside.</summary>
    public int GetCost() =>
        GetCostType() == CostType.Free ? 0
        : IsCheaper ? SaleCost
        : Cost;

    /// <summary>A sale may ask for another currency than the regular price.</summary>
    public CostType GetCostType() => IsCheaper ? SaleCostType : CostType;

    /// <summary>What it costs without its sale, in words; empty for what is not simply bought.</summary>
    public string UsualPrice =>
        CostType switch
        {
            CostType.Special => Strings.Say("{0} Gems", $"{Cost:#,##0}"),
            CostType.Coin => Strings.Say("{0} Coins", $"{Cost:#,##0}"),
            CostType.Token => $"{Cost} 碎片",
            _ => "",
        };

    internal static bool IsNow(DateTime start, DateTime end) => start <= Time.LocalNow && Time.LocalNow <= end;

    public void InitializeDateTimeDefaults()
    {
        Read(SaleStartDateString, ref SaleStartDate);
        Read(SaleTimerDateString, ref SaleTimerDate);
        Read(SaleEndDateString, ref SaleEndDate);
        Read(LimitedStartDateString, ref LimitedStartDate);
        Read(LimitedTimerDateString, ref LimitedTimerDate);
        Read(LimitedEndDateString, ref LimitedEndDate);

        static void Read(string text, ref DateTime date)
        {
            if (text.Length > 0)
                date = ReadDate(text);
        }
    }

    /// <summary>The start of that day here; no date at all for a text that names none. The weekday in front tells nothing new.</summary>
    public static DateTime ReadDate(string text) =>
        DateTime.TryParseExact(
            text[(text.IndexOf(',') + 1)..].Trim(),
            "dd MMM yyyy",
            CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeLocal,
            out var date
        )
            ? date
            : default;

    /// <summary>The store has set sale and limit.</summary>
    bool _isFromStore;

    /// <summary>Takes over what the store offers for it.</summary>
    public void Take(DealData deal)
    {
        _isFromStore = true;
        int? price = deal.DealCostType switch
        {
            CostType.Free => 0,
            // Only the store takes money, and scrolls have prices of their own. Here the usual price stays.
            CostType.RealMoney or CostType.Scroll or CostType.Totem => null,
            _ => StoreItemInfo.ReadPrice(deal.Price),
        };
        // Whatever the offer is called, nobody shall pay more here than in the store. One without a price leaves the usual one, and one that
        // asks for just that is no sale.
        (IsAvailable, OnSale, IsLimited) = (
            true,
            price is not null && deal.DealType != DealDataType.Normal && (deal.DealCostType, price) != (CostType, Cost),
            deal.DealType == DealDataType.Limited
        );
        AreDatesLocal = deal.AreDatesLocal;
        (SaleCostType, SaleCost, NumHoursExipireNotification) = (deal.DealCostType, price ?? Cost, deal.NumHoursExipireNotification);
        var (timer, end) = deal.EndDates;
        (SaleStartDate, SaleTimerDate, SaleEndDate) = (LimitedStartDate, LimitedTimerDate, LimitedEndDate) = (deal.StartDate, timer, end);
    }

    /// <summary>The store offers it no longer, or not to this player.</summary>
    public void EndOffer()
    {
        if (_isFromStore)
            (_isFromStore, OnSale, IsLimited) = (false, false, false);
    }

    public override bool FromDict(Dict dict)
    {
        _isFromStore = true;
        AreDatesLocal = DictionaryHelper.ReadBool(dict, "ADL");
        return base.FromDict(dict);
    }
}
