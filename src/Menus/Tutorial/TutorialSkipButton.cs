/*
 * Shows a skip button for five seconds of running play after Offer, and asks before the player
 * leaves the tutorial. Offer only sets the time left; Update shows the button and counts down. A
 * press pauses the run and opens a question, whose answers resume it or lead to Leave, which turns
 * the tutorial off and restarts or quits the run.
 */
namespace Zephyrine;

/// <summary>Offers to leave the lessons, for a moment when one begins, to players who have run before.</summary>
public sealed class TutorialSkipButton : Component
{
    const float DisplayTime = 5;
    const string ToTitle = "您的进度将会丢失!\n您确定要在教程关闭的情况下返回标题屏幕吗?",
        ToRun = "Your progress will be lost!\nAre you sure you want to restart the run with the tutorial turned off?";

    Button _button = null!;

    /// <summary>Seconds of the run for which it is still offered.</summary>
    float _left;

    public static TutorialSkipButton Create(SceneObject sheet)
    {
        var skip = Kit.Node(sheet, "TutorialSkip", Frame.At(Frame.Bottom, 0, 60, 260, 92)).Add<TutorialSkipButton>();
        skip._button = Kit.Button(skip.Object, "Button_Dark", Frame.Sized(260, 92), "跳过", "Next", 42, skip.Ask, "Skip");
        skip.Hide();
        return skip;
    }

    public void Offer()
    {
        if (!GameProfile.GetActiveUserData().IsNewPlayer())
            _left = DisplayTime;
    }

    public void Hide()
    {
        _left = 0;
        // Switches off the button's own node, not the parent that holds this component, so Update
        // can still bring it back after a later Offer.
        _button.Object.Active = false;
    }

    protected override void Update()
    {
        bool isRunning = ZPWorldInfo.RunnerGame is { InProgress: true, IsPaused: false };
        // Time falls only while the run goes on: paused with 2 seconds left, the button hides and
        // returns for those 2.
        _button.Object.Active = isRunning && _left > 0;
        if (isRunning)
            _left -= Time.Delta;
    }

    void Ask()
    {
        // Zeroes the time too, so the button stays away if the player declines and the run
        // resumes.
        Hide();
        ZPWorldInfo.RunnerGame!.PauseGame();
        int region = ZPWorldInfo.RegionMgr.GetActiveRegionId();
        // A player who came for a free run gets it without the lessons.
        bool isLent = RewardedAdManager.IsOpen(region);
        WorldInfo.UISystemController?.Ask(
            "跳过新手引导",
            isLent ? ToRun : ToTitle,
            "否",
            "是",
            () => Leave(region, isLent),
            static () => ZPWorldInfo.RunnerGame?.ResumeGame(),
            isOfRun: true
        );
    }

    static void Leave(int region, bool isLent)
    {
        Reports.Send("TutorialSkip", (isLent ? "Region_Rewarded" : "Region", region.ToString()));
        ZPPersistentData.SetShowTutorial(false);
        if (isLent)
        {
            ZPWorldInfo.RunnerGame?.RestartGame();
            return;
        }
        ZPWorldInfo.RunnerGame?.QuitGame(inSave: false);
        WorldInfo.UISystemController?.OpenMenu(UIMenuSet.FrontEnd, "FE_Title");
    }
}
