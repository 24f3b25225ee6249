namespace Zephyrine;

/// <summary>
/// Stands in the first scene for as long as the program runs: it holds what all parts of the game reach, and starts its
/// game mode.
/// </summary>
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

    /// <summary>Opens menus and dialogs. Null until the interface stands.</summary>
    public static IUISystemController? UISystemController
    {
        get => _ui.Value.It;
        set => _ui.Value.It = value;
    }

    [Live]
    public GameController? GameController { get; private set; }

    /// <summary>Where the template of the game mode's controller is found.</summary>
    protected abstract string GameControllerPrefabName { get; }

    protected override void Created()
    {
        if (_instance.Value.Live() is { } earlier)
        {
            KorvexAssert.Resource("Multiple WorldInfos!", KorvexAssert.Type.Always);
            earlier.Destroy();
        }
        _instance.Value = this;
    }

    /// <summary>Starts the game mode, after the end of one that runs.</summary>
    public void StartGame()
    {
        if (GameController.IsAlive())
            DestroyGame();
        GameController = Resources.Load<SceneObject>(GameControllerPrefabName) is { } template
            ? SceneObject.Instantiate(template).Get<GameController>()
            : null;
        if (GameController is null)
            KorvexLog.Error(
                GameController.LogChannel,
                "WorldInfo::CreateGameController: Failed to create GameControler from prefab {0}",
                GameControllerPrefabName
            );
        else
            GameController.InitializingGame();
    }

    public void DestroyGame()
    {
        GameController.Live()?.DestroyingGame();
        GameController.Live()?.Object.DestroyNow();
        GameController = null;
    }

    /// <summary>Frees unused memory at the end of this frame, however often it is asked for.</summary>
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
