namespace Zephyrine;

/// <summary>The store: a page for each kind of thing that coins and gems can buy.</summary>
[Menu(Name), Menu(NameInRun, UIMenuSet.InGame)]
public sealed class UGUIStoreScreen : ZPMenu
{
    const string Name = "FE_Store",
        NameInRun = "InGameStore";
    const float TabTop = -ZPMenu.BarHeight - 14,
        TabHeight = 92,
        TabGap = 8;

    /// <summary>What the store opens with.</summary>
    /// <param name="TargetCostType">The money that the player came for.</param>
    public sealed record StoreScreenConfiguration(UGUITabType TabTypeParam = UGUITabType.Deals, CostType TargetCostType = CostType.None)
    {
        /// <summary>From the title the next run is one press away.</summary>
        public bool ShowPlayButton { get; init; } = true;

        /// <summary>Opens the store without its other pages.</summary>
        public bool RestrictToCurrencyPage { get; init; }

        /// <summary>Only what gives, or costs, one of these is for sale; without any of them everything is.</summary>
        public List<RewardType> whiteListedRewardTypesParams { get; init; } = [];
        public List<CostType> whiteListedCostTypesParams { get; init; } = [];

        public bool IsLimited => whiteListedRewardTypesParams.Count + whiteListedCostTypesParams.Count > 0;

        public bool Allows(StoreItemInfo item) =>
            !IsLimited
            || whiteListedCostTypesParams.Contains(item.CostType)
            || item.GetRewards(GameProfile.GetActiveUserData()).Exists(reward => whiteListedRewardTypesParams.Contains(reward.Type));
    }

    /// <summary>Taken by the store when it next comes; without one it opens where it was left.</summary>
    public static readonly PerGame<StoreScreenConfiguration?> StoreScreenConfigurationData = new();

    readonly record struct Tab(UGUITabType Type, StorePage Page, Picture Face, Label News);

    readonly List<Tab> _tabs = [];
    UGUITabType _open = UGUITabType.Deals;
    Label _only = null!;
    SceneObject _play = null!,
        _shelves = null!;

    protected override string Title => "商店";
    protected override FTUEScreen Explains =>
        _open switch
        {
            UGUITabType.Abilities => FTUEScreen.Upgrades,
            UGUITabType.Powers => FTUEScreen.PowerUps,
            UGUITabType.Perks => FTUEScreen.Perks,
            _ => FTUEScreen.Undefined,
        };

    /// <summary>Enter marks a tab, not a ware: a player who presses it once too often must not buy anything.</summary>
    public override Control? Main => _tabs.Find(tab => tab.Type == _open).Face?.Object.Get<Button>();

    protected override void Build(SceneObject page)
    {
        _only = Kit.Text(page, "获得更多钻石", Frame.At(Frame.Top, 0, TabTop, WareCard.Width, TabHeight), 58, Kit.Gold, name: "Only");
        _only.Object.Active = false;
        (UGUITabType Type, string Text, StorePage Page)[] all =
        [
            (UGUITabType.Deals, "特惠", new DealPage()),
            (UGUITabType.Currency, "货币", new MoneyPage()),
            (UGUITabType.Abilities, "能力", new AbilityPage()),
            (UGUITabType.Powers, "技能", new PowerPage()),
            (UGUITabType.Perks, "药水", new PotionPage()),
        ];
        _shelves = Kit.Node(page, "Shelves", Frame.Fill());
        for (int i = 0; i < all.Length; i++)
        {
            var (type, text, shelf) = all[i];
            var button = Kit.Button(page, "Button_Wood", PlaceOf(i, all.Length), text, 36, () => OnTab(type), type + "Tab");
            Kit.Node(_shelves, type.ToString(), Frame.Fill()).Add(shelf).Build(TabHeight - TabTop + 10);
            _tabs.Add(new(type, shelf, (Picture)button.Face!, Kit.Badge(button.Object)));
        }
        _play = AddPlay(page, StartGame);
        page.Add(new EachSecond(ShowNews));
    }

    static Frame PlaceOf(int tab, int count)
    {
        float step = (WareCard.Width + TabGap) / count;
        return Frame.At(Frame.Top, (tab - (count - 1) / 2f) * step, TabTop, step - TabGap, TabHeight);
    }

    /// <summary>Whether the store has the page: where the configuration has switched potions off, they have no shelf.</summary>
    static bool IsThere(UGUITabType type) => type != UGUITabType.Perks || PotionsManager.Config.IsEnabled;

    public override void OnActive()
    {
        var wanted = StoreScreenConfigurationData.Value;
        (_open, StoreScreenConfigurationData.Value) = (wanted?.TabTypeParam ?? _open, null);
        if (wanted is not null)
        {
            _only.Object.Active = wanted.RestrictToCurrencyPage;
            foreach (var tab in _tabs)
                tab.Page.Limits = wanted;
        }
        var shown = _tabs.FindAll(tab => !_only.Object.Active && IsThere(tab.Type));
        foreach (var tab in _tabs)
            tab.Face.Object.Active = shown.Contains(tab);
        foreach (var (i, tab) in shown.Index())
            tab.Face.Object.Area!.Frame = PlaceOf(i, shown.Count);
        _play.Active = !IsInRun && wanted is not { ShowPlayButton: false };
        _shelves.Area!.Frame = Frame.Fill(bottom: _play.Active ? PlayHeight : 0);
        base.OnActive();
        Open(_open, wanted?.TargetCostType ?? CostType.None);
    }

    /// <summary>In the middle of a run there is no time for more than the gems that are missing.</summary>
    public static bool IsInRun => WorldInfo.UISystemController is { ActiveMenuSet: UIMenuSet.InGame };

    /// <summary>Whether a purse leads here: not from the store to the store, nor before the first run, nor to shelves without its money.</summary>
    public static bool CanGo(CostType money) =>
        WorldInfo.UISystemController is { } ui
        && ui.CanOpen(Name)
        && ui.CanOpen(NameInRun)
        && FTUEManager.HasCompletedFTUEModule(FTUEModule.BaseRun)
        && MoneyPage.GetPacks(IsInRun ? CostType.Special : money).Count > 0;

    /// <summary>Leads to a page of the store, from within it too.</summary>
    /// <param name="money">What the player is after.</param>
    public static void GoTo(UGUITabType tab, CostType money = CostType.None)
    {
        if (WorldInfo.UISystemController is not { } ui)
            return;
        // The store would open below the dialogs.
        ui.LeaveDialogs(() =>
        {
            if (ui.ActiveMenu is UGUIStoreScreen store)
            {
                store.Open(tab, money);
                return;
            }
            StoreScreenConfigurationData.Value = IsInRun
                ? new(UGUITabType.Currency, CostType.Special)
                {
                    ShowPlayButton = false,
                    RestrictToCurrencyPage = true,
                    whiteListedRewardTypesParams = [RewardType.Gems],
                }
                : new(tab, money);
            ui.PushMenu(IsInRun ? NameInRun : Name);
        });
    }

    void OnTab(UGUITabType type)
    {
        Reports.Send("TabClicked", ("Source", type.ToString()));
        Reports.Send("shop", ("shop", type.ToString()));
        Open(type);
        ExplainPage();
    }

    internal void Open(UGUITabType type, CostType money = CostType.None)
    {
        if (!_tabs.Exists(tab => tab.Type == type && IsThere(type)))
            type = _tabs[0].Type;
        int before = _tabs.FindIndex(tab => tab.Type == _open),
            now = _tabs.FindIndex(tab => tab.Type == type);
        if (now != before)
            Kit.SlideIn(_tabs[now].Page.Object, fromRight: now > before);
        _open = type;
        var profile = GameProfile.SharedInstance.ProfileData;
        profile.HasSeenArtifactStore |= type == UGUITabType.Abilities;
        profile.HasSeenPowerupStore |= type == UGUITabType.Powers;
        foreach (var tab in _tabs)
        {
            tab.Page.Object.Active = tab.Type == type;
            Kit.SetChosen(tab.Face, tab.Type == type);
        }
        ShowNews();
        _tabs[now].Page.Refresh();
        if (money != CostType.None && _tabs[now].Page is MoneyPage page)
            page.Find(money);
    }

    void ShowNews()
    {
        foreach (var tab in _tabs)
            Kit.SetBadge(tab.News, tab.Type == _open ? 0 : tab.Page.News);
    }
}
