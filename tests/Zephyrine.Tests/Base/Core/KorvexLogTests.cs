/*
 * Checks logging and assertions through the lines and notices that a game world receives. xUnit
 * builds a new instance of the class for each test, so a test starts with a new world and an empty
 * list, which the constructor fills from the journal's event. The expected channel lists hold just
 * the channels used in that test, so they depend on channels not carrying over from one world to
 * the next.
 */
namespace Zephyrine.Tests;

public class KorvexLogTests
{
    readonly World _world = new();
    readonly List<string> _lines = [];

    public KorvexLogTests() => _world.Journal.Written += (_, line) => _lines.Add(line);

    [Fact]
    public void A_disabled_log_channel_writes_only_errors()
    {
        KorvexLog.Log("Shop", "opened {0}", 3);
        KorvexLog.EnabledChannel("Shop", KorvexLog.EnabledState.Disabled);
        KorvexLog.Log("Shop", "closed");
        KorvexLog.Warn("Shop", "closed");
        KorvexLog.Error("Shop", "lost");
        KorvexLog.EnabledChannel("Shop", KorvexLog.EnabledState.EnabledStack);
        // No arguments are given here, so the braces must come out unchanged. EnabledStack appends
        // a stack trace after an empty line, which is why this method's own name is looked for in
        // the third line.
        KorvexLog.Warn("Shop", "{0}");
        Assert.Equal(["[Shop]-    -opened 3", "[Shop]-ERR -lost"], _lines[..2]);
        Assert.StartsWith("[Shop]-WARN-{0}\n\n", _lines[2]);
        Assert.Contains(nameof(A_disabled_log_channel_writes_only_errors), _lines[2]);
        Assert.Equal(["Shop"], KorvexLog.GetLogChannelKeys());
    }

    [Fact]
    public void Braces_in_a_log_text_do_not_lose_its_line()
    {
        // The JSON braces make this an invalid format string, on which string.Format would throw.
        // The raw text is expected instead, with {0} left unfilled and the argument dropped.
        KorvexLog.Log("Shop", """{"a":1} from {0}""", "here");
        Assert.Equal("""[Shop]-    -{"a":1} from {0}""", _lines.Single());
    }

    [Fact]
    public void A_switched_off_log_writes_only_forced_lines()
    {
        KorvexLog.IsEnabled = false;
        KorvexLog.Error("Shop", "lost");
        KorvexLog.LogIf(false, "Shop", "opened");
        Assert.Empty(KorvexLog.GetLogChannelKeys());
        KorvexLog.ForceError("Shop", "burnt");
        // The setter runs twice with the same value, yet one ENABLING banner is expected, so only
        // a real change may be announced.
        KorvexLog.IsEnabled = KorvexLog.IsEnabled = true;
        // A false condition writes nothing but still registers "Mail". The same call made while
        // the log was off registered no channel.
        KorvexLog.LogIf(false, "Mail", "sent");
        Assert.Equal(["Shop", "Mail"], KorvexLog.GetLogChannelKeys());
        Assert.Equal(
            [
                "################### DISABLING KORVEXLOG ###################",
                "[Shop]-ERR -burnt",
                "################### ENABLING KORVEXLOG ###################",
            ],
            _lines
        );
    }

    [Fact]
    public void A_resource_switches_log_channels_on_and_off()
    {
        KorvexLog.EnabledChannel("Mail", KorvexLog.EnabledState.Disabled);
        Resources.Put("GameConfig/LogChannels", new TextAsset { Text = """{"Shop":"Disabled","Track":"EnabledStack","Coins":"Loud"}""" });
        KorvexLog.LoadLogChannelConfig();
        // Loading replaces earlier settings: "Mail" was disabled by hand, is absent from the
        // resource and counts as enabled again. The unknown state "Loud" leaves "Coins" disabled.
        Assert.Equal([true, false, true, false], new[] { "Mail", "Shop", "Track", "Coins" }.Select(KorvexLog.IsChannelEnabled));
    }

    /// <summary>
    /// A piece holds at most 1023 characters, the 12 of the prefix included. So 1024 needs a second
    /// piece and 2046 fills two exactly, while the journal still counts one error.
    /// </summary>
    [Theory]
    [InlineData(1023, 1), InlineData(1024, 2), InlineData(2046, 2)]
    public void Long_log_lines_are_written_in_pieces(int length, int pieces)
    {
        string text = new('x', length - "[Shop]-ERR -".Length);
        KorvexLog.Error("Shop", text);
        Assert.Equal((pieces, $"[Shop]-ERR -{text}", 1), (_lines.Count, string.Concat(_lines), _world.Journal.Errors));
    }

    [Fact]
    public void Failed_assertions_are_shown_one_after_the_other_until_each_is_dismissed()
    {
        var calls = new List<string>();
        KorvexAssert.IsDrawn = true;
        KorvexAssert.RegisterAssertCallbacks(() => calls.Add("open"), () => calls.Add("closed"));
        KorvexAssert.Resource("no map", KorvexAssert.Type.Always);
        KorvexAssert.Code("no player", KorvexAssert.Type.Once);
        KorvexAssert.Code("no player", KorvexAssert.Type.Once);
        KorvexAssert.Resource(true, "fine", KorvexAssert.Type.Always);
        Assert.Null(_world.Notice);
        _world.Tick();
        // Nothing is shown before the tick, and then "no player" comes ahead of the earlier "no
        // map".
        Assert.StartsWith("no player\n\n", _world.Notice!.Text);
        _world.DismissNotice();
        Assert.Equal(("no map", true), (_world.Notice.Text, KorvexAssert.Showing));
        KorvexAssert.Resource("no coins", KorvexAssert.Type.Always);
        _world.DismissNotice();
        Assert.Equal("no coins", _world.Notice.Text);
        _world.DismissNotice();
        Assert.Null(_world.Notice);
        Assert.Equal(["open", "closed"], calls);
        // Four failures are counted: "no map", "no player" twice and "no coins". The repeated Once
        // failure is thus logged but not shown again, and the callbacks run once for the whole
        // series of notices.
        Assert.Equal(4, _world.Journal.Errors);
        KorvexAssert.Resource("no sky", KorvexAssert.Type.Always);
        _world.Tick();
        Assert.Equal("no sky", _world.Notice?.Text);
    }
}
