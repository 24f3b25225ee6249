/*
 * A pressable plate with three stars and a countdown. Refresh decides whether it is visible and,
 * only then, reads the player's star count and passes it with today's date to Draw, which takes
 * all it writes from that pair.
 */
namespace Zephyrine;

/// <summary>How many stars of the day are won; it leads to the challenges.</summary>
public sealed class DailyPlate : Component
{
    public static DailyPlate Create(SceneObject parent, Frame frame) =>
        Kit.Button(parent, "Plate_Pill", frame, Open, "Daily").Object.Add<DailyPlate>();

    static void Open() => UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Daily);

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
        for (int i = 0; i < 3; i++)
        {
            // With 2 stars won, places 0 and 1 are white and the last is dim; more than 3 light no
            // further star.
            var tint = i < told.Stars ? Color.White : Color.Hex("5A402C60");
            Kit.Picture(plate, "Star", Frame.At(Frame.Top, (i - 1) * 33, -40, 34, 34), tint: tint);
        }
        // Counts to the midnight that ends the given day.
        Kit.Text(plate, "", Frame.Below(26, 10, 6), 20, Kit.Quiet, name: "Next").CountTo(told.Today.AddDays(1));
    }
}
