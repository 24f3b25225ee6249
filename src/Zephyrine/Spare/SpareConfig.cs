namespace Zephyrine;

/// <summary>Questions to configuration lines and content that only tools ask.</summary>
public static class SpareConfig
{
    extension(ABTestConfigData test)
    {
        /// <summary>By this event the groups are compared.</summary>
        public bool IsEventAConversionEvent(string name) => test.ConversionEvents.Contains(name);
    }

    extension(ConfigData line)
    {
        public int ErrorCode => LineAttribute.Of(line.GetType()).ErrorCode;
    }

    extension(Record requirements)
    {
        /// <summary>What tools call a record of requirements.</summary>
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
            if (info.BundleVersion < other.BundleVersion || info.ZoneBundles.Count < other.ZoneBundles.Count)
                return true;
            if (info.ZoneBundles.Count > other.ZoneBundles.Count)
                return false;
            return info.ZoneBundles.Exists(mine =>
                other.ZoneBundles.Exists(its => its.ZoneID == mine.ZoneID && its.BundleVersion > mine.BundleVersion)
            );
        }
    }
}
