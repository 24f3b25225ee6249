/*
 * Turns two fixed tables, the groups with their people and the closing blocks of lines, into one
 * JSON text asset.
 */
namespace Content;

/// <summary>Who made the game.</summary>
public static class Credits
{
    static readonly (string Group, string[] People)[] _sections =
    [
        ("设计", ["Zephyrine 2 团队"]),
        ("程序", ["Zephyrine 2 团队"]),
        ("美术与动画", ["Zephyrine 2 团队"]),
        ("音乐与音效", ["Zephyrine 2 团队"]),
    ];

    static readonly string[][] _additional =
    [
        ["献给每一位停不下来的跑者。", "谢谢你陪我们跑这一程。"],
    ];

    /// <summary>
    /// Array order is kept in the output. The casts to object? give lists of plain objects, which
    /// lets dictionaries and nested lists sit in the same JSON tree.
    /// </summary>
    public static TextAsset Make() =>
        new()
        {
            Text = Json.Write(
                new Dict
                {
                    ["Sections"] = _sections
                        .Select(static s => (object?)new Dict { ["Group"] = s.Group, ["People"] = s.People.ToList<object?>() })
                        .ToList(),
                    ["Additional"] = _additional.Select(static block => (object?)block.ToList<object?>()).ToList(),
                }
            ),
        };
}
