namespace Zephyrine;

/// <summary>The upright bar that coins fill, above the sign of the power that it readies.</summary>
public sealed class PowerMeter : Component
{
    /// <summary>Share of the way to its new height that the bar makes each tick.</summary>
    const float FillShare = 0.2f;
    /// <summary>Seconds of one step of the glow, and its strength when the meter is full.</summary>
    const float GlowTime = 0.167f, FullGlow = 0.92f;
    const float PopSize = 1.25f, PopTime = 0.35f;

    Slider _bar = null!;
    Picture _glow = null!, _icon = null!;
    Widget _fill = null!;
    Label _count = null!;
    Tween? _pulse;
    float _wanted;
    bool _isFull;
    Color _light;

    public static PowerMeter Create(SceneObject parent, Frame frame)
    {
        var meter = Kit.Node(parent, "PowerMeter", frame).Add<PowerMeter>();
        var node = meter.Object;
        meter._bar = Kit.Bar(node, "Bar_Magic", Frame.Fill(14, 62, 14), isUpright: true);
        meter._fill = meter._bar.Bar!.Object.Get<Picture>()!;
        meter._glow = Kit.Picture(node, "Glow", Frame.At(Frame.Bottom, 0, -34, 150, 150));
        meter._icon = Kit.Picture(node, "BoltBadge", Frame.At(Frame.Bottom, 0, 0, 82, 82));
        meter._count = Kit.Text(node, "", Frame.At(Frame.Bottom, 34, -18, 70, 36), 28, Kit.Light);
        return meter;
    }

    public void Dress(UGUIHUDTheme theme)
    {
        _light = theme.GlowColor;
        if (_fill is Picture fill && Kit.Sprite(theme.PowerBar) is { } bar) fill.Sprite = bar;
        HideGlow();
    }

    public void SetIcon(string? name)
    {
        if (Kit.Sprite(name) is { } sprite) _icon.Sprite = sprite;
    }

    /// <summary>How often a strengthened power can still be used.</summary>
    public void SetCount(int uses)
    {
        _count.Object.Active = uses > 0;
        if (uses > 0) _count.Text = uses + "x";
    }

    /// <summary>The bar glides to a new height; a full one pops once.</summary>
    public void SetFill(float share)
    {
        _wanted = Math.Clamp(share, 0, 1);
        if (share <= 0) _isFull = false;
        if (share < 1 || _isFull) return;
        _isFull = true;
        Tween.To(this, PopSize, 1, PopTime, size => _icon.Object.LocalScale = new(size)).With(Ease.OutBack);
    }

    protected override void Update()
    {
        if (MathF.Abs(_wanted - _bar.Value) > 0.001f) _bar.SetQuietly(_bar.Value + (_wanted - _bar.Value) * FillShare);
    }

    // Glow

    public void ShowGlow() => Pulse(t => t * FullGlow);
    public void BlinkGlow() => Pulse(t => (1 - t) * FullGlow)?.Repeat(0, Loop.BackAndForth);
    public void FadeGlow() => Pulse(t => (1 - t) * FullGlow);

    public void SetBlinkSpeed(float modifier)
    {
        if (_pulse is not null) _pulse.Speed = modifier / 2;
    }

    public void HideGlow()
    {
        _pulse?.Kill();
        _glow.Tint = _light.Fade(0);
    }

    Tween? Pulse(Func<float, float> strength)
    {
        _pulse?.Kill();
        return _pulse = Tween.Run(this, GlowTime, t => _glow.Tint = _light.Fade(strength(t))).With(Ease.InOutSine);
    }
}
