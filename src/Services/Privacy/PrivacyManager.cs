using static Zephyrine.UIDialogWidget;

namespace Zephyrine;

/// <summary>
/// Asks the player about his privacy: before his first game where the law requires it, and when he opens the questions from the settings.
/// Every way through them ends in one place, from which the game goes on.
/// </summary>
public sealed class PrivacyManager : Component
{
    /// <summary>One question, and what the player answered.</summary>
    public sealed class QuestionData(KorvexConsentGroup group, ConsentTexts texts)
    {
        public KorvexConsentGroup ConsentGroup => group;
        public string Title { get; } = Strings.Say(texts[$"consent.{group.ToString().ToLowerInvariant()}.title"]);
        public string Info { get; } = Strings.Say(texts[$"consent.{group.ToString().ToLowerInvariant()}.info"]);

        /// <summary>The question's text, in which "{0}" stands for the age from which players may answer themselves.</summary>
        public string Prompt { get; } =
            Strings
                .Say(texts[$"consent.{group.ToString().ToLowerInvariant()}.prompt"])
                .Replace("{0}", Stored.TextOf(ConfigData.Latest<PrivacyConfigData>().PrivacyConfigInfo.AgeOfConsent));

        /// <summary>Whether the player is only informed, and has nothing to answer.</summary>
        public bool Inform => KorvexPrivacyManager.GetConsentType(group) == KorvexConsentType.Inform;
        public KorvexConsentState ConsentState { get; set; } = KorvexConsentState.Unknown;
    }

    static readonly PerGame<PrivacyManager> _instance = new(SceneObject.CreateKept<PrivacyManager>);

    public static PrivacyManager Instance => _instance.Value;

    Action? _completed;
    bool _wasReady,
        _isReconsenting,
        _isAnswered,
        _showsMoreInfo;
    KorvexConsentState _answer;

    static KorvexPrivacyManager Keeper => KorvexPrivacyManager.GetInstance();
    static PrivacyFlowConfigData Flow => ConfigData.Latest<PrivacyFlowConfigData>();
    static bool IsFeatureOn => FeatureManager.FeatureStatesFullyLoaded && FeatureManager.IsFeatureEnabled(KorvexPrivacyManager.FeatureName);

    /// <summary>Whether the questions are open: other dialogs wait until they are done.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>The texts of the open questions.</summary>
    public ConsentTexts Texts { get; private set; } = null!;

    /// <summary>The open questions. The first asks for the player's age, on which the others depend.</summary>
    public List<QuestionData> Questions { get; private set; } = [];

    /// <summary>Whether the settings offer the questions.</summary>
    public static bool CanReconsent => IsFeatureOn && Keeper.IsConsentRequiredForCountry;
    public static bool HasPrivacyPolicy => KorvexPrivacyManager.GetPrivacyPolicyURL("", "", KorvexConsentGroup.Unknown).Length > 0;

    /// <summary>Call it when the game is ready to be played: asks what must be asked, then goes on.</summary>
    public void OnGameReady(Action proceed)
    {
        bool isFirst = !_wasReady;
        _wasReady = true;
        if (isFirst && IsFeatureOn)
        {
            Keeper.Initialize();
            if (Keeper.ShouldShowConsentFlow())
            {
                StartPrivacyFlow(proceed, inReconsent: false);
                return;
            }
        }
        proceed();
    }

    /// <param name="inOnComplete">Called exactly once, whatever happens.</param>
    /// <param name="inReconsent">The player has opened the questions himself.</param>
    public void StartPrivacyFlow(Action? inOnComplete, bool inReconsent)
    {
        _completed += inOnComplete;
        if (IsOpen)
            return;
        IsOpen = true;
        _isReconsenting = inReconsent;
        _isAnswered = false;
        Keeper.Initialize();
        Run(Converse());
    }

    /// <summary>The player has answered the last question.</summary>
    public void GameConsentFlowComplete() => _isAnswered = true;

    IEnumerator<Wait> Converse()
    {
        try
        {
            Reports.Send("BeginPrivacyConsentFlow");
            ConsentTexts? texts = null;
            yield return Run(ConsentTexts.Load(Keeper.Locale.LanguageCode, insists: !_isReconsenting, found => texts = found));
            if (texts is null)
            {
                if (_isReconsenting)
                    WorldInfo.UISystemController?.Tell(
                        "Request Failed",
                        "Unable to perform request at this time please try again later",
                        "Okay"
                    );
                yield break;
            }
            var groups = ConfigData.Latest<PrivacyConfigData>().PrivacyConfigInfo.MainConsentFlowGroups;
            (Texts, Questions) = (
                texts,
                [.. groups.Prepend(KorvexConsentGroup.Age).Distinct().Select(group => new QuestionData(group, texts))]
            );
            (Keeper.File.ConsentLanguage, Keeper.File.ConsentTextVersion) = (texts.Language, Stored.TextOf(texts.Version));
            // The page fits its texts in one language only; dialogs fit any.
            bool asksOneByOne = _showsMoreInfo = texts.Language != ConsentTexts.DefaultLanguage || Flow.ForceSystemDialogue;
            if (asksOneByOne)
                yield return Run(AskOneByOne());
            else
            {
                // Loading newer texts takes time, and the player may be in a run by now: wait until it has ended.
                WorldInfo.UISystemController?.Wait(static () => WorldInfo.UISystemController?.PushMenu("FE_PrivacyDialogs"));
                yield return Wait.Until(() => _isAnswered);
            }
            // If an error has ended the questions, nothing was answered.
            if (!_isAnswered)
                yield break;

            bool isOfAge = Questions[0].ConsentState == KorvexConsentState.GivesConsent;
            Keeper.SetMainConsentFlowStates(isOfAge, Questions.Skip(1).Select(question => (question.ConsentGroup, question.ConsentState)));
            if (!isOfAge && Flow.ShowUnderAgeInfo)
                yield return Tell("consent.underage.title", "consent.underage.inform");
            // After dialogs, this is shown only to players who were asked more than their age.
            else if (
                Flow.InformReconsentEnabled
                && (asksOneByOne ? GoesOnAfterAge() && (!_isReconsenting || Flow.SystemConfirmAll) : !_isReconsenting)
            )
                yield return Tell("consent.reconsent.title", "consent.reconsent.info");
            if (!_isReconsenting)
                yield break;
            _showsMoreInfo = false;
            yield return Ask(
                Texts["consent.restart.title"],
                [Texts["consent.restart.info"]],
                Texts["consent.restart.close"],
                Texts["consent.restart.later"]
            );
            if (_answer == KorvexConsentState.GivesConsent)
                World.Current.Quit();
        }
        finally
        {
            if (!IsDestroyed)
                Finish();
        }
    }

    void Finish()
    {
        Reports.Send("EndPrivacyConsentFlow");
        (IsOpen, Questions) = (false, []);
        var completed = _completed;
        _completed = null;
        completed?.Invoke();
    }

    /// <summary>Applies the player's age; false when there is no further question.</summary>
    public bool GoesOnAfterAge()
    {
        if (Questions[0].ConsentState != KorvexConsentState.GivesConsent)
            return false;
        if (_isReconsenting || Keeper.GetRegulationType() != KorvexRegulationType.CCPA)
            return Questions.Count > 1;
        // Under this law the game may begin with all switched on, as long as the player can switch it off.
        foreach (var question in Questions.Skip(1))
            question.ConsentState = KorvexConsentState.GivesConsent;
        return false;
    }

    // Questions as dialogs

    IEnumerator<Wait> AskOneByOne()
    {
        bool isSure = false;
        while (!isSure)
        {
            var age = Questions[0];
            yield return Ask(age.Title, [age.Prompt], Texts["consent.yes"], Texts["consent.no"], age.ConsentGroup);
            age.ConsentState = _answer;
            if (!GoesOnAfterAge())
                break;
            foreach (var question in Questions.Skip(1))
            {
                yield return question.Inform
                    ? Ask(question.Title, [question.Info, question.Prompt], Texts["consent.informed"], "", question.ConsentGroup)
                    : Ask(
                        question.Title,
                        [question.Info, question.Prompt],
                        Texts["consent.yes"],
                        Texts["consent.no"],
                        question.ConsentGroup
                    );
                question.ConsentState = question.Inform ? KorvexConsentState.Informed : _answer;
            }
            if (!Flow.SystemConfirmAll)
                break;
            yield return Ask(
                Texts["consent.confirmation.title"],
                [
                    .. Questions
                        .Where(question => KorvexPrivacyManager.GetConsentType(question.ConsentGroup) == KorvexConsentType.Consent)
                        .Select(Sum),
                ],
                Texts["consent.yes"],
                Texts["consent.no"]
            );
            isSure = _answer == KorvexConsentState.GivesConsent;
        }
        _isAnswered = true;

        string Sum(QuestionData question) =>
            $"{question.Prompt}  {Texts[question.ConsentState == KorvexConsentState.GivesConsent ? "consent.yes" : "consent.no"]}";
    }

    Steps? Tell(string title, string text) => Ask(Texts[title], [Texts[text]], Texts["consent.informed"], "");

    /// <summary>Shows a dialog and waits for one of two buttons; without a text for the second there is only one.</summary>
    /// <param name="group">The group that the question is about. Such a question needs a button; the back key closes all others.</param>
    Steps? Ask(string title, List<string> messages, string yes, string no, KorvexConsentGroup group = KorvexConsentGroup.Unknown)
    {
        _answer = KorvexConsentState.Unknown;
        Show();
        return Run(Listen());

        IEnumerator<Wait> Listen()
        {
            yield return Wait.Until(() => _answer != KorvexConsentState.Unknown);
        }

        void Show() =>
            WorldInfo.UISystemController?.ShowDialog(
                new()
                {
                    TitleText = title,
                    Messages = messages,
                    IsCancelable = group == KorvexConsentGroup.Unknown,
                    AndroidBackButtonDialogChoice = no == "" ? DialogChoice.RightButton : DialogChoice.LeftButton,
                    LeftButtonText = no,
                    LeftCallbackFunc = () => _answer = KorvexConsentState.NoConsent,
                    CenterButtonText = _showsMoreInfo ? Texts["consent.moreinfo"] : "",
                    CenterCallbackFunc = () => ShowPrivacyPolicy(group, Show),
                    CenterButtonImage = Kit.Sprite("Button_Blue"),
                    RightButtonText = yes,
                    RightCallbackFunc = () => _answer = KorvexConsentState.GivesConsent,
                }
            );
    }

    /// <summary>Opens the page that explains more: the publisher's, else the game's own.</summary>
    /// <param name="then">Called when the player has closed the page, or the message that it cannot be opened.</param>
    public void ShowPrivacyPolicy(KorvexConsentGroup group, Action? then = null)
    {
        if (!HasPrivacyPolicy)
            NuvexManager.ShowPage(NuvexManager.UserPrivacy, then);
        else if (KorvexNetworkHelper.CheckNetworkStatus())
        {
            Links.Open(
                KorvexPrivacyManager.GetPrivacyPolicyURL(
                    IsoCodes.LanguageOf(Keeper.Locale.LanguageCode),
                    Keeper.Locale.Country_iso3,
                    group
                ),
                "Web_Privacy"
            );
            then?.Invoke();
        }
        else if (!IsOpen)
            ErrorHandler.ContinueError(ErrorHandler.NetworkGenericNetworkUnavailableError);
        else
            WorldInfo.UISystemController?.Tell(
                Texts["consent.nointernet.title"],
                Texts["consent.nointernet"],
                Texts["consent.informed"],
                then
            );
    }
}
