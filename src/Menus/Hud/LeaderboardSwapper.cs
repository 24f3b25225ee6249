namespace Zephyrine;

/// <summary>
/// The rival whom the runner passes next, and by how many points. Once passed he makes way for the next one; behind the
/// best of them stands the runner himself, with his lead.
/// </summary>
public sealed class LeaderboardSwapper(SceneObject plate, Picture portrait) : Component
{
    const float Width = UGUIZPHUD.PlateWidth + 12,
        Height = 58,
        Shown = -10,
        Hidden = Width + 40;
    const float ComeDelay = 1.5f,
        MoveTime = 0.35f,
        PassedStay = 0.5f,
        PassedSize = 1.35f;

    /// <summary>The best one first.</summary>
    readonly List<LeaderBoardItem> _rivals = [];
    readonly Group _look = plate.Add<Group>();
    readonly Label _gap = Kit.Text(plate, "", Frame.Fill(14, 6, Height + 4, 4), 32, Kit.Light, Frame.Right, "Gap");
    readonly SceneObject _arrow = Kit.Picture(plate, "GreenArrow", Frame.At(Frame.Right, -Height / 2 + 14, -20, 34, 34)).Object;
    Tween? _move;

    /// <summary>Below 0 when nobody is left ahead.</summary>
    int _opponent;
    int _score;

    /// <summary>False while one rival gives way to the next.</summary>
    bool _followsScore;

    public static LeaderboardSwapper Create(SceneObject sheet)
    {
        var place = Frame.At(Frame.TopRight, Hidden, -144, Width, Height);
        var plate = Kit.Picture(sheet, "Plate_Counter", place, "Rival", isSolid: false).Object;
        var portrait = Kit.Picture(plate, "HUDStockProfilePic", Frame.At(Frame.Right, -9, 0, Height - 16, Height - 16), "Portrait");
        Kit.Picture(plate, "SilverFrame", Frame.At(Frame.Right, -5, 0, Height - 8, Height - 8));
        return plate.Add(new LeaderboardSwapper(plate, portrait));
    }

    /// <summary>A run begins.</summary>
    public void Begin()
    {
        Clear();
        if (!LocalLeaderboard.IsEnabled || ZPWorldInfo.RunnerGame is { Tutorials.IsActive: true })
            return;
        _rivals.AddRange(LocalLeaderboard.ReorderItems().Where(static row => !row.IsPlayer));
        if (_rivals.Count == 0)
            return;
        Choose();
        Slide(Hidden, Shown, Ease.OutBack).After(ComeDelay);
    }

    public void Clear()
    {
        _move?.Kill();
        CancelDelay();
        _rivals.Clear();
        _score = 0;
        _followsScore = false;
        Place(Hidden);
        portrait.Object.LocalScale = Vector3.One;
    }

    public void UpdateDeltaScore(int score)
    {
        _score = score;
        if (!_followsScore)
            return;
        long ahead = _opponent < 0 ? score - _rivals[0].Score : _rivals[_opponent].Score - score;
        if (_opponent < 0 || ahead > 0)
            _gap.Write(ahead, _opponent < 0 ? "+#,##0" : "#,##0");
        else
            Pass();
    }

    /// <summary>Finds the next one ahead: a rich catch may have left several behind.</summary>
    void Choose()
    {
        _opponent = _rivals.FindLastIndex(rival => rival.Score > _score);
        portrait.Sprite = Kit.Sprite(_opponent < 0 ? "You" : _rivals[_opponent].Name) ?? Kit.Sprite("HUDStockProfilePic");
        _arrow.Active = false;
        _followsScore = true;
        UpdateDeltaScore(_score);
    }

    void Pass()
    {
        _followsScore = false;
        _gap.Write(0);
        _arrow.Active = true;
        AudioManager.Instance?.PlayFX(AudioManager.Effects.cardFlip);
        Tween.To(this, PassedSize, 1, MoveTime, size => portrait.Object.LocalScale = new(size)).With(Ease.OutBack);
        Slide(Shown, Hidden, Ease.InQuad)
            .After(PassedStay)
            .OnDone(() =>
            {
                Choose();
                Slide(Hidden, Shown, Ease.OutBack);
            });
    }

    Tween Slide(float from, float to, Ease ease)
    {
        _move?.Kill();
        return _move = Tween.To(this, from, to, MoveTime, Place).With(ease);
    }

    /// <summary>In a wide window, the world is seen beside the display: there the rival has faded away.</summary>
    void Place(float x)
    {
        plate.Area!.Position = plate.Area.Position with { X = x };
        _look.Alpha = Math.Clamp((Hidden - x) / (Hidden - Shown), 0, 1);
    }
}
