namespace Zephyrine;

/// <summary>All kinds of chests, and the draw when one is opened.</summary>
public static class ChestManager
{
    public const string InGameChestKey = "ingamechest",
        DefaultRewardFallbackKey = "default_reward_fallback";
    const string LogChannel = nameof(ChestManager);

    static readonly PerGame<Dictionary<string, ChestConfigData>> _chests = new(() => []);
    static readonly PerGame<InGameStreakChestConfigData> _bands = new(() => new());

    public static void InitializeConfig(PromoFile file)
    {
        _chests.Value.Clear();
        file.AddPromoLineHandler<ChestConfigData>(chest =>
        {
            if (chest.ID is { } id && chest.IsValid())
                _chests.Value[id] = chest;
        });
        file.AddPromoLineHandler<InGameStreakChestConfigData>(bands =>
        {
            if (bands.IsValid())
                _bands.Value = bands;
        });
    }

    /// <summary>A kind of chest; null when the configuration does not name it.</summary>
    public static ChestConfigData? GetChest(string id) => _chests.Value.GetValueOrDefault(id);

    public static bool IsFilled(string id) => GetChest(id) is { } chest && ContentsOf(chest).Count > 0;

    /// <summary>
    /// The contents of a chest, without things that the configuration has taken out of the game and that have no replacement. None consists
    /// only of amounts below 1.
    /// </summary>
    static List<ChestContent> ContentsOf(ChestConfigData chest) =>
        chest.PossibleContents.FindAll(static content =>
            content.Rewards.Exists(static reward => !reward.GivesNothing)
            && content.Rewards.TrueForAll(static reward =>
                RewardLook.Exists(reward) || reward.FallbackIds.Exists(id => RewardLook.Exists(new() { Type = reward.Type, Value = id }))
            )
        );

    /// <summary>
    /// Draws the content of a chest by weight. A chest that cannot be opened gives what the plain one does; null when that fails too.
    /// </summary>
    public static ChestContent? GetChestResultsFromID(string id)
    {
        if (_chests.Value.TryGetValue(id, out var chest))
        {
            var contents = ContentsOf(chest);
            int total = WeightedDraw.Sum(contents, static c => c.Weight);
            if (WeightedDraw.Pick(contents, c => c.Weight, total > 0 ? World.Current.Random.Next(total) : 0) is { } content)
                return content;
        }
        KorvexAssert.Resource(
            $"ChestManager.GetChestResultsFromID(): Error: Chest not valid: --{id}-- giving basic instead.",
            KorvexAssert.Type.Always
        );
        return id == DefaultRewardFallbackKey ? null : GetChestResultsFromID(DefaultRewardFallbackKey);
    }

    /// <summary>The chest that a player of this rank finds in a run.</summary>
    public static string GetInGameChestBasedOnLevel()
    {
        var bands = _bands.Value.StreakToChestMap;
        int rank = GameProfile.GetActiveUserData().GetCurrentRank();
        return (bands.Find(b => b.UpToValueBoundary >= rank) ?? bands.LastOrDefault())?.ChestID ?? InGameChestKey;
    }

    /// <summary>All possible contents of a chest, by weight.</summary>
    public static IReadOnlyList<ChestContent> GetPossibleContents(string id) => Find(id) is { } chest ? ContentsOf(chest) : [];

    /// <summary>Whether any chest can contain the thing.</summary>
    public static bool MayHold(RewardType type, int id) =>
        _chests
            .Value.Values.SelectMany(static chest => chest.PossibleContents)
            .SelectMany(static content => content.Rewards)
            .Any(reward => reward.Type == type && (reward.Value == id || reward.FallbackIds.Contains(id)));

    public static ContainerType GetChestContainerType(string id) => Find(id)?.ContainerType ?? ContainerType.Chest;

    public static string GetChestOfLook(ContainerType look) =>
        _chests.Value.Values.FirstOrDefault(chest => chest.ContainerType == look)?.ID ?? DefaultRewardFallbackKey;

    public static string GetChestDisplayName(string id) => Find(id)?.DisplayName ?? "";

    static ChestConfigData? Find(string id)
    {
        var chest = GetChest(id);
        KorvexLog.WarnIf(chest is null, LogChannel, "Warning: Chest[{0}] is not defined in the promo.", id);
        return chest;
    }
}
