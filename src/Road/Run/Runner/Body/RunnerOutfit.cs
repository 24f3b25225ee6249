/*
 * Hangs the hats and pets chosen in the active profile on the runner's model and then keeps them
 * in line with him: clips, clip speed, materials, tint and visibility. PutOn fills the shared list
 * of pieces by way of Hang, and the other methods walk that list, so on an empty list they do
 * nothing. While Watch is in force, content that finishes loading has the whole outfit taken off
 * and built anew. The runner supplies the model, the character data and the default clip.
 */
namespace Zephyrine;

/// <summary>The hats and pets of the character that runs: they hang on its bones and move along with its clips.</summary>
public sealed class RunnerOutfit(ZPRunnerPawn runner)
{
    sealed record Piece(
        SceneObject Object,
        List<MeshRenderer> Renderers,
        AnimationPlayer? Player,
        bool IsPet,
        Material? Lit,
        Material? Unlit,
        Material? SeeThrough
    );

    /// <summary>
    /// Owns the worn objects: TakeOff destroys them and empties the list in one go, so that no
    /// later call reaches a destroyed piece.
    /// </summary>
    readonly List<Piece> _pieces = [];

    /// <summary>Dresses the model as the player's save says. Hats and pets that are still being loaded follow later.</summary>
    public void PutOn()
    {
        // Comes before the checks, so a second call never doubles a hat, and a runner without
        // model, character data or active character ends up bare.
        TakeOff();
        if (
            runner.ModelObject.Live() is not { } model
            || runner.Body.CharData is not { CharacterId: var id }
            || GameProfile.GetActiveUserData().GetActiveCharacter() is not { } wearer
        )
            return;
        // MAX_COUNT is the end mark and no place itself. One location can carry a hat as well as a
        // pet, as the two lookups are independent.
        for (var location = CharacterAttachmentLocation.Head; location < CharacterAttachmentLocation.MAX_COUNT; location++)
        {
            if (
                AttachmentManager.GetCharacterAttachmentData(wearer.GetCurrentAttachmentId(location), id) is { } hat
                && hat.IsValidCharacter(id)
            )
                Hang(hat, model, location, id);
            if (PetManager.GetCharacterPetData(wearer.GetCurrentPetId(location)) is { } pet)
                Hang(pet, model, location, id);
        }
        Play(runner.Body.OwnDefault, queued: false, blend: false, 0);
        SetMaterial(inTransparent: false);
        // Fresh renderers must follow the body: one enabled part of the model is enough to show
        // them, and a hidden runner gets hidden hats.
        SetVisible(runner.ModelRenderers.Exists(static part => part.IsEnabled));
    }

    void Hang<T>(WornData<T> item, SceneObject model, CharacterAttachmentLocation location, int characterId)
        where T : WornBundleInfo, new()
    {
        if (item.HangOn(model, location, characterId) is not { } worn)
            return;
        bool isPet = item is CharacterPetData;
        string first = NameOf(runner.Body.OwnDefault, isPet);
        _pieces.Add(
            new(
                worn,
                worn.AllBelow<MeshRenderer>(inactive: true),
                worn.AllBelow<AnimationPlayer>(inactive: true).Find(p => p[first] is not null),
                isPet,
                item.DefaultMaterial,
                item.SimpleMaterial,
                item.TransMaterial
            )
        );
    }

    /// <summary>All that is worn on the body, without the pets.</summary>
    public IEnumerable<MeshRenderer> HatParts => _pieces.Where(static piece => !piece.IsPet).SelectMany(static piece => piece.Renderers);

    /// <summary>
    /// Holds a null for a piece without a fitting player. It is read from the list while being
    /// enumerated, so PutOn or TakeOff inside such a loop would make it throw.
    /// </summary>
    public IEnumerable<AnimationPlayer?> Players => _pieces.Select(static piece => piece.Player);

    public void TakeOff()
    {
        foreach (var piece in _pieces)
            piece.Object.Destroy();
        _pieces.Clear();
    }

    static string NameOf(ZPAnimationClip? clip, bool isPet) => (isPet ? clip?.PetName : clip?.AttachmentName) ?? "";

    /// <summary>Plays the clips that belong to the runner's movement; a hat or pet without one keeps its usual clip.</summary>
    public void Play(ZPAnimationClip? clip, bool queued, bool blend, float blendTime)
    {
        foreach (var piece in _pieces)
        {
            if (piece.Player is not { } player)
                continue;
            // A clip that is queued behind a loop would never begin: stop the loop.
            if (queued)
                foreach (var state in player.States)
                    if (state is { IsPlaying: true, Wrap: Wrap.Loop })
                        player.Stop(state.Name);
            string name = NameOf(clip, piece.IsPet);
            // The fallback is chosen piece by piece: if a hat has a clip for this movement and the
            // pet has none, the hat plays it while the pet plays its default one.
            ZPPawn.PlayAnimationInternal(
                player,
                player[name] is not null ? name : NameOf(runner.Body.OwnDefault, piece.IsPet),
                queued,
                blend,
                blendTime
            );
        }
    }

    public void StopAllAnimation()
    {
        foreach (var piece in _pieces)
            piece.Player?.Stop();
    }

    /// <summary>Hats and pets keep step with the runner, and stand still with him.</summary>
    public void SetClipSpeed(float rate)
    {
        for (int i = 0; i < _pieces.Count; i++)
            if (_pieces[i].Player.Live()?.States is { } states)
                for (int j = 0; j < states.Count; j++)
                    states[j].Speed = rate;
    }

    // Looks

    public void SetMaterial(bool inTransparent)
    {
        bool lit = ZPQualitySettingsManager.RunnerAndChaserLighting == ZPQualitySettings.Lighting.Diffuse;
        foreach (var piece in _pieces)
        {
            ZPPawn.SetLightAndShadow(piece.Renderers);
            // A piece whose material groups answer true has dealt with its materials itself;
            // otherwise its renderers get the item's lit, simple or see-through material.
            if (piece.Object.Get<ZPMaterialGroups>()?.UpdateMaterial(inTransparent) ?? false)
                continue;
            foreach (var renderer in piece.Renderers)
                runner.UpdateMaterial(renderer, inTransparent, piece.Lit, piece.Unlit, piece.SeeThrough, lit);
        }
    }

    /// <summary>Pets keep their colours.</summary>
    public void SetColor(Color color)
    {
        foreach (var piece in _pieces)
        {
            if (piece.IsPet)
                continue;
            foreach (var renderer in piece.Renderers)
                if (renderer.Material is { } material)
                    material.Color = color.Fade(material.Color.A);
        }
    }

    public void SetVisible(bool visible)
    {
        foreach (var piece in _pieces)
        foreach (var renderer in piece.Renderers)
            renderer.IsEnabled = visible;
    }

    // Content that comes late

    public void Watch()
    {
        // The managers are shared, so pair this with Unwatch: until then they hold on to this
        // outfit and call it, and watching twice would dress the runner twice for one load.
        AttachmentManager.SharedInstance.Loaded += OnLoaded;
        PetManager.SharedInstance.Loaded += OnLoaded;
    }

    public void Unwatch()
    {
        AttachmentManager.SharedInstance.Loaded -= OnLoaded;
        PetManager.SharedInstance.Loaded -= OnLoaded;
    }

    /// <summary>
    /// Ignores which item came: PutOn looks up all locations again. The body's material is set
    /// afterwards, since the pieces are new by then.
    /// </summary>
    void OnLoaded(int id)
    {
        PutOn();
        runner.Body.SetPlayerMaterial(runner.IsTransparent);
    }
}
