namespace Zephyrine;

/// <summary>The way up through the tiers of a region challenge, with what each of them pays, and the runner on it.</summary>
public sealed class UGUIRegionChallengeConstruct : Component
{
    const float End = 62,
        LeastStep = 66,
        CardWidth = 236,
        AvatarSize = 84,
        DropSeconds = 0.4f,
        ShrinkSeconds = 0.75f;

    /// <summary>Seconds for the climb, and for the joy about where it has led.</summary>
    public const float ClimbSeconds = 2.2f,
        CheerSeconds = 2;

    /// <summary>How much of the region is seen through its colours, and how wide its picture is for its height.</summary>
    const float Haze = 0.62f,
        PictureShape = 1.43f;
    static readonly Color _passed = Color.Hex("FFFFFF90");
    static readonly string[] _words = ["Title", "Goal"];

    SceneObject _way = null!;
    RemotePicture _place = null!;
    ScrollView _scroll = null!;
    Shade _sky = null!;
    RegionChallengeData _challenge = null!;
    readonly List<SceneObject> _stones = [];
    SceneObject _avatar = null!;
    SceneObject? _best,
        _current;
    Tween? _climb,
        _pulse;
    float _share,
        _bestShare,
        _height;
    (int Value, int Best, int Passed) _shown;

    /// <summary>The view goes with the runner, until the player moves it himself.</summary>
    bool _follows;

    /// <summary>The way has been laid out: tells how far up the runner stands or climbs, from 0 to 1.</summary>
    public event Action<float>? MoveIndicatorDelegate;

    /// <summary>The runner has arrived.</summary>
    public event Action? EndOfAnimationEvent;

    public static UGUIRegionChallengeConstruct Create(SceneObject parent, Frame frame)
    {
        var map = Kit.Picture(parent, "Plate_Wood", frame, "TierMap").Object.Add<UGUIRegionChallengeConstruct>();
        var view = Kit.Node(map.Object, "View", Frame.Fill(14, 17, 14, 14));
        view.Add(new Mask());
        map._place = RemotePicture.Create(view, default, "Place");
        map._sky = Kit.Node(view, "Haze", Frame.Fill()).Add(new Shade());
        map._way = Kit.Node(view, "Way", Frame.Above(0));
        map._scroll = view.Add(new ScrollView { Content = map._way.Area, Steered = () => map._follows = false });
        return map;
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
        _stones.Clear();
        _follows = true;
        // The picture fills the board, and what is too much is cut off.
        _height = _scroll.View.Size.Y;
        _shown = (value, best, passed);
        _place.Object.Area!.Frame = Frame.Sized(_height * PictureShape, _height);
        _place.Show(ZPWorldInfo.RegionMgr.GetRegionDisplayInfoByID(challenge.Region)?.RegionSelectImage);
        (_sky.Tint, _sky.Lower) = (challenge.UIColors.GradientTop with { A = Haze }, challenge.UIColors.GradientBottom with { A = Haze });
        _way.Area!.Frame = Frame.Above(MathF.Max(_height, 2 * End + challenge.TopTier * LeastStep));
        for (int tier = 1; tier <= challenge.TopTier; tier++)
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
            AddBest(GetNormalizedProgress(best));
        AddAvatar();
        float start = GetNormalizedProgress(from ?? value),
            end = GetNormalizedProgress(value);
        // The runner just stays where he stood before.
        if (isNew || start != _share)
            Tween.To(_avatar, 2, 1, DropSeconds, scale => _avatar.LocalScale = new(scale));
        MoveIndicatorDelegate?.Invoke(end);
        Climb(start, end);
    }

    /// <summary>The board grows with the window.</summary>
    protected override void Update()
    {
        if (_challenge is not null && _height != _scroll.View.Size.Y && _climb is not { IsLive: true })
            Show(_challenge, _shown.Value, best: _shown.Best, passed: _shown.Passed);
    }

    /// <summary>How far up a value leads, from 0 to 1.</summary>
    public float GetNormalizedProgress(int value)
    {
        int tier = _challenge.GetHighestTier(value);
        if (tier < 0)
            return 0;
        if (tier >= _challenge.TopTier)
            return 1;
        float goal = _challenge.CurrentTiers[tier].TierGoalStatValue,
            next = _challenge.CurrentTiers[tier + 1].TierGoalStatValue;
        return (tier + (next > goal ? (value - goal) / (next - goal) : 0)) / _challenge.TopTier;
    }

    /// <summary>A point of the way, seen from the middle of its upper edge. It bends away from the cards.</summary>
    Vector2 PlaceOf(float share) =>
        new(-46 * MathF.Cos((1 - share) * _challenge.TopTier * MathF.PI), -End - (1 - share) * (_way.Area!.Size.Y - 2 * End));

    static Frame At(Vector2 place, float width, float height) => new(Frame.Top, Frame.Top, Frame.Middle, place, new(width, height));

    void AddStones(int tier)
    {
        int count = _challenge.CurrentTiers[tier].TierTickCount;
        for (int i = 1; i <= count; i++)
        {
            var place = At(PlaceOf((tier - 1 + i / (count + 1f)) / _challenge.TopTier), 15, 15);
            _stones.Add(Kit.Picture(_way, "Disc", place, "Stone", _challenge.UIColors.TickAndTierArm).Object);
        }
    }

    void AddTier(int tier, int reached)
    {
        var (colours, info) = (_challenge.UIColors, _challenge.CurrentTiers[tier]);
        var place = PlaceOf((float)tier / _challenge.TopTier);
        var node = Kit.Node(_way, "Tier" + tier, At(place, 46, 46));
        Kit.Picture(node, "Disc", Frame.Fill(-4, -4, -4, -4), "Rim", colours.TierBackground);
        Kit.Picture(node, "Disc", Frame.Fill(), "Face", colours.TickAndTierArm);

        // The way bends to one side, and the card stands on the other.
        place.X = (place.X < 0 ? 1 : -1) * (_scroll.View.Size.X - CardWidth - 16) / 2;
        string plate = tier == _challenge.TopTier ? "Card_Gold" : "Card_Wood";
        var card = Kit.Picture(_way, plate, At(place, CardWidth, 104), "Card" + tier, isSolid: false).Object;
        if (_challenge.GetShownReward(tier) is { } reward)
            UGUIRegionChallengeReward.Create(card, Frame.At(Frame.Left, 10, 3, 84, 88), reward);
        var title = Kit.Gold with { Upper = Color.White, Lower = colours.TierTitle };
        Kit.Text(card, info.TierTitle, Frame.At(Frame.TopLeft, 98, -14, CardWidth - 112, 40), 31, title, name: "Title");
        string goal = tier == 0 ? _challenge.StartTierDescription : info.TierDescription;
        Kit.Text(card, goal, Frame.At(Frame.TopLeft, 98, -55, CardWidth - 112, 34), 28, Kit.Pale, name: "Goal");
        if (tier <= reached)
            Pass(tier);
    }

    /// <summary>Ticks off a tier; false when that was done before.</summary>
    bool Pass(int tier)
    {
        var card = _way.Find("Card" + tier)!;
        if (card.Find("Mark") is not null)
            return false;
        card.Get<Picture>()!.Tint = _passed;
        _way.Find($"Tier{tier}/Face")!.Get<Picture>()!.Tint = Color.Hex("8BE04A");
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
            if (!_challenge.InstantRewards)
                DropReward(before);
        }
        _current = card;
        card.Get<Picture>()!.Tint = Color.White;
        _pulse = Tween.To(card, 1, 1.05f, 0.8f, scale => card.LocalScale = new(scale)).With(Ease.InOutSine).Repeat(0, Loop.BackAndForth);
    }

    /// <summary>The words take the place of the reward, or it would seem to be missing. While the runner climbs, it shrinks away.</summary>
    void DropReward(SceneObject card)
    {
        if (card.Find("Reward") is not { } reward)
            return;
        float[] from = Array.ConvertAll(_words, name => card.Find(name)!.Area!.Position.X);
        if (_climb is not { IsLive: true })
        {
            Shrink(1);
            return;
        }
        AudioManager.Instance?.PlayFX(AudioManager.Effects.wooosh);
        Tween.To(card, 0, 1, ShrinkSeconds, Shrink).With(Ease.InQuad);

        void Shrink(float share)
        {
            (reward.LocalScale, reward.Active) = (new(1 - share), share < 1);
            foreach (var (name, start) in _words.Zip(from))
                if (card.Find(name)!.Area is { } words)
                    words.Position = words.Position with { X = float.Lerp(start, (CardWidth - words.Size.X) / 2, share) };
        }
    }

    void AddBest(float share)
    {
        _bestShare = share;
        _best = Kit.Node(_way, "Best", At(PlaceOf(share), AvatarSize * 0.8f, AvatarSize * 0.8f));
        Kit.Picture(_best, "Disc", Frame.Fill(), tint: Color.Hex("F4E2B8C0"));
        Kit.Picture(_best, "runner_outline", Frame.Fill(8, 8, 8, 8));
    }

    void AddAvatar()
    {
        _avatar = Kit.Node(_way, "Avatar", At(default, AvatarSize, AvatarSize));
        Kit.Picture(_avatar, "Disc", Frame.Fill(), tint: Color.Hex("3E9A1E"));
        Kit.Picture(_avatar, "Disc", Frame.Fill(5, 5, 5, 5), tint: Color.Hex("F4E2B8"));
        RemotePicture.Create(_avatar, Frame.Fill(7, 7, 7, 7)).Show(CharacterManager.ActiveCharacterData?.BuildPortraitURL());
    }

    /// <summary>The first time, the player is shown all that there is to win: the view rises to the top, and the cards come out one by one.</summary>
    /// <param name="done">The view has come back to the runner.</param>
    public void Reveal(Action done)
    {
        const float rise = 2,
            fall = 0.4f;
        var eye = Kit.Node(_way, "Eye", At(PlaceOf(0), 1, 1));
        for (int tier = 0; tier <= _challenge.TopTier; tier++)
        {
            var card = _way.Find("Card" + tier)!;
            card.LocalScale = Vector3.Zero;
            float after = tier * rise / (_challenge.TopTier + 1);
            Tween.To(eye, 0, 1, 0.35f, scale => card.LocalScale = new(scale)).With(Ease.OutBack).After(after);
        }
        Look(0, 1, rise).OnDone(() => Look(1, 0, fall).After(fall).OnDone(done));

        Tween Look(float from, float to, float seconds) =>
            Tween
                .To(eye, from, to, seconds, share =>
                {
                    eye.Area!.Position = PlaceOf(share);
                    Follow(eye.Area);
                })
                .With(Ease.InOutQuad);
    }

    void Climb(float from, float to)
    {
        Place(_share = from);
        if (to <= from)
            return;
        // The longer the way, the more the runner swells on it.
        float swelling = float.Lerp(0.1f, 0.6f, to - from);
        _climb = Tween
            .To(this, 0, 1, ClimbSeconds, share =>
            {
                Place(float.Lerp(from, to, share));
                // The runner has dropped in before.
                if (share * ClimbSeconds > DropSeconds)
                    _avatar.LocalScale = new(1 + swelling * MathF.Sin(share * MathF.PI));
                SwellStones();
            })
            .With(Ease.InOutQuad)
            .OnDone(() =>
            {
                foreach (var stone in _stones)
                    if (stone.LocalScale.X > 1)
                        Tween.To(stone, stone.LocalScale, Vector3.One, 0.5f, scale => stone.LocalScale = scale);
                EndOfAnimationEvent?.Invoke();
            });
    }

    /// <summary>Stones swell as the runner comes by.</summary>
    void SwellStones()
    {
        float height = _avatar.Area!.Position.Y;
        foreach (var stone in _stones)
            stone.LocalScale = new(1 + 0.2f * MathF.Max(0, 1 - MathF.Abs(stone.Area!.Position.Y - height) / 40));
    }

    /// <summary>The challenge is over: the runner and what he has reached are shown large.</summary>
    public void Cheer()
    {
        Kit.Swell(_avatar, 1.4f, CheerSeconds);
        if (_current is not { } card)
            return;
        _pulse?.Kill();
        card.SiblingIndex = _way.Children.Count - 1;
        var place = card.Area!.Position;
        Kit.Swell(card, 2, CheerSeconds);
        // Towards the middle, where there is room for it, and beside the runner.
        Vector2 way = new(-place.X, _share > 0.5f ? -165 : 165);
        Tween.To(card, 0, 1, CheerSeconds, share => card.Area.Position = place + way * MathF.Sin(share * MathF.PI));
    }

    /// <summary>Puts the runner there. What he comes by on his way is won.</summary>
    void Place(float share)
    {
        for (int tier = 0; tier <= _challenge.TopTier; tier++)
        {
            float at = (float)tier / _challenge.TopTier;
            if (at <= _share || at > share + 0.0001f || !Pass(tier))
                continue;
            var node = _way.Find("Tier" + tier)!;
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
        _avatar.Area!.Position = PlaceOf(share);
        Follow(_avatar.Area);
    }

    void Follow(Area seen)
    {
        if (_follows)
            _scroll.Centre(seen, now: true);
    }
}
