using System.Collections;

namespace Zephyrine;

/// <summary>
/// A part of a page that is drawn from what it tells. It tells as it comes into sight, and each second while it is shown; when that
/// differs from what was drawn, all below it goes and is drawn anew. So each thing on it stands in one place, and is never out of date:
/// <code>
/// Kit.Node(page, "Rank", Frame.Above(80))
///     .Draw(static () => Player.GetCurrentRank(), static (row, rank) => Kit.Text(row, $"等级 {rank}", Frame.Fill(), 36, Kit.Gold));
/// </code>
/// Tell numbers, texts, records, tuples and arrays of them: they are compared by what is in them.
/// </summary>
public sealed class Drawn<T>(Func<T> tell, Action<SceneObject, T> draw) : Component
{
    T? _drawn;
    bool _isDrawn;

    protected override void Created() => Object.Add(new EachSecond(Refresh));

    protected override void Enabled() => Refresh();

    /// <summary>Call it after a change of what the part tells.</summary>
    public void Refresh()
    {
        var told = tell();
        if (_isDrawn && StructuralComparisons.StructuralEqualityComparer.Equals(told, _drawn))
            return;
        (_drawn, _isDrawn) = (told, true);
        Object.DestroyChildrenNow();
        draw(Object, told);
    }
}

public static class Drawn
{
    public static Drawn<T> Draw<T>(this SceneObject node, Func<T> tell, Action<SceneObject, T> draw) => node.Add(new Drawn<T>(tell, draw));
}
