using static Zephyrine.TrackPieceDefinition;

namespace Zephyrine;

/// <summary>The lanes of the last coins, so that the rows do not wander to and fro between the same two.</summary>
public sealed class CoinHistory
{
    const int MaxCoinHistorySize = 25,
        MinCoinsToRepeatPlacement = 15;

    readonly List<CoinPlacement> _lanes = new(MaxCoinHistorySize);
    int _newest = -1;

    public void Reset()
    {
        _lanes.Clear();
        _newest = -1;
    }

    public void Add(CoinPlacement lane)
    {
        _newest = (_newest + 1) % MaxCoinHistorySize;
        if (_newest == _lanes.Count)
            _lanes.Add(lane);
        else
            _lanes[_newest] = lane;
    }

    /// <summary>Whether a row may change to a lane: it is the last one's, or has had no coin for long.</summary>
    public bool CanPlaceCoinBasedOnHistory(CoinPlacement lane)
    {
        if (_lanes.Count == 0)
            return true;
        int at = Before(_newest),
            others = 0;
        if (_lanes[at] == lane)
            return true;
        for (; at != _newest && _lanes[at] != lane; at = Before(at))
            others++;
        return others >= MinCoinsToRepeatPlacement;

        int Before(int index) => index > 0 ? index - 1 : _lanes.Count - 1;
    }
}
