namespace Zephyrine;

/// <summary>
/// A character, hat or pet: its price, when it is offered, and whether its content is loaded. Only the first price counts.
/// </summary>
public abstract class StoreItemData : Component
{
    const string LogChannel = nameof(StoreItemData);

    bool _isToldFaceless;

    public List<ItemUnlockInfo> UnlockInfos = [];

    /// <summary>Whether this is a placeholder, because the content is not in memory.</summary>
    [Live]
    public bool IsTemporaryData { get; internal set; }

    [Live]
    public bool IsLoading { get; internal set; }

    [Live]
    public bool FailedToLoad { get; internal set; }

    /// <summary>The share that is loaded, from 0 to 1; -1 after a failure.</summary>
    [Live]
    public float LoadingProgress { get; internal set; }

    public abstract string DisplayName { get; }

    /// <summary>The store's product that contains the thing; empty for none.</summary>
    public virtual string ProductId => "";
    protected abstract string PortraitURLFolderName { get; }
    protected abstract string? PortraitURL { get; }

    public bool IsLoaded => !IsTemporaryData;
    public ItemUnlockInfo? Price => UnlockInfos.FirstOrDefault();

    /// <summary>Whether the thing is offered now.</summary>
    public virtual bool IsAvailable => Price is not { IsAvailable: true, IsLimited: true } || IsLimited;

    /// <summary>Whether the thing is offered for a limited time, and that time is now.</summary>
    public bool IsLimited =>
        Price is { IsAvailable: true, IsLimited: true } price && ItemUnlockInfo.IsNow(price.LimitedStartDate, price.LimitedEndDate);
    public bool IsOnSale =>
        Price is { IsAvailable: true, OnSale: true } price && ItemUnlockInfo.IsNow(price.SaleStartDate, price.SaleEndDate);

    /// <param name="isTimerCheck">Gives no time before the moment from which a countdown is shown.</param>
    public TimeSpan GetSaleTimeRemainingOnItem(bool isTimerCheck) =>
        IsOnSale ? Remaining(Price!.SaleTimerDate, Price.SaleEndDate, isTimerCheck) : TimeSpan.Zero;

    public TimeSpan GetLimitedTimeRemainingOnItem(bool isTimerCheck) =>
        IsLimited ? Remaining(Price!.LimitedTimerDate, Price.LimitedEndDate, isTimerCheck) : TimeSpan.Zero;

    static TimeSpan Remaining(DateTime timer, DateTime end, bool isTimerCheck) =>
        isTimerCheck && Time.LocalNow <= timer ? TimeSpan.Zero : end - Time.LocalNow;

    /// <summary>Completes the dates of prices that have just come out of a bundle.</summary>
    public void InitializeData() => UnlockInfos.ForEach(static price => price.InitializeDateTimeDefaults());

    /// <summary>The name of the remote portrait; empty when there is none.</summary>
    public string BuildPortraitURL()
    {
        if (!string.IsNullOrEmpty(PortraitURL))
            return Path.Combine(PortraitURLFolderName, PortraitURL).Replace('\\', '/');
        // Open pages ask each second.
        if (!_isToldFaceless)
            KorvexLog.Error(LogChannel, "No portrait URL set : {0}", DisplayName);
        _isToldFaceless = true;
        return "";
    }
}

/// <summary>A thing for sale together with its entry in the configuration.</summary>
public abstract class StoreItemData<TInfo> : StoreItemData
    where TInfo : KorvexAssetBundleInfo, new()
{
    public TInfo BundleInfo = new();
}
