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

        /// <summary>Adds an offer at half the price, if there is no other one.</summary>
        public void CreateDefaultMapOffers()
        {
            if (regions.RegionOffersList.Count == 0)
                regions.RegionOffersList.Add(
                    new()
                    {
                        RegionId = 100,
                        discountPercent = 50,
                        MaxRequiredGems = 49,
                        startDate = Time.LocalNow.Date,
                        endDate = new(2021, 7, 18, 4, 0, 0),
                    }
                );
        }

        /// <summary>Whether the region is only on sale between two dates.</summary>
        public bool IsLimitedTime(int id) => regions.GetRegionDisplayInfoByID(id) is { } region && RegionAvailability.IsLimited(region);
    }

    extension(RegionManager)
    {
        public static int GetGameRegionIDFromRegionSaveData(RegionSaveData? region) =>
            region is null ? RegionManager.InvalidID : region.RegionID % RegionManager.MAX_REGIONS;
    }

    extension(RegionVertexFog fog)
    {
        public Dict ToDict()
        {
            Dict dict = [];
            DictionaryHelper.WriteColorAsHexString(dict, "color", fog.FogColor);
            DictionaryHelper.AddFloat(dict, "start", fog.FogStart, always: true);
            DictionaryHelper.AddFloat(dict, "end", fog.FogEnd, always: true);
            DictionaryHelper.AddFloat(dict, "multiplier", fog.FogMultiplier, always: true);
            DictionaryHelper.AddFloat(dict, "startFlyIn", fog.FogStartFlyIn, always: true);
            DictionaryHelper.AddFloat(dict, "endFlyIn", fog.FogEndFlyIn, always: true);
            return dict;
        }

        /// <summary>False when the colour is missing.</summary>
        public bool FromDict(Dict dict)
        {
            fog.FogColor = DictionaryHelper.ReadColor(dict, "color", out bool found);
            fog.FogStart = DictionaryHelper.ReadFloat(dict, "start");
            fog.FogEnd = DictionaryHelper.ReadFloat(dict, "end");
            fog.FogMultiplier = DictionaryHelper.ReadFloat(dict, "multiplier");
            fog.FogStartFlyIn = DictionaryHelper.ReadFloat(dict, "startFlyIn");
            fog.FogEndFlyIn = DictionaryHelper.ReadFloat(dict, "endFlyIn");
            return found;
        }
    }

    extension(RegionZoneInfo zone)
    {
        /// <summary>The first free number for a piece of the zone.</summary>
        public int GetNextPieceID() => zone.Definitions.Count == 0 ? 0 : zone.Definitions.Max(d => d.ID.PieceID) + 1;

        /// <summary>One of the pieces that can end the track, or null.</summary>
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

        /// <summary>Leaves only the newest of the pieces behind the runner in sight.</summary>
        public void HideOldPieces()
        {
            foreach (var piece in creator.OldTrackPieces.SkipLast(1))
                piece.Object.Active = false;
        }

        /// <summary>The pieces behind the runner, the nearest first, and then all that lie ahead, one branch after the other.</summary>
        public List<TrackPiece> GetActiveTrackPieces()
        {
            List<TrackPiece> pieces = [];
            for (var piece = creator.Root?.PreviousTrackPiece; piece is not null; piece = piece.PreviousTrackPiece)
                pieces.Add(piece);
            Follow(creator.Root);
            return pieces;

            void Follow(TrackPiece? piece)
            {
                if (piece is null)
                    return;
                pieces.Add(piece);
                piece.NextTrackPieces.ForEach(Follow);
            }
        }

        /// <summary>Adds a piece, with all that belongs to it, wherever the track ends behind a start.</summary>
        public void AddPieceToEnd(TrackPiece start, TrackPieceDefinition definition)
        {
            TrackPiece[] following = [.. start.NextTrackPieces.OfType<TrackPiece>()];
            foreach (var next in following)
                creator.AddPieceToEnd(next, definition);
            if (following.Length == 0)
                creator.Attacher.AttachPieceComplex(ref start, definition, out _);
        }
    }

    extension(TrackCreator)
    {
        /// <summary>Logs a complaint when a place or direction is not valid, and changes nothing.</summary>
        public static void VerifyPosDir(Vector3 position, Vector3 direction)
        {
            foreach (var value in (ReadOnlySpan<Vector3>)[position, direction])
                if (float.IsNaN(value.X + value.Y + value.Z))
                    TrackSystem.Error("WTF");
        }

        /// <summary>Reads the section with which a tester wants the track to begin; false when the data name none.</summary>
        public static bool ReadDebugTrack(Dict? data, TrackSection section)
        {
            switch (data?.GetValueOrDefault("debug_track_section"))
            {
                case Dict dict:
                    section.FromDict(dict);
                    return true;
                case List<object?> list:
                    section.FromList(list);
                    return true;
                default:
                    return false;
            }
        }
    }

    extension(TrackSection section)
    {
        /// <summary>Reads the pieces from the oldest form of a section.</summary>
        public void FromList(List<object?> jsonList)
        {
            TrackSystem.Warning("DEPRECATED: TrackSection.FromList is deprecated.  Update format");
            section.Pieces = [.. jsonList.OfType<Dict>().Select(QueuedTrackPiece.FromOldDict)];
        }
    }

    extension(OnEnterPieceInfo info)
    {
        /// <summary>Whether the piece shows, gives or changes anything when the runner enters it.</summary>
        public bool HasAnyNonDefaultPublicValues() =>
            info.TutorialMessageType != ZP2TutorialTrackPacing.DisplayType.None
            || info.DisplayMessageText.Length > 0
            || info.SetPlayerPowerPointsToMax
            || info.ForceCoinsPlacementOnTrackPiece
            || info.ForcePickupPlacementOnTrackPiece
            || info.TutorialSoundEffect != TutorialSoundEffectType.None;
    }

    extension(TrackID id)
    {
        public bool IsValid() => id.RegionID >= 0 && id.ZoneID >= 0 && id.PieceID >= 0;

        public bool IsSameRegionAndZone(TrackID? other) => other is not null && id.IsSameRegionAndZone(other.RegionID, other.ZoneID);
    }

    extension(TrackSystem track)
    {
        /// <summary>Makes the copies of all pieces at once.</summary>
        public void CreatePools() => track.Pools.Fill(track.RegionZoneInfos).Count();
    }

    extension(TrackPiece piece)
    {
        public float GetWorldRotationY(int pathID) => piece.WorldRotationY + piece.PieceInfo.Paths[pathID].SourceLastYRot;
    }
}
