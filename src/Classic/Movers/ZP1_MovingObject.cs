/*
 * Moves a scene object on each update, either by velocity and spin or along a list of timed
 * places. Update calls Simulate, which first turns the gathered force into velocity and then takes
 * one of two ways: with a path of two or more nodes it hands the running path time to Follow,
 * otherwise it limits the velocity and steps position and rotation. Nodes must be added in rising
 * order of time, because Follow looks for the neighbouring pair that encloses the current time.
 */
namespace Zephyrine;

/// <summary>
/// Everything that moves in the classic game. Its rules count in tenths of a metre; it is pushed by forces, or flies along
/// places with times.
/// </summary>
public class ZP1_MovingObject : Component
{
    public const float UnitsPerMetre = 10;
    /// <summary>
    /// Caps the step of free movement: a frame of 0.5 s moves and turns the object as if about
    /// 0.067 s had passed. Force and path time still use the whole frame.
    /// </summary>
    const float LongestStep = 1f / 15;

    /// <summary>As a greatest speed.</summary>
    public const float Unlimited = -1;

    /// <summary>A place and when the object is there.</summary>
    public sealed class MovingObjectPathNode
    {
        public float TimeStamp;
        public Vector3 Location;

        /// <summary>Leaves and reaches the place gently.</summary>
        public bool Ease;
    }

    [Live]
    public bool HasForce;

    [Live]
    public Vector3 Force,
        Velocity;

    /// <summary>Degrees a second.</summary>
    public float AngularVelocity;
    public Vector3 RotationAxis = Vector3.UnitY;

    /// <summary>The greatest speed on the whole, and along each axis of the world.</summary>
    public float MaxVelocityMagnitudeTotal = Unlimited,
        MaxVelocityMagnitudeX = Unlimited,
        MaxVelocityMagnitudeY = Unlimited,
        MaxVelocityMagnitudeZ = Unlimited;

    [Live]
    public bool IsFollowingPath;

    [Live]
    public float TimeSinceFollowingPathStart;

    [Live]
    public List<MovingObjectPathNode> FollowingPathNodes = [];

    [Live]
    public Vector3 Position
    {
        get => Object.Position * UnitsPerMetre;
        set => Object.Position = value / UnitsPerMetre;
    }

    public void SetY(float height) => Position = Position with { Y = height };

    public Vector2 GetPosition2D() => Flat(Position);

    public static Vector2 Flat(Vector3 place) => new(place.X, place.Z);

    public bool IsMoving() => IsFollowingPath && FollowingPathNodes.Count >= 2 || Velocity != Vector3.Zero || AngularVelocity != 0;

    /// <summary>
    /// Forces add up until the next Simulate, which spends and clears them, so a lasting push has
    /// to be applied again before each step.
    /// </summary>
    public void ApplyForce(Vector3 force) => (Force, HasForce) = (Force + force, true);

    public void ResetForce() => (Force, HasForce) = (default, false);

    public void ResetSimulation()
    {
        ResetForce();
        TimeSinceFollowingPathStart = 0;
        IsFollowingPath = false;
        Velocity = default;
        AngularVelocity = 0;
    }

    public void AddFollowingPathNode(float timeStamp, Vector3 location, bool ease) =>
        FollowingPathNodes.Add(
            new()
            {
                TimeStamp = timeStamp,
                Location = location,
                Ease = ease,
            }
        );

    public void StartFollowingPath() => (TimeSinceFollowingPathStart, IsFollowingPath) = (0, true);

    /// <summary>Stays where it is; the places are kept.</summary>
    public void StopFollowingPath() => IsFollowingPath = false;

    public void ClearFollowingPath()
    {
        StopFollowingPath();
        FollowingPathNodes.Clear();
    }

    protected override void Update() => Simulate();

    public void Simulate()
    {
        float seconds = Time.Delta;
        if (HasForce)
            Velocity += Force * seconds;
        ResetForce();
        if (!IsMoving())
            return;
        if (IsFollowingPath && FollowingPathNodes.Count >= 2)
        {
            TimeSinceFollowingPathStart += seconds;
            Follow(TimeSinceFollowingPathStart);
            // Velocity and spin are kept but not applied while a path is followed, so they take
            // effect again once it stops.
            return;
        }
        // The whole speed is limited before the axes: (30, 40, 0) with a total of 25 becomes (15,
        // 20, 0), and an X limit of 10 then gives (10, 20, 0). A negative limit means none, while
        // zero stops the movement.
        if (MaxVelocityMagnitudeTotal >= 0 && Velocity.Length() > MaxVelocityMagnitudeTotal)
            Velocity = Space.Unit(Velocity) * MaxVelocityMagnitudeTotal;
        Velocity = new(
            Limit(Velocity.X, MaxVelocityMagnitudeX),
            Limit(Velocity.Y, MaxVelocityMagnitudeY),
            Limit(Velocity.Z, MaxVelocityMagnitudeZ)
        );
        float step = MathF.Min(seconds, LongestStep);
        if (Velocity.LengthSquared() >= 1e-10f)
            Position += Velocity * step;
        if (AngularVelocity != 0)
            Object.Turn(RotationAxis, AngularVelocity * step);

        static float Limit(float speed, float greatest) => greatest < 0 ? speed : Math.Clamp(speed, -greatest, greatest);
    }

    void Follow(float time)
    {
        for (int i = 1; i < FollowingPathNodes.Count; i++)
        {
            var (from, to) = (FollowingPathNodes[i - 1], FollowingPathNodes[i]);
            if (time < from.TimeStamp || time > to.TimeStamp)
                continue;
            // Two nodes with the same time would divide by zero, so the object goes straight to
            // the later one.
            float share = to.TimeStamp == from.TimeStamp ? 1 : (time - from.TimeStamp) / (to.TimeStamp - from.TimeStamp);
            Position = Vector3.Lerp(from.Location, to.Location, Eased(share, from.Ease, to.Ease));
            return;
        }
        // No pair encloses the time: before the first node the object takes the first place,
        // otherwise the last, and following ends in both cases.
        Position = FollowingPathNodes[time < FollowingPathNodes[0].TimeStamp ? 0 : ^1].Location;
        StopFollowingPath();
    }

    /// <summary>
    /// Bends a share from 0 to 1 and keeps both ends: 0.5 becomes 0.125 when only leaving gently,
    /// 0.875 when only arriving gently, and stays 0.5 with both.
    /// </summary>
    static float Eased(float share, bool leaves, bool arrives) =>
        (leaves, arrives) switch
        {
            (true, false) => MathF.Pow(share, 3),
            (false, true) => MathF.Pow(share - 1, 3) + 1,
            (true, true) => share < 0.5f ? 4 * MathF.Pow(share, 3) : (MathF.Pow(2 * share - 2, 3) + 2) / 2,
            _ => share,
        };
}
