namespace Zephyrine;

/// <summary>Shows a remote image, with a bar until it has come, and gives it back in the end. One that fails leaves its place free.</summary>
public sealed class RemotePicture : Component
{
    const float LeastProgress = 0.01f;

    /// <summary>Seconds in which most images come: until then no bar is worth a look.</summary>
    const float Patience = 0.3f;

    /// <summary>Seconds after which an image that did not come is worth another try: pages show themselves anew each second.</summary>
    const double Rest = 15;

    Picture _picture = null!;
    UGUILoadingBarController _bar = null!;
    string? _name;

    /// <summary>Stays until the next image has come: an empty place would flash up between the two.</summary>
    string? _last;
    (string? Name, double Until) _missed;

    /// <summary>Puts something else in the place of an image that does not come.</summary>
    public Action? Failed;

    public static RemotePicture Create(SceneObject parent, Frame frame, string name = "Image", bool keepsAspect = true)
    {
        var node = Kit.Node(parent, name, frame);
        return node.Add(
            new RemotePicture
            {
                _picture = node.Add(new Picture { KeepsAspect = keepsAspect, CatchesTouches = false }),
                _bar = UGUILoadingBarController.Create(node, Frame.At(Frame.Middle, 0, 0, MathF.Min(260, frame.Growth.X * 0.8f), 26)),
            }
        );
    }

    /// <summary>Replaces what it shows; null shows nothing.</summary>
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
        // The answer may come within the call. What nobody knows is not to be given back.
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
