/*
 * Turns the classic runner's state into effects, tints and movements of his model. Create hangs
 * the component on the runner and subscribes it to pickups, and Created builds the effects from
 * templates, switched off. From then on LateUpdate compares each frame with the one before to
 * start short effects, and sets tint, model position and lasting effects afresh from the current
 * state, so that little has to be undone after a revival.
 */
using Death = Zephyrine.ZP1_CharacterPlayer.DeathTypes;

namespace Zephyrine;

/// <summary>Lets everybody see which powers the classic runner has, what it picks up, and what happens to it.</summary>
[Order(60)]
public sealed class ClassicPowerShow : Component
{
    const float BlinkTime = 2.5f,
        BlinkRate = 8,
        FlapRate = 3.2f,
        FlapAngle = 26;
    /// <summary>
    /// The hop is a parabola over half a second: after 0.25 s he is 0.9 m up and 1 m ahead, after
    /// 0.5 s down again at 2 m, where he stays.
    /// </summary>
    const float HopSeconds = 0.5f,
        HopHeight = 0.9f,
        HopReach = 2;

    /// <summary>Seconds for which somebody sticks to what he ran into beyond the road, and metres a second squared of his way down from there.</summary>
    const float Sticks = 0.22f,
        Pull = 26;

    /// <summary>How far whoever is held by his feet swings to each side, how fast, and how many metres before the beast's paw.</summary>
    const float Swing = 12,
        SwingRate = 11,
        BeforeBeast = 0.3f;
    static readonly Color _golden = new(1.9f, 1.45f, 0.5f),
        _sooty = new(0.34f, 0.28f, 0.26f);

    /// <summary>Whoever waits in the dark gate is seen by its fires.</summary>
    static readonly Color _byFire = new(2, 1.65f, 1.35f);
    const int SparksPerCoin = 5;

    [Live]
    public ZP1_CharacterPlayer Runner = null!;

    /// <summary>
    /// Each stays null if its template is missing; Show and Again pass over null, so the run goes
    /// on without that effect.
    /// </summary>
    SceneObject? _magnet,
        _shield,
        _boost,
        _wings,
        _grab,
        _land,
        _stumble,
        _splash,
        _fire,
        _crash;
    ParticleSystem? _sparks;
    /// <summary>
    /// The first runs on and drives the wings; the second counts seconds since death and is 0 while
    /// he lives.
    /// </summary>
    float _time,
        _dead;
    /// <summary>
    /// The state of the last frame, from which LateUpdate tells a beginning or an end. All start as
    /// false, so the first frame sets off neither a landing nor a death.
    /// </summary>
    bool _wasJumping,
        _wasStumbling,
        _wasAlive;

    public static void Create(ZP1_GameController run)
    {
        var show = run.GamePlayer.Object.Add(new ClassicPowerShow { Runner = run.GamePlayer });
        run.PickedUp += show.PickedUp;
    }

    protected override void Created()
    {
        (_magnet, _boost, _wings, _grab, _land) = (Make("magnet"), Make("boost"), Make("wings"), Make("grab"), Make("land"));
        _shield = Make("shield");
        (_stumble, _splash, _fire, _crash) = (Make("stumble"), Make("splash"), Make("fire"), Make("crash"));
        _sparks = Make("sparks")?.Get<ParticleSystem>();
        if (_sparks is not null)
            _sparks.Object.Active = true;
    }

    SceneObject? Make(string name)
    {
        if (ClassicPools.Template("Effects/" + name) is not { } template)
            return null;
        var made = SceneObject.Instantiate(template, Object);
        made.Active = false;
        return made;
    }

    void PickedUp(ZP1_BonusItem item)
    {
        if (item.IsACoin)
            _sparks?.Burst(SparksPerCoin);
        else
            Again(_grab);
    }

    /// <summary>Shows a short effect from its beginning.</summary>
    static void Again(SceneObject? effect)
    {
        // An effect may still be on from last time, and switching it on again would change
        // nothing; hence off first.
        Show(effect, false);
        Show(effect, true);
    }

    protected override void LateUpdate()
    {
        _time += Time.Delta;
        bool isAlive = !Runner.IsDead;
        // Death in mid-leap also ends the jump, but must not look like a landing.
        if (_wasJumping && !Runner.IsJumping && isAlive)
            Again(_land);
        if (!_wasStumbling && Runner.IsStumbling && isAlive)
            Again(_stumble);
        if (_wasAlive && !isAlive)
        {
            // Sink may have left the splash where an earlier fall ended, so it goes back to the
            // runner before it can be shown for a new death.
            if (_splash is not null)
                _splash.LocalPosition = default;
            Again(
                Runner.DeathType switch
                {
                    Death.kDeathTypeFall => _splash,
                    Death.kDeathTypeBurnt => _fire,
                    Death.kDeathTypeEaten => _stumble,
                    _ => _crash,
                }
            );
        }
        bool burns = Runner is { IsDead: true, DeathType: Death.kDeathTypeBurnt };
        bool isGolden = isAlive && Runner.HasInvincibility && Shines(Runner.InvincibilityTimeLeft);
        Runner.SetTint(
            isGolden ? _golden
            : burns ? _sooty
            : ZP1_GameController.SharedInstance is { IsIntroScene: true, IsGameStarted: false } ? _byFire
            : Color.White
        );
        // During a boost the shield is hidden, though the golden tint stays.
        Show(_shield, isGolden && !Runner.HasBoost);
        _dead = isAlive ? 0 : _dead + Time.Delta;
        if (Runner.CharacterModel is { } model)
        {
            // The wait lets him stick first. The fall then starts from zero, so there is no jerk:
            // 0.5 s later he is 13 * 0.25 = 3.25 m down.
            bool drops =
                Runner is { IsDead: true, DeathType: not Death.kDeathTypeEaten }
                && (Runner.IsFalling || !Runner.IsOverGround)
                && _dead > Sticks;
            // Has to be read before the model is moved: only the frame that crosses the water's
            // surface has him above before and below after, so Sink runs once for a fall.
            float before = model.Position.Y;
            model.LocalPosition =
                burns ? Hop(MathF.Min(1, _dead / HopSeconds))
                : drops ? new(0, -Pull / 2 * (_dead - Sticks) * (_dead - Sticks), 0)
                : default;
            // Clears what Dangle turned, and therefore has to come before it.
            model.LocalAngles = default;
            if (Runner is { IsDead: true, DeathType: Death.kDeathTypeEaten })
                Dangle(model);
            if (drops && before > ClassicScene.WaterHeight && model.Position.Y <= ClassicScene.WaterHeight)
                Sink(model);
        }
        (_wasJumping, _wasStumbling, _wasAlive) = (Runner.IsJumping, Runner.IsStumbling, isAlive);
        Show(_magnet, isAlive && Runner.HasVacuum && Shines(Runner.VacuumTimeLeft));
        // The effect ends before the boost does, as soon as only the slowing-down distance is
        // left.
        Show(_boost, isAlive && Runner.HasBoost && Runner.BoostDistanceLeft > ZP1_CharacterPlayer.kPlayerBoostSlowdownDistance);
        Show(
            _wings,
            isAlive
                && Runner is { HasAngelWings: true, IsSliding: false }
                && (Runner.AreWingsPermanent || Shines(Runner.AngelWingsTimeLeft))
        );
        // Only the flapping follows; anything put below this line would run only while wings are
        // shown.
        if (_wings is not { Active: true })
            return;
        float angle = MathF.Sin(_time * FlapRate * MathF.Tau) * FlapAngle;
        // The first wing turns one way and the rest the other, which mirrors them.
        for (int i = 0; i < _wings.Children.Count; i++)
            _wings.Children[i].LocalAngles = new(0, 0, i == 0 ? angle : -angle);
    }

    /// <summary>The first of the beasts holds him up by his feet.</summary>
    void Dangle(SceneObject model)
    {
        // Without a beast or its hand he stays as LateUpdate has just set him, upright at his
        // usual place.
        if (ZP1_GameController.SharedInstance!.Enemies is not [var beast, ..] || beast.Object.Find("Bone_R_Hand") is not { } paw)
            return;
        model.Position = paw.Position + beast.Object.Forward * BeforeBeast;
        // Upside down, between 168 and 192 degrees. The rate is in radians, so 11 makes about 1.75
        // swings a second.
        model.LocalAngles = new(0, 180, 180 + Swing * MathF.Sin(_dead * SwingRate));
    }

    void Sink(SceneObject model)
    {
        // Nothing in this class makes him visible again.
        Runner.SetVisibility(false);
        ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.splash);
        if (_splash is not null)
            _splash.Position = model.Position;
        Again(_splash);
    }

    /// <summary>Out of the fire, with smoking trousers.</summary>
    static Vector3 Hop(float share) => new(0, HopHeight * 4 * share * (1 - share), HopReach * share);

    /// <summary>What ends soon blinks.</summary>
    bool Shines(float left) => left > BlinkTime || MathF.Sin(left * BlinkRate * MathF.Tau / 2) > -0.3f;

    static void Show(SceneObject? thing, bool shows)
    {
        if (thing is not null)
            thing.Active = shows;
    }
}
