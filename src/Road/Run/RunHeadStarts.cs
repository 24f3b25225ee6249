namespace Zephyrine;

/// <summary>Dashes that the player can buy when a run begins.</summary>
public sealed class RunHeadStarts(ZPGameRunner game)
{
    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <summary>The storm glider's character: it has a dash for nothing.</summary>
    const int GliderCharacter = 80;

    public static bool HasCharacterPerk => CharacterManager.RunningCharacterData?.CharacterId == GliderCharacter;
    public static bool IsFree => PlayerServices.Current.Totems.MakeHeadStartsFree;

    /// <summary>The offer is shown while nothing else needs the player's eyes.</summary>
    public bool AreOffered => game.Stage.Settings.HeadStartEnabled && !game.Tutorials.IsActive;

    public void HeadStart()
    {
        if (!IsFree && !Pay(mega: false))
            return;
        game.Tally.Stats.HeadStartsThisRun++;
        Dash("D");
        game.Stage.TheRunner?.Meter.HeadStart();
    }

    public void MegaHeadStart()
    {
        if (!Pay(mega: true))
            return;
        game.Tally.Stats.MegaHeadStartsThisRun++;
        Dash("M");
        game.Stage.TheRunner?.Meter.MegaHeadStart();
    }

    static bool Pay(bool mega)
    {
        if (!Player.CanAffordHeadStart(mega))
            return false;
        Player.RemoveCurrency(
            CostType.Coin,
            mega ? Player.GetMegaHeadStartCost() : Player.GetHeadStartCost(),
            mega ? "MegaHeadStart" : "HeadStart"
        );
        return true;
    }

    static void Dash(string type)
    {
        AudioManager.Instance?.PlayFX(AudioManager.Effects.cashRegister);
        Reports.Send("HeadStart", ("Type", type));
    }

    /// <summary>The free dash of a character. It costs nothing, so no till rings.</summary>
    public void CharacterPerkHeadStart()
    {
        game.Tally.Stats.HeadStartsThisRun++;
        Reports.Send("HeadStart", ("Type", "DuravIdi Character Perk"));
        game.Stage.TheRunner?.Meter.HeadStart();
    }
}
