/*
 * Lists the pictures that show potions in a run, each a name with an iterator of waits that ends
 * when the picture is due. All but the offer go through Drink, which changes the active user's
 * data and then uses the secondary slot. The offer instead awards coins and waits for the intro to
 * pass.
 */
using Zephyrine;

namespace Desktop;

/// <summary>Every potion at work, and what the player can buy at the start of a run.</summary>
static class PotionViews
{
    static ZPRunnerPawn Runner => ZPWorldInfo.RunnerGame!.Stage.TheRunner!;

    public static IEnumerable<View> All =>
    [
        new("headstart-offer", Offer),
        .. Enum.GetValues<EPotiontype>().Skip(1).Select(potion => new View("potion-" + potion.ToString().ToLowerInvariant(), content => RunViews.Do(content, () => Drink(potion), 1.5f))),
        new("potion-stored", content => RunViews.Do(content, () =>
        {
            Drink(EPotiontype.Multimeter);
            for (int i = 0; i < 2; i++) Runner.Meter.SetPowerPointsToMax();
        }, 1.2f)),
        new("potion-rebirth", content => RunViews.Do(content, () =>
        {
            Drink(EPotiontype.PhoenixWings);
            Runner.Dangers.Kill(DeathTypes.SceneryRock);
        }, 1.55f)),
        new("potion-barrel", Barrel),
    ];

    static void Drink(EPotiontype potion)
    {
        var player = GameProfile.GetActiveUserData();
        player.UpdatePotionsCountOfType(potion, 4);
        player.SetPotionEquipType(potion, PotionEquipType.Secondary);
        PotionsManager.Instance.Use(PotionEquipType.Secondary);
    }

    static IEnumerator<Wait> Barrel(string content)
    {
        // An iterator cannot yield another's steps at once, so each wait is handed on singly.
        for (var drunk = RunViews.Do(content, () => Drink(EPotiontype.VevizIzodod), 1); drunk.MoveNext();) yield return drunk.Current;
        yield return Wait.Until(() => PickupManager.Instance!.OnTrack.Any(i => i.BonusType >= BonusItemType.YellowBarrelPortion && IsAhead(i.Object.Position - Runner.CurrentPosition)));

        // With a direction of length 1, the dot product demands a cosine above 0.9: at most about
        // 26 degrees off the way ahead.
        static bool IsAhead(Vector3 way) => way.Length() < 9 && Vector3.Dot(way, Runner.CurrentDirection) > 0.9f * way.Length();
    }

    static IEnumerator<Wait> Offer(string content)
    {
        for (var start = RunViews.Start(content); start.MoveNext();) yield return start.Current;
        GameProfile.GetActiveUserData().AwardCurrency(RewardType.Coins, 12_000, "Trial");
        yield return Wait.Until(() => !ZPWorldInfo.RunnerGame!.IsIntroActive);
        yield return Wait.Seconds(0.65f);
    }
}
