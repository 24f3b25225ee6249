using System.Diagnostics;
using Zephyrine;

namespace Studio;

/// <summary>What the game does before a save goes on beside it: meanwhile no picture comes.</summary>
static class Saving
{
    const int Saves = 60,
        Regions = 25,
        Things = 150;

    /// <summary>Milliseconds for which nine in ten saves hold the game up, for a player who owns everything and has run everywhere.</summary>
    public static double Measure()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        using World game = new() { DataFolder = folder, Threads = TaskScheduler.Default };
        var profile = GameProfile.SharedInstance;
        var player = profile.GetUserData();
        for (int i = 0; i < Things; i++)
        {
            player.CollectablesFound.Add(new() { CollectableId = i, NumFound = i });
            player.objectivesEarned.Add(i);
            player.Characters.Add(new() { CharacterId = i + 1, CurrAttachments = { [CharacterAttachmentLocation.Head] = i } });
            player.CharacterAttachments.Add(new() { AttachmentId = i });
            player.CharacterTokens[i] = i;
            for (int region = 0; region < Regions; region++)
                player.GameStatsMgr.UpdateStat(i, region, GameStatsManager.Stats.Type.TotalRuns, region);
        }
        var times = new double[Saves];
        for (int i = 0; i < Saves; i++)
        {
            player.GameStatsMgr.UpdateStat(i, 3, GameStatsManager.Stats.Type.TotalRuns, 1);
            long begun = Stopwatch.GetTimestamp();
            profile.Serialize();
            times[i] = Stopwatch.GetElapsedTime(begun).TotalMilliseconds;
            profile.Keeper!.Finish();
        }
        Directory.Delete(folder, recursive: true);
        Array.Sort(times);
        return times[Saves * 9 / 10];
    }
}
