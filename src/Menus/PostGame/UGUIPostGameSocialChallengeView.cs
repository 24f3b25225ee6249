namespace Zephyrine;

/// <summary>A friend's score that the run has beaten.</summary>
public sealed class UGUIPostGameSocialChallengeView : UGUIPostGameView
{
    const float Width = 656,
        Height = 470,
        StampSeconds = 0.4f;

    Label _title = null!,
        _score = null!,
        _text = null!;
    Picture _crown = null!;

    public override void Build()
    {
        var card = Kit.Picture(Object, "Plate_Parchment", Frame.At(Frame.Top, 0, 0, Width, Height), "Friend");
        card.CatchesTouches = false;
        Halo.Create(card.Object, new(0, 60), 520);
        _title = Kit.Text(card.Object, "", Frame.Above(70, -26, 30), 54, Kit.Gold, name: "Title");
        _crown = Kit.Picture(card.Object, "Trophy", Frame.At(Frame.Middle, 0, 34, 180, 180), "Trophy");
        _score = Kit.Text(card.Object, "", Frame.Below(76, 76, 30), 62, Kit.Gold, name: "Score");
        _text = Kit.Text(card.Object, "", Frame.Below(44, 26, 30), 32, Kit.Quiet, name: "Text");
    }

    public void SetData(ChallengeProtoData inChallengeData) =>
        (_title.Text, _score.Text, _text.Text) = (
            inChallengeData.Title,
            UGUIScreenHelper.GetDefaultFormattedStatString(inChallengeData.StatValue),
            inChallengeData.DescriptionEarned
        );

    protected override void OnFlyinFinished()
    {
        base.OnFlyinFinished();
        Tween.To(_crown, 1.7f, 1, StampSeconds, scale => _crown.Object.LocalScale = new(scale)).With(Ease.OutBack);
        Confetti.Burst(Object);
        AudioManager.Instance?.PlayFX(AudioManager.Effects.angelWings);
    }
}
