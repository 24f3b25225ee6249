namespace Zephyrine;

/// <summary>How a question to the publisher's server ended. The server has many more codes; they keep their numbers.</summary>
public enum NetCode
{
    Unknown = -1, Success = 0, JsonError = 1, NotData = 2, CheckSumError = 1110, MissArgs = 2001, PhoneFormatError = 6103,
    TooOften = 31006, NotBindingUser = 31013, VersionTooLow = 31014, SaveFailed = 31015,
    /// <summary>The server has a newer copy of the save than the one that was sent.</summary>
    OldData = 31020,
}
