namespace Zephyrine;

/// <summary>A source of the surroundings, lent to an object of the track, with its fade.</summary>
sealed class SoundSource(AudioSource source)
{
    /// <summary>Seconds in which a sound ends whose object is gone.</summary>
    const float Orphaned = 0.25f;

    float _volume,
        _share,
        _perSecond;

    public bool IsFree { get; private set; } = true;

    /// <summary>The object for which it plays, if for any.</summary>
    public SceneObject? Obj { get; private set; }

    /// <param name="clip">Null plays what the source carries.</param>
    public void FadeIn(Sound? clip, SceneObject? owner, bool loop, float volume, float pitch, float seconds)
    {
        (Obj, IsFree, source.Loop) = (owner, false, loop);
        source.Clip = clip ?? source.Clip;
        source.Pitch = pitch < 0 ? 1 : pitch;
        (_volume, _share, _perSecond) = (volume < 0 ? 1 : volume, 0, seconds > 0 ? 1 / seconds : float.MaxValue);
        source.Volume = 0;
        source.Play();
    }

    /// <summary>Ends it from the loudness that it has now.</summary>
    public void FadeOut(float seconds)
    {
        if (seconds <= 0 || _share <= 0)
            Stop();
        else
            _perSecond = -_share / seconds;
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
        _share = Math.Min(1, _share + _perSecond * Time.Delta);
        // The sound volume counts twice: surroundings recede behind effects when it is turned down.
        if (_share > 0)
            source.Volume = soundLevel * soundLevel * _volume * _share;
        if (_share <= 0 || !source.IsPlaying)
            Stop();
    }
}
