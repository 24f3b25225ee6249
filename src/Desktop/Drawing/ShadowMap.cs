using System.Runtime.CompilerServices;

namespace Desktop;

/// <summary>The distances that the sun sees, to tell what stands in shadow.</summary>
public sealed class ShadowMap : IDisposable
{
    /// <summary>Metres from the camera down to the path, and those along the light that the map tells apart.</summary>
    const float Drop = 4, Depth = 60;
    /// <summary>Metres above and below the camera between which shadows matter.</summary>
    const float Above = 12, Below = 16;
    /// <summary>How far the camera sees before the map ends, in halves of its side.</summary>
    const float Reach = 2;

    readonly uint _frame;
    readonly int _size;
    readonly float _radius;
    readonly List<(MeshRenderer Renderer, CardMesh Mesh)> _casters = [];
    readonly CardProgram _solids = new("Shadow"), _figures = new("Shadow", "BONES");

    /// <param name="size">Points along a side.</param>
    /// <param name="radius">Metres from the middle of the mapped land to its edge.</param>
    /// <param name="isHard">Shadows end in steps.</param>
    public ShadowMap(int size, float radius, bool isHard)
    {
        (_size, _radius) = (size, radius);
        Texture = Rlgl.LoadTextureDepth(size, size, false);
        Rlgl.EnableTexture(Texture);
        Gl.CompareDepth();
        Rlgl.DisableTexture();
        int filter = isHard ? Rlgl.TEXTURE_FILTER_NEAREST : Rlgl.TEXTURE_FILTER_LINEAR;
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MIN_FILTER, filter);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MAG_FILTER, filter);
        _frame = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(_frame);
        Gl.DrawNoColor();
        Rlgl.DisableFramebuffer();
        Rlgl.FramebufferAttach(_frame, Texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
    }

    public uint Texture { get; }
    public Eye Sun { get; private set; }

    /// <summary>Looks from the sun at the land before a camera, and draws only what that camera sees of it.</summary>
    public void Draw(Camera camera, in Eye eye, Vector3 sunWay, CardStore<Mesh, CardMesh> meshes, Motion motion)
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
        var (low, high) = Seen(eye);
        Rlgl.EnableScissorTest();
        Vector2 from = (low + Vector2.One) / 2 * _size, to = (high + Vector2.One) / 2 * _size;
        Rlgl.Scissor((int)from.X, (int)from.Y, (int)to.X - (int)from.X + 1, (int)to.Y - (int)from.Y + 1);
        _casters.Clear();
        foreach (var renderer in MeshRenderer.All)
        {
            if (!renderer.CastsShadow || !Scenery.IsSeen(renderer, camera.Layers, out var mesh, out var material) || Scenery.IsSeeThrough(material)) continue;
            var card = meshes.Of(mesh);
            var (middle, radius) = card.BallOf(renderer);
            var at = OnMap(middle);
            float reach = radius / _radius;
            if (at.X + reach >= low.X && at.X - reach <= high.X && at.Y + reach >= low.Y && at.Y - reach <= high.Y) _casters.Add(new(renderer, card));
        }
        // Small equal things come together, to be drawn at once.
        _casters.Sort(static (a, b) => RuntimeHelpers.GetHashCode(a.Mesh).CompareTo(RuntimeHelpers.GetHashCode(b.Mesh)));
        foreach (var program in (ReadOnlySpan<CardProgram>)[_solids, _figures])
        {
            program.Use();
            program.Set("clip", Sun.Clip);
            program.Set("time", (float)(World.Current.Clock.Now % 3600));
        }
        for (int i = 0; i < _casters.Count;) i += Draw(i, motion);
        Rlgl.DisableScissorTest();
    }

    /// <summary>Draws a thing with all equal ones that follow it, and returns how many they were.</summary>
    int Draw(int first, Motion motion)
    {
        var (renderer, mesh) = _casters[first];
        int count = 1;
        while (mesh.IsSmall && first + count < _casters.Count && count < Motion.MostBones && ReferenceEquals(_casters[first + count].Mesh, mesh)) count++;
        var program = count > 1 || renderer is SkinnedRenderer ? _figures : _solids;
        program.Use();
        if (count == 1) motion.Place(program, renderer);
        else
        {
            for (int i = 0; i < count; i++) motion.Gather(i, _casters[first + i].Renderer.Object);
            motion.PlaceAll(program, count);
        }
        mesh.DrawOutline(renderer.Mesh!, count);
        return count;
    }

    /// <summary>The corners of the smallest part of the map that holds all that an eye sees of the land.</summary>
    (Vector2 Low, Vector2 High) Seen(in Eye eye)
    {
        Vector2 low = OnMap(eye.Place), high = low;
        for (int corner = 0; corner < 4; corner++)
        {
            var way = eye.Ahead + eye.Right * ((corner & 1) * 2 - 1) + eye.Up * ((corner & 2) - 1);
            var place = eye.Place + way * (_radius * Reach);
            place.Y = Math.Clamp(place.Y, eye.Place.Y - Below, eye.Place.Y + Above);
            (low, high) = (Vector2.Min(low, OnMap(place)), Vector2.Max(high, OnMap(place)));
        }
        return (Vector2.Max(low, -Vector2.One), Vector2.Min(high, Vector2.One));
    }

    /// <summary>Where the light carries a place, from -1 to 1 on each side of the map.</summary>
    Vector2 OnMap(Vector3 place)
    {
        var at = Vector3.Transform(place, Sun.Clip);
        return new(at.X, at.Y);
    }

    public void Dispose()
    {
        _solids.Dispose();
        _figures.Dispose();
        // Takes the attached texture with it.
        Rlgl.UnloadFramebuffer(_frame);
    }
}
