namespace Zephyrine;

/// <summary>The way to a prize that takes several videos: the prize, a mark for each video, and the time that is left.</summary>
public abstract class AdRewardScreen : ZPMenu
{
    const float Width = 656,
        Top = -ZPMenu.BarHeight - 20,
        PrizeHeight = 590,
        MarkWidth = 86,
        MarkHeight = 126,
        MarkGap = 8,
        MarkSeconds = 0.1f,
        IconSize = 290;

    /// <summary>Marks beyond this number shrink; beyond the next one nobody could read them.</summary>
    const int MarksThatFit = 7,
        MostMarks = 50;

    static readonly Lettering _doneText = Lettering.Plain(Color.Hex("12330A"));

    readonly record struct Mark(Picture Face, Label Text, SceneObject Tick);

    readonly List<Mark> _marks = [];
    Label _headline = null!,
        _rule = null!,
        _name = null!,
        _time = null!,
        _count = null!;
    Picture _rays = null!;
    SceneObject _row = null!,
        _well = null!;
    SceneObject? _icon;
    DeedButton _watch = null!;
    (string, int, int) _shown;

    /// <summary>Names this place to the advertisements.</summary>
    protected abstract string Place { get; }

    /// <summary>Videos that the prize takes, those that were watched, and those that may be watched now.</summary>
    protected abstract (int All, int Done, int Open) Progress { get; }

    /// <summary>The prize can be won now.</summary>
    protected virtual bool IsOffered => true;

    /// <summary>All were watched, and it waits to be taken.</summary>
    protected virtual bool IsWon => IsOffered && Progress is var (all, done, _) && done >= all;
    protected abstract RewardData? Prize { get; }
    protected abstract string HeadlineOf(RewardType prize);
    protected abstract string TextOf(int mark);

    /// <summary>Says how the prize is won.</summary>
    protected abstract string Rule { get; }

    /// <summary>Stands above the button while time matters.</summary>
    protected abstract string TimeLeft { get; }

    /// <summary>Videos that are left from which on their number stands on the button.</summary>
    protected virtual int FirstCount => 2;

    /// <summary>Called when a video was watched.</summary>
    protected abstract void Count();

    /// <summary>Called when the player takes the prize, after all videos.</summary>
    protected abstract void Claim();

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, Top, Width, PrizeHeight), "Prize").Object;
        _headline = Kit.Text(card, "", Frame.Above(90, -20, 30), 66, Kit.Gold, name: "Headline");
        _well = Kit.Picture(card, "Plate_Sky", Frame.At(Frame.Top, 0, -122, Width - 60, 360), "Well").Object;
        _well.Add(new Mask());
        _rays = Kit.Picture(_well, "Rays", new(Frame.Middle, Frame.Middle, Frame.Middle, default, new(620)));
        _name = Kit.Text(card, "", Frame.Below(66, 22, 30), 46, Kit.Quiet, name: "Name");
        _row = Kit.Node(page, "Marks", Frame.At(Frame.Top, 0, Top - PrizeHeight - 26, Width, MarkHeight));
        _row.Add(Layout.Row(MarkGap, Frame.Top, fits: true));
        _rule = Kit.Text(page, "", Frame.At(Frame.Top, 0, Top - PrizeHeight - MarkHeight - 44, Width, 50), 34, Kit.Pale, name: "Rule");
        _time = Kit.Text(page, "", Frame.At(Frame.Bottom, 0, 210, Width, 50), 36, Kit.Light, name: "Time");
        _watch = DeedButton.Create(page, Frame.At(Frame.Bottom, 0, 60, 500, 130), 56, "Watch");
        _count = Kit.Text(_watch.Object, "", Frame.At(Frame.Right, -24, 2, 90, 70), 46, Kit.Light, name: "Count");
        page.Add(new EachSecond(Look));
    }

    public override void OnActive()
    {
        base.OnActive();
        Tween.To(_rays, 0, 360, 14, turn => _rays.Object.LocalRotation = Space.FromAngles(0, 0, turn)).With(Ease.Linear).Repeat(0);
        Refresh();
        Run(TickOff(), nameof(TickOff));
    }

    public override void OnInactive()
    {
        World.Current.Tweens.Kill(_rays);
        base.OnInactive();
    }

    void Look()
    {
        // The last video may last beyond midnight. It counts before anybody asks whether the days of the prize are over.
        if (!IsForemost)
            return;
        // A week may end while somebody looks on, and with it the prize.
        if (_shown != State)
            Refresh();
        else
            ShowTime();
    }

    (string, int, int) State => (Prize is { } prize ? RewardLook.TextOf(prize) : "", Progress.All, Progress.Done);

    void Refresh()
    {
        _shown = State;
        if (Prize is { } prize)
        {
            _headline.Text = HeadlineOf(prize.Type);
            _name.Text = RewardLook.NameOf(prize) + (RewardLook.IsThing(prize.Type) || prize.Value < 2 ? "" : $" x{prize.Value:#,##0}");
            _icon.Live()?.Destroy();
            _icon = RewardLook.Show(_well, prize, Frame.Sized(IconSize));
        }
        _rule.Text = Rule;
        var (all, done, _) = Progress;
        while (_marks.Count < Math.Min(all, MostMarks))
            _marks.Add(MakeMark(_marks.Count + 1));
        _row.LocalScale = new(MathF.Min(1, (float)MarksThatFit / Math.Clamp(all, 1, MostMarks)));
        for (int i = 0; i < _marks.Count; i++)
        {
            _marks[i].Face.Object.Active = i < all;
            Show(_marks[i], isDone: i < done);
        }
        ShowTime();
    }

    void ShowTime()
    {
        var (all, done, open) = Progress;
        _time.Text = TimeLeft;
        _count.Text = open >= FirstCount && done < all ? $"({open})" : "";
        if (IsWon)
            _watch.Offer("Button_Green", "无广告", Finish, "Gift");
        else if (IsOffered && done < all && open > 0 && PlayerServices.Current.Videos.IsAvailable(Place))
            _watch.Offer("Button_Blue", "观看广告", Watch, "Video");
        else
            _watch.Offer("Button_Dark", "观看广告", null, "Clock");
    }

    Mark MakeMark(int number)
    {
        var face = Kit.Picture(_row, "Button_Orange", Frame.At(Frame.Top, 0, 0, MarkWidth, MarkHeight), "Mark" + number);
        var text = Kit.Text(face.Object, TextOf(number), Frame.Fill(4, 10, 4, 10), 32, Kit.Light);
        text.Wraps = true;
        var tick = Kit.Picture(face.Object, "Check", Frame.At(Frame.BottomRight, 10, -10, 50, 50), "Tick");
        return new(face, text, tick.Object);
    }

    static void Show(Mark mark, bool isDone)
    {
        mark.Face.Sprite = Kit.Sprite(isDone ? "Button_Green" : "Button_Orange");
        mark.Text.Look = isDone ? _doneText : Kit.Light;
        mark.Tick.Active = isDone;
    }

    /// <summary>Ticks off the watched videos, mark by mark.</summary>
    IEnumerator<Wait> TickOff()
    {
        int done = Math.Min(Progress.Done, _marks.Count);
        for (int i = 0; i < done; i++)
            Show(_marks[i], isDone: false);
        for (int i = 0; i < done; i++)
        {
            yield return Wait.RealSeconds(MarkSeconds);
            var face = _marks[i].Face.Object;
            Show(_marks[i], isDone: true);
            Tween.To(face, 1.25f, 1, MarkSeconds * 3, scale => face.LocalScale = new(scale)).With(Ease.OutBack);
        }
    }

    void Watch()
    {
        // Prizes have pictures that come from a server.
        if (PlatformGameSettings.AssetBundleURL.Length > 0 && !KorvexNetworkHelper.CheckNetworkStatus())
        {
            WorldInfo.UISystemController?.Tell("网络连接丢失", "您已离线,连接到互联网并重试.", read: OnBackButtonPressed);
            return;
        }
        PlayerServices.Current.Videos.WatchForReward(Place, () =>
        {
            Count();
            Refresh();
            if (IsWon)
                Finish();
        });
    }

    void Finish()
    {
        Claim();
        OnBackButtonPressed();
    }
}
