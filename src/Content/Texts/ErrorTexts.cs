/*
 * Holds the failure messages in two tables, one by kind and one by single number, and flattens
 * them into a text of "number: text" lines. Make does the flattening, and Recipe bundles its
 * result with the credits, the build stamp, the game's words, the legal pages, the ad lines and a
 * device map, each under its resource path. The numbers of single failures come from the game's
 * own ErrorHandler constants, while the kinds are written out as literals.
 */
using static Zephyrine.ErrorHandler;

namespace Content;

/// <summary>What the player reads when something fails: a title for each kind of failure, and a text for each number or for its whole kind.</summary>
public static class ErrorTexts
{
    // A number of hundreds is a kind; its texts serve all numbers that have none of their own.
    static readonly (int Kind, string Title, string Text)[] _kinds =
    [
        (1000, "配置文件", "无法读取游戏配置。"),
        (1100, "游戏数据", "游戏数据不完整。请重新启动游戏。"),
        (1200, "游戏数据", "部分游戏数据无法识别，已跳过。不影响继续玩。"),
        (2000, "游戏内容", "无法加载游戏内容。"),
        (2100, "地图下载", "无法下载此地图。请稍后再试。"),
        (2200, "内容更新", "无法更新游戏内容。"),
        (2300, "金币样式", "无法加载金币样式。"),
        (2400, "角色", "无法加载角色。"),
        (2500, "收集物", "无法加载收集物。"),
        (2600, "界面主题", "无法加载界面主题。"),
        (3000, "游戏服务", "游戏服务暂时不可用。"),
        (3100, "好友", "好友功能暂时不可用。"),
        (3200, "成就", "成就暂时不可用。"),
        (3300, "排行榜", "排行榜暂时不可用。"),
        (4000, "地图挑战", "无法开始此挑战。"),
        (5000, "网络", "无法连接网络。"),
        (6000, "商店", "无法完成购买。没有扣款。"),
        (8000, "客服", "没能办成，请稍后再试。"),
        (9000, "分享", "暂时无法分享。"),
        (10000, "游戏文件", "游戏文件无法读取。请重新安装游戏。"),
    ];

    /// <summary>
    /// A number in angle brackets names another entry whose words are meant, alone or after words
    /// of its own, as with the lost shop connection. Make writes these references out unresolved.
    /// Each one points to a number that has its own row in this table, and that row holds no
    /// further reference; keep both true when adding or removing rows.
    /// </summary>
    static readonly (int Code, string Text)[] _own =
    [
        (0, "出了点问题。请重新启动游戏。"),
        (PromoFileNotEnoughSpaceError, "存储空间不足。请清理一些空间后再试。"),
        (PromoDataNoRegionDataError, "找不到任何地图。请重新启动游戏。"),
        (PromoDataNoCharacterDataError, "找不到任何角色。请重新启动游戏。"),
        // Once the disk was full, nothing more is fetched until the next start.
        (BundleGenericNotEnoughSpaceError, "存储空间不足。请清理一些空间，再重新启动游戏。"),
        (BundleGenericShippedCorruptError, "游戏文件已损坏。请重新安装游戏。"),
        (BundleGenericDownloadCorruptError, "下载的文件已损坏。请再试一次。"),
        (BundleRegionDownloadNotFoundError, "服务器上没有此地图。"),
        (BundleRegionDownloadHostNotFoundError, $"找不到服务器。<{NetworkGenericNetworkUnavailableError}>"),
        (BundleRegionDownloadReachabilityTimeOutError, $"<{BundleRegionDownloadTimeOutError}>"),
        (BundleRegionDownloadTimeOutError, "服务器没有回应。请稍后再试。"),
        (BundleRegionDownloadNetworkUnavailableError, $"<{NetworkGenericNetworkUnavailableError}>"),
        (BundleRegionDownloadNotSupportedError, $"<{BundleRegionMinimumSystemRequirementsNotMet}>"),
        (BundleRegionMinimumSystemRequirementsNotMet, "此设备不支持此地图。"),
        (BundleContentUpdateDownloadFailedError, "部分内容没有下载完成。下次启动时会再试。"),
        (GameServicesGenericNotSignedInError, "请先登录。"),
        (GameServicesNoConsentError, "你没有同意这项功能的条款。可以在设置中更改。"),
        (GameServicesFriendsNoConsentError, $"<{GameServicesNoConsentError}>"),
        (GameServicesAchievementsNoConsentError, $"<{GameServicesNoConsentError}>"),
        (GameServicesLeaderboardsNoConsentError, $"<{GameServicesNoConsentError}>"),
        (NetworkGenericNetworkUnavailableError, "请检查网络连接。"),
        (StoreGenericLostConnectionError, $"与商店的连接中断。<{NetworkGenericNetworkUnavailableError}>"),
        (SupportGenericInvalidCodeError, "代码无效。请检查后重新输入。"),
        (SharingNoConsent, $"<{GameServicesNoConsentError}>"),
        (ShippedConfigWriteCacheNotEnoughSpaceError, $"<{PromoFileNotEnoughSpaceError}>"),
        (ShippedConfigWriteCachePermissionsError, "游戏不能写入自己的文件夹。请检查权限。"),
    ];

    /// <summary>
    /// The contents are built inside the lambda, so they are made when the recipe is run and not
    /// when this field is set. In the device map the doubled dollar sign leaves single braces as
    /// literal JSON and fills in only what stands in double braces.
    /// </summary>
    public static readonly Recipe Recipe = new("Texts", () => [
            ("Config/ErrorCodes", Make()),
            ("Config/credits", Credits.Make()),
            (BuildInfo.ResourcePath, BuildStamp.Make()),
            (Strings.StringsFile, GameWords.Make()),
            (KorvexRateAppManager.StringsConfigFilePath, GameWords.MakeRequests()),
            .. LegalPages.Make(),
            .. AdLines.Files,
            // Devices without a model name get the configuration of ordinary screens.
            (
                DeviceConfigManager.DeviceMapResourceFilePath,
                new TextAsset { Name = "DeviceMap", Text = $$"""{"":"{{DeviceConfigManager.EditorDeviceConfigFileName}}"}""" }
            ),
        ]);

    /// <summary>
    /// Each kind yields two lines: 2100 gives "21: 地图下载" for its title and "2100: 无法下载此地图。请稍后再试。"
    /// for its text. The division drops any remainder, so kinds must stay whole hundreds, or two of
    /// them could end up with the same title number. Titles now run from 10 to 100 and kind texts
    /// start at 1000, so the two never meet. Entries are parted by line breaks alone, so no title
    /// or text may contain one.
    /// </summary>
    public static TextAsset Make() =>
        new()
        {
            Text = string.Join(
                '\n',
                [
                    .. _kinds.Select(k => $"{k.Kind / 100}: {k.Title}"),
                    .. _kinds.Select(k => $"{k.Kind}: {k.Text}"),
                    .. _own.Select(o => $"{o.Code}: {o.Text}"),
                ]
            ),
        };
}
