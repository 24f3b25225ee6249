namespace Zephyrine;

/// <summary>
/// What one payment has brought that a player can use up. Where two copies of a save meet, only one purse counts; what was paid for on the
/// other device is known by its receipt, and comes along.
/// </summary>
public sealed class Receipt : Record
{
    [Key("ID")]
    public string Id = "";

    [Key("C")]
    public int Coins;

    [Key("G")]
    public int Gems;

    [Key("S")]
    public int Scrolls;

    /// <summary>By their kind.</summary>
    [Key("P")]
    public Dictionary<int, int> Potions = [];

    /// <summary>Writes one for all that a player gets meanwhile.</summary>
    public static void Write(PlayerStats player, Action pay)
    {
        var before = CountUp(player);
        pay();
        var receipt = CountUp(player);
        receipt.Id = Guid.NewGuid().ToString("N");
        receipt.Add(before, -1);
        player.Receipts.Add(receipt);
    }

    /// <summary>Gives a player what he has paid for in another copy, as far as it is left there: what he has spent it on comes along, too.</summary>
    public static void Join(PlayerStats player, PlayerStats other)
    {
        Receipt paid = new(),
            left = CountUp(other);
        foreach (var receipt in TakeNew(player, other))
            paid.Add(receipt, 1);
        player.CoinCount = int.CreateSaturating((long)player.CoinCount + Math.Clamp(paid.Coins, 0, left.Coins));
        player.SpecialCurrencyCount = int.CreateSaturating((long)player.SpecialCurrencyCount + Math.Clamp(paid.Gems, 0, left.Gems));
        player.ScrollCount = int.CreateSaturating((long)player.ScrollCount + Math.Clamp(paid.Scrolls, 0, left.Scrolls));
        foreach (var (kind, count) in paid.Potions)
        {
            int more = Math.Clamp(count, 0, left.Potions.GetValueOrDefault(kind));
            if (player.potionsAvailable.Find(stack => (int)stack.ptype == kind) is { } stack)
                stack.PotionCount += more;
            else if (more > 0)
                player.potionsAvailable.Add(new() { ptype = (EPotiontype)kind, PotionCount = more });
        }
    }

    /// <summary>The receipts that a player lacks; from now on he has them.</summary>
    public static List<Receipt> TakeNew(PlayerStats player, PlayerStats other)
    {
        var missing = other.Receipts.FindAll(theirs => !player.Receipts.Exists(mine => mine.Id == theirs.Id));
        player.Receipts.AddRange(missing);
        return missing;
    }

    static Receipt CountUp(PlayerStats player)
    {
        Receipt all = new()
        {
            Coins = player.CoinCount,
            Gems = player.SpecialCurrencyCount,
            Scrolls = player.ScrollCount,
        };
        foreach (var stack in player.potionsAvailable)
            all.Potions[(int)stack.ptype] = stack.PotionCount;
        return all;
    }

    void Add(Receipt other, int times)
    {
        Coins = Sum(Coins, other.Coins);
        Gems = Sum(Gems, other.Gems);
        Scrolls = Sum(Scrolls, other.Scrolls);
        foreach (var (kind, count) in other.Potions)
            Potions[kind] = Sum(Potions.GetValueOrDefault(kind), count);

        int Sum(int mine, int theirs) => int.CreateSaturating(mine + (long)times * theirs);
    }
}
