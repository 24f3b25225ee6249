using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// One running game: its objects, its clocks and the order of everything that happens in a tick. It belongs to one
/// thread; several games may run side by side on several.
/// </summary>
public sealed class World : IDisposable
{
    [ThreadStatic]
    static World? _current;
    static int _staticSlots;

    readonly ConcurrentQueue<Action> _inbox = new();
    readonly Queue<Notice> _notices = new();
    readonly Stack<List<Component>> _spare = new();
    readonly List<Component> _toStart = [];
    readonly Roster _updating = new(Hooks.Update),
        _lateUpdating = new(Hooks.LateUpdate);
    readonly Roster _listening = new(Hooks.FocusChanged | Hooks.PauseChanged | Hooks.Quitting);
    object?[] _statics = new object?[64];
    Settings? _settings;
    string? _scratch;
    int _serial;
    readonly HashSet<Type> _awaited = [];

    public World() => _current = this;

    /// <summary>The game that runs on this thread.</summary>
    /// <exception cref="InvalidOperationException">There is none: a task of its own hands its answer to <see cref="Post"/>.</exception>
    public static World Current => _current ?? throw new InvalidOperationException("no game runs on this thread");

    public Clock Clock { get; } = new();
    public List<SceneObject> Roots { get; } = [];
    public Routines Routines { get; } = new();
    public Delays Delays { get; } = new();
    public Tweens Tweens { get; } = new();
    public Journal Journal { get; } = new();

    /// <summary>Where this game keeps its files; without one it leaves no trace.</summary>
    public string? DataFolder { get; set; }

    /// <summary>Another game has the player's files; the data folder of this one holds copies that end with it.</summary>
    public bool IsGuest { get; init; }

    /// <summary>The data folder, or one that comes with its first file and ends with the game.</summary>
    public string Folder => DataFolder ?? (_scratch ??= Path.Combine(Path.GetTempPath(), "zephyrine-" + Path.GetRandomFileName()));
    public Settings Settings => _settings ??= new(DataFolder is null ? null : Path.Combine(DataFolder, "settings.json"));

    /// <summary>Chance wherever nothing else is asked for; replace it by a seeded one to repeat a game.</summary>
    public Random Random { get; set; } = new();

    /// <summary>Drawn above everything; others wait behind it until its button is pressed.</summary>
    public Notice? Notice => _notices.TryPeek(out var first) ? first : null;
    public bool HasFocus { get; private set; } = true;
    public bool IsPaused { get; private set; }
    public bool IsQuitting { get; private set; }

    /// <summary>After the end of this game, the program begins a new one.</summary>
    public bool Restarts { get; private set; }

    internal List<Component> Graves { get; } = [];

    /// <summary>Steps of the engine's other parts inside a tick: input, contacts, animation, layout.</summary>
    public event Action? InputPhase,
        ContactPhase,
        AnimationPhase,
        LayoutPhase;

    /// <summary>Nobody plays yet, as the game still loads: the program may let it tick faster than the clock.</summary>
    public bool IsLoading { get; set; }

    /// <summary>Keeps parts of the game for their turn in its start: until then, whoever asks for one gets an exception instead of bringing it to life too early.</summary>
    public void Await(IEnumerable<Type> parts) => _awaited.UnionWith(parts);

    /// <summary>It is the turn of a part of the game. Asking for its instance creates it.</summary>
    /// <param name="ask">Reads that instance.</param>
    public void Begin(Type part, Action ask)
    {
        _awaited.Remove(part);
        ask();
    }

    /// <summary>Its turn has not come yet.</summary>
    public bool Awaits(Type part) => _awaited.Contains(part);

    internal void CheckTurn(Type part)
    {
        if (Awaits(part))
            throw new InvalidOperationException($"{part.Name} is asked for before its turn in the start of the game");
    }

    /// <summary>This game is on its way out: what has ended already stays readable for the rest, and nothing comes to life again.</summary>
    internal bool IsEnding { get; private set; }

    /// <summary>Makes this the game that static services of the current thread speak to.</summary>
    public void Enter() => _current = this;

    /// <summary>Hands work to the game's thread; it runs at the start of the next tick. Safe from any thread.</summary>
    public void Post(Action answer) => _inbox.Enqueue(answer);

    /// <summary>Where work beside the game is done. Without threads it is done at once, so that nobody has to wait for it in real time.</summary>
    public TaskScheduler? Threads { get; set; }

    /// <summary>Does what would hold up the game.</summary>
    /// <param name="work">Knows nothing of the game, and runs on any thread.</param>
    /// <param name="done">Gets the result on the game's thread, at the start of a tick.</param>
    public Task<T> Beside<T>(Func<T> work, Action<T>? done = null)
    {
        Task<T> task = new(() =>
        {
            var result = work();
            if (done is not null)
                Post(() => done(result));
            return result;
        });
        if (Threads is null)
            task.RunSynchronously(TaskScheduler.Default);
        else
            task.Start(Threads);
        return task;
    }

    public void Show(Notice notice) => _notices.Enqueue(notice);

    /// <summary>The button of the notice was pressed.</summary>
    public void DismissNotice() => _notices.Dequeue().Pressed?.Invoke();

    /// <summary>Advances the game by exactly one sixtieth of a second.</summary>
    public void Tick()
    {
        _current = this;
        for (int waiting = _inbox.Count; waiting > 0 && _inbox.TryDequeue(out var answer); waiting--)
            Safely(answer, "an answer from outside");
        Clock.Advance();
        Raise(InputPhase);
        Raise(ContactPhase);
        StartNew();
        _updating.Run(static c => c.Update());
        Delays.Run(Clock);
        Routines.Run(Clock);
        Tweens.Run(Clock);
        Raise(AnimationPhase);
        _lateUpdating.Run(static c => c.LateUpdate());
        StartNew();
        Raise(LayoutPhase);
        Routines.RunEndOfFrame(Clock);
        EmptyGraves(null);
    }

    public void SetFocus(bool hasFocus)
    {
        if (HasFocus == hasFocus)
            return;
        HasFocus = hasFocus;
        _listening.Run(hasFocus ? static c => c.FocusChanged(true) : static c => c.FocusChanged(false));
    }

    public void SetPaused(bool paused)
    {
        if (IsPaused == paused)
            return;
        IsPaused = paused;
        _listening.Run(paused ? static c => c.PauseChanged(true) : static c => c.PauseChanged(false));
    }

    /// <summary>Shows a page of the web outside the game, where the program can.</summary>
    public Action<Uri>? Browse { get; set; }

    /// <summary>Saves a part of the next picture, in units of the interface, as a file, where the program can. Told whether that worked.</summary>
    public Action<Box, string, Action<bool>>? Photograph { get; set; }

    /// <summary>What the graphics card calls itself; empty where nothing is drawn.</summary>
    public string GraphicsCard { get; set; } = "";

    /// <summary>
    /// Frees all unused memory, where the program can. Everything stands still meanwhile, so it is only for moments in which nothing moves.
    /// </summary>
    public Action? TidyUp { get; set; }

    /// <summary>A copy of a picture with its points to read, where the program can; null for what is no picture.</summary>
    public Func<Texture, Texture?>? Decompress { get; set; }

    /// <summary>Gives a text to other programs, where the program can.</summary>
    public Action<string>? CopyText { get; set; }

    /// <summary>Runs the quitting hooks; the program closes its window after the tick.</summary>
    public void Quit(bool restarts = false)
    {
        if (IsQuitting)
            return;
        (IsQuitting, Restarts) = (true, restarts);
        // What ends now may start other music, which nobody wants to hear for its last moment.
        Mixer.Current.IsHushed = true;
        _listening.Run(static c => c.Quitting());
    }

    /// <summary>The first component of a type among all living objects, in scene order.</summary>
    public T? Find<T>(bool inactive = false)
        where T : class
    {
        foreach (var root in Roots)
            if ((inactive || root.Active) && root.Below<T>(inactive) is { } found)
                return found;
        return null;
    }

    public SceneObject? Find(string name)
    {
        foreach (var root in Roots)
            if (root.Name == name)
                return root;
        foreach (var root in Roots)
            if (root.Find(name) is { } found)
                return found;
        return null;
    }

    /// <summary>Ends every object, as the loading of another scene does; kept ones stay unless all must go. The newest go first, as they may still need the older ones.</summary>
    public void Clear(bool keptToo = false)
    {
        foreach (var root in Roots.ToArray().Reverse())
            if (keptToo || !root.IsKept)
                root.Destroy();
        EmptyGraves(null);
    }

    public void Dispose()
    {
        var other = _current;
        // What ends speaks to its own game, also when another one has begun.
        (_current, IsEnding) = (this, true);
        Clear(keptToo: true);
        _current = other == this ? null : other;
        if (!Directory.Exists(_scratch))
            return;
        try
        {
            Directory.Delete(_scratch, recursive: true);
        }
        catch (IOException) { } // Somebody still reads there; the system clears its temporary folder itself.
    }

    internal static int NewStaticSlot() => Interlocked.Increment(ref _staticSlots) - 1;

    internal ref object? StaticSlot(int slot)
    {
        if (slot >= _statics.Length)
            Array.Resize(ref _statics, Math.Max(slot + 1, _statics.Length * 2));
        return ref _statics[slot];
    }

    internal int NextSerial() => ++_serial;

    internal List<Component> Borrow() => _spare.TryPop(out var list) ? list : [];

    internal void Return(List<Component> list)
    {
        list.Clear();
        _spare.Push(list);
    }

    internal void Join(Component component)
    {
        var hooks = component.Kind.Hooks;
        if (!component.HasStarted)
        {
            if ((hooks & (Hooks.Started | Hooks.Update | Hooks.LateUpdate)) == 0)
                component.HasStarted = true;
            else
                _toStart.Add(component);
        }
        _updating.Add(component);
        _lateUpdating.Add(component);
        _listening.Add(component);
    }

    internal void Bury(Component component) => Graves.Add(component);

    /// <summary>Runs the Destroyed hooks that are due: all, or those of one branch.</summary>
    internal void EmptyGraves(SceneObject? branch)
    {
        for (int i = 0; i < Graves.Count; i++)
        {
            var component = Graves[i];
            if (branch is not null && !ReferenceEquals(component.Object, branch) && !component.Object.IsBelow(branch))
                continue;
            Graves.RemoveAt(i--);
            component.Call(Hooks.Destroyed, static c => c.Destroyed());
        }
    }

    void StartNew()
    {
        // Started hooks may create and activate more: those start in the same pass.
        for (int i = 0; i < _toStart.Count; i++)
        {
            var component = _toStart[i];
            if (component.HasStarted || !component.IsOn)
                continue;
            component.HasStarted = true;
            component.Call(Hooks.Started, static c => c.Started());
        }
        _toStart.Clear();
    }

    static void Raise(Action? phase)
    {
        if (phase is null)
            return;
        foreach (var part in Delegate.EnumerateInvocationList(phase))
            Safely(part, part.Method.Name);
    }

    static void Safely(Action action, string what)
    {
        try
        {
            action();
        }
        catch (Exception error)
        {
            Log.Fault(error, what);
        }
    }
}
