namespace Zephyrine;

/// <summary>Sends a copy of the save to the player's account, some times a day.</summary>
public sealed class BackupRow : Component
{
    Label _left = null!;

    public static BackupRow Create(SceneObject card, Frame frame)
    {
        var row = Kit.Node(card, "Backup", frame);
        var left = Kit.Text(row, "", Frame.At(Frame.Left, 6, 0, 370, 60), 28, Kit.Quiet, Frame.Left);
        var made = row.Add(new BackupRow { _left = left });
        Kit.Button(row, "Button_Green", Frame.At(Frame.Right, 0, 0, 180, 72), "备份", 36, made.OnBackupButtonClicked);
        return made;
    }

    protected override void Enabled() => _left.Text = $"今日剩余手动备份次数: {RecordManager.BackupsLeft} 次";

    void OnBackupButtonClicked()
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
                Enabled();
            });
        }
    }

    static void Tell(string title, string message) => WorldInfo.UISystemController?.Tell(title, message, "返回");
}
