namespace Zephyrine;

public enum SevenDaySignState
{
    TodaySign,
    FutureSign,
    Signed,
}

/// <summary>
/// The sign-in calendar: the player signs one of its days on each day that he plays. He loses nothing on a day without the game.
/// </summary>
public sealed class SevenSignManager
{
    const string LogChannel = "SevenSign",
        const_Config_URL = "/game/getNewHolidayConf";
    const long WeekSeconds = 7 * 86400;

    static readonly PerGame<SevenSignManager> _instance = new(() => new());

    bool _isAsking;

    public static SevenSignManager GetInstance() => _instance.Value;

    /// <summary>Null until the calendar is loaded.</summary>
    public SevenSignActivity? Activity { get; private set; }
    public bool IsInActivity => Activity is { IsInActivity: true };

    /// <summary>Whether the last request for a calendar failed.</summary>
    public bool IsOutOfReach { get; private set; }
    public int SignedDayCount => Progress.SignedDayCount;

    static SevenSignProgress Progress => GameProfile.GetActiveUserData().SevenSign;
    static int Today => ServerTimeManager.Today;

    /// <summary>Asks for a calendar when there is none, or when it is over.</summary>
    public void RequestDataFromServer()
    {
        if (IsInActivity || _isAsking)
            return;
        _isAsking = true;
        NetRequest.Call(const_Config_URL, [], TakeActivity, (code, _) => (_isAsking, IsOutOfReach) = (false, RecordManager.IsSilent(code)));
    }

    void TakeActivity(Dict data)
    {
        _isAsking = IsOutOfReach = false;
        SevenSignActivity activity = new();
        activity.FromDict(data);
        // A calendar that cannot be used is not kept, so that it is asked for again.
        if (
            activity.SortId.Length == 0
            || activity.EndTime == 0
            || activity.Awards.Count == 0
            || activity.Awards.Exists(award => award.Kind == NVX_CostType.None)
        )
        {
            KorvexLog.Warn(LogChannel, "this calendar cannot be used: {0}", activity.SortId);
            return;
        }
        // The server may send the days in any order.
        activity.Awards = [.. activity.Awards.OrderBy(static award => award.Day)];
        Activity = activity;
        CheckActivity();
    }

    /// <summary>Starts at the first day for a new calendar, or a new round of this one.</summary>
    public void CheckActivity()
    {
        if (Activity is null)
            return;
        // The last day may have been signed while the clock was far ahead: the player must not wait until then. A few days he must, or
        // turning the clock would gain rewards.
        long now = ServerTimeManager.CurrentTimeStamp;
        if (Progress.TickSignedTS > now + WeekSeconds)
            Progress.TickSignedTS = now;
        bool isOver = Activity.Repeats && SignedDayCount >= Activity.Awards.Count && Today > ServerTimeManager.DayOf(Progress.TickSignedTS);
        if (isOver)
            (Progress.SignedDayCount, Progress.Round) = (0, Progress.Round + 1);
        // A new calendar starts at once, even if the old one was signed today.
        if (Progress.ActId != Activity.SortId)
            ResetData();
    }

    /// <summary>Goes back to the first day, which can be signed at once.</summary>
    public void ResetData()
    {
        Progress.SignedDayCount = 0;
        Progress.TickSignedTS = 0;
        Progress.ActId = Activity?.SortId ?? "";
        Progress.Round = 0;
        KorvexLog.Log(LogChannel, "Clear 7 day datas");
    }

    /// <summary>One day can be signed on each real day.</summary>
    public bool IsCanSign(int dayIndex) => Today > ServerTimeManager.DayOf(Progress.TickSignedTS) && dayIndex == SignedDayCount;

    public SevenDaySignState GetSignState(int dayIndex) =>
        dayIndex < SignedDayCount ? SevenDaySignState.Signed
        : IsCanSign(dayIndex) ? SevenDaySignState.TodaySign
        : SevenDaySignState.FutureSign;

    /// <summary>Whether a reward can be taken today.</summary>
    public bool HasSign()
    {
        CheckActivity();
        return IsInActivity && SignedDayCount < Activity!.Awards.Count && IsCanSign(SignedDayCount);
    }

    /// <summary>Whether there is a further day tomorrow.</summary>
    public bool GoesOnTomorrow =>
        Activity is { } activity
        && (activity.Repeats || SignedDayCount < activity.Awards.Count)
        && ServerTimeManager.StartOf(Today + 1) <= activity.EndTime;

    /// <summary>Signs a day and gives its reward, both in one save.</summary>
    public bool Sign(int day)
    {
        if (Activity is null || day >= Activity.Awards.Count || !IsCanSign(day))
            return false;
        Reports.Send("SevenDayDialog", ("Sign", day + 1));
        ForceSign(day);
        // A day without a reward that this game has still counts, or the player could never sign the next.
        if (Activity.Awards[day].Reward is { } reward)
            Goods.Give([reward], nameof(NVX_Reason.SEVEN_TASKS));
        return true;
    }

    /// <summary>Marks a day and all before it as signed today.</summary>
    public void ForceSign(int day)
    {
        (Progress.SignedDayCount, Progress.TickSignedTS) = (day + 1, ServerTimeManager.CurrentTimeStamp);
        ZPPersistentData.Instance.SetPendingSerialize();
    }
}
