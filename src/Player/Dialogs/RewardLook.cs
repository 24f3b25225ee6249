/*
 * Maps a reward's type to an icon, a word, a sound and optional functions that look up the icon,
 * portrait, name and description of one particular reward. The table is `_looks`, and `Of` picks
 * the entry; the static methods ask its function first and fall back to the fixed icon or word
 * when the answer is null or empty. `Exists` leans on the same table: a `Name` function that
 * returns null means that the thing is not there, and `FindFaults` and the chest and duplicate
 * managers build on that. `Show` draws the result, preferring a remote image and putting the local
 * icon in its place if loading fails.
 */
using Effects = Zephyrine.AudioManager.Effects;

namespace Zephyrine;

/// <summary>How a kind of reward looks, sounds and is called on all screens.</summary>
/// <param name="Icon">The icon for things without a picture of their own.</param>
/// <param name="Word">The word for an amount.</param>
public sealed record RewardLook(string Icon, string Word, Effects Sound = Effects.chestAcceptReward)
{
    /// <summary>
    /// Both are sprite names for when nothing better is found. `Unknown` also serves ranks without
    /// a reward; `Nobody` stands only for a character whose portrait is missing or fails to load.
    /// </summary>
    const string Unknown = "powerup_question_mark",
        Nobody = "Portrait_Blank";

    /// <summary>The icon of one thing or amount.</summary>
    Func<RewardData, string?>? OwnIcon { get; init; }

    /// <summary>A remote image, for things that have one.</summary>
    Func<RewardData, string?>? Portrait { get; init; }

    /// <summary>The name of one thing. Kinds without names are counted instead.</summary>
    Func<RewardData, string?>? Name { get; init; }

    /// <summary>What the thing is good for.</summary>
    Func<RewardData, string?>? About { get; init; }

    /// <summary>
    /// Has none of the optional functions, so a type without an entry is counted instead of named,
    /// has no explanation of its own, and passes the name check in `Exists`.
    /// </summary>
    static readonly RewardLook _unknown = new(Unknown, "奖励");

    /// <summary>
    /// The functions run at each call, not when the table is built, so they see the configuration
    /// of that moment. Which field holds the id depends on the kind: characters and pets use
    /// `Value`, potions and fragments `SubValue`, chests `ChestID`. A fragment with `Value` 5 and
    /// `SubValue` 12 is named after character 12, and `TextOf` adds " x5". In a `Name` function,
    /// null and empty differ: null makes `Exists` false, while an empty text only makes `NameOf`
    /// use the word of the kind. Leaving `Name` out turns 1500 coins into the number followed by
    /// the word.
    /// </summary>
    static readonly Dictionary<RewardType, RewardLook> _looks = new()
    {
        [RewardType.Coins] = new("Icon_Coin", "金币", Effects.cashRegister)
        {
            OwnIcon = r => UIUtilities.GetCoinIconFromAmount(r.Value),
            About = _ => "能学能力，能打通新的路，还能请来新伙伴。",
        },
        [RewardType.Gems] = new("Icon_Gem", "钻石", Effects.cashRegister)
        {
            OwnIcon = r => UIUtilities.GetGemIconFromAmount(r.Value),
            About = _ => "亮晶晶的，不多见。倒下时能救你，也能换药水。",
        },
        [RewardType.Artifact] = new(Unknown, "收集物") { Name = r => CollectablesManager.GetCollectable(r.Value)?.Title },
        [RewardType.ArtifactRandom] = new(Unknown, "收集物"),
        [RewardType.ArtifactUnique] = new(Unknown, "收集物"),
        [RewardType.Region] = new("Icon_MapGeneric", "地图")
        {
            OwnIcon = r => WorldInfo.RegionMgr.GetRegionDisplayInfoByID(r.Value)?.IconName,
            Name = r => WorldInfo.RegionMgr.GetRegionDisplayNameByID(r.Value, null),
        },
        [RewardType.Character] = new(Nobody, "角色", Effects.woohoo)
        {
            Portrait = r => PortraitOf(r.Value),
            Name = r => CharacterManager.GetCharacterDataByCharacterId(r.Value)?.Label,
            About = r => CharacterManager.GetCharacterDataByCharacterId(r.Value)?.DisplayDescription,
        },
        [RewardType.Attachment] = new("hat", "帽子")
        {
            Portrait = r => AttachmentManager.GetCharacterAttachmentData(r.Value)?.BuildPortraitURL(),
            Name = r => AttachmentManager.GetCharacterAttachmentData(r.Value)?.DisplayName,
            About = r => AttachmentManager.GetCharacterAttachmentData(r.Value)?.PowerDescription,
        },
        [RewardType.Pet] = new("Heart", "宠物")
        {
            Portrait = r => PetManager.GetCharacterPetData(r.Value)?.BuildPortraitURL(),
            Name = r => PetManager.GetCharacterPetData(r.Value)?.DisplayName,
            About = r => PetManager.GetCharacterPetData(r.Value)?.PowerDescription,
        },
        [RewardType.Power] = new(Unknown, "技能", Effects.angelWings)
        {
            OwnIcon = r => PowerStore.PowerFromID(r.Value)?.IconName,
            Name = r => PowerStore.PowerFromID(r.Value)?.Title,
            About = r => PowerStore.PowerFromID(r.Value)?.Description,
        },
        [RewardType.Potion] = new("Mirage", "药水")
        {
            OwnIcon = r => PotionCatalogue.GetPotionIconName((EPotiontype)r.SubValue),
            Name = r => PotionCatalogue.NameOf((EPotiontype)r.SubValue),
            About = r => PotionCatalogue.Config.potionsList.Find(set => (int)set._PotionType == r.SubValue)?._PotionDescription,
        },
        [RewardType.TokenCharacter] = new("Token", "碎片")
        {
            Portrait = r => PortraitOf(r.SubValue),
            Name = r => CharacterManager.GetCharacterDataByCharacterId(r.SubValue)?.Label is { Length: > 0 } name ? name + "碎片" : null,
        },
        [RewardType.TokenCharacterRandom] = new("Token", "碎片"),
        [RewardType.TokenRegion] = new("Icon_MapGeneric", "地图碎片")
        {
            Portrait = r =>
                r.SubValue > RegionManager.InvalidID ? WorldInfo.RegionMgr.GetRegionTokenWebTextureURLSectionFromId(r.SubValue) : null,
            Name = r => WorldInfo.RegionMgr.GetRegionDisplayNameByID(r.SubValue, null) is { } region ? region + "碎片" : null,
        },
        [RewardType.Chest] = new("Icon_ChestFree", "宝箱")
        {
            OwnIcon = r =>
                ChestManager.GetChest(r.ChestID)?.ContainerType switch
                {
                    ContainerType.ChestBronze => "Chest_Bronze",
                    ContainerType.ChestSilver => "Chest_Silver",
                    ContainerType.ChestGold => "Chest_Gold",
                    _ => null,
                },
            // A chest without a configuration still opens, with the contents of the plain one.
            Name = r => ChestManager.GetChest(r.ChestID)?.DisplayName is { Length: > 0 } own ? own : "宝箱",
        },
        [RewardType.ScoreMultiplier] = new("Trophy", "得分倍数"),
        [RewardType.MissionKey] = new("Key", "任务钥匙"),
        [RewardType.ChallengeStar] = new("Icon_ChalStar", "挑战之星"),
        [RewardType.Totem] = new("Relic", "图腾")
        {
            Portrait = _ => $"Totems/{GameProfile.GetActiveUserData().DCPickedTotemData.iconName}.png",
        },
        [RewardType.Scroll] = new("Scroll_Icon", "卷轴"),
        [RewardType.ClassicItem] = new("AngelWings", "经典道具")
        {
            OwnIcon = r => ClassicWares.LookOf((StoreItemType)r.SubValue).Icon,
            Name = r => "经典" + ClassicWares.LookOf((StoreItemType)r.SubValue).Name,
        },
        [RewardType.ClassicVIP] = new("Relic", "经典VIP")
        {
            Name = r => $"经典VIP（{r.SubValue}天，{ClassicVip.CoinsFor(r.SubValue):#,0}金币）",
        },
        [RewardType.DCWoodenChest] = new("Chest_Wood", "木宝箱"),
        [RewardType.DCBronzeChest] = new("Chest_Bronze", "青铜宝箱"),
        [RewardType.DCSilverChest] = new("Chest_Silver", "白银宝箱"),
        [RewardType.DCGoldChest] = new("Chest_Gold", "黄金宝箱"),
        [RewardType.DCChestTransition] = new("Next", ""),
    };

    /// <summary>
    /// Falls back to `_unknown` for a type without an entry, so callers can use the result without
    /// a null check. `Show` therefore has to look into `_looks` itself to notice such a type.
    /// </summary>
    public static RewardLook Of(RewardType type) => _looks.GetValueOrDefault(type, _unknown);

    /// <summary>
    /// Takes the bare id because a character keeps it in `Value` and a character fragment in
    /// `SubValue`. Null for an id without character data, which sends `Show` on to the local icon.
    /// </summary>
    static string? PortraitOf(int character) => CharacterManager.GetCharacterDataByCharacterId(character)?.BuildPortraitURL();

    /// <summary>
    /// Tries three sources in order: the sprite that the reward names itself, the icon worked out
    /// for this one thing, and the fixed icon of its kind.
    /// </summary>
    public static string IconOf(RewardData reward)
    {
        // A sprite name that `Kit` cannot find is passed over, so a reward with a misspelt or
        // newer name still gets the icon of its kind.
        if (reward.IconSpriteName.Length > 0 && Kit.Sprite(reward.IconSpriteName) is not null)
            return reward.IconSpriteName;
        var look = Of(reward.Type);
        // Null and empty both lead to the fixed icon. A chest whose container type is `Cup`, for
        // example, gets null from its `OwnIcon` and ends up with "Icon_ChestFree".
        return look.OwnIcon?.Invoke(reward) is { Length: > 0 } own ? own : look.Icon;
    }

    /// <summary>
    /// Works from the container type alone, without a chest id. Its answers differ from those of
    /// the `Chest` entry in the table: here `Cup` shares the golden icon and other types become
    /// wooden, while there both end at "Icon_ChestFree".
    /// </summary>
    public static string IconOfChest(ContainerType chest) =>
        chest switch
        {
            ContainerType.ChestBronze => "Chest_Bronze",
            ContainerType.ChestSilver => "Chest_Silver",
            ContainerType.ChestGold or ContainerType.Cup => "Chest_Gold",
            _ => "Chest_Wood",
        };

    /// <summary>The icon of the reward for a rank; empty for a rank that cannot be reached.</summary>
    public static string IconOfRank(int rank) =>
        rank > PlayerRank.GetMaxRank() ? "Trophy"
        : ProgressRewards.GetRewardForLevel(rank) is var (type, value) ? IconOf(new() { Type = type, Value = value })
        : Unknown;

    /// <summary>The name of the thing, or of its kind.</summary>
    public static string NameOf(RewardData reward) =>
        Of(reward.Type) is var look && look.Name?.Invoke(reward) is { Length: > 0 } name ? name : look.Word;

    /// <summary>False for a thing that does not exist, or that the configuration has switched off.</summary>
    public static bool Exists(RewardData reward) =>
        reward.Type switch
        {
            RewardType.Potion => PotionCatalogue.Config.IsEnabled && PotionCatalogue.Kinds.Contains((EPotiontype)reward.SubValue),
            RewardType.Scroll => ScrollsManager.IsScrollsEnabled(CheckFTUE: false),
            _ => true,
        } && (Of(reward.Type).Name is not { } name || name(reward) is not null);

    /// <summary>What the thing does for the player; empty when there is no text for it.</summary>
    public static string Explain(RewardData reward) =>
        reward.RewardPeekSummary is { Length: > 0 } own ? own : Of(reward.Type).About?.Invoke(reward) ?? "";

    /// <summary>Whether the reward is a single thing, not an amount.</summary>
    public static bool IsThing(RewardType type) =>
        type
            is RewardType.Artifact
                or RewardType.Region
                or RewardType.Character
                or RewardType.Attachment
                or RewardType.Power
                or RewardType.Pet
                or RewardType.ArtifactRandom
                or RewardType.ArtifactUnique
                or (>= RewardType.DCBronzeChest and <= RewardType.DCGoldChest);

    /// <summary>A line for each reward that no player can get.</summary>
    public static IEnumerable<string> FindFaults(IEnumerable<RewardData> rewards) =>
        from reward in rewards
        where reward.GivesNothing || !Exists(reward)
        select reward.GivesNothing
            ? $"{reward.Type} {reward.Value} is left out: amounts begin at 1"
            : $"there is no {reward.Type} {(IsThing(reward.Type) ? reward.Value : reward.SubValue)}";

    /// <summary>Name and amount in one line.</summary>
    public static string TextOf(RewardData reward) =>
        IsThing(reward.Type) ? NameOf(reward) + (reward.Quantity > 1 ? $" x{reward.Quantity}" : "")
        // The whole multiplier is greater.
        : reward.Type == RewardType.ScoreMultiplier ? $"{NameOf(reward)} +{reward.Value}"
        // Some rewards, such as chests, have no amount.
        : reward.Value < 1 ? NameOf(reward)
        : Of(reward.Type).Name is null ? $"{reward.Value:#,##0} {NameOf(reward)}"
        : $"{NameOf(reward)} x{reward.Value:#,0}";

    /// <summary>Shows the reward's icon, or its portrait when there is one.</summary>
    public static SceneObject Show(SceneObject parent, RewardData reward, Frame frame)
    {
        // Only reports the type; drawing goes on below with the look of `_unknown`, so the player
        // still sees an icon.
        if (!_looks.ContainsKey(reward.Type))
            Reports.Send(
                "UnknownReward",
                ("RewardTitle", reward.Title),
                ("RewardType", reward.Type.ToString()),
                ("RewardValue", reward.Value)
            );
        // An image given by the reward itself comes before the artifact picture and the portrait
        // of its kind. Those are used only if this image fails.
        if (reward.WebTextureURL.Length > 0)
        {
            // The nested `Show` must not meet the same URL again: with it still set, a failed
            // image would be requested anew after each failure. It is emptied on a copy so that
            // the caller's reward keeps its own.
            var usual = reward.Copy();
            usual.WebTextureURL = "";
            return ShowRemote(reward.WebTextureURL, (place, whole) => Show(place, usual, whole));
        }
        // Artifacts have no `Portrait` in the table; their picture is made from the id in `Value`.
        // Without this branch they would get the plain icon below.
        if (reward.Type == RewardType.Artifact)
            return FindPicture.Create(parent, reward.Value, frame);
        // Kinds without a `Portrait` function, such as coins, and things whose function finds
        // nothing end here with a local sprite. Past this point `portrait` is a text with at least
        // one character.
        if (Of(reward.Type).Portrait?.Invoke(reward) is not { Length: > 0 } portrait)
            return Kit.Picture(parent, IconOf(reward), frame, "Icon").Object;
        // If the portrait cannot be loaded, the local icon fills the same place: "Token" for a
        // character fragment, unless the reward names a sprite of its own.
        var shown = ShowRemote(portrait, (place, whole) => Kit.Picture(place, IconOf(reward), whole));
        // A fragment uses the same portrait as the whole character, so a small token in the lower
        // right corner tells them apart. It is half the frame's growth each way: 80 by 60 gives 40
        // by 30. A fragment without a portrait has already returned above with its plain icon.
        if (reward.Type == RewardType.TokenCharacter)
            Kit.Picture(shown, "Token", Frame.At(Frame.BottomRight, 4, -4, frame.Growth.X * 0.5f, frame.Growth.Y * 0.5f));
        return shown;

        // The server may name an image that does not exist.
        SceneObject ShowRemote(string image, Action<SceneObject, Frame> instead)
        {
            // This node is returned at once, before the image has arrived. Image and replacement
            // both go inside it, so callers can keep the object whatever the outcome, and the
            // token can be attached to it right away.
            var place = Kit.Node(parent, "Icon", frame);
            var picture = RemotePicture.Create(place, Frame.Fill());
            // Set before `picture.Show`, so that a failure during that call is not missed. The
            // replacement gets the growth of the outer frame as its size, because a nested `Show`
            // may need those numbers to work out the size of the token.
            picture.Failed = () => instead(place, Frame.Sized(frame.Growth.X, frame.Growth.Y));
            picture.Show(image);
            return place;
        }
    }
}
