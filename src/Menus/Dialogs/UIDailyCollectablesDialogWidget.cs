/*
 * Shows the totem of the day on a card built once, with two parts that are drawn anew only when
 * their values change: the totem itself, and the figures that Tell gathers into a Day for DrawDay.
 * Refresh runs before the dialog shows and each second after; it decides whether the player sees
 * the lock or the content, and whether the shop is offered. The reward is either scrolls or a
 * character, depending on whether scrolls are enabled for the player.
 */
namespace Zephyrine;

/// <summary>The totem of the day: how many are found, what all of them bring, and when the next day begins. It has a help of its own.</summary>
public sealed class UIDailyCollectablesDialogWidget : Dialog
{
    const float Width = 600,
        Height = 1010,
        GiftWidth = 254,
        GiftHeight = 84;

    /// <summary>
    /// Filled by Build. Refresh uses them without a check, so Build has to run before ShowDialog.
    /// </summary>
    SceneObject _shop = null!,
        _open = null!;
    HintCard _locked = null!;

    /// <param name="PerkEnd">Null while the perk does not help.</param>
    /// <param name="Scrolls">What the totems of the day bring; null where there are no scrolls.</param>
    /// <param name="More">Totems that bring more of them: they are wanted only when the day's own are found, and not on every day.</param>
    /// <param name="Character">Whom all totems together earn where there are no scrolls; null for nobody.</param>
    readonly record struct Day(
        DateTime Date,
        int Found,
        int Wanted,
        bool IsComplete,
        string Perk,
        DateTime? PerkEnd,
        int? Scrolls,
        int More,
        int MoreScrolls,
        bool HasMore,
        string? Character,
        string? Portrait,
        int Collected,
        int Cost
    );

    static DailyCollectablesManager Totems => DailyCollectablesManager.Instance;

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.Sized(Width, Height), "Card").Object;
        Kit.Text(card, "今日图腾", Frame.Above(80, -20), 62, Kit.Gold, name: "Title");
        _locked = HintCard.Create(card, Width - 60, -136, 680);
        _open = Kit.Node(card, "Open", Frame.Fill());
        // Drawn apart from the figures and compared by Totems.Today alone, so that a change in the
        // counts does not load the model again.
        Kit.Picture(_open, "Plate_Sky", Frame.Above(340, -112, 30), "Sky").Object.Draw(static () => Totems.Today, DrawTotem);
        Kit.Node(_open, "Day", Frame.Fill()).Draw(Tell, DrawDay);
        ZPMenu.AddHelp(_open, Frame.At(Frame.TopRight, -24, -26, 64, 64), FTUEScreen.DailyTotems);
        var buttons = Kit.Row(card, "Buttons", Frame.Below(96, 32, 36), 16);
        var place = Frame.Sized(256, 96);
        _shop = Kit.Button(buttons, "Button_Orange", place, "卷轴商店", 42, OnShopButtonPressed, "Shop").Object;
        Main = Kit.Button(buttons, "Button_Green", place, "好的", 46, OnBackButtonPressed, "OK");
        page.Add(new EachSecond(Refresh));
    }

    public void ShowDialog()
    {
        // This comes first because the test below reads _open.Active, which Refresh sets.
        Refresh();
        Show();
        Reports.Send("totems", ("totemsclick", ""));
        // The word about scrolls is left out when the menu is locked or when Explain returns true,
        // so the two don't come at once.
        if (_open.Active && !ZPMenu.Explain(FTUEScreen.DailyTotems))
            TellOfScrolls();
    }

    void Refresh()
    {
        Totems.RefreshDailyCollectables();
        _locked.ShowLock(FTUEModule.DCM, "Relic");
        // Read after ShowLock, so that the lock and the content are never both active.
        _open.Active = !_locked.Object.Active;
        // The shop button stands in the row below and not under _open, so it has to be hidden by
        // itself.
        _shop.Active = _open.Active && ScrollsManager.IsScrollsEnabled(CheckFTUE: true);
    }

    /// <summary>Tells the player once of the scrolls that lie ready for him, or of the shop that takes them.</summary>
    internal static void TellOfScrolls()
    {
        var (player, profile) = (GameProfile.GetActiveUserData(), GameProfile.SharedInstance.ProfileData);
        // This has to run before the test below, which reads DefaultScrollsGiven.
        player.GiveAwayScrollsOnFirstLaunch();
        // When the scrolls are not given yet, nothing is marked as seen, and a later call can
        // still tell of them.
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

    static void DrawTotem(SceneObject sky, string totem)
    {
        Rays.Create(sky, Frame.Sized(330));
        var view = Kit.Model(sky, Frame.Fill(), share: 0.82f);
        // It faces the player by itself, as on the road.
        (view.Heading, view.CanTurn) = (0, false);
        // Without a model only the rays stay in the sky.
        if (view.Show(Totems.Model) is not { } shown)
            return;
        // Shadow and sparks help to see a totem from afar on the road; from near they are too much.
        if (shown.Find("Shadow") is { } shadow)
            shadow.Active = false;
        foreach (var sparks in shown.AllBelow<ParticleSystem>())
            sparks.IsEnabled = false;
    }

    /// <summary>
    /// Gathers all that DrawDay needs into values that can be compared. It holds dates and not the
    /// time left; otherwise the part would be drawn anew each second.
    /// </summary>
    static Day Tell()
    {
        var player = GameProfile.GetActiveUserData();
        var group = player.DCPickedGroupData;
        bool hasScrolls = ScrollsManager.IsScrollsEnabled(CheckFTUE: true),
            isComplete = Totems.IsTotemColletedForDay,
            isActive = Totems.CheckIfTotemBuffActivated();
        // Asked for only where there are no scrolls, so a Day never has both Scrolls and
        // Character.
        var character = hasScrolls ? null : TotemCharacter.GetOffered(player);
        // Once the day is complete and its perk has run out, the text promises "+0 分钟". Before
        // that it shows the whole minutes of the buff: a duration of 10 gives "+10分钟" with scrolls
        // and "+10分" without.
        string minutes = isComplete && !isActive ? "0 " : $"{(int)group.buffDuration}";
        // The values go in by position, and many neighbours are of type int, so the compiler would
        // not notice two that change places. Found is capped: 7 found of 5 wanted is shown as 5 of
        // 5. An offered character must have a price; without a character the cost is 0.
        return new(
            Time.Today,
            Math.Min(Totems.FoundToday, Totems.WantedToday),
            Totems.WantedToday,
            isComplete,
            $"+{minutes}{(hasScrolls ? "分钟" : "分")} {group.buffDescription}",
            isActive ? Totems.GetPerkEndTime() : null,
            hasScrolls ? DailyCollectablesManager.ScrollReward : null,
            hasScrolls && isComplete ? player.ExtraTotemToCollect : 0,
            player.ExtraScrollReward,
            player.ExtraTotemsCollected >= player.ExtraTotemToCollect,
            character?.Label,
            character?.BuildPortraitURL(),
            player.TotalTotemsCollectedForCharReward,
            character?.Price!.Cost ?? 0
        );
    }

    static void DrawDay(SceneObject part, Day day)
    {
        Kit.Count(part, Frame.Above(48, -474, 70), day.Found, day.Wanted, 34);
        // What is over promises nothing more.
        bool isOver = day.IsComplete && day.PerkEnd is null;
        Kit.Text(part, day.Perk, Frame.Above(50, -538, 30), 38, isOver ? Kit.Quiet : Kit.Gold).Tint = Color.White.Fade(isOver ? 0.6f : 1);
        // The order matters: a running perk comes before all else, also on a complete day. The
        // last two cases both mean a complete day whose perk is over, and differ only in wording.
        string state =
            day.PerkEnd is not null ? "激活"
            : !day.IsComplete ? "在路上找到五个图腾,就能得到它"
            : day.Scrolls is not null ? "已到期"
            : "已过期";
        Kit.Text(part, state, Frame.Above(40, -596, 30), 28, Kit.Quiet);
        if (day.PerkEnd is { } end)
            Kit.Text(part, "", Frame.Above(40, -640, 30), 28, Kit.Quiet, name: "Timer").CountTo(end, "还剩 ");
        // Counts to the start of the next day. As the date is part of Day, the change of day alone
        // has the part drawn anew.
        Kit.Text(part, "", Frame.Above(38, -836, 30), 26, Kit.Quiet, name: "Timer").CountTo(day.Date.AddDays(1), "新图腾: ");
        if (day.Scrolls is { } scrolls)
        {
            // 254 / 2 + 8 = 135, so two gifts stand with a gap of 16 between them. A single one
            // stays in the middle, at 0.
            const float aside = GiftWidth / 2 + 8;
            AddScrolls(day.More > 0 ? -aside : 0, scrolls, day.IsComplete);
            if (day.More > 0)
                AddScrolls(aside, day.MoreScrolls, day.HasMore);
        }
        else if (day.Character is not null)
        {
            // As wide as the two gifts with their gap: 2 * 254 + 16 = 524.
            var well = Kit.Picture(part, "Plate_Well", Frame.At(Frame.Top, 0, -686, 2 * GiftWidth + 16, GiftHeight + 8)).Object;
            RemotePicture.Create(well, Frame.At(Frame.Left, 12, 2, GiftHeight, GiftHeight)).Show(day.Portrait);
            Kit.Count(well, Frame.At(Frame.Right, -20, 0, 2 * GiftWidth - GiftHeight - 40, 44), day.Collected, day.Cost, 30);
        }
        // More is above 0 only with scrolls, and Character is set only without them, so at most
        // one hint fits. With neither the text stays empty.
        string hint =
            day.More > 0 ? $"收集超过 {day.More} 图腾来兑换卷轴"
            : day.Character is { } gift ? $"期限内收集到{day.Cost}卷轴可以解锁{gift}"
            : "";
        Kit.Text(part, hint, Frame.Above(40, -786, 30), 28, Kit.Quiet);

        void AddScrolls(float x, int scrolls, bool isEarned)
        {
            var well = Kit.Picture(part, "Plate_Well", Frame.At(Frame.Top, x, -690, GiftWidth, GiftHeight), "Gift").Object;
            Kit.Picture(well, "Scroll_Icon", Frame.At(Frame.Left, 12, 0, 60, 60));
            Kit.Text(well, $"+{scrolls} 卷轴", Frame.Fill(78, 8, 12, 8), 32, Kit.Light);
            if (isEarned)
                Kit.Picture(well, "Check", Frame.At(Frame.TopRight, 10, 12, 46, 46));
        }
    }
}
