/*
 * Builds a row of buttons, one for each default quality level, and applies the level that the
 * player confirms. Create leaves all steps dim, so ShowCurrent has to be called to light them. A
 * press runs Choose, which lights the new level and asks; a yes leads to Apply, which stores it
 * and then either reloads the region or only changes the runner.
 */
namespace Zephyrine;

/// <summary>A row of steps from the plainest to the richest picture. A new choice is asked about before it holds.</summary>
public sealed class VisualQualityPicker : Component
{
    const float Gap = 8;
    static readonly Color _off = new(1, 1, 1, 0.28f);

    readonly List<Widget> _steps = [];

    static int Current => ZPQualitySettingsManager.CurrentQualitySettingsLevel;

    public static VisualQualityPicker Create(SceneObject parent, Frame frame)
    {
        var picker = Kit.Node(parent, "Quality", frame).Add<VisualQualityPicker>();
        int count = DefaultZPQualitySettings.GetNumDefaultQualitySettingLevels();
        // The gaps lie only between steps: 600 wide with 4 steps gives (600 - 24) / 4 = 144 each.
        float width = (frame.Growth.X - Gap * (count - 1)) / count;
        for (int i = 0; i < count; i++)
        {
            // The loop has one i for all its turns, so each button's handler needs a copy of its
            // own.
            int level = i;
            // Higher steps stand higher.
            float height = frame.Growth.Y * (0.45f + 0.55f * i / (count - 1));
            var place = Frame.At(Frame.BottomLeft, i * (width + Gap), 0, width, height);
            var step = Kit.Button(picker.Object, "Button_Green", place, () => picker.Choose(level), $"Level{i}");
            step.Face!.Tint = _off;
            string end =
                i == 0 ? "Low"
                : i == count - 1 ? "Best"
                : "";
            Kit.Text(picker.Object, end, Frame.At(Frame.BottomLeft, i * (width + Gap) - 10, -26, width + 20, 26), 22, Kit.Quiet);
            picker._steps.Add(step.Face);
        }
        return picker;
    }

    public void ShowCurrent() => Light(Current);

    /// <summary>
    /// Lights the chosen step and those below it: level 2 lights the first three.
    /// </summary>
    void Light(int level)
    {
        for (int i = 0; i < _steps.Count; i++)
            _steps[i].Tint = i <= level ? Color.White : _off;
    }

    void Choose(int level)
    {
        // Shows the choice before it is confirmed; ShowCurrent, handed to the question below, puts
        // the lights back.
        Light(level);
        // Back to a whole level from values that were set one by one is a change, too.
        if (
            level == Current
            && DefaultZPQualitySettings
                .GetMatchingOrClosestDefaultQualitySettingsByLevel(level)
                .QualitySpecificSettingsEqual(ZPQualitySettingsManager.GetCopyOfCurrentQualitySettings())
        )
            return;
        WorldInfo.UISystemController?.Ask("改变视觉质量", "更改视觉质量设置?", "否", "是", () => Apply(level), ShowCurrent);
    }

    static void Apply(int level)
    {
        // Read before SetQuality, while Current still tells the old level. From 0 to 2 or from 2
        // to 0 is true, from 2 to 3 is not.
        bool isPlainest = level == 0 || Current == 0;
        ZPPersistentData.SetQuality(level);
        ZPPersistentData.Instance.SetPendingSerialize();
        Reports.Send("Settings", ("Value", level));
        if (ZPWorldInfo.RunnerGame?.Stage is not { } stage)
            return;
        if (isPlainest)
            Reload(stage);
        else
            stage.ChangeRunner(CharacterManager.RunningCharacterData);
    }

    /// <summary>The plainest picture is built of other parts. Until they stand, nobody may start a run.</summary>
    internal static void Reload(RunStage stage)
    {
        var track = TrackSystem.Instance!;
        // Noted before the region is unloaded, to load the same one again.
        int region = stage.NextRegion;
        Block(true);
        KorvexOSActivityViewManager.ShowActivityView("Please Wait", "Changing Visual Quality...");
        // Subscribed before loading starts, so that even an early end is heard.
        track.OnLoadCompleted += Unblock;
        stage.UnloadRegion();
        stage.LoadRegion(region, RegionLoadType.FrontEnd);

        void Unblock(bool success, BundleLoadErrorType error)
        {
            // Takes itself off, or later loads would call it again. Input comes back whether the
            // load succeeded or not.
            track.OnLoadCompleted -= Unblock;
            Block(false);
            KorvexOSActivityViewManager.HideActivityView();
        }
        static void Block(bool on) =>
            WorldInfo.UISystemController?.EnableDisableInputByShowingBlockerScreen(
                on,
                nameof(VisualQualityPicker),
                InputBlockType.BlockAllInput
            );
    }
}
