namespace Zephyrine;

/// <summary>Sends a copy of the save to the player's account, some times a day.</summary>
public static class BackupRow
{
    public static SceneObject Create(SceneObject card, Frame frame)
    {
        var row = Kit.Node(card, "Backup", frame);
        Kit.Node(row, "Left", Frame.At(Frame.Left, 6, 0, 370, 60))
            .Draw(
                static () => RecordManager.BackupsLeft,
                static (place, left) => Kit.Text(place, $"今日剩余手动备份次数: {left} 次", Frame.Fill(), 28, Kit.Quiet, Frame.Left)
            );
        Kit.Button(row, "Button_Green", Frame.At(Frame.Right, 0, 0, 180, 62), "备份", 34, OnBackupButtonClicked);
        return row;
    }

    static void OnBackupButtonClicked()
    {
        if (RecordManager.BackupsLeft == 0)
            Tell("数据备份失败", "今日数据手动备份次数已用完!");
        // A second press would be another backup, or fail beside the first one.
        else if (!UIChangeSceneFade.IsShown)
        {
            UIChangeSceneFade.Show("正在备份，请稍候……");
            RecordManager.Instance.ForceSubmitUserData(isSent =>
            {
                UIChangeSceneFade.Close();
                if (isSent)
                    Tell("数据备份成功", "数据备份成功!");
                else
                    Tell("数据备份失败", "数据备份失败,请再试一次!");
            });
        }
    }

    static void Tell(string title, string message) => WorldInfo.UISystemController?.Tell(title, message, "返回");
}
