namespace Zephyrine;

/// <summary>
/// Chooses what stands in the free rooms beside the road, so that nothing that one remembers comes back soon. There is one copy of each
/// sight, made when the region loads. The dice are seeded by the track's, so that the same track always looks the same, but never draw
/// from them.
/// </summary>
public sealed class Sights(SceneObject home)
{
    /// <summary>Metres of track from a sight to the next one of its kind.</summary>
    public const float Apart = 420;

    /// <summary>The share of rare ones among all sights that stand somewhere.</summary>
    const float RareShare = 0.007f;

    /// <summary>The least and the most metres that are left without any sight after each: what stands alone is remembered.</summary>
    const float LeastRest = 10,
        MostRest = 30;

    readonly List<Sight> _all = [];
    RandomStream _dice = new(0);
    float _last,
        _rest;

    public void Make(IReadOnlyList<RegionZoneInfo> zones, TrackCreator creator)
    {
        foreach (var zone in zones)
        foreach (var template in zone.Object.Get<SightList>()?.All ?? [])
        {
            var sight = SceneObject.Instantiate(template, home).Get<Sight>()!;
            (sight.Object.Name, sight.Object.Active) = (template.Name, false);
            (sight.Zone, sight.LastStood) = (zone.ID, -Apart);
            sight.Settle(creator);
            _all.Add(sight);
        }
    }

    /// <summary>A new track begins.</summary>
    internal void Begin(int seed)
    {
        // Another stream than that of the track, whose pieces must not foretell the sights.
        _dice = new(~seed);
        (_last, _rest) = (0, LeastRest);
        foreach (var sight in _all)
            sight.LastStood = -Apart;
    }

    internal void Clear()
    {
        foreach (var sight in _all)
            sight.Object.Destroy();
        _all.Clear();
    }

    /// <summary>Puts a sight on a piece that has just got its place on the track, if the last one is far enough behind.</summary>
    internal void Furnish(TrackPiece piece)
    {
        if (piece.Rooms.Count == 0 || MathF.Abs(piece.Start - _last) < _rest || Choose(piece) is not { } sight)
            return;
        (_last, _rest) = (piece.Start, _dice.Range(LeastRest, MostRest));
        sight.LastStood = piece.Start;
        sight.Object.SetParent(piece.Object, keepWorld: false);
        sight.StandOn(FindRoom(piece, sight, _dice.Range(0, piece.Rooms.Count))!);
        sight.Object.Active = true;
        piece.Carry(sight);
    }

    /// <summary>The first room that is large enough, from one on.</summary>
    static Room? FindRoom(TrackPiece piece, Sight sight, int from = 0)
    {
        for (int i = 0; i < piece.Rooms.Count; i++)
            if (piece.Rooms[(from + i) % piece.Rooms.Count] is var room && sight.Fits(room))
                return room;
        return null;
    }

    internal void TakeBack(Sight sight)
    {
        sight.Object.Active = false;
        sight.Object.SetParent(home, keepWorld: false);
    }

    Sight? Choose(TrackPiece piece) => Choose(_all, _dice, RareShare, (sight, rare) => IsFree(sight, piece, rare));

    /// <summary>One of those that are free, and now and then a rare one.</summary>
    public static T? Choose<T>(List<T> all, RandomStream dice, float rareShare, Func<T, bool, bool> isFree)
        where T : class
    {
        bool rare = dice.Value < rareShare;
        var free = all.FindAll(sight => isFree(sight, rare));
        return free.ElementAtOrDefault(dice.Range(0, Math.Max(free.Count, 1)));
    }

    bool IsFree(Sight sight, TrackPiece piece, bool rare) =>
        sight.Object.Parent == home
        && sight.IsRare == rare
        && sight.Zone == piece.GetZoneID()
        // The arms of a junction are built one after the other: what stands on one of them may be farther on.
        && MathF.Abs(piece.Start - sight.LastStood) >= Apart
        && FindRoom(piece, sight) is not null;
}
