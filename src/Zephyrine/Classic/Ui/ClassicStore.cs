/*
 * Lists the goods of the classic shop and lets a click buy, choose, switch or save them, depending
 * on what the player owns. Build makes one row on screen for each entry of _rows and keeps its
 * changeable parts in _buttons at the same index. Buy acts through ZP1_RecordManager, which holds
 * coins and levels, and then has Refresh rewrite the rows from there. Both test the kinds of goods
 * in the same order, so that a button says what its click will do.
 */
using static Zephyrine.StoreItemType;

namespace Zephyrine;

/// <summary>Sells powers, single helpers and runners for the coins of classic runs.</summary>
public sealed class ClassicStore : ZP1_BasePanel
{
    const float RowHeight = 118;
    /// <summary>Goes before the letter of a wallpaper.</summary>
    public const string WallpaperPath = "Classic/Wallpaper";

    /// <summary>
    /// The order here is the order on screen. LookOf also searches this table, so goods shown
    /// elsewhere by icon and name need an entry too.
    /// </summary>
    static readonly (StoreItemType Item, string Icon, string Name, string Text)[] _rows =
    [
        (kStoreItemVacuum, "Magnet", "金币磁铁", "吸来附近的金币"), (kStoreItemInvincibility, "Shield", "无敌", "什么都伤不了你"), (kStoreItemBoost, "Boost", "加速", "一口气冲向前方"),
        (kStoreItemCoinBonus, "powerup_coin_bonus", "金币奖励", "路上出现一大把金币"), (kStoreItemCoinValue, "coinRed", "贵重金币", "远处的金币更值钱"),
        (kStoreItemAngelWings, "AngelWings", "天使之翼", "双击使用，救你一命"), (kStoreItemHeadStart, "headstart", "抢先起跑", "从 950 米开始"), (kStoreItemHeadStartMega, "headstart_mega", "超级起跑", "从 2350 米开始"),
        (kStoreItemPermaWings, "AngelWings", "永恒之翼", "整局都有翅膀"),
        (kStoreItemPlayerGuy, "Person", "探险家", "从不走回头路"), (kStoreItemPlayerGirl, "Person", "女飞贼", "谁也追不上她"), (kStoreItemPlayerBigB, "Person", "大块头", "跑起来地都在抖"),
        (kStoreItemPlayerChina, "Person", "女侠", "踏雪无痕"), (kStoreItemPlayerIndi, "Person", "学者", "本该待在图书馆"), (kStoreItemPlayerConquistador, "Person", "老船长", "他的船还在河里"),
        (kStoreItemPlayerFootball, "Person", "球星", "最后一分钟制胜"),
        (kStoreItemWallpaperA, "Icon_MapGeneric", "壁纸：逃出石门", "存进你的图片文件夹"), (kStoreItemWallpaperB, "Icon_MapGeneric", "壁纸：河上黄昏", "存进你的图片文件夹"), (kStoreItemWallpaperC, "Icon_MapGeneric", "壁纸：夜里的眼睛", "存进你的图片文件夹"),
    ];

    /// <summary>Told once, with the first one that is bought.</summary>
    static readonly Dictionary<StoreItemType, string> _hints = new()
    {
        [kStoreItemAngelWings] = "奔跑时双击屏幕或按空格展开。30秒内出事，翅膀会带你回到路上。", [kStoreItemPermaWings] = "起跑后点一下翅膀按钮，这一局它都不会离开你。",
        [kStoreItemHeadStart] = "起跑后点一下火箭按钮，直接冲到950米。", [kStoreItemHeadStartMega] = "起跑后点一下大火箭按钮，直接冲到2350米。",
    };

    /// <summary>
    /// Runs parallel to _rows, filled once by Build; Refresh relies on equal indices.
    /// </summary>
    readonly List<(Label Level, Button Buy, Label Price)> _buttons = [];
    Label _coins = null!;

    protected override void Build(SceneObject content)
    {
        var card = Card(content, "商店", 1080);
        var purse = Kit.Picture(card, "Plate_Counter", Frame.At(Frame.TopRight, -24, -34, 170, 52), "Purse").Object;
        Kit.Picture(purse, "Icon_Coin", Frame.At(Frame.Right, 8, 0, 60, 60));
        _coins = Kit.Text(purse, "", Frame.Fill(12, 2, 56, 2), 38, Kit.Gold, Frame.Right);
        var list = Kit.List(card, Frame.Fill(24, 150, 24, 118), new Layout { Gap = new(0, 10), Widens = true });
        for (int i = 0; i < _rows.Length; i++)
        {
            // Declared inside the loop, so each click handler keeps its own item rather than
            // sharing the last one.
            var (item, icon, name, text) = _rows[i];
            var row = Kit.Picture(list.Content!.Object, "Plate_Parchment", Frame.At(Frame.Top, 0, 0, 560, RowHeight), name).Object;
            Kit.Picture(row, icon, Frame.At(Frame.Left, 14, 2, 84, 84));
            Kit.Text(row, name, Frame.Fill(112, 54, 190, 12), 38, Kit.Quiet, Frame.Left);
            Kit.Text(row, text, Frame.Fill(112, 14, 190, 64), 26, Kit.Quiet, Frame.Left);
            var buy = Kit.Button(row, "Button_Orange", Frame.At(Frame.Right, -14, 2, 168, 84), "0", size: 36, clicked: () => Buy(item), name: "Buy");
            // The price is the button's own label, found beneath it; its "0" stands only until
            // Refresh writes the real text.
            _buttons.Add((Kit.Text(row, "", Frame.Fill(300, 60, 196, 14), 30, Kit.Gold, Frame.Right), buy, buy.Object.Below<Label>()!));
        }
        Kit.Button(card, "Button_Wood", Frame.At(Frame.Bottom, 0, 28, 360, 104), "返回", "Back", 48, ReturnMenu, "Back");
    }

    static bool IsWallpaper(StoreItemType item) => item is kStoreItemWallpaperA or kStoreItemWallpaperB or kStoreItemWallpaperC;

    /// <summary>Icon and name of what is sold.</summary>
    public static (string Icon, string Name) LookOf(StoreItemType item)
    {
        // Without a match Find gives the default tuple, whose icon and name are both null.
        var row = Array.Find(_rows, r => r.Item == item);
        return (row.Icon, row.Name);
    }

    /// <summary>Writes the picture to a place where the player finds it.</summary>
    static void SaveWallpaper(StoreItemType item)
    {
        // Counts from wallpaper A: B lies one further and gives 'B'. This needs the wallpapers to
        // stay adjacent and in order in StoreItemType.
        char letter = (char)('A' + (item - kStoreItemWallpaperA));
        string path = Path.Combine(UIShareHelper.PicturesFolder, $"Zephyrine_Wallpaper_{letter}.png");
        var alert = ClassicInterface.Instance!.Alert;
        try
        {
            // A missing picture is thrown as an IOException so that it ends in the same alert as a
            // failed write. An existing file of that name is overwritten, so saving again is
            // possible.
            File.WriteAllBytes(path, Resources.Load<Texture>(WallpaperPath + letter)?.File ?? throw new IOException("the picture is missing"));
            alert.ShowAlert("壁纸已保存", path, "关闭", "打开", () => World.Current.Browse?.Invoke(new(path)));
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"the wallpaper cannot be saved: {fault.Message}");
            // Null for the left button leaves a single button, as there is nothing to decide.
            alert.ShowAlert("壁纸无法保存", "请检查存储空间后再试。", null, "好的");
        }
    }

    static void Buy(StoreItemType item)
    {
        var records = ZP1_RecordManager.Instance;
        // The order of the branches matters: an owned runner is chosen, a switchable item is
        // switched and an owned wallpaper is saved again, all without paying. Only what remains
        // reaches the purchase, and when that is refused nothing but the refresh follows.
        if (ZP1_RecordManager.CharacterOf(item) is { } character && records.LevelOf(item) > 0) records.SetActiveCharacter(character);
        else if (records.CanSwitch(item)) records.Switch(item);
        else if (IsWallpaper(item) && records.LevelOf(item) > 0) SaveWallpaper(item);
        else if (records.Buy(item))
        {
            // The level is read after the purchase: at 1 the hint appears, at 2 or more it does
            // not. Wallpapers are saved at once instead.
            if (IsWallpaper(item)) SaveWallpaper(item);
            else if (records.LevelOf(item) == 1 && _hints.TryGetValue(item, out string? hint)) ClassicInterface.Instance!.Alert.ShowAlert(LookOf(item).Name, hint, null, "好的");
            Reports.Send("ItemStroe", (item.ToString(), records.LevelOf(item)));
            ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.cashRegister);
        }
        // Refreshes after every outcome, since choosing and switching change the labels as well as
        // buying does. Buy is static and therefore reaches the panel through Instance.
        ClassicInterface.Instance!.Store.Refresh();
    }

    protected override void Refresh()
    {
        var records = ZP1_RecordManager.Instance;
        _coins.Write(records.Player.coinCount);
        for (int i = 0; i < _rows.Length; i++)
        {
            var item = _rows[i].Item;
            var (level, buy, price) = _buttons[i];
            int owned = records.LevelOf(item);
            // An owned runner offers selection instead of a price, and the active one's button is
            // disabled. These branches must keep the order of those in Buy, or a label would
            // promise something other than the click does.
            if (ZP1_RecordManager.CharacterOf(item) is { } character && owned > 0)
            {
                bool isActive = records.Player.activePlayerCharacter == character;
                (price.Text, buy.IsInteractable) = (isActive ? "已选择" : "选择", !isActive);
                continue;
            }
            // An owned wallpaper can be saved again at any time, so its button stays enabled.
            if (IsWallpaper(item) && owned > 0)
            {
                (price.Text, buy.IsInteractable) = ("保存", true);
                continue;
            }
            // The level label is cleared because the same row may have shown a level before it
            // became switchable.
            if (records.CanSwitch(item))
            {
                (level.Text, price.Text, buy.IsInteractable) = ("", records.IsSwitchedOff(item) ? "开启" : "关闭", true);
                continue;
            }
            // Depends on the order of StoreItemType: what comes before kStoreItemVacuum is counted
            // in pieces, so three angel wings read "×3", while a magnet at level 3 reads "3级". No
            // price means the item is full.
            level.Text = owned == 0 ? "" : item < kStoreItemVacuum ? $"×{owned}" : $"{owned}级";
            (price.Text, buy.IsInteractable) = (records.PriceOf(item) is { } coins ? $"{coins:#,0}" : "已满", records.CanAfford(item));
        }
    }

    protected override void Update()
    {
        // While an alert is open the back key belongs to it, so the shop stays.
        if (Input.IsBackPressed && !ClassicInterface.Instance!.Alert.IsShown) ReturnMenu();
    }
}
