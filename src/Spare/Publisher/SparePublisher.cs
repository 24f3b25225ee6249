namespace Zephyrine;

/// <summary>How a copy of the game came to its player.</summary>
public enum ChannelType
{
    FREE,
    FULL,
    FULL_2,
}

/// <summary>Whose card a telephone holds.</summary>
public enum SIMCardType
{
    SIM_TYPE_UNKNOWN = -1,
    SIM_TYPE_CMCC = 1,
    SIM_TYPE_UNICOM,
    SIM_TYPE_TELECOM,
}

/// <summary>
/// The publisher's shell around the game on telephones. A computer has none: its answers stand in a table, and what it would do is
/// left undone.
/// </summary>
public static class SparePublisher
{
    const string LogChannel = "NuvexManager",
        ChannelKey = "c_type";

    /// <summary>A screen counts as tall when it is higher than this many times its width.</summary>
    const float Tall = 2;

    static readonly Dictionary<string, object> _answers = new()
    {
        ["getVersionCode"] = "4641",
        ["getVersionName"] = GameProfile.BuildVersion,
        ["getTelecomSIMType"] = SIMCardType.SIM_TYPE_UNKNOWN,
        ["getAndroidVersion"] = 19,
        ["isMusicEnable"] = true,
        ["isTelecomSIM"] = false,
        ["hasApkInstalled"] = false,
        ["isQQApkInstalled"] = false,
        ["isWechatApkInstalled"] = false,
        ["bShowWeChatQQShareAndInvite"] = false,
        ["oppoXDevice"] = false,
        ["hasLenovoAd"] = false,
        ["canShowXiaomiDraw"] = false,
        ["isIOS_IphoneX"] = false,
        ["hasDeveloper"] = false,
        ["getMobileModle"] = "",
        ["getFileText"] = "",
        ["GetContacts"] = "",
        ["getPlayerSkill"] = "",
        ["setPlayerSkill"] = "",
        ["RAS_decryByPublicKey"] = "",
        ["RAS_encryByPublicKey"] = "",
    };

    static readonly PerGame<ChannelType> _channel = new(static () => ChannelType.FREE);
    static readonly PerGame<bool?> _isTall = new();
    static readonly PerGame<Action?> _tallChecked = new();

    /// <summary>Raised whenever the window was measured, even if its size has not changed.</summary>
    public static event Action event_OnCheckIphoneX
    {
        add => _tallChecked.Value += value;
        remove => _tallChecked.Value -= value;
    }

    extension(NuvexManager)
    {
        /// <summary>What an operation of the shell answers; null for one that only does something.</summary>
        public static object? Ask(string operation) => _answers.GetValueOrDefault(operation);

        /// <summary>The publisher's shell has no values here, so the fallback is always returned.</summary>
        public static string getDataConfig(string key, string defaultValue) => defaultValue;

        public static void resetChannelType()
        {
            string answer = NuvexManager.getDataConfig(ChannelKey, "true");
            if (!int.TryParse(answer, out int number))
                KorvexLog.Warn(LogChannel, "[Channel] get channel error value:{0}", answer);
            else
                _channel.Value = Enum.IsDefined((ChannelType)number) ? (ChannelType)number : ChannelType.FREE;
        }

        public static bool isChannelFull() => _channel.Value != ChannelType.FREE;

        public static bool isChannelUnicomFull() => _channel.Value == ChannelType.FULL_2;

        public static bool isChannelFree() => _channel.Value == ChannelType.FREE;

        /// <summary>Whether the window is much higher than wide, by its last measurement.</summary>
        public static bool iphoneX
        {
            get
            {
                if (_isTall.Value is null)
                    NuvexManager.RecheckIphoneX();
                return _isTall.Value == true;
            }
        }

        public static void RecheckIphoneX()
        {
            _isTall.Value = Screen.Current.Window.Y / Screen.Current.Window.X > Tall;
            _tallChecked.Value?.Invoke();
        }
    }

    extension(NetRequest)
    {
        /// <summary>Posts a text as it is, and writes down how that went.</summary>
        public static void postOrvaneVimsaRequest(string url, string data) =>
            _ = new WebJob(url, HttpMethod.Post, new StringContent(data), done: static job =>
            {
                if (job.IsSuccess)
                    KorvexLog.Log("NetTools", "postOrvaneVimsaRequest success");
                else
                    KorvexLog.Warn("NetTools", "postOrvaneVimsaRequest error null：{0}", job.Error);
            });

        // Services that are no more

        public static void PostStreamCall(string url, string data, Action<Dict>? onComplete) { }

        public static void PostOrvaneCall(string url, string signature, string json, Action<Dict>? onComplete) { }

        public static void PostOrvaneVimsaCall(string url, string json, Action<Dict>? onComplete) { }
    }

    extension(ConfigCharacterDataBundleInfo row)
    {
        public bool IsHot => bool.TryParse(Stored.TextOf(row.Hot), out bool isHot) && isHot;

        public ConfigCharacterDataBundleInfo.QualityEnum Rating =>
            row.Quality is >= 2 and <= 5
                ? (ConfigCharacterDataBundleInfo.QualityEnum)(5 - row.Quality)
                : ConfigCharacterDataBundleInfo.QualityEnum.C;
    }

    extension(ConfigCharacterDataBundleInfo)
    {
        public static ConfigCharacterDataBundleInfo? GetByKey(int characterID) =>
            ConfigCharacterDataBundleInfo.Datas.Find(row => row.CharacterID == characterID);
    }
}
