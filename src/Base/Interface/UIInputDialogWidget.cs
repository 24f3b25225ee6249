namespace Zephyrine;

/// <summary>Asks the player for a text.</summary>
public sealed class UIInputDialogWidget : UIDialogWidget
{
    const float LineHeight = 72,
        AreaHeight = 240;

    public sealed class UIInputDialogConfiguration
    {
        public string TitleText = "",
            Text = "",
            PlaceholderText = "Enter text...",
            LeftButtonText = "",
            RightButtonText = "";
        public List<string> Messages = [];
        public Typing CharacterValidation;

        /// <summary>Get the text as it was typed.</summary>
        public Action<string>? LeftButtonCallbackFunc,
            RightButtonCallbackFunc;

        /// <summary>The text is a secret: dots stand for its letters.</summary>
        public bool IsSecret;

        /// <summary>Whether the text may have several lines.</summary>
        public bool IsInputArea;
        public DialogChoice AndroidBackButtonDialogChoice;

        /// <summary>Whether the dialog closes before the text is handled; otherwise the handler has to close it.</summary>
        public bool IsAutoClose = true;
    }

    UIInputDialogConfiguration _wish = new();
    TextInput _input = null!;

    public void Show(UIInputDialogConfiguration request)
    {
        _wish = request;
        // The button that takes the text stands on the right, as in all dialogs, whichever side the request names.
        bool isLeft = request.RightButtonCallbackFunc is null && request.LeftButtonCallbackFunc is not null;
        var (no, yes, taken) = isLeft
            ? (request.RightButtonText, request.LeftButtonText, request.LeftButtonCallbackFunc)
            : (request.LeftButtonText, request.RightButtonText, request.RightButtonCallbackFunc);
        var back = request.AndroidBackButtonDialogChoice;
        Show(
            new UIDialogConfiguration
            {
                TitleText = request.TitleText,
                Messages = request.Messages,
                LeftButtonText = no,
                RightButtonText = yes,
                IsAutoClose = request.IsAutoClose,
                LeftCallbackFunc = isLeft || request.LeftButtonCallbackFunc is not { } other ? null : () => other(_input.Text),
                RightCallbackFunc = () => taken?.Invoke(_input.Text),
                AndroidBackButtonDialogChoice =
                    !isLeft || back == DialogChoice.CenterButton ? back
                    : back == DialogChoice.LeftButton ? DialogChoice.RightButton
                    : DialogChoice.LeftButton,
            }
        );
    }

    /// <summary>When the dialog comes again, the text that was typed so far is still there.</summary>
    internal override Action<IDialogs>? Again
    {
        get
        {
            var wish = _wish;
            wish.Text = _input.Text;
            return ui => ui.Show<UIInputDialogWidget>(dialog => dialog.Show(wish));
        }
    }

    protected override void AddContent(SceneObject card, float width)
    {
        _input = Kit.Input(
            card,
            Frame.At(Frame.Top, 0, 0, width, _wish.IsInputArea ? AreaHeight : LineHeight),
            _wish.PlaceholderText,
            hasLines: _wish.IsInputArea
        );
        _input.Typing = _wish.CharacterValidation;
        _input.IsHidden = _wish.IsSecret;
        _input.GoesOn = true;
        if (_wish.Text.Length > 0)
            _input.Text = _wish.Text;
        _input.Submitted = _ =>
        {
            // The field still hears Enter while the dialog fades away.
            if (IsShown)
                ProcessButtonClick(DialogChoice.RightButton);
        };
        _input.Activate();
    }

    /// <summary>After typing, Enter takes the text and never throws it away.</summary>
    public override Control? Main => Page.Find(nameof(DialogChoice.RightButton))?.Get<Button>();
}
