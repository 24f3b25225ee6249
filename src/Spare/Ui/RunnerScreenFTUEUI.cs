namespace Zephyrine;

/// <summary>What a new player learns on the page of runners, one after the other.</summary>
public enum RunnerFTUEStep
{
    None,
    Potrait,
    Outfit,
    Unlock,
    Complete,
}

/// <summary>Explains the page of runners: words, and a sign over the runners or their outfits that shows what to do.</summary>
public sealed class RunnerScreenFTUEUI : Component
{
    const float TextHeight = 120,
        TextSize = 36;

    RunnerFTUESwippableRect _runnerSection = null!,
        _outfitSection = null!;
    Label _text = null!;

    public RunnerFTUEStep Step { get; private set; }

    /// <param name="runners">Where the player swipes from one to the next.</param>
    /// <param name="outfits">Where he swipes through what they wear, and takes it.</param>
    public static RunnerScreenFTUEUI Create(SceneObject page, Frame runners, Frame outfits)
    {
        var node = Kit.Node(page, "RunnerFTUE", Frame.Fill());
        return node.Add(
            new RunnerScreenFTUEUI
            {
                _runnerSection = RunnerFTUESwippableRect.Create(node, runners),
                _outfitSection = RunnerFTUESwippableRect.Create(node, outfits),
                _text = Kit.Text(node, "", Frame.Below(TextHeight, 0, 40), TextSize, Kit.Light, name: "Description"),
            }
        );
    }

    /// <param name="inFTUEAction">Follows as soon as the player has done it.</param>
    public void UpdateFTUE(string inDescription, Action inFTUEAction, RunnerFTUEStep inRunnerFTUEStep)
    {
        (Step, _text.Text) = (inRunnerFTUEStep, inDescription);
        if (Step == RunnerFTUEStep.Potrait)
            _runnerSection.SetSwipeCompleteAction(inFTUEAction);
        else if (Step == RunnerFTUEStep.Outfit)
            _outfitSection.SetSwipeCompleteAction(inFTUEAction);
        else if (Step == RunnerFTUEStep.Unlock)
            _outfitSection.SetButtonAction(inFTUEAction);
    }
}

/// <summary>A part of a page over which a sign moves to the left, or asks for a press, until the player does it.</summary>
public sealed class RunnerFTUESwippableRect : Control
{
    const float SignSize = 130;

    /// <summary>Seconds until the sign sets out, for its way, its rest there, and until it is gone.</summary>
    const float Start = 1.25f,
        Way = 0.75f,
        Rest = 3.625f,
        Fade = 0.375f;
    const float SmallScale = 0.85f,
        LargeScale = 1.05f;

    SceneObject _sign = null!;
    Group _look = null!;
    Button _button = null!;
    Tween? _demonstration;
    Action? _swiped;
    float _way;

    /// <summary>Where the sign stands, and how far it moves.</summary>
    Vector3 _place;
    float _room;

    public static RunnerFTUESwippableRect Create(SceneObject parent, Frame frame)
    {
        var area = Kit.Node(parent, "Swipe", frame);
        area.Add(new Shade { Tint = default });
        var button = Kit.IconButton(area, "", Frame.Sized(SignSize), "Swipe", name: "Sign");
        button.Face!.CatchesTouches = true;
        button.Object.Find("Icon")!.LocalRotation = Space.FromAngles(0, 0, 90);
        var section = area.Add(
            new RunnerFTUESwippableRect
            {
                _button = button,
                _sign = button.Object,
                _look = button.Object.Add<Group>(),
                _place = button.Object.LocalPosition,
                _room = (frame.Growth.X - SignSize) / 2,
            }
        );
        area.Active = false;
        return section;
    }

    public override bool TakesPress => false;

    public override bool TakesDrag(Vector2 way) => _swiped is not null;

    protected override void DragBegan(Pointer pointer) => Dragged(pointer);

    protected override void Dragged(Pointer pointer)
    {
        // The finger rests before it is lifted.
        if (pointer.Delta.X != 0)
            _way = pointer.Delta.X;
    }

    /// <summary>The last movement of the finger decides.</summary>
    protected override void DragEnded(Pointer pointer)
    {
        if (_way < 0)
            _swiped?.Invoke();
    }

    /// <summary>Shows a swipe to the left, again and again.</summary>
    public void SetSwipeCompleteAction(Action? inSwipeActionComplete)
    {
        Begin();
        _swiped = () => ExecuteAction(inSwipeActionComplete);
        _demonstration = Tween.Run(this, Start + Way + Rest + Fade, ShowSwipe).With(Ease.Linear).Repeat(0);
    }

    void ShowSwipe(float share)
    {
        float seconds = share * (Start + Way + Rest + Fade),
            gone = Math.Clamp((seconds - Start) / Way, 0, 1);
        _sign.LocalPosition = _place + new Vector3(_room * (1 - 2 * gone), 0, 0);
        _look.Alpha = Math.Clamp((Start + Way + Rest + Fade - seconds) / Fade, 0, 1);
    }

    /// <summary>Asks for a press on the sign.</summary>
    public void SetButtonAction(Action? inButtonCallback)
    {
        Begin();
        _button.Clicked = () => ExecuteAction(inButtonCallback);
        _demonstration = Tween
            .To(this, SmallScale, LargeScale, Way, size => _sign.LocalScale = new(size, size, 1))
            .Repeat(0, Loop.BackAndForth);
    }

    void Begin()
    {
        _demonstration?.Kill();
        _swiped = null;
        _button.Clicked = null;
        _way = 0;
        _look.Alpha = 1;
        (_sign.LocalPosition, _sign.LocalScale) = (_place, Vector3.One);
        Object.Active = true;
    }

    void ExecuteAction(Action? inCallback)
    {
        _demonstration?.Kill();
        Object.Active = false;
        inCallback?.Invoke();
    }
}
