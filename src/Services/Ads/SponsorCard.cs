/*
 * Plays one sponsor at a time on a dialog and reports how it ended through a callback. TryPlay
 * fills the card and asks for the picture; OnLoaded sets it, which lets Update count time, bring
 * up the lines and close the card at last. Buttons, time-out, failure and quitting all lead to
 * End, which reports a result once per accepted card. The picture has a life of its own: LetGo
 * gives it back, often later than End.
 */
namespace Zephyrine;

/// <summary>
/// Shows a sponsor for ten seconds: a picture, some music, a few words. The player can close the card at any time, but gets the reward only
/// at its end. The time stands still while he has left the window.
/// </summary>
[Order(-1)] // what was earned is given before the last save
public sealed class SponsorCard : Dialog
{
    /// <summary>
    /// The lines appear at 0.5, 3.1 and 5.7 seconds, the card counts as watched at 10, and it
    /// closes by itself at 12.5.
    /// </summary>
    const float Seconds = 10,
        LineSeconds = 2.6f,
        FirstLine = 0.5f,
        PatienceSeconds = 2.5f;
    const float Width = 668,
        Height = 900,
        PictureWidth = 624,
        PictureHeight = 546,
        LineHeight = 60;

    /// <summary>The picture comes slowly nearer.</summary>
    const float NearScale = 1.12f;
    /// <summary>
    /// TryPlay reads this many entries from Sponsor.Lines: a sponsor with fewer would throw there,
    /// and further ones would not be shown.
    /// </summary>
    const int Lines = 3;

    static readonly Color _night = Color.Hex("14161EF0");

    readonly Label[] _lines = new Label[Lines];
    Label _name = null!,
        _smallPrint = null!,
        _count = null!;
    Picture _picture = null!;
    SceneObject _sign = null!,
        _promise = null!,
        _loading = null!;
    Button _take = null!;
    Slider _time = null!;
    AudioSource _music = null!;

    /// <summary>
    /// Set exactly while a card runs. TryPlay, Update and End use it as the flag for that.
    /// </summary>
    Action<VideoResult>? _finished;
    Action? _clicked;
    /// <summary>
    /// The owner of the picture that was asked for. It outlives _finished, because LetGo needs it
    /// to unload the right picture.
    /// </summary>
    Sponsor? _sponsor;
    AdType _type;
    /// <summary>
    /// Seconds that count: only those with a loaded picture, in a focused window and an unpaused
    /// game.
    /// </summary>
    float _elapsed;
    /// <summary>
    /// Lines shown so far, and so also the index of the next one.
    /// </summary>
    int _said;
    bool _pausedMusic;

    bool IsWatched => _elapsed >= Seconds;

    /// <summary>Other dialogs wait: closing the card for them would cost the player his reward.</summary>
    public override bool CanBeLeft => false;

    protected override void Build(SceneObject page)
    {
        Kit.Cover(page, "Night", _night);
        var card = Kit.Picture(page, "Plate_Parchment", Frame.Sized(Width, Height), "Card").Object;
        var window = Kit.Node(card, "Window", Frame.At(Frame.Top, 0, -22, PictureWidth, PictureHeight));
        window.Add(new Shade { Tint = Color.Hex("3E2A1C") });
        window.Add(new Mask());
        // Reads _clicked at the moment of the tap, because Build comes before TryPlay sets the
        // callback for each card.
        window.Add(new Button { Clicked = () => _clicked?.Invoke(), Shrinks = false });
        _picture = Kit.Node(window, "Picture", Frame.Fill()).Add(new Picture { CatchesTouches = false });
        _loading = Kit.Text(window, "广告马上就来……", Frame.Fill(), 40, Kit.Pale, name: "Loading").Object;
        _sign = Kit.Picture(
            card,
            "Button_Orange",
            new(Frame.Top, Frame.Top, Frame.Middle, new(0, -PictureHeight - 22), new(430, 108)),
            "Sign"
        ).Object;
        _name = Kit.Text(_sign, "", Frame.Fill(20, 8, 20, 6), 66, Kit.Gold, name: "Name");
        for (int i = 0; i < Lines; i++)
            _lines[i] = Kit.Text(
                card,
                "",
                new(Frame.Top, Frame.Top, Frame.Middle, new(0, -PictureHeight - 112 - i * LineHeight), new(Width - 50, LineHeight)),
                44,
                Kit.Quiet,
                name: "Line" + i
            );
        _smallPrint = Kit.Text(card, "", Frame.Below(30, 18, 30), 22, Lettering.Plain(Color.Hex("5A2A0EA0")), name: "SmallPrint");

        _promise = Kit.Node(page, "Promise", Frame.At(Frame.Bottom, 0, 60, Width, 70));
        _time = Kit.Bar(_promise, "Bar_Magic", Frame.Fill(0, 8, 0, 8));
        _count = Kit.Text(_promise, "", Frame.Fill(20, 8, 20, 6), 34, Kit.Light, name: "Count");
        // Does the same as the close button: Hide decides by the time alone whether the reward is
        // earned.
        _take = Kit.Button(page, "Button_Green", Frame.At(Frame.Bottom, 0, 40, 400, 112), "领取奖励", "Gift", 50, Hide, "Take");
        Kit.Text(page, "赞助商有话说", Frame.At(Frame.TopLeft, 34, -40, 400, 60), 40, Kit.Pale, Frame.Left, "Head");
        Kit.IconButton(page, "Button_Wood", Frame.At(Frame.TopRight, -26, -26, 88, 88), "Close", Hide);
        _music = Object.Add(
            new AudioSource
            {
                Clip = Resources.Load<Sound>("Music/sponsor"),
                Loop = true,
                Group = SoundGroup.Video,
            }
        );
    }

    /// <summary>Starts the card; false when another one is still shown.</summary>
    /// <param name="clicked">Called whenever the player taps on the picture.</param>
    public bool TryPlay(AdType type, Sponsor sponsor, Action<VideoResult> finished, Action clicked)
    {
        // A refusal leaves the running card untouched and does not call the new callback; the
        // caller has to report it.
        if (_finished is not null)
            return false;
        // The last picture may still be held. It must go before _sponsor is overwritten, or
        // nothing would know which one to unload.
        LetGo();
        _finished = finished;
        _clicked = clicked;
        _sponsor = sponsor;
        _type = type;
        _elapsed = 0;
        _said = 0;
        (_name.Text, _smallPrint.Text) = (sponsor.Name, "* " + sponsor.SmallPrint);
        for (int i = 0; i < Lines; i++)
            (_lines[i].Text, _lines[i].Object.Active) = (sponsor.Lines[i], false);
        _loading.Active = true;
        _sign.Active = _take.Object.Active = false;
        _promise.Active = type == AdType.Video;
        ShowTime();
        Show();
        _music.Volume = GameProfile.SharedInstance.ProfileData.MusicVolume;
        // Must come before the picture is asked for: a failure within that call runs End, which
        // resumes the music only if _pausedMusic is already set.
        if (AudioManager.Instance is { } audio)
        {
            _pausedMusic = audio.Music.IsPlaying;
            if (_pausedMusic)
                audio.PauseMusic();
            audio.Heartbeat.Pause();
        }
        // The callbacks may come within this call.
        KorvexWebTextureManager.LoadWebTexture(sponsor.Picture, OnLoaded, OnFailed);
        // True means accepted, not still running: if the picture failed at once, the callback has
        // already been called.
        return true;
    }

    void OnLoaded(string name, Texture? picture)
    {
        // From here on Update counts the time; a slow download costs the player none of his ten
        // seconds.
        _picture.Image = picture;
        _loading.Active = false;
        _sign.Active = true;
        _music.Play();
        Tween.To(_sign, 2.2f, 1, 0.45f, scale => _sign.LocalScale = new(scale)).With(Ease.OutBounce);
        Tween
            .To(_sign, -3, 3, 1.3f, turn => _sign.LocalRotation = Space.FromAngles(0, 0, turn))
            .With(Ease.InOutSine)
            .Repeat(0, Loop.BackAndForth);
    }

    void OnFailed(string name, string error)
    {
        KorvexLog.Warn(nameof(SponsorCard), "no picture for {0}: {1}", name, error);
        End(VideoResult.Failed);
    }

    protected override void Update()
    {
        if (_finished is null || _picture.Image is null)
            return;
        if (!World.Current.HasFocus || World.Current.IsPaused)
        {
            _music.Pause();
            return;
        }
        if (!_music.IsPlaying)
            _music.Resume();
        // Taken before the step, so that just one frame sees the change: from 9.99 to 10.01,
        // ShowTime runs a last time and Thank once.
        bool wasWatched = IsWatched;
        _elapsed += Clock.Step;
        // Grows evenly, to 1.06 after five seconds, and stays at 1.12 once the time is up.
        _picture.Object.LocalScale = new(1 + (NearScale - 1) * MathF.Min(1, _elapsed / Seconds));
        if (_said < Lines && _elapsed >= FirstLine + _said * LineSeconds)
            Say(_lines[_said++].Object);
        if (!wasWatched)
            ShowTime();
        if (IsWatched && !wasWatched)
            Thank();
        // Nobody has to press the button: by now IsWatched holds, so Hide reports success.
        if (_elapsed >= Seconds + PatienceSeconds)
            Hide();
    }

    static void Say(SceneObject line)
    {
        line.Active = true;
        Tween.To(line, 0.3f, 1, 0.35f, scale => line.LocalScale = new(scale)).With(Ease.OutBack);
        AudioManager.Instance?.PlayFX(AudioManager.Effects.cardFlip, 0.6f);
    }

    void ShowTime()
    {
        _time.SetQuietly(_elapsed / Seconds);
        // Rounded up, so that 0 appears only when the time is over: after 9.2 seconds it still
        // says 1.
        int left = (int)MathF.Ceiling(Seconds - _elapsed);
        _count.Write(left, "'再看 '0' 秒就有奖励'");
    }

    /// <summary>
    /// Only changes what is seen and heard; the result is reported when the card closes. A card
    /// that is no video has no button to offer.
    /// </summary>
    void Thank()
    {
        _music.Stop();
        if (_type != AdType.Video)
            return;
        _promise.Active = false;
        _take.Object.Active = true;
        Tween.To(_take, 0.5f, 1, 0.35f, scale => _take.Object.LocalScale = new(scale)).With(Ease.OutBack);
        AudioManager.Instance?.PlayFX(AudioManager.Effects.recharged);
    }

    /// <summary>Closes at once, without a question.</summary>
    public override void Hide() => End(IsWatched ? VideoResult.Succeeded : VideoResult.Dismissed);

    /// <summary>Closes the card because the game needs its place.</summary>
    public void Break(bool isSeen)
    {
        // Without isSeen the time decides, so a video broken off after its ten seconds still
        // succeeds.
        if (isSeen)
            End(VideoResult.Succeeded);
        else
            Hide();
    }

    protected override void Quitting() => Hide();

    protected override void Destroyed()
    {
        // End does nothing if the card was closed before, and keeps a loaded picture, so LetGo
        // must follow in either case.
        Hide();
        LetGo();
    }

    protected override void Disabled() => LetGo();

    void End(VideoResult result)
    {
        if (_finished is not { } finished)
            return;
        // Cleared before anything else, so that a Hide reached from the calls below finds no card
        // and cannot report twice.
        _finished = null;
        // A loaded picture stays in memory until the card is out of sight.
        if (_picture.Image is null)
            LetGo();
        _music.Stop();
        if (_pausedMusic)
            AudioManager.Instance?.UnPauseMusic();
        AudioManager.Instance?.Heartbeat.Resume();
        World.Current.Tweens.Kill(_sign);
        base.Hide();
        // Comes last, when the card is closed and the game's sound restored, because the callback
        // may go on to other things.
        finished(result);
    }

    /// <summary>
    /// May be called repeatedly: _sponsor is null after the first time, so each load is matched by
    /// one unload. Clearing the image also stops the clock in Update.
    /// </summary>
    void LetGo()
    {
        if (_sponsor is { } sponsor)
            KorvexWebTextureManager.UnloadWebTexture(sponsor.Picture, OnLoaded, OnFailed);
        (_sponsor, _picture.Image) = (null, null);
    }
}
