using System.Runtime.CompilerServices;

namespace Desktop;

/// <summary>
/// Tells what stands in shadow. The shadows of still things are kept, and a strip of them is drawn anew for each picture; what moves
/// near the camera has a small, fine map of its own, which is always fresh.
/// </summary>
public sealed class ShadowMap : IDisposable
{
    /// <summary>Pictures until all shadows of still things are new: usually, and after a bend, when the kept ones soon end.</summary>
    const int Strips = 16,
        FewStrips = 8;

    /// <summary>Metres from the camera down to the path.</summary>
    const float Drop = 4;

    /// <summary>How far the wanted middle may leave the kept one, as a share of the radius, before there is haste; and after a cut all is drawn at once.</summary>
    const float Slack = 0.35f,
        Cut = 1.6f;

    /// <summary>The fine map: metres to its edge, and how far ahead figures are looked for.</summary>
    const float FineRadius = 4,
        FineReach = 10;

    readonly record struct Caster(MeshRenderer Renderer, CardMesh Mesh) : IPlaced<Caster>
    {
        public bool ShowsBacks => false;
        public float Farthest => float.MaxValue;

        public bool IsLike(in Caster other) => ReferenceEquals(Mesh, other.Mesh);
    }

    readonly CardProgram _solids = new("Shadow"),
        _figures = new("Shadow", "BONES");
    readonly List<Caster> _still = [];
    readonly Batches<Caster> _casters;
    SunSheet _next;
    World? _world;
    Vector3 _wanted,
        _sunWay;
    int _done,
        _strips = Strips;

    /// <summary>A strip is still to be drawn for this picture.</summary>
    bool _waits;

    /// <param name="size">Points along a side.</param>
    /// <param name="radius">Metres from the middle of the mapped land to its edge.</param>
    /// <param name="fine">Points along a side of the fine map.</param>
    /// <param name="isHard">Shadows end in steps.</param>
    public ShadowMap(int size, float radius, int fine, bool isHard, Motion motion)
    {
        _casters = new(motion, outlines: true);
        (Land, _next) = (new(size, radius, isHard), new(size, radius, isHard));
        Near = new(fine, FineRadius, isHard);
    }

    /// <summary>The shadows of all that stands still.</summary>
    public SunSheet Land { get; private set; }

    /// <summary>Those of what moves near the camera.</summary>
    public SunSheet Near { get; }

    /// <summary>Whether a shadow may fall into a ball: everywhere else the sun shines.</summary>
    public bool Holds(Vector3 middle, float radius) => Land.Holds(middle, radius) || Near.Holds(middle, radius);

    /// <summary>Looks from the sun at the land before a camera.</summary>
    public void Draw(Camera camera, in Eye eye, Vector3 sunWay, CardStore<Mesh, CardMesh> meshes, Motion motion)
    {
        foreach (var program in (ReadOnlySpan<CardProgram>)[_solids, _figures])
        {
            program.Use();
            program.Set("time", (float)(World.Current.Clock.Now % 3600));
        }
        Near.Begin(sunWay, MiddleOfFigures(camera, eye));
        Near.Open(0, 1);
        _casters.Things.Clear();
        foreach (var renderer in MeshRenderer.All)
            if (Moves(renderer, motion) && Casts(renderer, camera.Layers, meshes, Near, out var card))
                _casters.Things.Add(new(renderer, card));
        Draw(Near, Near.Sun);

        var ahead = Space.Unit(camera.Object.Forward with { Y = 0 });
        var wanted = camera.Object.Position + ahead * Land.Radius * 0.85f - Vector3.UnitY * Drop;
        var step = wanted - _wanted;
        _wanted = wanted;
        float off = (wanted - Land.Middle).Length();
        if (sunWay != _sunWay || off > Land.Radius * Cut || World.Current != _world)
        {
            _sunWay = sunWay;
            _world = World.Current;
            _strips = 1;
            step = default;
            Begin(camera, wanted, meshes, motion);
        }
        else if (off > Land.Radius * Slack && _strips == Strips)
        {
            _strips = FewStrips;
            Begin(camera, wanted + step * FewStrips, meshes, motion);
        }
        else if (_done == _strips)
        {
            _strips = Strips;
            // The new map will be shown after this many pictures, for as many more: its middle lies where the camera will be then.
            Begin(camera, wanted + step * (1.5f * Strips), meshes, motion);
            return;
        }
        _waits = true;
        // What is drawn at once is wanted at once.
        if (_strips == 1)
            GoOn();
    }

    /// <summary>
    /// Draws the next strip of the shadows of still things. It comes last in a picture: a driver without a graphics card has all else to
    /// paint by then.
    /// </summary>
    public void GoOn()
    {
        if (!_waits)
            return;
        _waits = false;
        DrawStrip();
        if (++_done == _strips)
            (Land, _next) = (_next, Land);
    }

    /// <summary>Chooses what the next map will show.</summary>
    void Begin(Camera camera, Vector3 middle, CardStore<Mesh, CardMesh> meshes, Motion motion)
    {
        _next.Begin(_sunWay, middle);
        _still.Clear();
        _done = 0;
        foreach (var renderer in MeshRenderer.All)
            if (
                Casts(renderer, camera.Layers, meshes, _next, out var card)
                && !(Moves(renderer, motion) && Near.Holds(renderer.Object.Position, 0))
            )
                _still.Add(new(renderer, card));
        // Small equal things come together, to be drawn at once.
        _still.Sort(static (a, b) => RuntimeHelpers.GetHashCode(a.Mesh).CompareTo(RuntimeHelpers.GetHashCode(b.Mesh)));
    }

    void DrawStrip()
    {
        var sun = _next.Open(_done, _strips);
        _casters.Things.Clear();
        foreach (var caster in _still)
        {
            // Since they were chosen, some may have gone.
            if (caster.Renderer is not { IsOn: true, Mesh.IsDestroyed: false })
                continue;
            var (middle, radius) = caster.Mesh.BallOf(caster.Renderer);
            if (sun.SeesWay(middle, radius))
                _casters.Things.Add(caster);
        }
        Draw(_next, sun);
    }

    static bool Moves(MeshRenderer renderer, Motion motion) => renderer is SkinnedRenderer || motion.HasMoved(renderer.Object);

    static bool Casts(MeshRenderer renderer, int layers, CardStore<Mesh, CardMesh> meshes, SunSheet sheet, out CardMesh card)
    {
        card = null!;
        if (!renderer.CastsShadow || !Scenery.IsSeen(renderer, layers, out var mesh, out var material) || Scenery.IsSeeThrough(material))
            return false;
        card = meshes.Of(mesh);
        var (middle, radius) = card.BallOf(renderer);
        return sheet.Holds(middle, radius);
    }

    /// <summary>The place around which most of what moves before the camera stands.</summary>
    static Vector3 MiddleOfFigures(Camera camera, in Eye eye)
    {
        Vector3 sum = default;
        int count = 0;
        foreach (var renderer in MeshRenderer.All)
        {
            if (renderer is not SkinnedRenderer || (camera.Layers & 1 << renderer.Object.Layer) == 0)
                continue;
            var place = renderer.Object.Position;
            if ((place - eye.Place).LengthSquared() > FineReach * FineReach || !eye.Sees(place, 1))
                continue;
            sum += place;
            count++;
        }
        return count > 0 ? sum / count : eye.Place + eye.Ahead * FineRadius;
    }

    /// <summary>Draws the gathered casters into an open sheet.</summary>
    /// <param name="sun">What it sees of them.</param>
    void Draw(SunSheet sheet, in Eye sun)
    {
        _casters.Sift(sun);
        foreach (var program in (ReadOnlySpan<CardProgram>)[_solids, _figures])
        {
            program.Use();
            program.Set("clip", sheet.Sun.Clip);
        }
        foreach (ref readonly var batch in _casters.Seen)
        {
            var program = batch.Count > 1 || _casters.Things[batch.First].Renderer is SkinnedRenderer ? _figures : _solids;
            program.Use();
            _casters.Draw(batch, program);
        }
        Rlgl.DisableScissorTest();
    }

    public void Dispose()
    {
        _solids.Dispose();
        _figures.Dispose();
        _casters.Dispose();
        Land.Dispose();
        _next.Dispose();
        Near.Dispose();
    }
}
