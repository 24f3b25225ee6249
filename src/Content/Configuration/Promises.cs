using System.Collections;

namespace Content;

/// <summary>What lists promise to players: whoever gives away, sells or draws a thing by its number is told when there is no such thing.</summary>
public static class Promises
{
    /// <param name="lists">Records, and lists of them as deep as they like. The game has to be configured already.</param>
    /// <exception cref="InvalidDataException">There is no such thing.</exception>
    public static void Check(params IEnumerable<object> lists)
    {
        foreach (var record in RecordsIn(lists))
        foreach (var reward in RewardsOf(record))
            if (!RewardLook.Exists(reward))
                throw new InvalidDataException($"{record.GetType().Name} promises {reward.Type} {IdOf(reward)}, but there is none");
    }

    /// <exception cref="InvalidDataException">There is a hat or pet that none of the lists has for anybody.</exception>
    public static void DemandWays(params IEnumerable<object> lists)
    {
        var promised = RecordsIn(lists).SelectMany(RewardsOf).Select(static reward => (reward.Type, reward.Value)).ToHashSet();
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
                throw new InvalidDataException($"nobody can ever get {type} {id} '{name}': add it to {nameof(RewardLines)}");
    }

    static int IdOf(RewardData reward) => RewardLook.IsThing(reward.Type) ? reward.Value : reward.SubValue;

    static IEnumerable<Record> RecordsIn(object? held) =>
        held switch
        {
            string => [],
            IDictionary map => map.Values.Cast<object?>().SelectMany(RecordsIn),
            IEnumerable many => many.Cast<object?>().SelectMany(RecordsIn),
            Record record => record.GetType().GetFields().Select(field => field.GetValue(record)).SelectMany(RecordsIn).Prepend(record),
            _ => [],
        };

    static IEnumerable<RewardData> RewardsOf(Record record)
    {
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
            MailAttachment { ProductId: "" } gift => Read(gift.CostType, gift.Count, gift.Param),
            ConfigPostBoxVideo prize => Read(prize.CostType, Math.Max(prize.Count, prize.Value), prize.Param),
            SevenSignAward award => Read(award.CostType, award.Num, award.ItemID),
            CollectableCategory { AttachmentId: > 0 } category => new() { Type = RewardType.Attachment, Value = category.AttachmentId },
            _ => null,
        };
        if (promised is null)
            yield break;
        yield return promised;
        foreach (int other in promised.FallbackIds)
            yield return new() { Type = promised.Type, Value = other };
    }

    static RewardData Read(object? kind, int count, int param) =>
        Goods.Read(kind, count, param) ?? throw new InvalidDataException($"this game has no goods '{kind}' {count} {param}");
}
