namespace Zephyrine;

/// <summary>How a question to the publisher's server ended: -1 and 1 come from this side, the others are the server's words. Numbers without a name here keep their numbers.</summary>
public enum NetCode
{
    Unknown = -1, Success = 0, JsonError = 1, NotData = 2, DataError = 3, ServerError = 500, ToBusy = 1006, CheckSumError = 1110,
    MissArgs = 2001, Error_2003 = 2003, Error_2004 = 2004, Error_2005 = 2005, Error_2006 = 2006, MissArgs_2013 = 2013,
    AddFriend_Error_3202 = 3202, AddFriend_Error_3203 = 3203, AddFriend_Error_3205 = 3205, AddFriend_Error_3206 = 3206, THSendFriendGift_Error_3208 = 3208, AddFriend_Error_3301 = 3301,
    NoConfig = 5001, NoSortId = 5002, Error_5003 = 5003, Error_5005 = 5005, LackOfFragmentation = 5007, TodayNoLogin = 5030, AlreadyUseSixMinute = 5031, AlreadyGetAward = 5032,
    NoFreeTime = 5034, NoThisAward = 5035, BeBan = 5105, NotRec = 5401, MissUserID = 6100, PhoneFormatError = 6103,
    NotOnTheSpecified = 8002, NotInTime = 8003, GetRewarded = 8004, StolenOutTime_8007 = 8007, StolenCoinIsFall_8008 = 8008, StolenCurUserOutTime_8009 = 8009, CurUserNotCoin_8010 = 8010,
    /// <summary>The account was deleted: this device has to begin anew, too.</summary>
    MustDeleteData = 31001,
    VCodeError = 31002, NotAlreadyBindPhone = 31004, VersionError = 31005, TooOften = 31006, PushIfRecoverData = 31007, NoBindPhone = 31008, PhoneDiffWithBind = 31009,
    TooFrequently = 31010, DayTimesLimit = 31011, BuildEVCoderror = 31012, NotBindingUser = 31013, VersionTooLow = 31014, SaveFailed = 31015, NoBind = 31016, ROLELISTEX = 31017, COUNTEX = 31018,
    /// <summary>The server has a newer copy of the save than the one that was sent.</summary>
    OldData = 31020,
    PVPTooBusy = 50001, NoServer = 50002,
}
