namespace Content;

/// <summary>From which quality of track pieces on a solid is shown.</summary>
public enum Detail
{
    Always,
    Medium,
    High,
}
