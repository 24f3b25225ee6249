namespace Zephyrine;

/// <summary>What the run brought in numbers, the ways back to the panels before, and what is offered now.</summary>
public sealed class UGUIPostGameStatsView : UGUIPostGameView
{
    const float Width = 656,
        ButtonHeight = 126,
        StripHeight = 64,
        Pulsing = 1.1f;

    /// <summary>Coins and gems share a row.</summary>
    const int Small = 2;

    static readonly (string Icon, string Name)[] _numbers =
    [
        ("Trophy", "最高分"),
        ("running_man", "距离"),
        ("Icon_Coin", "金币"),
        ("Icon_Gem", "钻石"),
    ];

    /// <summary>A run that counted for a region challenge has its panel in the place of the objectives.</summary>
    [Live]
    public UGUIPostGameView? Objectives,
        RegionChallenge,
        Toaster;

    bool _hasBragged;

    static GameStats LastRun => ZPWorldInfo.RunnerGame?.Tally.LastGameStats ?? new();
    static bool HasCounted => ZPWorldInfo.RunnerGame?.Challenge.Played is not null;

    public override void Build()
    {
        Object.Add(new Layout { Gap = new(0, 14), Align = Frame.Middle });
        // Another copy of the save may bring a better record.
        Part("Numbers", NumberCard.HeightOf(_numbers.Length, Small))
            .Draw(
                static () => GameProfile.GetActiveUserData().GameStatsMgr.GetCumulativeStat(GameStatsManager.Stats.Type.HighScore),
                DrawNumbers
            );
        var ways = Part("Ways", ButtonHeight);
        ways.Add(Layout.Row(10));
        ways.Draw(
            () =>
                (
                    HasCounted || ObjectivesManager.IsObjectivesEnabled(checkFTUE: true),
                    FTUEManager.HasCompletedFTUEModule(FTUEModule.DailyChallenges),
                    LocalLeaderboard.IsEnabled,
                    _hasBragged
                ),
            DrawWays
        );
        UGUIPostGameStoreButton.Create(Object);
        Part("Strip", StripHeight).Draw(static () => (ChallengeEnd, FreeRegion), DrawStrip);
    }

    SceneObject Part(string name, float height) => Kit.Node(Object, name, Frame.At(Frame.Top, 0, 0, Width, height));

    static void DrawNumbers(SceneObject part, int best)
    {
        var (card, run) = (NumberCard.Create(part, Width, 0, _numbers, Small), LastRun);
        card.Write(0, best);
        card.Write(1, (int)run.DistanceTraveled);
        card.Write(2, run.CoinCountTotal);
        card.Write(3, run.GemCountTotal);
    }

    void DrawWays(SceneObject row, (bool Goals, bool Challenges, bool Rivals, bool Bragged) told)
    {
        if (HasCounted)
            Add("Star", "全球挑战", told.Goals, () => Revisit(RegionChallenge));
        else
            Add("List", "等级任务", told.Goals, () => Revisit(Objectives));
        if (told.Rivals)
            Add("Trophy", "排行榜", true, () => Revisit(Toaster));
        Add("Calendar", "挑战", told.Challenges, static () => UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Daily));
        if (!UIShareHelper.CanShare)
            return;
        // A run that was shared once cannot be shared again.
        var brag = Add("Share", "炫耀", true, () => UIShareHelper.OnShareButtonClicked(LastRun, isShared => _hasBragged = isShared));
        brag.IsOpen = !told.Bragged;
        Pulse.Set(brag.Object, GameProfile.SharedInstance.IsBestScoreRecord && !told.Bragged, Pulsing);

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
            var text = Kit.Text(row, "", Frame.Sized(360, 48), 32, Kit.Light, name: "ChallengeCountdown").Object;
            text.Add(new TextFit());
            text.Add(new UGUIDigitalCountdownTimer { TimerLeadInText = "全球挑战还剩 ", ExpiredText = "已结束!" }).StartCountdownTimer(end);
        }
        else if (told.Region >= 0)
            Kit.Button(
                strip,
                "Button_Blue",
                Frame.Sized(460, StripHeight),
                $"试跑{ZPWorldInfo.RegionMgr.GetRegionDisplayNameByID(told.Region, "")}",
                "Video",
                36,
                static () => RewardedAdManager.OnRewardedMapButtonTapped("PostGame"),
                "FreeMap"
            );
    }

    void Revisit(UGUIPostGameView? next)
    {
        if (next is null)
            return;
        (NextView, next.NextView) = (next, this);
        Disappear(Direction.Right);
    }

    public override void Appear(Direction from)
    {
        base.Appear(from);
        NextView = null;
    }
}
