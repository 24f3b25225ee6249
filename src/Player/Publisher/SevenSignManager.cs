namespace Zephyrine;

public enum SevenDaySignState
{
    TodaySign,
    FutureSign,
    Signed,
}

/// <summary>The sign-in calendar: one day of it on each calendar day. Missed days cost nothing.</summary>
public sealed class SevenSignManager
{
    const string LogChannel = "SevenSign",
        const_Config_URL = "/game/getNewHolidayConf";
    const long WeekSeconds = 7 * 86400;

    static readonly PerGame<SevenSignManager> _instance = new(() => new());

    bool _isAsking;

    public static SevenSignManager GetInstance() => _instance.Value;

    /// <summary>Null until it was loaded.</summary>
    public SevenSignActivity? Activity { get; private set; }
    public bool IsInActivity => Activity is { IsInActivity: true };

    /// <summary>The server has not answered the last question for a calendar.</summary>
    public bool IsOutOfReach { get; private set; }
    public int SignedDayCount => Progress.SignedDayCount;

    static SevenSignProgress Progress => GameProfile.GetActiveUserData().SevenSign;
    static int Today => ServerTimeManager.Today;

    /// <summary>One that is over makes room for the next.</summary>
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
        // One that cannot be used is asked for again.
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
        // Each card shows what its day pays, in whatever order they came.
        activity.Awards = [.. activity.Awards.OrderBy(static award => award.Day)];
        Activity = activity;
        CheckActivity();
    }

    /// <summary>Another calendar, or another round of the same one, begins with its first day.</summary>
    public void CheckActivity()
    {
        if (Activity is null)
            return;
        // Signed while the clock was far ahead: that must not keep the player waiting until then. A day or two it may, or turning the clock would pay.
        long now = ServerTimeManager.CurrentTimeStamp;
        if (Progress.TickSignedTS > now + WeekSeconds)
            Progress.TickSignedTS = now;
        bool isOver = Activity.Repeats && SignedDayCount >= Activity.Awards.Count && Today > ServerTimeManager.DayOf(Progress.TickSignedTS);
        if (isOver)
            (Progress.SignedDayCount, Progress.Round) = (0, Progress.Round + 1);
        // Another calendar is another gift, also on a day on which the old one was signed.
        if (Progress.ActId != Activity.SortId)
            ResetData();
    }

    /// <summary>The calendar begins with its first day, which can be signed at once.</summary>
    public void ResetData()
    {
        (Progress.SignedDayCount, Progress.TickSignedTS, Progress.ActId, Progress.Round) = (0, 0, Activity?.SortId ?? "", 0);
        KorvexLog.Log(LogChannel, "Clear 7 day datas");
    }

    /// <summary>Once on each day of the clock.</summary>
    public bool IsCanSign(int dayIndex) => Today > ServerTimeManager.DayOf(Progress.TickSignedTS) && dayIndex == SignedDayCount;

    public SevenDaySignState GetSignState(int dayIndex) =>
        dayIndex < SignedDayCount ? SevenDaySignState.Signed
        : IsCanSign(dayIndex) ? SevenDaySignState.TodaySign
        : SevenDaySignState.FutureSign;

    /// <summary>Something waits to be taken today.</summary>
    public bool HasSign()
    {
        CheckActivity();
        return IsInActivity && SignedDayCount < Activity!.Awards.Count && IsCanSign(SignedDayCount);
    }

    /// <summary>Another day of it follows.</summary>
    public bool GoesOnTomorrow =>
        Activity is { } activity
        && (activity.Repeats || SignedDayCount < activity.Awards.Count)
        && ServerTimeManager.StartOf(Today + 1) <= activity.EndTime;

    /// <summary>Signs a day and gives its reward; both are saved together.</summary>
    public bool Sign(int day)
    {
        if (Activity is null || day >= Activity.Awards.Count || !IsCanSign(day))
            return false;
        Reports.Send("SevenDayDialog", ("Sign", day + 1));
        ForceSign(day);
        // A day without goods of this game must not keep the player from those behind it.
        if (Activity.Awards[day].Reward is { } reward)
            Goods.Give([reward], nameof(NVX_Reason.SEVEN_TASKS));
        return true;
    }

    /// <summary>Counts a day and those before it as signed today, whatever was signed so far.</summary>
    public void ForceSign(int day)
    {
        (Progress.SignedDayCount, Progress.TickSignedTS) = (day + 1, ServerTimeManager.CurrentTimeStamp);
        ZPPersistentData.Instance.SetPendingSerialize();
    }
}
