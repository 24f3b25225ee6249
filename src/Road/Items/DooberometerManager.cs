namespace Zephyrine;

/// <summary>The power that a fallen runner comes back with when its player watches a video for it.</summary>
public sealed class DooberometerManager
{
    const string LogChannel = nameof(DooberometerManager);

    static readonly PerGame<DooberometerManager> _instance = new(static () => new());
    public static DooberometerManager Instance => _instance.Value;

    DooberometerPowerConfigData? _chosen;
    bool _wasWatched;

    static DooberometerConfigData Config => ConfigData.Latest<DooberometerConfigData>();
    BasePower? Chosen => _chosen is null ? null : PowerStore.PowerFromID(_chosen.PowerId);

    /// <summary>Whether the offer of a return comes with a power.</summary>
    public bool CanUseDooberometerThisRun(int inResurrectsThisRun) => Config.IsEnabled && inResurrectsThisRun < Config.MaxResurrectsAllowed;

    /// <summary>Draws the power for the offer that opens now.</summary>
    public void SelectPowerForCurrentResurrection()
    {
        var powers = Config.DooberometerPowers;
        // The draw includes the sum itself, so the first power has a slightly better chance.
        long draw = World.Current.Random.NextInt64(Math.Max(0L, WeightedDraw.Sum(powers, static p => p.SelectionWeightage)) + 1);
        (_chosen, _wasWatched) = (powers.Find(p => (draw -= p.SelectionWeightage) <= 0), false);
    }

    public string GetIconNameForSelectedPower() => Chosen?.IconName ?? "";

    public void SuccessfullyWatchedAdForDooberometer() => _wasWatched = true;

    /// <summary>The power that the player has earned by watching, once; else null.</summary>
    public BasePower? FetchAndConsumePowerAfterResurrection()
    {
        if (!_wasWatched || Chosen is not { } power)
        {
            KorvexLog.Warn(LogChannel, "No powers are available to consume for this resurrection");
            return null;
        }
        (_chosen, _wasWatched) = (null, false);
        return power;
    }
}
