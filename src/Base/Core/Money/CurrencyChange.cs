namespace Zephyrine;

/// <summary>Why a shown balance changes.</summary>
public enum UICurrencyChangeReason
{
    Refresh,
    Awarded,
    Deducted,
    InGameReward,
}

/// <summary>What a display of coins or gems shows next.</summary>
public readonly record struct CurrencyChange(MoneyType Type, UICurrencyChangeReason Reason, int Delta, int Balance);
