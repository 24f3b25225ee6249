namespace Zephyrine;

/// <summary>The first panel of the classic game: its records, the way into a run, and the way back to the main game.</summary>
public sealed class ZP1_MainMenu : ZP1_BasePanel
{
    SceneObject _records = null!;
    Label[] _values = [];
    MenuButton _store = null!;

    protected override void Build(SceneObject content)
    {
        Kit.Text(content, "经典模式", Frame.At(Frame.Top, 0, -96, 660, 140), 116, Kit.Gold);
        _records = Kit.Node(content, "Records", Frame.At(Frame.Top, 0, -250, 620, 230));
        _values = Rows(_records, 0, "最高得分", "最长距离", "奔跑次数");
        Kit.Button(content, "Button_Green", Frame.At(Frame.Bottom, 0, 210, 460, 130), "开始奔跑", 64, Play, "Play");
        var ui = ClassicInterface.Instance!;
        (string Icon, string Text, Action Clicked)[] ways =
        [
            ("Shop", "商店", () => Open(ui.Store)),
            ("List", "统计", () => Open(ui.Stats)),
            ("Gear", "设置", () => Open(ui.Options)),
            ("Home", "返回", ClassicScene.Leave),
        ];
        for (int i = 0; i < ways.Length; i++)
        {
            var button = MenuButton.Create(
                content,
                Frame.At(Frame.Bottom, (i - 1.5f) * (MenuButton.Size + 20), 64, MenuButton.Size, MenuButton.Size),
                ways[i].Text,
                ways[i].Icon,
                ways[i].Text,
                ways[i].Clicked
            );
            if (i == 0)
                _store = button;
        }
        // Coins may arrive as a gift while the menu is open: count again what the player can buy.
        content.Add(new EachSecond(CountNews));
    }

    protected override void Refresh()
    {
        var player = ZP1_RecordManager.Instance.Player;
        _records.Active = player.lifetimePlays > 0;
        _values[0].Text = $"{player.bestScore:#,0}分";
        _values[1].Text = $"{player.bestDistanceScore:#,0}米";
        _values[2].Text = $"{player.lifetimePlays:#,0}次";
        CountNews();
        // The runner that was chosen in the store waits in the gate.
        GamePlayer.SetupCharacter();
        RealNameVerificationManager.Instance.CheckShiMing();
        ZP1_RecordManager.WritePlaceholderFile();
    }

    void CountNews() => _store.News = ZP1_RecordManager.Instance.GetAffordableUpgradeTypeCount();

    void Play()
    {
        if (RealNameVerificationManager.Instance.StopsRun())
            return;
        HideAll();
        // A kept run may still wait here if the player had no play time left when he came.
        if (!Controller.TakeUpKept())
            Controller.GameStart();
    }

    protected override void Update()
    {
        // Asks first: the player came here by the same key, and may have pressed it once too often.
        if (IsLeft)
            WorldInfo.UISystemController!.Ask("离开经典模式？", "你会回到主游戏。", "取消", "离开", ClassicScene.Leave);
    }
}
