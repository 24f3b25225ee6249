/*
 * Offers the coin sets of the catalogue in a grid, loads each one's bundle to show its coin as a
 * model, and lets the player make a loaded set the one in use. Refresh compares the cells with
 * what is offered now, rebuilds them through Clear and Fill when they differ, and then sets each
 * cell's plate, spin and button from its state. Fill attaches the manager's events and asks for
 * the bundles; the handlers pass through Tell, which changes one cell and calls Refresh again.
 * Clear detaches the events and unloads the bundles when the screen goes inactive or is destroyed.
 */
namespace Zephyrine;

/// <summary>How the coins on the road look. The track takes a new choice at once.</summary>
[Menu("UGUICoinSet")]
public sealed class UGUICoinSetScreen : ZPMenu
{
    const string LogChannel = "UICoinSetScreen";
    const float CellWidth = 318,
        CellHeight = 430,
        SpinOfActive = -45;

    /// <summary>
    /// The info and the widgets are fixed when the cell is made; the fields below change as the
    /// manager reports, and Refresh picks the button from them.
    /// </summary>
    sealed record Cell(CoinSetBundleInfo Info, Picture Plate, ModelView View, DeedButton Deed)
    {
        /// <summary>Null until it has come.</summary>
        public CoinSet? Set;

        /// <summary>Share of it that has come.</summary>
        public float Progress;
        /// <summary>
        /// Set by a failure that was still waited for, and cleared by TryAgain. It decides the
        /// button only while Set is null.
        /// </summary>
        public bool HasFailed;
    }

    /// <summary>
    /// Keyed by CoinSetId. Cells are added and removed only all together, so their order stays that
    /// of Offered, on which the comparison in Refresh relies.
    /// </summary>
    readonly Dictionary<int, Cell> _cells = [];
    SceneObject _list = null!;

    protected override string Title => "金币样式";

    static CoinSetManager Coins => CoinSetManager.SharedInstance!;

    /// <summary>
    /// Read anew at each use. A repeated info would get only one cell, so without Distinct the
    /// comparison in Refresh would fail every time and reload everything.
    /// </summary>
    static CoinSetBundleInfo[] Offered => [.. CoinSetCatalogue.Shared.GetCoinSetBundleInfosToShowInDesiredOrder().Distinct()];

    protected override void Build(SceneObject page) =>
        _list = Kit.List(page, Frame.Fill(24, 20, 24, BarHeight + 20), Layout.Grid(2, 24, Frame.Top, edge: 6)).Content!.Object;

    protected override void Refresh()
    {
        // Another configuration may offer other coins.
        if (!_cells.Values.Select(static cell => cell.Info).SequenceEqual(Offered))
        {
            Clear();
            Fill();
        }
        foreach (var (id, cell) in _cells)
        {
            bool isActive = id == Coins.PrimaryPooledCoinSetId;
            cell.Plate.Sprite = Kit.Sprite(isActive ? "Card_Gold" : "Plate_Parchment");
            cell.View.Spin = isActive ? SpinOfActive : 0;
            // The order of these cases matters: the set in use gets no action even though it is
            // loaded, and a loaded one can be chosen whatever happened before. While loading, a
            // Progress of 0.42 reads 42%, and 0 shows no number.
            if (isActive)
                cell.Deed.Offer("Button_Wood", "使用中", null, "Check");
            else if (cell.Set is { } set)
                cell.Deed.Offer("Button_Green", "使用", () => Choose(set));
            else if (cell.HasFailed)
                cell.Deed.Offer("Button_Blue", "重试", () => TryAgain(cell));
            else
                cell.Deed.Offer("Button_Dark", cell.Progress > 0 ? $"加载中 {cell.Progress:0%}" : "加载中……", null);
        }
    }

    void Fill()
    {
        // Attached before the first load is asked for, so that no report can be missed.
        Coins.CoinSetBundleLoadCompletedEvent += OnLoaded;
        Coins.CoinSetBundleLoadFailedEvent += OnFailed;
        Coins.CoinSetBundleLoadProgressEvent += OnProgress;
        Coins.CoinSetWillBeUnloadedEvent += OnUnloading;
        foreach (var info in Offered)
            _cells[info.CoinSetId] = MakeCell(info);
        // A loop of its own, because a report leads to Refresh: with only some of the cells made,
        // that would find them different from Offered and start all over.
        foreach (var cell in _cells.Values)
            Coins.LoadCoinSetBundle(cell.Info);
    }

    Cell MakeCell(CoinSetBundleInfo info)
    {
        // Everything else in the cell hangs below this plate, so Clear has only the plate to
        // destroy.
        var plate = Kit.Picture(_list, "Plate_Parchment", Frame.At(Frame.Top, 0, 0, CellWidth, CellHeight), info.DisplayName);
        Kit.Picture(plate.Object, "Plate_Sky", Frame.Fill(20, 148, 20, 20));
        var view = Kit.Model(plate.Object, Frame.Fill(20, 148, 20, 20), share: 0.72f);
        (view.Heading, view.Down) = (150, 0);
        Kit.Text(plate.Object, info.DisplayName, Frame.Below(48, 98, 16), 38, Kit.Gold);
        return new(info, plate, view, DeedButton.Create(plate.Object, Frame.At(Frame.Bottom, 0, 18, CellWidth - 44, 76), 36));
    }

    /// <summary>
    /// Leaving gives the bundles back. The cells are then empty, so the next Refresh finds them
    /// different from Offered and fills them again.
    /// </summary>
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
        // Detached before anything is unloaded, or OnUnloading could run Refresh over cells whose
        // plates are already destroyed.
        Coins.CoinSetBundleLoadCompletedEvent -= OnLoaded;
        Coins.CoinSetBundleLoadFailedEvent -= OnFailed;
        Coins.CoinSetBundleLoadProgressEvent -= OnProgress;
        Coins.CoinSetWillBeUnloadedEvent -= OnUnloading;
        foreach (var (id, cell) in _cells)
        {
            cell.Plate.Object.Destroy();
            Coins.UnloadCoinSetBundle(id);
        }
        _cells.Clear();
    }

    /// <summary>Something has become of a set, which may be none of those that are shown.</summary>
    void Tell(int id, Action<Cell> change)
    {
        if (!_cells.TryGetValue(id, out var cell))
            return;
        change(cell);
        Refresh();
    }

    void OnLoaded(CoinSet set) => Tell(set.CoinSetId, cell =>
        {
            cell.Set = set;
            // There is no ground on which the coin could throw its shadow.
            cell.View.Show(set.SingleCoinPrefab)?.Get<BonusItem>()?.SetShadowEnabled(false);
        });

    void OnProgress(int id, float share) => Tell(id, cell => cell.Progress = share);

    /// <param name="isUnwanted">Nobody waited for it any more.</param>
    void OnFailed(int id, bool isUnwanted) => Tell(id, cell =>
        {
            // The cell keeps its state, so no retry is offered for a load that was given up on
            // purpose.
            if (isUnwanted)
                return;
            KorvexLog.Warn(LogChannel, "Failed to load coin set:{0}", id);
            cell.HasFailed = true;
        });

    /// <summary>
    /// Forgetting the set takes away the button that would choose it, so Choose cannot be handed a
    /// set that is on its way out.
    /// </summary>
    void OnUnloading(int id) => Tell(id, static cell =>
        {
            cell.Set = null;
            cell.View.Show(null);
        });

    /// <summary>
    /// The state is reset before the load is asked for, so that a failure reported during the call
    /// is not wiped out afterwards.
    /// </summary>
    static void TryAgain(Cell cell)
    {
        (cell.HasFailed, cell.Progress) = (false, 0);
        Coins.LoadCoinSetBundle(cell.Info);
    }

    /// <summary>
    /// Reached only from a cell whose Set is present. The manager takes the set at once, while the
    /// profile keeps just its id and is marked to be saved.
    /// </summary>
    static void Choose(CoinSet set)
    {
        KorvexLog.Log(LogChannel, "Clicked button for coinset:{0}", set.CoinSetId);
        Coins.MakeLoadedCoinSetNewPrimaryPooled(set);
        GameProfile.GetActiveUserData().PreferredCoinSetID = set.CoinSetId;
        ZPPersistentData.Instance.SetPendingSerialize();
    }
}
