namespace Zephyrine;

/// <summary>What this start is to the player's device.</summary>
public enum InstallStatus { Undefined, NewUpdate, NewInstall, CurrentInstall }
