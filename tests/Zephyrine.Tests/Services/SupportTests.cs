/*
 * Plays the support server with a folder: the setting `SupportURL` points to it, and a file named
 * after a question holds the answer. A test usually enters an open request in
 * `Reimbursements.Requests`, writes an answer with `Serve`, lets `Check` carry it through, and
 * then compares the player, the request and the dialog shown. Journal text and reported events are
 * gathered in `_told`, which shows both what happened and that secrets were not written down. The
 * constructor sets up the world, the interface and the configuration, and `Dispose` removes them
 * with the folder.
 */
namespace Zephyrine.Tests;

/// <summary>Customer support, played by a folder.</summary>
public sealed class SupportTests : IDisposable
{
    /// <summary>
    /// Has the form of the numbers the game makes for its requests, 16 hexadecimal digits in
    /// capitals.
    /// </summary>
    const string Id = "0123456789ABCDEF";

    /// <summary>
    /// xUnit makes a new object of this class for each test case, so each gets an empty folder of
    /// its own.
    /// </summary>
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    readonly World _game;
    readonly List<string> _told = [];

    public SupportTests()
    {
        // The player's data lies in a folder beside the answers of support, so neither can be
        // mistaken for the other.
        _game = new() { DataFolder = Path.Combine(_folder, "player") };
        _game.Settings.Set("SupportURL", _folder + "/support");
        _game.Settings.Set("SupportKey", "secret-key");
        _game.Journal.Written += (_, text) => _told.Add(text);
        // A report with a status is kept as, for example, "GetReimbursement Applied", and one
        // without as its bare name.
        Reports.Current.Event += (name, facts) => _told.Add(facts.TryGetValue("Status", out object? status) ? $"{name} {status}" : name);
        // `Shown` looks for this manager and relies on it being there.
        SceneObject.Create("interface").Add<ZPUIManager>();
        Configure(3);
    }

    public void Dispose()
    {
        // The world goes first, because its data folder lies inside the one that is deleted next.
        _game.Dispose();
        Directory.Delete(_folder, true);
    }

    /// <summary>
    /// Goes through the same reader as a real configuration. The codes are stored under their
    /// encoded form, so a typed code has to be encoded before it can be found. Calling this again
    /// replaces the limit set by the constructor.
    /// </summary>
    static void Configure(int most) =>
        Assert.True(
            new PromoFile().ProcessPromo(
                "42;ZPSupport;"
                    + Json.Write(
                        new SupportConfigData
                        {
                            MaxReimbursements = most,
                            IsSupportEnabled = true,
                            CurrentSupportCodes = new()
                            {
                                [ZPSupportManager.GetEncodedValue("Give")] = ZPSupportCodeType.RequestReimbursements,
                                [ZPSupportManager.GetEncodedValue("Id")] = ZPSupportCodeType.SupportID,
                            },
                        }.ToDict()
                    )
            )
        );

    /// <summary>
    /// A later answer to the same question overwrites the earlier one. Where no file was written,
    /// the question fails as if the server could not be reached.
    /// </summary>
    void Serve(string question, string answer) =>
        File.WriteAllText(Path.Combine(Directory.CreateDirectory(_folder + "/support").FullName, question), answer);

    /// <summary>
    /// Read anew at each use, since logging in or joining saves may change whose data is active.
    /// </summary>
    static PlayerStats Player => GameProfile.GetActiveUserData();
    /// <summary>
    /// Null if no dialog is open, or if the open one has no title.
    /// </summary>
    static string? Shown => World.Current.Find<ZPUIManager>()!.ActiveDialog?.Object.Find("Title")?.Get<Label>()?.Text;

    /// <summary>
    /// Asks twice in a row on purpose, as a second question before the first is answered must not
    /// pay twice. An answer takes several ticks and involves the save, so each of the 20 rounds
    /// lets the keeper finish before the world moves on.
    /// </summary>
    void Check()
    {
        Reimbursements.CheckForReimbursements();
        Reimbursements.CheckForReimbursements();
        for (int i = 0; i < 20; i++)
        {
            GameProfile.SharedInstance.Keeper!.Finish();
            _game.Tick();
        }
    }

    /// <summary>
    /// A code must match exactly: small letters or a blank at the end make it unknown. With a limit
    /// of 3, two requests leave room for another and three do not. A limit of 0 refuses the first
    /// one, and with -1 even nine are no obstacle.
    /// </summary>
    [Theory]
    [InlineData("Id", 3, 0, true, null)]
    [InlineData("give", 3, 0, false, null)]
    [InlineData("Give ", 3, 0, false, null)]
    [InlineData("", 3, 0, false, null)]
    [InlineData("Give", 3, 2, true, "要求报销")]
    [InlineData("Give", 3, 3, true, "温馨提示")]
    [InlineData("Give", 0, 0, true, "温馨提示")]
    [InlineData("Give", -1, 9, true, "要求报销")]
    public void Each_support_code_runs_its_command(string code, int most, int requests, bool isKnown, string? dialog)
    {
        Configure(most);
        for (int i = 0; i < requests; i++)
            Reimbursements.Requests[i.ToString()] = new();
        Assert.Equal(isKnown, ZPSupportManager.ProcessSupportCode(code));
        _game.Tick();
        Assert.Equal(dialog, Shown);
        // The code itself must not reach the journal or the reports. The empty code is left out,
        // because every text contains an empty one.
        Assert.DoesNotContain(_told, text => code.Length > 0 && text.Contains(code));
    }

    /// <summary>Neither a second look, nor a new start, nor an older copy of the save gives anything twice.</summary>
    [Fact]
    public void A_refund_from_support_is_paid_once()
    {
        // The catalogue holds an artifact that multiplies coins, yet the sum expected below is the
        // plain 500 + 7000: refunds are paid as written.
        ArtifactStore.Artifacts.Add(
            new()
            {
                id = 7,
                statType = StatType.CoinMultiplier,
                statValueType = StatValueType.Absolute,
                statValue = 2,
            }
        );
        // The two requests lie on either side of the age at which one is given up: after 29 days
        // it is still open, after 31 days it is dropped from the list.
        Reimbursements.Requests[Id] = new() { RequestTime = Time.LocalNow.AddDays(-29) };
        Reimbursements.Requests["old"] = new() { RequestTime = Time.LocalNow.AddDays(-31) };
        // A true copy, made through JSON text before anything is paid. In it the request is still
        // open, which makes it the hardest save to join later.
        GameProfileData older = new();
        older.FromDict((Dict)Json.Read(Json.Write(GameProfile.SharedInstance.ProfileData.ToDict()))!);
        // An empty answer means that support has not decided yet, so the request stays open.
        Serve("get_reimbursements", "[]");
        Check();
        Assert.False(Reimbursements.Requests[Id].Awarded);

        // The good rows are mixed with an unknown kind, a missing amount, an amount in words and a
        // bare 8. These are passed over one by one without spoiling the rest, which is why the
        // gems stay at 0. The row numbered "other" is paid too.
        Serve(
            "get_reimbursements",
            $$"""[["{{Id}}","coins~~",500],["{{Id}}","missionKeys",2],["{{Id}}","tokens~~12",3],["{{Id}}","perks~~1",2],["{{Id}}","product.adremoval",1],["{{Id}}","{{StorePurchases.CoinDoublerProduct}}",1],["{{Id}}","nothing",1],["other","coins",7000],["{{Id}}","gems"],["{{Id}}","gems","many"],8]"""
        );
        Serve("ack_reimbursement", "");
        Check();
        Check();
        Assert.Equal(
            (7500, 0, 2, 3, 2),
            (
                Player.CoinCount,
                Player.SpecialCurrencyCount,
                Player.MissionKeyCount,
                Player.CharacterTokens[12],
                Player.potionsAvailable.Find(p => p.ptype == EPotiontype.Mirage)!.PotionCount
            )
        );
        Assert.Equal((true, 2), (Player.IsAdRemovalPurchased(), GameProfile.GetCoinMultiplierBoost()));
        Assert.Equal([Id], Reimbursements.Requests.Keys);
        // One payment and one acknowledgement, in this order, although support was asked again
        // after both.
        Assert.Equal(
            ["GetReimbursement Applied", "AckReimbursement"],
            _told.Where(text => text.StartsWith("GetReimbursement ") || text == "AckReimbursement")
        );
        Assert.Equal("Support Request", Shown);

        GameProfile.SharedInstance.LogIn(GameProfile.SharedInstance.Account);
        // The older copy is joined to the paid save and support still gives the same answer, but
        // the coins must stay at 7500.
        GameProfile.SharedInstance.JoinWithCloud(older);
        Check();
        Assert.Equal(7500, Player.CoinCount);
        Assert.DoesNotContain(_told, text => text.Contains("secret-key"));
    }

    /// <summary>
    /// Small letters in the number, or another number, do not keep coins from being paid and the
    /// request from closing. An unknown kind, or goods with the id 500 that the game does not know,
    /// give nothing, and the request must stay open.
    /// </summary>
    [Theory]
    [InlineData("0123456789abcdef", "coins", 500)]
    [InlineData("another", "coins", 500)]
    [InlineData(Id, "coin", 0)]
    [InlineData(Id, "characters", 0)]
    [InlineData(Id, "pets", 0)]
    [InlineData(Id, "attachments", 0)]
    [InlineData(Id, "regions", 0)]
    [InlineData(Id, "collectables", 0)]
    [InlineData(Id, "objectives", 0)]
    public void Only_a_valid_answer_closes_a_request_to_support(string number, string kind, int coins)
    {
        Reimbursements.Requests[Id] = new() { RequestTime = Time.LocalNow };
        Serve("get_reimbursements", $"[[\"{number}\",\"{kind}\",500]]");
        Check();
        Assert.Equal((coins, coins > 0), (Player.CoinCount, Reimbursements.Requests[Id].Awarded));
        Assert.Equal(coins > 0 ? "Support Request" : null, Shown);
    }

    /// <summary>The save that got the gift might be given up, and support would never hear of it.</summary>
    [Fact]
    public void A_refund_from_support_waits_until_the_player_has_chosen_between_two_saves()
    {
        Reimbursements.Requests[Id] = new() { RequestTime = Time.LocalNow };
        Serve("get_reimbursements", $"""[["{Id}","coins",500]]""");
        // Saving is switched off while the player has two saves to choose from. The answer is
        // there all the time, and is used only once saving is on again.
        GameProfile.SharedInstance.SaveEnabled = false;
        Check();
        Assert.Equal((0, false), (Player.CoinCount, Reimbursements.Requests[Id].Awarded));
        GameProfile.SharedInstance.SaveEnabled = true;
        Check();
        Assert.Equal(500, Player.CoinCount);
    }

    /// <summary>Otherwise a goal that came in the middle of the run would stand at nothing after it.</summary>
    [Fact]
    public void A_refund_from_support_waits_for_the_end_of_a_run()
    {
        // Support completes the first goal, which makes room for the goal of distance. Taken
        // during the run, that goal would begin at the wrong value, so the refund has to wait for
        // the end.
        Serve("get_reimbursements", $"""[["{Id}","objectives",0]]""");
        using RunKit kit = new();
        // The kit brings its own world with its own settings, so the address must be entered there
        // again.
        kit.World.Settings.Set("SupportURL", _folder + "/support");
        SetGoals(
            ObjectiveTimeType.LifeTime,
            100_000,
            ObjectiveType.Score,
            ObjectiveType.Stumbles,
            ObjectiveType.Runs,
            ObjectiveType.Distance
        );
        // 4000 is on record before the run. The goal counts over a lifetime, so it must start from
        // there.
        Player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalDistance, 4000);
        ObjectivesManager.FillActiveObjectives(Player);
        Reimbursements.Requests[Id] = new() { RequestTime = Time.LocalNow };
        kit.Start();
        Reimbursements.CheckForReimbursements();
        kit.Tick(5);
        kit.Game.QuitGame(inSave: true);
        kit.Tick(5);
        // The player gets the goods at once, and may begin the next run before any server could answer.
        Reimbursements.CheckForReimbursements();
        Assert.Equal([0], Player.objectivesEarned);
        // The upper bound leaves room for the short distance covered in the few ticks of the run.
        Assert.InRange(Player.objectivesActive.Find(static goal => goal.ObjType == ObjectiveType.Distance)!.EarnedStatValue, 4000, 4100);
    }

    /// <summary>Support takes back what it gave by mistake, and the player may have used it by then.</summary>
    [Fact]
    public void Support_cannot_take_back_more_potions_or_scrolls_than_there_are()
    {
        Reimbursements.Requests[Id] = new() { RequestTime = Time.LocalNow };
        // Potions: 2, then 9 taken, ends at 0. Scrolls: 3, then 50 taken, stays at 3, so there a
        // withdrawal that is too large is not carried out at all.
        Serve("get_reimbursements", $"""[["{Id}","perks~~1",2],["{Id}","perks~~1",-9],["{Id}","scrolls",3],["{Id}","scrolls",-50]]""");
        Check();
        Assert.Equal((0, 3), (Assert.Single(Player.potionsAvailable).PotionCount, Player.ScrollCount));
    }

    [Theory]
    [InlineData("coins")]
    [InlineData("gems")]
    [InlineData("totems")]
    [InlineData("tokens~~12")]
    [InlineData("missionKeys")]
    public void Support_cannot_take_back_more_money_or_tokens_than_there_are(string kind)
    {
        Reimbursements.Requests[Id] = new() { RequestTime = Time.LocalNow };
        // 5 - 2 = 3, then 9 more are taken and the balance stops at 0, then 4 are added. The
        // amounts 5.0 and "4" also show that a fraction sign or quotation marks do not spoil a
        // number.
        Serve("get_reimbursements", $"""[["{Id}","{kind}",5.0],["{Id}","{kind}",-2],["{Id}","{kind}",-9],["{Id}","{kind}","4"]]""");
        Check();
        // The sum over all kinds serves each case alike, and would also reveal goods that went to
        // the wrong purse.
        Assert.Equal(
            4,
            Player.CoinCount
                + Player.SpecialCurrencyCount
                + Player.TotalTotemsCollectedForCharReward
                + Player.CharacterTokens.GetValueOrDefault(12)
                + Player.MissionKeyCount
        );
    }

    /// <summary>
    /// The place in the list becomes both the id and the difficulty, so the order of the arguments
    /// decides which goals come first and which one follows.
    /// </summary>
    static void SetGoals(ObjectiveTimeType time, int value, params ObjectiveType[] kinds)
    {
        foreach (var (id, kind) in kinds.Index())
            ObjectivesManager.Objectives.Add(
                new()
                {
                    ID = id,
                    Difficulty = id,
                    ObjType = kind,
                    TimeType = time,
                    StatValue = value,
                }
            );
    }

    [Fact]
    public void An_objective_that_follows_one_completed_by_support_counts_at_once()
    {
        SetGoals(ObjectiveTimeType.OverTime, 5, ObjectiveType.Jumps, ObjectiveType.Ducks, ObjectiveType.Score, ObjectiveType.NumHats);
        ObjectivesManager.FillActiveObjectives(Player);
        // The running goals are filled before the refund, so they have to be brought up to date
        // when support replaces one of them.
        GoalManager.FillCurrentGoals(Player);
        Reimbursements.Requests[Id] = new() { RequestTime = Time.LocalNow };
        Serve("get_reimbursements", $"""[["{Id}","objectives",0]]""");
        Check();
        GoalManager.UpdateStatValueByType(ObjectiveType.NumHats);
        // The goal for hats has taken the first place, where the completed one stood, and has
        // already counted 1.
        Assert.Equal([1, 0, 0], Player.objectivesActive.Select(static goal => goal.EarnedStatValue));
    }

    /// <summary>
    /// The category consists of this one find, so a single row from support completes it. The hat
    /// must be known to the manager before it can be given.
    /// </summary>
    [Fact]
    public void A_find_from_support_that_completes_its_category_brings_the_hat()
    {
        CollectablesManager.Collectables.Add(new() { Id = 1, CategoryId = 5 });
        CollectablesManager.Categories.Add(
            new()
            {
                Id = 5,
                AttachmentId = 8,
                CollectableIdList = [1],
            }
        );
        AttachmentManager.SharedInstance.Put(new() { BundleInfo = { AttachmentId = 8 } });
        Reimbursements.Requests[Id] = new() { RequestTime = Time.LocalNow };
        Serve("get_reimbursements", $"""[["{Id}","collectables",1]]""");
        Check();
        Assert.True(Player.IsAttachmentAvailable(8));
    }

    /// <summary>Only runs pay for a new rank.</summary>
    [Fact]
    public void A_rank_raised_by_support_announces_no_reward()
    {
        for (int id = 0; id < 6; id++)
            ObjectivesManager.Objectives.Add(new() { ID = id, Difficulty = id });
        Reimbursements.Requests[Id] = new() { RequestTime = Time.LocalNow };
        // Two goals completed by support are expected to make rank 2.
        Serve("get_reimbursements", $"""[["{Id}","objectives",0],["{Id}","objectives",1]]""");
        Check();
        // The notice of the refund itself is closed first, so that anything shown after the return
        // to the title could only be a reward for the rank.
        World.Current.Find<ZPUIManager>()!.HideAllDialog();
        Homecoming.ToTitle();
        _game.Tick();
        Assert.Equal((2, 0, null), (Player.GetCurrentRank(), Player.CoinCount, Shown));
    }

    /// <summary>Tables of support have no amount in such a line.</summary>
    [Theory]
    [InlineData("0")]
    [InlineData("null")]
    public void A_request_refused_by_support_announces_no_reward(string amount)
    {
        Reimbursements.Requests[Id] = new() { RequestTime = Time.LocalNow };
        Serve("get_reimbursements", $"""[["{Id}","reject",{amount}]]""");
        Check();
        // The refusal is still reported, which proves that the row was read and not skipped as
        // faulty.
        Assert.Contains("GetReimbursement Rejected", _told);
        Assert.Null(Shown);
    }

    /// <summary>
    /// No answer exists at first, so sending fails: the request is entered at once and is gone a
    /// few ticks later. An empty file is enough for success, and then the request stays under its
    /// number of 16 digits. The player's words must not appear in the journal.
    /// </summary>
    [Fact]
    public void A_request_that_did_not_reach_support_is_forgotten()
    {
        Reimbursements.SendReimbursementRequest("my hat");
        Assert.Single(Reimbursements.Requests);
        for (int i = 0; i < 3; i++)
            _game.Tick();
        Assert.Empty(Reimbursements.Requests);
        Serve("send_reimbursement_request", "");
        Reimbursements.SendReimbursementRequest("my hat");
        for (int i = 0; i < 3; i++)
            _game.Tick();
        Assert.Matches("^[0-9A-F]{16}$", Assert.Single(Reimbursements.Requests).Key);
        Assert.DoesNotContain(_told, text => text.Contains("my hat"));
    }

    /// <summary>Line breaks and signs of the body must not end the letter.</summary>
    [Fact]
    public void An_email_to_support_keeps_its_whole_text()
    {
        Uri? letter = null;
        // The address is caught here instead of being opened in a mail program.
        _game.Browse = address => letter = address;
        _game.Settings.Set(KorvexNetworkHelper.OnlineSetting, 1);
        Assert.True(KorvexSocialManager.SendEmail("help@example.com", "My & yours", "a=1\n#2 & 3"));
        Assert.Equal("mailto:help@example.com?subject=My & yours&body=a=1\n#2 & 3", Uri.UnescapeDataString(letter!.AbsoluteUri));
        // Decoding alone would not notice an unescaped sign. Two parts mean that the only bare "&"
        // is the one between subject and body, and that those in the texts are escaped.
        Assert.Equal(2, letter.AbsoluteUri.Split('&').Length);
    }

    /// <summary>
    /// A plain http address is answered with an empty one, so there is nowhere to send the key.
    /// </summary>
    [Fact]
    public void The_support_key_is_never_sent_over_plain_http()
    {
        _game.Settings.Set("SupportURL", "http://support.example");
        Assert.Equal("", PlatformGameSettings.SupportURL);
    }

    /// <summary>
    /// Both spellings must read back without the slash, for the support address and the other one
    /// alike.
    /// </summary>
    [Theory]
    [InlineData("https://example.com")]
    [InlineData("https://example.com/")]
    public void The_address_of_a_server_may_end_with_a_slash(string written)
    {
        _game.Settings.Set("SupportURL", written);
        _game.Settings.Set("RestURL", written);
        Assert.Equal(("https://example.com", "https://example.com"), (PlatformGameSettings.SupportURL, PlatformGameSettings.RestURL));
    }
}
