namespace Zephyrine;

/// <summary>
/// Chooses what stands on the free sites beside the road, so that nothing that one remembers comes back soon. There is one copy of each
/// sight, made when the region loads. The dice are seeded by the track's, so that the same track always looks the same, but never draw
/// from them.
/// </summary>
public sealed class Sights(SceneObject home)
{
    /// <summary>Metres of track from a sight to the next one of its kind.</summary>
    public const float Apart = 420;

    /// <summary>How often a rare sight is chosen, as a share of another's chance.</summary>
    const float RareOdds = 0.03f;

    /// <summary>The least and the most metres that are left without any sight after each: what stands alone is remembered.</summary>
    const float LeastRest = 12,
        MostRest = 36;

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

    /// <summary>Fills the free sites of a piece that has just got its place on the track.</summary>
    internal void Furnish(TrackPiece piece)
    {
        foreach (var site in piece.Sites)
        {
            if (MathF.Abs(piece.Start - _last) < _rest || Choose(site, piece) is not { } sight)
                continue;
            (_last, _rest) = (piece.Start, _dice.Range(LeastRest, MostRest));
            sight.LastStood = piece.Start;
            sight.Object.SetParent(piece.Object, keepWorld: false);
            (sight.Object.LocalPosition, sight.Object.LocalRotation) = (site.Place, sight.FacingFrom(site));
            sight.Object.Active = true;
            piece.Carry(sight);
        }
    }

    internal void TakeBack(Sight sight)
    {
        sight.Object.Active = false;
        sight.Object.SetParent(home, keepWorld: false);
    }

    Sight? Choose(Site site, TrackPiece piece)
    {
        float all = 0;
        foreach (var sight in _all)
            all += OddsOf(sight, site, piece);
        float draw = _dice.Value * all;
        foreach (var sight in _all)
            if (OddsOf(sight, site, piece) is > 0 and var odds && (draw -= odds) < 0)
                return sight;
        return null;
    }

    float OddsOf(Sight sight, Site site, TrackPiece piece) =>
        sight.Object.Parent != home
        || sight.Zone != piece.GetZoneID()
        || !sight.Fits(site)
        // The arms of a junction are built one after the other: what stands on one of them may be farther on.
        || MathF.Abs(piece.Start - sight.LastStood) < Apart
            ? 0
        : sight.IsRare ? RareOdds
        : 1;
}
