namespace Content;

/// <summary>
/// One look of a track piece in the making. Its author works in the runner's frame: x to the right, y up and z ahead, in
/// metres from where the piece begins.
/// </summary>
public sealed class PieceMaker(string name)
{
    const float PathStep = 3,
        ShadeReach = 1.6f,
        IceShadeReach = 0.3f,
        AmbienceVolume = 0.7f;

    /// <summary>Metres by which foam lies above the water, so that no wave between two corners covers it.</summary>
    const float FoamLift = 0.06f;

    /// <summary>Metres that sounds carry: those of the land, and those of what is in the way, which must be heard a second ahead at any speed.</summary>
    const float Carries = 26,
        Warns = 42;

    /// <summary>A sound starts so many metres before it can be heard.</summary>
    const float Earlier = 4;

    /// <summary>The layer of the ground that slides follow: nothing else may stop the look down to it.</summary>
    const int GroundLayer = 4;

    readonly List<Shape>[] _solids =
    [
        [],
        [],
        [],
    ];
    readonly List<TrackPieceInfo.PathInfo> _paths = [];
    readonly List<Volume> _volumes = [];
    readonly List<Shape> _banked = [],
        _ropes = [],
        _waters = [],
        _foams = [],
        _ices = [],
        _halos = [],
        _veils = [];
    readonly List<Glimmer> _glimmers = [];
    readonly List<Mover> _movers = [];
    readonly List<(string Name, Vector3 Place, float Heading)> _marks = [];
    readonly List<(string Name, Vector3 Place, Func<SceneObject, TrackPieceTrigger> Make)> _events = [];
    readonly List<(Shape Solid, Vector3 Place)> _waiting = [];
    readonly List<Room> _rooms = [];
    bool _isBanked;
    string? _ambience;
    float _waterLevel = float.NegativeInfinity;
    Mesh?[] _meshes = [],
        _overheads = [];
    Mesh? _waitingMesh,
        _water,
        _ice,
        _glow,
        _halo,
        _veil,
        _rope,
        _loose;

    sealed record Volume(
        TrackTrigger Trigger,
        Vector3 Middle,
        Vector3 Size,
        DeathTypes Death = DeathTypes.None,
        bool Shakes = false,
        CameraTransition? View = null
    );

    /// <summary>Carves the same stones each time that this piece is built.</summary>
    public Carver Carver { get; } = new(name.Aggregate(17, (sum, letter) => sum * 31 + letter));

    /// <summary>Where a place beside a straight road comes to lie here: a curve, a slope or the far arm of a corner.</summary>
    public Func<Vector3, Vector3> Course { get; set; } = static place => place;

    /// <summary>The height of hollow ground, by the place aside and along the way; bodies and coins then lie on it.</summary>
    public Func<float, float, float>? Hollow { get; set; }

    /// <summary>The rooms that were left free.</summary>
    internal List<Room> Rooms => _rooms;

    /// <summary>For what has no road of its own, but stands on other pieces: the ground that shades its foot.</summary>
    public Shape? Foothold { get; init; }

    // The way

    /// <summary>Straight on, level or climbing evenly.</summary>
    public void Straight(float length, float climb = 0)
    {
        int steps = Math.Max(2, (int)MathF.Round(length / PathStep));
        Way(0, [.. Enumerable.Range(0, steps + 1).Select(i => new Vector3(0, climb, length) * (i / (float)steps))]);
        if (climb != 0)
            Course = place => place + new Vector3(0, climb * Math.Clamp(place.Z / length, 0, 1), 0);
    }

    /// <summary>Straight on, as high as the line through some places; all that stands here follows it.</summary>
    public void Line(params ReadOnlySpan<(float Z, float Height)> places)
    {
        (float Z, float Height)[] line = [.. places];
        Way(0, [.. line.Select(p => new Vector3(0, p.Height, p.Z))]);
        Course = place =>
        {
            int next = 1;
            while (next < line.Length - 1 && line[next].Z < place.Z)
                next++;
            var (from, to) = (line[next - 1], line[next]);
            return place + new Vector3(0, Space.Lerp(from.Height, to.Height, (place.Z - from.Z) / (to.Z - from.Z)), 0);
        };
    }

    /// <summary>A bend that the runner takes without a turn; positive degrees lead to the right.</summary>
    public void Curve(float length, float degrees)
    {
        float angle = float.DegreesToRadians(degrees),
            radius = length / angle;
        Course = place =>
        {
            float on = Math.Clamp(place.Z, 0, length),
                past = place.Z - on,
                turn = on / radius;
            var (sin, cos) = MathF.SinCos(turn);
            return new(radius - (radius - place.X) * cos + past * sin, place.Y, (radius - place.X) * sin + past * cos);
        };
        int steps = Math.Max(4, (int)MathF.Round(length / PathStep * 1.5f));
        Way(degrees, [.. Enumerable.Range(0, steps + 1).Select(i => Course(new(0, 0, length * i / steps)))]);
    }

    /// <summary>A corner that needs a turn, one path for each side: -1 leads left, 1 right, 0 straight on.</summary>
    public void Corner(float before, float after, params ReadOnlySpan<int> sides)
    {
        foreach (int side in sides)
            Way(side * 90, [Vector3.Zero, new(0, 0, before), side == 0 ? new(0, 0, before + after) : new(side * after, 0, before)]);
    }

    /// <summary>The road parts, one path for each side of its old direction.</summary>
    public void Parting(float before, float after, float degrees)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        foreach (int side in (int[])[-1, 1])
            Way(side * degrees, [Vector3.Zero, new(0, 0, before), new(side * sin * after, 0, before + cos * after)]);
    }

    void Way(float degrees, List<Vector3> points)
    {
        var path = points.ConvertAll(ToTrack);
        float length = 0;
        for (int i = 1; i < path.Count; i++)
            length += Vector3.Distance(path[i - 1], path[i]);
        _paths.Add(
            new()
            {
                SourcePath = path,
                GeneratedPath = [.. path],
                EstimatedPathLength = length,
                SourceLastYRot = degrees,
            }
        );
    }

    // What stands there

    /// <summary>
    /// Lays all that the action adds on hollow ground, as it would lie on a level road. Up on the banks it never hides the runner.
    /// </summary>
    public void Bank(Action<PieceMaker> add)
    {
        _isBanked = true;
        add(this);
        _isBanked = false;
    }

    /// <summary>
    /// All that the action adds melts before the camera together, and trembles together when the runner has just missed it. Otherwise
    /// a figure on the road would lose its head first.
    /// </summary>
    public static Action<PieceMaker> AsOne(Action<PieceMaker> add) =>
        piece =>
        {
            ref var solids = ref piece._solids[(int)Detail.Always];
            var others = solids;
            solids = [];
            add(piece);
            piece.Moving("Loose", 1).Add("Solid", Shape.Join(solids), default, on: null);
            solids = others;
        };

    /// <summary>
    /// Leaves room for something to see, which is another one each time. It stays empty on pieces that have something of their own there, or
    /// from which it would hide the road.
    /// </summary>
    /// <param name="width">Metres aside.</param>
    /// <param name="length">Metres along the road.</param>
    public void Room(RoomKind kind, float x, float ground, float z, float width, float length)
    {
        var ahead = Course(new(x, ground, z + 0.5f)) - Course(new(x, ground, z - 0.5f));
        _rooms.Add(
            new()
            {
                Kind = kind,
                Place = ToTrack(Course(new(x, ground, z))),
                Heading = float.RadiansToDegrees(MathF.Atan2(ahead.X, ahead.Z)),
                Width = width,
                Length = length,
            }
        );
    }

    public void Add(Shape solid, Detail from = Detail.Always)
    {
        if (_isBanked)
            _banked.Add(solid.Bend(place => Course(place with { Y = place.Y + Hollow!(place.X, place.Z) })));
        else
            _solids[(int)from].Add(solid.Bend(Course));
    }

    public void Add(Shape solid, float x, float y, float z, float turn = 0, Detail from = Detail.Always) =>
        Add((turn == 0 ? solid : solid.Turn(turn)).Move(x, y, z), from);

    /// <summary>Too thin to hide the runner: it does not melt before the camera.</summary>
    public void Rope(Shape rope) => _ropes.Add(rope.Bend(Course).Turn(180));

    /// <summary>A level sheet of running water.</summary>
    /// <param name="field">Metres of one wave.</param>
    public void Water(float left, float right, float height, float from, float to, float field = 2.5f)
    {
        Water(left, right, from, to, field, _ => height);
        // Only water below the road can be fallen into.
        if (left <= 0 && right >= 0 && height < 0)
            _waterLevel = MathF.Max(_waterLevel, height);
    }

    /// <summary>The runner splashes here, up to that height.</summary>
    public void Wet(float height) => _waterLevel = height;

    /// <summary>Running water that is not level across the way.</summary>
    /// <param name="field">Metres of one wave.</param>
    /// <param name="height">By the place aside.</param>
    public void Water(float left, float right, float from, float to, float field, Func<float, float> height)
    {
        float middle = (left + right) / 2;
        int columns = (int)MathF.Ceiling((right - left) / field),
            rows = (int)MathF.Ceiling((to - from) / field);
        var sheet = Carver.Sheet(right - left, to - from, columns, rows, (x, _) => height(x + middle)).Paint(Palette.Magic);
        _waters.Add(sheet.Move(middle, 0, (from + to) / 2).Bend(Course).Turn(180));
    }

    /// <summary>Polished ice, which mirrors what stands around it.</summary>
    public void Ice(Shape sheet, float x, float y, float z) => _ices.Add(sheet.Move(x, y, z).Bend(Course).Turn(180));

    /// <summary>Something flat that rides on the waves, laid where the water is.</summary>
    public void Foam(Shape foam) => _foams.Add(foam.Move(0, FoamLift, 0).Bend(Course).Turn(180));

    /// <summary>A light above the way: it has a halo, and lies for a moment on the passing runner.</summary>
    public void Lamp(Vector3 place, float radius, string color)
    {
        Halo(place, radius, color);
        When("Lamp", place, 2.5f - place.Z, _ => new TrackTriggerLamp { Light = Color.Hex(color) });
    }

    /// <summary>The soft light in the air around a lamp, as the coming runner sees it.</summary>
    /// <param name="reach">How many times farther its light lies on things.</param>
    public void Halo(Vector3 place, float radius, string color, float reach = 3)
    {
        const int rings = 6,
            sides = 9;
        _glimmers.Add(new(ToTrack(Course(place)), radius * reach, Color.Hex(color)));
        // Each disc adds a little light: together they have a soft edge.
        Vector3 Rim(int ring, int i)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
            return place + new Vector3(cos, sin, 0) * (radius * (ring + 1) / rings);
        }
        _halos.Add(
            Shape
                .Of(Enumerable.Range(0, rings).Select(ring => (Vector3[])[.. Enumerable.Range(0, sides).Select(i => Rim(ring, -i))]))
                .Paint(Color.Hex(color).Fade(0.035f))
                .Bend(Course)
        );
    }

    /// <summary>A faint floor of light in the air, for runners whom nothing can harm: where it is missing for long, they seem to run on nothing.</summary>
    public void Veil(float left, float right, float from, float to) =>
        _veils.Add(
            Shape
                .Of([
                    [new(left, 0, from), new(left, 0, to), new(right, 0, to), new(right, 0, from)],
                ])
                .Paint(Palette.Gold.Fade(0.32f))
                .Bend(Course)
        );

    /// <summary>A solid that stands in water, with the foam that breaks on it.</summary>
    public void AddInWater(Shape solid, float level, float x, float y, float z, float turn = 0)
    {
        var placed = solid.Turn(turn).Move(x, y, z);
        Add(placed);
        if (Waters.Around(Carver, placed, level) is { } foam)
            Foam(foam);
    }

    // What happens there

    /// <summary>Stands on its bottom's middle, at the height of the road there.</summary>
    public void Trigger(TrackTrigger trigger, Vector3 bottom, Vector3 size, DeathTypes death = DeathTypes.None, bool shakes = false) =>
        _volumes.Add(new(trigger, Course(bottom) + new Vector3(0, size.Y / 2, 0), size, death, shakes));

    /// <summary>The camera takes another view from a place on; without one, its usual view.</summary>
    public void View(float from, CameraTransition? view = null) =>
        _volumes.Add(new(TrackTrigger.CameraTransition, Course(new(0, 3, from)), new(8, 8, 1), View: view ?? new()));

    /// <summary>From here on the surroundings sound like that, or no longer like anything.</summary>
    /// <param name="sound">One of the sounds of places, or nothing.</param>
    public void Ambience(string sound) => _ambience = sound;

    /// <summary>Under a roof runner, beasts and cart darken. Thin roofs count as a little deeper, or nobody would see it.</summary>
    public void Shade(float from, float to) =>
        _volumes.Add(new(TrackTrigger.Shadow, Course(new(0, 2, (from + to) / 2)), new(9, 6, MathF.Max(to - from, 2.4f))));

    /// <summary>From a place on the sky shines less, or again as it does in the whole zone.</summary>
    public void Daylight(float from, float? share = null) =>
        When("Daylight", new(0, 0, from), -from, _ =>
            share is { } value
                ? new TrackTriggerSetSkyboxSunlight
                {
                    SetSunlight = TrackTriggerSetSkyboxSunlight.SetSunlightType.CustomValue,
                    CustomSunlightValue = value,
                }
                : new TrackTriggerSetSkyboxSunlight()
        );

    /// <summary>Something that is heard as the runner passes.</summary>
    /// <param name="sound">One of the sounds of places.</param>
    public void Heard(string sound, Vector3 place, float volume = 0.6f) => Heard(sound, place, volume, Carries);

    /// <summary>The voice of something in the way.</summary>
    /// <param name="sound">One of the sounds of places.</param>
    public void Warn(string sound, Vector3 place) => Heard(sound, place, 1, Warns);

    void Heard(string sound, Vector3 place, float volume, float carries) => When("Sound", place, carries + Earlier, spot =>
        {
            var clip = Speaker(spot, sound, carries);
            return new TrackTriggerAmbientSoundAlpha
            {
                SoundType = TrackTriggerAmbient.Type.Start,
                Sound = clip,
                Volume = volume,
            };
        });

    /// <summary>Water that falls or leaps at a place.</summary>
    public void Rushing(Vector3 place, float volume = 0.7f) => When("Water", place, Carries + Earlier, spot =>
        {
            Speaker(spot, "waterfall", Carries);
            spot.Get<AudioSource>()!.LeavesOut = MathF.Abs(place.X * 0.62f + place.Z * 0.38f) % 1;
            return new TrackTriggerAmbientWaterAlpha { SoundType = TrackTriggerAmbient.Type.Start, Volume = volume };
        });

    static readonly PerGame<Dictionary<string, Sound>> _sounds = new(() => []);

    /// <summary>Made once, so that a zone carries it once.</summary>
    internal static Sound SoundOf(string place)
    {
        if (!_sounds.Value.TryGetValue(place, out var sound))
            _sounds.Value[place] = sound = SoundLibrary.Make(PlaceSounds.All.First(s => s.Name == place));
        return sound;
    }

    static Sound Speaker(SceneObject spot, string sound, float carries)
    {
        var clip = SoundOf(sound);
        spot.Add(
            new AudioSource
            {
                Clip = clip,
                Loop = true,
                PlayOnStart = false,
                SpatialBlend = 1,
                MinDistance = carries / 6,
                MaxDistance = carries,
            }
        );
        return clip;
    }

    /// <summary>Something light comes loose when the runner is near, now and then.</summary>
    /// <param name="ahead">Metres before the piece.</param>
    public void Flurry(Vector3 place, Func<ParticleSystem> what, float chance = 0.6f, float ahead = 10) =>
        When("Flurry", place, ahead, spot => new TrackTriggerActivateParticles
        {
            ParticleSystemInfos = [new() { ChanceToActivate = chance, ParticleSys = spot.Add(what()) }],
        });

    /// <summary>Gives the sky another look as the runner passes the beginning of the piece.</summary>
    public void Sky(Func<Material> look) => When("Sky", default, 0, spot =>
        {
            var sky = Child(spot, "Look");
            sky.Add(
                new MeshRenderer
                {
                    SharedMaterial = look(),
                    CastsShadow = false,
                    Mesh = new(),
                }
            );
            return new TrackTriggerSetSkyboxTexture { zoneSkybox = sky };
        });

    /// <param name="ahead">Metres before the beginning of the piece; negative ones lie on it.</param>
    void When(string name, Vector3 place, float ahead, Func<SceneObject, TrackPieceTrigger> make) =>
        _events.Add((name, Course(place), spot =>
            {
                var trigger = make(spot);
                trigger.TriggerDistance = ahead;
                return trigger;
            }));

    /// <summary>Stands ready for the runner, and is gone when he has entered the zone: he takes it along, or has no more use for it.</summary>
    public void Waiting(Shape solid, Vector3 place) => _waiting.Add((solid, Course(place)));

    /// <summary>A named place that the game looks up. Heading 0 looks along the road.</summary>
    public void Mark(string mark, Vector3 place, float heading = 0) => _marks.Add((mark, place, heading));

    /// <summary>Something that never rests.</summary>
    public Mover Moving(string part, float seconds) => Keep(new(part, seconds, Wrap.Loop));

    /// <summary>Something that moves once, when the runner has come that far; faster for a faster runner.</summary>
    public Mover MovingFrom(float place, string part, float seconds) =>
        Keep(new(part, seconds, Wrap.Once, TrackTrigger.AnimationStart) { Box = (new(0, 3, place), new(8, 8, 1)) });

    /// <summary>Something that moves once, when the runner is still some metres before the piece.</summary>
    public Mover MovingBefore(float ahead, string part, float seconds) =>
        Keep(new(part, seconds, Wrap.Once, TrackTrigger.AnimationStart) { Ahead = ahead });

    /// <summary>Something that the runner stumbles on, and that gives way.</summary>
    public Mover Stumble(Vector3 bottom, Vector3 size, string part, float seconds) =>
        Keep(new(part, seconds, Wrap.Once, TrackTrigger.Stumble) { Box = (bottom + new Vector3(0, size.Y / 2, 0), size) });

    Mover Keep(Mover mover)
    {
        _movers.Add(mover);
        return mover;
    }

    // Building

    /// <summary>Turns the solids into meshes. Needs no running game, so many pieces can bake side by side.</summary>
    public void Bake()
    {
        _meshes = new Mesh[_solids.Length];
        var among = Foothold;
        if (_ices.Count > 0)
        {
            among = Shape.Join(_ices);
            _ice = among.ToMesh(name + " ice", IceShadeReach, Shape.Join(_solids[0].Concat(_banked)).Turn(180));
        }
        for (int i = 0; i < _solids.Length; i++)
        {
            if (_solids[i].Count == 0)
                continue;
            var solid = Shape.Join(_solids[i]).Turn(180);
            _meshes[i] = solid.ToMesh($"{name} {(Detail)i}", ShadeReach, among);
            foreach (var glimmer in _glimmers)
                glimmer.LightUp(_meshes[i]!);
            among = among is null ? solid : among + solid;
        }
        _overheads = Array.ConvertAll(_meshes, mesh => mesh is null ? null : Sightline.TakeOverhead(mesh, _paths));
        if (_banked.Count > 0)
            _meshes[0]!.Add(Shape.Join(_banked).Turn(180).ToMesh(name + " banked", ShadeReach, among));
        var obstacles = _volumes
            .Where(v => v.Trigger == TrackTrigger.Obstacle)
            .Select(v => (Middle: ToTrack(v.Middle), Half: v.Size / 2))
            .Select(v => (v.Middle - v.Half, v.Middle + v.Half))
            .ToList();
        if (_meshes[0] is { } always)
            _loose = Loose.Take(always, obstacles);
        foreach (var mover in _movers)
            mover.Bake(_paths);
        if (_ropes.Count > 0)
            _rope = Shape.Join(_ropes).ToMesh(name + " rope");
        if (_waters.Count > 0)
            _water = Shape.Join(_waters).ToMesh(name + " Water");
        // Baked apart: what lies on the water must not shade it.
        if (_foams.Count > 0 && Shape.Join(_foams).ToMesh(name + " foam", reach: 0.01f) is var foam)
        {
            if (_water is null)
                _water = foam;
            else
                _water.Add(foam);
        }
        if (_halos.Count > 0)
            _halo = Shape.Join(_halos).Turn(180).ToMesh(name + " halo", reach: 0.01f);
        if (_veils.Count > 0)
            _veil = Shape.Join(_veils).Turn(180).ToMesh(name + " veil", reach: 0.01f);
        if (_waiting.Count > 0)
            _waitingMesh = Shape.Join(_waiting.Select(w => w.Solid.Move(w.Place))).Turn(180).ToMesh(name + " waiting");
        if (Foothold is null)
            _glow = RoadOfLight.Make(name, _paths, Hollow);
        var solids = Solids();
        _rooms.RemoveAll(room => !RoomRules.IsFree(room, _paths, solids));
    }

    /// <summary>Where the finished piece would cover the player's view.</summary>
    /// <remarks>Whatever may come into the free rooms counts, too.</remarks>
    public IEnumerable<string> ViewFaults() => Sightline.Faults(name, _paths, Solids().Concat(_rooms.SelectMany(RoomRules.Fill)));

    List<Mesh> Solids() => [.. _meshes.Append(_loose).OfType<Mesh>()];

    /// <summary>Every corner of all that stands here, in all of its poses.</summary>
    internal IEnumerable<Vector3> Corners() =>
        _meshes
            .Concat(_overheads)
            .Append(_rope)
            .OfType<Mesh>()
            .SelectMany(static mesh => mesh.Positions)
            .Select(ToTrack)
            .Concat(_movers.SelectMany(static mover => mover.Corners()));

    public int TriangleCount(Detail upTo) =>
        _meshes
            .Take((int)upTo + 1)
            .Concat(_overheads.Take((int)upTo + 1))
            .Append(_loose)
            .Append(_rope)
            .Append(_water)
            .Append(_ice)
            .Sum(m => m?.TriangleCount ?? 0) + _movers.Sum(m => m.TriangleCount);

    /// <summary>The template, made of what <see cref="Bake"/> left.</summary>
    public SceneObject Assemble()
    {
        var piece = new SceneObject(name);
        var info = piece.Add(new TrackPieceInfo { Paths = _paths, WaterLevel = _waterLevel });
        AddMeshes(piece, info);
        AddLight(piece, info);
        if (_rooms.Count > 0)
            piece.Add(new RoomList { All = _rooms });
        if (Hollow is { } height)
        {
            var ground = Child(piece, "Ground");
            ground.Layer = GroundLayer;
            info.TieToGroundCollider = ground.Add(new MeshCollider { Mesh = Ground(height) });
        }
        if (_ambience is not null)
            info.Triggers.Add(piece.Add(Surroundings(_ambience)));
        foreach (var (what, place, make) in _events)
        {
            var spot = Child(piece, what);
            spot.LocalPosition = ToTrack(place);
            info.Triggers.Add(spot.Add(make(spot)));
        }
        foreach (var mover in _movers)
        {
            var node = Child(piece, mover.Name);
            node.LocalAngles = new(0, 180, 0);
            mover.Assemble(node, info);
        }
        foreach (var (mark, place, heading) in _marks)
        {
            var spot = Child(piece, mark);
            (spot.LocalPosition, spot.LocalAngles) = (ToTrack(place), new(0, heading + 180, 0));
        }
        foreach (var volume in _volumes)
        {
            var box = Child(piece, volume.Trigger.ToString());
            box.LocalPosition = ToTrack(volume.Middle);
            box.Add(new BoxCollider { Size = volume.Size });
            box.Add(
                new TrackPieceCollisionInfo
                {
                    Trigger = volume.Trigger,
                    DeathType = volume.Death,
                    ShakeCamera = volume.Shakes,
                    Transition = volume.View,
                }
            );
        }
        return piece;
    }

    void AddMeshes(SceneObject piece, TrackPieceInfo info)
    {
        for (int i = 0; i < _meshes.Length; i++)
        {
            if (_meshes[i] is not { } mesh)
                continue;
            var shown = Show(piece, ((Detail)i).ToString(), mesh, Materials.Solid);
            info.Renderers.Add(shown);
            if (_overheads[i] is { } overhead)
                info.Renderers.Add(Show(shown.Object, "Overhead", overhead, Materials.Melting));
            if (i == (int)Detail.Medium)
                info.MediumQualityObjects.Add(shown.Object);
            if (i == (int)Detail.High)
                info.HighQualityObjects.Add(shown.Object);
        }
        if (_loose is not null)
            info.Renderers.Add(Show(piece, "Loose", _loose, Materials.Solid));
        if (_rope is not null)
            info.Renderers.Add(Show(piece, "Rope", _rope, Materials.Solid));
        if (_ice is not null)
            info.Renderers.Add(Show(piece, "Ice", _ice, Materials.Ice, castsShadow: false));
        if (_water is not null)
            info.Renderers.Add(Show(piece, "Water", _water, Materials.Water, castsShadow: false));
    }

    /// <summary>What shines, and what only waits for the runner.</summary>
    void AddLight(SceneObject piece, TrackPieceInfo info)
    {
        if (_halo is not null)
            Show(piece, "Halo", _halo, Materials.Light, castsShadow: false);
        if (_glow is not null)
        {
            var road = Show(piece, "Light", _glow, Materials.Solid, castsShadow: false).Object;
            road.Active = false;
            info.InvincibleObjects.Add(road);
        }
        if (_veil is not null)
        {
            var floor = Show(piece, "Veil", _veil, Materials.Light, castsShadow: false).Object;
            floor.Active = false;
            info.InvincibleEffects.Add(floor);
        }
        if (_waitingMesh is not null)
        {
            var ready = Show(piece, "Ready", _waitingMesh, Materials.Solid);
            info.Renderers.Add(ready);
            info.EnterZoneEvent = piece.Add(new TrackEvent { ObjectsToDisable = [ready.Object] });
        }
    }

    /// <param name="sound">Empty for silence.</param>
    static TrackTriggerAmbientPersistent Surroundings(string sound) =>
        new()
        {
            // A little into the piece, so that the runner also passes it where a run begins.
            TriggerDistance = -2,
            SoundType = sound.Length > 0 ? TrackTriggerAmbient.Type.Start : TrackTriggerAmbient.Type.Stop,
            Sound = sound.Length > 0 ? SoundOf(sound) : null,
            Loop = true,
            FadeTime = 1.5f,
            Volume = AmbienceVolume,
        };

    static MeshRenderer Show(SceneObject parent, string name, Mesh mesh, Material material, bool castsShadow = true) =>
        Child(parent, name)
            .Add(
                new MeshRenderer
                {
                    Mesh = mesh,
                    SharedMaterial = material,
                    CastsShadow = castsShadow,
                }
            );

    /// <summary>Reaches a little beyond the piece, so that nobody falls between two, but not below the first coin of the next.</summary>
    Mesh Ground(Func<float, float, float> height)
    {
        const float half = 3,
            beyond = 0.2f;
        var path = _paths[0].SourcePath;
        // On a slope the path is longer than the ground below it.
        float length = path.Zip(path.Skip(1), static (a, b) => ((b - a) with { Y = 0 }).Length()).Sum() + 2 * beyond;
        var sheet = Carver
            .Sheet(half * 2, length, 12, (int)MathF.Ceiling(length), (x, z) => height(x, z + length / 2 - beyond), 0)
            .Move(0, 0, length / 2 - beyond);
        Vector3[] corners = [.. sheet.Bend(Course).Turn(180).Triangles()];
        Mesh ground = new()
        {
            Name = name + " Ground",
            Positions = corners,
            Normals = new Vector3[corners.Length],
            Colors = new uint[corners.Length],
        };
        ground.Measure();
        return ground;
    }

    internal static SceneObject Child(SceneObject parent, string name)
    {
        var child = new SceneObject(name);
        child.SetParent(parent, keepWorld: false);
        return child;
    }

    /// <summary>Pieces run along -z.</summary>
    static Vector3 ToTrack(Vector3 place) => new(-place.X, place.Y, -place.Z);
}
