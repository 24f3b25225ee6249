namespace Zephyrine;

/// <summary>Keeps the things that lie on the track beside coins ready, each kind in a pool of its own.</summary>
public sealed class PickupPrefabManager : Component
{
    const string LogChannel = nameof(PickupPrefabManager);

    /// <summary>What a kind looks like.</summary>
    public sealed class PickupPoolItem
    {
        public BonusItemType BonusItem;
        public SceneObject? Prefab;
        public int InitialPoolSize = 2;

        [Live]
        public Pool? Pool;
    }

    static readonly PerGame<PickupPrefabManager?> _instance = new();

    public List<PickupPoolItem> Pickups = [];

    public static PickupPrefabManager? Instance => _instance.Value;

    protected override void Created()
    {
        _instance.Value ??= this;
        DailyCollectablesManager.Instance.Refreshed += RenewTotem;
        Initialize();
    }

    protected override void Destroyed() => DailyCollectablesManager.Instance.Refreshed -= RenewTotem;

    /// <summary>Makes all pools anew; things that lie on the track are gone.</summary>
    public void Initialize()
    {
        foreach (var item in Pickups)
            Fill(item);
        RenewTotem();
    }

    /// <summary>Puts the totem of a new day into its pool; all other things stay.</summary>
    public void RenewTotem()
    {
        var totem = PlayerServices.Current.Totems.Model;
        var item = Pickups.Find(p => p.BonusItem == BonusItemType.Totem);
        if (item?.Prefab == totem)
            return;
        if (item is null)
            Pickups.Add(item = new() { BonusItem = BonusItemType.Totem });
        item.Prefab = totem;
        Fill(item);
    }

    void Fill(PickupPoolItem item)
    {
        item.Pool?.Clear();
        item.Pool = item.Prefab is { } prefab ? new(prefab, item.InitialPoolSize, parent: Object) : null;
    }

    public static Pool? GetPoolForType(BonusItemType type)
    {
        var item = Instance?.Pickups.Find(p => p.BonusItem == type);
        KorvexLog.ErrorIf(item is null, LogChannel, "No KorvexGameObjectPool for BonusItemType: {0}", type);
        return item?.Pool;
    }
}
