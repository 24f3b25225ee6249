/*
 * Pins down how values enter and leave the dictionaries behind the JSON texts: which are left out,
 * which conversions are accepted and what a value of the wrong kind yields. Most tests parse a
 * small JSON text, pass it to one DictionaryHelper reader and compare the result, including the
 * default given for a missing key. Counted lists, vectors and enum members read by the other JSON
 * helpers are covered as well. Only the test that counts logged errors needs a World.
 */
namespace Zephyrine.Tests;

public class DictionaryHelperTests
{
    static Dict Parse(string json) => (Dict)Json.Read(json)!;

    [Fact]
    public void A_dictionary_leaves_out_values_at_their_default_and_never_replaces_one()
    {
        var dict = new Dict();
        DictionaryHelper.AddInt(dict, "k", 0);
        // With always set, even the default 0 is written. The later 5 then finds the key taken and
        // is dropped, which is why the text shows 0.
        DictionaryHelper.AddInt(dict, "k", 0, 0, always: true);
        DictionaryHelper.AddInt(dict, "k", 5);
        // Null is written here because it differs from the stated default "". The next call states
        // no default, so its null is left out.
        DictionaryHelper.AddString(dict, "s", null, "");
        DictionaryHelper.AddString(dict, "t", null);
        Assert.Equal("""{"k":0,"s":null}""", Json.Write(dict));
    }

    [Fact]
    public void Collections_of_all_kinds_come_back_from_a_dictionary()
    {
        var dict = new Dict();
        Dictionary<CostType, List<int>>? prices = new() { [CostType.Coin] = [3, 7] };
        Dictionary<int, string>? names = new() { [5] = "x" };
        List<List<bool>>? grid =
        [
            [true],
            [false, true],
        ];
        List<DateTime>? dates = [DateTime.UnixEpoch.AddDays(1)];
        DictionaryHelper.AddCollection(dict, "p", prices);
        DictionaryHelper.AddCollection(dict, "n", names);
        DictionaryHelper.AddCollection(dict, "g", grid);
        DictionaryHelper.AddCollection(dict, "d", dates, DateForm.KindedUtc);
        // An empty list writes no key at all, so reading "e" back at the end returns false.
        DictionaryHelper.AddCollection(dict, "e", new List<int>());
        string text = Json.Write(dict);
        // Enum keys are written as names and integers as texts, while truth values stay bare. The
        // date is one day after the epoch, hence 86400 seconds, followed by the letter of its
        // kind.
        Assert.Equal("""{"p":{"Coin":["3","7"]},"n":{"5":"x"},"g":[[true],[false,true]],"d":["86400,U"]}""", text);
        dict = Parse(text);
        (prices, names, grid, dates) = (null, null, null, null);
        // The single & evaluates each operand, so all four collections are filled even if an
        // earlier read fails; && would stop at the first failure.
        Assert.True(
            DictionaryHelper.ReadCollection(dict, "p", ref prices)
                & DictionaryHelper.ReadCollection(dict, "n", ref names)
                & DictionaryHelper.ReadCollection(dict, "g", ref grid)
                & DictionaryHelper.ReadCollection(dict, "d", ref dates, DateForm.KindedUtc)
        );
        Assert.Equal((7, "x", 2, 86400), (prices![CostType.Coin][1], names![5], grid![1].Count, Epoch.Seconds(dates![0])));
        Assert.False(DictionaryHelper.ReadCollection(dict, "e", ref names));
    }

    /// <summary>
    /// 4294967297 is 2^32 + 1, and only its low 32 bits remain, giving 1. A key that is present
    /// never falls back to the default 9: what cannot be read as an integer gives 0.
    /// </summary>
    [Theory]
    [
        InlineData("4294967297", 1),
        InlineData("\"42\"", 42),
        InlineData("\"4.5\"", 0),
        InlineData("true", 0),
        InlineData("null", 0),
        InlineData("3.0", 3)
    ]
    public void A_dictionary_reads_integers_also_from_texts_and_real_numbers(string json, int expected) =>
        Assert.Equal(expected, DictionaryHelper.ReadInt(Parse($$"""{"k":{{json}}}"""), "k", 9));

    [Fact]
    public void A_dictionary_value_of_the_wrong_kind_does_not_read_as_the_default()
    {
        var dict = Parse("""{"k":5,"t":"true","e":"member"}""");
        // A present value of the wrong kind gives null or false, and only a missing key gives the
        // passed default. ReadEnum differs: an unknown name gives the default as well.
        Assert.Null(DictionaryHelper.ReadString(dict, "k", "x"));
        Assert.False(DictionaryHelper.ReadBool(dict, "t", true));
        Assert.True(DictionaryHelper.ReadBool(dict, "missing", true));
        Assert.Equal(DayOfWeek.Friday, DictionaryHelper.ReadEnum(dict, "e", DayOfWeek.Friday));
    }

    /// <summary>
    /// Numbers are refused even as text, although 3 is the value of Wednesday.
    /// </summary>
    [Theory]
    [InlineData("null"), InlineData("3"), InlineData("3.5"), InlineData("true"), InlineData("\"3\""), InlineData("[]")]
    public void A_dictionary_value_that_names_no_enum_member_reads_as_the_default(string json) =>
        Assert.Equal(DayOfWeek.Friday, DictionaryHelper.ReadEnum(Parse($$"""{"k":{{json}}}"""), "k", DayOfWeek.Friday));

    /// <summary>
    /// The text must be seconds, a comma and a known kind letter, with nothing after it. Here -1
    /// stands for a refusal, which must also leave the date passed by reference untouched.
    /// </summary>
    [Theory]
    [
        InlineData("10,U", 10),
        InlineData("10,Q", -1),
        InlineData("10", -1),
        InlineData("10,U,1", -1),
        InlineData("-5,L", -1),
        InlineData("10,", -1)
    ]
    public void Dates_in_a_dictionary_are_read_only_with_their_kind(string text, int seconds)
    {
        var date = DateTime.MinValue;
        bool read = DictionaryHelper.ReadDateTimeWithKind(new Dict { ["d"] = text }, "d", ref date);
        Assert.Equal((seconds >= 0, seconds >= 0 ? DateTime.UnixEpoch.AddSeconds(seconds) : DateTime.MinValue), (read, date));
    }

    /// <summary>
    /// Three components get full alpha, and the hash form ends in alpha 0x80, which is 128 of 255.
    /// Two components or reversed brackets are not found and give red 0 and alpha 1.
    /// </summary>
    [Theory]
    [
        InlineData("RGBA(0.1, 0.2, 0.3)", 0.1f, 1f, true),
        InlineData("(0.1,0.2)", 0f, 1f, false),
        InlineData(")(1,1,1", 0f, 1f, false),
        InlineData("#FF800080", 1f, 128 / 255f, true)
    ]
    public void Colours_in_a_dictionary_may_be_written_as_RGBA_or_with_a_hash(string text, float red, float alpha, bool expected)
    {
        var color = DictionaryHelper.ReadColor(new Dict { ["c"] = text }, "c", out bool found);
        Assert.Equal((red, alpha, expected), (color.R, color.A, found));
    }

    [Fact]
    public void Dictionaries_with_integers_of_different_widths_can_be_equal()
    {
        // Neither the order of keys nor the integer type matters, and a text equals the number it
        // spells. The third comparison shows that a matching null does not end the check early:
        // "b" still decides.
        Assert.True(DictionaryHelper.DictionaryEquals(new() { ["a"] = 1, ["b"] = null }, Parse("""{"b":null,"a":1}""")));
        Assert.True(DictionaryHelper.DictionaryEquals(new() { ["a"] = "5" }, new() { ["a"] = 5L }));
        Assert.False(DictionaryHelper.DictionaryEquals(new() { ["a"] = null, ["b"] = 1 }, new() { ["a"] = null, ["b"] = 2 }));
        Assert.False(DictionaryHelper.DictionaryEquals(new() { ["a"] = "x" }, new() { ["a"] = 5L }));
    }

    [Fact]
    public void A_dictionary_value_that_cannot_be_converted_gives_the_default_and_an_error()
    {
        using var world = new World();
        var dict = new Dict
        {
            ["n"] = 5L,
            ["t"] = "7",
            ["x"] = "x",
            ["none"] = null,
        };
        Assert.Equal((5, 7, 1, 1, 1), (Get("n"), Get("t"), Get("x"), Get("none"), Get("missing")));
        // Three of the five keys fall back to 1, but only two errors are logged, so not each
        // fallback counts as a failure.
        Assert.Equal(2, world.Journal.Errors);

        int Get(string key) => DictionaryHelper.TryGetKeyValueOrDefault(dict, key, 1);
    }

    sealed class Entry : Record
    {
        [Key("n")]
        public int Number;
    }

    [Fact]
    public void Json_lists_with_counted_entries_are_written_and_read_back()
    {
        string text = IParsableJSONListElementMethods.ListToJSONString([new Entry { Number = 1 }, new Entry()]);
        // A number at its default of 0 is left out, so the second entry is an empty object and
        // still reads back as 0.
        Assert.Equal("""{"Count":2,"Entry0":{"n":1},"Entry1":{}}""", text);
        Assert.Equal([1, 0], IParsableJSONListElementMethods.ListFromJSONString<Entry>(text)!.Select(entry => entry.Number));
        // Count must agree with the entries present. A missing Entry1 or a negative count refuses
        // the whole list instead of returning part of it.
        Assert.Null(IParsableJSONListElementMethods.ListFromJSONString<Entry>("""{"Count":2,"Entry0":{}}"""));
        Assert.Null(IParsableJSONListElementMethods.ListFromJSONString<Entry>("""{"Count":-2}"""));
    }

    /// <summary>
    /// An unreadable component becomes 0 and its neighbours survive, but a wrong number of
    /// components gives the zero vector.
    /// </summary>
    [Theory]
    [InlineData("(1, 2, 3)", 1, 2, 3), InlineData("(1,x,3)", 1, 0, 3), InlineData("(1,2,3,4)", 0, 0, 0)]
    public void Vectors_are_read_from_text_in_brackets(string text, float x, float y, float z) =>
        Assert.Equal(new(x, y, z), JSONTools.ReadVector3(text));

    [Fact]
    public void Enum_members_are_read_by_number_only_on_request()
    {
        Assert.Equal(DayOfWeek.Wednesday, JSONTools.ReadEnumUnsafe<DayOfWeek>(3L));
        // Names are matched by exact case, and elements that match none are skipped without
        // failing the list.
        Assert.Equal([DayOfWeek.Monday], JSONTools.ReadEnumList<DayOfWeek>(Json.Read("""["Monday","monday",null]"""))!);
    }
}
