using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Desktop;

/// <summary>Draws all that has a mesh: solid things from near to far, then see-through ones from far to near.</summary>
public sealed class Scenery(Sight sight, Textures textures, Motion motion) : IDisposable
{
    /// <summary>Draw queues from here on are see-through.</summary>
    const int SeeThrough = 3000;

    /// <summary>Half the size over the distance below which nobody misses a thing.</summary>
    const float LeastSize = 0.0016f;

    readonly record struct Item(MeshRenderer Renderer, Material Material, CardMesh Mesh, Look Look, float Far, float Near)
    {
        /// <summary>Brings small equal things together; 0 for the others.</summary>
        public int Kind { get; } =
            Mesh.IsSmall
                ? HashCode.Combine(RuntimeHelpers.GetHashCode(Mesh), RuntimeHelpers.GetHashCode(Material), Look) & int.MaxValue | 1
                : 0;

        public bool IsLike(in Item other) =>
            Mesh.IsSmall && ReferenceEquals(Mesh, other.Mesh) && ReferenceEquals(Material, other.Material) && Look == other.Look;
    }

    readonly Dictionary<Look, CardProgram> _programs = [];
    readonly List<Item> _solid = [],
        _seeThrough = [];
    readonly Sieve? _sieve = Gl.IsSoftware ? new() : null;

    public CardStore<Mesh, CardMesh> Meshes { get; } = new(static m => new(m));

    public static bool IsSeeThrough(Material material) =>
        material.RenderQueue >= SeeThrough || material.Color.A < 1 || (Looks.Of(material) & Look.Blended) != 0;

    public static bool IsSeen(
        MeshRenderer renderer,
        int layers,
        [NotNullWhen(true)] out Mesh? mesh,
        [NotNullWhen(true)] out Material? material
    )
    {
        (mesh, material) = (renderer.Mesh.Live(), renderer.Shown.Live());
        return mesh is not null && material is not null && renderer.IsEnabled && (layers & 1 << renderer.Object.Layer) != 0;
    }

    /// <summary>Some things give way before the camera, so that the player sees what lies behind them.</summary>
    static bool IsMelting(Material material, float near) => material.Has("_MeltDistFar") && near < material["_MeltDistFar"];

    /// <summary>Looks for all that the camera sees.</summary>
    public void Collect(int layers, bool isSoft, bool glows)
    {
        _solid.Clear();
        _seeThrough.Clear();
        var light = sight.Light;
        float least = LeastSize / MathF.Sqrt(light.DetailBias),
            farthest = light.FogStrength >= 1 ? light.FogEnd : float.MaxValue;
        foreach (var renderer in MeshRenderer.All)
        {
            if (!IsSeen(renderer, layers, out var mesh, out var material))
                continue;
            var look = Looks.Of(material);
            var card = Meshes.Of(mesh);
            var (middle, radius) = card.BallOf(renderer);
            float far = (middle - sight.Eye.Place).Length();
            if (
                look == Look.Sky
                    ? !sight.Eye.SeesWay(middle, radius)
                    : far - radius > farthest || radius < far * least || !sight.Eye.Sees(middle, radius)
            )
                continue;
            if (renderer is SkinnedRenderer)
                look |= Look.Bones;
            if (material.Texture.IsAlive())
                look |= Look.Texture;
            if (!renderer.IsLit)
                look |= Look.Unlit;
            if (IsMelting(material, far - radius) || material.Has("_FadeOutDistFar") && far + radius > material["_FadeOutDistNear"])
                look |= Look.Fade;
            if (sight.Shadows is not null && (look & Look.Blended) == 0 && !material.Has("_Sunlit"))
                look |= Look.Shadows | (isSoft ? Look.Soft : 0) | (sight.Shadows.Near.Holds(middle, radius) ? Look.Near : 0);
            bool seeThrough = IsSeeThrough(material);
            if (!seeThrough && glows)
                look |= Look.Glow;
            (seeThrough ? _seeThrough : _solid).Add(new(renderer, material, card, look, far, far - radius));
        }
        _solid.Sort(static (a, b) => a.Kind != b.Kind ? a.Kind.CompareTo(b.Kind) : a.Far.CompareTo(b.Far));
        _seeThrough.Sort(
            static (a, b) =>
                a.Material.RenderQueue != b.Material.RenderQueue ? a.Material.RenderQueue - b.Material.RenderQueue : b.Far.CompareTo(a.Far)
        );
        if (_sieve is null)
            return;
        _sieve.Clear();
        Sift(_sieve, _solid);
        Sift(_sieve, _seeThrough);
        _sieve.Load();
    }

    void Sift(Sieve sieve, List<Item> items)
    {
        for (int i = 0; i < items.Count; )
        {
            int end = i + Together(items, i);
            for (int copy = 0; i < end; i++, copy++)
                items[i].Mesh.Sift(sieve, copy, motion.Of(items[i].Renderer.Object), sight.Eye, items[i].Material.DoubleSided);
            sieve.EndPart();
        }
    }

    public void DrawSolid()
    {
        for (int i = 0; i < _solid.Count; )
            i += Draw(_solid, i);
    }

    public void DrawSeeThrough()
    {
        bool? covers = null;
        for (int i = 0; i < _seeThrough.Count; )
        {
            bool own = (_seeThrough[i].Look & Look.Light) == 0;
            if (covers != own)
                sight.Blend(own);
            covers = own;
            if ((_seeThrough[i].Look & (Look.Blended | Look.Texture)) == 0)
                DrawDepth(i);
            i += Draw(_seeThrough, i);
        }
    }

    /// <summary>Of a body that is seen through only the outside shows, not what lies inside it.</summary>
    void DrawDepth(int item)
    {
        Rlgl.ColorMask(false, false, false, false);
        Rlgl.EnableDepthMask();
        Draw(_seeThrough, item);
        _sieve?.GoBack();
        Rlgl.DisableDepthMask();
        Rlgl.ColorMask(true, true, true, true);
    }

    /// <summary>Draws triangles that stand in the world already, as other solid things are drawn.</summary>
    public void Draw(CardBatch batch, bool isSoft, bool glows)
    {
        if (batch.Count == 0)
            return;
        var program = Use((sight.Shadows is null ? 0 : Look.Shadows | (isSoft ? Look.Soft : 0)) | (glows ? Look.Glow : 0));
        program.Set("tint", Vector4.One);
        Motion.Place(program, Matrix4x4.Identity);
        Rlgl.DisableBackfaceCulling();
        batch.Draw();
        Rlgl.EnableBackfaceCulling();
    }

    /// <summary>How many equal items follow each other, to be drawn at once.</summary>
    static int Together(List<Item> items, int first)
    {
        int count = 1;
        while (first + count < items.Count && count < Motion.MostBones && items[first].IsLike(items[first + count]))
            count++;
        return count;
    }

    /// <summary>Draws an item with all equal ones that follow it in the list, and returns how many they were.</summary>
    int Draw(List<Item> items, int first)
    {
        var item = items[first];
        int count = Together(items, first);
        if (_sieve?.HasNext() == false)
            return count;
        var (material, program) = (item.Material, Use(count > 1 ? item.Look | Look.Bones : item.Look));
        var color = material.Color;
        if (material.Has("_AMultiplier"))
            color =
                (item.Look & Look.Light) != 0 || color.A < 1
                    ? color.Fade(color.A * material["_AMultiplier"])
                    : (color * material["_AMultiplier"]).Fade(color.A);
        if ((item.Look & Look.Sky) != 0)
            color = (color * sight.Light.Daylight).Fade(color.A);
        program.Set("tint", color);
        if ((item.Look & Look.Texture) != 0)
        {
            program.SetTexture("image", textures.Of(material.Texture!), 2);
            program.Set("textureOffset", material.TextureOffset);
        }
        if ((item.Look & Look.Fade) != 0)
            program.Set(
                "fade",
                IsMelting(material, item.Near)
                    ? new(material["_MeltDistFar"], material["_MeltDistNear"])
                    : new Vector2(material["_FadeOutDistNear"], material["_FadeOutDistFar"])
            );
        if (count == 1)
            motion.Place(program, item.Renderer);
        else
        {
            for (int i = 0; i < count; i++)
                motion.Gather(i, items[first + i].Renderer.Object);
            motion.PlaceAll(program, count);
        }
        if (material.DoubleSided)
            Rlgl.DisableBackfaceCulling();
        if (_sieve is null)
            item.Mesh.Draw(count);
        else
            item.Mesh.DrawNext(_sieve, count);
        if (material.DoubleSided)
            Rlgl.EnableBackfaceCulling();
        return count;
    }

    CardProgram Use(Look look)
    {
        if (!_programs.TryGetValue(look, out var program))
            _programs[look] = program = new("Solid", look.ToString().ToUpperInvariant().Split(", "));
        sight.Use(program);
        return program;
    }

    public void Dispose()
    {
        foreach (var program in _programs.Values)
            program.Dispose();
        _sieve?.Dispose();
        Meshes.Dispose();
    }
}
