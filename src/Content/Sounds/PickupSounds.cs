using static Content.Foley;
using static Content.Pitch;

namespace Content;

/// <summary>Coins, rewards, the chest and the interface.</summary>
static class PickupSounds
{
    static readonly Room _chamber = new(0.8f, 0.5f, 0.16f), _hall = new(1.6f, 1.3f, 0.22f);

    // Little above its third partial, because the game plays it up to five times as high.
    static readonly Struck _coin = new([1, 1.005f, 2.0f, 2.76f, 5.4f], 0.75f, 0.5f, 0.04f);

    public static readonly Effect[] All =
    [
        new("coin", Place.Back, dice => _coin.Hit(Of("A5"), dice, 5000).Level(0.45f).Add(_coin.Hit(Of("D6"), dice, 5000), 0.03f)),
        new("coinConfetti", Place.Middle, dice => Scatter(dice, 1.5f, 46, () => Coin(dice), 1.6f).In(_chamber)),
        new("cashRegister", Place.Middle, dice => Struck.Wood.Hit(420, dice).Even()
            .Add(Struck.Metal.Hit(2093, dice, 9000).Even(), 0.09f, 0.8f)
            .Add(Scatter(dice, 0.5f, 9, () => Coin(dice)), 0.16f, 0.35f)),
        new("bonusPickup", Place.Middle, dice => Row(0.065f, Bar("D5", dice), Bar("A5", dice), Bar("D6", dice))
            .Add(Struck.Chime.Hit(Of("D7"), dice, 9000).Even(), 0.14f, 0.25f).In(_chamber)),
        new("bonusMeterFull", Place.Front, dice => Row(0.07f, Harp("D4", dice), Harp("A4", dice), Harp("D5", dice), Harp("F5", dice), Harp("A5", dice), Harp("D6", dice))
            .Add(Chord(Blown.Horns, 0.5f, 0.8f, dice, "D3", "A3", "D4", "F4"), 0.36f, 0.5f)
            .Add(Thud(dice, 75), 0.36f, 0.6f)
            .Add(Struck.Chime.Hit(Of("D6"), dice, 8000).Even(), 0.40f, 0.35f).In(_hall)),
        new("angelWings", Place.Middle, dice => Row(0.055f, [.. "D5 E5 G5 A5 B5 D6 E6 G6 A6".Split(' ').Select(n => Struck.Chime.Hit(Of(n), dice, 7000).Even())])
            .Level(0.45f)
            .Add(Row(0.15f, Flap(dice), Flap(dice), Flap(dice), Flap(dice))).In(_hall)),
        new("recharged", Place.Middle, dice => Gust(dice, 0.5f, new(0, 400, 0.45f, 4200), 2, new(0, 0, 0.4f, 1, 0.5f, 0)).Even().Level(0.5f)
            .Add(Row(0.05f, Glass("A5", dice), Glass("D6", dice), Glass("A6", dice)), 0.34f)
            .Add(Struck.Chime.Hit(Of("D6"), dice, 8000).Even(), 0.46f, 0.7f).In(_chamber)),
        new("scoreBlast", Place.Front, dice => Thud(dice, 62)
            .Add(Gust(dice, 0.8f, new(0, 3000, 0.8f, 300), 0.8f, new(0, 0, 0.02f, 1, 0.25f, 0.4f, 0.8f, 0)).Even(), 0, 0.7f)
            .Add(Chord(Blown.Horns, 0.35f, 1, dice, "D3", "A3", "D4"), 0.01f, 0.8f)
            .Add(Cymbal(dice, 0.8f), 0.01f, 0.35f).In(_hall)),
        new("cymbalCrash", Place.Front, dice => Cymbal(dice, 2.2f).Add(Thud(dice, 70), 0, 0.4f)),
        new("shimmer", Place.Back, dice => Scatter(dice, 0.9f, 26, () => Glass("DEGAB"[dice.Next(5)] + (dice.Next(2) + 6).ToString(), dice), 1, 0.1f).In(_hall)),

        new("chestDropin", Place.Front, dice => Landing(dice).Add(Landing(dice), 0.26f, 0.4f).Add(Landing(dice), 0.40f, 0.15f).In(_chamber)),
        new("chestLeave", Place.Middle, dice => Gust(dice, 0.45f, new(0, 350, 0.4f, 1700), 1.4f, new(0, 0, 0.28f, 1, 0.45f, 0)).Even()
            .Add(Struck.Metal.Hit(640, dice, 2500).Even(), 0.02f, 0.12f)),
        new("chestOpen", Place.Front, dice => Struck.Metal.Hit(760, dice, 3500).Decay(0.18f).Even().Level(0.7f)
            .Add(Creak(dice, 0.45f, new(0, 45, 0.45f, 95), 330), 0.08f, 0.55f)
            .Add(Chord("D5", "A5", "D6", "F6"), 0.48f, 0.9f)
            .Add(Gust(dice, 0.9f, new(0, 1200, 0.9f, 5000), 1, new(0, 0, 0.15f, 1, 0.9f, 0)).Even(), 0.42f, 0.22f).In(_hall)),
        new("chestAcceptReward", Place.Middle, dice => Row(0.075f, Bar("A4", dice), Bar("D5", dice), Bar("F5", dice), Bar("A5", dice))
            .Add(Scatter(dice, 0.25f, 5, () => Coin(dice)), 0.22f, 0.3f).In(_chamber)),
        new("chestScreenOpen", Place.Front, dice => Thud(dice, 55)
            .Add(Struck.Metal.Hit(98, dice, 700).Decay(2).Even(), 0, 0.8f)
            .Add(Gust(dice, 1.1f, new(0, 250, 0.6f, 1500, 1.1f, 500), 1, new(0, 0, 0.5f, 1, 1.1f, 0)).Even(), 0, 0.4f)
            .Add(Row(0.08f, Harp("D4", dice), Harp("A4", dice), Harp("E5", dice)), 0.3f, 0.5f).In(_hall)),
        new("chestIdle", Place.Ground, dice => Hum(4.25f, (Of("D3"), 0.6f, 0.25f), (Of("A3"), 0.4f, 0.5f), (Of("D4"), 0.25f, 0.75f)).Drive(1.5f)
            .Add(Rattle(dice), 0.9f, 0.5f).Add(Rattle(dice), 2.6f, 0.7f), Loop: 4),
        new("chestIdleOpen", Place.Ground, dice => Hum(4.25f, (Of("D4"), 0.5f, 0.25f), (Of("A4"), 0.45f, 0.5f), (Of("F5"), 0.25f, 0.75f), (Of("D5"), 0.3f, 0.5f))
            .Add(Scatter(dice, 3f, 22, () => Glass("DEGA"[dice.Next(4)] + "7", dice), 1, 0.1f), 0.3f, 0.2f), Loop: 4),

        new("buttonClick", Place.Middle, dice => Struck.Wood.Hit(740, dice, 3500).Add(Struck.Wood.Hit(1480, dice, 6000), 0.012f, 0.4f)),
        new("cardSlide", Place.Back, dice => Gust(dice, 0.24f, new(0, 3200, 0.24f, 1700), 1.2f, new(0, 0, 0.04f, 1, 0.24f, 0)).Waver(70, 0.5f, dice)),
        new("cardFlip", Place.Middle, dice => Gust(dice, 0.11f, new(0, 1400, 0.1f, 5200), 1.3f, new(0, 0, 0.07f, 1, 0.11f, 0)).Even()
            .Add(Struck.Wood.Hit(1250, dice, 5000).Even(), 0.085f, 0.6f)),
        new("wor_onebeep", Place.Middle, dice => Bar("D6", dice).Decay(0.25f)),
    ];

    static Take Coin(Random dice) => _coin.Hit(1500 + 1900 * dice.NextSingle(), dice, 12000).Even();
    static Take Bar(string note, Random dice) => Struck.Bar.Hit(Of(note), dice, 6000).Even();
    static Take Glass(string note, Random dice) => Struck.Glass.Hit(Of(note), dice, 12000).Even();
    static Take Harp(string note, Random dice) => Plucked.Harp.Note(Of(note), 1.2f, 0.8f, dice);
    static Take Flap(Random dice) => Gust(dice, 0.13f, new(0, 900, 0.13f, 350), 1, new(0, 0, 0.05f, 1, 0.13f, 0)).Even();
    static Take Landing(Random dice) => Thud(dice, 68).Add(Struck.Wood.Hit(150, dice, 900).Even(), 0, 0.8f).Add(Rattle(dice), 0.02f, 0.3f);

    static Take Rattle(Random dice) => Scatter(dice, 0.16f, 6, () => Struck.Metal.Hit(500 + 900 * dice.NextSingle(), dice, 3000).Decay(0.08f).Even());

    static Take Chord(params ReadOnlySpan<string> notes)
    {
        var all = Take.Silence(0);
        foreach (string note in notes) all.Add(Struck.Chime.Hit(Of(note), new(note[0]), 6000));
        return all.Even();
    }

    static Take Chord(Blown player, float seconds, float force, Random dice, params ReadOnlySpan<string> notes)
    {
        var all = Take.Silence(0);
        foreach (string note in notes) all.Add(player.Note(Of(note), seconds, force, dice));
        return all.Even();
    }

    /// <summary>A thin plate rings at so many frequencies that they melt into one.</summary>
    public static Take Cymbal(Random dice, float seconds)
    {
        float[] ratios = [1, .. Enumerable.Range(0, 70).Select(_ => 1.3f + 26 * dice.NextSingle() * dice.NextSingle())];
        return new Struck(ratios, seconds * 1.1f, 0.25f, 0.1f).Hit(330, dice, 9000).Even()
            .Add(Take.Noise(seconds, dice).High(4500).Decay(seconds * 0.7f).Even(), 0, 0.45f).Level(new(0, 0.4f, 0.02f, 1));
    }
}
