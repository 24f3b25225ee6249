namespace Zephyrine;

/// <summary>How a question to the publisher's server ended. The server has many more codes; they keep their numbers.</summary>
public enum NetCode { Unknown = -1, Success = 0, JsonError = 1, NotData = 2, CheckSumError = 1110 }
