using System.Text;

namespace Zephyrine;

/// <summary>
/// Exchanges gift codes for goods. The server decides what a code is worth, and accepts it once. A separate service for codes (<see
/// cref="PlatformGameSettings.GiftCodeURL"/>) gets the code signed and encrypted; its answer counts only over https.
/// </summary>
public static class RedeemManager
{
    const string LogChannel = "RedeemManager",
        const_URL = "/giftCode/redeem/openSync";
    const string Unknown = "RedeemErrorUnkonwError",
        NotAccepted = "RedeemErrorStatus1",
        Refused = "RedeemErrorStatus2",
        Empty = "RedeemErrorStatus3",
        Done = "RedeemSucess";

    /// <param name="ended">Called with whether the player got goods, and a message for him.</param>
    public static void Redeem(string code, Action<bool, string> ended)
    {
        // A code that was copied from a letter often has a space at its end.
        code = code.Trim();
        // If nothing can be saved, the code would be used up and the gift lost when the game ends.
        if (!GameProfile.SharedInstance.WillKeep())
            ended(false, "现在的进度不会保存，请把兑换码留到以后使用。");
        else if (PlatformGameSettings.GiftCodeURL is { Length: > 0 } service)
            Ask(service.TrimEnd('/') + const_URL, code, Answer);
        else
            NetRequest.Call(
                const_URL,
                [("giftCode", code)],
                data => Answer(null, data),
                (fault, _) =>
                    Answer(
                        fault is NetCode.Unknown or NetCode.JsonError or NetCode.CheckSumError or NetCode.NotData ? Unknown : NotAccepted,
                        null
                    )
            );

        void Answer(string? trouble, Dict? data)
        {
            trouble ??= data is null ? Unknown : Take(data);
            string told = trouble ?? Done;
            // Look up our own messages; a text from the server is shown as it is.
            ended(trouble is null, told.StartsWith("Redeem", StringComparison.Ordinal) ? Strings.Txt(told) : told);
        }
    }

    /// <summary>Gives the goods. Returns null, or why there are none.</summary>
    static string? Take(Dict data)
    {
        if (Stored.Int(data.GetValueOrDefault("result")) != 0)
            return data.GetValueOrDefault("message") is string { Length: > 0 } message ? message : Refused;
        List<RewardData> goods = [];
        // Servers may leave out a kind whose number is 0, which means coins.
        foreach (var gift in (data.GetValueOrDefault("gifts") as List<object?> ?? []).OfType<Dict>())
        {
            if (
                Goods.Read(
                    gift.GetValueOrDefault("goodsId", 0),
                    Stored.Int(gift.GetValueOrDefault("count")),
                    Stored.Int(gift.GetValueOrDefault("typeId"))
                ) is
                { } known
            )
                goods.Add(known);
        }
        if (goods.Count == 0)
            return Empty;
        Goods.Give(goods, nameof(NVX_Reason.Redeem));
        return null;
    }

    static void Ask(string address, string code, Action<string?, Dict?> answered)
    {
        if (!PlatformGameSettings.IsTrusted(address))
        {
            KorvexLog.Warn(LogChannel, "gift codes go over https only");
            answered(Unknown, null);
            return;
        }
        _ = new WebJob(address, HttpMethod.Post, WebJob.Json(Write(code)), done: job =>
        {
            if (!job.IsSuccess || Json.Read(job.Text) is not Dict reply)
                answered(Unknown, null);
            else if (Stored.Int(reply.GetValueOrDefault("status")) != 0)
                answered(NotAccepted, null);
            else
                answered(null, reply.GetValueOrDefault("data") as Dict);
        });
    }

    static Dict Write(string code)
    {
        string game = PlatformGameSettings.GiftCodeGame,
            key = PlatformGameSettings.GiftCodeKey;
        string channel = NuvexManager.getChannelNumber(),
            player = RecordManager.Number;
        Dict inner = new()
        {
            ["gameId"] = game,
            ["wssign"] = SaveLoad.checkState(
                $"channel={channel}&gameId={game}&giftCode={code}&level=1&roleId={player}&roleName=&serverId=1&key={key}"
            ),
            ["giftCode"] = code,
            ["roleId"] = player,
            ["roleName"] = "",
            ["serverId"] = "1",
            ["channel"] = channel,
            ["level"] = 1,
        };
        var cipher = Xxtea.Encrypt(Encoding.UTF8.GetBytes(Json.Write(inner)), Encoding.UTF8.GetBytes(SaveLoad.checkState(key) + code));
        return new()
        {
            ["gameId"] = game,
            ["giftCode"] = code,
            ["params"] = Convert.ToHexString(cipher),
        };
    }
}
