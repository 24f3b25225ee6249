namespace Zephyrine;

/// <summary>Names a kind of track piece: its region, its zone there and its number in the zone.</summary>
public sealed class TrackID : Record
{
    [Key("RID", Always = true)]
    public int RegionID = -1;

    [Key("ZID", Always = true)]
    public int ZoneID = -1;

    [Key("PID", Always = true)]
    public int PieceID = -1;

    public TrackID() { }

    public TrackID(int region, int zone, int piece) => (RegionID, ZoneID, PieceID) = (region, zone, piece);

    public bool IsSameRegionAndZone(int regionID, int zoneID) => RegionID == regionID && ZoneID == zoneID;

    public override bool Equals(object? other) =>
        other is TrackID id && RegionID == id.RegionID && ZoneID == id.ZoneID && PieceID == id.PieceID;

    public override int GetHashCode() => RegionID ^ ZoneID ^ PieceID;

    public override string ToString() => $"{RegionID} {ZoneID} {PieceID}";
}
