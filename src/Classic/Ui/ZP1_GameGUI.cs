/*
 * Draws what lies over a running classic game and takes the presses for pause, wings and head
 * starts. Build creates the parts once, Refresh resets them whenever the panel opens, and Update
 * reads the runner and the controller to move and show them. Other code reports events through
 * PickUp, Announce and Hint. Coins come from a fixed ring of pictures, while banners wait in a
 * queue that the steps of ShowBanners empty one at a time.
 */
using static Zephyrine.StoreItemType;

namespace Zephyrine;

/// <summary>The display of a classic run: score, coins with their meter, banners, hints, and the powers of its start.</summary>
public sealed class ZP1_GameGUI : ZP1_BasePanel
{
    /// <summary>
    /// The first two are heights measured from the top edge, out of sight and in view; the rest are
    /// seconds. BannerStay includes BannerHurry, the least time a banner stays when another is
    /// waiting.
    /// </summary>
    const float BannerUp = 160,
        BannerDown = -150,
        BannerTime = 0.25f,
        BannerStay = 2,
        BannerHurry = 0.9f;
    /// <summary>
    /// Seconds since the start of the run: the offers can be seen between 3.3 and 8.3.
    /// </summary>
    const float OfferFrom = 3.3f,
        OfferFor = 5;
    /// <summary>
    /// Up to 1000 metres the steps are 250, then 500: 750 is followed by 1000, and 1000 by 1500.
    /// </summary>
    const int FirstMilestone = 250,
        LaterMilestone = 500,
        LastNearMilestone = 1000,
        Emblems = 4;

    /// <summary>What is offered at the start of a run. The boots look alike, so their colours and metres tell them apart.</summary>
    static readonly (StoreItemType Item, string Icon, string Color, float Metres, Key Key, Func<ClassicPowers, bool> Use)[] _offers =
    [
        (kStoreItemHeadStart, "headstart", "Button_Green", ClassicPowers.HeadStartBoostDistance, Key.Digit4, p => p.UseHeadStart()),
        (kStoreItemHeadStartMega, "headstart_mega", "Button_Orange", ClassicPowers.HeadStartMegaBoostDistance, Key.Digit5, p =>
            p.UseHeadStartMega()
        ),
        (kStoreItemPermaWings, "AngelWings", "Button_Blue", 0, Key.Digit6, p => p.UsePermaWings()),
    ];

    /// <summary>Coins on their way from the runner to the purse, each with its share of the way.</summary>
    readonly (Picture Coin, float Way, float Aside)[] _flying = new (Picture, float, float)[12];
    readonly Picture[] _emblems = new Picture[Emblems];
    readonly Queue<(string Text, bool IsPraise)> _announced = [];
    Label _score = null!,
        _bonus = null!,
        _coins = null!,
        _milestone = null!,
        _words = null!,
        _wingsLeft = null!;
    Slider _meter = null!;
    Area _banner = null!;
    SceneObject _count = null!,
        _lesson = null!,
        _offersRow = null!,
        _wings = null!;
    bool _hasOffers;
    /// <summary>
    /// _level and _flyingBonus hold the values of the last frame, so that Update can notice a
    /// change; _nextCoin counts launches and picks the next picture of the ring.
    /// </summary>
    int _level = 1,
        _nextCoin,
        _flyingBonus;

    protected override void Build(SceneObject content)
    {
        _score = Kit.Text(content, "0", Frame.At(Frame.Top, 0, -14, 330, 92), 78, Kit.Gold, name: "Score");
        var plate = Kit.Picture(content, "Plate_Counter", Frame.At(Frame.TopRight, -16, -22, 180, 56), "Coins").Object;
        Kit.Picture(plate, "Icon_Coin", Frame.At(Frame.Right, 8, 0, 66, 66));
        _coins = Kit.Text(plate, "0", Frame.Fill(14, 2, 62, 2), 42, Kit.Gold, Frame.Right);
        // A share of 1 means arrived, so the coins start out hidden and free.
        for (int i = 0; i < _flying.Length; i++)
            _flying[i] = (Kit.Picture(content, "Icon_Coin", Frame.Sized(60), "Coin" + i), 1, 0);
        Kit.IconButton(content, "Button_Wood", Frame.At(Frame.TopLeft, 14, -16, 92, 92), "Pause", PauseClicked, "Pause");

        // The totem: a pole of coins with a face for each level.
        _meter = Kit.Bar(content, "Bar_Gold", Frame.At(Frame.Left, 20, 60, 34, 380), isUpright: true, name: "Totem");
        for (int i = 0; i < Emblems; i++)
            _emblems[i] = MakeEmblem(i);

        _bonus = Kit.Text(content, "", Frame.Sized(320, 110), 84, Kit.Gold, name: "Bonus");

        var banner = Kit.Picture(content, "Plate_Pill", Frame.At(Frame.Top, 0, BannerUp, 380, 82), "Banner", isSolid: false).Object;
        _banner = banner.Area!;
        _milestone = Kit.Text(banner, "", Frame.Fill(24, 6, 24, 4), 48, Kit.Quiet);
        _count = Kit.Node(content, "Countdown", Frame.At(Frame.Middle, 0, 250, 400, 340));
        // At the lower edge, the board hides neither the road ahead nor a leaping runner.
        _lesson = Kit.Picture(content, "Plate_Wood", Frame.At(Frame.Bottom, 0, 60, 640, 100), "Lesson").Object;
        _lesson.Add<Group>();
        _words = Kit.Text(_lesson, "", Frame.Fill(20, 8, 20, 8), 44, Kit.Light);

        var corner = Frame.At(Frame.BottomLeft, 16, 24, 120, 110);
        var wings = Kit.IconButton(content, "Button_Blue", corner, "AngelWings", UseWings, name: "Wings");
        _wings = wings.Object;
        KeyCap.Write(wings, "空格");
        _wingsLeft = Kit.Badge(_wings);
        _offersRow = Kit.Row(content, "Offers", Frame.At(Frame.Bottom, 0, 150, 620, 150), 18);
        // The buttons are added in the order of _offers, and Refresh finds them by the same index.
        // Another child in this row would shift them.
        foreach (var (_, icon, color, metres, key, use) in _offers)
        {
            var offer = Kit.IconButton(_offersRow, color, Frame.Sized(150, 140), icon);
            // The wings have 0 metres and get no label.
            if (metres > 0)
                Kit.Text(offer.Object, $"{metres:#,0}米", Frame.At(Frame.Bottom, 0, 6, 150, 40), 36, Kit.Light, name: "Metres");
            offer.Clicked += () =>
            {
                // Two fingers may press two offers at once: only one counts.
                if (_hasOffers && use(Controller.Powers))
                    EndOffers();
            };
            KeyCap.Put(offer, key);
        }
    }

    static void UseWings() => Controller.Powers.UseAngelWings();

    /// <summary>
    /// Places a face on the pole, 88 units above the one before: 40, 128, 216 and 304. Build makes
    /// the lasting ones with it, Drop a copy that falls.
    /// </summary>
    Picture MakeEmblem(int number) =>
        Kit.Picture(_meter.Object, "Relic", Frame.At(Frame.Bottom, 0, 40 + number * 88, 60, 60), "Emblem" + number);

    protected override void Refresh()
    {
        _offersRow.Active = _lesson.Active = _bonus.Object.Active = false;
        _banner.Position = new(0, BannerUp);
        // Taken over without effects; otherwise a level left from the last run would make faces
        // fall at the start of this one.
        _level = GamePlayer.BonusLevel;
        // Forgets a bonus that was still in flight, which ShowBonus would otherwise take for one
        // that has just arrived.
        _flyingBonus = 0;
        // Coins still flying from the last run are dropped.
        foreach (ref var flying in _flying.AsSpan())
            flying.Way = 1;
        _announced.Clear();
        // The old banner loop must end before a new one starts, or two of them would take from the
        // same queue and move the same banner.
        StopSteps();
        Run(ShowBanners());
        _hasOffers = !Controller.IsTutorialMode;
        // Only what the player owns is offered. The index ties each button to its entry in
        // _offers.
        for (int i = 0; i < _offers.Length; i++)
            _offersRow.Children[i].Active = ZP1_RecordManager.Instance.LevelOf(_offers[i].Item) > 0;
    }

    /// <summary>Head starts are only for the beginning of a run.</summary>
    public void EndOffers() => _hasOffers = false;

    public void PauseClicked()
    {
        // A press does nothing while the game is paused, over or asking, so a second pause panel
        // cannot be opened over those states.
        if (Controller is { IsPaused: false, IsGameOver: false, State: not ClassicState.Asking })
            Panels.Pause.Show();
    }

    /// <summary>
    /// Does not call the base Update, because here the back key pauses the run instead of leaving
    /// the panel. The lesson comes last, since its part returns early.
    /// </summary>
    protected override void Update()
    {
        if (HearsKeys && (Input.IsBackPressed || Input.IsPausePressed))
            PauseClicked();
        _score.Write(GamePlayer.Score);
        _coins.Write(GamePlayer.CoinCountTotal);
        // The cast comes before the division, which would otherwise cut whole numbers down to 0
        // until the meter is full.
        _meter.SetQuietly((float)GamePlayer.CoinCountForBonus / ZP1_CharacterPlayer.CoinCountForBonusThreshold);
        MoveCoins();
        ShowLevel();
        ShowBonus();
        _count.Show(Controller.Revival.Count, HudBanners.DrawCount);
        ShowMilestones();
        _offersRow.Active = _hasOffers && Controller.TimeSinceGameStart is > OfferFrom and < OfferFrom + OfferFor;
        // The button shows only with wings in stock, nothing left to recharge, no permanent wings
        // at work and outside the tutorial. The recharge time has to be exactly 0.
        _wings.Active =
            GamePlayer is { AngelWingsCount: > 0, AngelWingsRechargeTimeLeft: 0, AreWingsPermanent: false } && !Controller.IsTutorialMode;
        if (_wings.Active)
            Kit.SetBadge(_wingsLeft, GamePlayer.AngelWingsCount);
        // The board is hidden in a pause, where it would stick out behind the card, and in the countdown, which it would hide.
        float alpha = Controller is { IsTutorialMode: true, IsPaused: false, Revival.Count: 0 } ? Controller.Lessons.Alpha : 0;
        _lesson.Active = alpha > 0;
        if (alpha <= 0)
            return;
        _lesson.Get<Group>()!.Alpha = alpha;
        _words.Text = Controller.Lessons.Text;
    }

    /// <summary>A coin flies from the runner to the purse.</summary>
    public void PickUp(ZP1_BonusItem item)
    {
        string sprite = item.BonusType switch
        {
            ClassicItem.kBonusItemCoinDouble => "coinRed",
            ClassicItem.kBonusItemCoinTriple => "coinBlue",
            _ => "Icon_Coin",
        };
        // Items that are neither a coin nor a coin bonus launch nothing.
        if (item.IsACoin)
            Launch(sprite, 0);
        // A coin bonus sends a whole handful, one after the other.
        else if (item.BonusType == ClassicItem.kBonusItemCoinBonus)
            for (int i = 0; i < _flying.Length; i++)
                Launch(sprite, -i * 0.12f);
    }

    /// <summary>
    /// Starts the next picture of the ring, even if it is still flying. A negative share is a
    /// delay: coin 11 of a handful starts at -1.32 and waits 1.32 * 0.45 = 0.594 seconds. The
    /// sideways swing lies between -90 and 90 units.
    /// </summary>
    void Launch(string sprite, float way)
    {
        ref var free = ref _flying[_nextCoin++ % _flying.Length];
        free.Coin.Sprite = Kit.Sprite(sprite);
        (free.Way, free.Aside) = (way, World.Current.Random.Next(-90, 91));
    }

    void MoveCoins()
    {
        const float seconds = 0.45f,
            from = -120;
        // Positions count from the middle of the screen, so half its size less 50 is a point near
        // the upper right corner, where the purse is.
        var purse = new Vector2(Screen.Width / 2 - 50, Screen.Current.Size.Y / 2 - 50);
        foreach (ref var flying in _flying.AsSpan())
        {
            // Set from the share before this frame's step. A coin that arrives now is still seen
            // at the purse for one frame and hidden in the next.
            flying.Coin.Object.Active = flying.Way is >= 0 and < 1;
            if (flying.Way >= 1)
                continue;
            flying.Way = MathF.Min(1, flying.Way + Time.Delta / seconds);
            if (flying.Way < 0)
                continue;
            // The square makes a coin start slowly and arrive fast: halfway through its time it
            // has covered a quarter of the way, swings out furthest and has 0.75 of its size.
            float share = flying.Way * flying.Way;
            flying.Coin.Object.LocalPosition = new(
                purse.X * share + flying.Aside * MathF.Sin(flying.Way * MathF.PI),
                float.Lerp(from, purse.Y, share),
                0
            );
            flying.Coin.Object.LocalScale = new(0.5f + 0.5f * flying.Way);
        }
    }

    /// <summary>Lights a face of the totem for each level; a stumble puts them all out.</summary>
    void ShowLevel()
    {
        int level = GamePlayer.BonusLevel;
        // Face i is lit from level i + 2 on: level 1 lights none, level 2 the first, level 5 all
        // four.
        for (int i = 0; i < Emblems; i++)
            _emblems[i].Tint = level > i + 1 ? Color.White : new(0.3f, 0.26f, 0.24f, 0.7f);
        if (level == _level)
            return;
        // Only a fall to level 1 drops faces, as many as were lit: from level 3 these are 3 - 1 =
        // 2. Levels above 5 still drop no more than four.
        for (int i = 0; level == 1 && i < Math.Min(_level - 1, Emblems); i++)
            Drop(i);
        if (level > _level)
            ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.bonusMeterFull, 0.5f);
        _level = level;
    }

    /// <summary>The totem's points for a full meter fly into the score, and burst there into stars.</summary>
    void ShowBonus()
    {
        var (from, to) = (new Vector2(-240, 120), new Vector2(0, Screen.Current.Size.Y / 2 - 120));
        int bonus = GamePlayer.AccumulatedScore * GamePlayer.ScoreMultiplier;
        // The bonus has landed when there was one in the last frame and there is none now. This
        // must be worked out before _flyingBonus is overwritten below.
        bool hasArrived = _flyingBonus > 0 && bonus == 0;
        if (bonus != _flyingBonus)
            _bonus.Text = $"+{bonus:#,0}";
        (_flyingBonus, _bonus.Object.Active) = (bonus, bonus > 0);
        if (hasArrived)
        {
            Burst(to);
            ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.swish);
            ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.scoreBlast);
        }
        if (bonus == 0)
            return;
        // Runs from 0 to 1 as the time left runs out. Its square moves the text, so it speeds up
        // towards the score.
        float share = 1 - GamePlayer.BonusFlightLeft / ZP1_CharacterPlayer.BonusFlight;
        _bonus.Object.LocalPosition = new(Vector2.Lerp(from, to, share * share), 0);
        // The text grows from 0.6 to 1.1 at a share of 5/12 and is back at 0.6 from 5/6 on, where
        // the cap keeps the sine from going negative.
        _bonus.Object.LocalScale = new(0.6f + 0.5f * MathF.Sin(MathF.PI * MathF.Min(1, share * 1.2f)));
    }

    /// <summary>
    /// Throws 25 stars from a point counted from the middle of the screen. Each flies 120 to 299
    /// units in a random direction, fades within 0.7 seconds and then destroys itself.
    /// </summary>
    void Burst(Vector2 from)
    {
        const int stars = 25;
        var random = World.Current.Random;
        for (int i = 0; i < stars; i++)
        {
            var star = Kit.Picture(Content, "sparkleParticle", Frame.At(Frame.Middle, from.X, from.Y, 46, 46), "Star");
            var way = Space.FromAngles(0, 0, random.Next(360));
            float far = random.Next(120, 300);
            Tween
                .Run(star, 0.7f, share =>
                {
                    star.Object.LocalPosition = new Vector3(from, 0) + Vector3.Transform(Vector3.UnitX, way) * far * share;
                    star.Object.LocalAngles = new(0, 0, far * share * 3);
                    star.Tint = Color.White.Fade(1 - share);
                })
                .OnDone(star.Object.Destroy);
        }
    }

    /// <summary>
    /// Lets a copy of the face fall, since the one on the totem stays in its place and is only
    /// darkened by ShowLevel. The copy speeds up over 1000 units, drifts aside, fades and is
    /// destroyed.
    /// </summary>
    void Drop(int number)
    {
        const float depth = 1000;
        var (emblem, aside) = (MakeEmblem(number), World.Current.Random.Next(-10, 90));
        var start = emblem.Object.Area!.Position;
        Tween
            .Run(emblem, 1.5f, share =>
            {
                emblem.Object.Area.Position = start + new Vector2(aside, -depth) * share;
                emblem.Tint = Color.White.Fade(1 - share);
            })
            .With(Ease.InQuad)
            .OnDone(emblem.Object.Destroy);
    }

    void ShowMilestones()
    {
        // The last milestone is kept by the controller, and the next one is derived from it. A
        // call announces at most one, so a long leap is caught up over several frames.
        int last = Controller.MessageBoardLastDistance,
            next = last + (last < LastNearMilestone ? FirstMilestone : LaterMilestone);
        if (Controller.DistanceTraveled < next || Controller.IsTutorialMode)
            return;
        // Moved on before the announcement, or the same distance would be queued again in the next
        // frame.
        Controller.MessageBoardLastDistance = next;
        _announced.Enqueue(($"{next:#,0}米", false));
    }

    /// <summary>Shows a praise among stars, after those that are already waiting.</summary>
    public void Announce(string text) => _announced.Enqueue((text, true));

    /// <summary>Banners slide down one after the other, stay a while and go, sooner when more are waiting.</summary>
    IEnumerator<Wait> ShowBanners()
    {
        // Has no end of its own; Refresh stops it with StopSteps before it starts another.
        while (true)
        {
            yield return Wait.Until(() => _announced.Count > 0);
            (_milestone.Text, bool isPraise) = _announced.Dequeue();
            ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.swish);
            Tween.To(this, BannerUp, BannerDown, BannerTime, y => _banner.Position = new(0, y)).With(Ease.OutBack);
            yield return Wait.Seconds(BannerTime);
            // Waits for the banner to be down. The 40 units are about half of its height of 82, so
            // the stars come from its middle.
            if (isPraise)
                Burst(new(0, Screen.Current.Size.Y / 2 + BannerDown - 40));
            // The first 0.9 seconds are certain. The remaining 2 - 0.9 = 1.1 pass only while the
            // queue is empty; a new text ends them at once.
            yield return Wait.Seconds(BannerHurry);
            double until = Time.Now + BannerStay - BannerHurry;
            yield return Wait.Until(() => _announced.Count > 0 || Time.Now >= until);
            Tween.To(this, BannerDown, BannerUp, BannerTime, y => _banner.Position = new(0, y));
            // The next text is written only after the banner is out of sight.
            yield return Wait.Seconds(BannerTime);
        }
    }

    /// <summary>Shows an arrow that flies the way the runner has to go.</summary>
    public void Hint(PathDirection way)
    {
        string sprite = way switch
        {
            PathDirection.kPathDirectionNorth => "arrowUp",
            PathDirection.kPathDirectionSouth => "arrowDown",
            PathDirection.kPathDirectionWest => "arrowLeft",
            _ => "arrowRight",
        };
        var hint = Kit.Picture(Content, sprite, Frame.Sized(190), "Hint");
        // The direction lies on the ground, so its X and Z become right and up on the screen:
        // north moves the arrow up by 225 units.
        var to = PathShapes.Way(way) * 225;
        Tween
            .Run(hint, 0.75f, share =>
            {
                hint.Object.LocalPosition = new(to.X * share, to.Z * share, 0);
                // The square keeps the arrow clear at first: halfway it still has 0.75 of its
                // strength.
                hint.Tint = Color.White.Fade(1 - share * share);
            })
            .OnDone(hint.Object.Destroy);
    }
}
