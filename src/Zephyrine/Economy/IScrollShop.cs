namespace Zephyrine;

/// <summary>What scrolls and the totems of the day can buy.</summary>
public interface IScrollShop
{
    bool IsOpen => false;
    bool TakesScrolls => false;
    int GetScrollCostForCharacter(int characterId) => 0;
    /// <summary>The character can be earned with totems.</summary>
    bool IsOffered(int characterId) => false;
    void RemoveScrolls(int count) { }
}
