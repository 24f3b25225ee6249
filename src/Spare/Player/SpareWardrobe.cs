using System.Globalization;

namespace Zephyrine;

/// <summary>What can be said to, and asked of, characters, hats and pets beyond what the game needs.</summary>
public static class SpareWardrobe
{
    /// <summary>The most prices that a character, hat or pet can have.</summary>
    const int MostPrices = 16;

    /// <summary>Where a configuration line names the thing, the price, its currency and so on, counted in words.</summary>
    const int IdWord = 2,
        PriceWord = 3,
        CurrencyWord = 4,
        CostWord = 5,
        SaleWord = 6,
        LimitWord = 11,
        ReminderWord = 15;

    /// <summary>
    /// How many pets are new. Only as many entries count as there are pets to choose from; the entry for no pet is one of them.
    /// </summary>
    public static int GetBadgeCountForPets(this PlayerStats player) =>
        player
            .CharacterPets.Take(PetManager.GetMaxAvailablePetCount(player))
            .Count(p => p is { PetId: not AvailableCharacterPet.InvalidId, NewPet: true });

    /// <summary>The number of characters in the menus that the player can buy now.</summary>
    public static int GetNumCharactersCanUnlock(this PlayerStats player) =>
        CharacterManager
            .GetCharacterDataList()
            .Count(c => player.CanAffordCharacter(c) && CharacterManager.SharedInstance.IsCharacterAvailable(c.CharacterId));

    /// <summary>The number of limited offers that the player has not bought.</summary>
    public static int GetNumUnpurchasedSpecialCharacters(this CharacterManager characters) =>
        CharacterManager
            .GetCharacterDataList()
            .Count(c =>
                c.IsLimited
                && !GameProfile.GetActiveUserData().IsCharacterPurchased(c.CharacterId)
                && characters.IsCharacterAvailable(c.CharacterId)
            );

    extension(StoreItemData item)
    {
        /// <summary>
        /// Takes a price from the words of a configuration line: currency and amount, then sale, time limit and reminder, as many of them
        /// as there are.
        /// </summary>
        public void SetItemInfo(string[] inWords)
        {
            int index = Number(PriceWord);
            if (index is < 0 or >= MostPrices)
            {
                KorvexLog.Error(nameof(StoreItemData), "{0} has no price number {1}: the line is left out", item.DisplayName, index);
                return;
            }
            while (item.UnlockInfos.Count <= index)
                item.UnlockInfos.Add(new());
            var price = item.UnlockInfos[index];
            if (Enum.TryParse<CostType>(Word(CurrencyWord), ignoreCase: true, out var currency))
                price.CostType = currency;
            else
                KorvexLog.Error(
                    nameof(StoreItemData),
                    "Failed enum conversion for CostType in Promotion::setCharacter(): {0}",
                    Word(CurrencyWord)
                );
            price.Cost = Number(CostWord);
            if (inWords.Length > SaleWord && (price.OnSale = IsSet(SaleWord)))
            {
                price.SaleCost = Number(SaleWord + 1);
                (price.SaleStartDate, price.SaleTimerDate, price.SaleEndDate) = Dates(SaleWord + 2);
            }
            if (inWords.Length > LimitWord && (price.IsLimited = IsSet(LimitWord)))
                (price.LimitedStartDate, price.LimitedTimerDate, price.LimitedEndDate) = Dates(LimitWord + 1);
            if (inWords.Length > ReminderWord)
                price.NumHoursExipireNotification = Number(ReminderWord);

            string Word(int at) => inWords.ElementAtOrDefault(at) ?? "";
            int Number(int at) => int.TryParse(Word(at), CultureInfo.InvariantCulture, out int number) ? number : 0;
            bool IsSet(int at) => bool.TryParse(Word(at), out bool set) && set;
            (DateTime, DateTime, DateTime) Dates(int at) =>
                (ItemUnlockInfo.ReadDate(Word(at)), ItemUnlockInfo.ReadDate(Word(at + 1)), ItemUnlockInfo.ReadDate(Word(at + 2)));
        }
    }

    extension<TItem, TInfo>(BundledCatalogue<TItem, TInfo> catalogue)
        where TItem : StoreItemData<TInfo>, new()
        where TInfo : KorvexAssetBundleInfo, new()
    {
        /// <summary>
        /// The number of the thing whose bundle has that file name, whatever its folder and extension; -1 if there is none.
        /// </summary>
        public int GetIdFromBundleName(string name) =>
            catalogue.BundleInfos.FirstOrDefault(info => info.BundleName == Path.GetFileNameWithoutExtension(name)) is { } found
                ? catalogue.IdOf(found)
                : -1;

        /// <param name="what">The kind of thing, for the warning when there is none of that number.</param>
        /// <param name="only">Lines about others are passed over.</param>
        void SetOverride(string[] inWords, string what, int? only)
        {
            int id = int.TryParse(inWords.ElementAtOrDefault(IdWord), CultureInfo.InvariantCulture, out int number) ? number : -1;
            if (only is { } wanted && id != wanted)
                return;
            if (catalogue.GetItem(id) is { } item)
                item.SetItemInfo(inWords);
            else
                KorvexLog.Warn(catalogue.GetType().Name, "Unable to override {0} {1}.  It does not exist.", what, id);
        }
    }

    extension(CharacterManager characters)
    {
        /// <summary>
        /// Whether the character can be had now. One that is earned by totems or scrolls can be had only while it is the reward of the day.
        /// </summary>
        public bool IsCharacterAvailableForTotem(int characterId)
        {
            var player = GameProfile.GetActiveUserData();
            return characters.GetItem(characterId)?.Price is not { CostType: CostType.Totem or CostType.Scroll }
                || player.IsCharacterPurchased(characterId)
                || player.DCCharacterRewardId == characterId;
        }

        /// <summary>Puts only these characters, and those that the player owns, on sale until the configuration is read anew.</summary>
        public void SetCharacterIdList(List<int> ids) =>
            characters.Listed = [.. ids.Union(GameProfile.GetActiveUserData().Characters.Select(static c => c.CharacterId))];

        /// <summary>Logs the outfits of each character.</summary>
        public void DumpCharacterToCostumes()
        {
            var outfits = characters
                .BundleInfos.Select(info => (info.CharacterID, Ids: characters.Costumes.GetCharacterCostumeIDs(info.CharacterID)))
                .Where(static character => character.Ids.Count > 0)
                .ToList();
            foreach (var (id, ids) in outfits)
                KorvexLog.Warn(nameof(CharacterManager), "*** Character: {0} Costumes: {1}", id, string.Join(", ", ids));
            KorvexLog.WarnIf(outfits.Count == 0, nameof(CharacterManager), "No costumes found????");
        }

        /// <summary>Loads a single character, such as one that was won.</summary>
        public void LoadCharacterBundleForID(int id) => characters.Load(id);
    }

    extension(AttachmentManager hats)
    {
        /// <summary>The hats whose place on the head is known.</summary>
        public static List<int> GetAttachmentIds() => [.. AttachmentManager.Placed.Keys.Order()];

        public static void SetSpecificCharacterAttachmentData(int id, List<SpecificCharacterAttachmentData> placements) =>
            AttachmentManager.Placed[id] = placements;

        /// <summary>Says how a hat sits on one character.</summary>
        public static void SetSpecificCharacterAttachmentData(int id, SpecificCharacterAttachmentData placement)
        {
            if (!AttachmentManager.Placed.TryGetValue(id, out var known))
                AttachmentManager.Placed[id] = known = [];
            known.RemoveAll(other => other.CharacterId == placement.CharacterId);
            known.Add(placement);
        }

        public void SetCharacterAttachmentOverride(string[] inWords, int? only = null) => hats.SetOverride(inWords, "attachment", only);

        /// <summary>Call it before all hats are loaded in another quality.</summary>
        public void UnloadAllAttachments() => hats.UnloadAll();
    }

    extension(CharacterAttachmentData hat)
    {
        /// <summary>How the hat sits on a character. A new entry begins with size 0.</summary>
        public SpecificCharacterAttachmentData? GetSpecificData(int characterId, bool inAddIfNotFound)
        {
            if (hat.GetSpecificData(characterId) is var known && (known is not null || !inAddIfNotFound))
                return known;
            SpecificCharacterAttachmentData made = new() { CharacterId = characterId };
            AttachmentManager.SetSpecificCharacterAttachmentData(hat.AttachmentId, made);
            return made;
        }

        /// <summary>The same, from the hat's own content.</summary>
        public SpecificCharacterAttachmentData? LegacyGetSpecificData(int inCharacterId, bool inAddIfNotFound)
        {
            var known = hat.SpecificCharacterData.Find(p => p.CharacterId == inCharacterId);
            if (known is null && inAddIfNotFound)
                hat.SpecificCharacterData.Add(known = new() { CharacterId = inCharacterId });
            return known;
        }

        /// <summary>Sorts the entries, and adds one for every character between the first and the last.</summary>
        public void SortSpecificAttachmentDataList()
        {
            if (hat.SpecificCharacterData.Count == 0)
                return;
            int first = hat.SpecificCharacterData.Min(static p => p.CharacterId),
                last = hat.SpecificCharacterData.Max(static p => p.CharacterId);
            for (int id = first; id <= last; id++)
                hat.LegacyGetSpecificData(id, inAddIfNotFound: true);
            hat.SpecificCharacterData = [.. hat.SpecificCharacterData.OrderBy(static p => p.CharacterId)];
        }
    }

    extension(PetManager pets)
    {
        public static int GetMaxAvailablePetCount(PlayerStats player) => PetManager.GetAvailablePets(player).Count;

        /// <summary>
        /// The pet's place among those that the player can choose from, beginning with 1; the last place for a pet that he cannot choose.
        /// </summary>
        public static int GetPetIdPosInList(int inCurrentPetId)
        {
            var own = PetManager.GetAvailablePets(GameProfile.GetActiveUserData());
            return own.IndexOf(inCurrentPetId) is >= 0 and var at ? at + 1 : own.Count;
        }

        public bool IsPetLoaded(int inPetId) => inPetId > 0 && pets.GetItem(inPetId) is { IsLoaded: true, IsLoading: false };

        public List<int> GetPetIds() => [.. pets.BundleInfos.Select(static pet => pet.PetId).Order()];

        /// <summary>All pets that are worn at that place of a character.</summary>
        public List<int> GetPossibleCharacterPets(CharacterAttachmentLocation attachLoc) =>
            [.. pets.BundleInfos.Where(pet => pet.AttachLocation == attachLoc).Select(static pet => pet.PetId)];

        public void SetCharacterPetOverride(string[] inWords, int? only = null) => pets.SetOverride(inWords, "pet", only);

        public void SyncPetsForCharacterIds(IEnumerable<int> characterIds) => pets.SyncForCharacters(characterIds);

        public void SyncPetsForIds(IEnumerable<int> ids) => pets.Sync(ids, inUnloadOld: false);

        /// <summary>Call it before all pets are loaded in another quality.</summary>
        public void UnloadAllPets() => pets.UnloadAll();
    }

    extension(CharacterDeathData endings)
    {
        public string? GetCharacterSpriteName(DeathTypes type) => endings.Of(type)?.SpriteName;

        /// <summary>Takes over the endings of another character.</summary>
        public void CopySettings(CharacterDeathData source)
        {
            endings.DeathPortraitSpriteAtlas = source.DeathPortraitSpriteAtlas;
            endings.DeathDataList = source.DeathDataList.ConvertAll(static death => new DeathData
            {
                DeathType = death.DeathType,
                SpriteName = death.SpriteName,
                UseDefaultAtlas = death.UseDefaultAtlas,
                MessageChoices = [.. death.MessageChoices],
            });
        }
    }
}
