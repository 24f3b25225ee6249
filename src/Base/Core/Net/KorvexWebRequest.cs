namespace Zephyrine;

/// <summary>One request that is repeated after a pause until it succeeds or its retries are spent.</summary>
public sealed class KorvexWebRequest : Component
{
    const string LogChannel = "KorvexWebRequest";
    public const int MaxRetryCountDefault = 3,
        RetryDelayDefault = 1;
    public const float WebRequestTimeout = 10;

    public string RequestURL = "";
    public HttpMethod RequestMethod = HttpMethod.Post;
    public Dictionary<string, string> RequestHeaders = [];

    /// <summary>Sent as a JSON body with POST and PUT, and with any other method whose headers declare one.</summary>
    public Dict? Form;

    /// <summary>Sent as the fields of a web form in place of JSON.</summary>
    public IReadOnlyCollection<KeyValuePair<string, string>>? Fields;

    /// <summary>Asking twice counts once, so a fault inside the server is worth another try.</summary>
    public bool IsRepeatable;

    /// <summary>Any other answer is a failure; null takes all that servers call a success.</summary>
    public int? WantedCode;
    public int MaxRetryCount = MaxRetryCountDefault;

    /// <summary>Seconds of game time.</summary>
    public float RetryDelay = RetryDelayDefault;

    /// <summary>Seconds without a sign of life from the server; 0 waits for ever, and less than that as long as usual.</summary>
    public float Timeout = WebRequestTimeout;

    [Live]
    public Action? OnStart;

    /// <summary>Told the number of a new try and the status that the last one ended with.</summary>
    [Live]
    public Action<int, int>? OnRetry;

    /// <summary>0 to 1 of each answer.</summary>
    [Live]
    public Action<float>? OnProgress;

    /// <summary>A request that carries a body has nothing to put into it. It is sent all the same.</summary>
    [Live]
    public Action<KorvexWebRequest>? OnPayloadFormError;

    /// <summary>The body of the request is an empty text, which is told with it.</summary>
    [Live]
    public Action<string, KorvexWebRequest>? OnPayloadError;

    /// <summary>Seconds of the longest wait that there is: some weeks.</summary>
    const float Forever = 2_000_000;

    WebJob? _job;

    /// <summary>A request on an object of its own, which goes when the request has ended.</summary>
    public static KorvexWebRequest Create() => SceneObject.CreateKept<KorvexWebRequest>();

    /// <param name="finished">Gets whether it succeeded, the status of the last answer (0 for none) and its text.</param>
    public void Send(Action<bool, int, string> finished) => Run(SendWebRequest(finished));

    protected override void Destroyed() => _job?.Dispose();

    void CheckBody()
    {
        if (Fields is { Count: 0 })
        {
            KorvexAssert.Code("Web request payload null or empty!", KorvexAssert.Type.Always);
            OnPayloadError?.Invoke("", this);
        }
        if (Fields is null or { Count: 0 } && Form is null or { Count: 0 })
        {
            KorvexAssert.Code("Web request payload form is null or empty!", KorvexAssert.Type.Always);
            OnPayloadFormError?.Invoke(this);
        }
    }

    IEnumerator<Wait> SendWebRequest(Action<bool, int, string> finished)
    {
        bool hasBody =
            RequestMethod == HttpMethod.Post
            || RequestMethod == HttpMethod.Put
            || RequestHeaders.GetValueOrDefault("Content-Type") == "application/json";
        if (hasBody)
            CheckBody();
        OnStart?.Invoke();
        float timeout =
            Timeout < 0 ? WebRequestTimeout
            : Timeout == 0 ? Forever
            : Timeout;
        for (int attempt = 1; ; attempt++)
        {
            HttpContent? body =
                !hasBody ? null
                : Fields is null ? WebJob.Json(Form)
                : new FormUrlEncodedContent(Fields);
            using var job = _job = new(RequestURL, RequestMethod, body, RequestHeaders, timeout);
            while (!job.IsDone)
            {
                OnProgress?.Invoke(job.Progress);
                yield return Wait.Frame;
            }
            OnProgress?.Invoke(1);
            bool isGood = job.IsSuccess && job.Code == (WantedCode ?? job.Code);
            KorvexLog.WarnIf(!isGood, LogChannel, "attempt {0} failed: {1}", attempt, job.Fault ?? $"answer {job.Code}");
            // The server may have counted what it failed at.
            if (isGood || job.Code == 500 && !IsRepeatable || attempt > MaxRetryCount)
            {
                Object.Destroy();
                finished(isGood, job.Code, job.Text);
                yield break;
            }
            OnRetry?.Invoke(attempt, job.Code);
            yield return Wait.Seconds(RetryDelay);
        }
    }
}
