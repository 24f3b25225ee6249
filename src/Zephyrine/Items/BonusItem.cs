namespace Zephyrine;

/// <summary>
/// Something on the track that the runner can take. Its manager moves it each frame, so that hundreds cost little. Others who
/// may take it for the runner hear <see cref="RunnerMeter.Collecting"/> and call <see cref="DoCoinCollection"/> from where
/// they are.
/// </summary>
public sealed class BonusItem : Component
{
    /// <summary>Degrees a second.</summary>
    const float CoinSpin = -300;
    /// <summary>The magnet's settings count in steps of this many seconds, one for each frame.</summary>
    const float MagnetStep = 0.02f;
    /// <summary>Share of its height at which a thing's shadow lies below it.</summary>
    const float ShadowDrop = 0.95f;

    /// <summary>The soft shadow on the ground.</summary>
    public SceneObject? Shadow;

    Pool? _pool;
    BonusItemDeferredSetupData _wish;

    /// <summary>What was asked for.</summary>
    public ref readonly BonusItemDeferredSetupData Wish => ref _wish;
    public BonusItemType BonusType => _wish.ItemType;
    public bool IsTrackCoin => IsCoin(BonusType);
    public bool HasBeenCollected { get; private set; }
    /// <summary>Once a magnet has caught a coin, it keeps coming.</summary>
    public bool IsMagnetized { get; private set; }

    public static bool IsCoin(BonusItemType type) => type is BonusItemType.Coin or BonusItemType.CoinDouble or BonusItemType.CoinTriple;

    /// <summary>Takes one from a pool and puts it where it was asked for, still hidden; null when there is none to be had.</summary>
    public static BonusItem? Instantiate(Pool? pool, in BonusItemDeferredSetupData wish)
    {
        if (pool?.Spawn(wish.StartPosition, wish.StartRotation, activate: false) is not { } made) return null;
        if (made.Get<BonusItem>() is not { } item)
        {
            KorvexLog.Error("BonusItem", "BonusItem Prefab doesn't have a BonusItemScript {0}", made);
            pool.Despawn(made);
            return null;
        }
        (item._pool, item._wish, item.HasBeenCollected, item.IsMagnetized) = (pool, wish, false, false);
        return item;
    }

    /// <summary>Gives it back to its pool.</summary>
    public void DestroySelf()
    {
        if (_pool?.Despawn(Object) != true) Object.Destroy();
        (_pool, _wish) = (null, default);
    }

    public void SetVisibility(bool visible) => Object.Active = visible;

    public void SetShadowEnabled(bool enable)
    {
        if (Shadow is null) return;
        Shadow.Active = enable && ZPQualitySettingsManager.BonusItemShadows == ZPQualitySettings.PickupBlobShadow.On;
        Shadow.LocalPosition = new(0, -ShadowDrop * _wish.HeightAboveGround, 0);
    }

    /// <summary>A frame on the track.</summary>
    public void DoUpdate(ZPRunnerPawn runner)
    {
        if (!Object.Active) return;
        if (IsTrackCoin) Spin();
        DoCoinCollection(runner.PositionForCoinCollection, runner);
        if (!HasBeenCollected) runner.Meter.Collect(this);
    }

    /// <summary>Turns a coin as far as it would have come since it was asked for: so a row turns in step, however slowly it was made.</summary>
    public void Spin() => Object.LocalRotation = _wish.StartRotation * Space.FromAngles(0, (float)(CoinSpin * (Time.Now - _wish.TimeWhenQueuedToAdd) % 360), 0);

    /// <summary>Draws a coin to a place if a magnet is on, and takes what lies in reach of that place.</summary>
    public void DoCoinCollection(Vector3 from, ZPRunnerPawn runner)
    {
        if (HasBeenCollected) return;
        float distanceSq = Vector3.DistanceSquared(from, Object.Position), reachSq = runner.Meter.CalcPickupDistance(IsTrackCoin, IsMagnetized);
        var settings = BonusItemProtoData.SharedInstance;
        if (IsTrackCoin && distanceSq < settings.VacuumRangeRadius2 && (IsMagnetized || runner.Powers.IsAnyVacuumActive()))
        {
            IsMagnetized = true;
            float speed = MathF.Min(settings.VacuumStrength / distanceSq, settings.VacuumCoinVelocityMax);
            Object.Position = Space.MoveTowards(Object.Position, from, speed * MagnetStep);
        }
        if (distanceSq > reachSq) return;
        HasBeenCollected = true;
        if (IsTrackCoin) Flourish.Show("Coin", Object.Position);
        runner.TheGame.Tally.NotifyItemPickedUp(BonusType);
        runner.Audio.PlayFX(BonusType switch
        {
            BonusItemType.Gem or BonusItemType.Collectable => AudioManager.Effects.angelWings,
            BonusItemType.MegaCoin => AudioManager.Effects.cymbalCrash,
            _ => AudioManager.Effects.none,
        });
    }
}
