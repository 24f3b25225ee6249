namespace Zephyrine;

/// <summary>Questions about things that are drawn, and about their pictures.</summary>
public static class SpareDrawing
{
    /// <summary>The materials of all things, whether or not they are shown.</summary>
    public static HashSet<Material> GetAllMaterials() =>
        [
            .. World
                .Current.Roots.SelectMany(static root => root.AllBelow<MeshRenderer>(inactive: true))
                .Select(static renderer => renderer.SharedMaterial)
                .OfType<Material>(),
        ];

    extension(MeshRenderer renderer)
    {
        /// <summary>The box around the thing, as it stands in the world.</summary>
        internal Vector3[] Corners(Mesh mesh) =>
            [
                .. Enumerable
                    .Range(0, 8)
                    .Select(corner =>
                        renderer.Object.ToWorld(
                            new(
                                (corner & 1) == 0 ? mesh.Min.X : mesh.Max.X,
                                (corner & 2) == 0 ? mesh.Min.Y : mesh.Max.Y,
                                (corner & 4) == 0 ? mesh.Min.Z : mesh.Max.Z
                            )
                        )
                    ),
            ];

        /// <summary>Whether the box around the thing reaches into what the camera sees.</summary>
        public bool IsVisibleFrom(Camera camera)
        {
            if (renderer.Mesh is not { } mesh)
                return false;
            var window = Screen.Current.Window;
            float aspect = window.X / window.Y;
            Span<bool> isBeyond = [true, true, true, true, true, true];
            foreach (var corner in renderer.Corners(mesh))
            {
                var seen = Vector3.Transform(corner, camera.View);
                float high = camera.HalfHeight(seen.Z, aspect),
                    wide = high * aspect;
                isBeyond[0] &= seen.X < -wide;
                isBeyond[1] &= seen.X > wide;
                isBeyond[2] &= seen.Y < -high;
                isBeyond[3] &= seen.Y > high;
                isBeyond[4] &= seen.Z < camera.Near;
                isBeyond[5] &= seen.Z > camera.Far;
            }
            // All corners lie beyond one side of the view.
            return !isBeyond.Contains(true);
        }
    }

    extension(Texture picture)
    {
        /// <summary>A copy whose points can be read; null where the program cannot open pictures.</summary>
        public Texture? Decompress() => World.Current.Decompress?.Invoke(picture);
    }

    extension(ZPMaterialGroups figure)
    {
        /// <summary>Gives a character, hat or pet its material for menus.</summary>
        public bool SetMenuMaterial() =>
            ZPWorldInfo.RunnerGame is not null && figure.Dress(static group => group.MenuMaterial ?? group.DefaultMaterial);
    }
}
