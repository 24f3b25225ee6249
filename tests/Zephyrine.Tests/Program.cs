namespace Zephyrine.Tests;

/// <summary>The tests as a program of their own, for systems without an SDK; and the game that one of them starts and kills.</summary>
static class Program
{
    static int Main(string[] arguments)
    {
        switch (arguments)
        {
            case ["save", var folder]:
                Save(folder);
                return 0;
            case ["run", .. var names]:
                return new TestRun(names).Run();
            default:
                Console.Error.WriteLine("usage: Zephyrine.Tests run [TEST or CLASS ...]");
                return 2;
        }
    }

    /// <summary>Saves one coin more each time, until it is killed.</summary>
    static void Save(string folder)
    {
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
