/*
 * Checks TrackRules.Violations on a zone made of all kinds of TrackKit pieces: intact, it yields
 * no fault, and after one kind of damage it yields a fault that contains the given words. Check
 * makes new pieces for each call, so damage does not reach the next case. The words are parts of
 * the messages, so rewording a rule can break a case here.
 */
namespace Zephyrine.Tests;

public class TrackRulesTests
{
    [Fact]
    public void The_rules_for_track_pieces_find_no_fault_in_a_correct_region() => Assert.Empty(Check(_ => { }));

    /// <summary>
    /// The numbers are positions in TrackKit.All: 0 and 1 are straight, 2 turns left, 4 is the
    /// fork, 5 is jumped, 6 is slid under and 8 is the gap.
    /// </summary>
    public static TheoryData<string, Action<RegionZoneInfo>> Breaks =>
        new()
        {
            {
                "plain straight piece",
                z =>
                {
                    // Both straight pieces are altered, because either one left plain would
                    // satisfy the rule.
                    z.Definitions[0].SelectionOdds = 0.5f;
                    z.Definitions[1].DifficultyLevel = 2;
                }
            },
            { "same point twice", z => Path(z, 0).GeneratedPath[1] = default },
            { "ends elsewhere", z => Path(z, 0).SourcePath = [default, new(0, 0, -6), new(0, 0, -13)] },
            { "direction of its exit", z => Path(z, 2).SourceLastYRot = 90 },
            { "exactly 3 points", z => z.Definitions[0].IsTurnLeft = true },
            { "piece that follows", z => z.Definitions[4].JunctionPostPieces[1].PathPostPieces.Clear() },
            { "there is no piece 0 1 99", z => z.Definitions[4].JunctionPostPieces[1].PathPostPieces[0].ID = new(0, 1, 99) },
            { "cannot be jumped", z => Box(z, 5).Size.Y += 0.5f },
            { "cannot be slid under", z => Box(z, 6).Center.Y -= 0.5f },
            { "cannot be jumped", z => Box(z, 8).Size.Z = 6 },
            { "behind the corner", z => Box(z, 2).Center.Z -= 3 },
            { "still is on the one before", z => Box(z, 5).Center.Z = -1 },
            { "two variations", z => z.Definitions[1].Variations[0].PieceName = z.Definitions[0].Variations[0].PieceName },
        };

    [Theory, MemberData(nameof(Breaks))]
    public void The_rules_for_track_pieces_name_each_kind_of_fault(string words, Action<RegionZoneInfo> damage) =>
        Assert.Contains(Check(damage), fault => fault.Contains(words));

    static List<string> Check(Action<RegionZoneInfo> damage)
    {
        var zone = new RegionZoneInfo
        {
            Name = "Base",
            ID = 1,
            Definitions = [.. TrackKit.All()],
        };
        damage(zone);
        return TrackRules.Violations(new RegionInfo { StartingSection = TrackKit.Section(0) }, [zone]);
    }

    static SceneObject Template(RegionZoneInfo zone, int piece) => zone.Definitions[piece].Variations[0].Prefab!;

    static TrackPieceInfo.PathInfo Path(RegionZoneInfo zone, int piece) => Template(zone, piece).Get<TrackPieceInfo>()!.Paths[0];

    /// <summary>
    /// The cases change this box in place. Adding 0.5 to Size.Y of piece 5 makes it 1.4 high, and
    /// its top moves from 0.9 to 1.15 m because the centre stays at 0.45.
    /// </summary>
    static BoxCollider Box(RegionZoneInfo zone, int piece) => Template(zone, piece).Below<BoxCollider>()!;
}
