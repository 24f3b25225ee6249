namespace Zephyrine;

/// <summary>The way to a prize that takes several videos: the prize, a mark for each video, and the time that is left.</summary>
public abstract class AdRewardScreen : ZPMenu
{
    const float Width = 656,
        Top = -ZPMenu.BarHeight - 20,
        PrizeHeight = 590,
        MarkWidth = 86,
        MarkHeight = 126,
        MarkSeconds = 0.1f;

    /// <summary>Marks beyond this number shrink; beyond the next one nobody could read them.</summary>
    const int MarksThatFit = 7,
        MostMarks = 50;

    static readonly Lettering _doneText = Lettering.Plain(Color.Hex("12330A"));

    Label _rule = null!,
        _time = null!,
        _count = null!;
    SceneObject _prize = null!,
        _row = null!;
    DeedButton _watch = null!;

    /// <summary>Marks that can show their ticks: when the page opens, one follows the other.</summary>
    int _ticked;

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
        _prize = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, Top, Width, PrizeHeight), "Prize").Object;
        _row = Kit.Row(page, "Marks", Frame.At(Frame.Top, 0, Top - PrizeHeight - 26, Width, MarkHeight), 8, Frame.Top);
        _rule = Kit.Text(page, "", Frame.At(Frame.Top, 0, Top - PrizeHeight - MarkHeight - 44, Width, 50), 34, Kit.Pale, name: "Rule");
        _time = Kit.Text(page, "", Frame.At(Frame.Bottom, 0, 210, Width, 50), 36, Kit.Light, name: "Time");
        _watch = DeedButton.Create(page, Frame.At(Frame.Bottom, 0, 60, 500, 130), 56, "Watch");
        _count = Kit.Text(_watch.Object, "", Frame.At(Frame.Right, -24, 2, 90, 70), 46, Kit.Light, name: "Count");
        page.Add(new EachSecond(Look));
    }

    public override void OnActive()
    {
        base.OnActive();
        Run(TickOff(), nameof(TickOff));
        ShowPrize();
    }

    /// <summary>A week may end while somebody looks on, and with it the prize.</summary>
    void Look()
    {
        // The last video may last beyond midnight. It counts before anybody asks whether the days of the prize are over.
        if (IsForemost)
            ShowPrize();
    }

    void ShowPrize()
    {
        if (Prize is { } prize)
            _prize.Show(RewardLook.TextOf(prize), (card, _) => DrawPrize(card, prize));
        var (all, done, open) = Progress;
        ShowMarks(all, done);
        (_rule.Text, _time.Text) = (Rule, TimeLeft);
        _count.Text = open >= FirstCount && done < all ? $"({open})" : "";
        if (IsWon)
            _watch.Offer("Button_Green", "无广告", Finish, "Gift");
        else if (IsOffered && done < all && open > 0 && PlayerServices.Current.Videos.IsAvailable(Place))
            _watch.Offer("Button_Blue", "观看广告", Watch, "Video");
        else
            _watch.Offer("Button_Dark", "观看广告", null, "Clock");
    }

    void DrawPrize(SceneObject card, RewardData prize)
    {
        Kit.Text(card, HeadlineOf(prize.Type), Frame.Above(90, -20, 30), 66, Kit.Gold, name: "Headline");
        var well = Kit.Picture(card, "Plate_Sky", Frame.At(Frame.Top, 0, -122, Width - 60, 360), "Well").Object;
        well.Add(new Mask());
        Rays.Create(well, Frame.Sized(620)).Add(new Turning(26));
        RewardLook.Show(well, prize, Frame.Sized(290));
        string name = RewardLook.NameOf(prize) + (RewardLook.IsThing(prize.Type) || prize.Value < 2 ? "" : $" x{prize.Value:#,##0}");
        Kit.Text(card, name, Frame.Below(66, 22, 30), 46, Kit.Quiet, name: "Name");
    }

    void ShowMarks(int all, int done)
    {
        _row.Show(Math.Min(all, MostMarks), static (row, count) =>
        {
            row.LocalScale = new(MathF.Min(1, (float)MarksThatFit / count));
            for (int i = 1; i <= count; i++)
                Kit.Node(row, "Mark" + i, Frame.At(Frame.Top, 0, 0, MarkWidth, MarkHeight));
        });
        for (int i = 0; i < _row.Children.Count; i++)
            ShowMark(i, i < Math.Min(done, _ticked));
    }

    void ShowMark(int index, bool isDone) => _row.Children[index].Show((TextOf(index + 1), isDone), DrawMark);

    static void DrawMark(SceneObject mark, (string Text, bool IsDone) told)
    {
        var face = Kit.Picture(mark, told.IsDone ? "Button_Green" : "Button_Orange", Frame.Fill()).Object;
        Kit.Text(face, told.Text, Frame.Fill(4, 10, 4, 10), 32, told.IsDone ? _doneText : Kit.Light, wraps: true);
        if (told.IsDone)
            Kit.Picture(face, "Check", Frame.At(Frame.BottomRight, 10, -10, 50, 50), "Tick");
    }

    /// <summary>Ticks off the watched videos, mark by mark.</summary>
    IEnumerator<Wait> TickOff()
    {
        int done = Progress.Done;
        for (_ticked = 0; _ticked < done; _ticked++)
        {
            yield return Wait.RealSeconds(MarkSeconds);
            // A new configuration may ask for fewer videos than were watched.
            if (_ticked >= _row.Children.Count)
                break;
            var mark = _row.Children[_ticked];
            ShowMark(_ticked, isDone: true);
            Tween.To(mark, 1.25f, 1, MarkSeconds * 3, scale => mark.LocalScale = new(scale)).With(Ease.OutBack);
        }
        _ticked = MostMarks;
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
            ShowPrize();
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
