using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Desktop;

/// <summary>Draws all that has a mesh: solid things from near to far, then see-through ones from far to near.</summary>
public sealed class Scenery(Vision vision, Textures textures, Motion motion) : IDisposable
{
    /// <summary>Draw queues from here on are see-through.</summary>
    const int SeeThrough = 3000;

    /// <summary>Half the size over the distance below which nobody misses a thing.</summary>
    const float LeastSize = 0.0016f;

    /// <summary>Metres within which the edges of shadows are rounded off.</summary>
    const float SteplessEdges = 6;

    /// <summary>What is seen at the edge of the picture lies at least this share of its distance before the camera.</summary>
    const float LeastDepth = 0.7f;

    /// <summary>Share of the missing sunlight that reaches figures in the shade all the same: whom the player follows must never be a dark stain.</summary>
    const float FigureLight = 0.5f;

    /// <summary>Metres that the light of a lamp reaches. Whole pieces of land are larger: their lamps are painted on.</summary>
    const float LampReach = 3;

    readonly record struct Item(MeshRenderer Renderer, Material Material, CardMesh Mesh, Look Look, float Far, float Near, float Farthest)
        : IPlaced<Item>
    {
        public bool ShowsBacks => Material.DoubleSided;

        /// <summary>Brings small equal things together; 0 for the others.</summary>
        public int Kind { get; } =
            Mesh.IsSmall && ((Look & Look.Fade) != 0 || !Covers(Material))
                ? HashCode.Combine(RuntimeHelpers.GetHashCode(Mesh), RuntimeHelpers.GetHashCode(Material), Look) & int.MaxValue | 1
                : 0;

        /// <summary>
        /// Water and ice have few triangles but cover the land below them, which must not be painted first. What still arrives mixes with it.
        /// </summary>
        static bool Covers(Material material) => (Looks.Of(material) & (Look.Water | Look.Mirror)) != 0;

        /// <summary>Drawn by itself, water needs no drawing programs that know of copies: each takes a megabyte.</summary>
        public bool IsLike(in Item other) =>
            ReferenceEquals(Mesh, other.Mesh) && ReferenceEquals(Material, other.Material) && Look == other.Look && !Covers(Material);
    }

    /// <summary>How things meet what is behind them.</summary>
    enum Cover
    {
        Whole,

        /// <summary>Mixes with what was drawn so far, and hides the rest.</summary>
        Arriving,
        SeeThrough,
    }

    /// <summary>What runs draw sooner or later.</summary>
    static readonly (Look Look, Cover Cover)[] _repertoire =
    [
        .. from thing in (Look[])[Look.Plain, Look.Bones, Look.Water, Look.Water | Look.Mirror, Look.Mirror]
        from step in ((Look, Cover)[])
            [
                (Look.Shadows | Look.Near, Cover.Whole),
                (Look.Shadows, Cover.Whole),
                // Far away, and in close views of a face.
                (Look.Plain, Cover.Whole),
                (Look.Fade, Cover.Arriving),
                (Look.Fade | Look.Shadows, Cover.Arriving),
                // The near end of a long piece whose far end comes into being.
                (Look.Fade | Look.Shadows | Look.Near, Cover.Arriving),
            ]
        select (thing | step.Item1, step.Item2),
        (Look.Bones | Look.Near | Look.Melt | Look.Shadows, Cover.Whole),
        (Look.Near | Look.Melt | Look.Shadows, Cover.Whole),
        (Look.Melt | Look.Shadows, Cover.Whole),
        (Look.Bones | Look.Near | Look.Lamp | Look.Shadows, Cover.Whole),
        (Look.Near | Look.Lamp | Look.Shadows, Cover.Whole),
        .. from figure in (Look[])[Look.Plain, Look.Bones]
        from look in (Look[])[Look.Light, Look.Blob, Look.Sky]
        select (figure | look, Cover.SeeThrough),
        (Look.Sky | Look.Mirror, Cover.SeeThrough),
        (Look.Cloud | Look.Shadows, Cover.SeeThrough),
        // Roads of light, and unharmed runners on them.
        .. from figure in (Look[])[Look.Plain, Look.Bones]
        from near in (Look[])[Look.Near, Look.Plain]
        select (figure | near | Look.Shadows, Cover.SeeThrough),
    ];

    /// <summary>What of the repertoire still has to be rehearsed.</summary>
    Queue<(Look Look, Cover Cover)>? _unseen;

    readonly Dictionary<Look, CardProgram> _programs = [];
    readonly CardMesh _speck = new(
        new()
        {
            Positions = new Vector3[3],
            Normals = new Vector3[3],
            Colors = new uint[3],
        }
    );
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
        var light = vision.Light;
        float least = LeastSize / MathF.Sqrt(light.DetailBias),
            farthest = light.FogStrength >= 1 ? light.FogEnd : float.MaxValue;
        foreach (var renderer in MeshRenderer.All)
        {
            if (!IsSeen(renderer, layers, out var mesh, out var material))
                continue;
            var look = Looks.Of(material);
            var card = Meshes.Of(mesh);
            var (middle, radius) = card.BallOf(renderer);
            float far = (middle - vision.Eye.Place).Length();
            if (
                (look & Look.Sky) != 0
                    ? !vision.Eye.SeesWay(middle, radius)
                    : far - radius > farthest || radius < far * least || !vision.Eye.Sees(middle, radius)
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
            look |=
                melts ? Look.Melt
                : arrives ? Look.Fade
                : 0;
            float last = arrives ? material["_FadeOutDistFar"] : float.MaxValue;
            if (vision.Shadows?.Holds(middle, radius) == true && (look & Look.Blended) == 0 && !material.Has("_Sunlit"))
                look |=
                    Look.Shadows
                    | (isSoft ? Look.Soft : 0)
                    | (far - radius < SteplessEdges || vision.Shadows.Near.Holds(middle, radius) ? Look.Near : 0);
            bool seeThrough = IsSeeThrough(material);
            // Only looks that have been rehearsed: a new one would cost a late picture.
            if (
                !seeThrough
                && light.Lamp != Color.Black
                && (look & (Look.Near | Look.Fade | Look.Melt | Look.Water | Look.Texture)) == Look.Near
                && radius < LampReach
                && (middle - light.LampPlace).Length() < LampReach
            )
                look |= Look.Lamp;
            if (!mirrors)
                look &= ~Look.Mirror;
            if (!seeThrough && !arrives && glows)
                look |= Look.Glow;
            (
                seeThrough ? _seeThrough
                : arrives ? _arriving
                : _solid
            ).Things.Add(new(renderer, material, card, look, far, far - radius, last));
        }
        _solid.Things.Sort(static (a, b) => a.Kind != b.Kind ? a.Kind.CompareTo(b.Kind) : a.Far.CompareTo(b.Far));
        _seeThrough.Things.Sort(
            static (a, b) =>
                a.Material.RenderQueue != b.Material.RenderQueue ? a.Material.RenderQueue - b.Material.RenderQueue : b.Far.CompareTo(a.Far)
        );
        _arriving.Things.Sort(static (a, b) => a.Kind != b.Kind ? a.Kind.CompareTo(b.Kind) : b.Far.CompareTo(a.Far));
        _solid.Sift(vision.Eye);
        _arriving.Sift(vision.Eye);
        _seeThrough.Sift(vision.Eye);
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
        vision.Blend(covers: true, hides: true);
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
                vision.Blend(covers: true);
                Draw(_seeThrough, batch);
            }
        // What comes into being follows at once.
        foreach (ref readonly var batch in _arriving.Seen)
            if (Has(_arriving, batch, Look.Mirror))
                _mirrored ??= film.Look();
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
                vision.Blend(own);
            covers = own;
            if (IsBody(look))
            {
                DrawOnlyDepths(true);
                Draw(_seeThrough, batch);
                DrawOnlyDepths(false);
            }
            Draw(_seeThrough, batch, mirrors: false);
        }
    }

    /// <summary>Of a body that is seen through only the outside shows, not what lies inside it: its depths come first.</summary>
    static bool IsBody(Look look) => (look & (Look.Blended | Look.Texture)) == 0;

    static void DrawOnlyDepths(bool only)
    {
        Rlgl.ColorMask(!only, !only, !only, !only);
        if (only)
            Rlgl.EnableDepthMask();
        else
            Rlgl.DisableDepthMask();
    }

    /// <summary>Draws triangles that stand in the world already, as other solid things are drawn.</summary>
    public void Draw(CardBatch batch, bool isSoft, bool glows) => Draw(batch, isSoft, glows ? Look.Glow : Look.Plain);

    /// <summary>The same for what is seen through, but only its outside.</summary>
    public void DrawClouds(CardBatch batch, bool isSoft)
    {
        if (batch.Count == 0)
            return;
        vision.Blend(covers: true);
        DrawOnlyDepths(true);
        Draw(batch, isSoft, Look.Cloud);
        DrawOnlyDepths(false);
        Draw(batch, isSoft, Look.Cloud);
    }

    void Draw(CardBatch batch, bool isSoft, Look look)
    {
        if (batch.Count == 0)
            return;
        var program = Use((vision.Shadows is null ? 0 : Look.Shadows | (isSoft ? Look.Soft : 0)) | look);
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
            color = (color * vision.Light.Daylight).Fade(color.A);
        program.Set("tint", color);
        if ((item.Look & (Look.Bones | Look.Shadows)) == (Look.Bones | Look.Shadows))
            program.Set("shade", vision.Shade(item.Renderer is SkinnedRenderer ? FigureLight : 0));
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
        if ((item.Look & Look.Melt) != 0)
            program.Set("fade", new Vector2(material["_MeltDistFar"], material["_MeltDistNear"]));
        if ((item.Look & Look.Fade) != 0)
            program.Set("fade", new Vector2(material["_FadeOutDistNear"], material["_FadeOutDistFar"]));
        if (material.DoubleSided)
            Rlgl.DisableBackfaceCulling();
        batches.Draw(batch, program);
        if (material.DoubleSided)
            Rlgl.EnableBackfaceCulling();
    }

    /// <summary>
    /// Draws one more kind of thing, too small to be seen: the first of each takes so long that a picture of a run would be late. A driver
    /// without a graphics card makes its code anew for each way of mixing colours and keeping depths, so they have to be as in a run.
    /// </summary>
    public void Rehearse(bool isSoft, bool glows)
    {
        _unseen ??= new(_repertoire.Where(kind => glows || (kind.Look & Look.Mirror) == 0));
        if (!_unseen.TryDequeue(out var kind))
            return;
        var (look, cover) = kind;
        if (isSoft && (look & Look.Shadows) != 0)
            look |= Look.Soft;
        if (cover == Cover.Whole)
        {
            Rlgl.DisableColorBlend();
            Rlgl.EnableDepthMask();
            look |= glows ? Look.Glow : 0;
        }
        else
            vision.Blend((look & Look.Light) == 0, hides: cover == Cover.Arriving);
        Motion.Place(Use(look), Matrix4x4.Identity);
        if (cover == Cover.SeeThrough && IsBody(look))
        {
            DrawOnlyDepths(true);
            _speck.Faces.Draw();
            DrawOnlyDepths(false);
        }
        _speck.Faces.Draw();
    }

    CardProgram Use(Look look)
    {
        if (!_programs.TryGetValue(look, out var program))
            _programs[look] = program = new("Solid", look.ToString().ToUpperInvariant().Split(", "));
        vision.Use(program);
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
