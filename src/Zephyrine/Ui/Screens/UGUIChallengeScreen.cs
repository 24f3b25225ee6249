/*
 * Shows daily, weekly, global and rank goals on four pages of one menu. Build makes the pages
 * once; Turn then shows one, hides the others and has it filled from the player's data. OnActive
 * picks the page, refills the daily challenges, opens the reward dialog if that brought anything,
 * and calls Turn. Other code can choose the page through Open, which leaves its wish in _asked
 * before it pushes the menu. Countdowns and skips call back into these methods, so the pages also
 * change while the player stays.
 */
namespace Zephyrine;

/// <summary>All that the player works towards: the challenges of the day with their stars and streak, and the objectives of his rank.</summary>
[Menu("FE_Challenges")]
public sealed class UGUIChallengeScreen : ZPMenu
{
    /// <summary>Names this place to the advertisements.</summary>
    public const string Location = "UGUIChallengeScreen";
    /// <summary>
    /// Heights count downwards from the top of the page, and each builds on the one before: a
    /// taller tab moves all that lies below it.
    /// </summary>
    const float Width = 656, TabTop = -ZPMenu.BarHeight - 14, TabHeight = 92, Top = TabTop - TabHeight - 16, Gap = 14;
    /// <summary>
    /// Tabs has to equal the number of members in Tab, since Add spreads the buttons by it.
    /// </summary>
    const int Stars = 3, Tabs = 4;

    /// <summary>
    /// The order here is the order of the buttons from left to right.
    /// </summary>
    public enum Tab { Daily, Weekly, Global, Objectives }

    /// <summary>The page that the screen shall open with.</summary>
    static readonly PerGame<Tab?> _asked = new();

    /// <summary>
    /// The face of the button is kept beside the page, so that Turn can change its plate.
    /// </summary>
    readonly Dictionary<Tab, (SceneObject Body, Picture Face)> _pages = [];
    readonly List<GoalCard> _challenges = [], _weekly = [], _objectives = [];
    readonly Picture[] _stars = new Picture[Stars];
    Label _streak = null!, _next = null!, _dailyLock = null!, _rank = null!, _multiplier = null!, _objectivesLock = null!;
    UGUIDigitalCountdownTimer _timer = null!, _weekEnd = null!;
    Slider _progress = null!;
    UGUIRegionChallengePage _global = null!;
    Tab _open;

    protected override string Title => "挑战";
    protected override FTUEScreen Explains => _open == Tab.Global ? FTUEScreen.Undefined : FTUEScreen.DailyChallenges;

    static PlayerStats Player => GameProfile.GetActiveUserData();

    protected override void Build(SceneObject page)
    {
        BuildDaily(Add(page, Tab.Daily, "每日"));
        BuildWeekly(Add(page, Tab.Weekly, "每周"));
        _global = UGUIRegionChallengePage.Create(Add(page, Tab.Global, "全球挑战"), Top, Width);
        BuildObjectives(Add(page, Tab.Objectives, "目标"));
    }

    SceneObject Add(SceneObject page, Tab which, string title)
    {
        // Spreads four buttons of 164 evenly around the middle: x is -246, -82, 82 and 246.
        float width = Width / Tabs, x = ((int)which - (Tabs - 1) / 2f) * width;
        var tab = Kit.Button(page, "Button_Wood", Frame.At(Frame.Top, x, TabTop, width - 8, TabHeight), title, size: 38, clicked: () => Turn(which), name: which + "Tab");
        var body = Kit.Node(page, which.ToString(), Frame.Fill());
        _pages[which] = (body, (Picture)tab.Face!);
        return body;
    }

    void BuildDaily(SceneObject page)
    {
        var head = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, Top, Width, 216)).Object;
        // Subtracting 1 puts the middle star at 0 and the others 104 to either side, which is
        // centred for three stars only.
        for (int i = 0; i < Stars; i++) _stars[i] = Kit.Picture(head, "Star", Frame.At(Frame.Top, (i - 1) * 104, -16, 92, 92), "Star" + i);
        _streak = Kit.Text(head, "", Frame.At(Frame.Bottom, 0, 64, Width - 60, 38), 30, Kit.Quiet, name: "Streak");
        _next = Kit.Text(head, "", Frame.At(Frame.Bottom, 0, 24, Width - 60, 36), 28, Kit.Quiet, name: "Next");
        // The timer sits on the label's own object, so hiding _next takes the countdown away as
        // well.
        _timer = _next.Object.Add(new UGUIDigitalCountdownTimer { TimerLeadInText = "新挑战: " });
        Cards(page, Top - 216 - Gap, _challenges, NewDailyChallengeManager.MaxChallengesCount);
        // Lies where the cards would be, and has text only while the page is locked.
        _dailyLock = Kit.Text(page, "", Frame.At(Frame.Top, 0, Top - 280, Width, 160), 34, Kit.Light, name: "Lock");
        _dailyLock.Wraps = true;
    }

    void BuildWeekly(SceneObject page)
    {
        var head = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, Top, Width, 140)).Object;
        Kit.Text(head, "每周挑战", Frame.At(Frame.Top, 0, -14, Width - 60, 64), 52, Kit.Gold);
        _weekEnd = Kit.Text(head, "", Frame.At(Frame.Bottom, 0, 20, Width - 60, 36), 28, Kit.Quiet, name: "Next").Object.Add(new UGUIDigitalCountdownTimer { TimerLeadInText = "新挑战: " });
        Cards(page, Top - 140 - Gap, _weekly, ChallengeManager.ChallengesPerWeek);
    }

    void BuildObjectives(SceneObject page)
    {
        var head = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, Top, Width, 216)).Object;
        _rank = Kit.Text(head, "", Frame.At(Frame.Top, 0, -18, Width - 60, 76), 60, Kit.Gold, name: "Rank");
        _progress = Kit.Bar(head, "Bar_Magic", Frame.At(Frame.Top, 0, -104, Width - 120, 38));
        _multiplier = Kit.Text(head, "", Frame.At(Frame.Bottom, 0, 24, Width - 60, 38), 30, Kit.Quiet, name: "Multiplier");
        Cards(page, Top - 216 - Gap, _objectives, ObjectivesManager.MaxActive);
        _objectivesLock = Kit.Text(page, "", Frame.At(Frame.Top, 0, Top - 280, Width, 160), 34, Kit.Light, name: "Lock");
        _objectivesLock.Wraps = true;
    }

    /// <summary>
    /// Makes as many cards as can ever be needed at once, so that the Show methods only have to
    /// fill or hide them.
    /// </summary>
    static void Cards(SceneObject page, float top, List<GoalCard> cards, int count)
    {
        for (int i = 0; i < count; i++)
        {
            var card = GoalCard.Create(page, Width);
            card.Object.Area!.Position = new(0, top - i * (GoalCard.Height + Gap));
            cards.Add(card);
        }
    }

    /// <summary>Leads to one of its pages.</summary>
    public static void Open(Tab tab)
    {
        // Has to come before the push, as OnActive reads it. If no menu can be pushed, the wish
        // waits for the next time the screen opens.
        _asked.Value = tab;
        WorldInfo.UISystemController?.PushMenu("FE_Challenges");
    }

    /// <summary>
    /// A wish from Open is used up here, so that a later entry without one returns to the page last
    /// open. _open is set before base.OnActive, so Explains already answers for the page to come.
    /// </summary>
    public override void OnActive()
    {
        (_open, _asked.Value) = (_asked.Value ?? _open, null);
        base.OnActive();
        // Comes before Turn, so that the daily page lists the challenges as they are after the
        // refill.
        if (NewDailyChallengeManager.RefillAwardedActiveChallenges(Player) is { Count: > 0 } rewards)
            UGUIRewardDialogWidget.Open("昨天的星星!", rewards);
        Turn(_open);
    }

    /// <summary>
    /// Fills the page even if it is open already, so a second call serves as a refresh.
    /// </summary>
    void Turn(Tab which)
    {
        _open = which;
        foreach (var (tab, (body, face)) in _pages)
        {
            body.Active = tab == which;
            // A missing sprite leaves the button with the plate it has.
            if (Kit.Sprite(tab == which ? "Button_Green" : "Button_Wood") is { } plate) face.Sprite = plate;
        }
        if (which == Tab.Daily) ShowDaily();
        else if (which == Tab.Weekly) ShowWeekly();
        else if (which == Tab.Global) _global.OnBecameActive();
        else ShowObjectives();
    }

    void ShowDaily()
    {
        bool isOpen = NewDailyChallengeManager.IsDailyChallengesEnabled(checkFTUE: true);
        // With two stars earned, the first two are bright and the third is dimmed.
        for (int i = 0; i < Stars; i++) _stars[i].Tint = i < Player.ChallengeStarCount ? Color.White : Color.Hex("5A402C60");
        _streak.Text = $"连胜 {Player.CurrentDailyStreak} 天,再过 {NewDailyChallengeManager.DaysLeftToMegaChest(Player)} 天领取大奖";
        _dailyLock.Text = isOpen ? "" : FTUEManager.GetLockedTextForFtueModule(FTUEModule.DailyChallenges);
        _next.Object.Active = isOpen;
        // Runs to the next local midnight and then calls OnActive as if the player had just come
        // in, so the refill takes place without his leaving the screen.
        if (isOpen) _timer.StartCountdownTimer(Time.Today.AddDays(1), DateTimeKind.Local, OnActive);
        // A locked page gets an empty list, which makes the loop below hide all cards.
        var challenges = isOpen ? Player.NewChallengeActive : [];
        for (int i = 0; i < _challenges.Count; i++)
        {
            _challenges[i].Object.Active = i < challenges.Count;
            if (i >= challenges.Count) continue;
            // Held in a local of its own, so that the skip button stays tied to this challenge and
            // not to a place in the list.
            var challenge = challenges[i];
            _challenges[i].Show(challenge, skip: () => Skip(challenge));
        }
    }

    void Skip(NewChallengeData challenge)
    {
        // There are two ways to pay. With a currency the replacement is tried at once, and a
        // refusal leads to an offer of more of that currency. With an advertisement it waits until
        // the video has succeeded; a failure is told to the player, and any other result changes
        // nothing.
        if (challenge.SkipCost.Cost != CostType.Ad)
        {
            if (!Replace(challenge)) UICurrencyWidget.OfferMore(challenge.SkipCost.Cost);
        }
        else PlayerServices.Current.Videos.Watch(Location, result =>
        {
            if (result == VideoResult.Failed) AdManager_Reward.TellFailure();
            else if (result == VideoResult.Succeeded) Replace(challenge);
        });
    }

    /// <summary>
    /// Redraws the page only after a success, and hands the result on so that Skip can make its
    /// offer.
    /// </summary>
    bool Replace(NewChallengeData challenge)
    {
        bool isReplaced = NewDailyChallengeManager.ReplaceActiveChallenge(Player, challenge);
        if (isReplaced) ShowDaily();
        return isReplaced;
    }

    void ShowWeekly()
    {
        // Comes first, so that the cards below are filled from a list without expired challenges.
        ChallengeManager.UpdateExpiredChallenges(Player);
        // When the week ends this method runs again, which clears out the old challenges and
        // starts the next countdown.
        _weekEnd.StartCountdownTimer(ChallengeManager.EndOfWeek, DateTimeKind.Local, ShowWeekly);
        for (int i = 0; i < _weekly.Count; i++)
        {
            // Asks for the gate of the daily challenges, which opens the weekly ones too.
            bool shows = NewDailyChallengeManager.IsDailyChallengesEnabled(checkFTUE: true) && i < Player.WeeklyChallengesActive.Count;
            _weekly[i].Object.Active = shows;
            if (shows) _weekly[i].Show(Player.WeeklyChallengesActive[i]);
        }
    }

    void ShowObjectives()
    {
        bool isOpen = ObjectivesManager.IsObjectivesEnabled(checkFTUE: true);
        _rank.Text = $"等级 {Player.GetCurrentRank()}";
        _progress.SetQuietly(Player.GetCurrentRankProgress());
        _multiplier.Text = $"得分倍数 x{GameProfile.GetScoreMultiplier()}";
        _objectivesLock.Text = isOpen ? "" : FTUEManager.GetLockedTextForFtueModule(FTUEModule.Objectives);
        for (int i = 0; i < _objectives.Count; i++)
        {
            // Only the cards depend on the gate; rank, progress and multiplier are shown while the
            // objectives are still locked.
            bool shows = isOpen && i < Player.objectivesActive.Count;
            _objectives[i].Object.Active = shows;
            if (shows) _objectives[i].Show(Player.objectivesActive[i]);
        }
    }
}
