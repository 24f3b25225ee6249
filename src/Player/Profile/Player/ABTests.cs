namespace Zephyrine;

/// <summary>The tests that compare groups of players, and the group of this player in each of them.</summary>
public static class ABTests
{
    sealed class State
    {
        public readonly OrderedDictionary<int, ABTestConfigData> Tests = [];
        public readonly Dictionary<int, int> Groups = [];
    }

    /// <summary>Reports the player's group in each test.</summary>
    public static void LogUserABTests()
    {
        if (!IsEnabled)
            return;
        Reports.SetMetric("ab_id", GameProfile.GetActiveUserData().GetABGroupID());
        string last = "";
        foreach (var (test, group) in _state.Value.Groups)
        {
            var known = _state.Value.Tests[test];
            KorvexLog.Log(
                "ZPANALYTICS",
                "test {0} ({1}): the player is in group {2} ({3})",
                test,
                known.Description,
                group,
                known.GetTestGroupDefinition(group)?.Description
            );
            Reports.Send("UserABTest", ("TestID", test), ("Description", known.Description), ("GroupID", group));
            last = $"Test {test}, Group {group}";
        }
        Reports.SetAttribute("active_ab_info", last);
    }

    static readonly PerGame<State> _state = new(() => new());

    static bool IsEnabled => ConfigData.Latest<ABTestSystemConfigData>().IsEnabled;

    /// <summary>Call it before a configuration text is read: it registers what handles the lines.</summary>
    public static void InitializeConfig(PromoFile file)
    {
        var state = _state.Value;
        state.Tests.Clear();
        state.Groups.Clear();
        file.AddPromoLineHandler<ABTestSystemConfigData>(static line =>
        {
            if (line.IsEnabled)
                Reports.SetMetric("ab_id", GameProfile.GetActiveUserData().GetABGroupID());
        });
        file.AddPromoLineHandler<ABTestConfigData>(ProcessABTest);
    }

    /// <summary>
    /// Reads a test. It counts only if the line that switches tests on came before it, and replaces an earlier line for the same test.
    /// </summary>
    static bool ProcessABTest(ABTestConfigData test)
    {
        var state = _state.Value;
        state.Tests[test.TestID] = test;
        int player = GameProfile.GetActiveUserData().GetABGroupID();
        if (IsEnabled && test.IsIDInTest(player) || state.Groups.ContainsKey(test.TestID))
            state.Groups[test.TestID] = test.GetTestGroupIDForUserID(player);
        return true;
    }

    /// <summary>Whether the player belongs to a group, also in a test that does not run for him now.</summary>
    public static bool IsUserInABTestGroup(int test, int group) =>
        IsEnabled
        && _state.Value.Tests.TryGetValue(test, out var known)
        && known.GetTestGroupIDForUserID(GameProfile.GetActiveUserData().GetABGroupID()) == group;

    /// <summary>The player's group in each test; empty while tests are off.</summary>
    public static IReadOnlyDictionary<int, int> GetTestAndGroupIDsForUser() => IsEnabled ? _state.Value.Groups : new Dictionary<int, int>();
}
