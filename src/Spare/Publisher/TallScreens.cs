namespace Zephyrine;

/// <summary>Has the window measured whenever its size changes, for those that make room on tall screens.</summary>
public sealed class SettingIphoneXUI : Component
{
    Vector2 _seen;

    protected override void Update()
    {
        if (_seen == Screen.Current.Window)
            return;
        _seen = Screen.Current.Window;
        NuvexManager.RecheckIphoneX();
    }
}

/// <summary>Moves its object while the screen is tall.</summary>
public sealed class IphoneXOffset : Component
{
    public Vector2 Offset;

    Vector3 _usual;

    protected override void Started()
    {
        _usual = Object.LocalPosition;
        SparePublisher.event_OnCheckIphoneX += Apply;
        Apply();
    }

    protected override void Destroyed() => SparePublisher.event_OnCheckIphoneX -= Apply;

    void Apply()
    {
        var offset = NuvexManager.iphoneX ? Offset : default;
        Object.LocalPosition = _usual + new Vector3(offset, 0);
    }
}
