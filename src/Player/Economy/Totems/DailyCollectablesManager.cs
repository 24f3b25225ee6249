namespace Zephyrine;

/// <summary>
/// Each day has its totem. A player who finds five of them on the road gets the buff of the day's group, and scrolls; a few more bring more
/// scrolls. Where there are no scrolls, totems earn a character.
/// </summary>
public sealed class DailyCollectablesManager : ITotems
{
    public const int TotemsForDay = 5;
    const string LogChannel = nameof(DailyCollectablesManager),
        ModelFolder = "Prefabs/DCTotem/";

    /// <summary>Places in a row that may stay without a totem.</summary>
    const int MostMisses = 2;

    int _misses;

    /// <summary>When the buff began, as it was at the start of this run: one that begins in the run counts from the next.</summary>
    DateTime _buffStart;

    /// <summary>Whether the model of the day's totem is loaded.</summary>
    bool _isReady;

    /// <summary>Whether this run collects totems beyond the day's own, because those were complete when it began.</summary>
    bool _wantsMore;

    static readonly PerGame<DailyCollectablesManager> _instance = new(static () => new());
    public static DailyCollectablesManager Instance => _instance.Value;

    /// <summary>Totems that were found in this run.</summary>
    public int TotemsCollectedInaRun { get; private set; }

    /// <summary>The rewards for the totems of the last run; the player already has them.</summary>
    public List<RewardData> RewardsOfLastRun { get; private set; } = [];

    static PlayerStats Player => GameProfile.GetActiveUserData();
    static DailyCollectablesConfigData Config => ConfigData.Latest<DailyCollectablesConfigData>();
    static bool IsOn => IsDailyCollectablesEnabled(CheckFTUE: true);
    static bool BringsScrolls => ScrollsManager.IsScrollsEnabled(CheckFTUE: true);

    public static bool IsDailyCollectablesEnabled(bool CheckFTUE) =>
        Config is { IsEnabled: true, DCGroupList.Count: > 0 } && (!CheckFTUE || FTUEManager.HasCompletedFTUEModule(FTUEModule.DCM));

    // The day

    /// <summary>Whether a new day has begun. Turning the clock back counts as one, too.</summary>
    public static bool CanRefreshDailyCollectables(PlayerStats player) => player.LastDCUpdateDateLocal.Date != Time.Today;

    /// <summary>The totem of the day may have changed.</summary>
    public event Action? Refreshed;

    public void RefreshDailyCollectables()
    {
        if (!IsOn)
            return;
        var player = Player;
        if (CanRefreshDailyCollectables(player) || player.DCPickedGroupData.DCTotemList.Count == 0)
            PickRandomDC(player);
        // The configuration may add further totems in the middle of a day.
        else if (
            player.ExtraTotemToCollect == 0 && Config.MinExtraTotemCount > 0
            || player.ExtraScrollReward == 0 && Config.MinExtraScrollReward > 0
        )
            PickRandomExtraTotemAndReward(player);
        // The save may come from another device with a newer game, whose totem is missing here.
        if (!IsKnown(player.DCPickedTotemData))
            player.DCPickedTotemData = player
                .DCPickedGroupData.DCTotemList.Concat(Config.DCGroupList.SelectMany(static group => group.DCTotemList))
                .FirstOrDefault(IsKnown)
                ?? player.DCPickedTotemData;
        Refreshed?.Invoke();
        _isReady = Model is not null;
    }

    /// <summary>Draws group and totem of a new day: not those of yesterday, if there are others.</summary>
    static void PickRandomDC(PlayerStats player)
    {
        player.DCMPostgamePopupSeen = false;
        player.DCTotemBuffActivated = false;
        player.TotalTotemsCollectedInaDay = 0;
        player.ExtraTotemsCollected = 0;
        var groups = Config.DCGroupList.FindAll(static group => group.DCTotemList.Exists(IsKnown));
        if (groups.Count > 0)
            player.DCPickedGroupData = groups[PickOther(groups.Count, groups.FindIndex(g => g.id == player.DCPickedGroupData.id))];
        var totems = player.DCPickedGroupData.DCTotemList.FindAll(IsKnown);
        if (totems.Count > 0)
            player.DCPickedTotemData = totems[
                PickOther(totems.Count, totems.FindIndex(t => t.totemId == player.DCPickedTotemData.totemId))
            ];
        PickRandomExtraTotemAndReward(player);
        player.LastDCUpdateDateLocal = Time.Today;
        KorvexLog.Log(LogChannel, "totem of the day: {0}", player.DCPickedTotemData.totemTitle);
    }

    static void PickRandomExtraTotemAndReward(PlayerStats player)
    {
        (player.ExtraTotemToCollect, player.ExtraScrollReward) = (
            Pick(Config.MinExtraTotemCount, Config.MaxExtraTotemCount),
            Pick(Config.MinExtraScrollReward, Config.MaxExtraScrollReward)
        );
        ZPPersistentData.Instance.SetPendingSerialize();
    }

    /// <summary>The highest number is almost never drawn.</summary>
    static int Pick(int least, int most) => least + (int)(World.Current.Random.NextSingle() * (most - least));

    static int PickOther(int count, int previous)
    {
        if (previous < 0 || count < 2)
            return World.Current.Random.Next(count);
        int pick = World.Current.Random.Next(count - 1);
        return pick < previous ? pick : pick + 1;
    }

    int PickedToday => Player.TotalTotemsCollectedInaDay + TotemsCollectedInaRun;
    public bool IsTotemColletedForDay => PickedToday >= TotemsForDay;

    /// <summary>Totems found today, but no more than are wanted: a sixth in the run of the fifth does not count.</summary>
    public int FoundToday => Math.Min(PickedToday, TotemsForDay + MoreToday);

    /// <summary>Totems wanted today: some more once the day's own are complete.</summary>
    public int WantedToday => TotemsForDay + (BringsScrolls && IsTotemColletedForDay ? Player.ExtraTotemToCollect : 0);

    /// <summary>Totems beyond the day's own. They count only from the run after the one that completes the day.</summary>
    int MoreToday => Player.ExtraTotemsCollected + (_wantsMore ? TotemsCollectedInaRun : 0);
    public bool IsExtraTotemsCollected => MoreToday >= Player.ExtraTotemToCollect;

    /// <summary>Scrolls for the day's own totems.</summary>
    public static int ScrollReward => Config.ScrollReward;

    // On the road

    /// <summary>Metres between totems, chosen so that about five runs bring all of a day.</summary>
    public int MinDistance => 700;

    /// <summary>
    /// Whether totems lie on the road. If the configuration adds some in the middle of a run, they come with the next one.
    /// </summary>
    public bool AreLeft => IsOn && _isReady && (!IsTotemColletedForDay || _wantsMore && !IsExtraTotemsCollected);

    /// <summary>The name of the day's totem; empty while there is none.</summary>
    public string Today => Model is null ? "" : Player.DCPickedTotemData.totemTitle;
    public SceneObject? Model => IsOn ? ModelOf(Player.DCPickedTotemData) : null;

    static SceneObject? ModelOf(DCTotemConfigData totem) =>
        totem.totemTitle.Length > 0 ? Resources.Load<SceneObject>(ModelFolder + totem.totemTitle) : null;

    /// <summary>Whether the game has the totem's model. The configuration may name totems of a newer game.</summary>
    static bool IsKnown(DCTotemConfigData totem) => ModelOf(totem) is not null;

    public bool IsOverdue()
    {
        if (++_misses <= MostMisses)
            return false;
        _misses = 0;
        return true;
    }

    public void OnPlaced() => _misses = 0;

    public void PrepareForRun()
    {
        RefreshDailyCollectables();
        (TotemsCollectedInaRun, _buffStart) = (0, Player.DCTotemBuffActivatedTime);
        _wantsMore = BringsScrolls && IsTotemColletedForDay && !IsExtraTotemsCollected;
    }

    public AudioManager.Effects OnPicked()
    {
        if (!IsOn)
            return AudioManager.Effects.angelWings;
        TotemsCollectedInaRun++;
        // Without scrolls, further totems make the buff last longer.
        bool isComplete = BringsScrolls ? PickedToday == TotemsForDay : IsTotemColletedForDay;
        if (isComplete)
            _buffStart = Time.LocalNow;
        int wanted = _wantsMore ? WantedToday : TotemsForDay;
        WorldInfo.UISystemController?.UIHUDController?.ShowTotemBanner(Math.Min(FoundToday, wanted), wanted);
        return isComplete || _wantsMore && IsExtraTotemsCollected ? AudioManager.Effects.scoreBlast : AudioManager.Effects.angelWings;
    }

    /// <summary>Goes on with a run of which only the save knows.</summary>
    internal void TakeUpRun(int totems) => (TotemsCollectedInaRun, _buffStart) = (totems, Player.DCTotemBuffActivatedTime);

    /// <summary>The run was given up: its totems do not count.</summary>
    public void DropTotemsOfRun() => TotemsCollectedInaRun = 0;

    /// <summary>Adds the totems of a finished run to the day, and gives their rewards.</summary>
    public void UpdateTotemsForTheDay()
    {
        RewardsOfLastRun = [];
        if (!IsOn || TotemsCollectedInaRun == 0)
            return;
        var player = Player;
        List<RewardData> rewards =
        [
            new()
            {
                Type = RewardType.Totem,
                Value = TotemsCollectedInaRun,
                Note = "当天图腾",
                AwardedFor = RewardData.Reason.Pickup,
            },
        ];
        bool wasComplete = player.TotalTotemsCollectedInaDay >= TotemsForDay,
            hadMore = player.ExtraTotemsCollected >= player.ExtraTotemToCollect;
        if (wasComplete)
            player.ExtraTotemsCollected += TotemsCollectedInaRun;
        player.TotalTotemsCollectedInaDay += TotemsCollectedInaRun;
        player.DCTotemBuffActivatedTime = _buffStart;
        bool isCompletion = !wasComplete && player.TotalTotemsCollectedInaDay >= TotemsForDay;
        if (isCompletion)
        {
            Reports.Send("DailyCollectable_Completed", ("PerkName", player.DCPickedGroupData.buffType.ToString()));
            Reports.Send("totems", ("totemsdone", player.TotalTotemsCollectedInaDay));
        }
        if (!BringsScrolls)
            rewards.AddRange(TotemCharacter.Advance(player, TotemsCollectedInaRun));
        else if (isCompletion)
            rewards.Add(
                new()
                {
                    Type = RewardType.Scroll,
                    Value = ScrollReward,
                    Note = "当天卷轴",
                    AwardedFor = RewardData.Reason.Pickup,
                }
            );
        else if (!hadMore && player.ExtraTotemsCollected >= player.ExtraTotemToCollect)
            rewards.Add(
                new()
                {
                    Type = RewardType.Scroll,
                    Value = player.ExtraScrollReward,
                    Note = "当天额外卷轴",
                    AwardedFor = RewardData.Reason.Pickup,
                }
            );
        TotemsCollectedInaRun = 0;
        RewardsOfLastRun = RewardDataManager.AwardRewards(rewards, player, "PostGameEndOfRunRewards", inPostGameReward: true);
        ZPPersistentData.Instance.SetPendingSerialize();
    }

    // The buff

    internal DateTime BuffStart => TotemsCollectedInaRun > 0 ? _buffStart : Player.DCTotemBuffActivatedTime;

    /// <summary>The duration counts in whole minutes.</summary>
    public DateTime GetPerkEndTime() => BuffStart.AddMinutes((int)Player.DCPickedGroupData.buffDuration);

    public bool CheckIfTotemBuffActivated() =>
        IsOn && IsTotemColletedForDay && BuffStart <= Time.LocalNow && Time.LocalNow <= GetPerkEndTime();

    /// <summary>A buff never makes anything worse, whatever the configuration says.</summary>
    static double Buff => Math.Max(0, Player.DCPickedGroupData.buffValue);

    bool Brings(DCBuffType buff) => Player.DCPickedGroupData.buffType == buff && CheckIfTotemBuffActivated();

    public bool MakeHeadStartsFree => Brings(DCBuffType.Headstart);
    public bool ForgivesStumbles => Brings(DCBuffType.Stumble);

    public int GetScoreMultiplierBuffValue(int multiplier) =>
        Brings(DCBuffType.ScoreMultiplier) ? int.CreateSaturating(multiplier + Buff) : multiplier;

    public double GetPowerUpIncrementedBuffValue(double value) => Brings(DCBuffType.PowerUp) ? value + Buff * value / 100 : value;
}
