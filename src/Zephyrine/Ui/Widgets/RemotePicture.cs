namespace Zephyrine;

/// <summary>Shows a remote image, with a bar until it has come, and gives it back in the end. One that fails leaves its place free.</summary>
public sealed class RemotePicture : Component
{
    const float LeastProgress = 0.01f;

    Picture _picture = null!;
    UGUILoadingBarController _bar = null!;
    string? _name;

    public static RemotePicture Create(SceneObject parent, Frame frame, string name = "Image")
    {
        var node = Kit.Node(parent, name, frame);
        return node.Add(new RemotePicture
        {
            _picture = node.Add(new Picture { KeepsAspect = true, CatchesTouches = false }),
            _bar = UGUILoadingBarController.Create(node, Frame.At(Frame.Middle, 0, 0, MathF.Min(260, frame.Growth.X * 0.8f), 26)),
        });
    }

    /// <summary>Replaces what it shows; null shows nothing.</summary>
    public void Show(string? name)
    {
        if (name is not null && name == _name) return;
        Release();
        if (string.IsNullOrEmpty(name)) return;
        Object.Active = true;
        _bar.Initialize();
        _bar.OnLoadingProgress(LeastProgress);
        // The answer may come within the call.
        _name = name;
        if (!KorvexWebTextureManager.LoadWebTexture(name, OnLoaded, OnFailed, OnProgress)) _name = null;
    }

    protected override void Destroyed() => Release();

    void Release()
    {
        if (_name is { } name) KorvexWebTextureManager.UnloadWebTexture(name, OnLoaded, OnFailed, OnProgress);
        (_name, _picture.Image) = (null, null);
        if (_bar.IsAlive()) _bar.Reset();
    }

    void OnProgress(string name, float progress) => _bar.OnLoadingProgress(MathF.Max(LeastProgress, progress));

    void OnLoaded(string name, Texture? image)
    {
        _bar.OnLoadingCompleted();
        _picture.Image = image;
    }

    void OnFailed(string name, string error)
    {
        _name = null;
        _bar.OnLoadingFailed();
        Object.Active = false;
    }
}
