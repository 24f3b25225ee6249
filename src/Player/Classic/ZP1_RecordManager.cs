using System.Globalization;
using System.Text;
using static Zephyrine.StoreItemType;

namespace Zephyrine;

/// <summary>Keeps the classic game's records, coins and purchases, as one text in the player's save.</summary>
public sealed class ZP1_RecordManager
{
    const int PlayerId = 1,
        DataVersion = 1,
        Seed = 0x71C3D5;
    const int NeverFull = int.MaxValue,
        SwitchedOn = 6;

    /// <summary>Achievements that raise the multiplier by one.</summary>
    public const int AchievementsPerMultiplier = 5;

    /// <summary>A file that takes some room on the disk, to be sure that there is some for saves.</summary>
    const string PlaceholderFile = "SpaceHolder.dat";
    const int PlaceholderSize = 20480;

    /// <summary>The prices of a power's levels, from the first on.</summary>
    static readonly int[] _cheap = [250, 1000, 3000, 8000, 15000, 30000],
        _dear = [500, 2000, 5000, 10000, 20000, 30000];

    /// <summary>For each thing that is sold: the level at which there is no more to buy, and the price of each level or of every one.</summary>
    static readonly Dictionary<StoreItemType, (int FullLevel, int[] Prices)> _goods = new()
    {
        [kStoreItemAngelWings] = (NeverFull, [1000]),
        [kStoreItemHeadStart] = (NeverFull, [2500]),
        [kStoreItemHeadStartMega] = (NeverFull, [10000]),
        [kStoreItemPermaWings] = (NeverFull, [25000]),
        [kStoreItemVacuum] = (6, _cheap),
        [kStoreItemInvincibility] = (6, _cheap),
        [kStoreItemBoost] = (6, _cheap),
        [kStoreItemCoinBonus] = (6, _dear),
        [kStoreItemCoinValue] = (5, _dear),
        [kStoreItemPlayerGirl] = (1, [10000]),
        [kStoreItemPlayerBigB] = (1, [10000]),
        [kStoreItemPlayerChina] = (1, [35000]),
        [kStoreItemPlayerIndi] = (1, [25000]),
        [kStoreItemPlayerConquistador] = (1, [25000]),
        [kStoreItemPlayerFootball] = (1, [25000]),
        [kStoreItemWallpaperA] = (1, [5000]),
        [kStoreItemWallpaperB] = (1, [5000]),
        [kStoreItemWallpaperC] = (1, [5000]),
    };

    /// <summary>The runners in the order of their numbers.</summary>
    static readonly StoreItemType[] _characters =
    [
        kStoreItemPlayerGuy,
        kStoreItemPlayerGirl,
        kStoreItemPlayerBigB,
        kStoreItemPlayerChina,
        kStoreItemPlayerIndi,
        kStoreItemPlayerConquistador,
        kStoreItemPlayerFootball,
    ];

    /// <summary>The records in the form of the save, with their owner.</summary>
    sealed class Document : Record
    {
        [Key("uid", Always = true)]
        public string Uid = "";

        [Key("dataVersion", Always = true)]
        public int Version = DataVersion;

        [Key("unlockRoles", Always = true)]
        public List<object?> UnlockedRoles = [];

        [Key("coinCount", Always = true)]
        public string Coins = "0";

        [Key("PlayerRecords", Always = true)]
        public List<cPlayerRecord> PlayerRecords = [];

        /// <summary>Percent of each achievement.</summary>
        [Key("achievements")]
        public Dictionary<string, float> Achievements = [];
    }

    static readonly PerGame<ZP1_RecordManager?> _instance = new();

    /// <summary>Read anew when the save has other records, as after one came from another device.</summary>
    public static ZP1_RecordManager Instance =>
        _instance.Value is { } known && known._kept == GameProfile.SharedInstance.ProfileData.ZP1Data
            ? known
            : _instance.Value = new(GameProfile.SharedInstance.ProfileData.ZP1Data);

    readonly Dictionary<string, float> _achievements = [];

    /// <summary>The text that the save holds.</summary>
    string? _kept;

    ZP1_RecordManager(string? kept)
    {
        _kept = kept;
        if (Json.Read(Unscramble(kept ?? "")) is not Dict text)
            return;
        var document = new Document();
        document.FromDict(text);
        if (document.Uid != UserId)
            return;
        if (document.PlayerRecords.Count > 0)
            Player = document.PlayerRecords[0];
        _achievements = document.Achievements;
    }

    /// <summary>The plain text of the records, which some saves scramble; null when a scrambled one was changed.</summary>
    static string? Unscramble(string kept)
    {
        if (kept.Length == 0 || kept[0] == '{')
            return kept;
        var bytes = new byte[kept.Length];
        if (Convert.TryFromBase64String(kept, bytes, out int length) && new Warble(Seed).BlopJabber(bytes[..length]) is { } sound)
            return Encoding.UTF8.GetString(sound);
        Log.Error("the records of the classic game are damaged, and begin anew");
        return null;
    }

    /// <summary>Changes the owner of the records, for a save that moves to another account.</summary>
    public static string? HandOver(string? kept, string userId)
    {
        if (Json.Read(Unscramble(kept ?? "")) is not Dict text)
            return kept;
        text["uid"] = userId;
        return Json.Write(text);
    }

    static string UserId => GameProfile.SharedInstance.Account.UserId;

    public cPlayerRecord Player { get; } = new() { playerId = PlayerId };

    /// <summary>The last run was the player's best so far.</summary>
    public bool IsBestScoreRecord { get; private set; }
    public bool IsBestDistanceRecord { get; private set; }
    public bool IsBestCoinRecord { get; private set; }

    public void UpdateRecordsForSession(int score, int coins, int distance)
    {
        IsBestScoreRecord = score > Player.bestScore;
        IsBestDistanceRecord = distance > Player.bestDistanceScore;
        IsBestCoinRecord = coins > Player.bestCoinScore;
        Player.gameCenterNeedsUpdate = true;
        Player.lifetimePlays++;
        Player.lifetimeDistance = Sum(Player.lifetimeDistance, distance);
        Player.lifetimeCoins = Sum(Player.lifetimeCoins, coins);
        Player.coinCount = Sum(Player.coinCount, coins);
        Player.bestScore = Math.Max(Player.bestScore, score);
        Player.bestCoinScore = Math.Max(Player.bestCoinScore, coins);
        Player.bestDistanceScore = Math.Max(Player.bestDistanceScore, distance);
    }

    /// <summary>A gift may already have filled the purse to the brim.</summary>
    static int Sum(int present, int added) => int.CreateSaturating((long)present + added);

    internal Dict Describe() =>
        new Document
        {
            Uid = UserId,
            Coins = Player.coinCount.ToString(),
            PlayerRecords = [Player],
            Achievements = _achievements,
            UnlockedRoles = [.. _characters.Where(c => LevelOf(c) > 0).Select(static c => (object?)(int)c)],
        }.ToDict();

    /// <summary>Writes the records with the whole save.</summary>
    public void SaveRecords()
    {
        GameProfile.SharedInstance.ProfileData.ZP1Data = _kept = Json.Write(Describe());
        GameProfile.SharedInstance.Serialize();
    }

    internal static string PlaceholderPath => Path.Combine(KorvexFileSystem.GetInternalPersistantDataPath(), PlaceholderFile);

    /// <summary>Warns the player before a run when the disk has no room to save it.</summary>
    public static void WritePlaceholderFile()
    {
        if (KorvexFileSystem.FileExists(PlaceholderPath))
            return;
        var status = KorvexFileSystem.WriteFile(PlaceholderPath, new byte[PlaceholderSize]);
        if (status == KorvexFileSystem.Status.Ok)
            return;
        string reason = status switch
        {
            KorvexFileSystem.Status.NotEnoughSpace => "磁盘已满",
            KorvexFileSystem.Status.UnauthorizedAccess => "没有写入的权限",
            _ => "写入失败",
        };
        WorldInfo.UISystemController?.Tell(
            "File Access Problem",
            Strings.Say("Caution, unable to write files.  This means your game progress can't be saved!\nReason: {0}", reason),
            "Dismiss"
        );
    }

    /// <summary>Takes over what the player has reached in the earlier edition, but not his coins.</summary>
    public void Join(cPlayerRecord old, IEnumerable<OldAchievement> achievements)
    {
        Player.MergeWith(old);
        for (int item = 0; item < Player.storeItemLevel.Count; item++)
            Player.storeItemLevel[item] = Math.Max(Player.storeItemLevel[item], old.storeItemLevel[item]);
        if (old.isVip)
            ClassicVip.Add(ClassicVip.Month);
        foreach (var achievement in achievements)
            if (float.TryParse(Stored.TextOf(achievement.Percent), CultureInfo.InvariantCulture, out float percent))
                UpdateAchievementRecord(achievement.Id, Math.Max(percent, GetProgressForAchievement(achievement.Id)));
    }

    /// <summary>
    /// Merges the records of two saves: coins and helpers are those of the first, and lasting progress is taken from both.
    /// </summary>
    public static string? Join(string? mine, string? theirs)
    {
        if (string.IsNullOrEmpty(mine) || string.IsNullOrEmpty(theirs))
            return string.IsNullOrEmpty(mine) ? theirs : mine;
        ZP1_RecordManager own = new(mine),
            other = new(theirs);
        own.Player.MergeWith(other.Player);
        own.Player.vipLastDay = Math.Max(own.Player.vipLastDay, other.Player.vipLastDay);
        foreach (var (item, (full, _)) in _goods)
            if (full != NeverFull)
                own.Player.storeItemLevel[(int)item] = Math.Max(own.LevelOf(item), Math.Min(other.LevelOf(item), full));
        foreach (var (achievement, percent) in other._achievements)
            own.UpdateAchievementRecord(achievement, Math.Max(percent, own.GetProgressForAchievement(achievement)));
        return Json.Write(own.Describe());
    }

    // What is sold

    public int LevelOf(StoreItemType item) => item == kStoreItemPlayerGuy ? 1 : Math.Max(0, Player.storeItemLevel[(int)item]);

    /// <summary>The price of the next level; null when there is none.</summary>
    public int? PriceOf(StoreItemType item) =>
        item == kStoreItemDisableAds && LevelOf(item) == 0 ? Player.flags[(int)RecordFlagType.kRecordFlagFullScreenAdDisableCost]
        : _goods.TryGetValue(item, out var good) && LevelOf(item) < good.FullLevel
            ? good.Prices[Math.Min(LevelOf(item), good.Prices.Length - 1)]
        : null;

    /// <summary>The highest level of a power.</summary>
    public static int FullLevelOf(StoreItemType item) => _goods[item].FullLevel;

    public bool CanAfford(StoreItemType item) => PriceOf(item) <= Player.coinCount;

    public int GetAffordableUpgradeTypeCount() => _goods.Keys.Count(CanAfford);

    public bool Buy(StoreItemType item)
    {
        if (PriceOf(item) is not { } price || price > Player.coinCount)
            return false;
        Player.coinCount -= price;
        Player.storeItemLevel[(int)item]++;
        SaveRecords();
        return true;
    }

    /// <summary>
    /// Whether the player has all levels of a power, so that he can switch it off. The level above the highest means "off".
    /// </summary>
    public bool CanSwitch(StoreItemType item) =>
        LevelOf(item) >= SwitchedOn && item is (kStoreItemVacuum or kStoreItemInvincibility or kStoreItemCoinBonus or kStoreItemBoost);

    public bool IsSwitchedOff(StoreItemType item) => LevelOf(item) > SwitchedOn;

    public void Switch(StoreItemType item)
    {
        Player.storeItemLevel[(int)item] = IsSwitchedOff(item) ? SwitchedOn : SwitchedOn + 1;
        SaveRecords();
    }

    /// <summary>Gives coins and saves them.</summary>
    public void AddCoins(int count)
    {
        Player.coinCount = Sum(Player.coinCount, count);
        SaveRecords();
    }

    /// <summary>The code by which news of the classic game can name this player.</summary>
    public string GetHash()
    {
        if (Player.HashID != "")
            return Player.HashID;
        Player.HashID = Guid.NewGuid().ToString();
        SaveRecords();
        return Player.HashID;
    }

    /// <summary>Gives the player things, but none beyond the highest level: the next level would mean "off".</summary>
    public void GetItem(StoreItemType item, int count)
    {
        int full = _goods.TryGetValue(item, out var good) ? good.FullLevel : 1;
        Player.storeItemLevel[(int)item] = Math.Max(LevelOf(item), (int)Math.Min(full, (long)LevelOf(item) + count));
        SaveRecords();
    }

    /// <summary>Takes one piece of a thing; false when there is none left.</summary>
    public bool UseUp(StoreItemType item)
    {
        if (LevelOf(item) < 1)
            return false;
        Player.storeItemLevel[(int)item]--;
        SaveRecords();
        return true;
    }

    /// <summary>The runner's number, or null for anything else.</summary>
    public static int? CharacterOf(StoreItemType item) => Array.IndexOf(_characters, item) is >= 0 and var number ? number : null;

    public void SetActiveCharacter(int character)
    {
        Player.activePlayerCharacter = character;
        SaveRecords();
    }

    // Achievements

    public float GetProgressForAchievement(string achievement) => _achievements.GetValueOrDefault(achievement);

    /// <summary>Stores the progress of an achievement. A complete one stays so, and raises the multiplier for all later points.</summary>
    public void UpdateAchievementRecord(string achievement, float percent)
    {
        if (GetProgressForAchievement(achievement) >= 100)
            return;
        _achievements[achievement] = percent;
        Player.scoreMultiplier = Math.Max(
            Player.scoreMultiplier,
            1 + _achievements.Values.Count(static reached => reached >= 100) / AchievementsPerMultiplier
        );
    }
}
