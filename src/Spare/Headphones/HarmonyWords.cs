/*
 * Supplies the built-in Chinese texts and tutorial pages for control by movement.
 * HarmonyTutorialController hands Lines to ConfigData when configuration is set up, and searches
 * Lessons after the configured sequences. Both properties build new objects on every read, so
 * changing a returned object does not change the next result.
 */
using TriggerAction = Zephyrine.HarmonyTutorialSequence.HarmonyTutorialTriggerAction;

namespace Zephyrine;

/// <summary>What players who steer by moving are told, as long as no server says it in other words.</summary>
static class HarmonyWords
{
    /// <summary>
    /// No ImageUrl is set, so the popups that go through Picture get an empty address and do not
    /// ask for the source image size.
    /// </summary>
    public static ConfigData[] Lines =>
        [
            new HarmonyControlsSettingsConfigData { Enabled = true },
            new HarmonyTutorialWarningDialogConfigData
            {
                Title = "先看看四周",
                Description = "接下来要跳、要蹲、要转头。\n先腾出一块空地，站稳了再开始。\n累了就歇一歇。",
                LeftButtonText = "隐私政策",
                RightButtonText = "继续",
            },
            new HarmonyTutorialLaunchPopupConfigData
            {
                Enabled = true,
                TitleText = "动起来！",
                Description = "你的耳机能感应动作。想不想用身体来跑？",
                LeftButtonText = "以后再说",
                RightButtonText = "试试看",
            },
            new HarmonyInvalidDeviceSettingsPopupConfigData
            {
                Title = "没有找到耳机",
                Description = "要用能感应动作的耳机才行。\n连上耳机，再试一次。",
                CloseButtonText = "好的",
            },
            new HarmonyControlsReconnectPopupConfigData
            {
                Title = "耳机没有连上",
                Description = "连上耳机，继续边跑边动！",
                LeftButtonText = "不用耳机",
                RightButtonText = "好的",
            },
            new HarmonyControlsFitnessTrackingPopupConfigData
            {
                Title = "需要你的允许",
                Description = "请在系统设置的隐私一栏里允许本游戏读取动作，然后再试一次。",
                ButtonText = "好的",
            },
        ];

    /// <summary>
    /// One lesson for either setting, so the search finds a match even without configuration.
    /// Exercise has a fourth page, on leaning aside for coins, because HeadphoneInputManager gives
    /// a tilt for exercise but not for accessibility.
    /// </summary>
    public static IEnumerable<HarmonyTutorialSequence> Lessons =>
        [
            Lesson(
                TriggerAction.OnExerciseControlsEnabled,
                "动起来！",
                "原地一跳，越过障碍",
                "快快蹲下，滑过横梁",
                "要往哪边拐，头就往哪边甩",
                "侧头靠边，捡起金币"
            ),
            Lesson(
                TriggerAction.OnAccessibilityControlsEnabled,
                "准备好了",
                "轻轻一跳，越过障碍",
                "身子一沉，滑过横梁",
                "要往哪边拐，头就往哪边甩"
            ),
        ];

    /// <summary>
    /// Makes one page of each string, with a title and no image. Pass at least one: a lesson
    /// without pages is refused and the setting stays off.
    /// </summary>
    static HarmonyTutorialSequence Lesson(TriggerAction setting, string ready, params string[] steps) =>
        new()
        {
            TutorialTriggerAction = setting,
            CloseButtonText = "返回",
            ReadyButtonText = ready,
            TutorialSteps = [.. steps.Select(static step => new HarmonyTutorialStep { Title = step })],
        };
}
