namespace Zephyrine;

/// <summary>The rules of a run that a kind of game may change.</summary>
public sealed class GameRunnerSettings : Record
{
    /// <summary>Revivals that are offered in a run; below 0 for no limit.</summary>
    [Key("SMC")]
    public int SaveMeCount = -1;

    [Key("HSE")]
    public bool HeadStartEnabled = true;

    [Key("PMM")]
    public float PowerMeterMultiplier = 1;

    /// <summary>A power that replaces the character's own; a negative number leaves that.</summary>
    [Key("RPO")]
    public int RunnerPowerOverride = -2;

    /// <summary>Items that the track offers more or less often than usual.</summary>
    [Key("BIP", Keep = true)]
    public List<BonusItemTypeProbability> BonusItemProbability = [];

    [Key("CSO")]
    public int CoinSetOverride = -1;

    [Key("ATS")]
    public bool AccelerateTimeScale;

    [Key("AC")]
    public float AccelerationCeiling = 2;

    [Key("AL")]
    public float AccelerationLerp = 0.00025f;
}
