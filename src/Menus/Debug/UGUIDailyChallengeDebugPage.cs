/*
 * Lists the active daily challenges, each with buttons to replace or complete it, and can refill
 * the day's set. Replacing takes two presses: Mark remembers the challenge and rebuilds the page
 * with the candidates below, then Select swaps one of them in by its ID. The rows show the state
 * at the time of Build, so Mark, Select and the next day all end with Rebuild.
 */
namespace Zephyrine;

/// <summary>Puts any challenge among those of the day, completes one, or lets the next day begin.</summary>
public sealed class UGUIDailyChallengeDebugPage : DebugPage
{
    /// <summary>Makes room for the one that is chosen next.</summary>
    NewChallengeData? _challengeToReplace;

    public override string Title => "Daily";

    static PlayerStats Player => GameProfile.GetActiveUserData();

    protected override void Build()
    {
        Buttons("Begins with the rewards of this day", 180, ("Next day", OnNextDayButtonClicked));
        // Complete only raises the earned value to the goal, and the rows stay as they are.
        foreach (var challenge in Player.NewChallengeActive)
            Buttons(
                $"{challenge.ID}  {challenge.DescriptionPreEarned}",
                130,
                (challenge == _challengeToReplace ? "..." : "Replace", () => Mark(challenge)),
                ("Complete", () => challenge.EarnedStatValue = challenge.StatValue)
            );
        if (_challengeToReplace is null)
            return;
        // A challenge that is already active is left out, so that the same ID cannot be chosen
        // twice.
        foreach (var other in NewDailyChallengeManager.Challenges)
            if (!Player.NewChallengeActive.Exists(active => active.ID == other.ID))
                Buttons($"{other.ID}  {other.DescriptionPreEarned}", 130, ("Select", () => Select(other.ID)));
    }

    void Mark(NewChallengeData challenge)
    {
        _challengeToReplace = challenge;
        Rebuild();
    }

    void Select(int id)
    {
        // The rows that lead here exist only while a challenge is marked, so there is one to
        // replace.
        NewDailyChallengeManager.ReplaceActiveChallenge(Player, _challengeToReplace!, force: true, id);
        _challengeToReplace = null;
        Rebuild();
    }

    void OnNextDayButtonClicked()
    {
        UGUIRewardDialogWidget.Open("Daily Challenge Rewards", NewDailyChallengeManager.RefillAwardedActiveChallenges(Player, force: true));
        // The refill can take the marked challenge out of the active ones, so the mark must not
        // outlast it.
        _challengeToReplace = null;
        Rebuild();
    }
}
