using static Zephyrine.ZP1_AudioManager;

namespace Zephyrine;

/// <summary>The powers that the player of the classic game starts by hand. They are bought one by one, and used up.</summary>
public sealed class ClassicPowers(ZP1_GameController run)
{
    /// <summary>Metres of the run between which the head starts are offered.</summary>
    const float HeadStartStartDistance = 25,
        HeadStartEndDistance = 100;

    /// <summary>Metres of the two head starts, and seconds for which opened wings can save the runner.</summary>
    public const float HeadStartBoostDistance = 950,
        HeadStartMegaBoostDistance = 2350,
        WingsTime = 30;

    bool CanUse =>
        run is { IsPaused: false, IsInCountdown: false, IsGameOver: false, IsTutorialMode: false, IsIntroScene: false, IsGameStarted: true }
        && !run.GamePlayer.IsDead;
    bool IsAtStart => run.DistanceTraveled is > HeadStartStartDistance and < HeadStartEndDistance;

    public void BoostPlayer(float distance, bool isMega)
    {
        run.GamePlayer.StartBoost(distance, isMega);
        run.MainCamera.Shake(0.75f, distance / (isMega ? 175 : 100), 2);
        PlayFX(Effects.boostLoop);
    }

    public bool UseAngelWings()
    {
        var runner = run.GamePlayer;
        if (!CanUse || runner.IsFalling || runner.HasAngelWings || runner.AngelWingsRechargeTimeLeft > 0 || runner.AngelWingsCount < 1)
            return false;
        return Wings(StoreItemType.kStoreItemAngelWings, isPermanent: false);
    }

    public bool UsePermaWings() => CanUse && IsAtStart && Wings(StoreItemType.kStoreItemPermaWings, isPermanent: true);

    public bool UseHeadStart() => HeadStart(StoreItemType.kStoreItemHeadStart, HeadStartBoostDistance);

    public bool UseHeadStartMega() => HeadStart(StoreItemType.kStoreItemHeadStartMega, HeadStartMegaBoostDistance);

    bool Wings(StoreItemType item, bool isPermanent)
    {
        if (!ZP1_RecordManager.Instance.UseUp(item))
            return false;
        run.GamePlayer.StartAngelWings(WingsTime, isPermanent);
        PlayFX(Effects.bonusPickup);
        PlayFX(Effects.angelWings, 0.75f);
        return Keep();
    }

    bool HeadStart(StoreItemType item, float until)
    {
        if (!CanUse || !IsAtStart || run.GamePlayer.IsFalling || !ZP1_RecordManager.Instance.UseUp(item))
            return false;
        PlayFX(Effects.bonusPickup);
        run.GamePlayer.StartBoost(until - run.DistanceTraveled, isMega: false);
        run.UsedHeadStart = true;
        return Keep();
    }

    /// <summary>Saves the run at once, because the power is paid for: after a crash of the program the player must still have it.</summary>
    bool Keep()
    {
        run.UsePower();
        ZP1_SavedGame.SaveBeside(run);
        return true;
    }
}
