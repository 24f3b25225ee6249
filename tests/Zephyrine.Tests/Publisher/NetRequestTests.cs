/*
 * Sends seven questions at once and lets a small HTTP server on this machine answer them, in a way
 * that depends on the path. Serve runs beside the test, while the test ticks the game until seven
 * answers were told. The server signs by its own Sign method with the same secret, so both
 * directions are checked against a second implementation.
 */
using System.Net;

namespace Zephyrine.Tests;

/// <summary>The game and a server that knows the secret, over the network.</summary>
public sealed class NetRequestTests : IDisposable
{
    readonly World _game = new();
    readonly HttpListener _server = new();
    readonly List<string> _told = [];
    volatile int _open, _most;

    public NetRequestTests()
    {
        // Begins at a port that depends on the process, so that runs side by side seldom meet:
        // process 12345 begins at 44345. A port in use throws, and the next one is tried.
        for (int port = 42000 + Environment.ProcessId % 5000; ; port++)
        {
            string address = $"http://127.0.0.1:{port}/";
            _server.Prefixes.Clear();
            _server.Prefixes.Add(address);
            try { _server.Start(); }
            catch (HttpListenerException) { continue; }
            _game.Settings.Set("PublisherURL", address);
            break;
        }
        _game.Settings.Set("PublisherKey", "secret");
        _game.Settings.Set("PublisherStrict", 1);
    }

    public void Dispose()
    {
        // Closing also ends Serve, whose wait for the next question then throws.
        _server.Close();
        _game.Dispose();
    }

    /// <summary>Reads the question, and answers as its path says.</summary>
    async Task Serve()
    {
        try
        {
            while (true)
            {
                var context = await _server.GetContextAsync();
                _most = Math.Max(_most, Interlocked.Increment(ref _open));
                string form = WebUtility.UrlDecode(await new StreamReader(context.Request.InputStream).ReadToEndAsync()), path = context.Request.Url!.AbsolutePath;
                // This value goes into the signature of the reply and ties it to this one
                // question; "/replayed" signs with another and must be refused.
                string identifier = form.Split('&').First(f => f.StartsWith("identifier=", StringComparison.Ordinal))["identifier=".Length..];
                // The checksum stands last and covers the path and the decoded text before it.
                int end = form.LastIndexOf("&checksum=", StringComparison.Ordinal);
                bool isSigned = form[(end + "&checksum=".Length)..] == Sign(path, form[..end]);
                // Another program has its own way of writing.
                string reply = $$"""{ "code": {{(path == "/refused" ? 5001 : 0)}}, "msg": "text", "data": {"isSigned":{{(isSigned ? "true" : "false")}}, "名字": "礼物;\"é", "more": 1.50} }""";
                // The signature covers the text exactly as written, spaces and 1.50 included, and
                // is then put in before the closing brace. A game that wrote the data anew before
                // checking would get another result.
                reply = $"{reply[..^1]},\"sign\":\"{Sign(path, path == "/replayed" ? "an older question" : identifier, reply)}\"}}";
                await Task.Delay(20);
                Interlocked.Decrement(ref _open);
                context.Response.StatusCode = path == "/broken" ? 500 : 200;
                // The text is changed after signing, so "/changed" fails its check. "/broken"
                // carries a proper signature, but its status 500 decides.
                context.Response.Close(System.Text.Encoding.UTF8.GetBytes(path == "/page" ? "<html>" : path == "/changed" ? reply.Replace("礼物", "更多") : reply), willBlock: false);
            }
        }
        catch (Exception end) when (end is HttpListenerException or ObjectDisposedException) { }
    }

    static string Sign(params string[] lines) => Convert.ToHexStringLower(
        System.Security.Cryptography.HMACSHA256.HashData("secret"u8, System.Text.Encoding.UTF8.GetBytes(string.Join('\n', lines))));

    [Fact]
    public void Each_question_gets_one_answer_in_its_turn_and_only_signed_ones_count()
    {
        _ = Serve();
        // A good question at the end shows that the failures before it do not hold up the rest.
        string[] paths = ["/good", "/page", "/replayed", "/changed", "/refused", "/broken", "/good"];
        foreach (string path in paths)
            NetRequest.Call(path, [("a", "1 & 2")], data => _told.Add($"{path} {data["isSigned"]} {data["名字"]}"), (code, _) => _told.Add($"{path} {code}"));
        for (int i = 0; _told.Count < paths.Length; i++)
        {
            // With the pause below, 3600 rounds are about a minute.
            Assert.True(i < 3600, "nothing came");
            _game.Tick();
            // The game counts its patience in its own time, which must not run ahead of the server.
            Thread.Sleep(17);
        }
        Assert.Equal(["/good True 礼物;\"é", "/page JsonError", "/replayed CheckSumError", "/changed CheckSumError", "/refused NoConfig", "/broken Unknown", "/good True 礼物;\"é"], _told);
        Assert.Equal(1, _most);
    }
}
