namespace Zephyrine;

/// <summary>What comes over the run for a moment: the way so far, a find, a new record, and the countdown.</summary>
public sealed class HudBanners(SceneObject sheet) : Component
{
    /// <summary>Share of its size from which the milestone banner grows below the score; seconds in which it does, and of its stay.</summary>
    const float BannerSmall = 0.4f,
        BannerTime = 0.25f,
        BannerStay = 2,
        TierStay = 2.65f;

    /// <summary>Seconds that it takes to read a banner: until then the next one waits, and after a record that took its place it comes again.</summary>
    const float ReadTime = 1;

    /// <summary>Seconds for which the bell of a banner rings, and how loud the next one is meanwhile.</summary>
    const float ChimeTime = 1.8f,
        Answer = 0.6f;
    const float BestSize = 1.12f,
        BestTime = 0.35f;
    const int BestBeats = 4,
        BestSparks = 18;

    readonly record struct Banner(string Icon, string Text, float Stay);

    readonly SceneObject _banner =
            Kit.Picture(sheet, "Plate_Pill", Frame.At(Frame.Top, 0, -176, 300, 78), "Milestone", isSolid: false).Object,
        // Close below the purses: further down the road must be seen.
        _record = Kit.Node(sheet, "Best", Frame.At(Frame.Top, 0, -206, 420, 88)),
        _count = Kit.Node(sheet, "Countdown", Frame.At(Frame.Middle, 0, 140, 400, 340));
    Tween? _growth;
    int _chimes;
    bool _isShowingTier;
    Banner _shown;
    double _since = double.MinValue;

    /// <summary>Wait until the one before is read, or the record has been celebrated.</summary>
    readonly List<Banner> _waiting = [];

    /// <summary>A new record is being celebrated.</summary>
    public bool IsShowingBest => _record.Active;

    protected override void Created() => Clear();

    public void Clear()
    {
        _growth?.Kill();
        World.Current.Tweens.Kill(_record);
        CancelDelay();
        _banner.Active = _record.Active = _isShowingTier = false;
        _waiting.Clear();
        ShowCount(-1);
    }

    /// <summary>Comes, stays a while and goes.</summary>
    public void ShowBanner(string icon, string text)
    {
        if (!_isShowingTier)
            Show(new(icon, text, BannerStay));
    }

    /// <summary>A tier of a challenge is reached; nothing else comes in between.</summary>
    public void ShowTier(string title)
    {
        Show(new("Trophy", title, TierStay));
        _isShowingTier = true;
    }

    void Show(Banner banner)
    {
        _waiting.Add(banner);
        if (!IsUnread)
            ShowNext();
    }

    bool IsUnread => _banner.Active && Time.Now < _since + ReadTime;

    void ShowNext()
    {
        if (IsShowingBest || _waiting.Count == 0)
            return;
        // A bell that follows close upon another one rings a step higher and quieter, or the same bell would ring over itself.
        _chimes = Time.Now < _since + ChimeTime ? _chimes + 1 : 0;
        (_shown, _since) = (_waiting[0], Time.Now);
        _waiting.RemoveAt(0);
        _banner.Show(_shown, static (banner, told) =>
        {
            Kit.Picture(banner, told.Icon, Frame.At(Frame.Left, 16, 3, 54, 54));
            Kit.Text(banner, told.Text, Frame.Fill(70, 6, 22, 2), 46, Kit.Quiet);
        });
        _banner.Active = true;
        AudioManager.Instance?.Play(Noise.milestone, _chimes > 0 ? Answer : 1, CoinScale.PitchOf(_chimes) / CoinScale.PitchOf(0));
        Grow(BannerSmall, 1, Ease.OutBack);
        CancelDelay(nameof(HideMilestone));
        Delay(_shown.Stay, HideMilestone, nameof(HideMilestone));
        CancelDelay(nameof(ShowNext));
        Delay(ReadTime, ShowNext, nameof(ShowNext));
    }

    void HideMilestone() =>
        Grow(1, BannerSmall, Ease.InQuad)
            .OnDone(() =>
            {
                _banner.Active = false;
                // A tier that waits for its turn keeps it.
                _isShowingTier &= _waiting.Count > 0;
            });

    Tween Grow(float from, float to, Ease ease)
    {
        _growth?.Kill();
        return _growth = Tween.To(this, from, to, BannerTime, Show).With(ease);

        void Show(float size)
        {
            _banner.LocalScale = new(size);
            _banner.GetOrAdd<Group>().Alpha = Math.Clamp((size - BannerSmall) / (1 - BannerSmall), 0, 1);
        }
    }

    public void ShowBest(string text)
    {
        if (IsShowingBest)
            return;
        if (_banner.Active)
        {
            if (IsUnread)
                _waiting.Insert(0, _shown);
            HideMilestone();
            // The record stands in its place from the first moment.
            _banner.Active = false;
        }
        _record.Active = true;
        _record.Show(text, static (record, text) =>
        {
            Kit.Picture(record, "Trophy", Frame.At(Frame.Left, 0, 0, 88, 88));
            Kit.Text(record, text, Frame.Fill(88, 0, 0, 0), 60, Kit.Gold);
        });
        AudioManager.Instance?.Play(Noise.record);
        Sparkles.Burst(_record, default, BestSparks, 320);
        Size(BannerSmall, 1, BannerTime)
            .With(Ease.OutBack)
            .OnDone(() =>
                Size(1, BestSize, BestTime)
                    .With(Ease.InOutSine)
                    .Repeat(BestBeats, Loop.BackAndForth)
                    .OnDone(() => Size(1, 0, BannerTime).With(Ease.InBack).OnDone(HideBest))
            );

        Tween Size(float from, float to, float seconds) => Tween.To(_record, from, to, seconds, size => _record.LocalScale = new(size));
    }

    void HideBest()
    {
        _record.Active = false;
        ShowNext();
    }

    public void ShowCount(int count) => _count.Show(count, DrawCount);

    /// <summary>The number before play goes on, each one larger for a moment.</summary>
    public static void DrawCount(SceneObject place, int count)
    {
        if (count <= 0)
            return;
        var number = Kit.Text(place, $"{count}", Frame.Fill(), 280, Kit.Gold);
        Tween.To(number, 1.7f, 1, 0.35f, size => number.Object.LocalScale = new(size)).With(Ease.OutBack);
    }
}
