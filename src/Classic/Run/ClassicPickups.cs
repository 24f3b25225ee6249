/*
 * Walks the road a few tiles from the root, takes the items that the runner touches and hides
 * those that block the camera. The controller calls Step after the steering, so the tests see
 * where the runner has just been put. A touched item adds its score, is told to the listeners,
 * gives coins or starts its effect, and is destroyed last. A dead runner takes nothing, but his
 * view is still cleared.
 */
using static Zephyrine.ZP1_AudioManager;

namespace Zephyrine;

/// <summary>Takes the coins and powers that the classic runner touches; its magnet draws coins from afar.</summary>
public sealed class ClassicPickups(ZP1_GameController run)
{
    const float MagnetReach = 90,
        MagnetForce = 1e7f,
        PulledRadius = 12,
        WideRadius = 3,
        Radius = 2.25f;
    /// <summary>
    /// The root counts too: 3 covers the root, its neighbours and theirs.
    /// </summary>
    const int Depth = 3;

    public void Step() => Take(run.PathRoot!, PathDirection.kPathDirectionNone, Depth);

    void Take(ZP1_PathElement tile, PathDirection origin, int depth)
    {
        // Runs backwards, so that an item leaving its tile does not shift those still to be
        // visited. Death is asked first: a dead runner's magnet pulls nothing.
        for (int i = tile.Items.Count - 1; i >= 0; i--)
            if (!run.GamePlayer.IsDead && IsTouched(tile.Items[i]))
                Take(tile.Items[i], tile);
            else if (IsInView(tile.Items[i]))
                tile.Items[i].Object.Active = false;
        if (--depth < 1)
            return;
        foreach (var side in PathShapes.Sides)
            if (side != origin && tile.GetPath(side) is { } next)
                Take(next, PathShapes.GetOpposite(side), depth);
    }

    /// <summary>
    /// Whether an item blocks the view: the camera flies low under items in the air, comes near the runner at the end, and looks from above
    /// when he is below an item, as on the nets of a boost.
    /// </summary>
    bool IsInView(ZP1_BonusItem item)
    {
        const float overHead = 12;
        var (eye, runner) = (run.MainCamera.Position, run.GamePlayer);
        var away = item.Position - runner.Position;
        // An item that the magnet pulls may still come from behind.
        return away.Y > overHead && Vector3.Dot(away, runner.Forward) < 0 && !item.isMagnetized
            || (run.MainCamera.NeedsToDuckCamera || runner.IsDead)
                && Vector3.DistanceSquared(eye, item.Position) < Vector3.DistanceSquared(eye, runner.Position);
    }

    /// <summary>
    /// More than a test: it also pushes and marks a coin within the magnet's reach. A marked coin
    /// is still pulled after the magnet has run out.
    /// </summary>
    bool IsTouched(ZP1_BonusItem item)
    {
        var runner = run.GamePlayer;
        float radius = item.BonusType is ClassicItem.kBonusItemCoin or ClassicItem.kBonusItemInvincibility or ClassicItem.kBonusItemVacuum
            ? WideRadius
            : Radius;
        if (item.IsACoin && (runner.HasVacuum || item.isMagnetized))
        {
            var way = runner.Position - item.Position;
            float square = way.LengthSquared();
            // At distance 0 the push would be infinite, so such a coin keeps its ordinary radius.
            if (square is > 0 and <= MagnetReach * MagnetReach)
            {
                // The push grows as the coin nears: about 1235 at 90, but 4000 at 50.
                item.ApplyForce(Space.Unit(way) * (MagnetForce / square));
                item.isMagnetized = true;
                radius = PulledRadius;
            }
        }
        return runner.DoesSphereIntersectBoundingBox(item.Position, radius);
    }

    void Take(ZP1_BonusItem item, ZP1_PathElement tile)
    {
        var runner = run.GamePlayer;
        // Comes before UsePower, which notes the score when a power is first used; this item's
        // value is part of it.
        runner.AddScore(item.Value);
        run.Tell(item);
        if (item.IsACoin)
        {
            // The number of the type is the coin's worth: 2 with a multiplier of 3 gives 6. A
            // pulled coin that arrives after the magnet has ended is not multiplied.
            runner.AddCoins((int)item.BonusType * (runner.HasVacuum ? run.CoinMagnetMultiplier : 1));
            Instance?.PlayCoin();
        }
        else
        {
            // A coin bonus or a boost does not count as a used power.
            if (item.BonusType is ClassicItem.kBonusItemInvincibility or ClassicItem.kBonusItemVacuum)
                run.UsePower();
            PlayFX(item.BonusType == ClassicItem.kBonusItemCoinBonus ? Effects.cymbalCrash : Effects.bonusPickup);
            switch (item.BonusType)
            {
                case ClassicItem.kBonusItemCoinBonus:
                    runner.StartCoinBonus(run.CoinBonusValue);
                    run.NumMegaCoinsPickedUp++;
                    break;
                case ClassicItem.kBonusItemInvincibility:
                    runner.StartInvcibility(run.InvincibilityDuration);
                    run.NumInvisibilityBonusesPickedUp++;
                    break;
                case ClassicItem.kBonusItemVacuum:
                    runner.StartVacuum(run.VacuumDuration);
                    run.NumMagnetBonusesPickedUp++;
                    break;
                case ClassicItem.kBonusItemBoost:
                    run.Powers.BoostPlayer(run.BoostDistance, isMega: false);
                    run.NumBoostsPickedUp++;
                    break;
                case ClassicItem.kBonusItemVdioBox:
                    run.hasVideoBox = true;
                    break;
            }
        }
        item.DestroySelf(tile);
    }
}
