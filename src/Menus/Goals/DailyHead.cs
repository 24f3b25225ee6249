/*
 * Builds the plate at the head of the daily challenges: stars and chest, streak discs, the
 * streak's large reward, a countdown and a row of day cards. Create lays out the parts once and
 * gives each a function that gathers its values and one that draws them. TellPrize and TellDays
 * read the player and the configuration and pack the result into small records, which DrawPrize
 * and DrawDays turn into pictures without looking anything up again. DrawStreak is different: it
 * also writes the chest index back to the player.
 */
namespace Zephyrine;

/// <summary>
/// What the challenges of the day lead to: the stars and the chest that they have earned so far, the way to the large reward of the
/// streak, and what each day in a row adds.
/// </summary>
public static class DailyHead
{
    public const float Height = 286;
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

    /// <summary>By stars, and by kind of chest.</summary>
    static readonly string[] _chests = ["Chest_Wood", "Chest_Bronze", "Chest_Silver", "Chest_Gold"];
    static readonly Color _missing = Color.Hex("5A402C60"),
        _lit = Color.Hex("C4560A");

    /// <summary>
    /// Count is empty where a number would say nothing: for a value below 1 or a reward that counts
    /// as a thing.
    /// </summary>
    readonly record struct Prize(string Icon, string Count, int DaysLeft);

    /// <param name="Amount">Empty for a chest.</param>
    readonly record struct Day(string Icon, string Amount, string When, bool IsDone);

    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <summary>Hidden at first: to players without challenges it promises nothing.</summary>
    public static SceneObject Create(SceneObject page, float width, float top)
    {
        var plate = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, top, width, Height), "DailyHead").Object;
        plate.Active = false;
        var timer = Kit.Text(plate, "", Frame.At(Frame.TopLeft, 66, -126, 340, 32), 26, Kit.Quiet, Frame.Left, "Next");
        var clock = UIAnalogCountdownTimer.Create(plate, Frame.At(Frame.TopLeft, 26, -126, 32, 32));
        Kit.Node(plate, "Streak", Frame.Fill()).Draw(static () => (Player.ChallengeStarCount, Player.CurrentDailyStreak), DrawStreak);
        Kit.Node(plate, "Streak Prize", Frame.At(Frame.TopRight, -Margin, -Margin, PrizeWidth, 142)).Draw(TellPrize, DrawPrize);
        // The row holds Days + 1 cards with a gap between neighbours. One Gap is added before
        // dividing because the last card needs none after it: a width of 640 gives (640 - 28 + 6)
        // / 5 = 123.6 a step, so cards of 117.6 that fill exactly 612.
        Kit.Node(plate, "Days", Frame.Below(DayHeight, Margin, Margin))
            .Draw(TellDays, (row, days) => DrawDays(row, days, (width - 2 * Margin + Gap) / (Days + 1)));
        plate.Add(new EachSecond(Count));
        // Sets both clocks at once instead of leaving them without a target until EachSecond
        // calls.
        Count();
        return plate;

        void Count()
        {
            // The target is worked out anew at each call, so both clocks move on to the following
            // midnight when the day changes.
            timer.CountTo(Time.Today.AddDays(1), "新挑战: ");
            clock.StartCountdownTimer(Time.Today.AddDays(1), DateTimeKind.Local);
        }
    }

    static void DrawStreak(SceneObject part, (int Stars, int Days) told)
    {
        for (int i = 0; i < Stars; i++)
            Add("Star", 24 + i * (StarSize + 6), -14, StarSize, i < told.Stars ? Color.White : _missing);
        Add("Next", 246, -32, 34, _missing);
        // The clamp keeps the index within the four names of _chests: no stars give Chest_Wood,
        // two give Chest_Silver. The result is stored in the player's stats, so drawing this part
        // changes state.
        Player.ChestImageIndex = Math.Clamp(told.Stars, 0, Stars);
        Add(_chests[Player.ChestImageIndex], 290, -8, 82, told.Stars > 0 ? Color.White : Color.Hex("FFFFFF70"));
        Kit.Text(part, $"连胜 {told.Days} 天", Frame.At(Frame.TopLeft, 26, -88, 148, 34), 30, Kit.Quiet, Frame.Left);
        // A full row stays until the next day begins another one.
        int lit = told.Days == 0 ? 0 : (told.Days - 1) % Marks + 1;
        // A streak of 5 gives (5 - 1) % 5 + 1 = 5 lit discs, a streak of 6 gives 1, and a streak
        // of 0 lights none.
        for (int i = 0; i < Marks; i++)
            Add("Disc", 180 + i * (MarkSize + 8), -90, MarkSize, i < lit ? _lit : _missing.Fade(0.2f));

        void Add(string sprite, float x, float y, float side, Color tint) =>
            Kit.Picture(part, sprite, Frame.At(Frame.TopLeft, x, y, side, side), tint: tint);
    }

    /// <summary>
    /// Tells of the first reward in the mega chest only. Null leaves the place empty, without a
    /// button.
    /// </summary>
    static Prize? TellPrize() =>
        NewDailyChallengeManager.GetMegaChest(Player).FirstOrDefault() is not { } prize
            ? null
            : new(
                prize.Type switch
                {
                    RewardType.Coins => "store_coins_medium",
                    RewardType.Gems => "store_gems_big",
                    _ => RewardLook.IconOf(prize),
                },
                prize.Value < 1 || RewardLook.IsThing(prize.Type) ? "" : UGUIScreenHelper.GetDefaultFormattedStatString(prize.Value),
                NewDailyChallengeManager.DaysLeftToMegaChest(Player)
            );

    static void DrawPrize(SceneObject place, Prize? told)
    {
        if (told is not { } prize)
            return;
        var button = Kit.Button(place, "Plate_Sky", Frame.Fill(), ExplainPrize, "Prize").Object;
        Kit.Picture(button, prize.Icon, Frame.At(Frame.Top, 0, -4, 72, 72));
        Kit.Text(button, prize.Count, Frame.Below(36, 34, 6), 32, Kit.Gold);
        Kit.Text(button, $"再过 {prize.DaysLeft} 天", Frame.Below(28, 6, 6), 23, Kit.Quiet);
    }

    /// <summary>
    /// Reads the chest and the days left again when pressed, and passes on the whole list, not just
    /// the reward on the button.
    /// </summary>
    static void ExplainPrize() =>
        GainDialog.Tell(
            NewDailyChallengeManager.GetMegaChest(Player),
            "Mega Chest",
            $"每天至少完成一个挑战，再过{NewDailyChallengeManager.DaysLeftToMegaChest(Player)}天就归你。"
        );

    /// <summary>The first days, and the chest that stands for all later ones.</summary>
    static Day[] TellDays()
    {
        if (DailyAwards.Config.DailyRewards.Count == 0)
            return [];
        bool isDoneToday = Player.HasCompletedDailyChallengeToday();
        // Counts from zero, and takes off a day that is already in the streak. With a streak of 2,
        // today is index 1 if a challenge is done and index 2 if not, so the cards before it are
        // the finished ones. The last card stays at index 4 until the streak passes it: a streak
        // of 6 with nothing done today makes it "Day 7!".
        int today = Player.CurrentDailyStreak - (isDoneToday ? 1 : 0),
            later = Math.Max(Days, today);
        return
        [
            .. Enumerable
                .Range(0, Days)
                .Select(i => Tell(i, i == today ? "Today" : Strings.Say("Day {0}", i + 1), i < today || i == today && isDoneToday)),
            Tell(
                later,
                today < Days ? "Day 5+"
                    : isDoneToday ? "Today"
                    : Strings.Say("Day {0}!", later + 1),
                today >= Days && isDoneToday
            ),
        ];

        // A short table begins its chests early, and a long one late.
        static Day Tell(int day, string when, bool isDone)
        {
            // The award table counts days from 1, the cards from 0. A day without an award of its
            // own, or with a chest as award, is drawn as a chest without an amount.
            if (DailyAwards.GiveDailyAwardForDay(day + 1) is not { Type: not RewardType.Chest } award)
            {
                var kind = ChestManager.GetChestContainerType(DailyAwards.GetDailyStreakChestBasedOnLength(day + 1) ?? "");
                return new(RewardLook.IconOfChest(kind), "", when, isDone);
            }
            // The icon list counts from 0, unlike the awards, and may be shorter than the days.
            // Without a usable sprite, the gem or coin icon steps in.
            string? own = DailyAwards.Config.DailyIcons.ElementAtOrDefault(day);
            string icon =
                Kit.Sprite(own) is not null ? own!
                : award.Type == RewardType.Gems ? "Icon_Gem"
                : "Icon_Coin";
            return new(icon, UGUIScreenHelper.GetDefaultFormattedStatString(award.Value), when, isDone);
        }
    }

    static void DrawDays(SceneObject row, Day[] days, float step)
    {
        foreach (var (i, day) in days.Index())
        {
            var place = Frame.At(Frame.BottomLeft, i * step, 0, step - Gap, DayHeight);
            var tint = day.IsDone && i < Days ? Color.Hex("FFFFFF90") : Color.White;
            var card = Kit.Picture(row, i == Days ? "Card_Gold" : "Card_Wood", place, "Day" + i, tint, isSolid: false).Object;
            // The larger size is for a chest only: an award with an amount keeps the small icon,
            // even on the last card.
            float size = i == Days && day.Amount == "" ? ChestSize : IconSize;
            var icon = Kit.Picture(card, day.Icon, Frame.At(Frame.Top, 0, i == Days ? -4 : -6, size, size), "Icon");
            Kit.Text(card, day.Amount, Frame.Below(28, 30, 4), 26, Kit.Gold, name: "Amount");
            Kit.Text(card, day.When, Frame.Below(24, 8, 4), 20, Kit.Pale);
            if (day.IsDone)
                Kit.Picture(card, "Check", Frame.At(Frame.TopRight, 4, 4, 42, 42));
            else if (i == Days)
                icon.Object.Add<Impatient>();
        }
    }
}
