namespace Zephyrine;

/// <summary>
/// The game's own server. It says which features are on and which rewards of partners' pages wait for this device, and unlocks items on
/// such pages. Without an address nothing is sent.
/// </summary>
public sealed class GameServer
{
    /// <summary>The feature of the leaderboard of all times.</summary>
    public const string SocialLeaderboardAllTimeKey = "SOCIALBOARDALLTIME";

    const string LogChannel = "Game Server",
        BoardPath = "/api/configs",
        UnlockPath = "/api/revu/hash";
    const string LostTitle = "Connection Lost",
        LostText = "Please check your internet connection (Error code: {0})",
        CloseText = "Close";

    /// <summary>Failures in a row before the player is told.</summary>
    const int RetryCountMaxLimit = 4;

    static readonly PerGame<GameServer> _instance = new(() => new());

    readonly Dictionary<string, bool> _features = [];
    int _refusals;

    /// <summary>The number of the last request for features and rewards, and of the last one whose answer was used.</summary>
    int _asked,
        _answered;

    public static GameServer GetInstance() => _instance.Value;

    public IOfferWall OfferWall { get; set; } = OfferWallManager.Instance;

    /// <summary>What the server last said about a feature; null when it does not know it.</summary>
    public bool? IsOn(string feature) => _features.TryGetValue(feature, out bool isOn) ? isOn : null;

    /// <summary>Asks which features are on and which rewards wait.</summary>
    public void ProcessLeaderBoardRequest()
    {
        Dict body = new()
        {
            ["deviceInfo"] = new Dict
            {
                ["deviceId"] = KorvexSystemUtilities.GetVendorID(),
                ["platform"] = KorvexSystemUtilities.Platform,
                ["appVersion"] = GameProfile.BuildVersion,
            },
            ["segmentKVs"] = new List<object?>(),
        };
        List<string> told = [.. Granted];
        if (told.Count > 0)
            body["processedRevUts"] = told;
        body["canHaveRevURewards"] = OfferWall.IsExpectingRewards;
        int question = ++_asked;
        Send(BoardPath, body, text =>
        {
            // A newer answer has come before this one, which still lists rewards that were given since.
            if (question < _answered)
                return;
            if (text is not null && Json.Read(text) is Dict reply)
            {
                _answered = question;
                TakeReply(reply, told);
            }
            else
                KorvexLog.WarnIf(text is not null, LogChannel, "the answer of the server is no JSON");
        });
    }

    /// <summary>Asks for the code that unlocks an item on a partner's page. The caller always gets an answer.</summary>
    /// <param name="splitSKU">Sends only the last part of the item's name.</param>
    public void ProcessRevUItemUnlockRequest(
        string inItemCost,
        string inItemName,
        string inSKU,
        int inWallId,
        string inUserId,
        bool splitSKU
    )
    {
        string sku = splitSKU ? inSKU.Split('.')[^1] : inSKU;
        // Not escaped, because servers compute a hash of this text; it is sent within JSON.
        string query = $"cost={inItemCost}&name={inItemName}&sku={inSKU}&wall={inWallId}&uid={inUserId}";
        Send(UnlockPath, new() { ["query"] = query, ["sku"] = $"sku.{(sku.Length > 0 ? sku : "unknown")}" }, text =>
            OfferWall.RevUItemUnlockHashRecieved((Json.Read(text) as Dict)?.GetValueOrDefault("hash") as string ?? "")
        );
    }

    /// <param name="finished">Gets the answer, or null.</param>
    void Send(string path, Dict body, Action<string?> finished)
    {
        string server = PlatformGameSettings.RestURL;
        bool isUnreachable = server.Length > 0 && !KorvexNetworkHelper.CheckNetworkStatus();
        if (isUnreachable)
            _refusals++;
        if (isUnreachable || server.Length == 0)
        {
            finished(null);
            return;
        }
        var request = KorvexWebRequest.Create();
        request.RequestURL = server + path;
        request.Form = body;
        request.MaxRetryCount = 0;
        request.Send(
            (succeeded, code, text) =>
            {
                if (succeeded)
                    _refusals = 0;
                else if (++_refusals >= RetryCountMaxLimit && code is 401 or 403 or 406 or 408)
                    ErrorHandler.Show(new(code, LostTitle, Strings.Say(LostText, code), CloseText, null));
                finished(succeeded ? text : null);
            }
        );
    }

    static List<string> Granted => GameProfile.SharedInstance.ProfileData.ProcessedRevURewardUts;

    /// <param name="told">The given rewards that this request has reported to the server.</param>
    void TakeReply(Dict reply, List<string> told)
    {
        _features.Clear();
        foreach (var throttle in Entries(reply, "throttles"))
            if (throttle.GetValueOrDefault("feature") is string feature)
                _features[feature] = Stored.Bool(throttle.GetValueOrDefault("on"));

        if (reply.GetValueOrDefault("revUPendingRewards") is not List<object?>)
            return;
        HashSet<string> waiting = [];
        foreach (var reward in Entries(reply, "revUPendingRewards"))
        {
            if (reward.GetValueOrDefault("txnId") is not string id || !waiting.Add(id) || OfferWall.IsAwarded(id))
                continue;
            OfferWall.AddToPendingRewards(
                id,
                reward.GetValueOrDefault("key") as string ?? "",
                Stored.Int(reward.GetValueOrDefault("value"))
            );
        }
        // The server has dropped these rewards, so they need not be remembered. Others, given since the request, may still be offered
        // again.
        if (Granted.RemoveAll(id => told.Contains(id) && !waiting.Contains(id)) > 0)
            ZPPersistentData.Instance.SetDelayedSerialize();
    }

    static IEnumerable<Dict> Entries(Dict reply, string name) => (reply.GetValueOrDefault(name) as List<object?> ?? []).OfType<Dict>();
}
