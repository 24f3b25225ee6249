namespace Zephyrine;

public enum CooldownType
{
    None,
    Time,
}

/// <summary>Keeps something from happening again too soon.</summary>
public sealed class Cooldown : Record
{
    const int Unset = -1;

    /// <summary>Only a cooldown of time is ever active.</summary>
    [Key("T")]
    public CooldownType Type;

    /// <summary>Seconds.</summary>
    [Key("L")]
    public int CooldownLength = Unset;

    /// <summary>Seconds since 1970.</summary>
    [Key("S")]
    public int CooldownStartValue = Unset;

    public Cooldown() { }

    /// <param name="seconds">Makes a cooldown of time, not yet started.</param>
    public Cooldown(int seconds) => (Type, CooldownLength) = (CooldownType.Time, seconds);

    /// <summary>It has a length and was started, whether or not it is over.</summary>
    public bool IsCooldownEnabled() => CooldownLength != Unset && CooldownStartValue != Unset;

    public bool IsCooldownActive() =>
        Type == CooldownType.Time && IsCooldownEnabled() && KorvexDateTimeHelper.GetUnixTime() - CooldownStartValue < CooldownLength;

    public void StartCooldown() => CooldownStartValue = Type == CooldownType.Time ? (int)KorvexDateTimeHelper.GetUnixTime() : Unset;
}
