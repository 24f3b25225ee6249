namespace Zephyrine;

/// <summary>A panel of the classic game. It knows the one that it was opened from, and returns there.</summary>
public abstract class ZP1_BasePanel : Component
{
    const float FadeTime = 0.25f,
        SlideTime = 0.35f,
        ButtonPause = 0.09f,
        ButtonTime = 0.25f;

    /// <summary>Units from the middle of the highest card to the end of the buttons below it.</summary>
    const float LowerHalf = 660;

    protected static ZP1_GameController Controller => ZP1_GameController.SharedInstance!;
    protected static ZP1_CharacterPlayer GamePlayer => ZP1_CharacterPlayer.Instance!;
    protected static ClassicInterface Panels => ClassicInterface.Instance!;

    /// <summary>Gift codes can be redeemed here.</summary>
    protected static bool HasCodes => SwitchStateContralData.GetSwitchByType(SwitchStateContralData.SwitchState.RedeemCode);

    /// <summary>The part of the panel that slides in.</summary>
    protected internal SceneObject Content { get; private set; } = null!;
    public ZP1_BasePanel? ReturnToPanel { get; private set; }
    public bool IsShown => Object.Active;

    /// <summary>Whether keys steer this panel, and not another one or a dialog over it.</summary>
    protected bool HearsKeys => Panels.Foremost == this;

    public static T Create<T>(SceneObject sheet)
        where T : ZP1_BasePanel, new()
    {
        var panel = Kit.Node(sheet, typeof(T).Name, Frame.Fill()).Add(new T());
        // What the panel tells can only be told once it opens.
        panel.HideAll();
        panel.Content = Kit.Node(panel.Object, "Content", Frame.Fill());
        panel.Build(panel.Content);
        return panel;
    }

    /// <summary>The control that keys mark first; null takes the largest button.</summary>
    public virtual Control? Main => null;

    protected abstract void Build(SceneObject content);

    /// <summary>Called when it opens, and after changes while it is open. Parts that are drawn from what they tell need no call.</summary>
    protected virtual void Refresh() { }

    /// <summary>The key that leads back was pressed.</summary>
    protected virtual void Leave() => ReturnMenu();

    protected override void Update()
    {
        if (HearsKeys && Input.IsBackPressed)
            Leave();
    }

    public void ShowAll()
    {
        Object.Active = true;
        Refresh();
        EachSecond.TellNow(Object);
    }

    public void HideAll() => Object.Active = false;

    public void Show() => SlideIn(null);

    /// <summary>Seconds before the panel slides in, so that something else can be seen first.</summary>
    protected virtual float SlideDelay => 0;

    /// <summary>Slides down from above.</summary>
    public virtual void SlideIn(ZP1_BasePanel? returnTo)
    {
        ReturnToPanel = returnTo;
        ShowAll();
        float from = Screen.Current.Size.Y / 2 + LowerHalf;
        Content.LocalPosition = new(0, from, 0);
        Tween
            .To(this, from, 0, SlideTime, y => Content.LocalPosition = new(0, y, 0))
            .With(Ease.OutCubic)
            .After(SlideDelay)
            .OnStart(static () => ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.swish));
        // The buttons appear one after the other; those in a list appear with the list.
        float delay = SlideDelay + SlideTime;
        foreach (var button in Content.AllBelow<Button>())
        {
            if (button.Object.Above<ScrollView>() is not null)
                continue;
            button.Object.LocalScale = default;
            // A button cannot be pressed before it has its size: the player may still be moving the mouse from the run.
            var group = button.Object.GetOrAdd<Group>();
            group.IsInteractable = false;
            Tween
                .To(this, 0, 1, ButtonTime, size => button.Object.LocalScale = new(size))
                .With(Ease.OutBack)
                .After(delay += ButtonPause)
                .OnStart(static () => ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.swish, 0.4f))
                .OnDone(() => group.IsInteractable = true);
        }
    }

    public void FadeIn() => FadeIn(0, FadeTime);

    public void FadeIn(float delay, float duration)
    {
        ShowAll();
        Fade(0, 1, delay, duration);
    }

    internal void Fade(float from, float to, float delay, float duration)
    {
        var group = Object.GetOrAdd<Group>();
        group.Alpha = from;
        Tween.To(this, from, to, duration, alpha => group.Alpha = alpha).After(delay);
    }

    /// <summary>Opens another panel in place of this one; its way back leads here.</summary>
    protected void Open(ZP1_BasePanel panel)
    {
        if (panel == Panels.Store)
            Reports.Send("HomePage", ("storeeUI", ""));
        else if (panel == Panels.Coins)
            Reports.Send("HomePage", ("buyCoinseUI", ""));
        HideAll();
        panel.SlideIn(this);
    }

    /// <summary>Returns to the panel from which this one was opened, else to the menu.</summary>
    public void ReturnMenu()
    {
        HideAll();
        if (ReturnToPanel is { } before)
            before.SlideIn(before.ReturnToPanel);
        else
            Panels.Menu.Show();
    }

    /// <summary>A card with a heading.</summary>
    protected static SceneObject Card(SceneObject parent, string title, float height, float y = 0)
    {
        var card = Kit.Picture(parent, "Plate_Wood", Frame.At(Frame.Middle, 0, y, 620, height), "Card").Object;
        Kit.Text(card, title, Frame.At(Frame.Top, 0, -22, 560, 84), 64, Kit.Gold);
        return card;
    }

    protected readonly record struct Fact(string Name, string Value, bool IsRecord = false);

    /// <summary>Rows of a name and a value.</summary>
    protected static void Rows(SceneObject card, float top, Func<Fact[]> tell) =>
        Kit.Node(card, "Rows", Frame.Fill())
            .Draw(tell, (rows, facts) =>
            {
                const float height = 62;
                foreach (var (i, (name, value, isRecord)) in facts.Index())
                {
                    var row = Kit.Picture(rows, "Plate_Well", Frame.At(Frame.Top, 0, -top - i * (height + 8), 540, height), name).Object;
                    Kit.Text(row, name, Frame.Fill(24, 4, 270, 4), 34, Kit.Pale, Frame.Left);
                    Kit.Text(row, value, Frame.Fill(240, 4, 24, 4), 40, Kit.Gold, Frame.Right);
                    if (isRecord)
                        Kit.Text(row, "新纪录！", Frame.At(Frame.Middle, -20, 0, 170, 52), 36, Kit.Gold, name: "Record");
                }
            });

    /// <summary>What the run has brought, and once it is over, which records it has broken.</summary>
    protected static Fact[] TellRun(bool isOver)
    {
        var records = ZP1_RecordManager.Instance;
        return
        [
            new("得分", $"{GamePlayer.Score:#,0}", isOver && records.IsBestScoreRecord),
            new("距离", $"{(int)Controller.DistanceTraveled:#,0}米", isOver && records.IsBestDistanceRecord),
            new("金币", $"{GamePlayer.CoinCountTotal:#,0}", isOver && records.IsBestCoinRecord),
            new("倍数", $"×{GamePlayer.ScoreMultiplier}"),
        ];
    }
}
