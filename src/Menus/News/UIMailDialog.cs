using System.Globalization;

namespace Zephyrine;

/// <summary>The mailbox: the letters, and the one that is being read.</summary>
public sealed class UIMailDialog : Dialog
{
    /// <summary>Seconds before its end from which on a letter warns of it.</summary>
    const int Ending = 1800;
    const float Width = 660,
        Height = 960,
        LeastHeight = 430,
        Side = 34,
        RowHeight = 128,
        GiftSize = 128,
        GiftGap = 18;

    /// <summary>More gifts than this stand in two rows, or nobody could tell what they are.</summary>
    const int MostInARow = 5;

    SceneObject _card = null!,
        _list = null!,
        _letter = null!,
        _redeem = null!;
    Label _title = null!,
        _countdown = null!;
    ScrollView _rows = null!;
    MailMessage? _selectedMail;

    /// <summary>Letters whose video was seen.</summary>
    readonly HashSet<int> _watched = [];
    List<MailMessage> _listed = [];
    Button _close = null!;
    Button? _main;

    /// <summary>The button below the letter, and the state of the letter for which it was made.</summary>
    SceneObject? _deed;
    (int State, bool IsOver) _offered;
    bool _hasGifts;

    /// <summary>What waits in the letter, or the first letter in which something waits.</summary>
    public override Control? Main => _main.Live() ?? _close;

    static MailManager Mails => MailManager.Instance;

    protected override void Build(SceneObject page)
    {
        _card = Kit.Picture(page, "Plate_Parchment", Frame.Sized(Width, Height), "Card").Object;
        _title = Kit.Text(_card, "", Frame.Above(80, -22, 90), 60, Kit.Gold, name: "Title");
        _list = Kit.Node(_card, "Mails", Frame.Fill(Side, 150, Side, 120));
        _rows = Kit.List(_list, Frame.Fill(), Layout.Column(16, side: 10, top: 8, bottom: 8, widens: true));
        _letter = Kit.Node(_card, "Letter", Frame.Fill(Side, 34, Side, 112));
        Frame below = new(Frame.BottomLeft, Frame.BottomRight, Frame.Top, new(0, -20), new(-200, 88));
        _redeem = Kit.Button(_list, "Button_Blue", below, "兑换码", 40, UIRedeem.Open, "Redeem").Object;
        _close = Kit.Close(_card, OnBackButtonPressed);
        page.Add(new EachSecond(Look));
    }

    /// <summary>Letters come and go while somebody looks for them or reads them.</summary>
    void Look()
    {
        ShowSwitched();
        if (_selectedMail is null && !_listed.SequenceEqual(Mails.GetAllEmailMessage()))
            ShowEmailListItem();
        else if (_selectedMail is { } mail && _offered != StateOf(mail))
            AddDeed(mail);
    }

    void ShowSwitched() => _redeem.Active = SwitchStateContralData.GetSwitchByType(SwitchStateContralData.SwitchState.RedeemCode);

    (int, bool) StateOf(MailMessage mail) => (mail.State, mail.IsOver && !_watched.Contains(mail.MailId));

    public void ShowDialog()
    {
        Show();
        ZPKeldaStoreManager.Instance.OnPurchaseCompleted -= BuyGiftSuccess;
        ZPKeldaStoreManager.Instance.OnPurchaseCompleted += BuyGiftSuccess;
        Reports.Send("IntoPage", ("邮箱页面", ""));
        ShowEmailListItem();
    }

    public override void Hide()
    {
        base.Hide();
        ZPKeldaStoreManager.Instance.OnPurchaseCompleted -= BuyGiftSuccess;
        Reports.Send("ExitPage", ("邮箱页面", ""));
    }

    /// <summary>Called when the player has bought what the letter offers.</summary>
    void BuyGiftSuccess(string product, List<RewardData> given)
    {
        if (_selectedMail is { Gift: { } gift } && gift.ProductId == product)
            ShowEmailListItem();
    }

    /// <summary>From a letter back to all of them.</summary>
    public override void OnBackButtonPressed()
    {
        if (_selectedMail is { Kind: MailMessage.MailMessageType.AddQQGroupMessage })
            Reports.Send("MailDialog", ("closeqqgroup", ""));
        if (_selectedMail is null)
            Hide();
        else
            ShowEmailListItem();
    }

    void ShowEmailListItem()
    {
        CancelDelay();
        (_selectedMail, _main) = (null, null);
        (_list.Active, _letter.Active) = (true, false);
        _title.Text = Strings.Txt("UI_Email");
        ShowSwitched();
        var rows = _rows.Content!.Object;
        rows.DestroyChildrenNow();
        _listed = Mails.GetAllEmailMessage();
        foreach (var mail in _listed)
            AddRow(rows, mail);
        if (rows.Children.Count == 0)
            Kit.Text(rows, Strings.Txt("UI_noMail"), Frame.At(Frame.Top, 0, 0, 400, 200), 40, Kit.Quiet, name: "Empty");
        Fit(_rows);
    }

    /// <summary>The card ends below what stands on it.</summary>
    void Fit(ScrollView list)
    {
        Arranger.ArrangeBelow(Page);
        float rest = _card.Area!.Size.Y - list.View.Size.Y;
        _card.Area.Size = new(Width, Math.Clamp(rest + list.Content!.Size.Y, LeastHeight, Height));
    }

    void AddRow(SceneObject rows, MailMessage mail)
    {
        bool isRead = MailManager.IsOpen(mail.MailId),
            hasGift = mail.CanBeClaimed && (mail is { IsLink: false, Gift: not null } || mail.Rewards.Count > 0),
            // A letter counts as done once it was read and holds no gift; an offer for money does not keep it open.
            isDone = isRead && (!hasGift || mail.Gift is not null);
        var place = Frame.At(Frame.Top, 0, 0, Width - 2 * Side, RowHeight);
        var button = Kit.Button(rows, isDone ? "Card_Wood" : "Card_Gold", place, () => OnEmailItem(mail), "Mail" + mail.MailId);
        if (!isDone)
            _main ??= button;
        var row = button.Object;
        Kit.Picture(row, hasGift ? "Gift" : "Mail", Frame.At(Frame.Left, 18, 2, 88, 88), "Icon");
        Kit.Text(row, mail.Title, Frame.Fill(126, 48, 70, 12), 38, isDone ? Kit.Pale : Kit.Light, Frame.Left, "Title");
        Kit.Text(
            row,
            $"{SenderOf(mail)}    {DateOf(mail)}",
            Frame.Fill(126, 14, 20, 78),
            25,
            isDone ? Kit.Pale : Kit.Quiet,
            Frame.Left,
            "Sender"
        );
        if (mail.Deadline is > 0 and var end && end - ServerTimeManager.CurrentTimeStamp <= Ending)
            Kit.Text(row, "即将过期", Frame.Fill(400, 14, 76, 78), 25, Kit.Gold, Frame.Right, "Ending");
        if (!isRead)
            Kit.Picture(row, "New", Frame.At(Frame.Right, -16, 0, 54, 54), "New");
    }

    static string SenderOf(MailMessage mail) =>
        Strings.Txt("UI_Sender") + Strings.Txt(mail.Sender == MailMessage.MailType.System ? "UI_System" : "UI_User");

    static string DateOf(MailMessage mail) => Epoch.Date(mail.StartTime).ToLocalTime().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    void OnEmailItem(MailMessage mail)
    {
        MailManager.MarkOpen(mail.MailId);
        Reports.Send("mail", ("readmail", mail.Title));
        _selectedMail = mail;
        (_list.Active, _letter.Active) = (false, true);
        _title.Text = mail.Title;
        _letter.DestroyChildrenNow();
        Kit.Text(_letter, $"{SenderOf(mail)}    {DateOf(mail)}", Frame.Above(36), 25, Kit.Quiet, name: "Sender");
        // A letter that only links to a page of the store shows none of the goods: the page tells what it sells.
        var gifts =
            mail is { IsLink: false, Gift: { } offer } ? offer.Goods.ConvertAll(StoreItemInfo.RewardOf)
            : mail.CanBeClaimed || mail.Kind == MailMessage.MailMessageType.AnnexeMessage ? mail.Rewards
            : [];
        float bottom = 130 + (gifts.Count > 0 ? AddGifts(gifts) + 30 : 0);
        var paper = Kit.List(_letter, Frame.Fill(8, bottom, 8, 56), Layout.Column(widens: true), name: "Paper");
        Kit.Paragraph(paper.Content!.Object, mail.Content, Width - 2 * Side - 16, 31, align: Frame.TopLeft, name: "Content");
        (_deed, _hasGifts) = (null, gifts.Count > 0);
        AddDeed(mail);
        _countdown = Kit.Text(_letter, "", Frame.Below(34, 104), 26, Kit.Quiet, name: "Countdown");
        CancelDelay();
        if (mail.Sender == MailMessage.MailType.System && (mail.DeleteTime > 0 || mail is { IsChargePushMail: true, EndTime: > 0 }))
            Repeat(0, 1, ShowTimeLeft);
        Fit(paper);
    }

    /// <summary>Shows the gifts, and tells how high they stand.</summary>
    float AddGifts(List<RewardData> gifts)
    {
        int rows = gifts.Count > MostInARow ? 2 : 1,
            columns = (gifts.Count + rows - 1) / rows;
        // Many gifts move together.
        float side = MathF.Min(GiftSize, (Width - 2 * Side - 24) / columns - GiftGap),
            height = MathF.Max(GiftSize, rows * (side + GiftGap) - GiftGap) + 40;
        var well = Kit.Picture(_letter, "Plate_Well", Frame.Below(height, 146), "Gifts").Object;
        var row = Kit.Grid(well, "Row", Frame.Fill(), columns, GiftGap);
        foreach (var gift in gifts)
        {
            var cell = Kit.Picture(row, "Card_Wood", Frame.Sized(side), "Gift").Object;
            RewardLook.Show(cell, gift, Frame.At(Frame.Middle, 0, side * 0.11f, side * 0.58f, side * 0.58f));
            var place = Frame.Below(side * 0.28f, side * 0.05f, 4);
            Kit.Text(cell, RewardLook.IsThing(gift.Type) ? "x1" : $"x{gift.Value:#,##0}", place, side * 0.235f, Kit.Gold);
        }
        return height;
    }

    void AddDeed(MailMessage mail)
    {
        _offered = StateOf(mail);
        _deed?.Destroy();
        bool isOpen = mail.CanBeClaimed && !_offered.IsOver,
            canClaim = isOpen && _hasGifts;
        var (text, clicked) = mail.Kind switch
        {
            MailMessage.MailMessageType.JumpUrlMessage => (Strings.Txt(canClaim ? "UI_MailJumpUrlWithBonus" : "UI_MailJumpUrl"), () =>
                JumpUrl(mail, canClaim)
            ),
            MailMessage.MailMessageType.LabelMessage => (Strings.Txt("UI_FreePlayerLotteryButton_2"), OnOKClick),
            MailMessage.MailMessageType.AddQQGroupMessage => (Strings.Txt("UI_AddQQGroup"), () => AddQQGroup(mail)),
            MailMessage.MailMessageType.ChargePushMessage when mail.Gift is { } gift && isOpen => (
                string.Format(Strings.Txt("CS_gift_buy_Price"), $"{gift.Price:0.00}"),
                () => OnBuyGift(gift)
            ),
            MailMessage.MailMessageType.ChargePushMessage when isOpen && !_hasGifts => (
                Strings.Txt("UI_FreePlayerLotteryButton_2"),
                ShowEmailListItem
            ),
            _ when canClaim => (Strings.Txt("UI_Receive"), mail.IsVideo ? () => OnVideo(mail) : () => OnReceive(mail)),
            _ => (Strings.Txt(mail.IsClaimed ? "UI_Received" : "UI_Expired"), (Action?)null),
        };
        string plate =
            clicked is null ? "Button_Dark"
            : mail.IsVideo ? "Button_Blue"
            : "Button_Green";
        var place = Frame.At(Frame.Bottom, 0, 0, 360, 100);
        var deed = Kit.Button(_letter, plate, place, text, mail.IsVideo ? "Video" : null, 48, clicked, "Deed");
        _deed = deed.Object;
        deed.IsInteractable = clicked is not null;
        _main = clicked is null ? null : deed;
    }

    void ShowTimeLeft()
    {
        if (_selectedMail is not { } mail)
            return;
        var left = TimeSpan.FromSeconds(Math.Clamp(mail.Deadline - ServerTimeManager.CurrentTimeStamp, 0, int.MaxValue));
        string time =
            left.Days > 0 ? string.Format(Strings.Txt("UI_time_day"), left.Days) : $"{left.Hours:00}.{left.Minutes:00}.{left.Seconds:00}";
        _countdown.Text = "倒计时: " + time;
    }

    /// <summary>Called when the player has read a letter without a gift.</summary>
    void OnOKClick()
    {
        Reports.Send("MailDialog", ("onokclick", ""));
        ShowEmailListItem();
    }

    void OnReceive(MailMessage mail)
    {
        if (Mails.GetingPrize)
        {
            UISimpleMessageMgr.ShowMessage("此邮件附件已经领取过,请查证!");
            return;
        }
        Mails.Claim(mail, isEarned: _watched.Contains(mail.MailId), ended: isGiven =>
        {
            if (isGiven)
                AddQQGroup(mail);
            // By now the player may be reading another one.
            if (isGiven && IsShown && _selectedMail == mail)
                ShowEmailListItem();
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
        if (ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID(gift.ProductId) is { } item)
            UIStoreProductPreviewWidget.Open(item, "Mail");
    }

    /// <summary>The group meets in another program, which takes its number.</summary>
    static void AddQQGroup(MailMessage mail)
    {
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
                _watched.Add(mail.MailId);
                Reports.Send("MailDialog", ("FinishVideo", ""));
                OnReceive(mail);
            });
    }

    void JumpUrl(MailMessage mail, bool canClaim)
    {
        if (canClaim)
            OnReceive(mail);
        Reports.Send("MailDialog", ("jumpurl", ""));
        string link = mail.Extras.JumpUrl is { Length: > 0 } own ? own : PlatformGameSettings.PublisherPageURL;
        // Some letters name pages that only a telephone has.
        if (!Links.Open(link.StartsWith("url", StringComparison.Ordinal) ? link[3..] : link))
            UISimpleMessageMgr.ShowMessage("这个页面暂时打不开。");
    }
}
