/*
 * Shows what the player's two potion slots hold, and changes that choice. Refresh gathers the hint
 * and the state of both slots into one tuple and hands it to Object.Show together with Draw, which
 * paints from that tuple alone. HasRoom, Holds and Toggle are static: they work on the active
 * player's data and need no belt on screen. Toggle draws nothing, so a belt shows the change at
 * its next Refresh.
 */
namespace Zephyrine;

/// <summary>The two potions that the runner takes along.</summary>
public sealed class PotionBelt : Component
{
    const float Side = 104;

    /// <summary>
    /// The order counts: Toggle fills the first empty slot it finds here, so Primary comes before
    /// Secondary.
    /// </summary>
    static readonly PotionEquipType[] _slots = [PotionEquipType.Primary, PotionEquipType.Secondary];

    static PlayerStats Player => GameProfile.GetActiveUserData();

    public static PotionBelt Create(SceneObject parent)
    {
        var plate = Kit.Picture(parent, "Plate_Parchment", Frame.At(Frame.Top, 0, 0, WareCard.Width, 146), "Belt");
        plate.CatchesTouches = false;
        return plate.Object.Add<PotionBelt>();
    }

    public void Refresh()
    {
        string hint =
            !PotionsManager.IsPotionsEnabled ? FTUEManager.GetLockedTextForFtueModule(FTUEModule.Perks)
            : PotionsManager.AreOnSale ? "点一下药水，就能带它上路。\n最多带两种。"
            : $"到了等级 {PotionsManager.Config.TabUnlockLevel}，药水铺就开张。";
        Object.Show((hint, TellSlot(PotionEquipType.Primary), TellSlot(PotionEquipType.Secondary)), Draw);
    }

    /// <summary>Until potions are open to the player, a locked bottle says what belongs there; later the ghost of one.</summary>
    static (string Icon, float Alpha, int Count) TellSlot(PotionEquipType slot)
    {
        var stack = Player.GetPotionDataForEquipType(slot);
        bool isOpen = PotionsManager.IsPotionsEnabled;
        // Mirage only lends its picture to an empty slot. While potions are locked that is the
        // disabled icon at full strength; once they are open it is the normal icon at 0.2.
        string icon = PotionsManager.GetPotionIconName(stack?.ptype ?? EPotiontype.Mirage, disabled: stack is null && !isOpen);
        return (icon, stack is null && isOpen ? 0.2f : 1, stack?.PotionCount ?? 0);
    }

    static void Draw(SceneObject belt, (string Hint, (string, float, int) First, (string, float, int) Second) told)
    {
        // The hint gets what the slots leave over: they take 28 + 104 + 18 + 104 = 254 units from
        // the right, and 34 on the left plus a gap of 30 make up the rest of the 318 subtracted.
        var words = Frame.At(Frame.Left, 34, 2, WareCard.Width - 2 * Side - 110, 100);
        Kit.Text(belt, told.Hint, words, 30, Kit.Quiet, Frame.Left, "Hint", wraps: true);
        AddSlot(told.First, -28 - Side - 18, "Primary");
        AddSlot(told.Second, -28, "Secondary");

        void AddSlot((string Icon, float Alpha, int Count) slot, float x, string name)
        {
            var well = Kit.Picture(belt, "Plate_Well", Frame.At(Frame.Right, x, 2, Side, Side), name).Object;
            var icon = Kit.Picture(well, slot.Icon, Frame.Fill(10, 10, 10, 10), "Icon");
            (icon.CatchesTouches, icon.Tint) = (false, Color.White with { A = slot.Alpha });
            Kit.SetBadge(Kit.Badge(well), slot.Count);
        }
    }

    public static bool HasRoom => Array.Exists(_slots, static slot => Player.GetPotionDataForEquipType(slot) is null);

    public static bool Holds(EPotiontype kind) => Array.Exists(_slots, slot => Player.GetPotionDataForEquipType(slot)?.ptype == kind);

    /// <summary>Takes a kind along or leaves it at home. In a full belt the one that was packed first makes room.</summary>
    public static void Toggle(EPotiontype kind)
    {
        if (Holds(kind))
            Player.SetPotionEquipType(kind, PotionEquipType.None);
        else
        {
            // With A and B packed, choosing C moves B to Primary, and C then goes to Secondary.
            // This relies on SetPotionEquipType to displace A and leave Secondary empty; if no
            // slot were empty, Array.Find would return the enum's default value.
            if (!HasRoom && Player.GetPotionDataForEquipType(PotionEquipType.Secondary) is { } later)
                Player.SetPotionEquipType(later.ptype, PotionEquipType.Primary);
            Player.SetPotionEquipType(kind, Array.Find(_slots, static slot => Player.GetPotionDataForEquipType(slot) is null));
        }
        ZPPersistentData.Instance.SetPendingSerialize();
    }
}
