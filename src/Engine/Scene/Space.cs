namespace Engine;

/// <summary>Directions, turns and angles in degrees, in the world's left-handed sense.</summary>
public static class Space
{
    /// <summary>The rotation whose forward axis runs along the direction, upright.</summary>
    public static Quaternion Look(Vector3 direction, Vector3? up = null)
    {
        if (direction.LengthSquared() < 1e-10f)
            return Quaternion.Identity;
        var forward = Vector3.Normalize(direction);
        var right = Vector3.Cross(up ?? Vector3.UnitY, forward);
        if (right.LengthSquared() < 1e-8f)
            right = Vector3.Cross(MathF.Abs(forward.Y) > 0.9f ? -Vector3.UnitZ * MathF.Sign(forward.Y) : Vector3.UnitY, forward);
        right = Vector3.Normalize(right);
        var over = Vector3.Cross(forward, right);
        return Quaternion.CreateFromRotationMatrix(
            new(right.X, right.Y, right.Z, 0, over.X, over.Y, over.Z, 0, forward.X, forward.Y, forward.Z, 0, 0, 0, 0, 1)
        );
    }

    public static Quaternion FromAngles(float pitch, float yaw, float roll) =>
        Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(yaw), float.DegreesToRadians(pitch), float.DegreesToRadians(roll));

    public static Quaternion FromAngles(Vector3 degrees) => FromAngles(degrees.X, degrees.Y, degrees.Z);

    /// <summary>Pitch, yaw and roll in degrees, each from 0 to 360.</summary>
    public static Vector3 ToAngles(Quaternion q)
    {
        float sinPitch = Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1);
        float pitch = MathF.Asin(sinPitch),
            yaw,
            roll;
        if (MathF.Abs(sinPitch) > 0.999999f)
        {
            pitch = MathF.CopySign(MathF.PI / 2, sinPitch);
            yaw = 2 * MathF.Atan2(q.Y, q.W);
            roll = 0;
        }
        else
        {
            yaw = MathF.Atan2(2 * (q.X * q.Z + q.W * q.Y), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            roll = MathF.Atan2(2 * (q.X * q.Y + q.W * q.Z), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }
        return new(Full(pitch), Full(yaw), Full(roll));

        static float Full(float radians) => Repeat(float.RadiansToDegrees(radians), 360);
    }

    public static float Repeat(float value, float length) => value - MathF.Floor(value / length) * length;

    /// <summary>The same angle between -180 and 180.</summary>
    public static float Wrap(float degrees)
    {
        degrees = Repeat(degrees, 360);
        return degrees > 180 ? degrees - 360 : degrees;
    }

    public static float LerpAngle(float from, float to, float share) => from + Wrap(to - from) * Math.Clamp(share, 0, 1);

    /// <summary>From one flat direction to another about the world's up; a turn to the right is positive.</summary>
    public static float SignedAngle(Vector3 from, Vector3 to) =>
        float.RadiansToDegrees(MathF.Atan2(from.Z * to.X - from.X * to.Z, from.X * to.X + from.Z * to.Z));

    public static float Lerp(float from, float to, float share) => from + (to - from) * Math.Clamp(share, 0, 1);

    /// <summary>Blends direction and length apart; falls back to a straight blend where a direction is missing.</summary>
    public static Vector3 Slerp(Vector3 from, Vector3 to, float share)
    {
        share = Math.Clamp(share, 0, 1);
        float a = from.Length(),
            b = to.Length();
        if (a < 1e-5f || b < 1e-5f)
            return Vector3.Lerp(from, to, share);
        float dot = Math.Clamp(Vector3.Dot(from, to) / (a * b), -1, 1);
        if (dot is > 0.9995f or < -0.9995f)
            return Vector3.Lerp(from, to, share);
        float angle = MathF.Acos(dot),
            sin = MathF.Sin(angle);
        var direction = from / a * (MathF.Sin((1 - share) * angle) / sin) + to / b * (MathF.Sin(share * angle) / sin);
        return direction * float.Lerp(a, b, share);
    }

    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float distance)
    {
        var way = to - from;
        float length = way.Length();
        return length <= distance || length < 1e-6f ? to : from + way / length * distance;
    }

    public static float MoveTowards(float from, float to, float step) =>
        MathF.Abs(to - from) <= step ? to : from + MathF.Sign(to - from) * step;

    /// <summary>The direction with length 1, or zero when there is none to speak of.</summary>
    public static Vector3 Unit(Vector3 direction)
    {
        float length = direction.Length();
        return length < 1e-5f ? Vector3.Zero : direction / length;
    }
}
