namespace Zephyrine;

/// <summary>The runner's hat after he has lost it: it flies, tumbles, and comes to rest or swims.</summary>
public sealed class LostHat : Component
{
    const float TumbleLoss = 0.97f;

    /// <summary>Metres and degrees by which water rocks it, and its swings a second.</summary>
    const float Rocking = 0.05f,
        RockingTilt = 9,
        RockingSpeed = 4;

    /// <summary>Metres a second.</summary>
    public Vector3 Speed;

    /// <summary>Degrees a second.</summary>
    public Vector3 Tumble;

    /// <summary>Share of the earth's pull that it feels.</summary>
    public float Weight = 0.8f;

    /// <summary>Share of its speed aside that the air leaves it each tick.</summary>
    public float Glide = 1;

    /// <summary>The height at which it comes to rest.</summary>
    public float Ground = float.NegativeInfinity;
    public bool Swims;

    float _lying = -1;

    protected override void Update()
    {
        float dt = Time.Delta;
        if (_lying < 0)
        {
            Speed = new(Speed.X * Glide, Speed.Y + ZPGameRunner.Gravity * Weight * dt, Speed.Z * Glide);
            Object.Position += Speed * dt;
            Object.Rotation *= Space.FromAngles(Tumble * dt);
            Tumble *= TumbleLoss;
            if (Speed.Y > 0 || Object.Position.Y > Ground)
                return;
            _lying = 0;
            if (!Swims)
                AudioManager.Instance?.Play(Noise.hatLands);
        }
        _lying += dt;
        var (sin, cos) = Swims ? MathF.SinCos(_lying * RockingSpeed) : default;
        Object.Position = Object.Position with { Y = Ground + Rocking * sin };
        Object.Rotation = Quaternion.Slerp(Object.Rotation, Space.FromAngles(RockingTilt * cos, Object.Angles.Y, RockingTilt * sin), 0.2f);
    }
}
