namespace Zephyrine;

/// <summary>A source of the surroundings, lent to an object of the track, with its fade.</summary>
sealed class SoundSource(AudioSource source)
{
    /// <summary>Seconds in which a sound ends whose object is gone.</summary>
    const float Orphaned = 0.25f;

    float _volume,
        _wanted,
        _perSecond;

    public bool IsFree { get; private set; } = true;

    /// <summary>The object for which it plays, if for any.</summary>
    public SceneObject? Obj { get; private set; }

    /// <summary>What plays here already goes on, and only its loudness changes.</summary>
    /// <param name="clip">Null plays what the source carries.</param>
    public void FadeIn(Sound? clip, SceneObject? owner, bool loop, float volume, float pitch, float seconds)
    {
        bool goesOn = !IsFree && source.IsPlaying && (clip ?? source.Clip) == source.Clip;
        Obj = owner;
        IsFree = false;
        source.Loop = loop;
        source.Clip = clip ?? source.Clip;
        source.Pitch = pitch < 0 ? 1 : pitch;
        _wanted = volume < 0 ? 1 : volume;
        _perSecond = seconds > 0 ? _wanted / seconds : float.MaxValue;
        if (goesOn)
            return;
        _volume = source.Volume = 0;
        source.Play();
    }

    /// <summary>Ends it from the loudness that it has now.</summary>
    public void FadeOut(float seconds)
    {
        if (seconds <= 0 || _volume <= 0)
            Stop();
        else
            (_wanted, _perSecond) = (0, _volume / seconds);
    }

    public void Stop()
    {
        source.Stop();
        (Obj, IsFree) = (null, true);
    }

    public void Update(float soundLevel)
    {
        if (IsFree)
            return;
        if (Obj is { IsDestroyed: true })
        {
            Obj = null;
            FadeOut(Orphaned);
        }
        float step = _perSecond * Time.Delta;
        _volume = Math.Clamp(_wanted, _volume - step, _volume + step);
        // The sound volume counts once more: surroundings recede behind effects when it is turned down.
        source.Volume = soundLevel * _volume;
        if (_wanted <= 0 && _volume <= 0 || !source.IsPlaying)
            Stop();
    }
}
