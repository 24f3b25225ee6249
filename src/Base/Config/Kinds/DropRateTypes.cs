namespace Zephyrine;

/// <summary>The two occasions on which collectables drop.</summary>
public enum DropRateTypes
{
    Normal,
    Special,
}
