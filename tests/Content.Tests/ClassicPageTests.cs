/*
 * Plays through the menu, store, options, results and news of the classic game and checks what the
 * player would see or own afterwards. A test builds a Game, which sets up the singletons
 * (ClassicInterface, ZP1_RecordManager, Input.Current) that the test then reads, so these must be
 * fetched after the Game exists. Input or direct calls set something going, Tick or RunUntil lets
 * the game react, and the assertions follow. Games built with starts: false are used where no run
 * is wanted at first. Two games on one folder stand for closing the game and opening it again.
 */
using Studio;
using Zephyrine;
using static Zephyrine.ObstacleType;

namespace Content.Tests;

/// <summary>Menu, store, options and results of the classic game.</summary>
public sealed class ClassicPageTests : ClassicKit
{
    [Fact]
    public void Escape_in_the_classic_menu_asks_before_the_classic_game_closes()
    {
        using var game = new Game(3, starts: false);
        var ui = ClassicInterface.Instance!;
        for (int i = 0; i < 600 && !ui.Menu.IsShown; i++)
            game.Tick();
        // The same key does both: the first Escape must raise the question and the second must
        // take it back, hence true and then false. The 60 ticks after each release let the
        // interface settle before it is looked at.
        foreach (bool isAsking in (bool[])[true, false])
        {
            Input.Current.Press(Key.Escape);
            game.Tick();
            Input.Current.Release(Key.Escape);
            for (int i = 0; i < 60; i++)
                game.Tick();
            Assert.Equal(isAsking, ui.IsAsking);
        }
        Assert.Same(ui.Menu, ui.Foremost);
    }

    [Fact]
    public void The_classic_game_can_be_played_with_the_mouse_alone()
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        var window = Screen.Current.Window;
        // A drag of an eighth of the window's height is enough for a command. Positive Y makes him
        // jump and negative Y makes him slide.
        Vector2 middle = window / 2,
            way = new(0, window.Y / 8);
        Drag(way);
        Assert.True(game.RunUntil(() => game.Runner.IsJumping, 0.5f));
        Assert.True(game.RunUntil(() => !game.Runner.IsJumping, 3));
        Drag(-way);
        Assert.True(game.RunUntil(() => game.Runner.IsSliding, 0.5f));
        // PlayerXOffset has the opposite sign to the pointer's side. With side = 1 the pointer is
        // at 90% of the window's width, and the offset must fall below -5 within a second.
        foreach (int side in (int[])[-1, 1])
        {
            Input.Current.Point(middle + new Vector2(side * window.X * 0.4f, 0));
            Assert.True(game.RunUntil(() => game.Runner.PlayerXOffset * -side > 5, 1), "he does not lean to where the pointer is");
        }

        // The tick between Touch and Drag lets the game see the finger at rest before it moves.
        // The lift is only noticed with the next tick, which the RunUntil after each call
        // provides.
        void Drag(Vector2 by)
        {
            Input.Current.Touch(0, middle);
            game.Tick();
            Input.Current.Drag(0, middle + by);
            game.Tick();
            Input.Current.Lift(0, middle + by);
        }
    }

    [Fact]
    public void Pressing_Enter_too_often_in_the_classic_store_buys_nothing_unseen()
    {
        using var game = new Game(1, starts: false);
        var (store, player) = (ClassicInterface.Instance!.Store, ZP1_RecordManager.Instance.Player);
        // Buttons have no pictures in this game, so a finger or key would not find them.
        foreach (var button in store.Object.AllBelow<Button>())
            Kit.Node(button.Object, "Face", Frame.Fill()).Add(new Shade());
        ZP1_RecordManager.Instance.AddCoins(5000);
        Input.Current.WalksByKeys = true;
        store.Show();
        // These presses come straight after Show, without the wait that the second visit has. They
        // must lead out of the store with the 5000 coins untouched.
        for (int i = 0; i < 4; i++)
            Press(Key.Enter);
        Assert.Equal((5000, false), (player.coinCount, store.IsShown));

        // The next level costs more than the player has read: the first press only shows its price.
        store.Show();
        Wait(90);
        Press(Key.Up);
        Press(Key.Enter);
        // Taken after the first Enter. A value from 1 to 4999 proves that this press did buy
        // something; otherwise the equality below would also hold in a store that sells nothing.
        int left = player.coinCount;
        Press(Key.Enter);
        Assert.InRange(left, 1, 4999);
        Assert.Equal(left, player.coinCount);

        // Press and release fall between the same two ticks, so the input has to remember a key
        // that is already up again. The 40 ticks keep one press apart from the next.
        void Press(Key key)
        {
            Input.Current.Press(key);
            Input.Current.Release(key);
            Wait(40);
        }
        void Wait(int ticks)
        {
            for (int i = 0; i < ticks; i++)
                game.Tick();
        }
    }

    [Fact]
    public void Arrow_keys_in_the_classic_menu_make_a_click()
    {
        using var game = new Game(1, starts: false);
        // The click gets Mixer.Rate silent samples, so that its source has something to play for a
        // while and can still be found playing after the ticks below.
        Resources.Load<Sound>("Sound/" + ZP1_AudioManager.Effects.buttonClick)!.Samples = new short[Mixer.Rate];
        ClassicInterface.Instance!.Menu.ShowAll();
        game.Tick();
        // Silence before the first key shows that the sound found at the end was made by the keys.
        Assert.False(IsHeard());
        // The first press only shows which button is marked.
        for (int i = 0; i < 2; i++)
        {
            Input.Current.Press(Key.Down);
            Input.Current.Release(Key.Down);
            game.Tick();
            game.Tick();
        }
        Assert.True(IsHeard());

        // A click is played without being set as the Clip of its source, so it is recognised by a
        // source that plays although its Clip is null. Music or steps with a Clip of their own do
        // not count.
        static bool IsHeard() =>
            ZP1_AudioManager
                .Instance!.Object.Components.OfType<AudioSource>()
                .Any(static source => source is { Clip: null, IsPlaying: true });
    }

    [Fact]
    public void The_classic_menu_shows_the_runner_from_the_front_after_a_run()
    {
        using var game = new Game(6).WithPilot();
        Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 100, 30));
        // This leaves the run in the middle, without a death or results. After 60 ticks the camera
        // must be exactly at EndLocation, not still on its way there.
        game.Run.SnapMainMenu();
        for (int i = 0; i < 60; i++)
            game.Tick();
        Assert.Equal(ZP1_GameCamera.EndLocation, game.Run.MainCamera.Position);
    }

    [Fact]
    public void Options_of_the_classic_game_are_saved_as_soon_as_they_are_set()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        using (var game = new Game(6, folder: folder, starts: false))
        {
            var sliders = ClassicInterface.Instance!.Options.Object.AllBelow<Slider>().ToList();
            foreach (var slider in sliders)
                slider.Value = 0.2f;
            // Finished is called for one slider only, yet the next game expects 0.2 for sound,
            // music and sensitivity. One finished slider must therefore be enough to save what the
            // others were set to.
            sliders[0].Finished!();
            for (int i = 0; i < 30; i++)
                game.Tick();
            GameProfile.SharedInstance.Keeper!.Finish();
        }
        // The game before ended without a last save, as in a crash.
        using (new Game(6, folder: folder, starts: false))
            Assert.Equal(
                (0.2f, 0.2f, 0.2f),
                (ZP1_AudioManager.Instance!.SoundVolume, ZP1_AudioManager.Instance.MusicVolume, ZP1_TouchInput.Instance!.Sensitivity)
            );
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_vip_of_the_classic_game_may_run_on_three_times_a_day()
    {
        using var game = new Game(6).WithPilot();
        Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 150, 30));
        ClassicVip.Add(7);
        // Each round uses up one revival, so the count reads 3, 2 and 1. The fourth death, after
        // the loop, finds none left and must end the run without a question.
        for (int left = 3; left > 0; left--)
        {
            Assert.Equal(left, ClassicVip.RevivalsLeft);
            game.Runner.Kill(ZP1_CharacterPlayer.DeathTypes.kDeathTypeFall);
            // The player asked for a pause at the same moment: the question whether to run on comes first.
            Input.Current.Press(Key.P);
            for (int i = 0; i < 100; i++)
                game.Tick();
            Input.Current.Release(Key.P);
            Assert.False(game.Run.IsGameOver);
            Answer();
            game.Tick();
            // The camera is behind the runner again, and not still where his end was seen.
            Assert.Equal(ZP1_GameCamera.RunView.Height, game.Run.MainCamera.Position.Y - game.Runner.GroundHeight, 1f);
            // The next death may only come when he runs again; a Kill during the rescue or the
            // countdown would not test a new revival.
            Assert.True(game.RunUntil(() => !game.Run.IsResurrecting && !game.Run.IsInCountdown, 10));
        }
        game.Runner.Kill(ZP1_CharacterPlayer.DeathTypes.kDeathTypeFall);
        game.Tick();
        Assert.True(game.Run.IsGameOver);
    }

    [Fact]
    public void Results_of_the_classic_game_are_out_of_sight_before_they_slide_in_on_a_tall_window()
    {
        using var game = new Game(3);
        Screen.Current.Fit(360, 1000);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        game.Runner.Kill(ZP1_CharacterPlayer.DeathTypes.kDeathTypeFall);
        game.Tick();
        game.Tick();
        // Heights count from the middle of the screen, so Size.Y / 2 is its upper edge. If the
        // lowest widget lies above that, so does everything else in the results.
        var lowest = ClassicInterface.Instance!.Results.Object.AllBelow<Widget>().Min(static widget => widget.Object.Position.Y);
        Assert.True(lowest > Screen.Current.Size.Y / 2, $"something hangs down to {lowest}");
    }

    [Fact]
    public void The_classic_store_can_keep_a_fully_upgraded_power_off_the_road()
    {
        using var game = new Game(1, starts: false);
        var records = ZP1_RecordManager.Instance;
        records.GetItem(StoreItemType.kStoreItemVacuum, 6);
        // A gift may hold more uses than a thing has levels.
        records.GetItem(StoreItemType.kStoreItemBoost, 9);
        // Switch is a toggle: this call takes the vacuum off the road and the same call below
        // brings it back. The chances are read after GameStart and RestartGame, which have to take
        // the change over.
        records.Switch(StoreItemType.kStoreItemVacuum);
        game.Run.GameStart();
        Assert.Equal((0, true), (PathRules.Current.sProbabilityVacuum, PathRules.Current.sProbabilityBoost > 0));
        records.Switch(StoreItemType.kStoreItemVacuum);
        game.Run.RestartGame();
        Assert.True(PathRules.Current.sProbabilityVacuum > 0);
    }

    [Fact]
    public void The_runner_chosen_in_the_classic_store_stands_behind_the_menu()
    {
        using var game = new Game(1, starts: false);
        var ui = ClassicInterface.Instance!;
        ui.Menu.Show();
        // The runner is handed over beforehand, so the Buy button pressed below has to choose him
        // and needs no coins.
        ZP1_RecordManager.Instance.GetItem(StoreItemType.kStoreItemPlayerConquistador, 1);
        ui.Menu.Object.Find("商店")!.Get<Button>()!.Press();
        ui.Store.Object.Find("老船长")!.Find("Buy")!.Get<Button>()!.Press();
        ui.Store.ReturnMenu();
        Assert.Equal(5, game.Runner.ActiveCharacterId);
        Assert.True(game.Runner.AnimateObject!.IsPlaying("Idle"));
    }

    [Fact]
    public void Results_of_the_classic_game_name_achievements_as_their_list_does()
    {
        using var game = new Game(3);
        game.Runner.Score = 30_000;
        game.Run.EndGame(0, autoRestart: false);
        // Without this check an empty list would pass the next one, which only looks for names
        // that are missing from ClassicAchievements.All.
        Assert.NotEmpty(game.Run.AwardedAchievements);
        Assert.Empty(game.Run.AwardedAchievements.Except(ClassicAchievements.All.Select(static a => a.Text)));
    }

    [Fact]
    public void Each_line_of_the_classic_news_pays_each_player_once()
    {
        using var game = new Game(1, starts: false);
        var records = ZP1_RecordManager.Instance;
        var menu = ClassicInterface.Instance!.Menu;
        menu.ShowAll();
        // Gifts may be addressed to either of two hashes, that of the classic records or that of
        // the main profile, and the news below use both.
        string hash = records.GetHash(),
            number = GameProfile.GetActiveUserData().GetHash();
        string news =
            $"\uFEFF4;AWARD;{number};100\r\n// news\n5;AWARD;{hash.ToUpperInvariant()};200\n3;AWARD;{hash};1000\nx;AWARD;{hash};1000\n6;AWARD;{hash};-5\n7;AWARD;somebody else;50\n8;PROMO;yes;too short\n8;PROMO;yes;Title;Text;Go;Later;https://example.org;100";
        ClassicPromotion.CheckForNewInstructions(news);
        Assert.Equal((300, 8), (records.Player.coinCount, records.Player.Instruction));
        // The same text again pays nothing, because Instruction already stands at 8 and no line
        // has a higher number.
        ClassicPromotion.CheckForNewInstructions(news);
        Assert.Equal(300, records.Player.coinCount);
        game.RunUntil(static () => false, 1.1f);
        Assert.Equal(3, menu.Object.Find("商店")!.Get<MenuButton>()!.News);
        // The gift is told first, then the promotion; its coins come with a visit.
        Uri? visited = null;
        // The page is caught here instead of being opened. The visit pays the promotion's 100 on
        // top of the 300, and Uri adds the slash at the end.
        World.Current.Browse = page => visited = page;
        for (int i = 0; i < 2; i++)
            Answer();
        Assert.Equal(("https://example.org/", 400), (visited?.ToString(), records.Player.coinCount));
    }

    [Fact]
    public void Classic_news_that_shorten_their_own_interval_are_not_fetched_again_at_once()
    {
        string file = Path.GetTempFileName();
        try
        {
            using var game = new Game(1, starts: false);
            var player = ZP1_RecordManager.Instance.Player;
            ClassicInterface.Instance!.Menu.ShowAll();
            var settings = World.Current.Settings;
            settings.Set("ClassicPromoURL", file);
            // The next check lies an hour in the past, so the first Look is due at once. The news
            // it reads set a new time, and the second Look must respect that: Instruction stays at
            // 1.
            settings.Set("ZP NextPromoCheck", Time.LocalNow.AddHours(-1).ToBinary().ToString());
            Look("1;NEXT;12");
            Assert.Equal(1, player.Instruction);
            Look("2;NEXT;12");
            Assert.Equal(1, player.Instruction);

            void Look(string news)
            {
                File.WriteAllText(file, news);
                ClassicPromotion.Begin();
                // The leading digit is the awaited instruction: "2;NEXT;12" gives 2. The first
                // Look stops as soon as it arrives; the second runs through all 100 rounds, which
                // gives an unwanted fetch time to show itself.
                for (int i = 0; i < 100 && player.Instruction < news[0] - '0'; i++)
                {
                    // The fetch needs real time, which ticks alone do not give it.
                    Thread.Sleep(2);
                    game.Tick();
                }
            }
        }
        finally
        {
            File.Delete(file);
        }
    }

    [Fact]
    public void A_gift_code_in_the_classic_game_says_that_its_coins_go_to_the_main_game()
    {
        using var game = new Game(1, starts: false);
        Goods.Give([new() { Type = RewardType.Coins, Value = 500 }], "code");
        // The coins must not land in the classic purse. The dialog looked up below has to say so,
        // or the player would miss them.
        Assert.Equal(0, ZP1_RecordManager.Instance.Player.coinCount);
        var told = game.Run.Object.Get<ZPUIManager>()!.Find<GainDialog>();
        Assert.Contains(told.Object.AllBelow<Label>(), static label => label.Text.Contains("主游戏"));
    }
}
