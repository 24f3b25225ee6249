namespace Desktop;

/// <summary>Draws what the game's cameras see, into the window or into their targets.</summary>
public sealed class Stage : IDisposable
{
    const int PicturesBetweenSweeps = 60;

    /// <summary>Corners from which on a mesh is a piece of land, not a thing that somebody handles.</summary>
    const int Landscape = 3000;

    /// <summary>Nobody sees that a blurred world moves in larger steps.</summary>
    const int PicturesForBlurred = 3;

    /// <summary>For each quality: points along a side of the shadow map, metres from its middle to its edge, and points of the one for figures.</summary>
    static readonly (int Size, float Radius, int Fine)[] _shadows = [(0, 0, 0), (2048, 14, 1024), (2048, 32, 512), (4096, 32, 1024)];

    readonly List<Camera> _cameras = [];
    readonly Vision _vision = new();
    readonly Scenery _scenery;
    readonly ParticleArtist _particles;
    readonly Sky _sky;
    readonly Film _film = new();

    /// <summary>Light for models that are shown in the interface, the same in all regions.</summary>
    readonly Surroundings _studio = new()
    {
        FogStrength = 0,
        SunDirection = Vector3.Normalize(new(-0.5f, 0.6f, -0.75f)),
        SkyLight = new(0.55f, 0.62f, 0.72f),
        GroundLight = new(0.42f, 0.36f, 0.32f),
    };
    ShadowMap? _map;
    (int Size, float Radius, int Fine, bool IsHard) _mapped;
    Quality _quality;
    Camera? _blurring;
    int _pictures;

    /// <summary>A camera that sees nothing.</summary>
    readonly Camera _rehearsal = new() { SoftFrom = 1 };
    bool _isRehearsed;

    public Stage()
    {
        _scenery = new(_vision, Textures, Motion);
        _particles = new(_vision, Motion);
        _sky = new(_vision);
    }

    /// <summary>Readies what the graphics card will want of a bundle, beside the game. Any thread may call this.</summary>
    public static void Ready(IReadOnlyList<Thing> things)
    {
        Task.Run(() =>
        {
            var asked = things
                .OfType<MeshCollider>()
                .Select(static c => c.Mesh)
                .Concat(things.OfType<ParticleSystem>().Select(static p => p.Mesh));
            var small = asked.ToHashSet();
            foreach (var mesh in things.OfType<Mesh>())
                CardShape.Ready(mesh, mesh.Bones is null && mesh.Positions.Length >= Landscape && !small.Contains(mesh));
        });
        Textures.Ready(things);
    }

    public Textures Textures { get; } = new();
    public Motion Motion { get; } = new();

    /// <summary>Copies of assets that the graphics card holds.</summary>
    public int Held => _scenery.Meshes.Count + Textures.Count;

    /// <summary>Frees what the graphics card holds of things that are gone.</summary>
    public void Sweep()
    {
        _scenery.Meshes.Sweep();
        Textures.Sweep();
    }

    /// <summary>Draws every camera that is under the interface; those with a target first, so that others can show them.</summary>
    public void Draw(int width, int height)
    {
        if (++_pictures % PicturesBetweenSweeps == 0)
            Sweep();
        Surroundings.Current.Pictures++;
        Textures.BringNext();
        Rlgl.DrawRenderBatchActive();
        _cameras.Clear();
        _cameras.AddRange(Camera.All);
        _cameras.Sort(static (a, b) => a.Depth.CompareTo(b.Depth));
        foreach (var camera in _cameras)
        {
            if (camera.Target.Live() is not { } target)
                continue;
            var card = Textures.Open(target);
            card.Open();
            Draw(camera, card.Width, card.Height, isTarget: true);
            card.Finish();
        }
        var blurring = _cameras.Find(static c => c.IsBlurred && c.IsOn && c.Target is null);
        // Behind a menu, a region that gives way to another one is seen until that one stands.
        bool stays = _blurring.IsAlive() && !_cameras.Exists(static c => c.IsOn && c.IsOutdoors && c.Target is null && c.Fade.A < 1);
        if (!stays && (blurring is null || !ReferenceEquals(blurring, _blurring) || _pictures % PicturesForBlurred == 0))
        {
            MapShadows((float)width / height);
            _film.Open(_quality, width, height, blurring is not null);
            // Nobody plays yet, or something covers the world: time to get ready for it.
            if (_map is not null && (!Screen.Current.StaysOn || !_cameras.Exists(static camera => camera.IsOutdoors)))
                Rehearse();
            // Without a camera nobody else paints over what was there before.
            if (!_cameras.Exists(static c => c.IsOn && c.Target is null))
                Clear(Color.Black, isTarget: false);
            DrawInto(width, height, over: false);
            _film.Develop(_vision);
        }
        if (!stays)
            _blurring = blurring;
        _film.Show(width, height);
        Close(width, height);
        foreach (var camera in _cameras)
            if (camera.IsOn && camera.Target is null && camera.Fade.A > 0 && !camera.IsBlurred && !stays)
                Cover(camera.Fade.Packed);
    }

    /// <summary>Draws the cameras that stand before the interface.</summary>
    public void DrawOver(int width, int height)
    {
        Rlgl.DrawRenderBatchActive();
        DrawInto(width, height, over: true);
        _map?.GoOn();
        Close(width, height);
    }

    void DrawInto(int width, int height, bool over)
    {
        foreach (var camera in _cameras)
            if (camera.IsOn && camera.Target is null && camera.Depth >= Camera.OverInterface == over)
                Draw(camera, width, height, isTarget: false);
    }

    void Draw(Camera camera, int width, int height, bool isTarget)
    {
        bool isWorld = camera.IsOutdoors && !isTarget,
            glows = isWorld && Glows,
            isRich = isWorld && _film.IsRich && camera.FlatSize == 0;
        _vision.Begin(
            Eye.Of(camera, Motion.Of(camera.Object), (float)width / height, flipped: isTarget),
            camera.IsOutdoors ? Surroundings.Current : _studio,
            isWorld ? _map : null,
            isTarget
        );
        _scenery.Collect(camera.Layers, IsSoft, glows, isRich);
        _particles.Collect(camera.Layers);

        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(isTarget ? 1 : 0);
        Clear(camera.Background, isTarget);
        Rlgl.DisableColorBlend();
        _scenery.DrawSolid();
        _scenery.Draw(_particles.Solids, IsSoft, glows);
        if (camera.IsOutdoors && camera.Background is not null)
            _sky.Draw(glows);
        if (isRich)
            _film.Enrich(_vision);
        _scenery.DrawSeeThrough(far: true);
        if (isRich)
            _scenery.DrawMirrors(_film);
        _scenery.DrawArriving();
        _scenery.DrawSeeThrough(far: false);
        _scenery.DrawClouds(_particles.Clouds, IsSoft);
        _particles.DrawSparks();
        Rlgl.EnableDepthMask();
    }

    static bool IsSoft => Surroundings.Current.ShadowEdge == ShadowEdge.Soft;
    bool Glows => _quality >= Quality.Full;

    void Rehearse()
    {
        _vision.Begin(Eye.Of(_rehearsal, Matrix4x4.Identity, 1, flipped: false), Surroundings.Current, _map, isTarget: false);
        Rlgl.EnableDepthTest();
        if (_film.IsRich && !_isRehearsed)
            _film.Enrich(_vision);
        if (!_isRehearsed)
            _particles.Rehearse();
        _isRehearsed = true;
        _scenery.Rehearse(IsSoft, Glows);
        Rlgl.EnableDepthMask();
    }

    void MapShadows(float aspect)
    {
        var light = Surroundings.Current;
        _quality = light.Quality;
        var (size, radius, fine) = _shadows[(int)_quality];
        var wanted = (light.LightsPoints ? size >> light.ShadowsHalved : 0, radius, fine, light.ShadowEdge == ShadowEdge.Hard);
        if (_mapped != wanted)
        {
            _map?.Dispose();
            (_map, _mapped) = (null, wanted);
        }
        if (_mapped.Size == 0)
            return;
        // Even before there is a world: the driver takes its time for so much memory, and the first picture is waited for anyway.
        _map ??= new(_mapped.Size, _mapped.Radius, _mapped.Fine, _mapped.IsHard, Motion);
        if (_cameras.Find(static c => c.IsOutdoors && c.Target is null) is not { } main)
            return;
        _map.Draw(main, Eye.Of(main, Motion.Of(main.Object), aspect, flipped: false), light.SunDirection, _scenery.Meshes, Motion);
    }

    static void Cover(uint color) =>
        Raylib.DrawRectangle(
            0,
            0,
            Raylib.GetScreenWidth(),
            Raylib.GetScreenHeight(),
            new((byte)color, (byte)(color >> 8), (byte)(color >> 16), (byte)(color >> 24))
        );

    static void Clear(Color? background, bool isTarget)
    {
        if (background is null)
            Rlgl.ColorMask(false, false, false, false);
        uint color = (background ?? Color.Clear).Packed;
        Rlgl.ClearColor((byte)color, (byte)(color >> 8), (byte)(color >> 16), isTarget ? (byte)(color >> 24) : (byte)0);
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);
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

    public void Dispose()
    {
        _map?.Dispose();
        _film.Dispose();
        _sky.Dispose();
        _particles.Dispose();
        _scenery.Dispose();
        Textures.Dispose();
    }
}
