/*
 * Leads a player through a row of pages within one dialog. Show holds the pictures and turns to
 * the first page; Turn composes the dialog for a page, and AddContent adds its picture.
 * ProcessButtonClick leafs between the pages and hands a step past either end to the base as an
 * answer. Hide lets the pictures go.
 */
namespace Zephyrine;

/// <summary>Explains something page by page, each with a title and a picture. The first page leads back out, the last one is an answer.</summary>
public sealed class UISequentialImageDialogScreen : UIDialogWidget
{
    public sealed record UISequentialImageElement(string TitleText, string ImageTextureUrl);

    public sealed class UISequentialImageDialogConfiguration
    {
        public List<UISequentialImageElement> DialogElements = [];
        public string CloseButtonText = "",
            ReadyButtonText = "";
        public Action? OnCloseButtonClickedCallbackFunc,
            OnReadyButtonClickedCallbackFunc;
    }

    UISequentialImageDialogConfiguration _sequence = new();

    /// <summary>The pictures of all pages, held from the start, so that a player who leafs on does not wait.</summary>
    readonly List<string> _held = [];
    int _page;

    public void Show(UISequentialImageDialogConfiguration sequence)
    {
        Release();
        _sequence = sequence;
        // _held takes the names whose load returned true, and Release unloads exactly those, twice
        // if two pages share one.
        foreach (var page in sequence.DialogElements)
            if (page.ImageTextureUrl != "" && KorvexWebTextureManager.LoadWebTexture(page.ImageTextureUrl, Keep))
                _held.Add(page.ImageTextureUrl);
        Turn(to: 0);
        Show();
    }

    static void Keep(string name, Texture? image) { }

    internal override Action<IDialogs>? Again
    {
        get
        {
            // Taken now, so that the action shows this sequence again even after another Show has
            // replaced the field; it starts at the first page.
            var sequence = _sequence;
            return ui => ui.Show<UISequentialImageDialogScreen>(dialog => dialog.Show(sequence));
        }
    }

    void Turn(int to)
    {
        // Set before Compose, as AddContent and ProcessButtonClick read it.
        _page = to;
        bool isLast = to == _sequence.DialogElements.Count - 1;
        Compose(
            new()
            {
                TitleText = _sequence.DialogElements[to].TitleText,
                LeftButtonText = to == 0 ? _sequence.CloseButtonText : "Back",
                LeftCallbackFunc = _sequence.OnCloseButtonClickedCallbackFunc,
                RightButtonText = isLast ? _sequence.ReadyButtonText : "Next",
                RightCallbackFunc = _sequence.OnReadyButtonClickedCallbackFunc,
            }
        );
    }

    protected override void AddContent(SceneObject card, float width)
    {
        if (_sequence.DialogElements[_page].ImageTextureUrl is { Length: > 0 } image)
            RemotePicture.Create(card, Frame.At(Frame.Top, 0, 0, width, 420)).Show(image);
    }

    public override void ProcessButtonClick(DialogChoice choice)
    {
        // Each choice but the left one leads on. With three pages, left on page 0 gives -1 and
        // right on page 2 gives 3, and both go to the base.
        int to = _page + (choice == DialogChoice.LeftButton ? -1 : 1);
        if (to >= 0 && to < _sequence.DialogElements.Count)
            Turn(to);
        else
            base.ProcessButtonClick(choice);
    }

    public override void Hide()
    {
        base.Hide();
        Release();
    }

    void Release()
    {
        foreach (string image in _held)
            KorvexWebTextureManager.UnloadWebTexture(image, Keep);
        _held.Clear();
    }
}
