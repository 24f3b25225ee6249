/*
 * Builds the views of the privacy questions, their summary and the settings. Travel sets the
 * locale and the policy's address before the flow starts, Ask starts the flow, and Press or Answer
 * then work the buttons of a menu or a dialog. Show in MenuViews runs these steps in that order.
 */
using Zephyrine;

namespace Studio;

/// <summary>What players are asked about their privacy, and where they change their minds.</summary>
static class ConsentViews
{
    public static IEnumerable<View> All =>
        [
            new("consent-age", content => MenuViews.Show(content, Ask, before: () => Travel("de_DE"))),
            new("consent-forms", content => MenuViews.Show(content, Ask, () => Press("GivesConsent", "Next"), () => Travel("de_DE"))),
            new("consent-forms-done", content =>
                MenuViews.Show(content, Ask, () => Press("GivesConsent", "Next", "Informed", "NoConsent"), () => Travel("de_DE"))
            ),
            new("consent-question", content => MenuViews.Show(content, Ask, before: () => Travel("zh_DE"))),
            new("consent-summary", Sum),
            new("consent-page", content => MenuViews.Show(
                    content,
                    Ask,
                    static () => Answer(UIDialogWidget.DialogChoice.CenterButton),
                    static () =>
                    {
                        // Travel also writes PrivacyPolicyURL, so the assignment below must follow
                        // it; the other way round Travel's address would stand.
                        Travel("zh_DE");
                        ConfigData.Latest<PrivacyConfigData>().PrivacyConfigInfo.PrivacyPolicyURL = "";
                    }
                )),
            new("consent-settings", content =>
                MenuViews.Show(content, static () => MenuViews.Ui.PushMenu("FE_Settings"), before: () => Travel("de_DE"))
            ),
        ];

    /// <summary>Sets the player's language, and the address of the privacy policy on the web.</summary>
    static void Travel(string locale)
    {
        // Language and country are set together: zh_DE is Chinese in Germany, de_DE German in
        // Germany. The flow must not have started yet.
        KorvexPrivacyManager.GetInstance().Locale = KorvexLocaleInfo.FromSystem(locale);
        ConfigData.Latest<PrivacyConfigData>().PrivacyConfigInfo.PrivacyPolicyURL = "https://example.org/privacy/privacy-policy-app.html";
    }

    static void Ask()
    {
        // Clears the front end first, so that no menu stays open beneath the questions.
        MenuViews.Ui.CloseMenus(UIMenuSet.FrontEnd);
        PrivacyManager.Instance.StartPrivacyFlow(null, inReconsent: false);
    }

    /// <summary>
    /// The buttons bear the names of the enum's members, so RightButton finds the object
    /// "RightButton". Without an open dialog this throws.
    /// </summary>
    static void Answer(UIDialogWidget.DialogChoice choice) =>
        World.Current.Find<ZPUIManager>()!.ActiveDialog!.Object.Find(choice.ToString())!.Get<Button>()!.Press();

    /// <summary>All questions were answered, one after the other.</summary>
    static IEnumerator<Wait> Sum(string content)
    {
        for (var steps = MenuViews.Show(content, Ask, before: static () =>
            {
                Travel("zh_DE");
                // Set before Ask, so that the flow starts with it.
                ConfigData.Latest<PrivacyFlowConfigData>().SystemConfirmAll = true;
            }); steps.MoveNext(); )
            yield return steps.Current;
        for (int i = 0; i < 3; i++)
        {
            // Looks up the active dialog anew each time. The pause lets the next question take the
            // place of the last.
            Answer(UIDialogWidget.DialogChoice.RightButton);
            yield return Wait.Seconds(0.6f);
        }
    }

    /// <summary>
    /// Presses in the given order with no wait between, so a page must already show its buttons
    /// when the press before it returns.
    /// </summary>
    static void Press(params string[] buttons)
    {
        foreach (string button in buttons)
            MenuViews.Press(button);
    }
}
