/*
 * Builds the named views for playing by motion. Settings carries the shared path: it opens the
 * menu, flips the switch, runs the action a view hands it and waits for a loaded picture. That
 * action does nothing or presses Agree a number of times, which decides how far past the switch
 * the view gets. The reconnect view skips this path and opens its dialog through MenuViews.Show.
 */
using Zephyrine;

namespace Studio;

/// <summary>The way from the settings to a run that is played by moving, with headphones and without.</summary>
static class MotionViews
{
    sealed class Headphones : HeadphoneInput
    {
        public override bool IsDeviceMotionAvailable() => true;

        public override bool EnableHeadphoneInput() => true;
    }

    public static IEnumerable<View> All =>
        [
            new("motion-missing", content => Settings(content, hasHeadphones: false, static () => { })),
            new("motion-warning", content => Settings(content, hasHeadphones: true, static () => { })),
            .. Enumerable
                .Range(0, 4)
                .Select(page => new View($"motion-lesson-{page}", content => Settings(content, hasHeadphones: true, () =>
                    {
                        // Page counts from zero, so lesson 0 presses once and lesson 3 four times;
                        // motion-on goes one press further.
                        for (int i = 0; i <= page; i++)
                            Agree();
                    }))),
            new("motion-on", content => Settings(content, hasHeadphones: true, static () =>
                {
                    for (int i = 0; i <= 4; i++)
                        Agree();
                })),
            new("motion-reconnect", content =>
                MenuViews.Show(
                    content,
                    static () => HarmonyTutorialController.AsksForHeadphones(static () => { }),
                    before: static () => ZPPersistentData.SetExerciseControlsEnabled(true)
                )
            ),
        ];

    /// <summary>Presses the right button of the dialog that is open.</summary>
    static void Agree()
    {
        var ui = World.Current.Find<ZPUIManager>()!;
        // Looked up anew on each press, since a press can change which dialog is open; a lesson
        // that exists but is not shown is passed over.
        UIDialogWidget open = ui.Find<UISequentialImageDialogScreen>() is { IsShown: true } lesson ? lesson : ui.Find<UIDialogWidget>();
        open.ProcessButtonClick(UIDialogWidget.DialogChoice.RightButton);
    }

    static IEnumerator<Wait> Settings(string content, bool hasHeadphones, Action then)
    {
        for (
            var steps = MenuViews.Show(
                content,
                static () => MenuViews.Ui.PushMenu("FE_Harmony"),
                before: () =>
                {
                    if (hasHeadphones)
                        HeadphoneInput.Instance = new Headphones();
                }
            );
            steps.MoveNext();

        )
            yield return steps.Current;
        var toggle = World.Current.Find("Switch")!.Get<Toggle>()!;
        toggle.Value = true;
        yield return Wait.Seconds(1);
        then();
        // Ends at once when there is no RemotePicture; otherwise its Picture must have an image
        // first.
        yield return Wait.Until(static () =>
            World.Current.Find<RemotePicture>() is not { } picture || picture.Object.Get<Picture>()!.Image is not null
        );
        yield return Wait.Seconds(0.6f);
    }
}
