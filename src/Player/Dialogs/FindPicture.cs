/*
 * Shows a question mark until the atlas of the collectable's category has loaded, then swaps in
 * the collectable's own icon; the atlas is given back on destruction.
 */
namespace Zephyrine;

/// <summary>The picture of a collectable, which comes with those of its category.</summary>
public sealed class FindPicture : Component
{
    CollectableData? _find;
    /// <summary>
    /// Not null only if Load went on to subscribe and request the atlas, so Destroyed knows whether
    /// to undo both.
    /// </summary>
    CollectablesBundleInfo? _pictures;
    Picture _picture = null!;

    static CollectableAtlases Atlases => CollectableAtlases.SharedInstance;

    public static SceneObject Create(SceneObject parent, int collectable, Frame frame)
    {
        var picture = Kit.Picture(parent, "powerup_question_mark", frame, "Icon");
        var find = picture.Object.Add(new FindPicture { _picture = picture, _find = CollectablesManager.GetCollectable(collectable) });
        find.Load();
        return picture.Object;
    }

    void Load()
    {
        if (_find is null || (_pictures = CollectablesManager.GetCollectableCategoryBundleInfo(_find.CategoryId)) is null)
            return;
        // Comes before the request, or an atlas that completes within the call would be missed.
        Atlases.OnLoadingCompleted += OnLoaded;
        Atlases.LoadAtlas(_pictures);
    }

    void OnLoaded(int category, bool isPage)
    {
        // Pages, other categories and an atlas without this icon leave the question mark.
        if (!isPage && category == _find!.CategoryId && Atlases.GetAtlas(_pictures)?.Find(_find.IconName) is { } sprite)
            _picture.Sprite = sprite;
    }

    protected override void Destroyed()
    {
        if (_pictures is null)
            return;
        Atlases.OnLoadingCompleted -= OnLoaded;
        Atlases.UnloadAtlas(_pictures);
    }
}
