/*
 * Draws the panel over the daily challenges: stars with their chest, marks for the streak, a
 * button for the large prize, two clocks to midnight, and a row of award cards. Create builds all
 * parts once and keeps them in the fields; they stay blank until Show fills them from the player's
 * data, and Show has to be called again when that data changes. ShowPrize and ShowDays do their
 * shares of it, and ShowAward decides between a chest and an amount for a card. Apart from that,
 * Update makes the last chest shake from time to time.
 */
namespace Zephyrine;

/// <summary>
/// What the challenges of the day lead to: the stars and the chest that they have earned so far, the way to the large reward of the
/// streak, and what each day in a row adds.
/// </summary>
public sealed class DailyHead : Component
{
    public const float Height = 286;
    /// <summary>
    /// The chest pictures are indexed from 0 up to Stars, so their table needs Stars + 1 entries.
    /// Days counts the plain cards only; the chest card comes on top, at index Days.
    /// </summary>
    const int Stars = 3,
        Marks = 5,
        Days = 4;
    const float Margin = 14,
        StarSize = 66,
        MarkSize = 30,
        DayHeight = 112,
        IconSize = 52,
        ChestSize = 76,
        Gap = 6,
        PrizeWidth = 168;

    /// <summary>Seconds between two moves of the chest that waits at the end of the days, and of one.</summary>
    const float ChestRest = 3,
        ChestMove = 0.7f,
        ChestTilt = 9;

    /// <summary>By stars, and by kind of chest.</summary>
    static readonly string[] _chests = ["Chest_Wood", "Chest_Bronze", "Chest_Silver", "Chest_Gold"];
    static readonly Color _missing = Color.Hex("5A402C60"),
        _lit = Color.Hex("F08A1C");

    readonly Picture[] _stars = new Picture[Stars],
        _marks = new Picture[Marks];

    /// <summary>The last one is the chest.</summary>
    readonly (Picture Face, Picture Icon, Label Amount, Label Day, SceneObject Check)[] _days = new (
        Picture,
        Picture,
        Label,
        Label,
        SceneObject
    )[Days + 1];
    Picture _chest = null!,
        _prize = null!;
    Label _streak = null!,
        _prizeCount = null!,
        _prizeDay = null!;
    SceneObject _row = null!;
    /// <summary>
    /// Real time before which the chest keeps still.
    /// </summary>
    double _chestMoves;
    UGUIDigitalCountdownTimer _timer = null!;
    UIAnalogCountdownTimer _clock = null!;

    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <summary>
    /// Top is the offset of the plate on the page; the width also decides how wide the day cards
    /// become.
    /// </summary>
    public static DailyHead Create(SceneObject page, float width, float top)
    {
        var plate = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, top, width, Height), "DailyHead").Object;
        var head = plate.Add<DailyHead>();
        for (int i = 0; i < Stars; i++)
            head._stars[i] = Kit.Picture(
                plate,
                "Star",
                Frame.At(Frame.TopLeft, 24 + i * (StarSize + 6), -14, StarSize, StarSize),
                "Star" + i
            );
        Kit.Picture(plate, "Next", Frame.At(Frame.TopLeft, 246, -32, 34, 34), "Brings").Tint = _missing;
        head._chest = Kit.Picture(plate, _chests[0], Frame.At(Frame.TopLeft, 290, -8, 82, 82), "Chest");
        head._streak = Kit.Text(plate, "", Frame.At(Frame.TopLeft, 26, -88, 148, 34), 30, Kit.Quiet, Frame.Left, "Streak");
        for (int i = 0; i < Marks; i++)
        {
            head._marks[i] = Kit.Picture(
                plate,
                "Disc",
                Frame.At(Frame.TopLeft, 180 + i * (MarkSize + 8), -90, MarkSize, MarkSize),
                "Mark" + i
            );
            head._marks[i].CatchesTouches = false;
        }
        var next = Kit.Text(plate, "", Frame.At(Frame.TopLeft, 66, -126, 340, 32), 26, Kit.Quiet, Frame.Left, "Next");
        head._timer = next.Object.Add(new UGUIDigitalCountdownTimer { TimerLeadInText = "新挑战: " });
        head._clock = UIAnalogCountdownTimer.Create(plate, Frame.At(Frame.TopLeft, 26, -126, 32, 32));
        var prize = Kit.Button(
            plate,
            "Plate_Sky",
            Frame.At(Frame.TopRight, -Margin, -Margin, PrizeWidth, 142),
            clicked: ExplainPrize,
            name: "Prize"
        ).Object;
        // These pictures and texts are placeholders until ShowPrize runs.
        head._prize = Kit.Picture(prize, "store_coins_medium", Frame.At(Frame.Top, 0, -4, 72, 72), "Icon");
        head._prizeCount = Kit.Text(prize, "", Frame.Below(36, 34, 6), 32, Kit.Gold, name: "Count");
        head._prizeDay = Kit.Text(prize, "", Frame.Below(28, 6, 6), 23, Kit.Quiet, name: "Day");
        head.AddDays(width);
        return head;
    }

    void AddDays(float width)
    {
        _row = Kit.Node(Object, "Days", Frame.Below(DayHeight, Margin, Margin));
        // One gap is added to the room because the last card has none after it. A width of 680
        // leaves 652, so the step is 658 / 5 = 131.6 and a card 125.6 wide, and the fifth ends
        // exactly at 652.
        float room = width - 2 * Margin,
            step = (room + Gap) / _days.Length;
        for (int i = 0; i < _days.Length; i++)
        {
            var card = Kit.Picture(
                _row,
                i == Days ? "Card_Gold" : "Card_Wood",
                Frame.At(Frame.BottomLeft, i * step, 0, step - Gap, DayHeight),
                "Day" + i
            );
            card.CatchesTouches = false;
            _days[i] = (
                card,
                Kit.Picture(
                    card.Object,
                    "Chest_Bronze",
                    i == Days ? Frame.At(Frame.Top, 0, -4, ChestSize, ChestSize) : Frame.At(Frame.Top, 0, -6, IconSize, IconSize),
                    "Icon"
                ),
                Kit.Text(card.Object, "", Frame.Below(28, 30, 4), 26, Kit.Gold, name: "Amount"),
                Kit.Text(card.Object, "", Frame.Below(24, 8, 4), 20, Kit.Pale, name: "When"),
                Kit.Picture(card.Object, "Check", Frame.At(Frame.TopRight, 4, 4, 42, 42), "Check").Object
            );
        }
    }

    /// <summary>The pause menu shows these days, too: the chest moves on real time.</summary>
    protected override void Update()
    {
        var (_, chest, _, _, check) = _days[Days];
        // A chest that is ticked off has been earned and no longer calls for attention.
        if (Time.RealNow < _chestMoves || check.Active)
            return;
        // Counted from the start of the move: 0.7 of the 3 seconds are movement, the rest is
        // stillness.
        _chestMoves = Time.RealNow + ChestRest;
        Tween.To(chest, 0, 1, ChestMove, share =>
        {
            // Three full swings that die away. Early on, at a share of 1/12, the tilt is 9 * 11/12
            // = 8.25 degrees; at the end it is zero, so the chest stands upright again. The scale
            // swells to 1.12 halfway and returns to 1.
            float swing = MathF.Sin(share * 3 * MathF.Tau) * (1 - share);
            chest.Object.LocalRotation = Space.FromAngles(0, 0, swing * ChestTilt);
            chest.Object.LocalScale = new(1 + 0.12f * MathF.Sin(share * MathF.PI));
        });
        Sparkles.Burst(chest.Object.Parent!, new(0, 18), 6, 90);
    }

    public void Show()
    {
        // Comes before the streak is read, or a streak that has lapsed would still be shown.
        Player.CheckForDailyStreakReset();
        int stars = Player.ChallengeStarCount,
            streak = Player.CurrentDailyStreak;
        for (int i = 0; i < Stars; i++)
            _stars[i].Tint = i < stars ? Color.White : _missing;
        // Also written to the player's data, not just shown. The clamp keeps it within the chest
        // table: five stars still give index 3.
        Player.ChestImageIndex = Math.Clamp(stars, 0, Stars);
        _chest.Sprite = Kit.Sprite(_chests[Player.ChestImageIndex]);
        _chest.Tint = stars > 0 ? Color.White : Color.Hex("FFFFFF70");
        _streak.Text = $"连胜 {streak} 天";
        // A full row stays until the next day begins another one.
        int lit = streak == 0 ? 0 : (streak - 1) % Marks + 1;
        // Marks fill in rounds of five: a streak of 5 lights all of them, 6 lights one, 7 two, and
        // 0 none.
        for (int i = 0; i < Marks; i++)
            _marks[i].Tint = i < lit ? _lit : _missing;
        _timer.StartCountdownTimer(Time.Today.AddDays(1), DateTimeKind.Local);
        _clock.StartCountdownTimer(Time.Today.AddDays(1), DateTimeKind.Local);
        ShowPrize();
        ShowDays(streak, Player.HasCompletedDailyChallengeToday());
    }

    void ShowPrize()
    {
        var prizes = NewDailyChallengeManager.GetMegaChest(Player);
        // The parent is the whole prize button, so without a prize there is nothing to press
        // either.
        _prize.Object.Parent!.Active = prizes.Count > 0;
        if (prizes.Count == 0)
            return;
        // Only the first prize gives the picture and the number, even if there are several.
        _prize.Sprite = Kit.Sprite(
            prizes[0].Type switch
            {
                RewardType.Coins => "store_coins_medium",
                RewardType.Gems => "store_gems_big",
                _ => RewardLook.IconOf(prizes[0]),
            }
        );
        // Things and values below 1 show no number.
        _prizeCount.Text =
            prizes[0].Value < 1 || RewardLook.IsThing(prizes[0].Type)
                ? ""
                : UGUIScreenHelper.GetDefaultFormattedStatString(prizes[0].Value);
        _prizeDay.Text = $"再过 {NewDailyChallengeManager.DaysLeftToMegaChest(Player)} 天";
    }

    /// <summary>
    /// Asks for the prizes and the days at the press, not when the panel was filled.
    /// </summary>
    static void ExplainPrize() =>
        GainDialog.Tell(
            NewDailyChallengeManager.GetMegaChest(Player),
            "Mega Chest",
            $"每天至少完成一个挑战，再过{NewDailyChallengeManager.DaysLeftToMegaChest(Player)}天就归你。"
        );

    void ShowDays(int streak, bool isDoneToday)
    {
        // Without configured rewards the whole row is hidden and its cards are left as they were.
        _row.Active = DailyAwards.Config.DailyRewards.Count > 0;
        if (!_row.Active)
            return;
        // Index of today's card, from 0. Once today is done the streak already includes it: a
        // streak of 3 gives index 2 when done, and 3 when today is still open.
        int today = isDoneToday ? streak - 1 : streak;
        for (int i = 0; i < Days; i++)
        {
            var (face, icon, amount, day, check) = _days[i];
            ShowAward(icon, amount, i + 1);
            day.Text = i == today ? "Today" : Strings.Say("Day {0}", i + 1);
            // Past days are ticked, today only when it is done; ticked cards are also paler.
            check.Active = i < today || i == today && isDoneToday;
            face.Tint = check.Active ? Color.Hex("FFFFFF90") : Color.White;
        }
        var chest = _days[Days];
        // The last card stands for day 5 until the streak gets there, then moves along: with today
        // at index 6 it shows day 7.
        int chestDay = Math.Max(Days, today) + 1;
        bool isChest = ShowAward(chest.Icon, chest.Amount, chestDay);
        // This card may hold an amount instead of a chest, and then its icon shrinks to the size
        // of the others.
        chest.Icon.Object.Area!.Size = new(isChest ? ChestSize : IconSize);
        chest.Day.Text =
            today < Days ? "Day 5+"
            : isDoneToday ? "Today"
            : Strings.Say("Day {0}!", chestDay);
        chest.Check.Active = today >= Days && isDoneToday;
    }

    /// <summary>A short table begins its chests early, and a long one late. False for an amount.</summary>
    static bool ShowAward(Picture icon, Label amount, int day)
    {
        // Both a day without an award and one whose award is a chest end up in this branch; past
        // it, award is set and is no chest.
        if (DailyAwards.GiveDailyAwardForDay(day) is not { Type: not RewardType.Chest } award)
        {
            (icon.Sprite, amount.Text) = (ChestOf(day), "");
            return true;
        }
        string plain = award.Type == RewardType.Gems ? "Icon_Gem" : "Icon_Coin";
        // The icon table starts at day 1, hence the shift. Where it yields no sprite, gems get the
        // gem and all else the coin.
        icon.Sprite = Kit.Sprite(DailyAwards.Config.DailyIcons.ElementAtOrDefault(day - 1)) ?? Kit.Sprite(plain);
        amount.Text = UGUIScreenHelper.GetDefaultFormattedStatString(award.Value);
        return false;
    }

    static Sprite? ChestOf(int day)
    {
        // The kind serves as an index into the chest pictures, so it is clamped to the table.
        var kind = ChestManager.GetChestContainerType(DailyAwards.GetDailyStreakChestBasedOnLength(day) ?? "");
        return Kit.Sprite(_chests[Math.Clamp((int)kind, 0, Stars)]);
    }
}
