namespace Zephyrine;

/// <summary>Two pages about privacy: the player's age, and then one form for each thing that he may agree to. There is no way around them.</summary>
[Menu("FE_PrivacyDialogs")]
public sealed class UGUIPrivacyDialogScreen : ZPMenu
{
    const float CardWidth = 640,
        Side = 40,
        ButtonHeight = 96,
        HighestCard = 1180,
        FormHeight = 300;

    Button _next = null!;
    bool _isAgePage;

    static PrivacyManager Manager => PrivacyManager.Instance;

    protected override void Build(SceneObject page) { }

    public override void OnActive()
    {
        base.OnActive();
        // The page may be opened without questions, and then has nothing to show.
        if (Manager.Questions.Count > 0)
            ShowAge();
    }

    public override void OnBackButtonPressed() { }

    void ShowAge()
    {
        _isAgePage = true;
        var question = Manager.Questions[0];
        var card = Clear(question.Title, 920);
        var runner = CharacterManager.RunningCharacterData;
        var portrait = Kit.Model(
            Kit.Picture(card, "Plate_Sky", Frame.At(Frame.Top, 0, -130, 300, 300), "Portrait").Object,
            Frame.Fill(6, 6, 6, 6),
            share: 0
        );
        (portrait.Heading, portrait.Height, portrait.Middle) = (168, 1.5f, 1.35f);
        if (portrait.Show(runner?.MenuDataPrefab) is { } figure)
            Mannequin.Dress(figure, runner!.CharacterId);
        Kit.Text(card, question.Info, Frame.Above(120, -450, Side), 28, Kit.Quiet, wraps: true);
        Kit.Text(card, question.Prompt, Frame.Above(80, -580, Side), 36, Kit.Quiet, wraps: true);
        ConsentChoice.Create(card, Frame.Above(ButtonHeight, -670, Side), question, Manager.Texts, Check);
    }

    void ShowForms()
    {
        _isAgePage = false;
        int count = Manager.Questions.Count - 1;
        var card = Clear(Manager.Texts["consent.playerprivacy"], MathF.Min(HighestCard, 260 + FormHeight * count));
        var list = Kit.List(
            card,
            Frame.Fill(Side - 12, 150, Side - 12, 130),
            Layout.Column(18, widens: true),
            name: "Forms"
        ).Content!.Object;
        for (int i = 1; i <= count; i++)
        {
            var question = Manager.Questions[i];
            var form = Kit.Picture(list, "Plate_Well", Frame.At(Frame.Top, 0, 0, 100, 100), question.ConsentGroup.ToString()).Object;
            form.Add(Layout.Column(12, side: 20, top: 18, bottom: 20, widens: true, fits: true));
            Kit.Text(form, $"{i}/{count}  {question.Title}", Frame.At(Frame.Top, 0, 0, 100, 46), 34, Kit.Gold, Frame.Left);
            Kit.Paragraph(form, question.Info, 100, 25, Kit.Pale, Frame.Left);
            Kit.Paragraph(form, question.Prompt, 100, 27, Kit.Light, Frame.Left);
            ConsentChoice.Create(form, Frame.At(Frame.Top, 0, 0, 100, 78), question, Manager.Texts, Check);
        }
    }

    /// <summary>An empty card with a title, the way on and the way to more information.</summary>
    SceneObject Clear(string title, float height)
    {
        Page.DestroyChildrenNow();
        var card = Kit.Picture(Page, "Plate_Parchment", Frame.Sized(CardWidth, height), "Card").Object;
        Kit.Text(card, title, Frame.Above(80, -34, Side), 54, Kit.Gold, name: "Title");
        var place = Frame.At(Frame.Bottom, 145, 34, 270, ButtonHeight);
        _next = Kit.IconButton(card, "Button_Green", place, "Check", GoOn, "Next");
        Kit.Button(
            card,
            "Button_Blue",
            Frame.At(Frame.Bottom, -145, 34, 270, ButtonHeight),
            Manager.Texts["consent.moreinfo"],
            34,
            () => Manager.ShowPrivacyPolicy(_isAgePage ? KorvexConsentGroup.Age : KorvexConsentGroup.Unknown),
            "MoreInfo"
        );
        Check();
        return card;
    }

    /// <summary>The way on opens with the last answer.</summary>
    void Check() =>
        _next.IsInteractable = Manager
            .Questions.Skip(_isAgePage ? 0 : 1)
            .Take(_isAgePage ? 1 : int.MaxValue)
            .All(question => question.ConsentState != KorvexConsentState.Unknown);

    void GoOn()
    {
        if (_isAgePage && Manager.GoesOnAfterAge())
        {
            ShowForms();
            return;
        }
        WorldInfo.UISystemController?.PopMenu();
        Manager.GameConsentFlowComplete();
    }
}
