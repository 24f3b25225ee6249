using Choice = Zephyrine.UIDialogWidget.DialogChoice;
using Status = Zephyrine.KorvexFileSystem.Status;

namespace Zephyrine;

/// <summary>
/// Two devices have played on from one save: the player chooses whose coins, gems and settings count. What only the other save
/// has earned, such as characters, records and things found, comes along.
/// </summary>
public sealed class CloudChoice(RecordManager account, string text, int version)
{
    /// <summary>Puts this device's save clearly above the copy that it replaces.</summary>
    const int Lead = 100;
    const float SecondsToRead = 2;
    const string Use = "确认",
        Back = "返回";

    static GameProfile Profile => GameProfile.SharedInstance;

    public bool IsOpen { get; private set; }

    /// <summary>Until the player has chosen, nothing is saved.</summary>
    public void Open()
    {
        // His choice would not last: another start asks.
        if (Profile.Prospect == Prospect.Lost)
            return;
        // What was played so far is not at stake.
        if (!IsOpen)
            Profile.Serialize();
        IsOpen = true;
        Profile.SaveEnabled = false;
        Ask(
            "警告",
            "服务器数据较新,请选择:\n\n左边按键:使用服务器数据 \n右边按键:使用本地数据",
            "使用服务器数据",
            DoubleConfirmUseServerData,
            "使用本地数据",
            DoubleConfirmUseLocalData
        );
    }

    void DoubleConfirmUseServerData() => Ask("提示", "再次确认使用服务端数据?\n\n此时,本地数据将被清除.", Use, UseServerData, Back, Open);

    void DoubleConfirmUseLocalData() => Ask("警告", "再次确认使用本地数据?\n\n此时,服务端数据将被刷新.", Use, UseLocalData, Back, Open);

    static void Ask(string title, string message, string left, Action onLeft, string right, Action onRight) =>
        WorldInfo.UISystemController?.ShowDialog(
            new()
            {
                TitleText = title,
                Messages = [message],
                LeftButtonText = left,
                LeftCallbackFunc = onLeft,
                RightButtonText = right,
                RightCallbackFunc = onRight,
                AndroidBackButtonDialogChoice = Choice.RightButton,
                // Whoever goes on pressing keys gives up no save.
                MarkedChoice = Choice.RightButton,
            }
        );

    void UseLocalData()
    {
        Profile.SaveEnabled = true;
        ZPPersistentData.Instance.JoinWithCloud(text);
        Profile.Saved += Settle;
        Profile.Serialize();
        ZPKeldaStoreManager.Instance.HandOverLate();
    }

    /// <summary>What came along from the other save must lie on this disk before the server's copy is replaced.</summary>
    void Settle(Status status)
    {
        if (status != Status.Ok)
            return;
        Profile.Saved -= Settle;
        account.Follow(known: version, current: version + Lead);
        ZPPersistentData.Instance.SetPendingCloudResolve(inSaveToCloud: true);
    }

    /// <summary>The game begins anew with it, once it is on the disk.</summary>
    void UseServerData()
    {
        if (!Profile.ReplaceBy(text, OnReplaced))
            OnReplaced(Status.UnhandledError);
    }

    void OnReplaced(Status status)
    {
        if (status != Status.Ok)
        {
            UISimpleMessageMgr.ShowMessage("服务器数据无法使用,请重新选择。");
            Open();
            return;
        }
        account.Follow(version, version);
        UISimpleMessageMgr.ShowMessage("即将退出游戏,请重启");
        WorldInfo.UISystemController?.EnableDisableInputByShowingBlockerScreen(true, nameof(CloudChoice), InputBlockType.BlockAllInput);
        account.Run(QuitGame());
    }

    static IEnumerator<Wait> QuitGame()
    {
        yield return Wait.RealSeconds(SecondsToRead);
        World.Current.Quit(restarts: true);
    }
}
