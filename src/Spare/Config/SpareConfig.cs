/*
 * Adds members to configuration lines and content records through extension blocks, so callers use
 * them as if the types had them. It keeps no state of its own: each answer is worked out from the
 * receiver at the moment of the call. Most members only read, but the two SetIndex methods write
 * into the alert data of their line, and the connect handler may show a message. The naming of
 * lines goes in two steps: RemoteConfigKey picks what is particular to a line by its type, and
 * GetRemoteConfigKey joins that to the keyword.
 */
namespace Zephyrine;

/// <summary>Questions to configuration lines and content that only tools ask.</summary>
public static class SpareConfig
{
    extension(ABTestConfigData test)
    {
        /// <summary>Whether the groups of the test are compared by this event.</summary>
        public bool IsEventAConversionEvent(string name) => test.ConversionEvents.Contains(name);

        // A user for whom the test gives no group definition is in no group: the null from the
        // lookup equals no number, so the answer is false.
        public bool IsIDInTestGroup(int userId, int groupId) => test.GetTestGroupDefinitionForUserID(userId)?.GroupID == groupId;
    }

    /// <summary>
    /// A type without an arm in RemoteConfigKey gets an empty key, and GetRemoteConfigKey then
    /// returns the bare keyword. A new keyword with several lines therefore needs its own arm, or
    /// its lines all share one name. An AdsConfigData line ends in "_Runs".
    /// </summary>
    extension(ConfigData line)
    {
        // Read from the attribute on the runtime type, so a line held as ConfigData still gives
        // the code of its actual class.
        public int ErrorCode => LineAttribute.Of(line.GetType()).ErrorCode;

        /// <summary>What tells lines of the same keyword apart; empty for keywords with a single line.</summary>
        public string RemoteConfigKey =>
            line switch
            {
                FeatureStateConfigData feature => feature.FeatureName ?? "",
                ABTestConfigData test => Stored.TextOf(test.TestID),
                AdsConfigData => "Runs",
                DeviceConfigData device => device.ConfigurationName ?? "",
                ChestConfigData chest => chest.ID ?? "",
                DealConfigData deal => Stored.TextOf(deal.DealDataInstance.DealId),
                CharacterBundleConfigData character => Stored.TextOf(character.BundleInfo.CharacterID),
                CharacterAttachmentBundleConfigData hat => Stored.TextOf(hat.BundleInfo.AttachmentId),
                CoinSetBundleConfigData coins => Stored.TextOf(coins.BundleInfo.CoinSetId),
                CollectablesCategoryBundleConfigData category => Stored.TextOf(category.BundleInfo.ID),
                CollectablesCategoryPageBundleConfigData page => Stored.TextOf(page.BundleInfo.ID),
                CharacterPetBundleConfigData pet => Stored.TextOf(pet.BundleInfo.PetId),
                HUDBundleConfigData theme => Stored.TextOf(theme.BundleInfo.HUDId),
                HUDOverrideConfigData theme => Stored.TextOf(theme.HUDId),
                HUDRegionOverrideConfigData theme => Stored.TextOf(theme.RegionId),
                WebTextureBundleConfigData picture => picture.BundleInfo.BundleName,
                RegionBundleConfigData region => Stored.TextOf(region.BundleInfo?.RegionID),
                RegionDisplayConfigData region => Stored.TextOf(region.RegionID),
                RegionChallengeDownloadConfigData challenge => Stored.TextOf(challenge.DownloadData.ChallengeGuid),
                ProductConfigData product => product.ProdData.ProductId.Replace(DefaultProducts.Prefix, ""),
                PromoPopupConfigData or SocialEventConfigData => Stored.TextOf(line.Index),
                PowerupChargeRewardedAdConfigData => line.Keyword,
                HarmonyTutorialSequenceConfigData lesson => lesson.HarmonyTutorialSequence.TutorialTriggerAction.ToString(),
                _ => "",
            };

        /// <summary>The name under which a service for remote configuration would keep the line.</summary>
        public string GetRemoteConfigKey() => line.RemoteConfigKey is { Length: > 0 } key ? $"{line.Keyword}_{key}" : line.Keyword;
    }

    extension(PromoPopupConfigData popup)
    {
        // Writes the ID of the alert data, while RemoteConfigKey reads Index from the line itself.
        public void SetIndex(int index) => popup.AlertData.ID = index;
    }

    extension(SocialEventConfigData message)
    {
        public void SetIndex(int index) => message.AlertData.ID = index;
    }

    extension(RegionOfferConfigData offer)
    {
        // Not held at zero: two hours after the end date this gives minus two hours. The end date
        // is measured against the local clock.
        public TimeSpan GetRemainingTime() => offer.endDate - Time.LocalNow;
    }

    /// <summary>
    /// The order of WallsList decides when several walls are on.
    /// </summary>
    extension(OfferWallConfigData walls)
    {
        /// <summary>The first offer wall that is switched on.</summary>
        public WallConfigData? GetActiveOfferWall() => walls.WallsList.Find(wall => wall.IsEnabled);
    }

    extension(SocialRewardsConfigData)
    {
        /// <summary>Without a network the player hears why nothing happens.</summary>
        public static void OnFacebookConnectClicked()
        {
            // Without a UI controller the message is dropped silently.
            if (!KorvexNetworkHelper.CheckNetworkStatus())
                WorldInfo.UISystemController?.Tell("连接丢失", $"请检查您的网络连接\n错误码: {KorvexNetworkHelper.NotConnectedCode}");
        }
    }

    /// <summary>
    /// Offered on any Record, so types not named here, such as ZP1_KorvexDateRequirements, get the
    /// plain "Requirements".
    /// </summary>
    extension(Record requirements)
    {
        /// <summary>The name of a record of requirements, for tools.</summary>
        public string GetDescription() =>
            requirements switch
            {
                KorvexSystemRequirements => "System Requirements",
                KorvexLocaleRequirements => "Locale Requirements",
                KorvexDateRequirements => "Date Requirements",
                KorvexABTestingRequirements => "AB Testing Requirements",
                GameRequirements => "Game Requirements",
                _ => "Requirements",
            };
    }

    extension(RegionBundleInfo info)
    {
        /// <summary>Whether the other record announces newer content than this one.</summary>
        public bool IsBundleInfoNewer(RegionBundleInfo? other)
        {
            if (other is null)
                return false;
            // Either sign is enough, and this comes before the check for fewer zones: version 5
            // against 4 counts as newer even with fewer zones.
            if (info.BundleVersion < other.BundleVersion || info.ZoneBundles.Count < other.ZoneBundles.Count)
                return true;
            if (info.ZoneBundles.Count > other.ZoneBundles.Count)
                return false;
            // The zone counts are equal here. Zones are paired by ID, not by place: zone 7 at
            // version 3 here and 4 there gives true, while an ID found on one side only decides
            // nothing.
            return info.ZoneBundles.Exists(mine =>
                other.ZoneBundles.Exists(its => its.ZoneID == mine.ZoneID && its.BundleVersion > mine.BundleVersion)
            );
        }
    }
}
