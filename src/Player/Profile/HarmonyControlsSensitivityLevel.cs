namespace Zephyrine;

/// <summary>How much a player who steers with headphones must move.</summary>
public enum HarmonyControlsSensitivityLevel
{
    Low,
    Medium,
    High,
}
