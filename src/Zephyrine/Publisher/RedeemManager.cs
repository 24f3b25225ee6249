namespace Zephyrine;

/// <summary>Turns gift codes into goods. The server decides what a code is worth, and gives it once.</summary>
public static class RedeemManager
{
    const string const_URL = "/giftCode/redeem/openSync";
    const string Unknown = "暂时无法兑换,请稍后再试。", Refused = "礼包码无效或已被使用。", Empty = "这个礼包码里没有礼物。";

    /// <param name="ended">Gets what to tell the player; null when he has his goods.</param>
    public static void Redeem(string code, Action<string?> ended) => NetRequest.Call(const_URL, [("giftCode", code)], data =>
    {
        if (Stored.Int(data.GetValueOrDefault("result")) != 0)
        {
            ended(data.GetValueOrDefault("message") is string { Length: > 0 } message ? message : Refused);
            return;
        }
        List<RewardData> goods = [];
        foreach (var gift in (data.GetValueOrDefault("gifts") as List<object?> ?? []).OfType<Dict>())
            if (Goods.Read(Stored.TextOf(gift.GetValueOrDefault("goodsId") ?? ""), Stored.Int(gift.GetValueOrDefault("count")), Stored.Int(gift.GetValueOrDefault("typeId"))) is { } known) goods.Add(known);
        if (goods.Count > 0) Goods.Give(goods, "Redeem");
        ended(goods.Count > 0 ? null : Empty);
    }, (code, _) => ended(code is NetCode.Unknown or NetCode.JsonError or NetCode.CheckSumError or NetCode.NotData ? Unknown : Refused));
}
