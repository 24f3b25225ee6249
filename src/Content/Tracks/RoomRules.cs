namespace Content;

/// <summary>
/// The free rooms on pieces and the sights that come to stand there. Any sight may come into any room that is large enough, so each room is
/// judged as if it were full.
/// </summary>
static class RoomRules
{
    /// <summary>Metres above the ground of a room: grass may grow below, and nothing above matters to what stands in it.</summary>
    const float Grass = 0.5f,
        Top = 4;

    /// <summary>The height of the posts on the road's rims, between which a gate stands.</summary>
    const float Rim = 2;

    /// <summary>The height of a full room.</summary>
    const float Tall = 9;

    /// <summary>Metres over the road: what hangs lower looks as if one had to slide under it.</summary>
    const float Headroom = 4.3f;

    /// <summary>What shades the foot of a sight.</summary>
    public static Shape FootholdOf(RoomKind kind) => new Carver(1).Block(20, 0.1f, 20, 0).Move(0, kind == RoomKind.Ground ? -0.1f : -30, 0);

    /// <summary>Metres that a sight takes aside and along the road, on whichever side it stands.</summary>
    public static (float Width, float Length) Measure(IEnumerable<Vector3> corners, Sight sight)
    {
        if (sight.Kind == RoomKind.Across)
            return default;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(sight.Turn));
        float width = 0,
            length = 0;
        foreach (var at in corners)
        {
            width = MathF.Max(width, MathF.Abs(at.X * cos) + MathF.Abs(at.Z * sin));
            length = MathF.Max(length, MathF.Abs(at.X * sin) + MathF.Abs(at.Z * cos));
        }
        return (width * 2, length * 2);
    }

    /// <summary>Whether neither the piece's own things stand there nor a sight would reach into the way.</summary>
    public static bool IsFree(Room room, List<TrackPieceInfo.PathInfo> paths, List<Mesh> solids)
    {
        var into = Quaternion.Inverse(Space.FromAngles(0, room.Heading, 0));
        float low = room.Kind == RoomKind.Across ? Rim : Grass;
        return !solids.Exists(mesh => mesh.Positions.Chunk(3).Any(IsInside))
            && !Fill(room).Any(body => body.Positions.Chunk(3).Any(face => Sightline.IsInView(face, paths)));

        bool IsInside(Vector3[] face)
        {
            for (int i = 0; i < face.Length; i++)
                face[i] = Vector3.Transform(face[i] - room.Place, into);
            var (from, to) = (Vector3.Min(face[0], Vector3.Min(face[1], face[2])), Vector3.Max(face[0], Vector3.Max(face[1], face[2])));
            return from.Y < Top && to.Y > low && MathF.Max(from.X, -to.X) < room.Width / 2 && MathF.Max(from.Z, -to.Z) < room.Length / 2;
        }
    }

    /// <summary>A body that takes the whole room; what stands across the road leaves the view free by itself.</summary>
    public static IEnumerable<Mesh> Fill(Room room) =>
        room.Kind == RoomKind.Across
            ? []
            : [new Carver(1).Block(room.Width, Tall, room.Length, 0).Turn(room.Heading).Move(room.Place).ToMesh("full room", reach: 0.01f)];

    /// <summary>What is wrong with a sight: no piece has room for it, or it hangs too low over the road.</summary>
    public static IEnumerable<string> Faults(string name, Sight sight, IEnumerable<Vector3> corners, List<Room> rooms)
    {
        if (!rooms.Exists(sight.Fits))
        {
            var sizes = rooms.Where(room => room.Kind == sight.Kind).Select(room => $"{room.Width:0.0} x {room.Length:0.0}").Distinct();
            yield return $"no piece has room ({sight.Kind}) for {name}: it is {sight.Width:0.0} m wide and {sight.Length:0.0} m long; the rooms are {string.Join(", ", sizes)}";
        }
        if (sight.Kind == RoomKind.Across && corners.Any(at => MathF.Abs(at.X) < RoadKit.Half - 0.2f && at.Y is > 0.3f and < Headroom))
            yield return $"{name} hangs lower than {Headroom} m over the road: players would slide under it";
    }
}
