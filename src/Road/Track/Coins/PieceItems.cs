using static Zephyrine.TrackPieceDefinition;

namespace Zephyrine;

/// <summary>What lies on one piece of the track, and how far a row of coins has come there, so that the next piece can go on with it.</summary>
public sealed class PieceItems(TrackPiece piece)
{
    public enum BonusItemCategory
    {
        None,
        Pickups,
        Coins,
        Barrels,
    }

    const float DefaultCoinPlacementHeight = 0.5f;

    /// <summary>After each piece, so many places without a coin are noted in the history.</summary>
    const int PauseInHistory = 5;

    readonly List<BonusItem> _bonusItems = [];

    public IReadOnlyList<BonusItem> BonusItems => _bonusItems;

    /// <summary>The kind of things on this piece: it gets only one.</summary>
    public BonusItemCategory PlacedBonusItemCategory { get; internal set; }

    // Metres of track since the last of each kind, this piece included.
    public float DistanceSinceLastBonusItem { get; private set; }
    public float DistanceSinceLastTotem { get; private set; }
    public float DistanceSinceLastCoinRun { get; internal set; }

    /// <summary>Coins of the row that is under way, over all its pieces.</summary>
    public int CoinRunCoinCount { get; internal set; }
    public CoinPlacement LastCoinPlacement { get; internal set; } = CoinPlacement.None;
    public float LastCoinPlacementHeight { get; private set; } = DefaultCoinPlacementHeight;

    internal void Reset()
    {
        PlacedBonusItemCategory = BonusItemCategory.None;
        DistanceSinceLastBonusItem = DistanceSinceLastTotem = DistanceSinceLastCoinRun = CoinRunCoinCount = 0;
        (LastCoinPlacement, LastCoinPlacementHeight) = (CoinPlacement.None, DefaultCoinPlacementHeight);
    }

    /// <summary>A thing that the piece asked for was made.</summary>
    internal void Add(BonusItem item)
    {
        var kind = piece.Definition;
        item.SetShadowEnabled(!kind.IsZipLine && (item.IsTrackCoin || !kind.IsLedge && !kind.IsJumpOver));
        item.SetVisibility(piece.Look.IsShown);
        _bonusItems.Add(item);
    }

    internal void Forget(BonusItem item) => _bonusItems.Remove(item);

    /// <summary>Shows or hides everything with its piece.</summary>
    public void SetVisibility(bool visible)
    {
        foreach (var item in _bonusItems)
            item.SetVisibility(visible);
    }

    /// <summary>Clears the piece, and takes back requests for items that are not yet made.</summary>
    public void RemoveBonusItems()
    {
        PickupManager.Instance?.Clear(piece);
        CoinManager.Instance?.Clear(piece);
    }

    /// <summary>Asks for the items of this piece. The next piece must be attached already.</summary>
    internal void Place(TrackCreator creator)
    {
        UpdateItemDistanceStats();
        bool bonusItemsAdded = piece.AddBonusItems(creator),
            coinsAdded =
                creator.AreCoinsSupported
                && (Zephyrine.Barrels.AreWantedOn(piece) ? piece.AddBarrel(creator) : piece.AddCoinsToTrack(creator));
        for (int i = 0; i < PauseInHistory; i++)
            creator.CoinHistory.Add(CoinPlacement.None);
        if (coinsAdded)
            piece.GetNextPieceOnMain()?.Items.UpdateCoinStats(BonusItemProtoData.SharedInstance.MaxCoinsPerRun);
        UpdateStatsAfterItemsAdded(bonusItemsAdded, coinsAdded);
    }

    // Counting on from piece to piece

    void UpdateItemDistanceStats()
    {
        if (piece.PreviousTrackPiece?.Items is not { } previous)
            return;
        DistanceSinceLastBonusItem = piece.Length + previous.DistanceSinceLastBonusItem;
        DistanceSinceLastTotem = piece.Length + previous.DistanceSinceLastTotem;
        // A runner who has passed the whole stretch without a totem waits for the next one.
        if (DistanceSinceLastTotem > PlayerServices.Current.Totems.MaxDistance)
            DistanceSinceLastTotem = 0;
        DistanceSinceLastCoinRun = piece.Length + previous.DistanceSinceLastCoinRun;
    }

    /// <summary>A totem was found: the distance to the next one begins anew, here and on all pieces ahead.</summary>
    internal void OnTotemPicked()
    {
        DistanceSinceLastTotem = 0;
        foreach (var next in piece.NextTrackPieces)
            next?.Items.OnTotemPicked();
    }

    /// <summary>Goes on with the row of the last piece, unless that is complete.</summary>
    void UpdateCoinStats(int maxCoinsPerRun)
    {
        if (piece.PreviousTrackPiece?.Items is not { } previous || previous.CoinRunCoinCount >= maxCoinsPerRun)
            return;
        CoinRunCoinCount = previous.CoinRunCoinCount;
        LastCoinPlacement = previous.LastCoinPlacement;
        LastCoinPlacementHeight = previous.LastCoinPlacementHeight;
    }

    void UpdateStatsAfterItemsAdded(bool bonusItemsAdded, bool coinsAdded)
    {
        if (bonusItemsAdded)
            DistanceSinceLastBonusItem = 0;
        if (coinsAdded || piece.PreviousTrackPiece?.Items is not { CoinRunCoinCount: > 0 } previous)
            return;
        // The row ended on the last piece.
        previous.DistanceSinceLastCoinRun = 0;
        DistanceSinceLastCoinRun = piece.Length;
        CoinRunCoinCount = 0;
        LastCoinPlacement = CoinPlacement.None;
        LastCoinPlacementHeight = DefaultCoinPlacementHeight;
    }
}
