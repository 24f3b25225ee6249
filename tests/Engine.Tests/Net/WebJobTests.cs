/*
 * Runs web requests against a small HTTP server on the loopback address, inside the test process.
 * A test first starts the server's answer as a task that it does not await, then creates a WebJob
 * and hands it to Finish, which ticks the world until the job is done. The order matters, since
 * Finish holds the test's thread while the answer has to go on elsewhere. Ticking matters too,
 * because the job's callback runs on the thread that ticks. Some tests use a file, a closed server
 * or plain sockets instead.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Engine.Tests;

public sealed class WebJobTests : IDisposable
{
    readonly World _world = new();
    readonly HttpListener _server = new();
    readonly string _url;

    public WebJobTests()
    {
        // Port 0 lets the system pick a free port, which HttpListener has to be told in its
        // prefix. The probe must let go of it before the server starts.
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        _url = $"http://{IPAddress.Loopback}:{((IPEndPoint)probe.LocalEndpoint).Port}/";
        probe.Stop();
        _server.Prefixes.Add(_url);
        _server.Start();
    }

    public void Dispose() => _server.Close();

    /// <summary>
    /// Gives up after 5000 rounds, so a job that never ends fails the test and does not hang it.
    /// </summary>
    WebJob Finish(WebJob job)
    {
        for (int i = 0; !job.IsDone; i++)
        {
            Assert.True(i < 5000, "no answer came");
            Thread.Sleep(1);
            _world.Tick();
        }
        return job;
    }

    /// <summary>
    /// Serves a single request; a test that expects two needs a second wait for a context, as the
    /// redirection does.
    /// </summary>
    async Task Answer(int code, Func<HttpListenerRequest, string, string> text)
    {
        var context = await _server.GetContextAsync();
        string body = new StreamReader(context.Request.InputStream).ReadToEnd();
        context.Response.StatusCode = code;
        context.Response.Close(Encoding.UTF8.GetBytes(text(context.Request, body)), willBlock: false);
    }

    [Fact]
    public void A_web_request_carries_its_verb_headers_and_body()
    {
        // The content type from the given headers must arrive, although the body is JSON.
        _ = Answer(201, (request, body) => $"{request.HttpMethod} {request.RawUrl} {request.Headers["Key"]} {request.ContentType} {body}");
        int thread = Environment.CurrentManagedThreadId,
            answered = 0;
        var job = Finish(
            new WebJob(
                _url + "a?b=1",
                HttpMethod.Post,
                WebJob.Json(new Dict { ["n"] = 1 }),
                [new("Key", "k"), new("Content-Type", "text/plain")],
                done: _ => answered = Environment.CurrentManagedThreadId
            )
        );
        // The thread number is compared because the callback must run on the thread that ticks,
        // not on one that did the network work.
        Assert.Equal((201, null, """POST /a?b=1 k text/plain {"n":1}""", thread), (job.Code, job.Error, job.Text, answered));
    }

    [Fact]
    public void A_web_servers_error_is_no_network_error_and_keeps_its_text()
    {
        _ = Answer(503, (_, _) => "later");
        var job = Finish(new(_url));
        // The job has failed, yet IsNetworkError stays false, because an answer with a code did
        // arrive.
        Assert.Equal((false, false, "later"), (job.IsSuccess, job.IsNetworkError, job.Text));
        Assert.StartsWith("503", job.Error);
    }

    /// <param name="gap">Seconds between two signs of life.</param>
    [Theory]
    [InlineData(9, 0.05f, 0)]
    [InlineData(0.01f, 0.3f, 0)]
    [InlineData(0.01f, 9, 0.3f)]
    public void A_web_request_gives_up_a_server_that_is_silent_or_far_too_slow(float gap, float timeout, float longest)
    {
        // Drip never ends its answer, so only the job's limits can. The first row is silence
        // beyond the timeout. In the second, bytes come every 0.01 s and the job must end all the
        // same. In the third, the 0.3 s of longest run out well before the timeout of 9 s.
        _ = Drip();
        var job = Finish(new(_url, timeout: timeout, longest: longest));
        Assert.True(job.IsNetworkError);
        Assert.Contains("timed out", job.Error);

        async Task Drip()
        {
            var context = await _server.GetContextAsync();
            while (true)
            {
                await Task.Delay(TimeSpan.FromSeconds(gap));
                await context.Response.OutputStream.WriteAsync("x"u8.ToArray());
                await context.Response.OutputStream.FlushAsync();
            }
        }
    }

    [Theory]
    [InlineData(9, false)]
    [InlineData(0, true)]
    public void A_web_request_may_give_up_early_a_server_that_does_not_begin_to_answer_but_not_a_slow_one(float silence, bool isHeard)
    {
        // The begin limit covers only the wait for the first byte. With 9 s of silence its 0.5 s
        // run out; in the other row the first byte comes at once, and the pause of 1 s after it
        // may exceed the limit.
        _ = AnswerSlowly();
        Assert.Equal(isHeard, Finish(new(_url, begin: 0.5f)).IsSuccess);

        async Task AnswerSlowly()
        {
            var response = (await _server.GetContextAsync()).Response;
            foreach (float pause in (float[])[silence, 1])
            {
                await Task.Delay(TimeSpan.FromSeconds(pause));
                await response.OutputStream.WriteAsync("x"u8.ToArray());
                await response.OutputStream.FlushAsync();
            }
            response.Close();
        }
    }

    /// <summary>A form may hold keys, and the answer would count as that of the server that was asked.</summary>
    [Theory]
    [InlineData(false, 200, "there")]
    [InlineData(true, 307, "")]
    public void A_web_request_with_a_form_does_not_follow_a_redirection(bool hasForm, int code, string text)
    {
        // A 307 asks for the same method and body at the new address, so following it would hand
        // the form on. Without a form the job does follow and gets the second answer.
        _ = Redirect();
        var job = Finish(new(_url, hasForm ? HttpMethod.Post : HttpMethod.Get, hasForm ? WebJob.Json("secret") : null));
        Assert.Equal((code, text, code == 200), (job.Code, job.Text, job.IsSuccess));

        async Task Redirect()
        {
            var context = await _server.GetContextAsync();
            context.Response.StatusCode = 307;
            context.Response.RedirectLocation = _url + "elsewhere";
            context.Response.Close();
            await Answer(200, (_, _) => "there");
        }
    }

    [Theory]
    [InlineData("http://[", 9)]
    [InlineData("", 3)]
    public void A_web_request_to_a_broken_address_or_with_a_giant_answer_ends_with_an_error(string address, long largest)
    {
        _ = Answer(200, (_, _) => "four");
        // The empty address stands for the real server, whose four bytes exceed the limit of 3.
        // The malformed one must end as an error of the job, not as an exception from its
        // constructor.
        Assert.True(Finish(new(address == "" ? _url : address, largest: largest)).IsNetworkError);
    }

    [Fact]
    public void A_disposed_web_request_never_answers()
    {
        string file = Path.GetTempFileName();
        new WebJob(file, done: _ => Assert.Fail("answered")).Dispose();
        _world.Tick();
        File.Delete(file);
        // A failure raised in the callback could be caught inside the tick, so the journal is
        // checked as well.
        Assert.Equal(0, _world.Journal.Errors);
    }

    [Fact]
    public void A_web_request_to_a_missing_server_ends_with_a_network_error()
    {
        _server.Close();
        var job = Finish(new(_url));
        Assert.Equal((true, "Could not connect to the server."), (job.IsNetworkError, job.Error));
    }

    /// <summary>Players send their log to whoever helps them.</summary>
    [Fact]
    public void A_failed_web_request_tells_the_log_no_secret_of_its_address()
    {
        _server.Close();
        var job = Finish(new(_url.Replace("://", "://name:word@") + "a?key=1"));
        // Fault adds the address to the error, but without the name, the password and the query.
        Assert.Equal($"Could not connect to the server. ({_url}a)", job.Fault);
    }

    /// <summary>As a name does on a network with a broken IPv6.</summary>
    [Fact]
    public async Task A_web_request_tries_all_addresses_of_a_server_when_the_first_is_silent()
    {
        var dead = IPAddress.Parse("127.0.0.2");
        using TcpListener silent = new(dead, 0);
        silent.Start(0);
        // Route.Find takes one port for all addresses, so the working server must listen on the
        // same one.
        int port = ((IPEndPoint)silent.LocalEndpoint).Port;
        // Nobody takes these connections, and with a full queue the system answers no more.
        List<Socket> waiting = [];
        for (int i = 0; i < 4; i++)
        {
            waiting.Add(new(SocketType.Stream, ProtocolType.Tcp));
            _ = waiting[i].ConnectAsync(dead, port);
        }
        using TcpListener server = new(IPAddress.Loopback, port);
        server.Start();
        using CancellationTokenSource patience = new(5000);
        // The dead address stands first, so the search must get past it within the 5 s of
        // patience.
        using var way = await Route.Find([dead, IPAddress.Loopback], port, patience.Token);
        Assert.Equal(server.LocalEndpoint, way.RemoteEndPoint);
        // The sockets are kept in the list until here, so that the queue stays full during the
        // search.
        waiting.ForEach(static one => one.Dispose());
    }

    /// <summary>Whoever runs it would look for a fault in his certificate.</summary>
    [Fact]
    public void A_server_without_https_is_told_from_one_with_a_wrong_certificate()
    {
        // The port is open, so connecting succeeds and only the TLS handshake fails; the message
        // has to name that cause.
        var job = Finish(new(_url.Replace("http:", "https:")));
        Assert.Contains("does not speak https", job.Error);
    }

    [Fact]
    public void A_web_request_can_read_from_a_folder_in_place_of_a_server()
    {
        string folder = Directory.CreateTempSubdirectory().FullName,
            file = Path.Combine(folder, "a b.txt");
        // The space in the file's name becomes %20 in the URI forms, so the path must be decoded,
        // and ?v=1 cut off, before the file is opened.
        File.WriteAllText(file, "here");
        foreach (string address in new[] { file, new Uri(file).AbsoluteUri, new Uri(file).AbsoluteUri + "?v=1" })
            Assert.Equal((true, "here"), (Finish(new(address)).IsSuccess, Finish(new(address)).Text));
        var missing = Finish(new(file + "x"));
        // A missing file looks like a server's 404, so callers need no second way to handle it.
        Assert.Equal((404, "404 Not Found", false), (missing.Code, missing.Error, missing.IsNetworkError));
        Assert.Equal($"404 Not Found ({file}x)", missing.Fault);
        Directory.Delete(folder, true);
    }
}
