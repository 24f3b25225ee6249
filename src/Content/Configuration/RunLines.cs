namespace Content;

/// <summary>What a run forgives, what it puts on the road, and what can be drunk before it.</summary>
static class RunLines
{
    public static IEnumerable<ConfigData> All =>
        [
            new SaveMeConfigData
            {
                ContinueText = "救我",
                RunAgainText = "放弃",
                VideoSaveMesPresentedPerRun = 1,
                CostPerSaveMe = 1,
            },
            // A swipe far before a corner is kept for that corner, and costs nothing.
            new GameplayDesignConfigData { OnlyTurnSwiping = true },
            new GemProbabilityConfigData { GemProbabilities = [10, 15, 20] },
            new ChestDropRateConfigData { MinPlayTimeBetweenChests = 100, MaxPlayTimeBetweenChests = 160 },
            // A magnet brings about 20 coins that would have been missed, 85 with all abilities, and fills the meter sooner. It must not
            // pay off each time, or nobody would run without it.
            new ConsumableOverrideConfigData
            {
                IsConsumableEnabled = true,
                ConsumableType = ConsumableType.Magnet,
                CostType = CostType.Coin,
                Cost = 100,
            },
            new DooberometerConfigData
            {
                IsEnabled = true,
                MaxResurrectsAllowed = 1,
                DooberometerPowers = [Power(0, 5), Power(1, 3), Power(2, 2)],
            },
            new PotionsConfigData
            {
                // The page of the potions opens with the third run, whatever the player's rank.
                IsEnabled = true,
                PauseUIVariantType = PauseUIVariant.All,
                potionsList = Complete(
                    Potion(
                        EPotiontype.Mirage,
                        "两个幻影帮你捡金币，各挡一撞",
                        20,
                        CostType.Coin,
                        500,
                        new PotionSetConfigAdditionalData_Mirage()
                    ),
                    Potion(EPotiontype.PhoenixWings, "倒下一次，立刻免费复活", 0, CostType.Special, 2),
                    Potion(
                        EPotiontype.Multimeter,
                        "能量槽存得下三次技能",
                        90,
                        CostType.Special,
                        2,
                        new PotionSetConfigAdditionalData_Multimeter
                        {
                            _MultimeterColoursList =
                            [
                                Colours("#35C2FF", "#9FE3FF"),
                                Colours("#FFB035", "#FFE09F"),
                                Colours("#FF4D4D", "#FFA0A0"),
                            ],
                        }
                    ),
                    Potion(EPotiontype.VevizIzodod, "变成异兽狂奔，撞什么都不疼", 30, CostType.Coin, 1500),
                    Potion(EPotiontype.TimeWarp, "时间变慢；捡得越多，冲得越远", 10, CostType.Coin, 1000)
                ),
            },
            new PotionsGiveAwayConfigData
            {
                IsEnabled = true,
                potionsGiveAwayList = [new() { _PotionType = EPotiontype.Mirage, _Value = 1 }],
            },
            new PotionsWatchAdsRewardConfigData
            {
                IsEnabled = true,
                CooldownTimeInMins = 30,
                RewardsAmountData =
                [
                    Prize(EPotiontype.Mirage, 6, 2),
                    Prize(EPotiontype.TimeWarp, 3, 1),
                    Prize(EPotiontype.Multimeter, 1, 1),
                ],
            },
        ];

    static DooberometerPowerConfigData Power(int id, int weight) => new() { PowerId = id, SelectionWeightage = weight };

    /// <param name="seconds">0 for as long as it takes.</param>
    static PotionSetConfigData Potion(
        EPotiontype type,
        string description,
        double seconds,
        CostType cost,
        int price,
        PotionSetConfigAdditionalData? own = null
    ) =>
        new()
        {
            _PotionType = type,
            _PotionTitle = PotionsManager.NameOf(type),
            _PotionDescription = description,
            _PotionDuration = seconds,
            _PurchaseCostType = cost,
            _Price = price,
            _PotionAdditionalData = own,
        };

    /// <summary>Stops the build when a potion lacks its name or its price.</summary>
    static List<PotionSetConfigData> Complete(params List<PotionSetConfigData> prices)
    {
        foreach (var type in Enum.GetValues<EPotiontype>())
            if (type != EPotiontype.None && !PotionsManager.Kinds.Contains(type))
                throw new InvalidDataException($"the potion {type} has no name: add it to {nameof(PotionCatalogue)}");
            else if (type != EPotiontype.None && !prices.Exists(price => price._PotionType == type))
                throw new InvalidDataException($"the potion {type} has no price: add it to {nameof(RunLines)}");
        return prices;
    }

    static PotionSetConfigAdditionalData_Multimeter_ColourInfo Colours(string fill, string glow) =>
        new() { _MultimeterFillColor = fill, _MultimeterGlowColor = glow };

    /// <param name="tenths">Of all prizes.</param>
    static PotionsRewardAmountData Prize(EPotiontype potion, int tenths, int most) =>
        new()
        {
            potionToGive = potion,
            dropProbability = tenths,
            minDropAmount = 1,
            maxDropAmount = most,
        };
}
