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

    /// <summary>The square that it holds, or none.</summary>
    [Live]
    public (int X, int Z)? Quadrant;
}

/// <summary>Keeps the land around the eye filled with trees, rocks and ruins, but for the squares under the road.</summary>
public sealed class ZP1_SceneryManager : Component
{
    const int GridCount = 19,
        Reach = GridCount / 2;
    const float Stray = 10;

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
    (int X, int Z)? _last;

    static float ObjectDensity => PictureRate.Instance.PictureTime > SlowPicture ? SparseDensity : Density;

    static Random Random => World.Current.Random;

    protected override void Created()
    {
        _instance.Value = this;
        for (int i = 0; i < GridCount * GridCount; i++)
        {
            int pick = Random.Next(_kinds.Sum(k => k.Share)),
                kind = 0;
            while (pick >= _kinds[kind].Share)
                pick -= _kinds[kind++].Share;
            var models = _kinds[kind].Models;
            if (ClassicPools.Template("Trees/" + models[Random.Next(models.Length)]) is not { } template)
                continue;
            var made = SceneObject.Instantiate(template, Object);
            made.Active = false;
            _elements.Add(made.Get<ZP1_SceneryElement>()!);
        }
    }

    public void Reset(ZP1_PathElement pathRoot)
    {
        _last = null;
        foreach (var element in _elements)
            Retire(element);
        var heads = _elements.Where(static e => e.Type == SceneryType.kSceneryTypeSanctorHead);
        foreach (var (head, (x, z)) in heads.Zip(_watches))
        {
            Put(head, x, z);
            head.Object.Position = new Vector3(x, 0, z) * (ZP1_PathElement.Grid / ZP1_MovingObject.UnitsPerMetre);
            head.Object.Active = true;
        }
        Simulate(pathRoot);
    }

    static void Retire(ZP1_SceneryElement element) => (element.Quadrant, element.Object.Active) = (null, false);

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
        var here = SquareOf(ZP1_GameCamera.SharedInstance!.Position);
        if (here == _last)
            return;
        _last = here;
        _held.Clear();
        foreach (var element in _elements)
        {
            if (element.Quadrant is not { } at)
                continue;
            if (Math.Abs(at.X - here.X) > Reach || Math.Abs(at.Z - here.Z) > Reach)
                Retire(element);
            else
                _held.Add(at);
        }
        int next = 0;
        for (int x = here.X - Reach; x <= here.X + Reach; x++)
        for (int z = here.Z - Reach; z <= here.Z + Reach; z++)
        {
            // Nothing stands around the gate.
            if (_held.Contains((x, z)) || _road.Contains((x, z)) || x is >= -1 and <= 1 && z is >= -2 and <= 4)
                continue;
            while (next < _elements.Count && _elements[next].Quadrant is not null)
                next++;
            if (next == _elements.Count)
                return;
            Put(_elements[next], x, z);
        }
    }

    static void Put(ZP1_SceneryElement element, int x, int z)
    {
        element.Quadrant = (x, z);
        element.Object.Position =
            new Vector3(
                x * ZP1_PathElement.Grid + Random.Next(-(int)Stray, (int)Stray + 1),
                0,
                z * ZP1_PathElement.Grid + Random.Next(-(int)Stray, (int)Stray + 1)
            ) / ZP1_MovingObject.UnitsPerMetre;
        // Most places stay empty.
        element.Object.Active = Random.NextSingle() < ObjectDensity;
    }

    void Mark(ZP1_PathElement tile, PathDirection origin)
    {
        var square = SquareOf(tile.Position);
        _road.Add(square);
        if (tile.Object.Active)
            _shownRoad.Add(square);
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

    public ZP1_SceneryElement? GetSceneryElementIntersectingSphere(Vector3 middle, float radius)
    {
        foreach (var element in _elements)
        {
            if (!element.Object.Active || element.Object.Below<MeshRenderer>()?.Mesh is not { } mesh)
                continue;
            var at = middle / ZP1_MovingObject.UnitsPerMetre - element.Object.Position;
            if (Vector3.Distance(at, Vector3.Clamp(at, mesh.Min, mesh.Max)) * ZP1_MovingObject.UnitsPerMetre <= radius)
                return element;
        }
        return null;
    }
}
