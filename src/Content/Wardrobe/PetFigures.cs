/*
 * Builds eight pets, each in a public method that returns a finished SceneObject. Begin sets up
 * the bones Root and Pelvis, the method adds more bones and puts painted shapes on them, and
 * Finish builds the figure and gives it clips and a mood. A bone has to exist before a shape, a
 * lid or a child bone names it, and all of them before Finish. Clips consist of poses at fractions
 * of the clip's length; Flight makes them for pets that beat wings, while the others compose their
 * own. The height of the Root tells Finish whether a pet flies.
 */
namespace Content;

/// <summary>The bodies and movements of all pets. Each keeps its place beside the runner, who is at the origin.</summary>
static class PetFigures
{
    /// <param name="x">To the runner's right: on the title the relic stands at his left.</param>
    static Figure Begin(string name, float x, float y, float z)
    {
        // A pet's bones have their own names, as the runner's clips move all bones below him that have the usual ones.
        var pet = new Figure(name, joint => "Pet " + joint);
        // The height is more than a place: Finish takes a pet whose Root is above 0 for a flier
        // and gives it no Ride clip.
        pet.Bone("Root", null, x, y, z);
        // Legs of pets on the ground are measured against this 0.14. The frog's hind soles, for
        // one, lie at 0.14 - 0.02 - 0.115 = 0.005.
        pet.Bone("Pelvis", "Root", 0, 0.14f, 0);
        return pet;
    }

    /// <summary>
    /// The last step for each pet: what is added to the figure afterwards would miss the build. It
    /// returns the built object, not the Figure.
    /// </summary>
    static SceneObject Finish(Figure pet, params ReadOnlySpan<Motion> motions)
    {
        // Pets that fly keep beside a cart. Others sit in it, and cling to the runner's leg below a cable.
        var seat = Pose.Standing.Shift("Root", -0.42f, 0.33f, 0);
        // The seat is a shift from the pet's place beside the runner: the frog goes from x 0.72 to
        // 0.3 and up to 0.33. Ride squashes the pet a little halfway through, and the loop leads
        // back to the first key.
        pet.Build()
            .Animate([
                .. motions,
                .. pet["Root"].LocalPosition.Y > 0
                    ? []
                    : (Motion[])[new Motion("Ride", 0.7f, Wrap.Loop).Key(0, seat).Key(0.5f, seat.Squash(0.94f))],
            ]);
        // The frog and the golem have no Head bone, so their mood goes to the Pelvis, which
        // carries their faces. A head bone under any other name would silently end up here too.
        return pet.Has("Head") ? pet.GiveMood("Head", 55) : pet.GiveMood("Pelvis", 18);
    }

    /// <summary>Lids that come down over both eyes.</summary>
    /// <param name="eye">The middle of the right eye.</param>
    static void Lids(Figure pet, string on, Vector3 eye, Vector3 size, float turn, string color)
    {
        // One bone moves both lids, so it lies on the middle plane, level with the upper edge of
        // the eyes: for the frog at 0.12 + 0.047 = 0.167. The lids hang below it, so stretching
        // the bone in height draws them down from above.
        pet.Bone("Lids", on, 0, eye.Y + size.Y / 2, 0);
        // The ball is lowered by its full height, so that its top touches the bone. It is placed
        // on the right eye only; Twice adds the left one.
        var lid = new Carver(1).Ball(size.X, size.Y, size.Z, 0, 0).Turn(turn).Move(eye.X, -size.Y, eye.Z);
        pet.PutInside("Lids", lid.Paint(color).Twice());
    }

    /// <summary>
    /// The wings turn about z in opposite senses, so a positive up raises both and a negative one
    /// lowers both.
    /// </summary>
    static Pose Wings(Pose pose, float up) => pose.Turn("L Wing", 0, 0, -up).Turn("R Wing", 0, 0, up);

    /// <summary>Beats its wings several times while it rises and sinks once.</summary>
    /// <param name="above">Metres by which it leaves its place after the first beat.</param>
    static Motion Flight(string name, float seconds, int beats, float up, float down, float rise, float pitch = 0, float above = 0)
    {
        var motion = new Motion(name, seconds, Wrap.Loop).Free();
        // Each beat has two keys, wings up at even i and down at odd. There is no key at 1, as the
        // loop runs on from the last key to the first: four beats give eight keys, 0.125 apart,
        // ending at 0.875.
        for (int i = 0; i < beats * 2; i++)
        {
            // The f keeps this from being a division of integers, which would give 0 for each key.
            // The sine goes round once in the clip, however many beats there are.
            float at = i / (beats * 2f),
                swing = MathF.Sin(at * MathF.Tau);
            // The height is the slow swing plus 0.03 at each downstroke, as if the wings pushed
            // the body up. The head turns against the body to keep the gaze steady: with pitch 6
            // and swing 1 the Pelvis turns 10 degrees and the head -8. Key 0 leaves out above, so
            // the clip starts from the pet's own place.
            motion.Key(
                at,
                Wings(Pose.Standing.Lift(i == 0 ? 0 : above), i % 2 == 0 ? up : down)
                    .Turn("Pelvis", pitch + swing * 4, 0, MathF.Cos(at * MathF.Tau) * 6)
                    .Shift("Pelvis", 0, rise * swing + (i % 2 == 0 ? 0 : 0.03f), 0)
                    .Turn("Head", -pitch * 0.5f - swing * 5)
            );
        }
        return motion;
    }

    /// <summary>A crane folded from paper.</summary>
    public static SceneObject Crane()
    {
        var carver = new Carver(1) { Unevenness = 0 };
        var crane = Begin("Crane", 0.84f, 0.8f, 0.1f);
        crane.Pair("Wing", "Pelvis", 0.03f, 0.05f, 0);
        crane.Bone("Head", "Pelvis", 0, 0.02f, 0.1f);
        // Light comes through paper.
        const float glow = 0.45f;
        // Eight triangles close the body: four meet in the keel at y -0.09, four in the ridge at
        // 0.08. Each corner belongs to four triangles, so move it in all four, or a gap opens.
        crane.Put(
            "Pelvis",
            Shape
                .Convex([
                    [new(0, -0.09f, 0), new(-0.07f, 0.05f, 0), new(0, 0.02f, 0.16f)],
                    [new(0, -0.09f, 0), new(0, 0.02f, 0.16f), new(0.07f, 0.05f, 0)],
                    [new(0, -0.09f, 0), new(0, 0.02f, -0.16f), new(-0.07f, 0.05f, 0)],
                    [new(0, -0.09f, 0), new(0.07f, 0.05f, 0), new(0, 0.02f, -0.16f)],
                    [new(-0.07f, 0.05f, 0), new(0, 0.08f, 0), new(0, 0.02f, 0.16f)],
                    [new(0.07f, 0.05f, 0), new(0, 0.02f, 0.16f), new(0, 0.08f, 0)],
                    [new(-0.07f, 0.05f, 0), new(0, 0.02f, -0.16f), new(0, 0.08f, 0)],
                    [new(0.07f, 0.05f, 0), new(0, 0.08f, 0), new(0, 0.02f, -0.16f)],
                ])
                .Paint("F6F4EC")
                .Glow(glow) + carver.Revolve(4, (0.045f, 0), (0.003f, 0.27f)).Turn(0, -52).Move(0, 0, -0.08f).Paint("E9E4DA").Glow(glow)
        );
        crane.Put(
            "Head",
            carver.Revolve(4, (0.045f, 0), (0.02f, 0.2f)).Turn(0, 24).Move(0, -0.03f, 0).Paint("F6F4EC").Glow(glow)
                + carver.Revolve(4, (0.026f, 0), (0.002f, 0.13f)).Turn(0, 112).Move(0, 0.15f, 0.07f).Paint("E2363A").Glow(glow)
        );
        // Pointed, as visible from below, and lower behind than in front: a level wing would be a line for the camera of the title.
        const float span = 0.32f;
        var upper = carver
            .Sheet(span, 0.28f, 2, 1, (_, _) => 0, 0)
            .Bend(p =>
            {
                // The sheet is made round its own middle, so half the span is added to get the
                // distance from the shoulder, 0 to 0.32. The depth shrinks along the way to 0.3 of
                // itself at the tip.
                float far = p.X + span / 2,
                    along = p.Z * (1 - far / span * 0.7f);
                // The height follows along, so the front edge is higher than the back one, and the
                // last term sweeps the wing backward. The front corner of the tip, with far 0.32
                // and p.Z 0.14, has along 0.042 and lands at about (0.32, 0.021, -0.035).
                return new(far, along * 0.5f, along - far * 0.24f);
            })
            .Paint((middle, _, _) => Color.Hex(middle.X > span / 2 ? "F2A0A2" : "FFFFFF"));
        // The flipped copy gives the wing a face toward the ground. The 6 mm between them keep the
        // two sheets out of one plane.
        crane.PutBoth("Wing", (upper + upper.Flip().Move(0, -0.006f, 0)).Glow(glow));
        // During a leap the crane flies higher, as the runner spreads his arms. The leap ends before its clip.
        var made = Finish(crane, Flight("Run", 1.6f, 4, 42, -26, 0.06f), Flight("Jump", 1.2f, 8, 60, -30, 0.06f, -14, above: 0.25f));
        // On its picture nothing moves: level wings would make a jet of it.
        crane["L Wing"].LocalAngles = new(0, 0, -48);
        crane["R Wing"].LocalAngles = new(0, 0, 48);
        return made;
    }

    /// <summary>A frog that takes everything in leaps.</summary>
    public static SceneObject Frog()
    {
        const string green = "4CB43A",
            pale = "D8EE9A";
        var carver = new Carver(2) { Unevenness = 0.02f };
        var frog = Begin("Frog", 0.72f, 0, 0);
        frog.Pair("Hind", "Pelvis", 0.11f, -0.02f, -0.06f);
        frog.Pair("Front", "Pelvis", 0.09f, -0.03f, 0.11f);
        // Eyes and mouth are put on the Pelvis, as the frog has no Head bone; they tilt with the
        // whole body.
        frog.Put(
            "Pelvis",
            carver
                .Ball(0.3f, 0.2f, 0.36f, 1, 0.04f)
                .Move(0, -0.08f, 0)
                .Paint((middle, normal, _) => Color.Hex(normal.Y < -0.3f ? pale : green))
                + (
                    carver.Ball(0.11f, 0.11f, 0.1f, 1, 0).Paint(green)
                    + carver.Ball(0.07f, 0.07f, 0.05f, 1, 0).Move(0, 0.025f, 0.035f).Paint("FFF8E0")
                    + carver.Block(0.03f, 0.04f, 0.02f, 0).Move(0, 0.04f, 0.06f).Paint("1E1410")
                )
                    .Move(0.075f, 0.06f, 0.09f)
                    .Twice()
                + carver.Block(0.17f, 0.012f, 0.02f, 0).Move(0, -0.01f, 0.17f).Paint("2A6A20")
                + carver.Ball(0.07f, 0.02f, 0.07f).Move(0.06f, 0.11f, -0.06f).Paint("8FDE5A")
                + carver.Ball(0.06f, 0.02f, 0.06f).Move(-0.05f, 0.115f, -0.03f).Paint("8FDE5A")
        );
        // The white of the eye spans y 0.085 to 0.155, so its middle is 0.12. The lid's 0.094 is
        // more than the white's 0.07, so it covers it fully. Whoever moves the eyes must change
        // these numbers too.
        Lids(frog, "Pelvis", new(0.075f, 0.12f, 0.133f), new(0.094f, 0.094f, 0.085f), 0, "3A962C");
        frog.PutBoth(
            "Hind",
            carver.Ball(0.09f, 0.15f, 0.17f, 0, 0.05f).Centre().Paint(green)
                + carver.Block(0.08f, 0.03f, 0.2f, 0.01f).Move(0.02f, -0.115f, 0.03f).Paint("3A962C")
        );
        // The front foot hangs 0.01 less deep than the hind one, because its joint is 0.01 lower.
        // All four soles are therefore level.
        frog.PutBoth(
            "Front",
            carver.Limb(new(0, 0, 0), new(0.02f, -0.09f, 0.02f), 0.03f, 0.022f).Paint(green)
                + carver.Block(0.07f, 0.02f, 0.08f, 0.006f).Move(0.02f, -0.105f, 0.035f).Paint("3A962C")
        );

        // Both clips use crouch and leap. In leap the hind legs are thrown back and the body is
        // stretched; fall starts from leap, so changes to leap reach it as well.
        Pose crouch = Pose.Standing.Squash(0.82f),
            leap = Pose
                .Standing.Squash(1.12f)
                .Turn("Pelvis", -24)
                .Turn("L Hind", 75)
                .Turn("R Hind", 75)
                .Turn("L Front", 40)
                .Turn("R Front", 40),
            fall = leap.Squash(1.05f).Turn("Pelvis", 16).Turn("L Front", -35).Turn("R Front", -35);
        // Key times are fractions: the top of the leap in Run, 0.34 high, comes at 0.48 * 0.54,
        // about 0.26 s. In Jump the Pelvis is given 180, 340 and then 360, so that the somersault
        // goes on in one direction and ends in the crouch it began with; a 0 at the end would send
        // the angle back.
        return Finish(
            frog,
            new Motion("Run", 0.54f, Wrap.Loop)
                .Key(0, crouch)
                .Key(0.16f, leap.Lift(0.1f))
                .Key(0.48f, leap.Turn("Pelvis", -4).Lift(0.34f))
                .Key(0.8f, fall.Lift(0.12f))
                .Hit(0.92f, crouch.Squash(0.9f)),
            new Motion("Jump", 0.8f)
                .Key(0, crouch)
                .Key(0.15f, leap.Lift(0.2f))
                // On the title, the frog would end behind the buttons if it leapt higher.
                .Key(0.5f, leap.Turn("Pelvis", 180).Lift(0.46f))
                .Key(0.85f, leap.Turn("Pelvis", 340).Lift(0.15f))
                .Hit(1, crouch.Turn("Pelvis", 360))
        );
    }

    /// <summary>A young izodod that has not learnt to be dangerous.</summary>
    public static SceneObject Cub()
    {
        const string fur = "6A4A8A",
            light = "A07AC0";
        var carver = new Carver(3) { Unevenness = 0.03f };
        var cub = Begin("Cub", 0.74f, 0, -0.1f);
        cub.Bone("Head", "Pelvis", 0, 0.12f, 0.13f);
        cub.Pair("Hind", "Pelvis", 0.08f, 0, -0.11f);
        cub.Pair("Front", "Pelvis", 0.1f, 0.02f, 0.1f);
        // No pose below turns the tail; as a loose bone it follows the body by itself.
        cub.LooseBone("Tail", "Pelvis", new(0, 0.07f, -0.17f), new(0, 0.06f, -0.14f), 2.4f, 0.2f, 50);
        cub.Put("Pelvis", carver.Ball(0.28f, 0.25f, 0.4f, 1, 0.14f).Move(0, -0.05f, 0).Paint(Color.Hex(fur), Color.Hex(light)));
        cub.Put("Tail", carver.Ball(0.1f, 0.1f, 0.12f, 0, 0.2f).Move(0, 0, -0.08f).Paint(light));
        var head =
            carver.Ball(0.3f, 0.26f, 0.26f, 1, 0.1f).Move(0, -0.07f, 0.05f).Paint(Color.Hex(fur), Color.Hex(light))
            + carver.Block(0.14f, 0.09f, 0.08f, 0.025f).Move(0, -0.03f, 0.16f).Paint("C99A96")
            + carver.Block(0.025f, 0.03f, 0.02f, 0).Move(0.03f, 0.015f, 0.2f).Twice().Paint("7E2238")
            + carver.Block(0.02f, 0.03f, 0.015f, 0).Move(0.035f, -0.045f, 0.2f).Twice().Paint("FFF3D6");
        var eye = carver.Ball(0.065f, 0.075f, 0.03f, 1, 0).Turn(20).Move(0.075f, 0.055f, 0.16f).Paint(Palette.Magic).Glow(0.8f);
        var horn = carver
            .Tube([new(0.1f, 0.12f, 0.03f), new(0.17f, 0.17f, 0.03f), new(0.19f, 0.25f, 0.02f)], t => 0.03f * (1 - t * 0.85f))
            .Paint("EAD9AE");
        cub.Put("Head", head + eye.Twice() + horn.Twice());
        // The lids repeat the turn of the eyes, 20 degrees, and their middle: 0.055 + 0.075 / 2 is
        // about 0.092. Eyes and lids have to be moved together.
        Lids(cub, "Head", new(0.08f, 0.092f, 0.168f), new(0.09f, 0.1f, 0.06f), 20, fur);
        // One leg serves all four joints. Its sole is 0.14 below the joint, just the height of the
        // Pelvis, so the hind paws touch the ground while the front ones, on joints 0.02 higher,
        // stay a little above it.
        var leg =
            carver.Limb(default, new(0, -0.1f, 0), 0.045f, 0.04f).Paint(fur)
            + carver.Block(0.09f, 0.04f, 0.1f, 0.015f).Move(0, -0.14f, 0.015f).Paint("2A2024");
        cub.PutBoth("Hind", leg);
        cub.PutBoth("Front", leg);

        // A positive front or hind reaches forward; the sign is flipped because a positive turn
        // swings a hanging leg back. The right legs trail by 14 degrees, so a pair does not move
        // as one: front 58 gives -58 on the left and -44 on the right. The head undoes 0.8 of the
        // body's tilt, so with back 12 it turns -9.6 and stays 2.4 from level.
        static Pose Stretch(float front, float hind, float back) =>
            Pose
                .Standing.Turn("Pelvis", back)
                .Turn("Head", -back * 0.8f)
                .Turn("L Front", -front)
                .Turn("R Front", -front + 14)
                .Turn("L Hind", -hind)
                .Turn("R Hind", -hind + 14);
        // Run goes from legs gathered under the body to legs flung apart at 0.55, where the cub is
        // also highest and longest. Jump ends with the legs as they were at its start, but
        // squashed by the landing.
        return Finish(
            cub,
            new Motion("Run", 0.4f, Wrap.Loop)
                .Key(0, Stretch(-35, 45, 12).Squash(0.92f))
                .Key(0.3f, Stretch(20, -40, -10).Lift(0.06f))
                .Key(0.55f, Stretch(58, -58, -4).Squash(1.06f).Lift(0.12f))
                .Key(0.82f, Stretch(10, 20, 8).Lift(0.02f)),
            new Motion("Jump", 0.8f)
                .Key(0, Stretch(-20, 30, 10))
                .Key(0.4f, Stretch(70, -70, -18).Lift(0.55f))
                .Key(0.75f, Stretch(40, -20, 16).Lift(0.2f))
                .Hit(1, Stretch(-20, 30, 10).Squash(0.85f))
        );
    }

    /// <summary>A pig with wings that are far too small.</summary>
    public static SceneObject Piglet()
    {
        const string pink = "F49AB0",
            deep = "E26A8A";
        var carver = new Carver(4) { Unevenness = 0.015f };
        // At 0.98 the Root is above 0, so the pig counts as a flier and gets no Ride clip.
        var pig = Begin("Piglet", 0.64f, 0.98f, 0);
        pig.Bone("Head", "Pelvis", 0, 0.03f, 0.15f);
        pig.Pair("Wing", "Pelvis", 0.09f, 0.1f, -0.02f);
        pig.LooseBone("Tail", "Pelvis", new(0, 0.08f, -0.15f), new(0, 0.02f, -0.1f), 3, 0.15f, 50);
        // The legs belong to the shape of the Pelvis and have no bones, so they stay stiff in
        // flight. Front and hind pair are spelled out separately and differ only in z; a change to
        // one leg has to be made in both.
        pig.Put(
            "Pelvis",
            carver.Ball(0.27f, 0.25f, 0.36f, 1, 0.02f).Move(0, -0.11f, 0).Paint(pink)
                + (
                    carver.Revolve(6, (0.03f, -0.15f), (0.035f, -0.05f)).Paint(pink)
                    + carver.Revolve(6, (0.032f, -0.165f), (0.032f, -0.145f)).Paint("8A4A3A")
                )
                    .Move(0.07f, 0, 0.08f)
                    .Twice()
                + (
                    carver.Revolve(6, (0.03f, -0.15f), (0.035f, -0.05f)).Paint(pink)
                    + carver.Revolve(6, (0.032f, -0.165f), (0.032f, -0.145f)).Paint("8A4A3A")
                )
                    .Move(0.07f, 0, -0.1f)
                    .Twice()
        );
        // The curl is a sine along nine points: it reaches 8 * 1.1 = 8.8 radians, about 1.4 waves,
        // while the tail climbs 0.104 and runs back to z -0.068.
        pig.Put(
            "Tail",
            carver
                .Tube(
                    [.. Enumerable.Range(0, 9).Select(i => new Vector3(MathF.Sin(i * 1.1f) * 0.028f, i * 0.013f, -0.02f - i * 0.006f))],
                    _ => 0.012f,
                    4
                )
                .Paint(deep)
        );
        // The snout is a short ring turned 90 degrees to face forward. Its 0.04 of length from z
        // 0.1 ends at 0.14, which is where the nostrils are set.
        pig.Put(
            "Head",
            carver.Ball(0.25f, 0.23f, 0.2f, 1, 0.02f).Move(0, -0.1f, 0.02f).Paint(pink)
                + carver.Revolve(8, (0.055f, 0), (0.055f, 0.04f)).Turn(0, 90).Move(0, 0, 0.1f).Paint(deep)
                + carver.Block(0.014f, 0.025f, 0.01f, 0).Move(0.018f, -0.012f, 0.14f).Twice().Paint("8A3A4A")
                + carver.Block(0.03f, 0.045f, 0.02f, 0).Turn(18).Move(0.065f, 0.03f, 0.1f).Twice().Paint("2A1814")
                + carver
                    .Extrude(0.02f, 0, new(-0.04f, 0), new(0.02f, 0.1f), new(0.05f, 0))
                    .Turn(0, 30, -25)
                    .Move(0.07f, 0.09f, 0.03f)
                    .Twice()
                    .Paint(deep)
        );
        Lids(pig, "Head", new(0.065f, 0.052f, 0.1f), new(0.06f, 0.075f, 0.06f), 18, deep);
        // The outline starts at x 0, on the joint, so the wing beats about its root and not about
        // its middle. It is drawn upright, and the tilt of -65 lays it nearly flat.
        pig.PutBoth(
            "Wing",
            carver
                .Extrude(
                    0.025f,
                    0,
                    new(0, -0.04f),
                    new(0, 0.05f),
                    new(0.09f, 0.09f),
                    new(0.19f, 0.08f),
                    new(0.16f, 0.03f),
                    new(0.14f, -0.01f),
                    new(0.09f, -0.05f)
                )
                .Turn(0, -65)
                .Paint("FFFFFF")
        );
        // A beat takes 0.9 / 6 = 0.15 s in Run and 0.09 s in Jump. The pitch tips the nose a
        // little down in flight and well up in the jump.
        return Finish(pig, Flight("Run", 0.9f, 6, 50, -30, 0.05f, 6), Flight("Jump", 0.45f, 5, 65, -45, 0.06f, -25));
    }

    /// <summary>A firefly with a lantern of its own.</summary>
    public static SceneObject Firefly()
    {
        var carver = new Carver(5) { Unevenness = 0.01f };
        var fly = Begin("Firefly", 0.62f, 0.98f, 0.05f);
        fly.Bone("Head", "Pelvis", 0, 0.03f, 0.08f);
        fly.Pair("Wing", "Pelvis", 0.03f, 0.07f, 0);
        fly.Put(
            "Pelvis",
            carver.Ball(0.13f, 0.13f, 0.16f, 1, 0).Move(0, -0.06f, 0).Paint("3A3A5A")
                + carver.Ball(0.2f, 0.19f, 0.24f, 1, 0).Turn(0, 20).Move(0, -0.13f, -0.13f).Paint("EFFF7A").Glow()
                + carver.Revolve(8, (0.07f, 0), (0.075f, 0.02f)).Turn(0, -70).Move(0, -0.01f, -0.04f).Paint(Palette.Gold)
        );
        fly.Put(
            "Head",
            carver.Ball(0.15f, 0.14f, 0.13f, 1, 0).Move(0, -0.05f, 0.02f).Paint("4A4A72")
                + (
                    carver.Ball(0.06f, 0.07f, 0.03f, 1, 0).Paint("FFFFFF")
                    + carver.Block(0.022f, 0.03f, 0.01f, 0).Move(0, 0.02f, 0.016f).Paint("1E1830")
                )
                    .Turn(16)
                    .Move(0.038f, 0, 0.07f)
                    .Twice()
                + carver
                    .Tube([new(0.03f, 0.07f, 0.04f), new(0.05f, 0.14f, 0.07f), new(0.08f, 0.16f, 0.1f)], _ => 0.007f, 4)
                    .Twice()
                    .Paint("3A3A5A")
                + carver.Ball(0.03f, 0.03f, 0.03f, 0, 0).Move(0.08f, 0.145f, 0.1f).Twice().Paint("EFFF7A").Glow(0.6f)
        );
        // The white of the eye is 0.07 high and stands on y 0, so its middle is at 0.035; a lid of
        // 0.088 covers it with some to spare.
        Lids(fly, "Head", new(0.042f, 0.035f, 0.076f), new(0.08f, 0.088f, 0.066f), 16, "3A3A5A");
        fly.PutBoth(
            "Wing",
            carver
                .Extrude(
                    0.01f,
                    0,
                    new(0, -0.02f),
                    new(0.1f, -0.05f),
                    new(0.24f, -0.02f),
                    new(0.27f, 0.05f),
                    new(0.2f, 0.09f),
                    new(0.08f, 0.05f)
                )
                .Turn(0, -75)
                .Paint("C4F0F4")
        );
        // Run is the one clip given here: ten beats of 0.12 s, written as 20 keys, while the body
        // rises and sinks once by 0.09.
        return Finish(fly, Flight("Run", 1.2f, 10, 40, -20, 0.09f));
    }

    /// <summary>A squirrel with more tail than squirrel.</summary>
    public static SceneObject Squirrel()
    {
        const string fur = "C8642A",
            pale = "FFE6C0",
            dark = "6E3214";
        var carver = new Carver(6) { Unevenness = 0.02f };
        var squirrel = Begin("Squirrel", 0.72f, 0, 0.05f);
        squirrel.Bone("Head", "Pelvis", 0, 0.12f, 0.11f);
        squirrel.Pair("Hind", "Pelvis", 0.07f, -0.01f, -0.07f);
        squirrel.Pair("Front", "Pelvis", 0.055f, 0.01f, 0.09f);
        squirrel.LooseBone("Tail", "Pelvis", new(0, 0.04f, -0.13f), new(0, 0.14f, -0.12f), 2.2f, 0.2f, 40);
        // The second half of the tail hangs on the first, so it must be made after it. With two
        // loose bones in a row the tail can curl, where one would only swing.
        squirrel.LooseBone("Tail end", "Tail", new(0, 0.2f, -0.12f), new(0, 0.16f, 0.02f), 1.9f, 0.18f, 50);
        squirrel.Put(
            "Pelvis",
            carver.Ball(0.2f, 0.2f, 0.3f, 1, 0.04f).Move(0, -0.06f, 0).Paint((_, normal, _) => Color.Hex(normal.Y < -0.3f ? pale : fur))
        );
        squirrel.Put(
            "Tail",
            carver.Ball(0.3f, 0.34f, 0.18f, 1, 0.1f).Turn(0, -24).Move(0, -0.04f, -0.04f).Paint(Color.Hex(fur), Color.Hex("F6C48A"))
        );
        squirrel.Put(
            "Tail end",
            // As broad as the squirrel, and curled to one side: upright and slim, it looked indecent from the front.
            carver.Ball(0.36f, 0.3f, 0.2f, 1, 0.1f).Move(0.02f, -0.1f, 0).Paint(Color.Hex("F6C48A"), Color.Hex(pale))
                + carver.Ball(0.26f, 0.22f, 0.18f, 1, 0.1f).Move(0.13f, 0.04f, -0.01f).Paint(pale)
                + carver.Ball(0.13f, 0.12f, 0.15f, 1, 0.1f).Move(0.22f, 0, 0).Paint(pale)
        );
        squirrel.Put(
            "Head",
            carver.Ball(0.23f, 0.21f, 0.21f, 1, 0.02f).Move(0, -0.07f, 0.02f).Paint(fur)
                + carver.Ball(0.13f, 0.09f, 0.09f, 1, 0).Move(0, -0.055f, 0.1f).Paint(pale)
                + carver.Block(0.03f, 0.022f, 0.02f, 0).Move(0, 0.01f, 0.145f).Paint(dark)
                + carver.Block(0.024f, 0.03f, 0.012f, 0).Move(0.008f, -0.045f, 0.14f).Twice().Paint("FFFFFF")
                + (
                    carver.Ball(0.05f, 0.06f, 0.03f, 1, 0).Paint("1E1210")
                    + carver.Block(0.014f, 0.016f, 0.01f, 0).Move(0.006f, 0.034f, 0.014f).Paint("FFFFFF")
                )
                    .Turn(24)
                    .Move(0.068f, 0.015f, 0.095f)
                    .Twice()
                + (
                    carver.Extrude(0.03f, 0.006f, new(-0.035f, 0), new(0.005f, 0.11f), new(0.035f, 0)).Paint(fur)
                    + carver.Extrude(0.02f, 0, new(-0.02f, 0.005f), new(0.004f, 0.075f), new(0.02f, 0.005f)).Move(0, 0, 0.008f).Paint(pale)
                )
                    .Turn(-10, 0, -14)
                    .Move(0.07f, 0.1f, 0)
                    .Twice()
        );
        // The lid is wider and higher than the eye, 0.074 by 0.084 against 0.05 by 0.06, and has
        // the same turn of 24 degrees, so it lies flat over it.
        Lids(squirrel, "Head", new(0.07f, 0.045f, 0.1f), new(0.074f, 0.084f, 0.06f), 24, "A84E1E");
        var leg =
            carver.Limb(default, new(0, -0.1f, 0), 0.03f, 0.024f).Paint(fur)
            + carver.Block(0.055f, 0.03f, 0.09f, 0.01f).Move(0, -0.125f, 0.02f).Paint(dark);
        // The hind leg is the front one with a thigh added, so a change to leg shows on all four.
        squirrel.PutBoth("Hind", carver.Ball(0.08f, 0.12f, 0.13f, 1, 0).Move(0, -0.08f, 0).Paint(fur) + leg);
        squirrel.PutBoth("Front", leg);

        // Both legs of a pair get the same angle, so the squirrel pushes off and lands with two at
        // once, unlike the cub. The head undoes 0.9 of the body's tilt: with back 20 it turns -18.
        static Pose Bound(float front, float hind, float back) =>
            Pose
                .Standing.Turn("Pelvis", back)
                .Turn("Head", -back * 0.9f)
                .Turn("L Front", -front)
                .Turn("R Front", -front)
                .Turn("L Hind", -hind)
                .Turn("R Hind", -hind);
        // The last key of Run is at 0.7, which leaves the loop the remaining 0.3 of 0.36 s, about
        // 0.11 s, to gather the legs for key 0 again.
        return Finish(
            squirrel,
            new Motion("Run", 0.36f, Wrap.Loop)
                .Key(0, Bound(-30, 50, 20).Squash(0.9f))
                .Key(0.35f, Bound(50, -50, -16).Lift(0.16f).Squash(1.08f))
                .Key(0.7f, Bound(55, -10, 6).Lift(0.08f)),
            new Motion("Jump", 0.8f)
                .Key(0, Bound(-20, 40, 14))
                .Key(0.4f, Bound(80, -80, -26).Lift(0.6f))
                .Key(0.75f, Bound(45, -20, 18).Lift(0.2f))
                .Hit(1, Bound(-20, 30, 10).Squash(0.82f))
        );
    }

    /// <summary>A dragon as long as an arm, as they dance at the feast of lanterns.</summary>
    public static SceneObject Dragon()
    {
        const string red = "D8302A",
            gold = "FFC23C",
            cream = "FFEFC8";
        var carver = new Carver(7) { Unevenness = 0.01f };
        var dragon = Begin("Dragon", 0.66f, 0.98f, 0.16f);
        dragon.Bone("Head", "Pelvis", 0, 0.04f, 0.1f);
        (string Name, string Parent, float Size)[] body =
        [
            ("Coil 1", "Pelvis", 0.135f),
            ("Coil 2", "Coil 1", 0.12f),
            ("Coil 3", "Coil 2", 0.1f),
            ("Coil 4", "Coil 3", 0.075f),
        ];
        dragon.Put("Pelvis", Link(0.15f));
        // The order of the list matters: each coil hangs on the one before it, whose bone has to
        // exist by then.
        foreach (var (name, parent, size) in body)
        {
            // The first coil begins 0.09 behind the Pelvis and the others 0.12 behind their
            // parent, so the last one begins 0.09 + 3 * 0.12 = 0.45 back.
            dragon.LooseBone(name, parent, new(0, 0, parent == "Pelvis" ? -0.09f : -0.12f), new(0, 0, -0.12f), 1.5f, 0.14f, 34);
            // Half a bone's length back, the link is centred between its own joint and the next.
            // Links are 0.17 deep on a spacing of 0.12, so neighbouring coils overlap by 0.05 and
            // show no gap when the body bends.
            dragon.Put(name, Link(size).Move(0, 0, -0.06f));
        }
        // The plume hangs on the last coil, so it can only be made after the loop. If the list
        // gets longer, this parent has to change with it.
        dragon.LooseBone("Plume", "Coil 4", new(0, 0, -0.1f), new(0, 0.02f, -0.12f), 2, 0.15f, 50);
        dragon.Put(
            "Plume",
            carver
                .Extrude(
                    0.02f,
                    0,
                    new(0, -0.03f),
                    new(-0.14f, 0.09f),
                    new(-0.08f, 0.02f),
                    new(-0.2f, 0),
                    new(-0.08f, -0.02f),
                    new(-0.14f, -0.1f)
                )
                .Turn(90)
                .Paint(gold)
        );
        dragon.Put(
            "Head",
            carver.Ball(0.21f, 0.19f, 0.2f, 1, 0).Move(0, -0.07f, 0.02f).Paint(red)
                + carver.Block(0.13f, 0.08f, 0.12f, 0.025f).Move(0, -0.05f, 0.14f).Paint(red)
                + carver.Block(0.12f, 0.03f, 0.11f, 0.01f).Move(0, -0.085f, 0.13f).Paint(cream)
                + carver.Ball(0.04f, 0.035f, 0.04f, 0, 0).Move(0.035f, 0.015f, 0.19f).Twice().Paint(gold)
                + (
                    carver.Ball(0.075f, 0.08f, 0.04f, 1, 0).Paint("FFFFFF")
                    + carver.Block(0.026f, 0.036f, 0.012f, 0).Move(0, 0.022f, 0.02f).Paint("1E1210")
                )
                    .Turn(20)
                    .Move(0.062f, 0.03f, 0.09f)
                    .Twice()
                + carver
                    .Tube([new(0.05f, 0.09f, 0.02f), new(0.08f, 0.16f, -0.02f), new(0.07f, 0.22f, -0.07f)], t => 0.018f * (1 - t * 0.6f), 5)
                    .Twice()
                    .Paint(gold)
                + carver
                    .Tube([new(0.05f, -0.02f, 0.2f), new(0.13f, 0, 0.22f), new(0.17f, 0.05f, 0.15f)], t => 0.009f * (1 - t * 0.6f), 4)
                    .Twice()
                    .Paint(gold)
                + carver
                    .Extrude(
                        0.02f,
                        0,
                        new(0, -0.08f),
                        new(0.13f, -0.1f),
                        new(0.08f, -0.02f),
                        new(0.16f, 0.02f),
                        new(0.08f, 0.05f),
                        new(0, 0.06f)
                    )
                    .Turn(0, 0, 8)
                    .Move(0.07f, 0, -0.04f)
                    .Twice()
                    .Paint(gold)
        );

        // The eye's ball is 0.08 high and starts at y 0.03, which puts its middle at 0.07; the
        // turn of 20 degrees is also the eye's.
        Lids(dragon, "Head", new(0.066f, 0.07f, 0.098f), new(0.098f, 0.104f, 0.07f), 20, "A8221E");

        // One piece of the body, used for the Pelvis and each coil. Faces that look down past
        // -0.35 are cream, the rest red. The fin's foot is at 0.42 of the size, under the ball's
        // top at about 0.475, so it is sunk in at any size.
        Shape Link(float size) =>
            carver.Ball(size, size * 0.95f, 0.17f, 1, 0).Centre().Paint((_, normal, _) => Color.Hex(normal.Y < -0.35f ? cream : red))
            + carver.Extrude(0.018f, 0, new(-0.05f, 0), new(0.03f, 0.06f), new(0.04f, 0)).Turn(-90).Move(0, size * 0.42f, 0).Paint(gold);

        // The dragon swims through the air: the head leads, and the coils follow by themselves.
        static Motion Swim(string name, float seconds, float sway, float rise, float pitch) =>
            new Motion(name, seconds, Wrap.Loop)
                .Free()
                .Key(0, At(sway, 0))
                .Key(0.25f, At(0, rise))
                .Key(0.5f, At(-sway, 0))
                .Key(0.75f, At(0, -rise))
                .Key(0, At(sway, 0).Turn("Pelvis", pitch, sway, 0));
        // The head turns against the body, so that it keeps looking ahead while the body winds.
        // With sway 24 the body turns 24 degrees aside and the head 16.8 back; with rise 0.08 the
        // body tilts by -12.8 and the head by 9.6.
        static Pose At(float sway, float rise) =>
            Pose
                .Standing.Turn("Pelvis", -rise * 160, sway, sway * 0.3f)
                .Shift("Pelvis", sway * 0.002f, rise, 0)
                .Turn("Head", rise * 120, -sway * 0.7f, 0);
        // Swim sets the greatest sway at 0 and 0.5 and the greatest height at 0.25 and 0.75, a
        // quarter apart, so the body goes round in a loop and not along a line. Jump winds wider,
        // 38 degrees against 24, in less than half the time.
        return Finish(dragon, Swim("Run", 1.1f, 24, 0.08f, 0), Swim("Jump", 0.5f, 38, 0.12f, -10));
    }

    /// <summary>A living stone of the old road, with hands but no arms.</summary>
    public static SceneObject Golem()
    {
        // This is the largest unevenness among the pets, which makes the stone look rough.
        var carver = new Carver(8) { Unevenness = 0.05f };
        var golem = Begin("Golem", 0.66f, 0.86f, 0.05f);
        // The hands hang straight on the Pelvis with nothing drawn between, so the poses are free
        // to shift them as well as turn them.
        golem.Pair("Hand", "Pelvis", 0.23f, -0.04f, 0.05f);
        golem.LooseBone("Sprout", "Pelvis", new(0, 0.17f, 0), new(0, 0.09f, -0.02f), 2.6f, 0.16f, 40);
        golem.Put(
            "Pelvis",
            carver.Block(0.3f, 0.32f, 0.26f, 0.055f).Move(0, -0.15f, 0).Paint(Color.Hex("A89878"), Color.Hex("CDBD98"))
                + carver.Block(0.32f, 0.05f, 0.28f, 0.02f).Move(0, 0.1f, 0).Paint("8C7C60")
                + carver.Block(0.24f, 0.1f, 0.03f, 0.012f).Move(0, -0.04f, 0.125f).Paint("4A4034")
                + carver.Block(0.062f, 0.055f, 0.02f, 0.008f).Move(0.058f, -0.018f, 0.138f).Twice().Paint(Palette.Magic).Glow()
                + carver.Block(0.1f, 0.018f, 0.02f, 0).Move(0, -0.1f, 0.13f).Paint("4A4034")
                + carver.Ball(0.2f, 0.05f, 0.18f, 1, 0.15f).Move(0.03f, 0.14f, -0.02f).Paint("618F29")
                + carver.Block(0.1f, 0.012f, 0.28f, 0).Turn(0, 0, 90).Move(0.156f, 0, 0).Twice().Paint(Palette.Magic).Glow(0.4f)
        );
        // The lids go on the Pelvis, as the face is part of the block. The eyes span y -0.018 to
        // 0.037, so their middle is about 0.01.
        Lids(golem, "Pelvis", new(0.058f, 0.01f, 0.142f), new(0.09f, 0.085f, 0.04f), 0, "6A5E4A");
        golem.Put(
            "Sprout",
            carver.Limb(default, new(0, 0.08f, 0), 0.012f, 0.01f).Paint("3E7A24")
                + carver
                    .Extrude(0.012f, 0, new(0, 0), new(0.06f, 0.045f), new(0.13f, 0.03f), new(0.07f, -0.015f))
                    .Move(0, 0.08f, 0)
                    .Twice()
                    .Paint("8FDE4A")
        );
        // Centre puts the middle of the fist on the joint, so it turns on the spot when a pose
        // turns the hand.
        golem.PutBoth(
            "Hand",
            carver.Block(0.12f, 0.12f, 0.14f, 0.03f).Centre().Paint(Color.Hex("9C8C6E"), Color.Hex("C2B28E"))
                + carver.Block(0.06f, 0.05f, 0.06f, 0.015f).Move(-0.05f, 0, 0.06f).Paint("9C8C6E")
        );

        // The hands get opposite signs, as in walking: swing 32 puts the left one 0.16 forward and
        // about 0.04 up, and the right one as far back and down. The body rolls along by 32 *
        // 0.12, about 3.8 degrees.
        static Pose Swing(float swing, float rise) =>
            Pose
                .Standing.Turn("Pelvis", 8, 0, swing * 0.12f)
                .Shift("Pelvis", 0, rise, 0)
                .Shift("L Hand", 0, swing * 0.0012f, swing * 0.005f)
                .Shift("R Hand", 0, -swing * 0.0012f, -swing * 0.005f)
                .Turn("L Hand", -swing)
                .Turn("R Hand", swing);
        // In Run the body is lowest when the hands are farthest apart and highest when they pass
        // each other, so it bobs twice in each round, once for each step. In Jump the golem spins
        // about the upright axis through 180 to 360, which faces the same way as the start without
        // turning back.
        return Finish(
            golem,
            new Motion("Run", 0.56f, Wrap.Loop)
                .Free()
                .Key(0, Swing(32, -0.02f))
                .Key(0.25f, Swing(0, 0.04f))
                .Key(0.5f, Swing(-32, -0.02f))
                .Key(0.75f, Swing(0, 0.04f)),
            new Motion("Jump", 0.8f)
                .Key(0, Swing(0, 0))
                .Key(0.4f, Swing(0, 0.35f).Turn("Pelvis", 0, 180, 0).Shift("L Hand", 0, 0.2f, 0).Shift("R Hand", 0, 0.2f, 0))
                .Hit(1, Swing(0, 0).Turn("Pelvis", 0, 360, 0))
        );
    }
}
