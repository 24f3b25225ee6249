using static Zephyrine.NVX_CostType;

namespace Zephyrine;

/// <summary>Translates the publisher's names for goods into this game's rewards.</summary>
public static class Goods
{
    const string LogChannel = "Goods";

    /// <summary>The last three digits of the publisher's numbers are the thing, those before them the game.</summary>
    const int ThingNumbers = 1000;

    /// <summary>
    /// The meaning of a line's two numbers: an amount, one thing, an amount of a thing, or a category in place of the amount.
    /// </summary>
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

    /// <summary>Goods of the classic game, with the number of the thing or of the days.</summary>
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

    /// <summary>The names that the earlier edition used.</summary>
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

    /// <param name="word">A name, a number, or a name of the earlier edition.</param>
    public static NVX_CostType KindOf(string word) =>
        Enum.TryParse(word, out NVX_CostType kind) && Enum.IsDefined(kind) ? kind : stringToCostTypeByOld(word);

    /// <summary>The reward for some goods; null for goods that this game does not have, or an amount below 1.</summary>
    /// <param name="kind">The name or number of the goods.</param>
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
            // Categories count from 0.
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

    /// <summary>The reason in the form that the publisher's statistics expect, with its spelling mistakes.</summary>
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

    /// <summary>Gives goods to the player, saves the game, and shows what he got.</summary>
    public static void Give(IReadOnlyCollection<RewardData> gifts, string reason)
    {
        var player = GameProfile.GetActiveUserData();
        // Open each chest by itself, because each draws its own content.
        var goods = gifts.SelectMany(static one =>
            Enumerable.Repeat(one, one.Type == RewardType.Chest ? Math.Min(one.Value, RewardDataManager.MostAtOnce) : 1)
        );
        List<RewardData> given = [.. goods.SelectMany(one => RewardDataManager.AwardRewards([one], player, SourceOf(one.Type, reason)))];
        ZPPersistentData.Instance.SetPendingSerialize();
        // The player's other devices must know that he has received this.
        ZPPersistentData.Instance.SetPendingCloudResolve(inSaveToCloud: true);
        if (given.Count == 0)
            return;
        AudioManager.Instance?.PlayFX(AudioManager.Effects.cashRegister);
        // In the classic game the player sees other coins than those that he got.
        bool isElsewhere =
            WorldInfo.Played is not (null or IRun) && given.Exists(static r => r.Type is RewardType.Coins or RewardType.ClassicVIP);
        WorldInfo.UISystemController?.TellGain(
            given,
            text: isElsewhere ? "金币已存入主游戏。"
                // The player did not know what the chests contain.
                : gifts.All(static one => one.Type == RewardType.Chest) ? "Chest Contains:"
                : null
        );
    }
}
