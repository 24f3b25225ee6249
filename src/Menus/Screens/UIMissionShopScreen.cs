/*
 * Lays out the tasks page: a head with the chest, the keys and one button, and below it a list of
 * mission cards. Build hands each changing part two functions, one that tells a value from the
 * current player and one that draws from that value, while Refresh sets the button.
 * MissionsManager holds the rules for keys and chests; the page itself changes only the Seen mark
 * of a mission and asks for the refill of awarded ones.
 */
namespace Zephyrine;

/// <summary>The tasks that pay keys, and the chest that keys open.</summary>
[Menu("FE_Missions")]
public sealed class UIMissionShopScreen : ZPMenu
{
    /// <summary>
    /// HeadTop is negative because it is an offset downwards, while ListTop is a positive distance
    /// from the top, hence the minus: BarHeight + 14 + 336 + 14 puts the list 14 below the head.
    /// </summary>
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

    DeedButton _open = null!;

    protected override string Title => "任务";

    static PlayerStats Player => GameProfile.GetActiveUserData();

    protected override void Build(SceneObject page)
    {
        var head = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, HeadTop, Width, HeadHeight), "Head").Object;
        Kit.Picture(head, "Plate_Sky", Frame.At(Frame.Left, 24, 0, 270, HeadHeight - 48), "Sky")
            .Object.Draw(static () => CanOpen, DrawChest);
        var side = Kit.Node(head, "Side", Frame.Fill(306, 20, 20, 16));
        Kit.Node(side, "Task", Frame.Fill())
            .Draw(
                static () => (Player.MissionKeyCount, MissionsManager.KeysRequired, MissionsManager.AreMissionsComplete(Player)),
                DrawTask
            );
        _open = DeedButton.Create(side, Frame.At(Frame.Bottom, 0, 52, 310, 96), 44, "Open");
        Kit.Node(side, "Next", Frame.Below(36, 4)).Draw(static () => Time.Today, DrawNext);
        Kit.List(page, Frame.Column(Width, top: ListTop), Layout.Column(Gap, bottom: 40), name: "Missions")
            .Content!.Object.Draw(TellMissions, DrawMissions);
    }

    /// <summary>
    /// Asks for chests, not keys, so the picture of the chest and the button in Refresh follow the
    /// same condition.
    /// </summary>
    static bool CanOpen => MissionsManager.GetChestCount(Player) > 0;

    protected override void Refresh()
    {
        if (CanOpen)
            _open.Offer("Button_Green", "打开", static () => MissionsManager.OpenChest(Player));
        else
            _open.Count(Player.MissionKeyCount, MissionsManager.KeysRequired, "Key");
    }

    /// <summary>
    /// Takes the date as its told value, so the countdown aims at one day after it and a new date
    /// gives a new target.
    /// </summary>
    static void DrawNext(SceneObject place, DateTime today) =>
        Kit.Text(place, "", Frame.Fill(), 26, Kit.Quiet).CountTo(today.AddDays(1), "新任务: ");

    static (int ID, GoalLook Look)[] TellMissions()
    {
        // Telling the value also changes the player: awarded missions are replaced first, so that
        // the list read next already holds their successors.
        MissionsManager.RefillAwardedActiveMissions(Player);
        return
        [
            .. MissionsManager.GetSortedMissionsList(Player).Select(static mission => (mission.ID, GoalLook.Of(mission, inPlay: false))),
        ];
    }

    /// <summary>Shows the missions; new ones slide in, once.</summary>
    static void DrawMissions(SceneObject rows, (int ID, GoalLook Look)[] missions)
    {
        // Counts only the cards that slide, so old missions between new ones add no delay.
        int fresh = 0;
        foreach (var (id, look) in missions)
        {
            var place = Kit.Node(rows, $"Mission {id}", Frame.At(Frame.Top, 0, 0, Width, GoalCard.Height));
            var card = GoalCard.Create(place, Width);
            card.Show(look);
            // A mission that is not among the active ones, was seen before or is already awarded
            // stays where it was placed.
            if (Player.MissionsActive.Find(mission => mission.ID == id) is not { Seen: false, Awarded: false } mission)
                continue;
            // Marked as soon as it is drawn; otherwise the next drawing of the list would slide
            // the card in again.
            mission.Seen = true;
            var area = card.Object.Area!;
            // Moved out by 1312 at once, as a card that waits for its turn would otherwise stand
            // in its place until its tween begins.
            area.Position = new(-2 * Width, 0);
            // The first new card starts at 0 s, the second at 0.12 s, the third at 0.24 s, each
            // taking 0.35 s.
            Tween.To(card, -2 * Width, 0, SlideSeconds, x => area.Position = new(x, 0)).With(Ease.OutCubic).After(fresh++ * SlideGap);
        }
    }

    static void DrawTask(SceneObject side, (int Keys, int Needed, bool IsDone) told)
    {
        string task = told.IsDone ? "今天的任务都完成了！" : $"{told.Needed}把钥匙，开任务宝箱";
        Kit.Text(side, task, Frame.Above(44, -4), 32, Kit.Quiet);
        // The row shrinks when its keys are wider than it is, and never grows: 5 keys need 5 * 86
        // - 10 = 420, so a row 300 wide is scaled to about 0.71.
        var keys = Kit.Row(side, "Keys", Frame.Above(KeySize, -56), KeyGap);
        // A configuration may ask for many keys.
        keys.LocalScale = new(MathF.Min(1, keys.Area!.Size.X / (told.Needed * (KeySize + KeyGap) - KeyGap)));
        // Draws as many keys as are needed, not as are held: with 2 of 3 the last is tinted as
        // missing, and keys beyond the need do not show.
        for (int i = 0; i < told.Needed; i++)
            Kit.Picture(keys, "Key", Frame.Sized(KeySize), tint: i < told.Keys ? Color.White : _missing);
    }

    static void DrawChest(SceneObject sky, bool canOpen)
    {
        Rays.Create(sky, Frame.Sized(262));
        var view = Kit.Model(sky, Frame.Fill(), share: 0.66f);
        (view.Heading, view.Down) = (160, 14);
        // The model is shown in either case, as Show runs before canOpen is tested; only a chest
        // that can be opened moves.
        if (view.Show(Resources.Load<SceneObject>("Models/ChestGold")) is { } chest && canOpen)
            chest.Get<AnimationPlayer>()?.Play("Idle");
    }
}
