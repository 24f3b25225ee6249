namespace Zephyrine;

/// <summary>Shows which powers the classic runner has, what he picks up, and how he lands.</summary>
[Order(60)]
public sealed class ClassicPowerShow : Component
{
    const float BlinkTime = 2.5f,
        FlapRate = 3.2f,
        FlapAngle = 26;

    /// <summary>In a second. More than three, over so much of the picture, may bring on a fit in players who are sensitive to light.</summary>
    const float Blinks = 2;

    /// <summary>
    /// Seconds in which wings unfold, degrees by which they are folded before, metres from which they carry a revived runner down, and
    /// seconds for that.
    /// </summary>
    const float Unfolds = 0.35f,
        Folded = 75,
        CarriedFrom = 1.5f,
        Carries = 0.9f;
    static readonly Color _golden = new(1.9f, 1.45f, 0.5f);

    /// <summary>The light of fire on the runner: in the dark gate, and when he burns.</summary>
    static readonly Color _byFire = new(2, 1.65f, 1.35f);

    /// <summary>Where the runner waits in the gate, and where he is in full daylight.</summary>
    const float Waits = -10,
        Daylight = 15;
    const int SparksPerCoin = 5;

    [Live]
    public ZP1_GameController Game = null!;

    SceneObject? _magnet,
        _shield,
        _boost,
        _spine,
        _wings,
        _grab,
        _land,
        _stumble;
    ParticleSystem? _sparks;

    /// <summary>Where the wings grow, seen from the spine.</summary>
    Vector3 _back;
    float _time,
        _unfolded,
        _above;
    bool _wasJumping,
        _wasStumbling;

    ZP1_CharacterPlayer Runner => Game.GamePlayer;

    /// <summary>Looked for again after a change of runners: each figure has a spine of its own.</summary>
    SceneObject? Spine => _spine = _spine.Live() ?? Runner.CharacterModel?.Find("Bone Spine1");

    public static void Create(ZP1_GameController run)
    {
        run.GamePlayer.Object.Add(new ClassicLastAct { Game = run });
        var show = run.GamePlayer.Object.Add(new ClassicPowerShow { Game = run });
        run.PickedUp += show.PickedUp;
    }

    protected override void Created()
    {
        (_magnet, _boost, _wings, _grab, _land) = (Make("magnet"), Make("boost"), Make("wings"), Make("grab"), Make("land"));
        (_shield, _stumble) = (Make("shield"), Make("stumble"));
        _back = _wings?.LocalPosition ?? default;
        _sparks = Make("sparks")?.Get<ParticleSystem>();
        if (_sparks is not null)
            _sparks.Object.Active = true;
    }

    SceneObject? Make(string name) => Make(name, Object);

    internal static SceneObject? Make(string name, SceneObject parent)
    {
        if (ClassicPools.Template("Effects/" + name) is not { } template)
            return null;
        var made = SceneObject.Instantiate(template, parent);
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
    internal static void Again(SceneObject? effect)
    {
        Show(effect, false);
        Show(effect, true);
    }

    protected override void LateUpdate()
    {
        _time += Time.Delta;
        bool isAlive = !Runner.IsDead,
            isCarried = Game.IsResurrecting;
        if (_wasJumping && !Runner.IsJumping && isAlive && !isCarried)
            Again(_land);
        if (!_wasStumbling && Runner.IsStumbling && isAlive)
            Again(_stumble);
        // A runner who died in a jump must not land as the next run begins.
        (_wasJumping, _wasStumbling) = (Runner.IsJumping && isAlive, Runner.IsStumbling);
        bool isGuarded = isAlive && Runner.HasInvincibility;
        Runner.SetTint(isGuarded && Shines(Runner.InvincibilityTimeLeft) ? _golden : LightOnRunner());
        ShowPower(_shield, isGuarded && !Runner.HasBoost && !isCarried, Runner.InvincibilityTimeLeft);
        ShowPower(_magnet, isAlive && Runner.HasVacuum, Runner.VacuumTimeLeft);
        Show(_boost, isAlive && Runner.HasBoost && Runner.BoostDistanceLeft > ZP1_CharacterPlayer.kPlayerBoostSlowdownDistance);
        Surround(_shield);
        Surround(_boost);
        Carry(isCarried ? 1 - MathF.Min(1, Game.TimeSinceResurrectStart / Carries) : 0);
        Flap(isAlive, isCarried);
    }

    /// <summary>Moves a bubble to the runner's body, which leans to the side to which he steers.</summary>
    void Surround(SceneObject? bubble)
    {
        if (bubble is { Active: true } && Spine is { } spine)
            bubble.LocalPosition = new(Object.ToLocal(spine.Position).X, 0, 0);
    }

    Color LightOnRunner()
    {
        float byFire =
            Runner is { IsDead: true, DeathType: ZP1_CharacterPlayer.DeathTypes.kDeathTypeBurnt } ? 1
            : Game.IsIntroScene ? (Daylight - Runner.Position.Z) / (Daylight - Waits)
            : 0;
        return Color.Lerp(Color.White, _byFire, byFire);
    }

    void Flap(bool isAlive, bool isCarried)
    {
        bool hasWings = isAlive && (isCarried || Runner.HasAngelWings);
        _unfolded = hasWings ? MathF.Min(1, _unfolded + Time.Delta / Unfolds) : 0;
        Show(_wings, hasWings && (isCarried || !Runner.IsSliding && (Runner.AreWingsPermanent || Shines(Runner.AngelWingsTimeLeft))));
        if (_wings is not { Active: true })
            return;
        if (Spine is { } spine)
            _wings.Place(spine.ToWorld(_back), spine.Rotation);
        _wings.LocalScale = new(MathF.Sin(_unfolded * 2) / MathF.Sin(2));
        float angle = float.Lerp(Folded, MathF.Sin(_time * FlapRate * MathF.Tau) * FlapAngle, _unfolded);
        for (int i = 0; i < _wings.Children.Count; i++)
            _wings.Children[i].LocalAngles = new(0, 0, i == 0 ? angle : -angle);
    }

    /// <summary>Wings carry a revived runner down onto the road.</summary>
    void Carry(float left)
    {
        float above = CarriedFrom * left * left;
        if (above == _above || Runner.CharacterModel is not { } model)
            return;
        _above = above;
        model.LocalPosition = new(0, above, 0);
        if (above == 0)
            Again(_land);
    }

    /// <summary>Hides a blinking power by its size: switched off and on, its light would begin anew each time and never be seen.</summary>
    void ShowPower(SceneObject? power, bool works, float left)
    {
        Show(power, works);
        if (power is not null)
            power.LocalScale = Shines(left) ? Vector3.One : default;
    }

    /// <summary>
    /// A power that ends soon blinks. While the run is held it stays lit, or a pause between two blinks would look like its end.
    /// </summary>
    bool Shines(float left) => left > BlinkTime || Game.IsHeld || MathF.Sin(left * Blinks * MathF.Tau) > -0.3f;

    internal static void Show(SceneObject? thing, bool shows)
    {
        if (thing is not null)
            thing.Active = shows;
    }
}
