using System.Security.Cryptography;
using System.Text;

namespace Zephyrine;

/// <summary>
/// Questions to the publisher's server, one at a time and in their order; each ends in exactly one answer. Both sides sign
/// what they say with <see cref="PlatformGameSettings.PublisherKey"/>, and what is not signed is not believed. Without a
/// server the <see cref="LocalPublisher"/> answers. When a server is silent, all who wait for it are told so at once.
/// <para>
/// An answer is <c>{"code":0,"msg":"","data":{...},"sign":"..."}</c>, with the signature at its end. That is the HMAC-SHA256 of three
/// lines: the path, the identifier of the question (empty for a folder), and the text of the answer as it was before <c>,"sign":"..."</c>
/// came into it.
/// </para>
/// </summary>
public sealed class NetRequest
{
    const string LogChannel = "NetTools", Signature = ",\"sign\":\"";
    /// <summary>Seconds without a sign of life from the server.</summary>
    const float Patience = 8;
    /// <summary>Seconds until a whole answer has to be there.</summary>
    const float LongestAnswer = 20;

    sealed record Question(string Uri, (string Name, string Value)[] Args, Action<Dict> OnComplete, Action<NetCode, string>? OnError);

    static readonly PerGame<NetRequest> _instance = new(() => new());

    readonly Queue<Question> _waiting = [];
    bool _isRequesting;

    public static bool HasServer => PlatformGameSettings.PublisherURL.Length > 0;

    /// <param name="uri">The path on the server.</param>
    public static void Call(string uri, (string Name, string Value)[] args, Action<Dict> onComplete, Action<NetCode, string>? onError = null)
    {
        _instance.Value._waiting.Enqueue(new(uri, args, onComplete, onError));
        _instance.Value.AskNext();
    }

    void AskNext()
    {
        if (_isRequesting || !_waiting.TryDequeue(out var question)) return;
        _isRequesting = true;
        if (HasServer) Send(question);
        else World.Current.Post(() =>
        {
            var (code, data) = LocalPublisher.Answer(question.Uri, question.Args);
            Finish(question, code, "", data);
        });
    }

    void Send(Question question)
    {
        string server = PlatformGameSettings.PublisherURL.TrimEnd('/'), user = RecordManager.Instance.UserId;
        // Files cannot know who asks.
        bool isFolder = !server.StartsWith("http", StringComparison.OrdinalIgnoreCase);
        string identifier = !isFolder ? KorvexSystemUtilities.GetVendorID() + RandomNumberGenerator.GetHexString(16, lowercase: true) : "";
        List<KeyValuePair<string, string>> form =
        [
            new("userid", user), new("identifier", identifier), new("version", GameProfile.BuildVersion),
            .. question.Args.Select(a => new KeyValuePair<string, string>(a.Name, a.Value)),
        ];
        form.Add(new("checksum", Sign(question.Uri, string.Join('&', form.Select(f => $"{f.Key}={f.Value}")))));
        WebJob request = new(server + question.Uri, HttpMethod.Post, new FormUrlEncodedContent(form), timeout: Patience, done: job =>
        {
            var (code, text, data) = job.IsSuccess ? Read(question.Uri, identifier, job.Text) : (NetCode.Unknown, job.Error ?? "", null);
            while (job.IsNetworkError && !isFolder && _waiting.TryDequeue(out var other)) World.Current.Post(() => other.OnError?.Invoke(code, text));
            Finish(question, code, text, data);
        });
        RecordManager.Instance.Delay(LongestAnswer, () =>
        {
            if (request.IsDone) return;
            request.Dispose();
            Finish(question, NetCode.Unknown, "the answer does not end", null);
        });
    }

    static (NetCode Code, string Text, Dict? Data) Read(string uri, string identifier, string text)
    {
        if (Json.Read(text) is not Dict) return (NetCode.JsonError, "the answer is no JSON", null);
        int end = text.LastIndexOf(Signature, StringComparison.Ordinal);
        string signed = text[..Math.Max(0, end)] + "}", seal = $"{Signature}{Sign(uri, identifier, signed)}\"}}";
        // What was not signed is not even read.
        if (PlatformGameSettings.PublisherKey.Length == 0 || end < 0 || !CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(text[end..].TrimEnd()), Encoding.UTF8.GetBytes(seal)) || Json.Read(signed) is not Dict reply)
            return (NetCode.CheckSumError, "the answer is not signed", null);
        // What is no object stands in one, and an answer without data is its own.
        var data = reply.TryGetValue("data", out object? value) ? value as Dict ?? new() { ["data"] = value } : reply;
        return ((NetCode)Stored.Int(reply.GetValueOrDefault("code")), reply.GetValueOrDefault("msg") as string ?? "", data);
    }

    /// <summary>The seal under some lines of text, in small hexadecimal digits.</summary>
    public static string Sign(params string[] lines) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(PlatformGameSettings.PublisherKey), Encoding.UTF8.GetBytes(string.Join('\n', lines))));

    void Finish(Question question, NetCode code, string text, Dict? data)
    {
        _isRequesting = false;
        try
        {
            if (code == NetCode.Success && data is not null) question.OnComplete(data);
            else
            {
                KorvexLog.WarnIf(HasServer, LogChannel, "{0}: {1}; msg:{2}", question.Uri, code, text);
                question.OnError?.Invoke(code, text);
            }
        }
        finally { AskNext(); }
    }
}
