namespace Zephyrine;

/// <summary>What a message is about, as those who read the events know it.</summary>
public enum AlertMessageType
{
    None,
    ZPCrossPromo,
    GiveCurrency,
    NewChallenge,
    NewGameCenterChallenge,
    PlayGameServicesReminder,
    NewDeal,
    RegionChallengeReward,
    RegionChallengeFallTier,
    RegionChallengePlayerNag,
    GivePower,
    NewFeatureCallout,
    IntelligentTip,
    Information,
}
