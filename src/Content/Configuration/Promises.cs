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
            MailAttachment gift => Goods.Read(gift.CostType, gift.Count, gift.Param),
            ConfigPostBoxVideo prize => Goods.Read(prize.CostType, prize.Count, prize.Param),
            SevenSignAward award => award.Reward,
            _ => null,
        };
        if (promised is null)
            yield break;
        yield return promised;
        foreach (int other in promised.FallbackIds)
            yield return new() { Type = promised.Type, Value = other };
    }
}
