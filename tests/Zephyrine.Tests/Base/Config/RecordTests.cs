/*
 * Runs sample configuration lines through the record types and checks that what goes in comes out
 * again. The second field of a line picks the type by keyword, the third is the JSON that passes
 * through Deserialize and Serialize, and the first must match the record's Index. The comparison
 * walks the expected side only, so a record may write further keys without failing.
 */
namespace Zephyrine.Tests;

public sealed class RecordTests
{
    /// <summary>
    /// ToDictionary throws on a repeated keyword, so two concrete record types may not share one.
    /// </summary>
    static readonly Dictionary<string, Type> _records = GameTypes
        .All.Where(t => t.IsSubclassOf(typeof(ConfigData)) && !t.IsAbstract)
        .ToDictionary(t => LineAttribute.Of(t).Keyword);

    public static TheoryData<string> Lines => [.. File.ReadAllLines(Path.Combine(AppContext.BaseDirectory, "Base/Config/lines.txt"))];

    /// <summary>Each sample line gives most keys of its record a value of their own, written as the record writes it.</summary>
    [Theory, MemberData(nameof(Lines))]
    public void Every_key_of_every_configuration_line_is_read_and_written_back(string line)
    {
        using World game = new();
        var fields = line.Split(';');
        var record = (ConfigData)Activator.CreateInstance(_records[fields[1]])!;
        Assert.True(record.Deserialize(fields[2]));
        Contains((Dict)Json.Read(record.Serialize().Split(';')[2])!, (Dict)Json.Read(fields[2])!, fields[1]);
        Assert.Equal(fields[0], record.Index.ToString());
    }

    static void Contains(Dict written, Dict expected, string at)
    {
        foreach (var (key, value) in expected)
        {
            Assert.True(written.ContainsKey(key), $"{at}.{key} is not written");
            // Lists made only of objects are matched by position, so extra keys are tolerated
            // inside them too; other values must give the same JSON text.
            if (value is Dict inner)
                Contains((Dict)written[key]!, inner, $"{at}.{key}");
            else if (value is List<object?> list && list.All(v => v is Dict))
                for (int i = 0; i < list.Count; i++)
                    Contains((Dict)((List<object?>)written[key]!)[i]!, (Dict)list[i]!, $"{at}.{key}[{i}]");
            else
                Assert.True(
                    Json.Write(value) == Json.Write(written[key]),
                    $"{at}.{key} is {Json.Write(written[key])} in place of {Json.Write(value)}"
                );
        }
    }
}
