/*
 * Keeps two lists that start empty and are handed out themselves, so adding to one changes what
 * its lookup finds.
 */
namespace Zephyrine;

/// <summary>Knows all collectables and their categories.</summary>
public static class CollectablesManager
{
    sealed class Catalogue
    {
        public readonly List<CollectableData> Collectables = [];
        public readonly List<CollectableCategory> Categories = [];
    }

    static readonly PerGame<Catalogue> _catalogue = new(() => new());

    public static List<CollectableData> Collectables => _catalogue.Value.Collectables;
    public static List<CollectableCategory> Categories => _catalogue.Value.Categories;
    /// <summary>
    /// Scans from the front: the first of equal ids wins, and an unknown id gives null.
    /// </summary>
    public static CollectableData? GetCollectable(int id) => Collectables.Find(c => c.Id == id);
    public static CollectableCategory? GetCollectableCategory(int id) => Categories.Find(c => c.Id == id);
}
