/*
 * Gathers the assets of the classic game into one recipe, as pairs of a path and a thing. Make
 * runs through the makers of road, jungle, shores, figures and endings, and through the local ones
 * for pickups, effects, net and river. Most results get their path from the local function Prefab,
 * while runners, water and sky bring full paths of their own. The local makers either build a
 * shape by hand or take a common model and give it the name and size that the classic game uses.
 */
namespace Content;

/// <summary>All that the classic game needs for itself.</summary>
public static class ClassicStage
{
    static readonly Color _river = Color.Hex("0E4462"),
        _ripple = Color.Hex("1A647C");

    public static readonly Recipe Recipe = new("Classic/GamePlay", Make);

    /// <summary>
    /// The sequence is lazy: each model is built only when the reader asks for the next pair, and a
    /// second pass would build them again.
    /// </summary>
    static IEnumerable<(string, Thing)> Make()
    {
        (string, Thing) Prefab(string name, SceneObject model) => ($"Prefabs/Sanctor/{name}_prefab", model);
        foreach (var (name, model) in ClassicRoad.All().Concat(ClassicJungle.All()).Concat(ClassicShores.All()))
            yield return Prefab(name, model);
        yield return Prefab("Sights", RiverSights.All());
        foreach (var (name, model) in Items())
            yield return Prefab("Pickups/" + name, model);
        foreach (var (path, model) in ClassicFigures.Runners())
            yield return (path, model);
        yield return Prefab("Enemy", ClassicFigures.Enemy());
        foreach (var (death, stage) in ClassicEndings.All())
            yield return Prefab("Deaths/" + death, stage);
        var tile = new SceneObject("PathElement");
        tile.Add(new ZP1_PathElement());
        yield return Prefab("Path/PathElement", tile);
        yield return Prefab("Path/safetyNet", Net());
        foreach (var effect in Effects())
            yield return Prefab("Effects/" + effect.Name, effect);
        var shadow = new SceneObject("Shadow");
        shadow.Add(
            new MeshRenderer
            {
                Mesh = SoftShadow.Of(0.5f),
                SharedMaterial = Materials.Blob,
                CastsShadow = false,
            }
        );
        yield return Prefab("Shadow", shadow);
        yield return (ClassicScene.WaterPath, River());
        yield return (ClassicScene.SkyPath, ClassicHorizon.Make());
    }

    /// <summary>The road is narrow, and so are the things on it.</summary>
    const float ItemSize = 0.8f;

    static IEnumerable<(string, SceneObject)> Items()
    {
        (string Name, ClassicItem Type, SceneObject Model)[] all =
        [
            ("coinYellow", ClassicItem.kBonusItemCoin, Coins.Make(1)),
            ("coinRed", ClassicItem.kBonusItemCoinDouble, Coins.Make(2)),
            ("coinBlue", ClassicItem.kBonusItemCoinTriple, Coins.Make(3)),
            ("pickupCoinBonus", ClassicItem.kBonusItemCoinBonus, Pickups.CoinBonus()),
            ("pickupInvincibility", ClassicItem.kBonusItemInvincibility, Pickups.Shield()),
            ("pickupVacuum", ClassicItem.kBonusItemVacuum, Pickups.Magnet()),
            ("pickupBoost", ClassicItem.kBonusItemBoost, Pickups.Boost()),
            ("pickupVideoBox", ClassicItem.kBonusItemVdioBox, Pickups.VideoBox()),
        ];
        foreach (var (name, type, model) in all)
        {
            // The component carries the type and the path carries the name, so each row of the
            // table must keep the two in step. The scale sits on the root object, so everything
            // below it shrinks to 0.8 as well.
            model.Add(new ZP1_BonusItem { BonusType = type });
            model.LocalScale = new(ItemSize);
            yield return (name, model);
        }
    }

    static IEnumerable<SceneObject> Effects()
    {
        // The first name is the one the classic game uses, the second the one under which
        // PowerEffects lists the effect.
        foreach (
            var (name, usual) in ((string, string)[])
                [("grab", "ObjectGrab"), ("magnet", "CoinMagnet"), ("shield", "Shield"), ("boost", "Boost")]
        )
        {
            // Find gives null when no effect has that name, and the next line would then throw.
            // The new name must be set before the effect is handed out, because Make builds the
            // path from effect.Name.
            var effect = PowerEffects.All.Find(e => e.Name == usual)!;
            effect.Name = name;
            yield return effect;
        }
        foreach (
            var (name, effect) in ((string, SceneObject)[])
                [
                    ("land", GroundEffects.Land()),
                    ("stumble", GroundEffects.Stumble()),
                    ("splash", GroundEffects.Splash("")),
                    ("fire", GroundEffects.Fire()),
                    ("crash", GroundEffects.Poof()),
                ]
        )
        {
            effect.Name = name;
            yield return effect;
        }
        yield return Wings();
        var stars = ClassicEndings.Stars(0);
        // The stars get a flipped copy so that they can be seen from both sides.
        yield return (stars + stars.Flip()).Scale(0.8f).ToModel("stars");
        yield return ClassicJungle.Ripples(new(3), 0.42f).ToModel("ripples");
        // The size runs from 0 over 1 and 0.6 back to 0, so that a spark neither pops up nor
        // vanishes at once. Rate is 0: no steady stream is set here.
        var sparks = EffectMaker.Part(
            new()
            {
                Rate = 0,
                Most = 60,
                Spark = Spark.Star,
                Shines = true,
                Colors = [Color.Hex("FFF8D8"), Color.Hex("FFD24A")],
                Emitter = Emitter.Ball,
                EmitterSize = new(0.3f),
                Life = new(0.2f, 0.45f),
                StartSpeed = new(1, 2.6f),
                StartSize = new(0.06f, 0.16f),
                SizeOverLife = [0, 1, 0.6f, 0],
                Drag = 0.7f,
                StaysBehind = false,
            },
            new(0, 0.6f, 0.2f)
        );
        sparks.Name = "sparks";
        yield return sparks;
    }

    /// <summary>Wings of feathers: long ones, and short ones that cover their roots; the game lets them beat.</summary>
    static SceneObject Wings()
    {
        const int quills = 9,
            covers = 6;
        // In Row, t goes from 0 at the wrist to 1 at the body, and length, angle and root follow
        // it. The middle one of nine long feathers has t = 0.5: length 0.49, angle -18, root at
        // (0.21, 0.1, -0.04). A row needs at least two feathers, since it divides by count - 1.
        Vector3 wrist = new(0.42f, 0.2f, 0);
        // From the tip of the wing to the body; what lies lower lies nearer to the eye behind the runner.
        Shape Row(int count, float longest, float shortest, float behind) =>
            Shape.Join(
                Enumerable
                    .Range(0, count)
                    .Select(i => i / (count - 1f))
                    .Select(t =>
                        Feather(float.Lerp(longest, shortest, t), 0.075f)
                            .Turn(0, 0, float.Lerp(36, -72, t))
                            .Move(wrist * (1 - t) - new Vector3(0, 0, behind + t * 0.08f))
                    )
            );
        // The long feathers lie at the back, the short row 0.06 nearer to the eye and the arm
        // nearer still. Only the long ones get a flipped copy, because they cover the rest when
        // seen from the front.
        var fan = Row(quills, 0.62f, 0.36f, 0);
        var arm = Feather(0.54f, 0.05f).Turn(0, 0, 25).Move(0, 0, -0.16f);
        // From before, the long feathers hide all others.
        var wing = (fan + fan.Flip() + Row(covers, 0.3f, 0.2f, 0.06f) + arm).Glow(0.55f).Turn(-14);
        // Each wing is a child with its own name, so that it can be turned by itself. The left one
        // is the mirror image of the right, so a change to wing reaches both.
        var wings = new SceneObject("wings") { LocalPosition = new(0, 0.16f, -0.3f) };
        foreach (var (name, shape) in ((string, Shape)[])[("R", wing), ("L", wing.Mirror())])
            shape.ToModel(name, 0.1f).SetParent(wings, keepWorld: false);
        return wings;
    }

    /// <summary>A feather that points to the right, seen from behind: a bright half and a shaded one, with a rib between them.</summary>
    static Shape Feather(float length, float width)
    {
        const float fold = 0.012f;
        // Root and tip lie at depth 0 and the outer corners at 0.012, so the rib stands out
        // towards the eye. A negative width turns the order of the corners round, which is why the
        // second half has to be flipped to face the same way as the first.
        Shape Half(float wide, string color) =>
            Shape
                .Of([
                    [default, new(length * 0.4f, wide, fold), new(length * 0.85f, wide * 0.75f, fold), new(length, 0, 0)],
                ])
                .Paint(color);
        return Half(width, "FFFFFF") + Half(-width, "BCD2E8").Flip();
    }

    /// <summary>Ropes of light that carry an invincible runner over every gap.</summary>
    static SceneObject Net()
    {
        const float half = 1.1f,
            length = 6,
            step = 0.55f;
        var ropes = new List<Vector3[]>();
        void Rope(Vector2 from, Vector2 to)
        {
            // This is the direction of the rope turned by a right angle, at half the rope's width:
            // 0.035 to each side makes 0.07. The corners run round in the same sense for ropes
            // along and across, so all face the same side. The two ends must differ, or there is
            // no direction to normalize.
            var side = Vector2.Normalize(new(to.Y - from.Y, from.X - to.X)) * 0.035f;
            ropes.Add([
                new(from.X - side.X, 0, from.Y - side.Y),
                new(to.X - side.X, 0, to.Y - side.Y),
                new(to.X + side.X, 0, to.Y + side.Y),
                new(from.X + side.X, 0, from.Y + side.Y),
            ]);
        }
        // This gives five ropes, at -1.1, -0.55, 0, 0.55 and 1.1. The extra 0.01 keeps the last
        // one when the sums of the floats come out slightly too large.
        for (float x = -half; x <= half + 0.01f; x += step)
            Rope(new(x, -length / 2), new(x, length / 2));
        // Eleven ropes run across, from -3 to 2.5; the next would lie at 3.05, past the end.
        for (float z = -length / 2; z <= length / 2; z += step)
            Rope(new(-half, z), new(half, z));
        var net = new SceneObject("safetyNet");
        net.Add(
            new MeshRenderer
            {
                Mesh = Shape.Of(ropes).Paint("FFD86AC0").ToMesh("net"),
                SharedMaterial = Materials.Light,
                CastsShadow = false,
            }
        );
        return net;
    }

    /// <summary>
    /// The river: a sheet that follows the camera in steps. Its pattern repeats after each step, so that the move is not seen.
    /// </summary>
    static SceneObject River()
    {
        const float size = 120,
            field = 2,
            step = ZP1_GameCamera.WaterStep;
        // The pattern is counted in whole fields, so WaterStep has to be a multiple of field.
        // Otherwise the cast cuts off the rest and the pattern repeats after less than one step of
        // the camera.
        const int fields = (int)(step / field),
            glints = 110;
        var carver = new Carver(5);
        var strays = Enumerable
            .Range(0, fields * fields)
            .Select(_ => new Vector3(carver.Between(-0.6f, 0.6f), 0, carver.Between(-0.6f, 0.6f)))
            .ToArray();
        // Gives the column or row within one repeat. For x = -56 it is (-56 + 60) / 2 = 2, and a
        // point one step further gets the same number through the remainder. So points one step
        // apart stray alike and have the same colour. Rounding takes up small errors of the
        // floats.
        int Place(float at) => (int)MathF.Round((at + size / 2) / field) % fields;
        var sheet = carver
            .Sheet(size, size, (int)(size / field), (int)(size / field), static (_, _) => 0, 0)
            .Bend(p => p + strays[Place(p.X) * fields + Place(p.Z)])
            .Paint((at, _, _) => (Place(at.X) * 7 + Place(at.Z) * 3) % 4 == 0 ? _ripple : _river);
        // Crests as thin as a new moon, but only where they can be told from the air.
        var crests = Enumerable
            .Range(0, glints)
            .Select(_ =>
            {
                float half = carver.Between(0.3f, 0.75f);
                // The two middle corners are 0.13 apart and the outer ones run to a point, which
                // makes the crescent.
                return Shape
                    .Of([
                        [new(0, 0, half * 0.42f), new(half, 0, 0), new(0, 0, half * 0.42f - 0.13f), new(-half, 0, 0)],
                    ])
                    .Turn(carver.Between(0f, 360))
                    .Move(carver.Between(0, step), 0.03f, carver.Between(0, step))
                    .Paint(carver.Chance(0.45f) ? "FFC07A" : "7AC8C4")
                    .Glow(carver.Between(0.3f, 0.9f))
                    .Sway(carver.Between(0.15f, 0.4f));
            });
        var light = Shape.Join(crests);
        // One square of crests, a step wide, is laid out four by four, from -2 to +2 steps. All
        // copies come from the same light, so the crests repeat with the step just as the sheet
        // does.
        var all = from x in Enumerable.Range(-2, 4) from z in Enumerable.Range(-2, 4) select light.Move(x * step, 0, z * step);
        // The cuts that follow go through points 120 x 0.36 = 43.2 out in both x and z, across the
        // diagonals.
        var water = sheet + Shape.Join(all);
        // The corners of the sheet lie too far off to be seen through the haze.
        foreach (var (x, z) in ((int, int)[])[(1, 1), (1, -1), (-1, 1), (-1, -1)])
            water = water.Trim(new Vector3(x, 0, z) * size * 0.36f, new(x, 0, z));
        var river = new SceneObject("River");
        river.Add(
            new MeshRenderer
            {
                Mesh = water.ToMesh("river"),
                SharedMaterial = Materials.Water,
                CastsShadow = false,
            }
        );
        return river;
    }
}
