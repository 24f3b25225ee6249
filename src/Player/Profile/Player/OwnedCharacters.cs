namespace Zephyrine;

/// <summary>The characters that the player owns, and the one that runs for him. An outfit is a character of its own.</summary>
public static class OwnedCharacters
{
    /// <summary>Everybody gets it at the start, so it is no news.</summary>
    const int GiftCharacter = 1;
    const int NoPower = -1;

    /// <summary>What everybody begins with.</summary>
    public static void InitializeCharacterList(this PlayerStats player) =>
        player.Characters = [new() { CharacterId = CharacterManager.DefaultCharacterID, CurrPowerId = PowerStore.GetDefaultPowerID() }];

    public static PlayableCharacter? GetPlayableCharacter(this PlayerStats player, int characterId) =>
        player.Characters.Find(c => c.CharacterId == characterId);

    public static bool IsCharacterPurchased(this PlayerStats player, int characterID) =>
        player.GetPlayableCharacter(characterID) is not null;

    /// <summary>
    /// Who runs and wears what the player puts on. For a character that he does not own, or that only a newer game knows, the last one that
    /// ran stands in, or the first one he has.
    /// </summary>
    public static PlayableCharacter? GetActiveCharacter(this PlayerStats player)
    {
        var chosen = player.GetPlayableCharacter(player.activePlayerCharacter);
        return player.LastActiveCharacter = Known(chosen)
            ?? Known(player.LastActiveCharacter)
            ?? player.Characters.Find(static c => Known(c) is not null)
            // Nobody is known before the game is configured.
            ?? chosen
            ?? player.LastActiveCharacter
            ?? player.Characters.FirstOrDefault();

        static PlayableCharacter? Known(PlayableCharacter? character) =>
            character is not null && CharacterManager.GetCharacterDataByCharacterId(character.CharacterId) is not null ? character : null;
    }

    public static CharacterData? GetActiveCharacterData(this PlayerStats player) =>
        player.GetActiveCharacter() is { } character ? CharacterManager.GetCharacterDataByCharacterId(character.CharacterId) : null;

    /// <summary>An outfit without a power of its own has that of its character; 0 for a character that the player does not own.</summary>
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

    /// <summary>Only those that menus show.</summary>
    public static int GetNumCharactersCanUnlock(this PlayerStats player) =>
        CharacterManager
            .GetCharacterDataList()
            .Count(c => player.CanAffordCharacter(c) && CharacterManager.SharedInstance.IsCharacterAvailable(c.CharacterId));

    /// <summary>What a character costs now. What totems earn is sold for scrolls where there are any. Null for one that neither brings.</summary>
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
                // Whatever else a price is in, gems pay for it.
                _ => (CostType.Special, price.GetCost()),
            };

    /// <summary>False for one that the player has, and for one that no purse buys: the store sells it for money, or totems earn it.</summary>
    public static bool CanAffordCharacter(this PlayerStats player, CharacterData? character) =>
        PriceOf(character) is (var type, >= 0 and var price)
        && !player.IsCharacterPurchased(character!.CharacterId)
        && type switch
        {
            CostType.Token => player.GetTokensForCharacter(character.CharacterId) >= price,
            CostType.Free => true,
            _ => player.CanPay(type, price),
        };

    /// <summary>Takes the price and hands the character over. What costs money has been paid before.</summary>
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

    /// <summary>Every character becomes the player's here, with its pet, its power and what it wears.</summary>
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
        // One that is still on its way is new until it is here.
        if (!fromChest && data is not { IsTemporaryData: true })
            CharacterManager.ClearNewPurchase(id);
        var price = PriceOf(data);
        Reports.Send(
            "AcquireRunner",
            ("PlayerLevel", player.GetCurrentRank()),
            ("RunnerName", data?.Label ?? "None"),
            ("Source", source),
            ("Currency", price?.Type.ToString()),
            ("Cost", price?.Amount.ToString())
        );
    }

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
