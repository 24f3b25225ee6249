namespace Zephyrine;

/// <summary>
/// The sounds of the surroundings: some loops at places of the track, two waters, and the air of the region, which goes on from piece to
/// piece.
/// </summary>
sealed class AmbientSounds
{
    const int MaxAmbientSounds = 4,
        WaterSounds = 2;

    /// <summary>Only the nearest sounds at places of the track are heard: more would be noise.</summary>
    const int MostPlaces = 8;

    readonly SoundSource[] _pool,
        _water;
    readonly List<AudioSource> _foreign = [];

    // Two sources, so that one air can fade into the next.
    SoundSource _persistent,
        _fading;
    (Sound Clip, bool Loop, float Volume, float Pitch, float Fade)? _air;

    /// <summary>The name of the present air, if there is one.</summary>
    public string? Air => _air?.Clip.Name;

    public AmbientSounds(Func<AudioSource> make)
    {
        _pool = [.. Enumerable.Range(0, MaxAmbientSounds).Select(_ => new SoundSource(make()))];
        _water = [.. Enumerable.Range(0, WaterSounds).Select(_ => new SoundSource(make()))];
        (_persistent, _fading) = (new(make()), new(make()));
    }

    public void Play(Sound? clip, SceneObject owner, bool play, float volume, float pitch, float fade)
    {
        if (clip is null)
            return;
        if (!play)
            Array.Find(_pool, s => s.Obj == owner)?.FadeOut(fade);
        else if (Array.Find(_pool, s => s.IsFree) is { } free)
            free.FadeIn(clip, owner, true, volume, pitch, fade);
        else
            KorvexLog.Warn(AudioManager.LogChannel, "Too many ambient sources playing : {0}", owner);
    }

    public void PlayWater(Sound? water, SceneObject owner, bool play, float volume, float pitch, float fade)
    {
        var source = play
            ? Array.Find(_water, s => s.IsFree)
            : Array.Find(_water, s => s.Obj == owner) ?? Array.Find(_water, s => !s.IsFree);
        if (source is null)
            KorvexLog.Warn(
                AudioManager.LogChannel,
                play ? "Too many water sources playing : {0}" : "Could not find existing water source for : {0}",
                owner
            );
        else if (play)
            source.FadeIn(water, owner, true, volume, pitch, fade);
        else
            source.FadeOut(fade);
    }

    public void PlayPersistent(Sound? clip, bool play, bool loop, float volume, float pitch, float fade)
    {
        if (play && clip is not null)
        {
            if (_air?.Clip != clip)
            {
                _persistent.FadeOut(fade);
                (_persistent, _fading) = (_fading, _persistent);
            }
            _air = (clip, loop, volume, pitch, fade);
            _persistent.FadeIn(clip, null, loop, volume, pitch, fade);
            return;
        }
        // A piece that is cleared away ends only the air that it has started; without a clip, any air ends.
        if (clip is null)
            _air = null;
        _persistent.FadeOut(fade);
    }

    public void Resume()
    {
        if (_air is { Clip.IsDestroyed: false } air)
            _persistent.FadeIn(air.Clip, null, air.Loop, air.Volume, air.Pitch, air.Fade);
        // Start the sounds that pieces own, but paused: they are heard when the run goes on.
        foreach (var source in _foreign)
        {
            source.Play();
            source.Pause();
        }
    }

    public void Add(AudioSource foreign) => _foreign.Add(foreign);

    public void Remove(AudioSource foreign) => _foreign.Remove(foreign);

    public void Stop()
    {
        foreach (var source in All)
            source.Stop();
        foreach (var source in _foreign)
            source.Stop();
    }

    public void Update(float soundLevel)
    {
        foreach (var source in _pool)
            source.Update(soundLevel);
        foreach (var source in _water)
            source.Update(soundLevel);
        _persistent.Update(soundLevel);
        _fading.Update(soundLevel);
        if (_foreign.Count > 0)
            HearNearest();
    }

    void HearNearest()
    {
        if (_foreign.Count > MostPlaces)
            _foreign.Sort(ByDistance);
        for (int i = 0; i < _foreign.Count; i++)
            if (i < MostPlaces)
                _foreign[i].Resume();
            else
                _foreign[i].Pause();
    }

    static int ByDistance(AudioSource one, AudioSource other) => Distance(one).CompareTo(Distance(other));

    static float Distance(AudioSource source) =>
        AudioListener.Active is { } ear ? Vector3.DistanceSquared(source.Object.Position, ear.Object.Position) : 0;

    IEnumerable<SoundSource> All => [.. _pool, .. _water, _persistent, _fading];
}
