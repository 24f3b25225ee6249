namespace Zephyrine;

/// <summary>
/// What the wind carries past the lens when the runner has come far: streaks of air at both edges, and now and then a petal.
/// </summary>
public sealed class Slipstream : Component
{
    const float FirstMetres = 1000;

    SceneObject? _wind;

    protected override void Update()
    {
        bool blows =
            ZPWorldInfo.RunnerGame is { InProgress: true, IsPaused: false, Stage.TheRunner: { IsDead: false } } game
            && game.Tally.Stats.DistanceTraveled >= FirstMetres;
        if (blows && !_wind.IsAlive() && Resources.Load<SceneObject>("Effects/Slipstream") is { } template)
            _wind = SceneObject.Instantiate(template, Object);
        if (_wind.IsAlive() && _wind.Active != blows)
            _wind.Active = blows;
    }
}
