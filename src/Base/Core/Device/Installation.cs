/*
 * Compares the version text kept in the settings with that of this build, to tell a new
 * installation, an update and a repeated start apart. The constructor does so once per game, at
 * the first use of Current, and keeps the older text under a second key. Only
 * SaveBuildAndAppVersion stores the present version, so a start that ends before that call is
 * judged the same way next time.
 */
using System.Runtime.InteropServices;

namespace Zephyrine;

/// <summary>What this start is to the player's device.</summary>
public enum InstallStatus
{
    Undefined,
    NewUpdate,
    NewInstall,
    CurrentInstall,
}

/// <summary>Which version of the game played here before.</summary>
public sealed class Installation
{
    public const string BuildVersion = "1.100.0.0";
    const string BuildVersionKey = "BuildVersion",
        LastBuildVersionKey = "LastBuildVersion";

    static readonly PerGame<Installation> _current = new(() => new());

    public static Installation Current => _current.Value;

    /// <summary>
    /// Status does not change with saving, so without this flag a second call would report the
    /// installation again.
    /// </summary>
    bool _isSaved;

    public InstallStatus Status { get; }

    /// <summary>Of the start before; null for a new installation.</summary>
    public ApplicationVersionInfo? LastVersion { get; }
    public bool IsNew => Status is InstallStatus.NewInstall or InstallStatus.NewUpdate;

    Installation()
    {
        var settings = World.Current.Settings;
        string last = settings.Text(BuildVersionKey);
        LastVersion = ApplicationVersionInfo.FromString(last);
        Status =
            last == "" ? InstallStatus.NewInstall
            : last == BuildVersion ? InstallStatus.CurrentInstall
            : InstallStatus.NewUpdate;
        // There is nothing to keep, or an earlier start has kept it already.
        if (last == "" || last == settings.Text(LastBuildVersionKey))
            return;
        settings.Set(LastBuildVersionKey, last);
        settings.Save();
    }

    /// <summary>A region stands: from the first one on this version counts as installed.</summary>
    public void SaveBuildAndAppVersion()
    {
        if (_isSaved)
            return;
        _isSaved = true;
        if (IsNew)
        {
            World.Current.Settings.Set(BuildVersionKey, BuildVersion);
            World.Current.Settings.Save();
            Reports.Send(Status.ToString(), ("Date", Time.LocalNow.ToString("yyyy-MM-dd")), ("AppVersion", BuildVersion));
        }
        Reports.Send(
            "DeviceInfo",
            ("OS", Environment.OSVersion.VersionString),
            ("CPU", RuntimeInformation.ProcessArchitecture.ToString()),
            ("GPU", World.Current.GraphicsCard)
        );
    }
}
