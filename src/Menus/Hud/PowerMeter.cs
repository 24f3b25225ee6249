namespace Zephyrine;

/// <summary>Fills the meter of a theme, and lets it glow when a power is ready or at work.</summary>
public sealed class PowerMeter(UGUIHUDTheme theme) : Component
{
    const float MostFill = 0.99f;

    /// <summary>Share of the way to its new height that the bar makes each tick.</summary>
    const float Glide = 0.2f;

    /// <summary>Seconds of one step of the glow, and its strength when the meter is full.</summary>
    const float GlowTime = 0.167f,
        FullGlow = 0.92f;

    /// <summary>Times as bright as usual for a moment when something was added, and how much of it stays each tick.</summary>
    const float PulseLight = 1.7f,
        PulseStay = 0.82f;

    /// <summary>The colour of stored powers for which nobody has named one.</summary>
    static readonly Color _stored = new(1, 0.92156863f, 0.015686275f);

    readonly Sprite? _usualFill = theme.PowerProgressBar?.Sprite;
    readonly Color _usualLight = theme.PowerGlow?.Tint ?? Color.White;
    Color _dye = Color.White;
    int _charges;
    bool _isStoring;
    Tween? _tween;
    float _wanted,
        _fill,
        _glow,
        _pulse = 1;
    bool _isFull;

    protected override void Created()
    {
        ShowCharges(0, isStoring: false);
        HideGlow();
        StopFullAnimation();
    }

    public void SetIcon(string iconName)
    {
        if (Kit.Sprite(iconName) is { } sprite)
            theme.PowerIcon?.Sprite = sprite;
    }

    /// <summary>How often a strengthened power can still be used.</summary>
    public void SetCount(int uses)
    {
        theme.PowerCountHolder?.Object.Active = uses > 0;
        theme.PowerCount?.Text = uses + "x";
    }

    /// <summary>The bar glides to its new height; the moment in which it is full is celebrated once.</summary>
    public void SetFill(float share)
    {
        float before = _wanted;
        _wanted = Math.Clamp(share, 0, MostFill);
        if (_wanted > before)
            _pulse = PulseLight;
        if (share <= 0)
        {
            _isFull = false;
            if (StoredCharges == 0)
                FadeGlow();
        }
        if (share < 1 || _isFull)
            return;
        _isFull = true;
        if (theme.PowerBarFullAnimation is not { Clips: [var clip, ..] } flash)
            return;
        flash.Object.Active = true;
        flash.Rewind();
        flash.Play(clip.Name);
        CancelDelay(nameof(StopFullAnimation));
        Delay(clip.Length, StopFullAnimation, nameof(StopFullAnimation));
    }

    void StopFullAnimation()
    {
        theme.PowerBarFullAnimation?.Stop();
        theme.PowerBarFullAnimation?.Object.Active = false;
    }

    /// <summary>A potion lets the meter store its power.</summary>
    static bool IsStoring => PotionsManager.Instance.ActivePotionType == EPotiontype.Multimeter;
    static int StoredCharges => ZPWorldInfo.RunnerGame?.Stage.TheRunner?.Meter.Charges ?? 0;

    protected override void Update()
    {
        var (charges, isStoring) = (StoredCharges, IsStoring);
        if (charges != _charges || isStoring != _isStoring)
            ShowCharges(charges, isStoring);
        if (_fill == _wanted && _pulse == 1)
            return;
        _fill = MathF.Abs(_wanted - _fill) < 0.002f ? _wanted : _fill + (_wanted - _fill) * Glide;
        _pulse = _pulse < 1.02f ? 1 : 1 + (_pulse - 1) * PulseStay;
        ShowFill();
    }

    void ShowFill()
    {
        if (theme.PowerProgressBar is not { } bar)
            return;
        (bar.Fill, bar.Tint) = (_fill, _dye * _pulse);
        if (theme.PowerSurface is not { } surface)
            return;
        // The tube is round at its ends, and its surface narrow there.
        var room = bar.Box.Size;
        float radius = room.X / 2,
            fromEnd = MathF.Min(MathF.Min(_fill, 1 - _fill) * room.Y, radius) - radius;
        surface.AnchorMin = surface.AnchorMax = new(0.5f, _fill);
        surface.Object.LocalScale = new(MathF.Sqrt(MathF.Max(0, 1 - fromEnd * fromEnd / (radius * radius))), 1, 1);
    }

    /// <summary>The powers that a potion lets the meter store, each number in its colours. The first ones tell that it works.</summary>
    void ShowCharges(int charges, bool isStoring)
    {
        (_charges, _isStoring) = (charges, isStoring);
        bool isDyed = isStoring || charges > 0;
        theme.MultimeterPowerText?.Object.Active = charges > 0;
        theme.MultimeterPowerText?.Text = charges + "x";
        var potion = isDyed ? PotionsManager.GetPotionSetDataForPotionType(EPotiontype.Multimeter)?._PotionAdditionalData : null;
        var colours = (potion as PotionSetConfigAdditionalData_Multimeter)?._MultimeterColoursList;
        var own = colours is { Count: > 0 } ? colours[Math.Clamp(charges, 1, colours.Count) - 1] : null;
        _dye = Read(own?._MultimeterFillColor, Color.White);
        theme.PowerProgressBar?.Sprite = isDyed ? theme.StoredFill ?? _usualFill : _usualFill;
        theme.PowerGlow?.Tint = Read(own?._MultimeterGlowColor, _usualLight).Fade(_glow);
        ShowFill();

        Color Read(string? code, Color usual) =>
            !isDyed ? usual
            : Color.TryHex(code ?? "", out var named) ? named
            : _stored;
    }

    // Glow

    public void ShowGlow() => GlowTo(FullGlow, GlowTime);

    public void FadeGlow() => GlowTo(0, GlowTime);

    /// <summary>A power is at work.</summary>
    public void BlinkGlow()
    {
        SetGlow(FullGlow);
        GlowTo(0, GlowTime / 2).Repeat(0, Loop.BackAndForth);
        SetBlinkSpeed(1);
    }

    /// <param name="modifier">1 as long as the power lasts well, 2 while it runs out.</param>
    public void SetBlinkSpeed(float modifier) => _tween?.Speed = GlowTime * modifier;

    public void HideGlow()
    {
        _tween?.Kill();
        SetGlow(0);
    }

    Tween GlowTo(float strength, float seconds)
    {
        _tween?.Kill();
        return _tween = Tween.To(this, _glow, strength, seconds, SetGlow).With(Ease.InOutSine);
    }

    void SetGlow(float strength)
    {
        _glow = strength;
        theme.PowerGlow?.Tint = theme.PowerGlow.Tint.Fade(strength);
    }
}
