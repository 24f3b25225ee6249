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

    readonly Dictionary<UGUITabType, (StorePage Page, Label News)> _pages = [];
    Tabs<UGUITabType> _tabs = null!;
    Label _only = null!;
    SceneObject _play = null!,
        _shelves = null!;

    protected override string Title => "商店";
    protected override FTUEScreen Explains =>
        _tabs.Chosen switch
        {
            UGUITabType.Abilities => FTUEScreen.Upgrades,
            UGUITabType.Powers => FTUEScreen.PowerUps,
            UGUITabType.Perks => FTUEScreen.Perks,
            _ => FTUEScreen.Undefined,
        };

    /// <summary>Enter marks a tab, not a ware: a player who presses it once too often must not buy anything.</summary>
    public override Control? Main => _tabs.Button;

    protected override void Build(SceneObject page)
    {
        _only = Kit.Text(page, "获得更多钻石", Frame.At(Frame.Top, 0, TabTop, WareCard.Width, TabHeight), 58, Kit.Gold, name: "Only");
        _only.Object.Active = false;
        _shelves = Kit.Node(page, "Shelves", Frame.Fill());
        var row = Kit.Row(page, "Tabs", Frame.At(Frame.Top, 0, TabTop, WareCard.Width, TabHeight), TabGap);
        _tabs = new(row, (WareCard.Width + TabGap) / 5 - TabGap, TabHeight, 36);
        Add(UGUITabType.Deals, "特惠", new DealPage());
        Add(UGUITabType.Currency, "货币", new MoneyPage());
        Add(UGUITabType.Abilities, "能力", new AbilityPage());
        Add(UGUITabType.Powers, "技能", new PowerPage());
        Add(UGUITabType.Perks, "药水", new PotionPage());
        _play = AddPlay(page, StartGame);

        void Add(UGUITabType type, string text, StorePage shelf)
        {
            Kit.Node(_shelves, type.ToString(), Frame.Fill()).Add(shelf).Build(TabHeight - TabTop + 10);
            _pages[type] = (shelf, Kit.Badge(_tabs.Add(type, text, shelf.Object, () => OnTab(type), type + "Tab")));
        }
    }

    /// <summary>Whether the store has the page: where the configuration has switched potions off, they have no shelf.</summary>
    bool IsThere(UGUITabType type) => _pages.ContainsKey(type) && (type != UGUITabType.Perks || PotionsManager.Config.IsEnabled);

    /// <summary>The deals stand in for a page that is not there.</summary>
    void Turn(UGUITabType type, bool slides = true) => _tabs.Choose(IsThere(type) ? type : UGUITabType.Deals, slides);

    public override void OnActive()
    {
        var wanted = StoreScreenConfigurationData.Value;
        StoreScreenConfigurationData.Value = null;
        if (wanted is not null)
        {
            _only.Object.Active = wanted.RestrictToCurrencyPage;
            foreach (var (page, _) in _pages.Values)
                page.Limits = wanted;
            Turn(wanted.TabTypeParam, slides: false);
        }
        _tabs.Keep(type => !_only.Object.Active && IsThere(type));
        _play.Active = !IsInRun && wanted is not { ShowPlayButton: false };
        _shelves.Area!.Frame = Frame.Fill(bottom: _play.Active ? PlayHeight : 0);
        base.OnActive();
        Open(_tabs.Chosen, wanted?.TargetCostType ?? CostType.None);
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
        Reports.Send("shop", ("shop", type.ToString()));
        Open(type);
        ExplainPage();
    }

    internal void Open(UGUITabType type, CostType money = CostType.None)
    {
        Turn(type);
        var profile = GameProfile.SharedInstance.ProfileData;
        profile.HasSeenArtifactStore |= type == UGUITabType.Abilities;
        profile.HasSeenPowerupStore |= type == UGUITabType.Powers;
        Refresh();
        var page = _pages[_tabs.Chosen].Page;
        page.Refresh();
        if (money != CostType.None)
            (page as MoneyPage)?.Find(money);
    }

    protected override void Refresh()
    {
        foreach (var (type, (page, news)) in _pages)
            Kit.SetBadge(news, type == _tabs.Chosen ? 0 : page.News);
    }
}
