namespace Zephyrine;

/// <summary>How often the player has found one collectable, and how many of the finds were paid.</summary>
public sealed class CollectableFoundData : Record
{
    public enum CollectableFoundState
    {
        CollectFound_NotFound,
        CollectFound_FoundNotViewed,
        CollectFound_FoundAndViewed,
    }

    [Key("CollectableId", Always = true)]
    public int CollectableId = -1;

    [Key("NumFound", Always = true, Merge = Merge.Max)]
    public int NumFound;

    [Key("NumRewarded", Always = true, Merge = Merge.Max)]
    public int NumRewarded;

    [Key("FoundState", Always = true, Merge = Merge.Max)]
    public CollectableFoundState FoundState;
}
