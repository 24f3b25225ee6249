namespace Zephyrine;

/// <summary>The potions in a run. One works at a time; after it the player can drink another.</summary>
public sealed class PotionsManager : PotionCatalogue
{
    const string LogChannel = nameof(PotionsManager);

    /// <summary>Seconds for which the light of a fresh potion shows.</summary>
    const float DrinkTime = 1;

    static readonly PerGame<PotionsManager> _instance = new(static () => new());
    public static PotionsManager Instance => _instance.Value;

    readonly Dictionary<EPotiontype, PotionBase> _potions = new()
    {
        [EPotiontype.Mirage] = new PotionMirage(),
        [EPotiontype.PhoenixWings] = new PotionPheonixWings(),
        [EPotiontype.Multimeter] = new PotionMultimeter(),
        [EPotiontype.VevizIzodod] = new PotionVevizIzodod(),
        [EPotiontype.TimeWarp] = new PotionTimeWarp(),
    };
    bool _wasUsed,
        _hasTimer;

    /// <summary>The last potion of each slot that this run has used.</summary>
    readonly EPotiontype[] _lastUsed = new EPotiontype[Enum.GetValues<PotionEquipType>().Length];

    public EPotiontype ActivePotionType { get; private set; }

    /// <summary>Seconds that the active potion still works, and how many it had at first.</summary>
    public float TimeLeft { get; private set; }
    public float Duration { get; private set; }

    /// <summary>What the potion that works does.</summary>
    public PotionBase? Active => _potions.GetValueOrDefault(ActivePotionType);

    public bool HasEffect(EPotiontype type) => _potions.ContainsKey(type);

    /// <summary>Whether a potion works in a zone; where it does not, it is not offered.</summary>
    public bool WorksIn(RegionZoneInfo? zone, EPotiontype type) => _potions.GetValueOrDefault(type)?.WorksIn(zone) != false;

    /// <summary>A runner who falls cannot drink, and a dead one only a potion that revives him.</summary>
    public bool CanDrink(ZPRunnerPawn runner, EPotiontype type) =>
        runner is { IsDead: false, IsLost: false } || _potions.GetValueOrDefault(type)?.HelpsTheDead == true;

    /// <summary>Empty when the run has used no potion of this slot.</summary>
    public string GetLastUsedPotionInSlot(PotionEquipType slot) =>
        _lastUsed[(int)slot] is not EPotiontype.None and var type ? type.ToString() : "";

    /// <summary>A run begins.</summary>
    public void PrepareForRun()
    {
        OnPotionDeactivated();
        GameProfile.GetActiveUserData().UpdateAvailablePotions();
        _wasUsed = false;
        Array.Fill(_lastUsed, EPotiontype.None);
    }

    /// <summary>Drinks the potion of a slot; false when that cannot be now.</summary>
    public bool Use(PotionEquipType slot)
    {
        var player = GameProfile.GetActiveUserData();
        if (
            ActivePotionType != EPotiontype.None
            || player.GetPotionDataForEquipType(slot) is not { PotionCount: > 0 } stack
            || GetPotionSetDataForPotionType(stack.ptype) is not { } set
            || !_potions.TryGetValue(stack.ptype, out var potion)
            || ZPWorldInfo.RunnerGame is not { InProgress: true, IsPaused: false, Tutorials.IsActive: false, Stage.TheRunner: { } runner }
            || !CanDrink(runner, stack.ptype)
            || !potion.WorksIn(runner.TrackMgr.GetActiveZoneInfo())
        )
        {
            return false;
        }
        player.UpdatePotionsCountOfType(stack.ptype, -1);
        (ActivePotionType, _wasUsed) = (stack.ptype, true);
        _lastUsed[(int)slot] = stack.ptype;
        // Whole seconds only.
        TimeLeft = Duration = MathF.Truncate((float)set._PotionDuration);
        _hasTimer = Duration > 0;
        potion.Activate(runner, set);
        runner.VFX.StartPowerEffect(PowerEffectType.ObjectGrab, DrinkTime, autoDespawn: true);
        if (!potion.HasOwnVoice)
            runner.Audio.PlayFX(AudioManager.Effects.angelWings);
        return true;
    }

    /// <summary>Once a frame while the run goes on. The time of a potion is real time: a slowed world does not stretch it.</summary>
    public void OnGameUpdate(ZPGameRunner game)
    {
        if (ActivePotionType == EPotiontype.None)
            return;
        if (game.Tutorials.IsActive)
        {
            GameProfile.GetActiveUserData().GiveBackPotion(ActivePotionType, 1);
            OnPotionDeactivated();
            return;
        }
        var potion = _potions[ActivePotionType];
        potion.Update();
        if (!_hasTimer || ActivePotionType == EPotiontype.None || (TimeLeft -= Time.RealDelta) > 0)
            return;
        (_hasTimer, TimeLeft) = (false, 0);
        if (potion.OnEffectEnded())
            OnPotionDeactivated();
    }

    /// <summary>The runner is dead, and it has been decided whether it comes back at once.</summary>
    public void OnGameOver()
    {
        if (ActivePotionType != EPotiontype.None && !_potions[ActivePotionType].OutlivesDeath)
            OnPotionDeactivated();
    }

    /// <summary>Ends the potion that works, if there is one.</summary>
    public void OnPotionDeactivated()
    {
        if (ActivePotionType == EPotiontype.None)
            return;
        var potion = _potions[ActivePotionType];
        KorvexLog.Log(LogChannel, "deactiavting potion: {0}", ActivePotionType);
        (ActivePotionType, _hasTimer) = (EPotiontype.None, false);
        potion.OnDeActivate();
        GameProfile.GetActiveUserData().UpdateAvailablePotions();
    }

    /// <summary>Tells once whether a run saw a potion.</summary>
    public void LogPotionsUsedEventForEndofrun()
    {
        if (_wasUsed)
            Reports.Send("Endofrun_PerkUsed");
        _wasUsed = false;
    }

    /// <summary>
    /// Whether the track may lead into a zone now. Not into one whose lesson comes first, for that would end the active potion or power.
    /// </summary>
    public bool CanChangeZone(RegionZoneInfo nextZone)
    {
        if (Active is null && ZPWorldInfo.RunnerGame?.Stage.TheRunner?.Powers.IsAnyPowerActive() != true)
            return true;
        var profile = GameProfile.SharedInstance.ProfileData;
        bool teaches = profile.ShowTutorial && !profile.TutorialsCompleted.HasCompletedTutorial(nextZone.Gameplay);
        return !teaches && Active?.WorksIn(nextZone) != false;
    }
}
