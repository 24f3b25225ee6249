namespace Zephyrine;

/// <summary>Throws its particles to one side while the figure that carries it goes round a bend to the other.</summary>
public sealed class BendSpray : Component
{
    /// <summary>Degrees a second from which a bend is sharp.</summary>
    const float Sharp = 16;

    /// <summary>Share of the turn of each tick that counts at once.</summary>
    const float Haste = 0.25f;

    /// <summary>1 throws to the right, -1 to the left.</summary>
    public int Side = 1;

    ParticleSystem? _particles;
    Vector3 _place;
    float _heading,
        _turning;

    protected override void Created() => _particles = Object.Get<ParticleSystem>();

    protected override void Enabled() => (_place, _heading, _turning) = (Object.Position, float.NaN, 0);

    protected override void Update()
    {
        var way = Object.Position - _place;
        if (_particles is null || Time.Delta <= 0 || new Vector2(way.X, way.Z).LengthSquared() < 1e-4f)
            return;
        _place = Object.Position;
        float heading = Space.SignedAngle(Vector3.UnitZ, way with { Y = 0 });
        if (!float.IsNaN(_heading))
            _turning += (Space.Wrap(heading - _heading) / Time.Delta - _turning) * Haste;
        _heading = heading;
        _particles.Emits = -_turning * Side > Sharp;
    }
}
