namespace Content;

/// <summary>What a runner wears; hair counts as cloth.</summary>
public sealed record Clothes(string Skin, string Hair, string Shirt, string Trousers, string Cuffs, string Boots, string Soles, string Belt)
{
    /// <summary>Where the arms have another colour than the shirt.</summary>
    public string Sleeves { get; init; } = Shirt;
    public string Gloves { get; init; } = Skin;
}

/// <summary>
/// A runner in the making: a body of the common build in its own colours. What makes each of them itself is hung on the bones
/// afterwards. Heads are alike, so that every hat fits.
/// </summary>
public sealed class Person
{
    static readonly Figure.Frame _usual = new(
        Hips: 0.635f,
        Back: 0.1f,
        Chest: 0.13f,
        Neck: new(0.01f, 0.26f),
        Collar: new(0.06f, 0.18f),
        Shoulder: 0.135f,
        UpperArm: 0.21f,
        Forearm: 0.19f,
        HipWidth: 0.095f,
        Thigh: 0.26f,
        Calf: 0.25f
    );

    /// <summary>The right foot seen from above, a little wider than the shoe.</summary>
    static readonly Vector2[] _sole =
    [
        new(-0.04f, -0.094f),
        new(-0.068f, -0.062f),
        new(-0.074f, 0.152f),
        new(-0.042f, 0.188f),
        new(0.042f, 0.188f),
        new(0.074f, 0.152f),
        new(0.068f, -0.062f),
        new(0.04f, -0.094f),
    ];

    readonly Color _skin,
        _hair,
        _shirt,
        _sleeves,
        _trousers,
        _cuffs,
        _boots,
        _soles,
        _belt,
        _gloves;
    readonly float _girth;

    public Figure Figure { get; }
    public Carver Carver { get; }

    /// <param name="girth">How wide trunk and limbs are.</param>
    public Person(string name, int seed, Clothes clothes, float girth = 1)
    {
        (_skin, _hair, _shirt, _sleeves, _trousers) = (
            Color.Hex(clothes.Skin),
            Color.Hex(clothes.Hair),
            Color.Hex(clothes.Shirt),
            Color.Hex(clothes.Sleeves),
            Color.Hex(clothes.Trousers)
        );
        (_cuffs, _boots, _soles, _belt, _gloves) = (
            Color.Hex(clothes.Cuffs),
            Color.Hex(clothes.Boots),
            Color.Hex(clothes.Soles),
            Color.Hex(clothes.Belt),
            Color.Hex(clothes.Gloves)
        );
        _girth = girth;
        Carver = new(seed) { Unevenness = 0.015f };
        Figure = new(name);
        float more = (girth - 1) * 0.15f;
        Figure.Biped(_usual with { Shoulder = _usual.Shoulder + more, HipWidth = _usual.HipWidth + more * 0.4f });
    }

    Figure.Ring Ring(string bone, float x, float y, float width, float depth) => new(bone, x, y, 0, width * _girth, depth * _girth);

    public void Trunk()
    {
        Figure.Skin(
            _trousers,
            8,
            Ring("Pelvis", 0, -0.1f, 0.2f, 0.17f),
            Ring("Pelvis", 0, -0.03f, 0.31f, 0.24f),
            Ring("Pelvis", 0, 0.08f, 0.31f, 0.23f)
        );
        Figure.Skin(_belt, 8, Ring("Pelvis", 0, 0.06f, 0.325f, 0.245f), Ring("Pelvis", 0, 0.1f, 0.325f, 0.245f));
        Figure.Skin(
            _shirt,
            8,
            Ring("Pelvis", 0, 0.075f, 0.34f, 0.26f),
            Ring("Spine", 0, 0.05f, 0.33f, 0.25f),
            Ring("Spine1", 0, 0.03f, 0.38f, 0.26f),
            Ring("Spine1", 0, 0.15f, 0.4f, 0.26f),
            Ring("Spine1", 0, 0.23f, 0.2f, 0.18f)
        );
    }

    public void Limbs()
    {
        Figure.SkinBoth(
            _sleeves,
            6,
            Ring("Clavicle", 0.07f, 0.01f, 0.13f, 0.13f),
            Ring("UpperArm", 0.005f, -0.01f, 0.145f, 0.15f),
            Ring("UpperArm", 0, -0.16f, 0.115f, 0.12f),
            Ring("Forearm", 0, -0.045f, 0.115f, 0.12f),
            Ring("Forearm", 0, -0.08f, 0.125f, 0.13f)
        );
        Figure.SkinBoth(_skin, 6, Ring("Forearm", 0, -0.06f, 0.085f, 0.085f), Ring("Forearm", 0, -0.185f, 0.075f, 0.075f));
        Figure.PutBoth("UpperArm", Carver.Ball(0.172f, 0.15f, 0.182f, 1, 0).Move(0, -0.1f, 0).Scale(_girth, 1, _girth).Paint(_sleeves));
        Figure.PutBoth(
            "Hand",
            Carver.Block(0.075f, 0.1f, 0.105f, 0.025f).Move(0, -0.09f, 0.005f).Paint(_gloves)
                + Carver.Block(0.035f, 0.065f, 0.04f, 0.012f).Turn(0, -25).Move(-0.015f, -0.065f, 0.06f).Paint(_gloves)
        );

        Figure.SkinBoth(
            _trousers,
            6,
            Ring("Pelvis", 0.085f, -0.015f, 0.16f, 0.19f),
            Ring("Thigh", 0, -0.06f, 0.165f, 0.18f),
            Ring("Thigh", 0, -0.21f, 0.135f, 0.145f),
            Ring("Calf", 0, -0.05f, 0.13f, 0.14f),
            Ring("Calf", 0, -0.16f, 0.135f, 0.145f)
        );
        Figure.SkinBoth(_cuffs, 6, Ring("Calf", 0, -0.13f, 0.155f, 0.165f), Ring("Calf", 0, -0.175f, 0.16f, 0.17f));
        Figure.SkinBoth(_boots, 6, Ring("Calf", 0, -0.15f, 0.11f, 0.12f), Ring("Foot", 0, 0.01f, 0.12f, 0.13f));
        Figure.PutBoth(
            "Foot",
            Carver.Block(0.13f, 0.1f, 0.2f, 0.035f).Move(0, -0.075f, 0.01f).Paint(_boots)
                + Carver.Block(0.14f, 0.08f, 0.13f, 0.035f).Move(0, -0.075f, 0.12f).Paint(_boots)
                + Carver.Extrude(0.022f, 0, _sole).Turn(0, 90).Move(0, -0.082f, 0).Paint(_soles)
        );
    }

    /// <summary>The head as it is below every hat, with a face that can change.</summary>
    /// <param name="lashes">Long ones, and a smaller nose.</param>
    public void Head(bool lashes = false, string iris = "6B3A1C")
    {
        var warmth = Color.Hex("E8603A");
        var skull = Carver
            .Revolve(10, (0.116f, -0.01f), (0.197f, 0.028f), (0.229f, 0.108f), (0.226f, 0.22f), (0.218f, 0.3f), (0.15f, 0.4f))
            .Scale(1.02f, 1, 0.95f)
            // Some warm light comes up from the chest: a chin must not look like a beard.
            .Paint(
                (_, normal, _) =>
                {
                    float below = MathF.Max(0, -normal.Y);
                    return Color.Lerp(_skin, warmth, 0.1f * below).Fade(0.9f - 0.52f * below);
                }
            );
        var blush = Color.Lerp(_skin, warmth, 0.3f);
        var nose = Carver.Block(0.062f, 0.055f, 0.07f, 0.02f).Scale(lashes ? 0.7f : 1).Move(0, 0.118f, 0.215f).Paint(blush);
        var ear = Carver.Block(0.045f, 0.1f, 0.075f, 0.02f).Move(0.218f, 0.1f, 0.055f).Paint(blush);
        Figure.PutInside("Head", skull + nose + ear.Twice());
        new Face(Figure, Carver, _skin).Put(Color.Lerp(_hair, Color.Hex("2A1810"), 0.25f), Color.Hex(iris), lashes);
    }

    /// <summary>Short hair in locks over the crown and down behind.</summary>
    /// <param name="low">How far it reaches down behind.</param>
    public void Hair(float low = 0.06f)
    {
        var shock = Carver
            .Revolve(10, (0.205f, low), (0.237f, low + 0.05f), (0.237f, 0.22f), (0.23f, 0.3f))
            .Scale(1.02f, 1, 0.97f)
            .Cut(new(0, 0, 0.02f), new(0, 0.15f, 1));
        // The brow is free.
        var crown = Carver
            .Revolve(10, (0.227f, 0.29f), (0.229f, 0.34f), (0.155f, 0.41f))
            .Scale(1.02f, 1, 0.97f)
            .Bend(p => p.Y < 0.31f && p.Z > 0.1f ? p + new Vector3(0, 0.033f, 0) : p);
        Figure.Put("Head", (shock + crown).Paint(_hair));
    }

    /// <summary>Locks over the brow and at the temples, and some that stand up when no hat holds them down.</summary>
    public void Tousle()
    {
        Lock(-32, 0.35f, 0.1f, 0.085f, 2, -26);
        Lock(-12, 0.355f, 0.1f, 0.075f, 2, -36);
        Lock(8, 0.36f, 0.09f, 0.055f, 2, -40);
        foreach (float side in (ReadOnlySpan<float>)[-1, 1])
            Lock(side * 72, 0.275f, 0.09f, 0.1f, 2, side * 8, 0.222f);
        for (int i = 0; i < 5; i++)
            Lock(i * 72 + 36, 0.395f, 0.13f, 0.1f, -122, 14, 0.09f);
    }

    /// <summary>A pointed lock of hair on the outside of the head.</summary>
    /// <param name="turn">Degrees to the right from the middle of the brow.</param>
    /// <param name="height">Where its root is.</param>
    /// <param name="pitch">0 hangs down, -90 stands out, -180 stands up.</param>
    /// <param name="sweep">Degrees by which its point is combed aside.</param>
    void Lock(float turn, float height, float width, float length, float pitch, float sweep, float radius = 0.215f) =>
        Figure.Put(
            "Head",
            Carver
                .Extrude(0.04f, 0.012f, new(-width / 2, 0.02f), new(width / 2, 0.02f), new(width * 0.4f, -length * 0.45f), new(0, -length))
                .Turn(0, 0, sweep)
                .Turn(0, pitch)
                .Move(0, height, radius)
                .Turn(turn)
                .Bend(Press)
                .Paint(_hair)
        );

    /// <summary>Presses hair to the head where hats sit, so that none comes out through them.</summary>
    public static Vector3 Press(Vector3 point)
    {
        float room = 0.236f - MathF.Max(0, point.Y - 0.33f),
            radius = MathF.Sqrt(point.X * point.X + point.Z * point.Z);
        return point.Y > 0.3f && radius > room ? new(point.X * room / radius, point.Y, point.Z * room / radius) : point;
    }
}
