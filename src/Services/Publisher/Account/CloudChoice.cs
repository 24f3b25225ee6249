using Choice = Zephyrine.UIDialogWidget.DialogChoice;
using Status = Zephyrine.KorvexFileSystem.Status;

namespace Zephyrine;

/// <summary>
/// Two devices have played on from one save: the player chooses whose coins, gems and settings count. Lasting progress of the other save,
/// such as characters, records and collectables, is merged in.
/// </summary>
public sealed class CloudChoice(RecordManager account, string text, int version)
{
    /// <summary>Added to the number of this device's save, so that it is clearly higher than that of the copy it replaces.</summary>
    const int Lead = 100;
    const float SecondsToRead = 2;
    const string Use = "确认",
        Back = "返回";

    static GameProfile Profile => GameProfile.SharedInstance;

    public bool IsOpen { get; private set; }

    /// <summary>Asks the player. Nothing is saved until he has chosen.</summary>
    public void Open()
    {
        // The save cannot be written now, so the choice would be lost: the next start asks again.
        if (Profile.Prospect == Prospect.Lost)
            return;
        // Save what was played so far before saving is switched off.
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
                // Keys that the player still presses choose the button that changes nothing.
                MarkedChoice = Choice.RightButton,
            }
        );

    void UseLocalData()
    {
        Profile.SaveEnabled = true;
        ZPPersistentData.Instance.JoinWithCloud(text);
        Profile.HearOfNextSaves(Settle);
        Profile.Serialize();
        ZPKeldaStoreManager.Instance.HandOverLate();
    }

    /// <summary>The merged save must be on this disk before it replaces the server's copy.</summary>
    void Settle(Status status)
    {
        if (status != Status.Ok)
            return;
        Profile.Saved -= Settle;
        account.Follow(known: version, current: version + Lead);
        ZPPersistentData.Instance.SetPendingCloudResolve(inSaveToCloud: true);
    }

    /// <summary>Replaces this device's save by the server's copy; the game then has to restart.</summary>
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
