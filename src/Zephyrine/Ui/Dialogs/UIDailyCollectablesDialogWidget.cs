/*
 * Shows today's totem as a turning model, with a bar of how many are found, the buff they give and
 * two countdowns. Build makes the empty parts; ShowDialog opens the dialog and loads the model,
 * then UpdateDailyCollectablesView fills in texts and timers from the manager and the player's
 * picked group. The timers lead back here: the end of the buff redraws the view, the end of the
 * day refreshes the totems.
 */
namespace Zephyrine;

/// <summary>The totem of the day: how many are found, what all of them bring, and when the next day begins.</summary>
public sealed class UIDailyCollectablesDialogWidget : Dialog
{
    const float Width = 600, Height = 900;

    ModelView _view = null!;
    Label _count = null!, _buff = null!, _state = null!;
    Slider _progress = null!;
    UGUIDigitalCountdownTimer _perk = null!, _day = null!;

    static DailyCollectablesManager Totems => DailyCollectablesManager.Instance;

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Middle, 0, 0, Width, Height), "Card").Object;
        Kit.Text(card, "今日图腾", Frame.Above(80, -20), 62, Kit.Gold, name: "Title");
        var sky = Kit.Picture(card, "Plate_Sky", Frame.Above(340, -112, 30), "Sky").Object;
        _view = Kit.Model(sky, Frame.Fill(), share: 0.82f);
        _view.Spin = 24;
        _progress = Kit.Bar(card, "Bar_Gold", Frame.Above(48, -474, 70));
        _count = Kit.Text(_progress.Object, "", Frame.Fill(8, 2, 8, 4), 34, Kit.Light, name: "Count");
        _buff = Kit.Text(card, "", Frame.Above(50, -538, 30), 38, Kit.Gold, name: "Buff");
        _state = Kit.Text(card, "", Frame.Above(40, -596, 30), 28, Kit.Quiet, name: "State");
        _perk = Kit.Text(card, "", Frame.Above(40, -640, 30), 28, Kit.Quiet, name: "Perk").Object.Add<UGUIDigitalCountdownTimer>();
        _day = Kit.Text(card, "", Frame.Above(38, -700, 30), 26, Kit.Quiet, name: "Day").Object.Add(new UGUIDigitalCountdownTimer { TimerLeadInText = "新图腾: " });
        Kit.Button(card, "Button_Green", Frame.At(Frame.Bottom, 0, 32, 300, 100), "好的", size: 50, clicked: OnBackButtonPressed, name: "OK");
    }

    public void ShowDialog()
    {
        Show();
        Reports.Send("totems", ("totemsclick", ""));
        // The model may be missing; then there is nothing to strip, and the texts below are filled
        // in all the same.
        if (_view.Show(Totems.Model) is { } totem)
        {
            // What makes it seen from afar on the road is too much from near.
            if (totem.Find("Shadow") is { } shadow) shadow.Active = false;
            foreach (var sparks in totem.AllBelow<ParticleSystem>()) sparks.IsEnabled = false;
        }
        UpdateDailyCollectablesView();
        ZPMenu.Explain(FTUEScreen.DailyTotems);
    }

    void UpdateDailyCollectablesView()
    {
        var group = GameProfile.GetActiveUserData().DCPickedGroupData;
        // Capped, so that neither the bar nor the count goes past the day's number.
        int found = Math.Min(Totems.FoundToday, DailyCollectablesManager.TotemsForDay);
        bool isActive = Totems.CheckIfTotemBuffActivated(), isComplete = Totems.IsTotemColletedForDay;
        _progress.SetQuietly((float)found / DailyCollectablesManager.TotemsForDay);
        _count.Text = $"{found}/{DailyCollectablesManager.TotemsForDay}";
        // Zero stands here only once the totems are complete and the buff has run out; before and
        // during it the full duration is shown.
        _buff.Text = $"+{(isComplete && !isActive ? 0 : group.buffDuration)}分 {group.buffDescription}";
        _state.Text = isActive ? "激活" : isComplete ? "已过期" : "在路上找到五个图腾,就能得到它";
        // The row of the buff's countdown is seen only while the buff runs.
        _perk.Object.Active = isActive;
        if (isActive)
        {
            _perk.TimerLeadInText = "还剩 ";
            // When the buff ends, this method runs again and picks the texts anew.
            _perk.StartCountdownTimer(Totems.GetPerkEndTime(), DateTimeKind.Local, UpdateDailyCollectablesView);
        }
        // Counts to the next local midnight.
        _day.StartCountdownTimer(Time.Today.AddDays(1), DateTimeKind.Local, OnCountdownEnds);
    }

    void OnCountdownEnds()
    {
        // The totems are refreshed even if the dialog is closed by then; only an open one is shown
        // again with the new model.
        Totems.RefreshDailyCollectables();
        if (IsShown) ShowDialog();
    }
}
