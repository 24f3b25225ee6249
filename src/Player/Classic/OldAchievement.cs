namespace Zephyrine;

/// <summary>The progress of a classic achievement.</summary>
public sealed class OldAchievement : Record
{
    [Key("achievementId")]
    public string Id = "";

    /// <summary>A number, or its text.</summary>
    [Key("percentComplete")]
    public object? Percent;
}
