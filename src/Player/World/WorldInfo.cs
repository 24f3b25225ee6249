namespace Zephyrine;

/// <summary>An object of the first scene that stays while the program runs, and holds what all parts of the game need.</summary>
public abstract class WorldInfo : Component
{
    static readonly PerGame<WorldInfo?> _instance = new();
    static readonly PerGame<Held<IUISystemController>> _ui = new(() => new());

    sealed class Held<T>
    {
        public T? It;
    }

    bool _collects;

    public static WorldInfo? Instance => _instance.Value;

    /// <summary>Opens menus and dialogs. Null until the interface is built.</summary>
    public static IUISystemController? UISystemController
    {
        get => _ui.Value.It;
        set => _ui.Value.It = value;
    }

    static readonly PerGame<IHeldRun?> _played = new();

    /// <summary>The game that is played: the main one or the classic one.</summary>
    public static IHeldRun? Played
    {
        get => _played.Value;
        set => _played.Value = value;
    }

    /// <summary>The run of the main game; null while the classic one is played.</summary>
    public static IRun? TheRun => Played as IRun;

    /// <summary>Whether a run goes on, in the main game or the classic one.</summary>
    public static bool IsInRun => Played is { IsInRun: true };

    static readonly PerGame<RegionManager> _regions = new(() => new());

    /// <summary>The catalogue of all regions.</summary>
    public static RegionManager RegionMgr => _regions.Value;

    static readonly PerGame<RegionChallengeManager> _regionChallenges = new(() =>
    {
        RegionChallengeManager challenges = new();
        challenges.LoadAllRegionChallengeDefinitionsFromLocalFiles();
        return challenges;
    });

    public static RegionChallengeManager RegionChallengeMgr => _regionChallenges.Value;

    protected override void Created()
    {
        if (_instance.Value.Live() is { } earlier)
        {
            KorvexAssert.Resource("Multiple WorldInfos!", KorvexAssert.Type.Always);
            earlier.Destroy();
        }
        _instance.Value = this;
    }

    /// <summary>Frees unused memory at the end of this frame, once for all calls.</summary>
    public static void GarbageCollect()
    {
        KorvexAssert.Code(Instance is not null, "No WorldInfo", KorvexAssert.Type.Always);
        if (Instance is not { _collects: false } world)
            return;
        world._collects = true;
        world.Run(Collect());

        IEnumerator<Wait> Collect()
        {
            yield return Wait.EndOfFrame;
            world._collects = false;
            GC.Collect(2, GCCollectionMode.Optimized, blocking: false);
        }
    }
}
