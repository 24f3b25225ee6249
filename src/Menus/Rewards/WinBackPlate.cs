/*
 * A button that opens the win-back dialog and counts down to the end of the reward that
 * GetHighestTimedReward picks. Refresh brings it up to date, and without a timed reward it hides
 * the whole plate, even if flat rewards remain.
 */
namespace Zephyrine;

/// <summary>How long the gifts for coming back still run; it opens them.</summary>
public sealed class WinBackPlate(Label time) : Component
{
    public static WinBackPlate Create(SceneObject parent, Frame frame)
    {
        var plate = Kit.Button(parent, "Plate_Counter", frame, UGUIWinBackDialogWidget.Open, "WinBack").Object;
        Kit.Picture(plate, "Gift", Frame.At(Frame.Left, 8, 2, 46, 46));
        return plate.Add(new WinBackPlate(Kit.Text(plate, "", Frame.Fill(56, 4, 12, 4), 28, Kit.Light)));
    }

    public void Refresh()
    {
        var longest = WinBackManager.GetHighestTimedReward();
        Object.Active = longest is not null;
        if (longest is not null)
            time.CountTo(WinBackManager.GetEnd(longest));
    }
}
