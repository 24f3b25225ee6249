/*
 * Lays out a card with the classic player's records and two buttons, one to the trophies and one
 * to go back. Build gives Rows the method Tell rather than a finished list, and Tell reads the
 * player's record and the achievements anew on each call.
 */
namespace Zephyrine;

/// <summary>All that the player has reached in the classic game.</summary>
public sealed class ZP1_StatsGUI : ZP1_BasePanel
{
    protected override void Build(SceneObject content)
    {
        var card = Card(content, "统计", 940);
        Rows(card, 120, Tell);
        var (left, right) = (Frame.At(Frame.Bottom, -134, 40, 252, 104), Frame.At(Frame.Bottom, 134, 40, 252, 104));
        Kit.Button(card, "Button_Orange", left, "成就", "Trophy", 44, () => Open(Panels.Trophies), "Trophies");
        Kit.Button(card, "Button_Wood", right, "返回", "Back", 44, ReturnMenu, "Back");
    }

    static Fact[] Tell()
    {
        var player = ZP1_RecordManager.Instance.Player;
        // Held as a list because it is counted twice: 3 of 12 achievements at 100 percent or more
        // read 3/12.
        var achievements = ClassicAchievements.All.ToList();
        return
        [
            new("金币", $"{player.coinCount:#,0}"),
            new("倍数", $"×{player.scoreMultiplier}"),
            new("最高得分", $"{player.bestScore:#,0}"),
            new("最长距离", $"{player.bestDistanceScore:#,0}米"),
            new("最多金币", $"{player.bestCoinScore:#,0}"),
            new("累计金币", $"{player.lifetimeCoins:#,0}"),
            new("累计里程", $"{player.lifetimeDistance:#,0}米"),
            new("奔跑次数", $"{player.lifetimePlays:#,0}"),
            new("成就", $"{achievements.Count(static a => a.Percent >= 100)}/{achievements.Count}"),
        ];
    }
}
