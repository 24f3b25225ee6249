using System.Diagnostics;
using System.Text;
using Zephyrine;

namespace Studio;

/// <summary>
/// Lets monkeys play with the whole game, many at once and without a window, while days pass, the window changes and the game is
/// closed at any moment. Nothing that they do may break it.
/// </summary>
sealed class Mischief
{
    /// <summary>Seconds in which nothing on the screen changes, whatever is pressed.</summary>
    const int DeadEnd = 40;

    /// <summary>Ticks of the longest session, and of a whole life; between two looks at the screen, and on average between two events around the player.</summary>
    const int LongestSession = 40_000,
        Life = 72_000,
        TicksToLook = 30,
        TicksToEvent = 3000;
    const int Coins = 300_000,
        Gems = 2000;

    /// <summary>What a player must find again: all that he owns.</summary>
    static readonly string[] _goods =
    [
        "coinCount",
        "specialCurrencyCount",
        "scrollCount",
        "artifactsPurchased",
        "powersPurchased",
        "CTKN",
        "RTKN",
        "PotionsAvailableData",
        "Characters",
        "CharacterAttachments",
        "CharacterPets",
        "classic",
    ];

    /// <summary>The answer to a wrong code.</summary>
    static readonly string _wrongCode = $"Code:({ErrorHandler.SupportGenericInvalidCodeError})";
    static readonly Vector2[] _windows = [new(540, 960), new(320, 480), new(1920, 1080), new(1080, 1920)];

    readonly Random _random;
    readonly string _content,
        _saves = Directory.CreateTempSubdirectory().FullName;
    readonly Bundle _sounds;
    readonly Func<bool> _isOver;

    /// <summary>What went wrong, each with what had been done before it went wrong first.</summary>
    readonly Dictionary<string, string> _faults = [];
    DateTime _date = new(2027, 1, 1, 9, 0, 0, DateTimeKind.Utc);
    Monkey _monkey = null!;
    string _seen = "",
        _story = "";
    int _looks,
        _ticks;

    Mischief(string content, Bundle sounds, int seed, Func<bool> isOver) =>
        (_content, _sounds, _random, _isOver) = (content, sounds, new(seed), isOver);

    /// <summary>Plays one life after the other for some seconds. Returns how many of them broke something.</summary>
    public static int Try(string content, int seconds)
    {
        var watch = Stopwatch.StartNew();
        var sounds = Fairness.OpenSounds(content);
        int lives = 0,
            bad = 0;
        long ticks = 0;
        Parallel.For(0, Environment.ProcessorCount, _ =>
        {
            while (watch.Elapsed.TotalSeconds < seconds)
            {
                int seed = Interlocked.Increment(ref lives);
                var life = new Mischief(content, sounds, seed, () => watch.Elapsed.TotalSeconds >= seconds);
                life.Live();
                Interlocked.Add(ref ticks, life._ticks);
                if (life._faults.Count == 0)
                    continue;
                Interlocked.Increment(ref bad);
                Console.WriteLine($"life {seed}: {string.Join("\n  ", life._faults.Select(static f => $"{f.Key}, after {f.Value}"))}");
            }
        });
        Console.WriteLine(
            $"mischief: {lives - bad} of {lives} lives went well; {ticks / 3600} min played in {watch.Elapsed.TotalSeconds:0} s"
        );
        return bad;
    }

    void Live()
    {
        string? kept = null;
        while (_ticks < Life && !_isOver())
            kept = Play(kept);
        try
        {
            Directory.Delete(_saves, recursive: true);
        }
        // A game that was killed may still be writing.
        catch (IOException) { }
    }

    /// <summary>One start of the game until it is closed. Takes and returns what the player owned when he closed it; null when the game was killed.</summary>
    string? Play(string? kept)
    {
        using var letters = new Letters();
        using var game = new World
        {
            Random = new(_random.Next()),
            DataFolder = _saves,
            Threads = TaskScheduler.Default,
            Photograph = static (_, _, done) => done(true),
        };
        _monkey = new(_random);
        game.Clock.Calendar = () => _date.AddSeconds(game.Clock.RealNow);
        game.Journal.Written += (severity, text) =>
        {
            if (severity == Severity.Error && !text.Contains(_wrongCode))
                Blame(text);
        };
        Screen.Current.Letters = letters;
        Resources.Mount(_sounds);
        GameStart.Begin(_content, except: Fairness.Sounds);
        // Lifts the daily limit that the monkey may have set as a parent: it would end the game for today.
        PlayTime.Instance.DayLimit = -1;
        var player = GameProfile.GetActiveUserData();
        if (kept is not null && Goods(player) is var found && found != kept)
            Blame($"the player had {kept} and found {found}");
        if (_ticks == 0 && _random.Next(2) == 0)
        {
            player.AwardCurrency(RewardType.Coins, Coins, nameof(Mischief));
            player.AwardCurrency(RewardType.Gems, Gems, nameof(Mischief));
        }
        var hands = SceneObject.Create("stranger");
        hands.IsKept = true;
        var stranger = hands.Add<Stranger>();
        hands.Add<ClassicPilot>();
        var turmoil = new Turmoil(_random, _monkey.Tell, Blame);
        for (int left = _random.Next(LongestSession); left > 0 && !game.IsQuitting && !_isOver(); left--, _ticks++)
        {
            _monkey.Play();
            game.Tick();
            turmoil.Play();
            // Content is opened beside the game, in real time.
            if (TrackSystem.Instance is not { AreAssetsReady: true })
                Thread.Sleep(1);
            if (left % TicksToLook == 0)
                Look();
            if (_random.Next(TicksToEvent) == 0)
                Happen(game, stranger);
        }
        string? owned = null;
        if (_random.Next(4) != 0)
        {
            game.Quit();
            // A player who deletes his account has nothing left.
            if (!AccountRemoval.IsDue)
                owned = Goods(GameProfile.GetActiveUserData());
        }
        _date = game.Clock.UtcNow;
        return owned;
    }

    static string Goods(PlayerStats player)
    {
        var all = player.ToDict();
        all["classic"] = ZP1_RecordManager.Instance.Player.ToDict();
        return string.Join(" ", _goods.Select(key => $"{key}: {Json.Write(all.GetValueOrDefault(key))}"));
    }

    /// <summary>Something that is not in the player's hands.</summary>
    void Happen(World game, Stranger stranger)
    {
        switch (_random.Next(5))
        {
            // A new configuration may only come while nobody runs.
            case 4 when ZPWorldInfo.RunnerGame is { } run && run.ActiveGameState == run.ReadyState:
                _monkey.Tell("new configuration");
                Promotion.SharedInstance.ProcessPromo();
                break;
            case 0:
                int hours = _random.Next(4) == 0 ? -_random.Next(30) : _random.Next(_random.Next(5) == 0 ? 1000 : 60);
                _monkey.Tell($"{hours} hours pass");
                _date = _date.AddHours(hours);
                break;
            case 1:
                var size = _windows[_random.Next(_windows.Length)];
                _monkey.Tell($"window {size}");
                Screen.Current.Fit(size.X, size.Y);
                break;
            case 2:
                _monkey.Tell("away");
                Input.Current.LetGo();
                game.SetFocus(false);
                if (_random.Next(2) == 0)
                    game.SetPaused(true);
                else
                    for (int i = 0; i < 100; i++)
                        game.Tick();
                game.SetFocus(true);
                game.SetPaused(false);
                break;
            default:
                stranger.IsIdle = !stranger.IsIdle;
                break;
        }
    }

    /// <summary>Looks whether texts stay in their boxes, and whether anything still answers.</summary>
    void Look()
    {
        var seen = new StringBuilder();
        foreach (var canvas in Canvas.All.ToArray())
        foreach (var label in canvas.Object.AllBelow<Label>())
        {
            // Digits do not count, as numbers change by themselves.
            foreach (char letter in label.Text)
                if (!char.IsDigit(letter))
                    seen.Append(letter);
            if (label.Text.Length > 0 && label.Printed.X > label.Box.Width + 3)
                Blame($"'{label.Text}' is wider than its box in {label.Object.Parent?.Name}/{label.Object.Name}");
        }
        foreach (var (control, _) in Monkey.Reachable())
            seen.Append(control.Object.Name);
        if (Monkey.IsRunning || seen.ToString() != _seen)
        {
            _seen = seen.ToString();
            _story = _monkey.Deeds;
            _looks = 0;
        }
        else if (++_looks == DeadEnd * 60 / TicksToLook)
            Blame($"a dead end in {ZPWorldInfo.RunnerGame?.ActiveGameState?.GetType().Name}: '{_seen}' stays since {_story}");
        // A page that waits for something outside the game gets real time, too.
        else if (_looks > 20)
            Thread.Sleep(100);
    }

    void Blame(string fault) => _faults.TryAdd(fault, _monkey.Deeds);
}
