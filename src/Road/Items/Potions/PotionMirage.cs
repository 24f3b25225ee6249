/*
 * Puts a ghost on each side of the runner and lets both gather coins from their own places. Hits
 * are answered from the list of ghosts, and the loss of the last one ends the potion through
 * PotionsManager, which calls back into OnDeActivate.
 */
namespace Zephyrine;

/// <summary>Two ghosts at the runner's sides. They gather with it, and each takes one blow in its place.</summary>
public sealed class PotionMirage : PotionBase
{
    readonly List<MirageRunner> _copies = [];

    protected override void OnActivate()
    {
        if (Runner.ModelObject.Live() is not { } model || Runner.Body.CharData?.GameDataPrefab is not { } template)
            return;
        var settings = Config._PotionAdditionalData as PotionSetConfigAdditionalData_Mirage ?? new();
        foreach (var direction in Enum.GetValues<MiragePlayerDirection>())
            _copies.Add(MirageRunner.Create(Runner, model, template, direction, settings));
        Runner.Meter.Collecting += Collect;
        Runner.Dangers.IsHitTaken += TakeHit;
    }

    public override void OnDeActivate()
    {
        Runner.Meter.Collecting -= Collect;
        Runner.Dangers.IsHitTaken -= TakeHit;
        foreach (var copy in _copies)
            copy.Vanish();
        _copies.Clear();
    }

    void Collect(BonusItem item, Grasp grasp)
    {
        foreach (var copy in _copies)
            if (copy.IsAlive())
                item.DoCoinCollection(copy.CoinCollectionPos, grasp);
    }

    bool TakeHit()
    {
        if (_copies.Count == 0)
            return false;
        _copies[0].Vanish();
        _copies.RemoveAt(0);
        // With two ghosts, the first hit leaves one and the potion works on; the second empties
        // the list and ends it before its time is up.
        if (_copies.Count == 0)
            PotionsManager.Instance.OnPotionDeactivated();
        return true;
    }
}
