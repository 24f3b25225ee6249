/*
 * Keeps one button for each of the two potion places in step with the run. Create puts the
 * component on its node, and Make builds both slots once; from then on Update reads the game, the
 * player's profile and PotionsManager afresh and sets each button's visibility, ring and icon. A
 * click or key only calls PotionsManager.Use, and its effect shows at the next Update.
 */
namespace Zephyrine;

/// <summary>The two potions that the player has with him, and how long the one that works still lasts.</summary>
public sealed class PotionButtons(SceneObject node) : Component
{
    readonly record struct Slot(PotionEquipType Place, Button Button, Picture Ring, SceneObject Look);

    /// <summary>
    /// The second button stands 138 units up; at a height of 112, that leaves a gap of 26.
    /// </summary>
    readonly Slot[] _slots = [Make(node, PotionEquipType.Primary, Key.Digit1, 0), Make(node, PotionEquipType.Secondary, Key.Digit2, 138)];

    public static PotionButtons Create(SceneObject sheet)
    {
        var node = Kit.Node(sheet, "Potions", Frame.At(Frame.BottomRight, -14, 150, 124, 280));
        return node.Add(new PotionButtons(node));
    }

    static Slot Make(SceneObject node, PotionEquipType place, Key key, float y)
    {
        var button = Kit.Button(node, "Button_Wood", Frame.At(Frame.Bottom, 0, y, 112, 112), name: place.ToString());
        button.Clicked = () => PotionsManager.Instance.Use(place);
        var ring = Kit.Picture(button.Object, "GoldFrame", Frame.Sized(126), "Ring");
        ring.FillWay = FillWay.Clockwise;
        var look = Kit.Node(button.Object, "Look", Frame.Fill());
        KeyCap.Put(button, key);
        return new(place, button, ring, look);
    }

    protected override void Update()
    {
        var potions = PotionsManager.Instance;
        var game = ZPWorldInfo.RunnerGame;
        var runner = game?.Stage.TheRunner;
        bool isRunning =
            runner is not null && game is { InProgress: true, IsIntroActive: false, IsPaused: false, Tutorials.IsActive: false };
        var zone = isRunning ? runner!.TrackMgr.GetActiveZoneInfo() : null;
        foreach (var (place, button, ring, look) in _slots)
        {
            // Null outside a run, which hides the button below before the runner, possibly null
            // too, is looked at.
            var stack = isRunning ? GameProfile.GetActiveUserData().GetPotionDataForEquipType(place) : null;
            button.Object.Active = stack is not null && potions.CanDrink(runner!, stack.ptype) && potions.WorksIn(zone, stack.ptype);
            if (!button.Object.Active)
                continue;
            // In a pause, the player may have packed another potion in its place.
            bool works = potions.ActivePotionType == stack!.ptype;
            ring.Object.Active = works;
            // With 3 of 12 seconds left the ring is a quarter full; a duration of 0 gives a full
            // ring instead of a division by zero.
            ring.Fill = potions.Duration > 0 ? potions.TimeLeft / potions.Duration : 1;
            // While any potion works, neither button can be pressed.
            button.IsInteractable = potions.ActivePotionType == EPotiontype.None && stack.PotionCount > 0;
            // The working potion keeps its usual icon although its button is locked; the other one
            // gets the disabled icon.
            look.Show((stack.ptype, works || button.IsInteractable, stack.PotionCount), Draw);
        }
    }

    static void Draw(SceneObject look, (EPotiontype Potion, bool IsOfUse, int Count) told)
    {
        string icon = PotionsManager.GetPotionIconName(told.Potion, disabled: !told.IsOfUse);
        Kit.Picture(look, icon, Frame.At(Frame.Middle, 0, 3, 88, 88), "Icon");
        string count = UIUtilities.FormatBadgeNotifications(told.Count);
        Kit.Text(look, count, Frame.At(Frame.BottomRight, -12, 8, 70, 44), 36, Kit.Light, Frame.Right, "Count");
    }
}
