namespace Zephyrine;

/// <summary>A cart, sled or board that carries the runner through a zone. It hangs on the runner's body and sounds by itself.</summary>
public sealed class ZPVehicle : Component
{
    public enum VehicleSounds
    {
        Loop,
        Jump,
        Land,
    }

    const string LogChannel = "ZPVehicle";
    const float BlendTime = 0.1f,
        DegreesOfRoll = -22,
        TiltVolume = 0.7f;

    /// <summary>A runner who leans farther left than this stands on the left anchor.</summary>
    const float LeftFrom = -0.1f;

    /// <summary>Children on whose place the vehicle tilts.</summary>
    public string LeftAnchorName = "",
        RightAnchorName = "";

    /// <summary>1 turns the vehicle round when it is hung on the body.</summary>
    public float YRotation;

    /// <summary>Where its trail comes from; without one, its own place.</summary>
    public SceneObject? EffectsAttachment;
    public Sound? LoopSound,
        JumpSound,
        LandSound;

    readonly List<MeshRenderer> _renderers = [];
    VehicleAnimations? _clips;
    AnimationPlayer? _player;
    AudioSource _loop = null!,
        _effects = null!;
    VehicleSounds _played;

    // In the space of the runner's node, so that the anchors turn with him.
    Vector3 _left,
        _right;
    bool _measured;

    protected override void Created()
    {
        Object.Collect(_renderers, inactive: true);
        EffectsAttachment ??= Object;
        (_loop, _effects) = (Object.Add(new AudioSource { Loop = true }), Object.Add(new AudioSource()));
        _clips = Object.Get<VehicleAnimations>();
        if (_clips is not { VehicleAnimationOverrides: [var first, ..] })
            KorvexLog.Warn(LogChannel, "The VehicleAnimations component is null!");
        else
            _player = Object.AllBelow<AnimationPlayer>(inactive: true).Find(p => p[first.Name] is not null);
    }

    public void AttachTo(SceneObject inNewParent)
    {
        Object.SetParent(inNewParent, keepWorld: false);
        Object.LocalPosition = Vector3.Zero;
        Object.LocalScale = Vector3.One;
        Object.LocalRotation = YRotation == 0 ? Quaternion.Identity : new(0, YRotation, 0, 0);
        if (_measured)
            return;
        _measured = true;
        if (Object.Find(LeftAnchorName) is { } left)
            _left = Object.Root.ToLocal(left.Position);
        if (Object.Find(RightAnchorName) is { } right)
            _right = Object.Root.ToLocal(right.Position);
    }

    public bool IsShown => Object.Active;

    public void SetPosition(Vector3 inPos) => Object.Position = inPos;

    /// <summary>Tilts a body about the wheel on which it leans; it stands upright for a moment as it changes the side.</summary>
    public void RotateObjectAround(SceneObject body, float offset, ref float lastOffset)
    {
        if (offset == lastOffset)
            return;
        bool isLeft = offset < LeftFrom;
        if (isLeft != lastOffset < LeftFrom)
        {
            (body.LocalRotation, body.Position) = (Quaternion.Identity, Object.Root.Position);
            AudioManager.Instance?.PlayFX(AudioManager.Effects.mineCartTilt, TiltVolume, 1, AudioManager.Instance.Body);
        }
        body.RotateAround(Object.Root.ToWorld(isLeft ? _left : _right), body.Forward, (offset - lastOffset) * DegreesOfRoll);
        lastOffset = offset;
    }

    public void Show(bool inShow)
    {
        Object.Active = inShow;
        if (!StartRolling())
            StopAllVehicleSounds();
    }

    /// <summary>Wheels sound only while the runner rides on them.</summary>
    bool StartRolling()
    {
        bool rolls =
            IsShown
            && ZPWorldInfo.RunnerGame
                is { IsPaused: false, IsGameOver: false, Stage.TheRunner: { IsDead: false, Actions.IsJumping: false } };
        if (rolls)
            PlayVehicleSound(VehicleSounds.Loop);
        return rolls;
    }

    // Clips

    public void PlayAnimation(VehicleAnims movement, bool queue = false, bool blend = true)
    {
        if (_clips?.VehicleAnimationOverrides.Find(c => c.VehicleAnim == movement) is { Name.Length: > 0 } clip)
            ZPPawn.PlayAnimationInternal(_player, clip.Name, queue, blend, BlendTime);
    }

    // Sounds

    /// <summary>In the air the wheels are silent; a landing brings them back.</summary>
    public void PlayVehicleSound(VehicleSounds type)
    {
        if (type != VehicleSounds.Loop)
        {
            if (!_effects.IsPlaying || type != _played)
                _effects.PlayOnce(type == VehicleSounds.Jump ? JumpSound : LandSound);
            _played = type;
        }
        if (type == VehicleSounds.Jump)
            _loop.Stop();
        else if (!_loop.IsPlaying && LoopSound is not null)
        {
            _loop.Clip = LoopSound;
            _loop.Play();
        }
    }

    public void StopAllVehicleSounds()
    {
        _loop.Stop();
        _effects.Stop();
    }

    public void OnPauseGame()
    {
        _loop.Pause();
        _effects.Pause();
    }

    public void OnResumeGame()
    {
        _loop.Resume();
        _effects.Resume();
        StartRolling();
    }

    // Looks

    public void LerpToColor(Color inNewColor, float inPercent)
    {
        foreach (var renderer in _renderers)
            if (renderer.IsAlive() && renderer.Material is { } material)
                material.Color = Color.Lerp(material.Color, inNewColor, Math.Clamp(inPercent, 0, 1));
    }

    public void OnVisualQualityUpdate()
    {
        Object.Get<ZPMaterialGroups>()?.UpdateMaterial(inTransparent: false);
        foreach (var renderer in _renderers)
            if (renderer.IsAlive())
                renderer.IsLit = ZPQualitySettingsManager.SkinnedTrackLighting == ZPQualitySettings.Lighting.Diffuse;
    }
}
