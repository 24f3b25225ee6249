/*
 * Sets up a fixed scene of road, coins, water, beams, a running figure and three particle systems.
 * Build mounts the bundles first, because Put loads its models by name from what is mounted, and
 * then places everything by numbers written in the code. Add does for particles what Put does for
 * models. Mount can also be called by itself, with further bundle names.
 */
namespace Studio;

/// <summary>A stretch of old road with all that the drawing can do, until the game's own places stand.</summary>
static class Trial
{
    const int Pieces = 12;
    const float PieceLength = 12;

    public static void Build(string contentFolder)
    {
        Mount(contentFolder);
        (Surroundings.Current.FogStart, Surroundings.Current.FogEnd) = (12, 85);
        var eye = SceneObject.Create("camera").Add(new Camera { Background = Color.Black, Far = 300 });
        eye.Object.Position = new(0, 3.9f, -5.2f);
        eye.Object.LocalAngles = new(14, 0, 0);

        // One kind for each piece, so this list must be at least as long as Pieces. The pieces run
        // from z = -12 to z = 120; the first begins behind the camera, which stands at -5.2.
        int[] kinds = [0, 1, 2, 3, 0, 2, 1, 0, 3, 1, 2, 0];
        for (int i = 0; i < Pieces; i++)
            Put($"Trial/Road{kinds[i]}", new(0, 0, (i - 1) * PieceLength));
        // Each coin starts 40 degrees further round than the one before, the ninth at 320, so the
        // turning runs along the row like a wave.
        for (int i = 0; i < 9; i++)
            Put("Models/Coin1", new(0, 0.9f, 5 + i * 1.8f)).Add<Spin>().Object.LocalAngles = new(0, i * 40, 0);
        Put("Trial/Water", new(0, -3.2f, 40));
        for (int i = 0; i < 5; i++)
            Put("Trial/Beam", new(-4.5f + i * 1.7f, 0, 16 + i * 7)).LocalAngles = new(0, 0, 32);
        var figure = Put("Models/Rook", new(0, 0, 0.6f));
        // The blob lies under the figure but is not its child: whoever moves one must move the
        // other.
        var blob = Put("Trial/Blob", new(0, 0.05f, 0.6f));
        blob.LocalScale = new(0.55f, 1, 0.45f);
        figure.Get<AnimationPlayer>()!.Play("Run");
        // The figure is the parent here, so the place and the angles count from it and the puffs
        // go where it goes.
        Add(
            figure,
            new(0, 0.05f, -0.1f),
            new ParticleSystem
            {
                Rate = 14,
                Life = new(0.4f, 0.8f),
                StartSpeed = new(0.8f, 1.8f),
                StartSize = new(0.06f, 0.16f),
                Gravity = -0.03f,
                Drag = 0.8f,
                Spread = 60,
                Wind = new(0, 0, -5),
                Spin = new(-90, 90),
                SizeOverLife = [0.3f, 1, 0.9f, 0],
                Mesh = Resources.Load<Mesh>("Trial/Puff"),
            }
        ).LocalAngles = new(-60, 180, 0);
        // Simulate runs the system ahead by 8 seconds, so the air is already full of leaves at the
        // start. With 9 a second living 7 seconds on average, about 63 are there at once, well
        // below the 120 of Most.
        Add(
                null,
                new(0, 5, 10),
                new ParticleSystem
                {
                    Rate = 9,
                    Life = new(5, 9),
                    StartSpeed = 0.3f,
                    StartSize = new(0.08f, 0.16f),
                    Emitter = Emitter.Box,
                    EmitterSize = new(7, 3, 14),
                    Gravity = 0.02f,
                    Drag = 0.5f,
                    Wind = new(0.9f, -0.35f, -0.7f),
                    Spin = new(60, 240),
                    SizeOverLife = [0, 1, 1, 1, 1, 1, 0],
                    Mesh = Resources.Load<Mesh>("Trial/Leaf"),
                    Most = 120,
                }
            )
            .Get<ParticleSystem>()!
            .Simulate(8);
        // Centred on the first coin, which also hangs at height 0.9 and z = 5.
        Add(
            null,
            new(0, 0.9f, 5),
            new ParticleSystem
            {
                Rate = 16,
                Life = new(0.3f, 0.7f),
                StartSpeed = 0.1f,
                StartSize = new(0.06f, 0.2f),
                Emitter = Emitter.Box,
                EmitterSize = new(0.35f, 0.35f, 6),
                Spin = new(-120, 120),
                SizeOverLife = [0, 1, 0],
                Colors = [Color.Hex("FFF3C4")],
                Spark = Spark.Star,
                Shines = true,
            }
        );
    }

    /// <summary>
    /// Without a parent the place is one in the world. The source is returned so that the caller
    /// can turn it or reach its system.
    /// </summary>
    static SceneObject Add(SceneObject? parent, Vector3 place, ParticleSystem system)
    {
        var source = SceneObject.Create("particles", parent);
        source.LocalPosition = place;
        source.Add(system);
        system.Play();
        return source;
    }

    public static void Mount(string contentFolder, params ReadOnlySpan<string> more)
    {
        // The figures carry components of the game, which nothing here has called on yet.
        System.Runtime.CompilerServices.RuntimeHelpers.RunModuleConstructor(typeof(Zephyrine.BodyWeight).Module.ModuleHandle);
        foreach (string name in (string[])["trial", "Models", "Interface", "char_rook", .. more])
        {
            // Case is ignored, so a name also matches on file systems that tell cases apart. A
            // name without a file fails at the index; of several matches the first one found is
            // taken.
            string file = Directory.GetFiles(
                contentFolder,
                name + ".kelda3d",
                new EnumerationOptions { RecurseSubdirectories = true, MatchCasing = MatchCasing.CaseInsensitive }
            )[0];
            // A bundle that cannot be opened ends the call with its error, while those before it
            // stay mounted.
            if (Bundle.Open(name, File.ReadAllBytes(file), null, out string? error) is not { } bundle)
                throw new InvalidDataException(error);
            Resources.Mount(bundle);
        }
    }

    public static SceneObject Put(string name, Vector3 place) =>
        SceneObject.Instantiate(Resources.Load<SceneObject>(name)!, place, Quaternion.Identity);

    sealed class Spin : Component
    {
        /// <summary>
        /// Scaled by the time passed, so the coins turn equally fast at any frame rate.
        /// </summary>
        protected override void Update() => Object.Turn(Vector3.UnitY, -200 * Time.Delta);
    }
}
