namespace Zephyrine;

/// <summary>How the player gets a power.</summary>
public enum UnlockType
{
    None,
    Character,
    Level,
    Purchase,
    Default,
    FTUEObjective,
}

/// <summary>A power that a full meter readies, and that the player fires.</summary>
public sealed class BasePower : Record
{
    public const int NoCharacter = -1;

    /// <summary>What a kind of power gives. An instant one is over in the frame in which it is fired.</summary>
    readonly record struct Kind(BonusItemType Item, bool IsInstant, StatType Artifacts = StatType.Total);

    static readonly Dictionary<string, Kind> _kinds = new()
    {
        ["InstaBoltPower"] = new(BonusItemType.Bolt, false, StatType.BoltDistance),
        ["InstaBoostPower"] = new(BonusItemType.Boost, false, StatType.BoostDistance),
        ["InstaMagnetPower"] = new(BonusItemType.Vacuum, false, StatType.MagnetDuration),
        ["InstaShieldPower"] = new(BonusItemType.Shield, false, StatType.ShieldDuration),
        ["InstaCoinBonus"] = new(BonusItemType.MegaCoin, true),
        ["InstaGemBonus"] = new(BonusItemType.Gem, true),
        ["InstaScoreBonus"] = new(BonusItemType.ScoreBonus, true),
    };

    /// <summary>The name of one of the kinds.</summary>
    [Key("Type", Always = true, Required = true)]
    public string Type = "";

    [Key("Title")]
    public string Title = "Empty";

    [Key("IconName")]
    public string IconName = "";

    [Key("Description")]
    public string Description = "Empty";

    [Key("BuffDescription")]
    public string BuffDescription = "Make better with Gems";

    [Key("Cost")]
    public int Cost = 1;

    /// <summary>Metres, seconds or a number of things, depending on the kind.</summary>
    [Key("Value")]
    public double Duration = 1;

    [Key("CostType")]
    public CostType CostType;

    /// <summary>The improvement that the player can buy for it.</summary>
    [Key("ProtoBuff")]
    public Buff ProtoBuff = new();

    [Key("PID")]
    public int PowerID;

    [Key("UnlockType")]
    public UnlockType Unlock;

    /// <summary>The number of the character, or the rank, with which the power comes.</summary>
    [Key("UnlockValue")]
    public int UnlockValue = -1;

    [Key("BoundCharacter")]
    public int BoundCharacter = NoCharacter;

    /// <summary>Makes the meter longer for a strong power; 0 leaves that to the run.</summary>
    [Key("SlowPowerMeterMultiplier")]
    public float SlowPowerMeterMultiplier = 1;
    public bool Active;

    public BonusItemType GetBonusItemTypeForPower() => _kinds.TryGetValue(Type, out var kind) ? kind.Item : BonusItemType.None;

    public override bool FromDict(Dict dict) => base.FromDict(dict) && _kinds.ContainsKey(Type);

    public void Activate()
    {
        Active = true;
        var (item, isInstant, artifacts) = _kinds[Type];
        double length = ApplyBuff(Duration);
        if (!isInstant)
            length = GameProfile.GetStatValue(artifacts, (float)length);
        if (item is BonusItemType.Boost or BonusItemType.Vacuum or BonusItemType.Shield)
            length = PlayerServices.Current.Totems.GetPowerUpIncrementedBuffValue(length);
        WorldInfo.TheRun?.Runner?.Powers.Fire(item, length);
    }

    /// <summary>Called once a frame while the power runs; false when it has ended.</summary>
    public bool Update()
    {
        if (
            !_kinds[Type].IsInstant
            && (
                WorldInfo.TheRun is not { } game
                || game.Runner is { IsDead: false } runner && runner.Powers.IsPowerActive(GetBonusItemTypeForPower())
            )
        )
        {
            return true;
        }
        Deactivate();
        return false;
    }

    /// <summary>Ends the power. A bought improvement is used up with it.</summary>
    public void Deactivate()
    {
        Active = false;
        GameProfile.GetActiveUserData().ConsumeBuffUse(BuffType.Powerup, PowerID);
        WorldInfo.UISystemController?.UIHUDController?.SetPowerCount();
    }

    double ApplyBuff(double value) =>
        GameProfile.GetActiveUserData().findActiveBuff(BuffType.Powerup, PowerID) is not { } buff
            ? value
            : buff.statValueType switch
            {
                StatValueType.Percent => value * buff.statValue,
                StatValueType.Absolute => buff.statValue,
                _ => value + buff.statValue,
            };
}
