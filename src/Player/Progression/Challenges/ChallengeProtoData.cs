using System.Globalization;

namespace Zephyrine;

/// <summary>Where a challenge comes from; the last kind is a friend's score.</summary>
public enum ChallengeType
{
    Daily,
    Weekly,
    GameCenter,
}

/// <summary>An objective of one week, or a friend's score to beat.</summary>
public sealed class ChallengeProtoData : ObjectiveProtoData
{
    [Key("CT")]
    public ChallengeType ChallengeType = ChallengeType.Weekly;

    [Key("SD", Date = DateForm.LocalSeconds)]
    public DateTime StartDate;

    [Key("ED", Date = DateForm.LocalSeconds)]
    public DateTime EndDate;

    [Key("A")]
    public bool Awarded;

    /// <summary>Whether the target grows with what the player reaches. The texts contain {0} for the target.</summary>
    [Key("GROWS")]
    public bool Grows;

    public override bool AllowStatChange => !Awarded;

    /// <summary>The player's own copy. Its target stays the same, however much better he gets meanwhile.</summary>
    /// <param name="share">So much of a week's target is asked for.</param>
    internal ChallengeProtoData Begin(PlayerPace pace, int multiplier, double share)
    {
        var own = (ChallengeProtoData)Copy();
        // Where there are no scrolls, the week pays as others do.
        if (!RewardLook.Exists(own.ObjectiveRewardData))
            own.ObjectiveRewardData = new() { Type = RewardType.Gems, Value = 25 };
        if (!Grows)
            return own;
        own.Grows = false;
        own.StatValue = ObjectivesManager.Round(pace.Grow(ObjType, StatValue, multiplier) * share);
        own.DescriptionPreEarned = DescriptionPreEarned.Replace("{0}", $"{own.StatValue:#,0}");
        own.DescriptionEarned = DescriptionEarned.Replace("{0}", $"{own.StatValue:#,0}");
        return own;
    }

    public ChallengeProtoData() => ObjectiveRewardData = new() { Type = RewardType.Coins };

    public override bool FromDict(Dict dict)
    {
        if (dict.GetValueOrDefault("Data") is not Dict objective)
            return base.FromDict(dict);
        // Older records keep the objective apart and their dates as packed numbers.
        base.FromDict(objective);
        ChallengeType = DictionaryHelper.ReadEnum(dict, "T", ChallengeType.Weekly);
        (StartDate, EndDate) = (Unpack("SD"), Unpack("ED"));
        ObjectiveRewardData.Type = DictionaryHelper.ReadEnum(dict, "RT", ObjectiveRewardData.Type);
        ObjectiveRewardData.Value = DictionaryHelper.ReadInt(dict, "RA", ObjectiveRewardData.Value);
        Awarded = DictionaryHelper.ReadBool(dict, "A");
        return true;

        DateTime Unpack(string key) =>
            KorvexDateTimeHelper.Unpack(
                long.TryParse(Stored.TextOf(dict.GetValueOrDefault(key)), CultureInfo.InvariantCulture, out long packed) ? packed : 0
            );
    }
}
