/*
 * Holds six short recipes, each a function that builds its take afresh from the dice it is given.
 * Four start from one main sound and lay others over it, each at its own second and loudness; the
 * two for stars and birds set small takes in a row instead.
 */
using static Content.Foley;
using static Content.Pitch;

namespace Content;

/// <summary>The small sounds of the jokes with which runs end: each belongs to one moment of the picture.</summary>
static class EndingSounds
{
    /// <summary>
    /// Shared by three recipes. Hall makes its delay lines anew in each call of Echo, so nothing
    /// rings over from one sound to another.
    /// </summary>
    static readonly Hall _path = new(0.7f, 0.35f, 0.12f);

    /// <summary>
    /// The layers of a recipe draw from the same dice in turn, so a layer added or moved changes
    /// the random numbers of those after it. In the row of birds, i = 0, 3, 6 and 9 give the lower
    /// chirp, and the last one starts at 9 * 0.12 = 1.08 seconds.
    /// </summary>
    public static readonly SoundRecipe[] All =
    [
        new("breakThrough", Presence.Front, dice =>
            Struck
                .Wood.Hit(130, dice, 2600)
                .Even()
                .Add(Creak(dice, 0.14f, new(0, 260, 0.14f, 90), 420), 0.01f, 0.6f)
                .Add(Scatter(dice, 0.65f, 18, () => Shard(dice), 1.2f), 0.06f, 0.9f)
                .Add(Take.Grains(0.6f, new(0, 1500, 0.6f, 60), dice).Band(1500, 1).Even(), 0.03f, 0.7f)
                .In(_path)
        ),
        new("hatLands", Presence.Middle, dice =>
            Bubble(dice, 210)
                .Even()
                .Add(Gust(dice, 0.12f, new(0, 1500, 0.12f, 500), 0.8f, new(0, 0, 0.008f, 1, 0.12f, 0)).Even(), 0, 0.6f)
                .Add(Struck.Wood.Hit(390, dice, 1800).Decay(0.08f).Even(), 0, 0.5f)
        ),
        new("hatRises", Presence.Front, dice =>
            Bubble(dice, 170)
                .Even()
                .Add(Bubble(dice, 300).Even(), 0.07f, 0.7f)
                .Add(Scatter(dice, 0.3f, 8, () => Bubble(dice, 500 + 900 * dice.NextSingle())), 0.1f, 0.3f)
        ),
        new("seesStars", Presence.Middle, dice =>
            Row(0.085f, [.. "D6 A6 F6 B6 A6 D7 A6 B6 F6 A6 D6 F6 A6 D7".Split(' ').Select(n => Struck.Bar.Hit(Of(n), dice, 9000).Even())])
                .Waver(9, 0.25f, dice)
                .In(_path)
        ),
        new("seesBirds", Presence.Middle, dice =>
            Row(0.12f, [.. Enumerable.Range(0, 10).Select(i => PlaceSounds.Chirp(i % 3 == 0 ? 2350 : 3140, dice))]).In(_path)
        ),
        new("vanish", Presence.Front, dice =>
            Bubble(dice, 150)
                .Even()
                .Add(Gust(dice, 0.5f, new(0, 1900, 0.5f, 420), 0.7f, new(0, 0, 0.012f, 1, 0.12f, 0.5f, 0.5f, 0)).Even(), 0, 0.8f)
        ),
    ];

    /// <summary>A bit of stone or wood that comes down.</summary>
    static Take Shard(Random dice) =>
        (dice.Next(2) == 0 ? Struck.Stone : Struck.Wood).Hit(260 + 700 * dice.NextSingle(), dice, 2600).Decay(0.12f).Even();
}
