using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>
/// One request, sent at once; its answer arrives on the game's thread at the start of a tick. A file address or a plain
/// path is answered from that file, so a folder can play the server. Disposing aborts it, and no answer comes any more.
/// </summary>
public sealed partial class WebJob : IDisposable
{
    public const float UsualTimeout = 20;
    const int ChunkSize = 1 << 16;

    /// <summary>Bytes that count as a sign of life: a server that drips would keep a start waiting for days.</summary>
    const int LeastSign = 1 << 14;

    const string TooLarge = "The answer is too large";

    /// <summary>What a request says is for the server that it was meant for: only plain questions follow it elsewhere.</summary>
    static readonly HttpClient _plain = MakeClient(followsElsewhere: true),
        _telling = MakeClient(followsElsewhere: false);

    static HttpClient MakeClient(bool followsElsewhere) =>
        new(
            new SocketsHttpHandler
            {
                UseCookies = false,
                AllowAutoRedirect = followsElsewhere,
                PooledConnectionLifetime = TimeSpan.FromMinutes(5),
                ConnectCallback = static async (context, stop) =>
                {
                    var server = context.DnsEndPoint;
                    var addresses = await Dns.GetHostAddressesAsync(server.Host, stop);
                    return new NetworkStream(await Route.Find(addresses, server.Port, stop), ownsSocket: true);
                },
            }
        )
        {
            Timeout = Timeout.InfiniteTimeSpan,
        };

    readonly World _world = World.Current;
    readonly CancellationTokenSource _abort = new();
    readonly string _url;
    readonly Action<WebJob>? _done;
    readonly TimeSpan _patience,
        _firstPatience;
    readonly long _largest;
    float _progress;
    bool _released;

    /// <param name="timeout">Seconds without a sign of life from the server.</param>
    /// <param name="begin">Seconds until the answer has to begin; 0 for no other limit than that.</param>
    /// <param name="longest">Seconds until the whole answer has to be there; 0 for any number.</param>
    /// <param name="largest">Bytes that an answer may have.</param>
    /// <param name="done">Called once, unless the job is disposed before.</param>
    public WebJob(
        string url,
        HttpMethod? method = null,
        HttpContent? body = null,
        IEnumerable<KeyValuePair<string, string>>? headers = null,
        float timeout = UsualTimeout,
        Action<WebJob>? done = null,
        float begin = 0,
        float longest = 0,
        long largest = SafeFile.LargestText
    )
    {
        (_url, _done, _largest) = (url, done, largest);
        _patience = TimeSpan.FromSeconds(timeout > 0 ? timeout : UsualTimeout);
        _firstPatience = begin > 0 ? TimeSpan.FromSeconds(begin) : _patience;
        if (url.StartsWith("http://", StringComparison.OrdinalIgnoreCase) || url.StartsWith("https://", StringComparison.OrdinalIgnoreCase))
        {
            if (longest > 0)
                _abort.CancelAfter(TimeSpan.FromSeconds(longest));
            // Not on the game's thread, or each step of the transfer would come back to it.
            Task.Run(() => Send(url, method ?? HttpMethod.Get, body, headers));
        }
        else
            _world.Beside(() => ReadFile(url), Take);
    }

    /// <summary>A body of JSON text.</summary>
    public static HttpContent Json(object? value) => new StringContent(Engine.Json.Write(value), Encoding.UTF8, "application/json");

    public bool IsDone { get; private set; }

    /// <summary>Done, with an answer that is no error.</summary>
    public bool IsSuccess => IsDone && Error is null;

    /// <summary>The share of the answer that has arrived, 0 while its length is unknown.</summary>
    public float Progress => IsDone ? 1 : Volatile.Read(ref _progress);

    /// <summary>The status of the answer; 0 when there was none.</summary>
    public int Code { get; private set; }
    public byte[] Bytes { get; private set; } = [];
    public string Text => Encoding.UTF8.GetString(Bytes);

    /// <summary>What went wrong, such as "404 Not Found"; null after a success.</summary>
    public string? Error { get; private set; }

    /// <summary>What went wrong, and where.</summary>
    public string? Fault => Error is null ? null : $"{Error} ({Readable(_url)})";

    /// <summary>An address for the log: a password, and what stands behind a "?", are for the server only.</summary>
    public static string Readable(string url) => Secrets().Replace(url, "");

    [GeneratedRegex(@"(?<=://)[^/?]*@|\?.*")]
    private static partial Regex Secrets();

    /// <summary>No answer came at all.</summary>
    public bool IsNetworkError => IsDone && Code == 0;

    public void Dispose()
    {
        _released = true;
        _abort.Cancel();
    }

    readonly record struct Reply(int Code, byte[] Bytes, string? Error);

    void Answer(Reply reply) => _world.Post(() => Take(reply));

    void Take(Reply reply)
    {
        if (_released)
            return;
        Code = reply.Code;
        Bytes = reply.Bytes;
        Error = reply.Error;
        IsDone = true;
        _done?.Invoke(this);
    }

    async Task Send(string url, HttpMethod method, HttpContent? body, IEnumerable<KeyValuePair<string, string>>? headers)
    {
        using var silence = CancellationTokenSource.CreateLinkedTokenSource(_abort.Token);
        silence.CancelAfter(_firstPatience);
        try
        {
            using HttpRequestMessage request = new(method, url) { Content = body };
            foreach (var (name, value) in headers ?? [])
                if (!request.Headers.TryAddWithoutValidation(name, value) && body?.Headers is { } own)
                {
                    // A body names its kind by itself, and a server takes two kinds for none.
                    if (own.NonValidated.Contains(name))
                        own.Remove(name);
                    own.TryAddWithoutValidation(name, value);
                }
            var client = body is null && headers is null ? _plain : _telling;
            using var response = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, silence.Token);
            if (_firstPatience != _patience)
                silence.CancelAfter(_patience);
            using var stream = await response.Content.ReadAsStreamAsync(silence.Token);
            using var bytes = new MemoryStream();
            var chunk = new byte[ChunkSize];
            long heard = 0;
            for (int read; (read = await stream.ReadAsync(chunk, silence.Token)) > 0; )
            {
                if (bytes.Length + read > _largest)
                    throw new IOException(TooLarge);
                bytes.Write(chunk, 0, read);
                if (bytes.Length >= heard + LeastSign)
                {
                    heard = bytes.Length;
                    silence.CancelAfter(_patience);
                }
                if (response.Content.Headers.ContentLength is > 0 and var length)
                    Volatile.Write(ref _progress, (float)bytes.Length / length);
            }
            Answer(
                new(
                    (int)response.StatusCode,
                    bytes.ToArray(),
                    response.IsSuccessStatusCode ? null : $"{(int)response.StatusCode} {response.ReasonPhrase}"
                )
            );
        }
        catch (OperationCanceledException)
        {
            Answer(new(0, [], "The request timed out."));
        }
        catch (HttpRequestException error)
        {
            Answer(new(0, [], Describe(error)));
        }
        // Whatever went wrong, the caller of the request waits for an answer.
        catch (Exception error)
        {
            Answer(new(0, [], error.Message));
        }
    }

    static string Describe(HttpRequestException error) =>
        error.HttpRequestError switch
        {
            HttpRequestError.NameResolutionError => "Cannot resolve destination host",
            HttpRequestError.ConnectionError => "Could not connect to the server.",
            // Servers that speak plain http have no certificate at all.
            HttpRequestError.SecureConnectionError when error.InnerException?.Message.Contains("certificate") != true =>
                "Could not connect to the server. It does not speak https.",
            HttpRequestError.SecureConnectionError => "The certificate for this server is invalid.",
            _ => error.Message,
        };

    Reply ReadFile(string url)
    {
        try
        {
            FileInfo file = new(PathOf(url));
            return !file.Exists ? new(404, [], "404 Not Found")
                : file.Length > _largest ? new(0, [], TooLarge)
                : new(200, File.ReadAllBytes(file.FullName), null);
        }
        catch (Exception error) when (IsExpected(error))
        {
            return new(0, [], error.Message);
        }
    }

    static string PathOf(string url)
    {
        string path = url.StartsWith("file:", StringComparison.OrdinalIgnoreCase) ? new Uri(url).LocalPath : url;
        // What a server would take as a query is no part of the file's name.
        return File.Exists(path) ? path : path.Split('?')[0];
    }

    static bool IsExpected(Exception error) =>
        error is IOException or UnauthorizedAccessException or UriFormatException or ArgumentException;
}
