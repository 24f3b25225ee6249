using static Zephyrine.NVX_CostType;

namespace Zephyrine;

/// <summary>The publisher's words for goods, and the rewards that they are here.</summary>
public static class Goods
{
    const string LogChannel = "Goods";

    /// <summary>The last digits of the publisher's numbers name the thing, those before them the game.</summary>
    const int ThingNumbers = 1000;

    /// <summary>What the two numbers of a line mean: an amount, one thing, an amount of a thing, a category in the amount's place.</summary>
    enum Form
    {
        Amount,
        Thing,
        AmountOfThing,
        Category,
    }

    static readonly Dictionary<NVX_CostType, (RewardType Type, Form Form)> _kinds = new()
    {
        [Coin] = (RewardType.Coins, Form.Amount),
        [Special] = (RewardType.Gems, Form.Amount),
        [ZP2_Scroll] = (RewardType.Scroll, Form.Amount),
        [ZP2_MissionKey] = (RewardType.MissionKey, Form.Amount),
        [ZP2_ChallengeStar] = (RewardType.ChallengeStar, Form.Amount),
        [Character] = (RewardType.Character, Form.Thing),
        [Skin] = (RewardType.Character, Form.Thing),
        [Pet] = (RewardType.Pet, Form.Thing),
        [Region] = (RewardType.Region, Form.Thing),
        [Attachment] = (RewardType.Attachment, Form.Thing),
        [ZP2_TokenCharacter] = (RewardType.TokenCharacter, Form.AmountOfThing),
        [ZP2_TokenRegion] = (RewardType.TokenRegion, Form.AmountOfThing),
        [ZP2_TokenCharacterRandom] = (RewardType.TokenCharacterRandom, Form.Amount),
        [ZP2_TokenRegionRandom] = (RewardType.TokenRegionRandom, Form.Amount),
        [ZP2_ArtifactUnique] = (RewardType.ArtifactUnique, Form.Category),
        [ZP2_Artifact] = (RewardType.Artifact, Form.Thing),
        [ZP2_Power] = (RewardType.Power, Form.Thing),
        [ZP2_Potion] = (RewardType.Potion, Form.AmountOfThing),
    };

    /// <summary>What the classic game knows, and the number of the thing or of the days.</summary>
    static readonly Dictionary<NVX_CostType, (RewardType Type, int Thing)> _classic = new()
    {
        [WeekVIP] = (RewardType.ClassicVIP, 7),
        [MonthVIP] = (RewardType.ClassicVIP, 30),
        [PropAngelWings] = (RewardType.ClassicItem, (int)StoreItemType.kStoreItemAngelWings),
        [PropHeadStart] = (RewardType.ClassicItem, (int)StoreItemType.kStoreItemHeadStart),
        [PropHeadStartMega] = (RewardType.ClassicItem, (int)StoreItemType.kStoreItemHeadStartMega),
        [PropPermaWings] = (RewardType.ClassicItem, (int)StoreItemType.kStoreItemPermaWings),
    };

    static readonly Dictionary<NVX_CostType, (ContainerType Look, string Icon)> _chests = new()
    {
        [ZP2_DCWoodenChest] = (ContainerType.Chest, "Chest_Wood"),
        [ZP2_DCBronzeChest] = (ContainerType.ChestBronze, "Chest_Bronze"),
        [ZP2_DCSilverChest] = (ContainerType.ChestSilver, "Chest_Silver"),
        [ZP2_DCGoldChest] = (ContainerType.ChestGold, "Chest_Gold"),
    };

    /// <summary>The words of the earlier edition.</summary>
    static readonly Dictionary<string, NVX_CostType> _olderWords = new(StringComparer.OrdinalIgnoreCase)
    {
        ["coin"] = Coin,
        ["coins"] = Coin,
        ["gem"] = Special,
        ["gems"] = Special,
        ["diamond"] = Special,
        ["diamonds"] = Special,
        ["character"] = Character,
        ["characters"] = Character,
        ["pet"] = Pet,
        ["pets"] = Pet,
        ["ride"] = Ride,
        ["rides"] = Ride,
        ["prop"] = Catch,
        ["props"] = Catch,
        ["tool"] = Catch,
        ["tools"] = Catch,
    };

    public static NVX_CostType stringToCostTypeByOld(string word) => _olderWords.GetValueOrDefault(word, None);

    /// <param name="word">A name, a number, or a word of the earlier edition.</param>
    public static NVX_CostType KindOf(string word) =>
        Enum.TryParse(word, out NVX_CostType kind) && Enum.IsDefined(kind) ? kind : stringToCostTypeByOld(word);

    /// <summary>Null for goods that this game does not have, and for amounts that are none.</summary>
    /// <param name="kind">The text or the number that stands for it.</param>
    public static RewardData? Read(object? kind, int count, int param)
    {
        var known = KindOf(Stored.TextOf(kind));
        if (count > 0 && _classic.TryGetValue(known, out var classic))
            return new()
            {
                Type = classic.Type,
                Value = count,
                SubValue = classic.Thing,
            };
        if (count > 0 && _chests.TryGetValue(known, out var chest))
            return new()
            {
                Type = RewardType.Chest,
                Value = count,
                ChestID = ChestManager.GetChestOfLook(chest.Look),
                IconSpriteName = chest.Icon,
            };
        if (known == ZP1Character && ZP1_RecordManager.CharacterOf((StoreItemType)param) > 0)
            return new()
            {
                Type = RewardType.ClassicItem,
                Value = 1,
                SubValue = param,
            };
        var (type, form) = _kinds.GetValueOrDefault(known, (RewardType.None, Form.Thing));
        int thing = param % ThingNumbers;
        bool isSound = form switch
        {
            Form.Amount => count > 0,
            Form.Thing => thing >= 0,
            Form.AmountOfThing => count > 0 && thing >= 0,
            // The first category has the number 0.
            _ => count >= 0,
        };
        if (type == RewardType.None || !isSound)
        {
            KorvexLog.Warn(LogChannel, "no goods of this game: {0} {1} {2}", kind, count, param);
            return null;
        }
        return form switch
        {
            Form.Thing => new() { Type = type, Value = thing },
            Form.AmountOfThing => new()
            {
                Type = type,
                Value = count,
                SubValue = thing,
            },
            _ => new() { Type = type, Value = count },
        };
    }

    /// <summary>What the publisher's statistics look for, slips of the pen included.</summary>
    static string SourceOf(RewardType type, string reason) =>
        type switch
        {
            RewardType.Coins or RewardType.Gems => reason,
            RewardType.Character
            or RewardType.Pet
            or RewardType.Region
            or RewardType.Attachment
            or RewardType.Artifact
            or RewardType.Power => $"vimsaReason:{reason} {type} Reward",
            _ => $"vimsaRewason:{reason} {type} Reward",
        };

    /// <summary>Gives them to the player, has him saved, and shows him what he got.</summary>
    public static void Give(IReadOnlyCollection<RewardData> gifts, string reason)
    {
        var player = GameProfile.GetActiveUserData();
        // Each chest holds something else.
        var goods = gifts.SelectMany(static one => Enumerable.Repeat(one, one.Type == RewardType.Chest ? one.Value : 1));
        List<RewardData> given = [.. goods.SelectMany(one => RewardDataManager.AwardRewards([one], player, SourceOf(one.Type, reason)))];
        ZPPersistentData.Instance.SetPendingSerialize();
        // The player's other devices have to know what he has had.
        ZPPersistentData.Instance.SetPendingCloudResolve(inSaveToCloud: true);
        if (given.Count == 0)
            return;
        AudioManager.Instance?.PlayFX(AudioManager.Effects.cashRegister);
        // The purse that a classic player sees is another one.
        bool isElsewhere =
            WorldInfo.Played is not (null or IRun) && given.Exists(static r => r.Type is RewardType.Coins or RewardType.ClassicVIP);
        WorldInfo.UISystemController?.TellGain(
            given,
            text: isElsewhere ? "金币已存入主游戏。"
                // Nobody was promised what comes out of them.
                : gifts.All(static one => one.Type == RewardType.Chest) ? "Chest Contains:"
                : null
        );
    }
}
