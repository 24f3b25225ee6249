using System.Net;
using System.Text;

namespace Zephyrine.Tests;

/// <summary>A server on this machine. What it answers, a test says.</summary>
public sealed class Loopback : IDisposable
{
    /// <summary>Each has a port of its own: a connection to the one before would still lead to that.</summary>
    static int _port = 42000 + Environment.ProcessId % 5000;

    HttpListener _listener;
    readonly Func<string, string, Task<string?>> _answer;
    volatile int _open,
        _most;

    /// <param name="answer">Gets path and body of a question. Null breaks the connection off in the middle of the answer.</param>
    public Loopback(Func<string, string, Task<string?>> answer)
    {
        _answer = answer;
        for (int taken = 0; ; )
        {
            Address = $"http://127.0.0.1:{Interlocked.Increment(ref _port)}/";
            // A listener that found its port taken cannot be used again.
            _listener = new();
            _listener.Prefixes.Add(Address);
            try
            {
                _listener.Start();
            }
            catch (HttpListenerException) when (++taken < 100)
            {
                continue;
            }
            break;
        }
        _ = Serve();
    }

    public string Address { get; private set; } = "";

    /// <summary>The most questions that were open at once.</summary>
    public int Most => _most;

    public void Dispose() => _listener.Close();

    async Task Serve()
    {
        try
        {
            while (true)
            {
                var context = await _listener.GetContextAsync();
                _ = Answer(context);
            }
        }
        catch (Exception end) when (end is HttpListenerException or ObjectDisposedException) { }
    }

    async Task Answer(HttpListenerContext context)
    {
        _most = Math.Max(_most, Interlocked.Increment(ref _open));
        string body = await new StreamReader(context.Request.InputStream).ReadToEndAsync();
        string? reply = await _answer(context.Request.Url!.AbsolutePath, body);
        Interlocked.Decrement(ref _open);
        if (reply is null)
        {
            context.Response.ContentLength64 = 1000;
            await context.Response.OutputStream.WriteAsync("{\"code\":0,"u8.ToArray());
            context.Response.Abort();
            return;
        }
        context.Response.StatusCode = reply == "broken" ? 500 : 200;
        context.Response.Close(Encoding.UTF8.GetBytes(reply), willBlock: false);
    }

    /// <summary>Lets the game go on until something has happened. It counts its patience in its own time, which must not run ahead of the server.</summary>
    public static void Until(World game, Func<bool> condition)
    {
        for (int i = 0; !condition(); i++)
        {
            Assert.True(i < 3600, "nothing came");
            game.Tick();
            Thread.Sleep(17);
        }
    }
}
