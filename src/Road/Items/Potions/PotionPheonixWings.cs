/*
 * Hooks into the game's questions about death for as long as the potion works: Rise grants the
 * resurrection and SkipCountdown drops the wait after it. PotionsManager ends the potion at game
 * over, because it does not outlive death.
 */
namespace Zephyrine;

/// <summary>Wings that lift the runner out of its next death, at once and for nothing.</summary>
public sealed class PotionPheonixWings : PotionBase
{
    const string Wings = "Art/Consumables/Phoenix_Wings/Consumable_Phoenix_Wings";

    SceneObject? _wings;

    public override bool OutlivesDeath => false;
    public override bool HelpsTheDead => true;

    protected override void OnActivate()
    {
        Game.CanResurrectPawn += Rise;
        Game.ShouldForceSkipCountDownOnContinue += SkipCountdown;
        if (
            Runner.Body.GetTransformAtAttachmentLocation(CharacterAttachmentLocation.Spine) is { } back
            && Resources.Load<SceneObject>(Wings) is { } template
        )
            _wings = SceneObject.Instantiate(template, back);
    }

    public override void OnDeActivate()
    {
        Game.CanResurrectPawn -= Rise;
        Game.ShouldForceSkipCountDownOnContinue -= SkipCountdown;
        _wings.Live()?.Destroy();
    }

    static bool SkipCountdown() => true;

    bool Rise()
    {
        Game.GameContinued += ShowSmoke;
        return true;
    }

    /// <summary>
    /// Hooked up only once Rise has been asked, and unhooks itself, so the smoke shows once and
    /// does not depend on the potion still being active.
    /// </summary>
    void ShowSmoke()
    {
        Game.GameContinued -= ShowSmoke;
        Flourish.Show("Phoenix", Runner.Object.Position, carrier: Runner.Object);
    }
}
