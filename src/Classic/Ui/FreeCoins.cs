/*
 * Offers a rewarded video and pays its coins. Panels ask AreOffered before they enable their
 * button, and Watch pays only in the callback.
 */
namespace Zephyrine;

/// <summary>Classic coins for a video, after a run and where coins are missing.</summary>
public static class FreeCoins
{
    public const int Amount = 200;

    /// <summary>Names the place to the advertisements.</summary>
    const string Location = "SettlementFreeCoin";

    static IRewardedVideos Videos => PlayerServices.Current.Videos;

    public static bool AreOffered => Videos.IsAvailable(Location);

    public static void Watch()
    {
        ZP1_AudioManager.Instance?.PauseMusic();
        Videos.Watch(Location, static result =>
        {
            // Comes before the result is looked at, so the music returns after a failed or
            // abandoned video too.
            ZP1_AudioManager.Instance?.ResumeMusic();
            if (result == VideoResult.Failed)
                PlayerServices.Current.Videos.TellFailure();
            // Any other result ends here without coins; only Failed has shown a message.
            if (result != VideoResult.Succeeded)
                return;
            ZP1_RecordManager.Instance.AddCoins(Amount);
            ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.cashRegister);
            ClassicInterface.Instance?.Refresh();
            AwardUI.ShowAward(NVX_CostType.Coin, Amount);
        });
    }
}
