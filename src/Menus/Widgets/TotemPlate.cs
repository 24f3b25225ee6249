namespace Zephyrine;

/// <summary>The totem of the day and how many of it are found; it glows while its buff lasts.</summary>
public sealed class TotemPlate : Component
{
    /// <param name="pressed">Without it, the totem of the day is told about.</param>
    public static TotemPlate Create(SceneObject parent, Frame frame, Action? pressed = null)
    {
        pressed ??= static () => WorldInfo.UISystemController?.Show<UIDailyCollectablesDialogWidget>(d => d.ShowDialog(), DialogTurn.Now);
        return Kit.Button(parent, "Plate_Pill", frame, pressed, name: "Totem").Object.Add<TotemPlate>();
    }

    /// <summary>Hidden until totems are open to the player.</summary>
    /// <param name="canBeLocked">It stands there before, too, and a press tells what opens them.</param>
    public void ShowToday(bool canBeLocked = false)
    {
        var totems = DailyCollectablesManager.Instance;
        bool isOpen = DailyCollectablesManager.IsDailyCollectablesEnabled(CheckFTUE: true);
        Object.Active = isOpen || canBeLocked && DailyCollectablesManager.IsDailyCollectablesEnabled(CheckFTUE: false);
        string? icon = isOpen ? GameProfile.GetActiveUserData().DCPickedTotemData.iconName : null;
        Object.Show((icon, totems.FoundToday, totems.WantedToday, totems.CheckIfTotemBuffActivated()), Draw);
    }

    static void Draw(SceneObject plate, (string? Icon, int Found, int Wanted, bool Glows) told)
    {
        if (told is { Icon: not null, Glows: true })
            Kit.Picture(plate, "Glow", Frame.At(Frame.Top, 0, 8, 120, 120), "Shine", Color.Hex("FFE070"));
        Kit.Text(plate, "今日图腾", Frame.Above(28, -10, 6), 24, Kit.Quiet);
        if (told.Icon is null)
        {
            Kit.Picture(plate, "Lock", Frame.At(Frame.Top, 0, -42, 52, 52));
            return;
        }
        RemotePicture.Create(plate, Frame.At(Frame.BottomLeft, 4, 11, 62, 62)).Show($"Totems/{told.Icon}.png");
        var place = Frame.At(Frame.BottomRight, -8, 20, 46, 36);
        Kit.Text(plate, $"{Math.Min(told.Found, told.Wanted)}/{told.Wanted}", place, 26, Kit.Gold);
    }
}
