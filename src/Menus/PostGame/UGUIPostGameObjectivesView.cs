namespace Zephyrine;

/// <summary>How far the run has brought the player's goals and his rank. What is completed makes room for what comes next.</summary>
public sealed class UGUIPostGameObjectivesView : UGUIPostGameView
{
    const int Rows = 3;
    const float Width = 656,
        Gap = 8;

    /// <summary>Seconds for a whole bar, between the beginnings of two rows, and for the joy about what is reached.</summary>
    const float FillSeconds = 0.6f,
        RowWait = 0.6f,
        RewardWait = 0.6f,
        ReplacementWait = 0.25f;

    /// <summary>Seconds for which a new record has the page for itself.</summary>
    const float RecordWait = 2.3f;

    /// <summary>Each goal has its own place, as in a pause; what follows it there waits.</summary>
    readonly (GoalCard Card, Queue<ObjectiveProtoData> Next)[] _places = new (GoalCard, Queue<ObjectiveProtoData>)[Rows];
    Label _rank = null!;
    HintCard _hint = null!;
    Slider _rankBar = null!;
    Picture _rankPrize = null!;
    SceneObject _rankRow = null!;
    readonly List<Steps> _moving = [];

    /// <summary>Goals that the run has completed and that are not ticked off yet.</summary>
    int _unsettled;
    bool _wasShown;

    static PostGameInfo Info => PostGameInfo.Last;
    static PlayerStats Player => GameProfile.GetActiveUserData();

    protected override void Created()
    {
        for (int i = 0; i < Rows; i++)
        {
            _places[i] = (GoalCard.Create(Object, Width), new());
            _places[i].Card.Object.Area!.Position = new(0, -i * (GoalCard.Height + Gap));
        }
        _rankRow = Kit.Picture(Object, "Plate_Wood", Frame.Above(66, -Rows * (GoalCard.Height + Gap)), "Rank").Object;
        _rank = Kit.Text(_rankRow, "", Frame.At(Frame.Left, 20, 0, 160, 50), 36, Kit.Gold, Frame.Left);
        _rankBar = Kit.Bar(_rankRow, "Bar_Magic", Frame.Fill(190, 16, 94, 16));
        _rankPrize = Kit.Picture(_rankRow, "Question", Frame.At(Frame.Right, -18, 1, 60, 60), "Prize");
        _hint = HintCard.Create(Object, Width, 0);
    }

    /// <summary>The first time all stands as it did before the run.</summary>
    public override void Appear(Direction from)
    {
        base.Appear(from);
        bool isOpen = ObjectivesManager.IsObjectivesEnabled(checkFTUE: true);
        _rankRow.Active = isOpen;
        LineUp(isOpen ? GoalManager.Foremost : []);
        _hint.ShowLock(FTUEModule.Objectives, "Trophy");
        // Goals that the run has completed are shown first, even if the feature is not open yet.
        if (Array.Exists(_places, static place => place.Next.Count > 0))
            _hint.Object.Active = false;
        else if (isOpen)
            _hint.Show("Trophy", "等级任务全都完成了！");
        foreach (var place in _places)
            ShowNext(place, ofRunStart: !_wasShown);
        if (_wasShown)
            ShowRank(Player.GetCurrentRank(), Player.GetCurrentRankProgress());
        else
        {
            int earned = Math.Max(0, Player.objectivesEarned.Count - Info.CompletedObjectives.Count);
            ShowRank(Info.PlayerRank, PlayerRank.GetRankProgressAtObjectiveCount(earned));
        }
    }

    /// <summary>The first time, what the run has completed stands where it was before; all else of that passes through the places.</summary>
    void LineUp(IReadOnlyList<ObjectiveProtoData> goals)
    {
        List<ObjectiveProtoData> completed = _wasShown
            ? []
            :
            [
                .. Info.CompletedNewChallenges,
                .. Info.CompletedChallenges.Where(static c => c.ChallengeType == ChallengeType.Weekly),
                .. Info.CompletedObjectives,
            ];
        _unsettled = completed.Count;
        for (int i = 0; i < Rows; i++)
        {
            _places[i].Next.Clear();
            if (Info.Foremost.ElementAtOrDefault(i) is { } own && completed.Remove(own))
                _places[i].Next.Enqueue(own);
        }
        foreach (var (i, other) in completed.Index())
            _places[Rows - 1 - i % Rows].Next.Enqueue(other);
        for (int i = 0; i < Math.Min(Rows, goals.Count); i++)
            _places[i].Next.Enqueue(goals[i]);
    }

    protected override void OnFlyinFinished()
    {
        base.OnFlyinFinished();
        // The page only moves on when a goal has moved.
        if (!_wasShown && Array.Exists(_places, static place => place.Card.HasMoved))
            Start(Progress());
        _wasShown = true;
    }

    void Start(IEnumerator<Wait> steps)
    {
        if (Run(steps) is { } started)
            _moving.Add(started);
    }

    public override bool Hurry()
    {
        if (base.Hurry())
            return true;
        if (_moving.TrueForAll(static steps => steps.IsDone))
            return false;
        _moving.ForEach(static steps => steps.Stop());
        Settle();
        return true;
    }

    /// <summary>Called when the panel comes back into view: another page has covered it, and ended what was moving.</summary>
    protected override void Enabled()
    {
        if (_wasShown)
            Settle();
    }

    void Settle()
    {
        foreach (var (card, _) in _places)
            card.Settle();
        ShowRank(Player.GetCurrentRank(), Player.GetCurrentRankProgress());
    }

    void ShowRank(int rank, float progress)
    {
        _rank.Text = $"等级 {rank}";
        // A rank that the player had before this run may never have been celebrated: he hears of it on the title.
        if (rank > Info.PlayerRank)
            Player.RankNews = 0;
        _rankPrize.Sprite = Kit.Sprite(RewardLook.IconOfRank(rank + 1));
        World.Current.Tweens.Kill(_rankBar);
        _rankBar.SetQuietly(progress);
    }

    static void ShowNext((GoalCard Card, Queue<ObjectiveProtoData> Next) place, bool ofRunStart)
    {
        place.Card.Object.Active = place.Next.TryDequeue(out var goal);
        if (goal is null)
            return;
        place.Card.Show(goal);
        if (ofRunStart)
            place.Card.Rewind();
    }

    IEnumerator<Wait> Progress()
    {
        // After a region challenge, the record was celebrated on the panel before.
        if (GameProfile.SharedInstance.IsBestScoreRecord && Challenge?.Played is null)
            yield return Wait.RealSeconds(RecordWait);
        for (int i = 0; i < Rows; i++)
            if (_places[i].Card.HasMoved)
                Start(Advance(i));
        // Or until nothing but these steps goes on.
        yield return Wait.Until(() => _unsettled <= 0 || _moving.Count(static steps => !steps.IsDone) == 1);
        bool isPromoted = Info.PlayerRank != Player.GetCurrentRank();
        yield return FillRank(isPromoted ? 1 : Player.GetCurrentRankProgress());
        if (!isPromoted)
            yield break;
        AudioManager.Instance?.PlayFX(AudioManager.Effects.angelWings);
        ShowRank(Player.GetCurrentRank(), 0);
        Sparkles.Burst(_rankRow, new(100 - Width / 2, 0), 20, 260);
        Tween
            .To(_rank, 1.5f, 1, RewardWait, scale => _rank.Object.LocalScale = _rankPrize.Object.LocalScale = new(scale))
            .With(Ease.OutBounce);
        yield return Wait.RealSeconds(RewardWait);
        yield return FillRank(Player.GetCurrentRankProgress());
    }

    /// <summary>Fills a row, and ticks off and replaces what is done.</summary>
    IEnumerator<Wait> Advance(int row)
    {
        var (card, next) = _places[row];
        yield return Wait.RealSeconds(RowWait * row);
        while (card.Object.Active)
        {
            yield return Wait.RealSeconds(card.Advance(FillSeconds));
            if (!card.IsDone)
                break;
            card.Settle();
            _unsettled--;
            AudioManager.Instance?.PlayFX(AudioManager.Effects.bonusMeterFull);
            if (Page.Chest.Active)
                Earn(card.Prize, Page.Chest);
            yield return Wait.RealSeconds(RewardWait);
            // The last things done stay in sight with their mark.
            if (next.Count == 0)
                break;
            ShowNext(_places[row], ofRunStart: true);
            AudioManager.Instance?.PlayFX(AudioManager.Effects.cardSlide);
            Tween.To(card, 0.2f, 1, ReplacementWait, height => card.Object.LocalScale = new(1, height, 1)).With(Ease.OutBack);
            yield return Wait.RealSeconds(ReplacementWait);
        }
    }

    /// <summary>What a goal pays flies into the chest.</summary>
    void Earn(Picture prize, SceneObject chest)
    {
        var flying = Kit.Picture(Object, "", Frame.Sized(64), "Flying");
        (flying.Sprite, flying.KeepsAspect) = (prize.Sprite, true);
        Vector3 from = new(prize.Object.Area!.WorldBox.Middle, 0),
            to = new(chest.Area!.WorldBox.Middle, 0);
        Tween
            .To(flying, 0, 1, 0.5f, share =>
            {
                flying.Object.Position = Vector3.Lerp(from, to, share);
                flying.Object.LocalScale = new(1.4f - 0.7f * share);
            })
            .With(Ease.InBack)
            .OnDone(() =>
            {
                flying.Object.Destroy();
                AudioManager.Instance?.PlayCoin();
                Kit.Swell(chest, 1.3f, 0.3f);
            });
    }

    Wait FillRank(float to)
    {
        float seconds = MathF.Abs(to - _rankBar.Value) * FillSeconds;
        UIUtilities.SliderTween(_rankBar, to, seconds);
        return Wait.RealSeconds(seconds);
    }
}
