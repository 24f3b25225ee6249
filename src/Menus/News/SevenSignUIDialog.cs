using System.Globalization;

namespace Zephyrine;

/// <summary>The sign-in calendar: a card for each day, and today's waits to be taken.</summary>
public sealed class SevenSignUIDialog : Dialog
{
    const float Width = 660,
        Side = 34,
        Top = 150,
        Gap = 18,
        CellHeight = 206;

    /// <summary>Cards of their whole size that fit on the screen. More of them shrink.</summary>
    const int Columns = 3,
        Rows = 4;

    SceneObject _card = null!,
        _days = null!;
    Label _title = null!,
        _text = null!;
    Button _deed = null!;
    Label _deedText = null!;
    (bool, int, SevenSignActivity?) _shown;

    static SevenSignManager Calendar => SevenSignManager.GetInstance();

    protected override void Build(SceneObject page)
    {
        _card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Middle, 0, 0, Width, 1000), "Card").Object;
        _title = Kit.Text(_card, "", Frame.Above(80, -22, 80), 62, Kit.Gold, name: "Title");
        _text = Kit.Text(_card, "", Frame.Above(40, -106, 40), 28, Kit.Quiet, name: "Text");
        _days = Kit.Node(_card, "Days", Frame.Fill());
        _deed = Kit.Button(_card, "Button_Green", Frame.At(Frame.Bottom, 0, 32, 380, 104), "签到", size: 52, clicked: OnSign, name: "Sign");
        _deedText = _deed.Object.Find("Label")!.Get<Label>()!;
        Kit.Close(_card, OnBackButtonPressed);
        page.Add(new EachSecond(Look));
    }

    /// <summary>What is to be signed, of which calendar.</summary>
    static (bool, int, SevenSignActivity?) State => (Calendar.HasSign(), Calendar.SignedDayCount, Calendar.Activity);

    /// <summary>Players may wait here for midnight, which may also bring the next calendar.</summary>
    void Look()
    {
        if (_shown != State)
            Refresh();
    }

    public override void OnBackButtonPressed()
    {
        Reports.Send("SevenDayDialog", ("back", ""));
        base.OnBackButtonPressed();
    }

    public void ShowDialog()
    {
        if (Calendar.Activity is null)
            return;
        Calendar.CheckActivity();
        Show();
        Refresh();
    }

    void Refresh()
    {
        _shown = State;
        var activity = Calendar.Activity!;
        _title.Text = activity.HolidayTitle;
        _text.Text =
            activity.Repeats || activity.StartTime <= 0
                ? activity.HolidayContent
                : $"{Strings.Txt("UI_ACITVITYTASK_TIME")}{Date(activity.StartTime)}~{Date(activity.EndTime)}";
        _days.DestroyChildrenNow();
        int all = activity.Awards.Count,
            columns = Columns;
        while ((all + columns - 1) / columns * Columns > Rows * columns)
            columns++;
        float scale = (float)Columns / columns,
            whole = (Width - 2 * Side) / scale,
            height = (all + columns - 1) / columns * (CellHeight + Gap);
        (_days.Area!.Frame, _days.LocalScale) = (Frame.At(Frame.TopLeft, Side, -Top, whole, height), new(scale));
        for (int day = 0; day < all; day++)
        {
            // What is left over for the last row shares its width.
            int row = day / columns,
                inRow = Math.Min(columns, all - row * columns);
            float width = (whole + Gap) / inRow - Gap;
            AddDay(
                activity.Awards[day],
                day,
                Frame.At(Frame.TopLeft, day % columns * (width + Gap), -row * (CellHeight + Gap), width, CellHeight),
                isAlone: inRow == 1
            );
        }
        _card.Area!.Frame = Frame.At(Frame.Middle, 0, 0, Width, 164 + height * scale + 142);
        bool hasSign = Calendar.HasSign();
        ((Picture)_deed.Face!).Sprite = Kit.Sprite(hasSign ? "Button_Green" : "Button_Dark");
        _deed.IsInteractable = hasSign;
        _deedText.Text =
            hasSign ? "签到"
            : Calendar.GoesOnTomorrow ? "明天再来"
            : "签到结束";
        Arranger.ArrangeBelow(Page);
    }

    /// <summary>The date in China. A calendar without an end may name any day in a far future.</summary>
    static string Date(double seconds) => Epoch.Date(seconds + 8 * 3600).ToString("yyyy.MM.dd", CultureInfo.InvariantCulture);

    /// <param name="isAlone">The last gift has a row of its own.</param>
    void AddDay(SevenSignAward award, int day, Frame frame, bool isAlone)
    {
        var state = Calendar.GetSignState(day);
        bool isToday = state == SevenDaySignState.TodaySign;
        var cell = Kit.Button(
            _days,
            isToday ? "Card_Gold" : "Card_Wood",
            frame,
            clicked: isToday ? OnSign : null,
            name: $"Day{day + 1}"
        ).Object;
        if (isToday)
        {
            var shine = Kit.Picture(cell, "Glow", Frame.At(Frame.Middle, 0, 4, 190, 190), "Shine");
            shine.Tint = Color.Hex("FFF6B0");
        }
        if (isAlone)
            Kit.Picture(cell, "Rays", Frame.At(Frame.Middle, 0, 4, 190, 190), "Rays").Tint = Color.Hex("FFD98A90");
        Kit.Text(cell, $"第{day + 1}天", Frame.Above(40, -10, 8), 30, Kit.Pale);
        var icon = Kit.Picture(
            cell,
            RewardLook.IconOf(award.Reward ?? new() { Type = RewardType.Unknown }),
            Frame.At(Frame.Middle, 0, 4, 96, 96),
            "Icon"
        );
        Kit.Text(cell, $"x{Math.Max(1, award.Num):#,0}", Frame.Below(42, 12, 8), 36, Kit.Gold, name: "Count");
        if (state != SevenDaySignState.Signed)
            return;
        icon.Tint = Color.Hex("FFFFFF60");
        Kit.Picture(cell, "Check", Frame.At(Frame.Middle, 0, 4, 104, 104), "Signed");
    }

    void OnSign()
    {
        if (NetRequest.HasServer && !KorvexNetworkHelper.CheckNetworkStatus())
            UISimpleMessageMgr.ShowMessage(Strings.Txt("NoNetwork"));
        else if (Calendar.Sign(Calendar.SignedDayCount))
            Refresh();
    }
}
