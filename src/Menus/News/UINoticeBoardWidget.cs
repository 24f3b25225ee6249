namespace Zephyrine;

/// <summary>The notice board: all that the game has to tell, each on a sheet of its own, new things first.</summary>
public sealed class UINoticeBoardWidget : Dialog
{
    const float Width = 660,
        Height = 1080,
        Side = 30,
        SheetSide = 26;

    /// <summary>What a sheet says. A button without a text is left out.</summary>
    /// <param name="Key">Tells it from all others.</param>
    /// <param name="Below">A second paragraph.</param>
    /// <param name="IsNew">The player has not answered yet.</param>
    readonly record struct Words(
        string Key,
        string Title,
        string Text,
        bool IsNew,
        string Yes,
        string No = "",
        string Below = "",
        string Picture = "",
        string Icon = ""
    );

    /// <summary>A sheet, and what its buttons do.</summary>
    /// <param name="Yes">Leads away from the board.</param>
    /// <param name="No">Ends the news: the sheet is taken down.</param>
    /// <param name="IsQuiet">The board does not open by itself for it alone.</param>
    sealed record Sheet(Words Words, Action Yes, Action? No = null, bool IsQuiet = false);

    /// <summary>Sheets that were told of since the board was opened.</summary>
    readonly HashSet<string> _reported = [];
    SceneObject _card = null!;
    ScrollView _sheets = null!;

    static ZPAlertManager Alerts => ZPAlertManager.Current;
    static GameProfileData Profile => GameProfile.SharedInstance.ProfileData;

    /// <summary>How many sheets the player has not answered yet.</summary>
    public static int News => Tell().Count(static sheet => sheet.Words.IsNew);

    /// <summary>Whether there is something new for which the board may open by itself.</summary>
    public static bool IsWorthOpening => Tell().Exists(static sheet => sheet is { Words.IsNew: true, IsQuiet: false });

    /// <summary>All that there is to tell now.</summary>
    static List<Sheet> Tell()
    {
        var alerts = Alerts.AlertsToShowOnNoticeBoard();
        var solo = alerts.Find(static a => a is PromoAlert { Promo.Top_Priority_Solo: true });
        List<Sheet> sheets = [.. alerts.OrderBy(a => a != solo).ThenBy(Alerts.HasSeenAlertOnNoticeBoard).Select(SheetOf)];
        if (UIMapLTODialogWidget.News is { } offer)
            sheets.Add(new(new("Offer", offer.Title, offer.Text, offer.IsNew, "看看", Icon: "Icon_MapGeneric"), UIMapLTODialogWidget.Open));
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
            sheets.Add(new(new($"{module}", title, text, !isKnown, "看看", "知道了", Icon: icon), see + go, see + remove));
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
            new(
                $"{alert.ID}",
                alert.Title,
                alert.Message,
                !Alerts.HasSeenAlertOnNoticeBoard(alert),
                isUsedUp ? "" : alert.PositiveButtonText,
                !isUsedUp && (promo is null || hasPicture == hasOwnWord) ? alert.NegativeButtonText : "Dismiss",
                hasPicture ? promo!.DescBottom : "",
                alert.ImageURL
            ),
            () =>
            {
                // News stay on the board to be read again; what the game itself had to say is done with.
                if (promo is null && !alert.DoNotCloseImmediately)
                    Alerts.RemoveAlert(alert);
                alert.OnPositiveButton();
            },
            () =>
            {
                Alerts.RemoveAlert(alert);
                alert.OnNegativeButton();
            },
            alert.IsQuiet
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
        var sheets = Tell().ConvertAll(static sheet => sheet.Words).ToArray();
        foreach (var sheet in sheets)
            if (_reported.Add(sheet.Title))
                Reports.Send("DialogOpen", ("Title", sheet.Title));
        _sheets.Content!.Object.Show(sheets, Draw);
        // A few sheets need no large board.
        Kit.Fit(_card, _sheets, 0, Height);
    }

    void Draw(SceneObject list, Words[] sheets)
    {
        foreach (var sheet in sheets)
            Add(list, sheet);
        if (sheets.Length == 0)
            Kit.Text(list, "今天没有新消息", Frame.At(Frame.Top, 0, 0, 400, 260), 40, Kit.Pale, name: "Empty");
    }

    /// <summary>Null when the news have just ended.</summary>
    static Sheet? Find(string key) => Tell().Find(sheet => sheet.Words.Key == key);

    void Leave(string key)
    {
        var sheet = Find(key);
        Hide();
        sheet?.Yes();
        ZPPersistentData.Instance.SetDelayedSerialize();
    }

    /// <summary>Takes a sheet down; with the last one the board closes.</summary>
    void Remove(string key)
    {
        Find(key)?.No?.Invoke();
        ZPPersistentData.Instance.SetDelayedSerialize();
        if (Tell().Count > 0)
            Refresh();
        else
            Hide();
    }

    void Add(SceneObject list, Words sheet)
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
        foreach (string line in (ReadOnlySpan<string>)[sheet.Text, sheet.Below])
            if (line.Length > 0)
                Kit.Paragraph(paper, line, room, 29);
        var row = Kit.Row(paper, "Buttons", Frame.At(Frame.Top, 0, 0, room, 84), 18);
        if (sheet.No.Length > 0)
            Kit.Button(row, "Button_Wood", Frame.Sized(230, 80), sheet.No, 36, () => Remove(sheet.Key), "No");
        if (sheet.Yes.Length > 0)
            Kit.Button(row, "Button_Green", Frame.Sized(230, 80), sheet.Yes, 36, () => Leave(sheet.Key), "Yes");
    }
}
