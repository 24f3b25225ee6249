namespace Zephyrine;

/// <summary>Plays the main game's effects, voices, loops and music, and keeps their two volumes.</summary>
public sealed class AudioManager : Component
{
    /// <summary>All effects; a name is also that of its sound. Each female voice stands six after the male one.</summary>
    public enum Effects
    {
        none = -1, angelWings, bonusMeterFull, bonusPickup, boostLoop, boltLoop, buttonClick, cardFlip, cardSlide, cashRegister,
        chestOpen, chestAcceptReward, chestDropin, chestLeave, chestScreenOpen, coin, cymbalCrash, mineCartTurn, mineCartTilt,
        mineCartLoop, magnet, izododRoar, izodods, recharged, scoreBlast, shieldLoop, shieldPop, sizzle, slide, splash, swish,
        wooosh, waterLoopC, splashEntry, wor_onebeep, lugeJumpLand,
        gruntTrip, gruntJump, gruntJumpLand, splat, scream, woohoo,
        gruntTripFemale, gruntJumpFemale, gruntJumpLandFemale, splatFemale, screamFemale, woohooFemale,
        coinConfetti, MAX,
    }

    const Effects VoiceMaleStart = Effects.gruntTrip, VoiceFemaleStart = Effects.gruntTripFemale;
    const int CoinSoundMaxAllowedInSequence = 50;
    const float CoinSoundBasePitch = 0.5f, CoinSoundPitchIncrementAmount = 0.1f, CoinSequencePause = 0.5f;
    const string SoundFolder = "ZP1Sound/", SoundVolumeKey = "ZP Sound Volume", MusicVolumeKey = "ZP Music Volume";
    internal const string LogChannel = "AudioManager";

    static readonly PerGame<AudioManager?> _instance = new();

    readonly Sound?[] _sounds = new Sound?[(int)Effects.MAX];
    readonly Dictionary<Sound, long> _startedInFrame = [];
    readonly List<AudioSource> _pausedSFXs = [];
    AmbientSounds _ambient = null!;
    PowerLoops _powers = null!;
    Sound? _water;
    float _musicVolume, _soundVolume;
    bool _isMuted, _isPaused;
    double _screamUntil, _lastCoin = -CoinSequencePause;
    int _coinSoundSequenceID;

    /// <summary>Resource paths of the music of regions that have none.</summary>
    public string DefaultMenuMusic = "Music/menu", DefaultGameMusic = "Music/run";
    public List<RegionMenuAndGameMusicInfo> RegionMenuAndGameMusic = [];

    public static AudioManager? Instance => _instance.Value;

    [Live] public AudioSource Music { get; private set; } = null!;
    [Live] public AudioSource SoundEffects { get; private set; } = null!;
    [Live] public AudioSource VoiceSource { get; private set; } = null!;
    [Live] public AudioSource Coins { get; private set; } = null!;
    /// <summary>The relic that spins, and its mouth that grinds.</summary>
    [Live] public AudioSource PIRLoop { get; private set; } = null!;
    [Live] public AudioSource PIRMouthLoop { get; private set; } = null!;
    [Live] public AudioSource ChestIdleSound { get; private set; } = null!;
    [Live] public AudioSource ChestIdleOpenSound { get; private set; } = null!;

    [Live] public Sound? MainMenuMusic { get; private set; }
    [Live] public Sound? GameMusic { get; private set; }

    /// <summary>From 0 to 1, kept for the next start.</summary>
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

    /// <summary>From 0 to 1, kept for the next start.</summary>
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

    /// <summary>The volume of effects that counts now: none while all is muted.</summary>
    float SoundLevel => _isMuted ? 0 : _soundVolume;

    protected override void Created()
    {
        _instance.Value = this;
        (Music, SoundEffects, VoiceSource, Coins) = (Make(), Make(), Make(), Make());
        (PIRLoop, PIRMouthLoop, ChestIdleSound, ChestIdleOpenSound) = (Make(), Make(), Make(), Make());
        (_ambient, _powers) = (new(Make), new(Make));
        SoundVolume = World.Current.Settings.Float(SoundVolumeKey, 0.75f);
        MusicVolume = World.Current.Settings.Float(MusicVolumeKey, 0.5f);
    }

    AudioSource Make()
    {
        var source = Object.Add<AudioSource>();
        source.Loop = true;
        return source;
    }

    protected override void Started()
    {
        for (var effect = Effects.none + 1; effect < Effects.MAX; effect++) _sounds[(int)effect] = Load(effect.ToString());
        (Coins.Clip, _water) = (_sounds[(int)Effects.coin], _sounds[(int)Effects.waterLoopC]);
        _powers.SetSounds(_sounds[(int)Effects.magnet], _sounds[(int)Effects.shieldLoop], _sounds[(int)Effects.boostLoop], _sounds[(int)Effects.boltLoop]);
        (PIRLoop.Clip, PIRMouthLoop.Clip) = (Load("relicSpin"), Load("relicGrind"));
        (ChestIdleSound.Clip, ChestIdleOpenSound.Clip) = (Load("chestIdle"), Load("chestIdleOpen"));

        static Sound? Load(string name)
        {
            string path = SoundFolder + name;
            var sound = Resources.Load<Sound>(path);
            if (sound is null) KorvexLog.Error(LogChannel, "20240605 [PreloadSounds]Debug.Break,Could not load sound: " + path);
            return sound;
        }
    }

    protected override void Update()
    {
        if (_isPaused) return;
        _ambient.Update(SoundLevel);
        _powers.Update(ZPWorldInfo.RunnerGame?.Stage.TheRunner?.Powers, SoundLevel);
    }

    // Volumes

    /// <summary>Applies a volume without keeping it.</summary>
    public void SetMusicVolume(float volume)
    {
        if (!float.IsNaN(volume)) _musicVolume = Math.Clamp(volume, 0, 1);
        Music.Volume = _isMuted ? 0 : _musicVolume;
    }

    public void SetSoundVolume(float volume)
    {
        if (!float.IsNaN(volume)) _soundVolume = Math.Clamp(volume, 0, 1);
        foreach (var source in (ReadOnlySpan<AudioSource>)[SoundEffects, VoiceSource, Coins, PIRLoop, PIRMouthLoop, ChestIdleSound, ChestIdleOpenSound])
            source.Volume = SoundLevel;
    }

    /// <summary>Silences everything until <see cref="ResumeAudio"/>, as while an advert plays.</summary>
    public void MuteAudio() => Mute(true);

    public void ResumeAudio() => Mute(false);

    void Mute(bool muted)
    {
        _isMuted = muted;
        SetMusicVolume(_musicVolume);
        SetSoundVolume(_soundVolume);
    }

    // Effects

    /// <summary>Plays an effect once, at most once a frame; a volume below 0 stands for the usual volume and pitch.</summary>
    public void PlayFX(Effects effect, float volume = 1, float pitch = 1, AudioSource? source = null)
    {
        if (effect is <= Effects.none or >= Effects.MAX || !IsEnabled || _sounds[(int)effect].Live() is not { } sound) return;
        if (effect is Effects.scream or Effects.screamFemale)
        {
            // A fall asks for a scream in every frame.
            if (Time.Now < _screamUntil) return;
            _screamUntil = Time.Now + sound.Seconds;
        }
        PlayOnce(sound, volume, pitch, source.Live() ?? SoundEffects);
    }

    /// <summary>Plays a male voice effect, or the female one in its place.</summary>
    public void PlayVoiceFX(Effects effect, bool inFemale, float volume = 1, float pitch = 1)
    {
        if (effect < VoiceMaleStart) KorvexAssert.Code("The effect selected to play in PlayVoiceFX is not a voice effect.", KorvexAssert.Type.Once);
        if (effect >= VoiceFemaleStart) KorvexAssert.Code("The effect selected to play in PlayVoiceFX is a female voice effect. It should be a male voice effect with inFemale set to true.", KorvexAssert.Type.Once);
        PlayFX(inFemale ? effect + (VoiceFemaleStart - VoiceMaleStart) : effect, volume, pitch, VoiceSource);
    }

    /// <summary>The coin's sound, which rises while coins follow each other quickly.</summary>
    public void PlayCoin()
    {
        _coinSoundSequenceID = Time.Now - _lastCoin > CoinSequencePause ? 0 : _coinSoundSequenceID + 1;
        _lastCoin = Time.Now;
        PlayCountdown(_coinSoundSequenceID);
    }

    /// <summary>The coin's sound at a step of its scale.</summary>
    public void PlayCountdown(int step)
    {
        Coins.Pitch = step % CoinSoundMaxAllowedInSequence * CoinSoundPitchIncrementAmount + CoinSoundBasePitch;
        Coins.PlayOnce(Coins.Clip);
    }

    public void PlayPIRBeep(float volume, float pitch) => PlayOnce(_sounds[(int)Effects.wor_onebeep], volume, pitch, SoundEffects);
    public void PlayPIRMouthStop(float volume, float pitch) => PlayOnce(_sounds[(int)Effects.angelWings], volume, pitch, SoundEffects);

    void PlayOnce(Sound? sound, float volume, float pitch, AudioSource source)
    {
        if (sound is null || _startedInFrame.TryGetValue(sound, out long frame) && frame == Time.Frame) return;
        _startedInFrame[sound] = Time.Frame;
        (source.Pitch, volume) = volume < 0 ? (1, 1) : (pitch, volume);
        // The volume of the source must not count a second time.
        if (source.Volume > 0) source.PlayOnce(sound, SoundLevel * volume / source.Volume);
    }

    public void EnableRelicSpinLoopSound(bool enable) => Switch(PIRLoop, enable);
    public void EnableRelicGrindLoopSound(bool enable) => Switch(PIRMouthLoop, enable);
    public void PlayChestIdleSound(bool play) => Switch(ChestIdleSound, play);
    public void PlayChestIdleOpenSound(bool play) => Switch(ChestIdleOpenSound, play);

    internal static void Switch(AudioSource loop, bool play)
    {
        if (loop.IsPlaying == play) return;
        if (play) loop.Play(); else loop.Stop();
    }

    // Surroundings. A volume or pitch below 0 stands for the usual one; fades are in seconds.

    public void PlayAmbientSound(Sound? clip, SceneObject owner, bool play, float volume, float pitch, float fade) =>
        _ambient.Play(clip, owner, play, volume, pitch, fade);

    public void PlayAmbientWater(SceneObject owner, bool play, float volume, float pitch, float fade) =>
        _ambient.PlayWater(_water, owner, play, volume, pitch, fade);

    public void PlayAmbientPersistentSound(Sound? clip, bool play, bool loop, float volume, float pitch, float fade) =>
        _ambient.PlayPersistent(clip, play, loop, volume, pitch, fade);

    /// <summary>Makes known a source that a piece of the track owns, so that it ends with the rest.</summary>
    public void AddUnmanagedAmbientSource(AudioSource source) => _ambient.Add(source);
    public void RemoveUnamangedAmbientSource(AudioSource source) => _ambient.Remove(source);

    // Music

    /// <summary>Chooses the music of a region.</summary>
    public void SetMusic(string regionName)
    {
        Sound? menu = null, game = null;
        foreach (var info in RegionMenuAndGameMusic)
        {
            if (info.RegionName != regionName) continue;
            menu = Load("Menu", info.MenuMusicAssetPath) ?? menu;
            game = Load("Game", info.GameMusicAssetPath) ?? game;
        }
        if (menu is null) KorvexLog.Log(LogChannel, "No Menu Music for region '{0}'", regionName);
        if (game is null) KorvexLog.Log(LogChannel, "No Game Music for region '{0}'", regionName);
        SetMusic(menu, game);

        Sound? Load(string kind, string path)
        {
            if (path.Length == 0) return null;
            var music = Resources.Load<Sound>(path);
            KorvexLog.Log(LogChannel, (music is null ? "Failed to load " : "Loaded ") + kind + " Music for region '{0}' from {1}", regionName, path);
            return music;
        }
    }

    public void SetMusic(Sound? menu, Sound? game)
    {
        MainMenuMusic = menu ?? Resources.Load<Sound>(DefaultMenuMusic);
        GameMusic = game ?? Resources.Load<Sound>(DefaultGameMusic);
        if (MainMenuMusic is null) KorvexLog.Warn(LogChannel, "No Menu Music!!");
        if (GameMusic is null) KorvexLog.Warn(LogChannel, "No Game Music!!");
    }

    public void ClearMusic()
    {
        Music.Stop();
        Music.Clip = MainMenuMusic = GameMusic = null;
    }

    public void StartMainMenuMusic() => StartMusic(MainMenuMusic);
    public void StartGameMusic() => StartMusic(GameMusic);
    public void StopMusic() => Music.Stop();
    public void PauseMusic() => Music.Pause();
    public void UnPauseMusic() => Music.Resume();

    void StartMusic(Sound? music)
    {
        Music.Stop();
        Music.Clip = music;
        Music.Play();
    }

    // Stopping and pausing

    /// <summary>Ends all effects, also paused ones.</summary>
    public void StopFX() => SoundEffects.Stop();

    /// <summary>Ends effects, voices and surroundings; music and the loops of powers, relic and chest go on.</summary>
    public void StopAll()
    {
        StopFX();
        VoiceSource.Stop();
        _ambient.Stop();
    }

    /// <summary>Holds everything that sounds; what starts meanwhile, as the countdown does, is heard.</summary>
    public void PauseSFXAndMusic()
    {
        foreach (var source in AudioSource.All)
        {
            if (source == Music || !source.IsPlaying) continue;
            source.Pause();
            _pausedSFXs.Add(source);
        }
        PauseMusic();
        _isPaused = true;
    }

    public void UnPauseSFXAndMusic()
    {
        foreach (var source in _pausedSFXs) source.Resume();
        _pausedSFXs.Clear();
        UnPauseMusic();
        _isPaused = false;
    }
}
