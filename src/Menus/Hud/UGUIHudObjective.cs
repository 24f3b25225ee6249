namespace Zephyrine;

/// <summary>A small card that reminds the player of a goal, and comes again when he has reached it. Several wait for each other.</summary>
/// <param name="isAbove">It comes from above, where menus have room.</param>
public sealed class UGUIHudObjective(bool isAbove) : Component
{
    /// <summary>Units that the card moves as it comes; seconds of its way and of its stay.</summary>
    const float Way = 100,
        MoveTime = 0.6f,
        Stay = 3;

    /// <summary>Seconds for which it leaves the upper edge of a menu alone: the coins of a run fly into the purse there.</summary>
    const float Patience = 2.7f;

    /// <summary>Seconds of a run until it reminds of a goal: before, the lower edge belongs to the chasers and to the dashes on offer.</summary>
    const float StartPatience = 4;
    const float Bottom = 26,
        Top = -10,
        Width = 430,
        Height = 112;

    readonly Queue<ObjectiveProtoData> _waiting = [];
    SceneObject? _card;

    public static UGUIHudObjective Create(SceneObject sheet, bool fromTop = false) =>
        Kit.Node(sheet, "Objective", Frame.Fill()).Add(new UGUIHudObjective(fromTop));

    /// <summary>Shows a goal that is reached now, or after those before it. One that a run begins with has time.</summary>
    public void DisplayWithData(ObjectiveProtoData goal)
    {
        if (isAbove || GoalCard.IsReached(goal))
            Add(goal);
        else
            Delay(StartPatience, () =>
            {
                if (!GoalCard.IsReached(goal))
                    Add(goal);
            });
    }

    void Add(ObjectiveProtoData goal)
    {
        _waiting.Enqueue(goal);
        DisplayNext();
    }

    void DisplayNext()
    {
        if (_card is not null || !_waiting.TryDequeue(out var goal))
            return;
        bool isComplete = GoalCard.IsReached(goal);
        var place = isAbove ? Frame.At(Frame.Top, 0, Top, Width, Height) : Frame.At(Frame.Bottom, 0, Bottom, Width, Height);
        var card = _card = Kit.Picture(Object, "Plate_Parchment", place, "Card", isSolid: false).Object;
        Kit.Picture(card, "Trophy", Frame.At(Frame.Left, 16, 2, 72, 72));
        string title = goal.Title.Length > 0 ? goal.Title : "Challenge",
            text = isComplete ? goal.DescriptionEarned : goal.DescriptionPreEarned;
        Kit.Text(card, title, Frame.At(Frame.Top, 36, -14, 310, 42), 36, Kit.Gold, Frame.Left, "Title");
        Kit.Text(card, text, Frame.At(Frame.Bottom, 36, 18, 310, 34), 26, Kit.Quiet, Frame.Left, "Text");
        Move(card, 0, 1, isAbove ? Patience : 0)
            .OnDone(() =>
            {
                if (isComplete)
                    TickOff(card);
                Move(card, 1, 0, Stay)
                    .OnDone(() =>
                    {
                        Drop();
                        DisplayNext();
                    });
            });
    }

    void TickOff(SceneObject card)
    {
        if (!isAbove)
            ZPWorldInfo.RunnerGame?.Stage.TheRunner?.Actions.Celebrate();
        var mark = Kit.Picture(card, "Check", Frame.At(Frame.TopRight, 10, 14, 66, 66), "Mark").Object;
        Tween.To(mark, 1.6f, 1, 0.35f, size => mark.LocalScale = new(size)).With(Ease.OutBack);
    }

    Tween Move(SceneObject card, float from, float to, float delay)
    {
        Set(from);
        return Tween.To(card, from, to, MoveTime, Set).With(to > from ? Ease.OutBack : Ease.InQuad).After(delay);

        void Set(float presence)
        {
            card.GetOrAdd<Group>().Alpha = Math.Clamp(presence, 0, 1);
            float away = Way * (1 - presence);
            card.Area!.Position = card.Area.Position with { Y = isAbove ? Top + away : Bottom - away };
        }
    }

    /// <summary>A pause drops the card that is shown or about to come; with the button the next one comes.</summary>
    public void ShowPausedButton(bool show)
    {
        if (show)
        {
            DisplayNext();
            return;
        }
        CancelDelay();
        Drop();
    }

    void Drop()
    {
        _card?.Destroy();
        _card = null;
    }

    public void Clean()
    {
        _waiting.Clear();
        CancelDelay();
        Drop();
    }
}
