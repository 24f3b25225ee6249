/*
 * Draws the leaderboard as a column of rows that slides while the player climbs. Create builds the
 * plate once; Show may then be called for each new list, and it replaces the rows and starts the
 * climb. All positions come from Place, which takes a rank with a fraction and is called once for
 * the old place and then at every step of the tween. IsClimbing and Finish let a caller wait for
 * the climb or cut it short.
 */
namespace Zephyrine;

/// <summary>The leaderboard around the player. When he has climbed, his row stays in the middle while the others pass below it.</summary>
public sealed class RankToaster : Component
{
    const int Seen = 5;
    const float Width = 656,
        Margin = 18,
        Step = LeaderboardRow.Height + LeaderboardRow.Gap;
    /// <summary>
    /// Five rows with the four gaps between them, as the last Step brings one gap too many, plus a
    /// margin above and below.
    /// </summary>
    public const float Height = Seen * Step - LeaderboardRow.Gap + 2 * Margin;
    const float ClimbDelay = 0.5f,
        SecondsPerRank = 0.45f,
        MostSeconds = 2,
        BumpSeconds = 0.5f;

    readonly List<LeaderboardRow> _rivals = [];
    LeaderboardRow _own = null!;
    SceneObject _content = null!;
    Tween? _climb;

    public static RankToaster Create(SceneObject parent)
    {
        var plate = Kit.Picture(parent, "Plate_Parchment", Frame.At(Frame.Top, 0, 0, Width, Height), "Toaster", isSolid: false);
        var toaster = plate.Object.Add<RankToaster>();
        toaster._content = Kit.Node(plate.Object, "Content", Frame.Fill(Margin, Margin, Margin, Margin));
        // The player's row swells at its end, up to the rim of the plate.
        toaster._content.Add(new Mask { Left = -Margin, Right = -Margin });
        return toaster;
    }

    /// <param name="before">The player's place before the run.</param>
    public void Show(List<LeaderBoardItem> rows, int before)
    {
        // The old climb must end before its rows are destroyed, since its steps move and renumber
        // them.
        _climb?.Kill();
        _content.DestroyChildrenNow();
        _rivals.Clear();
        // The list must hold the player's row, as only that one sets _own, and must run in order
        // from the first place, as Place derives the rivals' ranks from their index.
        int rank = rows.Find(static row => row.IsPlayer).Rank;
        foreach (var runner in rows)
        {
            var row = LeaderboardRow.Create(_content, Width - 48, runner);
            if (runner.IsPlayer)
                _own = row;
            else
                _rivals.Add(row);
        }
        _own.Object.SiblingIndex = _content.Children.Count - 1;
        Place(before);
        if (before <= rank)
            return;
        // Three ranks take 1.35 seconds; from five on the limit of 2 applies.
        float seconds = Math.Min(MostSeconds, (before - rank) * SecondsPerRank);
        int shown = before;
        _climb = Tween
            .To(this, before, rank, seconds, place =>
            {
                Place(place);
                // The tween reports many fractions per rank, so the flip sounds only when the
                // rounded rank changes, 0.06 higher in pitch for each rank gained.
                int now = (int)MathF.Round(place);
                if (now == shown)
                    return;
                shown = now;
                AudioManager.Instance?.PlayFX(AudioManager.Effects.cardFlip, pitch: 1 + 0.06f * (before - shown));
            })
            .With(Ease.InOutQuad)
            .After(ClimbDelay)
            .OnDone(() =>
            {
                AudioManager.Instance?.PlayFX(AudioManager.Effects.recharged);
                // A tween of its own, which neither IsClimbing nor Finish takes into account.
                Tween.To(this, 1.05f, 1, BumpSeconds, scale => _own.Object.LocalScale = new(scale)).With(Ease.OutBounce);
            });
    }

    public bool IsClimbing => _climb is { IsLive: true };

    public void Finish() => _climb?.Finish();

    /// <param name="rank">The player's, with a fraction while he passes somebody.</param>
    void Place(float rank)
    {
        float middle = -(_content.Area!.Size.Y - LeaderboardRow.Height) / 2,
            last = _rivals.Count + 1;
        // Close to an end of the list the player leaves the middle.
        float seen = Math.Clamp(rank, Math.Min(3, last), Math.Max(3, last - 2));
        // With ten rows, seen stays within 3 to 8: at rank 1 it is 3, and the row stands two steps
        // above the middle. Min and Max keep the bounds in order for short lists, where Math.Clamp
        // would otherwise throw.
        _own.Object.Area!.Position = new(0, middle - (rank - seen) * Step);
        _own.ShowRank((int)MathF.Round(rank));
        for (int i = 0; i < _rivals.Count; i++)
        {
            // A rival moves down one place while the player passes him. For i = 3, rank 5 gives
            // place 4, rank 4.5 gives 4.5 and rank 4 gives 5.
            float place = i + 1 + Math.Clamp(i + 2 - rank, 0, 1);
            _rivals[i].Object.Area!.Position = new(0, middle - (place - seen) * Step);
            _rivals[i].ShowRank((int)MathF.Round(place));
        }
    }
}
