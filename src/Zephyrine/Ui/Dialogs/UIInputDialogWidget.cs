/*
 * Adds a text field to the common dialog and hands what was typed to the button callbacks. Show
 * keeps the request and translates it into the base configuration; AddContent then builds the
 * field from the kept request. The callbacks are wrapped, since those of the base take no text.
 */
namespace Zephyrine;

/// <summary>Asks the player for a text.</summary>
public sealed class UIInputDialogWidget : UIDialogWidget
{
    const float LineHeight = 72,
        AreaHeight = 240;

    public sealed class UIInputDialogConfiguration
    {
        public string TitleText = "",
            PlaceholderText = "Enter text...",
            LeftButtonText = "",
            RightButtonText = "";
        public List<string> Messages = [];
        public Typing CharacterValidation;

        /// <summary>They get the text as it was typed.</summary>
        public Action<string>? LeftButtonCallbackFunc,
            RightButtonCallbackFunc;

        /// <summary>Takes several lines.</summary>
        public bool IsInputArea;
        public DialogChoice AndroidBackButtonDialogChoice;

        /// <summary>Otherwise whoever gets the text closes the dialog.</summary>
        public bool IsAutoClose = true;
    }

    UIInputDialogConfiguration _wish = new();
    TextInput _input = null!;

    public void Show(UIInputDialogConfiguration request)
    {
        // Kept before the base is shown, because AddContent reads it.
        _wish = request;
        // Without a left callback the base gets null, while the right one is always set and may do
        // nothing. Both read the field when pressed, not now.
        Show(
            new UIDialogConfiguration
            {
                TitleText = request.TitleText,
                Messages = request.Messages,
                LeftButtonText = request.LeftButtonText,
                RightButtonText = request.RightButtonText,
                LeftCallbackFunc = request.LeftButtonCallbackFunc is { } left ? () => left(_input.Text) : null,
                IsAutoClose = request.IsAutoClose,
                RightCallbackFunc = () => request.RightButtonCallbackFunc?.Invoke(_input.Text),
                AndroidBackButtonDialogChoice = request.AndroidBackButtonDialogChoice,
            }
        );
    }

    protected override void AddContent(SceneObject card, float width)
    {
        // A single line is 72 high, an area 240.
        _input = Kit.Input(
            card,
            Frame.At(Frame.Top, 0, 0, width, _wish.IsInputArea ? AreaHeight : LineHeight),
            _wish.PlaceholderText,
            hasLines: _wish.IsInputArea
        );
        _input.Typing = _wish.CharacterValidation;
        _input.Activate();
    }
}
