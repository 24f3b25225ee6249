/*
 * Shows how far a run has come towards the tiers of its region challenge, and stays hidden when
 * none is played. InitializeForRun has to come first in a run: it stores the challenge and what
 * was earned earlier, then draws marks, value and title from them. SetRegionChallengeProgress
 * moves the fill and the runner, and ShowTier redraws the marks and hands the tier's title to the
 * shared banners. ShareOf puts fill, runner and marks on one scale that ends at the last tier's
 * goal.
 */
namespace Zephyrine;

/// <summary>Where a run stands in its region challenge: a bar with the tiers on it, and the runner at its end.</summary>
public sealed class UGUIRegionChallengeHUD(SceneObject bar, HudBanners banners) : Component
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

    static readonly Dictionary<ObjectiveType, string> _icons = new()
    {
        [ObjectiveType.CollectCoins] = "powerup_coin_bonus",
        [ObjectiveType.Distance] = "powerup_boost",
        [ObjectiveType.Score] = "powerup_score_bonus",
        [ObjectiveType.CollectSpecialCurrency] = "powerup_gem_bonus",
    };

    readonly Slider _tierProgress = Kit.Bar(bar, "Bar_Magic", Frame.Fill());
    readonly SceneObject _scale = Kit.Node(bar, "Tiers", Frame.Fill());
    readonly Label _value = Kit.Text(bar, "", Frame.Fill(8, 1, 10, 3), 27, Kit.Light, Frame.Right, "Value");
    readonly SceneObject _runner = Kit.Picture(bar, "running_man", Frame.At(Frame.Left, 0, 2, RunnerSize, RunnerSize), "Runner").Object;
    readonly Label _title = Kit.Text(bar, "", Frame.At(Frame.Top, 0, -Height - 8, 560, 96), 40, Kit.Gold, name: "Title", wraps: true);
    RegionChallengeData? _challenge;

    /// <summary>What the player had reached before the run.</summary>
    int _earned;
    /// <summary>
    /// Set once the bar is full, so that the runner cheers once in a run and not at each later
    /// report.
    /// </summary>
    bool _cheers;

    public static UGUIRegionChallengeHUD Create(SceneObject sheet, HudBanners banners)
    {
        var bar = Kit.Node(sheet, "RegionChallenge", Frame.At(Frame.Top, 0, Top, Width, Height));
        bar.Active = false;
        return bar.Add(new UGUIRegionChallengeHUD(bar, banners));
    }

    public void InitializeForRun()
    {
        _challenge = ZPWorldInfo.RunnerGame?.Challenge.Played;
        bar.Active = _challenge is not null;
        // Set in both cases, or the shift made for a challenge would remain in a later run without
        // one.
        banners.Object.Area!.Position = new(0, _challenge is null ? 0 : -Room);
        if (_challenge is not { } challenge)
            return;
        var progress = GameProfile.GetActiveUserData().RegionChallengePlayerDataMgr.GetRegionChallengePlayerProgress(challenge.ID);
        _earned = progress?.EarnedStatValue ?? 0;
        int reached = RegionChallengeRewards.GetTierReached(challenge);
        ShowScale(challenge, reached);
        // Has to be reset before the progress is set, since an earlier total may fill the bar at
        // once and start the cheer.
        _cheers = false;
        SetRegionChallengeProgress(challenge.IsPerRun ? 0 : _earned);
        ShowTitle(challenge, reached);
    }

    /// <summary>Marks the goals of the tiers on the bar, and the best run before where single runs count.</summary>
    void ShowScale(RegionChallengeData challenge, int reached)
    {
        List<(float Share, Color Tint)> marks = [];
        if (challenge.IsPerRun && _earned > 0)
            marks.Add((ShareOf(challenge, _earned), Color.Hex("FFD25A")));
        // Index 0 and the top tier get no mark. Tiers up to the one reached are grey.
        for (int tier = 1; tier < challenge.TopTier; tier++)
            marks.Add(
                (ShareOf(challenge, challenge.CurrentTiers[tier].TierGoalStatValue), tier <= reached ? Color.Hex("808080") : Color.White)
            );
        _scale.Show((_icons.GetValueOrDefault(challenge.StatType, "Trophy"), marks.ToArray()), DrawScale);
    }

    static void DrawScale(SceneObject scale, (string Icon, (float Share, Color Tint)[] Marks) told)
    {
        Kit.Picture(scale, told.Icon, Frame.At(Frame.Left, -70, 0, 46, 46), "Type");
        foreach (var (share, tint) in told.Marks)
        {
            // Half the mark's width is taken off to centre it on its goal: a share of 0.25 gives
            // 71 - 3 = 68.
            var place = Frame.At(Frame.Left, share * Width - MarkWidth / 2, 0, MarkWidth, Height - 8);
            Kit.Picture(scale, "White", place, "Tier", tint).KeepsAspect = false;
        }
    }

    void ShowTitle(RegionChallengeData challenge, int reached)
    {
        // Max keeps the index at 1 or more, even if TopTier is 0. Where runs add up, the title
        // names what is missing: a goal of 500 with 320 earned gives 180.
        int next = Math.Min(reached + 1, challenge.TopTier),
            goal = challenge.CurrentTiers[Math.Max(1, next)].TierGoalStatValue;
        _title.Text =
            reached < challenge.TopTier
                ? $"{challenge.Title}\n{Strings.Say("{0} -> {1}", GoalTexts.Describe(challenge.ObjectiveData, challenge.IsPerRun ? goal : goal - _earned), "下一个目标")}"
                : challenge.Title;
        // A fade from the title before may still be running and would take the new one with it.
        World.Current.Tweens.Kill(_title);
        _title.Tint = Color.White;
        UIUtilities.FadeOut(_title, inFadeDuration: _BannerFadeOutDuration).After(_BannerDisplayTime);
    }

    /// <summary>
    /// A last goal of 0 or less gives 0 instead of a division. With a last goal of 1000, 750 gives
    /// 0.75 and 1200 is held at 1. CurrentTiers must not be empty.
    /// </summary>
    static float ShareOf(RegionChallengeData challenge, int value) =>
        challenge.CurrentTiers[^1].TierGoalStatValue is > 0 and var last ? Math.Clamp((float)value / last, 0, 1) : 0;

    /// <summary>
    /// Takes the whole value, not a step; where runs add up, it includes what was earned before.
    /// </summary>
    public void SetRegionChallengeProgress(int value)
    {
        if (_challenge is null)
            return;
        float share = ShareOf(_challenge, value);
        _tierProgress.SetQuietly(share);
        _runner.Area!.Position = new(share * Width - RunnerSize / 2, 2);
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
        // A tier that is not in the list gives -1, and then no mark is grey.
        if (_challenge is { } challenge)
            ShowScale(challenge, challenge.CurrentTiers.IndexOf(tier));
        banners.ShowTier(tier.TierTitle);
    }
}
