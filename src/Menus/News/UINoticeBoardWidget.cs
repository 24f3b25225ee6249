namespace Zephyrine;

/// <summary>The notice board: all that the game has to tell, each on a sheet of its own, new things first.</summary>
public sealed class UINoticeBoardWidget : Dialog
{
    const float Width = 660,
        Height = 1080,
        Side = 30,
        SheetSide = 26;

    /// <summary>What a sheet says, and what its buttons do. One without a text is left out.</summary>
    /// <param name="Source">What has to be told.</param>
    /// <param name="IsNew">The player has not answered yet.</param>
    /// <param name="Yes">Leads away from the board.</param>
    /// <param name="No">Ends the news: the sheet is taken down.</param>
    sealed record Sheet(
        object Source,
        string Title,
        string[] Lines,
        bool IsNew,
        string YesText,
        Action Yes,
        string NoText = "",
        Action? No = null,
        string Picture = "",
        string Icon = ""
    );

    /// <summary>Sheets that were told of since the board was opened.</summary>
    readonly HashSet<string> _reported = [];
    SceneObject _card = null!;
    ScrollView _sheets = null!;

    static ZPAlertManager Alerts => ZPAlertManager.Current;
    static GameProfileData Profile => GameProfile.SharedInstance.ProfileData;

    /// <summary>How many sheets the player has not answered yet.</summary>
    public static int News => Tell().Count(static sheet => sheet.IsNew);

    /// <summary>All that there is to tell now.</summary>
    static List<Sheet> Tell()
    {
        var alerts = Alerts.AlertsToShowOnNoticeBoard();
        var solo = alerts.Find(static a => a is PromoAlert { Promo.Top_Priority_Solo: true });
        List<Sheet> sheets = [.. alerts.OrderBy(a => a != solo).ThenBy(Alerts.HasSeenAlertOnNoticeBoard).Select(SheetOf)];
        if (UIMapLTODialogWidget.News is { } offer)
            sheets.Add(new(offer, offer.Title, [offer.Text], offer.IsNew, "看看", UIMapLTODialogWidget.Open, Icon: "Icon_MapGeneric"));
        if (PotionsManager.IsPotionsEnabled && !Profile.RemovePotionsFTUEFromNB)
            Introduce(
                FTUEModule.Perks,
                Profile.HasSeenPotionsFTUEPopup,
                static () => Profile.HasSeenPotionsFTUEPopup = true,
                static () => Profile.RemovePotionsFTUEFromNB = true
            );
        if (DailyCollectablesManager.IsDailyCollectablesEnabled(CheckFTUE: true) && !Profile.RemoveDCMFTUEFromNB)
            Introduce(
                FTUEModule.DCM,
                Profile.HasSeenDCMFTUEPopup,
                static () => Profile.HasSeenDCMFTUEPopup = true,
                static () => Profile.RemoveDCMFTUEFromNB = true
            );
        return sheets;

        void Introduce(FTUEModule module, bool isKnown, Action see, Action remove)
        {
            var (icon, title, text, go) = FeatureNews.Of(module)!;
            sheets.Add(new(module, title, [text], !isKnown, "看看", see + go, "知道了", see + remove, Icon: icon));
        }
    }

    static Sheet SheetOf(AlertMessage alert)
    {
        var promo = (alert as PromoAlert)?.Promo;
        bool hasPicture = promo is { AlertType: Alert_ZPCrossPromo.PromoAlertType.ImageDialog };
        // News have one word for the button that takes them down; those with a picture may have their own.
        bool hasOwnWord = alert.NegativeButtonText.Length > 0,
            isUsedUp = alert is PromoAlert { IsUsedUp: true };
        return new(
            alert,
            alert.Title,
            [alert.Message, hasPicture ? promo!.DescBottom : ""],
            !Alerts.HasSeenAlertOnNoticeBoard(alert),
            isUsedUp ? "" : alert.PositiveButtonText,
            () =>
            {
                // News stay on the board to be read again; what the game itself had to say is done with.
                if (promo is null && !alert.DoNotCloseImmediately)
                    Alerts.RemoveAlert(alert);
                alert.OnPositiveButton();
            },
            !isUsedUp && (promo is null || hasPicture == hasOwnWord) ? alert.NegativeButtonText : "Dismiss",
            () =>
            {
                Alerts.RemoveAlert(alert);
                alert.OnNegativeButton();
            },
            alert.ImageURL
        );
    }

    protected override void Build(SceneObject page)
    {
        _card = Kit.Picture(page, "Plate_Wood", Frame.Sized(Width, Height), "Card").Object;
        Kit.Text(_card, "公告板", Frame.Above(80, -18, 90), 60, Kit.Gold, name: "Title");
        _sheets = Kit.List(_card, Frame.Fill(Side, 28, Side, 112), Layout.Column(20, widens: true));
        // Enter closes the board, for players who want to go on.
        Main = Kit.Close(_card, OnBackButtonPressed);
        page.Add(new EachSecond(Refresh));
    }

    public void ShowDialog()
    {
        Show();
        _reported.Clear();
        Refresh();
    }

    /// <summary>The offer of a cheaper region stays open for a player who has read of it here, as he may have to save for it.</summary>
    public override void Hide()
    {
        if (IsShown)
            ZPWorldInfo.RegionMgr.KeepOffer();
        base.Hide();
    }

    /// <summary>News begin and end while somebody reads them.</summary>
    void Refresh()
    {
        var sheets = Tell();
        foreach (var sheet in sheets)
            if (_reported.Add(sheet.Title))
                Reports.Send("DialogOpen", ("Title", sheet.Title));
        _sheets.Content!.Object.Show(sheets.Select(static sheet => (sheet.Source, sheet.IsNew)).ToArray(), (list, _) => Draw(list, sheets));
        // A few sheets need no large board.
        Kit.Fit(_card, _sheets, 0, Height);
    }

    void Draw(SceneObject list, List<Sheet> sheets)
    {
        foreach (var sheet in sheets)
            Add(list, sheet);
        if (sheets.Count == 0)
            Kit.Text(list, "今天没有新消息", Frame.At(Frame.Top, 0, 0, 400, 260), 40, Kit.Pale, name: "Empty");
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
        ZPPersistentData.Instance.SetDelayedSerialize();
        if (Tell().Count > 0)
            Refresh();
        else
            Hide();
    }

    void Add(SceneObject list, Sheet sheet)
    {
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
            RemotePicture.Create(paper, Frame.At(Frame.Top, 0, 0, room, 222)).Show(sheet.Picture);
        foreach (string line in sheet.Lines)
            if (line.Length > 0)
                Kit.Paragraph(paper, line, room, 29);
        var row = Kit.Row(paper, "Buttons", Frame.At(Frame.Top, 0, 0, room, 84), 18);
        if (sheet.NoText.Length > 0)
            Kit.Button(row, "Button_Wood", Frame.Sized(230, 80), sheet.NoText, 36, () => Remove(sheet.No!), "No");
        if (sheet.YesText.Length > 0)
            Kit.Button(row, "Button_Green", Frame.Sized(230, 80), sheet.YesText, 36, () => Leave(sheet.Yes), "Yes");
    }
}
