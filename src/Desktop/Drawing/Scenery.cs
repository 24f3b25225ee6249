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

    /// <summary>Metres within which the edges of shadows are rounded off.</summary>
    const float SteplessEdges = 6;

    /// <summary>What is seen at the edge of the picture lies at least this share of its distance before the camera.</summary>
    const float LeastDepth = 0.7f;

    /// <summary>Metres that the light of a lamp reaches. Whole pieces of land are larger: their lamps are painted on.</summary>
    const float LampReach = 3;

    readonly record struct Item(MeshRenderer Renderer, Material Material, CardMesh Mesh, Look Look, float Far, float Near) : IPlaced<Item>
    {
        public bool ShowsBacks => Material.DoubleSided;

        /// <summary>Brings small equal things together; 0 for the others.</summary>
        public int Kind { get; } =
            Mesh.IsSmall
                ? HashCode.Combine(RuntimeHelpers.GetHashCode(Mesh), RuntimeHelpers.GetHashCode(Material), Look) & int.MaxValue | 1
                : 0;

        public bool IsLike(in Item other) =>
            ReferenceEquals(Mesh, other.Mesh) && ReferenceEquals(Material, other.Material) && Look == other.Look;
    }

    /// <summary>What runs draw sooner or later, and which of it mixes with what is behind.</summary>
    static readonly (Look Look, bool IsMixed)[] _repertoire =
    [
        .. from figure in (Look[])[Look.Plain, Look.Bones]
        from air in (Look[])[Look.Plain, Look.Fade]
        from face in (Look[])[Look.Plain, Look.Water | Look.Mirror, Look.Mirror]
        from near in (Look[])[Look.Near, Look.Plain]
        select (figure | air | face | near | Look.Shadows, false),
        .. from figure in (Look[])[Look.Plain, Look.Bones]
        from face in (Look[])[Look.Plain, Look.Water]
        select (figure | face | Look.Fade | Look.Shadows, true),
        (Look.Cloud | Look.Shadows, true),
        (Look.Bones | Look.Near | Look.Lamp | Look.Shadows, false),
        (Look.Near | Look.Lamp | Look.Shadows, false),
        .. ((Look[])[Look.Light, Look.Blob, Look.Blob | Look.Bones, Look.Sky, Look.Sky | Look.Mirror, Look.Sky | Look.Bones]).Select(
            static look => (look, true)
        ),
    ];

    readonly Dictionary<Look, CardProgram> _programs = [];
    readonly CardMesh _speck = new(
        new()
        {
            Positions = new Vector3[3],
            Normals = new Vector3[3],
            Colors = new uint[3],
        }
    );
    int _rehearsed;
    CardTarget? _mirrored;
    readonly Batches<Item> _solid = new(motion),
        _arriving = new(motion),
        _seeThrough = new(motion);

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
    static bool IsMelting(Material material, float near) => material.Has("_MeltDistFar") && near * LeastDepth < material["_MeltDistFar"];

    /// <summary>Looks for all that the camera sees.</summary>
    /// <param name="mirrors">Water shows more than the sky.</param>
    public void Collect(int layers, bool isSoft, bool glows, bool mirrors)
    {
        _solid.Things.Clear();
        _arriving.Things.Clear();
        _seeThrough.Things.Clear();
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
                (look & Look.Sky) != 0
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
            bool melts = IsMelting(material, far - radius),
                arrives = !melts && material.Has("_FadeOutDistFar") && far + radius > material["_FadeOutDistNear"];
            if (melts || arrives)
                look |= Look.Fade;
            if (sight.Shadows is not null && (look & Look.Blended) == 0 && !material.Has("_Sunlit"))
                look |=
                    Look.Shadows
                    | (isSoft ? Look.Soft : 0)
                    | (far - radius < SteplessEdges || sight.Shadows.Near.Holds(middle, radius) ? Look.Near : 0);
            bool seeThrough = IsSeeThrough(material);
            // Only looks that have been rehearsed: a new one would cost a late picture.
            if (
                !seeThrough
                && light.Lamp != Color.Black
                && (look & (Look.Near | Look.Fade | Look.Water | Look.Texture)) == Look.Near
                && radius < LampReach
                && (middle - light.LampPlace).Length() < LampReach
            )
                look |= Look.Lamp;
            if (!mirrors)
                look &= ~Look.Mirror;
            // What mirrors its surroundings has to lie among the solid things.
            bool mixes = arrives && (look & Look.Mirror) == 0;
            if (!seeThrough && !mixes && glows)
                look |= Look.Glow;
            (
                seeThrough ? _seeThrough
                : mixes ? _arriving
                : _solid
            ).Things.Add(new(renderer, material, card, look, far, far - radius));
        }
        _solid.Things.Sort(static (a, b) => a.Kind != b.Kind ? a.Kind.CompareTo(b.Kind) : a.Far.CompareTo(b.Far));
        _seeThrough.Things.Sort(
            static (a, b) =>
                a.Material.RenderQueue != b.Material.RenderQueue ? a.Material.RenderQueue - b.Material.RenderQueue : b.Far.CompareTo(a.Far)
        );
        _arriving.Things.Sort(static (a, b) => a.Kind != b.Kind ? a.Kind.CompareTo(b.Kind) : b.Far.CompareTo(a.Far));
        _solid.Sift(sight.Eye);
        _arriving.Sift(sight.Eye);
        _seeThrough.Sift(sight.Eye);
    }

    public void DrawSolid()
    {
        foreach (ref readonly var batch in _solid.Seen)
            if (!Has(_solid, batch, Look.Mirror))
                Draw(_solid, batch);
    }

    /// <summary>Draws what comes into being over the land and sky behind it.</summary>
    public void DrawArriving()
    {
        Rlgl.EnableColorBlend();
        Rlgl.EnableDepthMask();
        sight.Blend(covers: true);
        foreach (ref readonly var batch in _arriving.Seen)
            Draw(_arriving, batch);
    }

    /// <summary>Draws water and ice that mirror a picture of all else.</summary>
    public void DrawMirrors(Film film)
    {
        _mirrored = null;
        foreach (ref readonly var batch in _solid.Seen)
            if (Has(_solid, batch, Look.Mirror))
            {
                _mirrored ??= film.Look();
                Draw(_solid, batch);
            }
        // The far sea lies there already: what it mirrors is laid over it.
        foreach (ref readonly var batch in _seeThrough.Seen)
            if (Has(_seeThrough, batch, Look.Mirror))
            {
                _mirrored ??= film.Look();
                Rlgl.EnableColorBlend();
                Rlgl.DisableDepthMask();
                sight.Blend(covers: true);
                Draw(_seeThrough, batch);
            }
    }

    static bool Has(Batches<Item> batches, in Batch batch, Look look) => (batches.Things[batch.First].Look & look) != 0;

    /// <param name="far">Only what is behind everything, or only the rest.</param>
    public void DrawSeeThrough(bool far)
    {
        bool? covers = null;
        foreach (ref readonly var batch in _seeThrough.Seen)
        {
            var look = _seeThrough.Things[batch.First].Look;
            if (far != ((look & Look.Sky) != 0))
                continue;
            bool own = (look & Look.Light) == 0;
            if (covers != own)
                sight.Blend(own);
            covers = own;
            if ((look & (Look.Blended | Look.Texture)) == 0)
                DrawDepth(batch);
            Draw(_seeThrough, batch, mirrors: false);
        }
    }

    /// <summary>Of a body that is seen through only the outside shows, not what lies inside it.</summary>
    void DrawDepth(in Batch batch)
    {
        Rlgl.ColorMask(false, false, false, false);
        Rlgl.EnableDepthMask();
        Draw(_seeThrough, batch);
        Rlgl.DisableDepthMask();
        Rlgl.ColorMask(true, true, true, true);
    }

    /// <summary>Draws triangles that stand in the world already, as other solid things are drawn.</summary>
    public void Draw(CardBatch batch, bool isSoft, bool glows) => Draw(batch, isSoft, glows ? Look.Glow : Look.Plain);

    /// <summary>The same for what is seen through, but only its outside.</summary>
    public void DrawClouds(CardBatch batch, bool isSoft)
    {
        if (batch.Count == 0)
            return;
        Rlgl.EnableColorBlend();
        sight.Blend(covers: true);
        Rlgl.EnableDepthMask();
        Rlgl.ColorMask(false, false, false, false);
        Draw(batch, isSoft, Look.Cloud);
        Rlgl.ColorMask(true, true, true, true);
        Draw(batch, isSoft, Look.Cloud);
        Rlgl.DisableDepthMask();
    }

    void Draw(CardBatch batch, bool isSoft, Look look)
    {
        if (batch.Count == 0)
            return;
        var program = Use((sight.Shadows is null ? 0 : Look.Shadows | (isSoft ? Look.Soft : 0)) | look);
        program.Set("tint", Vector4.One);
        Motion.Place(program, Matrix4x4.Identity);
        Rlgl.DisableBackfaceCulling();
        batch.Draw();
        Rlgl.EnableBackfaceCulling();
    }

    void Draw(Batches<Item> batches, in Batch batch, bool mirrors = true)
    {
        var item = batches.Things[batch.First];
        if (!mirrors)
            item = item with { Look = item.Look & ~Look.Mirror };
        var (material, program) = (item.Material, Use(batch.Count > 1 ? item.Look | Look.Bones : item.Look));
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
        if ((item.Look & Look.Mirror) != 0)
        {
            program.SetTexture("source", _mirrored!.Texture, 2);
            program.SetTexture("depths", _mirrored.Depths, 4);
        }
        if ((item.Look & Look.Fade) != 0)
            program.Set(
                "fade",
                IsMelting(material, item.Near)
                    ? new(material["_MeltDistFar"], material["_MeltDistNear"])
                    : new Vector2(material["_FadeOutDistNear"], material["_FadeOutDistFar"])
            );
        if (material.DoubleSided)
            Rlgl.DisableBackfaceCulling();
        batches.Draw(batch, program);
        if (material.DoubleSided)
            Rlgl.EnableBackfaceCulling();
    }

    /// <summary>Draws one more kind of thing, too small to be seen: the card takes so long over the first of each that a picture of a run would be late.</summary>
    public void Rehearse(bool isSoft, bool glows)
    {
        if (_rehearsed == _repertoire.Length)
            return;
        var (look, isMixed) = _repertoire[_rehearsed++];
        if (!glows)
            look &= ~Look.Mirror;
        if (isMixed)
        {
            Rlgl.EnableColorBlend();
            sight.Blend((look & Look.Light) == 0);
        }
        else if (glows)
            look |= Look.Glow;
        if (isSoft && (look & Look.Shadows) != 0)
            look |= Look.Soft;
        Motion.Place(Use(look), Matrix4x4.Identity);
        _speck.Faces.Draw();
        Rlgl.DisableColorBlend();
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
        _speck.Dispose();
        _solid.Dispose();
        _arriving.Dispose();
        _seeThrough.Dispose();
        Meshes.Dispose();
    }
}
