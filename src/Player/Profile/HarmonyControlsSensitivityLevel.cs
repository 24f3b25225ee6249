namespace Zephyrine;

/// <summary>How much a player who steers by moving must move.</summary>
public enum HarmonyControlsSensitivityLevel
{
    Low,
    Medium,
    High,
}
