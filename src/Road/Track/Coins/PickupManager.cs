namespace Zephyrine;

/// <summary>Decides what lies on the track beside coins. Chests wait for their time: one after each while of running.</summary>
public sealed class PickupManager : TrackItemManager
{
    const string LogChannel = nameof(PickupManager);
    const int DefaultPickupsToCreatePerFrame = 1;

    static readonly PerGame<PickupManager?> _instance = new();

    readonly List<BonusItemTypeProbability> _kinds = [];
    float _secondsBetweenChests;
    int _chestProbability;
    bool _chestsAreOn;

    public static PickupManager? Instance => _instance.Value;
    static ChestDropRateConfigData Chests => ConfigData.Latest<ChestDropRateConfigData>();

    /// <summary>What the run may place, in the order of the draw.</summary>
    public IReadOnlyList<BonusItemTypeProbability> AvailableItemProbabilities => _kinds;

    protected override int PerFrame => DefaultPickupsToCreatePerFrame;

    protected override Pool? PoolOf(BonusItemType type) => PickupPrefabManager.GetPoolForType(type);

    protected override void OnCollected(BonusItem item, ZPRunnerPawn runner)
    {
        if (item.BonusType == BonusItemType.Totem)
            runner.TrackMgr.Root?.Items.OnTotemPicked();
        item.DestroySelf();
    }

    protected override void Created()
    {
        KorvexLog.ErrorIf(Instance is not null, LogChannel, "There should only ever be one instance of PickupManager");
        _instance.Value = this;
    }

    /// <summary>A run begins.</summary>
    /// <param name="changes">What this kind of run places more or less often.</param>
    public void PrepareForRun(PlayerStats player, List<BonusItemTypeProbability> changes)
    {
        var settings = BonusItemProtoData.SharedInstance;
        _kinds.Clear();
        Set(BonusItemType.MegaCoin, settings.ProbabilityCoinBonus);
        Set(BonusItemType.Shield, settings.ProbabilityShield);
        Set(BonusItemType.Vacuum, settings.ProbabilityVacuum);
        Set(BonusItemType.Boost, settings.ProbabilityBoost);
        Set(
            BonusItemType.Gem,
            ConfigData.Latest<GemProbabilityConfigData>().GemProbabilities is { Count: > 0 } some
                ? some[TrackSystem.GetRandom().Range(0, some.Count)]
                : settings.ProbabilityGem
        );
        Set(BonusItemType.Collectable, 0, maxAllowed: 1);

        // A new player waits for his first chest no longer than for the others.
        (_secondsBetweenChests, _chestProbability, _chestsAreOn) = (
            MathF.Min(player.SecondsBetweenChests, Chests.MaxPlayTimeBetweenChests),
            Chests.ChestProbability,
            false
        );
        foreach (var change in changes)
            if (change.ItemType == BonusItemType.Collectable)
                _chestProbability = change.ItemProbability;
            else if (change.ItemType != BonusItemType.None)
                Set(change.ItemType, change.ItemProbability);
        // Tokens that the player cannot use are not placed.
        if (Find(BonusItemType.TokenCharacter) is not null && !RewardDataManager.AllowCharacterTokens)
            Set(BonusItemType.TokenCharacter, 0, maxAllowed: 0);
        if (Find(BonusItemType.TokenRegion) is not null && !RewardDataManager.AllowRegionTokens)
            Set(BonusItemType.TokenRegion, 0, maxAllowed: 0);
    }

    void Set(BonusItemType type, int weight, int maxAllowed = -1)
    {
        var kind = Find(type);
        if (kind is null)
            _kinds.Add(kind = new() { ItemType = type });
        (kind.ItemProbability, kind.MaxAllowed) = (weight, maxAllowed);
    }

    BonusItemTypeProbability? Find(BonusItemType type)
    {
        foreach (var kind in _kinds)
            if (kind.ItemType == type)
                return kind;
        return null;
    }

    /// <summary>What lies at a place that the track offers; mostly nothing.</summary>
    public BonusItemType DeterminePickupItemTypeToPlace()
    {
        var random = TrackSystem.GetRandom();
        float chance = random.Value;
        int total = 0;
        foreach (var kind in _kinds)
            total += kind.ItemProbability;
        if (total <= 0 || chance >= BonusItemProtoData.SharedInstance.ProbabilityBonusItem)
            return BonusItemType.None;
        int draw = random.Range(0, total);
        foreach (var kind in _kinds)
            if ((draw -= kind.ItemProbability) < 0)
                return kind.ItemType;
        return BonusItemType.None;
    }

    /// <summary>A frame of running has passed.</summary>
    public void UpdateProbabilities(float seconds)
    {
        _secondsBetweenChests -= seconds;
        if (_secondsBetweenChests > 0 || _chestsAreOn)
            return;
        _chestsAreOn = true;
        Set(BonusItemType.Collectable, _chestProbability, maxAllowed: 1);
    }

    /// <param name="count">How many of the kind the run has brought, this one included.</param>
    public void OnItemPickedUp(BonusItemType type, int count)
    {
        if (Find(type) is not { ItemProbability: > 0, MaxAllowed: > 0 } kind || count < kind.MaxAllowed)
            return;
        kind.ItemProbability = 0;
        KorvexLog.Log(LogChannel, "Disabiling Item: {0}", type);
        if (type != BonusItemType.Collectable)
            return;
        _secondsBetweenChests = TrackSystem.GetRandom().Range(Chests.MinPlayTimeBetweenChests, Chests.MaxPlayTimeBetweenChests);
        _chestsAreOn = false;
    }

    /// <summary>The wait for the next chest goes on in the next run.</summary>
    public void OnGameOver(PlayerStats player) => player.SecondsBetweenChests = _secondsBetweenChests;
}
