/*
 * Holds the JSON reader and writer to each other: what is written must read back to the same text,
 * and broken input must give null, not an exception.
 */
namespace Engine.Tests;

public class JsonTests
{
    /// <summary>
    /// The texts are in the writer's own form, without spaces and with members in their given
    /// order, so comparing plain text is enough. The first two whole numbers are the largest ulong
    /// and the smallest long.
    /// </summary>
    [Theory]
    [InlineData("""{"a":1,"b":true,"c":null,"d":0.5,"e":[1,{"x":[]}],"f":{}}""")]
    [InlineData("""{"b":"\"\\\b\f\n\r\t/","a":"\u4fdd\u6301\u000b\u007f"}""")]
    [InlineData("[18446744073709551615,-9223372036854775808,1.5E+300,1E-05]")]
    public void Json_that_was_read_is_written_as_the_same_text(string text) => Assert.Equal(text, Json.Write(Json.Read(text)));

    // A hash covers the text of a save, so every number must come back to the same digits.
    [Theory]
    [InlineData(0.1f), InlineData(0.75f), InlineData(1.5e8f), InlineData(12345678f), InlineData(1e-5f), InlineData(float.MaxValue)]
    [InlineData(-0.0), InlineData(1.0 / 3), InlineData(1e15), InlineData(1718000000.25), InlineData(-62135596800.0)]
    [InlineData(double.MaxValue), InlineData(double.NaN), InlineData(double.PositiveInfinity), InlineData(3.0)]
    public void Json_keeps_all_digits_of_every_real_number(object number)
    {
        // Texts are compared, not numbers, because a float comes back as a double: 0.1f is written
        // as 0.1 and read as the double 0.1, which is a different number.
        string text = Json.Write(number);
        Assert.Equal(text, Json.Write(Json.Read(text)));
    }

    [Fact]
    public void Json_reads_whole_numbers_as_integers_and_all_others_as_doubles()
    {
        Assert.Equal(
            new List<object?> { 1L, 1.0, ulong.MaxValue, 1000.0, 100000.0, -2L },
            Json.Read("[1, 1.0, 18446744073709551615, 1E3, 1e5, -2]")
        );
        Assert.Equal("0.1", Json.Write(0.1f));
    }

    [Theory]
    [
        InlineData("not json"),
        InlineData(""),
        InlineData("{\"a\":1"),
        InlineData("[1,]"),
        InlineData("{\"a\":1}}"),
        InlineData("\"abc"),
        InlineData("\"\\u12"),
        InlineData(null)
    ]
    public void Broken_json_is_read_as_null(string? text) => Assert.Null(Json.Read(text));

    /// <summary>
    /// A reader that recursed without a limit would overflow the stack, which ends the process and
    /// cannot be caught.
    /// </summary>
    [Fact]
    public void Endlessly_nested_json_is_read_as_null() => Assert.Null(Json.Read(new string('[', 100_000)));

    [Fact]
    public void Json_texts_may_hold_raw_line_breaks() => Assert.Equal("a\nb", Json.Read("\"a\nb\""));

    /// <summary>
    /// The member also keeps its first place, ahead of b.
    /// </summary>
    [Fact]
    public void A_repeated_member_of_a_json_object_keeps_its_last_value() =>
        Assert.Equal("""{"a":3,"b":2}""", Json.Write(Json.Read("""{"a":1,"b":2,"a":3}""")));
}
