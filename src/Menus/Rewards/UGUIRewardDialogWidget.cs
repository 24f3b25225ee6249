namespace Zephyrine;

/// <summary>
/// A chest drops in and waits for a tap; what it holds flies out and lines up, and new things are presented one by one. All of it is the
/// player's, and on its way to the disk, before the chest is to be seen: closing the game meanwhile neither loses nor doubles anything.
/// </summary>
public sealed class UGUIRewardDialogWidget : Dialog
{
    const float Width = 664,
        ListTop = 172,
        ListBottom = 206,
        FlightSeconds = 0.55f;
    static readonly Vector2 _chestPlace = new(0, -110);

    /// <summary>Where the icons that leave the chest come to rest.</summary>
    static readonly Vector2[] _destinations = [new(0, 330), new(-220, 270), new(220, 270), new(-120, 130), new(120, 130), new(0, 470)];

    /// <summary>Half tones by which each of them sounds higher: its chord stays on the notes of the music.</summary>
    static readonly int[] _rise = [0, 2, 7, 12, 14];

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
    bool _isTapped,
        _isHurried,
        _isPresenting;

    public override bool CanBeLeft => false;

    protected override void Build(SceneObject page)
    {
        // Nothing but the treasure is to be seen.
        Kit.Cover(page, "Anywhere", Color.Hex("14161ED8")).Add(new Button { Clicked = OnChestTapped, Shrinks = false });
        _chest = RewardChest.Create(page, _chestPlace);
        _flying = Kit.Node(page, "Flying", Frame.Fill());
        _title = Kit.Text(page, "", Frame.Above(100, -46, 40), 76, Kit.Gold, name: "Title");
        _hint = Kit.Text(page, "Tap To Open!", Frame.Below(60, 190, 40), 46, Kit.Light, name: "Hint");
        // One or two rewards alone in the night would be lost.
        _halo = Halo.Create(page, new(0, (ListBottom - ListTop) / 2), 900);
        _grid = RewardGrid.Create(page, ListTop, ListBottom);
        _details = Kit.List(page, Frame.Column(Width, ListBottom, ListTop), Layout.Column(14), name: "Details");
        Frame below = Frame.At(Frame.Bottom, 0, 70, 380, 118),
            beside = Frame.At(Frame.Bottom, -268, 75, 108, 108);
        Main = _accept = Kit.Button(page, "Button_Green", below, "收下奖励", 54, Hide, "Accept");
        _convert = Kit.Button(page, "Button_Orange", below, "Convert", 54, () => _convert.Object.Active = false, "Convert");
        _toggle = Kit.IconButton(page, "Button_Wood", beside, "List", () => ShowDetails(!_details.Object.Active), "Toggle");
    }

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
        (_rewards, Closed) = (rewards, finished);
        // Hats and pets are tried on when the chest is open, so they are loaded now.
        AttachmentManager.SharedInstance.SyncAttachmentsForIds(
            rewards.Where(static r => r.Type == RewardType.Attachment).Select(static r => r.Value)
        );
        StopSteps();
        _isTapped = _isHurried = _isPresenting = false;
        _halo.Active = _grid.Object.Active = _details.Object.Active = _hint.Object.Active = false;
        _accept.Object.Active = _toggle.Object.Active = _convert.Object.Active = false;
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
        var flying = sections.SelectMany(s => s.Rewards).Where(RewardSection.IsNews).Take(_destinations.Length).ToList();
        for (int i = 0; i < flying.Count && !_isHurried; i++)
        {
            Fly(flying[i], i);
            yield return Wait.RealSeconds(0.16f);
        }
        double end = Time.RealNow + FlightSeconds + 0.4;
        yield return Wait.Until(() => _isHurried || Time.RealNow >= end);

        _chest.Object.Active = false;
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
            yield return Wait.RealSeconds(0.07f);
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
            // What lies behind it must not shine through, nor keep the mark that keys put there.
            _title.Object.Active = _halo.Active = _grid.Object.Active = _details.Object.Active = false;
            RewardInterstitial.Show(Page, news, () => _isPresenting = false);
            yield return Wait.Until(() => !_isPresenting);
            ShowDetails(false);
        }
        _accept.Object.Active = _grid.Object.Get<Group>()!.IsInteractable = true;
        _toggle.Object.Active = HasDetails;
    }

    void Fly(RewardData reward, int number)
    {
        var icon = RewardLook.Show(_flying, reward, Frame.Sized(130));
        Vector2 from = _chestPlace + new Vector2(0, 30),
            to = _destinations[number];
        Tween
            .To(icon, 0, 1, FlightSeconds, share =>
            {
                icon.Area!.Position = Vector2.Lerp(from, to, share) + new Vector2(0, MathF.Sin(share * MathF.PI) * 130);
                icon.LocalScale = new(0.2f + share);
            })
            .With(Ease.OutQuad);
        float pitch = MathF.Pow(2, _rise[Math.Min(number, _rise.Length - 1)] / 12f);
        AudioManager.Instance?.PlayFX(AudioManager.Effects.chestAcceptReward, 0.8f, pitch);
    }

    List<RewardCell> Fill(List<RewardSection> sections)
    {
        var details = _details.Content!.Object;
        details.DestroyChildrenNow();
        Dictionary<RewardData, SceneObject> rows = [];
        var all = sections.SelectMany(static s => s.Rewards).ToList();
        foreach (var section in sections)
        {
            Kit.Text(details, section.Heading, Frame.At(Frame.Top, 0, 0, Width, 54), 44, Kit.Gold, name: "Heading");
            foreach (var reward in section.Rewards.Where(RewardSection.IsNews))
            {
                var same = all.FindAll(r => (r.Type, r.SubValue) == (reward.Type, reward.SubValue));
                int later = int.CreateSaturating(same.Skip(same.IndexOf(reward) + 1).Sum(static r => (long)r.Value));
                rows[reward] = RewardRow.Create(details, reward, Width, later);
            }
        }
        return _grid.Show(sections, reward => HasDetails && rows.TryGetValue(reward, out var row) ? () => Explain(row) : null);
    }

    void Explain(SceneObject row)
    {
        ShowDetails(true);
        _details.Centre(row.Area!, now: true);
    }

    void ShowDetails(bool show)
    {
        (_details.Object.Active, _grid.Object.Active, _halo.Active) = (show, !show, !show && _grid.IsSparse);
        (_title.Object.Active, _title.Text) = (true, show ? "奖励详情" : "奖励");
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
        Reports.Send("RewardClose");
        AudioManager.Instance?.PlayFX(AudioManager.Effects.chestLeave);
        base.Hide();
    }
}
