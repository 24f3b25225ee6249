using System.Globalization;

namespace Zephyrine;

/// <summary>The list of all collectables, in a bundle of its own.</summary>
[Line("CollectablesDefinitionInfo", 45, 1222)]
public sealed class CollectablesDefinitionBundleConfigData : BundleConfigData<CollectablesBundleInfo>;

/// <summary>A page of collectable categories, in a bundle of its own.</summary>
[Line("CollectablesCategoryPageInfo", 46, 1223)]
public sealed class CollectablesCategoryPageBundleConfigData : BundleConfigData<CollectablesBundleInfo>;

/// <summary>The pictures of one collectable category, in a bundle of their own.</summary>
[Line("CollectablesCategoryInfo", 47, 1224)]
public sealed class CollectablesCategoryBundleConfigData : BundleConfigData<CollectablesBundleInfo>;

/// <summary>Switches collectable categories on and off; the body is the map itself.</summary>
[Line("CollectablesCategoryActivity", 10, 1221)]
public sealed class CollectablesCategoryActiveOverrideConfigData : ConfigData
{
    public Dictionary<int, bool> CategoryActivities = [];

    public override Dict ToDict()
    {
        Dict dict = [];
        foreach (var (category, active) in CategoryActivities)
            dict[category.ToString()] = active;
        return dict;
    }

    public override bool FromDict(Dict dict)
    {
        CategoryActivities = [];
        foreach (var (key, value) in dict)
            if (int.TryParse(key, out int category))
                CategoryActivities[category] = bool.TryParse(value?.ToString(), out bool active) && active;
        return true;
    }
}

/// <summary>Per cent by which a drop grows rarer with the number already found.</summary>
[Line("CollectablesDuplicateRarity", 10, 1221)]
public sealed class CollectablesDuplicateRarityOverrideConfigData : ConfigData
{
    [Key("NDR")]
    public Dictionary<int, float> NormalDuplicateRarities = [];

    [Key("SDR")]
    public Dictionary<int, float> SpecialDuplicateRarities = [];

    /// <summary>Here the numbers may also stand as text.</summary>
    public override bool FromDict(Dict dict)
    {
        (NormalDuplicateRarities, SpecialDuplicateRarities) = (Read("NDR"), Read("SDR"));
        return true;

        Dictionary<int, float> Read(string key)
        {
            Dictionary<int, float> rarities = [];
            foreach (var (count, percent) in dict.GetValueOrDefault(key) as Dict ?? [])
                if (int.TryParse(count, out int most))
                    rarities[most] = float.TryParse(Stored.TextOf(percent), CultureInfo.InvariantCulture, out float value) ? value : 0;
            return rarities;
        }
    }
}

/// <summary>Rarities of single collectables.</summary>
[Line("CollectablesIndividual", 10, 1221)]
public sealed class CollectablesIndividualOverrideConfigData : ConfigData
{
    [Key("NDR")]
    public Dictionary<int, int> NormalDropRates = [];

    [Key("SDR")]
    public Dictionary<int, int> SpecialDropRates = [];
}

/// <summary>How often a collectable drops at all, per cent.</summary>
[Line("CollectablesSystemDropRate", 10, 1221)]
public sealed class CollectablesSystemDropRateOverrideConfigData : ConfigData
{
    [Key("SDR")]
    public Dictionary<DropRateTypes, int> SystemDropRates = [];
}

/// <summary>Corrects where and how large collectable categories are shown.</summary>
[Line("CollectablesUIPositions", 48, 1239)]
public sealed class CollectablesUIPositionConfigData : ConfigData
{
    [Key("E", IsIdle = true)]
    public bool IsEnabled;

    [Key("CCLDK")]
    public List<CollectablesUIConfigData> CollectablesCorrectionList = [];
}

/// <summary>The correction of one collectable category.</summary>
public sealed class CollectablesUIConfigData : Record
{
    [Key("IDK")]
    public int Id;

    [Key("DPK", Always = true)]
    public Vector3 DesiredPosition;

    [Key("DSK", Always = true)]
    public Vector3 DesiredScale = Vector3.One;
}
