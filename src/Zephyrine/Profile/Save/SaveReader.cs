namespace Zephyrine;

/// <summary>Finds the newest copy of a save that is whole. Copies that cannot be used are put aside.</summary>
public static class SaveReader
{
    /// <summary>The save, or null when there is none to be used.</summary>
    /// <param name="damaged">At least one copy could not be used.</param>
    public static GameProfileData? ReadNewest(SaveFiles files, out bool damaged)
    {
        damaged = false;
        foreach (string copy in files.Copies)
        {
            if (!KorvexFileSystem.FileExists(copy)) continue;
            KorvexLog.Log(GameProfile.LogChannel, "Reading GameProfile from {0}", copy);
            if (ReadFile(copy, out string failure) is { } data) return data;
            damaged = true;
            ReportFailure(failure);
            try { files.PutAside(copy); }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException) { KorvexLog.Error(GameProfile.LogChannel, "{0} cannot be put aside: {1}", copy, error.Message); }
        }
        return null;
    }

    public static GameProfileData? ReadFile(string path, out string failure)
    {
        try { return ReadText(CGZipUtil.GZipDecompressString(File.ReadAllText(path)), fromCloud: false, out failure); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or FormatException or InvalidDataException)
        {
            failure = "StreamReader__" + error.Message;
            return null;
        }
    }

    /// <summary>A record of its own, or null and what was wrong. The server's copies need no hash.</summary>
    public static GameProfileData? ReadText(string text, bool fromCloud, out string failure)
    {
        string origin = fromCloud ? "Cloud_" : "";
        if (text.Length == 0) failure = "EmptyJsonString_" + origin;
        else if (Json.Read(text) is not Dict wrapper) failure = "NullLoadedData_" + origin;
        else if (!fromCloud && !SaveLoad.Load(wrapper)) failure = "SaveLoadFailure_" + origin;
        else
        {
            GameProfileData data = new();
            failure = data.Read(wrapper.GetValueOrDefault(SaveLoad.DataDictKey) as Dict ?? []);
            if (failure.Length == 0) return data;
        }
        return null;
    }

    public static void ReportFailure(string failure)
    {
        KorvexLog.ForceWarn(GameProfile.LogChannel, "GameProfileDeserialize: {0}", failure);
        Reports.Send("GameProfileDeserializeNew", ("Error", failure), ("OS", Environment.OSVersion.VersionString), ("AppVersion", GameProfile.BuildVersion),
            ("Memory", KorvexSystemUtilities.GetHardwareMemorySize().ToString()), ("DeviceId", KorvexSystemUtilities.GetVendorID()));
    }
}
