/*
 * Walks the public constants of ErrorHandler by reflection and asks it for the text and title of
 * each, once the texts are in Resources and Initialize has run.
 */
using System.Reflection;
using Zephyrine;

namespace Content.Tests;

public class ErrorTextTests
{
    [Fact]
    public void Every_error_code_has_a_title_and_a_text_for_players()
    {
        using var world = new World();
        Resources.Put("Config/ErrorCodes", ErrorTexts.Make());
        ErrorHandler.Initialize();
        // Stays the text of number 0 throughout the loop; each code must differ from it.
        string last = ErrorHandler.GetErrorString(0);
        foreach (var code in typeof(ErrorHandler).GetFields(BindingFlags.Public | BindingFlags.Static).Where(f => f.IsLiteral))
        {
            // The unboxing cast throws for a constant that is not an int.
            int number = (int)code.GetRawConstantValue()!;
            string text = ErrorHandler.GetErrorString(number);
            Assert.True(
                text != last && !text.Contains('<') && ErrorHandler.GetTitleString(number) != "ERROR",
                $"{code.Name} says '{text}': give it a title and a text in ErrorTexts"
            );
        }
        Assert.Equal(0, world.Journal.Errors);
    }
}
