namespace Zephyrine;

/// <summary>The first panel of the classic game: its records, the way into a run, and the way back to the main game.</summary>
public sealed class ZP1_MainMenu : ZP1_BasePanel
{
    protected override void Build(SceneObject content)
    {
        Kit.Text(content, "经典模式", Frame.At(Frame.Top, 0, -96, 660, 140), 116, Kit.Gold);
        Rows(Kit.Node(content, "Records", Frame.At(Frame.Top, 0, -250, 620, 230)), 0, Tell);
        Kit.Button(content, "Button_Green", Frame.At(Frame.Bottom, 0, 210, 460, 130), "开始奔跑", 64, Play, "Play");
        var store = Way(0, "Shop", "商店", () => Open(Panels.Store));
        Way(1, "List", "统计", () => Open(Panels.Stats));
        Way(2, "Gear", "设置", () => Open(Panels.Options));
        Way(3, "Home", "返回", ClassicScene.Leave);
        // Coins may arrive as a gift while the menu is open: count again what the player can buy.
        content.Add(new EachSecond(() => store.News = ZP1_RecordManager.Instance.GetAffordableUpgradeTypeCount()));

        MenuButton Way(int number, string icon, string text, Action clicked)
        {
            var place = Frame.At(Frame.Bottom, (number - 1.5f) * (MenuButton.Size + 20), 64, MenuButton.Size, MenuButton.Size);
            return MenuButton.Create(content, place, text, icon, text, clicked);
        }
    }

    static Fact[] Tell()
    {
        var player = ZP1_RecordManager.Instance.Player;
        return player.lifetimePlays == 0
            ? []
            :
            [
                new("最高得分", $"{player.bestScore:#,0}分"),
                new("最长距离", $"{player.bestDistanceScore:#,0}米"),
                new("奔跑次数", $"{player.lifetimePlays:#,0}次"),
            ];
    }

    protected override void Refresh()
    {
        // The runner that was chosen in the store waits in the gate.
        GamePlayer.SetupCharacter();
        RealNameVerificationManager.Instance.CheckShiMing();
        ZP1_RecordManager.WritePlaceholderFile();
    }

    void Play()
    {
        if (RealNameVerificationManager.Instance.StopsRun())
            return;
        HideAll();
        // A kept run may still wait here if the player had no play time left when he came.
        if (!Controller.TakeUpKept())
            Controller.GameStart();
    }

    /// <summary>Asks first: the player came here by the same key, and may have pressed it once too often.</summary>
    protected override void Leave() =>
        WorldInfo.UISystemController!.Ask("离开经典模式？", "你会回到主游戏。", "取消", "离开", ClassicScene.Leave);
}
