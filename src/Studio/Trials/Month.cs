using System.Globalization;
using Zephyrine;
using Stat = Zephyrine.GameStatsManager.Stats.Type;

namespace Studio;

/// <summary>
/// Lets somebody play ten runs a day, without a window, and prints what each day brought him: whether there is always something
/// new within reach, something left to wish for, and which hints come after which run. All rules and prices are those of the game.
/// </summary>
static class Month
{
    const int RunsOfDay = 10;

    /// <summary>Metres of a typical run at the very beginning and much later, and the runs that it takes to get most of the way there.</summary>
    const double FirstRun = 350,
        LateRun = 1500,
        RunsToLearn = 60;

    /// <summary>How far luck stretches or shortens a run.</summary>
    const double Luck = 1.1;
    const float LongestRun = 600;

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
        int Letters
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
                player.ClaimedMails.Count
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
                }
                    .Where(news => news.More > 0)
                    .Select(news => news.More > 1 ? $"{news.Name} x{news.More}" : news.Name)
            );
    }

    public static void Play(string contentFolder, int days)
    {
        string saves = Directory.CreateTempSubdirectory().FullName;
        var random = new Random(1);
        var begin = DateTime.UtcNow.Date.AddHours(10);
        int quiet = 0;
        Console.WriteLine("day metres  coins gems totems | purse gems scrolls | rank goals | new");
        for (int day = 0; day < days; day++)
        {
            using var world = new World { DataFolder = saves, Random = new(day) };
            var today = begin.AddDays(day);
            world.Clock.Calendar = () => today.AddSeconds(world.Clock.RealNow);
            GameStart.Begin(contentFolder);
            Wait(world, static () =>
                ZPWorldInfo.RunnerGame is { ActiveGameState: ReadyState } && CollectablesManager.Collectables.Count > 0
            );
            GameProfile.SharedInstance.ProfileData.ShowTutorial = false;
            var player = GameProfile.GetActiveUserData();
            var (morning, coins, gems, metres) = (Belongings.Of(player), player.LifetimeCoins, player.LifetimeGems, 0f);
            List<int> hints = [];
            Claim(world, player);
            for (int i = 0; i < RunsOfDay; i++)
            {
                double typical = FirstRun + (LateRun - FirstRun) * (1 - Math.Exp(-(day * RunsOfDay + i) / RunsToLearn));
                var before = Belongings.Of(player);
                metres += Run(
                    world,
                    (float)(typical * Math.Exp((random.NextDouble() + random.NextDouble() + random.NextDouble() - 1.5) * Luck))
                );
                if (PostGamePrompts.Offer(PostGameInfo.Last))
                    hints.Add(i + 1);
                Shop(player);
                if (day == 0)
                    Console.WriteLine(
                        $"    run {i + 1}: {Belongings.Of(player).Since(before)}{(FTUEManager.ActiveFTUEModuleTrigger is not FTUEModule.Undefined and var opened ? $" ({opened} opens)" : "")}"
                    );
            }
            var now = Belongings.Of(player);
            string news = now.Since(morning);
            if (news.Length == 0)
                quiet++;
            Console.WriteLine(
                string.Create(
                    CultureInfo.InvariantCulture,
                    $"{day + 1, 3} {metres, 6:0} {player.LifetimeCoins - coins, 6} {player.LifetimeGems - gems, 4} {player.TotalTotemsCollectedInaDay, 6} | {player.CoinCount, 5} {player.SpecialCurrencyCount, 4} {player.ScrollCount, 7} | {now.Rank, 4} {now.Goals, 5} | {news}{(hints.Count > 0 ? $" (hint after run {string.Join(", ", hints)})" : "")}"
                )
            );
            world.Quit();
            GameProfile.SharedInstance.Keeper?.Finish();
        }
        Directory.Delete(saves, recursive: true);
        Console.WriteLine($"days without anything new: {quiet}");
    }

    static void Wait(World world, Func<bool> condition)
    {
        while (!condition())
            world.Tick();
    }

    static float Run(World world, float length)
    {
        var game = ZPWorldInfo.RunnerGame!;
        var player = SceneObject.Create("player");
        player.Add<Stranger>();
        player.Add(new Collector { IsModest = GameProfile.GetActiveUserData().GameStatsMgr.GetCumulativeStat(Stat.TotalRuns) % 3 == 0 });
        game.StartGame();
        for (
            int i = 0;
            i < 60 * LongestRun && game.Tally.Stats.DistanceTraveled < length && game.Stage.TheRunner is not { IsDead: true };
            i++
        )
            world.Tick();
        player.Destroy();
        game.QuitGame(inSave: true);
        Wait(world, () => game.ActiveGameState is ReadyState);
        return game.Tally.LastGameStats.DistanceTraveled;
    }

    /// <summary>Lets the publisher answer.</summary>
    static void Answer(World world)
    {
        for (int i = 0; i < 3; i++)
            world.Tick();
    }

    /// <summary>Takes what lies ready each day.</summary>
    static void Claim(World world, PlayerStats player)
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
        // What got no closer in a day is not for him.
        for (int slot = 0; slot < player.objectivesActive.Count; slot++)
            if (player.objectivesActive[slot].EarnedStatValue == 0 && ObjectivesManager.CanReplaceObjectiveAtSlot(player, slot))
                ObjectivesManager.ReplaceObjectiveAtSlot(player, slot);
        foreach (var item in ZPKorvexStoreManager.Instance.GetDealStoreItems())
            if (item.CostType == CostType.Free)
                item.UGUICallbackFunction?.Invoke(item);
    }

    /// <summary>Buys the cheapest lasting thing, again and again.</summary>
    static void Shop(PlayerStats player)
    {
        while (GetWishes(player).OrderBy(static wish => wish.Price).FirstOrDefault() is { Buy: { } buy })
            buy();
    }

    /// <summary>What the player can pay now.</summary>
    static IEnumerable<(int Price, Action Buy)> GetWishes(PlayerStats player)
    {
        foreach (var levels in ArtifactStore.Progressions.Values)
            if (levels.FindIndex(id => !player.IsArtifactPurchased(id)) is >= 0 and var next && player.CanAffordArtifact(levels[next]))
                yield return (ArtifactStore.GetArtifactProtoData(levels[next])!.cost, () => player.PurchaseArtifact(levels[next]));
        foreach (var character in CharacterManager.GetCharacterDataList())
            if (player.CanAffordCharacter(character))
                yield return (character.Price!.GetCost(), () => player.PurchaseCharacter(character));
        foreach (var power in PowerStore.Powers)
            if (power.Unlock == UnlockType.Purchase && player.CanAffordPower(power.PowerID))
                yield return (power.Cost, () => player.PurchasePower(power.PowerID));
        foreach (var region in ZPWorldInfo.RegionMgr.DisplayData.Values)
            if (!ZPWorldInfo.RegionMgr.IsRegionPurchased(region.RegionID) && ZPWorldInfo.RegionMgr.CanAffordRegion(region.RegionID))
                yield return (region.Price, () => ZPWorldInfo.RegionMgr.Purchase(region.RegionID));
        foreach (var (item, reward, price) in ScrollsManager.GetWares(player))
            if (RewardLook.IsThing(reward.Type) && price <= player.ScrollCount)
                yield return (price.Value, () => ScrollsManager.Purchase(player, item));
    }
}
