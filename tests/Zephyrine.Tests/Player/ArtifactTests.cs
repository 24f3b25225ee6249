/*
 * Checks that the static ArtifactStore reads back a text it has written, refuses one that was
 * altered, and fills the gaps in older data. A ProcessFile call acts on what the last one left in
 * the store, so the order of the calls matters.
 */
namespace Zephyrine.Tests;

public sealed class ArtifactTests : IDisposable
{
    readonly World _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void The_file_of_abilities_is_read_back_whole_and_refused_when_it_was_changed()
    {
        string text = ArtifactStore.Write([
            [
                new()
                {
                    id = 4,
                    title = "磁石",
                    cost = 10,
                    statType = StatType.MagnetDuration,
                },
                new() { id = 5, cost = 20 },
            ],
            [new() { id = 9 }],
        ]);
        Assert.True(ArtifactStore.ProcessFile(text));
        // A level is the place within a group counted from one: 5 stands second in the first
        // group, 9 first in its own, and the unknown 6 gives -1.
        Assert.Equal((2, 1, -1), (Level(5), Level(9), Level(6)));
        Assert.Equal(
            ("磁石", StatType.MagnetDuration, 10),
            (
                ArtifactStore.GetArtifactProtoData(4)!.title,
                ArtifactStore.GetArtifactProtoData(4)!.statType,
                ArtifactStore.GetArtifactProtoData(4)!.cost
            )
        );
        // Refusing the empty text leaves the three loaded entries in place.
        Assert.False(ArtifactStore.ProcessFile(""));
        Assert.Equal(3, ArtifactStore.Artifacts.Count);
        // Altered text, here with the cost 20 cut to 2, is refused and also empties the store.
        Assert.False(ArtifactStore.ProcessFile(text.Replace("20", "2")));
        Assert.Empty(ArtifactStore.Artifacts);

        static int Level(int id) => ArtifactStore.GetProgressionSequenceIndexFromArtifact(id);
    }

    [Fact]
    public void An_old_file_of_abilities_without_levels_is_still_read()
    {
        Assert.True(
            ArtifactStore.ProcessFile(
                Json.Write(
                    SaveLoad.Save(
                        new List<object?>
                        {
                            new Dict { ["PID"] = 3, ["StatType"] = "Unheard" },
                        }
                    )
                )
            )
        );
        // Without a cost the entry gets 10000, and an unknown StatType becomes Total.
        Assert.Equal(
            (10000, StatType.Total, -1),
            (ArtifactStore.Artifacts[0].cost, ArtifactStore.Artifacts[0].statType, ArtifactStore.GetProgressionSequenceIndexFromArtifact(3))
        );
    }
}
