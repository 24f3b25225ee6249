/*
 * Converts records to dictionaries and back, and merges two copies, by the Key attributes on their
 * members. Purse has members of many kinds, with differing rules for what is left out, what a
 * missing key becomes and which side wins a merge. Full fills one with telling values, and the
 * tests compare its JSON text, read empty or damaged input into a purse and merge two of them. The
 * order of declaration matters, for the expected texts list the members in that order, with the
 * inherited one last.
 */
using System.Numerics;

namespace Engine.Tests;

public class RecordTests
{
    public enum Metal
    {
        Tin,
        Silver,
        Gold,
    }

    public class Coin : Record
    {
        [Key("M")]
        public Metal Metal;

        /// <summary>
        /// A Value of 1 is not written, so a coin with only its Metal set becomes {"M":"Silver"}.
        /// </summary>
        [Key("V", Merge = Merge.Max)]
        public int Value = 1;
    }

    public abstract class Container : Record
    {
        [Key("N")]
        public string Name = "";
    }

    public class Purse : Container
    {
        /// <summary>
        /// Written even at its initial -1, where Weight at its initial 0.3 is left out.
        /// </summary>
        [Key("id", Always = true)]
        public int Id = -1;

        /// <summary>
        /// The private setter does not keep reading or merging from setting it.
        /// </summary>
        [Key("open", Merge = Merge.Or)]
        public bool Open { get; private set; }

        [Key("w")]
        public float Weight = 0.3f;

        [Key("long")]
        public long Long;

        /// <summary>
        /// A new record holds "new", but reading a text without the key gives null. Only null is
        /// left out, so the initial value is written.
        /// </summary>
        [Key("note", Default = null)]
        public string? Note = "new";

        /// <summary>
        /// A new record has 0, which is omitted, while a missing key reads as 1, which is then
        /// written.
        /// </summary>
        [Key("cost", Default = 1, Omit = 0)]
        public int Cost;

        [Key("best")]
        public Coin Best = new();

        [Key("coins")]
        public List<Coin> Coins = [];

        [Key("ids", Merge = Merge.Union)]
        public List<int> Ids = [];

        [Key("names")]
        public List<string> Names = [];

        [Key("metals", Always = true)]
        public List<Metal> Metals = [];

        /// <summary>
        /// Keys and values are both written as text here, {"7":"3"}, whereas Prices keeps its
        /// values as numbers.
        /// </summary>
        [Key("tokens")]
        public Dictionary<int, int> Tokens = [];

        [Key("prices")]
        public Dictionary<Metal, int> Prices = [];

        [Key("byName")]
        public Dictionary<string, Coin> ByName = [];

        [Key("free")]
        public Dict Free = [];

        [Key("at")]
        public Vector3 Place;

        [Key("tint")]
        public Color Tint = Color.White;

        [Key("day", Merge = Merge.Max)]
        public DateTime Day;

        /// <summary>
        /// Written as bare seconds, while Until also keeps the fraction and a mark of its kind, as
        /// in 1748779200.25,U.
        /// </summary>
        [Key("clock", Date = DateForm.LocalSeconds)]
        public DateTime Clock;

        [Key("until", Date = DateForm.KindedUtc)]
        public DateTime Until;

        [Key("first", Merge = Merge.Min)]
        public DateTime First;
        /// <summary>
        /// Without a Key attribute it stays out of the text.
        /// </summary>
        public int NotStored = 5;

        public void Unlock() => Open = true;
    }

    static Purse Full()
    {
        var purse = new Purse
        {
            Name = "red",
            Id = 0,
            Weight = 0.8f,
            Long = 5_000_000_000,
            Note = "x",
            Cost = 7,
            Best = new() { Metal = Metal.Gold },
            Coins = [new() { Value = 5 }, new() { Metal = Metal.Silver }],
            Ids = [3, 7],
            Names = ["a", "b"],
            Metals = [Metal.Gold, Metal.Tin],
            Tokens = new() { [7] = 3 },
            Prices = new() { [Metal.Gold] = 9 },
            ByName = new() { ["k"] = new() { Value = 2 } },
            Free = new() { ["z"] = 1L },
            Place = new(1, 2.5f, 0),
            Tint = new(1, 128 / 255f, 0),
            Day = new DateTime(2025, 6, 1, 12, 0, 0, DateTimeKind.Local),
            Clock = new DateTime(2025, 6, 1, 12, 0, 0, DateTimeKind.Utc),
            Until = new DateTime(2025, 6, 1, 12, 0, 0, 250, DateTimeKind.Utc),
        };
        purse.Unlock();
        return purse;
    }

    [Fact]
    public void Every_kind_of_record_member_comes_back_from_json()
    {
        string text = Json.Write(Full().ToDict());
        var copy = new Purse();
        Assert.True(copy.FromDict((Dict)Json.Read(text)!));
        Assert.Equal(text, Json.Write(copy.ToDict()));

        // The expected text is cut at day, whose local time may be written differently in another
        // time zone. First was not set, so it is missing from the end.
        Assert.StartsWith(
            """{"id":0,"open":true,"w":0.8,"long":5000000000,"note":"x","cost":7,"best":{"M":"Gold"},"coins":[{"V":5},{"M":"Silver"}],"ids":["3","7"],"names":["a","b"],"metals":["Gold","Tin"],"tokens":{"7":"3"},"prices":{"Gold":9},"byName":{"k":{"V":2}},"free":{"z":1},"at":[1,2.5,0],"tint":"#FF8000","day":""",
            text
        );
        Assert.EndsWith(""","clock":1748779200,"until":"1748779200.25,U","N":"red"}""", text);
        Assert.Equal((Full().Day, Full().Until, 2, Metal.Silver), (copy.Day, copy.Until, copy.Coins.Count, copy.Coins[1].Metal));
    }

    /// <summary>
    /// Short forms double each digit, so f80 becomes FF8800, and full opacity is not written. An
    /// unreadable colour leaves the member out, as an untouched white does.
    /// </summary>
    [Theory]
    [InlineData("#f80", "#FF8800")]
    [InlineData("#0F08", "#00FF0088")]
    [InlineData("orange", "#FFA500")]
    [InlineData("RGBA(1, 0, 0, 1)", "#FF0000")]
    [InlineData("#12345", null)]
    public void Colours_in_records_may_be_written_as_on_web_pages(string text, string? written)
    {
        Purse purse = new();
        purse.FromDict(new() { ["tint"] = text });
        Assert.Equal(written, purse.ToDict().GetValueOrDefault("tint"));
    }

    [Fact]
    public void A_new_record_writes_only_what_is_always_written() =>
        Assert.Equal("""{"id":-1,"note":"new","metals":[]}""", Json.Write(new Purse().ToDict()));

    [Fact]
    public void Reading_an_empty_text_into_a_used_record_clears_it()
    {
        var purse = Full();
        purse.FromDict([]);
        Assert.Equal("""{"id":-1,"cost":1,"metals":[]}""", Json.Write(purse.ToDict()));
        // A default list shared between records would let the coin added here turn up in later
        // purses.
        Assert.NotSame(new Purse().Coins, purse.Coins);
        purse.Coins.Add(new());
        Assert.Empty(new Purse().Coins);
    }

    [Fact]
    public void A_value_of_the_wrong_kind_in_a_record_leaves_all_others_readable()
    {
        using World game = new();
        var purse = new Purse();
        purse.FromDict(
            (Dict)
                Json.Read(
                    """{"id":"12","open":"yes","w":"x","best":5,"coins":[5,{"V":2}],"ids":[3,"4",null],"names":[1,null],"metals":["Gold","gold",2],"prices":{"Lead":1,"Tin":2},"tokens":{"x":1,"2":3},"day":"abc","until":"-5,U","at":[1,2],"N":7}"""
                )!
        );
        // A wrong value does not bring back the initial one: Weight is 0, not 0.3. The broken Best
        // is a fresh coin, and the 5 among the coins is skipped, so the readable coin comes first.
        Assert.Equal((12, false, 0f, 1, 2, ""), (purse.Id, purse.Open, purse.Weight, purse.Best.Value, purse.Coins[0].Value, purse.Name));
        // Numbers may come as text, and a null among them counts as 0.
        Assert.Equal([3, 4, 0], purse.Ids);
        // Names match in any case, but the bare number 2 is dropped, although Gold has that value.
        Assert.Equal([Metal.Gold, Metal.Gold], purse.Metals);
        Assert.Equal(2, purse.Prices.Single().Value);
        Assert.Equal(3, purse.Tokens.Single().Value);
    }

    /// <summary>
    /// Gives one key to two members, which shows when the record is converted; the message must
    /// then name both.
    /// </summary>
    sealed class Twins : Record
    {
        [Key("T")]
        public int First { get; set; }

        [Key("T")]
        public int Second { get; set; }
    }

    [Fact]
    public void Two_members_of_a_record_with_the_same_key_are_an_error() =>
        Assert.Matches("First.* and .*Second", Assert.Throws<InvalidOperationException>(static () => new Twins().ToDict()).Message);

    [Fact]
    public void Two_copies_of_a_record_are_merged_member_by_member()
    {
        var early = new DateTime(2024, 1, 1);
        var mine = new Purse
        {
            Id = 1,
            Ids = [1, 2],
            Day = early,
            First = early.AddDays(1),
        };
        var theirs = new Purse
        {
            Id = 2,
            Ids = [2, 3],
            Day = early.AddDays(1),
        };
        theirs.Unlock();
        mine.MergeWith(theirs);
        // Id has no merge rule, so mine stays 1. The unset First of theirs is the smallest
        // possible date, yet it must not win Merge.Min; once set to a real, earlier date it does.
        Assert.Equal((1, true, early.AddDays(1), early.AddDays(1)), (mine.Id, mine.Open, mine.Day, mine.First));
        // The union keeps my order and adds only the 3.
        Assert.Equal([1, 2, 3], mine.Ids);
        theirs.First = early;
        mine.MergeWith(theirs);
        Assert.Equal(early, mine.First);
    }
}
