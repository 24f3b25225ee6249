namespace Zephyrine;

/// <summary>Tells the player something, with up to three buttons to answer.</summary>
public class UIDialogWidget : Dialog
{
    const float Width = 620,
        Side = 44,
        ButtonHeight = 98,
        ButtonGap = 16,
        WidestButton = 380,
        Tallest = 1200;

    /// <summary>Longer texts take smaller letters.</summary>
    const float MessageSize = 34,
        LongSize = 28,
        VeryLongSize = 24;
    const int LongText = 100,
        VeryLongText = 200;

    public enum DialogChoice
    {
        LeftButton,
        RightButton,
        CenterButton,
    }

    /// <summary>What a dialog says, and what its buttons do. A button without a text is left out.</summary>
    public class UIDialogConfiguration
    {
        public string TitleText = "";
        public List<string> Messages = [];
        public string LeftButtonText = "",
            CenterButtonText = "",
            RightButtonText = "";

        /// <summary>Beside a button's text.</summary>
        public Sprite? LeftButtonSprite,
            CenterButtonSprite,
            RightButtonSprite;

        /// <summary>In place of a button's plate.</summary>
        public Sprite? LeftButtonImage,
            CenterButtonImage,
            RightButtonImage;
        public Action? LeftCallbackFunc,
            CenterCallbackFunc,
            RightCallbackFunc;

        /// <summary>Draws what stands between the messages and the buttons, so wide.</summary>
        public Action<SceneObject, float>? Content;

        /// <summary>The button that the back key presses.</summary>
        public DialogChoice AndroidBackButtonDialogChoice;

        /// <summary>The button that keys mark first; the first one if null, which usually changes nothing.</summary>
        public DialogChoice? MarkedChoice;

        /// <summary>Whether the back key works; if not, the player has to press a button.</summary>
        public bool IsCancelable = true;

        /// <summary>Whether the dialog closes before its answer is handled; otherwise the handler has to close it.</summary>
        public bool IsAutoClose = true;

        /// <summary>
        /// The dialog asks about the paused run, and goes with it. All other dialogs come again when something else has closed them.
        /// </summary>
        public bool IsOfRun;

        /// <summary>
        /// While a dialog about the same topic is open or waits, this one does not come: a game may be left open for days. Empty for one that
        /// always comes.
        /// </summary>
        public string Topic = "";

        /// <summary>Whether all answers only close the dialog.</summary>
        public bool IsNotice => (LeftCallbackFunc ?? CenterCallbackFunc ?? RightCallbackFunc) is null;

        /// <summary>Opens the kind of dialog that shows this request.</summary>
        public virtual void Open(IDialogs ui) => Open<UIDialogWidget>(ui);

        protected void Open<T>(IDialogs ui)
            where T : UIDialogWidget, new()
        {
            // A dialog that the player is reading is not replaced.
            if (ui.Find<T>().IsShown)
                ui.PushAction(() => Open(ui), isNotice: IsNotice, topic: Topic);
            else
                ui.Show<T>(dialog => dialog.Show(this));
        }

        internal (string Text, Sprite? Icon, Sprite? Plate, Action? Pressed) this[DialogChoice choice] =>
            choice switch
            {
                DialogChoice.LeftButton => (LeftButtonText, LeftButtonSprite, LeftButtonImage, LeftCallbackFunc),
                DialogChoice.RightButton => (RightButtonText, RightButtonSprite, RightButtonImage, RightCallbackFunc),
                _ => (CenterButtonText, CenterButtonSprite, CenterButtonImage, CenterCallbackFunc),
            };
    }

    static readonly DialogChoice[] _order = [DialogChoice.LeftButton, DialogChoice.CenterButton, DialogChoice.RightButton];

    protected UIDialogConfiguration Request { get; private set; } = new();

    DialogChoice[] Choices => Array.FindAll(_order, choice => !string.IsNullOrEmpty(Request[choice].Text));

    /// <summary>Whether the dialog asks about the paused run.</summary>
    public bool IsOfRun => Request.IsOfRun;

    internal string Topic => Request.Topic;

    /// <summary>Whether the dialog only tells something.</summary>
    internal bool IsNotice => Request.IsNotice;

    internal override Action<IDialogs>? Again => IsOfRun ? null : Request.Open;

    protected override void Build(SceneObject page) { }

    public void Show(UIDialogConfiguration request)
    {
        Compose(request);
        Reports.Send("DialogOpen", ("Title", request.TitleText));
        Show();
    }

    /// <summary>Builds the card for a request.</summary>
    protected void Compose(UIDialogConfiguration request)
    {
        Request = request;
        Page.DestroyChildrenNow();
        var card = Kit.Picture(Page, "Plate_Parchment", Frame.At(Frame.Middle, 0, 20, Width, 400), "Card").Object;
        card.Add(Layout.Column(22, side: Side, top: 34, bottom: 38, fits: true));
        float room = Width - 2 * Side;
        if (!string.IsNullOrEmpty(request.TitleText))
            Kit.Text(card, request.TitleText, Frame.At(Frame.Top, 0, 0, room, 78), 58, Kit.Gold, name: "Title");
        AddLines(card, room, request.Messages.Take(LinesAbove));
        AddContent(card, room);
        AddLines(card, room, request.Messages.Skip(LinesAbove));
        AddButtons(card, room);
        Arranger.ArrangeBelow(Page);
        // Texts of servers and lawyers may be long: shrink the card, so that its buttons stay in the window.
        card.LocalScale = new(MathF.Min(1, Tallest / card.Area!.Size.Y));
    }

    static void AddLines(SceneObject card, float room, IEnumerable<string> lines)
    {
        foreach (string line in lines)
        {
            if (string.IsNullOrEmpty(line))
                continue;
            float size =
                line.Length > VeryLongText ? VeryLongSize
                : line.Length > LongText ? LongSize
                : MessageSize;
            // A very long line is a letter, with paragraphs of its own.
            Kit.Paragraph(card, line, room, size, align: line.Length > VeryLongText ? Frame.Left : Frame.Middle);
        }
    }

    /// <summary>The number of messages above the content of a derived dialog.</summary>
    protected virtual int LinesAbove => int.MaxValue;

    /// <summary>Content of a derived dialog, between the text and the buttons.</summary>
    protected virtual void AddContent(SceneObject card, float width) => Request.Content?.Invoke(card, width);

    void AddButtons(SceneObject card, float room)
    {
        var shown = Choices;
        if (shown.Length == 0)
            return;
        var row = Kit.Row(card, "Buttons", Frame.At(Frame.Top, 0, 0, room, ButtonHeight), ButtonGap);
        float width = MathF.Min(WidestButton, (room - ButtonGap * (shown.Length - 1)) / shown.Length);
        foreach (var choice in shown)
        {
            var (text, icon, plate, _) = Request[choice];
            bool declines = choice == DialogChoice.LeftButton && shown.Length > 1;
            var button = Kit.Button(
                row,
                declines ? "Button_Wood" : "Button_Green",
                Frame.Sized(width, ButtonHeight),
                text,
                icon?.Name,
                40,
                () => ProcessButtonClick(choice),
                choice.ToString()
            );
            if (icon is not null)
                ShowIcon(button.Object, icon, width);
            if (plate is not null)
                ((Picture)button.Face!).Sprite = plate;
        }
    }

    /// <summary>In a narrow button the icon leaves more room to the text.</summary>
    static void ShowIcon(SceneObject button, Sprite icon, float width)
    {
        var picture = button.Find("Icon")!;
        picture.Get<Picture>()!.Sprite = icon;
        if (width > 2 * ButtonHeight)
            return;
        picture.Area!.Frame = Frame.At(Frame.Left, 8, 2, ButtonHeight / 2, ButtonHeight / 2);
        button.Find("Label")!.Area!.Frame = Frame.Fill(ButtonHeight / 2 + 8, 6, 10, 4);
    }

    public virtual void ProcessButtonClick(DialogChoice choice)
    {
        Reports.Send("DialogClose", ("Title", Request.TitleText), ("Source", choice.ToString()));
        var pressed = Request[choice].Pressed;
        // Close first, so that the answer can open the same dialog again.
        if (Request.IsAutoClose || pressed is null)
            Hide();
        pressed?.Invoke();
    }

    /// <summary>A dialog with a single button marks it, whatever else the dialog contains.</summary>
    public override Control? Main =>
        (Choices is [var only] ? only : Request.MarkedChoice) is { } choice ? Page.Find(choice.ToString())?.Get<Button>() : null;

    public override void OnBackButtonPressed()
    {
        if (Request.IsCancelable)
            ProcessButtonClick(Request.AndroidBackButtonDialogChoice);
    }
}
