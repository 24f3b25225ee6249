/*
 * Builds a parchment card from a challenge's title, formatted stat value and earned description,
 * then celebrates once the panel has flown in. SetData has to run before the fly-in ends, because
 * OnFlyinFinished animates the trophy that SetData stores in _crown.
 */
namespace Zephyrine;

/// <summary>A friend's score that the run has beaten.</summary>
public sealed class UGUIPostGameSocialChallengeView : UGUIPostGameView
{
    Picture _crown = null!;

    public void SetData(ChallengeProtoData inChallengeData)
    {
        var card = Kit.Picture(Object, "Plate_Parchment", Frame.Above(470), "Friend", isSolid: false).Object;
        var light = Kit.Node(card, "Light", Frame.Fill(8, 8, 8, 8));
        // The halo is 520 wide and the card 470 high, so the mask cuts its light off 8 units
        // inside the card's edge.
        light.Add(new Mask());
        Halo.Create(light, new(0, 60), 520);
        Kit.Text(card, inChallengeData.Title, Frame.Above(70, -26, 30), 54, Kit.Gold);
        _crown = Kit.Picture(card, "Trophy", Frame.At(Frame.Middle, 0, 34, 180, 180));
        string score = UGUIScreenHelper.GetDefaultFormattedStatString(inChallengeData.StatValue);
        Kit.Text(card, score, Frame.Below(76, 76, 30), 62, Kit.Gold);
        Kit.Text(card, inChallengeData.DescriptionEarned, Frame.Below(44, 26, 30), 32, Kit.Quiet);
    }

    protected override void OnFlyinFinished()
    {
        base.OnFlyinFinished();
        // The trophy shrinks from 1.7 to 1, and OutBack takes it briefly below 1 before it
        // settles.
        Tween.To(_crown, 1.7f, 1, 0.4f, scale => _crown.Object.LocalScale = new(scale)).With(Ease.OutBack);
        Confetti.Burst(Object);
        AudioManager.Instance?.PlayFX(AudioManager.Effects.angelWings);
    }
}
