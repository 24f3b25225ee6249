/*
 * Gives the player four seconds to buy a fallen runner's return with gems. OnActive starts the
 * clock and shows the price, Update drains the bar, and the answer comes from a button, the back
 * button or the clock running out. Revive and GiveUp both pass through Decide first, which closes
 * the page and lets one answer through per showing.
 */
namespace Zephyrine;

/// <summary>Offers a fallen runner's return for gems, for a few seconds.</summary>
[Menu("IG_SaveMe", UIMenuSet.InGame)]
public sealed class UGUISaveMeScreen : ZPMenu
{
    const float SecondsToDecide = 4;

    Slider _time = null!;
    Label _price = null!;
    double _since;
    bool _isDecided;

    static ZPGameRunner Game => ZPWorldInfo.RunnerGame!;

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Middle, 0, 60, 560, 480)).Object;
        Kit.Text(card, "继续?", Frame.At(Frame.Top, 0, -34, 480, 90), 72, Kit.Gold);
        _time = Kit.Bar(card, "Bar_Gold", Frame.At(Frame.Bottom, 0, 290, 440, 26));
        var revive = Kit.Button(card, "Button_Green", Frame.At(Frame.Bottom, 0, 160, 440, 110), "0", "Icon_Gem", 56, Revive, "Revive");
        _price = revive.Object.Below<Label>()!;
        Kit.Button(card, "Button_Wood", Frame.At(Frame.Bottom, 0, 40, 440, 90), "退出", size: 40, clicked: GiveUp, name: "Quit");
    }

    public override void OnActive()
    {
        base.OnActive();
        (_since, _isDecided) = (Time.RealNow, false);
        _price.Write(Game.GetResurrectionCost());
        // A player who cannot pay is not asked: the page gives up at once, by the same path as the
        // button.
        if (Game.CanAffordResurrect()) Game.HUDController?.HideHUD();
        else GiveUp();
    }

    protected override void Update()
    {
        float passed = (float)(Time.RealNow - _since);
        // The bar shows the share of time left: after one second it stands at 1 - 1 / 4 = 0.75.
        _time.SetQuietly(1 - passed / SecondsToDecide);
        if (passed > SecondsToDecide) GiveUp();
    }

    public override void OnBackButtonPressed() => GiveUp();

    void Revive()
    {
        // This must come before the gems are spent, or a second touch would pay twice.
        if (!Decide()) return;
        Game.HUDController?.ShowHUD();
        Game.SpendGems(Game.GetResurrectionCost(), "SaveMe");
        Game.SetSaveMePaid();
        Game.Tally.Stats.ResurrectsUseGemsThisRun++;
        Game.ContinueGame();
    }

    void GiveUp()
    {
        if (Decide()) Game.QuitGame(inSave: true);
    }

    /// <summary>Only the first answer counts: the page can still be touched while it goes.</summary>
    bool Decide()
    {
        if (_isDecided) return false;
        _isDecided = true;
        WorldInfo.UISystemController?.PopMenu();
        return true;
    }
}
