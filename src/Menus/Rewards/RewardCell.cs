/*
 * Builds a card whose face can be replaced as a whole. Create draws the first face, which for a
 * duplicate shows the extra data of the reward. ShowMore then starts either Convert, which swaps
 * in a face for the reward itself, or Count, which rewrites the label kept from the first face;
 * IsMoving follows whichever was started.
 */
namespace Zephyrine;

/// <summary>One reward on a golden card. A duplicate shows first what the player had already, and then turns into what he gets for it.</summary>
public sealed class RewardCell(RewardData reward) : Component
{
    public const float Width = 204,
        Height = 200;
    const float IconSize = 114,
        TurnSeconds = 0.16f,
        CountSeconds = 0.6f,
        StarGap = 0.22f;

    /// <summary>
    /// Label of the first face, for Count alone. Convert does not renew it, since ShowMore never
    /// sends a duplicate to Count.
    /// </summary>
    Label? _text;
    SceneObject? _face;
    Steps? _more;

    /// <summary>Whether the cell turns from what the player had already into what he gets for it.</summary>
    public bool IsDuplicate => reward.ExtraDataType != RewardType.None;

    /// <summary>Whether the cell has something to show once it is there.</summary>
    public bool HasMore => IsDuplicate || reward.Type == RewardType.ScoreMultiplier;

    /// <summary>Whether the cell still turns over or counts.</summary>
    public bool IsMoving => _more is { IsDone: false };

    /// <param name="pressed">Asks for more about it.</param>
    public static RewardCell Create(SceneObject parent, RewardData reward, Action? pressed = null)
    {
        bool isArrow = reward.Type == RewardType.DCChestTransition;
        var node = isArrow
            ? Kit.Node(parent, "Arrow", Frame.Sized(Width * 0.4f, Height))
            : Kit.Picture(parent, "Card_Gold", Frame.Sized(Width, Height), "Reward").Object;
        if (pressed is not null && !isArrow)
            node.Add(new Button { Face = node.Get<Picture>(), Clicked = pressed });
        var cell = node.Add(new RewardCell(reward));
        cell._text = cell.Face(cell.IsDuplicate ? new() { Type = reward.ExtraDataType, Value = reward.ExtraData } : reward);
        return cell;
    }

    /// <param name="was">What the player had already, and gets this instead of.</param>
    Label? Face(RewardData shown, string? was = null)
    {
        _face?.Destroy();
        _face = Kit.Node(Object, "Face", Frame.Fill());
        if (shown.Type == RewardType.DCChestTransition)
        {
            Kit.Picture(_face, RewardLook.IconOf(shown), Frame.Sized(64));
            return null;
        }
        // Leans on the order of the enum: a type placed between these two counts as a chest, and
        // gets neither name nor amount.
        bool isChest = shown.Type is >= RewardType.DCBronzeChest and <= RewardType.DCWoodenChest;
        var place =
            isChest && shown.Value == 0 ? Frame.Sized(IconSize)
            : was is null ? Frame.At(Frame.Top, 0, -12, IconSize, IconSize)
            : Frame.At(Frame.Top, 0, -42, 90, 90);
        RewardLook.Show(_face, shown, place);
        if (isChest)
        {
            // The row is centred: 3 diamonds stand at -40, 0 and 40, and 2 at -20 and 20.
            for (int i = 0; i < shown.Value; i++)
                Kit.Picture(_face, "Icon_ChalDiamond", Frame.At(Frame.Bottom, (i - (shown.Value - 1) / 2f) * 40, 18, 40, 40));
            return null;
        }
        if (was is not null)
            Kit.Text(_face, $"已有{was}，换得", Frame.Above(34, -10, 8), 27, Kit.Light, name: "Was");
        bool isThing = RewardLook.IsThing(shown.Type),
            isNamed = isThing && shown.Quantity <= 1,
            // Nobody needs to be told what coins are.
            isMoney = shown.Type is RewardType.Coins or RewardType.Gems;
        if (!isNamed && !isMoney)
            Kit.Text(_face, RewardLook.NameOf(shown), Frame.Below(34, 8, 8), 27, Kit.Light, name: "Kind");
        // The profile must hold the new multiplier already: with 12 now and 3 won, the face begins
        // at x9 and Count goes on to x12.
        int amount =
            isThing ? shown.Quantity
            : shown.Type == RewardType.ScoreMultiplier ? GameProfile.GetScoreMultiplier() - shown.Value
            : shown.Value;
        string text = isNamed ? RewardLook.NameOf(shown) : $"x{amount:#,##0}";
        return isNamed ? Kit.Text(_face, text, Frame.Below(58, 10, 12), 28, Kit.Light, wraps: true)
            : isMoney ? Kit.Text(_face, text, Frame.Below(58, 14, 10), 46, Kit.Gold)
            : Kit.Text(_face, text, Frame.Below(44, 40, 10), 38, Kit.Gold);
    }

    /// <summary>Turns a duplicate over, or counts a multiplier up star by star.</summary>
    public void ShowMore()
    {
        // A duplicate is turned over even if it becomes a multiplier. Without a label, as on a
        // chest or an arrow, there is nothing to count.
        if (IsDuplicate)
            _more = Run(Convert());
        else if (_text.Live() is { } text)
            _more = Run(Count(text));
    }

    IEnumerator<Wait> Count(Label text)
    {
        int now = GameProfile.GetScoreMultiplier(),
            step = 0;
        // Shows the last 6 steps at most: with 30 now and 10 won, the text jumps from x20 to x25
        // and ends at x30. With nothing won the loop does not run.
        for (int i = Math.Max(now - reward.Value, now - 6); i < now; i++)
        {
            text.Text = $"x{i + 1}";
            Sparkles.Burst(Object, new(0, 30), 8, 150);
            Tween.To(text, 1.6f, 1, StarGap, scale => text.Object.LocalScale = new(scale)).With(Ease.OutBack);
            AudioManager.Instance?.PlayFX(AudioManager.Effects.bonusPickup, 0.8f, 2 * CoinScale.PitchOf(step++));
            yield return Wait.RealSeconds(StarGap);
        }
    }

    IEnumerator<Wait> Convert()
    {
        // Only the width shrinks, so the faces are swapped when the card has none, and the change
        // goes unseen.
        Tween
            .To(this, 1, 0, TurnSeconds, width => Object.LocalScale = new(width, 1, 1))
            .With(Ease.InQuad)
            .OnDone(() =>
            {
                var text = Face(reward, was: RewardLook.NameOf(new() { Type = reward.ExtraDataType, Value = reward.ExtraData }));
                Sparkles.Burst(Object, default, 14, 190);
                AudioManager.Instance?.PlayFX(RewardLook.Of(reward.Type).Sound);
                Tween.To(this, 0, 1, TurnSeconds * 2, width => Object.LocalScale = new(width, 1, 1)).With(Ease.OutBack);
                // Face has written the full amount already; this starts it over from 0. Things
                // keep their name or quantity.
                if (text is not null && !RewardLook.IsThing(reward.Type))
                    Tween.To(text, 0, reward.Value, CountSeconds, value => text.Text = $"x{(int)value:#,##0}");
            });
        // The card is back at about 0.48 seconds and the count ends at about 0.76, so this wait of
        // 1.08 outlasts both, and IsMoving with it.
        yield return Wait.RealSeconds(3 * TurnSeconds + CountSeconds);
    }
}
