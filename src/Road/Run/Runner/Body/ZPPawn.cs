namespace Zephyrine;

/// <summary>What the pawns of a run share: a visible model with its clips and materials.</summary>
public abstract class ZPPawn : Pawn
{
    [Live]
    public SceneObject? ModelObject { get; internal set; }

    [Live]
    public AnimationPlayer? ModelAnimComp { get; internal set; }
    public List<SkinnedRenderer> ModelRenderers { get; } = [];
    public List<MeshRenderer> AllRenderers { get; } = [];

    /// <summary>The last material chosen was the see-through one.</summary>
    [Live]
    public bool IsTransparent { get; private set; }

    protected override void Created() => FindRenderers(Object);

    internal void FindRenderers(SceneObject below)
    {
        ModelRenderers.Clear();
        AllRenderers.Clear();
        below.Collect(ModelRenderers, inactive: true);
        below.Collect(AllRenderers, inactive: true);
    }

    /// <summary>Shows the pawn and lets it move, or neither.</summary>
    public void Enable(bool on)
    {
        SetVisible(on);
        IsEnabled = on;
        CharacterPersonalAttachmentParentAssigner.Show(on);
    }

    public virtual void SetVisible(bool visible)
    {
        foreach (var renderer in AllRenderers)
            if (renderer.IsAlive())
                renderer.IsEnabled = visible;
    }

    // What happens to a run

    public virtual void OnStartGame() { }

    public virtual void OnPauseGame() { }

    public virtual void OnResumeGame() { }

    public virtual void OnVisualQualityUpdate() { }

    /// <summary>Gives all parts of a figure the light and the kind of shadow that the quality has for runner and chaser.</summary>
    public static void SetLightAndShadow(List<MeshRenderer> parts)
    {
        bool isLit = ZPQualitySettingsManager.RunnerAndChaserLighting == ZPQualitySettings.Lighting.Diffuse;
        var shadow = ZPQualitySettingsManager.RunnerAndChaserShadow;
        foreach (var part in parts)
        {
            if (!part.IsAlive())
                continue;
            if (part.SharedMaterial is { Shader: "Blob" })
                part.Object.Active = shadow == ZPQualitySettings.Shadow.Blob;
            // Hats cast no shadow: their brims would hide the face.
            else
                (part.IsLit, part.CastsShadow) = (
                    isLit,
                    shadow == ZPQualitySettings.Shadow.Projected && part.Object.Name != Hat.OwnHat && part.Object.Above<Hat>() is null
                );
        }
    }

    /// <summary>A tutorial put the runner back: effects of the pawn that are still seen end.</summary>
    public virtual void OnTutorialResurrect()
    {
        foreach (var system in Object.AllBelow<ParticleSystem>())
            system.Clear();
    }

    // Materials and clips

    public void UpdateMaterial(
        MeshRenderer renderer,
        bool inTransparent,
        Material? inDefaultDiffuseLitMaterial,
        Material? inSimpleUnlitMaterial,
        Material? inTransparentMaterial,
        bool inUseDiffuseLitMaterial
    )
    {
        IsTransparent = inTransparent;
        var chosen = inUseDiffuseLitMaterial ? inDefaultDiffuseLitMaterial : inSimpleUnlitMaterial ?? inDefaultDiffuseLitMaterial;
        if (chosen is null)
            return;
        renderer.SharedMaterial = inTransparent ? inTransparentMaterial ?? chosen : chosen;
        renderer.Material = null;
    }

    /// <summary>Gives the model the clips of a zone, in place of its own of the same names.</summary>
    public void AddZPAnimationClips(IEnumerable<ZPAnimationClip> clips)
    {
        if (ModelAnimComp == null)
            return;
        foreach (var clip in clips)
            if (clip.AnimClip is { } movement)
                ModelAnimComp.Add(movement, clip.PlayedName);
        BuildAnimStateMap();
    }

    protected internal virtual void BuildAnimStateMap() { }

    /// <summary>
    /// Plays a clip in one of four ways: behind what plays now or at once, and faded in or not. At once and unfaded starts a
    /// clip anew.
    /// </summary>
    public static void PlayAnimationInternal(AnimationPlayer? player, string name, bool queued, bool blend, float blendTime)
    {
        if (player == null)
            return;
        if (queued)
            player.CrossFadeQueued(name, blend ? blendTime : 0);
        else if (blend)
            player.CrossFade(name, blendTime);
        else
        {
            player.Rewind(name);
            player.Play(name);
        }
    }
}
