/*
 * Holds a page's category ids and looks them up in CollectablesManager at each enumeration, in
 * their order, leaving out unknown ones.
 */
namespace Zephyrine;

/// <summary>Categories that the collection shows together.</summary>
public sealed class CollectableCategoryPage : Record
{
    [Key("DN")]
    public string DisplayName = "";

    [Key("PID")]
    public int ID = -1;

    [Key("CIDS")]
    public List<int> CategoryIds = [];

    public IEnumerable<CollectableCategory> Categories =>
        CategoryIds.Select(CollectablesManager.GetCollectableCategory).OfType<CollectableCategory>();
}
