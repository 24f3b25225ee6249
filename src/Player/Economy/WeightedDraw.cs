namespace Zephyrine;

/// <summary>Draws in which heavier things come more often. One without weight never comes.</summary>
public static class WeightedDraw
{
    /// <summary>Of all weights. They come from configurations: however large they are, there is a number to draw from.</summary>
    public static int Sum<T>(IEnumerable<T> things, Func<T, int> weight) => int.CreateSaturating(things.Sum(thing => (long)weight(thing)));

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
