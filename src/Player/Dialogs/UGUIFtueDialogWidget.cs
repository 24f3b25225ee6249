/*
 * Leads through the pages of one `FTUEScreenData` and runs an optional action when the player is
 * done. `Show` stores the explanation and opens page 0; `Turn` composes the dialog anew for a
 * page, and `AddContent` adds the image for `_page`. `Leaf`, `Close` and `SkipAllFTUE` answer the
 * buttons, the last two ending in `Hide`, which forgets the explanation and decides whether the
 * action runs.
 */
namespace Zephyrine;

/// <summary>Explains a screen to a player who opens it for the first time, page by page.</summary>
public sealed class UGUIFtueDialogWidget : UIDialogWidget
{
    const string LogChannel = "UGUIFtueDialogWidget";
    const float ImageHeight = 260;

    public sealed class UGUIFTUEDialogConfiguration
    {
        public FTUEScreenData FTUEScreenData = new();
        public Action? OnFTUEDialogClosed;

        /// <summary>Call the close action also for players who have switched explanations off.</summary>
        public bool ExecuteCloseActionEvenIfFTUEIsSkipped;
    }

    UGUIFTUEDialogConfiguration? _explanation;
    int _page;
    /// <summary>
    /// Set by `SkipAllFTUE` and read in `Hide`; `Show` clears it for the next explanation.
    /// </summary>
    bool _skipped;

    /// <summary>The page that is explained offers the explanation again by itself.</summary>
    internal override Action<IDialogs>? Again => null;

    static FTUECompletionData Known => GameProfile.SharedInstance.ProfileData.FTUECompletionData;

    public void Show(UGUIFTUEDialogConfiguration explanation)
    {
        // Only the same screen name is refused, which keeps the player's current page. An
        // explanation of another screen takes over and starts at page 0.
        if (_explanation is { } shown && shown.FTUEScreenData.ScreenName == explanation.FTUEScreenData.ScreenName)
        {
            KorvexLog.Warn(
                LogChannel,
                "Trying to show same FTUE of {0} screen when it is already active. Returning",
                shown.FTUEScreenData.ScreenName
            );
            return;
        }
        (_explanation, _skipped) = (explanation, false);
        // Skipping is offered only until a first explanation has been noted as viewed, and only on
        // the opening page, since `Leaf` passes false.
        Turn(to: 0, canSkip: !Known.FirstFTUEPopupViewed);
        Show();
    }

    /// <param name="canSkip">Shows a button that switches all explanations off.</param>
    void Turn(int to, bool canSkip)
    {
        // Set before `Compose`, because `AddContent` chooses the image by this field.
        _page = to;
        var screen = _explanation!.FTUEScreenData;
        var page = screen.Pages.ElementAtOrDefault(to);
        // With 3 pages this is true for 0 and 1. Without pages it is false, and the message is
        // empty.
        bool hasNext = to < screen.Pages.Count - 1;
        Compose(
            new()
            {
                TitleText = screen.Title ?? "",
                Messages = [page?.Message ?? ""],
                LeftButtonText = "好的",
                LeftCallbackFunc = Close,
                LeftButtonImage = Kit.Sprite("Button_Green"),
                CenterButtonImage = Kit.Sprite("Button_Wood"),
                CenterButtonText =
                    canSkip ? "Skip All Tutorials"
                    : to > 0 ? "Previous"
                    : "",
                CenterCallbackFunc = canSkip ? SkipAllFTUE : () => Leaf(-1),
                RightButtonText = hasNext ? "继续" : "",
                RightCallbackFunc = () => Leaf(1),
                IsAutoClose = false,
            }
        );
    }

    protected override void AddContent(SceneObject card, float width)
    {
        // A common image serves all pages; otherwise the current page brings its own. A shipped
        // icon goes before a remote image, and with neither nothing is drawn.
        var screen = _explanation!.FTUEScreenData;
        var page = screen.Pages.ElementAtOrDefault(_page);
        var (isShipped, icon, image) = screen.EnableCommonImage
            ? (screen.IsShipped, screen.IconName, screen.ImageURL)
            : (page?.IsShipped ?? false, page?.IconName, page?.ImageURL);
        var place = Frame.At(Frame.Top, 0, 0, width, ImageHeight);
        if (isShipped && !string.IsNullOrEmpty(icon))
            Kit.Picture(card, icon, place, "Icon").KeepsAspect = true;
        else if (!string.IsNullOrEmpty(image))
            RemotePicture.Create(card, place).Show(image);
    }

    /// <summary>Turning a page is no answer, and is not reported.</summary>
    public override void ProcessButtonClick(DialogChoice choice) => Request[choice].Pressed?.Invoke();

    void Leaf(int pages)
    {
        MarkFirstFTUEPopupViewed();
        Turn(_page + pages, canSkip: false);
    }

    void Close()
    {
        MarkFirstFTUEPopupViewed();
        Hide();
    }

    void SkipAllFTUE()
    {
        FTUEManager.ShowTutorialMessaages(false);
        // Must come before `Hide`, which otherwise runs the close action as after a normal close.
        _skipped = true;
        Hide();
    }

    static void MarkFirstFTUEPopupViewed()
    {
        // Later calls stop here, so a save is requested only when the flag changes.
        if (Known.FirstFTUEPopupViewed)
            return;
        Known.FirstFTUEPopupViewed = true;
        ZPPersistentData.Instance.SetDelayedSerialize();
    }

    public override void Hide()
    {
        base.Hide();
        if (_explanation is not { } shown)
            return;
        // Cleared before the action runs, so that the action may show the same screen again
        // without being refused, and a second `Hide` does not run it twice.
        _explanation = null;
        if (!_skipped || shown.ExecuteCloseActionEvenIfFTUEIsSkipped)
            shown.OnFTUEDialogClosed?.Invoke();
    }
}
