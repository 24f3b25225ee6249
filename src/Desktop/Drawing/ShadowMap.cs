using System.Runtime.CompilerServices;

namespace Desktop;

/// <summary>
/// Tells what stands in shadow. The shadows of still things are kept, and a share of them is drawn anew for each picture; what moves
/// near the camera has a small, fine map of its own, which is always fresh.
/// </summary>
public sealed class ShadowMap : IDisposable
{
    /// <summary>Pictures until all shadows of still things are new.</summary>
    const int Shares = 8;

    /// <summary>Metres from the camera down to the path.</summary>
    const float Drop = 4;

    /// <summary>How far the wanted middle may leave the kept one, as a share of the radius; after a cut all is drawn at once.</summary>
    const float Slack = 0.35f;

    /// <summary>The fine map: points along a side, metres to its edge, and how far ahead figures are looked for.</summary>
    const int FineSize = 512;
    const float FineRadius = 4,
        FineReach = 10;

    readonly record struct Caster(MeshRenderer Renderer, CardMesh Mesh);

    readonly CardProgram _solids = new("Shadow"),
        _figures = new("Shadow", "BONES");
    readonly Sieve? _sieve = Gl.IsSoftware ? new() : null;
    readonly List<Caster> _still = [],
        _moving = [],
        _share = [];
    SunSheet _next;
    Vector3 _wanted,
        _sunWay;
    int _done;

    /// <param name="size">Points along a side.</param>
    /// <param name="radius">Metres from the middle of the mapped land to its edge.</param>
    /// <param name="isHard">Shadows end in steps.</param>
    public ShadowMap(int size, float radius, bool isHard)
    {
        (Land, _next) = (new(size, radius, isHard), new(size, radius, isHard));
        Near = new(FineSize, FineRadius, isHard);
    }

    /// <summary>The shadows of all that stands still.</summary>
    public SunSheet Land { get; private set; }

    /// <summary>Those of what moves near the camera.</summary>
    public SunSheet Near { get; }

    /// <summary>Looks from the sun at the land before a camera.</summary>
    public void Draw(Camera camera, in Eye eye, Vector3 sunWay, CardStore<Mesh, CardMesh> meshes, Motion motion)
    {
        foreach (var program in (ReadOnlySpan<CardProgram>)[_solids, _figures])
        {
            program.Use();
            program.Set("time", (float)(World.Current.Clock.Now % 3600));
        }
        Near.Begin(sunWay, MiddleOfFigures(camera, eye));
        _moving.Clear();
        foreach (var renderer in MeshRenderer.All)
            if (Moves(renderer, motion) && Casts(renderer, camera.Layers, meshes, Near, out var card))
                _moving.Add(new(renderer, card));
        Draw(Near, _moving, 0, _moving.Count, motion);

        var ahead = Space.Unit(camera.Object.Forward with { Y = 0 });
        var wanted = camera.Object.Position + ahead * Land.Radius * 0.85f - Vector3.UnitY * Drop;
        var step = wanted - _wanted;
        _wanted = wanted;
        if (sunWay != _sunWay || (wanted - Land.Middle).Length() > Land.Radius * Slack)
        {
            _sunWay = sunWay;
            Begin(camera, wanted, meshes, motion);
            Draw(_next, _still, 0, _still.Count, motion);
            (Land, _next, _done, step) = (_next, Land, Shares, default);
        }
        if (_done == Shares)
        {
            // It will be shown from so many pictures on, for as many.
            Begin(camera, wanted + step * (1.5f * Shares), meshes, motion);
            return;
        }
        Draw(_next, _still, _still.Count * _done / Shares, _still.Count * (_done + 1) / Shares, motion);
        if (++_done == Shares)
            (Land, _next) = (_next, Land);
    }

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

    /// <summary>Draws some of the casters into a sheet.</summary>
    void Draw(SunSheet sheet, List<Caster> casters, int from, int to, Motion motion)
    {
        _share.Clear();
        // Since they were chosen, some may have gone.
        for (int i = from; i < to; i++)
            if (casters[i].Renderer is { IsOn: true, Mesh.IsDestroyed: false })
                _share.Add(casters[i]);
        if (_share.Count == 0)
            return;
        sheet.Open();
        foreach (var program in (ReadOnlySpan<CardProgram>)[_solids, _figures])
        {
            program.Use();
            program.Set("clip", sheet.Sun.Clip);
        }
        if (_sieve is not null)
        {
            _sieve.Clear();
            for (int i = 0; i < _share.Count; )
            {
                int end = i + Together(i);
                for (int copy = 0; i < end; i++, copy++)
                    _share[i].Mesh.SiftOutline(_sieve, _share[i].Renderer.Mesh!, copy, motion.Of(_share[i].Renderer.Object), sheet.Sun);
                _sieve.EndPart();
            }
            _sieve.Load();
        }
        for (int i = 0; i < _share.Count; )
            i += Draw(i, motion);
    }

    int Together(int first)
    {
        int count = 1;
        while (
            _share[first].Mesh.IsSmall
            && first + count < _share.Count
            && count < Motion.MostBones
            && ReferenceEquals(_share[first + count].Mesh, _share[first].Mesh)
        )
        {
            count++;
        }
        return count;
    }

    /// <summary>Draws a thing with all equal ones that follow it, and returns how many they were.</summary>
    int Draw(int first, Motion motion)
    {
        var (renderer, mesh) = _share[first];
        int count = Together(first);
        if (_sieve?.HasNext() == false)
            return count;
        var program = count > 1 || renderer is SkinnedRenderer ? _figures : _solids;
        program.Use();
        if (count == 1)
            motion.Place(program, renderer);
        else
        {
            for (int i = 0; i < count; i++)
                motion.Gather(i, _share[first + i].Renderer.Object);
            motion.PlaceAll(program, count);
        }
        mesh.DrawOutline(renderer.Mesh!, count, _sieve);
        return count;
    }

    public void Dispose()
    {
        _solids.Dispose();
        _figures.Dispose();
        _sieve?.Dispose();
        Land.Dispose();
        _next.Dispose();
        Near.Dispose();
    }
}
