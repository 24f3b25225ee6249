namespace Zephyrine;

/// <summary>Stands in for the publisher's server: it knows the calendar and the letters that ship with the game, and keeps a copy of the save beside it.</summary>
public static class LocalPublisher
{
    const string VersionKey = "vid", DataKey = "data";

    /// <summary>Beside the player's files; null in a game that keeps none.</summary>
    static string? BackupPath => World.Current.DataFolder is { } folder ? Path.Combine(folder, $"{SaveKeeper.FilePrefix(RecordManager.Instance.UserId)}_backup.json") : null;

    public static (NetCode Code, Dict? Data) Answer(string uri, (string Name, string Value)[] args) => uri switch
    {
        "/game/getNewHolidayConf" => Good(ConfigData.Latest<PublisherConfigData>().Calendar.ToDict()),
        "/mail/getMailList" => Good(new() { ["mailList"] = ConfigData.Latest<PublisherConfigData>().Mails.Select(Letter).ToList() }),
        // Which letters were claimed already, the save knows.
        "/mail/recieveMailAttachment" => Good(new() { ["mailId"] = args[0].Value }),
        "/backup/getBackData" => Good(ReadBackup()),
        "/backup/saveUserData" => (TakeBackup(args[0].Value, Stored.Int(args[1].Value), Stored.Int(args[2].Value)), []),
        _ => (NetCode.NotData, null),
    };

    static (NetCode, Dict?) Good(Dict data) => (NetCode.Success, data);

    /// <summary>They came on the day on which the game did.</summary>
    static object? Letter(MailMessage mail)
    {
        var letter = mail.ToDict();
        letter["startTime"] = letter["ctime"] = (long)Epoch.Seconds(GameProfile.SharedInstance.ProfileData.InstallDate);
        return letter;
    }

    static Dict ReadBackup() =>
        BackupPath is { } path && File.Exists(path) && KorvexFileSystem.ReadFile(path, out string text) == KorvexFileSystem.Status.Ok && Json.Read(text) is Dict copy ? copy : [];

    /// <param name="known">The copy from which this one has grown; another one is not overwritten.</param>
    static NetCode TakeBackup(string data, int version, int known)
    {
        if (BackupPath is not { } path) return NetCode.SaveFailed;
        if (known < Stored.Int(ReadBackup().GetValueOrDefault(VersionKey))) return NetCode.OldData;
        return KorvexFileSystem.WriteFile(path, Json.Write(new Dict { [VersionKey] = version, [DataKey] = data })) == KorvexFileSystem.Status.Ok ? NetCode.Success : NetCode.SaveFailed;
    }
}
