namespace Zephyrine;

/// <summary>A hat or pet: its body, and the perk that it brings.</summary>
public abstract class WornData<TInfo> : StoreItemData<TInfo>
    where TInfo : WornBundleInfo, new()
{
    /// <summary>The templates of the body: in a run and in menus.</summary>
    public SceneObject? Prefab,
        MenuDataPrefab;

    /// <summary>Lit, unlit and see-through; a missing one leaves the model its own.</summary>
    public Material? DefaultMaterial,
        SimpleMaterial,
        TransMaterial;

    /// <summary>For menus, and for views in them that cut it off; without them it looks there as it does in a run.</summary>
    public Material? MenuMaterial,
        ClippedMenuMaterial;

    /// <summary>Leaves room for the hair, or for the character's own hat.</summary>
    public bool CanOverlapDefault;

    public override string DisplayName => BundleInfo.DisplayName ?? "";
    protected override string? PortraitURL => BundleInfo.PortraitURL;
    protected abstract string NoPower { get; }
    public string PowerDescription => BundleInfo.PowerDescription ?? NoPower;

    /// <summary>Hangs a copy on a figure, on the bone for what is worn there; null while its content is not here.</summary>
    public SceneObject? HangOn(SceneObject figure, CharacterAttachmentLocation location, int characterId)
    {
        if (Prefab.Live() is not { } template)
            return null;
        if (figure.Find(CharacterAttachmentData.GetAttachmentPointName(location)) is not { } bone)
        {
            KorvexLog.Warn(nameof(AttachmentManager), "{0} has no bone for {1}: {2} is left off", figure.Name, location, DisplayName);
            return null;
        }
        var worn = SceneObject.Instantiate(template, bone);
        (worn.Active, worn.LocalPosition, worn.LocalRotation) = (true, Vector3.Zero, Quaternion.Identity);
        Fit(worn, characterId);
        return worn;
    }

    /// <summary>Not all heads are alike.</summary>
    protected virtual void Fit(SceneObject worn, int characterId) { }
}
