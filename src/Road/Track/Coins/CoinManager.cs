namespace Zephyrine;

/// <summary>The coins of the track, and those that fly to the counter. The camera has moved before they do.</summary>
[Order(5)]
public sealed class CoinManager : TrackItemManager
{
    const int DefaultCoinsToCreatePerFrame = 5;

    static readonly PerGame<CoinManager?> _instance = new();

    readonly CoinFlights _flights = new();
    bool _throwsCoin = true;

    public static CoinManager? Instance => _instance.Value;

    static float Aspect => Screen.Current.Window.X / Screen.Current.Window.Y;

    protected override int PerFrame => DefaultCoinsToCreatePerFrame;
    protected override bool IsReady =>
        CoinSetManager.SharedInstance is { PrimaryPooledCoinSetId: not CoinSetCatalogue.INVALID_COIN_SET_ID };

    protected override Pool? PoolOf(BonusItemType type) => CoinSetManager.SharedInstance?.RequestCoinPoolFromPrimaryCoinSet(type);

    protected override void Created()
    {
        KorvexLog.ErrorIf(Instance is not null, nameof(CoinManager), "There should only ever be one instance of CoinManager");
        _instance.Value = this;
    }

    /// <summary>A share of the coins is seen flying to the counter, as the quality allows. The others are there at once.</summary>
    protected override void OnCollected(BonusItem coin, ZPRunnerPawn runner)
    {
        float share = ZPQualitySettingsManager.CoinsToMeterPct;
        _throwsCoin = share >= 1 || share > 0 && !_throwsCoin;
        if (_throwsCoin && runner.TheGame.Stage.TheCamera is { } camera)
        {
            coin.SetShadowEnabled(false);
            _flights.Start(coin, camera.Eye, Aspect);
            return;
        }
        coin.DestroySelf();
        runner.Meter.OnCoinsArrived(1);
    }

    protected override void LateUpdate()
    {
        if (
            _flights.Count == 0
            || ZPWorldInfo.RunnerGame
                is not { IsGameActive: true, IsPaused: false, Stage: { TheRunner: { } runner, TheCamera: { } camera } } game
        )
            return;
        if (runner.IsDead)
            _flights.Clear();
        else
            runner.Meter.OnCoinsArrived(_flights.Advance(camera.Eye, Aspect, game.HUDController?.FinalCollectedCoinPoint ?? default));
    }

    /// <summary>Drops the coins that a magnet is pulling, as after a revival.</summary>
    public void RemoveMagnetizedCoins()
    {
        for (int i = OnTrack.Count - 1; i >= 0; i--)
            if (OnTrack[i].IsMagnetized)
                Remove(i);
    }

    /// <summary>Exchanges all coins for those of the new coin set. Those that fly count as arrived.</summary>
    public void ReplaceAllActiveCoinsWithNewPrimaryPooledCoin()
    {
        if (_flights.Count > 0)
            ZPWorldInfo.RunnerGame?.Stage.TheRunner?.Meter.OnCoinsArrived(_flights.Count);
        _flights.Clear();
        RenewAll();
    }

    public void Shutdown() => _flights.Clear();
}
