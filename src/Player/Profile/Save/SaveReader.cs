using System.Text.RegularExpressions;

namespace Zephyrine;

/// <summary>What was found when a save was read.</summary>
public enum SaveCondition
{
    Whole,

    /// <summary>At least one copy could not be read.</summary>
    Damaged,

    /// <summary>Written by a newer version of the game, so this one cannot read it.</summary>
    Newer,

    /// <summary>The disk does not let the file be read at the moment.</summary>
    Closed,
}

/// <summary>Why a copy of a save cannot be used.</summary>
/// <param name="Text">What is wrong with its content, for reports; empty when the file itself cannot be read.</param>
public sealed record SaveFault(SaveCondition Condition, string Text)
{
    /// <param name="copy">The copy's name in reports, which stands before the fault in its content.</param>
    /// <param name="unread">The report when the file itself cannot be read.</param>
    public string Tell(string copy, string unread) => Text.Length > 0 ? copy + Text : unread;
}

/// <summary>Finds the newest whole copy of a save. Damaged copies are moved away.</summary>
public static class SaveReader
{
    const int Attempts = 4;

    /// <summary>The names of the copies for <see cref="SaveFault.Tell"/>, the newest first.</summary>
    static readonly (string Copy, string Unread)[] _names =
    [
        ("Temp__", "CouldNotReadTempFile_"),
        ("Internal_Main__", "CouldNotInternalReadMainFile_"),
        ("Spare__", "CouldNotReadSpareFile_"),
    ];
    static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(100);

    /// <summary>The save, or null when no copy can be used.</summary>
    public static GameProfileData? ReadNewest(SaveFiles files, out SaveCondition condition)
    {
        condition = SaveCondition.Whole;
        foreach (var (copy, name) in files.Copies.Zip(_names))
        {
            if (!SaveFiles.IsThere(copy))
                continue;
            KorvexLog.Log(GameProfile.LogChannel, "Reading GameProfile from {0}", copy);
            if (ReadFile(copy, out var fault) is { } data)
                return data;
            ReportFailure(fault!.Tell(name.Copy, name.Unread));
            condition = fault.Condition;
            if (condition != SaveCondition.Damaged)
                return null;
            try
            {
                files.PutAside(copy);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                KorvexLog.Error(GameProfile.LogChannel, "{0} cannot be put aside: {1}", copy, error.Message);
            }
        }
        return null;
    }

    public static GameProfileData? ReadFile(string path, out SaveFault? fault)
    {
        bool isGivenAway = false;
        try
        {
            string packed = ReadPatiently(path);
            isGivenAway = true;
            return ReadText(CGZipUtil.GZipDecompressString(packed), fromCloud: false, out fault);
        }
        catch (Exception error)
        {
            bool isDamaged = isGivenAway || error is InvalidDataException;
            // The message quotes the path, which contains the player's name: leave it out.
            ReportFailure("StreamReader__" + Regex.Replace(error.Message, " ?'.*'", ""));
            fault = new(isDamaged ? SaveCondition.Damaged : SaveCondition.Closed, "");
            return null;
        }
    }

    /// <summary>Another program may hold the file for a moment: try again before calling it damaged.</summary>
    static string ReadPatiently(string path)
    {
        for (int left = Attempts; ; left--)
        {
            try
            {
                return SafeFile.ReadText(path);
            }
            catch (IOException) when (left > 1)
            {
                Thread.Sleep(Pause);
            }
        }
    }

    /// <summary>Reads a save, or returns null and what is wrong. Copies from the server need no hash.</summary>
    public static GameProfileData? ReadText(string text, bool fromCloud, out SaveFault? fault)
    {
        string origin = fromCloud ? "Cloud_" : "";
        GameProfileData data = new();
        try
        {
            fault =
                text.Length == 0 ? Damage("EmptyJsonString_")
                : Json.Read(text, Json.DeepestSave) is not { } read ? Unread("this is no JSON")
                : read is not Dict wrapper ? Damage("NullLoadedData_")
                : !fromCloud && !SaveLoad.Load(wrapper) ? Damage("SaveLoadFailure_")
                : data.Read(wrapper.GetValueOrDefault(SaveLoad.DataDictKey) as Dict ?? []);
        }
        catch (Exception error)
        {
            fault = Unread(error.Message);
        }
        return fault is null ? data : null;

        SaveFault Damage(string text) => new(SaveCondition.Damaged, text + origin);
        SaveFault Unread(string why) => new(SaveCondition.Damaged, $"JsonDeserialize_{origin}_{why}");
    }

    public static void ReportFailure(string failure)
    {
        KorvexLog.ForceWarn(GameProfile.LogChannel, "GameProfileDeserialize: {0}", failure);
        Reports.Send(
            "GameProfileDeserializeNew",
            ("Error", failure),
            ("OS", Environment.OSVersion.VersionString),
            ("AppVersion", GameProfile.BuildVersion),
            ("Model", KorvexSystemUtilities.DeviceModel),
            ("Memory", KorvexSystemUtilities.GetHardwareMemorySize().ToString()),
            ("DeviceId", KorvexSystemUtilities.GetVendorID()),
            ("KeldaVersion", KorvexSystemUtilities.KeldaVersion.ToString())
        );
    }
}
