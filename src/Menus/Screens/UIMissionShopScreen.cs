namespace Zephyrine;

/// <summary>The tasks that pay keys, and the chest that keys open.</summary>
[Menu("FE_Missions")]
public sealed class UIMissionShopScreen : ZPMenu
{
    const float Width = 656,
        HeadTop = -ZPMenu.BarHeight - 14,
        HeadHeight = 336,
        ListTop = -HeadTop + HeadHeight + 14,
        Gap = 14,
        KeySize = 76,
        KeyGap = 10,
        SlideSeconds = 0.35f,
        SlideGap = 0.12f;
    static readonly Color _missing = Color.Hex("5A402C60");

    /// <summary>The missions that are shown, and the keys.</summary>
    (MissionData Mission, bool IsPaid)[] _listed = [];
    (int Keys, int Needed)? _counted;
    ModelView _chest = null!;
    Label _task = null!;
    SceneObject _keys = null!;
    DeedButton _open = null!;
    UGUIDigitalCountdownTimer _timer = null!;
    ScrollView _list = null!;

    protected override string Title => "任务";

    static PlayerStats Player => GameProfile.GetActiveUserData();

    protected override void Build(SceneObject page)
    {
        var head = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, HeadTop, Width, HeadHeight), "Head").Object;
        var sky = Kit.Picture(head, "Plate_Sky", Frame.At(Frame.Left, 24, 0, 270, HeadHeight - 48), "Sky").Object;
        Kit.Picture(sky, "Rays", Frame.At(Frame.Middle, 0, 0, 262, 262));
        _chest = Kit.Model(sky, Frame.Fill(), share: 0.66f);
        (_chest.Heading, _chest.Down) = (160, 14);
        var side = Kit.Node(head, "Side", Frame.Fill(306, 20, 20, 16));
        _task = Kit.Text(side, "", Frame.Above(44, -4), 32, Kit.Quiet, name: "Task");
        _keys = Kit.Node(side, "Keys", Frame.Above(KeySize, -56));
        _keys.Add(
            new Layout
            {
                Columns = 0,
                Gap = new(KeyGap, 0),
                Align = Frame.Middle,
            }
        );
        _open = DeedButton.Create(side, Frame.At(Frame.Bottom, 0, 52, 310, 96), 44, "Open");
        _timer = Kit.Text(side, "", Frame.Below(36, 4), 26, Kit.Quiet, name: "Next")
            .Object.Add(new UGUIDigitalCountdownTimer { TimerLeadInText = "新任务: " });
        _list = Kit.List(
            page,
            Frame.Fill((720 - Width) / 2, 0, (720 - Width) / 2, ListTop),
            new Layout
            {
                Gap = new(0, Gap),
                Bottom = 40,
                Align = Frame.Top,
            },
            name: "Missions"
        );
        page.Add(new EachSecond(Refresh));
    }

    public override void OnActive()
    {
        base.OnActive();
        Refresh();
    }

    void Refresh()
    {
        MissionsManager.RefillAwardedActiveMissions(Player);
        _timer.StartCountdownTimer(Time.Today.AddDays(1), DateTimeKind.Local);
        _task.Text = MissionsManager.AreMissionsComplete(Player)
            ? "今天的任务都完成了！"
            : $"{MissionsManager.KeysRequired}把钥匙，开任务宝箱";
        ShowMissions();
        ShowChest();
    }

    /// <summary>Shows the missions; new ones slide in, once.</summary>
    void ShowMissions()
    {
        var missions = MissionsManager.GetSortedMissionsList(Player).Select(static mission => (mission, mission.Awarded)).ToArray();
        if (missions.SequenceEqual(_listed))
            return;
        _listed = missions;
        var rows = _list.Content!.Object;
        rows.DestroyChildrenNow();
        int fresh = 0;
        foreach (var (mission, _) in missions)
        {
            var place = Kit.Node(rows, $"Mission {mission.ID}", Frame.At(Frame.Top, 0, 0, Width, GoalCard.Height));
            var card = GoalCard.Create(place, Width, hasMore: !mission.Awarded);
            card.Show(mission);
            if (!mission.Awarded)
            {
                Kit.Picture(card.Object, "Key", Frame.At(Frame.BottomRight, -84, 20, 60, 60)).CatchesTouches = false;
                Kit.Text(
                    card.Object,
                    $"+{mission.KeyRewardCount}",
                    Frame.At(Frame.BottomRight, -18, 26, 66, 46),
                    34,
                    Kit.Light,
                    Frame.Left
                );
            }
            if (mission.Seen || mission.Awarded)
                continue;
            mission.Seen = true;
            var area = card.Object.Area!;
            area.Position = new(-2 * Width, 0);
            Tween.To(card, -2 * Width, 0, SlideSeconds, x => area.Position = new(x, 0)).With(Ease.OutCubic).After(fresh++ * SlideGap);
        }
    }

    void ShowChest()
    {
        var (keys, needed) = (Player.MissionKeyCount, MissionsManager.KeysRequired);
        if (_counted == (keys, needed))
            return;
        _counted = (keys, needed);
        bool canOpen = MissionsManager.GetChestCount(Player) > 0;
        _keys.DestroyChildrenNow();
        // A configuration may ask for many keys.
        _keys.LocalScale = new(MathF.Min(1, _keys.Area!.Size.X / (needed * (KeySize + KeyGap) - KeyGap)));
        for (int i = 0; i < needed; i++)
            Kit.Picture(_keys, "Key", Frame.At(Frame.Middle, 0, 0, KeySize, KeySize)).Tint = i < keys ? Color.White : _missing;
        if (_chest.Show(Resources.Load<SceneObject>("Models/ChestGold")) is { } chest && canOpen)
            chest.Get<AnimationPlayer>()?.Play("Idle");
        if (canOpen)
            _open.Offer("Button_Green", "打开", static () => MissionsManager.OpenChest(Player));
        else
            _open.Offer("Button_Dark", $"{keys}/{needed}", null, "Key");
    }
}
