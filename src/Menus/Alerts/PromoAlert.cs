namespace Zephyrine;

/// <summary>A message of the configuration: for whom it is, what it leads to, and what it gives.</summary>
public sealed class PromoAlert : AlertMessage
{
    const string CharacterKey = "CharacterId",
        RegionKey = "RegionId",
        AdRemovalKey = "product.adremoval",
        Reason = "PromoAward";

    public PromoAlert(Alert_ZPCrossPromo promo)
        : base(promo.ID, AlertMessageType.ZPCrossPromo, promo.Title, promo.Desc, promo.ActionButtonText, promo.DismissButtonText)
    {
        (Promo, Priority) = (promo, promo.Priority);
        if (HasPicture && promo.UseSourceImageSize)
            ImageURL = promo.ImageURL;
        if (promo.SceneName.Length > 0)
            Accepted = Go;
    }

    public Alert_ZPCrossPromo Promo { get; }

    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <summary>
    /// At the start, messages come before the save has told which regions the player owns: until then, conditions about regions hide none
    /// of them.
    /// </summary>
    static bool KnowsRegions => ZPWorldInfo.RegionMgr.Player is not null;

    bool HasGift => Promo is not { CoinReward: <= 0, GemReward: <= 0, RewardList.Count: 0 };

    /// <summary>The player has had its gift, and it leads nowhere.</summary>
    public bool IsUsedUp => HasGift && Accepted is null && ZPAlertManager.Current.HasSeenAlertOnNoticeBoard(this);

    bool IsLink => Promo.SceneName.StartsWith("URL_", StringComparison.Ordinal);

    /// <summary>Nobody loses a gift by a hasty key: only its own button declines it.</summary>
    protected override UIDialogWidget.DialogChoice WayBack => UIDialogWidget.DialogChoice.RightButton;

    /// <summary>A page of the web leads back to the same menu, so only other pages count.</summary>
    protected override bool LeadsAway => Promo.SceneName.Length > 0 && !IsLink;

    public bool IsExpired() => KorvexDateTimeHelper.IsDateTimeValid(Promo.EndDate) && Time.LocalNow >= Promo.EndDate;

    /// <summary>The player has bought meanwhile what it praises.</summary>
    public bool ShouldHideIfAlreadyPurchased() =>
        Promo is { ConditionalAlert: true, AlertConditionType: Alert_ZPCrossPromo.ConditionalAlertType.HideIfPurchased } && OwnsAny();

    /// <summary>May be shown one day: who runs where in which language may change.</summary>
    public bool IsWorthKeeping() => !IsExpired() && !ShouldHideIfAlreadyPurchased();

    /// <summary>Meant for this player as he runs now, and not over.</summary>
    public bool IsValid() =>
        Promo.IsEnabled
        && !IsExpired()
        && Promo.LocaleRequirements.IsValid(KorvexLocaleInfo.OfDevice)
        && IsForWhoIsActive()
        && MeetsCondition;

    bool MeetsCondition =>
        Promo.AlertConditionType switch
        {
            _ when !Promo.ConditionalAlert => true,
            Alert_ZPCrossPromo.ConditionalAlertType.ShowIfPurchased => !KnowsRegions
                || !Promo.ItemData.TryGetValue(RegionKey, out var region)
                || ZPWorldInfo.RegionMgr.IsRegionPurchased(Stored.Int(region)),
            // Gifts that the player has already are no news.
            Alert_ZPCrossPromo.ConditionalAlertType.HideIfPurchased => !ShouldHideIfAlreadyPurchased()
                && (Promo.RewardList.Count == 0 || !Promo.RewardList.TrueForAll(IsOwned)),
            _ => true,
        };

    /// <summary>And for this version of the game.</summary>
    public bool IsMeant => IsValid() && IsForThisVersion();

    public override bool IsActiveAndViewable() =>
        IsMeant
        && (HasGift || !MenuWays.LeadsToClosedRegion(Promo.SceneData))
        && Time.LocalNow >= Promo.StartDate
        && Title.Length > 0
        && Message.Length > 0
        && PositiveButtonText.Length > 0;

    bool IsForThisVersion()
    {
        if (
            ApplicationVersionInfo.FromString(Promo.TargetVersion) is not { } target
            || ApplicationVersionInfo.FromString(GameProfile.BuildVersion) is not { } own
        )
            return true;
        int order = own.CompareTo(target);
        return Promo.TargetType switch
        {
            1 => order == 0,
            2 => order != 0,
            3 => order <= 0,
            4 => order >= 0,
            _ => true,
        };
    }

    /// <summary>The message may be for those who run as some character or in some region, or for all others.</summary>
    bool IsForWhoIsActive()
    {
        int active = Promo.ItemData.GetValueOrDefault("CT") switch
        {
            "Character" => Player.activePlayerCharacter,
            "Region" when KnowsRegions => ZPWorldInfo.RegionMgr.GetActiveRegionId(),
            _ => -1,
        };
        if (active == -1)
            return true;
        bool isNamed = (Promo.ItemData.GetValueOrDefault("IDS") as List<object?> ?? []).Exists(id => Stored.Int(id) == active);
        return Promo.ItemData.GetValueOrDefault("CPT") switch
        {
            "E" => isNamed,
            "NE" => !isNamed,
            _ => true,
        };
    }

    bool OwnsAny() =>
        Promo.ItemData.TryGetValue(CharacterKey, out var character) && Player.IsCharacterPurchased(Stored.Int(character))
        || Promo.ItemData.TryGetValue(RegionKey, out var region) && ZPWorldInfo.RegionMgr.IsRegionPurchased(Stored.Int(region))
        || (Promo.ItemData.ContainsKey("CoinDoubler") || Promo.ItemData.ContainsKey("CoinDouble"))
            && ZPKorvexStoreManager.IsCoinDoublerPurchased()
        || Promo.ItemData.ContainsKey(AdRemovalKey) && Player.IsAdRemovalPurchased();

    bool HasPicture => Promo.AlertType == Alert_ZPCrossPromo.PromoAlertType.ImageDialog;

    protected override UIDialogWidget.UIDialogConfiguration MakeDialog() =>
        !HasPicture
            ? new()
            : new UIImageDialogWidget.UIImageDialogConfiguration
            {
                Messages = [Promo.DescBottom],
                ImageUrl = Promo.ImageURL,
                UseSourceImageSize = Promo.UseSourceImageSize,
            };

    protected override void Accept()
    {
        // The message may be opened again and again, but pays once.
        if (ZPAlertManager.Current.MarkAlertAsSeenOnNoticeBoard(ID))
            Pay();
        base.Accept();
    }

    void Pay()
    {
        // The player's other devices have to know what he has had.
        ZPPersistentData.Instance.SetPendingCloudResolve(inSaveToCloud: true);
        foreach (var (type, amount) in ((RewardType, int)[])[(RewardType.Coins, Promo.CoinReward), (RewardType.Gems, Promo.GemReward)])
        {
            if (amount <= 0)
                continue;
            Player.AwardCurrency(type, amount, Reason);
            AudioManager.Instance?.PlayFX(AudioManager.Effects.cashRegister);
        }
        // One gift stands in for those that the player has already.
        if (Promo.RewardList.Count > 0)
            RewardDataManager.AwardAndShow(
                Promo.RewardTitle,
                Promo.RewardList.Select(reward => IsOwned(reward) && Promo.alternateReward.Count > 0 ? InsteadOf(reward) : reward),
                Reason
            );
    }

    RewardData InsteadOf(RewardData owned)
    {
        var other = Promo.alternateReward[0].Copy();
        DuplicateItemManager.PutInPlaceOf(owned.Type, owned.Value, other);
        return other;
    }

    static bool IsOwned(RewardData reward) => DuplicateItemManager.IsOwnedByPlayer(Player, reward.Type, reward.Value);

    void Go()
    {
        if (IsLink)
            Links.Open(ZPUrlHelper.Fill(Promo.Url, Promo.UrlParameters), "Web_Promo_External");
        else
            MenuWays.Open(Promo.SceneName, Promo.SceneData);
    }
}
