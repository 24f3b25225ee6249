using System.Text;

namespace Zephyrine;

/// <summary>What stands beside the classic road.</summary>
public enum SceneryType
{
    kSceneryTypeUnknown,
    kSceneryTypeTree,
    kSceneryTypeRock,
    kSceneryTypeCliff,
    kSceneryTypeGroundPatch,
    kSceneryTypeSanctorHead,
}

/// <summary>One thing beside the classic road; it moves along with the runner from square to square.</summary>
public sealed class ZP1_SceneryElement : Component
{
    public SceneryType Type;

    /// <summary>Its shapes, one of which stands on each square.</summary>
    public List<Mesh> Shapes = [];

    /// <summary>A sight so rare that players tell their friends.</summary>
    public bool IsRare;

    /// <summary>The square that it holds, or none.</summary>
    [Live]
    public (int X, int Z)? Quadrant;

    /// <summary>When it last gave a square back; see <see cref="ClassicSights"/>.</summary>
    [Live]
    internal int LeftAt;
}

/// <summary>Keeps the land around the eye filled with trees, rocks and ruins, but for the squares under the road.</summary>
public sealed class ZP1_SceneryManager : Component
{
    const int GridCount = 19,
        Reach = GridCount / 2;
    const float Stray = 10;

    /// <summary>From the middle of the road to the middle of a sight, and how far that turns from the coming runner towards the road.</summary>
    const float ToSight = 41,
        SightTurn = 0.25f;

    /// <summary>Metres that a sight reaches in any direction.</summary>
    const float SightRadius = 3;

    /// <summary>The share of places where something stands: usually, and while a frame takes longer than SlowPicture.</summary>
    const float Density = 0.25f,
        SparseDensity = 0.1f,
        SlowPicture = 0.02f;

    /// <summary>How many of twenty-one things are of each kind.</summary>
    static readonly (int Share, string[] Models)[] _kinds =
    [
        (11, ["treeAlone", "treeAlone2", "treeAlone3", "treeAlone4"]),
        (4, ["rock", "rock2", "rock3"]),
        (2, ["cliff", "cliff2", "cliff3"]),
        (2, ["overgrowthTrees"]),
        (1, ["sanctorHead"]),
        (1, ["groundPatchSanctor"]),
    ];

    /// <summary>Great stone heads stand here and watch the runner set off.</summary>
    static readonly (int X, int Z)[] _watches = [(-1, 5), (1, 6), (-1, 8), (1, 9)];

    static readonly PerGame<ZP1_SceneryManager?> _instance = new();
    public static ZP1_SceneryManager? Instance => _instance.Value;

    readonly List<ZP1_SceneryElement> _elements = [];
    readonly HashSet<(int X, int Z)> _road = [],
        _shownRoad = [],
        _held = [];
    readonly List<(ZP1_PathElement Tile, PathDirection Origin)> _new = [];
    ClassicSights _sights = null!;
    RandomStream _dice = null!;
    (int X, int Z)? _last;

    static float ObjectDensity => PictureRate.Instance.PictureTime > SlowPicture ? SparseDensity : Density;

    static Random Random => World.Current.Random;

    protected override void Created()
    {
        _instance.Value = this;
        int seed = 0;
        for (int i = 0; i < GridCount * GridCount; i++)
        {
            int pick = Random.Next(_kinds.Sum(k => k.Share)),
                kind = 0;
            seed = seed * 31 + pick;
            while (pick >= _kinds[kind].Share)
                pick -= _kinds[kind++].Share;
            var models = _kinds[kind].Models;
            if (ClassicPools.Template("Trees/" + models[Random.Next(models.Length)]) is not { } template)
                continue;
            var made = SceneObject.Instantiate(template, Object);
            made.Active = false;
            _elements.Add(made.Get<ZP1_SceneryElement>()!);
        }
        _dice = new(seed);
        _sights = new(ClassicPools.Template("Sights") is { } sights ? SceneObject.Instantiate(sights, Object) : null, _dice);
        _elements.AddRange(_sights.All);
    }

    public void Reset(ZP1_PathElement pathRoot)
    {
        _last = null;
        foreach (var element in _elements)
            Retire(element);
        _sights.Begin();
        var heads = _elements.Where(static e => e.Type == SceneryType.kSceneryTypeSanctorHead);
        foreach (var (head, (x, z)) in heads.Zip(_watches))
        {
            Put(head, x, z);
            head.Object.Position = new Vector3(x, 0, z) * (ZP1_PathElement.Grid / ZP1_MovingObject.UnitsPerMetre);
            (head.Object.LocalAngles, head.Object.Active) = (default, true);
        }
        Simulate(pathRoot);
    }

    void Retire(ZP1_SceneryElement element)
    {
        (element.Quadrant, element.Object.Active) = (null, false);
        _sights.Leave(element);
    }

    static (int X, int Z) SquareOf(Vector3 place) =>
        ((int)MathF.Round(place.X / ZP1_PathElement.Grid), (int)MathF.Round(place.Z / ZP1_PathElement.Grid));

    /// <summary>Moves things from behind the camera to land that comes into view.</summary>
    public void Simulate(ZP1_PathElement pathRoot)
    {
        _road.Clear();
        _shownRoad.Clear();
        Mark(pathRoot, PathDirection.kPathDirectionNone);
        // A tree on a square of the road stays until the road is seen there.
        foreach (var element in _elements)
            if (element.Quadrant is { } place && _shownRoad.Contains(place))
                Retire(element);
        foreach (var (tile, origin) in _new)
            if (_sights.IsDue)
                AddSight(tile, origin);
        _new.Clear();
        var here = SquareOf(ZP1_GameCamera.SharedInstance!.Position);
        if (here == _last)
            return;
        _last = here;
        _sights.Pass();
        _held.Clear();
        // A road may wind back to where it was. Nobody sees what goes behind the eye.
        var eye = ZP1_GameCamera.SharedInstance!.Object;
        foreach (var sight in _sights.All)
            if (sight.Object.Active && Vector3.Dot(sight.Object.Position - eye.Position, eye.Forward) < -SightRadius)
                Retire(sight);
        int next = 0,
            count = _elements.Count - _sights.All.Count;
        for (int i = 0; i < _elements.Count; i++)
        {
            if (_elements[i].Quadrant is not { } at)
                continue;
            if (Math.Abs(at.X - here.X) > Reach || Math.Abs(at.Z - here.Z) > Reach)
                Retire(_elements[i]);
            // Sights hold no square: the road's random numbers must be drawn as they would be without them.
            else if (i < count)
                _held.Add(at);
        }
        for (int x = here.X - Reach; x <= here.X + Reach; x++)
        for (int z = here.Z - Reach; z <= here.Z + Reach; z++)
        {
            // Nothing stands around the gate.
            if (_held.Contains((x, z)) || _road.Contains((x, z)) || x is >= -1 and <= 1 && z is >= -2 and <= 4)
                continue;
            while (next < count && _elements[next].Quadrant is not null)
                next++;
            if (next == count)
                return;
            Put(_elements[next], x, z);
        }
    }

    /// <summary>Puts a sight on the square beside plain road, unless something stands there or it would hide the road behind a corner.</summary>
    void AddSight(ZP1_PathElement tile, PathDirection origin)
    {
        // A tree right before it would hide it.
        if (!tile.Type.IsPlain() || tile.HasObstacles || tile.GetPath(origin) is { HasTrees: true })
            return;
        var ahead = PathShapes.Way(PathShapes.GetOpposite(origin));
        var aside = PathShapes.Way(PathShapes.Clockwise(origin)) * (_dice.Value < 0.5f ? 1 : -1);
        if (!IsFree(aside) && !IsFree(aside = -aside) || _sights.Choose() is not { } sight)
            return;
        // Plants would stand in it.
        tile.ClearShore();
        sight.Quadrant = SquareOf(tile.Position + aside * ZP1_PathElement.Grid);
        sight.Object.Position = (tile.Position + aside * ToSight) / ZP1_MovingObject.UnitsPerMetre;
        sight.Object.Forward = ahead + aside * SightTurn;
        sight.Object.Active = true;

        bool IsFree(Vector3 side)
        {
            var beside = tile.Position + side * ZP1_PathElement.Grid;
            var square = SquareOf(beside);
            if (_road.Contains(square) || _road.Contains(SquareOf(beside + ahead * ZP1_PathElement.Grid)))
                return false;
            foreach (var element in _elements)
                if (element.Quadrant == square && element.Object.Active)
                    return false;
            return true;
        }
    }

    void Put(ZP1_SceneryElement element, int x, int z)
    {
        element.Quadrant = (x, z);
        element.Object.Position =
            new Vector3(
                x * ZP1_PathElement.Grid + Random.Next(-(int)Stray, (int)Stray + 1),
                0,
                z * ZP1_PathElement.Grid + Random.Next(-(int)Stray, (int)Stray + 1)
            ) / ZP1_MovingObject.UnitsPerMetre;
        element.Object.LocalAngles = new(0, _dice.Range(0f, 360), 0);
        if (element.Shapes.Count > 0)
            element.Object.Get<MeshRenderer>()!.Mesh = element.Shapes[_dice.Range(0, element.Shapes.Count)];
        // Most places stay empty. Heads are remembered: they watch the start only.
        element.Object.Active =
            Random.NextSingle() < ObjectDensity && element.Type != SceneryType.kSceneryTypeSanctorHead && !_sights.StandOn((x, z));
    }

    void Mark(ZP1_PathElement tile, PathDirection origin)
    {
        var square = SquareOf(tile.Position);
        _road.Add(square);
        if (tile.Object.Active)
            _shownRoad.Add(square);
        // At its far end the road may still change.
        if (tile is { Object.Active: true, IsFurnished: false } && tile.GetPathForward(origin) is not null)
        {
            tile.IsFurnished = true;
            _new.Add((tile, origin));
        }
        foreach (var side in PathShapes.Sides)
            if (side != origin && tile.GetPath(side) is { } next)
                Mark(next, PathShapes.GetOpposite(side));
    }

    /// <summary>The road lies on this point's square.</summary>
    public bool MaskOccupied(Vector3 point) => _road.Contains(SquareOf(point));

    /// <summary>Tells the log which squares around the eye the road covers: a line from south to north for each column, the west first.</summary>
    public void DumpMask()
    {
        var text = new StringBuilder("SCENERY MASK:\n");
        var (middleX, middleZ) = _last ?? default;
        for (int x = middleX - Reach; x <= middleX + Reach; x++)
        {
            for (int z = middleZ - Reach; z <= middleZ + Reach; z++)
                text.Append(_road.Contains((x, z)) ? "# " : ".  ");
            text.Append('\n');
        }
        Log.Info(text.ToString());
    }

    /// <summary>The sights that stand beside a place on the road, in metres.</summary>
    public IEnumerable<SceneObject> SightsNear(Vector3 place) =>
        _sights
            .All.Select(static sight => sight.Object)
            .Where(sight =>
                sight.Active
                && Vector3.Distance(sight.Position with { Y = place.Y }, place) < ZP1_PathElement.Grid / ZP1_MovingObject.UnitsPerMetre
            );

    public ZP1_SceneryElement? GetSceneryElementIntersectingSphere(Vector3 middle, float radius)
    {
        foreach (var element in _elements)
        {
            if (!element.Object.Active || element.Object.Below<MeshRenderer>()?.Mesh is not { } mesh)
                continue;
            var at = element.Object.ToLocal(middle / ZP1_MovingObject.UnitsPerMetre);
            if (Vector3.Distance(at, Vector3.Clamp(at, mesh.Min, mesh.Max)) * ZP1_MovingObject.UnitsPerMetre <= radius)
                return element;
        }
        return null;
    }
}
