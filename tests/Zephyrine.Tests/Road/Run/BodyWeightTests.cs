/*
 * Moves a runner by hand, without a track, and reads how BodyWeight turns, tilts and squeezes the
 * body below it. The component gets nothing but the runner's changed position and direction, so
 * each phase is a change of speed followed by some ticks.
 */
namespace Zephyrine.Tests;

public sealed class BodyWeightTests : IDisposable
{
    readonly World _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_runners_body_leans_into_turns_and_gives_way_on_landing()
    {
        var runner = SceneObject.Create("runner");
        var body = SceneObject.Create("body", runner);
        var neck = SceneObject.Create("neck", body);
        runner.Add(new BodyWeight { Body = body, Neck = neck });
        var speed = new Vector3(0, 0, 10);
        // Gravity changes the shared speed first, then the speed moves the runner, in steps of a
        // sixtieth.
        void Run(int ticks, float gravity = 0)
        {
            for (int i = 0; i < ticks; i++)
            {
                speed.Y += gravity / 60;
                runner.Position += speed / 60;
                _world.Tick();
            }
        }

        Run(30);
        Assert.Equal(1, body.Up.Y, 0.001f);
        (runner.Forward, speed) = (Vector3.UnitX, new(10, 0, 0));
        Run(3);
        // Not quite round yet, it leans to the inner side and looks ahead.
        var inner = Vector3.Cross(Vector3.UnitY, body.Forward);
        Assert.True(body.Forward.Z > 0.2f && Vector3.Dot(body.Up, inner) > 0.1f, $"{body.Forward} {body.Up}");
        Assert.True(neck.Forward.X > body.Forward.X, $"{neck.Forward} {body.Forward}");
        Run(60);
        Assert.Equal(1, body.Up.Y, 0.001f);

        // Up at 10 against 25 takes 0.8 seconds, or 48 ticks, to come down again at 10. Setting
        // the speed to 0 then is the landing.
        speed.Y = 10;
        Run(48, gravity: -25);
        speed.Y = 0;
        Run(5);
        Assert.True(body.Scale.Y < 0.92f, $"{body.Scale}");
        Run(120);
        Assert.Equal(1, body.Scale.Y, 0.01f);
    }
}
