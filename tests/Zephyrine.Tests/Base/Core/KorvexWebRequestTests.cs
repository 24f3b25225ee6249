/*
 * Sends web requests inside a world and checks how often they are tried and what their callbacks
 * hear. Answers arrive only while the world ticks, so each test ticks after sending, with a bound
 * or a helper that waits for completion. One kind of request repeats failures up to a retry count,
 * the other is sent once and reports its start and end through registered events.
 */
namespace Zephyrine.Tests;

public class KorvexWebRequestTests
{
    [Theory]
    [InlineData(0, 1), InlineData(2, 3)]
    public void A_failed_web_request_is_repeated_until_its_retries_are_spent(int retries, int attempts)
    {
        using var world = new World();
        int lines = 0;
        // Each failed attempt writes one warning, so the warnings count the attempts: two retries
        // give three.
        world.Journal.Written += (severity, _) => lines += severity == Severity.Warning ? 1 : 0;
        (bool, int, string)? answer = null;
        var request = KorvexWebRequest.Create();
        (request.RequestURL, request.RequestMethod, request.MaxRetryCount) = ("/missing", HttpMethod.Get, retries);
        List<(int, int)> told = [];
        request.OnRetry = (number, code) => told.Add((number, code));
        request.Send((success, code, text) => answer = (success, code, text));
        // The bound of 200 ticks turns a request that never answers into a failed assertion
        // instead of an endless loop.
        for (int i = 0; i < 200 && answer is null; i++)
            world.Tick();
        Assert.Equal((false, 404, ""), answer);
        Assert.Equal(attempts, lines);
        Assert.Equal(Enumerable.Range(1, retries).Select(static number => (number, 404)), told);
        // The request must leave no object behind in the world once it has answered.
        Assert.Empty(world.Roots);
    }

    [Fact]
    public void A_successful_web_request_is_sent_once()
    {
        using var world = new World();
        string file = Path.GetTempFileName();
        File.WriteAllText(file, "here");
        var answers = new List<string>();
        var request = KorvexWebRequest.Create();
        (request.RequestURL, request.Timeout) = (file, 0);
        // A request without a form is sent all the same.
        request.OnPayloadFormError = _ => answers.Add("no form");
        request.Send((_, _, text) => answers.Add(text));
        // The loop doesn't stop at the first answer, so that a second one would show up in the
        // list.
        for (int i = 0; i < 200; i++)
            world.Tick();
        File.Delete(file);
        Assert.Equal(["no form", "here"], answers);
    }

    /// <summary>
    /// The number of letters expected at the server equals the online setting: a 503 isn't
    /// repeated, and offline nothing is sent. Offline the request is complete as soon as
    /// SendWebRequest returns, with code 0.
    /// </summary>
    [Theory]
    [InlineData(1, "200 OK", "200 True"), InlineData(1, "503 Busy", "503 False"), InlineData(0, "200 OK", "0 False")]
    public void A_web_request_without_retries_is_sent_once_and_always_answered(int online, string answer, string expected)
    {
        using var world = new World();
        using var server = new PostBox(answer);
        world.Settings.Set(KorvexNetworkHelper.OnlineSetting, online);
        List<string> told = [];
        WebRequest request = new();
        request.Setup($"http://{server.Host}/ask", HttpMethod.Post, null, new() { ["a"] = 1 });
        request.RegisterEvents(
            _ => told.Add("start"),
            (success, code, _, _) => told.Add($"{code} {success}"),
            _ => told.Add("nothing to say")
        );
        request.SendWebRequest();
        Assert.Equal(online == 0, request.IsComplete);
        Loopback.Until(world, () => request.IsComplete);
        Assert.Equal(["start", expected], told);
        Assert.Equal(online, server.Received.Count(static letter => letter.EndsWith("""{"a":1}""", StringComparison.Ordinal)));
    }
}
