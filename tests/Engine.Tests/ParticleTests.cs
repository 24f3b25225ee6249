/*
 * Checks the particle system by running a world tick by tick and counting the particles that are
 * alive. The tests build their systems on scene objects, let time pass through Run, and compare
 * the count with the bursts plus the rate times the seconds passed. xUnit makes a new instance for
 * each test, so each one starts with its own world.
 */
namespace Engine.Tests;

public class ParticleTests
{
    readonly World _world = new();

    /// <summary>
    /// Half a tick is taken off so that rounding noise adds none: 0.2 * 60 gives 12 ticks, even if
    /// the product lands a little above 12.
    /// </summary>
    void Run(float seconds)
    {
        for (int i = 0; i < seconds * 60 - 0.5f; i++)
            _world.Tick();
    }

    [Fact]
    public void A_particle_system_keeps_its_rate_and_repeats_its_bursts_each_round()
    {
        var system = SceneObject
            .Create("p")
            .Add(
                new ParticleSystem
                {
                    Rate = 20,
                    Duration = 0.5f,
                    Life = 10,
                    Bursts = [new(0, 5), new(0.25f, 2)],
                    Most = 1000,
                }
            );
        Run(0.2f);
        Assert.Equal(5 + 4, system.Count);
        // After 0.95 seconds, rounds have begun at 0 and 0.5, each with bursts of 5 and 2, and the
        // rate has added 20 * 0.95 = 19. A life of 10 seconds lets none die.
        Run(0.75f);
        Assert.Equal(2 * 7 + 19, system.Count, 1.0);
        system.Emits = false;
        Run(1);
        Assert.Equal(2 * 7 + 19, system.Count, 1.0);
    }

    [Fact]
    public void A_particle_system_ends_pauses_and_clears_together_with_its_children()
    {
        var parent = SceneObject
            .Create("p")
            .Add(
                new ParticleSystem
                {
                    PlaysOnStart = false,
                    Loops = false,
                    Duration = 0.1f,
                    Rate = 0,
                    Life = 1,
                    Bursts = [new(0, 3)],
                }
            );
        var child = SceneObject
            .Create("c", parent.Object)
            .Add(
                new ParticleSystem
                {
                    PlaysOnStart = false,
                    StartDelay = 0.5f,
                    Rate = 60,
                    Life = 1,
                }
            );
        Run(0.5f);
        Assert.Equal((0, 0), (parent.Count, child.Count));
        parent.Play();
        Run(0.4f);
        Assert.Equal((3, 0), (parent.Count, child.Count));
        parent.Pause();
        Run(5);
        Assert.Equal(3, parent.Count);
        parent.Play();
        // The parent has now played 0.4 + 0.7 = 1.1 seconds, longer than its particles live. The
        // child, 0.5 seconds late, should hold about 0.6 * 60 = 36.
        Run(0.7f);
        Assert.Equal(0, parent.Count);
        Assert.False(parent.IsPlaying);
        Assert.True(child.Count > 20);
        parent.Stop(clears: true);
        Run(0.1f);
        Assert.Equal(0, child.Count);
        Assert.False(child.IsPlaying);
    }

    [Fact]
    public void A_particle_system_can_be_simulated_while_the_game_stands_still()
    {
        Time.Scale = 0;
        var system = SceneObject.Create("p").Add(new ParticleSystem { Rate = 10, Life = 5 });
        Run(1);
        Assert.Equal(0, system.Count);
        system.Simulate(1, withChildren: false, restarts: false);
        Assert.Equal(10, system.Count, 1.0);
    }

    [Fact]
    public void Flying_particles_leave_no_garbage()
    {
        SceneObject
            .Create("p")
            .Add(
                new ParticleSystem
                {
                    Rate = 300,
                    Life = 0.3f,
                    Bursts = [new(0, 3)],
                    Duration = 0.2f,
                }
            );
        // A first second fills the system, so that only its steady running is measured.
        Run(1);
        Assert.InRange(Garbage.Of(() => Run(1), 1000), 0, 1000);
    }
}
