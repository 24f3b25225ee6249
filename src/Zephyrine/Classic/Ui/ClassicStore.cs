using static Zephyrine.StoreItemType;

namespace Zephyrine;

/// <summary>Sells powers, single helpers and runners for the coins of classic runs.</summary>
public sealed class ClassicStore : ZP1_BasePanel
{
    const float RowHeight = 118;

    static readonly (StoreItemType Item, string Icon, string Name, string Text)[] _rows =
    [
        (kStoreItemVacuum, "Magnet", "金币磁铁", "吸来附近的金币"), (kStoreItemInvincibility, "Shield", "无敌", "什么都伤不了你"), (kStoreItemBoost, "Boost", "加速", "一口气冲向前方"),
        (kStoreItemCoinBonus, "powerup_coin_bonus", "金币奖励", "路上出现一大把金币"), (kStoreItemCoinValue, "coinRed", "贵重金币", "远处的金币更值钱"),
        (kStoreItemAngelWings, "AngelWings", "天使之翼", "双击使用，救你一命"), (kStoreItemHeadStart, "headstart", "抢先起跑", "从 950 米开始"), (kStoreItemHeadStartMega, "headstart_mega", "超级起跑", "从 2350 米开始"),
        (kStoreItemPermaWings, "AngelWings", "永恒之翼", "整局都有翅膀"),
        (kStoreItemPlayerGuy, "Person", "探险家", "从不走回头路"), (kStoreItemPlayerGirl, "Person", "女飞贼", "谁也追不上她"), (kStoreItemPlayerBigB, "Person", "大块头", "跑起来地都在抖"),
        (kStoreItemPlayerChina, "Person", "女侠", "踏雪无痕"), (kStoreItemPlayerIndi, "Person", "学者", "本该待在图书馆"), (kStoreItemPlayerConquistador, "Person", "老船长", "他的船还在河里"),
        (kStoreItemPlayerFootball, "Person", "球星", "最后一分钟制胜"),
    ];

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
            var (item, icon, name, text) = _rows[i];
            var row = Kit.Picture(list.Content!.Object, "Plate_Parchment", Frame.At(Frame.Top, 0, 0, 560, RowHeight), name).Object;
            Kit.Picture(row, icon, Frame.At(Frame.Left, 14, 2, 84, 84));
            Kit.Text(row, name, Frame.Fill(112, 54, 190, 12), 38, Kit.Quiet, Frame.Left);
            Kit.Text(row, text, Frame.Fill(112, 14, 190, 64), 26, Kit.Quiet, Frame.Left);
            var buy = Kit.Button(row, "Button_Orange", Frame.At(Frame.Right, -14, 2, 168, 84), "0", size: 36, clicked: () => Buy(item), name: "Buy");
            _buttons.Add((Kit.Text(row, "", Frame.Fill(300, 60, 196, 14), 30, Kit.Gold, Frame.Right), buy, buy.Object.Below<Label>()!));
        }
        Kit.Button(card, "Button_Wood", Frame.At(Frame.Bottom, 0, 28, 360, 104), "返回", "Back", 48, ReturnMenu, "Back");
    }

    static void Buy(StoreItemType item)
    {
        var records = ZP1_RecordManager.Instance;
        if (ZP1_RecordManager.CharacterOf(item) is { } character && records.LevelOf(item) > 0) records.SetActiveCharacter(character);
        else if (records.Buy(item))
        {
            Reports.Send("ItemStroe", (item.ToString(), records.LevelOf(item)));
            ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.cashRegister);
        }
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
            if (ZP1_RecordManager.CharacterOf(item) is { } character && owned > 0)
            {
                bool isActive = records.Player.activePlayerCharacter == character;
                (price.Text, buy.IsInteractable) = (isActive ? "已选择" : "选择", !isActive);
                continue;
            }
            level.Text = owned > 0 ? $"×{owned}" : "";
            (price.Text, buy.IsInteractable) = (records.PriceOf(item) is { } coins ? $"{coins:#,0}" : "已满", records.CanAfford(item));
        }
    }

    protected override void Update()
    {
        if (Input.IsBackPressed) ReturnMenu();
    }
}
