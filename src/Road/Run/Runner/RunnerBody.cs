namespace Zephyrine;

/// <summary>The runner's figure: its model with materials and tint, and the clips that it plays.</summary>
public sealed class RunnerBody(ZPRunnerPawn runner)
{
    const float BlendTime = 0.1f;
    const float HatAboveNeck = 0.38f;
    const int CelebrationLayer = 5;

    readonly Dictionary<int, List<ZPAnimationClip?>> _clipsOfZones = [];
    List<ZPAnimationClip?> _ownClips = [],
        _clips = [];
    BodyWeight? _weight;
    ClipState? _jump,
        _celebration;
    Color _tint = Color.White,
        _lamp;
    float _lampLeft;

    /// <summary>Share of the light on a body that comes from the sun, not back from the ground.</summary>
    const float SunShare = 0.75f;

    /// <summary>Warm light from the camera's side, as on the figure that waits on the title.</summary>
    static readonly Color _onFace = new(1.5f, 1.32f, 1.08f);

    /// <summary>Light on a runner who rides through the dark, so that he can be seen: his vehicle carries a lamp.</summary>
    static readonly Color _onRider = new(2.3f, 1.85f, 1.45f);

    /// <summary>Seconds for which the light of a lamp lies on a runner who passes it.</summary>
    const float LampTime = 0.4f;

    /// <summary>Where a change of tint begins that takes about a third of a second.</summary>
    const float GentleTintShare = 0.02f;
    float _tintShare,
        _tintSpeed = 1;
    bool _isFaced;

    /// <summary>Effects of the character, such as wind, steam and dust, that were hidden with it.</summary>
    readonly List<SceneObject> _hidden = [];

    public CharacterData? CharData { get; private set; }
    public SceneObject? ModelHead { get; private set; }
    SceneObject? Model => runner.ModelObject.Live();
    public Vector3 HeadPosition => ModelHead.Live()?.Position ?? runner.Object.Position;
    public Vector3 FeetPosition => Model?.Position ?? runner.Object.Position;

    /// <summary>The bone that carries what is worn there.</summary>
    public SceneObject? GetTransformAtAttachmentLocation(CharacterAttachmentLocation location) =>
        Model?.Find(CharacterAttachmentData.GetAttachmentPointName(location));

    /// <summary>Gives the runner the body of a character.</summary>
    public void SetModel(CharacterData? inCharData)
    {
        if (inCharData is null)
        {
            KorvexAssert.Code("ZPRunnerPawn.SetModel - CharacterData is null", KorvexAssert.Type.Always);
            return;
        }
        if (inCharData.GameDataPrefab == null)
        {
            KorvexAssert.Code(
                $"ZPRunnerPawn.SetModel - inCharData.GameDataPrefab is null for character id : {inCharData.CharacterId}",
                KorvexAssert.Type.Always
            );
            return;
        }
        runner.Outfit.TakeOff();
        Model?.DestroyNow();
        CharData = inCharData;
        if (_ownClips.Count == 0)
        {
            _ownClips = _clips = runner.Object.Get<RunnerAnimations>()?.ByMovement() ?? [];
            if (_clips.Count == 0)
                KorvexLog.Error(ZPRunnerPawn.LogChannel, "The AnimationMap is NULL!!! NO current animations set!!");
        }
        var model = runner.ModelObject = SceneObject.Instantiate(inCharData.GameDataPrefab, runner.Object);
        (model.LocalPosition, model.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        string first = OwnDefault?.PlayedName ?? "";
        runner.ModelAnimComp = model.AllBelow<AnimationPlayer>(inactive: true).Find(p => p[first] is not null);
        if (runner.ModelAnimComp is null)
        {
            KorvexAssert.Code(
                $"ZPRunnerPawn.SetModel - Failed to Find ModelAnimComp for character id : {inCharData.CharacterId}",
                KorvexAssert.Type.Always
            );
            return;
        }
        runner.FindRenderers(model);
        (ModelHead, _weight) = (model.Find("Bone Head"), model.Below<BodyWeight>(inactive: true));
        model.Active = true;
        FindStates();
        runner.Movements.LoadVehicles(model);
        runner.Outfit.PutOn();
        SetPlayerMaterial(inTransparent: false);
        runner.Enable(runner.IsEnabled);
        PlayAnimation(CoreAnims.Default);
        runner.Audio.SoundFreqMult = inCharData.SoundFrequencyMult;
    }

    public void Destroy()
    {
        Model?.DestroyNow();
        runner.ModelObject = null;
        Surroundings.Current.Lamp = Color.Black;
    }

    /// <summary>Looks to the side to which the runner will turn: -1 is left, 1 is right. Until the corner, nothing else shows it.</summary>
    public void Glance(int side)
    {
        if (_weight.Live() is { } weight)
            weight.Glance = side;
    }

    // Clips

    /// <summary>Fills the list of clips from the model, which has others than the last one.</summary>
    internal void FindStates()
    {
        var player = runner.ModelAnimComp!;
        foreach (var clip in _clips)
            if (clip is { AnimClip: { } movement } && player[clip.PlayedName] is null)
                player.Add(movement, clip.PlayedName);
        _jump = GetAnimClip(CoreAnims.Jump) is { } jump ? player[jump.PlayedName] : null;
        _celebration = GetAnimClip(CoreAnims.Celebrate) is { } cheer ? player[cheer.PlayedName] : null;
        if (_celebration is null)
            KorvexLog.Error(ZPRunnerPawn.LogChannel, "Missing Celebration Animation");
        else if (Model!.Find("Bone L Clavicle") is { } left && Model!.Find("Bone R Clavicle") is { } right)
        {
            // Only the arms cheer: the legs run on.
            _celebration.Layer = CelebrationLayer;
            _celebration.Mix(left);
            _celebration.Mix(right);
        }
    }

    /// <summary>The runner's usual clip on his feet. Zones replace it for the runner alone: hats and pets go on with this one.</summary>
    public ZPAnimationClip? OwnDefault => _ownClips.Count > 0 ? _ownClips[(int)CoreAnims.Default] : null;

    public ZPAnimationClip? GetAnimClip(CoreAnims movement) => (int)movement < _clips.Count ? _clips[(int)movement] : null;

    public void PlayAnimation(CoreAnims movement, bool queued = false, bool blend = true)
    {
        if (GetAnimClip(movement) is not { } clip)
            return;
        clip.Queued = queued;
        clip.Blended = blend;
        clip.BlendTime = BlendTime;
        ZPPawn.PlayAnimationInternal(runner.ModelAnimComp, clip.PlayedName, queued, blend, BlendTime);
        runner.Outfit.Play(clip, queued, blend, BlendTime);
    }

    /// <summary>Bends the knees at a landing, on the ground or on a vehicle.</summary>
    public void GiveWay()
    {
        if (runner.ModelAnimComp.Live() is { } player && GetAnimClip(CoreAnims.Default) is { } usual)
            BodyWeight.Land(player, usual.PlayedName, -runner.CurrentJumpVelocity);
    }

    public void StopAllAnimation()
    {
        runner.ModelAnimComp.Live()?.Stop();
        runner.Outfit.StopAllAnimation();
    }

    public bool Celebrate()
    {
        if (_celebration is null)
            return false;
        _celebration.Time = 0;
        runner.ModelAnimComp!.Blend(_celebration.Name, 1, BlendTime);
        return true;
    }

    public void EndCelebration() => runner.ModelAnimComp!.Blend(_celebration!.Name, 0, 0.2f);

    public void AddZoneAnimationsToRegionList(int zoneId, RunnerAnimations zoneClips) =>
        _clipsOfZones[zoneId] = zoneClips.ByMovement(_ownClips);

    public void RemoveZoneAnimationsFromRegionList(int zoneId) => _clipsOfZones.Remove(zoneId);

    public void SetCurrentAnimMap(int zoneId) => _clips = _clipsOfZones.GetValueOrDefault(zoneId, _ownClips);

    public void SetAnimMap() => _clips = _ownClips;

    /// <summary>The faster the runner, the faster its clips; a jump is spread over its flight.</summary>
    public void AdjustAnimationSpeed() =>
        SetClipSpeed(Space.Lerp(runner.AnimationPlaybackRateMin, runner.AnimationPlaybackRateMax, runner.CurrentSpeed / runner.MaxSpeed));

    public void PauseAnimation() => SetClipSpeed(0);

    void SetClipSpeed(float rate)
    {
        if (runner.ModelAnimComp.Live()?.States is not { } states)
            return;
        for (int i = 0; i < states.Count; i++)
            states[i].Speed = states[i] == _jump ? rate / 2 : rate;
        runner.Outfit.SetClipSpeed(rate);
    }

    // Material and tint

    public void SetPlayerMaterial(bool inTransparent)
    {
        if (CharData is null)
            return;
        bool lit = ZPQualitySettingsManager.RunnerAndChaserLighting == ZPQualitySettings.Lighting.Diffuse;
        foreach (var renderer in runner.ModelRenderers)
            runner.UpdateMaterial(renderer, inTransparent, CharData.DefaultMaterial, CharData.SimpleMaterial, CharData.TransMaterial, lit);
        ZPPawn.SetLightAndShadow(runner.AllRenderers);
        runner.Outfit.SetMaterial(inTransparent);
        if (_light != Color.White)
            SetColor(Light);
    }

    Color _light = Color.White;

    /// <summary>The colour of a body on which the region's light falls.</summary>
    public Color Light => ZPQualitySettingsManager.RunnerAndChaserLighting == ZPQualitySettings.Lighting.Diffuse ? _light : Color.White;

    public void SetLightData(Color color, float intensity, float bounceIntensity)
    {
        _light = (color * Space.Lerp(bounceIntensity, intensity, SunShare)).Fade(1);
        SetColor(Light);
    }

    /// <summary>Sets the colour but keeps the alpha: a transparent runner stays transparent.</summary>
    public void SetColor(Color color)
    {
        foreach (var renderer in runner.ModelRenderers)
            if (renderer.Material is { } material)
                material.Color = color.Fade(material.Color.A);
        runner.Outfit.SetColor(color);
    }

    Color ShownColor => runner.ModelRenderers is [{ Shown: { } material }, ..] ? material.Color : Color.White;

    Color TintOf(bool inShadow) =>
        _isFaced ? _onFace
        : inShadow && runner.Movements.ActiveVehicle is { IsShown: true } ? Light * _onRider
        : inShadow && runner.TrackMgr.Info is { } region ? region.CharacterShadowTint
        : Light;

    /// <summary>
    /// While the runner is seen from the front, his material is lit as in full sun: neither a gate nor a brim shades his face.
    /// </summary>
    void MeetSun(bool isFaced)
    {
        _isFaced = isFaced;
        foreach (var renderer in runner.ModelRenderers)
        {
            if (renderer.Material is not { } material)
                continue;
            if (isFaced)
                material["_Sunlit"] = 1;
            else
                material.Values.Remove("_Sunlit");
        }
        Tint(TintOf(runner.Dangers.IsInShadow), GentleTintShare);
        if (isFaced)
            SetColor(_tint);
    }

    /// <summary>Tints the runner as the shade of the region, or takes that away.</summary>
    public void SetInShadow(bool inShadow, bool inImmediate)
    {
        Tint(TintOf(inShadow), inImmediate ? 1 : Time.Delta * ZPGameRunner.ShadowFadeSpeed);
        if (inImmediate && ShownColor != _tint.Fade(ShownColor.A))
            SetColor(_tint);
        runner.TheGame.Tally.NotifyRunnerShadow(inShadow, inImmediate);
    }

    /// <summary>Lets the colour of the runner go over into another one.</summary>
    /// <param name="lerpAmount">Share of the way that is made at first; at 1 it ends.</param>
    /// <param name="speed">By how much the share grows in a second.</param>
    public void Tint(Color color, float lerpAmount, float speed = 1) => (_tint, _tintShare, _tintSpeed) = (color, lerpAmount, speed);

    /// <summary>Lets the light of a lamp sweep over whatever of the body, and of what it rides, looks towards it.</summary>
    public void PassLamp(Color light, Vector3 place) => (_lamp, _lampLeft, Surroundings.Current.LampPlace) = (light, LampTime, place);

    /// <summary>Brings back the usual colour at the next frame.</summary>
    public void ResetTint() => Tint(Light, 0.99f);

    public void UpdateTint(float dt)
    {
        if (runner.TheGame.IsIntroActive != _isFaced)
            MeetSun(!_isFaced);
        if (_lampLeft > 0)
        {
            _lampLeft = MathF.Max(0, _lampLeft - dt);
            Surroundings.Current.Lamp = Color.Lerp(Color.Black, _lamp, MathF.Sin(_lampLeft / LampTime * MathF.PI));
        }
        if (_tintShare is <= 0 or >= 1)
            return;
        // A runner that blinks in the glow of a boost keeps its own colour.
        if (runner.Powers.GetSpeedBoostState() == RunnerPowers.SpeedBoostState.Inactive)
        {
            var color = Color.Lerp(ShownColor, _tint, _tintShare);
            SetColor(color);
            runner.Movements.ActiveVehicle?.LerpToColor(color, 1);
        }
        _tintShare += _tintSpeed * dt;
    }

    public void SetVisible(bool visible)
    {
        foreach (var renderer in runner.AllRenderers)
            if (renderer.IsAlive())
                renderer.IsEnabled = visible;
        runner.Outfit.SetVisible(visible);
        foreach (var effect in _hidden)
            if (effect.IsAlive())
                effect.Active = true;
        _hidden.Clear();
        if (visible || Model is not { } model)
            return;
        foreach (var system in model.AllBelow<ParticleSystem>())
            if (!runner.VFX.Owns(system.Object))
                _hidden.Add(system.Object);
        foreach (var effect in _hidden)
            effect.Active = false;
    }

    /// <summary>Takes the hat off the head as an object of its own; null when the runner wears none.</summary>
    public SceneObject? TakeHat()
    {
        if (ModelHead.Live() is not { } head || Model is not { } model)
            return null;
        var parts = runner.Outfit.HatParts.ToList();
        if (parts.Count == 0 && model.Find(Hat.OwnHat)?.Get<SkinnedRenderer>() is { } own)
            parts.Add(own);
        parts.RemoveAll(static part => !part.IsEnabled || !part.Object.ActiveInHierarchy);
        if (parts.Count == 0)
            return null;
        var hat = SceneObject.Create("Lost hat");
        hat.Place(head.ToWorld(new(0, HatAboveNeck, 0)), head.Rotation);
        foreach (var part in parts)
        {
            // A hat that bends with the skeleton is modelled around the head, any other around its own node.
            var from = part is SkinnedRenderer ? head : part.Object;
            var copy = SceneObject.Create(part.Object.Name, hat);
            copy.Place(from.Position, from.Rotation);
            copy.LocalScale = from.Scale;
            copy.Add(new MeshRenderer { Mesh = part.Mesh, SharedMaterial = part.Shown });
            part.IsEnabled = false;
        }
        return hat;
    }

    public void ResetModelXformAndCollision()
    {
        if (Model is { } model)
            (model.LocalPosition, model.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        runner.Collision.Center = new(0, RunnerActions.Upright, 0);
    }
}
