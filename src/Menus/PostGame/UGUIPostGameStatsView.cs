namespace Zephyrine;

/// <summary>What the page's head doesn't tell of the run, the ways back to the panels before, and what is offered now.</summary>
public sealed class UGUIPostGameStatsView : UGUIPostGameView
{
    const float Width = 656,
        ButtonHeight = 126,
        StripHeight = 64;

    bool _hasBragged;

    protected override void Created()
    {
        Object.Add(new Layout { Gap = new(0, 14), Align = Frame.Middle });
        Number[] numbers =
        [
            // Another copy of the save may bring a better record.
            GameProfile.SharedInstance.IsBestScoreRecord
                ? new("Trophy", "原纪录", static () => LastRun.BestHighScore)
                : new("Trophy", "最高分", GameStatsManager.Stats.Type.HighScore),
            new("Icon_Gem", "钻石", static () => LastRun.GemCountTotal),
            new("Star", "得分倍数", static () => LastRun.ScoreMultiplier),
        ];
        NumberCard.Create(Object, Width, 0, numbers, small: 2);
        Kit.Row(Object, "Ways", Frame.At(Frame.Top, 0, 0, Width, ButtonHeight), 10)
            .Draw(
                () =>
                    (
                        ObjectivesManager.IsObjectivesEnabled(checkFTUE: true),
                        FTUEManager.HasCompletedFTUEModule(FTUEModule.DailyChallenges),
                        LocalLeaderboard.IsEnabled,
                        _hasBragged
                    ),
                DrawWays
            );
        UGUIPostGameStoreButton.Create(Object);
        Kit.Node(Object, "Strip", Frame.At(Frame.Top, 0, 0, Width, StripHeight)).Draw(static () => (ChallengeEnd, FreeRegion), DrawStrip);
    }

    void DrawWays(SceneObject row, (bool Goals, bool Challenges, bool Rivals, bool Bragged) told)
    {
        // A run that counted for a region challenge has its panel in the place of the objectives.
        if (Challenge?.Played is not null)
            Add("Icon_MapGeneric", "全球挑战", true, Revisit<UGUIPostGameRegionChallengeView>);
        else
            Add("List", "等级任务", told.Goals, Revisit<UGUIPostGameObjectivesView>);
        if (told.Rivals)
            Add("Trophy", "排行榜", true, Revisit<UGUIPostGameToasterView>);
        Add("Star", "挑战", told.Challenges, static () => UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Daily));
        if (!UIShareHelper.CanShare)
            return;
        // A run that was shared once cannot be shared again.
        var brag = Add("Share", "炫耀", true, () => UIShareHelper.OnShareButtonClicked(LastRun, isShared => _hasBragged = isShared));
        brag.IsOpen = !told.Bragged;
        Pulse.Set(brag.Object, GameProfile.SharedInstance.IsBestScoreRecord && !told.Bragged, 1.1f);

        MenuButton Add(string icon, string text, bool isOpen, Action clicked)
        {
            var button = MenuButton.Create(row, Frame.Sized(154, ButtonHeight), text, icon, text, clicked);
            button.IsOpen = isOpen;
            // A dark button could also be a pressed one, so a closed one has a lock.
            if (!isOpen)
                Kit.Picture(button.Object, "Lock", Frame.At(Frame.TopRight, 8, 10, 48, 48));
            return button;
        }
    }

    /// <summary>Until then the next runs can still count for the challenge.</summary>
    static DateTime? ChallengeEnd =>
        ZPWorldInfo.RegionChallengeMgr.ActiveChallenge is { } challenge && challenge.IsActive(Time.UtcNow) ? challenge.EndDate : null;

    /// <summary>The region that a video opens. A new feature has the stage for itself, and a challenge is not left for it.</summary>
    static int FreeRegion =>
        RewardedAdManager.OfferedAfterRun is var region
        && region != PostGameInfo.Last.RegionID
        && FTUEManager.ActiveFTUEModuleTrigger == FTUEModule.Undefined
        && ZPWorldInfo.RegionChallengeMgr.ActiveChallenge is null
            ? region
            : RegionManager.InvalidID;

    static void DrawStrip(SceneObject strip, (DateTime? ChallengeEnd, int Region) told)
    {
        strip.Area!.Size = told == (null, RegionManager.InvalidID) ? default : new(Width, StripHeight);
        if (told.ChallengeEnd is { } end)
        {
            var row = Kit.Row(strip, "Countdown", Frame.Fill(), 10);
            Kit.Picture(row, "Clock", Frame.Sized(40));
            var text = Kit.Text(row, "", Frame.Sized(360, 48), 32, Kit.Light);
            text.Object.Add(new TextFit());
            text.CountTo(end, "全球挑战还剩 ", "已结束!", DateTimeKind.Utc);
        }
        else if (told.Region >= 0)
        {
            string text = $"试跑{ZPWorldInfo.RegionMgr.GetRegionDisplayNameByID(told.Region, "")}";
            Kit.Button(strip, "Button_Blue", Frame.Sized(460, StripHeight), text, "Video", 36, TakeVideo, "FreeMap");
        }
    }

    static void TakeVideo() => RewardedAdManager.OnRewardedMapButtonTapped("PostGame");

    /// <summary>Goes back to a panel, from which the way leads here again.</summary>
    void Revisit<T>()
        where T : UGUIPostGameView
    {
        var next = Object.Parent!.Below<T>(inactive: true)!;
        (NextView, next.NextView) = (next, this);
        Disappear(Direction.Right);
    }

    public override void Appear(Direction from)
    {
        base.Appear(from);
        NextView = null;
    }
}
