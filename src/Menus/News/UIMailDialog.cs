/*
 * Shows the mailbox on one card, whose body holds either the list of letters or a single open
 * letter. _selectedMail decides which: Select sets it and calls Refresh, which also runs each
 * second and hands the body the values to show together with DrawList or DrawLetter. A click on a
 * row finds the live letter, marks it as read and selects it; AddDeed then gives it the button
 * that suits its kind. Claims go through OnReceive and purchases come back through the store's
 * event, and both return to the list when they succeed.
 */
using System.Globalization;
using Kind = Zephyrine.MailMessage.MailMessageType;

namespace Zephyrine;

/// <summary>The mailbox: the letters, and the one that is being read.</summary>
public sealed class UIMailDialog : Dialog
{
    /// <summary>Seconds before its end from which on a letter warns of it.</summary>
    const int Ending = 1800;
    /// <summary>
    /// A gift is at most 128 wide and shrinks when many share a row; the card's height of 960 is
    /// also the limit passed when it is fitted to its content.
    /// </summary>
    const float Width = 660,
        Height = 960,
        Side = 34,
        GiftSize = 128,
        GiftGap = 18;

    /// <summary>A letter among the others.</summary>
    /// <param name="Origin">Who has written it, and when.</param>
    /// <param name="IsDone">It was read and holds no gift; an offer for money does not keep it open.</param>
    readonly record struct Cover(int ID, string Title, string Origin, bool HasGift, bool IsRead, bool IsDone, bool IsEnding);

    /// <summary>Letters whose video was seen.</summary>
    readonly HashSet<int> _watched = [];
    /// <summary>
    /// Null while the list is shown. Hiding the dialog does not clear it; ShowDialog does.
    /// </summary>
    MailMessage? _selectedMail;
    SceneObject _card = null!,
        _body = null!;
    Button _close = null!;

    static MailManager Mails => MailManager.Instance;

    protected override void Build(SceneObject page)
    {
        _card = Kit.Picture(page, "Plate_Parchment", Frame.Sized(Width, Height), "Card").Object;
        _body = Kit.Node(_card, "Body", Frame.Fill());
        _close = Kit.Close(_card, OnBackButtonPressed);
        page.Add(new EachSecond(Refresh));
    }

    /// <summary>Letters come and go while somebody looks for them or reads them.</summary>
    void Refresh()
    {
        if (_selectedMail is { } mail)
        {
            // A letter whose video was watched does not count as over, so its end alone does not
            // close the button between the video and a successful claim.
            bool isOver = mail.IsOver && !_watched.Contains(mail.MailId);
            _body.Show((mail.MailId, mail.Title, mail.Content, mail.State, isOver), (body, _) => DrawLetter(body, mail, isOver));
            return;
        }
        // The list is drawn from covers, which are values and not the letters themselves, so a
        // click has to look its letter up again.
        var letters = Mails.GetAllEmailMessage().Select(Tell).ToArray();
        _body.Show((letters, SwitchStateContralData.GetSwitchByType(SwitchStateContralData.SwitchState.RedeemCode)), DrawList);
    }

    static Cover Tell(MailMessage mail)
    {
        // A gift counts only while it can be claimed, and the offer of a letter that merely links
        // does not count. A read letter with rewards to claim is not done; a read one with an
        // offer for money is, though it still shows the gift icon.
        bool isRead = MailManager.IsOpen(mail.MailId),
            hasGift = mail.CanBeClaimed && (mail is { IsLink: false, Gift: not null } || mail.Rewards.Count > 0);
        return new(mail.MailId, mail.Title, OriginOf(mail), hasGift, isRead, isRead && (!hasGift || mail.Gift is not null), IsEnding(mail));
    }

    /// <summary>
    /// A deadline of zero or less never warns. With the clock at 10,000 a deadline of 11,800 warns
    /// and 11,801 does not yet; one that has passed goes on warning.
    /// </summary>
    static bool IsEnding(MailMessage mail) => mail.Deadline is > 0 and var end && end - ServerTimeManager.CurrentTimeStamp <= Ending;

    /// <summary>Unfolds a letter, or shows all of them.</summary>
    void Select(MailMessage? mail)
    {
        _selectedMail = mail;
        Refresh();
    }

    public void ShowDialog()
    {
        // Select comes last and draws the list at once, so a letter left open last time does not
        // greet the player.
        Show();
        Reports.Send("IntoPage", ("邮箱页面", ""));
        Select(null);
    }

    public override void Hide()
    {
        base.Hide();
        Reports.Send("ExitPage", ("邮箱页面", ""));
    }

    /// <summary>
    /// Paired with Disabled: without the removal, a dialog out of use would still answer the store,
    /// and each new enabling would add one more call for the same purchase.
    /// </summary>
    protected override void Enabled() => ZPKeldaStoreManager.Instance.OnPurchaseCompleted += BuyGiftSuccess;

    protected override void Disabled() => ZPKeldaStoreManager.Instance.OnPurchaseCompleted -= BuyGiftSuccess;

    /// <summary>Called when the player has bought what the letter offers.</summary>
    void BuyGiftSuccess(string product, List<RewardData> given)
    {
        // The store reports purchases made anywhere, so only the product of the open letter leads
        // back to the list.
        if (_selectedMail is { Gift: { } gift } && gift.ProductId == product)
            Select(null);
    }

    /// <summary>From a letter back to all of them.</summary>
    public override void OnBackButtonPressed()
    {
        // The report has to come before Select, which forgets the letter and with it the kind. The
        // close button takes this way too, so from a letter it leads to the list and only from
        // there out of the mailbox.
        if (_selectedMail is { Kind: Kind.AddQQGroupMessage })
            Reports.Send("MailDialog", ("closeqqgroup", ""));
        if (_selectedMail is null)
            Hide();
        else
            Select(null);
    }

    void DrawList(SceneObject body, (Cover[] Letters, bool TakesCodes) told)
    {
        // Enter opens the first letter in which something waits.
        Main = _close;
        Kit.Text(body, Strings.Txt("UI_Email"), Frame.Above(80, -22, 90), 60, Kit.Gold, name: "Title");
        var place = Kit.Node(body, "Mails", Frame.Fill(Side, 150, Side, 120));
        var list = Kit.List(place, Frame.Fill(), Layout.Column(16, side: 10, top: 8, bottom: 8, widens: true));
        Frame below = new(Frame.BottomLeft, Frame.BottomRight, Frame.Top, new(0, -20), new(-200, 88));
        if (told.TakesCodes)
            Kit.Button(place, "Button_Blue", below, "兑换码", 40, UIRedeem.Open, "Redeem");
        var rows = list.Content!.Object;
        foreach (var letter in told.Letters)
            AddRow(rows, letter);
        if (told.Letters.Length == 0)
            Kit.Text(rows, Strings.Txt("UI_noMail"), Frame.At(Frame.Top, 0, 0, 400, 200), 40, Kit.Quiet, name: "Empty");
        Kit.Fit(_card, list, 430, Height);
    }

    void AddRow(SceneObject rows, Cover mail)
    {
        var place = Frame.At(Frame.Top, 0, 0, Width - 2 * Side, 128);
        var button = Kit.Button(rows, mail.IsDone ? "Card_Wood" : "Card_Gold", place, () => OnEmailItem(mail), "Mail" + mail.ID);
        // Main still being the close button means that no waiting letter was found yet, so the
        // first one keeps Enter. This relies on DrawList setting Main before it adds rows.
        if (!mail.IsDone && Main == _close)
            Main = button;
        var row = button.Object;
        Kit.Picture(row, mail.HasGift ? "Gift" : "Mail", Frame.At(Frame.Left, 18, 2, 88, 88), "Icon");
        Kit.Text(row, mail.Title, Frame.Fill(126, 48, 70, 12), 38, mail.IsDone ? Kit.Pale : Kit.Light, Frame.Left, "Title");
        Kit.Text(row, mail.Origin, Frame.Fill(126, 14, 20, 78), 25, mail.IsDone ? Kit.Pale : Kit.Quiet, Frame.Left, "Sender");
        if (mail.IsEnding)
            Kit.Text(row, "即将过期", Frame.Fill(400, 14, 76, 78), 25, Kit.Gold, Frame.Right, "Ending");
        if (!mail.IsRead)
            Kit.Picture(row, "New", Frame.At(Frame.Right, -16, 0, 54, 54), "New");
    }

    /// <summary>Who has written the letter, and when.</summary>
    static string OriginOf(MailMessage mail)
    {
        // Whoever is not the system is called a user. The date is in the player's own time zone,
        // while the invariant culture keeps its calendar and digits the same in every language.
        string sender = Strings.Txt("UI_Sender") + Strings.Txt(mail.Sender == MailMessage.MailType.System ? "UI_System" : "UI_User");
        return $"{sender}    {Epoch.Date(mail.StartTime).ToLocalTime().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture)}";
    }

    void OnEmailItem(Cover cover)
    {
        // It may have disappeared in this moment. A careless server may give two letters one number.
        if (Mails.GetAllEmailMessage().Find(mail => (mail.MailId, mail.Title) == (cover.ID, cover.Title)) is not { } mail)
            return;
        // Marked before the letter opens, so that the list shows it as read on the way back.
        MailManager.MarkOpen(mail.MailId);
        Reports.Send("mail", ("readmail", mail.Title));
        Select(mail);
    }

    void DrawLetter(SceneObject body, MailMessage mail, bool isOver)
    {
        Kit.Text(body, mail.Title, Frame.Above(80, -22, 90), 60, Kit.Gold, name: "Title");
        var letter = Kit.Node(body, "Letter", Frame.Fill(Side, 34, Side, 112));
        Kit.Text(letter, OriginOf(mail), Frame.Above(36), 25, Kit.Quiet, name: "Sender");
        // A letter that only links to a page of the store shows none of the goods: the page tells what it sells.
        var gifts =
            mail is { IsLink: false, Gift: { } offer } ? offer.Goods.ConvertAll(StoreItemInfo.RewardOf)
            : mail.CanBeClaimed || mail.Kind == Kind.AnnexeMessage ? mail.Rewards
            : [];
        // Keeps the text above the button and the gifts. Three gifts return 168, so the paper
        // starts at 130 + 168 + 30 = 328, just above their well, which ends at 146 + 168 = 314.
        float bottom = 130 + (gifts.Count > 0 ? AddGifts(letter, gifts) + 30 : 0);
        var paper = Kit.List(letter, Frame.Fill(8, bottom, 8, 56), Layout.Column(widens: true), name: "Paper");
        Kit.Paragraph(paper.Content!.Object, mail.Content, Width - 2 * Side - 16, 31, align: Frame.TopLeft, name: "Content");
        // The button is open only while the letter can be claimed and is not over; the gifts above
        // are shown regardless of isOver.
        AddDeed(letter, mail, isOpen: mail.CanBeClaimed && !isOver, gifts.Count > 0);
        // Only letters from the system count down, and of these only the ones with a time of
        // deletion, or offers with an end.
        if (mail.Sender == MailMessage.MailType.System && (mail.DeleteTime > 0 || mail is { IsChargePushMail: true, EndTime: > 0 }))
        {
            var countdown = Kit.Text(letter, TimeLeftOf(mail), Frame.Below(34, 104), 26, Kit.Quiet, name: "Countdown");
            // The countdown changes its own text each second, so the letter around it need not be
            // drawn anew for it.
            countdown.Object.Add(new EachSecond(() => countdown.Text = TimeLeftOf(mail)));
        }
        Kit.Fit(_card, paper, 430, Height);
    }

    /// <summary>Shows the gifts, and tells how high they stand.</summary>
    static float AddGifts(SceneObject letter, List<RewardData> gifts)
    {
        // More than five stand in two rows, or nobody could tell what they are.
        int rows = gifts.Count > 5 ? 2 : 1,
            columns = (gifts.Count + rows - 1) / rows;
        // Many gifts move together.
        float side = MathF.Min(GiftSize, (Width - 2 * Side - 24) / columns - GiftGap),
            height = MathF.Max(GiftSize, rows * (side + GiftGap) - GiftGap) + 40;
        // The well never gets lower than 128 + 40 = 168, however small the gifts. Five in one row
        // shrink to 568 / 5 - 18 = 95.6 and still get 168; six stand in two rows of three at full
        // size and get 2 * 146 - 18 + 40 = 314.
        var well = Kit.Picture(letter, "Plate_Well", Frame.Below(height, 146), "Gifts").Object;
        var row = Kit.Grid(well, "Row", Frame.Fill(), columns, GiftGap);
        foreach (var gift in gifts)
        {
            var cell = Kit.Picture(row, "Card_Wood", Frame.Sized(side), "Gift").Object;
            RewardLook.Show(cell, gift, Frame.At(Frame.Middle, 0, side * 0.11f, side * 0.58f, side * 0.58f));
            var place = Frame.Below(side * 0.28f, side * 0.05f, 4);
            // A thing is shown as one piece, whatever its value says; other rewards show the value
            // as their amount.
            Kit.Text(cell, RewardLook.IsThing(gift.Type) ? "x1" : $"x{gift.Value:#,##0}", place, side * 0.235f, Kit.Gold);
        }
        return height;
    }

    /// <summary>The button below the letter. Enter presses it, if there is something to do.</summary>
    void AddDeed(SceneObject letter, MailMessage mail, bool isOpen, bool hasGifts)
    {
        // The first arm that fits wins, so the order below matters. Links, labels and groups keep
        // their button even when nothing can be claimed. An offer past its end fails both of its
        // own arms and the claim, and so lands on the last one, which has words but no action.
        bool canClaim = isOpen && hasGifts;
        (string, Action?) deed = mail.Kind switch
        {
            Kind.JumpUrlMessage => (canClaim ? "UI_MailJumpUrlWithBonus" : "UI_MailJumpUrl", () => JumpUrl(mail, canClaim)),
            Kind.LabelMessage => ("UI_FreePlayerLotteryButton_2", OnOKClick),
            Kind.AddQQGroupMessage => ("UI_AddQQGroup", () => AddQQGroup(mail)),
            Kind.ChargePushMessage when mail.Gift is { } gift && isOpen => ("CS_gift_buy_Price", () => OnBuyGift(gift)),
            Kind.ChargePushMessage when isOpen && !hasGifts => ("UI_FreePlayerLotteryButton_2", () => Select(null)),
            _ when canClaim => ("UI_Receive", mail.IsVideo ? () => OnVideo(mail) : () => OnReceive(mail)),
            _ => (mail.IsClaimed ? "UI_Received" : "UI_Expired", null),
        };
        // A missing action is what makes the button dark and dead and gives Enter to the close
        // button instead.
        var (text, clicked) = deed;
        string plate =
            clicked is null ? "Button_Dark"
            : mail.IsVideo ? "Button_Blue"
            : "Button_Green";
        // The price fills the placeholder of the words that have one and is ignored by the rest;
        // without a gift it is empty.
        string words = string.Format(Strings.Txt(text), $"{mail.Gift?.Price:0.00}");
        var place = Frame.At(Frame.Bottom, 0, 0, 360, 100);
        var button = Kit.Button(letter, plate, place, words, mail.IsVideo ? "Video" : null, 48, clicked, "Deed");
        button.IsInteractable = clicked is not null;
        Main = clicked is null ? _close : button;
    }

    static string TimeLeftOf(MailMessage mail)
    {
        // A deadline that has passed stays at 00.00.00, and the upper bound keeps a far one within
        // what a TimeSpan can hold. From one day on only whole days are told: 90,000 seconds show
        // 1 day, 3,661 show 01.01.01.
        var left = TimeSpan.FromSeconds(Math.Clamp(mail.Deadline - ServerTimeManager.CurrentTimeStamp, 0, int.MaxValue));
        return "倒计时: " + (left.Days > 0 ? string.Format(Strings.Txt("UI_time_day"), left.Days) : left.ToString(@"hh\.mm\.ss"));
    }

    /// <summary>Called when the player has read a letter without a gift.</summary>
    void OnOKClick()
    {
        Reports.Send("MailDialog", ("onokclick", ""));
        Select(null);
    }

    void OnReceive(MailMessage mail)
    {
        // While the manager has this flag set, a further press only brings the message and starts
        // no second claim.
        if (Mails.GetingPrize)
        {
            UISimpleMessageMgr.ShowMessage("此邮件附件已经领取过,请查证!");
            return;
        }
        // The outcome arrives in the callback. Success also copies the group's number, if the
        // letter has one, and goes back to the list only while this letter is still open. Failure
        // leaves the letter as it is, so the player can press again, and the words depend on
        // whether his progress is being kept.
        Mails.Claim(mail, isEarned: _watched.Contains(mail.MailId), ended: isGiven =>
        {
            if (isGiven)
                AddQQGroup(mail);
            // By now the player may be reading another one.
            if (isGiven && IsShown && _selectedMail == mail)
                Select(null);
            else if (!isGiven)
                WorldInfo.UISystemController?.Tell(
                    Strings.Txt("UI_LoginFinalReward_Failed"),
                    GameProfile.SharedInstance.Prospect == Prospect.Kept
                        ? Strings.Txt("UI_RankScreen_NetWork_Error")
                        : "现在的进度不会保存，请以后再领取附件。",
                    Strings.Txt("UI_DialogScreen_yes")
                );
        });
    }

    static void OnBuyGift(GiftData gift)
    {
        // Nothing is bought here: the preview opens for a product that the store knows, and
        // nothing happens for any other. BuyGiftSuccess hears of the purchase later.
        if (ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID(gift.ProductId) is { } item)
            UIStoreProductPreviewWidget.Open(item, "Mail");
    }

    /// <summary>The group meets in another program, which takes its number.</summary>
    static void AddQQGroup(MailMessage mail)
    {
        // Every successful claim comes through here too, so a letter without a group number, or
        // with blanks only, must pass silently.
        if (mail.Extras.GroupKey.Trim() is not { Length: > 0 } group)
            return;
        Reports.Send("MailDialog", ("addqqgroup", ""));
        World.Current.CopyText?.Invoke(group);
        UISimpleMessageMgr.ShowMessage($"群号 {group} 已复制,可以去加入了。", inLong: true);
    }

    void OnVideo(MailMessage mail)
    {
        // The server may have been out of reach after the video: nobody has to watch twice for one gift.
        if (_watched.Contains(mail.MailId))
            OnReceive(mail);
        else
            PlayerServices.Current.Videos.WatchForReward(MailMessage.VideoLocation, () =>
            {
                // Remembered before the claim, because OnReceive reads this set to tell the
                // manager that the gift was earned.
                _watched.Add(mail.MailId);
                Reports.Send("MailDialog", ("FinishVideo", ""));
                OnReceive(mail);
            });
    }

    void JumpUrl(MailMessage mail, bool canClaim)
    {
        // The page opens without waiting for the outcome of the claim.
        if (canClaim)
            OnReceive(mail);
        Reports.Send("MailDialog", ("jumpurl", ""));
        // A letter without a link of its own leads to the publisher's page. A leading "url" is cut
        // off before opening, so "urlabc" opens as "abc".
        string link = mail.Extras.JumpUrl is { Length: > 0 } own ? own : PlatformGameSettings.PublisherPageURL;
        // Some letters name pages that only a telephone has.
        if (!Links.Open(link.StartsWith("url", StringComparison.Ordinal) ? link[3..] : link))
            UISimpleMessageMgr.ShowMessage("这个页面暂时打不开。");
    }
}
