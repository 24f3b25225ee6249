namespace Zephyrine;

/// <summary>Each day has a totem of its own. Whoever finds five of them on the road gets the buff of the day's group.</summary>
public sealed class DailyCollectablesManager : ITotems
{
    public const int TotemsForDay = 5;
    const string LogChannel = nameof(DailyCollectablesManager), ModelFolder = "Prefabs/DCTotem/";
    /// <summary>At most so many places in a row go without a totem.</summary>
    const int MostMisses = 2;

    int _misses;
    /// <summary>When the buff began, as far as the run under way knows.</summary>
    DateTime _buffStart;

    static readonly PerGame<DailyCollectablesManager> _instance = new(static () => new());
    public static DailyCollectablesManager Instance => _instance.Value;

    /// <summary>Found in the run under way.</summary>
    public int TotemsCollectedInaRun { get; private set; }

    /// <summary>Found in the run before, once it is over.</summary>
    public int TotemsOfLastRun { get; private set; }

    static PlayerStats Player => GameProfile.GetActiveUserData();
    static DailyCollectablesConfigData Config => ConfigData.Latest<DailyCollectablesConfigData>();
    static bool IsOn => IsDailyCollectablesEnabled(CheckFTUE: true);

    public static bool IsDailyCollectablesEnabled(bool CheckFTUE) => Config.IsEnabled && (!CheckFTUE || FTUEManager.HasCompletedFTUEModule(FTUEModule.DCM));

    // The day

    /// <summary>A clock that was turned back begins a new day, too.</summary>
    public static bool CanRefreshDailyCollectables(PlayerStats player) => player.LastDCUpdateDateLocal.Date != Time.Today;

    public void RefreshDailyCollectables()
    {
        if (!IsOn) return;
        var player = Player;
        if (CanRefreshDailyCollectables(player) || player.DCPickedGroupData.DCTotemList.Count == 0) PickRandomDC(player);
        PickupPrefabManager.Instance?.RenewTotem();
    }

    /// <summary>Neither the group nor the totem of yesterday comes again, where there are others.</summary>
    static void PickRandomDC(PlayerStats player)
    {
        (player.DCMPostgamePopupSeen, player.DCTotemBuffActivated, player.TotalTotemsCollectedInaDay, player.ExtraTotemsCollected) = (false, false, 0, 0);
        var groups = Config.DCGroupList;
        if (groups.Count > 0) player.DCPickedGroupData = groups[PickOther(groups.Count, groups.FindIndex(g => g.id == player.DCPickedGroupData.id))];
        var totems = player.DCPickedGroupData.DCTotemList;
        if (totems.Count > 0) player.DCPickedTotemData = totems[PickOther(totems.Count, totems.FindIndex(t => t.totemId == player.DCPickedTotemData.totemId))];
        player.LastDCUpdateDateLocal = Time.Today;
        KorvexLog.Log(LogChannel, "totem of the day: {0}", player.DCPickedTotemData.totemTitle);
        ZPPersistentData.Instance.SetPendingSerialize();
    }

    static int PickOther(int count, int previous)
    {
        if (previous < 0 || count < 2) return World.Current.Random.Next(count);
        int pick = World.Current.Random.Next(count - 1);
        return pick < previous ? pick : pick + 1;
    }

    /// <summary>How many are found today.</summary>
    public int FoundToday => Player.TotalTotemsCollectedInaDay + TotemsCollectedInaRun;
    public bool IsTotemColletedForDay => FoundToday >= TotemsForDay;

    // On the road

    /// <summary>Short enough for a run of a beginner to bring one.</summary>
    public int MinDistance => 400;
    public bool AreLeft => IsOn && !IsTotemColletedForDay;
    public SceneObject? Model => IsOn && Player.DCPickedTotemData.totemTitle is { Length: > 0 } title ? Resources.Load<SceneObject>(ModelFolder + title) : null;

    public bool IsOverdue()
    {
        if (++_misses <= MostMisses) return false;
        _misses = 0;
        return true;
    }

    public void OnPlaced() => _misses = 0;

    public void PrepareForRun()
    {
        RefreshDailyCollectables();
        (TotemsCollectedInaRun, _buffStart) = (0, Player.DCTotemBuffActivatedTime);
    }

    public AudioManager.Effects OnPicked()
    {
        if (!IsOn) return AudioManager.Effects.angelWings;
        TotemsCollectedInaRun++;
        // More than are needed still make the buff last longer.
        if (IsTotemColletedForDay) _buffStart = Time.LocalNow;
        WorldInfo.UISystemController?.UIHUDController?.ShowTotemBanner(Math.Min(FoundToday, TotemsForDay), TotemsForDay);
        return IsTotemColletedForDay ? AudioManager.Effects.woohoo : AudioManager.Effects.angelWings;
    }

    /// <summary>The run is over: what it brought belongs to the day.</summary>
    public void UpdateTotemsForTheDay()
    {
        TotemsOfLastRun = TotemsCollectedInaRun;
        if (!IsOn || TotemsCollectedInaRun == 0) return;
        var player = Player;
        bool wasComplete = player.TotalTotemsCollectedInaDay >= TotemsForDay;
        player.TotalTotemsCollectedInaDay += TotemsCollectedInaRun;
        player.DCTotemBuffActivatedTime = _buffStart;
        TotemsCollectedInaRun = 0;
        ZPPersistentData.Instance.SetPendingSerialize();
        if (!wasComplete && player.TotalTotemsCollectedInaDay >= TotemsForDay) Reports.Send("DailyCollectable_Completed", ("PerkName", player.DCPickedGroupData.buffType.ToString()));
    }

    // The buff

    /// <summary>Only whole minutes count.</summary>
    public DateTime GetPerkEndTime() => (TotemsCollectedInaRun > 0 ? _buffStart : Player.DCTotemBuffActivatedTime).AddMinutes((int)Player.DCPickedGroupData.buffDuration);

    public bool CheckIfTotemBuffActivated() => IsOn && IsTotemColletedForDay && Time.LocalNow <= GetPerkEndTime();

    bool Brings(DCBuffType buff) => Player.DCPickedGroupData.buffType == buff && CheckIfTotemBuffActivated();

    public bool MakeHeadStartsFree => Brings(DCBuffType.Headstart);
    public bool ForgivesStumbles => Brings(DCBuffType.Stumble);
    public int GetScoreMultiplierBuffValue(int multiplier) => Brings(DCBuffType.ScoreMultiplier) ? multiplier + (int)Player.DCPickedGroupData.buffValue : multiplier;
    public double GetPowerUpIncrementedBuffValue(double value) => Brings(DCBuffType.PowerUp) ? value + Player.DCPickedGroupData.buffValue * value / 100 : value;
}
