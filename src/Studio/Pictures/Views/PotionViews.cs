/*
 * Builds the named views that show potions, perks and purchases during a run. Most hand
 * RunViews.Do an action and a delay; the iterators below serve the views that need their own
 * start, a certain zone or a certain moment on the track. They pass on the waits of the RunViews
 * and ZoneViews steps first and act once those have run out. Drink is the shared way to put a
 * potion to work, and Runner gives the actions the runner of the current game.
 */
using Zephyrine;

namespace Studio;

/// <summary>Every potion at work, and what the player can buy at the start of a run.</summary>
static class PotionViews
{
    /// <summary>
    /// Read afresh at each use and never null-checked, so it may be used only once a run and its
    /// stage exist.
    /// </summary>
    static ZPRunnerPawn Runner => ZPWorldInfo.RunnerGame!.Stage.TheRunner!;

    /// <summary>
    /// View names come from the enum names in lower case, so renaming a potion or bonus item
    /// renames its view. Skip(1) leaves out the potion type with the lowest value and makes a view
    /// for each of the others.
    /// </summary>
    public static IEnumerable<View> All =>
        [
            new("headstart-offer", Offer),
            .. Enum.GetValues<EPotiontype>()
                .Skip(1)
                .Select(potion => new View("potion-" + potion.ToString().ToLowerInvariant(), content =>
                    RunViews.Do(content, () => Drink(potion), 1.5f)
                )),
            new("potion-stored", content => RunViews.Do(
                    content,
                    () =>
                    {
                        // The potion comes before the two fills, so that it is already in use when
                        // the meter becomes full.
                        Drink(EPotiontype.Multimeter);
                        for (int i = 0; i < 2; i++)
                            Runner.Meter.SetPowerPointsToMax();
                    },
                    1.2f
                )),
            new("potion-rebirth", content => RunViews.Do(
                    content,
                    () =>
                    {
                        // The order matters: the potion has to be in use at the moment the runner
                        // is killed.
                        Drink(EPotiontype.PhoenixWings);
                        Runner.Dangers.Kill(DeathTypes.SceneryRock);
                    },
                    1.55f
                )),
            .. ((EPotiontype[])[EPotiontype.VevizIzodod, EPotiontype.Mirage]).Select(potion => new View(
                $"potion-{potion}-hanging".ToLowerInvariant(),
                content =>
                    RunViews.Do(
                        content,
                        () =>
                        {
                            Drink(potion);
                            Runner.Movements.ZipLine.Start(StartStateType.Normal);
                        },
                        0.6f
                    )
            )),
            .. ((BonusItemType[])[BonusItemType.Boost, BonusItemType.Shield, BonusItemType.Vacuum]).Select(power => new View(
                "potion-beast-" + power.ToString().ToLowerInvariant(),
                content =>
                    RunViews.Do(
                        content,
                        () =>
                        {
                            Drink(EPotiontype.VevizIzodod);
                            Runner.Meter.PickupItem(power);
                        },
                        1.2f
                    )
            )),
            .. ((float[])[0.05f, 0.15f, 0.25f, 0.45f]).Select(later => new View($"potion-beast-grasps-{later:0.00}s", content =>
                RunViews.Do(
                    content,
                    () =>
                    {
                        // The same two actions are pictured at four delays, from 0.05 to 0.45
                        // seconds, to follow one movement through its stages.
                        Drink(EPotiontype.VevizIzodod);
                        Runner.Movements.ZipLine.Start(StartStateType.Normal);
                    },
                    later
                )
            )),
            .. ((float[])[0, 0.05f, 0.1f, 0.2f, 0.4f]).Select(later => new View($"potion-beast-breaks-{later:0.00}s", content =>
                Break(content, later)
            )),
            new("potion-barrel", Barrel),
            .. (((string, int, int)[])[("cart", 0, 3), ("piste", 1, 2), ("sled", 1, 3), ("flume", 2, 2)]).Select(zone => new View(
                "potion-mirage-" + zone.Item1,
                content => Ride(content, zone.Item2, zone.Item3)
            )),
            new("potion-mirage-hat", content => Wearing(content, 8, () => Drink(EPotiontype.Mirage))),
            new("perk-progress", content => Wearing(content, 1, () => PerkManager.Instance.Count(PerkCount.Jumps, 6, Runner))),
            new("consumable-offer", content =>
                RunViews.Do(content, () => GameProfile.GetActiveUserData().AwardCurrency(RewardType.Coins, 900, "Trial"), 0.5f)
            ),
            new("consumable-bought", content => RunViews.Do(
                    content,
                    () =>
                    {
                        // The coins are credited first, so the balance is there when the
                        // consumable is activated.
                        GameProfile.GetActiveUserData().AwardCurrency(RewardType.Coins, 900, "Trial");
                        ConsumablesManager.ActivateConsumable();
                    },
                    2
                )),
        ];

    /// <summary>
    /// Stocks the potion, puts it in the secondary slot and then uses that slot. Use is told only
    /// the slot and not the potion, so stock and slot must be set before it.
    /// </summary>
    static void Drink(EPotiontype potion)
    {
        var player = GameProfile.GetActiveUserData();
        GameProfile.SharedInstance.ProfileData.FTUECompletionData.FTUEUserCohort = UserCohort.Beginner;
        player.UpdatePotionsCountOfType(potion, 4);
        player.SetPotionEquipType(potion, PotionEquipType.Secondary);
        PotionsManager.Instance.Use(PotionEquipType.Secondary);
    }

    /// <summary>The ghosts ride along in the zones beside the road.</summary>
    static IEnumerator<Wait> Ride(string content, int region, int zone)
    {
        for (var ready = RunViews.Ready(content, region, teaches: false); ready.MoveNext(); )
            yield return ready.Current;
        // Leads the runner into the zone before the potion is drunk; the cart view, for example,
        // asks for region 0 and zone 3.
        for (var way = ZoneViews.Lead(region, zone, seconds: 1); way.MoveNext(); )
            yield return way.Current;
        Drink(EPotiontype.Mirage);
        yield return Wait.Seconds(1);
    }

    /// <summary>
    /// Starts the run itself instead of through RunViews.Do, because the attachment has to be
    /// unlocked and equipped before StartGame. The action follows five seconds after the start, and
    /// the view ends a second later.
    /// </summary>
    static IEnumerator<Wait> Wearing(string content, int hat, Action act)
    {
        for (var ready = RunViews.Ready(content); ready.MoveNext(); )
            yield return ready.Current;
        GameProfile.GetActiveUserData().UnlockAttachment(hat);
        GameProfile.GetActiveUserData().EquipAttachment(hat);
        SceneObject.Create("stranger").Add<Stranger>();
        yield return Wait.Seconds(1);
        ZPWorldInfo.RunnerGame!.StartGame();
        yield return Wait.Seconds(5);
        act();
        yield return Wait.Seconds(1);
    }

    /// <summary>The runner breaks through what would have ended his run.</summary>
    static IEnumerator<Wait> Break(string content, float later)
    {
        for (var drunk = RunViews.Do(content, () => Drink(EPotiontype.VevizIzodod), 1); drunk.MoveNext(); )
            yield return drunk.Current;
        // Needs an object named "stranger" to exist once RunViews.Do has finished; without it this
        // line throws.
        World.Current.Find("stranger")!.Get<Stranger>()!.IsIdle = true;
        // Goes on when the effect is active, and also when the runner has no RunnerVevizIzodod
        // below it, since null does not match the pattern. The delay, down to 0 seconds, counts
        // from that moment.
        yield return Wait.Until(() => Runner.Object.Below<RunnerVevizIzodod>() is not { shiledVFX.Active: false });
        yield return Wait.Seconds(later);
    }

    static IEnumerator<Wait> Barrel(string content)
    {
        for (var drunk = RunViews.Do(content, () => Drink(EPotiontype.VevizIzodod), 1); drunk.MoveNext(); )
            yield return drunk.Current;
        // Waits for an item on the track that lies ahead. The comparison goes by the order of the
        // enum: YellowBarrelPortion and whatever is declared with a higher value count.
        yield return Wait.Until(() =>
            PickupManager.Instance!.OnTrack.Any(i =>
                i.BonusType >= BonusItemType.YellowBarrelPortion && IsAhead(i.Object.Position - Runner.CurrentPosition)
            )
        );

        // With a direction of length one, the dot product test allows about 26 degrees to either
        // side: an item 5 away must lie more than 4.5 along the direction. An item at distance
        // zero fails, as 0 is not greater than 0. The last condition rules out the first second
        // after a turn.
        static bool IsAhead(Vector3 way) =>
            way.Length() < 7 && Vector3.Dot(way, Runner.CurrentDirection) > 0.9f * way.Length() && Runner.Actions.TimeSinceLastTurn > 1;
    }

    static IEnumerator<Wait> Offer(string content)
    {
        for (var start = RunViews.Start(content); start.MoveNext(); )
            yield return start.Current;
        GameProfile.GetActiveUserData().AwardCurrency(RewardType.Coins, 12_000, "Trial");
        // The coins are already credited while the intro plays; the 0.65 seconds count from its
        // end.
        yield return Wait.Until(() => !ZPWorldInfo.RunnerGame!.IsIntroActive);
        yield return Wait.Seconds(0.65f);
    }
}
