namespace Zephyrine;

/// <summary>
/// Answers requests when there is no publisher's server. Its offers ship with the game, and the player's save records what he has received.
/// It keeps the server's copy of the save in a file.
/// </summary>
public static class LocalPublisher
{
    const string VersionKey = "vid",
        DataKey = "data",
        CodesKey = "codes";

    /// <summary>A moment in 2001. Smaller times count from the player's first day.</summary>
    const long FirstMoment = 1_000_000_000;

    /// <summary>The file with the copy; null in a game that saves nothing.</summary>
    static string? KeptPath =>
        World.Current.DataFolder is { } folder
            ? Path.Combine(folder, $"{SaveKeeper.FilePrefix(RecordManager.Instance.UserId)}_backup.json")
            : null;

    static PublisherConfigData Offer => ConfigData.Latest<PublisherConfigData>();

    public static (NetCode Code, Dict? Data) Answer(string uri, (string Name, string Value)[] args) =>
        uri switch
        {
            "/game/readCconf" => Good((Dict)Json.Read("""{"list":[{"kind":24,"conf":[{"VideoAd":0,"RedeemCode":0,"ParentMode":0}]}]}""")!),
            "/game/realName" => Good(Offer.RealName.ToDict()),
            "/game/getNewHolidayConf" => Good(Offer.Calendar.ToDict()),
            "/mail/getMailList" => Good(
                new()
                {
                    ["mailList"] = Offer.Mails.Where(static mail => TimeOf(mail) <= Epoch.Seconds(Time.LocalNow)).Select(Letter).ToList(),
                }
            ),
            // The save knows which letters were claimed, so a repeated request is answered again.
            "/mail/recieveMailAttachment" => Good(new() { ["mailId"] = Find(args, "mailId") }),
            "/giftCode/redeem/openSync" => Good(Redeem(Find(args, "giftCode"))),
            "/backup/getBackData" => Good(Read()),
            "/backup/saveUserData" => (TakeBackup(Find(args, "data"), Stored.Int(Find(args, "vid")), Stored.Int(Find(args, "known"))), []),
            _ => (NetCode.NotData, null),
        };

    /// <summary>A value of the request; empty when it is missing.</summary>
    static string Find((string Name, string Value)[] args, string name) => Array.Find(args, arg => arg.Name == name).Value ?? "";

    static (NetCode, Dict?) Good(Dict data) => (NetCode.Success, data);

    static Dict Read() =>
        KeptPath is { } path && KorvexFileSystem.ReadIfThere(path) is { } text && Json.Read(text) is Dict kept ? kept : [];

    static bool Write(Dict kept) =>
        KeptPath is { } path && KorvexFileSystem.WriteFile(path, Json.Write(kept)) == KorvexFileSystem.Status.Ok;

    /// <summary>
    /// When a letter arrives. Its time is in seconds after the midnight of the player's first day, or since 1970 for a letter that all
    /// players get on the same day.
    /// </summary>
    static long TimeOf(MailMessage mail) =>
        mail.StartTime >= FirstMoment
            ? mail.StartTime
            : (long)Epoch.Seconds(GameProfile.SharedInstance.ProfileData.InstallDate) + mail.StartTime;

    static object? Letter(MailMessage mail)
    {
        var letter = mail.ToDict();
        letter["startTime"] = letter["ctime"] = TimeOf(mail);
        return letter;
    }

    static Dict Redeem(string word)
    {
        var used = GameProfile.GetActiveUserData().UsedCodes;
        if (
            Offer.Codes.Find(known => known.Code.Trim().Equals(word.Trim(), StringComparison.OrdinalIgnoreCase)) is not { } code
            || used.Contains(code.Code)
            // Older versions recorded used codes in the file, not in the save.
            || Read().GetValueOrDefault(CodesKey) is List<object?> older && older.Contains(code.Code)
        )
            return new() { ["result"] = 1 };
        used.Add(code.Code);
        var gifts = code.Gifts.ConvertAll(static gift =>
            (object?)
                new Dict
                {
                    ["goodsId"] = gift.CostType,
                    ["count"] = gift.Count,
                    ["typeId"] = gift.Param,
                }
        );
        return new() { ["gifts"] = gifts };
    }

    /// <param name="known">The copy that this save contains; a newer one is not replaced.</param>
    static NetCode TakeBackup(string data, int version, int known)
    {
        var kept = Read();
        if (known < Stored.Int(kept.GetValueOrDefault(VersionKey)))
            return NetCode.OldData;
        (kept[VersionKey], kept[DataKey]) = (version, data);
        return Write(kept) ? NetCode.Success : NetCode.SaveFailed;
    }
}
