namespace Zephyrine;

/// <summary>
/// The strip that a gliding runner leaves behind. When he leaves the ground, the strip stays where it is until he draws the next one.
/// </summary>
public sealed class Trace : Component
{
    /// <summary>Metres between the places that are kept of the way.</summary>
    const float Step = 0.35f;

    /// <summary>Metres that no runner glides in a tick: he was put elsewhere, and the strip begins anew.</summary>
    const float Leap = 3;

    /// <summary>Seconds after which a strip that was left on the ground is far behind and goes.</summary>
    const float Stays = 1.2f;

    /// <summary>The template of the strip: a skin with a bone for each of its cross-sections, the first at its beginning.</summary>
    public SceneObject? Strip;

    /// <summary>Metres.</summary>
    public float Length = 8;

    /// <summary>How many times wider the strip is at its end.</summary>
    public float Spread = 1;

    /// <summary>Metres above the way, at its beginning and at its end: in a hollow the water rises to both sides.</summary>
    public float Height,
        HeightAtEnd;

    /// <summary>From the newest place, which <see cref="_newest"/> tells, back to the oldest.</summary>
    readonly Vector3[] _way = new Vector3[32];
    int _newest;

    SceneObject? _strip;
    SkinnedRenderer? _skin;

    protected override void Created()
    {
        if (Strip is null)
            return;
        _strip = SceneObject.Instantiate(Strip);
        _skin = _strip.Below<SkinnedRenderer>(inactive: true);
        _strip.Active = false;
    }

    protected override void Enabled()
    {
        Array.Fill(_way, Object.Position);
        CancelDelay();
    }

    protected override void Disabled() => Delay(Stays, Hide);

    protected override void Destroyed() => _strip?.Destroy();

    void Hide()
    {
        if (_strip.Live() is { } strip)
            strip.Active = false;
    }

    protected override void LateUpdate()
    {
        var here = Object.Position;
        float gone = (here - _way[_newest]).Length();
        if (gone > Leap)
            Array.Fill(_way, here);
        for (; gone >= Step && gone <= Leap; gone -= Step)
        {
            var next = Vector3.Lerp(_way[_newest], here, Step / gone);
            _newest = (_newest + _way.Length - 1) % _way.Length;
            _way[_newest] = next;
        }
        Lay(from: 0);
    }

    /// <summary>A runner who falls has had no ground under him for a moment, so the strip behind him ends earlier.</summary>
    public void Withdraw(float metres) => Lay(metres);

    /// <param name="from">Metres behind the runner at which the strip begins.</param>
    void Lay(float from)
    {
        if (_strip.Live() is not { } strip || _skin.Live() is not { Bones: var bones })
            return;
        var here = Object.Position;
        strip.Active = true;
        strip.Position = here;
        float apart = Length / (bones.Count - 1),
            gone = (here - _way[_newest]).Length();
        for (int i = 0; i < bones.Count; i++)
        {
            Vector3 place = Behind(from + i * apart, here, gone),
                ahead = Behind(from + MathF.Max(0, i - 1) * apart, here, gone) - Behind(from + (i + 1) * apart, here, gone);
            float share = i / (bones.Count - 1f);
            place.Y += Space.Lerp(Height, HeightAtEnd, share * share);
            bones[i].Place(place, ahead.LengthSquared() > 1e-4f ? Space.Look(ahead, Vector3.UnitY) : Object.Rotation);
            bones[i].LocalScale = new(Space.Lerp(1, Spread, share), 1, 1);
        }
    }

    /// <summary>The place on the runner's way so many metres back.</summary>
    Vector3 Behind(float metres, Vector3 here, float sinceNewest)
    {
        if (metres <= sinceNewest)
            return Vector3.Lerp(here, _way[_newest], sinceNewest > 0 ? metres / sinceNewest : 0);
        float steps = MathF.Min((metres - sinceNewest) / Step, _way.Length - 1.01f);
        int whole = (int)steps;
        return Vector3.Lerp(_way[(_newest + whole) % _way.Length], _way[(_newest + whole + 1) % _way.Length], steps - whole);
    }
}
