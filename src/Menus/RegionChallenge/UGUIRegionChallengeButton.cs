namespace Zephyrine;

/// <summary>Tells of the region challenge that is open, or of the next one, and how long that lasts; it leads to its page.</summary>
public sealed class UGUIRegionChallengeButton : Component
{
    const float PulseScale = 1.06f;

    Label _title = null!;
    UGUIDigitalCountdownTimer _timer = null!;
    Picture _face = null!;

    public static UGUIRegionChallengeButton Create(SceneObject parent, Frame frame)
    {
        var face = Kit.Button(parent, "Button_Blue", frame, RegionChallengeHelper.PlayOrShow, "RegionChallenge").Object;
        float side = frame.Growth.Y;
        Kit.Picture(face, "Trophy", Frame.At(Frame.Left, 8, 3, side * 0.8f, side * 0.8f), "Icon");
        return face.Add(
            new UGUIRegionChallengeButton
            {
                _face = face.Get<Picture>()!,
                _title = Kit.Text(face, "", Frame.Fill(side * 0.86f, side * 0.42f, 12, 8), side * 0.4f, Kit.Gold, name: "Title"),
                _timer = Kit.Text(face, "", Frame.Fill(side * 0.86f, 10, 12, side * 0.56f), side * 0.29f, Kit.Light, name: "Timer")
                    .Object.Add<UGUIDigitalCountdownTimer>(),
            }
        );
    }

    public void SetRegionChallengeButtonState()
    {
        bool isShown = RegionChallengeHelper.DetermineQuickAccessState(out var challenge, out bool isRunning, out bool pulses);
        Object.Active = isShown;
        if (!isShown)
            return;
        _title.Text = challenge.Title;
        _face.Sprite = Kit.Sprite(isRunning ? "Button_Blue" : "Button_Dark");
        _timer.TimerLeadInText = isRunning ? "还剩 " : "即将到来 ";
        _timer.StartCountdownTimer(isRunning ? challenge.EndDate : challenge.StartDate, DateTimeKind.Utc);
        Pulse.Set(Object, pulses, PulseScale);
    }
}
