namespace Zephyrine;

/// <summary>Players edit their settings by hand. One of them says who plays, and so which save is read: without it, all progress would seem to be gone.</summary>
public static class SettingsCheck
{
    const string Title = "设置文件无法读取";
    static readonly ErrorHandler.Report _restored =
            new(0, Title, "已恢复到上一次保存的设置。\n有错误的文件仍保留在存档旁边。", "好的", null),
        _lost =
            new(
                0,
                Title,
                "可能暂时看不到你的进度，但存档没有丢失。请改正存档旁边的 settings.json.damaged，改回原名后再重新启动游戏。",
                "好的",
                null
            ),
        _closed =
            new(
                0,
                "设置文件暂时打不开",
                "可能暂时看不到你的进度，但存档没有丢失。请检查 settings.json 的权限和所在磁盘，再重新启动游戏。",
                "好的",
                null
            );

    /// <summary>Tells the player when something is wrong with them.</summary>
    public static void Tell()
    {
        if (World.Current.Settings.Condition is not SettingsCondition.Whole and var condition)
            ErrorHandler.Show(
                condition switch
                {
                    SettingsCondition.Restored => _restored,
                    SettingsCondition.Closed => _closed,
                    _ => _lost,
                }
            );
    }
}
