namespace Zephyrine;

/// <summary>How far the runner reaches for the things of the track in one frame, in squared metres.</summary>
/// <param name="FarthestSq">Nothing beyond it is touched, not even by a magnet.</param>
/// <param name="IsBelow">The runner swims under water: he takes only the things that a magnet has brought to him.</param>
public readonly record struct Grasp(
    ZPRunnerPawn Runner,
    float CoinReachSq,
    float ItemReachSq,
    float FarthestSq,
    bool HasMagnet,
    bool IsBelow
);
