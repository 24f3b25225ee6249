namespace Zephyrine;

/// <summary>How much the player must move to steer by moving.</summary>
public enum HarmonyControlsSensitivityLevel
{
    Low,
    Medium,
    High,
}
