namespace Zephyrine;

/// <summary>Leads to what a message, a deal or a server names: a menu, or a page that has a name of its own.</summary>
public static class MenuWays
{
    static readonly Dictionary<string, Action> _pages = new()
    {
        ["UGUIPowerScreen"] = static () => UGUIStoreScreen.GoTo(UGUITabType.Powers),
        ["FE_CharacterInventory"] = static () => UGUIStoreScreen.GoTo(UGUITabType.Abilities),
        ["FE_RunnerSelect"] = static () => WorldInfo.UISystemController?.PushMenu("FE_CharacterSelect"),
        ["FE_FacebookLogin"] = static () => WorldInfo.UISystemController?.PushMenu("FE_Settings"),
    };

    /// <summary>Pages of conversations that the game begins by itself, and of a run. Without one there is no way out of them.</summary>
    static readonly string[] _conversations = ["FE_Login", "FE_PrivacyDialogs", "IG_SaveMe", "PauseMenu"];

    /// <summary>Opens a page that is no menu by itself; null for all others.</summary>
    internal static Action? PageOf(string name) => _pages.GetValueOrDefault(name);

    /// <summary>
    /// Whether this version has the page, and the player has come far enough for it. A message without a name leads nowhere on purpose.
    /// </summary>
    public static bool IsOpen(string name, Dict data)
    {
        name = MenuOf(name, data);
        return Exists(name)
            && !UIMenuDirectoryWidget.IsShut(name)
            && !LeadsToClosedRegion(data)
            && (
                name != "FE_Challenges"
                || ChallengePage(data) != UGUIChallengeScreen.Tab.Daily
                || NewDailyChallengeManager.IsDailyChallengesEnabled(checkFTUE: true)
            );
    }

    /// <summary>This version has such a page, and messages may lead there.</summary>
    public static bool Exists(string name) =>
        (name.Length == 0 || _pages.ContainsKey(name) || MenuAttribute.All.ContainsKey(name)) && !_conversations.Contains(name);

    /// <summary>Whether the map would open without the region that the message names.</summary>
    public static bool LeadsToClosedRegion(Dict data) =>
        data.TryGetValue("RegionId", out var region) && !ZPWorldInfo.RegionMgr.IsOnMap(Stored.Int(region));

    /// <summary>Whether the player owns the region that a message names, or has done the challenges of the day.</summary>
    public static bool IsDone(PlayerStats player, string name, Dict data) =>
        data.TryGetValue("RegionId", out var region) && ZPWorldInfo.RegionMgr.IsRegionPurchased(Stored.Int(region))
        || name == "FE_Challenges"
            && ChallengePage(data) == UGUIChallengeScreen.Tab.Daily
            && NewDailyChallengeManager.GetNonAwardedChallenges(player, inRequireComplete: false).Count == 0;

    /// <param name="data">What the menu shall show first.</param>
    public static void Open(string name, Dict data) =>
        WorldInfo.UISystemController?.LeaveDialogs(() =>
        {
            name = MenuOf(name, data);
            if (name == "FE_Store")
                UGUIStoreScreen.GoTo(ShelfOf(data));
            else if (name == "FE_Challenges")
                UGUIChallengeScreen.Open(ChallengePage(data));
            else if (name == "FE_RegionSelect" && data.TryGetValue("RegionId", out var region))
                UGUIRegionSelectionScreen.Open(Stored.Int(region));
            else if (name == "FE_ArtifactCategory" && CategoryOf(data) is { } category)
                UGUIArtifactCategoryScreen.Open(category);
            else if (!_conversations.Contains(name))
                WorldInfo.UISystemController?.PushMenu(name);
        });

    /// <summary>Runners and maps have menus of their own, and abilities a page beside that of the powers.</summary>
    static string MenuOf(string name, Dict data) =>
        (name, ShelfOf(data)) switch
        {
            ("FE_Store", UGUITabType.Characters) => "FE_CharacterSelect",
            ("FE_Store", UGUITabType.Map) => "FE_RegionSelect",
            ("UGUIPowerScreen", _) when data.GetValueOrDefault("InventoryType")?.ToString() is "0" or "Abilities" =>
                "FE_CharacterInventory",
            _ => name,
        };

    /// <summary>The page that is named, or the deals: without a page, the store would open where the player left it.</summary>
    static UGUITabType ShelfOf(Dict data) =>
        Enum.TryParse<UGUITabType>(data.GetValueOrDefault("StoreTabType")?.ToString(), out var tab) ? tab : UGUITabType.Deals;

    /// <summary>The category that is named, or the first one.</summary>
    static CollectableCategory? CategoryOf(Dict data) =>
        (data.TryGetValue("CollectableCategory", out var id) ? CollectablesManager.GetCollectableCategory(Stored.Int(id)) : null)
        ?? CollectablesManager.Categories.Find(static category => category.IsActiveCategory);

    /// <summary>Messages and the buttons of the news name the page under different keys.</summary>
    static UGUIChallengeScreen.Tab? ChallengePage(Dict data) =>
        UGUIChallengeScreen.TabOf((data.GetValueOrDefault("ChallengesTabType") ?? data.GetValueOrDefault("PageTitle")) as string);
}
