namespace Zephyrine;

/// <summary>Why a content bundle could not be loaded. Reports carry the names.</summary>
public enum BundleLoadErrorType
{
    None,
    Generic,
    NotFound,
    HostNotFound,
    ReachabilityTimeOut,
    TimeOut,
    InvalidCertificate,
    NetworkUnavailable,
    NoServerConnection,
    BadURL,
    iOSDomain,
    BundleNotAvailable,
    NotEnoughSpace,
    ShippedCorrupt,
    DownloadCorrupt,
    NumErrors,
}
