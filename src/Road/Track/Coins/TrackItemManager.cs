namespace Zephyrine;

/// <summary>
/// Makes the things that pieces of the track ask for, a few each frame, and moves them until the runner takes them or their
/// piece goes.
/// </summary>
public abstract class TrackItemManager : Component
{
    readonly List<BonusItemDeferredSetupData> _wishes = [];
    readonly List<BonusItem> _onTrack = [];

    /// <summary>Things made in one frame.</summary>
    protected abstract int PerFrame { get; }
    public IReadOnlyList<BonusItem> OnTrack => _onTrack;

    /// <summary>False while the pools are not filled yet.</summary>
    protected virtual bool IsReady => true;

    /// <summary>The pool of a kind, or null.</summary>
    protected abstract Pool? PoolOf(BonusItemType type);

    /// <summary>The runner has taken an item. It no longer lies on the track.</summary>
    protected abstract void OnCollected(BonusItem item, ZPRunnerPawn runner);

    public void Ask(in BonusItemDeferredSetupData wish) => _wishes.Add(wish);

    protected override void Update()
    {
        if (ZPWorldInfo.RunnerGame is { IsGameActive: true, IsPaused: false, Stage.TheRunner: { IsDead: false } runner })
            Move(runner);
        if (IsReady)
            Create(PerFrame);
    }

    void Move(ZPRunnerPawn runner)
    {
        var grasp = runner.Meter.GetGrasp();
        var (place, spin, view) = (
            runner.PositionForCoinCollection,
            BonusItem.SpinAt(Time.Now),
            runner.TheGame.Stage.TheCamera?.Object.Angles.Y ?? 0
        );
        for (int i = _onTrack.Count - 1; i >= 0; i--)
        {
            var item = _onTrack[i];
            if (!item.Object.Active)
                continue;
            if (item.IsTrackCoin)
                item.Turn(spin, view);
            item.DoCoinCollection(place, grasp);
            if (!item.HasBeenCollected)
                runner.Meter.Collect(item, grasp);
            if (!item.HasBeenCollected)
            {
                item.Resize(runner.Object);
                continue;
            }
            Forget(i);
            OnCollected(item, runner);
        }
    }

    void Create(int count)
    {
        count = Math.Min(count, _wishes.Count);
        for (int i = 0; i < count; i++)
            if (Make(_wishes[i]) is { } item)
                _onTrack.Add(item);
        _wishes.RemoveRange(0, count);
    }

    BonusItem? Make(in BonusItemDeferredSetupData wish)
    {
        var item = BonusItem.Instantiate(PoolOf(wish.ItemType), wish);
        if (item is null)
            KorvexLog.Error(GetType().Name, "Failed to Instantiate item of type:{0} failed to return new object", wish.ItemType);
        else
            wish.Owner.Items.Add(item);
        return item;
    }

    /// <summary>Replaces every item by a new one of the same kind; one that cannot be made is gone.</summary>
    protected void RenewAll()
    {
        for (int i = _onTrack.Count - 1; i >= 0; i--)
        {
            var old = _onTrack[i];
            var wish = old.Wish with { StartPosition = old.Object.Position };
            Remove(i);
            if (Make(wish) is { } item)
                _onTrack.Add(item);
        }
    }

    /// <summary>Removes all items of a piece, and those that it still waits for.</summary>
    public void Clear(TrackPiece piece)
    {
        for (int i = _wishes.Count - 1; i >= 0; i--)
            if (ReferenceEquals(_wishes[i].Owner, piece))
                _wishes.RemoveAt(i);
        for (int i = _onTrack.Count - 1; i >= 0; i--)
            if (ReferenceEquals(_onTrack[i].Wish.Owner, piece))
                Remove(i);
    }

    protected void Remove(int index)
    {
        var item = _onTrack[index];
        Forget(index);
        item.DestroySelf();
    }

    void Forget(int index)
    {
        var item = _onTrack[index];
        item.Wish.Owner.Items.Forget(item);
        // The order does not matter: the last item fills the gap, so that no others have to move.
        _onTrack[index] = _onTrack[^1];
        _onTrack.RemoveAt(_onTrack.Count - 1);
    }
}
