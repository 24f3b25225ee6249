namespace Zephyrine;

/// <summary>Pages of partners on which players earn rewards, as the game's server sees them.</summary>
public interface IOfferWall
{
    /// <summary>Whether the player has visited such a page lately.</summary>
    bool IsExpectingRewards => false;

    /// <param name="id">The number of one payment; each is paid only once.</param>
    bool IsAwarded(string id) => false;
    void AddToPendingRewards(string id, string reward, int amount) { }

    /// <summary>The code that unlocks an item; empty when the request failed.</summary>
    void RevUItemUnlockHashRecieved(string hash) { }
}
