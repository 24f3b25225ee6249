namespace Zephyrine;

/// <summary>Draws in which heavier things come more often. One without weight never comes.</summary>
public static class WeightedDraw
{
    /// <param name="at">Drawn by the caller, from 0 up to the sum of all weights.</param>
    public static T? Pick<T>(IEnumerable<T> things, Func<T, double> weight, double at)
        where T : class
    {
        foreach (var thing in things)
            if ((at -= weight(thing)) < 0)
                return thing;
        return null;
    }
}
