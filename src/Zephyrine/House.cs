/*
 * Fills the static hooks of lower classes with calls into the profile, records, store, ads and
 * title scene, so that those classes need not name them. Open registers the assemblies first, then
 * assigns the hooks. The lambdas look up their singletons only when they are called, so Open
 * itself asks for no profile or store.
 */
namespace Zephyrine;

/// <summary>Tells the lower floors of the game what only the upper ones know.</summary>
public static class House
{
    /// <summary>Before any game begins. Each program and each project of tests does it with <c>Opening</c>.</summary>
    public static void Open()
    {
        // A program may be built upon another one that opens it, too.
        if (GameTypes.Floors.Contains(typeof(GameStart).Assembly))
            return;
        // GameStart's assembly is also the mark that the check above looks for: without it here, a
        // second call would add the whole list again and assign each hook anew.
        GameTypes.Floors.AddRange([
            typeof(GameProfile).Assembly,
            typeof(RecordManager).Assembly,
            typeof(ZPGameRunner).Assembly,
            typeof(ZPUIManager).Assembly,
            typeof(ClassicScene).Assembly,
            typeof(GameStart).Assembly,
        ]);
        PromoFile.Asking = PromoReaders.Register;
        PromoFile.Numbered = static index =>
        {
            var data = GameProfile.SharedInstance.ProfileData;
            // The number never falls: with 7 stored, 5 leaves 7 and 9 makes it 9.
            data.LastPromoNumber = Math.Max(data.LastPromoNumber, index);
        };
        PromoLoader.Finished = PromoReaders.Finish;
        Audience.Player = static () => new PlayerFacts(GameProfile.GetActiveUserData());
        PlayerServices.MakeAlerts = static () => new ZPAlertManager();
        PlayerServices.MakeVideos = static () => new AdManager_Reward();
        GameProfile.FindAccount = static () => RecordManager.Instance;
        GameProfile.Shared = static profile =>
        {
            // The second callback drops what it is handed, while the store below takes part with
            // both.
            profile.Share(PlayerSettings.Apply, static _ => { });
            profile.Share(ZPKorvexStoreManager.Instance.TakeProgress, ZPKorvexStoreManager.Instance.GiveBackProgress);
        };
        RunResults.Counted = static run =>
        {
            SocialNags.OnRunCounted(GameProfile.SharedInstance, run.Score, run.Best);
            LeaderboardData.Configuration.Report(run.Score, run.Distance, run.Coins, run.UsedRevival, run.Region);
        };
        CharacterManager.OfferFor = static character => ZPKorvexStoreManager.Instance.GetCharacterDealData(character);
        ChallengeManager.Leaderboard = static () => LocalLeaderboard.ReorderItems();
        RegionAvailability.IsOpenByVideo = RewardedAdManager.IsOpen;
        // True without a runner game; with one, it must be in its ready state and not under way.
        PromoLoader.MayChangeRules = static () =>
            ZPWorldInfo.RunnerGame is not { } game || game.ActiveGameState == game.ReadyState && !game.IsUnderWay;
        UGUITitleScreen.EnterClassic = ClassicScene.Enter;
    }
}
