/*
 * Builds the shop panel where classic coins buy powers, helpers, runners and wallpapers, and where
 * owned ones are chosen, switched or saved. Build lays out purse, rows and buttons once; AddRow
 * gives a row two parts drawn from what they tell, DrawLook from the owned level and DrawDeed from
 * the Deed that DeedOf derives. A press goes to Buy, which picks one action for the item's present
 * state and then has the parts tell again. Stock, prices and coins stay in ZP1_RecordManager, so
 * DeedOf's label and Buy's action must be changed together.
 */
using static Zephyrine.StoreItemType;

namespace Zephyrine;

/// <summary>Sells powers, single helpers and runners for the coins of classic runs.</summary>
public sealed class ClassicStore : ZP1_BasePanel
{
    const float RowHeight = 132;
    /// <summary>
    /// Bars start 50 units apart and are 44 wide, so the fifth ends at 120 + 4 * 50 + 44 = 364. A
    /// sixth would run under the button at the right of the row.
    /// </summary>
    const int Bars = 5;

    /// <summary>Beginnings of resource names: a wallpaper's letter, its preview's letter or a runner's number follows.</summary>
    public const string WallpaperPath = "Classic/Wallpaper",
        PreviewPath = "Classic/Preview",
        FacePath = "Classic/Face";

    /// <summary>
    /// Rows appear in this order. An item that is missing here cannot be bought on this panel,
    /// since Build makes rows from nothing else.
    /// </summary>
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
        (kStoreItemPlayerBigB, "力气大，胆子更大"),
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

    /// <summary>
    /// Tints of a level bar: reached, reached but switched off, and not yet reached.
    /// </summary>
    static readonly Color _full = Color.Hex("F0A020"),
        _off = Color.Hex("8A7A66A0"),
        _empty = Color.Hex("5A2A0E40");

    /// <summary>What a press on a row does, or its price.</summary>
    readonly record struct Deed(string Text, bool IsOpen = true, bool IsPrice = false, bool IsPoor = false);

    /// <summary>
    /// Set in Build, which Create runs before it hands out the panel, so Main has its button by the
    /// time the panel is shown.
    /// </summary>
    Button _back = null!;

    /// <summary>Keys mark the way back, so that pressing Enter once too often buys nothing.</summary>
    public override Control? Main => _back;

    protected override void Build(SceneObject content)
    {
        var card = Card(content, "商店", 1080);
        Kit.Picture(card, "Plate_Counter", Frame.At(Frame.TopRight, -24, -34, 170, 52), "Purse")
            .Object.Draw(
                static () => ZP1_RecordManager.Instance.Player.coinCount,
                static (purse, coins) =>
                {
                    Kit.Picture(purse, "Icon_Coin", Frame.At(Frame.Right, 8, 0, 60, 60));
                    Kit.Text(purse, $"{coins:#,0}", Frame.Fill(12, 2, 56, 2), 38, Kit.Gold, Frame.Right);
                }
            );
        var place = Frame.At(Frame.TopLeft, 24, -30, 150, 62);
        var redeem = Kit.Button(card, "Button_Blue", place, "兑换码", 30, UIRedeem.Open, "Redeem").Object;
        // The switch for gift codes is asked again while the panel exists, so the button can come
        // and go without a rebuild.
        card.Add(new EachSecond(() => redeem.Active = HasCodes));
        // The margins keep the list clear of the heading, which ends 106 units below the card's
        // top, and of the buttons, which end 132 above its bottom.
        var list = Kit.List(card, Frame.Fill(24, 150, 24, 118), Layout.Column(10, widens: true)).Content!.Object;
        foreach (var (item, text) in _rows)
            AddRow(list, item, text);
        // The middles lie 284 units apart and the buttons are 264 wide, which leaves a gap of 20.
        var (left, right) = (Frame.At(Frame.Bottom, -142, 28, 264, 104), Frame.At(Frame.Bottom, 142, 28, 264, 104));
        _back = Kit.Button(card, "Button_Wood", left, "返回", "Back", 44, ReturnMenu, "Back");
        _back.IsWayOut = true;
        _back.Clicked += static () => Reports.Send("ItemStroe", ("back", ""));
        // The coin panel is looked up at the press and not during Build, so the order in which the
        // panels are created does not matter here.
        var coins = Kit.Button(card, "Button_Orange", right, "更多金币", "Plus", 38, () => Open(Panels.Coins), "Coins");
        coins.Clicked += static () => Reports.Send("ItemStroe", ("buyCoins", ""));
    }

    /// <summary>
    /// Look and deed are drawn apart because they depend on different things: a change of coins can
    /// dim a price without touching the pictures and texts beside it.
    /// </summary>
    void AddRow(SceneObject list, StoreItemType item, string text)
    {
        var place = Frame.At(Frame.Top, 0, 0, 560, RowHeight);
        var row = Kit.Picture(list, "Plate_Parchment", place, ClassicWares.LookOf(item).Name).Object;
        Kit.Node(row, "Look", Frame.Fill())
            .Draw(() => ZP1_RecordManager.Instance.LevelOf(item), (look, owned) => DrawLook(look, item, text, owned));
        var buy = Kit.Button(row, "Button_Orange", Frame.At(Frame.Right, -14, 2, 168, 84), () => Buy(item), "Buy");
        Kit.Node(buy.Object, "Deed", Frame.Fill()).Draw(() => DeedOf(item), (place, deed) => DrawDeed(place, buy, deed));
    }

    /// <summary>
    /// Draws icon, name, text, count and level bars for one row; owned is what LevelOf told, a
    /// level for powers and a count for helpers.
    /// </summary>
    static void DrawLook(SceneObject look, StoreItemType item, string text, int owned)
    {
        var (icon, name) = ClassicWares.LookOf(item);
        var picture = Kit.Picture(look, icon, Frame.At(Frame.Left, 10, 2, 100, 108));
        picture.KeepsAspect = true;
        // Runners and wallpapers show a loaded picture instead of the icon. When there is no path
        // or the resource is missing, the icon set above stays.
        if (PictureOf(item) is { } path && Resources.Load<Texture>(path) is { } image)
            (picture.Sprite, picture.Image) = (null, image);
        Kit.Text(look, name, Frame.Fill(120, 72, 190, 12), 38, Kit.Quiet, Frame.Left);
        string says = IsPower(item) ? Promise(item, owned, text) : text;
        Kit.Text(look, says, Frame.Fill(120, 34, 190, 60), 27, Kit.Quiet, Frame.Left, "Text");
        // This compares enum values: items numbered below kStoreItemVacuum show how many are
        // owned. Renumbering StoreItemType would change which rows do.
        if (item < kStoreItemVacuum && owned > 0)
            Kit.Text(look, $"×{owned}", Frame.Fill(300, 72, 196, 14), 34, Kit.Gold, Frame.Right);
        // The test for a power stands in the loop's condition, so other items get no bars. With
        // level 3, bars 0 to 2 count as reached and bars 3 and 4 are empty.
        for (int bar = 0; bar < Bars && IsPower(item); bar++)
        {
            var tint =
                bar >= owned ? _empty
                : ZP1_RecordManager.Instance.IsSwitchedOff(item) ? _off
                : _full;
            Kit.Node(look, "Level", Frame.At(Frame.BottomLeft, 120 + bar * 50, 18, 44, 10)).Add(new Shade { Tint = tint });
        }
    }

    static void DrawDeed(SceneObject place, Button buy, Deed deed)
    {
        buy.IsInteractable = deed.IsOpen;
        // The player has to read first what the next press would do.
        if (place.Children.Count > 0)
            buy.Renew();
        // A price that the player cannot pay is dim, but can be pressed: it leads to more coins.
        Kit.Text(place, deed.Text, Frame.Fill(16, 6, 16, 4), 36, Kit.Light).Tint = Color.White.Fade(deed.IsPoor ? 0.6f : 1);
        if (deed.IsPrice)
            Kit.Picture(place, "Icon_Coin", Frame.At(Frame.TopRight, 8, 12, 44, 44), "Coin");
    }

    static bool IsPower(StoreItemType item) =>
        item is kStoreItemVacuum or kStoreItemInvincibility or kStoreItemBoost or kStoreItemCoinBonus or kStoreItemCoinValue;

    static bool IsWallpaper(StoreItemType item) => item is kStoreItemWallpaperA or kStoreItemWallpaperB or kStoreItemWallpaperC;

    /// <summary>
    /// Counts on from 'A' by the distance to kStoreItemWallpaperA, so an item numbered one higher
    /// gives 'B'. The wallpapers must keep consecutive enum values, and their letters must match
    /// the resource names.
    /// </summary>
    static char LetterOf(StoreItemType wallpaper) => (char)('A' + (wallpaper - kStoreItemWallpaperA));

    /// <summary>Writes the picture to a place where the player finds it.</summary>
    static void SaveWallpaper(StoreItemType item)
    {
        char letter = LetterOf(item);
        string path = Path.Combine(UIShareHelper.PicturesFolder, $"Zephyrine_Wallpaper_{letter}.png");
        var ui = WorldInfo.UISystemController!;
        try
        {
            byte[]? picture = Resources.Load<Texture>(WallpaperPath + letter)?.File;
            // A missing picture is thrown as an IOException to share the message for a failed
            // write. The throw happens while the argument is evaluated, before WriteAllBytes can
            // create or empty a file.
            File.WriteAllBytes(path, picture ?? throw new IOException("the picture is missing"));
            ui.Ask("壁纸已保存", $"它在{UIShareHelper.PicturesName}里。", "关闭", "打开", () => World.Current.Browse?.Invoke(new(path)));
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // A purchase is not undone by a failed save. The player can press the row again,
            // because Buy saves a wallpaper that is already owned without charging for it.
            Log.Error($"the wallpaper cannot be saved: {fault.Message}");
            ui.Tell("壁纸无法保存", "请检查存储空间后再试。");
        }
    }

    /// <summary>
    /// The order of the branches matters: what can be done with an owned item is tried before
    /// records.Buy, so choosing, switching or saving costs nothing. If nothing applies and there is
    /// no price, the press changes nothing.
    /// </summary>
    void Buy(StoreItemType item)
    {
        var records = ZP1_RecordManager.Instance;
        // Read before the purchase, because buying can change the price of the next level while
        // the report has to name the one that was paid.
        int? price = records.PriceOf(item);
        if (ZP1_RecordManager.CharacterOf(item) is { } character && records.LevelOf(item) > 0)
            records.SetActiveCharacter(character);
        else if (records.CanSwitch(item))
        {
            // Sent before the switch is turned, so the test is the reverse of what is reported: a
            // power that is off now is reported as "use".
            Reports.Send(item.ToString(), ("level", records.IsSwitchedOff(item) ? "use" : "nonuse"));
            records.Switch(item);
        }
        else if (IsWallpaper(item) && records.LevelOf(item) > 0)
            SaveWallpaper(item);
        else if (records.Buy(item))
        {
            // The level is read after the purchase, so 1 means that this purchase brought the
            // first one. A wallpaper shows the message of its saving instead of a hint.
            if (IsWallpaper(item))
                SaveWallpaper(item);
            else if (records.LevelOf(item) == 1 && _hints.TryGetValue(item, out string? hint))
                WorldInfo.UISystemController!.Tell(ClassicWares.LookOf(item).Name, hint);
            // After a runner was bought, send the save to the server at once.
            if (ZP1_RecordManager.CharacterOf(item) is not null)
                GameProfile.SharedInstance.Account.SendSave(GameProfile.SharedInstance.GetCloudString());
            // For a power this names the level just reached: going from 2 to 3 sends "level3".
            Reports.Send(item.ToString(), IsPower(item) ? ("level", "level" + records.LevelOf(item)) : ("success", ""));
            Reports.Send("ItemMoneyFlow", ("Item", item.ToString()), ("Coins", price));
            ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.cashRegister);
        }
        else if (price is { } missing)
        {
            Reports.Send(item.ToString(), ("lackCoins", "close"));
            // With a price of 500 and 320 coins the gap is 180.
            string gap = $"还差{missing - records.Player.coinCount:#,0}枚金币。";
            WorldInfo.UISystemController!.Ask("金币不够", gap, "不用了", "更多金币", () => Open(Panels.Coins));
        }
        // Reached from all branches, so labels, bars and purse follow the press at once.
        EachSecond.TellNow(Object);
    }

    static Deed DeedOf(StoreItemType item)
    {
        var records = ZP1_RecordManager.Instance;
        // A price comes first, so the lines below only see items with nothing left to buy. Having
        // exactly the price is enough: 500 coins for 500 is not poor.
        if (records.PriceOf(item) is { } price)
            return new($"{price:#,0}", IsPrice: true, IsPoor: price > records.Player.coinCount);
        if (ZP1_RecordManager.CharacterOf(item) is { } character)
            return records.Player.activePlayerCharacter == character ? new("已选择", IsOpen: false) : new("选择");
        if (IsWallpaper(item))
            return new("保存");
        // What is left is a full item: one with a switch offers the opposite of its present state,
        // one without is closed to presses.
        return records.CanSwitch(item) ? new(records.IsSwitchedOff(item) ? "开启" : "关闭") : new("已满", IsOpen: false);
    }

    /// <summary>
    /// Gives the resource path of a preview or a face, or null for powers and helpers, which keep
    /// their icon.
    /// </summary>
    static string? PictureOf(StoreItemType item) =>
        IsWallpaper(item) ? PreviewPath + LetterOf(item)
        : ZP1_RecordManager.CharacterOf(item) is { } character ? FacePath + character
        : null;

    /// <summary>What the next level of a power brings, as "15 → 20秒".</summary>
    static string Promise(StoreItemType item, int level, string text)
    {
        // Nothing is owned yet, so there is no old value to compare; the general text is joined
        // with the strength of level 1.
        if (level == 0)
            return $"{text}，{ClassicPacing.Describe(item, 1)}";
        int full = ZP1_RecordManager.FullLevelOf(item);
        // The level is capped before it is described, so Describe gets no level above the full one
        // from here.
        string now = ClassicPacing.Describe(item, Math.Min(level, full));
        if (level >= full)
            return now;
        string next = ClassicPacing.Describe(item, level + 1);
        // The last level adds no strength, but a switch that keeps the power off the road.
        if (next == now)
            return "可以关闭，不再出现在路上";
        // Counts equal characters from the end, to write a shared unit once: "15秒" and "20秒" share
        // "秒" and give "15 → 20秒". Digits stop the count, otherwise "10秒" and "20秒" would share
        // "0秒" and give "1 → 20秒". The shorter length bounds the index.
        int same = 0;
        while (same < Math.Min(now.Length, next.Length) && now[^(same + 1)] == next[^(same + 1)] && !char.IsDigit(now[^(same + 1)]))
            same++;
        return $"{now[..^same]} → {next}";
    }
}
