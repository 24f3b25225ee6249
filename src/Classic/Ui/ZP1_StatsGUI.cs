namespace Zephyrine;

/// <summary>All that the player has reached in the classic game.</summary>
public sealed class ZP1_StatsGUI : ZP1_BasePanel
{
    Label[] _values = [];

    protected override void Build(SceneObject content)
    {
        var card = Card(content, "统计", 940);
        _values = Rows(card, 120, "金币", "倍数", "最高得分", "最长距离", "最多金币", "累计金币", "累计里程", "奔跑次数", "成就");
        Kit.Button(
            card,
            "Button_Orange",
            Frame.At(Frame.Bottom, -134, 40, 252, 104),
            "成就",
            "Trophy",
            44,
            () => Open(ClassicInterface.Instance!.Trophies),
            "Trophies"
        );
        Kit.Button(card, "Button_Wood", Frame.At(Frame.Bottom, 134, 40, 252, 104), "返回", "Back", 44, ReturnMenu, "Back");
    }

    protected override void Refresh()
    {
        var player = ZP1_RecordManager.Instance.Player;
        var achievements = ClassicAchievements.All.ToList();
        string[] texts =
        [
            $"{player.coinCount:#,0}",
            $"×{player.scoreMultiplier}",
            $"{player.bestScore:#,0}",
            $"{player.bestDistanceScore:#,0}米",
            $"{player.bestCoinScore:#,0}",
            $"{player.lifetimeCoins:#,0}",
            $"{player.lifetimeDistance:#,0}米",
            $"{player.lifetimePlays:#,0}",
            $"{achievements.Count(a => a.Percent >= 100)}/{achievements.Count}",
        ];
        for (int i = 0; i < texts.Length; i++)
            _values[i].Text = texts[i];
    }

    protected override void Update()
    {
        if (IsLeft)
            ReturnMenu();
    }
}
