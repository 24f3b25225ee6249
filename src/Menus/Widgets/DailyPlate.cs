namespace Zephyrine;

/// <summary>How many stars of the day are won; it leads to the challenges.</summary>
public sealed class DailyPlate : Component
{
    const int Stars = 3;
    static readonly Color _missing = Color.Hex("5A402C60");

    readonly Picture[] _stars = new Picture[Stars];

    public static DailyPlate Create(SceneObject parent, Frame frame)
    {
        var plate = Kit.Button(
            parent,
            "Plate_Pill",
            frame,
            clicked: static () => UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Daily),
            name: "Daily"
        ).Object;
        Kit.Text(plate, "今日挑战", Frame.Above(28, -10, 6), 24, Kit.Quiet);
        var daily = plate.Add<DailyPlate>();
        for (int i = 0; i < Stars; i++)
        {
            daily._stars[i] = Kit.Picture(plate, "Star", Frame.At(Frame.Top, (i - 1) * 33, -40, 34, 34), "Star" + i);
            daily._stars[i].CatchesTouches = false;
        }
        Kit.Text(plate, "", Frame.Below(26, 10, 6), 20, Kit.Quiet, name: "Next").Object.Add<UGUIDigitalCountdownTimer>();
        return daily;
    }

    /// <summary>Hidden until the challenges are open to the player.</summary>
    public void Refresh()
    {
        var player = GameProfile.GetActiveUserData();
        Object.Active = NewDailyChallengeManager.IsDailyChallengesEnabled(checkFTUE: true);
        if (!Object.Active)
            return;
        for (int i = 0; i < Stars; i++)
            _stars[i].Tint = i < player.ChallengeStarCount ? Color.White : _missing;
        Object.Find("Next")!.Get<UGUIDigitalCountdownTimer>()!.StartCountdownTimer(Time.Today.AddDays(1), DateTimeKind.Local);
    }
}
