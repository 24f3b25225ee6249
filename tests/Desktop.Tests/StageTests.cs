/*
 * Draws small scenes in a real window and judges them by a few pixels, by the journal's error
 * count or by what the graphics card still holds. TestWindow opens one window on a thread of its
 * own; Run hands a test to that thread through a queue, gives it a fresh world and blocks the
 * caller until it is over. The window and its stage live on from test to test, so whatever a test
 * changes on them it has to put back. Most scenes are coloured squares from Put, looked at by a
 * camera and named by Seen.
 */
using System.Collections.Concurrent;
using System.Numerics;
using Engine;
using Raylib_cs;
using Camera = Engine.Camera;
using Color = Engine.Color;
using Material = Engine.Material;
using Mesh = Engine.Mesh;

namespace Desktop.Tests;

/// <summary>One small window for all tests, on the thread that it was opened on. It needs a display, be it a virtual one.</summary>
public sealed class TestWindow : IDisposable
{
    /// <summary>
    /// Filled by the threads of the tests and emptied only by _thread, so tests run one after
    /// another.
    /// </summary>
    readonly BlockingCollection<Action> _work = [];
    readonly Thread _thread;
    /// <summary>
    /// Set and used on _thread alone. Work is taken from the queue only after it has been set.
    /// </summary>
    Window? _window;

    public TestWindow()
    {
        _thread = new(() =>
        {
            var small = new Options();
            small.Read(["--size", "320x480"]);
            _window = new(small);
            // Zero lifts the limit on frames, so that tests which draw many pictures need not wait
            // for a screen's rate.
            Raylib.SetTargetFPS(0);
            // Waits while the queue is empty and ends once CompleteAdding was called and all work
            // is done. The window is then closed on the thread that opened it.
            foreach (var work in _work.GetConsumingEnumerable())
                work();
            _window.Dispose();
        });
        _thread.Start();
    }

    /// <summary>
    /// Blocks until the test has run on the window's thread. It must not be called from inside a
    /// test's own delegate: that thread would wait for work that only it can do.
    /// </summary>
    public void Run(Action<Window, World> test)
    {
        var done = new TaskCompletionSource();
        _work.Add(() =>
        {
            try
            {
                using var game = _window!.Open(new World());
                test(_window, game);
                done.SetResult();
            }
            catch (Exception fault)
            {
                // Kept from ending the window's thread and handed to the caller instead, so the
                // test that failed is the one reported.
                done.SetException(fault);
            }
        });
        // Throws the test's own exception, where Wait would wrap it in an AggregateException.
        done.Task.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        // Has to come before Join: without it the loop would go on waiting for work and the thread
        // would never end.
        _work.CompleteAdding();
        _thread.Join();
    }
}

/// <summary>The drawing library knows only one window: its tests take turns.</summary>
[CollectionDefinition("window")]
public class WindowTests : ICollectionFixture<TestWindow>;

[Collection("window")]
public class StageTests(TestWindow window)
{
    /// <summary>
    /// Two triangles that make a square of 2 by 2 units around the origin, with normals towards -z,
    /// where the cameras of these tests stand.
    /// </summary>
    static Mesh Square(Color color) =>
        new()
        {
            Positions = [new(-1, -1, 0), new(-1, 1, 0), new(1, 1, 0), new(-1, -1, 0), new(1, 1, 0), new(1, -1, 0)],
            Normals = [.. Enumerable.Repeat(-Vector3.UnitZ, 6)],
            Colors = [.. Enumerable.Repeat(color.Fade(0).Packed, 6)],
        };

    /// <summary>
    /// Each square gets a mesh and a material of its own, so a test can recolour, retexture or
    /// unload one without touching the others.
    /// </summary>
    static MeshRenderer Put(Color color, Vector3 place, int layer = 0)
    {
        var thing = SceneObject.Create("square");
        (thing.Position, thing.Layer) = (place, layer);
        return thing.Add(new MeshRenderer { Mesh = Square(color), SharedMaterial = new Material() });
    }

    /// <summary>
    /// Names a colour only if it is more than twice as strong as both others. Ratios survive
    /// darkening: (25, 0, 0) is still 'r', while grey, black and (200, 120, 0) give '-'.
    /// </summary>
    static char Seen(byte red, byte green, byte blue) =>
        red > 2 * green && red > 2 * blue ? 'r'
        : green > 2 * red && green > 2 * blue ? 'g'
        : blue > 2 * red && blue > 2 * green ? 'b'
        : '-';

    [Theory]
    [InlineData(Quality.Low)]
    [InlineData(Quality.Medium)]
    [InlineData(Quality.Full)]
    public void A_drawn_picture_is_neither_mirrored_nor_upside_down(Quality quality) =>
        window.Run(
            (window, game) =>
            {
                Surroundings.Current.Quality = quality;
                var camera = SceneObject
                    .Create("camera")
                    .Add(
                        new Camera
                        {
                            Background = Color.Black,
                            FlatSize = 3,
                            Layers = 1,
                        }
                    );
                // Has the window's proportions of 2 to 3, so the same scene falls on the same
                // fractions of both pictures.
                var target = new RenderTarget { Width = 64, Height = 96 };
                SceneObject
                    .Create("second")
                    .Add(
                        new Camera
                        {
                            Background = Color.Black,
                            FlatSize = 3,
                            Layers = 1,
                            Target = target,
                            IsOutdoors = false,
                        }
                    );
                Put(new(1, 0, 0), new(1, 0, 5));
                Put(new(0, 1, 0), new(0, 2, 5));
                // Nearest to the camera but on layer 1, which the mask 1 leaves out, as that holds
                // only layer 0.
                Put(new(0, 0, 1), new(0, 0, 4), layer: 1);
                game.Tick();
                window.Draw();

                var picture = Raylib.LoadImageFromScreen();
                char At(float right, float down)
                {
                    var c = Raylib.GetImageColor(picture, (int)(320 * right), (int)(480 * down));
                    return Seen(c.R, c.G, c.B);
                }
                // A FlatSize of 3 shows 3 units up and down and, at 320x480, 2 to each side. Red's
                // middle at x = 1 is therefore at 0.75 of the width, and 0.1 from the top is y =
                // 2.4, inside the green square.
                Assert.Equal(('r', 'g'), (At(0.75f, 0.5f), At(0.5f, 0.1f)));
                // This is x = -0.2, left of the red square but inside the blue one, which would
                // show if layers were ignored.
                Assert.NotEqual('b', At(0.45f, 0.5f));
                Raylib.UnloadImage(picture);

                // The same places in the target: column 48 of 64 is again 0.75, and row 10 of 96
                // is near the top. Row 86 mirrors it and must be empty, or the texture is upside
                // down.
                Assert.Equal(('r', 'g', '-'), (Row(48, 48), Row(32, 10), Row(32, 86)));
                Assert.Equal(0, game.Journal.Errors);

                unsafe char Row(int x, int y)
                {
                    // The copy lies in native memory that no collector frees, so MemFree must
                    // follow, but only after the colour was read. Four bytes make a pixel and 64
                    // pixels a row: (48, 48) begins at byte 12480.
                    byte* pixels =
                            (byte*)Rlgl.ReadTexturePixels(window.Stage.Textures.Of(target), 64, 96, PixelFormat.UncompressedR8G8B8A8),
                        at = pixels + (y * 64 + x) * 4;
                    char seen = Seen(at[0], at[1], at[2]);
                    Raylib.MemFree(pixels);
                    return seen;
                }
            }
        );

    [Fact]
    public void The_best_quality_darkens_corners_and_mirrors_what_stands_at_the_water() =>
        window.Run(
            (window, game) =>
            {
                // With even light and neither sun nor fog, a darker corner can only come from the
                // quality setting.
                var light = Surroundings.Current;
                // Nothing but the light of an even sky.
                (light.Sun, light.SkyLight, light.GroundLight, light.FogStrength) = (Color.Black, Color.White, Color.White, 0);
                var eye = SceneObject.Create("camera").Add(new Camera { Background = Color.Black });
                (eye.Object.Position, eye.Object.Rotation) = (new(0, 3, -4), Space.FromAngles(new(20, 0, 0)));
                // A red wall, in front of it water on the left and stone on the right.
                Lay(new(1, 0, 0), new(0, 2, 4), 0, "Solid");
                // Turned by 90 degrees and four times as large, it lies flat from x = -8 to 0 and
                // reaches the wall at z = 4.
                Lay(new(0.2f, 0.2f, 0.2f), new(-4, 0, 0), 90, "Water");
                Lay(new(0.5f, 0.5f, 0.5f), new(4, 0, 0), 90, "Solid");

                // Both pictures show the same scene, so they differ only by what the quality adds.
                var (plain, best) = (Take(Quality.High), Take(Quality.Full));
                // The floor right at the wall must lose over a tenth of its brightness, while open
                // floor may barely change.
                Assert.True(best.Corner.Length() < plain.Corner.Length() * 0.9f, $"corner {plain.Corner} {best.Corner}");
                Assert.True((best.Open - plain.Open).Length() < 4, $"open {plain.Open} {best.Open}");
                // Red less blue tells how much of the wall is mirrored; it has to grow by more
                // than 20 of 255 over the plain picture.
                Assert.True(best.Water.X - best.Water.Z > plain.Water.X - plain.Water.Z + 20, $"water {plain.Water} {best.Water}");
                Assert.Equal(0, game.Journal.Errors);

                void Lay(Color color, Vector3 place, float tilt, string shader)
                {
                    var square = Put(color, place);
                    (square.Object.Rotation, square.Object.LocalScale) = (Space.FromAngles(new(tilt, 0, 0)), new(4, 4, 4));
                    (square.SharedMaterial!.Shader, square.CastsShadow) = (shader, false);
                    // Writes the colours anew with their own alpha, since Square had faded them to
                    // 0. The ref changes the array itself and not a copy.
                    foreach (ref uint corner in square.Mesh!.Colors.AsSpan())
                        corner = color.Packed;
                }

                (Vector3 Corner, Vector3 Open, Vector3 Water) Take(Quality quality)
                {
                    light.Quality = quality;
                    game.Tick();
                    window.Draw();
                    var picture = Raylib.LoadImageFromScreen();
                    // On the floor 0.1 before the wall, on the floor 4 before it, and on the water
                    // 2 before it.
                    var seen = (At(new(0.8f, 0, 3.9f)), At(new(0.8f, 0, 0)), At(new(-0.8f, 0, 2)));
                    Raylib.UnloadImage(picture);
                    return seen;

                    Vector3 At(Vector3 place)
                    {
                        var at = eye.ToPicture(place, 320 / 480f);
                        // ToPicture gives fractions that grow upwards, while image rows grow
                        // downwards, so Y is turned over.
                        var c = Raylib.GetImageColor(picture, (int)(320 * at.X), (int)(480 * (1 - at.Y)));
                        return new(c.R, c.G, c.B);
                    }
                }
            }
        );

    /// <summary>Regions change in the dark: pages would stand before a black window meanwhile.</summary>
    [Fact]
    public void The_picture_behind_a_menu_stays_while_another_region_loads() =>
        window.Run(
            (window, _) =>
            {
                var camera = SceneObject
                    .Create("camera")
                    .Add(
                        new Camera
                        {
                            Background = Color.Black,
                            FlatSize = 1,
                            IsBlurred = true,
                        }
                    );
                var last = Put(new(1, 0, 0), new(0, 0, 5));
                Assert.Equal('r', Middle());
                last.Object.Destroy();
                // Full black stands for the change of regions: the square is gone, but the last
                // picture has to stay.
                camera.Fade = Color.Black;
                Assert.Equal('r', Middle());
                camera.IsEnabled = false;
                Assert.Equal('r', Middle());
                Put(new(0, 1, 0), new(0, 0, 5));
                camera.IsEnabled = true;
                // No longer full black, so the world is drawn again and the new square replaces
                // the red. Even if the fade leaves only a tenth of the green, Seen still finds it.
                camera.Fade = Color.Black.Fade(0.9f);
                Assert.Equal('g', Middle());

                char Middle()
                {
                    // A blurred world is drawn anew with each third picture.
                    for (int i = 0; i < 3; i++)
                        window.Draw();
                    var picture = Raylib.LoadImageFromScreen();
                    var middle = Raylib.GetImageColor(picture, 160, 240);
                    Raylib.UnloadImage(picture);
                    return Seen(middle.R, middle.G, middle.B);
                }
            }
        );

    /// <summary>Otherwise shields would shake around their runner on a fast screen.</summary>
    [Fact]
    public void Sparks_move_with_their_runner_also_between_two_ticks() =>
        window.Run(
            (window, _) =>
            {
                SceneObject.Create("camera").Add(new Camera { Background = Color.Black, FlatSize = 3 });
                var bearer = SceneObject.Create("bearer");
                bearer.Position = new(-1, 0, 5);
                bearer
                    .Add(
                        new ParticleSystem
                        {
                            StaysBehind = false,
                            StartSpeed = 0,
                            StartSize = 0.8f,
                            Colors = [new(1, 0, 0)],
                        }
                    )
                    .Burst(5);
                // Keeps the bearer's place at x = -1 as the earlier one, so it must come before
                // the move.
                window.Stage.Motion.Remember();
                bearer.Position = new(1, 0, 5);
                // Halfway between -1 and 1 is x = 0, the middle of the window. Sparks of size 0.8
                // drawn at either end would miss the pixel read below.
                window.Stage.Motion.Share = 0.5f;
                window.Draw();
                // The stage is shared with later tests, so its usual share is put back.
                window.Stage.Motion.Share = 1;
                var picture = Raylib.LoadImageFromScreen();
                var middle = Raylib.GetImageColor(picture, 160, 240);
                Raylib.UnloadImage(picture);
                Assert.Equal('r', Seen(middle.R, middle.G, middle.B));
            }
        );

    [Fact]
    public void The_blurred_distance_of_the_best_quality_still_works_after_the_game_began_anew()
    {
        // The time of the second game begins anew.
        foreach (int ticks in (int[])[60, 1])
            window.Run(
                (window, game) =>
                {
                    Surroundings.Current.Quality = Quality.Full;
                    SceneObject.Create("camera").Add(new Camera { SoftFrom = 5 });
                    for (int i = 0; i < ticks; i++)
                        game.Tick();
                    window.Draw();
                    Assert.Equal(0, game.Journal.Errors);
                }
            );
    }

    [Theory]
    [InlineData(Quality.Medium)]
    [InlineData(Quality.High)]
    [InlineData(Quality.Full)]
    public void Every_shader_that_is_prepared_before_the_first_region_compiles(Quality quality) =>
        window.Run(
            (window, game) =>
            {
                Surroundings.Current.Quality = quality;
                // The world is empty, so errors can only come from what the stage prepares by
                // itself, not from anything shown.
                for (int i = 0; i < 30; i++)
                    window.Draw();
                Assert.Equal(0, game.Journal.Errors);
            }
        );

    [Fact]
    public void The_graphics_card_frees_meshes_and_textures_that_the_game_has_dropped() =>
        window.Run(
            (window, game) =>
            {
                SceneObject.Create("camera").Add(new Camera { Background = Color.Black });
                Show(10);
                // Ten squares, each with a mesh and a texture of its own, make twenty.
                Assert.True(window.Stage.Held >= 20);
                for (int round = 0; round < 5; round++)
                    Show(20);
                Show(0);
                // Half of the meshes and all of the textures were only let go, so the stage can
                // learn of it only after a collection. The pictures drawn by the next Show let it
                // free them.
                GC.Collect();
                Show(0);
                Assert.Equal(0, window.Stage.Held);

                // Some meshes are unloaded by name, others are no longer held by anybody.
                void Show(int count)
                {
                    // The list lives only inside Show, so nothing in the test itself holds the
                    // squares once it returns.
                    var made = Enumerable.Range(0, count).Select(i => Put(Color.White, new(0, 0, 5 + i))).ToList();
                    foreach (var one in made)
                        one.SharedMaterial!.Texture = new()
                        {
                            Width = 1,
                            Height = 1,
                            Pixels = [~0u],
                        };
                    for (int i = 0; i < 61; i++)
                        window.Draw();
                    foreach (var one in made)
                        one.Object.Destroy();
                    // The first half is unloaded outright and the rest left to the collector, so
                    // both ways are tried in each round.
                    foreach (var one in made.Take(count / 2))
                        one.Mesh!.Unload();
                    game.Tick();
                }
            }
        );
}
