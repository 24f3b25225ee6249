namespace Content;

/// <summary>
/// How a figure holds itself, in the words of somebody who poses a puppet. Every call answers a new pose with one part
/// changed; what is not named stays as it was. Angles are in degrees.
/// </summary>
public sealed class Pose
{
    /// <summary>The turns of one joint about x, y and z, its shift and its stretch.</summary>
    internal readonly record struct Joint(Vector3 Angles, Vector3 Shift, Vector3 Stretch)
    {
        public static readonly Joint Rest = new(default, default, Vector3.One);
    }

    /// <summary>The size of a mouth or lid that is not shown: a speck behind the skin.</summary>
    const float Gone = 0.02f;

    /// <summary>For each mood: metres by which the brows rise, degrees by which they frown, size of the pupils and share of the eye that the lids cover.</summary>
    static readonly (float Rise, float Frown, float Pupils, float Lids)[] _moods =
    [
        (0.004f, 7, 1, 0.1f),
        (0.024f, -16, 0.72f, 0),
        (-0.014f, 24, 0.9f, 0.26f),
        (0.01f, -22, 0.6f, 0.3f),
        (0.016f, -6, 1.08f, 0),
    ];

    public static readonly Pose Standing = new Pose([]).Feel(Mood.Proud);

    readonly Dictionary<string, Joint> _joints;

    Pose(Dictionary<string, Joint> joints) => _joints = joints;

    internal IEnumerable<string> Joints => _joints.Keys;
    internal Joint this[string joint] => _joints.GetValueOrDefault(joint, Joint.Rest);

    Pose With(string joint, Joint value) => new(new(_joints) { [joint] = value });

    /// <summary>Turns one joint: positive pitch bows forward, yaw turns right, roll leans to the left side.</summary>
    public Pose Turn(string joint, float pitch, float yaw = 0, float roll = 0) =>
        With(joint, this[joint] with { Angles = new(pitch, yaw, roll) });

    public Pose Shift(string joint, float x, float y, float z) => With(joint, this[joint] with { Shift = new(x, y, z) });

    /// <summary>Above 1 draws the whole figure tall and thin, below 1 squashes it wide.</summary>
    public Pose Squash(float height) =>
        With("Root", this["Root"] with { Stretch = new(1 / MathF.Sqrt(height), height, 1 / MathF.Sqrt(height)) });

    /// <summary>Height above the ground of the figure's lowest point, or of its whole where the motion is free.</summary>
    public Pose Lift(float metres) => Shift("Root", this["Root"].Shift.X, metres, this["Root"].Shift.Z);

    public Pose Hips(float pitch = 0, float yaw = 0, float roll = 0) => Turn("Pelvis", pitch, yaw, roll);

    /// <summary>Bends the back, shared between its two joints.</summary>
    public Pose Back(float bow, float turn = 0, float lean = 0) =>
        Turn("Spine", bow * 0.45f, turn * 0.4f, lean * 0.45f).Turn("Spine1", bow * 0.55f, turn * 0.6f, lean * 0.55f);

    public Pose Head(float nod, float turn = 0, float lean = 0) => Turn("Head", nod, turn, lean);

    /// <summary>Closes the eyes: 0 open, 1 shut.</summary>
    public Pose Shut(float share = 1) => Stretch("Lids", 1, MathF.Max(Gone, share));

    Pose Stretch(string joint, float width, float height, float depth = 1) =>
        With(joint, this[joint] with { Stretch = new(width, height, depth) });

    /// <summary>Changes the whole face.</summary>
    public Pose Feel(Mood mood)
    {
        var (rise, frown, pupils, lids) = _moods[(int)mood];
        var pose = Shut(lids).Stretch("L Pupil", pupils, pupils).Stretch("R Pupil", pupils, pupils);
        foreach (var mouth in Enum.GetValues<Mood>())
        {
            float size = mouth == mood ? 1 : Gone;
            pose = pose.Stretch($"{mouth} mouth", size, size, size);
        }
        return pose.Turn("L Brow", 0, 0, -frown).Shift("L Brow", 0, rise, 0).Turn("R Brow", 0, 0, frown).Shift("R Brow", 0, rise, 0);
    }

    /// <summary>Swings an arm.</summary>
    /// <param name="forward">0 hangs, 90 points ahead, negative swings back.</param>
    /// <param name="aside">0 hangs close, 90 points away from the body.</param>
    /// <param name="inward">Turns the bent forearm across the body.</param>
    public Pose Arm(Side side, float forward, float aside = 8, float elbow = 15, float inward = 0, float wrist = 0, float shrug = 0)
    {
        float out_ = side == Side.Left ? -1 : 1;
        string name = side == Side.Left ? "L " : "R ";
        return Turn(name + "Clavicle", 0, 0, out_ * shrug)
            .Turn(name + "UpperArm", -forward, 0, out_ * aside)
            .Turn(name + "Forearm", -elbow, -out_ * inward)
            .Turn(name + "Hand", -wrist);
    }

    public Pose Arms(float forward, float aside = 8, float elbow = 15, float inward = 0, float shrug = 0) =>
        Arm(Side.Left, forward, aside, elbow, inward, shrug: shrug).Arm(Side.Right, forward, aside, elbow, inward, shrug: shrug);

    /// <summary>Swings a leg.</summary>
    /// <param name="forward">0 stands, 90 lifts the thigh level, negative swings back.</param>
    /// <param name="toe">How far the sole points down, measured against the hips: 0 keeps it flat.</param>
    public Pose Leg(Side side, float forward, float knee, float toe = 0, float aside = 3, float turn = 0)
    {
        float out_ = side == Side.Left ? -1 : 1;
        string name = side == Side.Left ? "L " : "R ";
        return Turn(name + "Thigh", -forward, out_ * turn, out_ * aside)
            .Turn(name + "Calf", knee)
            .Turn(name + "Foot", toe + forward - knee, 0, -out_ * aside);
    }

    public Pose Legs(float forward, float knee, float toe = 0, float aside = 3, float turn = 0) =>
        Leg(Side.Left, forward, knee, toe, aside, turn).Leg(Side.Right, forward, knee, toe, aside, turn);

    /// <summary>The same pose seen in a mirror.</summary>
    public Pose Mirror() =>
        new(
            _joints.ToDictionary(
                j =>
                    j.Key.StartsWith("L ") ? "R " + j.Key[2..]
                    : j.Key.StartsWith("R ") ? "L " + j.Key[2..]
                    : j.Key,
                j => j.Value with { Angles = j.Value.Angles * new Vector3(1, -1, -1), Shift = j.Value.Shift * new Vector3(-1, 1, 1) }
            )
        );
}

/// <summary>What a face can say, each with a mouth of its own.</summary>
public enum Mood
{
    Proud,
    Startled,
    Strained,
    Dizzy,
    Delighted,
}

public enum Side
{
    Left,
    Right,
}
