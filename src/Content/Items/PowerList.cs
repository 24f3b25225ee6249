namespace Content;

/// <summary>The powers of the meter. Their numbers are in the saves of players: never give one to another power.</summary>
public static class PowerList
{
    /// <summary>Gems for one use of half as much again.</summary>
    const int BuffCost = 1;

    public static readonly BasePower[] All =
    [
        Power(0, "InstaShieldPower", "护盾", 10, "十秒之内，磕碰都伤不到你", "Shield", UnlockType.Default),
        Power(1, "InstaMagnetPower", "金币磁铁", 12, "路上的金币自己飞进口袋", "Magnet", UnlockType.Level, 3),
        Power(2, "InstaBoostPower", "冲刺", 400, "向前飞奔，什么也挡不住", "Boost", UnlockType.Level, 6),
        Power(3, "InstaCoinBonus", "金币奖励", 50, "立刻得到一把金币", "powerup_coin_bonus", UnlockType.Purchase, 0, 2500),
        Power(4, "InstaScoreBonus", "分数奖励", 500, "分数立刻大涨", "powerup_score_bonus", UnlockType.Purchase, 0, 4000),
        Power(5, "InstaGemBonus", "宝石奖励", 1, "每次都能得到一颗宝石", "powerup_gem_bonus", UnlockType.Purchase, 0, 20000),
        Power(6, "InstaBoltPower", "闪电", 400, "一边飞奔，一边吸走金币", "Bolt", UnlockType.Purchase, 0, 15000),
    ];

    /// <param name="value">Seconds, metres or a number of things, as the power has it.</param>
    static BasePower Power(
        int id,
        string type,
        string title,
        double value,
        string description,
        string icon,
        UnlockType unlock,
        int unlockValue = -1,
        int cost = 0
    ) =>
        new()
        {
            PowerID = id,
            Type = type,
            Title = title,
            Duration = value,
            Description = description,
            IconName = icon,
            Unlock = unlock,
            UnlockValue = unlockValue,
            Cost = cost,
            BuffDescription = "用宝石让它更强",
            SlowPowerMeterMultiplier = type is "InstaGemBonus" or "InstaBoltPower" ? 1.5f : 1,
            ProtoBuff = new()
            {
                itemID = id,
                cost = BuffCost,
                statValueType = StatValueType.Percent,
                statValue = 1.5,
            },
        };
}
