namespace Zephyrine;

/// <summary>A pet that runs along. The one without a number means "none".</summary>
public sealed class CharacterPetData : WornData<PetBundleInfo>
{
    public const int InvalidId = -1;

    public int PetId => BundleInfo.PetId;

    /// <summary>The character to which the pet belongs; -1 for a pet that any character can have.</summary>
    public int CharacterId => BundleInfo.CharacterId;
    public override string ProductId => BundleInfo.StoreInApp ?? "";
    protected override string PortraitURLFolderName => "Pets";
    protected override string NoPower => "这宠物不带技能加成";

    /// <summary>Beside a large character the pet may have to stand farther off.</summary>
    protected override void Fit(SceneObject worn, int characterId)
    {
        if (
            CharacterManager.GetCharacterDataByCharacterId(characterId)?.PetData.Find(p => p.CharacterId == characterId) is
            { Scale: > 0 } fit
        )
            fit.Place(worn);
    }
}
