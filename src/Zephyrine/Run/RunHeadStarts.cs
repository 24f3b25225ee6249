/*
 * Sells two kinds of dash for coins. Each public method settles the price first, then counts the
 * dash in the run's statistics, sounds and reports it, and lets the runner's meter carry it out. A
 * refused payment returns before any of this.
 */
namespace Zephyrine;

/// <summary>Dashes that the player can buy when a run begins.</summary>
public sealed class RunHeadStarts(ZPGameRunner game)
{
    static PlayerStats Player => GameProfile.GetActiveUserData();

    public static bool IsFree => PlayerServices.Current.Totems.MakeHeadStartsFree;
    /// <summary>Shown while nothing else needs the player's eyes.</summary>
    public bool AreOffered => game.Stage.Settings.HeadStartEnabled && !game.Tutorials.IsActive;

    public void HeadStart()
    {
        // When head starts are free, Pay is not called at all, so the player needs no coins and
        // loses none.
        if (!IsFree && !Pay(Player.GetHeadStartCost(), "HeadStart")) return;
        game.Tally.Stats.HeadStartsThisRun++;
        Dash("D");
        game.Stage.TheRunner?.Meter.HeadStart();
    }

    public void MegaHeadStart()
    {
        if (!Pay(Player.GetMegaHeadStartCost(), "MegaHeadStart")) return;
        game.Tally.Stats.MegaHeadStartsThisRun++;
        Dash("M");
        game.Stage.TheRunner?.Meter.MegaHeadStart();
    }

    static bool Pay(int price, string reason)
    {
        // A balance equal to the price is enough.
        if (Player.CoinCount < price) return false;
        Player.RemoveCurrency(CostType.Coin, price, reason);
        return true;
    }

    static void Dash(string type)
    {
        AudioManager.Instance?.PlayFX(AudioManager.Effects.cashRegister);
        Reports.Send("HeadStart", ("Type", type));
    }
}
