namespace Zephyrine;

/// <summary>The totem of the day: how many are found, what all of them bring, and when the next day begins. It has a help of its own.</summary>
public sealed class UIDailyCollectablesDialogWidget : Dialog
{
    const float Width = 600,
        Height = 1010,
        GiftWidth = 254,
        GiftHeight = 84;

    ModelView _view = null!;
    Label _count = null!,
        _buff = null!,
        _state = null!;
    Slider _progress = null!;
    Gift _scrolls = null!,
        _moreScrolls = null!;
    Label _hint = null!;
    Button _ok = null!;
    SceneObject _shop = null!,
        _open = null!;
    Button _help = null!;
    HintCard _locked = null!;
    CharacterGift _character = null!;
    UGUIDigitalCountdownTimer _perk = null!,
        _day = null!;
    SceneObject? _shown;

    /// <summary>Something that the totems of the day bring, ticked off when it is earned.</summary>
    sealed record Gift(SceneObject Object, Label Text, SceneObject Tick)
    {
        public static Gift Create(SceneObject card, float x)
        {
            var well = Kit.Picture(card, "Plate_Well", Frame.At(Frame.Top, x, -690, GiftWidth, GiftHeight), "Gift").Object;
            Kit.Picture(well, "Scroll_Icon", Frame.At(Frame.Left, 12, 0, 60, 60));
            var tick = Kit.Picture(well, "Check", Frame.At(Frame.TopRight, 10, 12, 46, 46), "Tick");
            return new(well, Kit.Text(well, "", Frame.Fill(78, 8, 12, 8), 32, Kit.Light), tick.Object);
        }

        public void Show(int scrolls, bool isEarned)
        {
            Text.Text = $"+{scrolls} 卷轴";
            Tick.Active = isEarned;
        }
    }

    /// <summary>The character that all totems together earn, and how far the player is on the way.</summary>
    sealed record CharacterGift(SceneObject Object, RemotePicture Portrait, Slider Way, Label Count)
    {
        public static CharacterGift Create(SceneObject card)
        {
            var well = Kit.Picture(
                card,
                "Plate_Well",
                Frame.At(Frame.Top, 0, -686, 2 * GiftWidth + 16, GiftHeight + 8),
                "Character"
            ).Object;
            var portrait = RemotePicture.Create(well, Frame.At(Frame.Left, 12, 2, GiftHeight, GiftHeight), "Portrait");
            var way = Kit.Bar(well, "Bar_Gold", Frame.At(Frame.Right, -20, 0, 2 * GiftWidth - GiftHeight - 40, 44));
            return new(well, portrait, way, Kit.Text(way.Object, "", Frame.Fill(8, 2, 8, 4), 30, Kit.Light, name: "Count"));
        }

        public void Show(CharacterData character, int have, int need)
        {
            Portrait.Show(character.BuildPortraitURL());
            Way.SetQuietly(Math.Clamp((float)have / need, 0, 1));
            Count.Text = $"{have}/{need}";
        }
    }

    static DailyCollectablesManager Totems => DailyCollectablesManager.Instance;

    public override Control? Main => _ok;

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Middle, 0, 0, Width, Height), "Card").Object;
        Kit.Text(card, "今日图腾", Frame.Above(80, -20), 62, Kit.Gold, name: "Title");
        _locked = HintCard.Create(card, Width - 60, -136, 680);
        _open = Kit.Node(card, "Open", Frame.Fill());
        var sky = Kit.Picture(_open, "Plate_Sky", Frame.Above(340, -112, 30), "Sky").Object;
        Kit.Picture(sky, "Rays", Frame.At(Frame.Middle, 0, 0, 330, 330));
        _view = Kit.Model(sky, Frame.Fill(), share: 0.82f);
        _view.Spin = 24;
        _progress = Kit.Bar(_open, "Bar_Gold", Frame.Above(48, -474, 70));
        _count = Kit.Text(_progress.Object, "", Frame.Fill(8, 2, 8, 4), 34, Kit.Light, name: "Count");
        _buff = Kit.Text(_open, "", Frame.Above(50, -538, 30), 38, Kit.Gold, name: "Buff");
        _state = Kit.Text(_open, "", Frame.Above(40, -596, 30), 28, Kit.Quiet, name: "State");
        _perk = Kit.Text(_open, "", Frame.Above(40, -640, 30), 28, Kit.Quiet, name: "Perk").Object.Add<UGUIDigitalCountdownTimer>();
        _day = Kit.Text(_open, "", Frame.Above(38, -836, 30), 26, Kit.Quiet, name: "Day")
            .Object.Add(new UGUIDigitalCountdownTimer { TimerLeadInText = "新图腾: " });
        _help = Kit.Button(_open, "Button_Wood", Frame.At(Frame.TopRight, -24, -26, 64, 64), icon: "Question", name: "Help");
        _character = CharacterGift.Create(_open);
        (_scrolls, _moreScrolls) = (Gift.Create(_open, -GiftWidth / 2 - 8), Gift.Create(_open, GiftWidth / 2 + 8));
        _hint = Kit.Text(_open, "", Frame.Above(40, -786, 30), 28, Kit.Quiet, name: "Hint");
        var buttons = Kit.Node(card, "Buttons", Frame.Below(96, 32, 36));
        buttons.Add(
            new Layout
            {
                Columns = 0,
                Gap = new(16, 0),
                Align = Frame.Middle,
            }
        );
        _shop = Kit.Button(
            buttons,
            "Button_Orange",
            Frame.At(Frame.Middle, 0, 0, 256, 96),
            "卷轴商店",
            size: 42,
            clicked: OnShopButtonPressed,
            name: "Shop"
        ).Object;
        _ok = Kit.Button(
            buttons,
            "Button_Green",
            Frame.At(Frame.Middle, 0, 0, 256, 96),
            "好的",
            size: 46,
            clicked: OnBackButtonPressed,
            name: "OK"
        );
        page.Add(new EachSecond(Refresh));
    }

    public void ShowDialog()
    {
        Show();
        Reports.Send("totems", ("totemsclick", ""));
        Refresh();
        if (_open.Active && !ZPMenu.Explain(FTUEScreen.DailyTotems))
            TellOfScrolls();
    }

    void Refresh()
    {
        Totems.RefreshDailyCollectables();
        _locked.ShowLock(FTUEModule.DCM, "Relic");
        _open.Active = !_locked.Object.Active;
        if (!_open.Active)
        {
            _shop.Active = false;
            return;
        }
        if (_shown != Totems.Model && _view.Show(_shown = Totems.Model) is { } totem)
        {
            // Shadow and sparks help to see a totem from afar on the road; from near they are too much.
            if (totem.Find("Shadow") is { } shadow)
                shadow.Active = false;
            foreach (var sparks in totem.AllBelow<ParticleSystem>())
                sparks.IsEnabled = false;
        }
        UpdateDailyCollectablesView();
        _help.Clicked = ZPMenu.HelpWith(FTUEScreen.DailyTotems);
        _help.Object.Active = _help.Clicked is not null;
    }

    /// <summary>Tells the player once of the scrolls that lie ready for him, or of the shop that takes them.</summary>
    internal static void TellOfScrolls()
    {
        var (player, profile) = (GameProfile.GetActiveUserData(), GameProfile.SharedInstance.ProfileData);
        player.GiveAwayScrollsOnFirstLaunch();
        if (profile.HasSeenDCM2UpdatePopup || !player.DefaultScrollsGiven)
            return;
        profile.HasSeenDCM2UpdatePopup = profile.HasSeenDCMDialogFTUEPopup = true;
        ZPPersistentData.Instance.SetDelayedSerialize();
        WorldInfo.UISystemController?.Tell(
            "卷轴奖励",
            $"恭喜获得 {ConfigData.Latest<ScrollsConfigdata>().ScrollsGiveAway} 卷轴!\n 你可以通过收集图腾方式来兑换卷轴,解锁更多角色!",
            "收集"
        );
    }

    void OnShopButtonPressed()
    {
        Hide();
        WorldInfo.UISystemController?.PushMenu("UGUIScrollStoreScreen");
    }

    void UpdateDailyCollectablesView()
    {
        var player = GameProfile.GetActiveUserData();
        var group = player.DCPickedGroupData;
        int wanted = Totems.WantedToday,
            found = Math.Min(Totems.FoundToday, wanted);
        bool isActive = Totems.CheckIfTotemBuffActivated(),
            isComplete = Totems.IsTotemColletedForDay;
        _progress.SetQuietly((float)found / wanted);
        _count.Text = $"{found}/{wanted}";
        bool hasScrolls = ShowGifts(player, isComplete);
        _buff.Text = $"+{(isComplete && !isActive ? 0 : group.buffDuration)}{(hasScrolls ? "分钟" : "分")} {group.buffDescription}";
        _state.Text =
            isActive ? "激活"
            : !isComplete ? "在路上找到五个图腾,就能得到它"
            : hasScrolls ? "已到期"
            : "已过期";
        _perk.Object.Active = isActive;
        if (isActive)
        {
            _perk.TimerLeadInText = "还剩 ";
            _perk.StartCountdownTimer(Totems.GetPerkEndTime(), DateTimeKind.Local);
        }
        _day.StartCountdownTimer(Time.Today.AddDays(1), DateTimeKind.Local);
    }

    /// <summary>Scrolls, or where there are none the character that all totems together earn.</summary>
    bool ShowGifts(PlayerStats player, bool isComplete)
    {
        bool hasScrolls = ScrollsManager.IsScrollsEnabled(CheckFTUE: true);
        var character = hasScrolls ? null : TotemCharacter.GetOffered(player);
        _shop.Active = _scrolls.Object.Active = hasScrolls;
        // More scrolls are offered only when the totems of the day are found, and not on every day.
        bool hasMore = _moreScrolls.Object.Active = hasScrolls && isComplete && player.ExtraTotemToCollect > 0;
        _scrolls.Object.Area!.Position = new(hasMore ? -GiftWidth / 2 - 8 : 0, _scrolls.Object.Area.Position.Y);
        _character.Object.Active = character is not null;
        _hint.Text = "";
        _scrolls.Show(DailyCollectablesManager.ScrollReward, isComplete);
        if (hasMore)
        {
            _moreScrolls.Show(player.ExtraScrollReward, player.ExtraTotemsCollected >= player.ExtraTotemToCollect);
            _hint.Text = $"收集超过 {player.ExtraTotemToCollect} 图腾来兑换卷轴";
        }
        else if (character is not null)
        {
            int need = character.Price!.Cost;
            _character.Show(character, player.TotalTotemsCollectedForCharReward, need);
            _hint.Text = $"期限内收集到{need}卷轴可以解锁{character.Label}";
        }
        return hasScrolls;
    }
}
