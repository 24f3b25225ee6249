/*
 * Plays the effects, coin rings, loops and music of the classic game through audio sources that
 * Created adds to its own object. One-shot effects come in through the static PlayFX, which does
 * nothing while no instance exists. Callers do not start the loops for steps, magnet, shimmer and
 * boost: LateUpdate compares them with the state of run and runner and switches them. LateUpdate
 * also moves on the timers and clears the list that Start and PlayCoin rely on between frames.
 */
namespace Zephyrine;

/// <summary>The sounds and the music of the classic game. Its volumes are those of the main game.</summary>
public sealed class ZP1_AudioManager : Component
{
    /// <summary>A name is also that of its sound; women have voices of their own.</summary>
    public enum Effects
    {
        angelWings,
        bonusMeterFull,
        bonusPickup,
        boostLoop,
        buttonClick,
        cashRegister,
        coin,
        cymbalCrash,
        footstepsCliff,
        footstepsPlank,
        footstepsSanctor,
        footstepsTurn,
        gruntJump,
        gruntJumpFemale,
        gruntJumpLand,
        gruntJumpLandFemale,
        gruntTrip,
        gruntTripFemale,
        magnet,
        izododRoar,
        izodods,
        recharged,
        scoreBlast,
        scream,
        screamFemale,
        shimmer,
        sizzle,
        slide,
        splash,
        splat,
        splatFemale,
        swish,
        woohoo,
        woohooFemale,
        wooosh,
        /// <summary>
        /// No sound of its own: it gives the size of _sounds and ends the loading loop, so it must
        /// stay last.
        /// </summary>
        MAX,
    }

    const string SoundVolumeKey = "ZP Sound Volume",
        MusicVolumeKey = "ZP Music Volume";
    const float CoinPause = 0.25f;

    /// <summary>The jungle's share of the volume.</summary>
    const float Jungle = 0.5f;

    /// <summary>The sound of steps on each level, from planks up, and its share of the volume.</summary>
    const float StepGain = 3.3f;
    /// <summary>
    /// Indexed by the number of the run's LastLevel, so the order matters and each level needs an
    /// entry. Times StepGain, the shares give volumes of about 0.5, 0.33, 0.5 and 0.99.
    /// </summary>
    static readonly (Effects Steps, float Share)[] _steps =
    [
        (Effects.footstepsSanctor, 0.15f),
        (Effects.footstepsPlank, 0.1f),
        (Effects.footstepsSanctor, 0.15f),
        (Effects.footstepsCliff, 0.3f),
    ];

    static readonly PerGame<ZP1_AudioManager?> _instance = new();
    public static ZP1_AudioManager? Instance => _instance.Value;

    readonly Sound?[] _sounds = new Sound?[(int)Effects.MAX];
    readonly List<Sound> _startedThisFrame = [];
    MusicDirector _director = null!;
    AudioSource _music = null!,
        _effects = null!,
        _footsteps = null!,
        _boost = null!,
        _coins = null!,
        _magnet = null!,
        _invincible = null!,
        _jungle = null!;
    /// <summary>
    /// Both count seconds in LateUpdate: the first runs down and lets a scream through at zero or
    /// below, the second runs up from the last coin.
    /// </summary>
    float _allowScreamIn,
        _sinceCoin = CoinPause;
    int _coinSequence;

    public float SoundVolume
    {
        get;
        set
        {
            World.Current.Settings.Set(SoundVolumeKey, field = value);
            ZPPersistentData.SetSoundVolume(value);
            foreach (var group in AudioManager.EffectGroups)
                Mixer.Current.SetVolume(group, value);
        }
    }

    public float MusicVolume
    {
        get;
        set
        {
            World.Current.Settings.Set(MusicVolumeKey, field = value);
            ZPPersistentData.SetMusicVolume(value);
            Mixer.Current.SetVolume(SoundGroup.Music, value);
        }
    }

    protected override void Created()
    {
        _instance.Value = this;
        // Must come before the calls of Make, which take their clips from this array. A sound that
        // fails to load leaves null here, and Start then passes over it silently.
        for (var effect = (Effects)0; effect < Effects.MAX; effect++)
            if ((_sounds[(int)effect] = Resources.Load<Sound>("Sound/" + effect)) is null)
                Log.Error($"Could not load sound: Sound/{effect}");
        (_music, _effects, _footsteps, _boost) = (Make(null), Make(null), Make(null), Make(Effects.boostLoop));
        (_coins, _magnet, _invincible) = (Make(Effects.coin), Make(Effects.magnet), Make(Effects.shimmer));
        (_music.Group, _director) = (SoundGroup.Music, new(_music));
        _jungle = Make(null);
        (_jungle.Clip, _jungle.Volume) = (Resources.Load<Sound>("Sound/forest"), Jungle);
        // Assigned through the properties, so the profile's volumes reach the mixer as well as the
        // stored settings.
        var settings = GameProfile.SharedInstance.ProfileData;
        (SoundVolume, MusicVolume) = (settings.SoundVolume, settings.MusicVolume);
        _jungle.Play();
    }

    AudioSource Make(Effects? clip)
    {
        var source = Object.Add<AudioSource>();
        (source.Loop, source.Clip) = (true, clip is { } effect ? _sounds[(int)effect] : null);
        return source;
    }

    /// <summary>Plays an effect if the classic game has its sounds; the same one only once in a frame.</summary>
    public static void PlayFX(Effects effect, float volumeScale = 1) => Instance?.Start(effect, volumeScale);

    void Start(Effects effect, float volumeScale)
    {
        // Characters 1 and 3 get the female voice where one exists: gruntJump becomes
        // gruntJumpFemale, while coin has no such name and stays as it is.
        if (ZP1_CharacterPlayer.Instance is { ActiveCharacterId: 1 or 3 } && Enum.TryParse(effect + "Female", out Effects hers))
            effect = hers;
        if (_sounds[(int)effect] is not { } sound || _startedThisFrame.Contains(sound))
            return;
        if (effect is Effects.scream or Effects.screamFemale)
        {
            if (_allowScreamIn > 0)
                return;
            // Bars further screams of either voice for as long as this one lasts.
            _allowScreamIn = sound.Seconds;
        }
        _startedThisFrame.Add(sound);
        _effects.PlayOnce(sound, volumeScale);
    }

    /// <summary>Coins in quick succession ring higher and higher.</summary>
    public void PlayCoin()
    {
        // Coins 0.2 seconds apart ring steps 0, 1, 2; after a gap of 0.3 the next is step 0 again.
        _coinSequence = _sinceCoin > CoinPause ? 0 : _coinSequence + 1;
        _sinceCoin = 0;
        CoinScale.Ring(_coins, _coinSequence);
    }

    /// <summary>
    /// Touches only the source of one-shot effects; LateUpdate rules the loops.
    /// </summary>
    public void StopFX() => _effects.Stop();

    public void PauseMusic() => _music.Pause();

    public void ResumeMusic() => _music.Resume();

    /// <summary>Goes on with the music of a run. A run that an earlier start has kept has none yet, or still the menu's.</summary>
    public void ResumeRunMusic()
    {
        if (_music.Clip is { } music && music == RunMusic)
            ResumeMusic();
        else
            StartGameMusic();
    }

    static Sound? RunMusic => Resources.Load<Sound>("Music/classicRun");

    public void StartMainMenuMusic() => _director.Start(Resources.Load<Sound>("Music/classicMenu"), goesOn: false);

    public void StartGameMusic() => _director.Start(RunMusic, goesOn: true);

    protected override void LateUpdate()
    {
        // These three steps stand before the early return because effects also play without a run:
        // a sound left in the list would stay barred.
        _startedThisFrame.Clear();
        _allowScreamIn -= Time.Delta;
        _sinceCoin += Time.Delta;
        if (ZP1_GameController.SharedInstance is not { } run || ZP1_CharacterPlayer.Instance is not { } runner)
            return;
        bool isRunning = run is { IsHeld: false, IsGameOver: false } && runner is { Hold: false, IsDead: false };
        var (steps, share) = _steps[(int)run.LastLevel];
        _footsteps.Volume = share * StepGain;
        _footsteps.Pitch = runner.HasBoost ? 2 : 1.25f;
        // The clip is changed only when the level's steps differ. Stopping first lets Keep start
        // the new clip in this same frame.
        if (_footsteps.Clip != _sounds[(int)steps])
        {
            _footsteps.Stop();
            _footsteps.Clip = _sounds[(int)steps];
        }
        Keep(_footsteps, isRunning && runner is { IsJumping: false, IsSliding: false, IsOverGround: true });
        Keep(_magnet, isRunning && runner.HasVacuum);
        // During a boost the shimmer gives way to the boost's own loop.
        Keep(_invincible, isRunning && runner is { HasInvincibility: true, HasBoost: false });
        // The boost fades over its last stretch: volume 0.4 until the slowdown distance is
        // reached, 0.25 at half of it, 0.1 at its end. The lower bound keeps a negative distance
        // from going below that.
        float left = runner.BoostDistanceLeft / ZP1_CharacterPlayer.kPlayerBoostSlowdownDistance;
        _boost.Volume = left >= 1 ? 0.4f : MathF.Max(0, left) * 0.3f + 0.1f;
        Keep(_boost, isRunning && runner.HasBoost);
    }

    /// <summary>
    /// Acts only when the state changes; calling Play each frame could start the loop over again
    /// and again.
    /// </summary>
    static void Keep(AudioSource source, bool sounds)
    {
        if (source.IsPlaying == sounds)
            return;
        if (sounds)
            source.Play();
        else
            source.Stop();
    }
}
