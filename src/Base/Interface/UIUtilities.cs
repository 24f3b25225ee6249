namespace Zephyrine;

/// <summary>The icon and the word for an amount, a price or a reward, on all screens.</summary>
public static class UIUtilities
{
    const int MaxNotifications = 99;

    /// <summary>Seconds.</summary>
    const float DefaultFadeDuration = 0.5f,
        DefaultProgressBarTweenDuration = 0.5f;

    /// <summary>The colour of words that do not apply at the moment.</summary>
    public static readonly Color DisabledColor = new(0.73f, 0.6f, 0.13f);

    static readonly (int From, string Size)[] _coins =
        [(200_000, "huge"), (100_000, "large"), (40_000, "big"), (1000, "medium"), (int.MinValue, "small")],
        _gems = [(300, "huge"), (200, "large"), (100, "big"), (20, "medium"), (int.MinValue, "small")];

    public static string GetCoinIconFromAmount(int amount) => "store_coins_" + SizeOf(_coins, amount);

    public static string GetGemIconFromAmount(int amount) => "store_gems_" + SizeOf(_gems, amount);

    static string SizeOf((int From, string Size)[] sizes, int amount) => Array.Find(sizes, s => amount >= s.From).Size;

    /// <summary>The icon of a currency; empty when it has none.</summary>
    public static string FindSpriteForCost(CostType cost) =>
        cost switch
        {
            CostType.Coin => "Icon_Coin",
            CostType.Special => "Icon_Gem",
            CostType.Token => "Token",
            CostType.Scroll => "Scroll_Icon",
            CostType.Totem => "Relic",
            _ => "",
        };

    /// <summary>Draws attention to a widget: a copy of it grows by some units and fades.</summary>
    public static SceneObject VibrateWidget(Widget widget, float grow, float seconds = 1)
    {
        var copy = SceneObject.Instantiate(widget.Object, widget.Object);
        copy.Area!.Frame = Frame.Fill();
        var group = copy.GetOrAdd<Group>();
        group.CatchesTouches = false;
        var more = new Vector2(grow) / widget.Box.Size;
        Tween
            .To(copy, 0, 1, seconds, share =>
            {
                group.Alpha = 1 - share;
                copy.LocalScale = new(Vector2.One + more * share, 1);
            })
            .OnDone(copy.Destroy);
        return copy;
    }

    /// <summary>Fades something out, from how visible it is now.</summary>
    public static Tween FadeOut(Group target, float inFadeOutEndValue = 0, float inFadeDuration = DefaultFadeDuration) =>
        Fade(target, target.Alpha, inFadeOutEndValue, inFadeDuration, alpha => target.Alpha = alpha);

    public static Tween FadeOut(Widget target, float inFadeOutEndValue = 0, float inFadeDuration = DefaultFadeDuration) =>
        Fade(target, target.Tint.A, inFadeOutEndValue, inFadeDuration, alpha => target.Tint = target.Tint with { A = alpha });

    /// <summary>Fades something in.</summary>
    public static Tween FadeIn(Group target, float inFadeInEndValue = 1, float inFadeDuration = DefaultFadeDuration) =>
        FadeOut(target, inFadeInEndValue, inFadeDuration);

    public static Tween FadeIn(Widget target, float inFadeInEndValue = 1, float inFadeDuration = DefaultFadeDuration) =>
        FadeOut(target, inFadeInEndValue, inFadeDuration);

    static Tween Fade(Component target, float from, float to, float seconds, Action<float> show) =>
        Tween.To(target, from, to, seconds, show).With(Ease.Linear);

    /// <summary>Moves a bar from its present value to another. Its listeners are not told of the values between.</summary>
    public static Tween SliderTween(Slider inSlider, float inValue, float inDuration = DefaultProgressBarTweenDuration) =>
        Tween.To(inSlider, inSlider.Value, inValue, inDuration, inSlider.SetQuietly).With(Ease.Linear);

    /// <summary>The number on a badge; above the largest that fits, a plus follows.</summary>
    public static string FormatBadgeNotifications(int count, int most = MaxNotifications) => count > most ? $"{most}+" : $"{count}";
}
