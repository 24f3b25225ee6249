namespace Zephyrine;

/// <summary>
/// One question to a server, asked once; <see cref="KorvexWebRequest"/> repeats its own. Each report tells its time, in seconds since 1970.
/// </summary>
public sealed class WebRequest
{
    /// <param name="inResponseCode">0 without a network.</param>
    public delegate void Finished(bool inSuccess, int inResponseCode, string inDownloadedText, double inTimeStamp);

    const string NotConnected = "Internet not connected";

    Dictionary<string, string> _headers = [];
    Dict? _form;
    float _timeout;
    Action<double>? _onStart;
    Finished? _onFinished;
    Action<WebRequest>? _onPayloadFormError;

    public string RequestURL { get; private set; } = "";
    public HttpMethod RequestMethod { get; private set; } = HttpMethod.Get;
    public Dictionary<string, string> RequestHeaders => new(_headers);
    public bool IsComplete { get; private set; }

    /// <summary>What is sent as JSON. Readers and writers have copies of their own.</summary>
    public Dict? Form
    {
        get => Copy(_form);
        set => _form = Copy(value);
    }

    static Dict? Copy(Dict? form) => form is null ? null : new(form);

    /// <param name="inTimeout">Seconds; below 0 for as long as usual.</param>
    public void Setup(
        string inRequestURL,
        HttpMethod inRequestMethod,
        Dictionary<string, string>? inRequestHeaders,
        Dict? inForm,
        float inTimeout = -1
    )
    {
        RequestURL = inRequestURL;
        RequestMethod = inRequestMethod;
        Form = inForm;
        (_headers, _timeout) = (inRequestHeaders ?? [], inTimeout < 0 ? KorvexWebRequest.WebRequestTimeout : inTimeout);
    }

    /// <param name="inOnPayloadFormError">There is nothing to post. The question is asked all the same.</param>
    public void RegisterEvents(Action<double>? inOnStart, Finished? inOnFinished, Action<WebRequest>? inOnPayloadFormError) =>
        (_onStart, _onFinished, _onPayloadFormError) = (inOnStart, inOnFinished, inOnPayloadFormError);

    public void UnregisterEvents() => RegisterEvents(null, null, null);

    /// <summary>Without a network the answer comes within this call.</summary>
    public void SendWebRequest()
    {
        bool hasBody = RequestMethod == HttpMethod.Post || RequestMethod == HttpMethod.Put;
        if (hasBody && _form is null or { Count: 0 })
            _onPayloadFormError?.Invoke(this);
        _onStart?.Invoke(Epoch.Seconds(Time.LocalNow));
        if (KorvexNetworkHelper.CheckNetworkStatus())
            _ = new WebJob(RequestURL, RequestMethod, hasBody ? WebJob.Json(_form) : null, _headers, _timeout, job =>
                Finish(job.IsSuccess, job.Code, job.Text)
            );
        else
            Finish(false, 0, NotConnected);
    }

    void Finish(bool success, int code, string text)
    {
        IsComplete = true;
        _onFinished?.Invoke(success, code, text, Epoch.Seconds(Time.LocalNow));
    }
}
