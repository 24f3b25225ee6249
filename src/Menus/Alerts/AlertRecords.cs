namespace Zephyrine;

/// <summary>How much time lies between alerts, and a few switches of the title screen.</summary>
[Line("PromoConfig", 30, 1238)]
public sealed class PromoConfigData : ConfigData
{
    /// <summary>Names the cooldown between any two alerts; the others have the names of priorities.</summary>
    public const string GlobalCooldown = "Global";

    [Key("S")]
    public bool SyncCooldowns = true;

    [Key("CCA")]
    public bool ChainCriticalAlerts = true;

    [Key("CI", IsIdle = true)]
    public bool CooldownOnInstall = true;

    /// <summary>Seconds.</summary>
    [Key("CID", IsIdle = true)]
    public int CooldownOnInstallDuration = 86400;

    [Key("NBSEK")]
    public bool NoticeBoardSystemEnabled;

    [Key("TSCRTEDK")]
    public bool TitleScreenCharacterRTEnabled;

    /// <summary>Gigabytes.</summary>
    [Key("MRRTS3DMK")]
    public float MinRAMToShowCharacterModelInGB;

    [Key("AC", Always = true)]
    public Dictionary<string, Cooldown> AlertQueueCooldowns = [];
}

/// <summary>A message to players. Its number stands first in the line: players see each number once, and only rising ones.</summary>
[Line("PROMO2", -1, 1239, OldKeyword = "PROMO_1.29")]
public sealed class PromoPopupConfigData : WrappedConfigData<Alert_ZPCrossPromo>
{
    public Alert_ZPCrossPromo AlertData => Body;
    public override int Index => Body.ID;
}

/// <summary>The screen that greets players for a while, with buttons to other screens.</summary>
[Line("WelcomeScreen", 32, 1262)]
public sealed class WelcomeScreenConfigData : ConfigData
{
    [Key("BS")]
    public WelcomeScreenButtonSize ButtonSize = WelcomeScreenButtonSize.Small;

    [Key("BI")]
    public List<WelcomeScreenButtonConfigData> ButtonInfos = [];

    [Key("WSSD")]
    public DateTime StartDate = KorvexDateTimeHelper.KorvexMinDateTime;

    [Key("WSED")]
    public DateTime ExpirationDate = KorvexDateTimeHelper.KorvexMinDateTime;

    public bool IsActive(DateTime date) => StartDate <= date && date <= ExpirationDate;
}

/// <summary>One button of the welcome screen.</summary>
public sealed class WelcomeScreenButtonConfigData : Record
{
    [Key("SN")]
    public string ScreenName = "";

    /// <summary>Handed to that screen.</summary>
    [Key("SD")]
    public Dict ScreenData = [];

    [Key("TN")]
    public string TextureName = "";

    [Key("IST", IsIdle = true)]
    public bool IsShippedTexture;

    [Key("BSD")]
    public DateTime StartDate = KorvexDateTimeHelper.KorvexMinDateTime;

    [Key("BED")]
    public DateTime ExpirationDate = KorvexDateTimeHelper.KorvexMinDateTime;

    /// <summary>Shown while there is no picture.</summary>
    [Key("FT")]
    public string FallbackText = "";

    /// <summary>A date that is not set limits nothing.</summary>
    public bool IsActive(DateTime date) =>
        (!KorvexDateTimeHelper.IsDateTimeValid(StartDate) || StartDate <= date)
        && (!KorvexDateTimeHelper.IsDateTimeValid(ExpirationDate) || date <= ExpirationDate);
}

/// <summary>A message about an event, in the form of <see cref="PromoPopupConfigData"/>.</summary>
[Line("SOCIAL_EVENT", -1, 1239, OldKeyword = "SOCIALEVENT_1.29", IsUnread = true)]
public sealed class SocialEventConfigData : WrappedConfigData<Alert_ZPCrossPromo>
{
    public Alert_ZPCrossPromo AlertData => Body;
    public override int Index => Body.ID;
}
