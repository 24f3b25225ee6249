namespace Zephyrine;

/// <summary>Questions to roads and regions that only levels and tools ask.</summary>
public static class SpareTrack
{
    extension(RegionInfo region)
    {
        /// <summary>The fading twin of a track material, also of one whose name only begins with a known one.</summary>
        public Material? FindAlphaMaterialForOpaque(Material? material) =>
            material is null
                ? null
                : region.CommonFadeMaterials.Find(p => p.Opaque is not null && material.Name.Contains(p.Opaque.Name))?.Alpha;
    }

    extension(RegionManager regions)
    {
        public bool IsLimitedTimeAvailable(int id) => regions.IsLimitedTimeAvailable(Time.LocalNow, id);

        public RegionDisplayConfigData? GetRegionDisplayInfoByRegionName(string? name) =>
            string.IsNullOrEmpty(name) ? null : regions.DisplayData.Values.FirstOrDefault(d => d.DisplayName == name);

        public int GetRegionCount() => regions.SaveData.Count;

        public bool IsActiveRegion(int id) => regions.GetRegionSaveDataByID(id) is not null && id == regions.GetActiveRegionId();
    }

    extension(RegionManager)
    {
        public static int GetGameRegionIDFromRegionSaveData(RegionSaveData? region) =>
            region is null ? RegionManager.InvalidID : region.RegionID % RegionManager.MAX_REGIONS;
    }

    extension(RegionZoneInfo zone)
    {
        /// <summary>One of the pieces with which the track may end, or null.</summary>
        public TrackPieceDefinition? GetEndPiece()
        {
            var ends = zone.Definitions.FindAll(d => d.IsEnd);
            return ends.Count switch
            {
                0 => null,
                1 => ends[0],
                _ => ends[TrackSystem.GetRandom().Range(0, ends.Count)],
            };
        }
    }

    extension(TrackCreator creator)
    {
        public TrackPacing? GetZonePacing(int zoneID) => creator.GetZoneInfo(zoneID)?.Object.Get<TrackPacing>();
    }

    extension(TrackID id)
    {
        public bool IsValid() => id.RegionID >= 0 && id.ZoneID >= 0 && id.PieceID >= 0;

        public bool IsSameRegionAndZone(TrackID? other) => other is not null && id.IsSameRegionAndZone(other.RegionID, other.ZoneID);
    }

    extension(TrackPacing pacing)
    {
        public bool HasStartingSection() => pacing.GetStartingSection() is { Count: > 0 };
    }

    extension(TrackSystem track)
    {
        /// <summary>Makes the copies of all pieces at once.</summary>
        public void CreatePools() => track.Pools.Fill(track.RegionZoneInfos).Count();
    }
}
