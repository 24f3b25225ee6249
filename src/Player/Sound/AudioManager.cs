namespace Zephyrine;

/// <summary>Plays the main game's effects, voices, loops and music, and keeps their two volumes.</summary>
public sealed class AudioManager : Component
{
    /// <summary>All effects; a name is also that of its sound. Each female voice stands six after the male one.</summary>
    public enum Effects
    {
        none = -1,
        angelWings,
        bonusMeterFull,
        bonusPickup,
        boostLoop,
        boltLoop,
        buttonClick,
        cardFlip,
        cardSlide,
        cashRegister,
        chestOpen,
        chestAcceptReward,
        chestDropin,
        chestLeave,
        chestScreenOpen,
        coin,
        cymbalCrash,
        mineCartTurn,
        mineCartTilt,
        mineCartLoop,
        magnet,
        izododRoar,
        izodods,
        recharged,
        scoreBlast,
        shieldLoop,
        shieldPop,
        sizzle,
        slide,
        splash,
        swish,
        wooosh,
        waterLoopC,
        splashEntry,
        wor_onebeep,
        lugeJumpLand,
        gruntTrip,
        gruntJump,
        gruntJumpLand,
        splat,
        scream,
        woohoo,
        gruntTripFemale,
        gruntJumpFemale,
        gruntJumpLandFemale,
        splatFemale,
        screamFemale,
        woohooFemale,
        coinConfetti,
        MAX,
    }

    const Effects VoiceMaleStart = Effects.gruntTrip,
        VoiceFemaleStart = Effects.gruntTripFemale;
    const int CoinSoundMaxAllowedInSequence = 50;
    const float CoinSoundBasePitch = 0.5f,
        CoinSoundPitchIncrementAmount = 0.1f,
        CoinSequencePause = 0.5f;

    const int MostCoins = 4,
        MostGusts = 2;

    /// <summary>
    /// How far the runner's sounds move to the side as he leans, and how far and in how many seconds those of a passing obstacle do.
    /// </summary>
    const float Leaning = 0.35f,
        PassingSide = 0.8f,
        PassingSeconds = 0.3f;

    /// <summary>Seconds in which a second cheer is quieter, so that the first is heard, and its volume then.</summary>
    const float Together = 0.3f,
        SteppedBack = 0.35f;

    /// <summary>How near the pack is, from 0 to 1, when the music changes.</summary>
    const float HuntedFrom = 0.5f;

    internal const string SoundFolder = "ZP1Sound/";
    const string SoundVolumeKey = "ZP Sound Volume",
        MusicVolumeKey = "ZP Music Volume";
    internal const string LogChannel = "AudioManager";

    static readonly PerGame<AudioManager?> _instance = new();

    /// <summary>Cheers: several at the same time would say the same, so one is loud and the others quiet.</summary>
    static readonly HashSet<Effects> _cheers =
    [
        Effects.bonusMeterFull,
        Effects.cymbalCrash,
        Effects.scoreBlast,
        Effects.angelWings,
        Effects.woohoo,
        Effects.woohooFemale,
    ];

    /// <summary>Cries, which end a cheer of the same runner.</summary>
    static readonly HashSet<Effects> _cries =
    [
        Effects.gruntTrip,
        Effects.gruntTripFemale,
        Effects.splat,
        Effects.splatFemale,
        Effects.scream,
        Effects.screamFemale,
    ];

    /// <summary>Shouts, roars and rewards, which make the music quieter.</summary>
    static readonly HashSet<Effects> _leading =
    [
        .. _cheers,
        .. _cries,
        Effects.izododRoar,
        Effects.izodods,
        Effects.chestOpen,
        Effects.chestScreenOpen,
    ];

    readonly Sound?[] _sounds = new Sound?[(int)Effects.MAX],
        _noises = new Sound?[(int)Noise.MAX];
    readonly Dictionary<Sound, long> _startedInFrame = [];
    readonly List<AudioSource> _pausedSFXs = [];
    AmbientSounds _ambient = null!;
    PowerLoops _powers = null!;
    MusicDirector _director = null!;
    readonly MixingDesk _desk = new();
    Sound? _water;
    float _musicVolume,
        _soundVolume,
        _passing;
    bool _isMuted;
    double _screamUntil,
        _cheered = -Together,
        _lastCoin = -CoinSequencePause;
    int _coinSoundSequenceID;

    /// <summary>The music for regions without their own.</summary>
    public string DefaultMenuMusic = "Music/menu",
        DefaultGameMusic = "Music/run";
    public List<RegionMenuAndGameMusicInfo> RegionMenuAndGameMusic = [];

    public static AudioManager? Instance => _instance.Value;

    [Live]
    public AudioSource Music { get; private set; } = null!;

    [Live]
    public AudioSource SoundEffects { get; private set; } = null!;

    /// <summary>Clicks of buttons. They are heard also when a press ends or pauses the run, and with it all other effects.</summary>
    [Live]
    public AudioSource Clicks { get; private set; } = null!;

    [Live]
    public AudioSource VoiceSource { get; private set; } = null!;

    [Live]
    public AudioSource Coins { get; private set; } = null!;

    /// <summary>The runner's own sounds, heard from the side to which he leans, and those of obstacles that pass him.</summary>
    [Live]
    public AudioSource Body { get; private set; } = null!;

    [Live]
    public AudioSource Passing { get; private set; } = null!;

    /// <summary>The wheel on the cable of a zip line.</summary>
    [Live]
    public AudioSource Cable { get; private set; } = null!;

    /// <summary>Beats while a fallen runner can still be revived.</summary>
    [Live]
    public AudioSource Heartbeat { get; private set; } = null!;

    /// <summary>The spinning relic, and the grinding mouth of the temple.</summary>
    [Live]
    public AudioSource PIRLoop { get; private set; } = null!;

    [Live]
    public AudioSource PIRMouthLoop { get; private set; } = null!;

    [Live]
    public AudioSource ChestIdleSound { get; private set; } = null!;

    [Live]
    public AudioSource ChestIdleOpenSound { get; private set; } = null!;

    [Live]
    public Sound? MainMenuMusic { get; private set; }

    /// <summary>The music of the next run, and that of the run after it.</summary>
    [Live]
    public Sound? GameMusic { get; private set; }

    [Live]
    public Sound? SecondGameMusic { get; private set; }

    /// <summary>From 0 to 1; saved in the settings.</summary>
    [Live]
    public float MusicVolume
    {
        get => _musicVolume;
        set
        {
            SetMusicVolume(value);
            World.Current.Settings.Set(MusicVolumeKey, _musicVolume);
        }
    }

    /// <summary>From 0 to 1; saved in the settings.</summary>
    [Live]
    public float SoundVolume
    {
        get => _soundVolume;
        set
        {
            SetSoundVolume(value);
            World.Current.Settings.Set(SoundVolumeKey, _soundVolume);
        }
    }

    /// <summary>The groups of sounds that follow the volume of effects.</summary>
    public static ReadOnlySpan<SoundGroup> EffectGroups => [SoundGroup.World, SoundGroup.Player, SoundGroup.Interface];

    /// <summary>The volume of effects in the settings.</summary>
    public static float KeptSoundVolume => World.Current.Settings.Float(SoundVolumeKey, 0.75f);

    /// <summary>The volume of effects that is heard: 0 while all is muted.</summary>
    float SoundLevel => _isMuted ? 0 : _soundVolume;

    protected override void Created()
    {
        _instance.Value = this;
        Music = Make(SoundGroup.Music);
        SoundEffects = Make(SoundGroup.Interface);
        Clicks = Make(SoundGroup.Interface);
        VoiceSource = Make(SoundGroup.Player);
        Coins = Make(SoundGroup.Player);
        Body = Make(SoundGroup.Player);
        Passing = Make(SoundGroup.Player);
        Cable = Make(SoundGroup.Player);
        Heartbeat = Make(SoundGroup.Interface);
        Coins.MostAlike = MostCoins;
        Body.MostAlike = MostGusts;
        Passing.MostAlike = MostGusts;
        SoundEffects.MostAlike = MostGusts;
        (PIRLoop, PIRMouthLoop) = (Make(SoundGroup.World), Make(SoundGroup.World));
        (ChestIdleSound, ChestIdleOpenSound) = (Make(SoundGroup.Interface), Make(SoundGroup.Interface));
        (_ambient, _powers, _director) = (new(() => Make(SoundGroup.World)), new(() => Make(SoundGroup.Player)), new(Music));
        SoundVolume = KeptSoundVolume;
        MusicVolume = World.Current.Settings.Float(MusicVolumeKey, 0.5f);
    }

    AudioSource Make(SoundGroup group)
    {
        var source = Object.Add<AudioSource>();
        (source.Loop, source.Group) = (true, group);
        return source;
    }

    protected override void Started()
    {
        for (var effect = Effects.none + 1; effect < Effects.MAX; effect++)
            _sounds[(int)effect] = Load(effect.ToString());
        for (var noise = Noise.none + 1; noise < Noise.MAX; noise++)
            _noises[(int)noise] = Load(noise.ToString());
        (Coins.Clip, _water) = (_sounds[(int)Effects.coin], _sounds[(int)Effects.waterLoopC]);
        _powers.SetSounds(
            _sounds[(int)Effects.magnet],
            _sounds[(int)Effects.shieldLoop],
            _sounds[(int)Effects.boostLoop],
            _sounds[(int)Effects.boltLoop]
        );
        (PIRLoop.Clip, PIRMouthLoop.Clip) = (Load("relicSpin"), Load("relicGrind"));
        ChestIdleSound.Clip = Load("chestIdle");
        ChestIdleOpenSound.Clip = Load("chestIdleOpen");
        Heartbeat.Clip = Load("heartbeat");
        Cable.Clip = Load("zipLoop");

        static Sound? Load(string name)
        {
            string path = SoundFolder + name;
            var sound = Resources.Load<Sound>(path);
            if (sound is null)
                KorvexLog.Error(LogChannel, "20240605 [PreloadSounds]Debug.Break,Could not load sound: " + path);
            return sound;
        }
    }

    protected override void Update()
    {
        if (WorldInfo.TheRun is { IsPaused: true })
            return;
        _ambient.Update(SoundLevel);
        var runner = WorldInfo.TheRun is { IsGameActive: true, Runner: { IsDead: false } running } ? running : null;
        if (_powers.Update(WorldInfo.TheRun?.Runner?.Powers) && runner is not null)
            PlayFX(Effects.wooosh, 0.5f, 1, Body);
        _director.Update(runner is null ? null : FittingMusic(runner));
        // In a long run, the second piece follows the first.
        if (SecondGameMusic is not null && _director.HasEnded)
            StartGameMusic();
        _desk.Update(runner?.SecondsToObstacle ?? float.PositiveInfinity, Time.Delta);
        Coins.Side = Body.Side = VoiceSource.Side = Leaning * (runner?.PlayerXOffset ?? 0);
        Passing.Side = Math.Clamp(Passing.Side + _passing * Time.Delta, -PassingSide, PassingSide);
    }

    string? FittingMusic(IRunner runner) =>
        runner.Powers.HasBoost || runner.Powers.HasBolt || runner.ChaserNearness > HuntedFrom ? MusicDirector.All
        : _ambient.Air is "cave" or "waterfall" ? MusicDirector.Calm
        : null;

    // Volumes

    /// <summary>Changes the volume without saving it.</summary>
    public void SetMusicVolume(float volume)
    {
        if (!float.IsNaN(volume))
            _musicVolume = Math.Clamp(volume, 0, 1);
        Mixer.Current.SetVolume(SoundGroup.Music, _isMuted ? 0 : _musicVolume);
    }

    public void SetSoundVolume(float volume)
    {
        if (!float.IsNaN(volume))
            _soundVolume = Math.Clamp(volume, 0, 1);
        foreach (var group in EffectGroups)
            Mixer.Current.SetVolume(group, SoundLevel);
    }

    /// <summary>Silences everything until <see cref="ResumeAudio"/>, as while an advertisement plays.</summary>
    public void MuteAudio() => Mute(true);

    public void ResumeAudio() => Mute(false);

    void Mute(bool muted)
    {
        _isMuted = muted;
        SetMusicVolume(_musicVolume);
        SetSoundVolume(_soundVolume);
    }

    // Effects

    /// <summary>Plays an effect, at most once a frame; a volume below 0 means the usual volume and pitch.</summary>
    public void PlayFX(Effects effect, float volume = 1, float pitch = 1, AudioSource? source = null)
    {
        if (effect is > Effects.none and < Effects.MAX)
            PlayFX(effect, _sounds[(int)effect], volume, pitch, source);
    }

    void PlayFX(Effects effect, Sound? recording, float volume, float pitch, AudioSource? source)
    {
        if (!IsEnabled || recording.Live() is not { } sound)
            return;
        if (effect is Effects.scream or Effects.screamFemale)
        {
            // A runner who falls asks for a scream in every frame: one is enough.
            if (Time.Now < _screamUntil)
                return;
            _screamUntil = Time.Now + sound.Seconds;
        }
        if (_cries.Contains(effect))
            VoiceSource.Stop();
        if (_leading.Contains(effect))
            _desk.Lead(sound.Seconds);
        if (_cheers.Contains(effect) && Time.Now < _cheered + Together)
            volume *= SteppedBack;
        else if (_cheers.Contains(effect))
            _cheered = Time.Now;
        PlayOnce(sound, volume, pitch, source.Live() ?? SoundEffects);
    }

    /// <summary>Plays the sound of a button.</summary>
    public void PlayClick(Effects effect) => PlayFX(effect, source: Clicks);

    /// <summary>Plays a sound: bells in tune with the music, all others each time a little different.</summary>
    public void Play(Noise noise, float volume = 1, float pitch = 1)
    {
        bool rings = noise is Noise.gem or Noise.milestone or Noise.record or Noise.seesStars;
        var source = noise is Noise.choose or Noise.milestone or Noise.record ? SoundEffects : Body;
        // Draw a number also when the sound is off, so that a game with a fixed seed stays the same.
        float chance = World.Current.Random.NextSingle();
        if (IsEnabled)
            PlayOnce(_noises[(int)noise].Live(), volume, rings ? pitch : pitch * (0.94f + 0.12f * chance), source);
    }

    /// <summary>Plays the sound of something that rushes past the runner.</summary>
    /// <param name="from">The side from which it comes: -1 is left, 1 is right.</param>
    public void PlayPassing(Effects effect, float volume, float from)
    {
        LetPass(from);
        PlayFX(effect, volume, 1, Passing);
    }

    /// <summary>An obstacle has just missed the runner: plays its rush.</summary>
    public void PlayCloseCall(float from)
    {
        LetPass(from);
        PlayOnce(_noises[(int)Noise.closeCall].Live(), 1, 1, Passing);
    }

    void LetPass(float from)
    {
        Passing.Side = PassingSide * (from < 0 ? -1 : 1);
        _passing = -2 * Passing.Side / PassingSeconds;
    }

    /// <summary>Plays an effect of the male voice, or the same one of the female.</summary>
    /// <param name="own">The sounds of a character with a voice of its own, which are played at their own pitch.</param>
    public void PlayVoiceFX(Effects effect, bool inFemale, float volume = 1, float pitch = 1, Sound[]? own = null)
    {
        if (effect < VoiceMaleStart)
            KorvexAssert.Code("The effect selected to play in PlayVoiceFX is not a voice effect.", KorvexAssert.Type.Once);
        if (effect >= VoiceFemaleStart)
            KorvexAssert.Code(
                "The effect selected to play in PlayVoiceFX is a female voice effect. It should be a male voice effect with inFemale set to true.",
                KorvexAssert.Type.Once
            );
        if (own?.ElementAtOrDefault(effect - VoiceMaleStart) is { } recording)
            PlayFX(effect, recording, volume, 1, VoiceSource);
        else
            PlayFX(inFemale ? effect + (VoiceFemaleStart - VoiceMaleStart) : effect, volume, pitch, VoiceSource);
    }

    /// <summary>Plays the sound of a coin, which rises while coins follow each other quickly.</summary>
    public void PlayCoin()
    {
        _coinSoundSequenceID = Time.Now - _lastCoin > CoinSequencePause ? 0 : _coinSoundSequenceID + 1;
        _lastCoin = Time.Now;
        int number = _coinSoundSequenceID % CoinSoundMaxAllowedInSequence;
        Coins.Pitch = number * CoinSoundPitchIncrementAmount + CoinSoundBasePitch;
        CoinScale.Ring(Coins, number);
    }

    /// <summary>Plays the sound of a coin at a step of its scale.</summary>
    public void PlayCountdown(int step) => Coins.PlayOnce(Coins.Clip, 1, CoinScale.PitchOf(step));

    public void PlayPIRBeep(float volume, float pitch) => PlayOnce(_sounds[(int)Effects.wor_onebeep], volume, pitch, SoundEffects);

    public void PlayPIRMouthStop(float volume, float pitch) => PlayOnce(_sounds[(int)Effects.angelWings], volume, pitch, SoundEffects);

    void PlayOnce(Sound? sound, float volume, float pitch, AudioSource source)
    {
        if (sound is null || _startedInFrame.TryGetValue(sound, out long frame) && frame == Time.Frame)
            return;
        _startedInFrame[sound] = Time.Frame;
        (source.Pitch, volume) = volume < 0 ? (1, 1) : (pitch, volume);
        if (SoundLevel > 0)
            source.PlayOnce(sound, volume);
    }

    public void EnableRelicSpinLoopSound(bool enable) => Switch(PIRLoop, enable);

    public void EnableRelicGrindLoopSound(bool enable) => Switch(PIRMouthLoop, enable);

    public void PlayChestIdleSound(bool play) => Switch(ChestIdleSound, play);

    public void PlayChestIdleOpenSound(bool play) => Switch(ChestIdleOpenSound, play);

    /// <param name="speed">1 is the usual one; 0 ends it.</param>
    public void SingCable(float speed)
    {
        Cable.Pitch = 0.5f + speed / 2;
        Switch(Cable, speed > 0);
    }

    /// <summary>Starts or ends the heartbeat.</summary>
    public void PlayHeartbeat(bool play) => Switch(Heartbeat, play);

    internal static void Switch(AudioSource loop, bool play)
    {
        // End it also when it is paused, or it would come back with the run.
        if (!play)
            loop.Stop();
        else if (!loop.IsPlaying)
            loop.Play();
    }

    // Surroundings. A volume or pitch below 0 stands for the usual one; fades are in seconds.

    public void PlayAmbientSound(Sound? clip, SceneObject owner, bool play, float volume, float pitch, float fade) =>
        _ambient.Play(clip, owner, play, volume, pitch, fade);

    public void PlayAmbientWater(SceneObject owner, bool play, float volume, float pitch, float fade) =>
        _ambient.PlayWater(_water, owner, play, volume, pitch, fade);

    public void PlayAmbientPersistentSound(Sound? clip, bool play, bool loop, float volume, float pitch, float fade) =>
        _ambient.PlayPersistent(clip, play, loop, volume, pitch, fade);

    /// <summary>Starts again what <see cref="StopAll"/> has ended: the air of the region, and the sounds of the road ahead.</summary>
    public void ResumeSurroundings() => _ambient.Resume();

    /// <summary>Adds a source that a piece of the track owns, so that it pauses and ends with the others.</summary>
    public void AddUnmanagedAmbientSource(AudioSource source) => _ambient.Add(source);

    public void RemoveUnamangedAmbientSource(AudioSource source) => _ambient.Remove(source);

    // Music

    /// <summary>Chooses the music of a region.</summary>
    public void SetMusic(string regionName)
    {
        Sound? menu = null,
            game = null;
        foreach (var info in RegionMenuAndGameMusic)
        {
            if (info.RegionName != regionName)
                continue;
            menu = Load("Menu", info.MenuMusicAssetPath) ?? menu;
            game = Load("Game", info.GameMusicAssetPath) ?? game;
        }
        if (menu is null)
            KorvexLog.Log(LogChannel, "No Menu Music for region '{0}'", regionName);
        if (game is null)
            KorvexLog.Log(LogChannel, "No Game Music for region '{0}'", regionName);
        SetMusic(menu, game);

        Sound? Load(string kind, string path)
        {
            if (path.Length == 0)
                return null;
            var music = Resources.Load<Sound>(path);
            KorvexLog.Log(
                LogChannel,
                (music is null ? "Failed to load " : "Loaded ") + kind + " Music for region '{0}' from {1}",
                regionName,
                path
            );
            return music;
        }
    }

    public void SetMusic(Sound? menu, Sound? game, Sound? secondGame = null)
    {
        MainMenuMusic = menu ?? Resources.Load<Sound>(DefaultMenuMusic);
        GameMusic = game ?? Resources.Load<Sound>(DefaultGameMusic);
        SecondGameMusic = secondGame;
        // Choose at random, so that a player with one run a day hears both pieces.
        if (World.Current.Random.Next(2) == 0)
            TurnGameMusic();
        if (MainMenuMusic is null)
            KorvexLog.Warn(LogChannel, "No Menu Music!!");
        if (GameMusic is null)
            KorvexLog.Warn(LogChannel, "No Game Music!!");
    }

    public void ClearMusic()
    {
        _director.Start(null, goesOn: false);
        MainMenuMusic = GameMusic = SecondGameMusic = null;
    }

    public void StartMainMenuMusic() => _director.Start(MainMenuMusic, goesOn: false);

    public void StartGameMusic()
    {
        _director.Start(GameMusic, goesOn: true);
        TurnGameMusic();
    }

    void TurnGameMusic()
    {
        if (SecondGameMusic is { } second)
            (GameMusic, SecondGameMusic) = (second, GameMusic);
    }

    public void PauseMusic() => Music.Pause();

    public void UnPauseMusic() => Music.Resume();

    // Stopping and pausing

    /// <summary>Ends all effects, also paused ones.</summary>
    public void StopFX()
    {
        SoundEffects.Stop();
        Body.Stop();
        Passing.Stop();
    }

    /// <summary>Ends effects, voices and surroundings, also paused ones. Music, and the loops of powers and of the relic, go on.</summary>
    public void StopAll()
    {
        foreach (var source in _pausedSFXs)
            source.Stop();
        _pausedSFXs.Clear();
        StopFX();
        VoiceSource.Stop();
        Cable.Stop();
        _ambient.Stop();
    }

    /// <summary>Pauses all sounds but clicks. Sounds that start later, such as the countdown, are heard.</summary>
    public void PauseSFXAndMusic()
    {
        foreach (var source in AudioSource.All)
        {
            if (source == Music || source == Clicks || !source.IsPlaying)
                continue;
            source.Pause();
            _pausedSFXs.Add(source);
        }
        PauseMusic();
    }

    public void UnPauseSFXAndMusic()
    {
        foreach (var source in _pausedSFXs)
            source.Resume();
        _pausedSFXs.Clear();
        UnPauseMusic();
    }
}
