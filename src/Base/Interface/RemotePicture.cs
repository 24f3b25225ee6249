namespace Zephyrine;

/// <summary>Shows a remote image, with a bar while it is loading, and frees it in the end. If it fails, the place stays empty.</summary>
public sealed class RemotePicture : Component
{
    const float LeastProgress = 0.01f;

    /// <summary>Seconds without a bar, because most images arrive before.</summary>
    const float Patience = 0.3f;

    /// <summary>Seconds before a failed image is asked for again: pages call Show each second.</summary>
    const double Rest = 15;

    Picture _picture = null!;
    UGUILoadingBarController _bar = null!;
    string? _name;

    /// <summary>The image before, which stays until the next one is loaded: an empty place would flash between the two.</summary>
    string? _last;
    (string? Name, double Until) _missed;

    /// <summary>Called when the image cannot be loaded, so that something else can take its place.</summary>
    public Action? Failed;

    public static RemotePicture Create(SceneObject parent, Frame frame, string name = "Image", bool keepsAspect = true)
    {
        var node = Kit.Node(parent, name, frame);
        return node.Add(
            new RemotePicture
            {
                _picture = node.Add(new Picture { KeepsAspect = keepsAspect, CatchesTouches = false }),
                _bar = UGUILoadingBarController.Create(node, Frame.Sized(MathF.Min(260, frame.Growth.X * 0.8f), 26)),
            }
        );
    }

    /// <summary>Shows an image in place of an icon, which comes back when the image does not come.</summary>
    /// <param name="beyond">Units that the image is larger on each side.</param>
    public static void Replace(Picture icon, string image, float beyond = 0)
    {
        if (image == "")
            return;
        var frame = icon.Object.Area!.Frame;
        icon.Object.Active = false;
        var picture = Create(icon.Object.Parent!, frame with { Growth = frame.Growth + new Vector2(2 * beyond) });
        picture.Failed = () => icon.Object.Active = true;
        picture.Show(image);
    }

    /// <summary>Shows another image; null shows nothing.</summary>
    public void Show(string? name)
    {
        if (name is not null && name == _name)
            return;
        CancelDelay(nameof(ShowBar));
        if (string.IsNullOrEmpty(name))
        {
            Release();
            return;
        }
        if (name == _missed.Name && Time.RealNow < _missed.Until)
        {
            Release();
            GiveUp();
            return;
        }
        if (HasCome)
            (_last, _name) = (_name, null);
        GiveBack(ref _name);
        _bar.Reset();
        Object.Active = true;
        // The callback may come within the call. An unknown image is never loaded, and must not be freed.
        _name = KorvexWebTextureManager.GetBundleInfoForTextureName(name) is null ? null : name;
        if (KorvexWebTextureManager.LoadWebTexture(name, OnLoaded, OnFailed, OnProgress) && !HasCome && _name is not null)
            Delay(Patience, ShowBar, nameof(ShowBar));
    }

    bool HasCome => _last is null && _picture.Image is not null;

    void ShowBar()
    {
        if (_name is null || HasCome)
            return;
        _picture.Image = null;
        GiveBack(ref _last);
        _bar.Initialize();
        _bar.OnLoadingProgress(LeastProgress);
    }

    protected override void Destroyed() => Release();

    void GiveBack(ref string? name)
    {
        if (name is { } image)
            KorvexWebTextureManager.UnloadWebTexture(image, OnLoaded, OnFailed, OnProgress);
        name = null;
    }

    void Release()
    {
        _picture.Image = null;
        GiveBack(ref _name);
        GiveBack(ref _last);
        if (_bar.IsAlive())
            _bar.Reset();
    }

    void OnProgress(string name, float progress) => _bar.OnLoadingProgress(MathF.Max(LeastProgress, progress));

    void OnLoaded(string name, Texture? image)
    {
        _bar.OnLoadingCompleted();
        _picture.Image = image;
        GiveBack(ref _last);
    }

    void OnFailed(string name, string error)
    {
        _missed = (name, Time.RealNow + Rest);
        _bar.OnLoadingFailed();
        Release();
        GiveUp();
    }

    void GiveUp()
    {
        Object.Active = false;
        Failed?.Invoke();
    }
}
