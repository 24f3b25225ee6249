namespace Zephyrine;

/// <summary>
/// Knows all characters and outfits, and keeps the content of those in memory that are about to be seen: the one that runs, and in menus
/// its neighbours.
/// </summary>
public sealed class CharacterManager : BundledCatalogue<CharacterData, CharacterDataBundleInfo>
{
    /// <summary>The character that each player begins with, and that runs when another cannot be loaded.</summary>
    public const int DefaultCharacterID = 0;
    const string LogChannel = nameof(CharacterManager);

    /// <summary>Devices with no more megabytes than SmallMemory keep fewer characters loaded.</summary>
    const int SmallMemory = 512,
        MostOnSmallDevices = 5;

    static readonly PerGame<CharacterManager> _shared = new(static () => new());

    /// <summary>Content that all characters share, if the game ships such a bundle.</summary>
    static readonly CharacterDataBundleInfo _common = new()
    {
        BundleName = "_CharacterData_Shared",
        BundleVersion = -1,
        BundleLocation = AssetBundleLocation.Shipped,
    };

    readonly HashSet<int> _newPurchases = [];
    List<int> _order = [];
    bool _hasAskedForCommon;

    /// <summary>The only characters on sale until the configuration is read anew; null for all.</summary>
    internal List<int>? Listed { get; set; }

    CharacterManager()
        : base(ContentUpdater.BundleType.Character, DefaultCharacterID) => Costumes = new(this);

    public static CharacterManager SharedInstance => _shared.Value;
    public Costumes Costumes { get; }

    protected internal override int IdOf(CharacterDataBundleInfo info) => info.CharacterID;

    static PlayerStats Player => GameProfile.GetActiveUserData();

    // For all parts of the game

    public static IReadOnlyCollection<CharacterData> GetCharacterDataList() => SharedInstance.Items;

    public static CharacterData? GetCharacterDataByCharacterId(int id) => SharedInstance.GetItem(id);

    /// <summary>The player's character, or the default one when his is not known here.</summary>
    public static CharacterData? ActiveCharacterData =>
        Player.GetActiveCharacterData() ?? GetCharacterDataByCharacterId(DefaultCharacterID);

    /// <summary>The character that runs now: while the player's own is being loaded, another one stands in.</summary>
    public static CharacterData? RunningCharacterData =>
        ActiveCharacterData is { IsLoaded: true } active ? active : GetCharacterDataList().FirstOrDefault(c => c.IsLoaded);

    /// <summary>
    /// The power of the meter: one that a challenge lends to all players, else the character's own, else the first. A power that only a
    /// newer game knows is skipped.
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

    /// <summary>Call it before a configuration text is read: it registers what handles the lines.</summary>
    public static void InitializeConfig(PromoFile file) =>
        file.AddPromoLineHandler<CharacterBundleConfigData>(line => SharedInstance.AddOrReplaceBundleInfo(line.BundleInfo));

    /// <summary>Updates everything that follows from the configuration and from the player's characters. Not during a run.</summary>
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

    /// <summary>Updates all prices, because offers begin and end.</summary>
    public void RefreshPrices()
    {
        foreach (var character in Items)
            Prepare(character);
    }

    /// <summary>Finds the store's offer for a character, or null; set by the start of the game.</summary>
    public static Func<int, DealData?> OfferFor { private get; set; } = static _ => null;

    /// <summary>Sets the price from the configuration, or from the store's offer if there is one.</summary>
    protected override void Prepare(CharacterData character)
    {
        if (character.UnlockInfos.Count == 0)
            character.UnlockInfos.Add(new());
        var (price, info) = (character.Price!, character.BundleInfo);
        price.CostType = info.PurchaseCostType;
        price.Cost = info.Price;
        price.ScrollCost = info.ScrollPrice;
        if (OfferFor(character.CharacterId) is { IsFor: true } deal && !deal.IsDealExpired())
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
        // A save from another device may contain outfits that are no longer sold.
        Costumes.Rebuild(ActiveId);
    }

    internal void GiveBackPrices(GameProfileData data) =>
        data.CharacterUnlockInfos = Items.ToDictionary(c => c.CharacterId, c => c.UnlockInfos);

    // What can be had

    /// <summary>The order in which menus show the characters; outfits stand with theirs.</summary>
    public IReadOnlyList<int> GetCharacterOrder() => _order;

    public void SetCharacterOrder(List<int> order) => _order = order;

    /// <summary>Puts a character at a certain place in menus, whatever the configuration says.</summary>
    public void SetCharacterDisplayOrderForFeaturedCharacterOverride(int position, int charID)
    {
        _order = [.. _order.Where(id => id != charID)];
        _order.Insert(Math.Clamp(position, 0, _order.Count), charID);
    }

    /// <summary>Whether the player owns the character or can get it, and menus show it, itself or as an outfit.</summary>
    public bool IsCharacterAvailable(int id) =>
        IsOwnedOrOffered(id) && (_order.Contains(id) || _order.Exists(shown => Costumes.IsValidCostumeID(shown, id)));

    internal bool IsOwnedOrOffered(int id) =>
        GetItem(id) is { } character && (Player.IsCharacterPurchased(id) || character.IsAvailable && Listed?.Contains(id) != false);

    /// <summary>The price in scrolls on the page of daily totems; 0 when the character is not offered there.</summary>
    public int GetPriorityScrollCostForDCMCharacter(int id) =>
        ScrollsManager.IsScrollsEnabled(CheckFTUE: false)
            ? (int)(ConfigData.Latest<DCCharacterConfigData>().charScrollCostList.Find(c => c.charId == id)?.Cost ?? 0)
            : 0;

    // Content

    /// <summary>The character that should run. The player's choice stays saved while the configuration does not know it.</summary>
    static int ActiveId => ActiveCharacterData?.CharacterId ?? DefaultCharacterID;

    public void LoadActiveCharacterOnly() => LoadCharacterList([ActiveId], inUnloadOthers: true, ActiveId);

    /// <summary>Loads what a menu shows around a character.</summary>
    public List<int> LoadRequiredCharacters(int inActiveCharID, bool inUnloadOthers)
    {
        var window = DetermineLoadedCharacterList(inActiveCharID);
        LoadCharacterList(window, inUnloadOthers, inActiveCharID);
        return window;
    }

    /// <summary>The character with its outfits, then its neighbours on both sides in turn, each in its current outfit.</summary>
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

    /// <summary>
    /// Loads some characters. The player's own always stays; while it is being loaded nothing is unloaded, because another one has to stand
    /// in.
    /// </summary>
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
        // Right after the start no other character is loaded to stand in.
        if (IsAwaited)
            Load(DefaultCharacterID);
    }

    /// <summary>
    /// Whether a run has to wait, because the player's character is still coming from the server and no other can stand in.
    /// </summary>
    public static bool IsAwaited =>
        RunningCharacterData is null
        && ActiveCharacterData is { IsLoading: true, BundleInfo: var info }
        && !KorvexAssetBundleManager.IsBundleLocal(info);

    /// <summary>Loads the shared content before the first character; without it no character can run.</summary>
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
        // A run that has begun goes on with the character that stands in.
        if (character.CharacterId == ActiveId && WorldInfo.TheRun is { IsGameActive: false } game)
            game.ChangeRunner(character);
    }

    /// <summary>If the player's character cannot be loaded and no other can stand in, the default one runs.</summary>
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
