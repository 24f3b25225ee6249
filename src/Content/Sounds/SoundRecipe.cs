namespace Content;

/// <summary>How loud an effect stands among the others, in decibels of its loudest moment as the ear weighs it.</summary>
public enum Presence
{
    Front = -19,
    Middle = -22,
    Back = -26,
    Ground = -29,
}

/// <summary>One line of the list of effects.</summary>
/// <param name="Loop">
/// Seconds after which it repeats without a gap; 0 sounds once. It is made <see cref="Master.Blend"/> seconds longer,
/// because its end is blended into its beginning.
/// </param>
/// <param name="Takes">How often it is made: what is heard again and again should not always be the same.</param>
public sealed record SoundRecipe(string Name, Presence Presence, Func<Random, Take> Make, float Loop = 0, int Takes = 1);
