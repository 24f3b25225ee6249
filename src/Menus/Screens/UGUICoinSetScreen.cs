namespace Zephyrine;

/// <summary>How the coins on the road look. The track takes a new choice at once.</summary>
[Menu("UGUICoinSet")]
public sealed class UGUICoinSetScreen : ZPMenu
{
    const string LogChannel = "UICoinSetScreen";
    const float CellWidth = 318,
        CellHeight = 430,
        SpinOfActive = -45;

    sealed record Cell(CoinSetBundleInfo Info, Picture Plate, ModelView View, DeedButton Deed)
    {
        public bool HasFailed { get; set; }
        public CoinSet? Set { get; set; }
    }

    readonly Dictionary<int, Cell> _cells = [];
    ScrollView _list = null!;

    protected override string Title => "金币样式";

    static CoinSetManager Coins => CoinSetManager.SharedInstance!;

    static CoinSetBundleInfo[] Offered => [.. CoinSetCatalogue.Shared.GetCoinSetBundleInfosToShowInDesiredOrder().Distinct()];

    protected override void Build(SceneObject page)
    {
        _list = Kit.List(
            page,
            Frame.Fill(24, 20, 24, ZPMenu.BarHeight + 20),
            new Layout
            {
                Columns = 2,
                Gap = new(24, 24),
                Top = 6,
                Bottom = 6,
            }
        );
        page.Add(new EachSecond(Look));
    }

    /// <summary>Another configuration may offer other coins.</summary>
    void Look()
    {
        if (_cells.Values.Select(static cell => cell.Info).SequenceEqual(Offered))
            return;
        Clear();
        Fill();
    }

    public override void OnActive()
    {
        base.OnActive();
        Look();
    }

    void Fill()
    {
        Coins.CoinSetBundleLoadCompletedEvent += OnLoaded;
        Coins.CoinSetBundleLoadFailedEvent += OnFailed;
        Coins.CoinSetBundleLoadProgressEvent += OnProgress;
        Coins.CoinSetWillBeUnloadedEvent += OnUnloading;
        Coins.PrimaryPooledCoinSetChangedEvent += OnChanged;
        foreach (var info in Offered)
        {
            var place = Frame.At(Frame.Top, 0, 0, CellWidth, CellHeight);
            var plate = Kit.Picture(_list.Content!.Object, "Plate_Parchment", place, info.DisplayName);
            Kit.Picture(plate.Object, "Plate_Sky", Frame.Fill(20, 148, 20, 20));
            var view = Kit.Model(plate.Object, Frame.Fill(20, 148, 20, 20), share: 0.72f);
            (view.Heading, view.Down) = (150, 0);
            Kit.Text(plate.Object, info.DisplayName, Frame.Below(48, 98, 16), 38, Kit.Gold);
            _cells[info.CoinSetId] = new(
                info,
                plate,
                view,
                DeedButton.Create(plate.Object, Frame.At(Frame.Bottom, 0, 18, CellWidth - 44, 76), 36)
            );
            Coins.LoadCoinSetBundle(info);
        }
        Refresh();
    }

    public override void OnInactive()
    {
        Clear();
        base.OnInactive();
    }

    protected override void Destroyed() => Clear();

    void Clear()
    {
        if (_cells.Count == 0 || !Coins.IsAlive())
            return;
        Coins.CoinSetBundleLoadCompletedEvent -= OnLoaded;
        Coins.CoinSetBundleLoadFailedEvent -= OnFailed;
        Coins.CoinSetBundleLoadProgressEvent -= OnProgress;
        Coins.CoinSetWillBeUnloadedEvent -= OnUnloading;
        Coins.PrimaryPooledCoinSetChangedEvent -= OnChanged;
        foreach (var (id, cell) in _cells)
        {
            cell.Plate.Object.Destroy();
            Coins.UnloadCoinSetBundle(id);
        }
        _cells.Clear();
    }

    void OnLoaded(CoinSet set)
    {
        if (!_cells.TryGetValue(set.CoinSetId, out var cell))
            return;
        cell.Set = set;
        // There is no ground on which the coin could throw its shadow.
        cell.View.Show(set.SingleCoinPrefab)?.Get<BonusItem>()?.SetShadowEnabled(false);
        Refresh();
    }

    void OnProgress(int id, float share)
    {
        if (_cells.TryGetValue(id, out var cell) && cell.Set is null)
            cell.Deed.Offer("Button_Dark", $"加载中 {share:0%}", null);
    }

    /// <param name="isUnwanted">Nobody waited for it any more.</param>
    void OnFailed(int id, bool isUnwanted)
    {
        if (isUnwanted || !_cells.TryGetValue(id, out var cell))
            return;
        KorvexLog.Warn(LogChannel, "Failed to load coin set:{0}", id);
        cell.HasFailed = true;
        Refresh();
    }

    void TryAgain(Cell cell)
    {
        cell.HasFailed = false;
        Coins.LoadCoinSetBundle(cell.Info);
        Refresh();
    }

    void OnUnloading(int id)
    {
        if (!_cells.TryGetValue(id, out var cell))
            return;
        cell.Set = null;
        cell.View.Show(null);
    }

    void OnChanged(int before, int now) => Refresh();

    void Refresh()
    {
        foreach (var (id, cell) in _cells)
        {
            bool isActive = id == Coins.PrimaryPooledCoinSetId;
            cell.Plate.Sprite = Kit.Sprite(isActive ? "Card_Gold" : "Plate_Parchment");
            cell.View.Spin = isActive ? SpinOfActive : 0;
            if (isActive)
                cell.Deed.Offer("Button_Wood", "使用中", null, "Check");
            else if (cell.Set is { } set)
                cell.Deed.Offer("Button_Green", "使用", () => Choose(set));
            else if (cell.HasFailed)
                cell.Deed.Offer("Button_Blue", "重试", () => TryAgain(cell));
            else
                cell.Deed.Offer("Button_Dark", "加载中……", null);
        }
    }

    static void Choose(CoinSet set)
    {
        KorvexLog.Log(LogChannel, "Clicked button for coinset:{0}", set.CoinSetId);
        Coins.MakeLoadedCoinSetNewPrimaryPooled(set);
        GameProfile.GetActiveUserData().PreferredCoinSetID = set.CoinSetId;
        ZPPersistentData.Instance.SetPendingSerialize();
    }
}
