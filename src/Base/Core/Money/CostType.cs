namespace Zephyrine;

/// <summary>How something is paid for.</summary>
public enum CostType
{
    Coin,

    /// <summary>Gems.</summary>
    Special,
    RealMoney,
    None,
    Free,
    Reward,
    Token,

    /// <summary>A rewarded video.</summary>
    Ad,
    Totem,
    Scroll,
    Total,
}
