/*
 * Holds the catalogue that lookups, draws and category pages read. InitializeConfig registers the
 * handlers that collect picture bundles from a configuration text. Initialize takes the
 * definitions' bundle from the configuration, so that must be read before; it loads the bundle and
 * passes its text to ProcessCollectablesDefinitionText. That method rebuilds the lists, links
 * categories to their collectables, applies the configuration's overrides and then lets the user
 * data process pending finds. Write produces the text that this path reads.
 */
using System.Globalization;

namespace Zephyrine;

/// <summary>Knows all collectables, their categories and the pages that show them. They come in a bundle of their own.</summary>
public static class CollectablesManager
{
    /// <summary>
    /// CollectableKey and CategoryKey are only beginnings of keys, completed by a number as in
    /// "Collectables0"; PagesKey is a whole key that holds one list.
    /// </summary>
    const string LogChannel = nameof(CollectablesManager),
        CollectableKey = "Collectables",
        CategoryKey = "CollectableCategories",
        PagesKey = "CollectableCategoryPages";

    sealed class Catalogue
    {
        /// <summary>
        /// This list and the next are cleared and refilled in place, so a reference taken earlier
        /// shows the new definitions after a reload.
        /// </summary>
        public readonly List<CollectableData> Collectables = [];
        public readonly List<CollectableCategory> Categories = [];
        /// <summary>
        /// Replaced by a new list at each reload, so a reference taken earlier keeps showing the
        /// old pages.
        /// </summary>
        public List<CollectableCategoryPage> Pages = [];
        public readonly Dictionary<int, CollectablesBundleInfo> CategoryPictures = [],
            PagePictures = [];
        public float LoadProgress;
    }

    static readonly PerGame<Catalogue> _catalogue = new(() => new());

    public static List<CollectableData> Collectables => _catalogue.Value.Collectables;
    public static List<CollectableCategory> Categories => _catalogue.Value.Categories;
    public static List<CollectableCategoryPage> Pages => _catalogue.Value.Pages;

    /// <summary>
    /// Null for an unknown id; when an id occurs twice, the first record counts.
    /// </summary>
    public static CollectableData? GetCollectable(int id) => Collectables.Find(c => c.Id == id);

    public static CollectableCategory? GetCollectableCategory(int id) => Categories.Find(c => c.Id == id);

    /// <summary>The bundles with the pictures of a category and of a page.</summary>
    public static CollectablesBundleInfo? GetCollectableCategoryBundleInfo(int categoryId) =>
        _catalogue.Value.CategoryPictures.GetValueOrDefault(categoryId);

    public static CollectablesBundleInfo? GetCollectableCategoryPageBundleInfo(int pageId) =>
        _catalogue.Value.PagePictures.GetValueOrDefault(pageId);

    /// <summary>The share that is loaded, from 0 to 1; -1 after a failure.</summary>
    public static float GetDefinitionAssetBundleLoadProgress() => _catalogue.Value.LoadProgress;

    // Hats for complete categories

    internal static IEnumerable<CollectableCategory> WithHats => Categories.Where(c => c is { IsActiveCategory: true, AttachmentId: >= 0 });

    /// <summary>Whether the hat can be won with a category, or comes with the character.</summary>
    public static bool AttachmentUnlockIsAvailable(int attachmentId, int characterId = -1) =>
        WithHats.Any(c => c.AttachmentId == attachmentId)
        || CharacterManager.GetCharacterDataByCharacterId(characterId)?.IsPersonalAttachment(attachmentId) == true;

    /// <summary>Place and size of a category's picture: some are cut differently from the rest.</summary>
    public static (Vector3 Position, Vector3 Scale) GetOffsetPosForCollectableCategoryId(int categoryId) =>
        ConfigData.Latest<CollectablesUIPositionConfigData>().CollectablesCorrectionList.Find(c => c.Id == categoryId) is { } correction
            ? (correction.DesiredPosition, correction.DesiredScale)
            : (default, Vector3.One);

    // The configuration

    /// <summary>Call it before a configuration text is read: it registers what handles the lines.</summary>
    public static void InitializeConfig(PromoFile file)
    {
        // The handlers below keep this catalogue and fill it when their lines are read, after this
        // method has returned.
        var catalogue = _catalogue.Value;
        // Without clearing, pictures from an earlier configuration would stay, and an old page
        // entry would even block its successor, because pages are added with TryAdd.
        catalogue.CategoryPictures.Clear();
        catalogue.PagePictures.Clear();
        // The lookup itself is handed over, not a result, so it also finds bundles that later
        // lines add.
        ContentUpdater.SharedInstance.SetCatalogue(ContentUpdater.BundleType.Collectable, GetCollectableCategoryBundleInfo);
        // Of several lines for one category the last counts, unlike for pages.
        file.AddPromoLineHandler<CollectablesCategoryBundleConfigData>(line =>
            catalogue.CategoryPictures[line.BundleInfo.ID] = line.BundleInfo
        );
        file.AddPromoLineHandler<CollectablesCategoryPageBundleConfigData>(line =>
        {
            // Of several lines for one page the first counts.
            catalogue.PagePictures.TryAdd(line.BundleInfo.ID, line.BundleInfo);
        });
    }

    /// <summary>Applies the configuration's odds for collectables, and its choice of categories, to the definitions.</summary>
    public static void ProcessCollectableOverrides()
    {
        // A rate that the configuration does not name counts as 0.
        var rates = ConfigData.Latest<CollectablesSystemDropRateOverrideConfigData>().SystemDropRates;
        int normal = rates.GetValueOrDefault(DropRateTypes.Normal);
        var profile = GameProfile.SharedInstance.ProfileData;
        (profile.CollectableProbabilities, profile.CollectableSpecialProbabilities) = (
            [normal],
            [rates.GetValueOrDefault(DropRateTypes.Special)]
        );
        // The rate is in percent and the chest takes a share: 25 becomes 0.25.
        ConfigData.Latest<ChestDropRateConfigData>().EndGameChestArtifactVsToken = normal / 100f;

        var single = ConfigData.Latest<CollectablesIndividualOverrideConfigData>();
        // Overrides are written over the values of the definitions. A collectable that the
        // configuration does not name keeps its present weight, which may come from an earlier
        // call; only reading the definitions again brings back their own weights.
        foreach (var collectable in Collectables)
        {
            collectable.RarityChance = single.NormalDropRates.GetValueOrDefault(collectable.Id, collectable.RarityChance);
            collectable.RarityChanceSpecial = single.SpecialDropRates.GetValueOrDefault(collectable.Id, collectable.RarityChanceSpecial);
        }
        // Works like the weights: a category that is not named stays as active or inactive as it
        // is.
        var activities = ConfigData.Latest<CollectablesCategoryActiveOverrideConfigData>().CategoryActivities;
        foreach (var category in Categories)
            category.IsActiveCategory = activities.GetValueOrDefault(category.Id, category.IsActiveCategory);
    }

    // The definitions

    /// <summary>Loads the definitions; without them nothing drops.</summary>
    public static void Initialize()
    {
        var catalogue = _catalogue.Value;
        var info = ConfigData.Latest<CollectablesDefinitionBundleConfigData>().BundleInfo;
        // The content check accepts only a text whose definitions can be read. It stores nothing;
        // OnLoaded reads the text again to fill the catalogue.
        KorvexAssetBundleManager.LoadAssetBundle(
            info,
            OnLoaded,
            OnFailed,
            (_, share) => catalogue.LoadProgress = share,
            content: static thing => thing is TextAsset text && ReadDefinitions(text.Text) is not null
        );

        void OnLoaded(string name)
        {
            // Tells that the bundle has arrived; the definitions are read only after this.
            catalogue.LoadProgress = 1;
            if (KorvexAssetBundleManager.GetAssetBundleObjects(name)?.OfType<TextAsset>().FirstOrDefault() is { } text)
                ProcessCollectablesDefinitionText(text.Text);
            else
                KorvexLog.Error(LogChannel, "No Collectables Definition file in bundle");
            // Comes last, because the text belongs to the bundle's objects, which are unloaded
            // with it. The records made from the text stay.
            KorvexAssetBundleManager.UnloadAssetBundle(name, unloadAllObjects: true);
        }

        void OnFailed(string name, string error, string? url, bool isShipped)
        {
            catalogue.LoadProgress = -1;
            ErrorHandler.FatalError(ErrorHandler.BundleCollectablesSharedError, name, error, url, isShipped);
        }
    }

    public static void ProcessCollectablesDefinitionText(string text)
    {
        var catalogue = _catalogue.Value;
        // The old definitions go before the new text is checked, so a rejected text leaves the
        // catalogue empty.
        catalogue.Collectables.Clear();
        catalogue.Categories.Clear();
        catalogue.Pages = [];
        if (ReadDefinitions(text) is not { } data)
        {
            KorvexLog.Warn(LogChannel, "CollectablesManager::ProcessCollectablesDefinitionText() - Hashes are different.");
            ErrorHandler.FatalError(ErrorHandler.BundleCollectablesTextError);
            return;
        }
        // Collectables must be there before the categories, whose Collect searches them by id.
        catalogue.Collectables.AddRange(Numbered<CollectableData>(data, CollectableKey));
        catalogue.Categories.AddRange(Numbered<CollectableCategory>(data, CategoryKey));
        // Runs in the order of the definitions, which decides the category of a collectable that
        // is listed twice.
        foreach (var category in catalogue.Categories)
            category.Collect(catalogue.Collectables);
        // Pages are optional: without a list under this key there are none, and entries that are
        // not dictionaries are skipped.
        if (data.GetValueOrDefault(PagesKey) is List<object?> pages)
            catalogue.Pages = [.. pages.OfType<Dict>().Select(Read<CollectableCategoryPage>)];
        // The records are new and carry only the definitions' values, so the overrides must be
        // applied again after each reading.
        ProcessCollectableOverrides();
        // Stands at the end so that pending finds meet complete categories and final overrides.
        GameProfile.GetActiveUserData().ProcessPendingCollectablesFound();
    }

    /// <summary>Null when the text was changed since it was written.</summary>
    static Dict? ReadDefinitions(string text) =>
        Json.Read(text) is Dict wrapper && SaveLoad.Load(wrapper) ? wrapper[SaveLoad.DataDictKey] as Dict : null;

    /// <summary>Reads records whose keys are a name and a number, up to the first number that is missing.</summary>
    static IEnumerable<T> Numbered<T>(Dict data, string key)
        where T : Record, new()
    {
        // With the numbers 0, 1 and 3 only 0 and 1 are read, as the search ends at 2. A value that
        // is no dictionary is skipped without ending it.
        for (int i = 0; data.TryGetValue(key + i.ToString(CultureInfo.InvariantCulture), out object? value); i++)
            if (value is Dict dict)
                yield return Read<T>(dict);
    }

    static T Read<T>(Dict dict)
        where T : Record, new()
    {
        // The result of FromDict is not looked at: a record comes back in either case.
        T record = new();
        record.FromDict(dict);
        return record;
    }

    /// <summary>Writes the text of the definitions in the form that the game reads.</summary>
    public static string Write(
        IEnumerable<CollectableData> collectables,
        IEnumerable<CollectableCategory> categories,
        IEnumerable<CollectableCategoryPage> pages
    )
    {
        // Numbers start at 0 and have no gaps, as Numbered needs them; the order of the arguments
        // becomes the order in the catalogue.
        Dict data = [];
        foreach (var (i, collectable) in collectables.Index())
            data[CollectableKey + i.ToString(CultureInfo.InvariantCulture)] = collectable.ToDict();
        foreach (var (i, category) in categories.Index())
            data[CategoryKey + i.ToString(CultureInfo.InvariantCulture)] = category.ToDict();
        data[PagesKey] = pages.Select(object? (page) => page.ToDict()).ToList();
        // Save makes the wrapper that ReadDefinitions checks with SaveLoad.Load, so the bare data
        // would not do.
        return Json.Write(SaveLoad.Save(data));
    }
}
