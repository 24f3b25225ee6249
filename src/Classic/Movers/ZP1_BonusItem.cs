namespace Zephyrine;

/// <summary>What can be picked up on the classic road.</summary>
public enum ClassicItem
{
    kBonusItemNone,
    kBonusItemCoin,
    kBonusItemCoinDouble,
    kBonusItemCoinTriple,
    kBonusItemCoinBonus,
    kBonusItemInvincibility,
    kBonusItemVacuum,
    kBonusItemBoost,

    /// <summary>The road never places this box; a level may.</summary>
    kBonusItemVdioBox,
}

/// <summary>A coin or a power that lies on a classic tile.</summary>
public sealed class ZP1_BonusItem : ZP1_MovingObject
{
    /// <summary>Degrees a second.</summary>
    const float Spin = -180;
    const float GreatestSpeed = 500;

    static readonly (string Model, int Value)[] _kinds =
    [
        ("", 0),
        ("coinYellow", 5),
        ("coinRed", 10),
        ("coinBlue", 15),
        ("pickupCoinBonus", 25),
        ("pickupInvincibility", 25),
        ("pickupVacuum", 25),
        ("pickupBoost", 25),
        ("pickupVideoBox", 25),
    ];

    public ClassicItem BonusType;

    /// <summary>Points for taking it.</summary>
    [Live]
    public int Value;

    /// <summary>The magnet pulls it.</summary>
    [Live]
    public bool isMagnetized;

    public bool IsACoin => BonusType is ClassicItem.kBonusItemCoin or ClassicItem.kBonusItemCoinDouble or ClassicItem.kBonusItemCoinTriple;

    public static ZP1_BonusItem? Instantiate(ClassicItem type, ZP1_PathElement tile)
    {
        var (model, value) = _kinds[(int)type];
        if (ClassicPools.Spawn("Pickups/" + model, tile.Object)?.Get<ZP1_BonusItem>() is not { } item)
            return null;
        item.ResetSimulation();
        item.Value = value;
        item.isMagnetized = false;
        item.MaxVelocityMagnitudeTotal = GreatestSpeed;
        item.AngularVelocity = Spin;
        tile.Items.Add(item);
        return item;
    }

    protected override void Update()
    {
        // An item that the magnet pulls waits while the runner is held, or it would fly past him and be lost.
        if (!isMagnetized || ZP1_GameController.SharedInstance is not { IsHeld: true })
            Simulate();
    }

    public void DestroySelf(ZP1_PathElement tile)
    {
        tile.Items.Remove(this);
        ClassicPools.Return(Object);
    }
}
