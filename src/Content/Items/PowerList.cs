namespace Content;

/// <summary>The powers of the meter. Their numbers are in the saves of players: never give one to another power.</summary>
public static class PowerList
{
    /// <summary>Gems that it costs to use a power once at half as much again.</summary>
    const int BuffCost = 1;
    const double BuffFactor = 1.5;

    /// <summary>
    /// What a paid use of the gem and coin powers brings: half as much again would be worth less than the gem that it costs.
    /// </summary>
    const int BuffedGems = 3,
        BuffedCoins = 400;

    public static readonly BasePower[] All =
    [
        Power(0, "InstaShieldPower", "护盾", 10, "{0}秒之内，替你挡下一撞", "Shield", UnlockType.Default, more: "久"),
        Power(1, "InstaMagnetPower", "磁铁", 12, "路上的金币自己飞进口袋", "Magnet", UnlockType.Level, 3, more: "久"),
        Power(2, "InstaBoostPower", "冲刺", 250, "向前飞奔，什么也挡不住", "Boost", UnlockType.Level, 6, more: "远"),
        Power(
            3,
            "InstaCoinBonus",
            "财神到",
            60,
            "{0}枚金币，立刻到手",
            "powerup_coin_bonus",
            UnlockType.Purchase,
            0,
            2500,
            buffed: BuffedCoins
        ),
        Power(4, "InstaScoreBonus", "满堂彩", 1500, "加{0}分，再乘得分倍数", "powerup_score_bonus", UnlockType.Purchase, 0, 4000),
        Power(
            5,
            "InstaGemBonus",
            "点石成钻",
            1,
            "每次变出{0}颗钻石",
            "powerup_gem_bonus",
            UnlockType.Purchase,
            0,
            30000,
            slows: 3,
            buffed: BuffedGems
        ),
        Power(6, "InstaBoltPower", "闪电", 400, "一边飞奔，一边吸走金币", "Bolt", UnlockType.Purchase, 0, 25000, slows: 1.4f, more: "远"),
    ];

    /// <param name="value">Seconds, metres or a number of things, as the power has it.</param>
    /// <param name="slows">So many times the usual coins fill the meter; 0 for what the run says.</param>
    /// <param name="more">What half as much again is: longer, farther, or more things.</param>
    /// <param name="buffed">What a gem makes of the value; 0 for half as much again.</param>
    static BasePower Power(
        int id,
        string type,
        string title,
        double value,
        string description,
        string icon,
        UnlockType unlock,
        int unlockValue = -1,
        int cost = 0,
        float slows = 0,
        string more = "多",
        int buffed = 0
    ) =>
        new()
        {
            PowerID = id,
            Type = type,
            Title = title,
            Duration = value,
            Description = string.Format(description, Amounts.Count(value)) + (slows > 0 ? $"，能量槽要{slows}倍金币才满" : ""),
            IconName = icon,
            Unlock = unlock,
            UnlockValue = unlockValue,
            Cost = cost,
            BuffDescription =
                buffed > 0
                    ? $"{BuffCost}颗钻石，下次{buffed}{(type == "InstaGemBonus" ? "颗" : "枚")}"
                    : $"{BuffCost}颗钻石，下次{more}{Amounts.Share((int)(100 * BuffFactor) - 100)}",
            SlowPowerMeterMultiplier = slows,
            ProtoBuff = new()
            {
                itemID = id,
                cost = BuffCost,
                statValueType = buffed > 0 ? StatValueType.Absolute : StatValueType.Percent,
                statValue = buffed > 0 ? buffed : BuffFactor,
            },
        };
}
