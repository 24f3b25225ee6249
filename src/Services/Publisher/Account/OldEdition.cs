using System.Security.Cryptography;
using System.Text;

namespace Zephyrine;

/// <summary>
/// Data of a player of the earlier edition: the records of his classic runs, and a gift for his old coins and the money that he has spent.
/// It is in a file beside his save. A server's copy from that edition is put into that file, too. It counts once.
/// </summary>
public sealed class OldEdition : Record
{
    const string LogChannel = "OldEdition",
        FileName = "OldRecords.dat",
        Reason = "old_version_data_miration";
    const int CoinsForCoin = 2,
        GemsForMoney = 10,
        KeyLength = 8;

    const string Greeting =
            "亲爱的冒险者们:\n\t我们激动地宣布，为了让大家能够在全新版本中延续精彩，我们已为您自动开启旧版本货币资产继承！您在旧版本中所付出的努力、所积累的金币，都将地转移到新版本中，与您一同开启新的冒险征程，更快地融入新的挑战与乐趣。\n\t具体继承数据包括金币与账号历史累付金额，我们将以金币和钻石形式多倍返还到全新版本中。\n",
        CoinsText = "\n\t金币数量双倍返还金币，您的金币库存将由 {0} 提升至 {1} ",
        GemsText = "\n\t累计消费十倍返还钻石，您的钻石库存将由 {0} 提升至 {1} ",
        Thanks = "\n\t感谢您一直以来对《Zephyrine》的支持与厚爱，让我们一起在新版本中继续创造记录。";

    [Key("uid")]
    public string Uid = "";

    [Key("Consume")]
    public int Consume;

    [Key("PlayerRecords", Required = true)]
    public List<cPlayerRecord> PlayerRecords = [];

    [Key("AchievementRecords")]
    public List<OldAchievement> AchievementRecords = [];

    static string CommonPath => Path.Combine(World.Current.DataFolder ?? "", FileName);

    /// <summary>The file for the server's copy if the usual one exists already, because several accounts may play on one device.</summary>
    static string OwnPath => $"{CommonPath}.{SaveKeeper.FilePrefix(RecordManager.Instance.UserId)}";

    internal static string FilePath => File.Exists(OwnPath) ? OwnPath : CommonPath;

    int Coins => int.CreateSaturating(CoinsForCoin * (long)OldCoins);
    int Gems => int.CreateSaturating(GemsForMoney * (long)Math.Max(0, Consume));
    int OldCoins => PlayerRecords.Count > 0 ? Math.Max(0, PlayerRecords[^1].coinCount) : 0;

    /// <summary>Whether a server's copy is from the earlier edition.</summary>
    public static bool IsOne(string text) => Json.Read(text) is Dict copy && new OldEdition().FromDict(copy);

    /// <summary>Saves such a copy in the file. False when that fails: then the server's copy must not be replaced.</summary>
    public static bool Keep(string text) =>
        World.Current.DataFolder is null
        || Read(out _)?.Uid == RecordManager.Instance.UserId
        || KorvexFileSystem.WriteFile(File.Exists(CommonPath) ? OwnPath : CommonPath, text) == KorvexFileSystem.Status.Ok;

    /// <summary>
    /// Whether the player has not accepted the gift yet. Until then the server's copy stays, because he may accept it on another device.
    /// </summary>
    internal static bool IsWaiting =>
        World.Current.DataFolder is not null
        && File.Exists(FilePath)
        && GameProfile.GetActiveUserData().dataMirationFlag == 0
        && Read(out _)?.Uid == RecordManager.Instance.UserId;

    /// <summary>Offers the player the data in the file, if it belongs to him.</summary>
    public static void ProcessOldVersionDataMiration()
    {
        if (World.Current.DataFolder is null || !File.Exists(FilePath))
            return;
        if (Read(out string fault) is not { } old)
        {
            UISimpleMessageMgr.ShowMessage("读档失败：" + fault);
            // If only the key is missing, the file may be sound: keep it until there is one.
            if (fault != nameof(PlatformGameSettings.OldRecordKey))
                PutAside(".damaged");
        }
        else if (old.Uid != RecordManager.Instance.UserId)
            KorvexLog.Warn(LogChannel, "the old records belong to another account, and wait for it");
        // The save says that the gift was given, so the file can be deleted.
        else if (GameProfile.GetActiveUserData().dataMirationFlag != 0)
            PutAside(".done");
        else if (old is { Coins: 0, Gems: 0 })
            old.Take();
        else
            old.Offer();
    }

    static void PutAside(string ending) =>
        KorvexFileSystem.DoFileOp(() => SafeFile.Move(FilePath, SaveFiles.PlaceAside(number => FilePath + ending + number)));

    static OldEdition? Read(out string fault)
    {
        fault = "";
        try
        {
            string text = File.ReadAllText(FilePath);
            if (!text.StartsWith('{'))
                text = Decipher(text);
            OldEdition old = new();
            if (Json.Read(text) is Dict record && old.FromDict(record))
                return old;
            fault = "没有记录";
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or FormatException or CryptographicException)
        {
            fault = error.Message;
        }
        return null;
    }

    /// <summary>The earlier edition's cipher. It protects nothing.</summary>
    static T UseCipher<T>(Func<DES, byte[], T> use)
    {
        var key = Encoding.ASCII.GetBytes(PlatformGameSettings.OldRecordKey);
        if (key.Length != 2 * KeyLength)
            throw new FormatException(nameof(PlatformGameSettings.OldRecordKey));
        using var cipher = DES.Create();
        cipher.Key = key[..KeyLength];
        return use(cipher, key[KeyLength..]);
    }

    static string Decipher(string text) =>
        UseCipher((cipher, start) => Encoding.UTF8.GetString(cipher.DecryptCbc(Convert.FromBase64String(text), start)));

    internal static string Encipher(string text) =>
        UseCipher((cipher, start) => Convert.ToBase64String(cipher.EncryptCbc(Encoding.UTF8.GetBytes(text), start)));

    /// <summary>Shows the gift, which the player then accepts.</summary>
    public void Offer()
    {
        var player = GameProfile.GetActiveUserData();
        string message =
            Greeting
            + Line(CoinsText, player.CoinCount, OldCoins, Coins)
            + Line(GemsText, player.SpecialCurrencyCount, Consume, Gems)
            + Thanks;
        WorldInfo.UISystemController?.Tell("老玩家升级赠礼", message, "领  取", Take);

        static string Line(string text, int now, int before, int gift) =>
            (long)now + gift > Math.Max(now, before) ? string.Format(text, $"{Math.Max(now, before):#,0}", $"{(long)now + gift:#,0}") : "";
    }

    /// <summary>Gives the gift and the records, and marks that in the same save.</summary>
    void Take()
    {
        var player = GameProfile.GetActiveUserData();
        if (player.dataMirationFlag != 0)
            return;
        if (Coins > 0)
            player.AwardCurrency(RewardType.Coins, Coins, Reason, inSerialize: false);
        if (Gems > 0)
            player.AwardCurrency(RewardType.Gems, Gems, Reason, inSerialize: false);
        (player.dataMirationFlag, player.dataMirationOldTotalConsume, player.dataMirationOldCoinCount) = (
            (int)KorvexDateTimeHelper.GetUnixTime(),
            Consume,
            OldCoins
        );
        if (PlayerRecords.Count > 0)
        {
            ZP1_RecordManager.Instance.Join(PlayerRecords[0], AchievementRecords);
            if (player.SevenSign.TickSignedTS == 0)
                player.SevenSign = PlayerRecords[0].SevenSign;
        }
        ZP1_RecordManager.Instance.SaveRecords();
    }
}
