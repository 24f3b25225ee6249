/*
 * Tests the code that faces the publisher: shell messages, mails and goods from servers, time
 * texts, limited packs and records of earlier editions. Shell messages enter through
 * HalvekSDKController.Receive as a name and a text, and leave as Told events or as changed state.
 * Each test gets a World with its own temporary data folder and a calendar that returns _now, so a
 * test moves the date by setting that field.
 */
namespace Zephyrine.Tests;

/// <summary>What the publisher's own tools ask of the game.</summary>
public sealed class PublisherToolTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    readonly World _world;
    /// <summary>
    /// Two days before the end of March, so that the pack test steps over the end of a month.
    /// </summary>
    DateTime _now = new(2026, 3, 30, 10, 0, 0, DateTimeKind.Utc);

    public PublisherToolTests()
    {
        _world = new() { DataFolder = _folder };
        // The lambda reads the field at each call, so a later change of _now takes effect at once.
        _world.Clock.Calendar = () => _now;
    }

    public void Dispose()
    {
        // The world keeps its data in the folder, so it is closed before the folder is deleted.
        _world.Dispose();
        Directory.Delete(_folder, true);
    }

    /// <summary>
    /// An empty last argument means that no event may be raised, as for a click on an advert or a
    /// count that is not a number. Texts are trimmed at the ends only, so " a b " becomes "a b".
    /// Compound texts are cut at "|", "#" or "@$@"; the bag name before "@$@" arrives in lower case
    /// and as the second fact. One message can raise two events, as the failed share does, and
    /// "report_aq" is led to an event of its own.
    /// </summary>
    [Theory]
    [InlineData("OnUserLoginSuccess", "77", "OnUserLoginSuccessEvent [\"77\"]")]
    [InlineData("UserLogOut", "", "OnUserLogoutEvent []")]
    [InlineData("OnRedeemSuccess", " a b ", "RedeemSuccessEvent [\"a b\"]")]
    [InlineData("OnShareFaile", "QQ", "ShareFaileEvent [\"QQ\"] ShareFaileHandleEvent [\"QQ\"]")]
    [InlineData("OnVideoResult", "rewardVideoAd|SaveMe", "WindMillVideoAdSuccessEvent [\"\"]")]
    [InlineData("OnVideoResult", "failed", "WindMillVideoAdFailEvent [\"\",-2]")]
    [InlineData("OnVideoResult", "rewardVideoAdDidClick|SaveMe", "")]
    [InlineData("lsSDKWillReadyAd", "1#x", "lsSDKWillReadyAdEvent [true,\"x\"]")]
    [InlineData("onBBSNoticeCount", "many", "")]
    [InlineData("GetShiMingMessageCallBack", "2|17", "ShiMingStateEvent [true]")]
    [InlineData("CloseRealNameVerification", "0", "")]
    [InlineData("OnShowActivityViewSucess", "TENCENT_awards_bag@$@x", "ShowActivityViewEventSuccess [\"x\",\"tencent_awards_bag\"]")]
    [InlineData("OnShowActivityViewFaile", "report_aq@$@x", "QuestionResultEvent [\"error\"]")]
    [InlineData("reportuserGameDataSuccessLuck", "x", "reportuserGameDataSuccessEvent [\"yyb_lucky_draw_awards\"]")]
    public void Messages_of_the_publishers_shell_become_events(string message, string text, string events)
    {
        List<string> told = [];
        // Writing the facts as JSON keeps an empty text visible and tells the text "77" from a
        // number.
        HalvekSDKController.Told += (name, facts) => told.Add($"{name} {Json.Write(facts.ToList<object?>())}");
        HalvekSDKController.Receive(message, text);
        Assert.Equal(events, string.Join(" ", told));
    }

    /// <summary>
    /// The part before "#" decides in both rows: no time left in the first, the name of the play
    /// time limit in the second.
    /// </summary>
    [Theory]
    [InlineData("OfficialGetRemianTimeCallBack", "0#1")]
    [InlineData("GetShiMingTypeCallBack", nameof(ShiMingListenerType.POLICY_MINORS_PLAYTIMELIMIT) + "#rest")]
    public void A_message_of_the_publishers_shell_can_end_the_play_time_of_a_minor(string message, string text)
    {
        // Checked beforehand, so that the True below can only come from the message.
        Assert.False(RealNameVerificationManager.Instance.IsTimeUp);
        HalvekSDKController.Receive(message, text);
        Assert.True(RealNameVerificationManager.Instance.IsTimeUp);
    }

    /// <summary>Servers write goods and numbers in any of these ways.</summary>
    [Theory]
    [InlineData("\"Pet\"", RewardType.Pet)]
    [InlineData("\"pets\"", RewardType.Pet)]
    [InlineData("\"11\"", RewardType.Pet)]
    [InlineData("11", RewardType.Pet)]
    [InlineData("0", RewardType.Coins)]
    [InlineData("\"Diamonds\"", RewardType.Gems)]
    public void Servers_may_name_goods_by_text_or_number(string kind, RewardType type)
    {
        MailMessage mail = new();
        mail.FromDict(
            (Dict)
                Json.Read(
                    $$"""{"mailId":1,"mailType":7,"ctime":4.0E9,"endTime":"5000000000","award":[{"type":{{kind}},"awardNum":2,"numbers":1003}]}"""
                )!
        );
        Assert.Equal((type, MailMessage.MailType.User), (mail.Rewards.Single().Type, mail.Sender));
        // Both times are beyond the int limit of 2,147,483,647 and must be held as long. One
        // arrives with an exponent, the other as quoted text.
        Assert.Equal((4_000_000_000, 5_000_000_000), (mail.CTime, mail.EndTime));
        // The same kinds take a second way here: the prize holds its cost type until Goods.Read
        // resolves it, with count and weight given as quoted numbers.
        ConfigPostBoxVideo prize = new();
        prize.FromDict((Dict)Json.Read($$"""{"costType":{{kind}},"count":"2","param":1003,"weight":"2.5"}""")!);
        Assert.Equal((type, 2.5f), (Goods.Read(prize.CostType, prize.Count, prize.Param)!.Type, prize.Weight));
    }

    [Fact]
    public void Goods_from_a_server_may_be_a_find_of_category_zero_but_not_zero_coins()
    {
        // A null result would turn into the default pair, whose type has the number 0, and fail
        // the comparison instead of throwing.
        Assert.Equal(
            (RewardType.ArtifactUnique, 0),
            Goods.Read("ZP2_ArtifactUnique", 0, 0) is { } find ? (find.Type, find.Value) : default
        );
        Assert.Null(Goods.Read("Coin", 0, 0));
    }

    [Fact]
    public void Time_tools_of_the_publisher_write_times_in_the_given_forms()
    {
        const long second = TimeSpan.TicksPerSecond;
        // The stamp is made from local time and the texts are local again, so the expected values
        // hold in any time zone.
        string june = Timetools.GetTimeStamp(new(2024, 6, 2, 3, 4, 5, DateTimeKind.Local));
        // 3661 seconds are 1 hour, 1 minute and 1 second. With labels, 61 seconds lose the empty
        // hours and are not padded. 90061 seconds are 25 hours, 1 minute and 1 second, or 1 day
        // and 1 hour. The first two calls take ticks, the two day forms take seconds. Equal start
        // and end leave no time and give an empty text.
        Assert.Equal(
            ["01:01:01", "1m1s", "25h01m01s", "01d01h", "2024年6月2日", "6.2  3:4:5", "2024.06.02  03:04:05", "20240602", ""],
            [
                Timetools.convertTime(0, 3661 * second),
                Timetools.convertTime(61 * second, "h", "m", "s"),
                Timetools.convertTimeToDay(90061, "h", "m", "s"),
                Timetools.convertTimeToDayStr(90061, "d", "h"),
                Timetools.ConvertTimeToYearMouthDay(june),
                Timetools.ConvertTimeToMouthDayHourMinSecondsDot(june),
                Timetools.ConvertTimeToYearMouthDayHMSDot(june),
                $"{Timetools.GetDayByTime(Timetools.GetNoralTime(june))}",
                Timetools.convertTime(5, 5),
            ]
        );
    }

    [Fact]
    public void Encoded_texts_and_full_width_letters_can_be_turned_back()
    {
        const string text = "a b~岩";
        Assert.Equal(text, NVXUtilities.decode(NVXUtilities.encode(text)));
        // Wide forms lie 0xFEE0 above their ASCII letters, up to "~" as the last one. The space
        // has its own wide character, and 岩 has no other form and stays.
        Assert.Equal("ａ　ｂ～岩", NVXUtilities.ToSBC(text));
        Assert.Equal(text, NVXUtilities.ToDBC(NVXUtilities.ToSBC(text)));
    }

    /// <summary>
    /// 38 is reached by its exact name or its number. Wrong case, a number without a member and
    /// empty text give the fallback passed in, 16.
    /// </summary>
    [Theory]
    [InlineData("VideoAd", 38)]
    [InlineData("38", 38)]
    [InlineData("videoAd", 16)]
    [InlineData("999", 16)]
    [InlineData("", 16)]
    public void The_publishers_switches_are_found_by_exact_name_or_number(string value, int member) =>
        Assert.Equal(member, (int)NVXUtilities.stringToEnum(value, SwitchStateContralData.SwitchState.RedeemCode));

    /// <summary>A pack that says "two days" stays two days, also over the end of a month.</summary>
    [Fact]
    public void Limited_packs_are_sold_as_long_as_they_say()
    {
        ZPKeldaStoreManager.Instance.Payment = new SandboxPayment();
        FeatureManager.SetFeatureEnabledState("ZPIapStore", true);
        // Each pass looks one day ahead and steps back, so the loop itself moves from 30 March to
        // 2 April a day at a time.
        for (int day = 0; day < 4; day++, _now = _now.AddDays(1))
        {
            // Time left shrinks as the clock moves, so the fixed moment of the end is kept for
            // comparison.
            var ends = LimitActivityData.GetActiveGifts().ToDictionary(g => g.Item.ProductId, g => Time.LocalNow + g.Left);
            _now = _now.AddDays(1);
            foreach (var (item, left) in LimitActivityData.GetActiveGifts())
                if (ends.Remove(item.ProductId, out var end))
                    Assert.Equal(end, Time.LocalNow + left);
            // Remove took out the packs still on sale a day later; those left over have vanished
            // and must have reached their end.
            Assert.All(ends.Values, end => Assert.True(end <= Time.LocalNow));
            _now = _now.AddDays(-1);
        }
    }

    /// <summary>The next pack begins where the last one left, and what is sold out makes room.</summary>
    [Fact]
    public void A_limited_activity_sells_its_packs_one_after_the_other()
    {
        long now = ServerTimeManager.CurrentTimeStamp;
        LimitGiftData Gift(string id, int index, long ended = 0, int stock = 1) =>
            new()
            {
                ProductID = id,
                Index = index,
                LimitTime = 100,
                EndTime = ended,
                OverplusNum = stock,
            };
        LimitActivity activity = new()
        {
            StartTime = now - 500,
            EndTime = now + 500,
            GiftDatas = [Gift("c", 3), Gift("a", 1, ended: now - 40), Gift("b", 2, stock: 0), Gift("d", 4)],
        };
        // Packs go by Index, not by their place in the list. "a" ended 40 seconds ago and "b" is
        // sold out, so "c" and "d" have used 40 of their 100 seconds and have 60 left.
        Assert.Equal([("c", 60.0), ("d", 60.0)], activity.GetActiveGifts().Select(g => (g.Product, g.Left.TotalSeconds)));
        activity.updateGiftDataNum("c", 0);
        activity.updateGiftDataNum("d", 0);
        // With "c" and "d" sold out as well, nothing remains to sell, and the first three by Index
        // are shown.
        Assert.Equal(["a", "b", "c"], activity.updateActiveGifts().Select(g => g.ProductID));
    }

    /// <summary>What is written for the earlier edition is what it brings back.</summary>
    [Fact]
    public void Records_written_for_the_earlier_edition_can_be_read_back()
    {
        _world.Settings.Set("OldRecordKey", "12345678abcdefgh");
        var records = ZP1_RecordManager.Instance;
        records.Player.bestScore = 900;
        records.UpdateAchievementRecord("glitch", 60);
        Assert.True(OldEdition.SaveOldRecords());
        // Field names must not be readable in the file, and Single proves that exactly one was
        // written.
        Assert.DoesNotContain("bestScore", File.ReadAllText(Directory.GetFiles(_folder, "OldRecords*").Single()));
        // Zeroed in memory, so the values checked below can only come from the file.
        records.Player.bestScore = 0;
        records.UpdateAchievementRecord("glitch", 0);
        OldEdition.ProcessOldVersionDataMiration();
        Assert.Equal((900, 60), (records.Player.bestScore, records.GetProgressForAchievement("glitch")));
    }

    /// <summary>Records from before the marks had a meaning.</summary>
    [Fact]
    public void Flags_of_older_classic_records_get_their_usual_values()
    {
        // Thirty-six flags, each zero. Reading them fills in the price of 2500 without changing
        // their number.
        cPlayerRecord old = new();
        old.FromDict((Dict)Json.Read($$"""{"flags":[{{string.Join(',', new int[36])}}]}""")!);
        Assert.Equal((2500, 36), (old.flags[(int)RecordFlagType.kRecordFlagFullScreenAdDisableCost], old.flags.Count));
        // The manager uses its own record here, not the one read above, and names the same price.
        Assert.Equal(2500, ZP1_RecordManager.Instance.PriceOf(StoreItemType.kStoreItemDisableAds));
    }
}
