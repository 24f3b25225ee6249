namespace Zephyrine;

/// <summary>Pages outside the game on which players earn rewards, as the game's server deals with them.</summary>
public interface IOfferWall
{
    /// <summary>The player has been to such a page lately.</summary>
    bool IsExpectingRewards => false;

    /// <param name="id">Of one payment; the same id never pays twice.</param>
    bool IsAwarded(string id) => false;
    void AddToPendingRewards(string id, string reward, int amount) { }

    /// <summary>The answer to a request to open an item; empty when it failed.</summary>
    void RevUItemUnlockHashRecieved(string hash) { }
}
