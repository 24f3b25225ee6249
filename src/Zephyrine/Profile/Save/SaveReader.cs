namespace Zephyrine;

/// <summary>How the newest copy of a save was found.</summary>
public enum SaveCondition
{
    Whole,

    /// <summary>At least one copy could not be used.</summary>
    Damaged,

    /// <summary>Made by a newer version of the game, which alone can read it.</summary>
    Newer,
}

/// <summary>Finds the newest copy of a save that is whole. Copies that nobody could use are put aside.</summary>
public static class SaveReader
{
    const int Attempts = 4;

    /// <summary>How reports call the copies of a save, the newest first.</summary>
    static readonly string[] _names = ["Temp__", "Internal_Main__", "Spare__"];
    static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(100);

    /// <summary>The save, or null when there is none to be used.</summary>
    public static GameProfileData? ReadNewest(SaveFiles files, out SaveCondition condition)
    {
        condition = SaveCondition.Whole;
        foreach (var (copy, name) in files.Copies.Zip(_names))
        {
            if (!KorvexFileSystem.FileExists(copy))
                continue;
            KorvexLog.Log(GameProfile.LogChannel, "Reading GameProfile from {0}", copy);
            if (ReadFile(copy, out string failure) is { } data)
                return data;
            ReportFailure(name + failure);
            if (IsNewer(failure))
            {
                condition = SaveCondition.Newer;
                return null;
            }
            condition = SaveCondition.Damaged;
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

    public static GameProfileData? ReadFile(string path, out string failure)
    {
        try
        {
            return ReadText(CGZipUtil.GZipDecompressString(ReadPatiently(path)), fromCloud: false, out failure);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or FormatException or InvalidDataException)
        {
            failure = "StreamReader__" + error.Message;
            return null;
        }
    }

    /// <summary>Another program may hold the file for a moment: that does not make it a bad one.</summary>
    static string ReadPatiently(string path)
    {
        for (int left = Attempts; ; left--)
        {
            try
            {
                return File.ReadAllText(path);
            }
            catch (IOException) when (left > 1)
            {
                Thread.Sleep(Pause);
            }
        }
    }

    /// <summary>A record of its own, or null and what was wrong. The server's copies need no hash.</summary>
    public static GameProfileData? ReadText(string text, bool fromCloud, out string failure)
    {
        string origin = fromCloud ? "Cloud_" : "";
        if (text.Length == 0)
            failure = "EmptyJsonString_" + origin;
        else if (Json.Read(text) is not Dict wrapper)
            failure = "NullLoadedData_" + origin;
        else if (!fromCloud && !SaveLoad.Load(wrapper))
            failure = "SaveLoadFailure_" + origin;
        else
        {
            GameProfileData data = new();
            try
            {
                failure = data.Read(wrapper.GetValueOrDefault(SaveLoad.DataDictKey) as Dict ?? []);
            }
            catch (Exception error)
            {
                failure = $"JsonDeserialize_{origin}_{error.Message}";
            }
            if (failure.Length == 0)
                return data;
        }
        return null;
    }

    public static bool IsNewer(string failure) => failure.StartsWith(GameProfileData.MadeByNewerGame, StringComparison.Ordinal);

    public static void ReportFailure(string failure)
    {
        KorvexLog.ForceWarn(GameProfile.LogChannel, "GameProfileDeserialize: {0}", failure);
        Reports.Send(
            "GameProfileDeserializeNew",
            ("Error", failure),
            ("OS", Environment.OSVersion.VersionString),
            ("AppVersion", GameProfile.BuildVersion),
            ("Memory", KorvexSystemUtilities.GetHardwareMemorySize().ToString()),
            ("DeviceId", KorvexSystemUtilities.GetVendorID())
        );
    }
}
