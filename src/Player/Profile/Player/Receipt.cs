namespace Zephyrine;

/// <summary>
/// The things to be used up that one payment has brought. When two copies of a save are merged, only one balance counts; purchases of the
/// other device are known by their receipts, and are added.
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

    /// <summary>By the kind of potion.</summary>
    [Key("P")]
    public Dictionary<int, int> Potions = [];

    /// <summary>Writes a receipt for all that a player gets while an action runs.</summary>
    public static void Write(PlayerStats player, Action pay)
    {
        var before = CountUp(player);
        pay();
        var receipt = CountUp(player);
        receipt.Id = Guid.NewGuid().ToString("N");
        receipt.Add(before, -1);
        player.Receipts.Add(receipt);
    }

    /// <summary>Gives a player what he has bought in another copy, less what he has already spent there.</summary>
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
            int more = Math.Clamp(count, 0, Math.Max(0, left.Potions.GetValueOrDefault(kind)));
            if (player.potionsAvailable.Find(stack => (int)stack.ptype == kind) is { } stack)
                stack.Add(more);
            else if (more > 0)
                player.potionsAvailable.Add(new() { ptype = (EPotiontype)kind, PotionCount = more });
        }
    }

    /// <summary>The receipts that the player lacks. They are added to his.</summary>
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
