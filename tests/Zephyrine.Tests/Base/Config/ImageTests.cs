/*
 * Covers the two ways in which the game gets pictures. WebTextureTests takes them from bundles
 * that configuration lines name: the manager counts the users of a picture and unloads it when the
 * last one returns it, and the pages, cards and tiles that show pictures have to ask and return
 * accordingly. ImageCacheTests takes single files from a server folder and keeps whole ones on
 * disk for the next start. In both, an answer needs ticks of the game unless the picture is in
 * memory already.
 */
namespace Zephyrine.Tests;

public sealed class WebTextureTests : BundleKit
{
    static readonly WebTextureBundleInfo _terrace = new()
    {
        BundleName = "terrace",
        BundleVersion = 1,
        BundleLocation = AssetBundleLocation.Shipped,
        TextureName = "regions/terrace.png",
    };

    Texture? _got;

    /// <summary>
    /// Makes the pictures known through configuration lines, as in the game. A picture that was not
    /// catalogued is refused before any bundle is looked for.
    /// </summary>
    void Catalogue(params WebTextureBundleInfo[] images) =>
        Assert.True(new PromoFile().ProcessPromo(string.Join('\n', images.Select(image => $"55;WbTxInfo;{Json.Write(image.ToDict())}"))));

    void Got(string name, Texture? texture) => Answers.Add((_got = texture)!.Name);

    void Failed(string name, string error) => Answers.Add(error);

    bool Ask() => KorvexWebTextureManager.LoadWebTexture(_terrace.TextureName, Got, Failed);

    /// <summary>
    /// True when the last user has returned the picture, false while others hold it or when nobody
    /// does. It names the same callbacks with which Ask made the request.
    /// </summary>
    bool GiveBack() => KorvexWebTextureManager.UnloadWebTexture(_terrace.TextureName, Got, Failed);

    [Fact]
    public void A_picture_stays_loaded_until_all_its_users_have_returned_it()
    {
        Catalogue(_terrace);
        Put("shipped", _terrace, Pack(Picture("terrace")));
        Ask();
        Ask();
        Assert.Equal("terrace, terrace", Await(2));
        Ask();
        // Read without a tick: a loaded picture is handed over within the call.
        Assert.Equal("terrace", string.Join(", ", Answers));
        var texture = _got;
        // Three requests need three returns. The first two, one by name and one by texture, give
        // false, and only the third destroys the texture.
        Assert.False(GiveBack());
        Assert.False(KorvexWebTextureManager.UnloadWebTexture(texture));
        Assert.True(texture.IsAlive());
        Assert.True(GiveBack());
        Assert.False(texture.IsAlive());

        Answers.Clear();
        Ask();
        Assert.Equal("terrace", Await());
    }

    [Fact]
    public void A_picture_returned_while_it_loads_gives_no_answer()
    {
        Catalogue(_terrace);
        Put("shipped", _terrace, Pack(Picture("terrace")));
        Ask();
        // The only user leaves before the load is done, which already counts as the last return.
        Assert.True(GiveBack());
        for (int i = 0; i < 50; i++)
        {
            Game.Tick();
        }
        Assert.Empty(Answers);
    }

    [Fact]
    public void A_picture_that_failed_to_load_can_be_asked_for_again()
    {
        // The picture is in no catalogue yet. The call says so with false, and the failure
        // callback is answered as well.
        Assert.False(Ask());
        Assert.Equal("BundleInfo not found", Await());
        Catalogue(_terrace);
        // The bundle is sound but holds a text, so the failure comes only when the texture is
        // taken out of it.
        Put("shipped", _terrace, Pack(new TextAsset { Text = "no picture" }));
        Ask();
        Assert.StartsWith("Failed to get texture", Await());
        // A failed request still counts as a user and has to be returned before a clean new
        // attempt.
        Assert.True(GiveBack());
        int errors = Game.Journal.Errors;
        Put("shipped", _terrace, Pack(Picture("terrace")));
        KorvexAssetBundleManager.ClearLocalCache();
        Ask();
        Assert.Equal("terrace", Await());
        Assert.Equal(errors, Game.Journal.Errors);
        Assert.True(GiveBack());
        // One return too many gives false and logs one error, which the last line counts.
        Assert.False(GiveBack());
        Assert.Equal(errors + 1, Game.Journal.Errors);
    }

    /// <summary>Pages show themselves anew each second.</summary>
    [Fact]
    public void A_page_asks_for_a_missing_picture_now_and_then_and_unloads_it_when_it_closes()
    {
        Catalogue(_terrace);
        int missed = 0;
        KorvexAssetBundleManager.GetAssetBundleManager().OnBundleLoadFailedEvent += (_, _, _, _) => missed++;
        var page = SceneObject.Create("page");
        var picture = RemotePicture.Create(page, Frame.Fill());
        page.Add(new EachSecond(() => picture.Show(_terrace.TextureName)));
        Run(40);
        // The page asks forty times in forty seconds, but only three of these requests may reach
        // the bundle manager.
        Assert.Equal(3, missed);
        Put("shipped", _terrace, Pack(Picture("terrace")));
        // Twenty seconds are long enough for the next attempt to fall into them.
        Run(20);
        var texture = KorvexWebTextureManager.GetLoadedTexture(_terrace.TextureName);
        Assert.True(texture.IsAlive());
        page.Destroy();
        // The page was the only user, so its end must return the picture, at the latest with the
        // next tick.
        Game.Tick();
        Assert.False(texture.IsAlive());

        void Run(int seconds)
        {
            for (int i = 0; i < 60 * seconds; i++)
                Game.Tick();
        }
    }

    [Fact]
    public void A_character_card_without_its_portrait_gets_it_later()
    {
        Catalogue(_terrace);
        var page = Canvas.Create("page").Object;
        var card = PortraitCard.Create(page, _terrace.TextureName, static () => { }, "card");
        card.Write("0");
        page.Add(new EachSecond(() => card.Write("0")));
        // The first round has no file and must show the sign for a missing portrait; the second
        // must find the file without a new card.
        foreach (bool isThere in (bool[])[false, true])
        {
            if (isThere)
                Put("shipped", _terrace, Pack(Picture("terrace")));
            // Seventeen seconds at sixty ticks each, so that the pause between two attempts has
            // passed.
            for (int i = 0; i < 60 * 17; i++)
                Game.Tick();
            bool hasPortrait = card.Object.Find("Portrait")!.Get<Picture>()!.Image is not null;
            Assert.Equal((isThere, !isThere), (hasPortrait, card.Object.Find("Missing")!.Active));
        }
    }

    /// <summary>The player sees the picture of the present offer, not of the one that he has just taken.</summary>
    [Fact]
    public void Each_offer_on_the_results_page_shows_its_own_picture()
    {
        Catalogue(_terrace);
        Put("shipped", _terrace, Pack(Picture("terrace")));
        ZPKorvexStoreManager.Instance.TakeProgress(GameProfile.SharedInstance.ProfileData);
        // Only the first offer has a picture, so the second must go back to the icon. Two dollar
        // signs let single braces stand as text, but not two closing ones in a row, hence the
        // space between them at the end of the product lines.
        Assert.True(
            new PromoFile().ProcessPromo(
                $$"""
                1;ProductData;{"PID":"a","PT":"Product","IE":true,"CT":"Coin","P":"5","DOP":true,"Q":{"Special":5} }
                2;ProductData;{"PID":"b","PT":"Product","IE":true,"CT":"Coin","P":"5","Q":{"Special":5} }
                3;DealData;{"DID":1,"PID":"a","DPT":"Product","DDT":"Sale","IE":true,"CT":"Coin","P":"1","UST":true,"DLM":2,"IIU":"{{_terrace.TextureName}}"}
                4;DealData;{"DID":2,"PID":"b","DPT":"Product","DDT":"Sale","IE":true,"CT":"Coin","P":"1","DLM":2}
                """
            )
        );
        PromoReaders.Finish();
        // Each offer costs one coin, so the first can be paid for.
        GameProfile.GetActiveUserData().AwardCurrency(RewardType.Coins, 1, "Test");
        var view = Canvas.Create("view").Object;
        UGUIPostGameStoreButton.Create(view);
        Run();
        Assert.Equal((false, true), Pictures());
        view.Find("Deed")!.Get<Button>()!.Press();
        Run();
        Assert.Equal((true, false), Pictures());

        void Run()
        {
            for (int i = 0; i < 180; i++)
                Game.Tick();
        }

        // The icon, and the image that takes its place.
        (bool, bool) Pictures() => (view.Find("Icon")!.ActiveInHierarchy, view.Find("Image")?.Get<Picture>()!.Image is not null);
    }

    /// <summary>A place of the small shop shows one thing after another.</summary>
    [Fact]
    public void A_store_card_shows_the_configured_picture_also_for_money_and_chests()
    {
        Catalogue(_terrace);
        Put("shipped", _terrace, Pack(Picture("terrace")));
        var tile = GoodsTile.Create(Canvas.Create("view").Object, "tile");
        // The same tile shows all three in turn, so the empty and the missing picture also have to
        // drop the one before.
        foreach (string image in (string[])[_terrace.TextureName, "", "missing.png"])
        {
            tile.Show(new(new() { ProductId = "a", IconImageUrl = image }));
            for (int i = 0; i < 60; i++)
                Game.Tick();
            var icon = tile.Object.Find("Icon")!;
            bool hasImage = tile.Object.Find("Image")?.Get<Picture>()!.Image is not null;
            Assert.Equal((image == _terrace.TextureName, !hasImage), (hasImage, icon.Active));
        }
    }

    [Fact]
    public void A_shown_picture_stays_until_the_next_one_is_loaded()
    {
        WebTextureBundleInfo frost = new()
        {
            BundleName = "frost",
            BundleVersion = 1,
            BundleLocation = AssetBundleLocation.Shipped,
            TextureName = "regions/frost.png",
        };
        Catalogue(_terrace, frost);
        Put("shipped", _terrace, Pack(Picture("terrace")));
        Put("shipped", frost, Pack(Picture("frost")));
        var page = SceneObject.Create("page");
        var picture = RemotePicture.Create(page, Frame.Fill());
        var shown = picture.Object.Get<Picture>()!;
        picture.Show(_terrace.TextureName);
        while (shown.Image is null)
            Game.Tick();
        var first = shown.Image;
        // Holds the new picture back, so that the old one can be watched while its successor is on
        // the way.
        KorvexAssetBundleManager.ReadyToProcess = false;
        // Each picture gets the same time to come.
        for (int i = 0; i < 24; i++)
        {
            if (i is 0 or 12)
            {
                // Asking for the old picture and then again for the new one must not blank the
                // image, neither at the start nor halfway through.
                picture.Show(_terrace.TextureName);
                picture.Show(frost.TextureName);
            }
            Game.Tick();
            Assert.Same(first, shown.Image);
        }
        KorvexAssetBundleManager.ReadyToProcess = true;
        // The old texture may be destroyed only once the new one has taken its place; until then
        // each tick checks that the shown one is alive.
        for (; shown.Image?.Name != "frost"; Game.Tick())
            Assert.True(shown.Image.IsAlive());
        Assert.False(first.IsAlive());
        // Showing nothing also returns the picture, and as nobody else uses it, it leaves the
        // memory.
        picture.Show(null);
        Assert.Null(shown.Image);
        Assert.Null(KorvexWebTextureManager.GetLoadedTexture(frost.TextureName));
    }

    /// <summary>A configuration may name a picture without its folder.</summary>
    [Fact]
    public void An_unknown_picture_unloads_no_other_one()
    {
        Catalogue(_terrace);
        Put("shipped", _terrace, Pack(Picture("terrace")));
        Ask();
        Await();
        // The catalogue knows the picture only with its folder. The page must not return, in the
        // name of this unknown one, a picture that it never got.
        RemotePicture.Create(SceneObject.Create("page"), Frame.Fill()).Show("terrace.png");
        Assert.True(_got.IsAlive());
        Assert.Equal(0, Game.Journal.Errors);
    }

    [Fact]
    public void A_product_picture_that_fails_late_does_not_change_the_next_products_page()
    {
        Catalogue(_terrace);
        Assert.True(
            new PromoFile().ProcessPromo(
                """
                1;ProductData;{"PID":"pack","PT":"ContentPack","IE":true,"CT":"Coin","P":"5","C":[{"CT":"Coins","CV":3}]}
                2;ProductData;{"PID":"5","PT":"Character","IE":true,"CT":"Coin","P":"5"}
                """
            )
        );
        PromoReaders.Finish();
        CharacterManager.SharedInstance.AddOrReplaceBundleInfo(new() { CharacterID = 5, BundleName = "Char5" });
        CharacterManager.SharedInstance.RebuildCharacterDataWithPromoOverrides();
        var items = ZPKorvexStoreManager.Instance.StoreItemsDict;
        // The showcase picture is catalogued but lies in no folder, so its failure arrives when
        // the second product's page is already open.
        items["pack"].AddDealData(new() { IsEnabled = true, ShowcaseImageUrl = _terrace.TextureName });
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        UIStoreProductPreviewWidget.Open(items["pack"], "");
        UIStoreProductPreviewWidget.Open(items["5"], "");
        KorvexAssetBundleManager.GetAssetBundleManager().OnBundleLoadFailedEvent += (name, _, _, _) => Answers.Add(name);
        Await();
        // The open dialog belongs to the second product, and a scroll view in it would stem from
        // the late answer for the first.
        Assert.Empty(ui.ActiveDialog!.Object.AllBelow<ScrollView>());
    }

    [Fact]
    public void A_damaged_picture_is_reported_to_the_player_once()
    {
        var world = SceneObject.Create("world");
        world.Add<InputManager>();
        world.Add<ZPWorldInfo>();
        Game.Tick();
        int told = 0;
        ErrorHandler.Presenter = _ => told++;
        Catalogue(_terrace);
        Put("server", _terrace, damaged: true);
        Put("server", Hud(), damaged: true);
        for (int i = 1; i <= 3; i++)
        {
            Ask();
            Load(Hud());
            Await(2);
            // Each round fails for the picture and for the plain bundle. The bundle is reported
            // each time and the picture only in the first round, which gives 2, 3 and 4.
            Assert.Equal(1 + i, told);
        }
    }
}

/// <summary>
/// Each test has a temporary folder of its own, with a part for the server and one for the game's
/// data, which is deleted at the end.
/// </summary>
public sealed class ImageCacheTests : IDisposable
{
    /// <summary>
    /// Seventeen bytes: one, the twelve of the text and four more. Without the last three the
    /// ending is incomplete, and the file must be refused.
    /// </summary>
    static readonly byte[] _png = [0x89, .. "PNG\r\n...IEND"u8, 0xAE, 0x42, 0x60, 0x82];

    readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    readonly List<string> _answers = [];
    World _game;

    public ImageCacheTests()
    {
        Directory.CreateDirectory(Path.Combine(_folder, "server/500/gifts"));
        _game = Start();
    }

    public void Dispose()
    {
        _game.Dispose();
        Directory.Delete(_folder, true);
    }

    /// <summary>
    /// Acts as a restart of the game: what was in memory is gone, while the data folder stays. The
    /// constructor calls it too, when there is no world to dispose of yet.
    /// </summary>
    World Start()
    {
        _game?.Dispose();
        _game = new() { DataFolder = Path.Combine(_folder, "data") };
        _game.Settings.Set("ImageURL", Path.Combine(_folder, "server") + "/");
        return _game;
    }

    /// <summary>
    /// Asks twice for the same picture and demands two equal answers, so each use also checks that
    /// requests in parallel are all served.
    /// </summary>
    string Load(string name)
    {
        _answers.Clear();
        for (int i = 0; i < 2; i++)
            ImageCache.Load(name, (_, picture) => _answers.Add($"{picture.File!.Length} bytes"), (_, error) => _answers.Add(error));
        for (int i = 0; i < 3; i++)
            _game.Tick();
        Assert.Equal(2, _answers.Count);
        Assert.Equal(_answers[0], _answers[1]);
        return _answers[0];
    }

    [Fact]
    public void A_picture_from_the_server_is_downloaded_once_and_kept_only_if_whole()
    {
        string file = Path.Combine(_folder, "server/500/gifts/hat.png");
        Assert.Equal("404 Not Found", Load("gifts/hat.png"));
        File.WriteAllBytes(file, _png[..^3]);
        Assert.Equal("The file is no picture", Load("gifts/hat.png"));
        File.WriteAllBytes(file, _png);
        // The cut file must not have been kept, or it would be found now instead of the whole one.
        Assert.Equal("17 bytes", Load("gifts/hat.png"));
        File.Delete(file);
        // The server's file is gone and the memory is empty, so only the copy on disk can answer.
        Start();
        Assert.Equal("17 bytes", Load("gifts/hat.png"));
        ImageCache.ClearLocalCache();
        Start();
        Assert.Equal("404 Not Found", Load("gifts/hat.png"));
        // A copy from an older cache, whose names were small.
        File.WriteAllBytes(Path.Combine(Directory.CreateDirectory(Path.Combine(_folder, "data/Textures/500")).FullName, "cap.png"), _png);
        // The server has no such file. The copy is found because the name is also tried in small
        // letters.
        Assert.Equal("17 bytes", Load("Cap.PNG"));
    }

    [Fact]
    public void A_picture_can_be_asked_for_from_the_server_only_and_before_all_others()
    {
        List<string> order = [];
        foreach (string name in (string[])["a", "b", "c"])
            File.WriteAllBytes(Path.Combine(_folder, "server/500", name), _png);
        ImageCache.Instance.OnTextureLoadCompletedEvent += order.Add;
        // Nothing is in the cache yet, so a request for local files only fails at once and comes
        // first in the order.
        ImageCache.Load("c", Ignore, (_, error) => order.Add(error), source: PictureSource.Local);
        // The load of "a" has begun before "c" is asked for, so "c" can only overtake "b".
        foreach (string name in (string[])["a", "b", "c"])
            ImageCache.Load(name, Ignore, isFirst: name == "c");
        for (int i = 0; i < 20; i++)
            _game.Tick();
        // The picture is in memory, so this request adds no further "a" to the order.
        ImageCache.Load("a", Ignore);
        File.Delete(Path.Combine(_folder, "server/500/a"));
        // Asking the server only must pass over the copy in memory, and so it meets the deleted
        // file.
        ImageCache.Load("a", Ignore, (_, error) => order.Add(error), source: PictureSource.Remote);
        for (int i = 0; i < 20; i++)
            _game.Tick();
        Assert.Equal(["Failed to start load.", "a", "c", "b", "404 Not Found"], order);

        static void Ignore(string name, Texture picture) { }
    }

    /// <summary>
    /// A step upwards, an absolute path and an empty name are all refused with the same text,
    /// before any file is read.
    /// </summary>
    [Theory]
    [InlineData("../settings.json")]
    [InlineData("/tmp/picture.png")]
    [InlineData("")]
    public void The_name_of_a_picture_cannot_lead_out_of_its_folder(string name) =>
        Assert.Equal("The name leads out of the folder", Load(name));
}
