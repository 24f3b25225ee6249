/*
 * Shows a sign-in calendar as cards on one plate and lets the player take today's gift. Tell turns
 * the manager's activity into plain values, and DrawCalendar builds the whole card from those
 * values without asking the manager again. ShowDialog is the way in and opens nothing without an
 * activity. Today's card and the button below both lead to OnSign, which signs through the manager
 * and then has the page told at once, so that the new state need not wait for the next second.
 */
using System.Globalization;

namespace Zephyrine;

/// <summary>The sign-in calendar: a card for each day, and today's waits to be taken.</summary>
public sealed class SevenSignUIDialog : Dialog
{
    /// <summary>
    /// A row of whole cards has 660 - 2 * 34 = 592 to fill, and rows follow each other at 206 + 18
    /// = 224.
    /// </summary>
    const float Width = 660,
        Side = 34,
        Top = 150,
        Gap = 18,
        CellHeight = 206;

    /// <summary>Cards of their whole size that fit on the screen. More of them shrink.</summary>
    const int Columns = 3,
        Rows = 4;

    /// <summary>
    /// Both the button's words and the mark that today can be signed: DrawCalendar compares the
    /// deed with it, so Tell must return this very constant.
    /// </summary>
    const string Sign = "签到";

    readonly record struct Day(string Icon, int Count, SevenDaySignState State);

    SceneObject _card = null!;

    static SevenSignManager Calendar => SevenSignManager.GetInstance();

    protected override void Build(SceneObject page)
    {
        _card = Kit.Picture(page, "Plate_Parchment", Frame.Sized(Width, 1000), "Card").Object;
        // Some wait here for midnight, which may also bring the next calendar.
        Kit.Node(_card, "Calendar", Frame.Fill()).Draw(Tell, DrawCalendar);
        Kit.Close(_card, OnBackButtonPressed);
    }

    public override void OnBackButtonPressed()
    {
        Reports.Send("SevenDayDialog", ("back", ""));
        base.OnBackButtonPressed();
    }

    public void ShowDialog()
    {
        // Without an activity there is nothing to draw, so the dialog stays closed. The check of
        // the activity comes before Show, so that the first drawing already sees its outcome.
        if (Calendar.Activity is null)
            return;
        Calendar.CheckActivity();
        Show();
    }

    static (string Title, string Text, string Deed, Day[] Days) Tell()
    {
        // The deed is the sign-in word while a day can be taken; otherwise it tells whether to
        // come back tomorrow or that the calendar has ended.
        bool canSign = Calendar.HasSign();
        if (Calendar.Activity is not { } activity)
            return ("", "", "", []);
        // The dates are shown only for a calendar that does not repeat and has a start; any other
        // shows its own text. An award without a reward gets the icon of the unknown type, and a
        // count below 1 is shown as 1.
        return (
            activity.HolidayTitle,
            activity.Repeats || activity.StartTime <= 0
                ? activity.HolidayContent
                : $"{Strings.Txt("UI_ACITVITYTASK_TIME")}{Date(activity.StartTime)}~{Date(activity.EndTime)}",
            canSign ? Sign
            : Calendar.GoesOnTomorrow ? "明天再来"
            : "签到结束",
            [
                .. activity.Awards.Select(
                    static (award, day) =>
                        new Day(
                            RewardLook.IconOf(award.Reward ?? new() { Type = RewardType.Unknown }),
                            Math.Max(1, award.Num),
                            Calendar.GetSignState(day)
                        )
                ),
            ]
        );
    }

    void DrawCalendar(SceneObject card, (string Title, string Text, string Deed, Day[] Days) told)
    {
        // Tell returns no days when the activity is gone; leaving here also keeps the divisions
        // below away from an empty calendar.
        if (told.Days.Length == 0)
            return;
        Kit.Text(card, told.Title, Frame.Above(80, -22, 80), 62, Kit.Gold, name: "Title");
        Kit.Text(card, told.Text, Frame.Above(40, -106, 40), 28, Kit.Quiet, name: "Text");
        int all = told.Days.Length,
            columns = Columns;
        // Adds columns until the shrunken rows are no higher than four whole ones; the comparison
        // is multiplied out to stay in integers. 7 days keep 3 columns, as 3 * 3 is not above 12.
        // 30 days need 5: 6 rows * 3 = 18 is not above 4 * 5 = 20.
        while ((all + columns - 1) / columns * Columns > Rows * columns)
            columns++;
        // Width is measured before shrinking: 5 columns give a scale of 0.6 and a width of 592 /
        // 0.6, which fills 592 again once scaled.
        float scale = (float)Columns / columns,
            whole = (Width - 2 * Side) / scale,
            height = (all + columns - 1) / columns * (CellHeight + Gap);
        var days = Kit.Node(card, "Days", Frame.At(Frame.TopLeft, Side, -Top, whole, height));
        days.LocalScale = new(scale);
        for (int day = 0; day < all; day++)
        {
            // What is left over for the last row shares its width.
            int row = day / columns,
                inRow = Math.Min(columns, all - row * columns);
            // Each card takes an equal part of the row, gaps included. With 7 days a full row has
            // cards of 610 / 3 - 18, about 185, and the seventh alone gets 592.
            float width = (whole + Gap) / inRow - Gap;
            var place = Frame.At(Frame.TopLeft, day % columns * (width + Gap), -row * (CellHeight + Gap), width, CellHeight);
            AddDay(days, told.Days[day], day + 1, place, isAlone: inRow == 1);
        }
        // The height of the days counts as scaled, between the room for the titles and that for
        // the button: 7 days give 164 + 672 + 142 = 978.
        _card.Area!.Frame = Frame.Sized(Width, 164 + height * scale + 142);
        bool canSign = told.Deed == Sign;
        var below = Frame.At(Frame.Bottom, 0, 32, 380, 104);
        Kit.Button(card, canSign ? "Button_Green" : "Button_Dark", below, told.Deed, 52, OnSign, "Sign").IsInteractable = canSign;
    }

    /// <summary>The date in China. A calendar without an end may name any day in a far future.</summary>
    static string Date(double seconds) => Epoch.Date(seconds + 8 * 3600).ToString("yyyy.MM.dd", CultureInfo.InvariantCulture);

    /// <param name="number">From 1.</param>
    /// <param name="isAlone">The last gift has a row of its own.</param>
    void AddDay(SceneObject days, Day day, int number, Frame frame, bool isAlone)
    {
        // Only today's card gets an action; the others are drawn as buttons with none.
        bool isToday = day.State == SevenDaySignState.TodaySign;
        var cell = Kit.Button(days, isToday ? "Card_Gold" : "Card_Wood", frame, isToday ? OnSign : null, $"Day{number}").Object;
        if (isToday)
        {
            var shine = Kit.Picture(cell, "Glow", Frame.At(Frame.Middle, 0, 4, 190, 190), "Shine");
            shine.Tint = Color.Hex("FFF6B0");
        }
        if (isAlone)
            Rays.Create(cell, Frame.At(Frame.Middle, 0, 4, 190, 190), Color.Hex("FFD98A90"));
        Kit.Text(cell, $"第{number}天", Frame.Above(40, -10, 8), 30, Kit.Pale);
        var place = Frame.At(Frame.Middle, 0, 4, 96, 96);
        var icon = Kit.Picture(cell, day.Icon, place, "Icon");
        Kit.Text(cell, $"x{day.Count:#,0}", Frame.Below(42, 12, 8), 36, Kit.Gold, name: "Count");
        if (day.State != SevenDaySignState.Signed)
            return;
        icon.Tint = Color.Hex("FFFFFF60");
        Kit.Picture(cell, "Check", Frame.At(Frame.Middle, 0, 4, 104, 104), "Signed");
    }

    void OnSign()
    {
        // A missing network matters only where there is a server. The count of signed days names
        // the day to sign: after two it is 2, the index of the third card. When the manager
        // refuses, the page stays as it is.
        if (NetRequest.HasServer && !KorvexNetworkHelper.CheckNetworkStatus())
            UISimpleMessageMgr.ShowMessage(Strings.Txt("NoNetwork"));
        else if (Calendar.Sign(Calendar.SignedDayCount))
            EachSecond.TellNow(Page);
    }
}
