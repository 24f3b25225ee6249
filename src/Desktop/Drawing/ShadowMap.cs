namespace Desktop;

/// <summary>The distances that the sun sees, to tell what stands in shadow.</summary>
public sealed class ShadowMap : IDisposable
{
    /// <summary>Metres from the camera down to the path, and those along the light that the map tells apart.</summary>
    const float Drop = 4, Depth = 60;

    readonly uint _frame;
    readonly int _size;
    readonly float _radius;
    readonly CardProgram _solids = new("Shadow"), _figures = new("Shadow", "BONES");

    /// <param name="size">Points along a side.</param>
    /// <param name="radius">Metres from the middle of the mapped land to its edge.</param>
    public ShadowMap(int size, float radius)
    {
        (_size, _radius) = (size, radius);
        Texture = Rlgl.LoadTextureDepth(size, size, false);
        Rlgl.EnableTexture(Texture);
        Gl.CompareDepth();
        Rlgl.DisableTexture();
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        _frame = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(_frame);
        Gl.DrawNoColor();
        Rlgl.DisableFramebuffer();
        Rlgl.FramebufferAttach(_frame, Texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
    }

    public uint Texture { get; }
    public Eye Sun { get; private set; }

    /// <summary>Looks from the sun at the land before a camera.</summary>
    public void Draw(Camera camera, Vector3 sunWay, CardStore<Mesh, CardMesh> meshes, Motion motion)
    {
        var ahead = Space.Unit(camera.Object.Forward with { Y = 0 });
        Sun = Eye.OfSun(sunWay, camera.Object.Position + ahead * _radius * 0.85f - Vector3.UnitY * Drop, _radius, Depth, _size);
        Rlgl.EnableFramebuffer(_frame);
        Rlgl.Viewport(0, 0, _size, _size);
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(0);
        Rlgl.ClearScreenBuffers();
        foreach (var program in (ReadOnlySpan<CardProgram>)[_solids, _figures])
        {
            program.Use();
            program.Set("clip", Sun.Clip);
            program.Set("time", (float)(World.Current.Clock.Now % 3600));
            foreach (var renderer in MeshRenderer.All)
            {
                if (!renderer.CastsShadow || renderer is SkinnedRenderer != (program == _figures) || !Scenery.IsSeen(renderer, camera.Layers, out var mesh, out var material)) continue;
                if (Scenery.IsSeeThrough(material)) continue;
                var card = meshes.Of(mesh);
                var (middle, radius) = card.BallOf(renderer);
                if (!Sun.Sees(middle, radius)) continue;
                motion.Place(program, renderer);
                card.Draw();
            }
        }
    }

    public void Dispose()
    {
        _solids.Dispose();
        _figures.Dispose();
        // Takes the attached texture with it.
        Rlgl.UnloadFramebuffer(_frame);
    }
}
