namespace Engine;

/// <summary>Finds the control that is meant when somebody walks through a page by keys: the next one on a way, or the nearest.</summary>
static class Neighbours
{
    /// <summary>What a unit aside, or off the middle of what it faces, costs against a unit ahead, and how steeply aside may lie what the marked control reaches past.</summary>
    const float Aside = 2.2f,
        OffCentre = 0.1f,
        Steepest = 1.5f;

    /// <summary>Units by which the rest of the list that the marked control is in counts as nearer than it lies: about the height of a large row.</summary>
    const float WithinList = 200;

    /// <summary>What an arrow key leads to; null when nothing lies there.</summary>
    public static Control? Next(SceneObject page, Control from, Vector2 way)
    {
        var box = from.Object.Area!.WorldBox;
        var own = from.Object.Above<ScrollView>();
        bool isSideways = way.Y == 0;
        Control? best = null;
        float least = float.MaxValue;
        foreach (var control in page.AllBelow<Control>())
        {
            if (control == from || control.Object.Area is not { } area)
                continue;
            var other = area.WorldBox;
            var list = control.Object.Above<ScrollView>();
            // What lies under the edge of another list is not there for the eye.
            if (list is not null && list != own)
                other = other.Cut(list.View.WorldBox);
            var (to, half) = (other.Middle - box.Middle, (box.Size + other.Size) / 2);
            float ahead = Vector2.Dot(to, way);
            var (along, across, off) = isSideways ? (half.X, half.Y, MathF.Abs(to.Y)) : (half.Y, half.X, MathF.Abs(to.X));
            // Those that only touch do not face each other.
            float aside = MathF.Max(0, off - across + Chooser.Margin / 2);
            // A way sideways stays in its row, and what stands beside the marked control is neither above nor below it.
            if (ahead < 1 || isSideways && aside > 0 || ahead < along - Chooser.Margin && off > ahead * Steepest)
                continue;
            // Of several that face it, the one in the middle.
            float far = ahead + aside * Aside + off * OffCentre;
            // The next row of a list comes first, though it may still lie further down than what stands under the list.
            if (own is not null && list == own)
                far -= WithinList;
            if (far >= least || !CanBeChosen(control, from))
                continue;
            (best, least) = (control, far);
        }
        return best;
    }

    /// <summary>What stands closest to a point of the page.</summary>
    public static Control? Nearest(SceneObject page, Vector2 place) =>
        page.AllBelow<Control>()
            .Where(static control => CanBeChosen(control))
            .MinBy(control => Vector2.DistanceSquared(control.Object.Area!.WorldBox.Middle, place));

    /// <summary>That is what a page is there for, and a way out only where there is nothing else. Of equal ones the first, which changes nothing in a question.</summary>
    /// <param name="isThere">Tells whether a control can be marked, now or in a moment.</param>
    public static Control? Largest(SceneObject page, Func<Control, bool> isThere)
    {
        Control? main = null;
        float largest = 0;
        foreach (var control in page.AllBelow<Control>())
        {
            if (control is not Button { Shrinks: true, Clicked: not null } || control.Object.Area is not { Size: var size })
                continue;
            float large = control.IsWayOut ? 1 : size.X * size.Y;
            if (large > largest && isThere(control))
                (main, largest) = (control, large);
        }
        return main;
    }

    /// <summary>Whether there is one control only.</summary>
    public static bool IsAlone(SceneObject page) => page.AllBelow<Control>().Count(static control => CanBeChosen(control)) == 1;

    /// <param name="from">A list is entered where it can be seen; from within it all of it can be reached.</param>
    public static bool CanBeChosen(Control control, Control? from = null)
    {
        // A button that stays as it is when it is pressed is no button to the eye.
        if (
            control is not (Button { Shrinks: true, Clicked: not null } or Toggle or Slider or TextInput)
            || !control.CanAnswer
            || control.Object.Area is not { } area
        )
            return false;
        var middle = area.WorldBox.Middle;
        return IsInSight(control.Object, middle, from?.Object.Above<ScrollView>(), out bool isScrolledAway)
            && (isScrolledAway || !Screen.Current.IsCovered(control.Object, middle));
    }

    public static bool IsInSight(SceneObject node, Vector2 at) => IsInSight(node, at, null, out _) && !Screen.Current.IsCovered(node, at);

    /// <param name="within">A list that may still have to be scrolled there.</param>
    static bool IsInSight(SceneObject node, Vector2 at, ScrollView? within, out bool isScrolledAway)
    {
        isScrolledAway = false;
        for (var above = node; above is not null; above = above.Parent)
        {
            if (above.Get<Mask>() is not { } mask || mask.Cut(Box.Everywhere).Holds(at))
                continue;
            if (within is null || above.Get<ScrollView>() != within)
                return false;
            isScrolledAway = true;
        }
        return true;
    }
}
