using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Zephyrine.Tests;

/// <summary>A server on this machine. What it answers, a test says.</summary>
public sealed class Loopback : IDisposable
{
    readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    readonly Func<string, string, Task<string?>> _answer;
    volatile int _open,
        _most;

    /// <param name="answer">Gets path and body of a question. Null breaks the connection off in the middle of the answer.</param>
    public Loopback(Func<string, string, Task<string?>> answer)
    {
        _answer = answer;
        _listener.Start();
        Address = $"http://{_listener.LocalEndpoint}/";
        _ = Serve();
    }

    public string Address { get; }

    /// <summary>The most questions that were open at once.</summary>
    public int Most => _most;

    public void Dispose() => _listener.Stop();

    async Task Serve()
    {
        try
        {
            while (true)
                _ = Answer(await _listener.AcceptTcpClientAsync());
        }
        catch (Exception end) when (end is SocketException or ObjectDisposedException) { }
    }

    async Task Answer(TcpClient client)
    {
        using (client)
            try
            {
                var stream = client.GetStream();
                var (path, body) = await Read(stream);
                _most = Math.Max(_most, Interlocked.Increment(ref _open));
                string? reply = await _answer(path, body);
                Interlocked.Decrement(ref _open);
                byte[] bytes = Encoding.UTF8.GetBytes(reply ?? "{\"code\":0,");
                string head = $"""
                    HTTP/1.1 {(reply == "broken" ? 500 : 200)} Answer
                    Content-Length: {(reply is null ? 1000 : bytes.Length)}
                    Connection: close


                    """.ReplaceLineEndings("\r\n");
                await stream.WriteAsync((byte[])[.. Encoding.ASCII.GetBytes(head), .. bytes]);
            }
            catch (IOException) { } // Whoever asked has gone.
    }

    static async Task<(string Path, string Body)> Read(NetworkStream stream)
    {
        List<byte> head = [];
        var next = new byte[1];
        while (head is not [.., (byte)'\r', (byte)'\n', (byte)'\r', (byte)'\n'])
        {
            await stream.ReadExactlyAsync(next);
            head.Add(next[0]);
        }
        string[] lines = Encoding.ASCII.GetString([.. head]).Split("\r\n");
        const string length = "Content-Length:";
        string? told = Array.Find(lines, static line => line.StartsWith(length, StringComparison.OrdinalIgnoreCase));
        var body = new byte[told is null ? 0 : int.Parse(told[length.Length..])];
        await stream.ReadExactlyAsync(body);
        return (lines[0].Split(' ')[1].Split('?')[0], Encoding.UTF8.GetString(body));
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
