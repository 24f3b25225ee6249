using System.Collections.Concurrent;
using System.Globalization;
using Zephyrine;
using Stat = Zephyrine.GameStatsManager.Stats.Type;

namespace Studio;

/// <summary>
/// Lets a child, an average player and an expert play on most days, every other week twice as long, each with several kinds of luck, and
/// prints what the days brought them: whether there is always something new within reach, and something left to wish for, and which goals of
/// a week they missed. All rules and prices are those of the game; nobody pays with real money or watches a video.
/// </summary>
static class Month
{
    /// <summary>Players of each skill.</summary>
    const int KindsOfLuck = 2;

    /// <summary>Days after which a player closes the game; in the nights between them it sleeps. And days for which he stays in a region.</summary>
    const int DaysOpen = 8,
        DaysOfRegion = 2;

    /// <summary>Days of each seven on which players of each kind of luck rest.</summary>
    static readonly int[][] _rests =
    [
        [3, 5, 0],
        [4, 6],
    ];

    /// <summary>What the runs of the first hour bring is told one by one.</summary>
    const int FirstHour = 3600;

    /// <summary>Days after which a player has a goal that is still open replaced.</summary>
    const int DaysOfGoal = 3;

    /// <summary>What is left to wish for is told up to this many things: each day, and at the end.</summary>
    const int NextWishes = 2,
        Wishes = 6;

    /// <summary>What a player can show.</summary>
    sealed record Belongings(
        int Rank,
        int Goals,
        int Characters,
        int Hats,
        int Pets,
        int Powers,
        int Abilities,
        int Regions,
        int Finds,
        int Tokens,
        int Letters,
        int Rivals
    )
    {
        public static Belongings Of(PlayerStats player) =>
            new(
                player.GetCurrentRank(),
                player.objectivesEarned.Count,
                player.Characters.Count,
                player.CharacterAttachments.Count(a => a.AttachmentId > 0),
                player.CharacterPets.Count(p => p.PetId > 0),
                player.powersPurchased.Count,
                player.artifactsPurchased.Count,
                ZPWorldInfo.RegionMgr.GetPurchasedRegionCount(),
                player.CollectablesFound.Count,
                player.GetLifetimeTokens(),
                player.ClaimedMails.Count,
                LocalLeaderboard.CountPassed((long)player.GameStatsMgr.GetCumulativeStat(Stat.HighScore))
            );

        public string Since(Belongings before) =>
            string.Join(
                ", ",
                new (string Name, int More)[]
                {
                    ("rank", Rank - before.Rank),
                    ("goal", Goals - before.Goals),
                    ("character", Characters - before.Characters),
                    ("hat", Hats - before.Hats),
                    ("pet", Pets - before.Pets),
                    ("power", Powers - before.Powers),
                    ("ability", Abilities - before.Abilities),
                    ("region", Regions - before.Regions),
                    ("find", Finds - before.Finds),
                    ("token", Tokens - before.Tokens),
                    ("letter", Letters - before.Letters),
                    ("rival", Rivals - before.Rivals),
                }
                    .Where(news => news.More > 0)
                    .Select(news => news.More > 1 ? $"{news.Name} x{news.More}" : news.Name)
            );
    }

    /// <summary>What a player remembers.</summary>
    sealed class Diary(Learner player, int luck)
    {
        public readonly Learner Player = player;
        public readonly int Luck = luck;
        public readonly List<string> Lines = [];
        public readonly List<Outing> Runs = [];
        public readonly List<int> QuietDays = [];

        /// <summary>What he bought today, with its price, and the day on which he first saw each goal.</summary>
        public readonly List<string> Bought = [];
        public readonly Dictionary<int, int> Goals = [];

        /// <summary>The challenges of each week: the day and the run on which he began them, and how long they took him.</summary>
        public readonly Dictionary<(int Week, int Challenge), (int Day, int Run)> Weekly = [];
        public readonly List<string> Weeks = [];
        public readonly List<string> Missed = [];

        /// <summary>Seconds that he has run in his life.</summary>
        public double Played;

        /// <summary>The day on which the last region was opened.</summary>
        public int? LastRegion;
        public string Wishes = "";
    }

    public static void Play(string contentFolder, int days)
    {
        var sounds = Fairness.OpenSounds(contentFolder);
        // Those who play longest begin, so that no thread waits at the end.
        var diaries = Skill
            .All.Reverse()
            .SelectMany(static skill => Enumerable.Range(1, KindsOfLuck).Select(luck => new Diary(new(skill, luck), luck)))
            .ToList();
        Parallel.ForEach(Partitioner.Create(diaries, EnumerablePartitionerOptions.NoBuffering), Skill.Threads, diary =>
        {
            string saves = Directory.CreateTempSubdirectory().FullName;
            for (int day = 1; day <= days; day += DaysOpen)
            {
                using var world = new World { DataFolder = saves, Random = new(diary.Luck * 1000 + day) };
                Wake(world, day);
                Outing.Begin(world, contentFolder, sounds);
                for (int next = day; next < day + DaysOpen && next <= days; next++)
                {
                    if (next > day)
                    {
                        world.SetPaused(true);
                        Wake(world, next);
                        world.SetPaused(false);
                    }
                    if (!_rests[diary.Luck - 1].Contains(next % 7))
                        Live(diary, world, next);
                    if (ChallengeManager.EndOfWeek == Time.Today.AddDays(1))
                        diary.Missed.AddRange(
                            GameProfile
                                .GetActiveUserData()
                                .WeeklyChallengesActive.Where(static c => !c.Awarded)
                                .Select(c => $"day {next}: {c.DescriptionPreEarned}, reached {c.EarnedStatValue:#,0}")
                        );
                }
                world.Quit();
                GameProfile.SharedInstance.Keeper?.Finish();
            }
            Directory.Delete(saves, recursive: true);
        });
        diaries.Reverse();
        foreach (var diary in diaries)
        {
            Console.WriteLine($"\n{diary.Player.Skill.Name}, luck {diary.Luck}");
            Console.WriteLine("day runs metres  coins gems | purse gems scrolls | rank goals | to buy | new | bought | next");
            diary.Lines.ForEach(Console.WriteLine);
            Console.WriteLine("challenges of the weeks:");
            diary.Weeks.ForEach(Console.WriteLine);
        }
        Console.WriteLine();
        foreach (var diary in diaries)
            Console.WriteLine(
                $"{diary.Player.Skill.Name}, luck {diary.Luck}: {diary.QuietDays.Count} days without anything new ({string.Join(' ', diary.QuietDays)}); all regions open on day {diary.LastRegion?.ToString() ?? "never"}; runs ended by {Outing.Count(diary.Runs)}; left to wish for: {diary.Wishes}; goals of a week missed: {diary.Missed.Count}{string.Concat(diary.Missed.Select(static goal => $"\n    {goal}"))}"
            );
    }

    /// <summary>Wakes the game at ten in the morning of a day.</summary>
    static void Wake(World world, int day)
    {
        var (morning, before) = (DateTime.UtcNow.Date.AddHours(10).AddDays(day - 1), world.Clock.RealNow);
        world.Clock.Calendar = () => morning.AddSeconds(world.Clock.RealNow - before);
    }

    static void Live(Diary diary, World world, int day)
    {
        var player = GameProfile.GetActiveUserData();
        var (morning, coins, gems, metres) = (Belongings.Of(player), player.LifetimeCoins, player.LifetimeGems, 0f);
        Claim(diary, world, player, day);
        // The player takes his regions by turns.
        var regions = ZPWorldInfo.RegionMgr.RegionSelectDisplayOrder.FindAll(ZPWorldInfo.RegionMgr.IsRegionPurchased);
        Outing.GoTo(world, regions[day / DaysOfRegion % regions.Count]);
        int runs = 0;
        for (double seconds = 60 * diary.Player.Skill.Minutes * (1 + ChallengeManager.Week % 2); seconds > 0; runs++)
        {
            var before = Belongings.Of(player);
            var run = Outing.Play(world, diary.Player, seconds);
            diary.Runs.Add(run);
            FollowWeek(diary, player, day);
            seconds -= Math.Max(1, run.Stats.TimeInRun);
            metres += run.Stats.DistanceTraveled;
            bool hints = PostGamePrompts.Offer(PostGameInfo.Last);
            Shop(diary, player);
            diary.Played += run.Stats.TimeInRun;
            if (diary.Played < FirstHour)
                diary.Lines.Add(
                    $"    minute {diary.Played / 60:0}, {run.Stats.DistanceTraveled:0} m: {Belongings.Of(player).Since(before)}{(FTUEManager.ActiveFTUEModuleTrigger is not FTUEModule.Undefined and var opened ? $" ({opened} opens)" : "")}{(hints ? " (hint)" : "")}"
                );
        }
        var now = Belongings.Of(player);
        string news = now.Since(morning);
        if (news.Length == 0)
            diary.QuietDays.Add(day);
        if (ZPWorldInfo.RegionMgr.RegionSelectDisplayOrder.TrueForAll(ZPWorldInfo.RegionMgr.IsRegionPurchased))
            diary.LastRegion ??= day;
        var wishes = GetWishes(player).ToList();
        diary.Lines.Add(
            string.Create(
                CultureInfo.InvariantCulture,
                $"{day, 3} {runs, 4} {metres, 6:0} {player.LifetimeCoins - coins, 6} {player.LifetimeGems - gems, 4} | {player.CoinCount, 5} {player.SpecialCurrencyCount, 4} {player.ScrollCount, 7} | {now.Rank, 4} {now.Goals, 5} | {wishes.Count, 6} | {news} | {string.Join(", ", diary.Bought)} | {Name(wishes, NextWishes)}"
            )
        );
        diary.Bought.Clear();
        diary.Wishes = Name(wishes, Wishes);
    }

    static void FollowWeek(Diary diary, PlayerStats player, int day)
    {
        foreach (var challenge in player.WeeklyChallengesActive)
        {
            var key = (ChallengeManager.Week, challenge.ID);
            diary.Weekly.TryAdd(key, (day, diary.Runs.Count));
            // A completed challenge is told once.
            if (challenge.Awarded && diary.Weekly[key] is { Run: > 0 } began)
            {
                diary.Weekly[key] = default;
                diary.Weeks.Add(
                    $"{challenge.DescriptionPreEarned}: x{ObjectivesManager.CalcScoreMultiplier(player)}, {diary.Runs.Count - began.Run + 1} runs on {day - began.Day + 1} days"
                );
            }
        }
    }

    static string Name(List<Wish> wishes, int most) => string.Join(", ", wishes.OrderBy(static wish => wish.Price).Take(most));

    /// <summary>Lets the publisher answer.</summary>
    static void Answer(World world)
    {
        for (int i = 0; i < 3; i++)
            world.Tick();
    }

    /// <summary>Takes what lies ready each day.</summary>
    static void Claim(Diary diary, World world, PlayerStats player, int day)
    {
        MailManager.Instance.RequestGetMailList();
        Answer(world);
        foreach (var letter in MailManager.Instance.GetAllEmailMessage())
        {
            if (letter is not { Kind: MailMessage.MailMessageType.AnnexeMessage, IsVideo: false })
                continue;
            MailManager.Instance.Claim(letter, static _ => { });
            Answer(world);
        }
        while (MissionsManager.OpenChest(player)) { }
        var calendar = SevenSignManager.GetInstance();
        if (calendar.HasSign())
            calendar.Sign(calendar.SignedDayCount);
        NewDailyChallengeManager.RefillAwardedActiveChallenges(player);
        for (int slot = 0; slot < player.objectivesActive.Count; slot++)
        {
            int goal = player.objectivesActive[slot].ID;
            if (
                !diary.Goals.TryAdd(goal, day)
                && day - diary.Goals[goal] >= DaysOfGoal
                && ObjectivesManager.OffersReplacementAtSlot(player, slot)
            )
            {
                diary.Goals.Remove(goal);
                ObjectivesManager.ReplaceObjectiveAtSlot(player, slot);
            }
        }
        foreach (var item in ZPKorvexStoreManager.Instance.GetDealStoreItems())
            if (item.CostType == CostType.Free)
                item.UGUICallbackFunction?.Invoke(item);
    }

    /// <summary>A lasting thing that the player lacks.</summary>
    readonly record struct Wish(string Name, int Price, bool CanPay, Action Buy)
    {
        public override string ToString() => $"{Name} {Price}";
    }

    /// <summary>Buys the cheapest lasting thing, again and again.</summary>
    static void Shop(Diary diary, PlayerStats player)
    {
        while (
            GetWishes(player).Where(static wish => wish.CanPay).OrderBy(static wish => wish.Price).FirstOrDefault() is { Buy: { } buy } wish
        )
        {
            buy();
            diary.Bought.Add(wish.ToString());
        }
    }

    static IEnumerable<Wish> GetWishes(PlayerStats player)
    {
        foreach (var levels in ArtifactStore.Progressions.Values)
        foreach (int next in levels.Where(id => !player.IsArtifactPurchased(id)).Take(1))
            if (ArtifactStore.GetArtifactProtoData(next) is { } level)
                yield return new(level.title, level.cost, player.CanAffordArtifact(next), () => player.PurchaseArtifact(next));
        foreach (var character in CharacterManager.GetCharacterDataList())
            if (character.BundleInfo is var info && !player.IsCharacterPurchased(info.CharacterID))
                yield return new(
                    $"{info.CostumeName} {info.DisplayName}".Trim(),
                    character.Price!.GetCost(),
                    player.CanAffordCharacter(character),
                    () => player.PurchaseCharacter(character)
                );
        foreach (var power in PowerStore.Powers)
            if (power.Unlock == UnlockType.Purchase && !player.IsPowerPurchased(power.PowerID))
                yield return new(power.Title, power.Cost, player.CanAffordPower(power.PowerID), () => player.PurchasePower(power.PowerID));
        var regions = ZPWorldInfo.RegionMgr;
        foreach (var region in regions.DisplayData.Values)
            if (!regions.IsRegionPurchased(region.RegionID))
                yield return new(region.DisplayName, region.Price, regions.CanAffordRegion(region.RegionID), () =>
                    regions.Purchase(region.RegionID)
                );
        foreach (var (item, reward, price) in ScrollsManager.GetWares(player))
            if (reward.Type is RewardType.Attachment or RewardType.Pet && price is { } scrolls)
                yield return new(item.Title, scrolls, scrolls <= player.ScrollCount, () => ScrollsManager.Purchase(player, item));
    }
}
