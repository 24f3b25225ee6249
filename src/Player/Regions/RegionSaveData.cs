namespace Zephyrine;

/// <summary>What the player's save says about one region.</summary>
public sealed class RegionSaveData : Record
{
    [Key("ID", Always = true)]
    public int RegionID = RegionManager.InvalidID;

    [Key("P", Always = true, Merge = Merge.Or)]
    public bool Purchased;

    /// <summary>The game has already started in this region once.</summary>
    [Key("DLAS", Always = true, Merge = Merge.Or)]
    public bool DidLoadAtStartup;
}
