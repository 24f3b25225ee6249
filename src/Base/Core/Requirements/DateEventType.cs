namespace Zephyrine;

/// <summary>How often a date window comes round.</summary>
public enum DateEventType
{
    Daily,
    Weekly,
    Monthly,
    Annually,
    OneShot,
}
