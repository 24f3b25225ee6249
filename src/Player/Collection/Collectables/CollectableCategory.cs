/*
 * Describes one category of the definitions and links it to its collectables. FromDict fills the
 * keyed fields, among them the list of ids. Collect must follow once the collectables are read: it
 * turns the ids into CollectableList and derives RegionId. Until then that list is empty and the
 * region is -1.
 */
namespace Zephyrine;

/// <summary>Collectables that belong together; a player who finds all of them gets a hat.</summary>
public sealed class CollectableCategory : Record
{
    const int AnyRegion = -1;

    [Key("Id", Default = 0)]
    public int Id = -1;

    [Key("Name")]
    public string? Name;

    [Key("DisplayName")]
    public string? DisplayName;

    [Key("CollectPhrase")]
    public string? CollectPhrase;

    [Key("IconName")]
    public string? IconName;

    [Key("Seasonal")]
    public bool IsSeasonalCategory;

    [Key("Active", Default = false)]
    public bool IsActiveCategory = true;

    [Key("AttachmentId", Default = 0)]
    public int AttachmentId = -1;

    [Key("AttachUnlockDesc")]
    public string? AttachUnlockDesc;

    [Key("AttachCongratsTitle")]
    public string? AttachCongratsTitle;

    [Key("AttachCongratsDesc")]
    public string? AttachCongratsDesc;

    [Key("AttachCongratsQuestion")]
    public string? AttachCongratsQuestion;

    [Key("CollectableIdList", Always = true)]
    public List<int> CollectableIdList = [];

    public List<CollectableData> CollectableList { get; private set; } = [];

    /// <summary>The region where all of them lie; -1 when they lie in several.</summary>
    public int RegionId { get; private set; } = AnyRegion;

    public override bool FromDict(Dict dict)
    {
        // The keyed fields are read first, so that a "Title" wins over a "DisplayName".
        base.FromDict(dict);
        if (dict.ContainsKey("Title"))
            DisplayName = DictionaryHelper.ReadString(dict, "Title");
        return true;
    }

    /// <summary>Finds the category's collectables in the list of all.</summary>
    public void Collect(List<CollectableData> all)
    {
        // Keeps the order of the ids and leaves out an id without a collectable.
        CollectableList = [.. CollectableIdList.Select(id => all.Find(c => c.Id == id)).OfType<CollectableData>()];
        // A collectable that several categories list belongs to the last one that collected it.
        foreach (var collectable in CollectableList)
            collectable.CategoryId = Id;
        // Regions 3 and 3 give 3; regions 3 and 4, or an empty list, give -1.
        RegionId = CollectableList.Select(c => c.CollectableRegionId).Distinct().ToArray() is [var only] ? only : AnyRegion;
    }
}
