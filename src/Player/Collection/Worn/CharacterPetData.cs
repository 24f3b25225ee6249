namespace Zephyrine;

/// <summary>A pet that runs along. The one without a number stands for none.</summary>
public sealed class CharacterPetData : WornData<PetBundleInfo>
{
    public const int InvalidId = -1;

    public int PetId => BundleInfo.PetId;

    /// <summary>The character that brings it along; -1 for one that anybody can have.</summary>
    public int CharacterId => BundleInfo.CharacterId;
    public override string ProductId => BundleInfo.StoreInApp ?? "";
    protected override string PortraitURLFolderName => "Pets";
    protected override string NoPower => "这宠物不带技能加成";

    /// <summary>Large characters may want it farther off.</summary>
    protected override void Fit(SceneObject worn, int characterId)
    {
        if (
            CharacterManager.GetCharacterDataByCharacterId(characterId)?.PetData.Find(p => p.CharacterId == characterId) is
            { Scale: > 0 } fit
        )
            fit.Place(worn);
    }
}
