/*
 * Shows the player's records and leads to a run, the shop, the statistics or out of the classic
 * game. Build makes the fixed parts, and Refresh fills in numbers from ZP1_RecordManager. Each way
 * onward hides this panel first.
 */
namespace Zephyrine;

/// <summary>The first panel of the classic game: its records, the way into a run, and the way back to the main game.</summary>
public sealed class ZP1_MainMenu : ZP1_BasePanel
{
    SceneObject _records = null!;
    Label[] _values = [];
    Label _affordable = null!;

    protected override void Build(SceneObject content)
    {
        Kit.Text(content, "经典模式", Frame.At(Frame.Top, 0, -96, 660, 140), 116, Kit.Gold);
        _records = Kit.Node(content, "Records", Frame.At(Frame.Top, 0, -230, 620, 230));
        _values = Rows(_records, 0, "最高得分", "最远距离", "奔跑次数");
        Kit.Button(content, "Button_Green", Frame.At(Frame.Bottom, 0, 210, 460, 130), "开始奔跑", size: 64, clicked: Play, name: "Play");
        var ui = ClassicInterface.Instance!;
        // The panel is looked up at the click, not here: ClassicInterface makes this menu before
        // the shop and the statistics exist.
        var shop = Kit.Button(content, "Button_Orange", Frame.At(Frame.Bottom, -204, 70, 190, 100), "商店", "Shop", 36, () => Open(ui.Store), "Store");
        _affordable = Kit.Badge(shop.Object);
        Kit.Button(content, "Button_Wood", Frame.At(Frame.Bottom, 0, 70, 190, 100), "统计", "List", 36, () => Open(ui.Stats), "Stats");
        Kit.Button(content, "Button_Wood", Frame.At(Frame.Bottom, 204, 70, 190, 100), "返回", "Home", 36, ClassicScene.Leave, "Return");
    }

    void Open(ZP1_BasePanel panel)
    {
        HideAll();
        // Hands itself over, so the opened panel knows which one it came from.
        panel.SlideIn(this);
    }

    protected override void Refresh()
    {
        var player = ZP1_RecordManager.Instance.Player;
        // Before the first run there is nothing to show, so the whole block stays hidden.
        _records.Active = player.lifetimePlays > 0;
        // The indices follow the order of the captions given to Rows in Build.
        _values[0].Text = $"{player.bestScore:#,0}分";
        _values[1].Text = $"{player.bestDistanceScore:#,0}米";
        _values[2].Text = $"{player.lifetimePlays:#,0}次";
        Kit.SetBadge(_affordable, ZP1_RecordManager.Instance.GetAffordableUpgradeTypeCount());
    }

    void Play()
    {
        HideAll();
        Controller.GameStart();
    }

    protected override void Update()
    {
        if (Input.IsPressed(Key.Enter) || Input.IsPressed(Key.Space)) Play();
    }
}
