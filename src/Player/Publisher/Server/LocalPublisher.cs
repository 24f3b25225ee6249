namespace Zephyrine;

/// <summary>
/// Stands in for the publisher's server. What it offers ships with the game; what a player had of it stands in his save, together with what
/// he got for it. The copy of that save it keeps in a file beside.
/// </summary>
public static class LocalPublisher
{
    const string VersionKey = "vid",
        DataKey = "data",
        CodesKey = "codes";

    /// <summary>In the year 2001. Nobody waits for a letter for as many seconds.</summary>
    const long FirstMoment = 1_000_000_000;

    /// <summary>Null in a game that keeps nothing.</summary>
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
            // Which letters were claimed already, the save knows: whoever has missed the answer asks again, and gets it again.
            "/mail/recieveMailAttachment" => Good(new() { ["mailId"] = Find(args, "mailId") }),
            "/giftCode/redeem/openSync" => Good(Redeem(Find(args, "giftCode"))),
            "/backup/getBackData" => Good(Read()),
            "/backup/saveUserData" => (TakeBackup(Find(args, "data"), Stored.Int(Find(args, "vid")), Stored.Int(Find(args, "known"))), []),
            _ => (NetCode.NotData, null),
        };

    /// <summary>Empty for what the question does not say.</summary>
    static string Find((string Name, string Value)[] args, string name) => Array.Find(args, arg => arg.Name == name).Value ?? "";

    static (NetCode, Dict?) Good(Dict data) => (NetCode.Success, data);

    static Dict Read() =>
        KeptPath is { } path && KorvexFileSystem.ReadIfThere(path) is { } text && Json.Read(text) is Dict kept ? kept : [];

    static bool Write(Dict kept) =>
        KeptPath is { } path && KorvexFileSystem.WriteFile(path, Json.Write(kept)) == KorvexFileSystem.Status.Ok;

    /// <summary>
    /// Some letters come with the game, others later: they tell how many seconds after its first midnight. One that comes to everybody on the
    /// same day tells that moment, in seconds since 1970.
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
            Offer.Codes.Find(known => known.Code.Equals(word.Trim(), StringComparison.OrdinalIgnoreCase)) is not { } code
            || used.Contains(code.Code)
            // Older saves do not hold them.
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

    /// <param name="known">The copy from which this one has grown; another one is not overwritten.</param>
    static NetCode TakeBackup(string data, int version, int known)
    {
        var kept = Read();
        if (known < Stored.Int(kept.GetValueOrDefault(VersionKey)))
            return NetCode.OldData;
        (kept[VersionKey], kept[DataKey]) = (version, data);
        return Write(kept) ? NetCode.Success : NetCode.SaveFailed;
    }
}
