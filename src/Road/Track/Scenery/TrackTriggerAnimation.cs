namespace Zephyrine;

/// <summary>Sets moving parts of the piece going, faster for a faster runner.</summary>
public sealed class TrackTriggerAnimation : TrackPieceTrigger
{
    public enum PlaybackType
    {
        ScaleLegacy = -1,
        ScaleOnBaseSpeed,
        NoScale,
    }

    public PlaybackType AnimationPlayback;
    public List<TrackPieceAnimation> Animations = [];

    protected override void DoTrigger(float currentSpeed, float relSpeed)
    {
        float factor = AnimationPlayback switch
        {
            PlaybackType.ScaleLegacy => ScaleLegacy(relSpeed),
            PlaybackType.ScaleOnBaseSpeed => MathF.Max(currentSpeed, 1),
            _ => 1,
        };
        foreach (var animation in Animations)
            animation.PlayAnimation(factor);
    }

    /// <summary>1 for a standing runner, 2 at its greatest speed, and twice the share above that.</summary>
    public static float ScaleLegacy(float relSpeed) => relSpeed > 1 ? 2 * relSpeed : 1 + MathF.Max(relSpeed, 0);
}
