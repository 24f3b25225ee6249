namespace Zephyrine;

/// <summary>How long the gifts for coming back still run; it opens them.</summary>
public sealed class WinBackPlate(UGUIDigitalCountdownTimer timer) : Component
{
    public static WinBackPlate Create(SceneObject parent, Frame frame)
    {
        var plate = Kit.Button(parent, "Plate_Counter", frame, UGUIWinBackDialogWidget.Open, "WinBack").Object;
        Kit.Picture(plate, "Gift", Frame.At(Frame.Left, 8, 2, 46, 46));
        return plate.Add(
            new WinBackPlate(Kit.Text(plate, "", Frame.Fill(56, 4, 12, 4), 28, Kit.Light).Object.Add<UGUIDigitalCountdownTimer>())
        );
    }

    public void Refresh()
    {
        var longest = WinBackManager.GetHighestTimedReward();
        Object.Active = longest is not null;
        if (longest is not null)
            timer.StartCountdownTimer(WinBackManager.GetEnd(longest), DateTimeKind.Local);
    }
}
