/*
 * Checks a controller's stack of behaviours, the cooldowns of an action and the choice of picture
 * for a flat figure. The stub behaviours write each callback into _calls, and Tick empties that
 * list, moves the world one step and returns what was written during it. The constructor must fill
 * _calls before a behaviour runs. Cooldowns are measured by ticking the world, 60 ticks to a
 * second.
 */
namespace Zephyrine.Tests;

/// <summary>Figures that think for themselves, and flat ones that turn.</summary>
public sealed class BehaviorTests : IDisposable
{
    /// <summary>
    /// The controller is given types, not objects, so the behaviours reach the list through a
    /// static field. It is separate for each thread, which is why the constructor fills it on the
    /// test's own thread; an initializer would run on just one.
    /// </summary>
    [ThreadStatic]
    static List<string>? _calls;

    readonly World _world = new();

    public BehaviorTests() => _calls = [];

    public void Dispose() => _world.Dispose();

    abstract class Told : Behavior
    {
        public bool IsDone;

        void Tell(string what) => _calls!.Add($"{GetType().Name} {what}");

        public override bool BehaviorStarted()
        {
            Tell("starts");
            return true;
        }

        public override void BehaviorFinished() => Tell("is done");

        public override void BehaviorStopped() => Tell("stops");

        public override void BehaviorPaused() => Tell("waits");

        public override void BehaviorUnPaused() => Tell("goes on");

        public override bool UpdateBehavior() => IsDone;
    }

    sealed class Rest : Told;

    sealed class Hunt : Told;

    sealed class Beast : BehaviorController
    {
        /// <summary>
        /// The order matters: index 0 is what DetermineNextBehavior returns, and index 1 is the
        /// Hunt that the test fetches and starts by hand.
        /// </summary>
        protected override Type[] GetBehaviorList() => [typeof(Rest), typeof(Hunt)];

        protected override Behavior? DetermineNextBehavior() => BehaviorList[0];
    }

    /// <summary>
    /// Clearing first means the text holds this tick's callbacks alone; "" says that nothing was
    /// called.
    /// </summary>
    string Tick()
    {
        _calls!.Clear();
        _world.Tick();
        return string.Join(", ", _calls);
    }

    [Fact]
    public void A_beasts_earlier_behaviour_goes_on_when_the_newer_one_is_done()
    {
        var beast = SceneObject.Create("beast").Add<Beast>();
        beast.InitializeController();
        var hunt = (Told)beast.BehaviorList[1];
        Assert.Equal("Rest starts", Tick());
        Assert.True(beast.StartBehavior(hunt));
        Assert.Equal("", Tick());
        hunt.IsDone = true;
        Assert.Equal("Hunt is done, Rest goes on", Tick());
        beast.PushBehavior(hunt);
        // Drops what PushBehavior wrote. Popping then works from the top down, so Rest goes on for
        // a moment before it is stopped too.
        _calls!.Clear();
        beast.PopAllBehaviors();
        Assert.Equal(["Hunt stops", "Rest goes on", "Rest stops"], _calls);
    }

    [Fact]
    public void A_beasts_action_waits_for_its_own_cooldown_and_the_common_one()
    {
        var figure = SceneObject.Create("figure");
        // GetOrAdd hands both actions the same manager, so finishing one can hold back the other.
        PawnAction Make(float repeat) =>
            figure.Add(
                new PawnAction
                {
                    ActionMgr = figure.GetOrAdd<ActionManager>(),
                    GlobalCooldownTime = 1,
                    RepeatCooldownTime = repeat,
                }
            );
        var (bite, roar) = (Make(3), Make(0));
        string Wait(int seconds)
        {
            // The extra tick steps past the exact end of a cooldown, and lets Wait(0) still run
            // one tick.
            for (int i = 0; i < seconds * 60 + 1; i++)
                _world.Tick();
            return $"{bite.CanStartAction()} {roar.CanStartAction()}";
        }
        Assert.Equal("True True", Wait(4));
        // Roar is never started, so its first False comes from the common cooldown.
        bite.ActionStarted();
        bite.ActionFinished();
        bite.ActionMgr!.FinishAction();
        // The waits add up from left to right: after 1 tick both wait, after 62 the common second
        // is over, after 183 bite's three seconds are too.
        Assert.Equal(["False False", "False True", "True True"], [Wait(0), Wait(1), Wait(2)]);
    }

    /// <summary>
    /// (-0.3, 1) is about 17 degrees off straight, within half of a 45 degree cone. (-1, 1) is 45
    /// degrees off and falls to the eighth entry, which borrows type 4.
    /// </summary>
    [Theory]
    [InlineData(0, 1, SpriteAngleType.Back)]
    [InlineData(0, 0, SpriteAngleType.Back)]
    [InlineData(-0.3f, 1, SpriteAngleType.Back)]
    [InlineData(1, 0, SpriteAngleType.SideRight)]
    [InlineData(0, -1, SpriteAngleType.Front)]
    [InlineData(-1, 0, SpriteAngleType.SideLeft)]
    [InlineData(-1, 1, SpriteAngleType.Front)]
    public void A_flat_figure_shows_the_picture_of_the_side_from_which_it_is_seen(float x, float y, SpriteAngleType side)
    {
        var figure = SceneObject.Create("figure");
        var pawn = figure.Add(
            new SpritePawn
            {
                UsesSpriteAngles = true,
                // The last side has no pictures of its own.
                SpriteDirectionData =
                [
                    .. Enumerable
                        .Range(0, 8)
                        .Select(i => new SpriteDirectionData
                        {
                            SpriteType = (SpriteAngleType)(i == 7 ? 4 : i),
                            ConeDegrees = 45,
                            SortOrder = ["tail", "head"],
                        }),
                ],
            }
        );
        // Separate textures let Assert.Same prove which index was chosen.
        var pictures = Enumerable.Range(0, 8).Select(_ => new Texture()).ToList();
        var head = new SceneObject("head");
        head.SetParent(figure);
        var shown = head.Add(new MeshRenderer { SharedMaterial = new() });
        var part = head.Add(
            new SpriteProperties
            {
                SpriteID = "head",
                Sprites = [.. pictures],
                FlipSprites = [.. Enumerable.Range(0, 8).Select(i => i > 4)],
            }
        );
        pawn.UpdateOrientation(new Vector2(x, y));
        Assert.Equal((side, side > SpriteAngleType.Front), (pawn.CurrSpriteAngle, part.IsFlipped));
        Assert.Same(pictures[(int)side], shown.Material!.Texture);
        pawn.SetSortOrder(2);
        Assert.Equal(4201, shown.Material.RenderQueue);
    }
}
