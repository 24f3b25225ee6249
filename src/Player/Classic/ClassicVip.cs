namespace Zephyrine;

/// <summary>
/// VIPs of the classic game are revived some times a day. The publisher's server makes players VIPs, and counts the revivals, too.
/// </summary>
public static class ClassicVip
{
    public const int Month = 30;
    const int MaxResurrectionCount = 3;
    const string UseUrl = "/game/updatefree",
        BuyUrl = "/game/buyvip";

    /// <summary>What the server calls a week and a month.</summary>
    const string WeekType = "1",
        MonthType = "2";

    static IPlayerAccount Account => GameProfile.SharedInstance.Account;
    static cPlayerRecord Player => ZP1_RecordManager.Instance.Player;
    static int Today => Account.Day;

    public static bool IsPlayerVip => Player.vipLastDay >= Today;

    public static int RevivalsLeft =>
        !IsPlayerVip ? 0
        : Player.ResurrectDay == Today ? Math.Max(0, MaxResurrectionCount - Player.ResurrectCount)
        : MaxResurrectionCount;

    /// <summary>Coins of the main game that a player gets with so many days as VIP.</summary>
    public static int CoinsFor(int days) => days < Month ? 5000 : 20000;

    /// <summary>Adds days as VIP after those that the player still has.</summary>
    public static void Add(int days)
    {
        Player.vipLastDay = int.CreateSaturating((long)Math.Max(Player.vipLastDay, Today - 1) + Math.Max(0, days));
        ZP1_RecordManager.Instance.SaveRecords();
    }

    /// <summary>Adds the days and tells the server, which counts the revivals of VIPs.</summary>
    public static void BuyVip(int days)
    {
        Add(days);
        string type = days < Month ? WeekType : MonthType;
        Account.AskServer(BuyUrl, [("type", type)], static _ => { }, checkSum: type);
    }

    public static void UseVipPrivilege()
    {
        Count(MaxResurrectionCount - RevivalsLeft + 1);
        Account.AskServer(UseUrl, [("freetype", "1")], data =>
        {
            if (data.TryGetValue("resurgence", out object? count))
                Count(Stored.Int(count));
        });
    }

    static void Count(int used)
    {
        (Player.ResurrectDay, Player.ResurrectCount) = (Today, used);
        ZP1_RecordManager.Instance.SaveRecords();
    }
}
