/*
 * Checks the translation of whole texts, by a table with fixed entries and patterns, and the
 * lookup of single keys through the static Strings.
 */
namespace Zephyrine.Tests;

public class StringsTests
{
    static readonly Strings _strings = new(
        """
        no entry
        TWO = "a = b"
          UI_TITLE  =  "温馨 提示\n再见"
        Coins = "金币"
        {0} Coins = "{0} 金币"
        You need {0}! = "还差{0}！"
        {1} of {0} = "{0}里的{1}"
        """
    );

    /// <summary>
    /// Patterns translate what fills them and may change its order: in "Coins of Rook", Coins fills
    /// {1} and Rook {0}. Commas between phrases become full-width, but the one within 1,000 stays.
    /// </summary>
    [Theory]
    [InlineData("UI_TITLE", "温馨 提示\n再见")]
    [InlineData("TWO", "TWO")]
    [InlineData("12 Coins", "12 金币")]
    [InlineData("You need 3 Coins!", "还差3 金币！")]
    [InlineData("Coins of Rook", "Rook里的金币")]
    [InlineData("你好,1,000 Coins,再见", "你好，1,000 Coins，再见")]
    [InlineData("Coins\nRook", "金币\nRook")]
    [InlineData("再见,1,000 金币", "再见，1,000 金币")]
    public void Texts_are_put_into_the_language_of_the_player(string text, string shown) => Assert.Equal(shown, _strings.Translate(text));

    [Fact]
    public void A_missing_table_or_key_says_so()
    {
        using var world = new World();
        // Before LoadFile has run, a fixed text comes back instead of an error.
        Assert.Equal("STRINGS NOT INITILIZED", Strings.Txt("any"));
        Resources.Put(Strings.StringsFile, new TextAsset { Text = "known = \"text\"" });
        Strings.LoadFile();
        Assert.Equal("text", Strings.Txt("known"));
        Assert.Equal(0, world.Journal.Errors);
        Strings.Txt("unknown");
        Assert.Equal(1, world.Journal.Errors);
    }
}
