/*
 * Builds the scene object of a sailing boat that passes by on its own. Make hangs the mesh on a
 * child named Boat, moves that child with one clip of position and rotation keys, and parents a
 * spray effect to it so that the effect travels along. Passing is applied last, to the finished
 * object.
 */
namespace Content;

/// <summary>A boat under full sail, which the first flight over the lagoon overtakes. It comes along with the camera.</summary>
static class Sailor
{
    public const string Name = "Sailor";

    /// <summary>
    /// Sets the last key of the course, the clip's length and the spray's duration together. A
    /// shorter spray would take the boat away before its course is done.
    /// </summary>
    const float Seconds = 3;

    public static SceneObject Make()
    {
        var sailor = new SceneObject(Name);
        var boat = PieceMaker.Child(sailor, "Boat");
        boat.Add(
            new MeshRenderer
            {
                Mesh = LagoonSides.Boat(new Carver(5), Reef.Coral).Scale(3).Glow(0.35f).ToMesh("sailor"),
                SharedMaterial = Materials.Solid,
                CastsShadow = false,
            }
        );
        (float Time, Vector3 Place, Vector3 Turn)[] course =
        [
            (0, new(0.5f, -6.6f, 14), new(2, 62, -4)),
            (0.9f, new(-0.6f, -6.4f, 15), new(-2, 58, -8)),
            (1.9f, new(-3.4f, -5.8f, 14), new(3, 50, -5)),
            (Seconds, new(-13, -5.4f, 10), new(-1, 44, -7)),
        ];
        // Starts the boat on its first key, so that it does not show at the origin before the
        // player has applied a frame. Most of the way aside comes at the end: x goes from -3.4 to
        // -13 in the last 1.1 seconds.
        boat.LocalPosition = course[0].Place;
        // Both tracks use these times and take their values from the same rows, so the counts
        // match and a new row, put in order of time, reaches both.
        float[] times = [.. course.Select(c => c.Time)];
        sailor.Add(
            new AnimationPlayer
            {
                PlayAutomatically = true,
                Clips =
                [
                    new Clip
                    {
                        Name = "Pass",
                        Length = Seconds,
                        Tracks =
                        [
                            new()
                            {
                                // Read from the child, so the track still finds it after a
                                // renaming.
                                Bone = boat.Name,
                                Channel = Channel.Position,
                                Times = times,
                                Values = [.. course.Select(c => new Vector4(c.Place, 0))],
                            },
                            new()
                            {
                                Bone = boat.Name,
                                Channel = Channel.Rotation,
                                Times = times,
                                Values = [.. course.Select(c => Space.FromAngles(c.Turn).AsVector4())],
                            },
                        ],
                    },
                ],
            }
        );
        // The spray before the bow. When it ends, the whole boat disappears.
        EffectMaker
            .Part(
                new()
                {
                    Loops = false,
                    Duration = Seconds,
                    Rate = 9,
                    Most = 12,
                    Mesh = EffectMaker.Puff,
                    Colors = [Color.White],
                    Life = new(0.3f, 0.5f),
                    StartSpeed = new(1, 2),
                    StartSize = new(0.08f, 0.2f),
                    Spread = 50,
                    Gravity = 0.4f,
                },
                new(0, 0.6f, 5.6f)
            )
            .SetParent(boat, keepWorld: false);
        return sailor.Passing();
    }
}
