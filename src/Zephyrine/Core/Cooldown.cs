namespace Zephyrine;

public enum CooldownType { None, Time }

/// <summary>Keeps something from happening again too soon.</summary>
public sealed class Cooldown : Record
{
    const int Unset = -1;

    /// <summary>Only a cooldown of time is ever active.</summary>
    [Key("T")] public CooldownType Type;
    /// <summary>Seconds.</summary>
    [Key("L")] public int CooldownLength = Unset;
    /// <summary>Seconds since 1970.</summary>
    [Key("S")] public int CooldownStartValue = Unset;

    public bool IsCooldownActive() => Type == CooldownType.Time && CooldownLength != Unset && CooldownStartValue != Unset
        && KorvexDateTimeHelper.GetUnixTime() - CooldownStartValue < CooldownLength;

    public void StartCooldown() => CooldownStartValue = Type == CooldownType.Time ? (int)KorvexDateTimeHelper.GetUnixTime() : Unset;
}
