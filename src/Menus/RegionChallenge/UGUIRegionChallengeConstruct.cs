namespace Zephyrine;

/// <summary>The way up through the tiers of a region challenge, with what each of them pays, and the runner on it.</summary>
public sealed class UGUIRegionChallengeConstruct : Component
{
    const float Side = 14,
        End = 62,
        LeastStep = 66,
        CardWidth = 236,
        CardHeight = 104,
        Bend = 46,
        NodeSize = 46,
        StoneSize = 15,
        AvatarSize = 84;

    /// <summary>Seconds for the climb, and for the joy about where it has led.</summary>
    public const float ClimbSeconds = 2.2f,
        CheerSeconds = 2;

    /// <summary>Seconds in which the view rises when a challenge is shown for the first time, and in which each card comes.</summary>
    const float RiseSeconds = 2,
        FallSeconds = 0.4f,
        CardSeconds = 0.35f;
    const float PulseScale = 1.05f,
        PulseSeconds = 0.8f;

    /// <summary>How the runner drops in, how much he swells on the shortest and on the longest way, and how he and his tier are cheered.</summary>
    const float DropScale = 2,
        DropSeconds = 0.4f,
        LeastSwell = 1.1f,
        MostSwell = 1.6f,
        CheerScale = 1.4f,
        CheerCardScale = 2,
        CheerAside = 165;

    /// <summary>Stones swell as he comes by: so many units around him, and so much.</summary>
    const float StoneReach = 40,
        StoneScale = 1.2f,
        StoneSeconds = 0.5f;

    /// <summary>How much of the region is seen through its colours, and how wide its picture is for its height.</summary>
    const float Haze = 0.62f,
        PictureShape = 1.43f;
    static readonly Color _passed = Color.Hex("FFFFFF90"),
        _won = Color.Hex("8BE04A");

    SceneObject _way = null!;
    RemotePicture _place = null!;
    ScrollView _scroll = null!;
    Shade _sky = null!;
    RegionChallengeData? _challenge;
    readonly List<SceneObject> _nodes = [],
        _stones = [];
    SceneObject? _avatar;
    Tween? _climb,
        _pulse;
    float _share,
        _bestShare,
        _height;
    (int Value, int Best, int Passed) _shown;
    SceneObject? _best,
        _current;

    /// <summary>The way has been laid out: tells how far up the runner stands or climbs, from 0 to 1.</summary>
    public event Action<float>? MoveIndicatorDelegate;

    /// <summary>The runner has arrived.</summary>
    public event Action? EndOfAnimationEvent;

    public static UGUIRegionChallengeConstruct Create(SceneObject parent, Frame frame)
    {
        var board = Kit.Picture(parent, "Plate_Wood", frame, "TierMap").Object;
        var view = Kit.Node(board, "View", Frame.Fill(Side, Side + 3, Side, Side));
        view.Add(new Mask());
        var place = RemotePicture.Create(view, Frame.Sized(0), "Place");
        var sky = Kit.Node(view, "Haze", Frame.Fill()).Add(new Shade());
        var way = Kit.Node(view, "Way", Frame.Above(0));
        return board.Add(
            new UGUIRegionChallengeConstruct
            {
                _way = way,
                _place = place,
                _sky = sky,
                _scroll = view.Add(new ScrollView { Content = way.Area }),
            }
        );
    }

    /// <param name="value">Where the runner has come.</param>
    /// <param name="from">Where he sets out from; he climbs while the player looks on.</param>
    /// <param name="best">The mark of the best run before, until the runner passes it; 0 for none.</param>
    /// <param name="passed">The highest tier that was his before, whatever its goal is now.</param>
    public void Show(RegionChallengeData challenge, int value, int? from = null, int best = 0, int passed = -1)
    {
        bool isNew = _challenge != challenge;
        _challenge = challenge;
        _climb?.Kill();
        _pulse?.Kill();
        (_best, _current) = (null, null);
        _way.DestroyChildrenNow();
        _nodes.Clear();
        _stones.Clear();
        // The picture fills the board, and what is too much is cut off.
        _height = _scroll.View.Size.Y;
        _shown = (value, best, passed);
        _place.Object.Area!.Frame = Frame.Sized(_height * PictureShape, _height);
        _place.Show(ZPWorldInfo.RegionMgr.GetRegionDisplayInfoByID(challenge.Region)?.RegionSelectImage);
        (_sky.Tint, _sky.Lower) = (challenge.UIColors.GradientTop with { A = Haze }, challenge.UIColors.GradientBottom with { A = Haze });
        _way.Area!.Frame = Frame.Above(MathF.Max(_height, 2 * End + challenge.TopTier * LeastStep));
        for (int tier = 0; tier <= challenge.TopTier; tier++)
            AddStones(tier);
        var progress = GameProfile.GetActiveUserData().RegionChallengePlayerDataMgr.GetRegionChallengePlayerProgress(challenge.ID);
        // What an earlier run has reached is not won again.
        int reached = Math.Max(
            value > 0 || progress?.HasTakenPart == true ? 0 : -1,
            Math.Max(passed, challenge.GetHighestTier(Math.Max(from ?? value, best)))
        );
        for (int tier = 0; tier <= challenge.TopTier; tier++)
            AddTier(tier, reached);
        if (best > (from ?? value))
            AddMark("runner_outline", _bestShare = GetNormalizedProgress(best));
        _avatar = AddAvatar();
        float start = GetNormalizedProgress(from ?? value),
            end = GetNormalizedProgress(value);
        // The runner just stays where he stood before.
        if (isNew || start != _share)
            Tween.To(_avatar, DropScale, 1, DropSeconds, scale => _avatar.LocalScale = new(scale));
        MoveIndicatorDelegate?.Invoke(end);
        Climb(start, end);
    }

    /// <summary>The board grows with the window.</summary>
    protected override void Update()
    {
        if (_challenge is { } challenge && _height != _scroll.View.Size.Y && _climb is not { IsLive: true })
            Show(challenge, _shown.Value, best: _shown.Best, passed: _shown.Passed);
    }

    /// <summary>How far up a value leads, from 0 to 1.</summary>
    public float GetNormalizedProgress(int value)
    {
        var challenge = _challenge!;
        int tier = challenge.GetHighestTier(value);
        if (tier < 0)
            return 0;
        if (tier >= challenge.TopTier)
            return 1;
        float goal = challenge.CurrentTiers[tier].TierGoalStatValue,
            next = challenge.CurrentTiers[tier + 1].TierGoalStatValue;
        return (tier + (next > goal ? (value - goal) / (next - goal) : 0)) / challenge.TopTier;
    }

    /// <summary>A point of the way, seen from the middle of its upper edge. It bends away from the cards.</summary>
    Vector2 PlaceOf(float share) =>
        new(-Bend * MathF.Cos((1 - share) * _challenge!.TopTier * MathF.PI), -End - (1 - share) * (_way.Area!.Size.Y - 2 * End));

    static Frame At(Vector2 place, float width, float height) => new(Frame.Top, Frame.Top, Frame.Middle, place, new(width, height));

    void AddStones(int tier)
    {
        if (tier == 0)
            return;
        int count = _challenge!.CurrentTiers[tier].TierTickCount;
        for (int i = 1; i <= count; i++)
        {
            var place = PlaceOf((tier - 1 + i / (count + 1f)) / _challenge.TopTier);
            var stone = Kit.Picture(_way, "Disc", At(place, StoneSize, StoneSize), "Stone");
            stone.Tint = _challenge.UIColors.TickAndTierArm;
            _stones.Add(stone.Object);
        }
    }

    void AddTier(int tier, int reached)
    {
        var challenge = _challenge!;
        var place = PlaceOf((float)tier / challenge.TopTier);
        bool isTop = tier == challenge.TopTier,
            isPassed = tier <= reached;
        var node = Kit.Node(_way, "Tier" + tier, At(place, NodeSize, NodeSize));
        Kit.Picture(node, "Disc", Frame.Fill(-4, -4, -4, -4), "Rim").Tint = challenge.UIColors.TierBackground;
        Kit.Picture(node, "Disc", Frame.Fill(), "Face").Tint = challenge.UIColors.TickAndTierArm;
        _nodes.Add(node);

        // The way bends to one side, and the card stands on the other.
        float side = place.X < 0 ? 1 : -1;
        var card = Kit.Picture(
            _way,
            isTop ? "Card_Gold" : "Card_Wood",
            At(place with { X = side * (_scroll.View.Size.X - CardWidth - 16) / 2 }, CardWidth, CardHeight),
            "Card" + tier
        );
        card.CatchesTouches = false;
        if (challenge.GetShownReward(tier) is { } reward)
            UGUIRegionChallengeReward.Create(card.Object, Frame.At(Frame.Left, 10, 3, 84, 88), reward);
        Kit.Text(
            card.Object,
            challenge.CurrentTiers[tier].TierTitle,
            Frame.At(Frame.TopLeft, 98, -14, CardWidth - 112, 40),
            31,
            Kit.Gold with
            {
                Upper = Color.White,
                Lower = challenge.UIColors.TierTitle,
            },
            name: "Title"
        );
        Kit.Text(
            card.Object,
            tier == 0 ? challenge.StartTierDescription : challenge.CurrentTiers[tier].TierDescription,
            Frame.At(Frame.TopLeft, 98, -55, CardWidth - 112, 34),
            28,
            Kit.Pale,
            name: "Goal"
        );
        if (isPassed)
            Pass(tier);
    }

    /// <summary>Ticks off a tier; false when that was done before.</summary>
    bool Pass(int tier)
    {
        var card = _way.Find("Card" + tier)!;
        if (card.Find("Mark") is not null)
            return false;
        card.Get<Picture>()!.Tint = _passed;
        _nodes[tier].Find("Face")!.Get<Picture>()!.Tint = _won;
        Kit.Picture(card, "Check", Frame.At(Frame.TopRight, 12, 12, 54, 54), "Mark");
        Stress(card);
        return true;
    }

    /// <summary>The tier reached last stands out among those that are done. Where the end pays, it takes the place of their rewards.</summary>
    void Stress(SceneObject card)
    {
        _pulse?.Kill();
        if (_current is { } before)
        {
            (before.LocalScale, before.Get<Picture>()!.Tint) = (Vector3.One, _passed);
            if (!_challenge!.InstantRewards)
                before.Find("Reward")?.Active = false;
        }
        _current = card;
        card.Get<Picture>()!.Tint = Color.White;
        _pulse = Tween
            .To(card, 1, PulseScale, PulseSeconds, scale => card.LocalScale = new(scale))
            .With(Ease.InOutSine)
            .Repeat(0, Loop.BackAndForth);
    }

    void AddMark(string icon, float share)
    {
        var mark = _best = Kit.Node(_way, "Best", At(PlaceOf(share), AvatarSize * 0.8f, AvatarSize * 0.8f));
        Kit.Picture(mark, "Disc", Frame.Fill()).Tint = Color.Hex("F4E2B8C0");
        Kit.Picture(mark, icon, Frame.Fill(8, 8, 8, 8));
    }

    SceneObject AddAvatar()
    {
        var avatar = Kit.Node(_way, "Avatar", At(default, AvatarSize, AvatarSize));
        Kit.Picture(avatar, "Disc", Frame.Fill()).Tint = Color.Hex("3E9A1E");
        Kit.Picture(avatar, "Disc", Frame.Fill(5, 5, 5, 5)).Tint = Color.Hex("F4E2B8");
        RemotePicture.Create(avatar, Frame.Fill(7, 7, 7, 7)).Show(CharacterManager.ActiveCharacterData?.BuildPortraitURL());
        return avatar;
    }

    /// <summary>The first time, the player is shown all that there is to win: the view rises to the top, and the cards come out one by one.</summary>
    /// <param name="done">The view has come back to the runner.</param>
    public void Reveal(Action done)
    {
        int top = _challenge!.TopTier;
        var eye = Kit.Node(_way, "Eye", At(PlaceOf(0), 1, 1));
        for (int tier = 0; tier <= top; tier++)
        {
            var card = _way.Find("Card" + tier)!;
            card.LocalScale = Vector3.Zero;
            Tween
                .To(eye, 0, 1, CardSeconds, scale => card.LocalScale = new(scale))
                .With(Ease.OutBack)
                .After(tier * RiseSeconds / (top + 1));
        }
        Look(0, 1, RiseSeconds, 0).OnDone(() => Look(1, 0, FallSeconds, FallSeconds).OnDone(done));

        Tween Look(float from, float to, float seconds, float after) =>
            Tween
                .To(eye, from, to, seconds, share =>
                {
                    eye.Area!.Position = PlaceOf(share);
                    _scroll.Centre(eye.Area, now: true);
                })
                .With(Ease.InOutQuad)
                .After(after);
    }

    void Climb(float from, float to)
    {
        Place(_share = from);
        if (to <= from)
            return;
        float peak = float.Lerp(LeastSwell, MostSwell, to - from);
        _climb = Tween
            .To(this, 0, 1, ClimbSeconds, share =>
            {
                Place(float.Lerp(from, to, share));
                // The runner has dropped in before.
                if (share * ClimbSeconds > DropSeconds)
                    _avatar!.LocalScale = new(1 + (peak - 1) * MathF.Sin(share * MathF.PI));
                SwellStones();
            })
            .With(Ease.InOutQuad)
            .OnDone(() =>
            {
                foreach (var stone in _stones)
                    if (stone.LocalScale.X > 1)
                        Tween.To(stone, stone.LocalScale, Vector3.One, StoneSeconds, scale => stone.LocalScale = scale);
                EndOfAnimationEvent?.Invoke();
            });
    }

    void SwellStones()
    {
        float height = _avatar!.Area!.Position.Y;
        foreach (var stone in _stones)
            stone.LocalScale = new(1 + (StoneScale - 1) * MathF.Max(0, 1 - MathF.Abs(stone.Area!.Position.Y - height) / StoneReach));
    }

    /// <summary>The challenge is over: the runner and what he has reached are shown large.</summary>
    public void Cheer()
    {
        Kit.Swell(_avatar!, CheerScale, CheerSeconds);
        if (_current is not { } card)
            return;
        _pulse?.Kill();
        card.SiblingIndex = _way.Children.Count - 1;
        var place = card.Area!.Position;
        Kit.Swell(card, CheerCardScale, CheerSeconds);
        // Towards the middle, where there is room for it, and beside the runner.
        Vector2 way = new(-place.X, _share > 0.5f ? -CheerAside : CheerAside);
        Tween.To(card, 0, 1, CheerSeconds, share => card.Area.Position = place + way * MathF.Sin(share * MathF.PI));
    }

    /// <summary>Puts the runner there. What he comes by on his way is won.</summary>
    void Place(float share)
    {
        int top = _challenge!.TopTier;
        for (int tier = 0; tier <= top; tier++)
        {
            float at = (float)tier / top;
            if (at <= _share || at > share + 0.0001f || !Pass(tier))
                continue;
            var node = _nodes[tier];
            Tween.To(node, 1.9f, 1, 0.5f, scale => node.LocalScale = new(scale)).With(Ease.OutBack);
            AudioManager.Instance?.PlayFX(AudioManager.Effects.recharged);
        }
        _share = share;
        if (_best is { } best && share > _bestShare)
        {
            _best = null;
            var look = best.Add(new Group { CatchesTouches = false });
            Tween.To(look, 1, 0, 0.4f, alpha => (look.Alpha, best.LocalScale) = (alpha, new(2 - alpha)));
        }
        _avatar!.Area!.Position = PlaceOf(share);
        _scroll.Centre(_avatar.Area, now: true);
    }
}
