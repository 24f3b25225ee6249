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

    /// <summary>
    /// For menus, and for views that cut off what stands out of them; without these materials the body looks as it does in a run.
    /// </summary>
    public Material? MenuMaterial,
        ClippedMenuMaterial;

    /// <summary>Whether the hair, or the hat of the character's own model, stays visible with this hat.</summary>
    public bool CanOverlapDefault;

    public override string DisplayName => BundleInfo.DisplayName ?? "";
    protected override string? PortraitURL => BundleInfo.PortraitURL;
    protected abstract string NoPower { get; }
    public string PowerDescription => BundleInfo.PowerDescription ?? NoPower;

    /// <summary>Hangs a copy on the figure's bone for a place on the body; null while the content is not loaded.</summary>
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
        worn.Active = true;
        worn.LocalPosition = Vector3.Zero;
        worn.LocalRotation = Quaternion.Identity;
        Fit(worn, characterId);
        return worn;
    }

    /// <summary>Adjusts the copy to a character, because not all heads are alike.</summary>
    protected virtual void Fit(SceneObject worn, int characterId) { }
}
