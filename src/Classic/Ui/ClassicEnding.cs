namespace Zephyrine;

/// <summary>The place of the runner on the small stage that shows how a run ended.</summary>
public sealed class ClassicEnding : Component
{
    /// <summary>What the runner does there.</summary>
    public string Clip = "Idle";

    /// <summary>Shows the player's runner in a picture of how his run ended.</summary>
    public static void Show(ModelView picture, ZP1_CharacterPlayer.DeathTypes death, int character)
    {
        if (picture.Show(ClassicPools.Template("Deaths/" + death))?.Below<ClassicEnding>() is not { } place)
            return;
        if (ZP1_CharacterPlayer.Figure(character) is not { } template)
            return;
        var runner = SceneObject.Instantiate(template, place.Object);
        runner.Below<AnimationPlayer>()?.Play(place.Clip);
        runner.SetLayerBelow(picture.Layer);
    }
}
