
namespace Desktop;

/// <summary>Draws what the game's cameras see, into the window or into their targets.</summary>
public sealed class Stage : IDisposable
{
    /// <summary>Draw queues from here on are see-through.</summary>
    const int SeeThrough = 3000;
    const int FramesBetweenSweeps = 60;
    const int MostBones = 64;
    /// <summary>Metres from the camera down to the path, and those along the light that the shadow map tells apart.</summary>
    const float ShadowDrop = 4, ShadowDepth = 60;

    [Flags]
    enum Feature { None = 0, Bones = 1, Texture = 2, Fade = 4, Shadows = 8, Soft = 16, Glow = 32 }

    /// <summary>Points along a side of the shadow map, and metres from its middle to its edge.</summary>
    static readonly (int Points, float Radius)[] _maps = [(1, 1), (1024, 22), (2048, 32), (2048, 32)];

    readonly record struct Item(MeshRenderer Renderer, Material Material, CardMesh Mesh, Feature Features, float Far);

    readonly CardStore<Mesh, CardMesh> _meshes = new(static m => new(m));
    readonly Dictionary<Feature, CardProgram> _solid = [];
    readonly Dictionary<Feature, CardProgram> _shadow = [];
    readonly List<Item> _opaque = [], _seeThrough = [];
    readonly List<Camera> _cameras = [];
    readonly Vector4[] _place = new Vector4[MostBones * 3];
    readonly HashSet<CardProgram> _ready = [];
    readonly CardMesh _net = SkyNet();
    readonly Canvas _canvas = new();
    readonly ParticleArtist _particles = new();
    CardProgram? _sky, _sparks;
    ShadowMap? _map;
    Eye _eye, _sun;
    Surroundings _light = null!;
    int _frame;

    public Textures Textures { get; } = new();
    public Motion Motion { get; } = new();
    /// <summary>Copies of assets that the graphics card holds.</summary>
    public int Held => _meshes.Count + Textures.Count;

    /// <summary>Draws every camera that is under the interface; those with a target first, so that others can show them.</summary>
    public void Draw(int width, int height)
    {
        if (++_frame % FramesBetweenSweeps == 0)
        {
            _meshes.Sweep();
            Textures.Sweep();
        }
        _cameras.Clear();
        _cameras.AddRange(Camera.All);
        _cameras.Sort(static (a, b) => a.Depth.CompareTo(b.Depth));
        Rlgl.DrawRenderBatchActive();
        foreach (var camera in _cameras)
        {
            if (camera.Target.Live() is not { } target) continue;
            var card = Textures.Open(target);
            card.Open();
            Draw(camera, card.Width, card.Height, isTarget: true);
            card.Finish();
        }
        var quality = Surroundings.Current.Quality;
        if (quality >= Quality.Medium && _cameras.Find(static c => c.IsOutdoors && c.Target is null) is { } main) MapShadows(main, _maps[(int)quality]);
        _canvas.Open(quality, width, height);
        DrawInto(width, height, static c => c.Depth < Camera.OverInterface);
        _canvas.Show(width, height);
        Close(width, height);
    }

    /// <summary>Draws the cameras that stand before the interface.</summary>
    public void DrawOver(int width, int height)
    {
        Rlgl.DrawRenderBatchActive();
        DrawInto(width, height, static c => c.Depth >= Camera.OverInterface);
        Close(width, height);
    }

    void DrawInto(int width, int height, Func<Camera, bool> chosen)
    {
        foreach (var camera in _cameras)
            if (camera.IsOn && camera.Target is null && chosen(camera)) Draw(camera, width, height, isTarget: false);
    }

    /// <summary>Leaves the card as the drawing library expects it.</summary>
    static void Close(int width, int height)
    {
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, width, height);
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.DisableDepthTest();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(1);
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    void Draw(Camera camera, int width, int height, bool isTarget)
    {
        _light = camera.IsOutdoors ? Surroundings.Current : Studio;
        _eye = Eye.Of(camera, Motion.Of(camera.Object), (float)width / height, flipped: isTarget);
        var features = Feature.None;
        if (camera.IsOutdoors && !isTarget && _light.Quality >= Quality.Medium)
            features = Feature.Shadows | (_light.Quality >= Quality.High ? Feature.Soft : 0) | (_light.Quality >= Quality.Full ? Feature.Glow : 0);
        Collect(camera.Layers, features);
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(isTarget ? 1 : 0);
        Clear(camera.Background, isTarget);
        _ready.Clear();
        Rlgl.DisableColorBlend();
        _opaque.Sort(static (a, b) => a.Far.CompareTo(b.Far));
        foreach (var item in _opaque) Draw(item);
        DrawSolidParticles(features);
        if (camera.IsOutdoors && camera.Background is not null) DrawSky();

        Rlgl.EnableColorBlend();
        // The picture's own opacity: a target keeps it, elsewhere it tells how bright a point shines by itself.
        Blend(Rlgl.SRC_ALPHA, isTarget);
        Rlgl.DisableDepthMask();
        _seeThrough.Sort(static (a, b) => a.Material.RenderQueue != b.Material.RenderQueue ? a.Material.RenderQueue - b.Material.RenderQueue : b.Far.CompareTo(a.Far));
        foreach (var item in _seeThrough) Draw(item);
        DrawSparks(isTarget);
        Rlgl.EnableDepthMask();
    }

    static void Blend(int share, bool isTarget)
    {
        Rlgl.SetBlendFactorsSeparate(share, Rlgl.ONE_MINUS_SRC_ALPHA, isTarget ? Rlgl.ONE : Rlgl.ZERO, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.FUNC_ADD, Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
    }

    static void Clear(Color? background, bool isTarget)
    {
        if (background is null) Rlgl.ColorMask(false, false, false, false);
        uint color = (background ?? Color.Clear).Packed;
        Rlgl.ClearColor((byte)color, (byte)(color >> 8), (byte)(color >> 16), isTarget ? (byte)(color >> 24) : (byte)0);
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);
    }

    /// <summary>Light for models that are shown in the interface, the same in all regions.</summary>
    Surroundings Studio { get; } = new() { FogStrength = 0 };

    void Collect(int layers, Feature features)
    {
        _opaque.Clear();
        _seeThrough.Clear();
        float fogEnd = _light.FogStrength >= 1 ? _light.FogEnd : float.MaxValue;
        _particles.Collect(_eye, layers, fogEnd);
        foreach (var renderer in MeshRenderer.All)
        {
            if ((layers & 1 << renderer.Object.Layer) == 0 || !renderer.IsEnabled || renderer.Mesh.Live() is not { } mesh || renderer.Shown.Live() is not { } material) continue;
            var card = _meshes.Of(mesh);
            var (middle, radius) = Ball(renderer, card);
            float far = (middle - _eye.Place).Length();
            if (far - radius > fogEnd || !_eye.Sees(middle, radius)) continue;
            var own = features;
            if (renderer is SkinnedRenderer) own |= Feature.Bones;
            if (material.Texture.IsAlive()) own |= Feature.Texture;
            if (material.Has("_FadeOutDistFar") && far + radius > material["_FadeOutDistNear"]) own |= Feature.Fade;
            bool seeThrough = material.RenderQueue >= SeeThrough || material.Color.A < 1;
            if (seeThrough) own &= ~Feature.Glow;
            (seeThrough ? _seeThrough : _opaque).Add(new(renderer, material, card, own, far));
        }
    }

    static (Vector3 Middle, float Radius) Ball(MeshRenderer renderer, CardMesh card)
    {
        // Corners of a figure stand in the space of their bones: take a generous ball around its root.
        if (renderer is SkinnedRenderer) return (renderer.Object.Position, 4 * renderer.Object.Scale.Y);
        var scale = Vector3.Abs(renderer.Object.Scale);
        return (renderer.Object.ToWorld(card.Middle), card.Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
    }

    void Draw(in Item item)
    {
        var program = Use(item.Features);
        var color = item.Material.Color;
        program.Set("tint", color);
        if ((item.Features & Feature.Texture) != 0)
        {
            program.SetTexture("picture", Textures.Of(item.Material.Texture!), 2);
            program.Set("textureOffset", item.Material.TextureOffset);
        }
        if ((item.Features & Feature.Fade) != 0)
            program.Set("fade", new Vector2(item.Material["_FadeOutDistNear"], item.Material["_FadeOutDistFar"]));
        Put(program, item.Renderer);
        if (item.Material.DoubleSided) Rlgl.DisableBackfaceCulling();
        item.Mesh.Draw();
        if (item.Material.DoubleSided) Rlgl.EnableBackfaceCulling();
    }

    CardProgram Use(Feature features)
    {
        if (!_solid.TryGetValue(features, out var program))
            _solid[features] = program = new("Solid", features.ToString().ToUpperInvariant().Split(", "));
        program.Use();
        if (_ready.Add(program)) Prepare(program, features);
        return program;
    }

    void DrawSolidParticles(Feature features)
    {
        if (_particles.Solids.Count == 0) return;
        var program = Use(features);
        program.Set("tint", Vector4.One);
        Rows(Matrix4x4.Identity, 0);
        program.Set("place", _place.AsSpan(0, 3));
        Rlgl.DisableBackfaceCulling();
        _particles.Solids.Draw();
        Rlgl.EnableBackfaceCulling();
    }

    void DrawSparks(bool isTarget)
    {
        if (_particles.Sparks.Count == 0) return;
        // Before the program is chosen: changing how colours blend lets go of it.
        Blend(Rlgl.ONE, isTarget);
        _sparks ??= new("Spark");
        _sparks.Use();
        Prepare(_sparks, Feature.None);
        Rlgl.DisableBackfaceCulling();
        _particles.Sparks.Draw();
        Rlgl.EnableBackfaceCulling();
    }

    void Rows(in Matrix4x4 m, int at)
    {
        _place[at * 3] = new(m.M11, m.M21, m.M31, m.M41);
        _place[at * 3 + 1] = new(m.M12, m.M22, m.M32, m.M42);
        _place[at * 3 + 2] = new(m.M13, m.M23, m.M33, m.M43);
    }

    void Put(CardProgram program, MeshRenderer renderer)
    {
        int count = 0;
        if (renderer is SkinnedRenderer figure)
        {
            foreach (var bone in figure.Bones)
                if (count < MostBones) Rows(Motion.Of(bone), count++);
        }
        else Rows(Motion.Of(renderer.Object), count++);
        program.Set("place", _place.AsSpan(0, count * 3));
    }

    /// <summary>Values that stay the same for all that a camera sees.</summary>
    void Prepare(CardProgram program, Feature features)
    {
        program.Set("clip", _eye.Clip);
        program.Set("time", (float)(World.Current.Clock.Now % 3600));
        program.Set("eye", _eye.Place);
        program.Set("sunWay", _light.SunDirection);
        program.Set("sunColor", Rgb(_light.Sun));
        program.Set("skyLight", Rgb(_light.SkyLight));
        program.Set("groundLight", Rgb(_light.GroundLight));
        program.Set("horizon", Rgb(_light.Horizon));
        program.Set("middleSky", Rgb(_light.MiddleSky));
        program.Set("highSky", Rgb(_light.HighSky));
        program.Set("deepAir", Rgb(_light.DeepAir));
        program.Set("air", new Vector4(_light.FogStart, 1 / MathF.Max(0.01f, _light.FogEnd - _light.FogStart), _light.GroundHeight, _light.FogStrength));
        if ((features & Feature.Shadows) == 0) return;
        program.Set("shadowClip", _sun.Clip);
        program.SetTexture("shadows", _map!.Texture, 1);

        static Vector3 Rgb(Engine.Color color) => new(color.R, color.G, color.B);
    }

    /// <summary>Looks from the sun at the land before a camera.</summary>
    void MapShadows(Camera camera, (int Points, float Radius) size)
    {
        if (_map?.Size != size.Points)
        {
            _map?.Dispose();
            _map = new(size.Points);
        }
        var ahead = Space.Unit(camera.Object.Forward with { Y = 0 });
        var land = camera.Object.Position + ahead * size.Radius * 0.85f - Vector3.UnitY * ShadowDrop;
        _sun = Eye.OfSun(Surroundings.Current.SunDirection, land, size.Radius, ShadowDepth, size.Points);
        _map.Open();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(0);
        _ready.Clear();
        foreach (var renderer in MeshRenderer.All)
        {
            if (!renderer.CastsShadow || (camera.Layers & 1 << renderer.Object.Layer) == 0 || !renderer.IsEnabled || renderer.Mesh.Live() is not { } mesh || renderer.Shown.Live() is not { } material) continue;
            if (material.RenderQueue >= SeeThrough) continue;
            var card = _meshes.Of(mesh);
            var (middle, radius) = Ball(renderer, card);
            if (!_sun.Sees(middle, radius)) continue;
            var feature = renderer is SkinnedRenderer ? Feature.Bones : Feature.None;
            if (!_shadow.TryGetValue(feature, out var program))
                _shadow[feature] = program = new("Shadow", feature.ToString().ToUpperInvariant());
            program.Use();
            if (_ready.Add(program))
            {
                program.Set("clip", _sun.Clip);
                program.Set("time", (float)(World.Current.Clock.Now % 3600));
            }
            Put(program, renderer);
            card.Draw();
        }
    }

    void DrawSky()
    {
        _sky ??= new("Sky");
        _sky.Use();
        Prepare(_sky, Feature.None);
        _sky.Set("right", _eye.Right);
        _sky.Set("up", _eye.Up);
        _sky.Set("ahead", _eye.Ahead);
        Rlgl.DisableBackfaceCulling();
        _net.Draw();
        Rlgl.EnableBackfaceCulling();
    }

    /// <summary>Squares over the whole picture, at whose corners the sky is computed.</summary>
    static CardMesh SkyNet()
    {
        const int columns = 12, rows = 20;
        var corners = new List<Vector3>();
        for (int row = 0; row < rows; row++)
            for (int column = 0; column < columns; column++)
                foreach (var (x, y) in ((int, int)[])[(0, 0), (1, 0), (1, 1), (0, 0), (1, 1), (0, 1)])
                    corners.Add(new((column + x) * 2f / columns - 1, (row + y) * 2f / rows - 1, 0));
        return new(new Mesh { Positions = [.. corners], Normals = new Vector3[corners.Count], Colors = new uint[corners.Count] });
    }

    public void Dispose()
    {
        foreach (var program in _solid.Values.Concat(_shadow.Values)) program.Dispose();
        _sky?.Dispose();
        _sparks?.Dispose();
        _particles.Dispose();
        _net.Dispose();
        _map?.Dispose();
        _canvas.Dispose();
        _meshes.Dispose();
        Textures.Dispose();
    }
}
