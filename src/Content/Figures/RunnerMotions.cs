/*
 * Builds the motions of a runner out of key poses, from the run and its leaps to deaths and
 * idling; All hands out the whole set. Static poses serve as shared starting points: a motion
 * takes one, changes a few joints and sets it at a time given as a fraction of its length. That
 * counts on a Pose call leaving its receiver as it was. RunCycle, Takeoff, Flail and Tilt hold
 * what several motions have in common. Motions that follow one another share a pose at the join,
 * such as Contact for the run, Sliding for the slide and Waiting for the idle gestures.
 */
using static Content.Side;

namespace Content;

/// <summary>Everything that a runner can do, for all figures with a runner's bones.</summary>
public static class RunnerMotions
{
    /// <summary>
    /// Base of the poses at rest, among them Waiting, Greeting and the idle motions. Static fields
    /// are set in the order in which they are written, so Stand has to stay above Waiting and
    /// Greeting; placed below them, it would still be unset when they are made.
    /// </summary>
    static readonly Pose Stand = Pose.Standing.Arms(4, 10, 18).Legs(2, 4, aside: 4);

    // Contact with the right foot: the left arm is ahead, the shoulders turn against the hips.
    static readonly Pose Contact = Pose
        .Standing.Feel(Mood.Strained)
        .Hips(12, -14, 3)
        .Back(12, 31, -3)
        .Head(-18, -15, 0)
        .Leg(Right, 50, 20, -12)
        .Leg(Left, -38, 78, 48)
        .Arm(Left, 64, 10, 92, 24)
        .Arm(Right, -66, 18, 66);
    /// <summary>
    /// The weight comes down on the right leg: its knee gives to 60 and the body is squashed to
    /// 0.9, while the left leg passes by, folded to 124. Takeoff and SlideStart begin here as well,
    /// so a change alters the start of leaps and slides too.
    /// </summary>
    static readonly Pose Sink = Pose
        .Standing.Feel(Mood.Strained)
        .Hips(16, -6, 7)
        .Back(19, 14, -7)
        .Head(-26, -7, 0)
        .Squash(0.9f)
        .Leg(Right, 24, 60, 0)
        .Leg(Left, -4, 124, 62)
        .Arm(Left, 38, 9, 100, 20)
        .Arm(Right, -38, 17, 74);
    /// <summary>
    /// The right leg has gone from 50 ahead in Contact to 28 behind and pushes off nearly straight,
    /// while the left knee drives up. The twist has changed over as well, hips from -14 to 8 and
    /// back from 31 to -16, so the two still work against each other. Land and Turn borrow this
    /// pose.
    /// </summary>
    static readonly Pose Push = Pose
        .Standing.Feel(Mood.Strained)
        .Hips(13, 8, 3)
        .Back(8, -16, 0)
        .Head(-14, 7, 0)
        .Squash(1.04f)
        .Leg(Right, -28, 12, 38)
        .Leg(Left, 74, 116, 12)
        .Arm(Left, -26, 13, 80)
        .Arm(Right, 22, 10, 86, 12);
    /// <summary>
    /// Both feet are off the ground, hence the lift of 0.15. The pose has to lead into the mirrored
    /// Contact that follows it: there the left leg lands 50 ahead with the left arm 66 back, and
    /// here they are already at 88 and -62.
    /// </summary>
    static readonly Pose Flight = Pose
        .Standing.Feel(Mood.Strained)
        .Hips(10, 15, -2)
        .Back(7, -30, 2)
        .Head(-12, 15, 0)
        .Squash(1.07f)
        .Lift(0.15f)
        .Leg(Right, -50, 50, 64)
        .Leg(Left, 88, 82, -4)
        .Arm(Left, -62, 18, 66)
        .Arm(Right, 60, 10, 90, 22);

    /// <summary>
    /// Makes a full stride from half of one. The four poses describe the step on the right foot,
    /// and their mirror images half a cycle later give the step on the left: Contact at 0 and 0.5,
    /// Sink at 0.1 and 0.6, Push at 0.26 and 0.76, Flight at 0.39 and 0.89. A further pose must
    /// therefore lie below 0.5. Through the change, the leaning runs share this timing with the
    /// plain one and stay in step with it.
    /// </summary>
    static Motion RunCycle(string name, float seconds, Func<Pose, Pose>? change = null)
    {
        // Without a change the poses pass through as they are, which spares the loop below a test
        // for null.
        change ??= static p => p;
        var motion = new Motion(name, seconds, Wrap.Loop);
        (float, Pose)[] step = [(0, Contact), (0.1f, Sink), (0.26f, Push), (0.39f, Flight)];
        // The pose is mirrored first and changed afterwards. The other way round, the mirror would
        // flip the lean too, and LeanLeft would sway to the right on the left foot's step. Keys
        // are added as 0, 0.5, 0.1, 0.6 and so on, not in order of time.
        foreach (var (at, pose) in step)
            motion.Key(at, change(pose)).Key(at + 0.5f, change(pose.Mirror()));
        // The hands lag more than the head and forearms, so a swing runs out through the arm.
        // FootDown is marked just after the two contacts at 0 and 0.5; if Contact moves in the
        // list of steps, these marks have to move with it.
        return motion
            .Lag(0.025f, "Head", "L Forearm", "R Forearm")
            .Lag(0.04f, "L Hand", "R Hand")
            .Wind(0.34f)
            .Mark(0.02f, "FootDown")
            .Mark(0.52f, "FootDown");
    }

    /// <summary>
    /// Leans a pose into a curve, to the left for -1 and to the right for 1; other values scale the
    /// lean, as Turn does with 1.6 and 0.2. For side 1 the root rolls by -16 while the chest rolls
    /// 8 the other way. The chest's angles and the head's first two are read from the given pose
    /// and added to, so the twist of the stride survives. The root's angles and the head's roll are
    /// set afresh, whatever the pose held.
    /// </summary>
    static Pose Tilt(Pose pose, float side) =>
        pose.Turn("Root", 0, 0, -side * 16)
            .Turn("Spine1", pose["Spine1"].Angles.X, pose["Spine1"].Angles.Y + side * 12, pose["Spine1"].Angles.Z + side * 8)
            .Turn("Head", pose["Head"].Angles.X, pose["Head"].Angles.Y + side * 22, side * 12);

    /// <summary>
    /// Each access builds new Motion objects, since the entries are properties and calls, not
    /// stored fields. A motion goes by the string it is made with, which can differ from its
    /// property: HeelClick is JumpAlt, SomersaultJump is JumpAlt1 and Slide is SlideDuckIdle. A
    /// motion added to this class has to be listed here to be handed out with the rest.
    /// </summary>
    public static IEnumerable<Motion> All =>
        [
            RunCycle("Run", 0.54f),
            RunCycle("LeanLeft", 0.54f, p => Tilt(p, -1)),
            RunCycle("LeanRight", 0.54f, p => Tilt(p, 1)),
            Jump,
            HeelClick,
            SomersaultJump,
            Land,
            SlideStart,
            Slide,
            Stumble,
            Enter,
            Exit,
            DeathSplat,
            DeathFall,
            DeathSlide,
            DeathWaterfall,
            Zipline,
            Celebrate,
            Idle,
            IdleLookRound,
            IdleStretch,
            IdleWarmUp,
            LookAtPet,
            TipHat,
            HearSteps,
            StartRun,
            Grabbed,
            Turn("TurnLeft", -1),
            Turn("TurnRight", 1),
        ];

    // Leaping

    /// <summary>
    /// The moment before a leap. The path of the jump rises at once, so what comes before it happens in its first tenth of a second: the
    /// body hangs back and stretches, as long as the toes still reach the ground.
    /// </summary>
    static readonly Pose Gather = Pose
        .Standing.Feel(Mood.Strained)
        .Hips(22, -8)
        .Back(30, 12)
        .Head(-18)
        .Squash(0.82f)
        .Lift(-0.34f)
        .Leg(Right, 50, 92, 0, 8)
        .Leg(Left, 16, 116, 50, 8)
        .Arms(-74, 34, 18);
    /// <summary>
    /// The push itself, right after Gather: the body goes from squashed at 0.82 to stretched at
    /// 1.24, with the right leg straight behind and the left knee up. It sets no arms of its own,
    /// because Leap, HeelClick and SomersaultJump each add theirs before they pass it to Takeoff.
    /// </summary>
    static readonly Pose Spring = Pose
        .Standing.Feel(Mood.Delighted)
        .Hips(2, 8)
        .Back(-10, -10)
        .Head(-26)
        .Squash(1.24f)
        .Lift(-0.2f)
        .Leg(Right, -28, 4, 76)
        .Leg(Left, 86, 104, 20, 8);

    /// <summary>The last moment of a leap: one foot feels for the ground, and the fall has carried one arm up.</summary>
    static readonly Pose Reach = Pose
        .Standing.Feel(Mood.Startled)
        .Hips(2, -12, -4)
        .Back(6, 18, 8)
        .Head(14, -6)
        .Squash(1.1f)
        .Leg(Right, 36, 12, 6, 6)
        .Leg(Left, -18, 80, 46, 12)
        .Arm(Left, 30, 138, 30, shrug: 12)
        .Arm(Right, -24, 62, 34);

    /// <summary>
    /// Common start of the leaps, up to 0.12 of their length; the caller adds the keys from there
    /// to 1. In the jump of 0.36 s, Gather comes after about 0.016 s and the spring after about
    /// 0.043 s. The rate makes up for the length, as rate times seconds comes to 40 in each case:
    /// about 111 for 0.36 s and about 56 for 0.72 s.
    /// </summary>
    static Motion Takeoff(string name, float seconds, Pose spring) =>
        new Motion(name, seconds, rate: 40 / seconds).Key(0, Sink).Key(0.045f, Gather).Key(0.12f, spring).Free();

    /// <summary>Over a whole flight of 0.8 s: it plays at half the speed of all others.</summary>
    static Motion Jump => Leap(0.36f);

    /// <summary>The legs run on through the air, and the arms go round like mills.</summary>
    /// <param name="seconds">Until he lands.</param>
    public static Motion Leap(float seconds) =>
        Takeoff("Jump", seconds, Spring.Arm(Left, 60, 30, 50).Arm(Right, 150, 24, 14))
            .Key(
                0.32f,
                Pose.Standing.Feel(Mood.Delighted)
                    .Hips(8, -16, 8)
                    .Back(-2, 30, -14)
                    .Head(-14, -12, 4)
                    .Squash(1.04f)
                    .Leg(Right, 78, 84, 6, 22)
                    .Leg(Left, -34, 108, 64, 20)
                    .Arm(Left, 170, 30, 14, shrug: 12)
                    .Arm(Right, 250, 40, 10)
            )
            .Key(
                0.6f,
                Pose.Standing.Feel(Mood.Delighted)
                    .Hips(12, 16, -8)
                    .Back(8, -30, 14)
                    .Head(-6, 12, -4)
                    .Leg(Left, 78, 84, 6, 22)
                    .Leg(Right, -34, 108, 64, 20)
                    .Arm(Left, 310, 34, 30)
                    .Arm(Right, 500, 30, 24, shrug: 12)
            )
            .Key(
                0.84f,
                Pose.Standing.Feel(Mood.Delighted)
                    .Hips(8, -8, 0)
                    .Back(12, 14, 0)
                    .Head(8, -6)
                    .Leg(Right, 74, 72, 4, 16)
                    .Leg(Left, -26, 92, 56, 18)
                    .Arm(Left, 420, 60, 60)
                    .Arm(Right, 640, 36, 30)
            )
            .Key(1, Reach.Arm(Left, 390, 138, 30, shrug: 12).Arm(Right, 696, 62, 34))
            .Lag(0.012f / 0.36f * seconds, "Head", "L Hand", "R Hand");

    /// <summary>Heels together, twice, and off to one side.</summary>
    static Motion HeelClick
    {
        get
        {
            // Trunk and arms hold still through both clicks, so they are set up once here and
            // Heels adds the legs. The roll of hips and back throws the body over to one side, and
            // the head rolls the other way to stay nearer upright.
            var aside = Pose
                .Standing.Feel(Mood.Delighted)
                .Hips(4, 0, 18)
                .Back(-4, 0, 14)
                .Head(-12, 10, -14)
                .Arm(Left, 14, 58, 24)
                .Arm(Right, 168, 24, 10, shrug: 12);
            // The sideways angle counts outward for either leg, so 40 on the right and -40 on the
            // left point both legs the same way and bring the heels together. With apart at 34
            // they stand at 74 and -6, which opens them by 68 about the same slanted middle line.
            Pose Heels(float apart, float knee) => aside.Leg(Right, 14, knee, 30, 40 + apart).Leg(Left, 14, knee, 30, -40 + apart);
            // The legs open at 0.28 and 0.48 and close at 0.38 and 0.58, so about 0.07 s lies
            // between one and the next. The knees straighten from 50 to 30 as the heels meet. The
            // motion ends in Reach, the pose from which Land takes over.
            return Takeoff("JumpAlt", 0.72f, Spring.Arms(130, 34, 20))
                .Key(0.28f, Heels(34, 50))
                .Hit(0.38f, Heels(0, 30))
                .Key(0.48f, Heels(34, 50))
                .Hit(0.58f, Heels(0, 30))
                .Key(
                    0.82f,
                    Pose.Standing.Feel(Mood.Delighted)
                        .Hips(8, -4, 4)
                        .Back(10, 6, 4)
                        .Head(4)
                        .Leg(Right, 64, 66, 4, 8)
                        .Leg(Left, 0, 64, 40, 8)
                        .Arm(Left, 24, 96, 40)
                        .Arm(Right, 40, 50, 40)
                )
                .Key(1, Reach)
                .Lag(0.03f, "Head", "L Hand", "R Hand");
        }
    }

    /// <summary>
    /// The hips turn right round by angles that keep growing: 80, 290, 354, 362. The last is
    /// Reach's own 2 plus a full turn, so the pose matches Reach while the body has gone round
    /// once; written as 2, it would spin back. Leap does the same with the arms, where 390 and 696
    /// stand for Reach's 30 and -24. The body is folded tightest in the middle keys and opens at
    /// 0.82 for the landing.
    /// </summary>
    static Motion SomersaultJump =>
        Takeoff("JumpAlt1", 0.72f, Spring.Legs(-20, 8, 70).Arms(160, 26, 8))
            .Key(0.26f, Pose.Standing.Feel(Mood.Delighted).Hips(80).Back(50).Head(30).Lift(0.2f).Legs(85, 115, 40, 8).Arms(75, 12, 70, 20))
            .Key(0.6f, Pose.Standing.Feel(Mood.Delighted).Hips(290).Back(55).Head(34).Lift(0.2f).Legs(105, 125, 40, 8).Arms(78, 12, 85, 25))
            .Key(0.82f, Pose.Standing.Feel(Mood.Delighted).Hips(354).Back(4).Head(-10).Lift(0.02f).Legs(50, 55, 0, 8).Arms(70, 80, 14))
            .Key(1, Reach.Hips(362, -12, -4));

    /// <summary>
    /// Over the first steps after a leap: the knees give way, the arms come down. It keeps step with the run below it, into which it melts.
    /// </summary>
    static Motion Land =>
        new Motion("Run" + BodyWeight.Landing, 0.4f, rate: 60)
            .Key(0, Reach.Squash(0.96f))
            .Hit(
                0.17f,
                Pose.Standing.Feel(Mood.Strained)
                    .Hips(28, -8, 8)
                    .Back(34, 12, -6)
                    .Head(8, -6)
                    .Squash(0.86f)
                    .Leg(Right, 62, 116, 0)
                    .Leg(Left, 16, 134, 60)
                    .Arm(Left, 10, 46, 30)
                    .Arm(Right, -44, 50, 24)
            )
            .Key(0.5f, Push.Hips(18, 4, 4).Back(16, -12, 0).Squash(0.98f).Arm(Left, -34, 30, 60).Arm(Right, 24, 24, 70))
            .Key(1, Contact.Mirror())
            .Lag(0.03f, "Head", "L Hand", "R Hand");

    /// <summary>
    /// The hips lean back by 80, almost flat, while back and head bend forward again by 12 and 36
    /// so that he looks where he is going. SlideStart ends in this pose, and Slide and DeathSlide
    /// begin with it, so a change shows in all three.
    /// </summary>
    static readonly Pose Sliding = Pose
        .Standing.Feel(Mood.Strained)
        .Hips(-80, -18, -6)
        .Back(12, 12, 4)
        .Head(36, 8, 0)
        .Squash(0.94f)
        .Leg(Right, 14, 4, 62, 10)
        .Leg(Left, 62, 82, 20, 14)
        .Arm(Left, 22, 74, 14, wrist: -30)
        .Arm(Right, 64, 48, 24);

    /// <summary>
    /// Goes from the run's Sink down into the slide. Halfway he is squashed to 0.85, lower than
    /// Sliding's 0.94, and then rises a little into it. The last key has to be Sliding unchanged,
    /// since Slide begins there and a difference would show as a jerk.
    /// </summary>
    static Motion SlideStart =>
        new Motion("SlideDuckStart", 0.2f).Key(0, Sink.Squash(0.85f)).Hit(0.5f, Sliding.Squash(0.85f)).Key(1, Sliding);

    /// <summary>
    /// Small shifts round Sliding that keep the slide alive: the hips move by a degree or so in
    /// pitch, and the right arm and left leg wander. There is no key at 1, because the loop leads
    /// from 0.8 back to the key at 0. New keys should stay close to Sliding, which is where
    /// SlideStart hands over.
    /// </summary>
    static Motion Slide =>
        new Motion("SlideDuckIdle", 0.42f, Wrap.Loop)
            .Key(0, Sliding)
            .Key(0.3f, Sliding.Hips(-79, -14, -3).Head(32, 14, 4).Arm(Right, 88, 62, 14).Leg(Left, 74, 74, 20, 14).Lift(0.02f))
            .Key(0.55f, Sliding.Hips(-81, -21, -8).Head(38, 4, -3).Arm(Right, 56, 36, 44))
            .Key(0.8f, Sliding.Arm(Right, 78, 54, 20).Leg(Left, 70, 80, 20, 14).Lift(0.015f));

    /// <summary>
    /// Four staggering steps back into the run. The leading leg changes from key to key, left at
    /// 0.06, right at 0.26, left at 0.5 and right at 0.76, so the feet seem to catch the fall. The
    /// forward lean of the hips peaks at 42 and eases through 30 and 16 to the 12 of Contact, with
    /// which the motion ends so that the run can go on.
    /// </summary>
    static Motion Stumble =>
        new Motion("Stumble", 0.72f)
            .Hit(
                0.06f,
                Pose.Standing.Feel(Mood.Startled)
                    .Hips(30, -10)
                    .Back(30, 10)
                    .Head(-20)
                    .Squash(0.95f)
                    .Leg(Right, -40, 60, 70)
                    .Leg(Left, 44, 30, 0)
                    .Arm(Left, 70, 40, 20)
                    .Arm(Right, 40, 70, 20)
            )
            .Key(
                0.26f,
                Pose.Standing.Feel(Mood.Startled)
                    .Hips(42, 8, 6)
                    .Back(34, -14, 8)
                    .Head(-40, 0, -8)
                    .Squash(0.93f)
                    .Leg(Left, 40, 80, 10)
                    .Leg(Right, 62, 70, 0, 12)
                    .Arm(Left, -50, 70, 12)
                    .Arm(Right, 100, 60, 15)
            )
            .Key(
                0.5f,
                Pose.Standing.Feel(Mood.Dizzy)
                    .Hips(30, -10, -8)
                    .Back(24, 16, -10)
                    .Head(-34, 0, 10)
                    .Leg(Left, 70, 60, 0, 12)
                    .Leg(Right, -20, 60, 50)
                    .Arm(Left, 95, 66, 14)
                    .Arm(Right, -40, 78, 12)
            )
            .Key(
                0.76f,
                Pose.Standing.Feel(Mood.Strained)
                    .Hips(16, 6, 4)
                    .Back(14, -8, 4)
                    .Head(-22)
                    .Leg(Left, -10, 30, 30)
                    .Leg(Right, 56, 85, 5)
                    .Arm(Left, 10, 40, 50)
                    .Arm(Right, 45, 40, 60)
            )
            .Key(1, Contact)
            .Lag(0.03f, "Head", "L Hand", "R Hand");

    /// <summary>
    /// Deep in the knees, with the head bent back by 22 against a back bent forward by 26, so that
    /// the face stays up. It joins Enter, which ends here, to Exit, which starts from it.
    /// </summary>
    static readonly Pose Crouched = Pose.Standing.Feel(Mood.Startled).Hips(6).Back(26).Head(-22).Legs(78, 118, 0, 12).Arms(52, 22, 40);

    /// <summary>
    /// From a running step he rises to a lift of 0.35 at 0.4, with the legs tucked up, and lands at
    /// 0.72. There he is squashed to 0.82 and then comes up into plain Crouched; without that
    /// deeper key the landing would have no give.
    /// </summary>
    static Motion Enter =>
        new Motion("Enter", 0.5f)
            .Key(0, Contact)
            .Key(0.4f, Pose.Standing.Hips(12).Back(10).Head(-12).Lift(0.35f).Legs(70, 100, 20, 8).Arms(95, 45, 20))
            .Hit(0.72f, Crouched.Squash(0.82f))
            .Key(1, Crouched);

    /// <summary>
    /// The counterpart of Enter: a spring out of the crouch and back to the running step. It starts
    /// squashed to 0.9, which gathers him for the leap, and stretches to 1.08 in the air. The end
    /// must stay Contact, the pose at the start of the run.
    /// </summary>
    static Motion Exit =>
        new Motion("Exit", 0.45f)
            .Key(0, Crouched.Squash(0.9f))
            .Key(
                0.45f,
                Pose.Standing.Hips(8)
                    .Back(-4)
                    .Head(-6)
                    .Lift(0.32f)
                    .Squash(1.08f)
                    .Leg(Right, -20, 20, 40)
                    .Leg(Left, 60, 80, 10)
                    .Arms(130, 30, 20)
            )
            .Hit(1, Contact);

    // Flat against the obstacle, a moment of stillness, then down on his back.
    static Motion DeathSplat =>
        new Motion("DeathSplat", 1.05f)
            .Key(0, Contact)
            .Hit(
                0.05f,
                Pose.Standing.Feel(Mood.Startled)
                    .Hips(-4)
                    .Back(-8)
                    .Head(-6, 35)
                    .Squash(0.9f)
                    .Lift(0.16f)
                    .Legs(6, 10, 40, 34)
                    .Arms(20, 125, 18)
            )
            .Key(
                0.1f,
                Pose.Standing.Feel(Mood.Startled)
                    .Hips(-2)
                    .Back(-6)
                    .Head(-4, 38)
                    .Squash(1.06f)
                    .Lift(0.16f)
                    .Legs(4, 14, 50, 36)
                    .Arms(20, 130, 14)
            )
            .Key(0.3f, Pose.Standing.Feel(Mood.Dizzy).Hips(-3).Back(-6).Head(-2, 40, 6).Lift(0.12f).Legs(4, 16, 50, 34).Arms(18, 122, 20))
            .Key(
                0.45f,
                Pose.Standing.Feel(Mood.Dizzy)
                    .Hips(-24)
                    .Back(-6)
                    .Head(10, 20, 8)
                    .Shift("Pelvis", 0, 0, -0.12f)
                    .Legs(10, 40, 0, 14)
                    .Arms(50, 80, 20)
            )
            .Hit(
                0.62f,
                Pose.Standing.Feel(Mood.Dizzy)
                    .Hips(-88)
                    .Back(4)
                    .Head(14, 0, 6)
                    .Shift("Pelvis", 0, 0, -0.4f)
                    .Squash(0.88f)
                    .Shut()
                    .Legs(30, 20, 40, 22)
                    .Arms(20, 95, 20)
            )
            .Key(
                0.72f,
                Pose.Standing.Feel(Mood.Dizzy)
                    .Hips(-84)
                    .Back(8)
                    .Head(24)
                    .Shut()
                    .Shift("Pelvis", 0, 0, -0.44f)
                    .Legs(52, 40, 30, 20)
                    .Arms(40, 90, 25)
            )
            .Key(
                0.85f,
                Pose.Standing.Feel(Mood.Dizzy)
                    .Hips(-90)
                    .Back(2)
                    .Head(4, 24, 0)
                    .Shut(0.8f)
                    .Shift("Pelvis", 0, 0, -0.45f)
                    .Leg(Left, 6, 10, 45, 18)
                    .Leg(Right, 38, 70, 20, 12)
                    .Arms(4, 88, 16)
            )
            .Key(
                1,
                Pose.Standing.Feel(Mood.Dizzy)
                    .Hips(-90)
                    .Back(0)
                    .Head(2, 28, 0)
                    .Shut(0.7f)
                    .Shift("Pelvis", 0, 0, -0.45f)
                    .Leg(Left, 4, 8, 45, 20)
                    .Leg(Right, 34, 66, 20, 14)
                    .Arms(2, 86, 14)
            )
            .Lag(0.03f, "Head");

    /// <summary>
    /// One side of the flailing, lopsided on purpose: the left arm is thrown up to 165 while the
    /// right is at 70, and the right leg is ahead while the left trails. Flail mirrors it, so a
    /// pose alike on both sides would take the life out of the loop.
    /// </summary>
    static readonly Pose Kick = Pose
        .Standing.Feel(Mood.Startled)
        .Hips(16, 8, 6)
        .Back(-10, 14, -8)
        .Head(-16, -14, 8)
        .Leg(Right, 62, 70, 20, 14)
        .Leg(Left, -24, 40, 50, 18)
        .Arm(Left, 165, 44, 24)
        .Arm(Right, 70, 95, 20);

    /// <summary>
    /// A loop of thrashing limbs for a body without ground under it. Keys are written for the first
    /// half, and Mirrored supplies the other half with the sides exchanged, so it comes after them.
    /// The pose at 0.25 lies between Kick and its mirror image: the left arm goes from 165 through
    /// 110 to 70, the right from 70 through 130 to 165. Hips and head are left as Kick has them.
    /// </summary>
    static Motion Flail(string name, float seconds) =>
        new Motion(name, seconds, Wrap.Loop)
            .Key(0, Kick)
            .Key(
                0.25f,
                Kick.Leg(Right, 20, 90, 40, 10).Leg(Left, 20, 70, 30, 14).Arm(Left, 110, 110, 20).Arm(Right, 130, 60, 35).Back(-4, 0, 0)
            )
            .Mirrored()
            .Lag(0.04f, "Head", "L Hand", "R Hand", "L Calf", "R Calf")
            .Free();

    /// <summary>
    /// The fall and the grab share one loop and differ in name and tempo: 0.5 s a round here, 0.62
    /// s when he is grabbed. A change in Flail or Kick affects both.
    /// </summary>
    static Motion DeathFall => Flail("DeathFall", 0.5f);
    static Motion Grabbed => Flail("Grabbed", 0.62f);

    // Hit while crouched: folded up, bounced, rolled onto the side.
    static Motion DeathSlide =>
        new Motion("DeathSlideDuck", 1.2f)
            .Key(0, Sliding)
            .Hit(0.07f, Pose.Standing.Feel(Mood.Startled).Hips(10).Back(50).Head(40).Squash(0.8f).Legs(95, 120, 30, 14).Arms(95, 20, 30))
            .Key(
                0.22f,
                Pose.Standing.Feel(Mood.Startled)
                    .Hips(-50, 20)
                    .Back(20)
                    .Head(-10)
                    .Squash(1.06f)
                    .Lift(0.3f)
                    .Shift("Pelvis", 0, 0, -0.2f)
                    .Legs(60, 40, 40, 24)
                    .Arms(120, 60, 10)
            )
            .Hit(
                0.42f,
                Pose.Standing.Feel(Mood.Dizzy)
                    .Hips(-100, 30, 10)
                    .Back(0)
                    .Head(20)
                    .Shut()
                    .Squash(0.86f)
                    .Shift("Pelvis", 0, 0, -0.5f)
                    .Legs(40, 20, 40, 20)
                    .Arms(60, 90, 20)
            )
            .Key(
                0.56f,
                Pose.Standing.Feel(Mood.Dizzy)
                    .Hips(-120, 40, 20)
                    .Back(14)
                    .Head(14, 10)
                    .Shut()
                    .Lift(0.08f)
                    .Shift("Pelvis", 0, 0, -0.62f)
                    .Legs(70, 60, 30, 12)
                    .Arms(70, 60, 40)
            )
            .Hit(
                0.72f,
                Pose.Standing.Feel(Mood.Dizzy)
                    .Hips(-95, 40, 60)
                    .Back(20, 10)
                    .Head(10, 0, 12)
                    .Shut()
                    .Shift("Pelvis", 0, 0, -0.72f)
                    .Leg(Left, 40, 80, 40)
                    .Leg(Right, 20, 40, 40)
                    .Arm(Left, 60, 40, 50)
                    .Arm(Right, 100, 30, 20)
            )
            .Key(
                1,
                Pose.Standing.Feel(Mood.Dizzy)
                    .Hips(-92, 42, 66)
                    .Back(24, 12)
                    .Head(16, 0, 14)
                    .Shut(0.8f)
                    .Shift("Pelvis", 0, 0, -0.72f)
                    .Leg(Left, 48, 86, 40)
                    .Leg(Right, 22, 44, 40)
                    .Arm(Left, 52, 34, 54)
                    .Arm(Right, 92, 24, 26)
            );

    /// <summary>
    /// A slower fall than DeathFall, 1.4 s a round against 0.5 s, with both arms kept high. The
    /// body rocks from side to side, the hips rolling from 10 through 2 to -10 once the first half
    /// is mirrored. At 0.25 the arms are level at 165, midway in the exchange between 172 and 150.
    /// </summary>
    static Motion DeathWaterfall =>
        new Motion("DeathWaterfall", 1.4f, Wrap.Loop)
            .Key(
                0,
                Pose.Standing.Feel(Mood.Startled)
                    .Hips(-8, 0, 10)
                    .Back(-6, 10, -12)
                    .Head(-26, 0, -10)
                    .Leg(Right, 30, 60, 30, 16)
                    .Leg(Left, -10, 30, 50, 16)
                    .Arm(Left, 172, 32, 12)
                    .Arm(Right, 150, 56, 30)
            )
            .Key(
                0.25f,
                Pose.Standing.Feel(Mood.Startled)
                    .Hips(-4, 0, 2)
                    .Back(-8, 0, 0)
                    .Head(-30)
                    .Lift(-0.05f)
                    .Leg(Right, 10, 40, 40, 12)
                    .Leg(Left, 20, 60, 30, 14)
                    .Arm(Left, 165, 50, 20)
                    .Arm(Right, 165, 40, 16)
            )
            .Mirrored()
            .Lag(0.08f, "L Hand", "R Hand", "Head")
            .Free();

    /// <summary>
    /// Both arms straight up at 176 with the shoulders drawn up by 4, as the weight hangs from the
    /// hands. Zipline changes hips and legs and leaves the arms alone, so the grip holds still
    /// while the body swings below it.
    /// </summary>
    static readonly Pose Hanging = Pose
        .Standing.Feel(Mood.Delighted)
        .Hips(-2)
        .Back(-2)
        .Head(-18)
        .Legs(14, 30, 40, 5)
        .Arms(176, 24, 6, shrug: 4)
        .Lift(-0.02f);

    /// <summary>
    /// The hips swing between 10 and -4 twice in a loop, as the mirrored half repeats the pitch,
    /// whereas their roll of 3 changes sides and goes round once. The legs are staggered at 0 and
    /// level at 0.25, so they can change places without a jump. The calves lag and trail after the
    /// swing.
    /// </summary>
    static Motion Zipline =>
        new Motion("ZiplineIdle", 1.1f, Wrap.Loop)
            .Key(0, Hanging.Hips(10, 0, 3).Leg(Right, 34, 40, 30, 6).Leg(Left, 4, 34, 45, 6))
            .Key(0.25f, Hanging.Hips(-4, 0, 0).Legs(24, 60, 40, 8))
            .Mirrored()
            .Lag(0.05f, "L Calf", "R Calf", "Head")
            .Free();

    // Only the arms of this motion are seen: the run goes on below.
    static Motion Celebrate =>
        new Motion("Celebrate", 1.7f)
            .Key(0, Stand.Feel(Mood.Delighted).Arms(60, 20, 110))
            .Hit(0.1f, Stand.Feel(Mood.Delighted).Arm(Right, 170, 34, 6, shrug: 14).Arm(Left, 50, 30, 110))
            .Key(0.24f, Stand.Feel(Mood.Delighted).Arm(Right, 120, 40, 90).Arm(Left, 70, 40, 100))
            .Hit(0.34f, Stand.Feel(Mood.Delighted).Arm(Right, 172, 30, 4, shrug: 16).Arm(Left, 50, 30, 112))
            .Key(0.48f, Stand.Feel(Mood.Delighted).Arms(140, 40, 70))
            .Hit(0.6f, Stand.Feel(Mood.Delighted).Arms(168, 42, 6, shrug: 16))
            .Key(0.82f, Stand.Feel(Mood.Delighted).Arms(160, 52, 16, shrug: 12))
            .Key(1, Stand.Feel(Mood.Delighted).Arms(50, 20, 90))
            .Mark(0.05f, nameof(AnimEffect.ShowEffect))
            .Mark(0.95f, nameof(AnimEffect.StopEffect));

    // One hand on the hip, the weight on one leg.
    static readonly Pose Waiting = Stand
        .Hips(0, -6, 5)
        .Back(-2, 8, -7)
        .Head(-4, -8, 4)
        .Leg(Left, 10, 16, 0, 10, 18)
        .Leg(Right, -3, 0, 0, 2, 6)
        .Arm(Right, -22, 40, 84, 84)
        .Arm(Left, 4, 13, 22);

    /// <summary>
    /// Breathing with one blink. The keys at 0.3, 0.325 and 0.35 have the same body and differ in
    /// the lids alone, which close and open in about 0.065 s each way; if the back is altered in
    /// one of them, he twitches as he blinks. The breath is fullest at 0.42, with the body
    /// stretched to 1.014 and the shoulders up by 4, and sinks back over the remaining 1.5 s.
    /// </summary>
    static Motion Idle =>
        new Motion("Idle", 2.6f, Wrap.Loop)
            .Key(0, Waiting)
            .Key(0.3f, Waiting.Back(-4, 9, -7))
            .Key(0.325f, Waiting.Back(-4, 9, -7).Shut())
            .Key(0.35f, Waiting.Back(-4, 9, -7))
            .Key(
                0.42f,
                Waiting.Back(-5, 9, -7).Head(-8, -12, 2).Squash(1.014f).Arm(Right, -20, 43, 84, 84, shrug: 4).Arm(Left, 8, 17, 30, shrug: 4)
            )
            .Lag(0.1f, "L Forearm", "L Hand", "Head");

    /// <summary>
    /// A long look to one side and then to the other. The turn is shared by hips, back and head,
    /// 10, 26 and 42 for the first look, so that the neck does not have to do it alone. Two
    /// slightly different keys hold each side, which keeps him from freezing. The right arm stays
    /// raised and bent throughout, with the body turning beneath it.
    /// </summary>
    static Motion IdleLookRound =>
        new Motion("IdleAlt", 3.2f, Wrap.Loop)
            .Key(0, Stand)
            .Key(0.16f, Stand.Hips(0, -10).Back(4, -26, 0).Head(-4, -42, 0).Arm(Right, 90, 24, 118, 48).Arm(Left, 0, 14, 20))
            .Key(0.4f, Stand.Hips(0, -8).Back(6, -22, 0).Head(-2, -30, 0).Arm(Right, 92, 26, 120, 48).Arm(Left, 0, 14, 22))
            .Key(0.58f, Stand.Hips(0, 12).Back(6, 30, 0).Head(-4, 40, 0).Arm(Right, 92, 26, 118, 48).Arm(Left, 6, 12, 24))
            .Key(0.78f, Stand.Hips(0, 10).Back(4, 24, 0).Head(-6, 34, 4).Arm(Right, 88, 26, 116, 46).Arm(Left, 4, 12, 22))
            .Lag(0.06f, "Head");

    /// <summary>
    /// He stretches up, leans to one side and the other with his eyes shut, then slumps and
    /// straightens. In the leans the hips roll against the back, -6 to 22 and then 6 to -22, which
    /// bends the body in a bow instead of tipping it over. The key at 0.8 is already close to
    /// Stand, so the loop closes softly.
    /// </summary>
    static Motion IdleStretch =>
        new Motion("IdleAlt2", 3f, Wrap.Loop)
            .Key(0, Stand)
            .Key(0.2f, Stand.Hips(-2).Back(-14).Head(-24).Squash(1.05f).Arms(172, 34, 16, shrug: 14))
            .Key(0.36f, Stand.Hips(0, 0, -6).Back(-8, 0, 22).Head(-10, 0, 14).Shut().Squash(1.04f).Arms(172, 34, 20, shrug: 14))
            .Key(0.52f, Stand.Hips(0, 0, 6).Back(-8, 0, -22).Head(-10, 0, -14).Shut().Squash(1.04f).Arms(172, 34, 20, shrug: 14))
            .Key(0.68f, Stand.Hips(8).Back(12).Head(0).Squash(0.95f).Arms(30, 18, 20).Legs(16, 30, 0, 6))
            .Key(0.8f, Stand.Back(2).Squash(1.02f).Arms(0, 18, 14))
            .Lag(0.07f, "L Hand", "R Hand", "Head");

    // Warming up: hops from foot to foot and shakes his hands loose.
    static Motion IdleWarmUp =>
        new Motion("IdleAlt3", 0.9f, Wrap.Loop)
            .Key(
                0,
                Stand
                    .Feel(Mood.Delighted)
                    .Hips(4, 0, 4)
                    .Back(6, 6, -6)
                    .Head(-6, -4, 4)
                    .Squash(0.94f)
                    .Leg(Right, 12, 26, 0)
                    .Leg(Left, 30, 56, 20)
                    .Arm(Left, 34, 14, 92, 10)
                    .Arm(Right, 14, 18, 80, 10)
            )
            .Key(
                0.25f,
                Stand
                    .Feel(Mood.Delighted)
                    .Hips(2)
                    .Back(2)
                    .Head(-8)
                    .Squash(1.05f)
                    .Lift(0.09f)
                    .Leg(Right, 8, 20, 34)
                    .Leg(Left, 16, 30, 34)
                    .Arms(26, 24, 66, 10)
            )
            .Mirrored()
            .Lag(0.05f, "L Hand", "R Hand", "Head");

    // The runner bends down to the pet at his right foot.
    static readonly Pose Greeting = Stand
        .Feel(Mood.Delighted)
        .Hips(5, 16, -4)
        .Back(9, 22, -6)
        .Head(14, 26, -4)
        .Legs(10, 20, 0, 6)
        .Arm(Left, -10, 14, 36);

    /// <summary>
    /// Bends down, strokes the pet and stands up again. Between 0.3 and 0.5 trunk and legs keep
    /// still while the wrist goes from 30 to -30 and back and the head rolls along from 8 to -8,
    /// about 0.24 s a stroke. It starts and ends in Waiting, the first pose of Idle, so it can be
    /// set between two rounds of idling without a jump.
    /// </summary>
    static Motion LookAtPet =>
        new Motion("LookAtPet", 2.4f)
            .Key(0, Waiting)
            .Key(0.18f, Greeting.Arm(Right, 44, 30, 40))
            .Key(0.3f, Greeting.Head(16, 26, 8).Arm(Right, 62, 50, 20, wrist: 30))
            .Key(0.4f, Greeting.Head(16, 26, -8).Arm(Right, 62, 24, 40, wrist: -30))
            .Key(0.5f, Greeting.Head(16, 26, 8).Arm(Right, 62, 50, 20, wrist: 30))
            .Key(0.66f, Greeting.Arm(Right, 36, 22, 34))
            .Key(1, Waiting)
            .Lag(0.05f, "Head", "L Hand", "R Hand");

    // One finger to the brim, and a nod.
    static Motion TipHat =>
        new Motion("TipHat", 1.8f)
            .Key(0, Waiting)
            .Key(0.2f, Waiting.Back(-6, 4, -5).Head(-10, -4, 6).Arm(Left, 116, 44, 112, 30, shrug: 8))
            .Hit(0.34f, Waiting.Back(4, 2, -4).Head(16, 0, 8).Squash(0.97f).Arm(Left, 108, 40, 124, 34, shrug: 6))
            .Key(0.56f, Waiting.Back(2, 2, -4).Head(12, 0, 8).Arm(Left, 110, 40, 122, 34, shrug: 6))
            .Hit(0.7f, Waiting.Back(-6, 8, -6).Head(-8, -8, 2).Squash(1.03f).Arm(Left, 104, 66, 50, 10, shrug: 6))
            .Key(1, Waiting)
            .Lag(0.05f, "L Hand");

    // A start, a look over the shoulder for the pack, and a long breath.
    static Motion HearSteps =>
        new Motion("HearSteps", 3f)
            .Key(0, Waiting)
            .Hit(
                0.05f,
                Stand
                    .Feel(Mood.Startled)
                    .Hips(-4)
                    .Back(-10)
                    .Head(-10)
                    .Squash(1.1f)
                    .Lift(0.12f)
                    .Legs(12, 20, 30, 12)
                    .Arms(40, 50, 70, shrug: 18)
            )
            .Hit(0.12f, Stand.Feel(Mood.Startled).Hips(6).Back(8).Head(-4).Squash(0.88f).Legs(26, 50, 0, 12).Arms(46, 30, 100, shrug: 18))
            .Key(
                0.24f,
                Stand
                    .Feel(Mood.Startled)
                    .Hips(6, 60, 0)
                    .Back(10, 62, 0)
                    .Head(-6, 48, 0)
                    .Squash(0.95f)
                    .Leg(Left, 26, 44, 0, 10)
                    .Leg(Right, 10, 36, 10, 12)
                    .Arms(52, 22, 112, 20, shrug: 12)
            )
            .Key(
                0.46f,
                Stand
                    .Feel(Mood.Startled)
                    .Hips(8, 64, 0)
                    .Back(14, 66, 0)
                    .Head(-10, 54, 8)
                    .Squash(0.94f)
                    .Leg(Left, 28, 48, 0, 10)
                    .Leg(Right, 12, 40, 10, 12)
                    .Arms(56, 20, 116, 22, shrug: 14)
            )
            .Key(0.6f, Stand.Feel(Mood.Strained).Hips(0, 0, 0).Back(-8, 0, 0).Head(-14, 0, 0).Squash(1.05f).Arms(10, 18, 30, shrug: 16))
            .Key(0.76f, Stand.Hips(4).Back(16).Head(14).Shut().Squash(0.94f).Legs(8, 16, 0, 6).Arms(6, 10, 14, shrug: -6))
            .Key(1, Waiting)
            .Lag(0.03f, "Head");

    // Down like a sprinter, then off.
    static Motion StartRun =>
        new Motion("StartRun", 0.6f)
            .Key(0, Stand)
            .Key(
                0.4f,
                Pose.Standing.Feel(Mood.Strained)
                    .Hips(26)
                    .Back(26, -14)
                    .Head(-36, 6)
                    .Squash(0.88f)
                    .Leg(Right, -18, 60, 40)
                    .Leg(Left, 64, 86, 0)
                    .Arm(Left, -62, 16, 50)
                    .Arm(Right, 60, 12, 80, 10)
            )
            .Key(
                0.72f,
                Pose.Standing.Feel(Mood.Strained)
                    .Hips(30, 8)
                    .Back(14, -16)
                    .Head(-30, 6)
                    .Squash(1.08f)
                    .Lift(0.06f)
                    .Leg(Right, 78, 96, 10)
                    .Leg(Left, -40, 14, 50)
                    .Arm(Left, 62, 10, 90, 18)
                    .Arm(Right, -62, 16, 50)
            )
            .Hit(1, Contact);

    // Over the run for a moment: the body lies into the curve, the head looks round it.
    static Motion Turn(string name, float side) =>
        new Motion(name, 0.42f).Key(0, Contact).Key(0.35f, Tilt(Push, side * 1.6f)).Key(1, Tilt(Flight, side * 0.2f));
}
