namespace Zephyrine;

/// <summary>Keeps exactly one listener of the whole application switched on.</summary>
public static class AudioListenerCoordinator
{
    static readonly PerGame<AudioListener?> _activeListener = new();

    public static void ActivateListener(AudioListener listener)
    {
        if (_activeListener.Value is { } active && active != listener)
            active.IsEnabled = false;
        listener.IsEnabled = true;
        _activeListener.Value = listener;
    }
}
