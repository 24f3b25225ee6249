namespace Zephyrine;

/// <summary>
/// Sets a moving part of a piece going by the runner's distance, where a sphere around it was made for that. The sphere
/// itself then touches nothing any more.
/// </summary>
public sealed class DistanceStart : Component
{
    float _reach,
        _left;

    public void Initialize(float distanceFromRoot)
    {
        if (Object.Get<SphereCollider>() is not { } sphere)
            return;
        Object.Get<TrackPieceAnimation>()?.ConvertToDistanceTrigger();
        _reach = sphere.Radius - Vector3.Distance(Object.LocalPosition, sphere.Center);
        _left = distanceFromRoot - _reach;
    }

    public void Check(float distanceToPiece, float animSpeed)
    {
        float before = _left;
        _left = distanceToPiece - _reach;
        if (before > 0 && _left <= 0 && Object.Get<SphereCollider>() is not null)
            Object.Get<TrackPieceAnimation>()?.PlayAnimation(animSpeed);
    }
}

public static class DistanceStarts
{
    extension(TrackPieceAnimation part)
    {
        /// <summary>Hands the part over to the distance triggers of its piece.</summary>
        public void ConvertToDistanceTrigger()
        {
            if (part.Object.Get<SphereCollider>() is not { } sphere)
                return;
            if (part.Object.Get<TrackTriggerAnimation>() is { } trigger)
                trigger.Animations.Add(part);
            else
            {
                trigger = part.Object.Add(new TrackTriggerAnimation { TriggerDistance = sphere.Radius, Animations = [part] });
                part.Object.Above<TrackPieceInfo>()?.Triggers.Add(trigger);
            }
            sphere.IsEnabled = false;
        }

        public void InitializeDistanceTrigger(float distanceFromRoot) => part.Object.GetOrAdd<DistanceStart>().Initialize(distanceFromRoot);

        /// <summary>Starts the part in the moment in which the runner comes near enough.</summary>
        public void CheckTrigger(float distanceToPiece, float animSpeed) =>
            part.Object.Get<DistanceStart>()?.Check(distanceToPiece, animSpeed);
    }
}
