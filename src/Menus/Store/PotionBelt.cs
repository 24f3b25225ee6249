namespace Zephyrine;

/// <summary>The two potions that the runner takes along.</summary>
public sealed class PotionBelt : Component
{
    const float Height = 146,
        Side = 104,
        Ghost = 0.2f;

    static readonly PotionEquipType[] _slots = [PotionEquipType.Primary, PotionEquipType.Secondary];

    readonly Picture[] _icons = new Picture[_slots.Length];
    readonly Label[] _counts = new Label[_slots.Length];
    Label _hint = null!;

    static PlayerStats Player => GameProfile.GetActiveUserData();

    public static PotionBelt Create(SceneObject parent)
    {
        var plate = Kit.Picture(parent, "Plate_Parchment", Frame.At(Frame.Top, 0, 0, WareCard.Width, Height), "Belt");
        plate.CatchesTouches = false;
        var belt = plate.Object.Add<PotionBelt>();
        belt._hint = Kit.Text(
            plate.Object,
            "",
            Frame.At(Frame.Left, 34, 2, WareCard.Width - 2 * Side - 110, 100),
            30,
            Kit.Quiet,
            Frame.Left,
            "Hint"
        );
        belt._hint.Wraps = true;
        for (int i = 0; i < _slots.Length; i++)
        {
            var well = Kit.Picture(
                plate.Object,
                "Plate_Well",
                Frame.At(Frame.Right, -28 - (_slots.Length - 1 - i) * (Side + 18), 2, Side, Side),
                _slots[i].ToString()
            ).Object;
            belt._icons[i] = Kit.Picture(well, "Mirage", Frame.Fill(10, 10, 10, 10), "Icon");
            belt._icons[i].CatchesTouches = false;
            belt._counts[i] = Kit.Badge(well);
        }
        return belt;
    }

    public void Refresh()
    {
        _hint.Text =
            !PotionsManager.IsPotionsEnabled ? FTUEManager.GetLockedTextForFtueModule(FTUEModule.Perks)
            : PotionsManager.AreOnSale ? "点一下药水，就能带它上路。\n最多带两种。"
            : $"到了等级 {PotionsManager.Config.TabUnlockLevel}，药水铺就开张。";
        for (int i = 0; i < _slots.Length; i++)
        {
            var stack = Player.GetPotionDataForEquipType(_slots[i]);
            // Until potions are open to the player, a locked bottle says what belongs there; later the ghost of one.
            _icons[i].Tint = Color.White with { A = stack is null && PotionsManager.IsPotionsEnabled ? Ghost : 1 };
            _icons[i].Sprite = Kit.Sprite(
                PotionsManager.GetPotionIconName(
                    stack?.ptype ?? EPotiontype.Mirage,
                    disabled: stack is null && !PotionsManager.IsPotionsEnabled
                )
            );
            Kit.SetBadge(_counts[i], stack?.PotionCount ?? 0);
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
            if (!HasRoom && Player.GetPotionDataForEquipType(PotionEquipType.Secondary) is { } later)
                Player.SetPotionEquipType(later.ptype, PotionEquipType.Primary);
            Player.SetPotionEquipType(kind, Array.Find(_slots, static slot => Player.GetPotionDataForEquipType(slot) is null));
        }
        ZPPersistentData.Instance.SetPendingSerialize();
    }
}
