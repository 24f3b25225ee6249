/*
 * Keeps a mission's key pay and its paid mark, by which the next refill drops it.
 */
namespace Zephyrine;

/// <summary>An objective that pays mission keys.</summary>
public sealed class MissionData : ObjectiveProtoData
{
    /// <summary>
    /// AwardMissions adds the objective's own MissionKey rewards: 1 here and 2 there pay 3.
    /// </summary>
    [Key("KRC")]
    public int KeyRewardCount = 1;

    [Key("A")]
    public bool Awarded;
    public bool Seen;

    public override bool AllowStatChange => !Awarded;

    public MissionData() => ObjectiveRewardData = new() { Type = RewardType.Coins };
}
