using System.Security.Cryptography;
using System.Text;

namespace Zephyrine;

/// <summary>
/// Sends requests to the publisher's server, one at a time and in order; each gets exactly one answer. Without a server,
/// <see cref="LocalPublisher"/> answers.
/// <para>
/// A request is a form: the player, an identifier that is new each time, the MD5 of both with the salt
/// <see cref="PlatformGameSettings.PublisherKey"/>, channel, platform, version, and then the values of the request. An answer is
/// <c>{"code":0,"msg":"","data":{...}}</c>. It is accepted only from a folder, from this device, or over https, which proves who has sent
/// it.
/// </para>
/// <para>
/// With <see cref="PlatformGameSettings.PublisherStrict"/> both sides sign their texts, and any connection will do. A request ends with the
/// HMAC-SHA256 of its path and form, an answer with <c>,"sign":"..."}</c>. That is the HMAC of three lines: the path, the identifier of the
/// request (empty for a folder), and the text of the answer before the signature was added.
/// </para>
/// </summary>
public sealed class NetRequest
{
    const string LogChannel = "NetTools",
        Signature = ",\"sign\":\"";

    /// <summary>Seconds without any data from the server until a request fails.</summary>
    const float Patience = 8;

    /// <summary>Seconds until a whole answer must have arrived.</summary>
    const float LongestAnswer = 20;

    sealed record Question(
        string Uri,
        (string Name, string Value)[] Args,
        Action<Dict> OnComplete,
        Action<NetCode, string>? OnError,
        string CheckSum,
        bool ChecksUser
    );

    static readonly PerGame<NetRequest> _instance = new(() => new());

    readonly Queue<Question> _waiting = [];
    bool _isRequesting;

    public static bool HasServer => PlatformGameSettings.PublisherURL.Length > 0;

    /// <param name="uri">The path on the server.</param>
    /// <param name="checkSum">A text that the check value covers beside the player and the identifier.</param>
    /// <param name="checksUser">Whether the check value covers the player.</param>
    public static void Call(
        string uri,
        (string Name, string Value)[] args,
        Action<Dict> onComplete,
        Action<NetCode, string>? onError = null,
        string checkSum = "",
        bool checksUser = true
    )
    {
        _instance.Value._waiting.Enqueue(new(uri, args, onComplete, onError, checkSum, checksUser));
        _instance.Value.AskNext();
    }

    void AskNext()
    {
        if (_isRequesting || !_waiting.TryDequeue(out var question))
            return;
        _isRequesting = true;
        if (HasServer)
            Send(question);
        else
            World.Current.Post(() =>
            {
                var (code, data) = LocalPublisher.Answer(question.Uri, question.Args);
                Finish(question, code, "", data);
            });
    }

    void Send(Question question)
    {
        string server = PlatformGameSettings.PublisherURL.TrimEnd('/'),
            user = RecordManager.Number;
        bool isFolder = !server.StartsWith("http", StringComparison.OrdinalIgnoreCase),
            isStrict = PlatformGameSettings.PublisherStrict;
        if (!isStrict && !PlatformGameSettings.IsTrusted(server))
        {
            World.Current.Post(() => Finish(question, NetCode.Unknown, "answers without a signature count over https only", null));
            return;
        }
        string once = isStrict
            ? RandomNumberGenerator.GetHexString(16, lowercase: true)
            : RandomNumberGenerator.GetInt32(int.MaxValue).ToString();
        // The answers in a folder are files, and cannot contain the identifier of a request.
        string identifier = isFolder ? "" : KorvexSystemUtilities.GetVendorID() + once;
        List<(string Name, string Value)> form = [("userid", user), ("identifier", identifier)];
        if (!isStrict)
            form.Add(("checksum", RecordManager.getCheckSum(identifier + (question.ChecksUser ? user : "") + question.CheckSum)));
        form.AddRange([
            ("channel", NuvexManager.getChannelNumber()),
            ("platform", RecordManager.Platform),
            ("version", GameProfile.BuildVersion),
        ]);
        // A request's own value replaces the usual one of the same name.
        form.RemoveAll(usual => question.Args.Any(own => own.Name == usual.Name));
        form.AddRange(question.Args);
        if (isStrict)
            form.Add(("checksum", Sign(question.Uri, string.Join('&', form.Select(f => $"{f.Name}={f.Value}")))));
        FormUrlEncodedContent body = new(form.Select(f => KeyValuePair.Create(f.Name, f.Value)));
        _ = new WebJob(server + question.Uri, HttpMethod.Post, body, timeout: Patience, longest: LongestAnswer, done: job =>
        {
            var (code, text, data) =
                !job.IsSuccess ? (NetCode.Unknown, job.Fault ?? "", null)
                : isStrict ? ReadSigned(question.Uri, identifier, job.Text)
                : Read(Json.Read(job.Text) as Dict);
            Finish(question, code, text, data);
        });
    }

    static (NetCode Code, string Text, Dict? Data) Read(Dict? reply)
    {
        if (reply?.GetValueOrDefault("code") is not { } code)
            return (NetCode.JsonError, "this is no answer", null);
        // Data that is no object is put into one; in an answer without data, the answer itself takes its place.
        var data = reply.TryGetValue("data", out object? value) ? value as Dict ?? new() { ["data"] = value } : reply;
        return ((NetCode)Stored.Int(code), reply.GetValueOrDefault("msg") as string ?? "", data);
    }

    static (NetCode Code, string Text, Dict? Data) ReadSigned(string uri, string identifier, string text)
    {
        if (Json.Read(text) is not Dict)
            return (NetCode.JsonError, "the answer is no JSON", null);
        int end = text.LastIndexOf(Signature, StringComparison.Ordinal);
        string signed = text[..Math.Max(0, end)] + "}",
            seal = $"{Signature}{Sign(uri, identifier, signed)}\"}}";
        bool isSigned =
            PlatformGameSettings.PublisherKey.Length > 0
            && end >= 0
            && CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(text[end..].TrimEnd()), Encoding.UTF8.GetBytes(seal));
        // An answer without a valid signature is not read at all.
        return isSigned ? Read(Json.Read(signed) as Dict)
            : end < 0 ? (NetCode.CheckSumError, "the answer is not signed", null)
            : (NetCode.CheckSumError, "the answer is signed with another key, or for another request", null);
    }

    /// <summary>The signature of some lines of text, in small hexadecimal digits.</summary>
    public static string Sign(params string[] lines)
    {
        var key = Encoding.UTF8.GetBytes(PlatformGameSettings.PublisherKey);
        return Convert.ToHexStringLower(HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(string.Join('\n', lines))));
    }

    void Finish(Question question, NetCode code, string text, Dict? data)
    {
        _isRequesting = false;
        try
        {
            if (code == NetCode.Success && data is not null)
            {
                try
                {
                    question.OnComplete(data);
                    return;
                }
                catch (Exception fault)
                {
                    // The handler has failed with this answer: call it again with an error, so that it does not wait for ever.
                    KorvexLog.Error(LogChannel, "{0}: {1}", question.Uri, fault);
                    (code, text) = (NetCode.JsonError, fault.Message);
                }
            }
            KorvexLog.WarnIf(HasServer, LogChannel, "{0}: {1}; msg:{2}", question.Uri, code, text);
            if (code is NetCode.MissUserID or NetCode.BeBan)
                RecordManager.Instance.MSQVSDKLogOut();
            question.OnError?.Invoke(code, text);
        }
        finally
        {
            AskNext();
        }
    }
}
