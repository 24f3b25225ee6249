namespace Zephyrine;

/// <summary>The kinds of money that a player holds, as the books number them.</summary>
public enum MoneyType
{
    Coins = 1,
    Gems,
    Scroll,
}

/// <summary>One line of the player's books.</summary>
/// <param name="Amount">As it was asked for, with its sign.</param>
/// <param name="IsLess">The player has less than before.</param>
/// <param name="Detail">More about the reason.</param>
public readonly record struct MoneyFlow(MoneyType Type, int Amount, int Balance, bool IsLess, RewardData.Reason Reason, Dict Detail);
