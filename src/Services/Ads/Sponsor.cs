namespace Zephyrine;

/// <summary>A company in the world of the game that advertises there.</summary>
/// <param name="Picture">A remote image.</param>
/// <param name="Lines">Shown one after the other.</param>
/// <param name="SmallPrint">Printed so small that nobody reads it.</param>
public sealed record Sponsor(string Name, string Picture, string[] Lines, string SmallPrint)
{
    static readonly Sponsor[] _all =
    [
        new("长毛香波", "sponsor_shampoo.png", ["追了三千里,", "毛还是这么顺!", "异兽用了都说好。"], "本品不会让它们追得慢一点。"),
        new("石门面馆", "sponsor_noodles.png", ["跑累了?来一碗!", "我们的面,比古道还长。", "吃完再跑,来得及……吧?"], "异兽进店,恕不退面。"),
        new("老周溜索", "sponsor_zipline.png", ["不用桥,不用腿!", "客人全都平安到岸,", "只是嗓子都喊哑了。"], "请抓紧。真的,请抓紧。"),
        new("凤凰保险", "sponsor_insurance.png", ["又掉下去了?", "买一份,飞回来!", "全年无休,随摔随赔。"], "理赔时请先落地。"),
        new("霜岭地产", "sponsor_houses.png", ["推开窗,满眼是雪。", "推开门,满眼是兽。", "邻居热情,天天追着你跑!"], "图中异兽不随房赠送。"),
    ];

    static readonly PerGame<int?> _next = new();

    public static Sponsor? Find(string name) => Array.Find(_all, sponsor => sponsor.Name == name);

    /// <summary>The next sponsor; they take turns.</summary>
    /// <param name="suits">The player allows the game to remember which ones he has seen, so that the order goes on after a restart.</param>
    public static Sponsor Next(bool suits = false)
    {
        int next = _next.Value ?? (suits ? GameProfile.GetActiveUserData().TotalRVViewCount : 0);
        _next.Value = next + 1;
        return _all[next % _all.Length];
    }
}
