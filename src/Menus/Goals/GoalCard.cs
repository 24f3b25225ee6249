namespace Zephyrine;

/// <summary>One goal: what it asks for, how far it has come, and what it pays.</summary>
public sealed class GoalCard : Component
{
    public const float Height = 156;
    const float Side = 132,
        RewardWidth = 146,
        TitleTop = -14,
        TextTop = -59,
        BarRoom = 46;

    /// <summary>The colour of goals that the present run cannot bring closer.</summary>
    static readonly Color _barred = Color.Hex("808080");

    Picture _icon = null!;
    Label _title = null!,
        _text = null!,
        _progress = null!,
        _amount = null!;
    Slider _bar = null!;
    SceneObject _mark = null!,
        _keys = null!;
    Label _keyCount = null!;
    DeedButton _skip = null!;
    ObjectiveProtoData? _goal;
    Tween? _advance;

    /// <summary>What it pays.</summary>
    public Picture Prize { get; private set; } = null!;

    public bool IsDone => _goal is { IsComplete: true };

    /// <summary>Done before, or by the run that goes on.</summary>
    public static bool IsReached(ObjectiveProtoData goal) => goal.IsComplete || goal.InGameStatValue >= goal.StatValue;

    public static GoalCard Create(SceneObject parent, float width)
    {
        var plate = Kit.Picture(parent, "Card_Wood", Frame.At(Frame.Top, 0, 0, width, Height), "Goal").Object;
        var card = plate.Add<GoalCard>();
        float room = width - Side - RewardWidth - 16;
        card._icon = Kit.Picture(plate, "Trophy", Frame.At(Frame.Left, 22, 2, 92, 92), "Icon");
        card._title = Kit.Text(plate, "", Frame.At(Frame.TopLeft, Side, TitleTop, room, 46), 40, Kit.Gold, Frame.Left, "Title");
        card._text = Kit.Text(plate, "", Frame.At(Frame.TopLeft, Side, TextTop, room, 36), 28, Kit.Pale, Frame.Left, "Text");
        card._bar = Kit.Bar(plate, "Bar_Gold", Frame.At(Frame.BottomLeft, Side, 18, room, 38));
        card._progress = Kit.Text(plate, "", Frame.At(Frame.BottomLeft, Side, 18, room, 38), 26, Kit.Light, name: "Progress");
        card.Prize = Kit.Picture(plate, "Icon_Coin", Frame.At(Frame.TopRight, -90, -14, 54, 54), "Reward");
        card._amount = Kit.Text(plate, "", Frame.At(Frame.TopRight, -18, -18, 70, 46), 34, Kit.Light, Frame.Left, name: "Amount");
        card._keys = Kit.Picture(plate, "Key", Frame.At(Frame.BottomRight, -84, 20, 60, 60), "Keys", isSolid: false).Object;
        card._keyCount = Kit.Text(card._keys, "", Frame.At(Frame.Left, 66, 0, 66, 46), 34, Kit.Light, Frame.Left);
        card._mark = Kit.Picture(plate, "Check", Frame.At(Frame.BottomRight, -48, 12, 66, 66), "Mark").Object;
        card._skip = DeedButton.Create(plate, Frame.At(Frame.BottomRight, -16, 16, RewardWidth - 14, 64), 28, "Skip");
        card._skip.Object.Active = false;
        return card;
    }

    /// <param name="skip">Offers to put another one in its place.</param>
    public void Show(ObjectiveProtoData goal, Action? skip = null)
    {
        _goal = goal;
        _skip.Object.Active = skip is not null && !goal.IsComplete;
        if (skip is not null)
            OfferSkip((goal as NewChallengeData)?.SkipCost, skip);
        Show(GoalLook.Of(goal, inPlay: false));
    }

    void OfferSkip(CostData? price, Action skip)
    {
        switch (price)
        {
            case { Cost: CostType.Ad } when !PlayerServices.Current.Videos.IsAvailable(UGUIChallengeScreen.Location):
                _skip.Object.Active = false;
                break;
            case { Cost: CostType.Ad }:
                _skip.Offer("Button_Blue", "换", skip, "Video", _goal);
                break;
            case { Value: > 0 }:
                _skip.Offer("Button_Orange", $"换 {price.Value:#,0}", skip, UIUtilities.FindSpriteForCost(price.Cost), _goal);
                break;
            default:
                _skip.Offer("Button_Wood", "换", skip, "Restart", _goal);
                break;
        }
    }

    public void Show(GoalLook look)
    {
        if (Kit.Sprite(look.Icon) is { } icon)
            _icon.Sprite = icon;
        (_title.Text, _text.Text, _progress.Text, _amount.Text) = (look.Title, look.Text, look.Progress, look.Amount);
        _bar.Object.Active = look.HasBar;
        _bar.SetQuietly(look.Share);
        _progress.Align = look.HasBar ? Frame.Middle : Frame.Left;
        _progress.Look = look.IsBarred ? Kit.Light with { Upper = _barred, Lower = _barred } : Kit.Light;
        // What only a single run can reach has no progress outside one: without it, the words stand in the middle.
        float down = look.HasBar || look.Progress != "" ? 0 : BarRoom / 2;
        _title.Object.Area!.Position = new(Side, TitleTop - down);
        _text.Object.Area!.Position = new(Side, TextTop - down);
        Prize.Object.Active = look.Prize != "";
        Prize.Sprite = Kit.Sprite(look.Prize);
        _keys.Active = look.Keys > 0;
        _keyCount.Text = $"+{look.Keys}";
        _mark.Active = look.IsTicked;
        FitBar();
    }

    /// <summary>With nothing to do, to take or to tick off below the reward, the bar takes that room, too.</summary>
    void FitBar()
    {
        float room = Object.Area!.Frame.Growth.X - Side - (_mark.Active || _skip.Object.Active || _keys.Active ? RewardWidth + 16 : 22);
        _bar.Object.Area!.Frame = _progress.Object.Area!.Frame = Frame.At(Frame.BottomLeft, Side, 18, room, 38);
    }

    float ShareOf(int value) => _goal is { StatValue: > 0 } goal ? Math.Clamp((float)value / goal.StatValue, 0, 1) : 0;

    /// <summary>Lets the bar stand where the last run began.</summary>
    public void Rewind()
    {
        _mark.Active = false;
        if (_goal is { } goal)
            _bar.SetQuietly(ShareOf(goal.StartRunStatValue));
    }

    /// <summary>Where the last run has brought the bar. What counts single runs stays as it is until one is enough.</summary>
    float End =>
        _goal is { } goal && (goal.IsComplete || goal.TimeType != ObjectiveTimeType.PerRun) ? ShareOf(goal.EarnedStatValue) : _bar.Value;

    /// <summary>The last run has brought it closer, or completed it.</summary>
    public bool HasMoved => IsDone || End != _bar.Value;

    /// <summary>Moves the bar to its end.</summary>
    /// <param name="seconds">For a whole bar.</param>
    /// <returns>How long it takes.</returns>
    public float Advance(float seconds)
    {
        seconds *= MathF.Abs(End - _bar.Value);
        _advance = UIUtilities.SliderTween(_bar, End, seconds);
        return seconds;
    }

    /// <summary>Brings the bar to its end at once, and ticks off what is done.</summary>
    public void Settle()
    {
        _advance?.Kill();
        _bar.SetQuietly(End);
        if (!IsDone || _mark.Active)
            return;
        _mark.Active = true;
        Tween.To(this, 2.4f, 1, 0.3f, scale => _mark.LocalScale = new(scale)).With(Ease.OutBack);
    }
}
