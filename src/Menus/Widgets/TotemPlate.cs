namespace Zephyrine;

/// <summary>The totem of the day and how many of it are found; it glows while its buff lasts.</summary>
public sealed class TotemPlate : Component
{
    RemotePicture _icon = null!;
    Label _count = null!;
    SceneObject _glow = null!,
        _lock = null!;

    /// <param name="pressed">Without it, the totem of the day is told about.</param>
    public static TotemPlate Create(SceneObject parent, Frame frame, Action? pressed = null)
    {
        var plate = Kit.Button(
            parent,
            "Plate_Pill",
            frame,
            pressed
                ?? (static () => WorldInfo.UISystemController?.Show<UIDailyCollectablesDialogWidget>(d => d.ShowDialog(), DialogTurn.Now)),
            "Totem"
        ).Object;
        var glow = Kit.Picture(plate, "Glow", Frame.At(Frame.Top, 0, 8, 120, 120), "Shine");
        glow.Tint = Color.Hex("FFE070");
        Kit.Text(plate, "今日图腾", Frame.Above(28, -10, 6), 24, Kit.Quiet);
        return plate.Add(
            new TotemPlate
            {
                _glow = glow.Object,
                _icon = RemotePicture.Create(plate, Frame.At(Frame.Top, 0, -35, 48, 48)),
                _count = Kit.Text(plate, "", Frame.Below(28, 8, 6), 24, Kit.Gold),
                _lock = Kit.Picture(plate, "Lock", Frame.At(Frame.Top, 0, -42, 52, 52)).Object,
            }
        );
    }

    /// <summary>Hidden until totems are open to the player.</summary>
    /// <param name="canBeLocked">It stands there before, too, and a press tells what opens them.</param>
    public void ShowToday(bool canBeLocked = false)
    {
        var totems = DailyCollectablesManager.Instance;
        bool isOpen = DailyCollectablesManager.IsDailyCollectablesEnabled(CheckFTUE: true);
        Object.Active = isOpen || canBeLocked && DailyCollectablesManager.IsDailyCollectablesEnabled(CheckFTUE: false);
        (_lock.Active, _icon.Object.Active) = (!isOpen, isOpen);
        if (!isOpen)
        {
            (_count.Text, _glow.Active) = ("", false);
            return;
        }
        _icon.Show($"Totems/{GameProfile.GetActiveUserData().DCPickedTotemData.iconName}.png");
        _count.Text = $"{Math.Min(totems.FoundToday, totems.WantedToday)}/{totems.WantedToday}";
        _glow.Active = totems.CheckIfTotemBuffActivated();
    }
}
