namespace Zephyrine;

/// <summary>
/// A coin or another thing on the track that the runner can take. Its manager moves it each frame, so that hundreds cost little. Helpers
/// that collect for the runner hear of it by <see cref="RunnerMeter.Collecting"/> and call <see cref="DoCoinCollection"/> from where they
/// are.
/// </summary>
public sealed class BonusItem : Component
{
    /// <summary>Degrees a second.</summary>
    const float CoinSpin = -300;

    /// <summary>How long a coin lingers with its face to the player before it hurries over its edge: a row never thins out to a line.</summary>
    const float Linger = 0.36f;

    /// <summary>The magnet's settings count in steps of this many seconds, one for each frame.</summary>
    const float MagnetStep = 0.02f;

    /// <summary>The shadow lies below a thing by this share of its height above the ground.</summary>
    const float ShadowDrop = 0.95f;

    /// <summary>A missed thing shrinks from so many metres behind the runner, and is gone at so many.</summary>
    const float MissedFrom = 0.6f,
        MissedTo = 1.8f;

    /// <summary>
    /// A coin so many metres away has this share of its size, and grows to its full one as it comes near: at full size, a far row would
    /// look like a rope.
    /// </summary>
    const float FarSize = 0.7f,
        FarFrom = 22,
        WholeAt = 8;

    /// <summary>Along a cable coins hang close before the camera.</summary>
    const float SizeOnCable = 0.8f;

    /// <summary>The soft shadow on the ground.</summary>
    public SceneObject? Shadow;

    Pool? _pool;
    BonusItemDeferredSetupData _wish;

    // Kept here: asking the scene object for its place in each frame would cost time for hundreds of coins.
    Vector3 _place;
    float _turn,
        _size,
        _fullSize = 1;

    /// <summary>What the piece of the track asked for: kind, place and time.</summary>
    public ref readonly BonusItemDeferredSetupData Wish => ref _wish;
    public BonusItemType BonusType => _wish.ItemType;
    public bool IsTrackCoin => IsCoin(BonusType);
    public bool HasBeenCollected { get; private set; }

    /// <summary>Once a magnet has caught a coin, it keeps coming.</summary>
    public bool IsMagnetized { get; private set; }

    public static bool IsCoin(BonusItemType type) => type is BonusItemType.Coin or BonusItemType.CoinDouble or BonusItemType.CoinTriple;

    /// <summary>Takes an item from the pool and puts it where the piece asked for it, still hidden; null when the pool is empty.</summary>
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
        item._pool = pool;
        item._wish = wish;
        item.HasBeenCollected = false;
        item.IsMagnetized = false;
        item._size = 1;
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
    /// Turns a coin by the time since its piece asked for it, so that a row turns in step although its coins are made in different frames.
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

    /// <summary>
    /// Sets its size: coins are smaller when far ahead, and all things shrink behind the runner, where a missed one would lie large before the
    /// camera.
    /// </summary>
    public void Resize(SceneObject runner)
    {
        var way = runner.Position - _place;
        float behind = Vector3.Dot(way, runner.Forward);
        float metres = way.Length();
        // What is farther away than WholeAt can seem to be behind the runner and still lie ahead, round two corners.
        float size =
            IsMagnetized ? 1
            : metres > WholeAt && IsTrackCoin ? Space.Lerp(1, FarSize, MathF.Min(1, (metres - WholeAt) / (FarFrom - WholeAt)))
            : metres > WholeAt || behind < MissedFrom ? 1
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
