/*
 * Checks how an animation player turns clips, weights and elapsed ticks into the pose of a small
 * figure. The constructor builds a figure with a body and an arm and gives its player three clips;
 * xunit runs it anew for each test, so changed states and marks do not carry over. A test starts
 * clips, advances the world with Ticks and reads the pose through Arm and Body. Sixty ticks make
 * one second: 75 ticks of the one-second loop end a quarter into its second round, with the arm at
 * 2.5.
 */
namespace Engine.Tests;

public sealed class AnimationTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor's body, so the world exists before the
    /// objects, which are created without being handed one.
    /// </summary>
    readonly World _world = new();
    readonly SceneObject _figure,
        _arm;
    readonly AnimationPlayer _player;
    readonly Listener _listener;

    public AnimationTests()
    {
        _figure = SceneObject.Create("Figure");
        _arm = SceneObject.Create("Arm", SceneObject.Create("Body", _figure));
        _listener = _figure.Add<Listener>();
        _player = _figure.Add<AnimationPlayer>();
        // Each clip takes its arm from 0 to its own height, and the body to one place.
        Add("Run", 1, 10, Wrap.Loop);
        Add("Jump", 0.5f, 2, Wrap.Once);
        Add("Wave", 0.5f, 6, Wrap.Once);
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// The arm's height depends on the clip's time and its weight, while the single key holds the
    /// body's X at the height throughout, so Body shows the mixture of weights alone.
    /// </summary>
    void Add(string name, float length, float height, Wrap wrap) =>
        _player.Add(
            new Clip
            {
                Name = name,
                Length = length,
                Wrap = wrap,
                Tracks =
                [
                    new()
                    {
                        // The bone is given by its bare name, although it lies two levels below
                        // the player.
                        Bone = "Arm",
                        Channel = Channel.Position,
                        Times = [0, length],
                        Values = [default, new(0, height, 0, 0)],
                    },
                    new()
                    {
                        Bone = "Body",
                        Channel = Channel.Position,
                        Times = [0],
                        Values = [new(height, 0, 0, 0)],
                    },
                ],
            }
        );

    void Ticks(int count)
    {
        for (int i = 0; i < count; i++)
            _world.Tick();
    }

    float Arm => _arm.LocalPosition.Y;
    float Body => _arm.Parent!.LocalPosition.X;

    [Fact]
    public void A_looping_animation_goes_on_and_a_single_one_holds_its_last_pose()
    {
        _player.Play("Run");
        Ticks(75);
        Assert.Equal(2.5f, Arm, 0.01f);
        _player.Play("Jump");
        Ticks(40);
        // 40 ticks are 0.67 s, past the clip's 0.5 s, so the arm stays at 2. The next Play must
        // start from 0 again: 15 ticks give half of 2.
        Assert.Equal(2, Arm, 0.01f);
        Assert.False(_player.IsPlaying());
        _player.Play("Jump");
        Ticks(15);
        Assert.Equal(1, Arm, 0.01f);
    }

    [Fact]
    public void A_cross_fade_between_two_animations_moves_smoothly_and_stops_the_old_one()
    {
        _player.Play("Run");
        Ticks(1);
        _player.CrossFade("Jump", 0.2f);
        Ticks(6);
        // The fade lasts 12 ticks. Half way through, the body lies between Run's 10 and Jump's 2,
        // at 6.
        Assert.Equal(6, Body, 0.1f);
        Ticks(6);
        Assert.Equal(2, Body, 0.1f);
        Assert.False(_player["Run"]!.Enabled);
        Assert.Equal(0, _player["Run"]!.Time);
    }

    [Fact]
    public void A_queued_animation_starts_as_the_current_one_ends_and_never_after_a_loop()
    {
        _player.Play("Run");
        _player.CrossFade("Jump", 0.1f);
        _player.CrossFadeQueued("Wave", 0.1f);
        _player.CrossFadeQueued("Run", 0.1f);
        _player.CrossFadeQueued("Jump", 0.1f);
        // Jump lasts 30 ticks and the next fade 6, so Wave starts at about tick 24: not yet at 20,
        // while at 31 it has the body nearly to itself, at 6.
        Ticks(20);
        Assert.False(_player.IsPlaying("Wave"));
        Ticks(11);
        Assert.Equal(6, Body, 0.5f);
        Ticks(300);
        // Run never ends by itself, so the Jump queued behind it gets no turn.
        Assert.True(_player.IsPlaying("Run"));
        Assert.False(_player.IsPlaying("Jump"));
        // A new clip drops what waits.
        _player.Play("Jump");
        Ticks(60);
        Assert.False(_player.IsPlaying());
    }

    [Fact]
    public void Animations_on_a_higher_layer_take_their_weight_first_and_only_on_their_own_bones()
    {
        var wave = _player["Wave"]!;
        wave.Layer = 5;
        // Speed 0 leaves the time where the test puts it: 0.25 of 0.5 s is half of Wave's 6, an
        // arm at 3. Mixed in on the arm alone, Wave leaves the body at Run's 10.
        wave.Speed = 0;
        wave.Time = 0.5f;
        wave.Mix(_arm);
        _player.Play("Run");
        _player.Blend("Wave", 1, 0);
        wave.Time = 0.25f;
        Ticks(1);
        Assert.Equal(3, Arm, 0.01f);
        Assert.Equal(10, Body, 0.01f);
        wave.Weight = 0.5f;
        Ticks(29);
        // Wave takes half and Run the rest. After 30 ticks Run's own arm is at 5, so the sum is 4.
        Assert.Equal(0.5f * 3 + 0.5f * 5, Arm, 0.01f);
        _player.Blend("Wave", 0, 0.1f);
        Ticks(15);
        Assert.False(wave.Enabled);
        Assert.Equal(7.5f, Arm, 0.01f);
    }

    [Fact]
    public void Animations_on_one_layer_share_the_pose_by_their_weights()
    {
        foreach (var (name, weight) in new[] { ("Run", 3f), ("Jump", 1f) })
        {
            var state = _player[name]!;
            (state.Enabled, state.Weight, state.Share) = (true, weight, 0.5f);
        }
        // Sample sets the pose without a tick, so no time passes. Run's 5 counts three times and
        // Jump's 1 once: 16 / 4 = 4.
        _player.Sample();
        Assert.Equal((5 * 3 + 1) / 4f, Arm, 0.01f);
    }

    [Fact]
    public void An_animation_event_comes_once_for_each_round_even_at_its_very_start_or_end()
    {
        var run = _player["Run"]!.Clip;
        run.Mark(0, "Start", 1);
        run.Mark(0, "Start", 2);
        run.Mark(0.5f, "Step", 3);
        _player["Jump"]!.Clip.Mark(0.5f, "Landed");
        _player.Play("Run");
        Ticks(110);
        // 110 ticks are 1.83 s, which covers the times 0 and 0.5 of two rounds. Of the two marks
        // with the same time and name, only the first is heard.
        Assert.Equal(["Start 1", "Step 3", "Start 1", "Step 3"], _listener.Heard);
        _listener.Heard.Clear();
        _player.Play("Jump");
        Ticks(100);
        // The mark lies exactly at the clip's end, and the 70 ticks after it must not bring it
        // again.
        Assert.Equal(["Landed 0"], _listener.Heard);
    }

    [Fact]
    public void An_animation_event_may_start_another_animation_and_a_fault_in_one_stops_nothing()
    {
        _player["Jump"]!.Clip.Mark(0.2f, "Break");
        _player["Jump"]!.Clip.Mark(0.3f, "Play Run");
        _player.Play("Jump");
        // Break throws at 0.2 s, yet the mark at 0.3 s must still come; the fault is counted in
        // the journal.
        Ticks(60);
        Assert.True(_player.IsPlaying("Run"));
        Assert.Equal(1, _world.Journal.Errors);
    }

    [Fact]
    public void Playing_animations_leaves_no_garbage()
    {
        _player.Play("Run");
        _player.Blend("Wave", 0.5f, 1);
        // These ticks let first-time allocations pass before the measurement. The measured hundred
        // then take in Run's wrap and the end of Wave.
        Ticks(10);
        Assert.Equal(0, Garbage.Of(() => Ticks(100)));
    }

    sealed class Listener : Component
    {
        public List<string> Heard = [];

        protected override void ClipEvent(string name, int value)
        {
            if (name == "Break")
                throw new InvalidOperationException("broken on purpose");
            // The player is called from within its own event here: "Play Run" loses its first five
            // characters and starts Run.
            if (name.StartsWith("Play "))
                Object.Get<AnimationPlayer>()!.Play(name[5..]);
            Heard.Add($"{name} {value}");
        }
    }
}
