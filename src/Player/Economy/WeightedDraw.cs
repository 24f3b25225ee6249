namespace Zephyrine;

/// <summary>Draws by weight. A thing with the weight 0 never comes.</summary>
public static class WeightedDraw
{
    /// <summary>The sum of all weights. Configurations may contain very large ones, so it stops at the largest number.</summary>
    public static int Sum<T>(IEnumerable<T> things, Func<T, int> weight) => int.CreateSaturating(things.Sum(thing => (long)weight(thing)));

    /// <param name="at">A random number from 0 up to the sum of all weights.</param>
    public static T? Pick<T>(IEnumerable<T> things, Func<T, double> weight, double at)
        where T : class
    {
        foreach (var thing in things)
            if ((at -= weight(thing)) < 0)
                return thing;
        return null;
    }
}
