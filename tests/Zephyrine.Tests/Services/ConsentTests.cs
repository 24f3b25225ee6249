/*
 * Plays whole starts of the game and checks when the player is asked for consent, what is
 * remembered and whether the game begins. Start builds a new world over the same temporary folder,
 * so what one start saved is there for the next. Begin then reports the game as ready and tells
 * whether it began without a question; if one came up, Press and Refuse work the buttons of the
 * open dialog or page. _begun counts how often the game was let go on. Start has to precede Begin,
 * because it loads the configuration, texts and locale on which the decision rests.
 */
using static Zephyrine.KorvexConsentGroup;

namespace Zephyrine.Tests;

/// <summary>Who is asked about his privacy, what his answers mean, and that the game goes on after every conversation.</summary>
public sealed class ConsentTests : IDisposable
{
    const string Words =
        """{"consent.version":1,"consent.text":{"eng":{"consent.yes":"Yes","consent.no":"No"},"chi":{"consent.yes":"是","consent.no":"否"}}}""";

    /// <summary>
    /// Kept across each Start within a test: saved answers, settings and downloaded texts outlive
    /// the world that wrote them.
    /// </summary>
    readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("consent");
    World _world = null!;
    ZPUIManager _ui = null!;
    int _begun;

    public ConsentTests() => Start("de_DE");

    public void Dispose()
    {
        _world.Dispose();
        _folder.Delete(recursive: true);
    }

    static KorvexPrivacyManager Keeper => KorvexPrivacyManager.GetInstance();

    /// <summary>The next start of the game, somewhere in the world.</summary>
    void Start(string locale, string zone = "Europe/Berlin", string lines = "", string words = Words)
    {
        _world?.Dispose();
        _world = new() { DataFolder = _folder.FullName };
        Resources.Put(
            ShippedConfigManager.ResourcePath,
            new TextAsset { Text = ShippedConfigManager.Pack([(ConsentTexts.FileName, words)]) }
        );
        ShippedConfigManager.UnpackConfigFiles();
        // The given lines follow the default ones, so a second PrivacyConfig line takes the place
        // of the first. An empty string leaves a blank line, which must not make ProcessPromo
        // fail.
        Assert.True(
            new PromoFile().ProcessPromo(
                $$"""
                0;FeatureState;{"FN":"CF"}
                0;PrivacyConfig;{"CFV":1}
                {{lines}}
                """
            )
        );
        FeatureManager.FeatureStatesFullyLoaded = true;
        // The zone is set apart from the locale because en_US alone does not tell Los Angeles from
        // New York.
        var place = KorvexLocaleInfo.FromSystem(locale);
        place.TimeZone = zone;
        Keeper.Locale = place;
        var node = SceneObject.Create("world");
        node.Add<InputManager>();
        _ui = node.Add<ZPUIManager>();
        _begun = 0;
    }

    /// <summary>Everything is ready; true when the game begins without a question.</summary>
    bool Begin()
    {
        // The callback may come some ticks later, so the world runs on before _begun is read.
        // While a question is open the count stays 0 and the result is false.
        PrivacyManager.Instance.OnGameReady(() => _begun++);
        Tick();
        return _begun == 1;
    }

    void Tick(int count = 30)
    {
        for (int i = 0; i < count; i++)
            _world.Tick();
    }

    /// <summary>
    /// A dialog is searched before the page. Each button is looked up anew, since the press before
    /// it may have opened another page, and the ticks give that page time to appear. Several
    /// questions have buttons of the same name, which is why Refuse searches below its group.
    /// </summary>
    void Press(params string[] buttons)
    {
        foreach (string button in buttons)
        {
            ((Menu?)_ui.ActiveDialog ?? _ui.ActiveMenu)!.Object.Find(button)!.Get<Button>()!.Press();
            Tick();
        }
    }

    void Refuse(KorvexConsentGroup group) => _ui.ActiveMenu!.Object.Find(group.ToString())!.Find("NoConsent")!.Get<Button>()!.Press();

    /// <summary>
    /// The two en_US rows differ in their zone alone. hsb_DE must ask because of its country,
    /// though the texts do not have its language; C.UTF-8 names no country at all.
    /// </summary>
    [Theory]
    [InlineData("de_DE", "Europe/Berlin", true)]
    [InlineData("hsb_DE", "Europe/Berlin", true)]
    [InlineData("en_US", "America/Los_Angeles", true)]
    [InlineData("en_US", "America/New_York", false)]
    [InlineData("zh_CN", "Asia/Shanghai", false)]
    [InlineData("C.UTF-8", "Etc/UTC", false)]
    public void Players_are_asked_for_consent_only_in_countries_that_demand_it(string locale, string zone, bool asks)
    {
        Start(locale, zone);
        Assert.Equal(!asks, Begin());
        Assert.Equal(!asks, Keeper.HasConsent(Ads));
        // A later return to the title asks nobody again.
        PrivacyManager.Instance.OnGameReady(() => _begun += 10);
        // If asked, the first callback is still waiting: 0 + 10 = 10. If not, it has run: 1 + 10 =
        // 11. No tick lies between, so the second callback has to run at once.
        Assert.Equal(asks ? 10 : 11, _begun);
    }

    /// <summary>Files name languages by one standard or another.</summary>
    [Theory]
    [InlineData("de", "ger", "ger")]
    [InlineData("de", "deu", "deu")]
    [InlineData("th", "th", "th")]
    [InlineData("xx", "ger", "eng")]
    public void Texts_about_consent_are_found_in_the_language_of_the_device(string device, string known, string chosen) =>
        Assert.Equal(chosen, ConsentTexts.Read($$"""{"consent.version":1,"consent.text":{"eng":{},"{{known}}":{} } }""", device)!.Language);

    [Fact]
    public void The_consent_page_needs_an_answer_to_every_question_and_remembers_them()
    {
        Assert.False(Begin());
        var next = _ui.ActiveMenu!.Object.Find("Next")!.Get<Button>()!;
        Assert.False(next.IsInteractable);
        Press("NoConsent", "GivesConsent");
        Assert.True(next.IsInteractable);
        Press("Next", "GivesConsent");
        Assert.False(_ui.ActiveMenu!.Object.Find("Next")!.Get<Button>()!.IsInteractable);
        // Back must neither leave the page nor drop the answer just given: refusing Ads is then
        // enough to unlock Next, and GameServices stays agreed to.
        _ui.ActiveMenu.OnBackButtonPressed();
        Tick();
        Refuse(Ads);
        Press("Next");
        Assert.Equal((1, false, true), (_begun, Keeper.HasConsent(Ads), Keeper.HasConsent(GameServices)));

        Start("de_DE", lines: """0;PrivacyConfig;{"CFV":1}""");
        Assert.True(Begin());
        Assert.Equal((false, true), (Keeper.HasConsent(Ads), Keeper.HasConsent(GameServices)));
        // Without a CD entry an answer holds for 365 days. Rounding takes up the moments passed
        // since it was given.
        Assert.Equal(365, Math.Round((Keeper.File.ReConsentRequiredDateTime - Time.UtcNow).TotalDays));
        // New terms: what was said of the old ones is void.
        Start("de_DE", lines: """0;PrivacyConfig;{"CFV":2}""");
        Assert.False(Begin());
        Assert.False(Keeper.HasConsent(GameServices));
    }

    /// <summary>Some configurations write "never" as the largest number that there is.</summary>
    [Fact]
    public void An_answer_about_consent_that_holds_for_ever_is_kept()
    {
        Start("de_DE", lines: """0;PrivacyConfig;{"CFV":1,"CD":2147483647}""");
        Begin();
        Press("GivesConsent", "Next", "GivesConsent");
        Refuse(Ads);
        Press("Next");
        // The restart is the real check: an end date that overflowed or wrapped into the past
        // would bring the questions back, and Begin would be false.
        Start("de_DE");
        Assert.True(Begin());
    }

    /// <summary>The configuration may leave open what needs an agreement.</summary>
    [Fact]
    public void A_consent_that_the_player_was_never_asked_for_counts_as_given()
    {
        // Social and IAP get no state here. The next line makes sure that Social does require
        // consent, so the result cannot come from a group that needs none.
        Keeper.SetMainConsentFlowStates(true, [(GameServices, KorvexConsentState.Informed), (Ads, KorvexConsentState.GivesConsent)]);
        Assert.Equal(KorvexConsentType.Consent, KorvexPrivacyManager.GetConsentType(Social));
        Assert.True(Keeper.HasConsent(Social) && Keeper.HasConsent(IAP));
    }

    [Fact]
    public void The_consent_page_says_that_answers_stay_on_the_device_only_without_a_server()
    {
        const string words = """{"consent.version":1,"consent.text":{"eng":{"a":"It stays here.","a.served":"Hello."}}}""";
        Assert.Equal("It stays here.", ConsentTexts.Read(words, "en")!["a"]);
        // With a privacy domain set, Read gives the ".served" entry under the plain key, so the
        // same words are read a second time.
        ConfigData.Latest<PrivacyConfigData>().PrivacyConfigInfo.PrivacyDomain = "example.org";
        Assert.Equal("Hello.", ConsentTexts.Read(words, "en")!["a"]);
    }

    [Fact]
    public void A_player_too_young_for_consent_agrees_to_nothing_and_can_play()
    {
        Begin();
        Press("NoConsent", "Next");
        Assert.Equal((1, false, false, false), (_begun, Keeper.IsOfAgeToConsent, Keeper.HasConsent(Ads), Keeper.HasConsent(GameServices)));
        // Nor do the links of messages tell anything about the player.
        Assert.Equal("https://example.org/", ZPUrlHelper.Fill("https://example.org/", ["adi", "ccn"]));
    }

    /// <summary>Each way through the dialogs, as the buttons that are pressed.</summary>
    [Theory]
    [InlineData("""{"FS":true}""", "Yes Understood Yes", true)]
    [InlineData("""{"FS":true}""", "Yes Understood No", false)]
    [InlineData("""{"FS":true}""", "No", false)]
    [InlineData("""{"FS":true,"UAI":true}""", "No Understood", false)]
    [InlineData("""{"FS":true,"RC":true}""", "Yes Understood Yes Understood", true)]
    [InlineData("""{"FS":true,"RC":true}""", "No", false)]
    [InlineData("""{"FS":true,"SCA":true}""", "Yes Understood No No Yes Understood Yes Yes", true)]
    public void Consent_dialogs_ask_one_question_after_the_other(string flow, string buttons, bool consents)
    {
        Start(
            "de_DE",
            lines: """0;PrivacyConfig;{"CFV":1,"CGCT":{"Age":"Consent","GameServices":"Consent","Ads":"Consent"}}"""
                + "\n0;PrivacyConfigFlow;"
                + flow
        );
        Assert.False(Begin());
        // The way back is no answer.
        _ui.ActiveDialog!.OnBackButtonPressed();
        // The count is checked before each press, so the game may begin with the last button and
        // no sooner. Yes and Understood are both on the right.
        foreach (string button in buttons.Split(' '))
        {
            Assert.Equal(0, _begun);
            Press(button == "No" ? "LeftButton" : "RightButton");
        }
        Assert.Equal((1, consents), (_begun, Keeper.HasConsent(Ads)));
    }

    [Fact]
    public void In_California_players_are_asked_only_for_their_age_and_can_take_consent_back()
    {
        Start("en_US", "America/Los_Angeles");
        Begin();
        // Age is the sole question here; Ads then counts as agreed to without having been asked
        // about.
        Press("GivesConsent", "Next");
        Assert.Equal((1, true), (_begun, Keeper.HasConsent(Ads)));

        // A player who runs before the words have come is asked afterwards.
        bool isRunning = true;
        _ui.IsOtherRun = () => isRunning;
        PrivacyManager.Instance.StartPrivacyFlow(() => _begun++, inReconsent: true);
        Tick();
        Assert.Null(_ui.ActiveMenu);
        isRunning = false;
        Tick();
        // This time the second page follows, and Ads can be refused there. Next then raises a
        // dialog whose left button lets the game go on, which makes _begun 2.
        Press("GivesConsent", "Next", "GivesConsent");
        Refuse(Ads);
        // The player may refuse here, and need not close the game.
        Press("Next", "LeftButton");
        Assert.Equal((2, false), (_begun, Keeper.HasConsent(Ads)));
    }

    /// <summary>Newer words that cannot be had, damaged ones, and a configuration that forgot the age.</summary>
    [Theory]
    [InlineData(Words, """0;PrivacyLanguage;{"V":7}""", true)]
    [InlineData("damaged", "", true)]
    [InlineData(Words, """0;PrivacyConfig;{"CFV":1,"MCG":["Ads"]}""", false)]
    public void Missing_or_damaged_consent_texts_do_not_keep_the_player_from_the_game(string words, string lines, bool begins)
    {
        Start("de_DE", lines: lines, words: words);
        // In the first two rows the game begins unasked, and the flow must not count as finished.
        // In the third, MCG lists just Ads, yet the player still has to pass two pages.
        Assert.Equal(begins, Begin());
        Assert.False(Keeper.HasConsent(Ads));
        if (!begins)
            Press("GivesConsent", "Next", "GivesConsent", "Next");
        Assert.Equal((1, !begins), (_begun, Keeper.File.HasFinishedConsentFlow));
    }

    [Fact]
    public void Newer_consent_texts_are_downloaded_once()
    {
        string server = Path.Combine(_folder.FullName, "server");
        // A plain folder serves as the server. The texts lie beside Bundles, not in it, so their
        // path is built from the parent of AssetBundleURL, the platform and the version.
        KorvexFileSystem.WriteFile(Path.Combine(server, "Consent", "Android", "7", ConsentTexts.FileName), Words.Replace(":1,", ":7,"));
        _world.Settings.Set("AssetBundleURL", server + "/Bundles/");
        _world.Settings.Set(KorvexNetworkHelper.OnlineSetting, 1);
        _world.Settings.Save();
        Start("de_DE", lines: """0;PrivacyLanguage;{"V":7}""");
        Assert.False(Begin());
        Assert.Equal("7", Keeper.File.ConsentTextVersion);
        // With the server gone and version 1 shipped again by Start, version 7 can come just from
        // the copy saved in the first round.
        Directory.Delete(server, recursive: true);
        Start("de_DE", lines: """0;PrivacyLanguage;{"V":7}""");
        Assert.False(Begin());
        Assert.Equal(7, PrivacyManager.Instance.Texts.Version);
    }

    [Fact]
    public void Answers_about_consent_are_sent_until_the_privacy_server_accepts_them()
    {
        using var server = new PostBox("500 Busy", "200 OK");
        Start("de_DE", lines: $$"""0;PrivacyConfig;{"CFV":1,"HS":"http","PD":"{{server.Host}}","RD":0.1}""");
        Begin();
        Press("GivesConsent", "Next", "GivesConsent");
        Refuse(Ads);
        Press("Next");
        server.Await(_world, 2);
        Tick();
        // 1 is a yes, 0 a no and -1 marks what got no answer. The first delivery was met with an
        // error, so this second one must repeat the answers in full.
        Assert.Contains("&ag=1&an=-1&ad=0&gs=1&c=-1&s=-1&so=-1&iap=-1", server.Received[1]);
        Assert.StartsWith("POST /privacy/consent", server.Received[1]);
        // A request that has arrived need not have had its reply read, so the world runs on until
        // the timestamp is stored. It is the time of the answers, not of the sending.
        Loopback.Until(_world, () => Keeper.File.LastChangePostedTimestamp > 0);
        Assert.Equal(Keeper.File.PrivacyInfo.Timestamp, Keeper.File.LastChangePostedTimestamp);
    }
}
