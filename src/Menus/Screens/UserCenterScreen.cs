namespace Zephyrine;

/// <summary>The player's account: his number, what he has agreed to, what is kept of him, and the ways out.</summary>
[Menu("FE_UserCenter")]
public sealed class UserCenterScreen : ZPMenu
{
    const float CardWidth = 640,
        RowHeight = 96;

    /// <summary>Both papers count as one.</summary>
    const string Agreement = "UserAgreementViewUnify";

    protected override string Title => "用户中心";

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, -BarHeight - 30, CardWidth, 100), "Card").Object;
        card.Add(Layout.Column(14, side: 36, top: 30, bottom: 36, widens: true, fits: true));
        Kit.Node(card, "Number", Frame.At(Frame.Top, 0, 0, CardWidth, 60))
            .Draw(
                static () => RecordManager.Number,
                static (place, number) => Kit.Text(place, $"跑号: {number}", Frame.Fill(), 38, Kit.Quiet)
            );
        Add("用户协议", "UserAgreement", NuvexManager.NewShowUserAgreementViewUnify, report: Agreement, how: "show");
        Add("隐私政策", "PrivacyPolicy", ShowPrivacyPolicy, report: Agreement, how: "show");
        Add("个人信息收集清单", "CollectionInfo", NuvexManager.CollectionInfo);
        Add("第三方共享清单", "ThirdpartShare", NuvexManager.ThirdpartShare);
        Add("适龄提示", "AgeTips", NuvexManager.ShowAgeTips);
        Add("退出登录", "LoginOut", OnLoginOut);
        Add("删除账号", "DeleteAccount", DeleteAccount, "Button_Red");

        void Add(string text, string name, Action clicked, string plate = "Button_Wood", string? report = null, string how = "")
        {
            clicked += () => Reports.Send("SettingPage", (report ?? name, how));
            Kit.Button(card, plate, Frame.At(Frame.Top, 0, 0, CardWidth, RowHeight), text, 40, clicked, name);
        }
    }

    static void ShowPrivacyPolicy()
    {
        Reports.Send("ButtonClicked", ("Source", "Privacy"));
        NuvexManager.ShowUserPrivacyViewUnify();
    }

    static void OnLoginOut() =>
        WorldInfo.UISystemController?.Ask(
            "退出登录",
            "进度会保存在这台设备上。下次进入游戏时需要重新登录。",
            "返回",
            "退出登录",
            UserLoginManager.LoginOut
        );

    public static void DeleteAccount()
    {
        // A second window has only copies of the files: it would delete the server's copy, and everything else would still be there.
        if (World.Current.IsGuest)
        {
            WorldInfo.UISystemController?.Tell("删除账号", "游戏已在另一个窗口中运行，或存档文件夹无法写入。\n在这里无法删除账号。");
            return;
        }
        WorldInfo.UISystemController?.Ask(
            "删除账号",
            "账号和全部数据都会被删除:进度、金币、钻石、角色,还有服务器上的备份。\n\n删除后无法恢复。",
            "返回",
            "删除",
            static () =>
            {
                // Covers the window, so that nobody begins a run that would end in its middle.
                UIChangeSceneFade.Show("正在删除，请稍候……");
                AccountRemoval.DeleteAccount(static () =>
                {
                    UIChangeSceneFade.Close();
                    WorldInfo.UISystemController?.Tell("删除失败", "暂时连不上服务器,什么都没有删除。请稍后再试。", "返回");
                });
            }
        );
    }
}
