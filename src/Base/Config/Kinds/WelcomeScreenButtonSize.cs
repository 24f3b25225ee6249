namespace Zephyrine;

/// <summary>The size of the buttons of the welcome screen.</summary>
public enum WelcomeScreenButtonSize
{
    Large = 1,
    Medium,
    Small,
}
