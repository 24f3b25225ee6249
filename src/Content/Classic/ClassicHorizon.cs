/*
 * Builds the backdrop of the classic road as one sky object. Mountains, Temples and Gates each
 * fill a ring of their own, putting shapes at an angle in degrees, a distance and a height, and
 * Make hands the three rings with the Insects particles to Vista.Sky. The carvers have fixed seeds
 * of their own, so a change to one ring leaves the draws of the others alone. Temples and Gates
 * share the four directions 1, 91, 181 and 271 and have to be changed together.
 */
namespace Content;

/// <summary>What lies behind the classic jungle: burnt mountains, stepped temples whose fires burn for ever, and glowing insects near by.</summary>
static class ClassicHorizon
{
    static readonly Color _far = Color.Hex("5E3A5A"),
        _near = Color.Hex("4A3448"),
        _jungle = Color.Hex("2E4440"),
        _fire = Color.Hex("FFC060");

    public static SceneObject Make() => Vista.Sky("ClassicSky", "the jungle", Mountains(), Temples(), Gates(), Insects());

    static SceneObject Mountains()
    {
        var carver = new Carver(13) { Unevenness = 0.1f };
        var ring = new Vista("ClassicMountains", 0.5f, (-1, 7));
        // Steps of 16 to 30 degrees give between 12 and 23 mountains. Stopping at 355 keeps the
        // last one from landing on the first at 0.
        for (float to = 0; to < 355; to += carver.Between(16f, 30f))
        {
            float height = carver.Between(150f, 330f),
                half = height * carver.Between(0.8f, 1.2f);
            var cone = carver
                .Revolve(7, (half, 0), (half * 0.6f, height * 0.4f), (half * 0.26f, height * 0.85f), (half * 0.2f, height))
                .Turn(carver.Between(0f, 360f));
            // Some of the mountains still glow inside.
            var glow = carver.Chance(0.35f)
                ? carver.Revolve(7, (half * 0.21f, height * 0.985f), (half * 0.16f, height * 1.03f)).Paint("FF7A3A").Glow()
                : Shape.Join();
            // The cone is painted before the glow is joined to it, so the crater keeps its own
            // colour. Its foot is slightly wider than the cone's top, 0.21 against 0.2 of half,
            // and so closes over the rim.
            ring.Put(
                carver.Weather(cone, new(half * 0.08f, height * 0.04f, half * 0.08f)).Paint((_, _, _) => carver.Tint(_far, 0.08f)) + glow,
                to,
                1500,
                -2
            );
        }
        return ring.Make(0, 0.002f);
    }

    static SceneObject Temples()
    {
        var carver = new Carver(17) { Unevenness = 0.03f };
        var ring = new Vista("ClassicTemples", 0.36f, (-1, 8));
        // The jungle is put at 800 to 890, behind the temples at 760, so that its leaves do not
        // cover them.
        for (float to = 0; to < 355; to += carver.Between(9f, 17f))
        {
            float width = carver.Between(120f, 230f);
            ring.Put(
                carver.Leaves(width, width * 0.34f, width * 0.5f, 5, _jungle, Color.Hex("5E5A3E"), 0, 0),
                to,
                800 + carver.Between(0f, 90f),
                -5
            );
        }
        // A road only ever leads one of four ways: a temple closes each.
        foreach (var (to, size) in ((float, float)[])[(1, 1.25f), (91, 0.9f), (181, 1.1f), (271, 0.8f)])
            ring.Put(Temple(carver).Scale(size), to, 760, -2.5f);
        return ring.Make(1, 0.005f);
    }

    /// <summary>At the end of every road a gate full of light shines through the air.</summary>
    static SceneObject Gates()
    {
        var ring = new Vista("ClassicGates", 0.12f, (-4, -0.5f));
        // The doors get smaller towards negative z, the side on which Temple has its stairs, so
        // each lies in front of the larger one. The paint tells them apart by depth: its limits
        // -0.5 and -1.5 fall between the layers at 0, -1 and -2, and another door would need
        // another limit.
        foreach (float to in (float[])[1, 91, 181, 271])
            ring.Put(
                Shape
                    .Of(
                        (((float Half, float Height)[])[(22, 50), (15, 42), (9, 35)]).Select(
                            (door, i) =>
                                (Vector3[])
                                    [
                                        new(-door.Half, -48, -i),
                                        new(-door.Half, door.Height * 0.7f, -i),
                                        new(0, door.Height, -i),
                                        new(door.Half, door.Height * 0.7f, -i),
                                        new(door.Half, -48, -i),
                                    ]
                        )
                    )
                    .Paint(
                        (at, _, _) =>
                            at.Z < -1.5f ? Color.Hex("FFF6C8")
                            : at.Z < -0.5f ? Color.Hex("FFD870")
                            : Color.Hex("F8A850")
                    )
                    .Glow(),
                to,
                640,
                0
            );
        return ring.Make(2, 0.005f);
    }

    static Shape Temple(Carver carver)
    {
        const int steps = 5;
        // Steps are 19 high but 18 apart, so each sinks 1 into the next. Widths shrink from 150 to
        // 46, and the top step ends at 91, just above the foot of the house at 90.
        var body = Shape.Join(Enumerable.Range(0, steps).Select(i => carver.Block(150 - i * 26, 19, 110 - i * 18, 2).Move(0, i * 18, 0)));
        var stairs = carver.Block(24, 92, 20, 1).Turn(0, -38).Move(0, -2, -74);
        var house = carver.Block(34, 24, 26, 2).Move(0, steps * 18, 0) + carver.Block(44, 7, 34, 1).Move(0, steps * 18 + 23, 0);
        var door = carver.Block(11, 15, 3, 0).Move(0, steps * 18 + 1, -13).Paint(_fire).Glow();
        var fires = carver.Revolve(5, (3, 0), (4.5f, 4), (0.2f, 15)).Move(26, steps * 18, -12).Paint(_fire).Glow().Twice();
        // Door and fires join after the painting, which would otherwise cover their glowing
        // colour. Faces that look up get the mossy tone.
        return (body + stairs + house).Paint((_, normal, _) => carver.Tint(normal.Y > 0.7f ? Color.Hex("5E5A3E") : _near, 0.08f))
            + door
            + fires;
    }

    /// <summary>
    /// At 26 a second and a life of 4 at the longest, about 104 live at once, which stays under
    /// Most. The last two digits of the long colours are opacity: each insect lights up, goes dark
    /// and lights up once more before it ends.
    /// </summary>
    static SceneObject Insects() =>
        EffectMaker.Part(
            new()
            {
                Rate = 26,
                Most = 110,
                Shines = true,
                Emitter = Emitter.Box,
                EmitterSize = new(10, 3, 12),
                Life = new(2, 4),
                StartSpeed = 0.4f,
                StartSize = new(0.02f, 0.05f),
                Spread = 180,
                Colors = [Color.Hex("FFE08A00"), Color.Hex("FFE08A"), Color.Hex("C8FF8A00"), Color.Hex("FFE08AC0"), Color.Hex("FFE08A00")],
            },
            new(0, 0.5f, 0)
        );
}
