/*
 * Walks the track every frame and hangs a see-through box on each trigger collider that has none
 * yet. The dictionary remembers which colliders are done, and Destroyed uses it to take the boxes
 * away again. All boxes share one material and one cube mesh, scaled to fit.
 */
namespace Zephyrine;

/// <summary>Shows the trigger volumes of the track as red glass, for those who build it.</summary>
public sealed class CollisionVisualizer : Component
{
    static readonly Color _glass = new(1, 0, 0, 0.1875f);

    readonly Dictionary<BoxCollider, SceneObject> _boxes = [];
    readonly Material _material = new()
    {
        Name = "Volume",
        Color = _glass,
        DoubleSided = true,
    };
    readonly Mesh _cube = Cube();

    protected override void Update()
    {
        // Repeated each frame because the track changes. Only the selected way is followed, so a
        // side branch shows nothing until it is selected.
        for (var piece = TrackSystem.TrackMgr.Root; piece is not null; piece = piece.GetSelectedNextPiece())
            foreach (var info in piece.Object.AllBelow<TrackPieceCollisionInfo>())
            {
                if (info.Object.Get<BoxCollider>() is not { } box || _boxes.ContainsKey(box))
                    continue;
                // The cube is 2 wide, hence half the size: a collider of size (2, 4, 6) gets scale
                // (1, 2, 3).
                var shown = _boxes[box] = SceneObject.Create("Volume", box.Object);
                (shown.LocalPosition, shown.LocalScale) = (box.Center, box.Size / 2);
                shown.Add(
                    new MeshRenderer
                    {
                        Mesh = _cube,
                        SharedMaterial = _material,
                        CastsShadow = false,
                    }
                );
            }
    }

    protected override void Destroyed()
    {
        // A box may already be gone by now, so only living ones are destroyed.
        foreach (var box in _boxes.Values)
            if (box.IsAlive())
                box.Destroy();
    }

    /// <summary>From -1 to 1 on each axis.</summary>
    static Mesh Cube()
    {
        var (places, normals) = (new List<Vector3>(), new List<Vector3>());
        for (int axis = 0; axis < 3; axis++)
            foreach (int side in (int[])[-1, 1])
            {
                Vector3 Corner(int a, int b)
                {
                    // The axes rotate to cover all faces: axis 0 gives (side, a, b), axis 2 gives
                    // (a, b, side).
                    var at = new Vector3();
                    (at[axis], at[(axis + 1) % 3], at[(axis + 2) % 3]) = (side, a, b);
                    return at;
                }
                // Two triangles a face, 36 corners in all. Their order is the same for both sides,
                // so one of two opposite faces winds inwards; the double-sided material shows it
                // anyway.
                places.AddRange([Corner(-1, -1), Corner(1, -1), Corner(1, 1), Corner(-1, -1), Corner(1, 1), Corner(-1, 1)]);
                var normal = new Vector3 { [axis] = side };
                normals.AddRange(Enumerable.Repeat(normal, 6));
            }
        var mesh = new Mesh
        {
            Name = "volume",
            Positions = [.. places],
            Normals = [.. normals],
            Colors = [.. places.Select(_ => Color.White.Fade(0).Packed)],
        };
        mesh.Measure();
        return mesh;
    }
}
