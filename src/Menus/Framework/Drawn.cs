using System.Collections;
using System.Runtime.CompilerServices;

namespace Zephyrine;

/// <summary>
/// A part of a page that is drawn from what it tells. It tells as it comes into sight, and each second while it is shown; when that
/// differs from what was drawn, all below it is drawn anew. So each thing on it stands in one place, and is never out of date:
/// <code>
/// Kit.Node(page, "Rank", Frame.Above(80))
///     .Draw(static () => Player.GetCurrentRank(), static (row, rank) => Kit.Text(row, $"等级 {rank}", Frame.Fill(), 36, Kit.Gold));
/// </code>
/// Tell values: numbers, texts, sprites, and structs, tuples and new arrays of them. They are compared by what is in them, and so a part
/// can't show old things; a test names whatever else is told. Tell dates, not the time that is left: a timer counts without drawing anew.
/// </summary>
public sealed class Drawn<T>(Func<T> tell, Action<SceneObject, T> draw) : Component
{
    protected override void Created() => Object.Add(new EachSecond(Refresh));

    protected override void Enabled() => Refresh();

    /// <summary>Call it after a change of what the part tells.</summary>
    public void Refresh() => Object.Show(tell(), draw);
}

public static class Drawn
{
    sealed class Shown : Component
    {
        /// <summary>In a box of its kind: a part may show things of several kinds by turns.</summary>
        public object? Told;
    }

    public static Drawn<T> Draw<T>(this SceneObject node, Func<T> tell, Action<SceneObject, T> draw) => node.Add(new Drawn<T>(tell, draw));

    /// <summary>The same for a part that others tell what it shows.</summary>
    public static void Show<T>(this SceneObject node, T told, Action<SceneObject, T> draw)
    {
        var shown = node.GetOrAdd<Shown>();
        if (shown.Told is StrongBox<T> last && IsSame(told, last.Value!) || shown.Told is not null && Screen.Current.Pointers.IsHeld(node))
            return;
        shown.Told = new StrongBox<T>(told);
        // What was there goes last: images stay loaded, and keys keep their mark.
        SceneObject[] before = [.. node.Children];
        draw(node, told);
        (WorldInfo.UISystemController as UGUISystemController)?.Chooser.Follow(node);
        foreach (var old in before)
            old.DestroyNow();
    }

    /// <summary>The display of a run tells in each tick: what holds no arrays is compared without leaving garbage behind.</summary>
    static bool IsSame<T>(T told, T before) =>
        EqualityComparer<T>.Default.Equals(told, before) || StructuralComparisons.StructuralEqualityComparer.Equals(told, before);
}
