namespace Zephyrine;

/// <summary>One kind of track piece: what the runner must do on it, how it looks and how the track chooses it.</summary>
public sealed class TrackPieceDefinition
{
    public const int MainPathID = 0,
        AlternatePathID = 1;

    public enum Special
    {
        None,
        Start,
        End,
    }

    public enum Category
    {
        Normal,
        CompoundPieceStart,
        CompoundPieceMiddle,
        CompoundPieceEnd,
        RegionTransitionStart,
        RegionTransitionEnd,
        ZoneEntranceTransition,
        ZoneExitTransition,
        Total,
    }

    public enum CoinPlacement
    {
        Left,
        Center,
        Right,
        None,
        LeftOrCenter,
        LeftOrRight,
        CenterOrRight,
        Any,
        Default,
        Total,
    }

    public enum LedgeZoneTransition
    {
        None,
        LeftToRight,
        RightToLeft,
    }

    /// <summary>Shown in logs and death reports.</summary>
    public string DisplayName = "INVALID";
    public string Name = "INVALID";
    public TrackID ID = new();
    public Special SpecialType;
    public Category CategoryType;

    /// <summary>How the runner dies here when the piece's template does not say.</summary>
    public DeathTypes DeathType = DeathTypes.None;
    public bool DeathShakeCamera;

    public bool IsTurnLeft,
        IsTurnRight;

    /// <summary>Branches at its end.</summary>
    public bool IsJunction;

    /// <summary>Branches that the runner takes by tilting.</summary>
    public bool IsYJunction;

    /// <summary>A junction where going straight on is allowed.</summary>
    public bool IsOptionalJunction;
    public bool IsSlideUnder,
        IsJumpOver,
        IsStumble;

    /// <summary>The side of the path that is left to walk on.</summary>
    public bool IsLedgeLeft,
        IsLedgeRight,
        IsLedgeCenter;
    public bool IsStairs;

    /// <summary>Bends that need no swipe.</summary>
    public bool IsCurveLeft,
        IsCurveRight;
    public bool IsMine,
        IsZipLine,
        IsWaterSlide,
        IsGenericObstacle;

    /// <summary>Another obstacle may follow directly.</summary>
    public bool AllowDoubleObstacle = true;
    public LedgeZoneTransition LedgeZoneTransitionType;
    public int DifficultyLevel;

    /// <summary>Weight against the other kinds.</summary>
    public float SelectionOdds = 1;

    public TrackID? CompoundPieceMiddleType,
        CompoundPieceEndType;
    public List<VariationDefinition> Variations = [];
    public List<ExtraPieceDefinition> PrePieces = [],
        PostPieces = [];

    /// <summary>What follows each path of a junction; without any, <see cref="PostPieces"/> follow every path.</summary>
    public List<JunctionPostPiecesContainer> JunctionPostPieces = [];
    public int CompoundPieceMinMiddleCount = 1,
        CompoundPieceMaxMiddleCount = 1;

    /// <summary>False in ledge zones, where narrow paths are the rule.</summary>
    [Live]
    public bool LedgeLeftOrRightIsObstacle = true;

    public bool IsLedge => IsLedgeLeft || IsLedgeRight || IsLedgeCenter;
    public bool IsLedgeObstacle => IsLedgeRightLeftTransitionObstacle || LedgeLeftOrRightIsObstacle && (IsLedgeLeft || IsLedgeRight);
    public bool IsLedgeRightLeftTransitionObstacle => LedgeZoneTransitionType == LedgeZoneTransition.LeftToRight;
    public bool IsLedgeTransitionStart => IsLedge && IsCompoundStart;
    public bool IsLedgeTransitionEnd => IsLedge && CategoryType == Category.CompoundPieceEnd;
    public bool IsLedgeTransition =>
        IsLedgeTransitionStart || IsLedgeTransitionEnd || IsLedge && LedgeZoneTransitionType != LedgeZoneTransition.None;
    public bool IsCurve => IsCurveLeft || IsCurveRight;
    public bool IsAnyJunction => IsJunction || IsYJunction;
    public bool IsTurnLeftOrRight => IsTurnLeft || IsTurnRight;
    public bool IsTurn => IsAnyJunction || IsTurnLeftOrRight;
    public bool IsMandatoryTurn => IsTurn && !IsOptionalJunction;
    public bool IsObstacleSlideJumpStumble => IsSlideUnder || IsJumpOver || IsStumble;
    public bool IsObstacle => IsObstacleSlideJumpStumble || IsZipLine || IsGenericObstacle || IsLedgeObstacle;
    public bool IsStraight => !IsObstacle && !IsMandatoryTurn && !IsCurve;
    public bool IsZoneTransition => CategoryType is Category.ZoneEntranceTransition or Category.ZoneExitTransition;
    public bool IsStart => SpecialType == Special.Start;
    public bool IsEnd => SpecialType == Special.End;
    public bool IsCompoundStart => CategoryType == Category.CompoundPieceStart;

    int _lastVariation = -1;

    /// <summary>Readies the variations for their zone. Ones that no track can be built from are left out.</summary>
    public void Initialize(RegionZoneInfo zone)
    {
        LedgeLeftOrRightIsObstacle = !zone.IsLedgeZone;
        Variations.RemoveAll(v =>
        {
            string? fault =
                v.Prefab == null ? "no prefab"
                : v.PieceName.Length == 0 ? "no name"
                : v.Prefab.Get<TrackPieceInfo>() is not { Paths: [{ GeneratedPath.Count: > 0 }, ..] } ? "no path information"
                : null;
            if (fault is not null)
                TrackSystem.Error($"Variation '{v.PieceName}' from Track Piece Definition '{DisplayName}' had {fault}: it is never used");
            return fault is not null;
        });
        foreach (var variation in Variations)
            variation.Prefab!.GetOrAdd<TrackPiece>();
        if (Variations.TrueForAll(v => v.Frequency <= 0))
            foreach (var variation in Variations)
                variation.Frequency = 100 / Variations.Count;
    }

    /// <summary>A variation by weight, never the same twice in a row while there are others; null without any.</summary>
    public VariationDefinition? GetVariation()
    {
        if (Variations.Count < 2)
            return Variations.Count == 0 ? null : Variations[0];
        int total = 0;
        for (int i = 0; i < Variations.Count; i++)
            if (i != _lastVariation)
                total += Variations[i].Frequency;
        int draw = TrackSystem.GetRandom().Range(0, total);
        for (int i = 0; i < Variations.Count; i++)
        {
            if (i == _lastVariation || (draw -= Variations[i].Frequency) >= 0)
                continue;
            _lastVariation = i;
            break;
        }
        return Variations[Math.Max(_lastVariation, 0)];
    }

    public VariationDefinition? GetVariation(string name)
    {
        foreach (var variation in Variations)
            if (variation.PieceName == name)
                return variation;
        return null;
    }

    /// <summary>One look of the piece.</summary>
    public sealed class VariationDefinition
    {
        /// <summary>Unique in the region: pools and sections find the variation by it.</summary>
        public string PieceName = "";
        public SceneObject? Prefab;

        /// <summary>Copies made ahead; below 2 the kind of piece decides.</summary>
        public int PoolPreloadAmount = 1;

        /// <summary>Weight against the other variations.</summary>
        public int Frequency;
        public CoinPlacement CoinPlacement = CoinPlacement.Any;
        public bool CanSpawnPowerup;
        public bool CanSpawnTotem;

        /// <summary>Percent.</summary>
        public int TotemFrequency;
    }

    /// <summary>A piece that always comes before or after another.</summary>
    public sealed class ExtraPieceDefinition
    {
        public TrackID? ID;

        /// <summary>Empty draws one.</summary>
        public string VariationName = "";
        public bool OverrideCoinPlacement;
        public CoinPlacement CoinPlacement = CoinPlacement.Any;
        public bool OverrideCanSpawnPowerup,
            CanSpawnPowerup;
        public bool OverrideCanSpawnTotem,
            CanSpawnTotem;

        /// <summary>Told to new players here.</summary>
        public OnEnterPieceInfo? Hint;
    }

    /// <summary>What follows one path of a junction.</summary>
    public sealed class JunctionPostPiecesContainer
    {
        public List<ExtraPieceDefinition> PathPostPieces = [];
    }
}
