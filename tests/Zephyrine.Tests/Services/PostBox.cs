/*
 * Takes requests on a loopback port, one connection after the other, keeps each as text and
 * answers with a bare status and no body. The constructor starts the loop, and Dispose ends it by
 * making the pending accept fail. Tests point the game at Host, let it tick in Await and then read
 * Received.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Zephyrine.Tests;

/// <summary>A server that keeps what is sent to it, and gives its answers in turn, the last one for ever.</summary>
public sealed class PostBox : IDisposable
{
    readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    readonly string[] _answers;

    /// <summary>Heads and bodies.</summary>
    public List<string> Received { get; } = [];
    public string Host => $"127.0.0.1:{((IPEndPoint)_listener.LocalEndpoint).Port}";

    public PostBox(params string[] answers)
    {
        _answers = answers;
        _listener.Start();
        _ = Serve();
    }

    public void Dispose() => _listener.Dispose();

    async Task Serve()
    {
        try
        {
            while (true)
            {
                using var client = await _listener.AcceptTcpClientAsync();
                using var reader = new StreamReader(client.GetStream(), Encoding.UTF8);
                var text = new StringBuilder();
                int length = 0;
                // An empty line ends the headers. Only Content-Length matters, since it tells how
                // much body to read.
                while (await reader.ReadLineAsync() is { Length: > 0 } line)
                {
                    text.AppendLine(line);
                    if (line.StartsWith("Content-Length: ", StringComparison.Ordinal))
                        length = int.Parse(line[16..]);
                }
                var body = new char[length];
                await reader.ReadBlockAsync(body);
                // The requests kept so far number the current one: with two answers, the first
                // request gets the first and all later ones the second. At least one answer must
                // be given.
                string answer = _answers[Math.Min(Received.Count, _answers.Length - 1)];
                // Kept before the answer goes out, so whoever has the answer finds the letter
                // here.
                lock (Received)
                    Received.Add(text.Append(body).ToString());
                await client
                    .GetStream()
                    .WriteAsync(Encoding.UTF8.GetBytes($"HTTP/1.1 {answer}\r\nContent-Length: 0\r\nConnection: close\r\n\r\n"));
            }
        }
        catch (Exception end) when (end is SocketException or ObjectDisposedException or IOException) { }
    }

    /// <summary>Lets the game go on until so many letters have come.</summary>
    public void Await(World game, int count) => Loopback.Until(game, () => Received.Count >= count);
}
