/*
 * Builds small pieces of reward and leaderboard pages. The reward cell, the leaderboard button and
 * the gap row each come from a static Create, which lays out the nodes with Kit and fills the
 * private fields that the later setters write to, so a component added in another way has nothing
 * to write to. The sprite animation has no Create: Started rolls its beginnings once, and Update
 * then changes its pictures by the clock.
 */
namespace Zephyrine;

/// <summary>One reward with a description, and a bar for what is counted.</summary>
public sealed class UIRewardDescriptionCell : Component
{
    public const float Height = 132;

    Picture _icon = null!,
        _frame = null!;
    Label _value = null!,
        _text = null!,
        _count = null!;
    Slider _bar = null!;

    public static UIRewardDescriptionCell Create(SceneObject parent, float width)
    {
        var row = Kit.Picture(parent, "Card_Wood", Frame.At(Frame.Top, 0, 0, width, Height), "Description").Object;
        float room = width - 156;
        // Made before the cell, because the count label hangs on the bar and hides with it.
        var bar = Kit.Bar(row, "Bar_Gold", Frame.At(Frame.BottomLeft, 132, 12, room, 34));
        var cell = row.Add(
            new UIRewardDescriptionCell
            {
                _frame = Kit.Picture(row, "GoldFrame", Frame.At(Frame.Left, 10, 0, 112, 112), "Frame"),
                _icon = Kit.Picture(row, "Gift", Frame.At(Frame.Left, 20, 0, 92, 92), "Icon"),
                _value = Kit.Text(row, "", Frame.At(Frame.TopLeft, 132, -10, room, 40), 34, Kit.Gold, Frame.Left, "Value"),
                _text = Kit.Text(row, "", Frame.At(Frame.TopLeft, 132, -50, room, 32), 25, Kit.Pale, Frame.Left, "Text"),
                _bar = bar,
                _count = Kit.Text(bar.Object, "", Frame.Fill(8, 1, 8, 3), 24, Kit.Light, name: "Count"),
            }
        );
        cell.ShowFrame(false);
        return cell;
    }

    /// <summary>Shows a reward, and hides the bar of the reward before.</summary>
    public void SetupRewardDetails(Sprite? sprite, string value, string description)
    {
        _icon.Sprite = sprite;
        _value.Text = value;
        _text.Text = description;
        _bar.Object.Active = false;
    }

    /// <summary>
    /// Call it after SetupRewardDetails, which hides the bar again.
    /// </summary>
    public void SetSlider(int value, int total)
    {
        _bar.Object.Active = true;
        // The cast keeps the fraction, so 3 of 4 fills 0.75, and a total of 0 divides by 1
        // instead. The label below still shows the numbers as they came.
        _bar.SetQuietly((float)value / Math.Max(1, total));
        _count.Text = $"{value}/{total}";
    }

    public void ShowFrame(bool isVisible) => _frame.Object.Active = isVisible;
}

/// <summary>Pictures that follow one another. Many of them side by side sparkle, each in its own time.</summary>
public sealed class UIRandomizedSpriteAnimation : Component
{
    const int LeastRate = 8,
        MostRate = 16;

    public List<Sprite> Frames = [];

    /// <summary>Pictures a second.</summary>
    public float FrameRate = 12;
    public bool RandomizeRotation,
        RandomizeStartFrame = true,
        RandomizeFrameRate = true;

    /// <summary>
    /// Place in Frames with a fraction; the whole part picks the picture, and the rest carries over
    /// to the next tick.
    /// </summary>
    float _frame;

    protected override void Started()
    {
        var dice = World.Current.Random;
        // Frames has to be filled by now to count here; the bound stays at 1 for an empty list or
        // a single picture.
        if (RandomizeStartFrame)
            _frame = dice.Next(Math.Max(1, Frames.Count - 1));
        if (RandomizeRotation)
            Object.LocalRotation = Space.FromAngles(0, 0, dice.Next(360));
        // Replaces the rate that the owner has set, unless RandomizeFrameRate is off.
        if (RandomizeFrameRate)
            FrameRate = dice.Next(LeastRate, MostRate);
    }

    protected override void Update()
    {
        if (Frames.Count == 0 || Object.Get<Picture>() is not { } picture)
            return;
        picture.Sprite = Frames[(int)_frame % Frames.Count];
        // Wraps around with the fraction kept: with 5 pictures, 4.7 + 0.6 becomes 0.3, not 0.
        _frame = (_frame + Clock.Step * FrameRate) % Frames.Count;
    }
}

/// <summary>A button to the leaderboard that shows how the player stands there.</summary>
public sealed class UGUIMoveToLeaderBoard : Component
{
    const string Nobody = "TopRunnerStockProfilePic";
    /// <summary>
    /// The index is the place, so 0 is empty; a rank that is no number parses to 0 and finds no
    /// badge either.
    /// </summary>
    static readonly string?[] _badges = [null, "GoldFrame", "SilverFrame", "BronzeFrame"];

    Label _score = null!,
        _rank = null!;
    Picture _badge = null!,
        _face = null!;

    public static UGUIMoveToLeaderBoard Create(SceneObject parent, Frame frame)
    {
        var button = Kit.Button(parent, "Button_Wood", frame, ZPGameServicesHelper.OpenLeaderboard, "ToLeaderboard").Object;
        // A frame 100 high gives 76: the face spans 14 to 90, the badge 98 to 174, and the score
        // starts at 186.
        float side = frame.Growth.Y - 24;
        var self = button.Add(
            new UGUIMoveToLeaderBoard
            {
                _face = Kit.Picture(button, Nobody, Frame.At(Frame.Left, 14, 2, side, side), "Face"),
                _badge = Kit.Picture(button, "GoldFrame", Frame.At(Frame.Left, 22 + side, 2, side, side), "Badge"),
                _rank = Kit.Text(button, "", Frame.At(Frame.Left, 22 + side, 2, side, side), 32, Kit.Light, name: "Rank"),
                _score = Kit.Text(button, "", Frame.Fill(34 + 2 * side, 6, 14, 6), 34, Kit.Gold, name: "Score"),
            }
        );
        self._badge.Object.Active = false;
        return self;
    }

    /// <summary>The first three places have a badge; without a place, the old badge stays.</summary>
    public void SetRankScore(string score, string rank)
    {
        (_score.Text, _rank.Text) = (score, rank);
        string? badge = int.TryParse(rank, out int place) ? _badges.ElementAtOrDefault(place) : null;
        if (badge is not null)
            _badge.Sprite = Kit.Sprite(badge);
        // Two cases change the badge: "2" shows SilverFrame, and "7" hides it, being past the
        // table. A rank such as "-" leaves place at 0 and touches nothing.
        if (badge is not null || place >= _badges.Length)
            _badge.Object.Active = badge is not null;
    }

    /// <param name="picture">Null for a player without a picture.</param>
    public void SetProfilePic(Sprite? picture) => _face.Sprite = picture ?? Kit.Sprite(Nobody);
}

/// <summary>A row that tells the points between the player and the runner above him, or, when he is first, his lead.</summary>
public sealed class LeaderboardGap : Component
{
    public const float Height = 44;

    Label _points = null!;

    public static LeaderboardGap Create(SceneObject parent, float width)
    {
        var row = Kit.Node(parent, "Gap", Frame.At(Frame.Top, 0, 0, width, Height));
        return row.Add(new LeaderboardGap { _points = Kit.Text(row, "", Frame.Fill(), 32, Kit.Pale, name: "DefecitScore") });
    }

    public void Show(IReadOnlyList<LeaderBoardItem> runners)
    {
        // The runners must stand in their order. A player at index 3 is compared with 2, one at 0
        // with 1; without a player, own is -1 and the row hides below.
        int own = runners.ToList().FindIndex(static runner => runner.IsPlayer),
            other = own > 0 ? own - 1 : 1;
        Object.Active = own >= 0 && other < runners.Count;
        if (Object.Active)
            _points.Text = Math.Abs(runners[own].Score - runners[other].Score).ToString();
    }
}
