/*
 * Checks the authored track content of a region and returns the broken rules it finds as lines of
 * text, changing none of the content. Violations first gathers the names and ids of all the zones,
 * then goes down from zone to definition to variation. For each variation, Faults checks the paths
 * first and only then the junction rules and trigger volumes, because those index into the paths.
 * Fault judges a single volume from the box that Extent measures and the path height that Ground
 * finds. Measures are taken in the piece's own space, where the runner moves along -z, so
 * distances forward are negated z values.
 */
namespace Zephyrine;

/// <summary>
/// What every track piece must keep to, so that pieces join and a runner of flesh and blood can pass. Content is checked
/// when it is built: a region that breaks a rule is not built.
/// </summary>
public static class TrackRules
{
    // Metres. The runner is a sphere of 0.4 around 0.6 above the path, and jumps 8 far when slow.
    const float VolumeStart = 1.5f;
    /// <summary>
    /// Heights of volumes count from path 0 below the middle of the volume, not from the piece's
    /// origin, so a sloping piece is held to the same measures as a flat one.
    /// </summary>
    const float JumpOverTop = 0.9f,
        JumpOverDepth = 2;
    /// <summary>
    /// How high the underside must hang. The lower dive measure replaces the slide one on water
    /// slide pieces.
    /// </summary>
    const float SlideUnderBottom = 0.8f,
        DiveUnderBottom = 0.5f,
        SlideUnderDepth = 3;
    /// <summary>
    /// Limits for water, and for missed-turn volumes on pieces that do not turn: the runner has to
    /// clear them in a jump.
    /// </summary>
    const float GapTop = 0.4f,
        GapDepth = 5;
    /// <summary>
    /// Metres from the corner of a turn to the near face of its missed-turn volume.
    /// </summary>
    const float MissedTurnFrom = 3,
        MissedTurnTo = 5;
    const int ZipLinePoints = 15;
    /// <summary>
    /// Height above the path that a let-go volume must enclose.
    /// </summary>
    const float HangsAt = 2;

    /// <summary>Every broken rule of a region in words; empty when it may go to players.</summary>
    public static List<string> Violations(RegionInfo region, IReadOnlyList<RegionZoneInfo> zones)
    {
        var found = new List<string>();
        var names = new HashSet<string>();
        // Both sets are filled over all the zones before any neighbour is looked up, since a piece
        // may name one from a later zone. Names and ids must be unique across the region, not just
        // within a zone.
        var ids = new HashSet<TrackID>();
        foreach (var zone in zones)
        foreach (var definition in zone.Definitions)
        {
            // The id is added only if its region and zone fit, so a misplaced id can also show up
            // below as a missing neighbour or starting piece.
            if (!definition.ID.IsSameRegionAndZone(region.ID, zone.ID) || !ids.Add(definition.ID))
                found.Add($"{definition.DisplayName}: its id {definition.ID} is not its own in zone {zone.ID} of region {region.ID}");
            foreach (var variation in definition.Variations)
                if (!names.Add(variation.PieceName))
                    found.Add($"{definition.DisplayName}: there are two variations '{variation.PieceName}'");
        }

        foreach (var zone in zones)
        {
            // Gives the track something harmless to choose in every zone. IsTurn is asked besides
            // IsStraight because an optional junction still counts as straight: only mandatory
            // turns are excluded there.
            if (
                !zone.Definitions.Exists(d =>
                    d
                        is {
                            IsStraight: true,
                            IsTurn: false,
                            IsZoneTransition: false,
                            SelectionOdds: >= 1,
                            DifficultyLevel: <= 1,
                            CategoryType: TrackPieceDefinition.Category.Normal
                        }
                )
            )
                found.Add($"zone {zone.Name}: it needs a plain straight piece with odds of 1 and a difficulty of at most 1");
            foreach (var definition in zone.Definitions)
            {
                // An empty id is a fault. An unknown id is one only if its zone is among those
                // passed in; references to other zones cannot be judged here and are let through.
                found.AddRange(
                    Neighbours(definition)
                        .Where(id => id is null || !ids.Contains(id) && zones.Any(z => z.ID == id.ZoneID))
                        .Select(id => $"{definition.DisplayName}: there is no piece {id} to go with it")
                );
                if (definition.SpecialType != TrackPieceDefinition.Special.None && definition.SelectionOdds > 0)
                    found.Add($"{definition.DisplayName}: a start or end needs odds of 0, or it comes in the middle of a run");
                if (definition.Variations.Count == 0)
                    found.Add($"{definition.DisplayName}: it has no variation");
                foreach (var variation in definition.Variations)
                    found.AddRange(
                        Faults(definition, variation).Select(fault => $"{definition.DisplayName}, {variation.PieceName}: {fault}")
                    );
            }
        }
        // A region without a starting section passes. Only the ids of its pieces are looked up,
        // among those gathered above.
        foreach (var piece in region.StartingSection?.Pieces ?? [])
            if (!ids.Contains(piece.ID))
                found.Add($"the starting section names a piece {piece.ID} that does not exist");
        return found;
    }

    /// <summary>
    /// Empty ids are kept in the result, so that the caller reports them. The middle and end types
    /// count only for a compound start, which must therefore name both.
    /// </summary>
    static IEnumerable<TrackID?> Neighbours(TrackPieceDefinition definition) =>
        [
            .. definition
                .PrePieces.Concat(definition.PostPieces)
                .Concat(definition.JunctionPostPieces.SelectMany(p => p.PathPostPieces))
                .Select(p => p.ID),
            .. definition.IsCompoundStart ? new[] { definition.CompoundPieceMiddleType, definition.CompoundPieceEndType } : [],
        ];

    static IEnumerable<string> Faults(TrackPieceDefinition definition, TrackPieceDefinition.VariationDefinition variation)
    {
        if (variation.Prefab?.Get<TrackPieceInfo>() is not { } info)
            return ["it has no template with a TrackPieceInfo"];
        var paths = info.Paths;
        if (paths.Count == 0)
            return ["it has no path"];
        var faults = new List<string>();
        // Runs before everything else about the template: the checks below read the first, second
        // and last entries without testing for them. With any path fault the variation's other
        // faults stay unreported until the path is mended.
        for (int i = 0; i < paths.Count; i++)
            faults.AddRange(Faults(definition, paths[i]).Select(fault => $"path {i} {fault}"));
        if (faults.Count > 0)
            return faults;

        Need(info.Renderers.Distinct().Count() == info.Renderers.Count, "a renderer is listed twice");
        if (definition.IsAnyJunction)
        {
            // A Y junction is judged only by the sign of its exit angles, even if it has both turn
            // flags; another junction with both flags needs exactly -90 and 90.
            bool both = definition is { IsTurnLeft: true, IsTurnRight: true };
            // Need records a fault and goes on. With a single path, paths[^1] is path 0 again, so
            // the tests below still have something to read.
            Need(paths.Count == 2, "a junction needs two paths");
            if (definition.IsYJunction)
                Need(paths[0].SourceLastYRot < 0 && paths[^1].SourceLastYRot > 0, "path 0 must part to the left and path 1 to the right");
            else if (both)
                Need(
                    paths[0].SourceLastYRot == -90 && paths[^1].SourceLastYRot == 90,
                    "path 0 must turn left by -90 and path 1 right by 90"
                );
            if (definition.IsOptionalJunction)
                Need(paths[0].SourceLastYRot == 0 && paths[^1].SourceLastYRot != 0, "path 0 must lead straight on and path 1 turn");
            // Without lists of their own the paths share PostPieces, so one entry there is enough;
            // otherwise no list may be empty.
            Need(
                definition.JunctionPostPieces.Count == 0
                    ? definition.PostPieces.Count > 0
                    : definition.JunctionPostPieces.TrueForAll(p => p.PathPostPieces.Count > 0),
                "each path of a junction needs a piece that follows it"
            );
        }
        if (definition.IsZipLine)
            Need(paths[0].GeneratedPath.Count >= ZipLinePoints, $"a zip line needs {ZipLinePoints} points");
        if (definition.IsWaterSlide)
            Need(info.TieToGroundCollider is not null, "a slide needs its ground as TieToGroundCollider");

        bool letsGo = false;
        // Inactive objects are included, so a volume that is hidden in the template is held to the
        // rules too.
        foreach (var volume in variation.Prefab.AllBelow<TrackPieceCollisionInfo>(inactive: true))
        {
            letsGo |= volume.Trigger == TrackTrigger.ZipLineLetGo;
            if (volume.Object.Get<BoxCollider>() is not { } box)
                faults.Add($"the volume '{volume.Object.Name}' has no box");
            else if (Fault(definition, info, volume, Extent(variation.Prefab, box)) is { } fault)
                faults.Add($"the {volume.Trigger} volume '{volume.Object.Name}' {fault}");
        }
        if (definition.IsZipLine)
            Need(letsGo, "a zip line needs a ZipLineLetGo volume");
        return faults;

        void Need(bool kept, string fault)
        {
            if (!kept)
                faults.Add(fault);
        }
    }

    static IEnumerable<string> Faults(TrackPieceDefinition definition, TrackPieceInfo.PathInfo path)
    {
        var (source, smooth) = (path.SourcePath, path.GeneratedPath);
        // The direction tests below need a first and a last segment, so a shorter path ends here.
        if (source.Count < 2 || smooth.Count < 2)
        {
            yield return "needs at least two points, as authored and smoothed";
            yield break;
        }
        if (path.EstimatedPathLength <= 0)
            yield return "has no length";
        // Both versions of the path are tested alike, so the same fault can appear twice for one
        // path.
        foreach (var points in new[] { source, smooth })
        {
            if (points[0].Length() > 0.01f)
                yield return "does not start at the origin";
            // Pairs each point with the next; two points closer than a millimetre give no usable
            // direction.
            if (points.Zip(points.Skip(1)).Any(p => Vector3.Distance(p.First, p.Second) < 0.001f))
                yield return "has the same point twice in a row";
            // The next piece is turned by the exit angle: if the path ended in another direction, the road would have a kink.
            if (MathF.Abs(Space.Wrap(Space.SignedAngle(-Vector3.UnitZ, points[^1] - points[^2]) - path.SourceLastYRot)) > 15)
                yield return "does not end in the direction of its exit angle";
            if (MathF.Abs(Space.SignedAngle(-Vector3.UnitZ, points[1] - points[0])) > 15)
                yield return "does not start along -z";
        }
        // Allows a centimetre of difference, so that smoothing does not shift the place where the
        // next piece joins.
        if (Vector3.Distance(source[^1], smooth[^1]) > 0.01f)
            yield return "ends elsewhere when smoothed";
        // On a turn both versions need exactly 3 points, because the missed-turn check takes the
        // second smoothed point as the corner. Elsewhere only the smoothed path is counted.
        if (definition.IsTurn ? smooth.Count != 3 || source.Count != 3 : smooth.Count < 3)
            yield return definition.IsTurn ? "needs exactly 3 points, the second at the corner" : "needs 3 points or more";
    }

    static string? Fault(
        TrackPieceDefinition definition,
        TrackPieceInfo info,
        TrackPieceCollisionInfo volume,
        (Vector3 Min, Vector3 Max) box
    )
    {
        if (volume.Trigger is TrackTrigger.None or TrackTrigger.CameraTransition or TrackTrigger.Shadow or TrackTrigger.AnimationStart)
            return null;
        // The near face has the greatest z. A box from z -6 to -4 begins 4 m into the piece, is 2
        // m deep, and is compared with the path height at z -5.
        float from = -box.Max.Z,
            depth = box.Max.Z - box.Min.Z,
            ground = Ground(info.Paths[0].GeneratedPath, (box.Min.Z + box.Max.Z) / 2);
        float top = box.Max.Y - ground,
            bottom = box.Min.Y - ground;
        if (from < VolumeStart)
            return $"begins less than {VolumeStart} m after the piece, where the runner still is on the one before";
        bool water = volume.Trigger == TrackTrigger.Water,
            drowns = volume.DeathType is DeathTypes.WaterLeft or DeathTypes.WaterRight;
        // Only the volume's own death type counts here, so a water volume left at None is a fault
        // even if its piece names a death.
        if (water && !drowns)
            return "needs the death WaterLeft or WaterRight";
        if (volume.Trigger == TrackTrigger.Obstacle && drowns)
            return "must not kill by water";
        if (definition.IsTurn && volume.Trigger == TrackTrigger.MissedTurn)
        {
            // The corner's z is negative, so adding it subtracts the way to the corner: with the
            // corner at z -10 and the near face at z -14, the volume begins 14 - 10 = 4 m behind
            // it, which is allowed.
            float behind = from + info.Paths[0].GeneratedPath[1].Z;
            return behind is >= MissedTurnFrom and <= MissedTurnTo
                ? null
                : $"must begin {MissedTurnFrom} to {MissedTurnTo} m behind the corner";
        }
        if (volume.Trigger == TrackTrigger.ZipLineLetGo)
            return bottom <= HangsAt && top >= HangsAt ? null : $"does not reach whoever hangs {HangsAt} m above the path";
        // Missed-turn volumes of turning pieces have already returned above, so those arriving
        // here are gaps to be jumped.
        if (water || volume.Trigger == TrackTrigger.MissedTurn)
            return top <= GapTop + 0.01f && depth <= GapDepth ? null : $"cannot be jumped: it may reach {GapTop} m up and {GapDepth} m far";
        if (volume.Trigger != TrackTrigger.Obstacle)
            return null;
        float lowest = definition.IsWaterSlide ? DiveUnderBottom : SlideUnderBottom;
        bool jump = top <= JumpOverTop + 0.01f && depth <= JumpOverDepth,
            slide = bottom >= lowest - 0.01f && depth <= SlideUnderDepth;
        // A measure is enforced only where the piece demands just that one move. A bar from 0.9 to
        // 2.5 m up and 1 m deep passes on a slide piece and fails on a jump piece.
        if (definition.IsJumpOver && !definition.IsSlideUnder && !jump)
            return $"cannot be jumped: it may reach {JumpOverTop} m up and {JumpOverDepth} m far";
        if (definition.IsSlideUnder && !definition.IsJumpOver && !slide)
            return $"cannot be slid under: it must hang {lowest} m up and be at most {SlideUnderDepth} m deep";
        return null;
    }

    /// <summary>Height of a path where it passes a distance along the piece.</summary>
    static float Ground(List<Vector3> path, float z)
    {
        // Takes the first segment that runs forward and reaches z; the second test also keeps the
        // divisor above zero. From height 0 at z 0 to -1 at z -10, z -4 gives a share of 0.6 and a
        // height of -0.4. Beyond the path's end the last height holds.
        for (int i = 1; i < path.Count; i++)
            if (path[i].Z <= z && path[i].Z < path[i - 1].Z)
                return float.Lerp(path[i].Y, path[i - 1].Y, (z - path[i].Z) / (path[i - 1].Z - path[i].Z));
        return path[^1].Y;
    }

    /// <summary>
    /// Bounds of the box in the piece's space. A box turned against the piece gets bounds larger
    /// than itself, and is judged by those.
    /// </summary>
    static (Vector3 Min, Vector3 Max) Extent(SceneObject piece, BoxCollider box)
    {
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        for (int i = 0; i < 8; i++)
        {
            // The three bits of i choose the side on x, y and z: 5 is binary 101 and gives (0.5,
            // -0.5, 0.5), half a size from the centre on each axis.
            var corner = new Vector3((i & 1) - 0.5f, (i >> 1 & 1) - 0.5f, (i >> 2) - 0.5f);
            var point = piece.ToLocal(box.Object.ToWorld(box.Center + box.Size * corner));
            (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
        }
        return (min, max);
    }
}
