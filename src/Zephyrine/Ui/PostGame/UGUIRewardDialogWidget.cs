/*
 * Presents rewards in a dialog that goes from a closed chest to an open one and then to a grid of
 * cells with a button to accept. Open passes title, rewards and callback to Show, which resets the
 * widgets made by Build and lets the chest fall. A tap, the back button or the end of the waiting
 * time leads to OpenChest, which starts Reveal; Reveal adds the cells one at a time and then
 * brings up the button for Hide. The rewards are only displayed here, not given.
 */
namespace Zephyrine;

/// <summary>A chest drops in and waits for a tap; then it shows one by one what the player has got.</summary>
public sealed class UGUIRewardDialogWidget : Dialog
{
    const float ChestSize = 300, ChestRest = -120, DropHeight = 900, DropSeconds = 0.55f, OpenSeconds = 0.25f, RevealGap = 0.16f, PatienceSeconds = 2.5f;
    const float CellWidth = 204, CellHeight = 216, CellGap = 14;
    const int Columns = 3, MostRows = 3;

    /// <summary>Over the dimmed page: nothing but the treasure is to be seen.</summary>
    static readonly Color _night = Color.Hex("14161ED0");

    Label _title = null!, _hint = null!;
    Picture _chest = null!, _rays = null!;
    SceneObject _grid = null!;
    Button _accept = null!;
    List<RewardData> _rewards = [];
    Action? _finished;
    /// <summary>
    /// Stays true from the opening until the next Show, so the chest opens once, however many taps,
    /// back presses or delays arrive.
    /// </summary>
    bool _isOpen;

    protected override void Build(SceneObject page)
    {
        var anywhere = Kit.Node(page, "Anywhere", Frame.Fill());
        anywhere.Add(new WindowFit());
        anywhere.Add(new Shade { Tint = _night });
        // Fills the page, so the player need not hit the chest itself.
        anywhere.Add(new Button { Clicked = OpenChest, Shrinks = false });
        _title = Kit.Text(page, "", Frame.Above(110, -120, 40), 84, Kit.Gold, name: "Title");
        Frame middle = new(Frame.Middle, Frame.Middle, Frame.Middle, new(0, ChestRest), new(ChestSize * 2.1f));
        _rays = Kit.Picture(page, "Rays", middle);
        // Neither picture may catch touches, or a tap on the chest would not get through to the
        // button behind it.
        _chest = Kit.Picture(page, "Chest_Gold", middle with { Growth = new(ChestSize) }, "Chest");
        (_rays.CatchesTouches, _chest.CatchesTouches) = (false, false);
        _hint = Kit.Text(page, "点击打开", Frame.Below(60, 210, 40), 42, Kit.Light, name: "Hint");
        // Three cells of 204 with two gaps of 14 take 640 of the 680 in width.
        _grid = Kit.Node(page, "Rewards", Frame.At(Frame.Middle, 0, 40, 680, MostRows * (CellHeight + CellGap)));
        _grid.Add(new Layout { Columns = Columns, Gap = new(CellGap), Align = Frame.Middle });
        _accept = Kit.Button(page, "Button_Green", Frame.At(Frame.Bottom, 0, 80, 400, 120), "领取", size: 58, clicked: Hide, name: "Accept");
    }

    /// <param name="finished">Called when the player has seen it all.</param>
    public static void Open(string title, List<RewardData> rewards, Action? finished = null) =>
        WorldInfo.UISystemController?.Show<UGUIRewardDialogWidget>(dialog => dialog.Show(title, rewards, finished), DialogTurn.Now);

    /// <summary>
    /// Sets all state back, since the same dialog can be shown again: the cells of the last time
    /// are destroyed, and rays and button are hidden until their turn comes.
    /// </summary>
    void Show(string title, List<RewardData> rewards, Action? finished)
    {
        (_title.Text, _rewards, _finished, _isOpen) = (title, rewards, finished, false);
        while (_grid.Children.Count > 0) _grid.Children[0].DestroyNow();
        _accept.Object.Active = _rays.Object.Active = false;
        _hint.Object.Active = _chest.Object.Active = true;
        _chest.Sprite = Kit.Sprite("Chest_Gold");
        _chest.Object.LocalScale = Vector3.One;
        Show();
        AudioManager.Instance?.PlayFX(AudioManager.Effects.chestDropin);
        // The added height falls from 900 to 0, so the chest moves from 780 down to its rest at
        // -120. The waiting time below starts now too and so includes the fall.
        Tween.To(_chest, DropHeight, 0, DropSeconds, height => _chest.Object.Area!.Position = new(0, ChestRest + height)).With(Ease.OutBounce);
        // Nobody has to find out that it wants a tap.
        Delay(PatienceSeconds, OpenChest, nameof(OpenChest));
    }

    void OpenChest()
    {
        if (_isOpen || !IsShown) return;
        _isOpen = true;
        // A delay left running could open the chest of a following Show too early.
        CancelDelay(nameof(OpenChest));
        // The chest may be tapped while it still falls. Its tween has to stop first, or it would
        // go on moving the chest away from the resting place set below.
        World.Current.Tweens.Kill(_chest);
        _hint.Object.Active = false;
        _rays.Object.Active = true;
        _chest.Sprite = Kit.Sprite("Icon_ChestFree");
        _chest.Object.Area!.Position = new(0, ChestRest);
        AudioManager.Instance?.PlayFX(AudioManager.Effects.chestOpen);
        // Started under _rays and not _chest, so that Hide can end it by that key.
        Tween.To(_rays, 0, 360, 9, turn => _rays.Object.LocalRotation = Space.FromAngles(0, 0, turn)).With(Ease.Linear).Repeat(0);
        Tween.To(_chest, 1.25f, 1, OpenSeconds, scale => _chest.Object.LocalScale = new(scale)).With(Ease.OutBack);
        Run(Reveal());
    }

    IEnumerator<Wait> Reveal()
    {
        yield return Wait.RealSeconds(OpenSeconds);
        _chest.Object.Active = false;
        // The grid holds nine cells, and further rewards get none. With nine, the button comes
        // after 0.25 + 9 * 0.16 = 1.69 seconds; with an empty list, after 0.25.
        foreach (var reward in _rewards.Take(Columns * MostRows))
        {
            var cell = MakeCell(reward);
            // Growing takes 0.32 seconds, twice the gap, so a cell is still growing when the next
            // one comes.
            Tween.To(cell, 0.2f, 1, RevealGap * 2, scale => cell.LocalScale = new(scale)).With(Ease.OutBack);
            AudioManager.Instance?.PlayFX(AudioManager.Effects.chestAcceptReward);
            yield return Wait.RealSeconds(RevealGap);
        }
        _accept.Object.Active = true;
    }

    SceneObject MakeCell(RewardData reward)
    {
        var cell = Kit.Picture(_grid, "Card_Gold", Frame.At(Frame.Middle, 0, 0, CellWidth, CellHeight), "Reward").Object;
        var icon = Kit.Picture(cell, GainDialog.IconOf(reward), Frame.At(Frame.Top, 0, -18, 118, 118), "Icon");
        icon.CatchesTouches = false;
        // The general icon stays when the reward's own sprite is not found.
        if (Kit.Sprite(reward.Type == RewardType.ChallengeStar ? "Icon_ChalStar" : reward.IconSpriteName) is { } own) icon.Sprite = own;
        var text = Kit.Text(cell, TextOf(reward), Frame.Below(66, 12, 12), 28, Kit.Light);
        text.Wraps = true;
        return cell;
    }

    /// <summary>
    /// Value is an id for artifacts but a count for stars. An artifact without a title and a power
    /// without a note fall through to the general text.
    /// </summary>
    static string TextOf(RewardData reward) => reward.Type switch
    {
        RewardType.Artifact when CollectablesManager.GetCollectable(reward.Value) is { Title: { Length: > 0 } name } => name,
        RewardType.Power when reward.SubNote.Length > 0 => reward.SubNote,
        RewardType.ChallengeStar => $"{reward.Value} 颗星",
        _ => GainDialog.TextOf(reward),
    };

    public override void OnBackButtonPressed()
    {
        // While the cells are still coming, the button is hidden and OpenChest returns at once, so
        // a back press cannot cut the reveal short.
        if (_accept.Object.Active) Hide();
        else OpenChest();
    }

    public override void Hide()
    {
        // Keeps a second call from playing the sound and ending the dialog again.
        if (!IsShown) return;
        base.Hide();
        World.Current.Tweens.Kill(_rays);
        var finished = _finished;
        // Emptied before the call, because the callback may open this dialog anew and set a
        // callback of its own, which must not be wiped afterwards.
        _finished = null;
        AudioManager.Instance?.PlayFX(AudioManager.Effects.chestLeave);
        finished?.Invoke();
    }
}
