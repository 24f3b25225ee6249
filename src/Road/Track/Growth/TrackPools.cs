namespace Zephyrine;

/// <summary>Copies of every piece of the loaded region, made when it loads, so that nothing is made during a run.</summary>
public sealed class TrackPools(SceneObject parent)
{
    readonly Dictionary<string, Pool> _pieces = [];

    public Pool? Find(string pieceName) => _pieces.GetValueOrDefault(pieceName);

    /// <summary>Makes all copies; each step of the walk makes one, so that the caller may spread them over frames.</summary>
    public IEnumerable<TrackPieceDefinition> Fill(IReadOnlyList<RegionZoneInfo> zones)
    {
        foreach (var zone in zones)
        foreach (var definition in zone.Definitions)
        {
            definition.Initialize(zone);
            foreach (var variation in definition.Variations)
            {
                if (_pieces.ContainsKey(variation.PieceName))
                    continue;
                var pool = _pieces[variation.PieceName] = new(variation.Prefab!, parent: parent);
                for (int i = DetermineVariationPoolSize(definition, variation); i > 0; i--)
                {
                    pool.Preload(1);
                    yield return definition;
                }
            }
        }
    }

    public void Clear()
    {
        foreach (var pool in _pieces.Values)
            pool.Clear();
        _pieces.Clear();
    }

    /// <summary>How many copies of a variation the track can need at once.</summary>
    public static int DetermineVariationPoolSize(TrackPieceDefinition definition, TrackPieceDefinition.VariationDefinition variation) =>
        definition switch
        {
            _ when variation.PoolPreloadAmount > 1 => variation.PoolPreloadAmount,
            { IsStart: true } => 1,
            { IsEnd: true } => 2,
            { CategoryType: TrackPieceDefinition.Category.CompoundPieceStart or TrackPieceDefinition.Category.CompoundPieceEnd } => 2,
            { CategoryType: TrackPieceDefinition.Category.CompoundPieceMiddle } => 7,
            { CategoryType: not TrackPieceDefinition.Category.Normal } => 1,
            { IsCurve: true } => 5,
            { IsAnyJunction: true } => definition.IsOptionalJunction ? 2 : 5,
            { IsObstacle: true } => 5,
            { IsTurnLeftOrRight: true, IsOptionalJunction: false } => 5,
            _ => 7,
        };
}
