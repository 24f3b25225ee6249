namespace Zephyrine;

/// <summary>The characters that the player owns, and the one that runs. An outfit is a character of its own.</summary>
public static class OwnedCharacters
{
    /// <summary>The second character, which each player gets at the start: it is not shown as new.</summary>
    const int GiftCharacter = 1;
    const int NoPower = -1;

    /// <summary>Gives a new player his first characters.</summary>
    public static void InitializeCharacterList(this PlayerStats player) =>
        player.Characters = [new() { CharacterId = CharacterManager.DefaultCharacterID, CurrPowerId = PowerStore.GetDefaultPowerID() }];

    public static PlayableCharacter? GetPlayableCharacter(this PlayerStats player, int characterId) =>
        player.Characters.Find(c => c.CharacterId == characterId);

    public static bool IsCharacterPurchased(this PlayerStats player, int characterID) =>
        player.GetPlayableCharacter(characterID) is not null;

    /// <summary>
    /// The character that runs, and that the player dresses. If the player does not own his choice, or this version does not know it, the
    /// last one that ran takes its place, or the first of his list.
    /// </summary>
    public static PlayableCharacter? GetActiveCharacter(this PlayerStats player)
    {
        var chosen = player.GetPlayableCharacter(player.activePlayerCharacter);
        return player.LastActiveCharacter = Known(chosen)
            ?? Known(player.LastActiveCharacter)
            ?? player.Characters.Find(static c => Known(c) is not null)
            // Before the configuration is read no character is known.
            ?? chosen
            ?? player.LastActiveCharacter
            ?? player.Characters.FirstOrDefault();

        static PlayableCharacter? Known(PlayableCharacter? character) =>
            character is not null && CharacterManager.GetCharacterDataByCharacterId(character.CharacterId) is not null ? character : null;
    }

    public static CharacterData? GetActiveCharacterData(this PlayerStats player) =>
        player.GetActiveCharacter() is { } character ? CharacterManager.GetCharacterDataByCharacterId(character.CharacterId) : null;

    /// <summary>
    /// The power of a character; an outfit without one has that of its character. 0 for a character that the player does not own.
    /// </summary>
    public static int GetPowerIdOfCharacter(this PlayerStats player, int characterId)
    {
        if (player.GetPlayableCharacter(characterId) is not { } character)
            return 0;
        if (character.CurrPowerId != NoPower)
            return character.CurrPowerId;
        return CharacterManager.GetCharacterDataByCharacterId(characterId) is { IsOutfit: true, ParentID: var parent }
            ? player.GetPlayableCharacter(parent)?.CurrPowerId ?? 0
            : 0;
    }

    public static int GetTotalUnlockedOutfitsLifetime(this PlayerStats player) =>
        player.Characters.Count(c => CharacterManager.GetCharacterDataByCharacterId(c.CharacterId) is { IsOutfit: true });

    /// <summary>Whether the menus call the player to a character that is not his: he can buy it now, or only for a while.</summary>
    public static bool IsCalledTo(this PlayerStats player, CharacterData character) =>
        !player.IsCharacterPurchased(character.CharacterId)
        && CharacterManager.SharedInstance.IsCharacterAvailable(character.CharacterId)
        && (character.IsLimited || player.CanAffordCharacter(character));

    public static int CountCharacterCalls(this PlayerStats player) => CharacterManager.GetCharacterDataList().Count(player.IsCalledTo);

    /// <summary>
    /// The price of a character now. One that totems earn costs scrolls where there are any. Null when it can be had for neither.
    /// </summary>
    public static (CostType Type, int Amount)? PriceOf(CharacterData? character) =>
        character?.Price is not { } price
            ? null
            : price.GetCostType() switch
            {
                CostType.Totem or CostType.Scroll when ScrollsManager.IsScrollsEnabled(CheckFTUE: false) =>
                    ScrollsManager.GetScrollCostForCharacter(character.CharacterId) is > 0 and var scrolls
                        ? (CostType.Scroll, scrolls)
                        : null,
                CostType.Totem or CostType.Scroll => TotemCharacter.CanBeEarned(character.CharacterId)
                    ? (CostType.Totem, price.Cost)
                    : null,
                CostType.Coin or CostType.Token or CostType.RealMoney or CostType.Free => (price.GetCostType(), price.GetCost()),
                // A price in any other currency is paid in gems.
                _ => (CostType.Special, price.GetCost()),
            };

    /// <summary>
    /// Whether the player can buy the character now. False for one that he owns, that the store sells for money, or that totems earn.
    /// </summary>
    public static bool CanAffordCharacter(this PlayerStats player, CharacterData? character) =>
        // What has a negative price is not for sale, whatever an offer asks for it.
        character is { Price.Cost: >= 0 }
        && PriceOf(character) is (var type, >= 0 and var price)
        && !player.IsCharacterPurchased(character.CharacterId)
        && type switch
        {
            CostType.Token => player.GetTokensForCharacter(character.CharacterId) >= price,
            CostType.Free => true,
            _ => player.CanPay(type, price),
        };

    /// <summary>Takes the price and gives the character. Real money was paid before.</summary>
    public static void PurchaseCharacter(
        this PlayerStats player,
        CharacterData? character,
        string inSourceForAnalytics = "",
        bool inReportAnalytics = true
    )
    {
        const string reason = "PurchaseCharacter";
        if (PriceOf(character) is not var (type, price) || type != CostType.RealMoney && !player.CanAffordCharacter(character))
            return;
        int id = character!.CharacterId;
        if (type == CostType.Token)
            player.RemoveTokens(RewardType.TokenCharacter, id, price, $"{reason} {character.Label}");
        else if (type == CostType.Scroll)
            player.RemoveScrolls(price);
        else
            player.RemoveCurrency(type, price, reason, type == CostType.Coin ? character.Label : character.DisplayName);
        player.CompleteCharacterPurchase(id, inFromChestUnlock: false, inSaveNow: true, inReportAnalytics, inSourceForAnalytics);
    }

    /// <summary>Gives a character to the player, with its pet, its power and its clothes. All ways to get one lead here.</summary>
    public static void CompleteCharacterPurchase(
        this PlayerStats player,
        int characterID,
        bool inFromChestUnlock,
        bool inSaveNow = true,
        bool inReportAnalytics = true,
        string inSourceForAnalytics = ""
    )
    {
        var data = CharacterManager.GetCharacterDataByCharacterId(characterID);
        if (data is null)
            KorvexLog.Warn(PlayerStats.LogChannel, "CompleteCharacterPurchase: Character data is NULL for {0}", characterID);
        if (characterID != GiftCharacter)
            Reports.Send("character", ("unlockcharacter", data is null ? $"{characterID}" : $"{characterID},{data.DisplayName}"));
        var character = player.GetPlayableCharacter(characterID);
        if (character is null)
        {
            player.Characters.Add(character = new() { CharacterId = characterID });
            CharacterManager.SetNewPurchase(characterID);
            GoalManager.UpdateStatValueByType(ObjectiveType.UnlockCharacters);
            data?.SetDefaultAttachments(character);
        }
        else
            CharacterManager.ClearNewPurchase(characterID);
        CharacterManager.SharedInstance.Costumes.Rebuild(player.activePlayerCharacter);
        if (PetManager.GetPetDataByCharacterId(characterID) is { } pet)
            player.UnlockPet(pet.PetId);
        player.ChoosePower(character, data);

        if (inSaveNow)
            ZPPersistentData.Instance.SetPendingSerialize();
        ZPPersistentData.Instance.SetPendingCloudResolve(inSaveToCloud: true);
        if (characterID != GiftCharacter && inReportAnalytics)
            player.Report(characterID, data, inFromChestUnlock, inSourceForAnalytics);
    }

    static void Report(this PlayerStats player, int id, CharacterData? data, bool fromChest, string source)
    {
        if (fromChest || CharacterManager.IsNewPurchase(id))
            Reports.Send(fromChest ? "CharacterUnlockChest" : "purchaseHero", ("Hero", data?.DisplayName ?? ""), ("CharacterId", id));
        // A character that is still loading stays marked as new until it is there.
        if (!fromChest && data is not { IsTemporaryData: true })
            CharacterManager.ClearNewPurchase(id);
        var price = UsualPriceOf(data);
        Reports.Send(
            "AcquireRunner",
            ("PlayerLevel", player.GetCurrentRank()),
            ("RunnerName", data?.Label ?? "None"),
            ("Source", source),
            ("Currency", price?.Type.ToString()),
            ("Cost", price?.Amount.ToString())
        );
    }

    /// <summary>The price without a sale.</summary>
    static (CostType Type, int Amount)? UsualPriceOf(CharacterData? character) =>
        character?.Price is not { } price ? null
        : price.CostType is not (CostType.Totem or CostType.Scroll) ? (price.CostType, price.Cost)
        : ScrollsManager.IsScrollsEnabled(CheckFTUE: false)
            ? (CostType.Scroll, ScrollsManager.GetScrollCostForCharacter(character.CharacterId))
        : (CostType.Totem, price.Cost);

    static void ChoosePower(this PlayerStats player, PlayableCharacter character, CharacterData? data)
    {
        foreach (var power in PowerStore.Powers)
        {
            if (player.IsPowerPurchased(power.PowerID))
            {
                if (
                    data is not null
                    && power.BoundCharacter >= 0
                    && (power.BoundCharacter == character.CharacterId || power.BoundCharacter == data.ParentID)
                )
                    character.CurrPowerId = power.PowerID;
            }
            else if (power.Unlock == UnlockType.Character && power.UnlockValue == character.CharacterId)
            {
                player.AddPowerupToStats(power.PowerID);
                character.CurrPowerId = power.PowerID;
                break;
            }
        }
        if (character.CurrPowerId == NoPower)
            character.CurrPowerId =
                data is { IsOutfit: true } && player.GetPlayableCharacter(data.ParentID) is { } parent
                    ? parent.CurrPowerId
                    : PowerStore.GetDefaultPowerID();
    }
}
