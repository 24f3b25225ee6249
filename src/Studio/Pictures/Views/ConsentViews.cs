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
            new("consent-page", content => MenuViews.Show(
                    content,
                    Ask,
                    static () =>
                        World
                            .Current.Find<ZPUIManager>()!
                            .ActiveDialog!.Object.Find(nameof(UIDialogWidget.DialogChoice.CenterButton))!
                            .Get<Button>()!
                            .Press(),
                    static () =>
                    {
                        Travel("zh_DE");
                        ConfigData.Latest<PrivacyConfigData>().PrivacyConfigInfo.PrivacyPolicyURL = "";
                    }
                )),
            new("consent-settings", content =>
                MenuViews.Show(content, static () => MenuViews.Ui.PushMenu("FE_Settings"), before: () => Travel("de_DE"))
            ),
        ];

    /// <summary>The privacy policy is on the web, too.</summary>
    static void Travel(string locale)
    {
        KorvexPrivacyManager.GetInstance().Locale = KorvexLocaleInfo.FromSystem(locale);
        ConfigData.Latest<PrivacyConfigData>().PrivacyConfigInfo.PrivacyPolicyURL = "https://example.org/privacy/privacy-policy-app.html";
    }

    static void Ask()
    {
        MenuViews.Ui.CloseMenus(UIMenuSet.FrontEnd);
        PrivacyManager.Instance.StartPrivacyFlow(null, inReconsent: false);
    }

    static void Press(params string[] buttons)
    {
        foreach (string button in buttons)
            MenuViews.Press(button);
    }
}
