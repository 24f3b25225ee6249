/*
 * Builds the views of the classic game: moments of a run, pages opened from its title, and still
 * arrangements of its scenery and wallpapers. The helpers stand on one another: Open mounts the
 * content and opens the scene, Play adds SetOff to start a piloted run, and Do, Until, End and
 * LeaveAlone play for a while before they act or wait. Page goes from Open to the title menu
 * instead. They share the game through static instances, so Run and ClassicInterface.Instance may
 * be used only after Open has taken its first steps. Each helper passes on the waits of the one
 * below it.
 */
using Zephyrine;
using Death = Zephyrine.ZP1_CharacterPlayer.DeathTypes;

namespace Studio;

/// <summary>Moments of the classic game, played by its pilot.</summary>
static class ClassicViews
{
    /// <summary>
    /// Default for Open and Play, so that views which name no seed start World.Current.Random
    /// alike. Another number may change what the road brings and so which moment a timed view
    /// catches.
    /// </summary>
    const int Seed = 7;

    /// <summary>
    /// Looked up at each use, since Open brings up a new scene for each view. Before that the
    /// instance may be null and the use throws.
    /// </summary>
    static ZP1_GameController Run => ZP1_GameController.SharedInstance!;

    /// <summary>
    /// Builds the list anew at each read, but runs none of the steps. Names carry their times, as
    /// in classic-run-00.5s for 0.5, so changing a time or its format renames the view.
    /// </summary>
    public static IEnumerable<View> All =>
        [
            .. ((float[])[1, 4, 9]).Select(seconds => new View($"classic-fly-{seconds}s", content => Open(content, seconds))),
            .. ((float[])[0.5f, 1.1f, 1.5f, 2, 2.5f, 3, 4, 6, 8, 10, 14, 20, 30, 45, 60]).Select(seconds => new View(
                $"classic-run-{seconds:00.0}s",
                content => Play(content, seconds)
            )),
            .. ((float[])[5, 9, 14, 20]).Select(seconds => new View($"classic-lesson-{seconds:00}s", content =>
                Play(content, seconds, teaches: true)
            )),
            .. Enum.GetValues<ObstacleType>()
                .Skip(1)
                .Select(type => new View($"classic-{type.ToString()["kObstacle".Length..].ToLowerInvariant()}", content =>
                    Until(content, () => Meets(t => t.Obstacles == type))
                )),
            .. ((Death[])[Death.kDeathTypeFall, Death.kDeathTypeBurnt, Death.kDeathTypeEaten, Death.kDeathTypeTree]).Select(
                death => new View($"classic-dies-{death.ToString()["kDeathType".Length..].ToLowerInvariant()}", content =>
                    Do(content, () => Run.GamePlayer.Kill(death), 0.3f)
                )
            ),
            .. ((float[])[0.05f, 0.15f, 0.3f, 0.5f]).Select(seconds => new View($"classic-burns-{seconds:0.00}s", content =>
                Do(content, () => Run.GamePlayer.Kill(Death.kDeathTypeBurnt), seconds)
            )),
            .. ((float[])[0.05f, 0.2f, 0.4f]).Select(seconds => new View($"classic-eaten-{seconds:0.00}s", content =>
                Do(content, () => Run.GamePlayer.Kill(Death.kDeathTypeEaten), seconds)
            )),
            .. ((float[])[0.05f, 0.3f, 0.6f, 1]).Select(seconds => new View($"classic-stumbles-{seconds:0.00}s", content => Do(
                    content,
                    () =>
                    {
                        // Set first, so that Stumble already finds 20 in the timer.
                        Run.GamePlayer.StumbleKillTimer = 20;
                        Run.GamePlayer.Stumble();
                    },
                    seconds
                ))),
            .. ((float[])[0.5f, 1.5f, 2.5f, 4]).Select(seconds => new View($"classic-revived-{seconds:0.0}s", content => Do(
                    content,
                    () =>
                    {
                        // The wings must be on before the kill, for they are what brings the
                        // runner back. The seconds in the view's name count from the kill, not
                        // from the start of the run.
                        Run.GamePlayer.StartAngelWings(20, isPermanent: false);
                        Run.GamePlayer.Kill(Death.kDeathTypeFall);
                    },
                    seconds
                ))),
            .. ((float[])[0.3f, 0.7f, 1.1f]).Select(seconds => new View($"classic-bonus-{seconds:0.0}s", content =>
                Do(content, () => Run.GamePlayer.AddCoins(110), seconds)
            )),
            .. ((float[])[4, 7, 12]).Select(seconds => new View($"classic-fails-{seconds:00}s", content => LeaveAlone(content, seconds))),
            new("classic-misses-corner", MissCorner),
            new("classic-coins", content => Until(content, () => Run.GamePlayer.CoinCountTotal > 8)),
            new("classic-dear-coins", DearCoins),
            new("classic-land", content => Until(content, () => Run.GamePlayer is { IsJumping: true, Velocity.Y: < -70 }, 0.25f)),
            new("classic-turn", content => Until(content, () => Meets(t => t.Type.IsTurn()))),
            new("classic-plank", content => Until(content, () => Run.LastLevel == PathLevel.kPathLevelPlank, 1)),
            new("classic-cliff", content => Until(content, () => Run.LastLevel == PathLevel.kPathLevelCliff, 1)),
            new("classic-sights", Sights),
            new("classic-wander", content => Open(content, 36)),
            new("classic-promotion", content =>
                Open(content, 9, () =>
                    ClassicPromotion.CheckForNewInstructions(
                        "1;PROMO;yes;新的丛林;老路边长出了新的树，快来看看!;去看看;以后再说;https://example.org;100"
                    )
                )
            ),
            new("classic-pause", content => Do(content, () => ClassicInterface.Instance!.Pause.Show(), 1)),
            new("classic-store", content => Page(content, () =>
                {
                    // Handed out before the store is shown, so that its rows can be filled with
                    // the new counts.
                    ZP1_RecordManager.Instance.GetItem(StoreItemType.kStoreItemVacuum, 5);
                    ZP1_RecordManager.Instance.GetItem(StoreItemType.kStoreItemBoost, 2);
                    ClassicInterface.Instance!.Store.Show();
                })),
            new("classic-store-people", content => Page(content, () =>
                {
                    ClassicInterface.Instance!.Store.Show();
                    // Comes after Show, because it moves the content of the store's list, which
                    // has to be there.
                    Scroll(1200);
                })),
            new("classic-store-poor", content => Page(content, () =>
                {
                    ClassicInterface.Instance!.Store.Show();
                    Press("永恒之翼");
                })),
            new("classic-offers", Offers),
            new("classic-more-coins", content => Page(content, () =>
                {
                    SwitchStateContralData.Instance.GoodsControl();
                    ClassicInterface.Instance!.Coins.Show();
                })),
            new("classic-wallpapers", Wallpapers),
            new("classic-store-owned", content => Page(content, ShowOwned)),
            new("classic-store-hint", content => Page(content, () =>
                {
                    // Credited before the store opens, so that the press on the row below meets a
                    // player with money.
                    ZP1_RecordManager.Instance.AddCoins(9000);
                    ClassicInterface.Instance!.Store.Show();
                    Press("天使之翼");
                })),
            new("classic-options", content => Page(content, () => ClassicInterface.Instance!.Options.Show())),
            new("classic-trophies", content => Page(content, () => ClassicInterface.Instance!.Trophies.Show())),
            new("classic-stumble", content => Do(
                    content,
                    () =>
                    {
                        // Three gifts make 310 coins in one step, before the stumble.
                        Run.GamePlayer.AddCoins(110);
                        Run.GamePlayer.AddCoins(100);
                        Run.GamePlayer.AddCoins(100);
                        Run.GamePlayer.StumbleKillTimer = 20;
                        // The stumble comes 0.4 seconds into the wait of 1 second, so the view
                        // ends about 0.6 seconds after it.
                        Run.Delay(0.4f, () => Run.GamePlayer.Stumble());
                    },
                    1
                )),
            new("classic-stats", content => Page(content, () => ClassicInterface.Instance!.Stats.Show())),
            .. Enum.GetValues<Death>()
                .Where(d => d != Death.kDeathTypeSceneryTree)
                .Select(death => new View($"classic-end-{death.ToString()["kDeathType".Length..].ToLowerInvariant()}", content =>
                    End(content, death)
                )),
            new("classic-vip", content => Do(
                    content,
                    () =>
                    {
                        // Added before the kill, so that it already counts when the run ends.
                        ClassicVip.Add(7);
                        Run.GamePlayer.Kill(Death.kDeathTypeFall);
                    },
                    1
                )),
            new("classic-magnet", content => Do(content, () => Run.GamePlayer.StartVacuum(20), 1.5f)),
            new("classic-boost", content => Do(content, () => Run.Powers.BoostPlayer(500, isMega: false), 1)),
            new("classic-wings", content => Do(content, () => Run.GamePlayer.StartAngelWings(20, isPermanent: true), 1.1f)),
            new("classic-shield", content => Do(content, () => Run.GamePlayer.StartInvcibility(10), 1)),
        ];

    /// <summary>All that may stand beside the road, four in a row, the rare ones at the end.</summary>
    static IEnumerator<Wait> Sights(string content)
    {
        // A short stay in the scene is enough, as only its surroundings and pools are needed.
        for (var open = Open(content, 0.1f); open.MoveNext(); )
            yield return open.Current;
        // Takes the game's controller out of the scene. Nothing after this line may use Run.
        Run.Object.Destroy();
        // The eye is so far away that the air would hide all.
        (Surroundings.Current.FogStart, Surroundings.Current.FogEnd) = (500, 1000);
        var eye = SceneObject.Create("Eye");
        // Far stops at 300, short of the 500 where the fog now begins, so nothing that is drawn
        // lies in the fog.
        eye.Add(new Camera { FieldOfView = 30, Far = 300 });
        eye.Position = new(0, 30, -50);
        // Looks down along the road: from a height of 30 the line of sight falls 33 for each 70
        // forward, and meets the ground near z = 13.6, among the first rows.
        eye.Forward = new(0, -33, 70);
        var all = SceneObject.Instantiate(ClassicPools.Template("Sights")!);
        // The column is i % 4, the row i / 4 in whole numbers. Child 5 gets x = (1 - 1.5) * 6.2 =
        // -3.1 and z = 1 * 10 = 10; the four columns lie at -9.3, -3.1, 3.1 and 9.3, centred on
        // the eye. Each child is also made active, whatever its state in the template.
        for (int i = 0; i < all.Children.Count; i++)
            (all.Children[i].LocalPosition, all.Children[i].Active) = (new((i % 4 - 1.5f) * 6.2f, 0, i / 4 * 10), true);
        yield return Wait.Seconds(0.1f);
    }

    /// <summary>
    /// Tests the piece after the nearest one, so a view stops shortly before the runner gets there.
    /// With no nearest element or no way forward the answer is false, and a caller that waits goes
    /// on waiting.
    /// </summary>
    static bool Meets(Func<ZP1_PathElement, bool> wanted) =>
        Run.NearestElement?.GetPathForward(PathShapes.GetOpposite(Run.GamePlayer.Facing)) is { } next && wanted(next);

    /// <summary>What the store saves for its buyers, as on a wall: one large, the others beside it.</summary>
    static IEnumerator<Wait> Wallpapers(string content)
    {
        for (var open = Open(content, 1); open.MoveNext(); )
            yield return open.Current;
        // The large picture is as high as two small ones with a caption between them: 2 * 322 + 46
        // = 690, so both columns end at the same height. With captions that makes 116 + 690 + 46 =
        // 852 of the card's 890.
        const float margin = 30,
            caption = 46,
            top = 116,
            small = 322,
            large = 2 * small + caption;
        var card = Kit.Picture(Canvas.Create("Wallpapers").Object, "Plate_Wood", Frame.At(Frame.Middle, 0, 0, 660, 890)).Object;
        Kit.Text(card, "壁纸", Frame.At(Frame.Top, 0, -22, 560, 84), 64, Kit.Gold);
        // Widths follow from the heights at 9 to 16: about 388 and 181. With two margins of 30
        // they take some 629 of the card's 660, which leaves about 31 between the columns. A
        // larger height would make them overlap.
        Hang(StoreItemType.kStoreItemWallpaperA, Frame.TopLeft, margin, top, large);
        Hang(StoreItemType.kStoreItemWallpaperB, Frame.TopRight, -margin, top, small);
        Hang(StoreItemType.kStoreItemWallpaperC, Frame.TopRight, -margin, top + small + caption, small);
        yield return Wait.Seconds(0.1f);

        // Callers give y as a distance down from the top, and it is negated here. For the right
        // corner x is negative, so that the picture stays inside the card.
        void Hang(StoreItemType item, System.Numerics.Vector2 corner, float x, float y, float height)
        {
            float width = height * 9 / 16;
            // The letter comes from the distance to the first wallpaper: kStoreItemWallpaperB is 1
            // away and gives 'B'. This holds only while the wallpapers follow each other in the
            // enum in the order of their letters.
            var image = Resources.Load<Texture>(ClassicStore.WallpaperPath + (char)('A' + (item - StoreItemType.kStoreItemWallpaperA)));
            Kit.Node(card, "Wallpaper", Frame.At(corner, x, -y, width, height)).Add(new Picture { Image = image });
            // Keeps what follows the full-width colon. A name without that very character has no
            // second part, and the index throws.
            string name = ClassicWares.LookOf(item).Name.Split('：')[1];
            Kit.Text(card, name, Frame.At(corner, x, -y - height, width, caption), 30, Kit.Pale);
        }
    }

    static IEnumerator<Wait> Offers(string content)
    {
        // Without a yield of its own, this method hands out the items as soon as it is called,
        // before the scene opens. Play's steps start only when the caller draws them.
        foreach (
            var item in (StoreItemType[])
                [StoreItemType.kStoreItemHeadStart, StoreItemType.kStoreItemHeadStartMega, StoreItemType.kStoreItemPermaWings]
        )
            ZP1_RecordManager.Instance.GetItem(item, 1);
        return Play(content, 4.5f);
    }

    /// <summary>Coins of all three values lie far out on the road.</summary>
    static IEnumerator<Wait> DearCoins(string content)
    {
        ZP1_RecordManager.Instance.GetItem(StoreItemType.kStoreItemCoinValue, 5);
        // Shared by the repeated tests below. It follows the coin count up to a distance of 2,100
        // and then stands still, so the first coin beyond ends the wait: with 37 coins at that
        // point, the 38th does it.
        int before = 0;
        return Until(content, () =>
        {
            if (Run.DistanceTraveled < 2100)
                before = Run.GamePlayer.CoinCountTotal;
            return Run.GamePlayer.CoinCountTotal > before;
        });
    }

    /// <summary>
    /// Calls the handler of the row's Buy button directly, without a touch. Rows are found by the
    /// text that names them; a missing row, button or handler throws, so a renamed ware must be
    /// renamed in the callers too.
    /// </summary>
    static void Press(string row) => ClassicInterface.Instance!.Store.Object.Find(row)!.Find("Buy")!.Get<Button>()!.Clicked!();

    static void ShowOwned()
    {
        var records = ZP1_RecordManager.Instance;
        // kStoreItemCount is left out, being no ware but the end mark of the enum. Everything is
        // handed over before Show, so that the rows open in their owned state.
        foreach (var item in Enum.GetValues<StoreItemType>().Where(i => i != StoreItemType.kStoreItemCount))
            records.GetItem(item, 6);
        ClassicInterface.Instance!.Store.Show();
        Press("无敌");
        Scroll(300);
    }

    /// <summary>
    /// Moves the content by an amount and not to a place, so two calls add up. Nothing here holds
    /// it to the ends of the list.
    /// </summary>
    static void Scroll(float by) =>
        ClassicInterface.Instance!.Store.Object.Below<ScrollView>()!.Content!.Object.LocalPosition += new System.Numerics.Vector3(0, by, 0);

    /// <summary>
    /// The action has no default, so a call with two arguments binds to the overload below. That is
    /// why the inner call does not come back here.
    /// </summary>
    static IEnumerator<Wait> Open(string content, float seconds, Action act)
    {
        for (var open = Open(content, seconds); open.MoveNext(); )
            yield return open.Current;
        act();
        yield return Wait.Seconds(0.6f);
    }

    static IEnumerator<Wait> Open(string content, float seconds, bool teaches = false, int seed = Seed)
    {
        // Seeded before the scene opens, so that what it draws while opening is covered as well.
        World.Current.Random = new(seed);
        ContentFolder.Mount(content);
        // The classic folder lies inside the content folder and is mounted on top of it, before
        // the scene that reads from it.
        ContentFolder.Mount(Path.Combine(content, ClassicScene.Folder));
        // Written in both cases, so that a view with lessons does not leave them switched on for
        // the next one.
        ClassicLessons.IsWanted = teaches;
        ClassicScene.Open();
        yield return Wait.Seconds(seconds);
    }

    /// <summary>
    /// The seconds count from the start of the run; the 0.1 seconds on the title come on top.
    /// </summary>
    internal static IEnumerator<Wait> Play(string content, float seconds, bool teaches = false, int seed = Seed)
    {
        for (var open = Open(content, 0.1f, teaches, seed); open.MoveNext(); )
            yield return open.Current;
        SetOff();
        yield return Wait.Seconds(seconds);
    }

    /// <summary>Starts a run from the classic game's title.</summary>
    internal static void SetOff()
    {
        // LeaveAlone and MissCorner look for this root by the name "pilot", so the name must
        // change in all three places. The pilot is there before GameStart, and steers from the
        // first moment.
        SceneObject.Create("pilot").Add<ClassicPilot>();
        ClassicInterface.Instance!.Menu.HideAll();
        Run.GameStart();
    }

    /// <summary>The pilot goes, and the runner meets the next thing that stands in his way.</summary>
    static IEnumerator<Wait> LeaveAlone(string content, float seconds)
    {
        for (var play = Play(content, seconds); play.MoveNext(); )
            yield return play.Current;
        // First throws if no root has this name, so this works only after Play. From here nobody
        // steers.
        World.Current.Roots.First(static root => root.Name == "pilot").Destroy();
        // Has no time limit: the view goes on until the unsteered runner has died.
        yield return Wait.Until(() => Run.GamePlayer.IsDead);
        yield return Wait.Seconds(0.8f);
    }

    /// <summary>Wings save a runner who has run straight on at a corner.</summary>
    static IEnumerator<Wait> MissCorner(string content)
    {
        for (var play = Until(content, () => Meets(t => t.Type.IsTurn())); play.MoveNext(); )
            yield return play.Current;
        // The wings go on before the pilot is taken away, so that the runner is never without both
        // as he nears the corner.
        Run.GamePlayer.StartAngelWings(20, isPermanent: false);
        World.Current.Roots.First(static root => root.Name == "pilot").Destroy();
        yield return Wait.Until(() => Run.IsResurrecting);
    }

    /// <summary>
    /// The moment is first tested after 4 seconds of play; one that comes and goes earlier is
    /// missed.
    /// </summary>
    static IEnumerator<Wait> Until(string content, Func<bool> moment, float later = 0.1f)
    {
        for (var play = Play(content, 4); play.MoveNext(); )
            yield return play.Current;
        // The end of the run also ends the wait, or a moment that never comes would hold the view
        // forever.
        yield return Wait.Until(() => moment() || Run.IsGameOverFinished);
        yield return Wait.Seconds(later);
    }

    static IEnumerator<Wait> End(string content, Death death)
    {
        for (var play = Play(content, 6); play.MoveNext(); )
            yield return play.Current;
        SwitchStateContralData.Instance.GoodsControl();
        // After 6 seconds of play, so that the end has a distance to tell of. The 2 seconds that
        // follow give it time to appear.
        Run.GamePlayer.Kill(death);
        yield return Wait.Seconds(2);
    }

    /// <summary>A page that opens from the classic game's title, after a first run.</summary>
    static IEnumerator<Wait> Page(string content, Action open)
    {
        for (var title = Open(content, 0.1f); title.MoveNext(); )
            yield return title.Current;
        // The session is recorded before the way back to the menu, so that the title and the page
        // open with a run already on record.
        ZP1_RecordManager.Instance.UpdateRecordsForSession(9240, 64, 420);
        Run.SnapMainMenu();
        // The menu must have appeared before it is hidden; hiding it earlier could let it come up
        // over the page.
        yield return Wait.Until(static () => ClassicInterface.Instance!.Menu.IsShown);
        ClassicInterface.Instance!.Menu.HideAll();
        open();
        yield return Wait.Seconds(1.5f);
    }

    /// <summary>
    /// The run is 6 seconds old when the action comes, and the time in a view's name is counted
    /// from that action: classic-burns-0.05s ends 0.05 seconds after the kill.
    /// </summary>
    static IEnumerator<Wait> Do(string content, Action act, float later)
    {
        for (var play = Play(content, 6); play.MoveNext(); )
            yield return play.Current;
        act();
        yield return Wait.Seconds(later);
    }
}
