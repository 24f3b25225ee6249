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

    /// <summary>How long a coin lingers with its face to the player before it hurries over its edge: a row never thins out to a line.</summary>
    const float Linger = 0.36f;

    /// <summary>The magnet's settings count in steps of this many seconds, one for each frame.</summary>
    const float MagnetStep = 0.02f;

    /// <summary>Share of its height at which a thing's shadow lies below it.</summary>
    const float ShadowDrop = 0.95f;

    /// <summary>Metres behind the runner from where to where a missed coin shrinks away.</summary>
    const float MissedFrom = 0.6f,
        MissedTo = 1.8f;

    /// <summary>Share of its size that a coin has from how many metres on, and metres at which it has come to all of it: else a row becomes a rope.</summary>
    const float FarSize = 0.7f,
        FarFrom = 22,
        WholeAt = 8;

    /// <summary>Along a cable coins hang close before the camera.</summary>
    const float SizeOnCable = 0.8f;

    /// <summary>The soft shadow on the ground.</summary>
    public SceneObject? Shadow;

    Pool? _pool;
    BonusItemDeferredSetupData _wish;

    // Hundreds lie there: what does not change from frame to frame is worked out once.
    Vector3 _place;
    float _turn,
        _size,
        _fullSize = 1;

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
        if (pool?.Spawn(wish.StartPosition, wish.StartRotation, activate: false) is not { } made)
            return null;
        if (made.Get<BonusItem>() is not { } item)
        {
            KorvexLog.Error("BonusItem", "BonusItem Prefab doesn't have a BonusItemScript {0}", made);
            pool.Despawn(made);
            return null;
        }
        (item._pool, item._wish, item.HasBeenCollected, item.IsMagnetized, item._size) = (pool, wish, false, false, 1);
        (item._place, item._turn) = (wish.StartPosition, Space.ToAngles(wish.StartRotation).Y + SpinAt(-wish.TimeWhenQueuedToAdd));
        item._fullSize = item.IsTrackCoin && wish.Owner is { Definition.IsZipLine: true } ? SizeOnCable : 1;
        if (item.IsTrackCoin)
            made.LocalScale = new(item._fullSize);
        return item;
    }

    /// <summary>Gives it back to its pool.</summary>
    public void DestroySelf()
    {
        if (_pool?.Despawn(Object) != true)
            Object.Destroy();
        (_pool, _wish) = (null, default);
    }

    public void SetVisibility(bool visible) => Object.Active = visible;

    public void SetShadowEnabled(bool enable)
    {
        if (Shadow is null)
            return;
        Shadow.Active = enable && ZPQualitySettingsManager.BonusItemShadows == ZPQualitySettings.PickupBlobShadow.On;
        Shadow.LocalPosition = new(0, -ShadowDrop * _wish.HeightAboveGround, 0);
    }

    /// <summary>Degrees that every coin has turned at a moment since the start.</summary>
    public static float SpinAt(double seconds) => (float)(CoinSpin * seconds % 360);

    /// <summary>
    /// Turns a coin as far as it would have come since it was asked for: so a row turns in step, however slowly it was made.
    /// </summary>
    /// <param name="view">Degrees to which the player looks.</param>
    public void Turn(float spin, float view)
    {
        float turn = float.DegreesToRadians(_turn + spin - view);
        Object.LocalRotation = Quaternion.CreateFromAxisAngle(
            Vector3.UnitY,
            float.DegreesToRadians(view) + turn - Linger * MathF.Sin(2 * turn)
        );
    }

    /// <summary>Far coins are smaller, and a missed one would lie large before the camera, across whatever follows the runner.</summary>
    public void Resize(SceneObject runner)
    {
        var way = runner.Position - _place;
        float behind = Vector3.Dot(way, runner.Forward);
        float metres = way.Length();
        // What is farther off than that may lie ahead, round two corners.
        float size =
            IsMagnetized ? 1
            : metres > WholeAt ? Space.Lerp(1, FarSize, MathF.Min(1, (metres - WholeAt) / (FarFrom - WholeAt)))
            : behind < MissedFrom ? 1
            : MathF.Max(0, (MissedTo - behind) / (MissedTo - MissedFrom));
        if (size == _size)
            return;
        _size = size;
        Object.LocalScale = new(size * _fullSize);
    }

    /// <summary>Draws a coin to a place if a magnet is on, and takes what lies in reach of that place.</summary>
    public void DoCoinCollection(Vector3 from, in Grasp grasp)
    {
        float distanceSq = Vector3.DistanceSquared(from, _place);
        if (distanceSq > grasp.FarthestSq || HasBeenCollected)
            return;
        if (IsTrackCoin && (IsMagnetized || grasp.HasMagnet))
        {
            IsMagnetized = true;
            var settings = BonusItemProtoData.SharedInstance;
            float speed = MathF.Min(settings.VacuumStrength / distanceSq, settings.VacuumCoinVelocityMax);
            Object.Position = _place = Space.MoveTowards(_place, from, speed * MagnetStep);
        }
        if (grasp.IsBelow && !IsMagnetized || distanceSq > (IsTrackCoin ? grasp.CoinReachSq : grasp.ItemReachSq))
            return;
        HasBeenCollected = true;
        var runner = grasp.Runner;
        if (IsTrackCoin)
            Flourish.Show("Coin", Object.Position, carrier: runner.Object);
        runner.TheGame.Tally.NotifyItemPickedUp(BonusType);
        if (BonusType == BonusItemType.Gem)
            AudioManager.Instance?.Play(Noise.gem);
        runner.Audio.PlayFX(
            BonusType switch
            {
                BonusItemType.Collectable => AudioManager.Effects.angelWings,
                BonusItemType.MegaCoin => AudioManager.Effects.cymbalCrash,
                _ => AudioManager.Effects.none,
            }
        );
    }
}
