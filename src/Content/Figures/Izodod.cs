/*
 * Builds three horned beasts from code and joins them under one node with one set of clips. For
 * each look a figure gets its bones, then its fur, limbs and head, and is baked; after that the
 * motions are recorded on it, and tracks of clips with the same name are merged. One seeded carver
 * runs through all the shaping of a beast, so an added or moved draw changes whatever is shaped
 * after it. Recording has to come before the weight nodes are put between the bones.
 */
namespace Content;

/// <summary>
/// The izodods that chase the runner: shaggy, horned and heavy, galloping on their knuckles. A pack is one template
/// with one player, so that all its members leap and taunt together.
/// </summary>
public static class Izodod
{
    /// <summary>What sets one izodod apart from the next.</summary>
    public sealed record Look(
        string Name,
        int Seed,
        float Size,
        Vector3 Place,
        string DarkFur,
        string LightFur,
        float HornLength = 1,
        float Phase = 0
    );

    /// <summary>
    /// The order counts: the first look gets the plain bone names, the second gets the hat. Places
    /// are metres from the pack's own node, with negative z behind the leader.
    /// </summary>
    static readonly Look[] _pack =
    [
        new("Leader", 3, 1, default, "3C2A44", "7A5468"),
        new("Second", 8, 0.78f, new(-1.25f, 0, -1), "4E2E24", "93603C", 0.75f, 0.3f),
        new("Third", 21, 0.68f, new(1.2f, 0, -1.35f), "2C3A48", "5E7C84", 1.25f, 0.62f),
    ];

    /// <summary>
    /// Colours that the whole pack shares; those of the fur come from each look.
    /// </summary>
    static readonly Color Horn = Color.Hex("EAD9AE"),
        HornTip = Color.Hex("7A5A3C"),
        Snout = Color.Hex("B98A86"),
        Mouth = Color.Hex("7E2238"),
        Tongue = Color.Hex("E0607A"),
        Tooth = Color.Hex("FFF3D6"),
        Claw = Color.Hex("2A2024");

    public static SceneObject MakePack()
    {
        var pack = new SceneObject("Izodods");
        // Keeps the clips in the order of the motions, which a plain dictionary does not promise.
        var clips = new OrderedDictionary<string, Clip>();
        foreach (var look in _pack)
        {
            // The game looks for the bones of the first izodod by name; the others' bones begin with their own names.
            var one = Build(look, look == _pack[0] ? "Bone_" : look.Name + "_");
            foreach (var motion in IzododMotions.All)
            {
                // The phase sets the beasts out of step: 0, 0.3 and 0.62. GiveWeight below puts
                // new nodes above some bones, so the recording comes first.
                var clip = motion.Record(one, look.Phase);
                // The leader's clip is kept and the others add only their tracks to it. Whatever
                // else a clip holds is therefore the leader's.
                if (clips.TryGetValue(clip.Name, out var whole))
                    whole.Tracks.AddRange(clip.Tracks);
                else
                    clips[clip.Name] = clip;
            }
            // GiveWeight returns the model's node. Place is set in the space of the pack, so Size
            // shrinks the beast but not its distance from the leader.
            one.GiveWeight().SetParent(pack, keepWorld: false);
            one.Model.LocalPosition = look.Place;
            one.Model.LocalScale = new(look.Size);
            // Only the second beast goes on to the hat. Steps meant for all three belong above
            // this line.
            if (look != _pack[1])
                continue;
            // The middle of a hat that sits askew between the horns.
            var hat = new SceneObject(Feast.BeastsHat) { LocalPosition = new(-0.03f, 0.43f, 0.15f), LocalAngles = new(8, 0, 10) };
            // The name has to match the prefix given to Build: "Second_" and "Head". As a child of
            // the head the hat's node follows its movements and shrinks with the beast to 0.78.
            hat.SetParent(one.Model.Find(look.Name + "_Head"), keepWorld: false);
        }
        pack.Add(new AnimationPlayer { Clips = [.. clips.Values] });
        // Dust is raised once for the whole pack, not for each beast.
        Figure.RaiseDust(pack, 2.2f, 1.3f, 5);
        return pack;
    }

    /// <summary>
    /// Returns a figure that is already baked: a body put on it afterwards would not show in its
    /// mesh.
    /// </summary>
    public static Figure Build(Look look, string prefix = "Bone_")
    {
        var carver = new Carver(look.Seed) { Unevenness = 0.04f };
        // Hand has to be replaced before Grip, or the grips would end up as paws too. So "L Hand"
        // becomes "Bone_L_Paw", and "L Grip" becomes "Bone_L_Hand": a bone called hand is the
        // grip, not the paw.
        var figure = new Figure(look.Name, joint => prefix + joint.Replace("Hand", "Paw").Replace("Grip", "Hand").Replace(' ', '_'));
        Color dark = Color.Hex(look.DarkFur),
            light = Color.Hex(look.LightFur);
        // Bones come first, because the skins look up at once whether a joint has a left and a
        // right side.
        Bones(figure);
        Body(figure, carver, dark, light);
        Head(figure, carver, dark, light, look.HornLength);
        return figure.Build();
    }

    static void Bones(Figure figure)
    {
        // The ankles stand at 0.72 - 0.04 - 0.3 - 0.27 = 0.11 metres, just as far as Body moves
        // the feet down from them. Change the hips or the legs, and the soles leave the ground.
        figure.Biped(
            new(
                Hips: 0.72f,
                Back: 0.24f,
                Chest: 0.3f,
                Neck: new(0.16f, 0.3f),
                Collar: new(0.2f, 0.14f),
                Shoulder: 0.24f,
                UpperArm: 0.42f,
                Forearm: 0.4f,
                HipWidth: 0.19f,
                Thigh: 0.3f,
                Calf: 0.27f
            )
        );
        // Has to exist before the tongue, since a bone whose parent is missing throws.
        figure.Bone("Jaw", "Head", 0, -0.03f, 0.06f);
        // The grips from which a caught runner hangs, head up and facing the same way when the arm is raised.
        foreach (string side in (string[])["L ", "R "])
            figure.Bone(side + "Grip", side + "Hand", 0.4f, -0.08f, 0.04f).LocalAngles = new(0, 180, 180);
        figure.LooseBone("Tail", "Pelvis", new(0, 0.06f, -0.24f), new(0, -0.2f, -0.3f), 2, 0.2f, 60);
        figure.LooseBone("Tongue", "Jaw", new(0.05f, 0.02f, 0.3f), new(0, -0.2f, 0.06f), 2.2f, 0.18f, 70);
        figure.LooseBone("Mane", "Spine1", new(0, 0.22f, -0.2f), new(0, -0.25f, -0.22f), 2.4f, 0.25f, 30);
    }

    static void Body(Figure figure, Carver carver, Color dark, Color light)
    {
        Color middle = Color.Lerp(dark, light, 0.35f);
        // Rings run from the bottom up, each in the space of its bone. Stretch finds a point's
        // bone by its position, so rings of different bones must not share a point.
        figure.Skin(
            middle,
            8,
            new("Pelvis", 0, -0.16f, 0, 0.3f, 0.26f),
            new("Pelvis", 0, 0, 0, 0.54f, 0.46f),
            new("Spine", 0, 0, 0, 0.66f, 0.56f),
            new("Spine1", 0, -0.05f, -0.02f, 0.86f, 0.68f),
            new("Spine1", 0, 0.16f, -0.03f, 0.82f, 0.62f),
            new("Spine1", 0, 0.32f, 0.02f, 0.4f, 0.36f)
        );
        figure.SkinBoth(
            middle,
            6,
            new("Clavicle", 0.12f, 0.02f, 0, 0.26f, 0.28f),
            new("UpperArm", 0, -0.04f, 0, 0.3f, 0.32f),
            new("UpperArm", 0, -0.34f, 0, 0.2f, 0.22f),
            new("Forearm", 0, -0.07f, 0, 0.21f, 0.23f),
            new("Forearm", 0, -0.28f, 0, 0.27f, 0.28f),
            new("Forearm", 0, -0.4f, 0, 0.17f, 0.18f)
        );
        // The pelvis has no sides, so both legs begin on the same bone, at x 0.16 and -0.16. That
        // first ring reaches from 0.01 to 0.31 and so starts inside the trunk, which hides the
        // seam.
        figure.SkinBoth(
            dark,
            6,
            new("Pelvis", 0.16f, -0.02f, 0, 0.3f, 0.34f),
            new("Thigh", 0, -0.1f, 0, 0.29f, 0.32f),
            new("Thigh", 0, -0.26f, 0, 0.2f, 0.22f),
            new("Calf", 0, -0.06f, 0, 0.19f, 0.21f),
            new("Calf", 0, -0.24f, 0, 0.21f, 0.22f)
        );
        figure.PutBoth(
            "Foot",
            carver.Block(0.24f, 0.13f, 0.32f, 0.05f).Move(0, -0.11f, 0.05f).Paint(dark) + Claws(carver, 0.07f, -0.1f, 0.2f)
        );
        figure.PutBoth(
            "Hand",
            carver.Block(0.22f, 0.2f, 0.24f, 0.06f).Move(0, -0.19f, 0.02f).Paint(dark) + Claws(carver, 0.065f, -0.19f, 0.14f)
        );

        // Fur in rows from the shoulders down; on all fours it flows back.
        void Rows(string joint, float width, float depth, params ReadOnlySpan<(float Height, int Count, float Length)> rows)
        {
            // Every tuft draws its own angle, length and shade from the carver.
            foreach (var (height, count, length) in rows)
                figure.Put(
                    joint,
                    Shape.Join(
                        Enumerable
                            .Range(0, count)
                            .Select(i =>
                            {
                                // A tuft strays by at most a fifth of its slot, so neighbours
                                // never change places. With 7 in a row a slot is about 51 degrees,
                                // and a tuft strays by about 10.
                                float angle = (i + 0.5f + carver.Between(-0.2f, 0.2f)) / count * MathF.Tau;
                                var side = new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle));
                                // Roots lie at 0.44 of the width instead of 0.5, close to the
                                // skin's surface. The way points down and about 24 degrees
                                // outwards.
                                return Tuft(
                                    carver,
                                    new(side.X * width * 0.44f, height, side.Z * depth * 0.44f),
                                    side * 0.45f - Vector3.UnitY,
                                    length * carver.Between(0.8f, 1.25f),
                                    dark,
                                    light
                                );
                            })
                    )
                );
        }
        // Rows have to overlap: these are 0.19 apart, and even the shortest tuft of the upper one,
        // 0.34 * 0.8, hangs down about 0.25 and covers the roots below.
        Rows("Spine1", 0.84f, 0.66f, (0.24f, 7, 0.34f), (0.05f, 9, 0.36f));
        Rows("Spine", 0.68f, 0.58f, (0.05f, 8, 0.32f));
        Rows("Pelvis", 0.54f, 0.46f, (0, 7, 0.26f));
        // Each side draws its own fur, so left and right differ, unlike the paws and feet, which
        // are mirrored.
        foreach (string side in (string[])["L ", "R "])
        {
            Rows(side + "UpperArm", 0.28f, 0.3f, (-0.02f, 5, 0.28f));
            Rows(side + "Forearm", 0.27f, 0.28f, (-0.2f, 5, 0.24f));
            Rows(side + "Calf", 0.2f, 0.2f, (-0.1f, 4, 0.17f));
        }
        figure.Put(
            "Tail",
            Shape.Join(
                Enumerable
                    .Range(0, 4)
                    .Select(i =>
                        Tuft(carver, new(0, 0, 0.04f), new(carver.Between(-0.3f, 0.3f), -0.5f, -0.8f), 0.4f - i * 0.05f, dark, light)
                    )
            )
        );
        // Seven tufts in an arch: the middle one sits at 0.06, the outer ones at -0.03, and they
        // fan out to the sides.
        figure.Put(
            "Mane",
            Shape.Join(
                Enumerable
                    .Range(0, 7)
                    .Select(i =>
                        Tuft(
                            carver,
                            new((i - 3) * 0.09f, 0.06f - MathF.Abs(i - 3) * 0.03f, 0),
                            new((i - 3) * 0.16f, -0.55f, -0.7f),
                            0.42f,
                            dark,
                            light
                        )
                    )
            )
        );
    }

    /// <summary>
    /// Range takes a start and a count, so i is -1, 0 and 1. A turn of 90 would lay a claw straight
    /// forward; 112 also tips it 22 degrees down.
    /// </summary>
    static Shape Claws(Carver carver, float apart, float y, float z) =>
        Shape
            .Join(
                Enumerable
                    .Range(-1, 3)
                    .Select(i => carver.Revolve(4, (0.035f, 0), (0.004f, 0.11f)).Turn(i * 8, 112).Move(i * apart, y + 0.04f, z - 0.01f))
            )
            .Paint(Claw);

    /// <summary>A lock of fur: three sides that meet in a lighter tip.</summary>
    static Shape Tuft(Carver carver, Vector3 root, Vector3 way, float length, Color dark, Color light)
    {
        // Callers pass ways of any length but zero; from here on only the length parameter sets
        // how far the tuft reaches.
        way = Vector3.Normalize(way);
        // A cross product with a parallel vector is zero and has no direction, so a way within
        // about 18 degrees of the vertical is crossed with z instead. The beard's middle tuft,
        // with y at -0.99, takes that path; the fur in rows, at -0.91, does not.
        var aside = Vector3.Normalize(Vector3.Cross(way, MathF.Abs(way.Y) > 0.95f ? Vector3.UnitZ : Vector3.UnitY)) * length * 0.32f;
        var up = Vector3.Cross(way, aside) * 0.55f;
        Vector3 a = root - aside - up,
            b = root + aside - up,
            c = root + up * 1.4f,
            tip = root + way * length;
        // One shade is drawn for the whole tuft, at least a quarter of the way from dark to light,
        // so that it stands out from dark limbs.
        return Shape
            .Convex([
                [a, b, c],
                [a, b, tip],
                [b, c, tip],
                [c, a, tip],
            ])
            .Paint(carver.Tint(Color.Lerp(dark, light, carver.Between(0.25f, 1f)), 0.06f));
    }

    static void Head(Figure figure, Carver carver, Color dark, Color light, float hornLength)
    {
        Color middle = Color.Lerp(dark, light, 0.5f);
        var skull = carver.Block(0.46f, 0.36f, 0.4f, 0.1f).Move(0, -0.04f, 0.08f).Paint(middle);
        var snout = carver.Block(0.38f, 0.2f, 0.26f, 0.07f).Move(0, -0.03f, 0.3f).Paint(Snout);
        var nostril = carver.Block(0.06f, 0.05f, 0.03f, 0).Turn(0, 0, 20).Move(0.075f, 0.075f, 0.425f).Paint(Claw);
        var brow = carver.Block(0.24f, 0.09f, 0.14f, 0.03f).Turn(0, 0, -22).Move(0.12f, 0.245f, 0.24f).Paint(dark);
        // One eye is larger than the other: that makes the stare.
        var eye = carver.Ball(0.15f, 0.15f, 0.1f, 0, 0.02f).Paint(Palette.Magic).Glow();
        var pupil = carver.Block(0.035f, 0.07f, 0.03f, 0).Paint(Claw);
        // The pupil is joined to the eye before scaling, so it grows along. Scaling comes before
        // the move, or the eye's distance from the middle would grow by 1.3 as well.
        var eyes =
            (eye + pupil.Move(0, 0.04f, 0.045f)).Move(0.12f, 0.12f, 0.28f)
            + (eye + pupil.Move(0, 0.04f, 0.045f)).Scale(1.3f).Move(-0.125f, 0.11f, 0.275f);
        var ear = Tuft(carver, new(0.22f, 0.2f, 0.02f), new(1, 0.1f, -0.3f), 0.2f, dark, light);
        var teeth = carver.Revolve(4, (0.028f, 0), (0.005f, 0.07f)).Turn(0, 180).Move(0.1f, 0, 0.4f).Paint(Tooth);
        // The eyes stay outside Twice because they differ; the rest is shaped for the right side
        // only.
        figure.Put("Head", skull + snout + eyes + (nostril + brow + ear + teeth).Twice());

        // Horns sweep out, up and forward again.
        var line = Enumerable
            .Range(0, 6)
            .Select(i => i / 5f)
            .Select(t => new Vector3(
                0.17f + 0.36f * MathF.Sin(t * 2f) * hornLength,
                0.24f + 0.42f * t * t * hornLength,
                0.04f - 0.2f * MathF.Sin(t * 2.6f) + 0.2f * t * t
            ))
            .ToArray();
        // The radius shrinks from 0.093 to 0.008. Horn length stretches the sweep and the height
        // but not the thickness, and the colour is divided by it to suit: at length 1 the tip is
        // 0.66 high, and its share of HornTip is 0.84.
        var horn = carver
            .Tube(line, t => 0.085f * (1 - t) + 0.008f, 5)
            .Paint((at, _, _) => Color.Lerp(Horn, HornTip, (at.Y - 0.38f) * 3 / hornLength));
        figure.Put("Head", horn.Twice());
        // Even tufts lean forward, odd ones have no forward part and stand up between them.
        figure.Put(
            "Head",
            Shape.Join(
                Enumerable
                    .Range(0, 5)
                    .Select(i =>
                        Tuft(
                            carver,
                            new((i - 2) * 0.07f, 0.3f, 0.12f),
                            new((i - 2) * 0.3f, 0.35f, 0.5f - (i & 1) * 0.5f),
                            0.22f,
                            dark,
                            light
                        )
                    )
            )
        );

        var jaw =
            carver.Block(0.42f, 0.12f, 0.36f, 0.045f).Move(0, -0.12f, 0.2f).Paint(Snout)
            + carver.Slab(0.3f, 0.02f, 0.26f, 0).Move(0, -0.015f, 0.21f).Paint(Mouth);
        var tusk = carver
            .Revolve(5, (0.045f, 0), (0.035f, 0.08f), (0.006f, 0.19f))
            .Turn(0, -8, -14)
            .Move(0.15f, -0.02f, 0.34f)
            .Paint(Tooth);
        // The middle tuft is the longest and sits foremost: 0.3 long at z 0.26, against 0.22 at
        // 0.16 for the outer ones.
        var beard = Shape.Join(
            Enumerable
                .Range(0, 5)
                .Select(i =>
                    Tuft(
                        carver,
                        new((i - 2) * 0.08f, -0.1f, 0.26f - MathF.Abs(i - 2) * 0.05f),
                        new((i - 2) * 0.15f, -1, -0.15f),
                        0.3f - MathF.Abs(i - 2) * 0.04f,
                        dark,
                        light
                    )
                )
        );
        // Tusks and beard hang on the jaw's bone, so they move with it when the mouth opens.
        figure.Put("Jaw", jaw + tusk.Twice() + beard);
        // Moved forward first and turned afterwards, so that it swings down about its bone and its
        // root stays in the mouth.
        figure.Put("Tongue", carver.Slab(0.12f, 0.035f, 0.24f, 0.01f).Move(0, -0.01f, 0.08f).Turn(0, 50).Paint(Tongue));
    }
}
