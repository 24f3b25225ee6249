/*
 * Runs a CoinSetManager against small bundles and checks which coin set becomes primary, and when
 * others are unloaded. The constructor subscribes to the manager's events and writes them to one
 * list, so a test can compare their whole order. Tests offer sets, ask the manager for one and
 * tick the game until it is primary, because loading takes time. The last test leaves the manager
 * aside and reads the catalogue after new configuration lines.
 */
namespace Zephyrine.Tests;

public sealed class CoinSetTests : BundleKit
{
    readonly CoinSetManager _manager;
    readonly List<string> _told = [];

    public CoinSetTests()
    {
        _manager = SceneObject.Create("coins").Add<CoinSetManager>();
        // An entry such as -1>3 means that set 3 became primary when there was none before.
        _manager.PrimaryPooledCoinSetChangedEvent += (old, now) => _told.Add($"{old}>{now}");
        _manager.CoinSetBundleLoadFailedEvent += (id, _) => _told.Add($"failed {id}");
        _manager.CoinSetWillBeUnloadedEvent += id => _told.Add($"gone {id}");
        Offer(0);
    }

    /// <summary>
    /// Adds a set to the catalogue. With ships false the catalogue lists it but no bundle is put in
    /// place, so loading it fails.
    /// </summary>
    CoinSetBundleInfo Offer(int id, bool ships = true)
    {
        var info = new CoinSetBundleInfo
        {
            CoinSetId = id,
            BundleName = "Coins" + id,
            BundleVersion = 1,
            BundleLocation = AssetBundleLocation.Shipped,
        };
        if (ships)
            Put("shipped", info, Pack(RunKit.CoinSet(id).Object));
        CoinSetCatalogue.Shared.AddOrReplaceBundleInfo(info);
        return info;
    }

    /// <summary>Runs until a set lies on the track, and a little on, in case more comes.</summary>
    void AwaitSet(int primary)
    {
        // Only ticks with the wanted set as primary use up the 20 in rest, so late events still
        // reach the list. If the set never comes, the loop ends after 5000 ticks and the check
        // below fails.
        for (int i = 0, rest = 20; i < 5000 && rest > 0; i++)
        {
            Game.Tick();
            if (_manager.PrimaryPooledCoinSetId == primary)
                rest--;
        }
        Assert.Equal(primary, _manager.PrimaryPooledCoinSetId);
    }

    [Fact]
    public void The_coin_look_that_was_chosen_last_lies_on_the_track()
    {
        Offer(3);
        Offer(4);
        GameProfile.GetActiveUserData().PreferredCoinSetID = 3;
        _manager.LoadPreferredCoinSetAndMakePrimaryImmediately();
        // Loading has only begun, so there is no primary set to give a pool yet.
        Assert.Null(_manager.RequestCoinPoolFromPrimaryCoinSet(BonusItemType.Coin));
        AwaitSet(3);
        Assert.NotNull(_manager.RequestCoinPoolFromPrimaryCoinSet(BonusItemType.CoinTriple)!.Spawn()!.Get<BonusItem>());

        // Set 0 is asked for while 4 is still on its way, so 4 is dropped without becoming
        // primary. The unknown 77 is turned down and must not disturb the wait for 0.
        Assert.True(_manager.LoadCoinSetByIdAndMakePrimaryImmediately(4) && _manager.LoadCoinSetByIdAndMakePrimaryImmediately(0));
        Assert.False(_manager.LoadCoinSetByIdAndMakePrimaryImmediately(77));
        AwaitSet(0);
        Assert.Equal(["-1>3", "gone 4", "gone 3", "3>0"], _told);
    }

    /// <summary>A further run of a challenge leaves that challenge for a moment.</summary>
    [Fact]
    public void A_coin_look_stays_on_the_track_when_it_is_chosen_again_while_another_loads()
    {
        Offer(3);
        _manager.LoadCoinSetByIdAndMakePrimaryImmediately(3);
        AwaitSet(3);
        _manager.LoadPreferredCoinSetAndMakePrimaryImmediately();
        Assert.True(_manager.LoadCoinSetByIdAndMakePrimaryImmediately(3));
        // Waits for the second event, whichever it is. It must be the dropping of set 0, with no
        // change of the primary set in between.
        for (int i = 0; i < 5000 && _told.Count < 2; i++)
            Game.Tick();
        Assert.Equal(["-1>3", "gone 0"], _told);
    }

    [Fact]
    public void A_coin_look_stays_loaded_while_a_page_or_the_track_needs_it()
    {
        var info = Offer(3);
        _manager.LoadCoinSetBundle(info);
        _manager.LoadCoinSetBundle(info);
        // Two loads need two unloads, so the first one leaves the set loaded. The second is
        // refused as well, because by then the set is primary.
        Assert.False(_manager.UnloadCoinSetBundle(3));
        _manager.LoadCoinSetByIdAndMakePrimaryImmediately(3);
        AwaitSet(3);
        Assert.False(_manager.UnloadCoinSetBundle(3));
        _manager.UnloadAllNonPooledCoinSets();
        _manager.LoadCoinSetByIdAndMakePrimaryImmediately(0);
        AwaitSet(0);
        Assert.Equal(["-1>3", "gone 3", "3>0"], _told);
    }

    [Fact]
    public void The_default_coins_replace_a_coin_look_that_cannot_be_loaded()
    {
        Offer(5, ships: false);
        GameProfile.GetActiveUserData().PreferredCoinSetID = 5;
        _manager.LoadPreferredCoinSetAndMakePrimaryImmediately();
        AwaitSet(0);
        // The failure is told first, and then set 0 steps in without a further request from the
        // test.
        Assert.Equal(["failed 5", "-1>0"], _told);
    }

    /// <summary>A new configuration came, and then the network went before its sets were here.</summary>
    [Fact]
    public void Without_a_network_the_older_version_of_the_players_coin_look_is_used()
    {
        // The version 1 bundle stays in place while the entry now names version 2 as a download.
        // Being offline, the manager has to settle for the old one without telling of a failure.
        var info = Offer(3);
        (info.BundleVersion, info.BundleLocation) = (2, AssetBundleLocation.Downloadable);
        GameProfile.GetActiveUserData().PreferredCoinSetID = 3;
        Game.Settings.Set(KorvexNetworkHelper.OnlineSetting, 0);
        _manager.LoadPreferredCoinSetAndMakePrimaryImmediately();
        AwaitSet(3);
        Assert.Equal(["-1>3"], _told);
    }

    /// <summary>A game that stays open gets a new configuration now and then.</summary>
    [Fact]
    public void The_list_of_coin_looks_follows_a_new_configuration()
    {
        Offer(3);
        Offer(4);
        var player = GameProfile.GetActiveUserData();
        player.PreferredCoinSetID = 3;
        // The featured set 3 moves to the front and is not repeated at its place in the display
        // order, so 4, 0, 3 becomes 3, 4, 0.
        Assert.Equal(
            [3, 4, 0],
            Read("""52;CoinSetsDisplayOrder;{"DO":[4,0,3]}""", new FeaturedCoinSetConfigData { CoinSetId = 3 }.Serialize())
        );
        Assert.Equal(3, player.PreferredCoinSetID);
        // Set 3 is no longer listed, so the player's choice of it has to be cleared as well.
        Assert.Equal([0, 4], Read("""52;CoinSetsDisplayOrder;{"DO":[0,4]}"""));
        Assert.Equal(CoinSetCatalogue.INVALID_COIN_SET_ID, player.PreferredCoinSetID);

        // Initialize has to follow ProcessPromo, as the catalogue takes its order from the lines
        // read there.
        static IEnumerable<int> Read(params string[] lines)
        {
            Assert.True(new PromoFile().ProcessPromo(string.Join('\n', lines)));
            CoinSetCatalogue.Shared.Initialize();
            return CoinSetCatalogue.Shared.GetCoinSetBundleInfosToShowInDesiredOrder().Select(set => set.CoinSetId);
        }
    }
}
