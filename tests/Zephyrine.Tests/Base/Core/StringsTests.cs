/*
 * Checks how English texts become Chinese by way of a table, and how punctuation and filled-in
 * values are treated.
 */
namespace Zephyrine.Tests;

public class StringsTests
{
    /// <summary>
    /// In a raw literal \n is two characters, which the reader must turn into a line break. Lines
    /// without an entry are skipped, and spaces around keys are ignored.
    /// </summary>
    const string Table = """
        no entry
        TWO = "a = b"
          UI_TITLE  =  "温馨 提示\n再见"
        Coins = "金币"
        {1} of {0}! = "{0}里的{1}!"
        """;

    /// <summary>
    /// Only a whole text is looked up, so "12 Coins" stays. Punctuation changes just beside Chinese
    /// text, never inside 1,000 or 3:20.
    /// </summary>
    [Theory]
    [InlineData("Coins", "金币")]
    [InlineData("12 Coins", "12 Coins")]
    [InlineData("TWO", "TWO")]
    [InlineData("你好,1,000 Coins,再见", "你好，1,000 Coins，再见")]
    [InlineData("再见,1,000 金币", "再见，1,000 金币")]
    [InlineData("结束于: 3:20", "结束于：3:20")]
    [InlineData("继续?\n跳过3次! 再来.", "继续？\n跳过3次！再来。")]
    [InlineData("加载中...", "加载中...")]
    [InlineData("Well done! 3.5", "Well done! 3.5")]
    public void English_texts_are_drawn_in_Chinese_with_Chinese_punctuation(string text, string shown) =>
        Assert.Equal(shown, new Strings(Table).Translate(text));

    [Fact]
    public void Translations_are_looked_up_before_values_are_filled_into_the_text()
    {
        using var world = new World();
        Assert.Equal("STRINGS NOT INITILIZED", Strings.Txt("UI_TITLE"));
        Assert.Equal("3 of 2!", Strings.Say("{1} of {0}!", 2, 3));
        Resources.Put(Strings.StringsFile, new TextAsset { Text = Table });
        Strings.LoadFile();
        Assert.Equal("温馨 提示\n再见", Strings.Txt("UI_TITLE"));
        Assert.Equal("2里的3!", Strings.Say("{1} of {0}!", 2, 3));
        Assert.Equal("3 more", Strings.Say("{0} more", 3));
        Assert.Equal(0, world.Journal.Errors);
        // Txt reports an unknown key as an error, while Say above used its own text silently.
        Strings.Txt("unknown");
        Assert.Equal(1, world.Journal.Errors);
    }
}
