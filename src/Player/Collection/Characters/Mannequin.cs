namespace Zephyrine;

/// <summary>Dresses a character in a menu. Hats and pets that are still loading appear when they are there.</summary>
public sealed class Mannequin : Component
{
    const string Stand = "Idle",
        Joy = "Celebrate";

    readonly List<SceneObject> _worn = [];
    int _character,
        _hat = CharacterAttachmentData.InvalidId,
        _pet = CharacterPetData.InvalidId;

    /// <summary>Metres by which the pet stands nearer than in a run.</summary>
    float _closer;
    bool _hasShade;

    /// <summary>Puts a figure into its waiting pose, dressed as the player has chosen.</summary>
    /// <param name="hasShade">Lays a soft shadow below figure and pet, for views that no sun shines into.</param>
    public static Mannequin Dress(SceneObject figure, int characterId, float petCloser = 0, bool hasShade = false)
    {
        var mannequin = figure.Add(
            new Mannequin
            {
                _character = characterId,
                _closer = petCloser,
                _hasShade = hasShade,
            }
        );
        Paint(figure, CharacterManager.GetCharacterDataByCharacterId(characterId)?.MenuMaterial);
        mannequin.Shade(figure, Vector3.Zero, 1);
        var wearer = GameProfile.GetActiveUserData().GetPlayableCharacter(characterId);
        mannequin.Wear(
            wearer?.GetCurrentAttachmentId(CharacterAttachmentLocation.Head) ?? CharacterAttachmentData.InvalidId,
            wearer?.GetCurrentPetId(CharacterAttachmentLocation.Root)
                ?? PetManager.GetPetDataByCharacterId(characterId)?.PetId
                ?? CharacterPetData.InvalidId
        );
        return mannequin;
    }

    /// <summary>Shows a hat or a pet on the figure; -1 for none, and null leaves what it wears.</summary>
    public void Wear(int? hat = null, int? pet = null)
    {
        (_hat, _pet) = (hat ?? _hat, pet ?? _pet);
        if (AttachmentManager.GetCharacterAttachmentData(_hat) is { IsLoaded: false, AttachmentId: >= 0 })
            AttachmentManager.SharedInstance.LoadAttachmentById(_hat, inPriority: true, inUnloadOld: false);
        if (PetManager.GetCharacterPetData(_pet) is { IsLoaded: false, PetId: >= 0 })
            PetManager.SharedInstance.LoadPetById(_pet, inPriority: true, inUnloadOld: false);
        PutOn();
    }

    void PutOn()
    {
        foreach (var worn in _worn)
            worn.Destroy();
        _worn.Clear();
        // A hat that does not fit the character is not shown, as in a run.
        if (AttachmentManager.GetCharacterAttachmentData(_hat, _character) is { } hat && hat.IsValidCharacter(_character))
            Add(hat, CharacterAttachmentLocation.Head);
        if (Add(PetManager.GetCharacterPetData(_pet), CharacterAttachmentLocation.Root) is { } pet)
        {
            pet.LocalPosition -= new Vector3(_closer, 0, 0);
            // Pets keep their place beside the figure by their first bone; some of them fly.
            if (pet.Find("Pet Root") is { } place)
                Shade(pet, place.LocalPosition with { Y = 0 }, 0.5f);
        }
        Object.SetLayerBelow(Object.Layer);
        Object.Get<AnimationPlayer>()?.Play(Stand);
    }

    SceneObject? Add<T>(WornData<T>? item, CharacterAttachmentLocation location)
        where T : WornBundleInfo, new()
    {
        if (item?.HangOn(Object, location, _character) is not { } worn)
            return null;
        // Views of figures cut off what stands out of them, which needs another material.
        Paint(worn, item.ClippedMenuMaterial ?? item.MenuMaterial);
        _worn.Add(worn);
        if (worn.Below<AnimationPlayer>(inactive: true) is { } player && !player.Play(Stand))
            player.Play("Run");
        return worn;
    }

    void Shade(SceneObject figure, Vector3 foot, float size)
    {
        if (!_hasShade || Resources.Load<SceneObject>("Effects/Shade") is not { } template)
            return;
        var shade = SceneObject.Instantiate(template, figure);
        (shade.LocalPosition, shade.LocalScale) = (foot, new(size));
    }

    static void Paint(SceneObject figure, Material? material)
    {
        if (material is null)
            return;
        foreach (var renderer in figure.AllBelow<MeshRenderer>(inactive: true))
            renderer.SharedMaterial = material;
    }

    /// <summary>Plays a short cheer.</summary>
    public void Rejoice()
    {
        if (Object.Get<AnimationPlayer>() is not { } player || !player.CrossFade(Joy, 0.15f))
            return;
        player.CrossFadeQueued(Stand, 0.25f);
    }

    protected override void Enabled()
    {
        AttachmentManager.SharedInstance.Loaded += OnLoaded;
        PetManager.SharedInstance.Loaded += OnLoaded;
    }

    protected override void Disabled()
    {
        AttachmentManager.SharedInstance.Loaded -= OnLoaded;
        PetManager.SharedInstance.Loaded -= OnLoaded;
    }

    void OnLoaded(int id)
    {
        if (id == _hat || id == _pet)
            PutOn();
    }
}
