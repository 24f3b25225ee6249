using System.Text;

namespace Zephyrine;

/// <summary>
/// Turns gift codes into goods. The server decides what a code is worth, and gives it once. A gift-code service of its own
/// (<see cref="PlatformGameSettings.GiftCodeURL"/>) gets the code with a signature and enciphered; its answer counts over https only.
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

    /// <param name="ended">Told whether the player has his goods, and what to tell him.</param>
    public static void Redeem(string code, Action<bool, string> ended)
    {
        // Who copies it from a letter often takes a blank along.
        code = code.Trim();
        // The code would be used up, and the gift gone with the end of this game.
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
            // What the server itself has to say is no key.
            ended(trouble is null, told.StartsWith("Redeem", StringComparison.Ordinal) ? Strings.Txt(told) : told);
        }
    }

    /// <summary>Null when the player has got something.</summary>
    static string? Take(Dict data)
    {
        if (Stored.Int(data.GetValueOrDefault("result")) != 0)
            return data.GetValueOrDefault("message") is string { Length: > 0 } message ? message : Refused;
        List<RewardData> goods = [];
        // Like all numbers, that of a kind may be left out when it is 0: coins.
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
        if (!NetRequest.IsTrusted(address))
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
