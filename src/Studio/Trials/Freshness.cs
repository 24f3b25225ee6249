/*
 * Opens a page in a game of its own, lets an event happen behind it, reads the page, then closes
 * it, opens it anew and reads it again; lines that differ are faults. The static Try first makes
 * the save of another device, then tries the pages in parallel, one Freshness for each. Within a
 * trial the events run in a fixed order on the same game, so profile, calendar and configuration
 * carry over from one to the next. The calendar stands still at _now until an event moves it.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.RegularExpressions;
using Zephyrine;

namespace Studio;

/// <summary>
/// Lets something happen while a page is open, and compares what stands there with the same page opened anew: nobody shall see a
/// price, an offer or a prize that is no longer true.
/// </summary>
sealed partial class Freshness
{
    /// <summary>Ticks until a page stands, and until it must have seen what happened.</summary>
    const int TicksToOpen = 60,
        TicksToNotice = 240;
    const int Seed = 5;
    /// <summary>
    /// Objects of this name are left out of Read with all below them, and may be made anew without
    /// counting as a fault.
    /// </summary>
    const string Spark = "Spark",
        Nothing = "nothing";

    /// <summary>
    /// Press names an object below the opened page whose button is pressed before anything is read;
    /// empty means that the page is read as it opens.
    /// </summary>
    sealed record Page(string Name, Action Open, string Press = "");

    /// <summary>
    /// Looked up afresh at each use, since every trial has its own world and a stored manager would
    /// belong to another one.
    /// </summary>
    static ZPUIManager Ui => World.Current.Find<ZPUIManager>()!;
    static PlayerStats Player => GameProfile.GetActiveUserData();

    static readonly DateTime _start = new(2027, 3, 3, 9, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Pages that are not tried: those that only a run opens, that only ask something, or that belong to developers; and the title, which
    /// lies below all others.
    /// </summary>
    static readonly string[] _untried =
    [
        "FE_Title",
        "FE_Login",
        "FE_PrivacyDialogs",
        "FE_Debug",
        "FE_ArtifactCategory",
        "IG_SaveMe",
        "InGameStore",
        "PauseMenu",
    ];

    /// <summary>What is pressed on a page to see all of it.</summary>
    static readonly Dictionary<string, string[]> _parts = new()
    {
        ["FE_Store"] = ["DealsTab", "CurrencyTab", "AbilitiesTab", "PowersTab", "PerksTab"],
        ["FE_CharacterSelect"] = ["", "布朗"],
        ["FE_RegionSelect"] = ["", "Region 1", "Region 2"],
        ["FE_Challenges"] = ["DailyTab", "WeeklyTab", "GlobalTab", "ObjectivesTab"],
        ["UGUIPlayerProfileScreen"] = ["战绩", "收集册"],
    };

    /// <summary>
    /// Has to stand below _untried and _parts: static fields are filled from top to bottom, and the
    /// query runs at once. A menu with parts gives a page for each, such as "FE_Store DealsTab";
    /// one without gives a single page, whose name Trim frees of the space at its end.
    /// </summary>
    static readonly Page[] _pages =
    [
        new("title", static () => { }),
        .. from name in MenuAttribute.All.Keys.Except(_untried)
        from part in _parts.GetValueOrDefault(name, [""])
        select new Page($"{name} {part}".Trim(), () => MenuViews.Ui.PushMenu(name), part),
        new("category", static () => UGUIArtifactCategoryScreen.Open(CollectablesManager.Categories[0])),
        new("sign-in", static () => MenuViews.Ui.Show<SevenSignUIDialog>(static d => d.ShowDialog(), DialogTurn.Now)),
        new("notices", static () => MenuViews.Ui.Show<UINoticeBoardWidget>(static d => d.ShowDialog(), DialogTurn.Now)),
        new("mail", static () => MenuViews.Ui.Show<UIMailDialog>(static d => d.ShowDialog(), DialogTurn.Now)),
        new("letter", static () => MenuViews.Ui.Show<UIMailDialog>(static d => d.ShowDialog(), DialogTurn.Now), "Mail-1"),
        new("totem", static () => MenuViews.Press("Totem")),
        new("potions", static () => UGUIPotionsDialogWidget.Open()),
        new("promotions", static () => UIPromotionsDialogWidget.Open()),
        new("mini-shop", static () => UICurrencyWidget.OfferMore(CostType.Coin)),
        new("preview", static () =>
            UIStoreProductPreviewWidget.Open(ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID("weekpack")!, "trial")
        ),
        new("hats", static () => MenuViews.Ui.Show<UIHatSelectionWidget>(static d => d.ShowDialog(static _ => { }), DialogTurn.Now)),
        new("pets", static () => MenuViews.Ui.Show<UIPetSelectionWidget>(static d => d.ShowDialog(static _ => { }), DialogTurn.Now)),
        new("offer", UIMapLTODialogWidget.Open),
    ];

    readonly string _content,
        _copy;
    /// <summary>
    /// Each trial has its own folder for saves and for the configuration that Configure writes, so
    /// that parallel trials do not overwrite each other. It is deleted when the last event is done.
    /// </summary>
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    readonly List<string> _faults = [];
    /// <summary>
    /// The type of the page under trial, taken at its first opening. Read needs it to tell the page
    /// from dialogs that came up by themselves.
    /// </summary>
    Type? _kind;
    DateTime _now = _start;
    World _game = null!;

    Freshness(string content, string copy) => (_content, _copy) = (content, copy);

    /// <summary>Tries all pages, or those whose name contains a text. Prints what was out of date, and returns how much that was.</summary>
    public static int Try(string content, string only)
    {
        var watch = Stopwatch.StartNew();
        var sounds = Fairness.OpenSounds(content);
        // Made before the trials start, because all of them join this same text.
        string copy = PlayElsewhere(content, sounds);
        // An empty text is contained in every name and so selects all pages.
        var pages = Array.FindAll(_pages, page => page.Name.Contains(only));
        ConcurrentBag<string> faults = [];
        Parallel.ForEach(pages, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, page =>
        {
            Freshness trial = new(content, copy);
            trial.Try(page, sounds);
            foreach (string fault in trial._faults)
                faults.Add($"{page.Name}, {fault}");
        });
        // The trials end in any order; sorting makes the output of two runs comparable.
        foreach (string fault in faults.Order())
            Console.WriteLine(fault);
        Console.WriteLine($"fresh: {pages.Length} pages, {faults.Count} differences in {watch.Elapsed.TotalSeconds:0} s");
        return faults.Count;
    }

    /// <summary>What another device of the same player has sent.</summary>
    static string PlayElsewhere(string content, Bundle sounds)
    {
        using World game = new() { Random = new(Seed) };
        game.Clock.Calendar = static () => _start;
        Outing.Begin(game, content, sounds);
        MenuViews.Progress();
        MenuViews.Collect();
        // Forty runs against the four or none that a trial adds for its own player, so the two
        // saves differ when Join brings them together.
        Player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 40);
        Player.AwardCurrency(RewardType.Scroll, 300, "trial");
        Player.objectivesEarned = [1, 2, 3, 4, 5, 6, 7];
        Player.CompleteCharacterPurchase(3, inFromChestUnlock: false);
        Player.artifactsPurchased.AddRange([0, 1, 2]);
        Player.powersPurchased.Add(3);
        Player.UpdatePotionsCountOfType(EPotiontype.TimeWarp, 3);
        ZPWorldInfo.RegionMgr.MarkRegionAsPurchased(1);
        foreach (var thing in CollectablesManager.Collectables.Take(9))
            Player.FoundCollectable(thing.Id);
        return GameProfile.SharedInstance.GetCloudString();
    }

    void Try(Page page, Bundle sounds)
    {
        using World game = new() { Random = new(Seed), DataFolder = _folder };
        _game = game;
        // Reads the field at each call, so an event moves the time of the running game just by
        // setting _now.
        game.Clock.Calendar = () => _now;
        game.Settings.Set(KorvexNetworkHelper.OnlineSetting, 1);
        Outing.Begin(game, _content, sounds);
        ZPAlertManager.Current.NoticeBoardAutoOpenedOnceOnLaunch = true;
        GameProfile.SharedInstance.ProfileData.FTUECompletionData.FTUEProgress = FTUEProgress.Completed;
        UIWelcomeScreen.Skip();
        // For half of the pages, the title among them, the other device has a save without any run.
        if (page.Name.Length % 2 == 0)
            Player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 4);
        MenuViews.Ui.ResetToStartingMenu("FE_Title");
        Wait(TicksToOpen);
        foreach (
            var (what, happen) in ((string, Action)[])
                [
                    (Nothing, static () => { }),
                    ("a save joins", Join),
                    ("a new configuration", () => Configure(2)),
                    ("offers begin", () => _now = _now.AddHours(2)),
                    ("offers end", () => _now = _now.AddHours(2)),
                    ("things were gained", Gain),
                    ("the next day", () => _now = _now.AddDays(1)),
                    ("another configuration", () => Configure(3)),
                ]
        )
        {
            Open(page);
            // Taken before the event: the widgets as they are now, and the place of the list after
            // it was moved away from where it opened. A page that rebuilds itself would lose both.
            var (parts, place) = (Ui.Foremost?.Object.AllBelow<Widget>() ?? [], Scroll());
            happen();
            Wait(TicksToNotice);
            // Only here must widgets and list stay as they were, since nothing gave the page a
            // reason to rebuild. After a real event, just the content is compared.
            if (what == Nothing)
            {
                if (parts.Find(static part => part.IsDestroyed && part.Object.Name != Spark) is { } gone)
                    _faults.Add($"{gone.Object.Name} was made anew for nothing");
                if (Vector2.Distance(place, Scroll(0)) > 0.01f)
                    _faults.Add("the list has moved");
            }
            var seen = Read();
            Close();
            // The page opened anew is the measure of what is true now. It gets as many ticks as
            // the old one had, so that slow parts do not count as differences.
            Open(page);
            Wait(TicksToNotice);
            var anew = Read();
            Close();
            // A price that went from 10 to 20 unnoticed is told twice, as still 10 and as not yet
            // 20. Four lines each way keep a page that is wholly out of date from flooding the
            // output.
            foreach (string line in seen.Except(anew).Take(4))
                _faults.Add($"{what}: still {line}");
            foreach (string line in anew.Except(seen).Take(4))
                _faults.Add($"{what}: not yet {line}");
            // Reached by equal lines in equal numbers only, so a changed text is not reported as a
            // changed order as well.
            if (seen.Count == anew.Count && !seen.SequenceEqual(anew) && seen.Order().SequenceEqual(anew.Order()))
                _faults.Add($"{what}: in another order");
        }
        Directory.Delete(_folder, recursive: true);
    }

    void Wait(int ticks)
    {
        for (int i = 0; i < ticks; i++)
            _game.Tick();
    }

    void Open(Page page)
    {
        page.Open();
        Wait(2);
        // Taken after two ticks and only the first time: later on, a dialog that the game opens
        // itself could be foremost and be mistaken for the page.
        _kind ??= Ui.Foremost?.GetType();
        Wait(TicksToOpen);
        if (page.Press == "")
            return;
        // A name that is not found, or has no button, throws and ends the trial instead of passing
        // a page that was never seen in full.
        Ui.Foremost!.Object.Find(page.Press)!.Get<Button>()!.Press();
        Wait(TicksToOpen);
    }

    /// <summary>Moves the list of the page, and tells where it is.</summary>
    static Vector2 Scroll(float way = 0.4f)
    {
        // Pages without a list give the same zero before and after, so they cannot count as moved.
        // A way of 0 only reads the place.
        if (Ui.Foremost?.Object.Below<ScrollView>() is not { } list)
            return default;
        list.Share += new Vector2(way);
        return list.Share;
    }

    void Close()
    {
        while (Ui.ActiveDialog is { } dialog)
        {
            dialog.Hide();
            _game.Tick();
        }
        // Going by way of another menu makes sure that the title is left and entered again. The
        // page "title" depends on it, as its Open does nothing.
        MenuViews.Ui.PushMenu("FE_Credits");
        Wait(2);
        MenuViews.Ui.ResetToStartingMenu("FE_Title");
        Wait(TicksToOpen);
        // The return to the title can bring up dialogs of its own, which would lie above the page
        // that is opened next.
        while (Ui.ActiveDialog is { } dialog)
        {
            dialog.Hide();
            Wait(2);
        }
    }

    /// <summary>All that can be read, seen and pressed on the foremost page.</summary>
    List<string> Read()
    {
        List<string> seen = [];
        // Dialogs that the game has opened meanwhile are closed.
        while (Ui.ActiveDialog is { } dialog && dialog.GetType() != _kind)
        {
            dialog.Hide();
            Wait(TicksToOpen + 5);
        }
        var menu = Ui.Foremost;
        if (menu is null)
            return seen;
        // Goes through the tree from top to bottom and writes lines such as "/Menu/Price '100'".
        // The path tells equal texts in different places apart, and the fixed order of the walk
        // lets Try notice rearranged lists.
        Visit(menu.Object, "");
        return seen;

        void Visit(SceneObject node, string path)
        {
            if (!node.Active || node.Name == Spark)
                return;
            path = $"{path}/{node.Name}";
            foreach (var component in node.Components)
                if (component is Label { Text.Length: > 0 } label)
                    seen.Add($"{path} '{label.Text.ReplaceLineEndings(" ")}'");
                else if (component is Picture { Sprite: { } sprite })
                    seen.Add($"{path} {sprite.Name}");
                else if (component is Button button)
                    seen.Add($"{path} {(button.IsInteractable ? "on" : "off")}");
            foreach (var child in node.Children)
                Visit(child, path);
        }
    }

    // What may happen

    void Join()
    {
        // The result of a load is filled in by hand before the resolver is made, which gets
        // nothing but the profile. CloudLoadEventInfo must exist by then.
        var profile = GameProfile.SharedInstance;
        (profile.Account.CloudLoadEventInfo!.Result, profile.Account.CloudLoadEventInfo.Results) = (true, _copy);
        new CloudResolver(profile).ResolveWithCloud(inSaveToCloud: false);
    }

    /// <summary>
    /// Takes other things than PlayElsewhere does, such as character 5 instead of 3 and region 2
    /// instead of 1: what Join has already brought would be no news to the page.
    /// </summary>
    static void Gain()
    {
        Player.AwardCurrency(RewardType.Coins, 50_000, "trial");
        Player.AwardCurrency(RewardType.Gems, 500, "trial");
        Player.AwardCurrency(RewardType.Scroll, 50, "trial");
        Player.UnlockAttachment(2);
        Player.UnlockPet(4);
        Player.CompleteCharacterPurchase(5, inFromChestUnlock: false);
        Player.UpdatePotionsCountOfType(EPotiontype.PhoenixWings, 2);
        ZPWorldInfo.RegionMgr.MarkRegionAsPurchased(2);
        Player.FoundCollectable(CollectablesManager.Collectables[^1].Id);
    }

    /// <summary>
    /// The first group is kept and the second multiplied: with factor 2, "PRC":120 becomes
    /// "PRC":240, and "P":"¥6 becomes "P":"¥12.
    /// </summary>
    [GeneratedRegex("""("(?:PRC|ICK)":|"P":"¥?)(\d+)""")]
    private static partial Regex Price();

    /// <summary>
    /// Matches up to the opening quote of a value and only looks ahead for an escaped character in
    /// it, so the factor lands in front of the name. Values without such an escape stay as they
    /// are.
    /// </summary>
    [GeneratedRegex("""("(?:DN|T|TK|PTTK|ITTK|FRT)":")(?=[^"]*\\u)""")]
    private static partial Regex Name();

    /// <summary>Everything costs more and has another name, and some of it is on sale from the next hour on, for two.</summary>
    void Configure(int factor)
    {
        // Starts from the shipped file each time, so factor 3 gives three times the shipped prices
        // and not six times after an earlier factor 2.
        string text = Price()
            .Replace(ShippedConfigManager.LoadConfigFile(PromoLoader.ShippedConfigFileName), found =>
                found.Groups[1].Value + int.Parse(found.Groups[2].Value) * factor
            );
        text = Name().Replace(text, found => found.Value + factor);
        // Try moves the calendar by two hours twice after factor 2: the first step lands inside
        // these two hours, the second an hour behind their end. After factor 3 it moves no more,
        // so those offers are still to come.
        var (start, end) = (Time.LocalNow.AddHours(1), Time.LocalNow.AddHours(3));
        foreach (
            var (type, id) in ((DealProductType, string)[])
                [(DealProductType.Product, "coins_medium"), (DealProductType.Character, "3"), (DealProductType.Region, "2")]
        )
        {
            DealConfigData line = new();
            var deal = line.DealDataInstance;
            // Factor 2 gives 110 plus the type and factor 3 gives 120 plus the type, so the second
            // configuration brings new deals instead of repeating known ids.
            deal.DealId = 90 + (int)type + 10 * factor;
            deal.ProductId = id;
            deal.ProductType = type;
            deal.IsEnabled = true;
            deal.DealCostType = CostType.Special;
            deal.Price = "7";
            deal.UseStrikethrough = true;
            deal.StartDate = start;
            deal.TimerDate = start;
            deal.EndDate = end;
            deal.DealType = DealDataType.Sale;
            text += "\n" + line.Serialize();
        }
        string server = Path.Combine(_folder, "server.txt");
        // The file has to be complete before the setting points to it and LoadPromo runs. The
        // second configuration overwrites the first under the same path.
        File.WriteAllText(server, XLSHelper.Encrypt(text));
        _game.Settings.Set("ConfigURL", server);
        _game.Settings.Set("NPC", "0");
        Promotion.SharedInstance.LoadPromo(inForce: false);
    }
}
