/*
 * Lets the player pick one of two runs from a card that slides up. Open stores both actions on the
 * popup and then shows it; Build lays out the card, and a press goes through Choose. A press
 * beside the card only hides it.
 */
namespace Zephyrine;

/// <summary>Rises from a play button while a region challenge runs: the player chooses between a run as usual and one that counts for it.</summary>
public sealed class UIMenuButtonPopup : Dialog
{
    const float Width = 460,
        ButtonHeight = 116,
        Gap = 18,
        Side = 26,
        Above = 190,
        WayUp = 130;

    Area? _card;
    Action? _normal,
        _challenge;

    protected override SceneObject? Body => null;

    protected override void Build(SceneObject page)
    {
        Kit.Cover(page, "Anywhere", Color.Clear).Add(new Button { Clicked = Hide, Shrinks = false });
        // Two buttons, the gap between and a margin at both ends: 232 + 18 + 52 = 302 high.
        var place = Frame.At(Frame.Bottom, 0, Above, Width, 2 * ButtonHeight + Gap + 2 * Side);
        var card = Kit.Picture(page, "Plate_Wood", place, "Modes").Object;
        _card = card.Area!;
        Frame upper = Frame.At(Frame.Top, 0, -Side, Width - 2 * Side, ButtonHeight),
            lower = Frame.At(Frame.Bottom, 0, Side, Width - 2 * Side, ButtonHeight);
        // The lambda reads the field when pressed, so the buttons act on what Open stored last.
        Kit.Button(card, "Button_Blue", upper, "CHALLENGE", "Trophy", 52, () => Choose(_challenge), "Challenge");
        Kit.Button(card, "Button_Green", lower, "NORMAL", "Play", 52, () => Choose(_normal), "Normal");
    }

    public static void Open(Action normal, Action challenge) =>
        WorldInfo.UISystemController?.Show<UIMenuButtonPopup>(
            popup =>
            {
                (popup._normal, popup._challenge) = (normal, challenge);
                popup.Show();
            },
            DialogTurn.Now
        );

    void Choose(Action? run)
    {
        // Hides first, so that the popup is told to go before the run begins.
        Hide();
        run?.Invoke();
    }

    /// <summary>
    /// Presence 0 puts the card at 190 - 130 = 60, presence 1 at its resting 190; before Build
    /// there is no card to move.
    /// </summary>
    protected override void Arrive(float presence) => _card?.Position = new(0, Above - (1 - presence) * WayUp);
}
