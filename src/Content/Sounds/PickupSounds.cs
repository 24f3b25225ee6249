/*
 * Holds the recipes for short effects and a few loops, each pairing a name and a presence with a
 * function that builds a Take from a Random. The recipes layer a few small voices: Tune turns note
 * names into hertz through Pitch and hands them to an instrument, while Scatter calls a maker
 * again for each of its many little sounds. The instrument helpers take the dice first and return
 * a function of hertz, which is the shape that Tune wants. The dice are shared by all layers of a
 * recipe, so with a seeded Random an extra draw shifts the ones after it.
 */
using static Content.Foley;
using static Content.Pitch;

namespace Content;

/// <summary>Coins, rewards, the chest and the interface.</summary>
static class PickupSounds
{
    /// <summary>
    /// Where a recipe uses a room, In stands at the end of its chain, so that all layers added
    /// before it sound in the same space. A layer added after it would stay outside.
    /// </summary>
    static readonly Hall _chamber = new(0.8f, 0.5f, 0.16f),
        _hall = new(1.6f, 1.3f, 0.22f);

    // Little above its third partial, because the game plays it up to five times as high.
    static readonly Struck _coin = new([1, 1.005f, 2.0f, 2.76f, 5.4f], 0.75f, 0.5f, 0.04f);

    /// <summary>
    /// Add lays a take over the chain at a time in seconds and with a weight, so the layers are
    /// timed by hand against each other. In bonusMeterFull six harp notes 0.07 apart put the last
    /// at 0.35, and horns and thud follow at 0.36; a longer run needs those times moved. The
    /// looping hums last 4.25 seconds for a Loop of 4. The heartbeat's pairs start at 0.4, 1.4, 2.4
    /// and 3.4, so that the next round, at 4.4, keeps the pace of one a second.
    /// </summary>
    public static readonly SoundRecipe[] All =
    [
        new(
            "coin",
            Presence.Back,
            dice => _coin.Hit(Of("A5"), dice, 5000).Level(0.45f).Add(_coin.Hit(Of("D6"), dice, 5000), 0.03f),
            Takes: 4
        ),
        new("coinConfetti", Presence.Middle, dice => Scatter(dice, 1.5f, 46, () => Coin(dice), 1.6f).In(_chamber)),
        new("cashRegister", Presence.Middle, dice =>
            Struck
                .Wood.Hit(420, dice)
                .Even()
                .Add(Struck.Metal.Hit(2093, dice, 9000).Even(), 0.09f, 0.8f)
                .Add(Scatter(dice, 0.5f, 9, () => Coin(dice)), 0.16f, 0.35f)
        ),
        new(
            "bonusPickup",
            Presence.Middle,
            dice => Tune(0.065f, "D5 A5 D6", Bar(dice)).Add(Chime(dice)(Of("D7")), 0.14f, 0.25f).In(_chamber),
            Takes: 4
        ),
        new("gem", Presence.Middle, dice => Tune(0.07f, "A5 E6", Glass(dice)).In(_chamber)),
        new("milestone", Presence.Back, dice => Tune(0.11f, "A4 D5", Harp(dice)).In(_chamber)),
        new("record", Presence.Front, dice =>
            Tune(0.11f, "D4 A4", h => Blown.Horns.Note(h, 0.1f, 1, dice))
                .Even()
                .Add(Tune(0, "D4 A4 D5", h => Blown.Horns.Note(h, 0.7f, 1, dice)).Even(), 0.24f)
                .Add(Tune(0.06f, "D5 A5 D6 A6", Bar(dice)), 0.24f, 0.3f)
                .Add(Thud(dice, 75), 0.24f, 0.7f)
                .Add(Cymbal(dice, 1.2f), 0.24f, 0.3f)
                .In(_hall)
        ),
        new("choose", Presence.Ground, dice => Struck.Wood.Hit(1100, dice, 2600).Decay(0.06f)),
        new(
            "heartbeat",
            Presence.Middle,
            dice =>
                Hum(4.25f, (Of("D2"), 0.5f, 0.25f), (Of("A2"), 0.16f, 0.5f))
                    .Level(0.35f)
                    .Add(Row(1, [.. Enumerable.Range(0, 4).Select(_ => Row(0.26f, Beat(dice, 1), Beat(dice, 0.85f).Level(0.7f)))]), 0.4f),
            Loop: 4
        ),
        new("bonusMeterFull", Presence.Middle, dice =>
            Tune(0.07f, "D4 A4 D5 F5 A5 D6", Harp(dice))
                .Add(Tune(0, "D3 A3 D4 F4", h => Blown.Horns.Note(h, 0.5f, 0.8f, dice)).Even(), 0.36f, 0.5f)
                .Add(Thud(dice, 75), 0.36f, 0.6f)
                .Add(Chime(dice)(Of("D6")), 0.40f, 0.35f)
                .In(_hall)
        ),
        new("angelWings", Presence.Middle, dice =>
            Tune(0.055f, "D5 E5 G5 A5 B5 D6 E6 G6 A6", Chime(dice))
                .Level(0.45f)
                .Add(Row(0.15f, Flap(dice), Flap(dice), Flap(dice), Flap(dice)))
                .In(_hall)
        ),
        new("recharged", Presence.Middle, dice =>
            Tune(0.05f, "A5 D6 A6", Glass(dice))
                .Add(Chime(dice)(Of("D6")), 0.12f, 0.7f)
                .Add(Gust(dice, 0.5f, new(0, 400, 0.45f, 4200), 2, new(0, 0, 0.1f, 1, 0.5f, 0)).Even(), 0, 0.4f)
                .In(_chamber)
        ),
        new("scoreBlast", Presence.Front, dice =>
            Thud(dice, 62)
                .Add(Gust(dice, 0.8f, new(0, 3000, 0.8f, 300), 0.8f, new(0, 0, 0.02f, 1, 0.25f, 0.4f, 0.8f, 0)).Even(), 0, 0.7f)
                .Add(Tune(0, "D3 A3 D4", h => Blown.Horns.Note(h, 0.35f, 1, dice)).Even(), 0.01f, 0.8f)
                .Add(Cymbal(dice, 0.8f), 0.01f, 0.35f)
                .In(_hall)
        ),
        new("cymbalCrash", Presence.Middle, dice => Cymbal(dice, 2.2f).Add(Thud(dice, 70), 0, 0.4f), Takes: 2),
        new("shimmer", Presence.Back, dice =>
            Scatter(dice, 0.9f, 26, () => Glass(dice)(Of("DEGAB"[dice.Next(5)] + (dice.Next(2) + 6).ToString())), 1, 0.1f).In(_hall)
        ),
        new("chestDropin", Presence.Front, dice =>
            Landing(dice).Add(Landing(dice), 0.26f, 0.4f).Add(Landing(dice), 0.40f, 0.15f).In(_chamber)
        ),
        new("chestLeave", Presence.Middle, dice =>
            Gust(dice, 0.45f, new(0, 350, 0.4f, 1700), 1.4f, new(0, 0, 0.28f, 1, 0.45f, 0))
                .Even()
                .Add(Struck.Metal.Hit(640, dice, 2500).Even(), 0.02f, 0.12f)
        ),
        new("chestOpen", Presence.Middle, dice => Struck
                .Metal.Hit(760, dice, 3500)
                .Decay(0.18f)
                .Even()
                .Level(0.7f)
                .Add(Creak(dice, 0.24f, new(0, 45, 0.24f, 110), 330), 0.06f, 0.55f)
                // By then the lid is open and light breaks out.
                .Add(Tune(0, "D5 A5 D6 F6", Chime(dice)).Even(), 0.32f, 0.9f)
                .Add(Gust(dice, 0.9f, new(0, 1200, 0.9f, 5000), 1, new(0, 0, 0.12f, 1, 0.9f, 0)).Even(), 0.26f, 0.22f)
                .In(_hall)),
        new("chestAcceptReward", Presence.Middle, dice =>
            Tune(0.075f, "A4 D5 F5 A5", Bar(dice)).Add(Scatter(dice, 0.25f, 5, () => Coin(dice)), 0.22f, 0.3f).In(_chamber)
        ),
        new("chestScreenOpen", Presence.Middle, dice =>
            Thud(dice, 55)
                .Add(Struck.Metal.Hit(98, dice, 700).Decay(2).Even(), 0, 0.8f)
                .Add(Gust(dice, 1.1f, new(0, 250, 0.6f, 1500, 1.1f, 500), 1, new(0, 0, 0.5f, 1, 1.1f, 0)).Even(), 0, 0.4f)
                .Add(Tune(0.08f, "D4 A4 E5", Harp(dice)), 0.3f, 0.5f)
                .In(_hall)
        ),
        new(
            "chestIdle",
            Presence.Ground,
            dice =>
                Hum(4.25f, (Of("D3"), 0.6f, 0.25f), (Of("A3"), 0.4f, 0.5f), (Of("D4"), 0.25f, 0.75f))
                    .Drive(1.5f)
                    .Add(Rattle(dice), 0.9f, 0.5f)
                    .Add(Rattle(dice), 2.6f, 0.7f),
            Loop: 4
        ),
        new(
            "chestIdleOpen",
            Presence.Ground,
            dice =>
                Hum(4.25f, (Of("D4"), 0.5f, 0.25f), (Of("A4"), 0.45f, 0.5f), (Of("F5"), 0.25f, 0.75f), (Of("D5"), 0.3f, 0.5f))
                    .Add(Scatter(dice, 3f, 22, () => Glass(dice)(Of("DEGA"[dice.Next(4)] + "7")), 1, 0.1f), 0.3f, 0.2f),
            Loop: 4
        ),
        new("buttonClick", Presence.Middle, dice => Struck.Wood.Hit(740, dice, 3500).Add(Struck.Wood.Hit(1480, dice, 6000), 0.012f, 0.4f)),
        new("cardSlide", Presence.Back, dice =>
            Gust(dice, 0.24f, new(0, 3200, 0.24f, 1700), 1.2f, new(0, 0, 0.04f, 1, 0.24f, 0)).Waver(70, 0.5f, dice)
        ),
        new("cardFlip", Presence.Middle, dice =>
            Gust(dice, 0.11f, new(0, 1400, 0.1f, 5200), 1.3f, new(0, 0, 0.07f, 1, 0.11f, 0))
                .Even()
                .Add(Struck.Wood.Hit(1250, dice, 5000).Even(), 0.085f, 0.6f)
        ),
        new("wor_onebeep", Presence.Middle, dice => Bar(dice)(Of("D6")).Decay(0.25f)),
    ];

    /// <summary>
    /// Draws its pitch anew on each call, from 1500 up to 3400 hertz. That is why Scatter gets a
    /// function and not a finished Take: otherwise a heap of coins would ring on one note.
    /// </summary>
    static Take Coin(Random dice) => _coin.Hit(1500 + 1900 * dice.NextSingle(), dice, 12000).Even();

    /// <summary>
    /// Can be handed to Tune or called at once, as in Bar(dice)(Of("D6")). Notes for Tune are a
    /// letter and one digit with single spaces between them; a double space makes an empty note, on
    /// which Pitch.Key throws.
    /// </summary>
    static Func<float, Take> Bar(Random dice) => hertz => Struck.Bar.Hit(hertz, dice, 6000).Even();

    /// <summary>
    /// In chestOpen its chord waits for the lid: the creak starts at 0.06 and lasts 0.24, so it
    /// ends at 0.30, and the chord enters at 0.32.
    /// </summary>
    static Func<float, Take> Chime(Random dice) => hertz => Struck.Chime.Hit(hertz, dice, 7500).Even();

    /// <summary>
    /// The shimmer picks its notes by joining a letter and an octave into a text such as D6. The
    /// ToString there matters: a char plus an int is an int, which would quietly choose the
    /// overload of Of that takes a key. Its letters leave out C and F, so no two notes lie a half
    /// tone apart.
    /// </summary>
    static Func<float, Take> Glass(Random dice) => hertz => Struck.Glass.Hit(hertz, dice, 12000).Even();

    /// <summary>
    /// Draws from the dice for each note, so even a repeated pitch is plucked afresh.
    /// </summary>
    static Func<float, Take> Harp(Random dice) => hertz => Plucked.Harp.Note(hertz, 1.2f, 0.8f, dice);

    /// <summary>Small speakers know nothing below 100 hertz: a knock above it lets them beat, too.</summary>
    static Take Beat(Random dice, float height) => Thud(dice, 46 * height, 130).Add(Thud(dice, 128 * height, 300), 0, 0.55f);

    /// <summary>
    /// At 0.13 seconds it is a little shorter than the 0.15 between the wing beats of angelWings,
    /// which leaves a short gap after each. The fourth beat starts at 0.45, about when the last of
    /// the nine chimes enters at 0.44.
    /// </summary>
    static Take Flap(Random dice) => Gust(dice, 0.13f, new(0, 900, 0.13f, 350), 1, new(0, 0, 0.05f, 1, 0.13f, 0)).Even();

    /// <summary>
    /// In chestDropin three of these make a bounce: they fall at 0, 0.26 and 0.40 with weights 1,
    /// 0.4 and 0.15, so the gaps shrink from 0.26 to 0.14 as the force fades. Each is built by its
    /// own call, so no two are the same.
    /// </summary>
    static Take Landing(Random dice) => Thud(dice, 68).Add(Struck.Wood.Hit(150, dice, 900).Even(), 0, 0.8f).Add(Rattle(dice), 0.02f, 0.3f);

    /// <summary>
    /// Six strokes between 500 and 1400 hertz within 0.16 seconds, each cut short by Decay so that
    /// they stay apart as clicks. In chestIdle they come at 0.9 and 2.6; with the loop of 4 the
    /// pauses are 1.7 and 2.3 seconds, which sounds less regular.
    /// </summary>
    static Take Rattle(Random dice) =>
        Scatter(dice, 0.16f, 6, () => Struck.Metal.Hit(500 + 900 * dice.NextSingle(), dice, 3000).Decay(0.08f).Even());

    /// <summary>Notes so many seconds apart; 0 is a chord.</summary>
    static Take Tune(float every, string notes, Func<float, Take> play) => Row(every, [.. notes.Split(' ').Select(note => play(Of(note)))]);

    /// <summary>A thin plate rings at so many frequencies that they melt into one.</summary>
    public static Take Cymbal(Random dice, float seconds)
    {
        // The ground note and 70 random ratios from 1.3 up to 27.3. Multiplying two draws crowds
        // them towards the low end, with a mean of 1.3 + 26 / 4 = 7.8. At 330 hertz they reach
        // from 429 to about 9000. The array fixes the draws once, and each cymbal gets its own.
        float[] ratios = [1, .. Enumerable.Range(0, 70).Select(_ => 1.3f + 26 * dice.NextSingle() * dice.NextSingle())];
        // Both layers follow the wished length: for 2.2 seconds the plate gets 2.42 and the hiss a
        // decay of 1.54. Level comes last so that its rise from 0.4 to 1 within 0.02 seconds
        // softens the stroke of plate and hiss together.
        return new Struck(ratios, seconds * 1.1f, 0.25f, 0.1f)
            .Hit(330, dice, 9000)
            .Even()
            .Add(Take.Noise(seconds, dice).High(4500).Decay(seconds * 0.7f).Even(), 0, 0.45f)
            .Level(new(0, 0.4f, 0.02f, 1));
    }
}
