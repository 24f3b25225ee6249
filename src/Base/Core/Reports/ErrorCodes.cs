/*
 * Gives the numbers by which ContinueError and FatalError find a title and a text in the table
 * that Initialize reads. Expand looks for the text of the number itself, then of its hundred, then
 * of 0, while GetTitleString looks up the number divided by 100. A new number therefore belongs in
 * the hundred whose title and fallback text suit it, and a changed one needs its line in the table
 * changed along. The number is also shown to the player and logged, so reusing one makes older
 * messages ambiguous.
 */
namespace Zephyrine;

// The numbers of the failures that the player can see.
public static partial class ErrorHandler
{
    // Promo file
    public const int PromoFileNotEnoughSpaceError = 1001;
    /// <summary>
    /// Without a text of its own, 1002 shows that of 1000 (1002 / 100 * 100), under the title
    /// stored as 10.
    /// </summary>
    public const int PromoFileNotFoundError = 1002;
    public const int PromoFileUnhandledWriteError = 1003;
    public const int PromoFileUnhandledReadError = 1004;

    // Promo data
    public const int PromoDataNoRegionDataError = 1101;
    public const int PromoDataNoCharacterDataError = 1102;
    public const int PromoDataInvalidShippedPromoError = 1103;
    public const int PromoDataInvalidDownloadedPromoError = 1104;
    public const int PromoDataInvalidCachedPromoError = 1105;
    public const int PromoDataNoCoinSetDataError = 1106;

    // 1200 to 1299 belong to the kinds of configuration line: each record names its own.

    // Content bundles, general
    public const int BundleGenericNotEnoughSpaceError = 2001;
    public const int BundleGenericShippedCorruptError = 2002;
    public const int BundleGenericDownloadCorruptError = 2003;

    // Region bundle download
    public const int BundleRegionDownloadGenericError = 2101;
    public const int BundleRegionDownloadNotFoundError = 2102;
    public const int BundleRegionDownloadHostNotFoundError = 2103;
    public const int BundleRegionDownloadReachabilityTimeOutError = 2104;
    public const int BundleRegionDownloadTimeOutError = 2105;
    public const int BundleRegionDownloadInvalidCertificateError = 2106;
    public const int BundleRegionDownloadNetworkUnavailableError = 2107;
    public const int BundleRegionDownloadNotSupportedError = 2108;
    /// <summary>
    /// Past the gap, 2111 / 100 is still 21, so title and fallback text are those of the download
    /// failures above.
    /// </summary>
    public const int BundleRegionMinimumSystemRequirementsNotMet = 2111;

    // Content update
    public const int BundleContentUpdateDownloadFailedError = 2201;

    // Coin-set bundles
    public const int BundleCoinSetDefaultFailedToLoad = 2301;

    // Character bundles
    public const int BundleCharacterSharedError = 2400;
    /// <summary>
    /// Falls back to the text of BundleCharacterSharedError, as 2401 / 100 * 100 is 2400; that one,
    /// being its own hundred, can only fall back to text 0.
    /// </summary>
    public const int BundleDefaultCharacterError = 2401;
    public const int BundleDefaultCharacterMainAssetNullError = 2402;

    // Collectables bundles
    public const int BundleCollectablesSharedError = 2500;
    public const int BundleCollectablesTextError = 2501;

    // HUD bundles
    public const int BundleHUDDefaultFailedToLoad = 2601;
    public const int BundleHUDDefaultBundleInfoDoesNotExist = 2602;
    public const int BundleHUDDefaultLoadedAsNull = 2603;

    // Game services
    public const int GameServicesGenericNotSupportedError = 3001;
    public const int GameServicesGenericNotSignedInError = 3002;
    public const int GameServicesNoConsentError = 3003;
    /// <summary>
    /// A new hundred: 3101 takes title 31 and fallback text 3100, and shares neither with 3001 to
    /// 3003.
    /// </summary>
    public const int GameServicesFriendsNotSupportedError = 3101;
    public const int GameServicesFriendsNoConsentError = 3102;
    public const int GameServicesAchievementsNotSupportedError = 3201;
    public const int GameServicesAchievementsNoConsentError = 3202;
    public const int GameServicesLeaderboardNotSupportedError = 3301;
    public const int GameServicesLeaderboardsNoConsentError = 3302;

    // Region challenges
    public const int RegionChallengeGenericRegionNotSupportedError = 4001;
    public const int RegionChallengeGenericActivateFailedError = 4002;
    public const int RegionChallengeGenericMissingChallengeError = 4003;

    // Network
    public const int NetworkGenericNetworkUnavailableError = 5001;

    // Store
    public const int StoreGenericLostConnectionError = 6001;
    public const int StoreGenericUnhandledError = 6002;

    // Support
    public const int SupportGenericInvalidCodeError = 8001;
    public const int SupportReimbursementsFailedError = 8002;

    // Sharing
    public const int SharingNotSupported = 9001;
    public const int SharingNoConsent = 9002;

    // Shipped configuration
    public const int ShippedConfigLoadFailedError = 10001;
    /// <summary>
    /// Five digits divide the same way: 10002 takes title 100 and fallback text 10000.
    /// </summary>
    public const int ShippedConfigWriteCacheUnhandledError = 10002;
    public const int ShippedConfigCorruptError = 10003;
    public const int ShippedConfigParseFailedError = 10004;
    public const int ShippedConfigWriteCacheNotEnoughSpaceError = 10005;
    public const int ShippedConfigWriteCachePermissionsError = 10006;
}
