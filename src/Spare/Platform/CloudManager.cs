namespace Zephyrine;

/// <summary>
/// A device's own store of named texts that follow its owner from one device to the next. Computers have none: each question is answered
/// with no after a frame. The copy of the save takes another way, see <see cref="CloudResolver"/>.
/// </summary>
public sealed class CloudManager
{
    static readonly PerGame<CloudManager> _instance = new(static () => new());

    public static CloudManager GetInstance() => _instance.Value;

    /// <summary>Each is told whether the request succeeded, and the text that came.</summary>
    public event Action<bool, string>? AvailableCheckCompleted,
        AvailableDataCompleted,
        SaveStringCompleted,
        LoadStringCompleted,
        DeleteStringCompleted;

    public bool IsCloudAvailable() => false;

    public IEnumerator<Wait> IsCloudAvailableCoroutine() => Refuse(() => AvailableCheckCompleted);

    public IEnumerator<Wait> IsDataInCloudCoroutine(string inFilename) => Refuse(() => AvailableDataCompleted);

    public IEnumerator<Wait> SaveStringCoroutine(string inFilename, string inData) => Refuse(() => SaveStringCompleted);

    public IEnumerator<Wait> LoadStringCoroutine(string inFilename) => Refuse(() => LoadStringCompleted);

    public IEnumerator<Wait> DeleteStringCoroutine(string inFilename) => Refuse(() => DeleteStringCompleted);

    static IEnumerator<Wait> Refuse(Func<Action<bool, string>?> listeners)
    {
        yield return Wait.Frame;
        listeners()?.Invoke(false, "");
    }
}
