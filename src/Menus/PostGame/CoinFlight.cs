/*
 * Shows at most twelve coin icons flying from a place on the page to the purse, each starting 0.05
 * seconds after the one before. Fly first lowers the purse's number by the amount, then every
 * landing raises it by an even share. With an amount of zero or less, nothing is written and
 * nothing flies.
 */
namespace Zephyrine;

/// <summary>The coins of a run fly into the purse, whose number grows as they arrive.</summary>
public static class CoinFlight
{
    const int MostIcons = 12;
    const float FlightSeconds = 0.55f,
        Gap = 0.05f,
        Curl = 90;

    /// <param name="amount">Already the player's; the purse begins that much lower.</param>
    public static void Fly(SceneObject page, SceneObject from, UICurrencyWidget purse, int amount)
    {
        int count = Math.Min(MostIcons, amount),
            balance = purse.Seen;
        Vector3 start = from.Position;
        if (count > 0)
            purse.Write(balance - amount);
        for (int i = 0; i < count; i++)
        {
            int arrived = i + 1;
            var coin = Kit.Picture(page, "Icon_Coin", Frame.Sized(50), "Flying", Color.Clear);
            coin.Object.Position = start;
            float bend = MathF.Sin(i * 2.4f) * Curl;
            Tween
                .To(coin, 0, 1, FlightSeconds, share =>
                {
                    coin.Tint = Color.White;
                    // The sideways bow is zero at share 0 and 1, so each coin still leaves and
                    // lands exactly. The target is read at every step.
                    coin.Object.Position = Vector3.Lerp(start, purse.Target, share) + new Vector3(MathF.Sin(share * MathF.PI) * bend, 0, 0);
                })
                .With(Ease.InQuad)
                .After(i * Gap)
                .OnDone(() =>
                {
                    coin.Object.Destroy();
                    AudioManager.Instance?.PlayCoin();
                    if (purse.IsAlive())
                        purse.Write(arrived == count ? purse.Seen : balance - amount + (int)((long)amount * arrived / count));
                });
        }
    }
}
