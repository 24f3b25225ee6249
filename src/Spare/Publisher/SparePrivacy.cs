namespace Zephyrine;

/// <summary>What settings pages and tools may ask about a player's consent.</summary>
public static class SparePrivacy
{
    extension(KorvexPrivacyManager privacy)
    {
        /// <summary>Sets one answer, apart from the questions at the start.</summary>
        public void SetConsentState(KorvexConsentGroup group, KorvexConsentState state) => privacy.SetConsentStates([(group, state)]);

        public bool IsConsentKnown(KorvexConsentGroup group) =>
            privacy.File.PrivacyInfo.GetConsentState(group) != KorvexConsentState.Unknown;

        public bool IsOfKnownAge() => privacy.IsConsentKnown(KorvexConsentGroup.Age);
    }

    extension(KorvexPrivacyManager)
    {
        /// <summary>All groups of which a player has to hear, or which he has to allow.</summary>
        public static List<KorvexConsentGroup> GetConsentGroupsThatRequireConsent() =>
            [
                .. ConfigData
                    .Latest<PrivacyConfigData>()
                    .PrivacyConfigInfo.ConsentGroupConsentTypes.Where(static group =>
                        group.Value is KorvexConsentType.Inform or KorvexConsentType.Consent
                    )
                    .Select(static group => group.Key),
            ];

        /// <summary>Only some telephones ask their owner whether programs may track him.</summary>
        public static int GetAuthorizationStatus() => -1;

        /// <summary>Answers at once.</summary>
        public static void RequestTrackingAuthorization(Action<int> completed) => completed(KorvexPrivacyManager.GetAuthorizationStatus());
    }
}
