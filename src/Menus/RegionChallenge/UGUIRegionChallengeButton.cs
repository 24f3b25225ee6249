/*
 * Keeps a button in step with the region challenge. Create makes the button and attaches this
 * component, but SetRegionChallengeButtonState has to be called to fill it: it asks
 * RegionChallengeHelper whether to show anything, hides the button if not, and otherwise hands
 * Draw the title and the date to count to.
 */
namespace Zephyrine;

/// <summary>Tells of the region challenge that is open, or of the next one, and how long that lasts; it leads to its page.</summary>
public sealed class UGUIRegionChallengeButton : Component
{
    public static UGUIRegionChallengeButton Create(SceneObject parent, Frame frame) =>
        Kit.Button(parent, "Button_Blue", frame, RegionChallengeHelper.PlayOrShow, "RegionChallenge")
            .Object.Add<UGUIRegionChallengeButton>();

    public void SetRegionChallengeButtonState()
    {
        Object.Active = RegionChallengeHelper.DetermineQuickAccessState(out var challenge, out bool isRunning, out bool pulses);
        if (!Object.Active)
            return;
        // Reached with the button active, where challenge is taken to be set. A running challenge
        // counts to its end, a coming one to its start.
        Object.Show((challenge!.Title, isRunning ? challenge.EndDate : challenge.StartDate, isRunning), Draw);
        Pulse.Set(Object, pulses, 1.06f);
    }

    static void Draw(SceneObject button, (string Title, DateTime Due, bool IsRunning) told)
    {
        // Icon and letters scale with the button's height: at 100 the trophy is 80 wide, the title
        // 40 high and the timer 29.
        float side = button.Area!.Size.Y;
        button.Get<Picture>()!.Sprite = Kit.Sprite(told.IsRunning ? "Button_Blue" : "Button_Dark");
        Kit.Picture(button, "Trophy", Frame.At(Frame.Left, 8, 3, side * 0.8f, side * 0.8f), "Icon");
        Kit.Text(button, told.Title, Frame.Fill(side * 0.86f, side * 0.42f, 12, 8), side * 0.4f, Kit.Gold, name: "Title");
        Kit.Text(button, "", Frame.Fill(side * 0.86f, 10, 12, side * 0.56f), side * 0.29f, Kit.Light, name: "Timer")
            .CountTo(told.Due, told.IsRunning ? "还剩 " : "即将到来 ", kind: DateTimeKind.Utc);
    }
}
