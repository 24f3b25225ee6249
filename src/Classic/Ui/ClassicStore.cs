using static Zephyrine.StoreItemType;

namespace Zephyrine;

/// <summary>Sells powers, single helpers and runners for the coins of classic runs.</summary>
public sealed class ClassicStore : ZP1_BasePanel
{
    const float RowHeight = 132;
    const int Bars = 5;

    /// <summary>Beginnings of resource names: a wallpaper's letter, its preview's letter or a runner's number follows.</summary>
    public const string WallpaperPath = "Classic/Wallpaper",
        PreviewPath = "Classic/Preview",
        FacePath = "Classic/Face";

    static readonly (StoreItemType Item, string Text)[] _rows =
    [
        (kStoreItemVacuum, "吸来附近的金币"),
        (kStoreItemInvincibility, "随便撞，别掉下去"),
        (kStoreItemBoost, "一口气冲向前方"),
        (kStoreItemCoinBonus, "捡起来就是一把"),
        (kStoreItemCoinValue, "越远越值钱"),
        (kStoreItemAngelWings, "双击使用，救你一命"),
        (kStoreItemHeadStart, $"从{ClassicPowers.HeadStartBoostDistance:#,0}米开始"),
        (kStoreItemHeadStartMega, $"从{ClassicPowers.HeadStartMegaBoostDistance:#,0}米开始"),
        (kStoreItemPermaWings, "不限时，救你一命"),
        (kStoreItemPlayerGuy, "从不走回头路"),
        (kStoreItemPlayerGirl, "谁也追不上她"),
        (kStoreItemPlayerBigB, "跑起来地都在抖"),
        (kStoreItemPlayerChina, "踏雪无痕"),
        (kStoreItemPlayerIndi, "本该待在图书馆"),
        (kStoreItemPlayerConquistador, "他的船还在河里"),
        (kStoreItemPlayerFootball, "最后一分钟制胜"),
        (kStoreItemWallpaperA, "存进你的图片文件夹"),
        (kStoreItemWallpaperB, "存进你的图片文件夹"),
        (kStoreItemWallpaperC, "存进你的图片文件夹"),
    ];

    /// <summary>Shown once, when the player buys his first of a kind.</summary>
    static readonly Dictionary<StoreItemType, string> _hints = new()
    {
        [kStoreItemAngelWings] = $"奔跑时双击屏幕或按空格展开。{ClassicPowers.WingsTime}秒内出事，翅膀会带你回到路上。",
        [kStoreItemPermaWings] = "起跑后点一下翅膀按钮。不限时，直到救你一命。",
        [kStoreItemHeadStart] = $"起跑后点一下飞靴按钮，直接冲到{ClassicPowers.HeadStartBoostDistance:#,0}米。",
        [kStoreItemHeadStartMega] = $"起跑后点一下金色飞靴按钮，直接冲到{ClassicPowers.HeadStartMegaBoostDistance:#,0}米。",
    };

    static readonly Color _full = Color.Hex("F0A020"),
        _off = Color.Hex("8A7A66A0"),
        _empty = Color.Hex("5A2A0E40");

    readonly record struct Row(Picture Icon, Label Text, Label Count, Shade[] Levels, Button Buy, Label Price, SceneObject Coin);

    readonly List<Row> _made = [];
    Label _coins = null!;
    SceneObject _redeem = null!;
    Button _back = null!;

    /// <summary>Keys mark the way back, so that pressing Enter once too often buys nothing.</summary>
    public override Control? Main => _back;

    protected override void Build(SceneObject content)
    {
        // A gift code may give things that are sold here: update the rows.
        content.Add(new EachSecond(Refresh));
        var card = Card(content, "商店", 1080);
        var purse = Kit.Picture(card, "Plate_Counter", Frame.At(Frame.TopRight, -24, -34, 170, 52), "Purse").Object;
        Kit.Picture(purse, "Icon_Coin", Frame.At(Frame.Right, 8, 0, 60, 60));
        _redeem = Kit.Button(card, "Button_Blue", Frame.At(Frame.TopLeft, 24, -30, 150, 62), "兑换码", 30, UIRedeem.Open, "Redeem").Object;
        _coins = Kit.Text(purse, "", Frame.Fill(12, 2, 56, 2), 38, Kit.Gold, Frame.Right);
        var list = Kit.List(card, Frame.Fill(24, 150, 24, 118), Layout.Column(10, widens: true));
        for (int i = 0; i < _rows.Length; i++)
        {
            var (item, text) = _rows[i];
            var (icon, name) = ClassicWares.LookOf(item);
            var row = Kit.Picture(list.Content!.Object, "Plate_Parchment", Frame.At(Frame.Top, 0, 0, 560, RowHeight), name).Object;
            var picture = Kit.Picture(row, icon, Frame.At(Frame.Left, 10, 2, 100, 108));
            picture.KeepsAspect = true;
            Kit.Text(row, name, Frame.Fill(120, 72, 190, 12), 38, Kit.Quiet, Frame.Left);
            var says = Kit.Text(row, text, Frame.Fill(120, 34, 190, 60), 27, Kit.Quiet, Frame.Left, "Text");
            var levels = new Shade[IsPower(item) ? Bars : 0];
            for (int bar = 0; bar < levels.Length; bar++)
                levels[bar] = Kit.Node(row, "Level", Frame.At(Frame.BottomLeft, 120 + bar * 50, 18, 44, 10)).Add(new Shade());
            var buy = Kit.Button(row, "Button_Orange", Frame.At(Frame.Right, -14, 2, 168, 84), "0", 36, () => Buy(item), "Buy");
            var coin = Kit.Picture(buy.Object, "Icon_Coin", Frame.At(Frame.TopRight, 8, 12, 44, 44), "Coin").Object;
            var count = Kit.Text(row, "", Frame.Fill(300, 72, 196, 14), 34, Kit.Gold, Frame.Right);
            _made.Add(new(picture, says, count, levels, buy, buy.Object.Below<Label>()!, coin));
        }
        _back = Kit.Button(
            card,
            "Button_Wood",
            Frame.At(Frame.Bottom, -142, 28, 264, 104),
            "返回",
            "Back",
            44,
            () => Leave("back", ReturnMenu),
            "Back"
        );
        Kit.Button(
            card,
            "Button_Orange",
            Frame.At(Frame.Bottom, 142, 28, 264, 104),
            "更多金币",
            "Plus",
            38,
            () => Leave("buyCoins", () => Open(ClassicInterface.Instance!.Coins)),
            "Coins"
        );

        static void Leave(string way, Action leave)
        {
            Reports.Send("ItemStroe", (way, ""));
            leave();
        }
    }

    static bool IsPower(StoreItemType item) =>
        item is kStoreItemVacuum or kStoreItemInvincibility or kStoreItemBoost or kStoreItemCoinBonus or kStoreItemCoinValue;

    static bool IsWallpaper(StoreItemType item) => item is kStoreItemWallpaperA or kStoreItemWallpaperB or kStoreItemWallpaperC;

    static char LetterOf(StoreItemType wallpaper) => (char)('A' + (wallpaper - kStoreItemWallpaperA));

    /// <summary>Writes the picture to a place where the player finds it.</summary>
    static void SaveWallpaper(StoreItemType item)
    {
        char letter = LetterOf(item);
        string path = Path.Combine(UIShareHelper.PicturesFolder, $"Zephyrine_Wallpaper_{letter}.png");
        var ui = WorldInfo.UISystemController!;
        try
        {
            File.WriteAllBytes(
                path,
                Resources.Load<Texture>(WallpaperPath + letter)?.File ?? throw new IOException("the picture is missing")
            );
            ui.Ask("壁纸已保存", $"它在{UIShareHelper.PicturesName}里。", "关闭", "打开", () => World.Current.Browse?.Invoke(new(path)));
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"the wallpaper cannot be saved: {fault.Message}");
            ui.Tell("壁纸无法保存", "请检查存储空间后再试。");
        }
    }

    void Buy(StoreItemType item)
    {
        var records = ZP1_RecordManager.Instance;
        int? price = records.PriceOf(item);
        if (ZP1_RecordManager.CharacterOf(item) is { } character && records.LevelOf(item) > 0)
            records.SetActiveCharacter(character);
        else if (records.CanSwitch(item))
        {
            Reports.Send(item.ToString(), ("level", records.IsSwitchedOff(item) ? "use" : "nonuse"));
            records.Switch(item);
        }
        else if (IsWallpaper(item) && records.LevelOf(item) > 0)
            SaveWallpaper(item);
        else if (records.Buy(item))
        {
            if (IsWallpaper(item))
                SaveWallpaper(item);
            else if (records.LevelOf(item) == 1 && _hints.TryGetValue(item, out string? hint))
                WorldInfo.UISystemController!.Tell(ClassicWares.LookOf(item).Name, hint);
            // After a runner was bought, send the save to the server at once.
            if (ZP1_RecordManager.CharacterOf(item) is not null)
                GameProfile.SharedInstance.Account.SendSave(GameProfile.SharedInstance.GetCloudString());
            Reports.Send(item.ToString(), IsPower(item) ? ("level", "level" + records.LevelOf(item)) : ("success", ""));
            Reports.Send("ItemMoneyFlow", ("Item", item.ToString()), ("Coins", price));
            ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.cashRegister);
        }
        else if (price is { } missing)
        {
            Reports.Send(item.ToString(), ("lackCoins", "close"));
            WorldInfo.UISystemController!.Ask(
                "金币不够",
                $"还差{missing - records.Player.coinCount:#,0}枚金币。",
                "不用了",
                "更多金币",
                () => Open(ClassicInterface.Instance!.Coins)
            );
        }
        Refresh();
    }

    protected override void Refresh()
    {
        var records = ZP1_RecordManager.Instance;
        _coins.Write(records.Player.coinCount, "#,0");
        _redeem.Active = SwitchStateContralData.GetSwitchByType(SwitchStateContralData.SwitchState.RedeemCode);
        for (int i = 0; i < _rows.Length; i++)
        {
            var (item, row) = (_rows[i].Item, _made[i]);
            int owned = records.LevelOf(item);
            if (row.Icon.Image is null && PictureOf(item) is { } path && Resources.Load<Texture>(path) is { } picture)
                (row.Icon.Sprite, row.Icon.Image) = (null, picture);
            for (int bar = 0; bar < row.Levels.Length; bar++)
                row.Levels[bar].Tint =
                    bar >= owned ? _empty
                    : records.IsSwitchedOff(item) ? _off
                    : _full;
            if (IsPower(item))
                row.Text.Text = Promise(item, owned, _rows[i].Text);
            else if (item < kStoreItemVacuum)
                row.Count.Text = owned == 0 ? "" : $"×{owned}";
            var price = records.PriceOf(item);
            row.Coin.Active = price is not null;
            string told = row.Price.Text;
            (row.Price.Text, row.Buy.IsInteractable) = price is { } coins ? ($"{coins:#,0}", true) : NameOfUse(item);
            if (row.Price.Text != told)
                row.Buy.Renew();
            // A price that the player cannot pay is dim, but can be pressed: it leads to more coins.
            row.Price.Tint = price > records.Player.coinCount ? Color.White.Fade(0.6f) : Color.White;
        }
    }

    /// <summary>The text of the button for a thing that the player owns completely, and whether it can be pressed.</summary>
    static (string, bool) NameOfUse(StoreItemType item)
    {
        var records = ZP1_RecordManager.Instance;
        if (ZP1_RecordManager.CharacterOf(item) is { } character)
            return records.Player.activePlayerCharacter == character ? ("已选择", false) : ("选择", true);
        if (IsWallpaper(item))
            return ("保存", true);
        return records.CanSwitch(item) ? (records.IsSwitchedOff(item) ? "开启" : "关闭", true) : ("已满", false);
    }

    static string? PictureOf(StoreItemType item) =>
        IsWallpaper(item) ? PreviewPath + LetterOf(item)
        : ZP1_RecordManager.CharacterOf(item) is { } character ? FacePath + character
        : null;

    /// <summary>What the next level of a power brings, as "15 → 20秒".</summary>
    static string Promise(StoreItemType item, int level, string text)
    {
        if (level == 0)
            return $"{text}，{ClassicPacing.Describe(item, 1)}";
        int full = ZP1_RecordManager.FullLevelOf(item);
        string now = ClassicPacing.Describe(item, Math.Min(level, full));
        if (level >= full)
            return now;
        string next = ClassicPacing.Describe(item, level + 1);
        // The last level adds no strength, but a switch that keeps the power off the road.
        if (next == now)
            return "可以关闭，不再出现在路上";
        int same = 0;
        while (same < Math.Min(now.Length, next.Length) && now[^(same + 1)] == next[^(same + 1)] && !char.IsDigit(now[^(same + 1)]))
            same++;
        return $"{now[..^same]} → {next}";
    }

    protected override void Update()
    {
        if (IsLeft)
            ReturnMenu();
    }
}
