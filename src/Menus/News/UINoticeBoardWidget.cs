namespace Zephyrine;

/// <summary>The notice board: all that the game has to tell, each on a sheet of its own, new things first.</summary>
public sealed class UINoticeBoardWidget : Dialog
{
    const float Width = 660,
        Height = 1080,
        Side = 30,
        Top = 112,
        Bottom = 28,
        SheetSide = 26,
        PictureHeight = 222;
    const string NoText = "Dismiss";

    /// <summary>What a sheet says, and what its buttons do. One without a text is left out.</summary>
    sealed record Sheet(
        string Title,
        string[] Lines,
        bool IsNew,
        string YesText,
        Action Yes,
        string NoText,
        Action No,
        string Picture = "",
        string Icon = ""
    );

    /// <summary>Sheets that were told of since the board was opened.</summary>
    readonly HashSet<string> _reported = [];
    SceneObject _card = null!;
    ScrollView _sheets = null!;
    Button _close = null!;
    List<object?> _told = [];

    static ZPAlertManager Alerts => ZPAlertManager.Current;
    static GameProfileData Profile => GameProfile.SharedInstance.ProfileData;

    static bool IsPotionsIntroDue => PotionsManager.IsPotionsEnabled && !Profile.RemovePotionsFTUEFromNB;
    static bool IsTotemIntroDue => DailyCollectablesManager.IsDailyCollectablesEnabled(CheckFTUE: true) && !Profile.RemoveDCMFTUEFromNB;

    /// <summary>All that there is to tell now.</summary>
    static List<object?> Told => [.. Alerts.AlertsToShowOnNoticeBoard(), UIMapLTODialogWidget.News, IsPotionsIntroDue, IsTotemIntroDue];

    /// <summary>How many sheets the player has not answered yet.</summary>
    public static int News
    {
        get
        {
            int news = 0;
            if (UIMapLTODialogWidget.News is { IsNew: true })
                news++;
            if (IsPotionsIntroDue && !Profile.HasSeenPotionsFTUEPopup)
                news++;
            if (IsTotemIntroDue && !Profile.HasSeenDCMFTUEPopup)
                news++;
            foreach (var alert in Alerts.AlertsToShowOnNoticeBoard())
                if (!Alerts.HasSeenAlertOnNoticeBoard(alert))
                    news++;
            return news;
        }
    }

    protected override void Build(SceneObject page)
    {
        _card = Kit.Picture(page, "Plate_Wood", Frame.Sized(Width, Height), "Card").Object;
        Kit.Text(_card, "公告板", Frame.Above(80, -18, 90), 60, Kit.Gold, name: "Title");
        _sheets = Kit.List(_card, Frame.Fill(Side, Bottom, Side, Top), Layout.Column(20, widens: true));
        _close = Kit.Close(_card, OnBackButtonPressed);
        page.Add(new EachSecond(Look));
    }

    /// <summary>Enter closes the board, for players who want to go on.</summary>
    public override Control? Main => _close;

    public void ShowDialog()
    {
        Show();
        _reported.Clear();
        ShowNoticeBoardPopups();
    }

    /// <summary>The offer of a cheaper region stays open for a player who has read of it here, as he may have to save for it.</summary>
    public override void Hide()
    {
        if (IsShown)
            ZPWorldInfo.RegionMgr.KeepOffer();
        base.Hide();
    }

    /// <summary>News begin and end while somebody reads them.</summary>
    void Look()
    {
        if (!_told.SequenceEqual(Told))
            ShowNoticeBoardPopups();
    }

    void ShowNoticeBoardPopups()
    {
        _told = Told;
        var list = _sheets.Content!.Object;
        list.DestroyChildrenNow();
        var alerts = Alerts.AlertsToShowOnNoticeBoard();
        var solo = alerts.Find(static a => a is PromoAlert { Promo.Top_Priority_Solo: true });
        foreach (var alert in alerts.OrderBy(a => a != solo).ThenBy(Alerts.HasSeenAlertOnNoticeBoard))
            Add(list, SheetOf(alert));
        if (UIMapLTODialogWidget.News is { } offer)
            Add(
                list,
                new(
                    offer.Title,
                    [offer.Text],
                    offer.IsNew,
                    "看看",
                    () => Leave(UIMapLTODialogWidget.Open),
                    "",
                    static () => { },
                    Icon: "Icon_MapGeneric"
                )
            );
        if (IsPotionsIntroDue)
            Introduce(
                FTUEModule.Perks,
                Profile.HasSeenPotionsFTUEPopup,
                static () => Profile.HasSeenPotionsFTUEPopup = true,
                static () => Profile.RemovePotionsFTUEFromNB = true
            );
        if (IsTotemIntroDue)
            Introduce(
                FTUEModule.DCM,
                Profile.HasSeenDCMFTUEPopup,
                static () => Profile.HasSeenDCMFTUEPopup = true,
                static () => Profile.RemoveDCMFTUEFromNB = true
            );
        if (list.Children.Count == 0)
            Kit.Text(list, "今天没有新消息", Frame.At(Frame.Top, 0, 0, 400, 260), 40, Kit.Pale, name: "Empty");
        ZPPersistentData.Instance.SetDelayedSerialize();
        Arranger.ArrangeBelow(Page);
        // A few sheets need no large board.
        _card.Area!.Frame = Frame.Sized(Width, MathF.Min(Height, _sheets.Content.Size.Y + Top + Bottom));
        Arranger.ArrangeBelow(Page);

        void Introduce(FTUEModule module, bool isKnown, Action see, Action remove)
        {
            var feature = FeatureNews.Of(module)!;
            Add(
                list,
                new(
                    feature.Title,
                    [feature.Text],
                    !isKnown,
                    "看看",
                    () =>
                    {
                        see();
                        Leave(feature.Go);
                    },
                    "知道了",
                    () => Remove(see + remove),
                    Icon: feature.Icon
                )
            );
        }
    }

    Sheet SheetOf(AlertMessage alert)
    {
        var promo = (alert as PromoAlert)?.Promo;
        bool hasPicture = promo is { AlertType: Alert_ZPCrossPromo.PromoAlertType.ImageDialog };
        // News have one word for the button that takes them down; those with a picture may have their own.
        bool hasOwnWord = alert.NegativeButtonText.Length > 0,
            isUsedUp = alert is PromoAlert { IsUsedUp: true };
        string no = !isUsedUp && (promo is null || hasPicture == hasOwnWord) ? alert.NegativeButtonText : NoText;
        return new(
            alert.Title,
            [alert.Message, hasPicture ? promo!.DescBottom : ""],
            !Alerts.HasSeenAlertOnNoticeBoard(alert),
            isUsedUp ? "" : alert.PositiveButtonText,
            () =>
                Leave(() =>
                {
                    // News stay on the board to be read again; what the game itself had to say is done with.
                    if (promo is null && !alert.DoNotCloseImmediately)
                        Alerts.RemoveAlert(alert);
                    alert.OnPositiveButton();
                }),
            no,
            () =>
                Remove(() =>
                {
                    Alerts.RemoveAlert(alert);
                    alert.OnNegativeButton();
                }),
            alert.ImageURL
        );
    }

    void Leave(Action deed)
    {
        Hide();
        deed();
        ZPPersistentData.Instance.SetDelayedSerialize();
    }

    /// <summary>Takes a sheet down; with the last one the board closes.</summary>
    void Remove(Action deed)
    {
        deed();
        if (Told.Exists(static news => news is not (null or false)))
            ShowNoticeBoardPopups();
        else
            Hide();
    }

    void Add(SceneObject list, Sheet sheet)
    {
        if (_reported.Add(sheet.Title))
            Reports.Send("DialogOpen", ("Title", sheet.Title));
        const float width = Width - 2 * Side,
            room = width - 2 * SheetSide;
        var paper = Kit.Picture(list, "Plate_Parchment", Frame.At(Frame.Top, 0, 0, width, 200), sheet.Title).Object;
        paper.Add(Layout.Column(14, side: SheetSide, top: 20, bottom: 24, fits: true));
        var head = Kit.Node(paper, "Head", Frame.At(Frame.Top, 0, 0, room, 60));
        Kit.Text(head, sheet.Title, Frame.Fill(56, 0, 56, 0), 44, Kit.Gold, name: "Title");
        if (sheet.IsNew)
            Kit.Picture(head, "New", Frame.At(Frame.TopRight, 6, 2, 54, 54), "New");
        if (sheet.Icon.Length > 0)
            Kit.Picture(paper, sheet.Icon, Frame.At(Frame.Top, 0, 0, 110, 110), "Icon");
        if (sheet.Picture.Length > 0)
            RemotePicture.Create(paper, Frame.At(Frame.Top, 0, 0, room, PictureHeight)).Show(sheet.Picture);
        foreach (string line in sheet.Lines)
            if (line.Length > 0)
                Kit.Paragraph(paper, line, room, 29);
        var row = Kit.Row(paper, "Buttons", Frame.At(Frame.Top, 0, 0, room, 84), 18);
        if (sheet.NoText.Length > 0)
            Kit.Button(row, "Button_Wood", Frame.Sized(230, 80), sheet.NoText, 36, sheet.No, "No");
        if (sheet.YesText.Length > 0)
            Kit.Button(row, "Button_Green", Frame.Sized(230, 80), sheet.YesText, 36, sheet.Yes, "Yes");
    }
}
