/*
 * Holds what one game mode needs while it runs and takes it down again in a fixed order.
 * InitializingGame takes the world's input manager, then makes a player controller and the camera;
 * pawns come later through SpawnPawn, which enters them in the Pawns list. DespawnPawn removes a
 * single pawn during the game, while DestroyingGame ends the camera, then the controllers, then
 * the pawns still listed. Subclasses supply the player controller through MakePlayerController.
 */
namespace Zephyrine;

/// <summary>Runs one game mode: it owns the camera, the controllers and the pawns and ends them with itself.</summary>
public abstract class GameController : Component
{
    public const string LogChannel = "Game";

    /// <summary>Where the template of the camera is found.</summary>
    public string CameraPrefabName = "";

    [Live]
    public InputManager? InputMgr { get; private set; }

    [Live]
    public CameraController? CamController { get; private set; }
    public List<PlayerController> Players { get; } = [];
    public List<AIController> AIPlayers { get; } = [];
    public List<Pawn> Pawns { get; } = [];

    /// <summary>
    /// Input is set first, so InputMgr can already be read when the player controller and the
    /// camera are initialized.
    /// </summary>
    public virtual void InitializingGame()
    {
        InputMgr = ZPWorldInfo.InputManager;
        InputMgr?.Initialize();
        SpawnPlayerController();
        CreateCamera();
    }

    public virtual void DestroyingGame()
    {
        CamController.Live()?.DestroyingGame();
        CamController.Live()?.Object.DestroyNow();
        CamController = null;
        // Controllers go before pawns because an attached one hangs below its pawn:
        // DestroyController detaches it and lifts it out first. The loop walks a copy, so the two
        // lists may change meanwhile.
        foreach (var controller in (Controller[])[.. Players, .. AIPlayers])
        {
            if (!controller.IsAlive())
                continue;
            controller.DestroyController();
            controller.Object.DestroyNow();
        }
        Players.Clear();
        AIPlayers.Clear();
        // This walks the list itself, so a DestroyPawn override must not spawn or despawn pawns.
        foreach (var pawn in Pawns)
        {
            if (!pawn.IsAlive())
                continue;
            pawn.DestroyPawn();
            pawn.Object.DestroyNow();
        }
        Pawns.Clear();
        // The input manager belongs to the world, which gives it to the next mode.
        InputMgr = null;
    }

    /// <summary>
    /// With one player, 0 gives its controller and 1 gives null; the index must not be negative.
    /// </summary>
    public PlayerController? GetPlayerController(int playerIndex) => playerIndex < Players.Count ? Players[playerIndex] : null;

    /// <summary>Adds the player controller of this mode to an object made for it.</summary>
    protected abstract PlayerController MakePlayerController(SceneObject owner);

    void SpawnPlayerController()
    {
        var controller = MakePlayerController(SceneObject.Create("player"));
        // The number is the count before adding, so the first controller's name ends in _0.
        controller.Object.Name = $"{controller.GetType().Name}_{Players.Count}";
        Players.Add(controller);
        controller.Initialize();
    }

    void CreateCamera()
    {
        // A missing template and one without a CameraController both give null and end in the same
        // error; the mode then goes on without a camera.
        CamController = Resources.Load<SceneObject>(CameraPrefabName) is { } template
            ? SceneObject.Instantiate(template).Get<CameraController>()
            : null;
        if (CamController is null)
            KorvexLog.Error(LogChannel, "GameController: Failed to create CameraController from prefab {0}", CameraPrefabName);
        else
            CamController.InitializingGame();
    }

    // Pawns. The code that spawns one also readies it and gives it a controller.

    public Pawn? SpawnPawn(string prefabName, Vector3 position, Quaternion rotation)
    {
        if (Resources.Load<SceneObject>(prefabName) is { } template)
            return SpawnPawn(template, position, rotation);
        KorvexLog.Error(LogChannel, "GameInfo::SpawnPawn() - Could not load the pawn prefab: {0}", prefabName);
        return null;
    }

    /// <summary>
    /// A null template gives null without a log entry.
    /// </summary>
    public Pawn? SpawnPawn(SceneObject? template, Vector3 position, Quaternion rotation)
    {
        if (template == null)
            return null;
        var made = SceneObject.Instantiate(template, position, rotation);
        if (made.Get<Pawn>() is { } pawn)
        {
            Pawns.Add(pawn);
            return pawn;
        }
        KorvexLog.Error(LogChannel, "GameInfo::SpawnPawn() - Could not find the pawn component inside prefab: {0}", made.Name);
        return null;
    }

    public void DespawnPawn(Pawn? thePawn, bool destroyController)
    {
        if (thePawn == null)
            return;
        // Both branches detach the controller, so its object no longer hangs below the pawn when
        // that is destroyed.
        if (thePawn.Controller.Live() is { } controller)
        {
            if (destroyController)
                controller.DestroyController();
            else
                controller.DetachFromPawn();
        }
        thePawn.DestroyPawn();
        Pawns.Remove(thePawn);
        thePawn.Object.Destroy();
    }
}
