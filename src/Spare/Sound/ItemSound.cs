/*
 * Drives one audio source: each update recomputes its loudness from the stored fade, and switches
 * the object off when the sound is over. Call SoundAllocated first, then a fade, then PlaySound.
 * Until a first fade is set the target volume is 0, so an update mutes the source.
 */
namespace Zephyrine;

/// <summary>One sound of a <see cref="SoundSystem"/>: it fades, ends with its clip and rests until it is asked for again.</summary>
public sealed class ItemSound : Component
{
    float _startingVolume,
        _fadeTime;
    double _startTime,
        _fadeStartTime;
    bool _finishesAfterFade;

    public string SoundTypeName = "";

    [Live]
    public AudioSource MyAudioSource { get; private set; } = null!;

    [Live]
    public float Volume { get; private set; }

    [Live]
    public float DestinationVolume { get; private set; }

    protected override void Created() => MyAudioSource = Object.GetOrAdd<AudioSource>();

    public void SoundAllocated()
    {
        Object.Active = true;
        _startTime = Time.Now;
    }

    public void PlaySound()
    {
        if (!MyAudioSource.IsPlaying)
            MyAudioSource.Play();
    }

    public void StartSoundFadeIn(float startVolume, float endVolume, float fadeTime) =>
        Fade(startVolume, endVolume, fadeTime, finish: false);

    /// <summary>
    /// Starts from the present Volume, so breaking into a running fade makes no jump.
    /// </summary>
    public void StartSoundFadeOut(float endVolume, float fadeTime, bool finishAfterFade) =>
        Fade(Volume, endVolume, fadeTime, finishAfterFade);

    /// <summary>Stops the sound, and switches its object off.</summary>
    public void FinishSound()
    {
        MyAudioSource.Stop();
        Object.Active = false;
    }

    protected override void Update()
    {
        // The end is judged by the clock since SoundAllocated; looping sounds skip this.
        if (MyAudioSource is { Loop: false, Clip: { } clip } && Time.Now - _startTime > clip.Seconds)
        {
            FinishSound();
            return;
        }
        // From 0.2 to 1 over 4 seconds, one second gives share 0.25 and volume 0.4. Without a fade
        // time the target applies at once.
        float share = _fadeTime > 0 ? Math.Min(1, (float)(Time.Now - _fadeStartTime) / _fadeTime) : 1;
        MyAudioSource.Volume = Volume = float.Lerp(_startingVolume, DestinationVolume, share);
        if (share == 1 && _finishesAfterFade)
            FinishSound();
    }

    void Fade(float from, float to, float seconds, bool finish)
    {
        _startingVolume = from;
        DestinationVolume = to;
        _fadeTime = seconds;
        // Overwritten by each fade, so fading in cancels a pending finish.
        _finishesAfterFade = finish;
        _fadeStartTime = Time.Now;
        MyAudioSource.Volume = Volume = from;
    }
}
