namespace Zephyrine;

/// <summary>Keeps the coins of one coin set ready for the track: the primary one.</summary>
public sealed class CoinSetManager : Component
{
    public const int INVALID_COIN_SET_ID = -1, DEFAULT_SHIPPED_COIN_SET_ID = 0;
    const string LogChannel = nameof(CoinSetManager), SetFolder = "CoinSets";
    /// <summary>Coins of each value that are made ahead.</summary>
    const int DefaultCoinsToPool = 90;

    static readonly PerGame<CoinSetManager?> _instance = new();

    readonly Pool?[] _pools = new Pool?[3];

    public static CoinSetManager? SharedInstance => _instance.Value;
    /// <summary>Per cent of the places for coins that get one.</summary>
    public static float GlobalCoinDropPercentage => 100;

    public int PrimaryPooledCoinSetId { get; private set; } = INVALID_COIN_SET_ID;

    /// <summary>Told the set before, or -1, and the new one.</summary>
    public event Action<int, int>? PrimaryPooledCoinSetChangedEvent;

    protected override void Created() => _instance.Value = this;

    protected override void Started()
    {
        if (PrimaryPooledCoinSetId == INVALID_COIN_SET_ID) MakeLoadedCoinSetNewPrimaryPooledById(DEFAULT_SHIPPED_COIN_SET_ID);
    }

    /// <summary>From now on the track takes its coins from this set, also those that lie there already.</summary>
    public bool MakeLoadedCoinSetNewPrimaryPooledById(int id)
    {
        if (id == PrimaryPooledCoinSetId) return false;
        if (Resources.All<SceneObject>(SetFolder).Select(s => s.Get<CoinSet>()).FirstOrDefault(s => s?.CoinSetId == id) is not { } set)
        {
            KorvexLog.Error(LogChannel, "there is no coin set {0}: set {1} stays", id, PrimaryPooledCoinSetId);
            return false;
        }
        var old = (Pool?[])_pools.Clone();
        for (int i = 0; i < _pools.Length; i++) _pools[i] = set.Coins[i] is { } coin ? new(coin, DefaultCoinsToPool, parent: Object) : null;
        int before = PrimaryPooledCoinSetId;
        PrimaryPooledCoinSetId = id;
        if (before != INVALID_COIN_SET_ID) CoinManager.Instance?.ReplaceAllActiveCoinsWithNewPrimaryPooledCoin();
        foreach (var pool in old) pool?.Clear();
        PrimaryPooledCoinSetChangedEvent?.Invoke(before, id);
        return true;
    }

    public Pool? RequestCoinPoolFromPrimaryCoinSet(BonusItemType type) => BonusItem.IsCoin(type) ? _pools[(int)type] : null;
}
