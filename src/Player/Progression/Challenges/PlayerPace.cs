namespace Zephyrine;

/// <summary>How much a player runs and collects on a day on which he plays: what a week asks of him grows with it.</summary>
public sealed class PlayerPace : Record
{
    /// <summary>Fewer days tell little about a player: they count together with those of the next week.</summary>
    const int LeastDays = 3;

    /// <summary>Whoever plays on fewer days of a week is asked for less, or he would never be done.</summary>
    const float UsualDays = 4;

    /// <summary>Until a player is measured, he is asked for so little that a child reaches it, too.</summary>
    const float FirstDays = 2.4f;

    /// <summary>Added to the multiplier: a week raises a small one much, and a large one little.</summary>
    const int MultiplierOfWeek = 30;

    /// <summary>One thing that is counted, and how much of it a day brought, beside that of a beginner who runs for 25 minutes.</summary>
    public sealed class Measure : Record
    {
        const float Least = 0.25f;

        [Key("N", Merge = Merge.Max)]
        public int Count;

        [Key("L")]
        public float LastWeek = 1;

        [Key("B")]
        public float WeekBefore = 1;

        internal void Take(int days, float usual) => (WeekBefore, LastWeek, Count) = (LastWeek, Math.Max(Least, Count / usual / days), 0);

        /// <summary>
        /// A busy week is no reason to ask for more than the player can do in a common one, and a lazy one none to let the next be over in a
        /// day.
        /// </summary>
        internal double Share => Math.Max(Math.Min(LastWeek, WeekBefore), Math.Max(LastWeek, WeekBefore) / 2);
    }

    [Key("M", Merge = Merge.Deep)]
    public Measure Metres = new();

    [Key("C", Merge = Merge.Deep)]
    public Measure Coins = new();

    [Key("G", Merge = Merge.Deep)]
    public Measure Gems = new();

    /// <summary>On so many days they were run and collected.</summary>
    [Key("D", Merge = Merge.Max)]
    public int Days;

    /// <summary>The weeks in which they lay.</summary>
    [Key("W", Merge = Merge.Max)]
    public int Weeks;

    [Key("DW")]
    public float DaysAWeek = FirstDays;

    [Key("LD", Merge = Merge.Max)]
    public DateTime LastDay;

    public void Count(int metres, int coins, int gems)
    {
        if (LastDay < ChallengeManager.StartOfWeek)
            Weeks++;
        if (LastDay != ChallengeManager.Today)
            (LastDay, Days) = (ChallengeManager.Today, Days + 1);
        Metres.Count += metres;
        Coins.Count += coins;
        Gems.Count += gems;
    }

    public void EndWeek()
    {
        if (Days < LeastDays)
            return;
        Metres.Take(Days, 42_000);
        Coins.Take(Days, 11_500);
        Gems.Take(Days, 11);
        // A run that ended after midnight has already counted the new week.
        int begun = LastDay < ChallengeManager.StartOfWeek ? 0 : 1;
        (DaysAWeek, Days, Weeks) = ((float)Days / Math.Max(1, Weeks - begun), 0, begun);
    }

    /// <summary>The target that takes this player as long as the given one takes a beginner.</summary>
    public double Grow(ObjectiveType counts, int target, int multiplier) =>
        Math.Min(1, DaysAWeek / UsualDays)
        * counts switch
        {
            ObjectiveType.CollectCoins => target * Coins.Share,
            ObjectiveType.CollectSpecialCurrency => target * Gems.Share,
            ObjectiveType.Score => target
                * Metres.Share
                * (multiplier + MultiplierOfWeek)
                / (ObjectivesManager.BaseScoreMultiplier + MultiplierOfWeek),
            _ => target * Metres.Share,
        };
}
