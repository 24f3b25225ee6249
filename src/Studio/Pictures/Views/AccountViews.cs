/*
 * Lists pictures of what tells the player about his account, letters, gifts, codes and real name,
 * as views whose steps open it in a game. Most entries hand an opening action to MenuViews.Show,
 * some with a further action that presses on in what has opened, and some with a preparing one.
 * The views of single letters rely on Offers, which adds the letters to the latest
 * PublisherConfigData, and most of the name views go through Told, which puts a report into the
 * same config. Login starts a game itself instead of using MenuViews.Show.
 */
using Zephyrine;

namespace Studio;

/// <summary>What the player's account and its server have to tell him.</summary>
static class AccountViews
{
    /// <summary>
    /// The list is built anew at each access, but nothing of the game is touched by that: the
    /// lambdas run only when a view's steps are asked for. So `Instance` in them is looked up in
    /// the game of the moment.
    /// </summary>
    public static IEnumerable<View> All =>
        [
            new("account-choice", content => MenuViews.Show(content, static () => new CloudChoice(RecordManager.Instance, "", 1).Open())),
            new("account-choice-sure", content =>
                MenuViews.Show(
                    content,
                    static () => new CloudChoice(RecordManager.Instance, "", 1).Open(),
                    static () => Answer(UIDialogWidget.DialogChoice.LeftButton)
                )
            ),
            new("account-message", content => MenuViews.Show(content, static () => UISimpleMessageMgr.ShowMessage("即将退出游戏,请重启"))),
            new("account-login", Login),
            new("account-center", content => MenuViews.Show(content, static () => MenuViews.Ui.PushMenu("FE_UserCenter"))),
            new("account-agreement", content => MenuViews.Show(content, NuvexManager.NewShowUserAgreementViewUnify)),
            new("account-settings", content => MenuViews.Show(content, static () => MenuViews.Ui.PushMenu("FE_Settings"))),
            new("account-graphics", content => MenuViews.Show(content, static () => MenuViews.Ui.PushMenu("FE_GraphicsSettings"))),
            new("account-backup", content =>
                MenuViews.Show(
                    content,
                    static () => MenuViews.Ui.PushMenu("FE_Settings"),
                    static () => World.Current.Find("Backup")!.Below<Button>()!.Clicked!()
                )
            ),
            new("account-gift", content =>
                MenuViews.Show(
                    content,
                    static () => new OldEdition { Consume = 30, PlayerRecords = [new() { coinCount = 12_300 }] }.Offer(),
                    before: MenuViews.Collect
                )
            ),
            new("account-vip", content =>
                MenuViews.Show(content, static () =>
                    GainDialog.Tell([
                        Goods.Read("WeekVIP", 1, 0)!,
                        Goods.Read("PropAngelWings", 3, 0)!,
                        Goods.Read("PropHeadStartMega", 1, 0)!,
                    ])
                )
            ),
            new("account-box", content => MenuViews.Show(
                    content,
                    () => MenuViews.Ui.ResetToStartingMenu("FE_Title"),
                    () =>
                    {
                        // Has to come before the search for the letter, as that looks in the
                        // dialog which is active after this press.
                        MenuViews.Press("Mail");
                        World.Current.Find<ZPUIManager>()!.ActiveDialog!.Object.Find("Mail-4")!.Get<Button>()!.Clicked!();
                    },
                    MenuViews.Collect
                )),
            new("account-mails", content =>
                MenuViews.Show(content, Offers, static () => MenuViews.Ui.Show<UIMailDialog>(static d => d.ShowDialog(), DialogTurn.Now))
            ),
            .. new[] { 8, 9 }.Select(static id => new View($"account-mail{id}", content => MenuViews.Show(content, Offers, () =>
                {
                    // The next line reads ActiveDialog with no wait between, so the dialog must be
                    // up when this call returns. Hence DialogTurn.Now.
                    MenuViews.Ui.Show<UIMailDialog>(static d => d.ShowDialog(), DialogTurn.Now);
                    // The button's name is "Mail" and the letter's id, so id 8 looks for "Mail8".
                    // The ids must be those that Offers gives its letters, or nothing is found and
                    // the view throws.
                    World.Current.Find<ZPUIManager>()!.ActiveDialog!.Object.Find($"Mail{id}")!.Get<Button>()!.Clicked!();
                }))),
            new("account-waiting", content =>
                MenuViews.Show(content, UIRedeem.Open, static () => UIChangeSceneFade.Show(Strings.Txt("RedeemWaiting")))
            ),
            new("account-codes", content => MenuViews.Show(content, UIRedeem.Open)),
            new("name-rest", content => Told(content, new() { Limit = ShiMingListenerType.POLICY_MINORS_PLAYTIMELIMIT })),
            new("name-limit", content => Told(content, new() { Limit = ShiMingListenerType.POLICY_NO_AUTH_PLAYTIMELIMIT })),
            new("name-payment", content => Told(content, new() { Limit = ShiMingListenerType.POLICY_MINORS_PAYMENTLIMIT, Age = 12 })),
            new("name-prompt", content => Told(content, new() { LimitStatus = "1" })),
            new("name-prompt-page", content =>
                Told(content, new() { LimitStatus = "1" }, static () => Answer(UIDialogWidget.DialogChoice.CenterButton))
            ),
            new("name-reward", content => Told(content, new() { Status = 2 })),
            new("name-parents-page", content =>
                MenuViews.Show(
                    content,
                    static () => MenuViews.Ui.Show<ParentsDialog>(static dialog => dialog.ShowDialog(), DialogTurn.Now),
                    before: static () => PlayTime.Instance.SetLimit(3600, "picture")
                )
            ),
            new("name-parents-limit", content =>
                MenuViews.Show(
                    content,
                    static () => RealNameVerificationManager.Instance.StopsRun(),
                    before: static () => PlayTime.Instance.SetLimit(0, "picture")
                )
            ),
            new("name-parents", content => MenuViews.Show(content, RealNameVerificationManager.Instance.ShowParentModeDialog)),
        ];

    /// <summary>The very first start of the game.</summary>
    static IEnumerator<Wait> Login(string content)
    {
        // One set of files serves both the splash and the start itself.
        StartFiles files = new(content, null);
        ZPLoadingSplashScreenManager.Show(files.Splash);
        // The seed is a constant, so each taking of this picture starts from the same one. Faults
        // of the start go to the log under its name.
        GameStart.Begin(files, seed: 5, static fault => Log.Fault(fault, "the start"));
        // As long as the login does not exist, Find gives null, which fails the pattern like a
        // hidden one, so the wait simply goes on.
        yield return Wait.Until(static () => World.Current.Find<UserLoginUI>() is { IsShown: true });
        // The picture is taken when the steps end, so this pause picks the moment that is shown.
        yield return Wait.Seconds(0.8f);
    }

    /// <summary>
    /// This is no iterator: `Instance.Ask` is bound as soon as the view's steps are asked for,
    /// while the report is put into the config only when the preparing action runs. `then` may be
    /// null, for views that stop at the first dialog.
    /// </summary>
    static IEnumerator<Wait> Told(string content, RealNameReport report, Action? then = null) =>
        MenuViews.Show(content, RealNameVerificationManager.Instance.Ask, then, () =>
            ConfigData.Latest<PublisherConfigData>().RealName = report
        );

    /// <summary>Letters that only a publisher's server sends.</summary>
    static void Offers()
    {
        // Stays in place after the method: nothing here puts the former payment back.
        ZPKeldaStoreManager.Instance.Payment = new SandboxPayment();
        // The letters are appended to those already there, so a second call on the same config
        // would leave two of each id.
        ConfigData
            .Latest<PublisherConfigData>()
            .Mails.AddRange([
                new()
                {
                    // The views find the letter's button by this id. Change it together with the
                    // ids in All.
                    MailId = 8,
                    Title = "只在今天: 双雄礼包",
                    Content = "铁丁和云岚想一起上路。",
                    UserArea = 5,
                    DeleteTime = 1500,
                    EndTime = 9_000_000_000,
                    AwardList = [new() { CostType = "Giftbox", ProductId = "Zephyrine2_superStreetGift" }],
                },
                new()
                {
                    MailId = 9,
                    Title = "跑者群",
                    Content = "来群里聊聊你的纪录吧!",
                    UserArea = 1,
                    Extras = new() { GroupKey = "123456" },
                },
            ]);
        // Comes last, as the letters must be in the config before the list is asked for.
        MailManager.Instance.RequestGetMailList();
    }

    /// <summary>
    /// Works on whatever dialog is active at that moment. It must be a UIDialogWidget: another kind
    /// fails at the cast, and none at all fails at the call.
    /// </summary>
    static void Answer(UIDialogWidget.DialogChoice button) =>
        ((UIDialogWidget)World.Current.Find<ZPUIManager>()!.ActiveDialog!).ProcessButtonClick(button);
}
