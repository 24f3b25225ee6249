namespace Zephyrine.Tests;

/// <summary>Started by a test as a game that saves one coin more each time, until it is killed.</summary>
static class Program
{
    static void Main(string[] arguments)
    {
        if (arguments is not ["save", var folder])
            return;
        _ = new World { DataFolder = folder };
        var profile = GameProfile.SharedInstance;
        var player = profile.GetUserData();
        while (true)
        {
            player.AwardCurrency(RewardType.Coins, 1, "Test", inSerialize: false);
            profile.Serialize();
            profile.Keeper!.Finish();
            Console.WriteLine(player.CoinCount);
        }
    }
}
