/*
 * Makes one stage for each way to die, as a pair of death type and model. All names the cases, and
 * most go through Floored, which adds ground and stars and hands the rest to Stage. Stage carves
 * the scenery, sets the evening sky behind it and hangs an empty "Runner" object with a
 * ClassicEnding into it, which carries the clip name. "Splat" and "Flail" must stay the clip names
 * that ClassicFigures gives its runners. Scenery methods share the convention that the ground's
 * top is at height 0 and the sky lies at negative z.
 */
using static Zephyrine.ZP1_CharacterPlayer.DeathTypes;
using Death = Zephyrine.ZP1_CharacterPlayer.DeathTypes;

namespace Content;

/// <summary>Small stages that show how classic runs end; the game puts the player's runner on them. They look towards +z.</summary>
static class ClassicEndings
{
    /// <summary>
    /// The leaf colour also serves as growth on rock, beam and ground: faces whose normal points up
    /// by more than 0.6 to 0.75 get it, while steeper ones keep stone, bark or earth.
    /// </summary>
    static readonly Color _bark = Color.Hex("7A5240"),
        _dark = Color.Hex("2E5E40"),
        _leaf = Color.Hex("7AA04A"),
        _stone = Color.Hex("A88C70"),
        _earth = Color.Hex("6A5248");

    /// <summary>
    /// Stages are made one by one while the caller reads the sequence, and made anew if it is read
    /// again.
    /// </summary>
    public static IEnumerable<(Death, SceneObject)> All()
    {
        yield return Floored(kDeathTypeUnknown, carver =>
            carver.Rock(0.6f, 0.42f, 0.5f, 8).Paint(carver.Tint(_stone)).Move(0.72f, -0.06f, 0.1f)
        );
        // There is no island here: the runner is sunk by 0.85 into water whose surface lies around
        // height 0.
        yield return Stage(kDeathTypeFall, River, "Flail", down: 0.85f, turn: 20);
        yield return Floored(kDeathTypeTree, carver => Tree(carver).Move(0.62f, 0, 0));
        yield return Floored(kDeathTypeSlide, Beam);
        yield return Floored(kDeathTypeLedge, carver => ClassicRoad.Courses(carver, 1.5f, 1.15f, 1.3f).Move(1.15f, -0.1f, 0));
        yield return Stage(kDeathTypeBurnt, carver => Island(carver) + Embers(carver), "Flail", turn: 50);
        yield return Eaten();
        // A roll of 180 turns the runner upside down, so his origin must go up instead of down: a
        // down of -1.72 puts it at height 1.72, just above the loops of the vines.
        yield return Stage(kDeathTypeTangle, Snare, "Flail", down: -1.72f, roll: 180);
        yield return Floored(kDeathTypeSceneryRock, carver =>
            carver
                .Rock(1.4f, 1.3f, 1.3f, 14)
                .Paint((_, normal, _) => normal.Y > 0.6f ? _leaf : carver.Tint(_stone, 0.1f))
                .Move(1.13f, -0.1f, 0)
        );
    }

    /// <summary>The runner lies on his back before what he ran into.</summary>
    static (Death, SceneObject) Floored(Death death, Func<Carver, Shape> met) =>
        Stage(death, carver => Island(carver) + met(carver) + Dizzy(), "Splat", aside: 0.2f, down: 0.1f, turn: 90);

    /// <summary>
    /// Positive values of down lower the runner, negative ones lift him; scenery stays where its
    /// own method put it.
    /// </summary>
    static (Death, SceneObject) Stage(
        Death death,
        Func<Carver, Shape> scenery,
        string clip,
        float aside = 0,
        float down = 0,
        float turn = 0,
        float roll = 0
    )
    {
        // The number depends on the death alone, so the order of the cases in All can change
        // without changing it.
        Carver carver = new((int)death + 80);
        // Scenery and sky draw on the same carver, scenery first. Another random draw in a scenery
        // method can therefore also change the hills of its sky.
        var stage = (scenery(carver) + Dusk(carver)).ToModel(death.ToString());
        var place = new SceneObject("Runner") { LocalPosition = new(aside, -down, 0), LocalAngles = new(0, turn, roll) };
        place.Add(new ClassicEnding { Clip = clip });
        // With keepWorld false, the place and angles set above count from the stage.
        place.SetParent(stage, keepWorld: false);
        return (death, stage);
    }

    /// <summary>The low sun behind far jungle.</summary>
    static Shape Dusk(Carver carver) =>
        Shape
            .Of([
                [new(-3.4f, -1, -2.6f), new(3.4f, -1, -2.6f), new(3.4f, 2.6f, -2.6f), new(-3.4f, 2.6f, -2.6f)],
            ])
            .Paint("7A4A72")
            .Glow(0.8f)
        + Shape
            .Of([
                [
                    .. Enumerable
                        .Range(0, 28)
                        .Select(i => i / 28f * MathF.Tau)
                        .Select(a => new Vector3(MathF.Cos(a) * 0.95f, 0.86f + MathF.Sin(a) * 0.95f, -2)),
                ],
            ])
            .Paint("E8703A")
            .Glow(0.9f)
        + Shape
            .Join(
                Enumerable
                    .Range(0, 9)
                    .Select(i =>
                        carver.Ball(carver.Between(0.8f, 1.3f), carver.Between(0.6f, 1.1f), 0.2f).Move((i - 4) * 0.6f, -0.25f, -1.8f)
                    )
            )
            .Paint((_, normal, _) => carver.Tint("44305A", 0.08f))
            .Glow(0.6f);

    /// <summary>
    /// The outline is given as pairs of radius and height and ends at height 0, which the other
    /// shapes use as ground. After scaling, the island is 2 * 0.75 = 1.5 deep to each side, so it
    /// ends before the hills at -1.8 and the sun at -2.
    /// </summary>
    static Shape Island(Carver carver) =>
        carver
            .Revolve(11, (1.1f, -0.5f), (2, -0.12f), (1.9f, 0))
            // Wider than the picture.
            .Scale(2.2f, 1, 0.75f)
            .Paint((_, normal, _) => normal.Y > 0.7f ? carver.Tint(_leaf * 0.8f, 0.06f) : carver.Tint(_earth, 0.1f))
        + carver.Leaves(0.8f, 0.5f, 0.6f, 3, _dark, _leaf).Move(-1.5f, -0.05f, -0.3f)
        + carver.Leaves(0.5f, 0.32f, 0.5f, 2, _dark, _leaf).Move(1.6f, -0.05f, 0.3f);

    static Shape River(Carver carver)
    {
        // The colour follows the slope: a level spot gets a share of 0.4 of the lighter colour.
        // The waves climb by at most 0.05 * 4 = 0.2 along x, which keeps the share between about 0
        // and 0.8. Waves twice as high would push it below 0.
        var water = carver
            .Sheet(5.4f, 2.4f, 12, 6, (x, z) => 0.05f * MathF.Sin(x * 4 + z * 3))
            .Paint((_, normal, _) => carver.Tint(Color.Lerp(Color.Hex("1E6A70"), Color.Hex("5AC8C0"), normal.X * 2 + 0.4f), 0.1f));
        // Nine drops, 40 degrees apart, stand on an oval around the runner's place at x and z 0,
        // each at a random height.
        var drops = Shape
            .Join(
                Enumerable
                    .Range(0, 9)
                    .Select(i => i / 9f * MathF.Tau)
                    .Select(a => carver.Ball(0.1f, 0.17f, 0.1f).Move(MathF.Cos(a) * 0.62f, carver.Between(0.1f, 0.5f), MathF.Sin(a) * 0.4f))
            )
            .Paint("DFF8F4");
        // A ripple where the body breaks the surface: its crest of 0.09 rises above the waves,
        // which reach only 0.05.
        var ring = carver.Revolve(12, (0.42f, 0), (0.5f, 0.09f), (0.58f, 0)).Paint("BFEFE8");
        return water + drops + ring;
    }

    /// <summary>
    /// Trunk and branch overlap what they grow from, so no gap shows: the trunk starts 0.1 below
    /// the ground, and the branch starts inside the trunk.
    /// </summary>
    static Shape Tree(Carver carver) =>
        (
            carver.Limb(new(0, -0.1f, 0), new(0.1f, 2.4f, 0), 0.3f, 0.22f, 7)
            + carver.Limb(new(0.1f, 1.5f, 0), new(0.9f, 2, 0.1f), 0.1f, 0.06f, 4)
        ).Paint((_, _, _) => carver.Tint(_bark, 0.1f)) + carver.Leaves(1.9f, 0.7f, 1.1f, 5, _dark, _leaf).Move(0.4f, 1.4f, -0.2f);

    /// <summary>A trunk across two forked posts, as high as a forehead.</summary>
    static Shape Beam(Carver carver) =>
        (
            carver.Limb(new(0.1f, 1, 0), new(2, 1.1f, 0), 0.2f, 0.17f, 7)
            + carver.Limb(new(0.85f, -0.1f, -0.3f), new(0.85f, 0.95f, 0), 0.12f, 0.1f, 5)
            + carver.Limb(new(1.7f, -0.1f, 0.1f), new(1.7f, 1, 0), 0.12f, 0.1f, 5)
        ).Paint((_, normal, _) => normal.Y > 0.75f ? _leaf : carver.Tint(_bark, 0.1f))
        + carver.Leaves(0.6f, 0.34f, 0.5f, 3, _dark, _leaf).Move(1.8f, 1.1f, 0);

    /// <summary>Stars over the head of a runner who lies on his back.</summary>
    static Shape Dizzy() => Stars(0).Scale(0.7f).Move(-0.95f, 0.78f, 0.1f);

    /// <summary>Embers on the ground around a runner who burnt.</summary>
    static Shape Embers(Carver carver)
    {
        // Only the last two fires stand on the ground. The first three burn at heights of 0.36 to
        // 0.6, close to where the smoke begins.
        var fires = ((float X, float Y, float Size)[])
            [(-0.34f, 0.42f, 1.5f), (-0.24f, 0.6f, 1.1f), (-0.5f, 0.36f, 1), (-1, 0, 0.9f), (1.1f, 0, 0.7f)];
        // The pale core is smaller than the flame around it and would vanish inside, so it is
        // moved 0.08 forward to show through the front. Sway grows with height, from 0 at the foot
        // to 0.46 * 0.2 = 0.092 at the tip, and is set before scaling, so it is worked out from
        // the unscaled height.
        var flames = fires.Select(f =>
            (
                carver.Revolve(5, (0.09f, 0), (0.14f, 0.12f), (0.01f, 0.46f)).Paint("FF9A2E")
                + carver.Revolve(5, (0.05f, 0.01f), (0.08f, 0.09f), (0.01f, 0.3f)).Move(0, 0, 0.08f).Paint("FFF0A0")
            )
                .Glow(0.9f)
                .Sway(p => p.Y * 0.2f)
                .Scale(f.Size)
                .Move(f.X, f.Y, -0.1f)
        );
        // Each puff reaches into the next, and the last ones melt into the sky: apart, they would look like stones.
        var smoke = Enumerable
            .Range(0, 6)
            .Select(i => i / 5f)
            .Select(t =>
                carver
                    .Ball(0.2f + t * 0.5f, 0.2f + t * 0.36f, 0.2f)
                    .Paint((_, normal, _) => Color.Lerp(Color.Hex("E8CCC8"), Color.Hex("8A5680"), t * 0.8f - normal.Y * 0.12f + 0.12f))
                    .Glow(0.85f)
                    .Sway(0.04f + t * 0.1f)
                    .Move(-0.5f - t * 0.95f, 0.78f + t * 0.62f + 0.06f * MathF.Sin(t * 9), -0.5f - t * 0.3f)
            );
        return Shape.Join(flames.Concat(smoke));
    }

    /// <summary>Vines around the feet of a runner whom they caught.</summary>
    static Shape Snare(Carver carver)
    {
        // The vines draw together from 0.3 to 0.15 on either side. For negative odd numbers i % 2
        // is -1, so odd vines on the left bend back and those on the right bend forward. i & 1 is
        // 1 for both, so all odd vines end at 1.45 and the even ones at 1.3.
        var vines = Enumerable
            .Range(0, 7)
            .Select(i => i - 3)
            .Select(i =>
                carver.Tube(
                    [new(i * 0.1f, 2, 0), new(i * 0.07f, 1.65f, 0.12f * (i % 2)), new(i * 0.05f, 1.3f + (i & 1) * 0.15f, 0.1f)],
                    _ => 0.045f,
                    4
                )
            );
        // Three loops at heights 1.34, 1.46 and 1.58, tilted by -14, 0 and 14 degrees. Their
        // radius of at least 0.2 encloses the lower ends of the vines.
        var loops = Enumerable
            .Range(0, 3)
            .Select(i => carver.Revolve(8, (0.2f, 0), (0.25f, 0.05f), (0.2f, 0.1f)).Turn(0, 0, i * 14 - 14).Move(0, 1.34f + i * 0.12f, 0));
        // The ground lies 0.15 lower than on other stages, as the runner hangs head down over it.
        return Shape.Join(vines.Concat(loops)).Paint((_, _, _) => carver.Tint(_dark, 0.12f))
            + carver.Leaves(3.4f, 0.7f, 1, 6, _dark, _leaf).Move(0, 1.5f, -0.3f)
            + Island(carver).Move(0, -0.15f, 0);
    }

    /// <summary>Stars that circle the head of a runner who hit something.</summary>
    public static Shape Stars(float height)
    {
        // Rays count in fifths of a turn from straight up: 0 is the top, 1 is 72 degrees further,
        // and halves fall into the notches between tips. The corners of each face run
        // anticlockwise as seen from +z, as those of sky and sun do; keep to that order.
        static Vector3 Corner(float ray, float far) => new(MathF.Sin(ray * MathF.Tau / 5) * far, MathF.Cos(ray * MathF.Tau / 5) * far, 0);
        // Each ray is its own face, as faces must not be concave.
        var star = Shape
            .Of(
                Enumerable
                    .Range(0, 5)
                    .Select(ray => (Vector3[])[default, Corner(ray + 0.5f, 0.06f), Corner(ray, 0.14f), Corner(ray - 0.5f, 0.06f)])
            )
            .Paint("FFE07A")
            .Glow(0.9f);
        // One star serves for five places, which relies on Move leaving the star itself as it was.
        // The stars are not turned along the ring, so they all face +z, and the ring is tilted
        // with its front 0.1 higher.
        return Shape.Join(
            Enumerable
                .Range(0, 5)
                .Select(i => i / 5f * MathF.Tau)
                .Select(a => star.Move(MathF.Cos(a) * 0.55f, height + MathF.Sin(a) * 0.1f, MathF.Sin(a) * 0.3f))
        );
    }

    /// <summary>A beast that has caught up with the runner is looking forward to him.</summary>
    static (Death, SceneObject) Eaten()
    {
        // The beast is a figure with its own clip, not a carved shape, so it can join only after
        // Stage has made the model.
        var (death, stage) = Stage(kDeathTypeEaten, Island, "Flail", aside: 0.8f, turn: 20);
        // Build and colours match those in ClassicFigures.Enemy, so change both together; only
        // there is the beast shrunk to 0.8.
        var beast = Izodod.Build(new("Beast", 31, 1, default, "2A2230", "5A4250", 1.15f));
        beast.Model.Add(
            new AnimationPlayer { Clips = [IzododMotions.All.First(m => m.Name == "Idle01").Record(beast)], PlayAutomatically = true }
        );
        (beast.Model.LocalPosition, beast.Model.LocalAngles) = (new(-1.2f, 0, -0.5f), new(0, 30, 0));
        // The beast ends up 2 to the side of the runner and 0.5 behind him.
        beast.Model.SetParent(stage, keepWorld: false);
        return (death, stage);
    }
}
