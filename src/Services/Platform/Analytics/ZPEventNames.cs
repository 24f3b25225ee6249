/*
 * Decides by name whether an event may be reported and whether crash reports remember it. The
 * known names are fixed: AllEvents is built once from two text tables and the names of
 * StoreItemType. What the configuration changes is kept apart, in State, which the handlers
 * registered by InitializeConfig fill as lines are read. ZPAnalytics asks EventEnabled before it
 * passes an event on, and ZPCrashlytics asks IsInCrashReports before it remembers one.
 */
using System.Collections.Frozen;

namespace Zephyrine;

/// <summary>
/// All events that the game may report. The configuration can switch some of them off, and chooses those that crash reports remember.
/// </summary>
public static class ZPEventNames
{
    /// <summary>The player has opened another screen.</summary>
    public const string Screen = "ScreenName";

    /// <summary>Coins or gems were gained or spent.</summary>
    public const string Money = "MoneyFlow";

    /// <summary>Follows another event, with what the player owns and how long he has played.</summary>
    public const string Manifest = "Manifest";

    /// <summary>
    /// Names are separated by any white space, so line breaks carry no meaning, but a name must not
    /// contain a space. Upper and lower case matter, and the spelling must match what the reporting
    /// code sends.
    /// </summary>
    const string Table = """
        ScreenName MoneyFlow TestEvent Initialize DelayedInitialize NewInstall NewUpdate LaunchedFromLocalNotification UnhandledException UserABTest
        Attributes Metrics ApplicationPause ApplicationResume Settings ConfigParseError Manifest DeviceInfo NewInstall_Campaign ButtonClicked
        Social_ButtonClicked FacebookLogin TabClicked ResetUIStack DialogOpen DialogClose AlertOpen AlertClosed FatalError RewardOpen RewardClose
        CharacterCardHelp ViewCharacter HatChange OutfitChange HeadStart StartOfRun EndOfRun QuitRun RunnerDeath SaveMe ActivateChallenge
        GlobalChallengeStarted GlobalChallengeExited GlobalChallengeEndOfRun GlobalChallengeAwarded GlobalChallenge_Rewarded GlobalChallengeRunAgain
        AwardCurrency RemoveCurrency GiveTokens RemoveTokens CharacterUnlockAttempt CharacterUnlocked purchaseHero AcquireRunner CharacterUnlockChest
        ChestUnlock UnlockRegion RegionPurchaseAttempt RegionPurchaseAttemptFromMap PurchasedRegion RegionChanged UnlockedAttachment UnlockPower PowerChange
        AugmentPowerWithGem AddCollectable RedeemedCollectable PlayerLevelReached UnknownReward purchaseArtifact StorePurchase RemovePurchasedIAP Coins_Earned
        Coins_Spent Gems_Earned Gems_Spent Tokens_Earned Tokens_Spent InterstitialAdAvailable InterstitialAdClicked InterstitialAdDismiss InterstitialAdFailed
        InterstitialAdFetch InterstitialAdOpened InterstitialAdInitialized InterstitialAdUnAvailable VideoAdAvailable VideoAdClicked VideoAdComplete
        RewardedAdComplete VideoAdDismiss VideoAdFailed VideoAdOpened VideoAdUnAvailable BannerAdReceived BannerAdFailed BannerAdClicked ad_impression
        alm_init_failure IAPCharStart IAPFirstPurchase IAPPurchaseStart IAPPurchaseFailed IAPPurchaseCanceled IAPPurchaseComplete PurchaseDealFromStore
        TutorialStart TutorialSkip TutorialDeath TutorialSegmentComplete BundleLoadStarted BundleLoadCompleted BundleLoadFailed BeginPrivacyConsentFlow
        EndPrivacyConsentFlow BeginAppTrackingTransparencyFlow EndAppTrackingTransparencyFlow Objectives ObjectiveComplete DailyChallengeComplete
        WeeklyChallengeComplete GCChallengeFriend CloudResolve GameProfileDeserializeNew Migrate ShareScore Missions_Complete Missions_ChestOpen CoinSetChange
        WelcomeScreenButton WelcomeScreenClose Social_LeaderboardScreenOpen RAFeature RAButton RAMapOptInTotal RV RVF HarmonyControlsEndOfRun
        HarmonyControlsQuitRun HarmonyControlsChanged RequestReimbursementFailed RequestReimbursement ReimbursementTimedOut GetReimbursementFailed
        ReimbursementNotFound GetReimbursement AckReimbursementFailed AckReimbursement Hook_Unhook_Event_Issue DailyCollectable_Completed Endofrun_PerkUsed
        Perk_Watchad_Btnclick
        """;

    /// <summary>
    /// Events for the publisher's statistics, each with what was pressed or seen. The wares of the classic game have events of their own.
    /// </summary>
    const string PublisherTable = """
        UserLogin ShiMing HomePage SettingPage SevenDayDialog MailDialog IntoPage ExitPage gameEnd ItemStroe CoinStroe Advertisement shop character map mail
        daychallenge weekchallenge totems PlayMode ItemMoneyFlow itemFlow
        """;

    /// <summary>Events that come too often, or too early, for crash reports.</summary>
    static readonly string[] _neverInCrashReports =
    [
        "NewInstall_Campaign",
        "BannerAdReceived",
        "BannerAdFailed",
        "BannerAdClicked",
        "alm_init_failure",
    ];

    /// <summary>
    /// Both sets start empty: until a configuration line says otherwise, each known event is
    /// enabled, and crash reports remember only screens.
    /// </summary>
    sealed class State
    {
        public readonly HashSet<string> Disabled = [],
            InCrashReports = [];
    }

    static readonly PerGame<State> _state = new(() => new());

    /// <summary>
    /// A null separator splits at white space, and the cast picks the overload for characters. The
    /// space between the two tables is needed, because a raw string ends without a line break:
    /// without it the last and first names would merge into "Perk_Watchad_BtnclickUserLogin". A new
    /// member of StoreItemType becomes a known event without a change here.
    /// </summary>
    public static readonly FrozenSet<string> AllEvents = $"{Table} {PublisherTable}"
        .Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)
        .Concat(Enum.GetNames<StoreItemType>())
        .ToFrozenSet();

    /// <summary>
    /// A name that is in no table counts as disabled, so a misspelt event is dropped without a
    /// message.
    /// </summary>
    public static bool EventEnabled(string name) => AllEvents.Contains(name) && !_state.Value.Disabled.Contains(name);

    /// <summary>
    /// The &amp;&amp; binds more tightly than the ||: screens are remembered whatever the
    /// configuration says, and another event must pass all three tests. "BannerAdFailed" therefore
    /// stays out even when a configuration line asks for it.
    /// </summary>
    public static bool IsInCrashReports(string name) =>
        name == Screen || AllEvents.Contains(name) && !_neverInCrashReports.Contains(name) && _state.Value.InCrashReports.Contains(name);

    /// <summary>Call it before a configuration text is read: it registers what handles the lines.</summary>
    public static void InitializeConfig(PromoFile file)
    {
        // The handlers only edit the set, so it is emptied first; otherwise events switched off by
        // an earlier configuration would stay off.
        _state.Value.Disabled.Clear();
        file.AddPromoLineHandler<AnalyticsEventsConfigData>(static line =>
        {
            // Within one line the disabled list wins, because it is applied last. Across lines the
            // later one wins: if the first disables A and B and the second enables A, only B stays
            // off.
            _state.Value.Disabled.ExceptWith(line.EnabledList);
            _state.Value.Disabled.UnionWith(line.DisabledList);
            // The division rounds down: with 201 known events the limit is 100, and the 101st
            // disabled name triggers the message.
            KorvexLog.ErrorIf(
                _state.Value.Disabled.Count > AllEvents.Count / 2,
                nameof(ZPEventNames),
                "more than half of all events are off"
            );
        });
        // Several lines add up, since each one joins its names to those already there.
        file.AddPromoLineHandler<CrashlyticsCaptureConfigData>(static line => _state.Value.InCrashReports.UnionWith(line.ActiveEvents));
    }
}
