/*
 * Makes a portrait recipe for each move. All takes its names from NameOf and hands Portrait a
 * function that calls Show, so a runner is built and posed only when that function runs. Show must
 * return with the pose already in the bones, because Portrait draws the model as it stands.
 */
namespace Content;

/// <summary>The moves of a player who steers with his body.</summary>
enum Moves
{
    Hop,
    Squat,
    Turn,
    Lean,
}

/// <summary>Pictures of a runner in headphones who shows each move.</summary>
static class MovePictures
{
    const string Folder = "Moves";

    public static string NameOf(Moves move) => $"{Folder}/move_{move.ToString().ToLowerInvariant()}.png";

    /// <summary>
    /// Hop gives "Moves/move_hop.png", cut here to "move_hop"; Portrait puts the folder and ending
    /// back, so its texture name equals NameOf.
    /// </summary>
    public static IEnumerable<Recipe> All =>
        Enum.GetValues<Moves>()
            .Select(move => Portrait.Of(Folder, Path.GetFileNameWithoutExtension(NameOf(move)), () => Show(move), turn: 28));

    static SceneObject Show(Moves move)
    {
        var runner = Mei.Build();
        var carver = new Carver(9);
        // Wider than the ears, and over all the hair.
        var cup = (
            carver.Revolve(9, (0.135f, 0), (0.135f, 0.06f), (0.09f, 0.095f)).Paint("FF4A2A")
            + carver.Revolve(9, (0.07f, 0.08f), (0.05f, 0.11f)).Paint("FFF6E0").Glow(0.3f)
        )
            .Turn(0, 0, -90)
            .Move(0.232f, 0.17f, 0);
        var band = carver
            .Revolve(14, (0.29f, -0.035f), (0.29f, 0.035f))
            .Turn(0, 90)
            .Cut(default, -Vector3.UnitY)
            .Move(0, 0.17f, -0.01f)
            .Paint("F4F7FF");
        var headphones = (cup.Twice() + band).ToModel("headphones", 0.25f);
        headphones.SetParent(runner["Head"], keepWorld: false);
        // Lean takes the last arm, as would a new move without an arm of its own.
        var pose = move switch
        {
            Moves.Hop => Pose.Standing.Lift(0.3f).Back(-6).Head(-8).Legs(-10, 34, 30, 8).Arms(150, 24, 10),
            Moves.Squat => Pose.Standing.Hips(14).Back(18).Head(-18).Legs(78, 104, 10, 14).Arms(62, 12, 60),
            Moves.Turn => Pose.Standing.Back(0, -12).Head(0, -62).Arms(8, 14, 20),
            _ => Pose.Standing.Back(0, 0, -10).Head(0, 0, -26).Arms(8, 20, 20),
        };
        // Both keys hold the same pose, so it doesn't matter which moment is sampled.
        runner.Animate([new Motion("Move", 1).Key(0, pose).Key(1, pose).Free()]);
        var player = runner.Model.Get<AnimationPlayer>()!;
        player.Play("Move");
        player.Sample();
        return runner.Model;
    }
}
