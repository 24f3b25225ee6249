namespace Zephyrine;

/// <summary>
/// Knows all characters and outfits, and keeps those in memory that are about to be seen: the one that runs, and in menus its
/// neighbours.
/// </summary>
public sealed class CharacterManager : BundledCatalogue<CharacterData, CharacterDataBundleInfo>
{
    /// <summary>The one that everybody begins with, and that runs when another cannot be loaded.</summary>
    public const int DefaultCharacterID = 0;
    const string LogChannel = nameof(CharacterManager);

    /// <summary>Devices with so many megabytes keep fewer characters loaded.</summary>
    const int SmallMemory = 512,
        MostOnSmallDevices = 5;

    static readonly PerGame<CharacterManager> _shared = new(static () => new());

    /// <summary>What all characters share, where the game ships such a bundle.</summary>
    static readonly CharacterDataBundleInfo _common = new()
    {
        BundleName = "_CharacterData_Shared",
        BundleVersion = -1,
        BundleLocation = AssetBundleLocation.Shipped,
    };

    readonly HashSet<int> _newPurchases = [];
    List<int> _order = [];
    bool _hasAskedForCommon;

    /// <summary>The only ones on sale until the configuration is read anew; null for everybody.</summary>
    internal List<int>? Listed { get; set; }

    CharacterManager()
        : base(ContentUpdater.BundleType.Character, DefaultCharacterID) => Costumes = new(this);

    public static CharacterManager SharedInstance => _shared.Value;
    public Costumes Costumes { get; }

    protected internal override int IdOf(CharacterDataBundleInfo info) => info.CharacterID;

    static PlayerStats Player => GameProfile.GetActiveUserData();

    // Questions of everybody

    public static IReadOnlyCollection<CharacterData> GetCharacterDataList() => SharedInstance.Items;

    public static CharacterData? GetCharacterDataByCharacterId(int id) => SharedInstance.GetItem(id);

    /// <summary>A character that is not known here runs as the first one.</summary>
    public static CharacterData? ActiveCharacterData =>
        Player.GetActiveCharacterData() ?? GetCharacterDataByCharacterId(DefaultCharacterID);

    /// <summary>Who runs now: while the content of the player's character is on its way, another one stands in.</summary>
    public static CharacterData? RunningCharacterData =>
        ActiveCharacterData is { IsLoaded: true } active ? active : GetCharacterDataList().FirstOrDefault(c => c.IsLoaded);

    /// <summary>
    /// The power of the character's meter. A challenge may lend the same one to everybody. In the place of one that only a newer game has
    /// comes the next that is known here.
    /// </summary>
    public static int ActivePowerId =>
        PowerStore.PowerFromID(WorldInfo.TheRun?.PowerOverride ?? -1)?.PowerID
        ?? PowerStore.PowerFromID(Player.GetActiveCharacter()?.CurrPowerId ?? -1)?.PowerID
        ?? PowerStore.GetDefaultPowerID();

    // Bought, and not looked at yet

    public static void SetNewPurchase(int id) => SharedInstance._newPurchases.Add(id);

    public static void ClearNewPurchase(int id) => SharedInstance._newPurchases.Remove(id);

    public static bool IsNewPurchase(int id) => SharedInstance._newPurchases.Contains(id);

    // The configuration

    /// <summary>A configuration text is about to be read.</summary>
    public static void InitializeConfig(PromoFile file) =>
        file.AddPromoLineHandler<CharacterBundleConfigData>(line => SharedInstance.AddOrReplaceBundleInfo(line.BundleInfo));

    /// <summary>The configuration is complete, or the player got a character: all that follows from both is made anew. Not during a run.</summary>
    public void RebuildCharacterDataWithPromoOverrides()
    {
        if (WorldInfo.TheRun is { IsGameActive: true })
            return;
        Refresh();
        SetCharacterOrder(ConfigData.Latest<CharacterDisplayOrderConfigData>().DisplayOrder);
        Listed = null;
        Costumes.Rebuild(ActiveId);
        if (ActiveCharacterData is { IsLoaded: false })
            LoadActiveCharacterOnly();
    }

    /// <summary>Offers have begun and ended since.</summary>
    public void RefreshPrices()
    {
        foreach (var character in Items)
            Prepare(character);
    }

    /// <summary>Prices follow the configuration, and the store's offer when it has one.</summary>
    protected override void Prepare(CharacterData character)
    {
        if (character.UnlockInfos.Count == 0)
            character.UnlockInfos.Add(new());
        var (price, info) = (character.Price!, character.BundleInfo);
        (price.CostType, price.Cost, price.ScrollCost) = (info.PurchaseCostType, info.Price, info.ScrollPrice);
        if (ZPKorvexStoreManager.Instance.GetCharacterDealData(character.CharacterId) is { IsFor: true } deal && !deal.IsDealExpired())
            price.Take(deal);
        else
            price.EndOffer();
    }

    // The save remembers the store's offers. They last as long as the store has them.

    internal void TakeSave(GameProfileData data)
    {
        foreach (var (id, prices) in data.CharacterUnlockInfos)
            if (GetItem(id) is { } character)
            {
                character.UnlockInfos = prices;
                Prepare(character);
            }
        // Another device may have brought outfits that are no longer sold.
        Costumes.Rebuild(ActiveId);
    }

    internal void GiveBackPrices(GameProfileData data) =>
        data.CharacterUnlockInfos = Items.ToDictionary(c => c.CharacterId, c => c.UnlockInfos);

    // What can be had

    /// <summary>The order in which menus show the characters; outfits stand with theirs.</summary>
    public IReadOnlyList<int> GetCharacterOrder() => _order;

    public void SetCharacterOrder(List<int> order) => _order = order;

    /// <summary>Shows a character at a certain place, whatever the configuration says.</summary>
    public void SetCharacterDisplayOrderForFeaturedCharacterOverride(int position, int charID)
    {
        _order = [.. _order.Where(id => id != charID)];
        _order.Insert(Math.Clamp(position, 0, _order.Count), charID);
    }

    /// <summary>Owned or offered, and shown in menus, itself or as an outfit.</summary>
    public bool IsCharacterAvailable(int id) =>
        IsOwnedOrOffered(id) && (_order.Contains(id) || _order.Exists(shown => Costumes.IsValidCostumeID(shown, id)));

    internal bool IsOwnedOrOffered(int id) =>
        GetItem(id) is { } character && (Player.IsCharacterPurchased(id) || character.IsAvailable && Listed?.Contains(id) != false);

    /// <summary>Limited offers that the player has not taken.</summary>
    public int GetNumUnpurchasedSpecialCharacters() =>
        Items.Count(c => c.IsLimited && !Player.IsCharacterPurchased(c.CharacterId) && IsCharacterAvailable(c.CharacterId));

    /// <summary>The price in scrolls among the daily totems; 0 when there is none.</summary>
    public int GetPriorityScrollCostForDCMCharacter(int id) =>
        ScrollsManager.IsScrollsEnabled(CheckFTUE: false)
            ? (int)(ConfigData.Latest<DCCharacterConfigData>().charScrollCostList.Find(c => c.charId == id)?.Cost ?? 0)
            : 0;

    // Content

    /// <summary>Who is to run. The player's choice stays saved while the configuration does not know it.</summary>
    static int ActiveId => ActiveCharacterData?.CharacterId ?? DefaultCharacterID;

    public void LoadActiveCharacterOnly() => LoadCharacterList([ActiveId], inUnloadOthers: true, ActiveId);

    /// <summary>Loads what a menu shows around a character.</summary>
    public List<int> LoadRequiredCharacters(int inActiveCharID, bool inUnloadOthers)
    {
        var window = DetermineLoadedCharacterList(inActiveCharID);
        LoadCharacterList(window, inUnloadOthers, inActiveCharID);
        return window;
    }

    /// <summary>The character with its outfits, then its neighbours by turns, each as it is dressed.</summary>
    public List<int> DetermineLoadedCharacterList(int inActiveCharID)
    {
        int most = Math.Max(1, ConfigData.Latest<DynamicCharactersConfigData>().NumberOfLoadedCharactersInMenus);
        if (KorvexSystemUtilities.GetHardwareMemorySize() <= SmallMemory)
            most = Math.Min(most, MostOnSmallDevices);
        int root = Costumes.GetCostumeRootID(inActiveCharID);
        var shown = _order.FindAll(IsCharacterAvailable);
        var outfits = Costumes.GetCharacterCostumeIDs(root).Where(IsCharacterAvailable).ToList();
        int first = outfits.IndexOf(inActiveCharID),
            at = shown.IndexOf(root);
        List<int> window = first < 0 ? [inActiveCharID] : [.. outfits[first..], .. outfits[..first]];
        for (int step = 1; step <= shown.Count; step++)
            foreach (int neighbour in (ReadOnlySpan<int>)[at + step, at - step])
                if (neighbour >= 0 && neighbour < shown.Count)
                    window.Add(Costumes.GetCurrentCharacterCostume(shown[neighbour]));
        return window.Count > most ? window[..most] : window;
    }

    /// <summary>The player's character always stays, and until it is here so do all others: one of them stands in.</summary>
    void LoadCharacterList(List<int> inLoadCharList, bool inUnloadOthers, int inPriorityId)
    {
        LoadCommon();
        if (inUnloadOthers && ActiveCharacterData is { IsLoaded: true })
            foreach (var info in BundleInfos)
                if (info.CharacterID != ActiveId && !inLoadCharList.Contains(info.CharacterID))
                    Unload(info.CharacterID);
        foreach (int id in inLoadCharList)
            if (
                GetItem(id) is { IsLoaded: false, BundleInfo: var info }
                && (id == inPriorityId || info.AutoDownload || KorvexAssetBundleManager.IsBundleLocal(info))
            )
            {
                Load(id, priority: id == inPriorityId);
            }
        // Right after the start nobody else is here yet.
        if (IsAwaited)
            Load(DefaultCharacterID);
    }

    /// <summary>Nobody can run before the server has sent the player's character, or somebody from this device stands in.</summary>
    public static bool IsAwaited =>
        RunningCharacterData is null
        && ActiveCharacterData is { IsLoading: true, BundleInfo: var info }
        && !KorvexAssetBundleManager.IsBundleLocal(info);

    /// <summary>Comes before the first of them, and nobody runs without it.</summary>
    void LoadCommon()
    {
        if (_hasAskedForCommon)
            return;
        _hasAskedForCommon = true;
        string file = Path.Combine(KorvexAssetBundleManager.ShippedRootPath, KorvexAssetBundleManager.ShippedPath(_common));
        if (KorvexFileSystem.FileExists(file))
            KorvexAssetBundleManager.LoadAssetBundle(
                _common,
                completed: null,
                static (name, error, url, isShipped) =>
                    ErrorHandler.FatalError(ErrorHandler.BundleCharacterSharedError, name, error, url, isShipped),
                priority: true
            );
    }

    public void UnloadAllInactiveCharacterDatas() => LoadCharacterList([ActiveId], inUnloadOthers: true, ActiveId);

    protected override void OnLoadCompleted(CharacterData character)
    {
        ClearNewPurchase(character.CharacterId);
        // A run that has begun goes on with the one who stood in.
        if (character.CharacterId == ActiveId && WorldInfo.TheRun is { IsGameActive: false } game)
            game.ChangeRunner(character);
    }

    /// <summary>Somebody must run: when nobody is there and the player's character cannot come, the first one does.</summary>
    protected override void OnLoadFailed(CharacterData character, string error, string? url, bool isShipped, bool isEmpty)
    {
        if (character.CharacterId != ActiveId || RunningCharacterData is not null)
            return;
        if (character.CharacterId == DefaultCharacterID)
        {
            ErrorHandler.FatalError(
                isEmpty ? ErrorHandler.BundleDefaultCharacterMainAssetNullError : ErrorHandler.BundleDefaultCharacterError,
                character.BundleInfo.FileName,
                error,
                url,
                isShipped
            );
            return;
        }
        KorvexLog.Log(LogChannel, "character {0} cannot be loaded: falling back to the default character", character.CharacterId);
        Player.activePlayerCharacter = DefaultCharacterID;
        LoadActiveCharacterOnly();
    }
}
