using System.Globalization;

namespace Zephyrine;

/// <summary>
/// The price of a character, hat or pet, with its sale and the time in which it is offered. The first and the last moment of a time belong
/// to it.
/// </summary>
public sealed class ItemUnlockInfo : Record
{
    /// <summary>Whether sale and time limit count at all.</summary>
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

    /// <summary>The player is reminded so many hours before the end of sale or offer; 0 for never.</summary>
    [Key("NHEN", Always = true)]
    public int NumHoursExipireNotification;
    public int ScrollCost;

    /// <summary>
    /// The dates as texts, such as "Fri, 18 Dec 2026", as content may contain them. An empty text leaves its date as it is.
    /// </summary>
    public string SaleStartDateString = "",
        SaleTimerDateString = "",
        SaleEndDateString = "",
        LimitedStartDateString = "",
        LimitedTimerDateString = "",
        LimitedEndDateString = "";

    protected override bool DatesAreLocal => AreDatesLocal;

    bool IsCheaper => OnSale && IsNow(SaleStartDate, SaleEndDate);

    /// <summary>
    /// The price now, in the currency of <see cref="GetCostType"/>. The regular price may still be set for a thing that has become free.
    /// </summary>
    public int GetCost() =>
        GetCostType() == CostType.Free ? 0
        : IsCheaper ? SaleCost
        : Cost;

    /// <summary>A sale may ask for another currency than the regular price.</summary>
    public CostType GetCostType() => IsCheaper ? SaleCostType : CostType;

    /// <summary>The price without a sale, in words; empty for a thing that is not bought with a currency.</summary>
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

    /// <summary>Reads a date such as "Fri, 18 Dec 2026" as the start of that day here; the default date when the text is none.</summary>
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

    /// <summary>Sale and time limit come from the store.</summary>
    bool _isFromStore;

    /// <summary>Takes price and dates from the store's offer.</summary>
    public void Take(DealData deal)
    {
        _isFromStore = true;
        int? price = deal.DealCostType switch
        {
            CostType.Free => 0,
            // Only the store can take money, and scrolls have a price of their own: the regular price stays here.
            CostType.RealMoney or CostType.Scroll or CostType.Totem => null,
            _ => DealData.ReadPrice(deal.Price),
        };
        // A thing must not cost more here than in the store, so any other price in the offer counts as a sale. An offer without a price, or
        // with the regular one, does not.
        (IsAvailable, OnSale, IsLimited) = (
            true,
            price is not null && deal.DealType != DealDataType.Normal && (deal.DealCostType, price) != (CostType, Cost),
            deal.DealType == DealDataType.Limited
        );
        AreDatesLocal = deal.AreDatesLocal;
        SaleCostType = deal.DealCostType;
        SaleCost = price ?? Cost;
        NumHoursExipireNotification = deal.NumHoursExipireNotification;
        var (timer, end) = deal.EndDates;
        (SaleStartDate, SaleTimerDate, SaleEndDate) = (LimitedStartDate, LimitedTimerDate, LimitedEndDate) = (deal.StartDate, timer, end);
    }

    /// <summary>Ends what the store had set, because it no longer offers the thing to this player.</summary>
    public void EndOffer()
    {
        if (_isFromStore)
        {
            _isFromStore = false;
            OnSale = false;
            IsLimited = false;
        }
    }

    public override bool FromDict(Dict dict)
    {
        _isFromStore = true;
        AreDatesLocal = DictionaryHelper.ReadBool(dict, "ADL");
        return base.FromDict(dict);
    }
}
