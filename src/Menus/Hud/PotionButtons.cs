namespace Zephyrine;

/// <summary>The two potions that the player has with him, and how long the one that works still lasts.</summary>
public sealed class PotionButtons : Component
{
    const int MostShown = 99;

    sealed class Slot(PotionEquipType place, Key key)
    {
        public readonly PotionEquipType Place = place;
        public readonly Key Key = key;
        public Button Button = null!;
        public Picture Icon = null!,
            Ring = null!;
        public Label Count = null!;
        public (EPotiontype, bool, int) Shown;
    }

    readonly Slot[] _slots = [new(PotionEquipType.Primary, Key.Digit1), new(PotionEquipType.Secondary, Key.Digit2)];

    public static PotionButtons Create(SceneObject sheet)
    {
        var node = Kit.Node(sheet, "Potions", Frame.At(Frame.BottomRight, -14, 150, 124, 280));
        var buttons = node.Add<PotionButtons>();
        for (int i = 0; i < buttons._slots.Length; i++)
            buttons.Build(buttons._slots[i], node, i * 138);
        return buttons;
    }

    void Build(Slot slot, SceneObject node, float y)
    {
        slot.Button = Kit.Button(node, "Button_Wood", Frame.At(Frame.Bottom, 0, y, 112, 112), name: slot.Place.ToString());
        slot.Icon = Kit.Picture(slot.Button.Object, "Mirage", Frame.At(Frame.Middle, 0, 3, 88, 88), "Icon");
        slot.Ring = Kit.Picture(slot.Button.Object, "GoldFrame", Frame.Sized(126), "Ring");
        slot.Ring.FillWay = FillWay.Clockwise;
        slot.Count = Kit.Text(slot.Button.Object, "", Frame.At(Frame.BottomRight, -12, 8, 70, 44), 36, Kit.Light, Frame.Right, "Count");
        slot.Button.Clicked = () => PotionsManager.Instance.Use(slot.Place);
        KeyCap.Put(slot.Button, slot.Key);
    }

    protected override void Update()
    {
        var potions = PotionsManager.Instance;
        var game = ZPWorldInfo.RunnerGame;
        var runner = game?.Stage.TheRunner;
        bool isRunning =
            runner is not null && game is { InProgress: true, IsIntroActive: false, IsPaused: false, Tutorials.IsActive: false };
        var zone = isRunning ? runner!.TrackMgr.GetActiveZoneInfo() : null;
        foreach (var slot in _slots)
        {
            var stack = isRunning ? GameProfile.GetActiveUserData().GetPotionDataForEquipType(slot.Place) : null;
            bool shows = stack is not null && potions.CanDrink(runner!, stack.ptype) && potions.WorksIn(zone, stack.ptype);
            slot.Button.Object.Active = shows;
            if (!shows)
                continue;
            // In a pause, the player may have packed another potion in its place.
            bool works = potions.ActivePotionType == stack!.ptype,
                isReady = potions.ActivePotionType == EPotiontype.None && stack.PotionCount > 0;
            slot.Ring.Object.Active = works;
            slot.Ring.Fill = potions.Duration > 0 ? potions.TimeLeft / potions.Duration : 1;
            slot.Button.IsInteractable = isReady;
            if (slot.Shown == (stack.ptype, isReady || works, stack.PotionCount))
                continue;
            slot.Shown = (stack.ptype, isReady || works, stack.PotionCount);
            slot.Icon.Sprite = Kit.Sprite(PotionsManager.GetPotionIconName(stack.ptype, disabled: !isReady && !works));
            slot.Count.Text = stack.PotionCount > MostShown ? MostShown + "+" : stack.PotionCount.ToString();
        }
    }
}
