namespace Zephyrine;

/// <summary>Awards that a publisher's server may hand out to players of the classic game, one step after the other.</summary>
public static class ClassicAward
{
    const string LogChannel = "Classic",
        LoginUrl = "/oneaward/login",
        AwardUrl = "/oneaward/getaward";

    static readonly PerGame<int> _state = new();

    /// <summary>The step that <see cref="GetAward"/> asks for.</summary>
    public static int sevenDayState
    {
        get => _state.Value;
        set => _state.Value = value;
    }

    /// <summary>Tells the server that the player is here.</summary>
    public static void DelayGetTheSevenDayTime() =>
        NetRequest.Call(
            LoginUrl,
            [],
            static data => KorvexLog.Log(LogChannel, "seven day result:{0}", Json.Write(data)),
            static (_, _) => sevenDayState = 0,
            checksUser: false
        );

    /// <summary>Claims a step. What it brings, the server tells in a letter.</summary>
    public static void GetAward() =>
        NetRequest.Call(
            AwardUrl,
            [("awardcount", Stored.TextOf(sevenDayState))],
            static data => KorvexLog.Log(LogChannel, "GetAward result:{0}", Json.Write(data)),
            checksUser: false
        );
}
