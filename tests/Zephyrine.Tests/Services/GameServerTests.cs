/*
 * Runs GameServer against a loopback listener and checks pending rewards, offer wall hashes,
 * repeated refusals and the ranking of the rivals' leaderboard. The constructor points RestURL at
 * the listener and registers the test object itself as offer wall, so what the game pays out or
 * unlocks comes back through IOfferWall into _told, while error codes land in _shown. A test sets
 * _answer, asks, lets the game tick until _told has grown, and may then look at the latest request
 * in _received.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine.Tests;

/// <summary>A game and its server, which gives one answer to everything.</summary>
public sealed class GameServerTests : IOfferWall, IDisposable
{
    readonly World _game = new();
    readonly TcpListener _server = new(IPAddress.Loopback, 0);
    readonly List<string> _told = [];
    readonly List<int> _shown = [];
    /// <summary>
    /// Status and body, parted by a bar, so the body must hold no bar itself. Its length is sent as
    /// a count of characters, which is right for ASCII only. Both fields are volatile because Serve
    /// may go on in another thread than the test.
    /// </summary>
    volatile string _answer = "200 OK|{}",
        _received = "";

    public GameServerTests()
    {
        // Must come before the port is read: the listener asks for port 0, and only starting it
        // gives it a real one.
        _server.Start();
        _game.Settings.Set("RestURL", $"http://127.0.0.1:{((IPEndPoint)_server.LocalEndpoint).Port}");
        _game.Settings.Set(KorvexNetworkHelper.OnlineSetting, 1);
        GameServer.GetInstance().OfferWall = this;
        ErrorHandler.Presenter = report => _shown.Add(report.Code);
        _ = Serve();
    }

    public void Dispose()
    {
        // Ends the pending accept in Serve with an exception, which is caught there and closes the
        // loop.
        _server.Dispose();
        _game.Dispose();
    }

    async Task Serve()
    {
        try
        {
            while (true)
            {
                using var client = await _server.AcceptTcpClientAsync();
                var bytes = new byte[4096];
                string request = "";
                // The headers are not parsed. A request counts as whole once its text ends with
                // the closing brace of its JSON body.
                while (!request.EndsWith('}'))
                    request += Encoding.UTF8.GetString(bytes, 0, await client.GetStream().ReadAsync(bytes));
                // Kept before the answer is written, so a test that sees the effect of an answer
                // finds its request here.
                _received = request;
                var parts = _answer.Split('|');
                await client
                    .GetStream()
                    .WriteAsync(
                        Encoding.UTF8.GetBytes(
                            $"HTTP/1.1 {parts[0]}\r\nContent-Length: {parts[1].Length}\r\nConnection: close\r\n\r\n{parts[1]}"
                        )
                    );
            }
        }
        catch (Exception end) when (end is SocketException or ObjectDisposedException or IOException) { }
    }

    bool IOfferWall.IsExpectingRewards => true;

    /// <summary>
    /// The transaction "old" counts as paid already, which is why its nine coins never reach _told
    /// in the reward test.
    /// </summary>
    bool IOfferWall.IsAwarded(string id) => id == "old";

    void IOfferWall.AddToPendingRewards(string id, string reward, int amount) => _told.Add($"{id} {reward} {amount}");

    void IOfferWall.RevUItemUnlockHashRecieved(string hash) => _told.Add($"hash '{hash}'");

    void Unlock(string sku = "shop.gems1", bool split = true)
    {
        // Counted before the request, because the hash may come back within the call. Waiting for
        // growth also keeps requests apart: the next one starts only when this one has been
        // answered.
        int before = _told.Count;
        GameServer.GetInstance().ProcessRevUItemUnlockRequest("5", "Gems & more", sku, 2, "me", split);
        Loopback.Until(_game, () => _told.Count > before);
    }

    [Fact]
    public void Rewards_that_wait_on_the_game_server_are_paid_once()
    {
        var granted = GameProfile.SharedInstance.ProfileData.ProcessedRevURewardUts;
        granted.AddRange(["old", "gone"]);
        // A null entry, one transaction given twice and one already awarded: only a single "new
        // Gems 3" may come of it.
        _answer =
            """200 OK|{"throttles":[{"feature":"SOCIALBOARDALLTIME","on":true}],"revUPendingRewards":[null,{"key":"Gems","value":3,"txnId":"new"},{"key":"Gems","value":3,"txnId":"new"},{"key":"Coins","value":9,"txnId":"old"}]}""";
        Assert.False(LocalLeaderboard.IsEnabled);
        GameServer.GetInstance().ProcessLeaderBoardRequest();
        // Joins after the request was made, so the server has not been told of it. The answer may
        // drop only "gone", which was sent and is no longer pending; "old" is still pending and
        // "meanwhile" was never sent, so both stay.
        granted.Add("meanwhile");
        Loopback.Until(_game, () => _told.Count > 0);
        Assert.Equal(["new Gems 3"], _told);
        Assert.Equal(["old", "meanwhile"], granted);
        Assert.True(LocalLeaderboard.IsEnabled);
        Assert.Contains("\"processedRevUts\":[\"old\",\"gone\"],\"canHaveRevURewards\":true", _received);
    }

    /// <summary>The server counted a payment before the player got it, and its answer came late.</summary>
    [Fact]
    public void A_late_answer_of_the_game_server_pays_no_reward_twice()
    {
        // Holds back the first answer until the test releases it, while the second request is
        // answered at once.
        TaskCompletionSource<string?> first = new();
        int asked = 0;
        using Loopback server = new((_, _) => ++asked == 1 ? first.Task : Task.FromResult<string?>("""{"revUPendingRewards":[]}"""));
        _game.Settings.Set("RestURL", server.Address);
        GameServer.GetInstance().ProcessLeaderBoardRequest();
        Loopback.Until(_game, () => asked == 1);
        var granted = GameProfile.SharedInstance.ProfileData.ProcessedRevURewardUts;
        granted.Add("paid");
        GameServer.GetInstance().ProcessLeaderBoardRequest();
        // The second request reports "paid", and its answer lists nothing pending, so the entry is
        // forgotten. From here on the list of granted rewards can't stop a second payment.
        Loopback.Until(_game, () => granted.Count == 0);
        // The older answer still names "paid". It must be dropped because a newer one has been
        // handled already.
        first.SetResult("""{"revUPendingRewards":[{"key":"Gems","value":3,"txnId":"paid"}]}""");
        int ticks = 0;
        // Nothing to wait for when nothing should happen, so the condition merely counts: it holds
        // at the thirtieth check, after 29 ticks.
        Loopback.Until(_game, () => ++ticks == 30);
        Assert.Empty(_told);
    }

    /// <summary>
    /// A hash that is no string, a body that is no object and a body that is no JSON all lead to an
    /// empty hash, not to silence.
    /// </summary>
    [Theory]
    [InlineData("""{"hash":"abc"}""", "abc")]
    [InlineData("""{"hash":5}""", "")]
    [InlineData("[]", "")]
    [InlineData("<html>", "")]
    public void The_offer_wall_gets_an_answer_also_when_the_game_servers_reply_is_broken(string reply, string hash)
    {
        _answer = "200 OK|" + reply;
        Unlock();
        Assert.Equal([$"hash '{hash}'"], _told);
        Assert.Contains("name=Gems & more&sku=shop.gems1&wall=2&uid=me\",\"sku\":\"sku.gems1\"", _received);
    }

    [Fact]
    public void The_player_is_told_when_the_game_server_refuses_four_times_in_a_row()
    {
        _answer = "401 No|";
        // Three refusals stay quiet and the fourth shows 401 once. Each of them still gives the
        // offer wall its empty hash.
        for (int i = 0; i < 3; i++)
            Unlock();
        Assert.Empty(_shown);
        Unlock();
        Assert.Equal([401], _shown);
        Assert.Equal(4, _told.Count(told => told == "hash ''"));
        // A success in between starts the count anew, so the refusal after it is the first of a
        // new row and shows nothing.
        _answer = "200 OK|{}";
        Unlock();
        _answer = "401 No|";
        Unlock();
        Assert.Equal([401], _shown);
    }

    [Fact]
    public void Without_the_address_of_a_game_server_nothing_is_sent()
    {
        _game.Settings.Delete("RestURL");
        GameServer.GetInstance().ProcessRevUItemUnlockRequest("5", "Gems", "", 2, "me", false);
        // No tick is needed: without an address the empty hash is handed over within the call.
        Assert.Equal(["hash ''"], _told);
        Assert.Equal("", _received);
    }

    [Fact]
    public void The_leaderboard_places_the_player_among_his_rivals_by_score()
    {
        Assert.Equal([new LeaderBoardItem("You", 0, 1, true)], LocalLeaderboard.ReorderItems());
        GameProfile.GetActiveUserData().GameStatsMgr.UpdateStat(0, 0, Type.HighScore, 500);
        // Mira's score doesn't fit into an int. Ann, the player and Zoe tie at 500 and are ordered
        // by name, and the rival who is also called "You" gets no row.
        Assert.True(
            new PromoFile().ProcessPromo(
                """1;SOCIAL_LEADERBOARD;{"E":true,"DE":false,"DLL":[{"NK":"Zoe","SK":500},{"NK":"Mira","SK":5000000000},{"NK":"You","SK":9},{"NK":"Ann","SK":500},{"NK":"Ben","SK":1}]}"""
            )
        );
        Assert.Equal(
            ["Mira 1", "Ann 2", "You 3", "Zoe 4", "Ben 5"],
            LocalLeaderboard.ReorderItems().Select(row => $"{row.Name} {row.Rank}")
        );
        Assert.Equal(3, LocalLeaderboard.CurrentUserRank);

        long best = LocalLeaderboard.ReorderItems()[2].Score;
        // With a best of 500, a run of 501 goes above Ann, and the old best stays as a row of its
        // own if keepsBest is set. A run equal to the best makes one row, not two.
        Assert.Equal("Mira You* Ann You Zoe Ben", Names(best + 1, keepsBest: true));
        Assert.Equal("Mira Ann You Zoe Ben You*", Names(0, keepsBest: true));
        Assert.Equal("Mira Ann Zoe Ben You*", Names(0, keepsBest: false));
        Assert.Equal("Mira Ann You* Zoe Ben", Names(best, keepsBest: true));
        Assert.Equal("You* Mira Ann Zoe Ben", Names(long.MaxValue, keepsBest: false));

        // Marks the row of the run with a star, and checks on the way that the ranks go from 1
        // upwards without gaps or shared places.
        static string Names(long score, bool keepsBest)
        {
            var rows = LocalLeaderboard.PlaceRun(score, keepsBest);
            Assert.Equal(Enumerable.Range(1, rows.Count), rows.Select(row => row.Rank));
            return string.Join(' ', rows.Select(row => row.IsPlayer ? row.Name + "*" : row.Name));
        }
    }
}
