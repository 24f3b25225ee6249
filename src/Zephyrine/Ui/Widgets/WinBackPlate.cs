namespace Zephyrine;

/// <summary>How long the gifts for coming back still run; it opens them.</summary>
public sealed class WinBackPlate : Component
{
    UGUIDigitalCountdownTimer _timer = null!;

    public static WinBackPlate Create(SceneObject parent, Frame frame)
    {
        var plate = Kit.Button(parent, "Plate_Counter", frame, icon: "Gift", clicked: Open, name: "WinBack").Object;
        return plate.Add(new WinBackPlate { _timer = Kit.Text(plate, "", Frame.Fill(frame.Growth.Y, 4, 14, 4), 28, Kit.Light).Object.Add(new UGUIDigitalCountdownTimer { TimerLeadInText = "回归礼 " }) });
    }

    static void Open() => WorldInfo.UISystemController?.Show<UGUIWinBackDialogWidget>(dialog => dialog.ShowDilaog());

    /// <summary>The title has opened: gifts are given, shown once by themselves, and counted down.</summary>
    public void Refresh()
    {
        WinBackManager.AwardWinBackRewards();
        var longest = WinBackManager.GetHighestTimedReward();
        Object.Active = longest is not null;
        if (longest is not null) _timer.StartCountdownTimer(WinBackManager.GetEnd(longest), DateTimeKind.Local, Refresh);
        var player = GameProfile.GetActiveUserData();
        if (!player.ShowWBRewardsOnLaunch) return;
        player.ShowWBRewardsOnLaunch = false;
        if (player.WBRewardsAvailable.Count > 0) Open();
    }
}
