namespace Zephyrine;

/// <summary>One of the things that opening a chest may give, and its weight in the draw.</summary>
public sealed class ChestContent : Record
{
    [Key("W", Always = true, Warning = "ChestContent does NOT contain a weight")]
    public int Weight;

    [Key("R", Always = true)]
    public List<RewardData> Rewards = [];

    public override bool FromDict(Dict dict)
    {
        base.FromDict(dict);
        if (Weight >= 0)
            return true;
        Warn("ChestContent weight is a negative number");
        Weight = 0;
        return true;
    }
}

/// <summary>The chest for ranks or days up to a bound.</summary>
public sealed class ChestBoundary : Record
{
    [Key("V", Always = true)]
    public int UpToValueBoundary;

    [Key("C", Always = true)]
    public string ChestID = "ingamechest";
}

/// <summary>How a chest looks when it is opened.</summary>
public enum ContainerType
{
    None = -1,
    Chest,
    ChestBronze,
    ChestSilver,
    ChestGold,
    Cup,
}
