/*
 * Leads the player through the questions of PrivacyManager, where the first is the age and the
 * rest become forms. OnActive shows the age page, and GoOn either moves to the forms or closes the
 * menu and reports the flow as complete. Both pages are built by Clear and AddAnswers, and taps
 * write straight into the questions. Check reads these states again after each tap to open or shut
 * the way on. _isAgePage decides which questions count, so it has to be set before a page is
 * built.
 */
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

    /// <summary>
    /// Belongs to the present card: Clear replaces it with each page, and it is null until the
    /// first one.
    /// </summary>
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

    /// <summary>
    /// Overridden with nothing in it, so that the back button does not close the page.
    /// </summary>
    public override void OnBackButtonPressed() { }

    void ShowAge()
    {
        // Must come before Clear, whose call to Check picks its questions by this flag.
        _isAgePage = true;
        var question = Manager.Questions[0];
        var card = Clear(question.Title, 920);
        var runner = CharacterManager.RunningCharacterData;
        var frame = Kit.Picture(card, "Plate_Sky", Frame.At(Frame.Top, 0, -130, 300, 300), "Portrait").Object;
        var portrait = Kit.Model(frame, Frame.Fill(6, 6, 6, 6), share: 0);
        (portrait.Heading, portrait.Height, portrait.Middle) = (168, 1.5f, 1.35f);
        // The runner may be null here; the "!" relies on Show giving no figure when it gets no
        // prefab.
        if (portrait.Show(runner?.MenuDataPrefab) is { } figure)
            Mannequin.Dress(figure, runner!.CharacterId);
        Kit.Text(card, question.Info, Frame.Above(120, -450, Side), 28, Kit.Quiet, wraps: true);
        Kit.Text(card, question.Prompt, Frame.Above(80, -580, Side), 36, Kit.Quiet, wraps: true);
        AddAnswers(card, Frame.Above(ButtonHeight, -670, Side), question);
    }

    void ShowForms()
    {
        _isAgePage = false;
        int count = Manager.Questions.Count - 1;
        // Three forms make a card of 260 + 900 = 1160; four would need 1460 and are held at 1180.
        var card = Clear(Manager.Texts["consent.playerprivacy"], MathF.Min(HighestCard, 260 + FormHeight * count));
        var place = Frame.Fill(Side - 12, 150, Side - 12, 130);
        var list = Kit.List(card, place, Layout.Column(18, widens: true), name: "Forms").Content!.Object;
        // Starts at 1 to pass over the age. With four questions the forms are numbered 1/3 to 3/3.
        for (int i = 1; i <= count; i++)
        {
            var question = Manager.Questions[i];
            var form = Kit.Picture(list, "Plate_Well", Frame.At(Frame.Top, 0, 0, 100, 100), question.ConsentGroup.ToString()).Object;
            form.Add(Layout.Column(12, side: 20, top: 18, bottom: 20, widens: true, fits: true));
            Kit.Text(form, $"{i}/{count}  {question.Title}", Frame.At(Frame.Top, 0, 0, 100, 46), 34, Kit.Gold, Frame.Left);
            Kit.Paragraph(form, question.Info, 100, 25, Kit.Pale, Frame.Left);
            Kit.Paragraph(form, question.Prompt, 100, 27, Kit.Light, Frame.Left);
            AddAnswers(form, Frame.At(Frame.Top, 0, 0, 100, 78), question);
        }
    }

    /// <summary>An empty card with a title, the way on and the way to more information.</summary>
    SceneObject Clear(string title, float height)
    {
        Page.DestroyChildrenNow();
        var card = Kit.Picture(Page, "Plate_Parchment", Frame.Sized(CardWidth, height), "Card").Object;
        Kit.Text(card, title, Frame.Above(80, -34, Side), 54, Kit.Gold, name: "Title");
        Frame left = Frame.At(Frame.Bottom, -145, 34, 270, ButtonHeight),
            right = Frame.At(Frame.Bottom, 145, 34, 270, ButtonHeight);
        _next = Kit.IconButton(card, "Button_Green", right, "Check", GoOn, "Next");
        Kit.Button(card, "Button_Blue", left, Manager.Texts["consent.moreinfo"], size: 34, name: "MoreInfo", clicked: () =>
            Manager.ShowPrivacyPolicy(_isAgePage ? KorvexConsentGroup.Age : KorvexConsentGroup.Unknown)
        );
        // Needs _next, so it follows the button. A page whose questions are all answered already
        // starts with the way on open, and so does one without questions, since All is true for an
        // empty sequence.
        Check();
        return card;
    }

    /// <summary>The answers to one question, of which the player taps one; until the page is confirmed he may change his mind.</summary>
    void AddAnswers(SceneObject parent, Frame frame, PrivacyManager.QuestionData question)
    {
        (KorvexConsentState State, string Text)[] answers = question.Inform
            ? [(KorvexConsentState.Informed, "consent.informed")]
            : [(KorvexConsentState.NoConsent, "consent.no"), (KorvexConsentState.GivesConsent, "consent.yes")];
        var row = Kit.Node(parent, "Answers", frame);
        // The handlers share this list. It is still filling when they are made, but holds all the
        // plates by the time one is tapped.
        List<(KorvexConsentState State, Picture Plate)> plates = [];
        foreach (var (i, (state, text)) in answers.Index())
        {
            float share = 1f / answers.Length;
            Frame place = new(new(i * share, 0), new((i + 1) * share, 1), Frame.Middle, default, new(-14, 0));
            var button = Kit.Button(row, "Button_Wood", place, Manager.Texts[text], size: 36, name: state.ToString(), clicked: () =>
            {
                // Unlike the counter of a for loop, state is a fresh variable in each round of
                // foreach, so the handler can capture it directly. It also serves to find the
                // tapped plate, as the states within one question differ.
                question.ConsentState = state;
                foreach (var (other, plate) in plates)
                    Kit.SetChosen(plate, other == state);
                Check();
            });
            plates.Add((state, (Picture)button.Face!));
        }
    }

    /// <summary>The way on opens with the last answer.</summary>
    void Check() =>
        _next.IsInteractable = (_isAgePage ? Manager.Questions.Take(1) : Manager.Questions.Skip(1)).All(static question =>
            question.ConsentState != KorvexConsentState.Unknown
        );

    void GoOn()
    {
        // GoesOnAfterAge is asked on the age page alone; if it says no, the forms are skipped and
        // the flow ends here.
        if (_isAgePage && Manager.GoesOnAfterAge())
        {
            ShowForms();
            return;
        }
        // The menu is popped before completion is reported, and the report is made even when there
        // is no UI controller.
        WorldInfo.UISystemController?.PopMenu();
        Manager.GameConsentFlowComplete();
    }
}
