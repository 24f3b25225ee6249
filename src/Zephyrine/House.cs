namespace Zephyrine;

/// <summary>Tells the lower floors of the game what only the upper ones know.</summary>
public static class House
{
    /// <summary>Before any game begins. Each program and each project of tests does it with <c>Opening</c>.</summary>
    public static void Open()
    {
        PromoLoader.MayChangeRules = static () =>
            ZPWorldInfo.RunnerGame is not { } game || game.ActiveGameState == game.ReadyState && !game.IsUnderWay;
        UGUITitleScreen.EnterClassic = ClassicScene.Enter;
    }
}
