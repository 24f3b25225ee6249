namespace Zephyrine;

public static class CurrencyFlights
{
    /// <summary>Lets money fly as soon as no dialog is open.</summary>
    public static void ShowCurrencyTweenWidget(
        this IUISystemController ui,
        UICurrencyTweenWidget.UICurrencyTweenWidgetConfiguration configuration
    ) => ui.Show<UICurrencyTweenWidget>(widget => widget.Show(configuration), DialogTurn.First);
}

/// <summary>Coins or gems fly between the player and his purse, while the number beside it runs to the new balance.</summary>
public sealed class UICurrencyTweenWidget : Menu
{
    const int MostIcons = 10;
    const float IconSize = 62,
        Spread = 60;
    const float Pause = 0.2f,
        StartGap = 0.04f,
        FlightTime = 0.5f,
        CountTime = 0.6f;

    /// <param name="Purse">The icon beside the number.</param>
    /// <param name="Landed">Called when the true balance stands there.</param>
    public sealed record UICurrencyTweenWidgetConfiguration(CurrencyChange Change, Area Purse, Label Text, Action? Landed = null)
    {
        readonly double _asked = Time.RealNow;

        /// <summary>The button that was pressed to pay; null leaves it to a heap in the middle of the page.</summary>
        public SceneObject? Till { get; init; } = Change.Reason == UICurrencyChangeReason.Deducted ? _till.Value : null;

        /// <summary>Whether the flight comes too late: something else came first, and the player has forgotten what he spent.</summary>
        public bool IsStale => Change.Reason == UICurrencyChangeReason.Deducted && Time.RealNow - _asked > Pause;
    }

    static readonly PerGame<Action?> _onComplete = new();
    static readonly PerGame<SceneObject?> _till = new();
    UICurrencyTweenWidgetConfiguration? _request;
    Picture _pouch = null!;
    bool _counts;

    public override Backdrop Backdrop => Backdrop.None;
    protected override SceneObject? Body => null;

    protected override void Build(SceneObject page) =>
        _pouch = Kit.Picture(page, "Icon_Coin", Frame.At(Frame.Middle, 0, -120, 150, 150), "Pouch");

    public void Show(UICurrencyTweenWidgetConfiguration request)
    {
        Finish();
        // What was spent is forgotten by now, but not what came out of the chest that it bought.
        if (request.IsStale && BalanceOf(request) - request.Change.Balance is > 0 and var more)
        {
            CurrencyChange rest = new(request.Change.Type, UICurrencyChangeReason.Awarded, more, request.Change.Balance + more);
            request = request with { Change = rest, Till = null };
        }
        (_request, _counts) = (request, false);
        var (type, _, delta, _) = request.Change;
        // The purse may have been closed while the flight waited for its turn.
        if (!request.Text.IsAlive() || !request.Text.IsOn || request.IsStale)
        {
            Hide();
            return;
        }
        request.Text.Write(Before(request.Change), "#,##0");
        Show();
        bool isGems = type == MoneyType.Gems;
        _pouch.Sprite = Kit.Sprite(isGems ? UIUtilities.GetGemIconFromAmount(delta) : UIUtilities.GetCoinIconFromAmount(delta));
        var till = request.Till.Live();
        _pouch.Object.Active = till is null;
        for (int i = 0; i < Math.Min(MostIcons, delta); i++)
            Fly(request, i, till ?? _pouch.Object);
    }

    /// <summary>Whether the present flight changes this number.</summary>
    public bool IsFor(Label number) => _request?.Text == number;

    /// <summary>Runs a purchase, and lets the money for it fly to a place.</summary>
    public static void PayAt(SceneObject place, Action buy)
    {
        _till.Value = place;
        buy();
        _till.Value = null;
    }

    /// <summary>Something that shall follow the next flight, however that ends.</summary>
    public static void SetActionToExecuteOnTweenComplete(Action action) => _onComplete.Value = action;

    public static void ResetPendingAction() => _onComplete.Value = null;

    static int Before(CurrencyChange change) =>
        change.Reason == UICurrencyChangeReason.Deducted ? change.Balance + change.Delta : change.Balance - change.Delta;

    /// <summary>The true balance, with all that has come in or gone out since the request.</summary>
    static int BalanceOf(UICurrencyTweenWidgetConfiguration request) => GameProfile.GetActiveUserData().Balance(request.Change.Type);

    void Fly(UICurrencyTweenWidgetConfiguration request, int number, SceneObject heap)
    {
        string coin = UICurrencyWidget.IconOf(request.Change.Type);
        var icon = Kit.Picture(Page, coin, Frame.Sized(IconSize), "Flying", Color.Clear);
        Vector3 pouch = new(heap.Area!.WorldBox.Middle, 0),
            purse = new(request.Purse.WorldBox.Middle, 0);
        var (from, to) = request.Change.Reason == UICurrencyChangeReason.Deducted ? (purse, pouch) : (pouch, purse);
        // A loose heap, without touching the dice of the run.
        from += new Vector3(MathF.Sin(number * 2.4f), MathF.Cos(number * 2.4f), 0) * Spread;
        Tween
            .To(icon, from, to, FlightTime, place => icon.Object.Position = place)
            .With(Ease.InQuad)
            .After(Pause + number * StartGap)
            .OnStart(() => icon.Tint = Color.White)
            .OnDone(() =>
            {
                icon.Object.Destroy();
                if (_request == request && !_counts)
                    Count(request);
            });
    }

    void Count(UICurrencyTweenWidgetConfiguration request)
    {
        _counts = true;
        Tween
            .To(request.Text, 0, 1, CountTime, share =>
            {
                if (_request == request)
                    request.Text.Write((int)double.Lerp(Before(request.Change), BalanceOf(request), share), "#,##0");
            })
            .With(Ease.Linear)
            .OnDone(() =>
            {
                if (_request == request)
                    Hide();
            });
    }

    /// <summary>A purse that closes takes along what was flying to it.</summary>
    protected override void Update()
    {
        if (_request is { } request && !(request.Text.IsAlive() && request.Text.IsOn))
            Hide();
    }

    public override void Hide()
    {
        base.Hide();
        Finish();
    }

    /// <summary>Whatever was cut short, the true balance stands in the end.</summary>
    void Finish()
    {
        if (_request is not { } request)
            return;
        _request = null;
        if (request.Text.IsAlive())
            request.Text.Write(BalanceOf(request), "#,##0");
        request.Landed?.Invoke();
        for (int i = Page.Children.Count - 1; i >= 0; i--)
            if (Page.Children[i] != _pouch.Object)
                Page.Children[i].Destroy();
        var follows = _onComplete.Value;
        ResetPendingAction();
        follows?.Invoke();
    }

    public override void OnBackButtonPressed() => Hide();
}
