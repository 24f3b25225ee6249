namespace Zephyrine;

/// <summary>Lets the meter store its power several times.</summary>
public sealed class PotionMultimeter : PotionBase
{
    protected override void OnActivate() =>
        Runner.Meter.StoreUpTo((Config._PotionAdditionalData as PotionSetConfigAdditionalData_Multimeter)?._MaxPowerCount ?? 0);

    /// <summary>The powers that are stored already stay usable after the potion.</summary>
    public override void OnDeActivate() => Runner.Meter.StoreUpTo(0);
}
