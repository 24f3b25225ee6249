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
        Write(card, question.Info, Frame.Above(120, -450, Side), 28);
        Write(card, question.Prompt, Frame.Above(80, -580, Side), 36);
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
            new Layout { Gap = new(0, 18), Widens = true },
            name: "Forms"
        ).Content!.Object;
        for (int i = 1; i <= count; i++)
        {
            var question = Manager.Questions[i];
            var form = Kit.Picture(list, "Plate_Well", Frame.At(Frame.Top, 0, 0, 100, 100), question.ConsentGroup.ToString()).Object;
            form.Add(Layout.Column(12, side: 20, top: 18, bottom: 20, widens: true, fits: true));
            Kit.Text(form, $"{i}/{count}  {question.Title}", Frame.At(Frame.Top, 0, 0, 100, 46), 34, Kit.Gold, Frame.Left);
            Write(form, question.Info, Frame.At(Frame.Top, 0, 0, 100, 40), 25, Kit.Pale)
                .Object.Add(new TextFit { Width = false, Height = true });
            Write(form, question.Prompt, Frame.At(Frame.Top, 0, 0, 100, 40), 27, Kit.Light)
                .Object.Add(new TextFit { Width = false, Height = true });
            ConsentChoice.Create(form, Frame.At(Frame.Top, 0, 0, 100, 78), question, Manager.Texts, Check);
        }
    }

    /// <summary>An empty card with a title, the way on and the way to more information.</summary>
    SceneObject Clear(string title, float height)
    {
        Page.DestroyChildrenNow();
        var card = Kit.Picture(Page, "Plate_Parchment", Frame.At(Frame.Middle, 0, 0, CardWidth, height), "Card").Object;
        Kit.Text(card, title, Frame.Above(80, -34, Side), 54, Kit.Gold, name: "Title");
        var place = Frame.At(Frame.Bottom, 145, 34, 270, ButtonHeight);
        _next = Kit.Button(card, "Button_Green", place, icon: "Check", clicked: GoOn, name: "Next");
        Kit.Button(
            card,
            "Button_Blue",
            Frame.At(Frame.Bottom, -145, 34, 270, ButtonHeight),
            Manager.Texts["consent.moreinfo"],
            size: 34,
            clicked: () => Manager.ShowPrivacyPolicy(_isAgePage ? KorvexConsentGroup.Age : KorvexConsentGroup.Unknown),
            name: "MoreInfo"
        );
        Check();
        return card;
    }

    static Label Write(SceneObject parent, string text, Frame frame, float size, Lettering? look = null)
    {
        var label = Kit.Text(parent, text, frame, size, look ?? Kit.Quiet, look is null ? Frame.Middle : Frame.Left);
        label.Wraps = true;
        return label;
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
