namespace Zephyrine;

/// <summary>Where a run stands in its region challenge: a bar with the tiers on it, and the runner at its end.</summary>
public sealed class UGUIRegionChallengeHUD : Component
{
    // The bar leaves the right side to the rivals.
    const float Top = -146,
        Width = 284,
        Height = 34,
        RunnerSize = 44,
        MarkWidth = 6;

    /// <summary>By so much other banners give way.</summary>
    const float Room = 52;
    const float _BannerDisplayTime = 4,
        _BannerFadeOutDuration = 0.4f;
    static readonly Color _ahead = Color.White,
        _passed = Color.Hex("808080");

    static readonly Dictionary<ObjectiveType, string> _icons = new()
    {
        [ObjectiveType.CollectCoins] = "powerup_coin_bonus",
        [ObjectiveType.Distance] = "powerup_boost",
        [ObjectiveType.Score] = "powerup_score_bonus",
        [ObjectiveType.CollectSpecialCurrency] = "powerup_gem_bonus",
    };

    readonly List<Picture> _marks = [];
    HudBanners _banners = null!;
    Slider _tierProgress = null!;
    Label _value = null!,
        _title = null!;
    Picture _type = null!;
    SceneObject _scale = null!,
        _runner = null!,
        _best = null!;
    Group _titleGroup = null!;
    RegionChallengeData? _challenge;
    bool _cheers;

    public static UGUIRegionChallengeHUD Create(SceneObject sheet, HudBanners banners)
    {
        var root = Kit.Node(sheet, "RegionChallenge", Frame.At(Frame.Top, 0, Top, Width, Height));
        var hud = root.Add(new UGUIRegionChallengeHUD { _banners = banners });
        hud._tierProgress = Kit.Bar(root, "Bar_Magic", Frame.Fill());
        hud._scale = Kit.Node(root, "Tiers", Frame.Fill());
        hud._best = hud.Mark(Color.Hex("FFD25A")).Object;
        hud._type = Kit.Picture(root, "powerup_boost", Frame.At(Frame.Left, -70, 0, 46, 46), "Type");
        hud._value = Kit.Text(root, "", Frame.Fill(8, 1, 10, 3), 27, Kit.Light, Frame.Right, "Value");
        hud._runner = Kit.Picture(root, "running_man", Frame.At(Frame.Left, 0, 2, RunnerSize, RunnerSize), "Runner").Object;
        hud._title = Kit.Text(root, "", Frame.At(Frame.Top, 0, -Height - 8, 560, 96), 40, Kit.Gold, name: "Title");
        hud._title.Wraps = true;
        hud._titleGroup = hud._title.Object.Add<Group>();
        root.Active = false;
        return hud;
    }

    Picture Mark(Color tint)
    {
        var mark = Kit.Picture(_scale, "White", Frame.At(Frame.Left, 0, 0, MarkWidth, Height - 8), "Tier");
        (mark.Tint, mark.CatchesTouches, mark.KeepsAspect) = (tint, false, false);
        return mark;
    }

    public void InitializeForRun()
    {
        _challenge = ZPWorldInfo.RunnerGame?.Challenge.Played;
        Object.Active = _challenge is not null;
        _banners.Object.Area!.Position = new(0, _challenge is null ? 0 : -Room);
        if (_challenge is not { } challenge)
            return;
        var progress = GameProfile.GetActiveUserData().RegionChallengePlayerDataMgr.GetRegionChallengePlayerProgress(challenge.ID);
        int earned = progress?.EarnedStatValue ?? 0,
            reached = RegionChallengeRewards.GetTierReached(challenge);
        if (Kit.Sprite(_icons.GetValueOrDefault(challenge.StatType, "Trophy")) is { } icon)
            _type.Sprite = icon;
        for (int tier = 1; tier < Math.Max(challenge.TopTier, _marks.Count + 1); tier++)
        {
            if (_marks.Count < tier)
                _marks.Add(Mark(_ahead));
            var mark = _marks[tier - 1];
            mark.Object.Active = tier < challenge.TopTier;
            if (mark.Object.Active)
                Place(mark.Object, ShareOf(challenge.CurrentTiers[tier].TierGoalStatValue), MarkWidth);
            mark.Tint = tier <= reached ? _passed : _ahead;
        }
        _best.Active = challenge.IsPerRun && earned > 0;
        if (_best.Active)
            Place(_best, ShareOf(earned), MarkWidth);
        _cheers = false;
        SetRegionChallengeProgress(challenge.IsPerRun ? 0 : earned);
        ShowTitle(challenge, earned, reached);
    }

    void ShowTitle(RegionChallengeData challenge, int earned, int reached)
    {
        int next = Math.Min(reached + 1, challenge.TopTier),
            goal = challenge.CurrentTiers[Math.Max(1, next)].TierGoalStatValue;
        _title.Text =
            reached < challenge.TopTier
                ? $"{challenge.Title}\n{Strings.Say("{0} -> {1}", GoalTexts.Describe(challenge.ObjectiveData, challenge.IsPerRun ? goal : goal - earned), "下一个目标")}"
                : challenge.Title;
        World.Current.Tweens.Kill(_titleGroup);
        _titleGroup.Alpha = 1;
        UIUtilities.FadeOut(_titleGroup, inFadeDuration: _BannerFadeOutDuration).After(_BannerDisplayTime);
    }

    float ShareOf(int value) =>
        _challenge!.CurrentTiers[^1].TierGoalStatValue is > 0 and var last ? Math.Clamp((float)value / last, 0, 1) : 0;

    /// <summary>Sets the middle of something on the bar.</summary>
    static void Place(SceneObject thing, float share, float width) =>
        thing.Area!.Position = thing.Area.Position with { X = share * Width - width / 2 };

    public void SetRegionChallengeProgress(int value)
    {
        if (_challenge is null)
            return;
        float share = ShareOf(value);
        _tierProgress.SetQuietly(share);
        Place(_runner, share, RunnerSize);
        _value.Write(value, "#,##0");
        // The value stands on the side where the runner is not.
        _value.Align = share > 0.5f ? Frame.Left : Frame.Right;
        if (share < 1 || _cheers)
            return;
        _cheers = true;
        Tween.To(_runner, 1, 1.3f, 0.3f, scale => _runner.LocalScale = new(scale)).With(Ease.InOutSine).Repeat(6, Loop.BackAndForth);
    }

    public void ShowTier(RegionChallengeTier tier)
    {
        int reached = _challenge?.CurrentTiers.IndexOf(tier) ?? 0;
        for (int i = 0; i < reached && i < _marks.Count; i++)
            _marks[i].Tint = _passed;
        _banners.ShowTier(tier.TierTitle);
    }
}
