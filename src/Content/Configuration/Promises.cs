/*
 * Walks lists of configuration records and yields a line of text for each entry that does not fit
 * the rest of the game. Both public methods start with RecordsIn, which goes down through the
 * fields of a record and flattens what it meets into Found entries, each with an owner to name in
 * the message. FindMistakes hands the records one by one to MistakesIn and then groups the
 * numbered ones to find twins. FindUnreachable goes the other way: it gathers what RewardsOf says
 * is given and asks which hats and pets are left over. The class keeps no state, but its finders
 * ask the game's managers, so the answers depend on what those have loaded.
 */
using System.Collections;

namespace Content;

/// <summary>
/// Checks that the lists fit each other: nothing is given away, sold or drawn that does not exist, and no two things have the same number.
/// </summary>
public static class Promises
{
    /// <param name="lists">Records, and lists of them as deep as they like. The game has to be configured already.</param>
    /// <returns>A line for each mistake.</returns>
    public static IEnumerable<string> FindMistakes(params IEnumerable<object> lists)
    {
        // The list is walked twice, for mistakes and for twins, and RecordsIn is lazy: without
        // ToList the whole reflection walk would run again.
        var records = RecordsIn(lists).ToList();
        foreach (var (owner, record, _) in records)
        foreach (string mistake in MistakesIn(record))
            yield return $"{owner}: {mistake}";
        // For each group of players there may be a line of its own. Of letters the game tells itself.
        foreach (
            var twins in records
                .Where(static found => found is { IsForAll: true, Record: not MailMessage })
                .GroupBy(static found => NumberOf(found.Record))
        )
            if (twins.Key is not null && twins.Count() > 1)
                yield return $"{twins.Key}: there are {twins.Count()} of this number";
    }

    /// <returns>A line for each hat or pet that none of the lists has for anybody.</returns>
    public static IEnumerable<string> FindUnreachable(params IEnumerable<object> lists)
    {
        // IsForAll is not asked here: a hat promised to a single group of players still counts as
        // reachable. The pairs compare by value, so the type and number together decide, and hat 3
        // does not hide pet 3.
        var promised = RecordsIn(lists)
            .SelectMany(static found => RewardsOf(found.Record))
            .Select(static reward => (reward.Type, reward.Value))
            .ToHashSet();
        // Hats are all asked for, but pets only if their CharacterId is below zero; the others
        // never appear in the result.
        foreach (
            var (type, id, name) in AttachmentManager
                .SharedInstance.BundleInfos.Select(static hat => (RewardType.Attachment, hat.AttachmentId, hat.DisplayName))
                .Concat(
                    PetManager
                        .SharedInstance.BundleInfos.Where(static pet => pet.CharacterId < 0)
                        .Select(static pet => (RewardType.Pet, pet.PetId, pet.DisplayName))
                )
        )
            if (!promised.Contains((type, id)))
                yield return $"nobody can ever get {type} {id} '{name}': add it to {nameof(RewardLines)}";
    }

    /// <param name="Owner">The numbered thing or the line that the record belongs to.</param>
    readonly record struct Found(string Owner, Record Record, bool IsForAll);

    /// <summary>
    /// Goes depth first and yields a record before its parts. The owner and isForAll are handed
    /// down, so a part without a number is reported under the nearest thing that has one. Visited
    /// records are not remembered: the lists must hold no cycle, and a record reachable by two ways
    /// is found twice and counts as its own twin if it has a number.
    /// </summary>
    static IEnumerable<Found> RecordsIn(object? held, string owner = "", bool isForAll = true)
    {
        if (held is Record record)
        {
            // The record's own number comes first, then its keyword, then the owner from above,
            // and the type name only when nothing else is known. A reward inside the chest
            // 'silverchest' is therefore reported as "chest 'silverchest'".
            owner = NumberOf(record) ?? (record as ConfigData)?.Keyword ?? (owner.Length > 0 ? owner : record.GetType().Name);
            // Once a line has requirements or a least app version, everything below it stays
            // marked as not for all, because &= can only turn the flag off.
            isForAll &= record is not ConfigData line || line is { Requirements: null, MinAppVersion: "" };
            yield return new(owner, record, isForAll);
            // From here a record is treated like a list of its public field values. GetFields
            // returns no properties, so a record kept in a property is not reached.
            held = record.GetType().GetFields().Select(field => field.GetValue(record));
        }
        // A string is a sequence of characters and would otherwise be walked letter by letter.
        // Null, numbers and other plain values end the walk here too.
        if (held is string or not IEnumerable)
            yield break;
        // A map yields its values alone. Its entries as such are neither records nor lists, so
        // walking them would miss the records inside.
        foreach (object? part in held is IDictionary map ? map.Values : (IEnumerable)held)
        foreach (var found in RecordsIn(part, owner, isForAll))
            yield return found;
    }

    /// <summary>The number by which saves, deals or players know a record; null if it has none.</summary>
    static string? NumberOf(Record record) =>
        record switch
        {
            CharacterDataBundleInfo character => $"character {character.CharacterID}",
            AttachmentBundleInfo hat => $"hat {hat.AttachmentId}",
            PetBundleInfo pet => $"pet {pet.PetId}",
            CoinSetBundleInfo coins => $"coin set {coins.CoinSetId}",
            HUDBundleInfo display => $"display {display.HUDId}",
            ChestConfigData chest => $"chest '{chest.ID}'",
            ProductData product => $"product '{product.ProductId}'",
            DealData deal => $"deal {deal.DealId}",
            Alert_ZPCrossPromo news => $"news {news.ID}",
            MailMessage letter => $"letter {letter.MailId}",
            RegionChallengeDownloadData challenge => $"region challenge {challenge.ChallengeGuid}",
            // Players type it as they like.
            GiftCode code => $"gift code '{code.Code.ToUpperInvariant()}'",
            _ => null,
        };

    /// <summary>
    /// Each finder gets every record and answers with an empty sequence for kinds that it does not
    /// know, so a new finder only has to be added to this chain.
    /// </summary>
    static IEnumerable<string> MistakesIn(Record record) =>
        RewardLook
            .FindFaults(RewardsOf(record))
            .Concat(MisnamedIn(record))
            .Concat(FindChests(record))
            .Concat(FindPictures(record))
            .Concat(FindTurnedDates(record))
            .Concat(FindTurnedNumbers(record));

    /// <summary>
    /// The first fitting arm wins, so the order of the deals matters: types that reach nobody come
    /// first, then all but regions and characters are looked up as products, and these last two
    /// need a whole number. A region deal with the ProductId "7" passes, one with "frost" is
    /// reported. GoodsOf gives null for records without goods, which makes the first arm fail and
    /// lets the others have their turn.
    /// </summary>
    static IEnumerable<string> MisnamedIn(Record record) =>
        record switch
        {
            _ when GoodsOf(record) is var (kind, count, param) && Goods.Read(kind, count, param) is null =>
            [
                $"this game has no goods '{kind}' {count} {param}",
            ],
            GiftCode { Gifts.Count: 0 } code => [$"gift code '{code.Code}' has no gift"],
            Alert_ZPCrossPromo { SceneName: var page } when !page.StartsWith("URL_", StringComparison.Ordinal) => FindPage(page),
            WelcomeScreenButtonConfigData { ScreenName: var page } => FindPage(page),
            DealData { ProductType: DealProductType.Chest or DealProductType.Potion or DealProductType.Unknown } deal =>
            [
                $"deals of the type {deal.ProductType} reach nobody: make it one of the type {DealProductType.Product}",
            ],
            DealData { ProductType: not (DealProductType.Region or DealProductType.Character) } deal => FindProducts(deal.ProductId),
            DealData deal when !int.TryParse(deal.ProductId, out _) => [$"'{deal.ProductId}' is not the number of a {deal.ProductType}"],
            PromotionsBundleConfigData praised => FindProducts(praised.productId),
            MiniShopProductConfigData shop => FindProducts([.. shop.ProductIdListForMiniStore]),
            TitleScreenStoreConfigData shop => FindProducts([.. shop.ProductIdOrder]),
            DCTotemConfigData { totemTitle: var totem } when !Totems.Titles.Contains(totem) => [$"there is no totem '{totem}'"],
            _ => [],
        };

    static IEnumerable<string> FindPage(string name) => MenuWays.Exists(name) ? [] : [$"there is no page '{name}'"];

    /// <summary>
    /// An id that counts as a visit needs no product in the store. Each missing id gets a line of
    /// its own, and an empty list gives none.
    /// </summary>
    static IEnumerable<string> FindProducts(params string[] ids) =>
        ids.Where(static id =>
                !StoreFreeStuffManager.IsVisit(id) && ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID(id) is null
            )
            .Select(static id => $"there is no product '{id}'");

    static IEnumerable<string> FindChests(Record record)
    {
        // ProductData, ContentPackData and RewardData name a chest only when their type says so;
        // for their other types the chest field is not looked at.
        string? chest = record switch
        {
            ChestBoundary reached => reached.ChestID,
            ProductData { ProductType: DealProductType.Chest } product => product.ProductId,
            ContentPackData { ContentType: RewardType.Chest } pack => pack.ContentChestID,
            RewardData { Type: RewardType.Chest } reward => reward.ChestID,
            _ => null,
        };
        // Null means that the record names no chest. An empty id is looked up like any other.
        return chest is null || ChestManager.GetChest(chest) is not null ? [] : [$"there is no chest '{chest}'"];
    }

    static IEnumerable<string> FindPictures(Record record)
    {
        (string[] icons, string?[] images) = record switch
        {
            RegionDisplayConfigData region => ([region.IconName], [region.RegionSelectImage]),
            ProductData product => ([product.IconName], [product.IconImageUrl]),
            DealData deal => ([deal.IconName], [deal.IconImageUrl, deal.ShowcaseImageUrl, deal.PromptImageUrl]),
            PromotionsBundleConfigData praised => ([praised.iconName], [praised.iconUrl]),
            Alert_ZPCrossPromo news => ([], [news.ImageURL]),
            WelcomeScreenButtonConfigData button => ([], [button.TextureName]),
            _ => ((string[])[], (string?[])[]),
        };
        // An empty name means that no picture is wanted. Images may also be null, as a comparison
        // with a null length is false, but icon names must not be, because their Length is read
        // directly.
        return icons
            .Where(static name => name.Length > 0 && !IconLibrary.Has(name))
            .Select(static name => $"there is no icon '{name}'")
            .Concat(
                images
                    .Where(static name => name?.Length > 0 && KorvexWebTextureManager.GetBundleInfoForTextureName(name) is null)
                    .Select(static name => $"there is no picture '{name}'")
            );
    }

    /// <summary>What ends before it begins reaches nobody.</summary>
    static IEnumerable<string> FindTurnedDates(Record record)
    {
        // Fields are found by type and name, so a new record kind is covered without a change here
        // as long as its names follow the pattern below.
        var times = record
            .GetType()
            .GetFields()
            .Where(static field => field.FieldType == typeof(DateTime) || field.FieldType == typeof(long));
        // StartDate pairs with EndDate or ExpirationDate, since all three become "EndDate".
        // Without the test for different names, a field with none of these words would pair with
        // itself and be reported. An end of 0 means no end; an end equal to its start is a mistake
        // as well.
        return from start in times
            from end in times
            where start.Name != end.Name
            where start.Name.Replace("Start", "End") == end.Name.Replace("Expiration", "End")
            let last = MomentOf(end.GetValue(record))
            where last > 0 && last <= MomentOf(start.GetValue(record))
            select "it ends before it begins";

        // Dates become ticks while long values stay as they are, so both fields of a pair must
        // have the same type to be comparable. A date that is not valid counts as 0: no end if it
        // is an end, and earlier than any valid end if it is a start.
        static long MomentOf(object? time) =>
            time is not DateTime date ? (long)time!
            : KorvexDateTimeHelper.IsDateTimeValid(date) ? date.Ticks
            : 0;
    }

    /// <summary>Amounts and prices that would take something from players: the game leaves them out.</summary>
    static IEnumerable<string> FindTurnedNumbers(Record record)
    {
        (string Name, double Number)[] numbers = record switch
        {
            Alert_ZPCrossPromo news => [("coins", news.CoinReward), ("gems", news.GemReward)],
            ProductData product => [.. product.Quantities.Select(static money => ($"{money.Key}", (double)money.Value))],
            DealData deal => [.. deal.DealQuantities.Select(static money => ($"{money.Key}", (double)money.Value))],
            PotionsSetGiveAwayConfigData gift => [($"{gift._PotionType}", gift._Value)],
            DailyRewardsConfigData table => [.. table.DailyRewards.Select(static amount => ("reward", (double)amount))],
            DailyCollectablesConfigData totems => [("scrolls", Math.Min(totems.ScrollReward, totems.MinExtraScrollReward))],
            DCGroupConfigData group => [("buff", group.buffValue)],
            WinBackRewardsConfigData gift => [("increment", gift.increment), ("reward", gift.rewardValue)],
            PotionSetConfigData potion => [("price", potion._Price)],
            RegionDisplayConfigData region => [("price", region.Price)],
            ScrollItemConfigData ware => [("price", ware.Cost)],
            ConsumableOverrideConfigData power => [("price", power.Cost)],
            RegionOfferConfigData { discountPercent: > 100 and var percent } => [("discount above the price,", -percent)],
            _ => [],
        };
        // Zero passes, since only numbers below it are reported. That is why a discount above 100
        // is negated above: 150 percent arrives here as -150, while 100 does not match that arm at
        // all.
        return numbers
            .Where(static number => number.Number < 0)
            .Select(static number => $"{number.Name} {number.Number} would take something from players, and is left out");
    }

    /// <summary>The publisher's word for what a letter, a box or a day gives, with its two numbers.</summary>
    static (object? Kind, int Count, int Param)? GoodsOf(Record record) =>
        record switch
        {
            MailAttachment { ProductId: "" } gift => (gift.CostType, gift.Count, gift.Param),
            ConfigPostBoxVideo prize => (prize.CostType, Math.Max(prize.Count, prize.Value), prize.Param),
            SevenSignAward award => (award.CostType, award.Num, award.ItemID),
            _ => null,
        };

    /// <summary>
    /// MistakesIn and FindUnreachable both rely on this reading. A record that gives things by
    /// fields of its own, and not through a nested RewardData, needs an arm here, or its hats and
    /// pets are reported as unreachable.
    /// </summary>
    static IEnumerable<RewardData> RewardsOf(Record record)
    {
        // A deal whose ProductId is no number falls through to GoodsOf, which gives null for it;
        // MisnamedIn is the one to report it. Goods that Goods.Read does not know end as null in
        // the same way.
        var promised = record switch
        {
            RewardData reward => reward,
            ContentPackData pack => new()
            {
                Type = pack.ContentType,
                Value = pack.ContentValue,
                SubValue = pack.ContentSubValue,
            },
            ScrollItemConfigData ware => ScrollsManager.RewardOf(ware),
            CollectableCategory { AttachmentId: > 0 } category => new() { Type = RewardType.Attachment, Value = category.AttachmentId },
            DealData { ProductType: DealProductType.Character or DealProductType.Region } deal
                when int.TryParse(deal.ProductId, out int id) => new()
            {
                Type = deal.ProductType == DealProductType.Region ? RewardType.Region : RewardType.Character,
                Value = id,
            },
            _ => GoodsOf(record) is var (kind, count, param) ? Goods.Read(kind, count, param) : null,
        };
        // Each fallback becomes a reward of the same type, so the faults and the reach of every id
        // are checked. A reward with one first id and three fallbacks gives four entries.
        return promised is null
            ? []
            : [promised, .. promised.FallbackIds.Select(other => new RewardData { Type = promised.Type, Value = other })];
    }
}
