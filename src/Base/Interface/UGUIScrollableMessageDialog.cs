/*
 * Puts a request's paragraphs into a scrolling list within the common dialog card. Open shows the
 * dialog, and the base class calls AddContent while composing the card, so the list stands between
 * messages and buttons.
 */
namespace Zephyrine;

/// <summary>A dialog with a text that is too long for it, in paragraphs that scroll.</summary>
public sealed class UGUIScrollableMessageDialog : UIDialogWidget
{
    const float ListHeight = 590,
        LetterSize = 28;

    public sealed class UIScrollableDialogConfiguration : UIDialogConfiguration
    {
        public List<string> DynamicMessagesList = [];

        public override void Open(IDialogs ui) => Open<UGUIScrollableMessageDialog>(ui);
    }

    protected override void AddContent(SceneObject card, float width)
    {
        // An empty list or another kind of request adds nothing; the base method, which draws
        // Content, is not called.
        if (Request is not UIScrollableDialogConfiguration { DynamicMessagesList: { Count: > 0 } paragraphs })
            return;
        var list = Kit.List(card, Frame.At(Frame.Top, 0, 0, width, ListHeight), Layout.Column(16, widens: true));
        foreach (string paragraph in paragraphs)
            Kit.Paragraph(list.Content!.Object, paragraph, width, LetterSize, align: Frame.TopLeft, name: "Label");
    }
}
