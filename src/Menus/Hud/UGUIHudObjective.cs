namespace Zephyrine;

/// <summary>A small card that reminds the player of a goal, and comes again when he has reached it. Several wait for each other.</summary>
public sealed class UGUIHudObjective : Component
{
    /// <summary>Units that the card moves as it comes; seconds of its way and of its stay.</summary>
    const float Way = 100,
        MoveTime = 0.6f,
        Stay = 3;

    /// <summary>Seconds for which it leaves the upper edge of a menu alone: the coins of a run fly into the purse there.</summary>
    const float Patience = 2.7f;
    const float Bottom = 26,
        Top = -10,
        Width = 430,
        Height = 112,
        MarkSize = 1.6f,
        MarkTime = 0.35f;
    const string DefaultTitle = "Challenge";

    readonly List<ObjectiveProtoData> _waiting = [];
    ObjectiveProtoData? _shown;
    bool _isComplete,
        _isAbove;
    SceneObject _card = null!,
        _mark = null!;
    Group _look = null!;
    Label _title = null!,
        _text = null!;
    Tween? _move;

    /// <param name="fromTop">It comes from above, where menus have room.</param>
    public static UGUIHudObjective Create(SceneObject sheet, bool fromTop = false) =>
        Kit.Node(sheet, "Objective", Frame.Fill()).Add(new UGUIHudObjective { _isAbove = fromTop });

    protected override void Created()
    {
        var plate = Kit.Picture(
            Object,
            "Plate_Parchment",
            _isAbove ? Frame.At(Frame.Top, 0, Top, Width, Height) : Frame.At(Frame.Bottom, 0, Bottom, Width, Height),
            "Card"
        );
        plate.CatchesTouches = false;
        _card = plate.Object;
        _look = _card.Add(new Group { CatchesTouches = false });
        Kit.Picture(_card, "Trophy", Frame.At(Frame.Left, 16, 2, 72, 72));
        _title = Kit.Text(_card, "", Frame.At(Frame.Top, 36, -14, 310, 42), 36, Kit.Gold, Frame.Left, "Title");
        _text = Kit.Text(_card, "", Frame.At(Frame.Bottom, 36, 18, 310, 34), 26, Kit.Quiet, Frame.Left, "Text");
        _mark = Kit.Picture(_card, "Check", Frame.At(Frame.TopRight, 10, 14, 66, 66), "Mark").Object;
        _card.Active = false;
    }

    /// <summary>Shows the goal now, or after those before it.</summary>
    public void DisplayWithData(ObjectiveProtoData goal)
    {
        if (_shown is not null)
        {
            _waiting.Add(goal);
            return;
        }
        _shown = goal;
        _isComplete = goal.InGameStatValue >= goal.StatValue;
        _title.Text = goal.Title.Length > 0 ? goal.Title : DefaultTitle;
        _text.Text = _isComplete ? goal.DescriptionEarned : goal.DescriptionPreEarned;
        _mark.Active = false;
        _card.Active = true;
        Move(0, 1, _isAbove ? Patience : 0, OnCame);
    }

    void OnCame()
    {
        if (_isComplete)
        {
            if (!_isAbove)
                ZPWorldInfo.RunnerGame?.Stage.TheRunner?.Actions.Celebrate();
            _mark.Active = true;
            Tween.To(this, MarkSize, 1, MarkTime, size => _mark.LocalScale = new(size)).With(Ease.OutBack);
        }
        Move(1, 0, Stay, OnGone);
    }

    void OnGone()
    {
        _card.Active = false;
        _shown = null;
        DisplayNext();
    }

    void Move(float from, float to, float delay, Action done)
    {
        _move?.Kill();
        if (from == 0)
            Set(from);
        _move = Tween.To(this, from, to, MoveTime, Set).With(to > from ? Ease.OutBack : Ease.InQuad).After(delay).OnDone(done);

        void Set(float presence)
        {
            _look.Alpha = Math.Clamp(presence, 0, 1);
            _card.Area!.Position = _card.Area.Position with { Y = _isAbove ? Top + Way * (1 - presence) : Bottom - Way * (1 - presence) };
        }
    }

    void DisplayNext()
    {
        if (_shown is not null || _waiting.Count == 0)
            return;
        var next = _waiting[0];
        _waiting.RemoveAt(0);
        DisplayWithData(next);
    }

    /// <summary>A pause drops the card that is shown; with the button the next one comes.</summary>
    public void ShowPausedButton(bool show)
    {
        if (show)
            DisplayNext();
        else
            Drop();
    }

    void Drop()
    {
        _move?.Kill();
        _card.Active = false;
        _shown = null;
    }

    public void Clean()
    {
        _waiting.Clear();
        Drop();
    }
}
