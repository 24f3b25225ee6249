/*
 * Builds the runner's sound effects from noise, struck materials and hums, as two tables of
 * recipes and a few private helpers for layers that several recipes share. Nothing is computed
 * when the tables are filled: SoundLibrary.Make later calls a recipe's function once per take,
 * with a Random seeded from the effect's name, and hands the result to Master.Finish. Inside a
 * recipe the Take steps mostly change the same samples in place, so their order is part of the
 * sound. The usual path is to shape a layer, bring its peak to 1 with Even, then Add it at a
 * chosen share.
 */
using static Content.Foley;
using static Content.Pitch;

namespace Content;

/// <summary>What the runner does to the world, and the world to the runner.</summary>
static class RunSounds
{
    /// <summary>
    /// Serves both as the Loop of the three footsteps recipes and as the time grid in Steps, so the
    /// two cannot drift apart. Eight steps in 3.52 seconds put 0.44 seconds between footfalls. The
    /// other loops write their lengths out by hand as Loop plus a quarter of a second, for example
    /// 3.25 for a Loop of 3; change both numbers together.
    /// </summary>
    const float EightSteps = 3.52f;

    /// <summary>
    /// The room for the splashes and shieldPop, applied as the last step so that all their layers
    /// sound in the same space. Recipes read it only when they run, and SoundLibrary.All runs them
    /// in parallel, so several threads may use this one hall at the same time: Hall.Mono must not
    /// keep changing state between calls.
    /// </summary>
    static readonly Hall _path = new(0.7f, 0.35f, 0.12f);

    /// <summary>
    /// The level given to Add is a share of the main layer's peak only because Even came before it:
    /// in "slide" the grains peak at 0.5 against a gust of 1. A filter, Waver or Decay placed after
    /// Even would upset that balance. Loops whose pitch moves must be back at their start when Loop
    /// is over: "magnet" sweeps from 500 to 1300 and back each second, so it stands at 500 at 0 and
    /// again at 2. Renaming a recipe changes its seed, and an added or removed draw from dice
    /// changes every later draw of that take.
    /// </summary>
    public static readonly SoundRecipe[] All =
    [
        new(
            "slide",
            Presence.Back,
            dice =>
                Gust(dice, 0.7f, new(0, 1500, 0.7f, 700), 0.8f, new(0, 0, 0.05f, 1, 0.4f, 0.7f, 0.7f, 0))
                    .Waver(45, 0.5f, dice)
                    .Even()
                    .Add(Take.Grains(0.65f, new(0, 700, 0.6f, 120), dice).Band(2600, 1.2f).Even(), 0, 0.5f),
            Takes: 3
        ),
        new(
            "swish",
            Presence.Back,
            dice => Gust(dice, 0.24f, new(0, 800, 0.12f, 2300 + 700 * dice.NextSingle(), 0.24f, 1100), 1.8f, new(0, 0, 0.11f, 1, 0.24f, 0)),
            Takes: 4
        ),
        new(
            "wooosh",
            Presence.Middle,
            dice => Gust(dice, 0.75f, new(0, 260, 0.38f, 1300 + 500 * dice.NextSingle(), 0.75f, 350), 1.2f, new(0, 0, 0.34f, 1, 0.75f, 0)),
            Takes: 4
        ),
        new(
            "closeCall",
            Presence.Middle,
            dice =>
                Gust(dice, 0.4f, new(0, 700, 0.15f, 3400, 0.4f, 500), 1.6f, new(0, 0, 0.14f, 1, 0.4f, 0))
                    .Even()
                    .Add(Gust(dice, 0.4f, new(0, 180, 0.15f, 420, 0.4f, 140), 1.2f, new(0, 0, 0.17f, 1, 0.4f, 0)).Even(), 0, 0.6f),
            Takes: 3
        ),
        new("splash", Presence.Front, dice => Water(dice, 0.9f, 34).Add(Thud(dice, 90), 0, 0.5f).In(_path)),
        new("splashEntry", Presence.Front, dice =>
            Water(dice, 1.4f, 60)
                .Add(Thud(dice, 60), 0, 0.8f)
                .Add(Gust(dice, 1.2f, new(0, 900, 1.2f, 180), 0.8f, new(0, 0, 0.05f, 1, 1.2f, 0)).Even(), 0.05f, 0.7f)
                .In(_path)
        ),
        new("sizzle", Presence.Middle, dice =>
            Take.Noise(1.4f, dice)
                .High(3800)
                .Level(new(0, 0, 0.03f, 1, 0.35f, 0.5f, 1.4f, 0))
                .Waver(28, 0.6f, dice)
                .Even()
                .Add(Take.Grains(1.2f, new(0, 260, 1.2f, 20), dice).Band(2100, 1.5f).Even(), 0, 0.8f)
                .Add(Gust(dice, 0.5f, new(0, 300, 0.5f, 900), 0.9f, new(0, 0, 0.06f, 1, 0.5f, 0)).Even(), 0, 0.6f)
        ),
        new(
            "boostLoop",
            Presence.Back,
            dice =>
                Take.Noise(3.25f, dice)
                    .Band(620, 0.8f)
                    .Waver(9, 0.45f, dice)
                    .Even()
                    .Add(Take.Noise(3.25f, dice).Band(1900, 1.6f).Waver(5, 0.7f, dice).Even(), 0, 0.45f)
                    .Add(Take.Noise(3.25f, dice).Low(140).Waver(14, 0.4f, dice).Even(), 0, 0.7f),
            Loop: 3
        ),
        new(
            "boltLoop",
            Presence.Back,
            dice =>
                Take.Noise(3.25f, dice)
                    .Band(1500, 1)
                    .Waver(16, 0.5f, dice)
                    .Even()
                    .Add(
                        Hum(3.25f, (Of("D3"), 0.9f, 8), (Of("A3"), 0.7f, 11), (Of("D4"), 0.5f, 16), (Of("A4"), 0.3f, 13)).Drive(2.5f),
                        0,
                        0.5f
                    )
                    .Add(Take.Grains(3.25f, 70, dice).Band(3600, 2).Even(), 0, 0.6f),
            Loop: 3
        ),
        new(
            "magnet",
            Presence.Ground,
            dice =>
                Hum(2.25f, (Of("D2"), 0.9f, 3), (Of("A2"), 0.8f, 4), (Of("D3"), 0.7f, 6), (Of("E4"), 0.2f, 5))
                    .Drive(1.5f)
                    .Add(Take.Noise(2.25f, dice).Band(new(0, 500, 0.5f, 1300, 1, 500, 1.5f, 1300, 2, 500, 2.25f, 900), 5).Even(), 0, 0.35f),
            Loop: 2
        ),
        new(
            "shieldLoop",
            Presence.Ground,
            dice =>
                Hum(3.25f, (Of("A4"), 0.5f, 1), (Of("D5"), 0.5f, 1.5f), (Of("E5"), 0.3f, 2), (Of("A5"), 0.2f, 3))
                    .Add(Take.Noise(3.25f, dice).Band(2400, 3).Waver(4, 0.7f, dice).Even(), 0, 0.22f),
            Loop: 3
        ),
        new("shieldPop", Presence.Front, dice =>
            Bubble(dice, 380)
                .Even()
                .Add(
                    Scatter(dice, 0.4f, 20, () => Struck.Glass.Hit(1700 + 3600 * dice.NextSingle(), dice, 14000).Even(), 2.2f),
                    0.015f,
                    0.5f
                )
                .Add(Take.Noise(0.1f, dice).High(2500).Decay(0.08f).Even(), 0.01f, 0.6f)
                .In(_path)
        ),
        new(
            "mineCartLoop",
            Presence.Back,
            dice =>
                Take.Noise(2.25f, dice)
                    .Low(170)
                    .Waver(20, 0.5f, dice)
                    .Even()
                    .Add(Take.Noise(2.25f, dice).Band(850, 6).Waver(30, 0.6f, dice).Even(), 0, 0.4f)
                    .Add(Row(0.5f, Joint(dice), Joint(dice), Joint(dice), Joint(dice), Joint(dice)), 0.02f, 0.9f),
            Loop: 2
        ),
        new("mineCartTurn", Presence.Middle, dice =>
            Take.Noise(0.9f, dice)
                .Band(new(0, 1900, 0.4f, 2500, 0.9f, 2100), 22)
                .Waver(38, 0.6f, dice)
                .Level(new(0, 0, 0.12f, 1, 0.6f, 0.8f, 0.9f, 0))
                .Even()
                .Add(Take.Noise(0.9f, dice).Low(260).Level(new(0, 0, 0.05f, 1, 0.9f, 0)).Even(), 0, 0.7f)
                .Add(Joint(dice), 0, 0.8f)
        ),
        new("mineCartTilt", Presence.Middle, dice =>
            Creak(dice, 0.5f, new(0, 60, 0.5f, 140), 420)
                .Level(new(0, 0.3f, 0.3f, 1, 0.5f, 0.2f))
                .Add(Joint(dice), 0, 0.8f)
                .Add(Struck.Metal.Hit(410, dice, 2500).Decay(0.4f).Even(), 0.42f, 0.6f)
        ),
        new(
            "lugeLoop",
            Presence.Back,
            dice =>
                Take.Noise(3.25f, dice)
                    .Band(2300, 0.8f)
                    .Waver(13, 0.5f, dice)
                    .Even()
                    .Add(Take.Noise(3.25f, dice).Band(420, 1.2f).Waver(18, 0.5f, dice).Even(), 0, 0.8f),
            Loop: 3
        ),
        new(
            "lugeJump",
            Presence.Back,
            dice =>
                Gust(dice, 0.35f, new(0, 1300, 0.08f, 2200, 0.35f, 600), 1.2f, new(0, 0, 0.03f, 1, 0.35f, 0))
                    .Even()
                    .Add(Struck.Wood.Hit(190, dice, 1500).Even(), 0, 0.5f),
            Takes: 3
        ),
        new(
            "lugeJumpLand",
            Presence.Middle,
            dice =>
                Thud(dice, 72)
                    .Add(Struck.Wood.Hit(170, dice, 1500).Even(), 0, 0.8f)
                    .Add(Gust(dice, 0.45f, new(0, 2600, 0.45f, 1200), 1, new(0, 0, 0.03f, 1, 0.45f, 0)).Even(), 0.02f, 0.45f),
            Takes: 3
        ),
        new(
            "relicSpin",
            Presence.Back,
            dice =>
                Take.Noise(2.25f, dice)
                    .Band(
                        new(0, 240, 0.25f, 420, 0.5f, 240, 0.75f, 420, 1, 240, 1.25f, 420, 1.5f, 240, 1.75f, 420, 2, 240, 2.25f, 420),
                        2.5f
                    )
                    .Even()
                    .Add(Hum(2.25f, (Of("D2"), 0.8f, 2), (Of("A2"), 0.5f, 4)), 0, 0.4f),
            Loop: 2
        ),
        new(
            "relicGrind",
            Presence.Back,
            dice =>
                Take.Grains(2.25f, 900, dice)
                    .Band(720, 1.2f)
                    .Waver(22, 0.6f, dice)
                    .Even()
                    .Add(Take.Noise(2.25f, dice).Low(190).Waver(12, 0.6f, dice).Even(), 0, 0.8f),
            Loop: 2
        ),
        new(
            "izododStep",
            Presence.Back,
            dice =>
                Thud(dice, 52 + 12 * dice.NextSingle(), 300)
                    .Add(Take.Grains(0.12f, new(0, 2000, 0.1f, 150), dice).Band(900, 1).Even(), 0, 0.4f),
            Takes: 4
        ),
        new(
            "footstepsSanctor",
            Presence.Middle,
            dice => Steps(() => Struck.Stone.Hit(190 + 30 * dice.NextSingle(), dice, 1800).Even().Add(Scuff(dice, 1900), 0, 0.35f)),
            Loop: EightSteps
        ),
        new(
            "footstepsCliff",
            Presence.Middle,
            dice =>
                Steps(() =>
                    Thud(dice, 95 + 15 * dice.NextSingle(), 700)
                        .Add(Take.Grains(0.11f, new(0, 2400, 0.1f, 200), dice).Band(2200, 1).Even(), 0, 0.6f)
                ),
            Loop: EightSteps
        ),
        new(
            "footstepsPlank",
            Presence.Middle,
            dice => Steps(() => Struck.Wood.Hit(165 + 45 * dice.NextSingle(), dice, 1200).Even().Add(Scuff(dice, 1200), 0, 0.25f)),
            Loop: EightSteps
        ),
        new("footstepsTurn", Presence.Back, dice =>
            Scuff(dice, 1500)
                .Add(Struck.Stone.Hit(200, dice, 1500).Even(), 0.07f, 0.8f)
                .Add(Scuff(dice, 2100), 0.1f, 0.7f)
                .Add(Struck.Stone.Hit(225, dice, 1500).Even(), 0.2f, 0.7f)
        ),
    ];

    /// <summary>Steps on each kind of ground, one foot at a time, and the other sounds of the runner's body.</summary>
    public static readonly SoundRecipe[] Body =
    [
        new(
            "stepStone",
            Presence.Back,
            dice =>
                Struck
                    .Stone.Hit(170 + 50 * dice.NextSingle(), dice, 1500 + 600 * dice.NextSingle())
                    .Even()
                    .Add(Scuff(dice, 1600 + 600 * dice.NextSingle()), 0.004f, 0.4f),
            Takes: 8
        ),
        new(
            "stepPlank",
            Presence.Back,
            dice =>
                Struck
                    .Wood.Hit(150 + 60 * dice.NextSingle(), dice, 1200)
                    .Even()
                    .Add(Struck.Wood.Hit(96 + 14 * dice.NextSingle(), dice, 500).Even(), 0, 0.6f)
                    .Decay(0.3f)
                    .Add(Scuff(dice, 1200), 0, 0.2f),
            Takes: 8
        ),
        new(
            "stepSnow",
            Presence.Back,
            dice =>
                Take.Grains(0.17f, new(0, 2600, 0.05f, 5200, 0.17f, 300), dice)
                    .Band(1300 + 400 * dice.NextSingle(), 0.8f)
                    .Level(new(0, 0, 0.03f, 1, 0.17f, 0))
                    .Even()
                    .Add(Thud(dice, 80, 260), 0, 0.5f),
            Takes: 8
        ),
        new(
            "stepSand",
            Presence.Back,
            dice =>
                Scuff(dice, 2400 + 900 * dice.NextSingle())
                    .Add(Take.Grains(0.13f, new(0, 3600, 0.13f, 300), dice).Band(3000, 0.9f).Even(), 0, 0.5f)
                    .Add(Thud(dice, 92, 380), 0, 0.7f),
            Takes: 8
        ),
        new(
            "stepWater",
            Presence.Back,
            dice =>
                Take.Noise(0.22f, dice)
                    .Band(new(0, 2400, 0.06f, 1500, 0.22f, 900), 0.7f)
                    .Level(new(0, 0, 0.012f, 1, 0.07f, 0.4f, 0.22f, 0))
                    .Even()
                    .Add(Scatter(dice, 0.2f, 7, () => Bubble(dice, 500 + 1100 * dice.NextSingle()), 1.2f), 0.02f, 0.35f)
                    .Add(Thud(dice, 96, 420), 0, 0.45f),
            Takes: 8
        ),
        new(
            "leap",
            Presence.Back,
            dice => Breath(dice, 0.16f + 0.08f * dice.NextSingle(), 900 + 500 * dice.NextSingle()).Add(Cloth(dice), 0.01f, 0.7f),
            Takes: 6
        ),
        new(
            "breath",
            Presence.Back,
            dice =>
                Breath(dice, 0.15f + 0.1f * dice.NextSingle(), 1300 + 700 * dice.NextSingle())
                    .Level(0.3f + 0.5f * dice.NextSingle())
                    .Add(Breath(dice, 0.24f + 0.18f * dice.NextSingle(), 700 + 500 * dice.NextSingle()), 0.22f + 0.1f * dice.NextSingle()),
            Takes: 10
        ),
        new(
            "handOnStone",
            Presence.Back,
            dice => Scuff(dice, 2600).Add(Scuff(dice, 1700), 0.06f, 0.7f).Add(Struck.Stone.Hit(420, dice, 2200).Even(), 0, 0.3f),
            Takes: 4
        ),
        new("zipGrab", Presence.Middle, dice =>
            Struck
                .Metal.Hit(520, dice, 3000)
                .Decay(0.35f)
                .Even()
                .Add(Struck.Wood.Hit(230, dice, 1500).Even(), 0, 0.6f)
                .Add(Cloth(dice), 0.02f, 0.6f)
        ),
        new(
            "zipLoop",
            Presence.Back,
            dice =>
                Take.Noise(2.25f, dice)
                    .Band(880, 9)
                    .Waver(24, 0.45f, dice)
                    .Even()
                    .Add(Take.Noise(2.25f, dice).Band(1780, 12).Waver(31, 0.5f, dice).Even(), 0, 0.35f)
                    .Add(Take.Noise(2.25f, dice).Band(330, 1.2f).Waver(17, 0.6f, dice).Even(), 0, 1.1f)
                    .Add(
                        Row(0.125f, [.. Enumerable.Range(0, 17).Select(_ => Struck.Metal.Hit(430, dice, 1500).Decay(0.05f).Even())]),
                        0.02f,
                        0.3f
                    ),
            Loop: 2
        ),
        new("zipRelease", Presence.Middle, dice =>
            Struck
                .Metal.Hit(390, dice, 2200)
                .Decay(0.5f)
                .Even()
                .Level(0.7f)
                .Add(Gust(dice, 0.3f, new(0, 1500, 0.3f, 600), 1.2f, new(0, 0, 0.05f, 1, 0.3f, 0)).Even(), 0, 0.6f)
        ),
    ];

    /// <summary>Air through an open mouth.</summary>
    static Take Breath(Random dice, float seconds, float hertz) =>
        Gust(
                dice,
                seconds,
                new(0, hertz * 0.85f, seconds / 2, hertz, seconds, hertz * 0.8f),
                1.8f,
                new(0, 0, seconds * 0.35f, 1, seconds, 0)
            )
            .Even()
            .Add(Gust(dice, seconds, hertz * 2.6f, 2, new(0, 0, seconds * 0.35f, 1, seconds, 0)).Even(), 0, 0.3f);

    /// <summary>
    /// Waver picks a new random loudness 60 times a second, about eight times within these 0.14
    /// seconds, which breaks the smooth gust into a flutter. With a depth of 0.7 its factor lies
    /// between 0.3 and 1.7 and can push samples above the old peak, so Even has to come after it.
    /// </summary>
    static Take Cloth(Random dice) =>
        Gust(dice, 0.14f, new(0, 2200, 0.14f, 3600), 0.9f, new(0, 0, 0.03f, 1, 0.14f, 0)).Waver(60, 0.7f, dice).Even();

    /// <summary>Eight steps that are never quite the same, then the first again to close the loop.</summary>
    static Take Steps(Func<Take> step)
    {
        // The take is made longer than the loop by Master.Blend, the stretch in which the end is
        // blended into the beginning. The first step is kept in a variable because it is laid
        // twice; calling step() again would draw new random numbers and give a different sound.
        var (all, first) = (Take.Silence(EightSteps + Master.Blend), step());
        // The same samples lie at 0.02 and at 3.54 seconds, exactly one loop apart, so what is
        // blended at the seam is the same footfall on both sides. Add only reads the take it is
        // given, so one take can be laid down twice. The 0.02 shifts all steps alike and leaves
        // the spacing as it is.
        all.Add(first, 0.02f).Add(first, EightSteps + 0.02f);
        // Starts at 1 because step 0 is already laid; the others fall at 0.46, 0.90 and so on up
        // to 3.10 seconds. Odd steps are quieter, as the second foot. The count has to stay even:
        // after step 7 at 0.85 the loop returns to the first at 1, while seven steps would put two
        // loud ones side by side at the seam. Steps may overlap, since a plank hit at 165 hertz
        // lasts about 0.8 seconds, and Add sums them.
        for (int i = 1; i < 8; i++)
            all.Add(step(), i * EightSteps / 8 + 0.02f, i % 2 == 0 ? 1 : 0.85f);
        // Can be longer than EightSteps plus Master.Blend, because Add lets the take grow when the
        // repeated first step rings past the end. Its peak can also exceed 1 where steps overlap,
        // as nothing evens the sum here.
        return all;
    }

    /// <summary>
    /// A plain number for hertz makes a contour that stays level, so the pitch does not move.
    /// Callers choose the ground by it, from 1200 for planks to nearly 3300 for sand. Ends at a
    /// peak of 1, so the level passed to Add is the scuff's true share.
    /// </summary>
    static Take Scuff(Random dice, float hertz) => Gust(dice, 0.12f, hertz, 1, new(0, 0, 0.02f, 1, 0.12f, 0)).Even();

    /// <summary>Two wheels cross a gap in the rails.</summary>
    static Take Joint(Random dice) => Row(0.09f, Clank(dice), Clank(dice).Level(0.8f));

    /// <summary>
    /// The low hardness of 1600 dulls the hit: a partial near 290 hertz keeps about 0.83 of its
    /// strength, one near 3860 only 0.09. Decay silences the long ring of metal within 0.13 seconds
    /// but does not shorten the array, which stays over 3 seconds long. A take that a clank is
    /// added to therefore grows to hold it, as the 0.9 seconds of "mineCartTurn" do.
    /// </summary>
    static Take Clank(Random dice) =>
        Struck.Metal.Hit(290 + 40 * dice.NextSingle(), dice, 1600).Decay(0.13f).Even().Add(Thud(dice, 100), 0, 0.6f);

    /// <summary>
    /// Three layers: the body of the splash, a thin spray above 4000 hertz that is gone after 0.7
    /// of the time, and bubbles of 300 to 1600 hertz, each with its own draw. Keep seconds above
    /// 0.2, or the points of the loudness contour are no longer in order of time. Bubbles get 0.9
    /// of the length and begin at 0.04, so for 0.9 seconds their window closes at 0.85, just before
    /// the noise ends.
    /// </summary>
    static Take Water(Random dice, float seconds, int bubbles) =>
        Take.Noise(seconds, dice)
            .Band(new(0, 2600, 0.15f, 1300, seconds, 600), 0.6f)
            .Level(new(0, 0, 0.015f, 1, 0.2f, 0.35f, seconds, 0))
            .Even()
            .Add(Take.Noise(seconds, dice).High(4000).Level(new(0, 0, 0.05f, 1, seconds * 0.7f, 0)).Waver(40, 0.7f, dice).Even(), 0, 0.25f)
            .Add(Scatter(dice, seconds * 0.9f, bubbles, () => Bubble(dice, 300 + 1300 * dice.NextSingle()), 1.3f), 0.04f, 0.28f);
}
