/*
 * Checks NetRequest over a real loopback connection with a server that shares its secret. Answer
 * verifies the checksum of each question, signs a reply and spoils it in the way the path names;
 * the callbacks note the outcome, which the test compares in order. The settings must hold address
 * and key before the first call, and the game has to tick until all answers are in.
 */
using System.Net;

namespace Zephyrine.Tests;

/// <summary>The game and a server that knows the secret, over the network.</summary>
public sealed class NetRequestTests : IDisposable
{
    readonly World _game = new();
    readonly Loopback _server = new(Answer);
    readonly List<string> _told = [];

    public NetRequestTests()
    {
        _game.Settings.Set("PublisherURL", _server.Address);
        _game.Settings.Set("PublisherKey", "secret");
        _game.Settings.Set("PublisherStrict", 1);
    }

    public void Dispose()
    {
        _server.Dispose();
        _game.Dispose();
    }

    /// <summary>Reads the question, and answers as its path says.</summary>
    static async Task<string?> Answer(string path, string body)
    {
        string form = WebUtility.UrlDecode(body),
            identifier = form.Split('&').First(f => f.StartsWith("identifier=", StringComparison.Ordinal))["identifier=".Length..];
        // The checksum is the last field and covers everything before it.
        int end = form.LastIndexOf("&checksum=", StringComparison.Ordinal);
        bool isSigned = form[(end + "&checksum=".Length)..] == Sign(path, form[..end]);
        // Another program has its own way of writing.
        string reply =
            $$"""{ "code": {{(path == "/refused" ? 5001 : 0)}}, "msg": "text", "data": {"isSigned":{{(isSigned ? "true" : "false")}}, "名字": "礼物;\"é", "more": 1.50} }""";
        // The signature covers the reply with its odd spacing and 1.50 as written, so the game
        // must check the received text and not a rewritten one. The closing brace is cut off to
        // append the sign.
        reply = $"{reply[..^1]},\"sign\":\"{Sign(path, path == "/replayed" ? "an older question" : identifier, reply)}\"}}";
        // The delay lets careless parallel requests overlap, which Most would then show.
        await Task.Delay(20);
        return path switch
        {
            "/broken" => "broken",
            "/page" => "<html>",
            "/changed" => reply.Replace("礼物", "更多"),
            "/cut" => null,
            _ => reply,
        };
    }

    static string Sign(params string[] lines) =>
        Convert.ToHexStringLower(
            System.Security.Cryptography.HMACSHA256.HashData("secret"u8, System.Text.Encoding.UTF8.GetBytes(string.Join('\n', lines)))
        );

    [Fact]
    public void Requests_to_the_publishers_server_are_answered_in_turn_and_only_by_signed_answers()
    {
        string[] paths = ["/good", "/page", "/replayed", "/changed", "/refused", "/useless", "/broken", "/cut", "/good"];
        // All nine calls start without waiting. "/useless" is signed correctly, but its callback
        // reads a missing key, which must end as JsonError.
        foreach (string path in paths)
            NetRequest.Call(
                path,
                [("a", "1 & 2")],
                data => _told.Add($"{path} {data["isSigned"]} {data[path == "/useless" ? "missing" : "名字"]}"),
                (code, _) => _told.Add($"{path} {code}")
            );
        Loopback.Until(_game, () => _told.Count >= paths.Length);
        Assert.Equal(
            [
                "/good True 礼物;\"é",
                "/page JsonError",
                "/replayed CheckSumError",
                "/changed CheckSumError",
                "/refused NoConfig",
                "/useless JsonError",
                "/broken Unknown",
                "/cut Unknown",
                "/good True 礼物;\"é",
            ],
            _told
        );
        Assert.Equal(1, _server.Most);
    }
}
