namespace Zephyrine;

/// <summary>Effects of the ground that the runner is on; regions and zones have their own.</summary>
public enum PawnEnvironmentEffectType
{
    Land,
    SlideDuck,
    DeathByFire,
    Constant,
    Enter,
    Exit,
    Turn,
    HardLand,
    Total,
}

/// <summary>Effects of powers and finds.</summary>
public enum PowerEffectType
{
    ObjectGrab,
    Activate,
    CoinMagnet,
    Boost,
    Shield,
    Bolt,
    Total,
}

/// <summary>The effect of one kind in a region or zone.</summary>
public sealed class RunnerEffectsMaps
{
    public PawnEnvironmentEffectType EnvEffectType;
    public SceneObject? EffectPrefab;
}

/// <summary>Stands on a region or zone and names its effects.</summary>
public sealed class RunnerEffectsMapping : Component
{
    public List<RunnerEffectsMaps> RunnerEffectsMap = [];

    /// <summary>What a footstep sounds like here; a zone without one sounds like its region.</summary>
    public Noise Step;

    /// <summary>The dust that feet raise here; without it, each figure has its own.</summary>
    public Mesh? Cloud;

    /// <summary>The footprints on this ground: a skin with a bone for each print.</summary>
    public SceneObject? Prints;

    public SceneObject? Find(PawnEnvironmentEffectType kind) =>
        RunnerEffectsMap.FindLast(m => m.EnvEffectType == kind)?.EffectPrefab.Live();
}

/// <summary>Plays the runner's effects from pools, at most one of each kind.</summary>
public sealed class RunnerEffects : Component
{
    const int Preload = 1;

    /// <summary>Seconds in which the last sparks of an effect are gone.</summary>
    const float BurnsOut = 0.6f;

    /// <summary>The template of each power effect, in the order of their kinds.</summary>
    public List<SceneObject> PowerEffects = [];

    /// <summary>Effects that the template carries itself, in the order of their kinds; empty places have none.</summary>
    public List<SceneObject?> PlayingParticleFX = [];

    sealed class Slot
    {
        public SceneObject? Running;
        public Pool? Pool;

        /// <summary>How often the effect was started: the pool returns the same copy, which does not tell one start from another.</summary>
        public int Starts;
    }

    readonly Dictionary<SceneObject, Pool> _pools = [];
    readonly Slot[] _environment = Make((int)PawnEnvironmentEffectType.Total),
        _powers = Make((int)PowerEffectType.Total);
    int _zone = -1,
        _print;
    SceneObject? _printed,
        _prints;
    SkinnedRenderer? _printSkin;

    static Slot[] Make(int count) => [.. Enumerable.Range(0, count).Select(_ => new Slot())];

    /// <summary>Makes the effects of powers, and those of a region or zone, before they are needed.</summary>
    public void Prepare(RunnerEffectsMapping? mapping)
    {
        foreach (var effect in PowerEffects)
            PoolOf(effect);
        if (mapping?.Prints.Live() is { } prints)
            MakePrints(prints);
        foreach (var map in mapping?.RunnerEffectsMap ?? [])
            if (map.EffectPrefab is { } effect)
                PoolOf(effect);
    }

    Pool PoolOf(SceneObject template) => _pools.TryGetValue(template, out var pool) ? pool : _pools[template] = new(template, Preload);

    public void SetActiveZoneIDForEffectsMapping(int zoneId)
    {
        if (zoneId >= 0)
            _zone = zoneId;
    }

    /// <summary>What a footstep sounds like on this ground.</summary>
    public Noise Step
    {
        get
        {
            if (Object.Get<ZPRunnerPawn>()?.CurrentTrackPiece is { } piece && Object.Position.Y <= piece.WaterLevel)
                return Noise.stepWater;
            var track = TrackSystem.TrackMgr;
            if (track.GetZoneInfo(_zone)?.Object.Get<RunnerEffectsMapping>() is { Step: not Noise.none and var step })
                return step;
            return track.Info?.Object.Get<RunnerEffectsMapping>() is { Step: not Noise.none and var usual } ? usual : Noise.stepStone;
        }
    }

    /// <summary>Leaves a footprint where the ground is soft; the oldest print goes.</summary>
    public void Press(Vector3 place, Quaternion turn)
    {
        if (TrackSystem.TrackMgr.Info?.Object.Get<RunnerEffectsMapping>()?.Prints.Live() is not { } template)
            return;
        MakePrints(template);
        if (_printSkin.Live() is not { Bones: { Count: > 0 } bones })
            return;
        _printSkin!.Object.Position = place;
        _print = (_print + 1) % bones.Count;
        bones[_print].Place(place, turn);
    }

    void MakePrints(SceneObject template)
    {
        if (template == _printed && _prints.IsAlive())
            return;
        _prints?.Destroy();
        (_printed, _prints) = (template, SceneObject.Instantiate(template));
        _printSkin = _prints.Below<SkinnedRenderer>(inactive: true);
    }

    /// <summary>Starts the effect that the zone, or else the region, has for a kind. With a duration it ends by itself.</summary>
    /// <param name="on">Carries the effect in place of the runner's body.</param>
    public SceneObject? StartEnvironmentEffect(
        PawnEnvironmentEffectType kind,
        float duration = 0,
        bool autoDespawn = false,
        SceneObject? on = null
    )
    {
        var track = TrackSystem.TrackMgr;
        var template = track.GetZoneInfo(_zone)?.Object.Get<RunnerEffectsMapping>()?.Find(kind)
            ?? track.Info?.Object.Get<RunnerEffectsMapping>()?.Find(kind);
        if (template is not null)
            return Start(_environment[(int)kind], template, autoDespawn ? duration : 0, on);
        KorvexLog.Error("Game", "Missing Effect at slot {0}", kind);
        return null;
    }

    public SceneObject? StartPowerEffect(PowerEffectType kind, float duration = 0, bool autoDespawn = false)
    {
        if ((int)kind < PowerEffects.Count)
            return Start(_powers[(int)kind], PowerEffects[(int)kind], autoDespawn ? duration : 0);
        KorvexLog.Error("Game", "Missing Power Effect at slot {0}", kind);
        return null;
    }

    SceneObject? Start(Slot slot, SceneObject template, float seconds, SceneObject? on = null)
    {
        End(slot);
        var place = on.Live() ?? Object.Get<ZPRunnerPawn>()?.ModelObject.Live() ?? Object;
        var pool = PoolOf(template);
        if (pool.Spawn() is not { } effect)
            return null;
        effect.SetParent(place, keepWorld: false);
        (effect.LocalPosition, effect.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        effect.Get<ParticleSystem>()?.Play();
        if (effect.Get<ParticleSystem>() is null)
            foreach (var child in effect.Children)
                child.Get<ParticleSystem>()?.Play();
        (slot.Running, slot.Pool) = (effect, pool);
        int start = ++slot.Starts;
        if (seconds > 0)
            Delay(seconds, () =>
            {
                if (slot.Starts == start)
                    End(slot);
            });
        return effect;
    }

    static void End(Slot slot)
    {
        if (slot.Running.Live() is { } effect)
        {
            foreach (var system in effect.AllBelow<ParticleSystem>())
                system.Stop(clears: true);
            slot.Pool!.Despawn(effect);
        }
        slot.Running = null;
    }

    /// <summary>Whether an object belongs to one of the running effects, not to the runner's own body.</summary>
    public bool Owns(SceneObject part)
    {
        for (var node = part; node is not null; node = node.Parent)
            if (Array.Exists(_environment, s => s.Running == node) || Array.Exists(_powers, s => s.Running == node))
                return true;
        return false;
    }

    public void ResetEnvironmentEffect(PawnEnvironmentEffectType kind) => End(_environment[(int)kind]);

    /// <summary>Ends the trail of a runner who falls so many metres behind him, where the ground ended.</summary>
    public void DropTrail(float metres)
    {
        _environment[(int)PawnEnvironmentEffectType.Constant].Running.Live()?.Below<Trace>()?.Withdraw(metres);
        ResetEnvironmentEffect(PawnEnvironmentEffectType.Constant);
    }

    public void ResetPowerEffect(PowerEffectType kind) => End(_powers[(int)kind]);

    /// <summary>Stops an effect and lets its last sparks burn out.</summary>
    public void FadePowerEffect(PowerEffectType kind)
    {
        var slot = _powers[(int)kind];
        if (slot.Running.Live() is { } effect)
            Fade(effect, slot.Pool!);
        slot.Running = null;
    }

    // A method of its own: in its caller, the captured values would be garbage in each tick, also with nothing to fade.
    void Fade(SceneObject effect, Pool pool)
    {
        foreach (var system in effect.AllBelow<ParticleSystem>())
            system.Stop();
        Delay(BurnsOut, () => pool.Despawn(effect));
    }

    public bool IsEnvironmentEffectActive(PawnEnvironmentEffectType kind) => _environment[(int)kind].Running.IsAlive();

    public bool IsPowerEffectActive(PowerEffectType kind) => _powers[(int)kind].Running.IsAlive();

    public ParticleSystem? GetParticleSystemPowerEffect(PowerEffectType kind) => _powers[(int)kind].Running.Live()?.Below<ParticleSystem>();

    public void CleanupEnvironmentEffects()
    {
        foreach (var slot in _environment)
            End(slot);
    }

    public void Reset()
    {
        CleanupEnvironmentEffects();
        foreach (var slot in _powers)
            End(slot);
    }

    /// <summary>Moves the glow of all powers relative to the runner's feet, as it bends down.</summary>
    public void SetAllPowerEffectOffset(float x, float y, float z)
    {
        foreach (var slot in _powers)
            if (slot.Running.IsAlive())
                slot.Running.LocalPosition = new(x, y, z);
    }

    public void OnPauseGame() => ForEach(static s => s.Pause(withChildren: false));

    public void OnResumeGame() => ForEach(static s => s.Play(withChildren: false));

    void ForEach(Action<ParticleSystem> act)
    {
        var running = _environment.Concat(_powers).Select(static slot => slot.Running);
        foreach (var effect in PlayingParticleFX.Concat(running))
        foreach (var system in effect.Live()?.AllBelow<ParticleSystem>() ?? [])
            act(system);
    }

    protected override void Destroyed()
    {
        _prints?.Destroy();
        foreach (var pool in _pools.Values)
            pool.Clear();
    }
}
