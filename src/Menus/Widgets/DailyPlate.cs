namespace Zephyrine;

/// <summary>How many stars of the day are won; it leads to the challenges.</summary>
public sealed class DailyPlate : Component
{
    const int Stars = 3;
    static readonly Color _missing = Color.Hex("5A402C60");

    public static DailyPlate Create(SceneObject parent, Frame frame)
    {
        var plate = Kit.Button(
            parent,
            "Plate_Pill",
            frame,
            static () => UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Daily),
            "Daily"
        ).Object;
        return plate.Add<DailyPlate>();
    }

    /// <summary>Hidden until the challenges are open to the player.</summary>
    public void Refresh()
    {
        Object.Active = NewDailyChallengeManager.IsDailyChallengesEnabled(checkFTUE: true);
        if (Object.Active)
            Object.Show((GameProfile.GetActiveUserData().ChallengeStarCount, Time.Today), Draw);
    }

    static void Draw(SceneObject plate, (int Stars, DateTime Today) told)
    {
        Kit.Text(plate, "今日挑战", Frame.Above(28, -10, 6), 24, Kit.Quiet);
        for (int i = 0; i < Stars; i++)
        {
            var star = Kit.Picture(plate, "Star", Frame.At(Frame.Top, (i - 1) * 33, -40, 34, 34));
            (star.CatchesTouches, star.Tint) = (false, i < told.Stars ? Color.White : _missing);
        }
        Kit.Text(plate, "", Frame.Below(26, 10, 6), 20, Kit.Quiet, name: "Next")
            .Object.Add<UGUIDigitalCountdownTimer>()
            .StartCountdownTimer(told.Today.AddDays(1), DateTimeKind.Local);
    }
}
