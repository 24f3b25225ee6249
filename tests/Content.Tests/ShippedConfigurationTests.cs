/*
 * Tests the shipped configuration from its packed text to the prices, prizes and offers that
 * players meet, and the checkers that guard changes to it: Promises for the build and
 * ServerConfiguration for what a publisher puts on a server. Many tests take the same path: Pack
 * makes the text, a World gets it through Resources, UnpackConfigFiles takes it apart, and then
 * the loaders run that the test needs. Others hand the lines to ShippedConfiguration.Write and
 * call PromoReaders.Finish before they ask a manager. The checkers for the server mostly compare
 * plain texts or lines.
 */
using Zephyrine;

namespace Content.Tests;

public class ShippedConfigurationTests
{
    /// <summary>Everything from the packed text to the records, as in a first start.</summary>
    [Fact]
    public void The_shipped_configuration_loads_without_errors()
    {
        // Pack opens and closes a world of its own, so it runs before this test opens another.
        string packed = Pack();
        // An empty folder of its own keeps files of an earlier run from standing in for the
        // shipped text.
        using var world = new World { DataFolder = Directory.CreateTempSubdirectory().FullName };
        List<string> complaints = [];
        // The listener comes before the first loading step, so that a complaint from any of them
        // counts.
        world.Journal.Written += (severity, text) =>
        {
            if (severity > Severity.Info)
                complaints.Add(text);
        };
        Resources.Put(ShippedConfigManager.ResourcePath, new TextAsset { Text = packed });
        bool isLoaded = false;
        // The flag is checked right after LoadPromo returns, so the event has to be raised within
        // that call.
        Promotion.OnPromoLoadCompletedEvent += () => isLoaded = true;
        ShippedConfigManager.UnpackConfigFiles();
        Promotion.SharedInstance.LoadPromo(true);
        Assert.True(isLoaded);
        Assert.Empty(complaints);
        // An empty list of complaints could also mean that nothing was read. A known name and a
        // feature of each state, one on and one off, show that the records arrived.
        Assert.Equal("梯田古道", ZPWorldInfo.RegionMgr.GetRegionDisplayNameByID(0, ""));
        Assert.Equal((true, false), (FeatureManager.IsFeatureEnabled("SMUI"), FeatureManager.IsFeatureEnabled("DeviceConfig")));
        // The pictures that the records name have to exist too: two for region 0 and a portrait
        // for each character in the list.
        foreach (
            string? picture in (string?[])
                [
                    ZPWorldInfo.RegionMgr.GetRegionDisplayInfoByID(0)!.RegionSelectImage,
                    ZPWorldInfo.RegionMgr.GetRegionTokenWebTextureURLSectionFromId(0),
                    .. CharacterManager.GetCharacterDataList().Select(c => c.BuildPortraitURL()),
                ]
        )
            Assert.True(KorvexWebTextureManager.LoadWebTexture(picture!, null), $"there is no picture {picture}");
        Directory.Delete(world.DataFolder, true);
    }

    /// <summary>A server's configuration may ask about more than ours.</summary>
    [Fact]
    public void Every_question_about_consent_has_a_title_and_a_text()
    {
        string packed = Pack();
        using var world = new World { DataFolder = Directory.CreateTempSubdirectory().FullName };
        Resources.Put(ShippedConfigManager.ResourcePath, new TextAsset { Text = packed });
        ShippedConfigManager.UnpackConfigFiles();
        var texts = ConsentTexts.Read(ShippedConfigManager.LoadConfigFile(ConsentTexts.FileName), "chi")!;
        // The groups come from a fresh KorvexPrivacyConfigInfo and not from the shipped file, so a
        // group that the shipped file never asks about needs its three texts as well.
        foreach (var group in new KorvexPrivacyConfigInfo().MainConsentFlowGroups)
        foreach (string part in (string[])["title", "info", "prompt"])
        {
            string key = $"consent.{group.ToString().ToLowerInvariant()}.{part}";
            // A text with "Failed" in it is taken for a missing one, so no real text may contain
            // that word.
            Assert.True(!texts[key].Contains("Failed"), $"Add a text for {key} to ConsentWords");
        }
        Directory.Delete(world.DataFolder, true);
    }

    /// <summary>By its name a service can change a single line.</summary>
    [Fact]
    public void Each_line_of_the_shipped_configuration_has_a_name_of_its_own()
    {
        using var world = new World();
        // Groups the lines by their remote key and keeps the keys that occur more than once; the
        // message prints each with its count.
        var twice = ShippedConfiguration.Lines.CountBy(static line => line.GetRemoteConfigKey()).Where(static name => name.Value > 1);
        Assert.True(!twice.Any(), $"Several lines share a name, and a service would change all of them: {string.Join(' ', twice)}");
    }

    [Fact]
    public void Every_day_has_a_region_challenge_that_runs_or_is_announced()
    {
        string packed = Pack();
        using var world = new World();
        Resources.Put(ShippedConfigManager.ResourcePath, new TextAsset { Text = packed });
        ShippedConfigManager.UnpackConfigFiles();
        // The calendar loads what UnpackConfigFiles has laid out, so the order of these two calls
        // matters.
        RegionChallengeCalendar.LoadFile();
        Assert.True(new PromoFile().ProcessPromo(ShippedConfiguration.Text));
        HashSet<int> regions = [];
        // Goes on by whole days and asks at noon in UTC, 31 + 365 = 396 times in all.
        for (var day = new DateTime(2026, 12, 1, 12, 0, 0, DateTimeKind.Utc); day.Year < 2028; day = day.AddDays(1))
        {
            var due = RegionChallengeCalendar.GetDue(day).ToList();
            Assert.Contains(due, c => c.IsActive(day) || c.StartDate - day < TimeSpan.FromDays(1));
            foreach (var challenge in due)
            {
                // As it comes back from its file.
                var read = RegionChallengeData.Read(Json.Write(challenge.ToDict()))!;
                // The question goes to the copy that has been through ToDict, Json.Write and Read,
                // so what is lost in the written form can show here.
                Assert.True(read.FullRequirementsMet);
                regions.Add(read.Region);
            }
        }
        // The regions gathered over all days must be the same set as those of BundleData: a region
        // without a challenge fails, and so does a challenge in a region that is not there.
        Assert.True(
            regions.SetEquals(ZPWorldInfo.RegionMgr.BundleData.Keys),
            $"RegionChallengeList has challenges in the regions {string.Join(' ', regions)} only: give each region some"
        );
    }

    /// <summary>An edge between two rows looks like the end, and nobody would find what follows.</summary>
    [Theory]
    [InlineData("FE_Store", "AbilitiesTab")]
    [InlineData("FE_Store", "PowersTab")]
    [InlineData("FE_CharacterSelect", "宠物")]
    public void A_list_longer_than_its_page_shows_the_upper_edge_of_the_next_row(string menu, string button)
    {
        string packed = Pack();
        using var world = new World();
        Resources.Put(ShippedConfigManager.ResourcePath, new TextAsset { Text = packed });
        ShippedConfigManager.UnpackConfigFiles();
        // The stores and the promotion are filled before the interface is built, so that the menus
        // opened below find their wares.
        ArtifactStore.LoadFile();
        PowerStore.LoadFile();
        Promotion.SharedInstance.LoadPromo(true);
        var node = SceneObject.Create("world");
        node.Add<InputManager>();
        var ui = node.Add<ZPUIManager>();
        world.Tick();
        ui.PushMenu(menu);
        Wait();
        ui.ActiveMenu!.Object.Find(button)!.Get<Button>()!.Press();
        Wait();
        // The button may open a dialog above the menu, and then the dialog's list is the one to
        // judge. Lists on hidden pages are passed over, because they are not active in the
        // hierarchy.
        var list = (ui.ActiveDialog?.Object ?? ui.ActiveMenu.Object).AllBelow<ScrollView>().First(l => l.Object.ActiveInHierarchy);
        // The lower edge of the page. One active row must cross it by more than 40 units on both
        // sides: with the edge at 100, a row from 50 to 150 passes, while one from 50 to 130 shows
        // too little to be noticed.
        float edge = list.View.WorldBox.Min.Y;
        Assert.Contains(list.Content!.Object.Children.Where(static row => row.Active).Select(static row => row.Area!.WorldBox), row =>
            row.Max.Y > edge + 40 && row.Min.Y < edge - 40
        );

        // Lets 60 ticks pass, a second of the game, so that a menu has opened or a press has taken
        // effect before the next step looks at it.
        void Wait()
        {
            for (int i = 0; i < 60; i++)
                world.Tick();
        }
    }

    /// <summary>A player who reads that the crown is his must not find coins in its place, because he has won it elsewhere.</summary>
    [Fact]
    public void Prizes_of_the_letters_in_the_first_month_can_be_won_nowhere_else()
    {
        string packed = Pack();
        using var world = new World();
        Resources.Put(ShippedConfigManager.ResourcePath, new TextAsset { Text = packed });
        ShippedConfigManager.UnpackConfigFiles();
        RegionChallengeCalendar.LoadFile();
        // In days. StartTime counts seconds, so the limit is 30 * 86400 = 2,592,000. A letter with
        // a calendar time, a number beyond a billion, lies far above it and is left out.
        const int month = 30;
        var lines = ShippedConfiguration.Lines;
        // Goods.Read turns the gifts into rewards, and only pets and attachments are kept. They
        // become pairs of type and value, so that Intersect below compares them by content and not
        // by reference.
        var given = lines
            .OfType<PublisherConfigData>()
            .SelectMany(static line => line.Mails)
            .Where(static letter => letter.StartTime < month * 86400)
            .SelectMany(static letter => letter.AwardList)
            .Select(static gift => Goods.Read(gift.CostType, gift.Count, gift.Param)!)
            .Where(static gift => gift.Type is RewardType.Pet or RewardType.Attachment)
            .Select(static gift => (gift.Type, gift.Value))
            .ToList();
        // With no prizes in the letters the last check would pass without having compared
        // anything.
        Assert.NotEmpty(given);
        // The other ways to a prize: the tiers of the challenges, asked for once in each of 52
        // weeks, and the featured weekly rewards. At must give a challenge for each of these
        // weeks, since a null would throw here.
        var prizes = Enumerable
            .Range(0, 52)
            .SelectMany(static week => RegionChallengeCalendar.At(new DateTime(2027, 1, 1).AddDays(7 * week))!.TierRewards)
            .SelectMany(static tier => tier.Rewards)
            .Concat(
                lines
                    .OfType<WeeklyRewardsConfigData>()
                    .SelectMany(static line => line.FeaturedRewardsList)
                    .SelectMany(static week => week.RewardList)
            )
            .Select(static prize => (prize.Type, prize.Value));
        Assert.Empty(given.Intersect(prizes));
    }

    /// <summary>
    /// Gives the packed text as the recipe makes it. Single insists on exactly one product. The
    /// string outlives the world, which closes on return, so callers can put it into a world of
    /// their own.
    /// </summary>
    static string Pack()
    {
        using var world = new World();
        return ((TextAsset)ShippedConfiguration.Recipe.Make().Single().Thing).Text;
    }

    [Fact]
    public void A_configuration_line_that_the_game_would_refuse_stops_the_build()
    {
        using var world = new World();
        // Two letters share the id -7, with another between them. Write has to refuse this by
        // itself, because FindMistakes, as checked below, has nothing to say about it.
        PublisherConfigData twice = new() { Mails = [new() { MailId = -7 }, new() { MailId = -8 }, new() { MailId = -7 }] };
        Assert.Throws<InvalidDataException>(() => ShippedConfiguration.Write([new AdsConfigData(), twice]));
        // Nobody wants to read it in other words once more.
        Assert.Empty(Promises.FindMistakes(twice));
    }

    /// <summary>Coins for a gem, at the rate of the store's small packs.</summary>
    const int CoinsForGem = 300;

    [Fact]
    public void Every_chest_is_worth_half_its_price_to_a_player_who_has_all_hats_and_pets()
    {
        using var world = new World();
        // Feeds the lines to the game's readers without packing them first. Finish has to follow
        // before the managers are asked.
        ShippedConfiguration.Write(ShippedConfiguration.Lines);
        PromoReaders.Finish();
        var player = GameProfile.GetActiveUserData();
        // With all hats and pets unlocked, Foresee gives what such a player would get in place of
        // a hat or pet he already has.
        foreach (var hat in AttachmentManager.SharedInstance.BundleInfos)
            player.UnlockAttachment(hat.AttachmentId);
        foreach (var pet in PetManager.SharedInstance.BundleInfos)
            player.UnlockPet(pet.PetId);
        // A free chest has no price to measure its content by.
        var chests = ShippedConfiguration
            .Lines.OfType<ProductConfigData>()
            .Select(static line => line.ProdData)
            .Where(static product => product is { ProductType: DealProductType.Chest, DealCostType: not CostType.Free })
            .ToList();
        Assert.NotEmpty(chests);
        foreach (var chest in chests)
        {
            // The price in coins: a chest that costs 10 of CostType.Special counts 10 * 300 =
            // 3000.
            float price = int.Parse(chest.Price) * (chest.DealCostType == CostType.Special ? CoinsForGem : 1);
            var contents = ChestManager.GetPossibleContents(chest.ProductId);
            // Each possible content is judged by its first reward, with gems at 300 coins and the
            // value of anything else taken as coins. The order must stay that of contents, because
            // the weighted mean below pairs the two by position: weights of 3 and 1 with worths of
            // 1500 and 5500 give (4500 + 5500) / 4 = 2500.
            float[] worth =
            [
                .. contents
                    .Select(content => RewardDataManager.Foresee(player, content.Rewards[0]))
                    .Select(reward => (float)reward.Value * (reward.Type == RewardType.Gems ? CoinsForGem : 1)),
            ];
            // Even the poorest content has to give back half the price: for a chest of 3000 it
            // must be worth between 1500 and 3000 coins.
            Assert.InRange(worth.Min(), price / 2, price);
            // The content of a chest is worth less than the chest, or players would grow rich by opening them.
            Assert.InRange(
                contents.Zip(worth, static (content, coins) => content.Weight * coins).Sum()
                    / contents.Sum(static content => content.Weight),
                0,
                price
            );
        }
    }

    /// <summary>Gems and scrolls buy coins as well.</summary>
    [Fact]
    public void Nothing_sold_for_gems_or_scrolls_costs_more_than_its_worth_in_coins()
    {
        using var world = new World();
        ShippedConfiguration.Write(ShippedConfiguration.Lines);
        PromoReaders.Finish();
        var wares = ScrollsManager.GetWares(GameProfile.GetActiveUserData()).ToList();
        // The ware that gives coins for scrolls sets the rate: its value divided by its price is
        // what one scroll is worth in coins.
        var purse = wares.Find(static ware => ware.Reward.Type == RewardType.Coins);
        foreach (var (_, reward, scrolls) in wares.Where(static ware => ware.Reward.Type == RewardType.Potion))
        {
            // The reward names its potion by number in SubValue. Single throws if the store has no
            // such potion or has it twice.
            var potion = PotionsManager.Config.potionsList.Single(potion => potion._PotionType == (EPotiontype)reward.SubValue);
            int worth = potion._Price * (potion._PurchaseCostType == CostType.Special ? CoinsForGem : 1);
            // The price of one potion, turned from scrolls into coins. Two potions for 40 scrolls
            // cost 20 each, and where 10 scrolls buy 500 coins that makes 1000, which may not
            // exceed the price in the store. The cast to float comes first, so that no division
            // drops its remainder.
            Assert.InRange((float)scrolls! / reward.Value * purse.Reward.Value / purse.Price!.Value, 1, worth);
        }
        var coins = PowerList.All.Single(static power => power.Type == "InstaCoinBonus");
        // The coins after the improvement: an absolute value replaces the old number, any other
        // multiplies it. The test reads this power's Duration as the number of coins it gives.
        double improved =
            coins.ProtoBuff.statValueType == StatValueType.Absolute
                ? coins.ProtoBuff.statValue
                : coins.Duration * coins.ProtoBuff.statValue;
        // What the improvement adds must repay its cost in gems. From 1000 coins to 2000 is a gain
        // of 1000, enough for a cost of 3 gems (900 coins) but not for 4 (1200).
        Assert.InRange(improved - coins.Duration, coins.ProtoBuff.cost * CoinsForGem, double.MaxValue);
    }

    [Fact]
    public void The_build_names_each_configured_prize_product_or_page_that_does_not_exist()
    {
        using var world = new World();
        ShippedConfiguration.Write(ShippedConfiguration.Lines);
        PromoReaders.Finish();
        RewardData Hat(int id, params List<int> others) =>
            new()
            {
                Type = RewardType.Attachment,
                Value = id,
                FallbackIds = others,
            };
        MailAttachment potion = new()
        {
            CostType = "ZP2_Potion",
            Count = 1,
            Param = 77,
        };
        // The defaults here and in Deal name a page and a product that exist, so a case has only
        // the mistake that its arguments bring in.
        PromoPopupConfigData News(int id, string page = "FE_Store") => new() { Body = { ID = id, SceneName = page } };
        DealConfigData Deal(int id, string product = "coins_small", DealProductType type = DealProductType.Product) =>
            new()
            {
                Body =
                {
                    DealId = id,
                    ProductId = product,
                    ProductType = type,
                },
            };
        GiftCode Gift(string code) => new() { Code = code, Gifts = [new() { CostType = "Coin", Count = 1 }] };
        var day = new DateTime(2027, 1, 1);
        // The sound counterpart of the cases below: if the checker complained here, its complaints
        // about them would prove little.
        Assert.Empty(Promises.FindMistakes(Hat(Hats.Crown, Hats.Duck), News(1), News(2), Deal(1), Deal(2)));
        // Each entry has to lead to exactly one finding, and that finding must contain 77. In some
        // the 77 is the wrong value itself; in others, such as the deal that ends a day before it
        // starts, it is the id by which the message names the thing. A new case needs a single
        // mistake and a 77 that the message will quote.
        object[] broken =
        [
            Hat(77),
            Hat(Hats.Crown, 77),
            new ScrollsConfigdata { ScrollItemsList = [new() { ItemType = ScrollItemType.Pet, ItemId = 77 }] },
            new ConfigPostBoxVideo { CostType = "Coin77", Count = 1 },
            new MailMessage { AwardList = [potion] },
            new ProductConfigData { Body = { Contents = [new() { ContentType = RewardType.Pet, ContentValue = 77 }] } },
            News(1, "FE_Store77"),
            Deal(1, "coins77"),
            Deal(1, "77", DealProductType.Character),
            Deal(1, "Frost77", DealProductType.Region),
            Deal(77, "goldchest", DealProductType.Chest),
            new DealData
            {
                DealId = 77,
                ProductId = "coins_small",
                ProductType = DealProductType.Product,
                StartDate = day,
                EndDate = day.AddDays(-1),
            },
            new RegionChallengeDownloadData
            {
                ChallengeGuid = 77,
                ChallengeStartDate = day,
                ChallengeEndDate = day,
            },
            new MailMessage
            {
                MailId = 77,
                StartTime = 1_800_000_000,
                EndTime = 1_700_000_000,
            },
            new ProductConfigData { Body = { IconName = "coins77" } },
            new RegionDisplayConfigData { RegionSelectImage = "frost77.png" },
            new InGameStreakChestConfigData { StreakToChestMap = [new() { ChestID = "chest77" }] },
            new PublisherConfigData { Codes = [new() { Code = "GIFT77" }] },
            new PublisherConfigData { Codes = [Gift("GIFT77"), Gift("gift77")] },
            new RewardData { Type = RewardType.Coins, Value = -77 },
            new ProductConfigData { Body = { Quantities = { [CostType.Coin] = -77 } } },
            new PromoPopupConfigData { Body = { GemReward = -77, SceneName = "FE_Store" } },
            new PotionSetConfigData { _Price = -77 },
            new RegionOfferConfigData { discountPercent = 177 },
            new[] { News(77), News(77) },
            new[] { Deal(77), Deal(77) },
        ];
        // The variable is an object, so the pairs of News and Deal go in as one argument each, and
        // the checker has to look inside the array to find the doubled id.
        foreach (object mistake in broken)
            Assert.Contains("77", Assert.Single(Promises.FindMistakes(mistake)));
        // A price for those who have paid before has the number of the usual one.
        Assert.Empty(
            Promises.FindMistakes(
                Deal(1),
                new DealConfigData
                {
                    MinAppVersion = "2",
                    Body =
                    {
                        DealId = 1,
                        ProductId = "coins_small",
                        ProductType = DealProductType.Product,
                    },
                }
            )
        );
        // Things that a chest holds for players who already have its first one count, too.
        Assert.True(ChestManager.MayHold(RewardType.Attachment, Hats.Ranger) && !ChestManager.MayHold(RewardType.Pet, Pets.Golem));
        // The reverse of the line above: scrolls buy the golem and not the ranger hat, while
        // chests may hold the hat and not the golem. So neither lookup can pass by saying yes to
        // everything.
        Assert.True(ScrollsManager.IsSold(RewardType.Pet, Pets.Golem) && !ScrollsManager.IsSold(RewardType.Attachment, Hats.Ranger));
        // Where only owners of the crown can get hats, nobody can get the straw hat.
        Assert.Contains(Promises.FindUnreachable(Hat(Hats.Crown)), static line => line.Contains(Hats.NameOf(Hats.Straw)));
    }

    [Fact]
    public void Whoever_announces_a_region_challenge_hears_what_keeps_players_from_it()
    {
        // The place below the folder where the challenge's file is expected: its id, its version,
        // and the id again as the file's name. These must agree with the ChallengeGuid and
        // ChallengeVersion of the line.
        string folder = Directory.CreateTempSubdirectory().FullName,
            file = Path.Combine(folder, "GlobalChallenges/77/2/77.json");
        DateTime end = new(2027, 2, 1);
        RegionChallengeDownloadConfigData line = new()
        {
            Body =
            {
                ChallengeGuid = 77,
                ChallengeVersion = 2,
                ChallengeEndDate = end,
            },
        };
        // Nothing has been written yet, so the one message has to name the missing file.
        Assert.Contains(file, Assert.Single(ServerConfiguration.FindUnseen([line], folder)));

        // Filled from a shipped challenge by way of its dictionary, so that everything but the
        // fields set below comes from a sound one. The world is needed only for this copy and
        // closes before the checks.
        RegionChallengeData challenge = new();
        using (new World())
        {
            ShippedConfiguration.Configure(ShippedConfiguration.Pack());
            challenge.FromDict(RegionChallengeCalendar.At(end)!.ToDict());
        }
        (challenge.ID, challenge.Version, challenge.StartDate, challenge.EndDate) = (77, 2, end.AddDays(-7), end);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, Json.Write(challenge.ToDict()));
        // Id, version and end now agree with the line, so nothing is left to report.
        Assert.Empty(ServerConfiguration.FindUnseen([line], folder));

        (challenge.Version, challenge.EndDate) = (1, end.AddDays(1));
        // A pet that does not exist joins the wrong version and an end that is a day late. All
        // three must be told at once, so the search may not stop at the first.
        challenge.TierRewards[0].Rewards[0] = new() { Type = RewardType.Pet, Value = 88 };
        File.WriteAllText(file, Json.Write(challenge.ToDict()));
        var told = ServerConfiguration.FindUnseen([line], folder).ToList();
        Assert.Equal((3, true), (told.Count, told.Exists(static mistake => mistake.Contains("Pet 88"))));

        // A region that no game has, a comma too many, and a date in words.
        string text = Json.Write(challenge.ToDict());
        // The three mistakes are still in the text, yet an unknown region must be the only
        // message. Replace changes nothing if it finds nothing, so the pattern has to match the
        // output of Json.Write to the letter, here without a blank after the colon.
        File.WriteAllText(file, text.Replace($"\"CR\":{challenge.Region}", "\"CR\":7"));
        Assert.EndsWith("no region 7", Assert.Single(ServerConfiguration.FindUnseen([line], folder)));
        // The added line break moves the surplus comma to the second line, which the message has
        // to name.
        File.WriteAllText(file, text.Replace("\"ED\":", "\n\"ED\":,"));
        Assert.EndsWith("line 2", Assert.Single(ServerConfiguration.FindUnseen([line], folder)));
        // Here the seconds give way to a quoted date, and a message has to name the field that
        // cannot be read.
        File.WriteAllText(file, text.Replace($"\"ED\":{Epoch.ClockSeconds(challenge.EndDate)}", "\"ED\":\"2027-02-02\""));
        Assert.Contains(ServerConfiguration.FindUnseen([line], folder), static mistake => mistake.Contains("\"ED\""));
        Directory.Delete(folder, true);
    }

    [Fact]
    public void A_publisher_hears_that_his_deal_or_sign_in_calendar_is_over()
    {
        // The number of days is also the id, so "deal -1" below is the one that ended yesterday,
        // and Deal(1) beside it still runs.
        DealConfigData Deal(int days, bool isEnabled = true) =>
            new()
            {
                Body =
                {
                    DealId = days,
                    EndDate = DateTime.Now.AddDays(days),
                    IsEnabled = isEnabled,
                    DealCostType = CostType.Coin,
                },
            };
        Assert.Contains("deal -1", Assert.Single(ServerConfiguration.FindUnseen([Deal(1), Deal(-1)], "")));
        // This deal ends only tomorrow but is switched off, and the message has to give that as
        // the reason.
        Assert.Contains("IsEnabled", Assert.Single(ServerConfiguration.FindUnseen([Deal(1, isEnabled: false)], "")));
        PublisherConfigData Until(DateTime end) => new() { Calendar = { EndTime = (long)Epoch.Seconds(end) } };
        Assert.Empty(ServerConfiguration.FindUnseen([Until(DateTime.Now.AddDays(1))], ""));
        Assert.Contains("sign-in", Assert.Single(ServerConfiguration.FindUnseen([Until(DateTime.Now.AddDays(-1))], "")));
        // A time in milliseconds where seconds are expected, and so a thousand times too large.
        PublisherConfigData inMilliseconds = new() { Mails = [new() { MailId = -5, StartTime = 1_796_083_200_000 }] };
        Assert.Contains("letter -5", Assert.Single(ServerConfiguration.FindUnseen([inMilliseconds], "")));
        // Only the code with Chinese characters is reported; the plain one beside it passes.
        PublisherConfigData inChinese = new() { Codes = [new() { Code = "新年77" }, new() { Code = "GIFT77" }] };
        Assert.Contains("新年77", Assert.Single(ServerConfiguration.FindUnseen([inChinese], "")));
        Assert.Empty(ServerConfiguration.FindOldNews("1;Other;{}", "7;PROMO2;{}"));
        // Numbers in the second text must be higher than the highest in the first. After 9,
        // message 7 is reported and 10 is not; after 8 and 9, a message that is still 8 is told to
        // go above 9.
        Assert.Contains("message 7:", Assert.Single(ServerConfiguration.FindOldNews("9;PROMO2;{}", "7;PROMO2;{}\n10;PROMO2;{}")));
        Assert.Contains("above 9", Assert.Single(ServerConfiguration.FindOldNews("8;PROMO2;{}\n9;PROMO2;{}", "8;PROMO2;{}")));
    }

    /// <summary>Saves keep the old price: a publisher who changes it on his server has to be told.</summary>
    [Fact]
    public void The_server_tool_names_products_whose_new_price_only_new_players_would_see()
    {
        string text;
        using (new World())
            text = ShippedConfiguration.Text;
        const string name = "coins_small";
        string[] lines = text.Split('\n');
        // The index is -1 if no line has both words, and the next line would then throw.
        int at = Array.FindIndex(lines, static line => line.Contains("ProductData") && line.Contains(name));
        // Only the price changes, from 5 to 4. If the shipped price is no longer 5, Replace does
        // nothing and the last assertion fails, so the two have to be changed together.
        lines[at] = lines[at].Replace("\"P\":\"5\"", "\"P\":\"4\"");
        Assert.Empty(ServerConfiguration.FindKeptProducts(text, text));
        Assert.Contains(name, Assert.Single(ServerConfiguration.FindKeptProducts(text, string.Join('\n', lines))));
    }

    [Fact]
    public void The_server_tool_names_what_players_would_lose_and_gifts_that_would_not_reach_them()
    {
        string text;
        using (new World())
            text = ShippedConfiguration.Text;
        string hat = text.Split('\n').First(static line => line.Contains(";AttachmentData;"));
        // The old text goes first and the new one second. A hat that disappears is reported; with
        // the texts exchanged the same hat is merely added, and that takes nothing from anyone.
        Assert.Contains("hat ", Assert.Single(ServerConfiguration.FindTaken(text, text.Replace(hat, ""))));
        Assert.Empty(ServerConfiguration.FindTaken(text.Replace(hat, ""), text));

        // Makes the text of a single letter. With 0 coins the letter has no gift at all, which is
        // not the same as a gift of 0.
        string Offer(int coins, int letter = -7) =>
            new PublisherConfigData
            {
                Mails = [new() { MailId = letter, AwardList = coins == 0 ? [] : [new() { CostType = "Coin", Count = coins }] }],
            }.Serialize();
        // The letter keeps its id while its gift grows from 5 coins to 6: whoever has already had
        // letter -7 would not get the new gift. The next two cases are allowed, since the first
        // adds a gift to a letter that had none and the second uses a new id.
        Assert.Contains("letter -7", Assert.Single(ServerConfiguration.FindTaken(Offer(5), Offer(6))));
        Assert.Empty(ServerConfiguration.FindTaken(Offer(0), Offer(6)));
        Assert.Empty(ServerConfiguration.FindTaken(Offer(5), Offer(6, letter: -8)));
    }
}
