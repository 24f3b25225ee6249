namespace Zephyrine;

/// <summary>
/// A chest drops in and waits for a tap; what it holds flies out and lines up, and new things are presented one by one. All of it is the
/// player's, and on its way to the disk, before the chest is to be seen: closing the game meanwhile neither loses nor doubles anything.
/// </summary>
public sealed class UGUIRewardDialogWidget : Dialog
{
    const float Width = 664,
        Gap = 14,
        ListTop = 172,
        ListBottom = 206,
        HeadingHeight = 54;
    const int MostFlying = 6;
    const float FlightGap = 0.16f,
        FlightSeconds = 0.55f,
        CellGap = 0.07f,
        IconSize = 130,
        HaloSize = 900;
    static readonly Vector2 _chestPlace = new(0, -110);

    /// <summary>Where the icons that leave the chest come to rest.</summary>
    static readonly Vector2[] _destinations = [new(0, 330), new(-220, 270), new(220, 270), new(-120, 130), new(120, 130), new(0, 470)];

    /// <summary>Half tones by which each of them sounds higher: its chord stays on the notes of the music.</summary>
    static readonly int[] _rise = [0, 2, 7, 12, 14];

    /// <summary>Over the dimmed page: nothing but the treasure is to be seen.</summary>
    static readonly Color _night = Color.Hex("14161ED8");

    Label _title = null!,
        _hint = null!;
    RewardChest _chest = null!;
    SceneObject _flying = null!,
        _halo = null!;
    RewardGrid _grid = null!;
    ScrollView _details = null!;
    Button _accept = null!,
        _toggle = null!,
        _convert = null!;
    List<RewardData> _rewards = [];
    Action? _finished;
    bool _isTapped,
        _isHurried,
        _isPresenting;

    public override bool CanBeLeft => false;

    protected override void Build(SceneObject page)
    {
        Kit.Cover(page, "Anywhere", _night).Add(new Button { Clicked = OnChestTapped, Shrinks = false });
        _chest = RewardChest.Create(page, _chestPlace);
        _flying = Kit.Node(page, "Flying", Frame.Fill());
        _title = Kit.Text(page, "", Frame.Above(100, -46, 40), 76, Kit.Gold, name: "Title");
        _hint = Kit.Text(page, "Tap To Open!", Frame.Below(60, 190, 40), 46, Kit.Light, name: "Hint");
        // One or two rewards alone in the night would be lost.
        _halo = Halo.Create(page, new(0, (ListBottom - ListTop) / 2), HaloSize);
        _grid = RewardGrid.Create(page, ListTop, ListBottom);
        _details = Kit.List(
            page,
            Frame.Fill((Screen.Width - Width) / 2, ListBottom, (Screen.Width - Width) / 2, ListTop),
            Layout.Column(Gap),
            name: "Details"
        );
        _accept = Kit.Button(page, "Button_Green", Frame.At(Frame.Bottom, 0, 70, 380, 118), "收下奖励", 54, Hide, "Accept");
        _convert = Kit.Button(
            page,
            "Button_Orange",
            Frame.At(Frame.Bottom, 0, 70, 380, 118),
            "Convert",
            54,
            () => _convert.Object.Active = false,
            "Convert"
        );
        _toggle = Kit.IconButton(
            page,
            "Button_Wood",
            Frame.At(Frame.Bottom, -268, 75, 108, 108),
            "List",
            () => ShowDetails(!_details.Object.Active),
            "Toggle"
        );
    }

    public override Control? Main => _accept;

    /// <summary>Whether some rewards say what they were given for.</summary>
    bool HasDetails => _rewards.Exists(static r => r.AwardedFor is not (RewardData.Reason.Reward or RewardData.Reason.Default));

    /// <summary>Shows what the player has got already.</summary>
    /// <param name="finished">Called when he has seen it all.</param>
    public static void Open(
        string title,
        List<RewardData> rewards,
        Action? finished = null,
        ContainerType container = ContainerType.Chest,
        DialogTurn turn = DialogTurn.Now
    )
    {
        if (rewards.Count == 0 || WorldInfo.UISystemController is not { } ui)
            finished?.Invoke();
        else
            ui.Show<UGUIRewardDialogWidget>(dialog => dialog.Show(title, rewards, finished, container), turn);
    }

    void Show(string title, List<RewardData> rewards, Action? finished, ContainerType container)
    {
        (_rewards, _finished) = (rewards, finished);
        // Hats and pets are tried on when the chest is open, so they are loaded now.
        AttachmentManager.SharedInstance.SyncAttachmentsForIds(
            rewards.Where(static r => r.Type == RewardType.Attachment).Select(static r => r.Value)
        );
        StopSteps();
        _isTapped = _isHurried = _isPresenting = false;
        foreach (
            var node in (SceneObject[])[_halo, _grid.Object, _details.Object, _accept.Object, _toggle.Object, _convert.Object, _hint.Object]
        )
            node.Active = false;
        // Until all has been shown, a press anywhere goes on.
        _grid.Object.GetOrAdd<Group>().IsInteractable = false;
        _title.Text = title;
        Show();
        Reports.Send("RewardOpen");
        Run(Play(container));
    }

    void OnChestTapped() => (_isTapped, _isHurried) = (true, _isTapped);

    IEnumerator<Wait> Play(ContainerType container)
    {
        bool hasLanded = false;
        _chest.Fall(container, () => hasLanded = _hint.Object.Active = true);
        Tween.To(_hint, 1, 1.08f, 0.5f, scale => _hint.Object.LocalScale = new(scale)).With(Ease.InOutSine).Repeat(0, Loop.BackAndForth);
        yield return Wait.Until(() => hasLanded && _isTapped);
        World.Current.Tweens.Kill(_hint);
        _hint.Object.Active = false;
        _chest.Burst();
        yield return Wait.RealSeconds(RewardChest.OpenSeconds);

        var sections = RewardSection.Group(_rewards);
        var flying = sections.SelectMany(s => s.Rewards).Where(RewardSection.IsNews).Take(MostFlying).ToList();
        for (int i = 0; i < flying.Count && !_isHurried; i++)
        {
            Fly(flying[i], i);
            yield return Wait.RealSeconds(FlightGap);
        }
        double end = Time.RealNow + FlightSeconds + 0.4;
        yield return Wait.Until(() => _isHurried || Time.RealNow >= end);

        _chest.Leave();
        _flying.DestroyChildrenNow();
        var cells = Fill(sections);
        ShowDetails(false);
        foreach (var cell in cells)
            cell.Object.LocalScale = default;
        for (int i = 0; i < cells.Count; i++)
        {
            var cell = cells[i];
            cell.Object.LocalScale = Vector3.One;
            _grid.Follow(cell);
            Tween.To(cell, 0, 1, 0.3f, scale => cell.Object.LocalScale = new(scale)).With(Ease.OutBack);
            AudioManager.Instance?.PlayFX(AudioManager.Effects.coin, 0.5f, CoinScale.PitchOf(i));
            yield return Wait.RealSeconds(CellGap);
        }
        yield return Wait.RealSeconds(0.5f);
        if (cells.Exists(static c => c.IsDuplicate))
        {
            // First the player sees what he had already.
            _convert.Object.Active = true;
            yield return Wait.Until(() => !_convert.Object.Active);
        }
        foreach (var cell in cells.Where(static c => c.HasMore).Reverse())
        {
            if (!_isHurried)
                yield return Wait.RealSeconds(0.6f);
            cell.ShowMore();
        }
        // A page over this one would stop a count at less than the player has: the next step waits for its end.
        yield return Wait.Until(() => !cells.Exists(static c => c.IsMoving));
        foreach (var news in RewardInterstitial.Choose(_rewards))
        {
            _isPresenting = true;
            // What lies behind it must not keep the mark that keys put there.
            _halo.Active = _grid.Object.Active = _details.Object.Active = false;
            RewardInterstitial.Show(Page, news, () => _isPresenting = false);
            yield return Wait.Until(() => !_isPresenting);
            ShowDetails(false);
        }
        _accept.Object.Active = _grid.Object.Get<Group>()!.IsInteractable = true;
        _toggle.Object.Active = HasDetails;
    }

    void Fly(RewardData reward, int number)
    {
        var icon = RewardLook.Show(_flying, reward, Frame.Sized(IconSize));
        Vector2 from = _chestPlace + new Vector2(0, 30),
            to = _destinations[number];
        Tween
            .To(icon, 0, 1, FlightSeconds, share =>
            {
                icon.Area!.Position = Vector2.Lerp(from, to, share) + new Vector2(0, MathF.Sin(share * MathF.PI) * 130);
                icon.LocalScale = new(0.2f + share);
            })
            .With(Ease.OutQuad);
        AudioManager.Instance?.PlayFX(
            AudioManager.Effects.chestAcceptReward,
            0.8f,
            MathF.Pow(2, _rise[Math.Min(number, _rise.Length - 1)] / 12f)
        );
    }

    List<RewardCell> Fill(List<RewardSection> sections)
    {
        var details = _details.Content!.Object;
        details.DestroyChildrenNow();
        Dictionary<RewardData, SceneObject> rows = [];
        var all = sections.SelectMany(static s => s.Rewards).ToList();
        foreach (var section in sections)
        {
            Kit.Text(details, section.Heading, Frame.At(Frame.Top, 0, 0, Width, HeadingHeight), 44, Kit.Gold, name: "Heading");
            foreach (var reward in section.Rewards.Where(RewardSection.IsNews))
                rows[reward] = RewardRow.Create(
                    details,
                    reward,
                    Width,
                    all.SkipWhile(r => r != reward)
                        .Skip(1)
                        .Where(r => r.Type == reward.Type && r.SubValue == reward.SubValue)
                        .Sum(static r => r.Value)
                );
        }
        return _grid.Show(sections, reward => HasDetails && rows.TryGetValue(reward, out var row) ? () => Explain(row) : null);
    }

    void Explain(SceneObject row)
    {
        ShowDetails(true);
        Arranger.ArrangeBelow(Page);
        _details.Centre(row.Area!, now: true);
    }

    void ShowDetails(bool show)
    {
        (_details.Object.Active, _grid.Object.Active, _halo.Active) = (show, !show, !show && _grid.IsSparse);
        _title.Text = show ? "奖励详情" : "奖励";
        _toggle.Object.Find("Icon")!.Get<Picture>()!.Sprite = Kit.Sprite(show ? "Back" : "List");
        Arranger.ArrangeBelow(Page);
    }

    public override void OnBackButtonPressed()
    {
        if (_accept.Object.Active)
            Hide();
        else if (_convert.Object.Active)
            _convert.Press();
        else if (!_isPresenting)
            OnChestTapped();
        else if (Page.Find("Interstitial") is { } interstitial)
            (interstitial.Find("Later") ?? interstitial.Find("Equip"))!.Get<Button>()!.Press();
    }

    public override void Proceed() => OnBackButtonPressed();

    public override void Hide()
    {
        if (!IsShown)
            return;
        base.Hide();
        Reports.Send("RewardClose");
        AudioManager.Instance?.PlayFX(AudioManager.Effects.chestLeave);
        var finished = _finished;
        _finished = null;
        finished?.Invoke();
    }
}
