namespace Zephyrine;

/// <summary>The place of the runner on the small stage that shows how a run ended.</summary>
public sealed class ClassicEnding : Component
{
    /// <summary>What the runner does there.</summary>
    public string Clip = "Idle";

    /// <summary>Lets the player's runner meet that end in a picture.</summary>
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
