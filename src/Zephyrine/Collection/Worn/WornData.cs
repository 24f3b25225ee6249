namespace Zephyrine;

/// <summary>A hat or pet: its body, and the perk that it brings.</summary>
public abstract class WornData<TInfo> : StoreItemData<TInfo> where TInfo : WornBundleInfo, new()
{
    /// <summary>The templates of the body: in a run and in menus.</summary>
    public SceneObject? Prefab, MenuDataPrefab;
    /// <summary>Lit, unlit and see-through; a missing one leaves the model its own.</summary>
    public Material? DefaultMaterial, SimpleMaterial, TransMaterial;
    /// <summary>Leaves room for the hair, or for the character's own hat.</summary>
    public bool CanOverlapDefault;

    public override string DisplayName => BundleInfo.DisplayName ?? "";
    protected override string? PortraitURL => BundleInfo.PortraitURL;
    protected abstract string NoPower { get; }
    public string PowerDescription => BundleInfo.PowerDescription ?? NoPower;
}
