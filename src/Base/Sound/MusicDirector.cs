namespace Zephyrine;

/// <summary>
/// Lets music run along with the run: at the end of each phrase it goes on with one that fits what happens. A run takes the
/// music up where the last one left it, so that short ones hear all of it in time.
/// </summary>
public sealed class MusicDirector(AudioSource source)
{
    /// <summary>How phrases are named that moments can ask for.</summary>
    public const string Calm = "calm",
        All = "all";

    /// <summary>Seconds from piece to piece, and from phrase to phrase.</summary>
    const float Change = 0.4f,
        Blend = 0.25f;

    /// <summary>Seconds for which a moment is remembered: few last until the phrase is over.</summary>
    const float Memory = 7;

    /// <summary>
    /// Seconds for which it goes on in order after its start and after each leap, whatever the moment asks for. Runs are so full of moments
    /// that a long one would repeat the same few phrases again and again.
    /// </summary>
    const float Course = 25;

    /// <summary>A run begins with one of every so many phrases, where something new begins in the music, too.</summary>
    const int Stride = 2;

    /// <summary>The phrase with which each piece goes on, by its name.</summary>
    readonly Dictionary<string, int> _next = [];
    Sound? _piece;
    string? _wish;

    /// <summary>The first phrase over which this round of the piece has leapt; -1 while it has left out nothing.</summary>
    int _skipped = -1;
    double _wishedUntil,
        _asksFrom;

    /// <summary>The whole piece has been played, and begins again.</summary>
    public bool HasEnded =>
        _piece is { Phrases.Length: > 0 } && source.Clip == _piece && source.Frame >= FrameOf(_piece, _piece.Phrases.Length);

    /// <param name="goesOn">Where it was left the last time, or at its beginning. That of menus plays on from one to the next.</param>
    public void Start(Sound? music, bool goesOn)
    {
        if (!goesOn && music is not null && source.Clip == music && source.IsPlaying)
            return;
        bool follows = HasEnded;
        if (Where(out int phrase, out _))
            _next[_piece!.Name] = (follows ? NextRound(_piece) : phrase + Stride) / Stride * Stride;
        _skipped = -1;
        (_wish, _asksFrom) = (null, Time.Now + Course);
        if (music is null)
        {
            source.Stop();
            source.Clip = _piece = null;
            return;
        }
        if (source.Clip is null || !source.IsPlaying)
            source.Stop();
        source.Clip = music;
        int from = goesOn && music.Phrases.Length > 0 ? FrameOf(music, _next.GetValueOrDefault(music.Name) % music.Phrases.Length) : 0;
        if (follows && source.IsPlaying)
            // The first beat has already been struck. In step with it, that of the next piece is no second one.
            source.Leap(from - FrameOf(_piece!, _piece!.Phrases.Length), Blend);
        else
            source.PlayFrom(from, Change);
        _piece = goesOn ? music : null;
    }

    /// <param name="wish">The phrases that fit the present moment; null goes on in order.</param>
    public void Update(string? wish)
    {
        if (Time.Now < _asksFrom)
            return;
        if (wish is not null)
            (_wish, _wishedUntil) = (wish, Time.Now + Memory);
        else if (Time.Now > _wishedUntil)
            _wish = null;
        if (_wish is null || !Where(out int phrase, out int left) || left > Blend / 2 * Mixer.Rate)
            return;
        int next = phrase + 1,
            to = Array.IndexOf(_piece!.Phrases, _wish, next);
        // Never back: each piece has a beginning, a middle and an end.
        if (to <= next || _piece.Phrases[phrase] == _wish)
            return;
        source.Leap(FrameOf(_piece, to) - FrameOf(_piece, next), Blend);
        _asksFrom = Time.Now + Course;
        if (_skipped < 0)
            _skipped = next;
    }

    /// <summary>
    /// The next round of a long run begins with the phrases that were skipped, not with the same opening after two minutes.
    /// </summary>
    int NextRound(Sound piece) => _skipped < 0 ? 0 : Math.Min(_skipped, piece.Phrases.Length / 2);

    /// <summary>The phrase that sounds now, and the frames that are left of it.</summary>
    bool Where(out int phrase, out int left)
    {
        (phrase, left) = (0, 0);
        if (_piece is not { Phrases.Length: > 0 } || source.Clip != _piece)
            return false;
        int end = FrameOf(_piece, _piece.Phrases.Length),
            at = source.Frame;
        if (at >= end)
            at -= end;
        phrase = Math.Min((int)(at / (_piece.PhraseSeconds * _piece.Rate)), _piece.Phrases.Length - 1);
        left = FrameOf(_piece, phrase + 1) - at;
        return true;
    }

    static int FrameOf(Sound music, int phrase) => (int)(phrase * (double)music.PhraseSeconds * music.Rate);
}
