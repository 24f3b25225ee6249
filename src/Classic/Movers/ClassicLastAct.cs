using Death = Zephyrine.ZP1_CharacterPlayer.DeathTypes;

namespace Zephyrine;

/// <summary>Shows how the classic runner ends: quickly, and as a joke.</summary>
[Order(60)]
public sealed class ClassicLastAct : Component
{
    const float HopSeconds = 0.5f,
        HopHeight = 0.9f,
        HopReach = 1.4f,
        Trousers = 0.5f;

    /// <summary>Seconds for which the runner sticks to what he ran into, and metres a second squared at which he then falls.</summary>
    const float Sticks = 0.2f,
        Pull = 40;

    /// <summary>
    /// A runner who bounces off spins round within so many seconds, and lies on his back so many metres before the obstacle.
    /// </summary>
    const float Spins = 0.26f,
        Rebound = 1.5f;

    /// <summary>Units a second by which the runner is moved to the middle of the road, clear of its walls and torches.</summary>
    const float RoomSpeed = 60;

    /// <summary>
    /// Units a second by which the beasts pull the runner back onto the road from over a gap, and for how many seconds at most.
    /// </summary>
    const float PullSpeed = 260,
        PullTime = 0.25f;

    /// <summary>
    /// The places to which the runner may be flung from an obstacle beside the road, in metres: backwards first, then aside or on, and only
    /// then farther.
    /// </summary>
    static readonly Vector3[] _flings =
    [
        .. from far in (float[])[Rebound, 2 * Rebound, 3 * Rebound]
        from turn in (float[])[0, 45, -45, 90, -90, 135, -135, 180]
        select Vector3.Transform(new(0, 0, -far), Space.FromAngles(0, turn, 0)),
    ];

    /// <summary>
    /// A runner whom a beast holds by one foot: degrees of his swing to each side, its speed, and degrees by which he hangs away from the
    /// beast's arm and from its face.
    /// </summary>
    const float Swing = 5,
        SwingRate = 11,
        OffArm = 24,
        OffFace = 11;

    /// <summary>The middle of the fist, seen from the beast's wrist.</summary>
    static readonly Vector3 _fist = new(0, -0.19f, 0.1f);

    /// <summary>
    /// A runner in the river: seconds under water and on the way up, how deep his feet are then and later, and how he bobs and leans back.
    /// </summary>
    const float Under = 0.1f,
        Rises = 0.16f,
        Deep = 1.7f,
        Afloat = 0.8f,
        Bob = 0.08f,
        BobRate = 9,
        Leans = 24;

    const int MostStepsBack = 16,
        MetresToEye = 3;
    const float StepBack = 0.3f,
        BesideRoad = 1.2f;

    const float StarsAbove = 0.4f,
        StarsTurn = 260;

    [Live]
    public ZP1_GameController Game = null!;

    SceneObject? _splash,
        _fire,
        _crash,
        _stars,
        _ripples,
        _caught;

    /// <summary>The beast's paw that holds the runner, or else his own head.</summary>
    SceneObject? _bone;

    /// <summary>The foot by which a beast holds the runner, and the limbs that he cannot kick with meanwhile.</summary>
    SceneObject? _foot;
    SceneObject?[] _still = [];
    float _dead,
        _wet;
    bool _isInRiver;

    /// <summary>From the runner's place to where he sticks, and to where he is flung from there.</summary>
    Vector3 _hit,
        _fling;

    ZP1_CharacterPlayer Runner => Game.GamePlayer;

    protected override void Created()
    {
        SceneObject? Make(string name) => ClassicPowerShow.Make(name, Object);
        (_splash, _fire, _crash, _caught) = (Make("splash"), Make("fire"), Make("crash"), Make("stumble"));
        (_stars, _ripples) = (Make("stars"), Make("ripples"));
    }

    protected override void LateUpdate()
    {
        if (Runner.CharacterModel is not { } model)
            return;
        if (!Runner.IsDead)
        {
            if (_dead > 0)
                (model.LocalPosition, model.LocalAngles) = (default, default);
            _dead = 0;
            _wet = 0;
            _isInRiver = false;
            ClassicPowerShow.Show(_stars, false);
            ClassicPowerShow.Show(_ripples, false);
            return;
        }
        bool isFirst = _dead == 0;
        if (isFirst)
        {
            _bone =
                Runner.DeathType == Death.kDeathTypeEaten
                    ? Game.Enemies.FirstOrDefault()?.Object.Find("Bone_R_Paw")
                    : model.Find("Bone Head");
            _foot = model.Find("Bone R Foot");
            _still = [model.Find("Bone R Thigh"), model.Find("Bone R Calf"), _foot, model.Find("Bone R UpperArm")];
        }
        _dead += Time.Delta;
        MakeRoom();
        switch (Runner.DeathType)
        {
            case Death.kDeathTypeEaten:
                Begin(_caught);
                Dangle(model);
                break;
            case Death.kDeathTypeBurnt:
                Begin(_fire);
                Hop(model, MathF.Min(1, _dead / HopSeconds));
                break;
            case Death.kDeathTypeFall:
                if (isFirst)
                    FallIn(model);
                Swim(model);
                break;
            default:
                Begin(_crash);
                if (isFirst)
                    (_hit, _fling) = (new(0, 0, -DepthInWall()), Array.Find(_flings, IsInSight));
                Crash(model);
                break;
        }

        void Begin(SceneObject? effect)
        {
            if (isFirst)
                ClassicPowerShow.Again(effect);
        }
    }

    /// <summary>Moves the runner away from the road's edge, where he would hang or lie in the stone.</summary>
    void MakeRoom()
    {
        if (Runner.DeathType == Death.kDeathTypeEaten && _dead < PullTime && !IsAtRoad(Runner.Object.Position))
            Runner.Position -= Runner.Forward * PullSpeed * Time.Delta;
        if (
            Runner.IsFalling
            || !Runner.IsOverGround
            || Runner.DeathType != Death.kDeathTypeEaten && _dead < Sticks
            || Game.NearestElement is { Obstacles: ObstacleType.kObstacleNarrow }
        )
            return;
        float aside = Vector3.Dot(Runner.Position, Runner.Right) - ClassicChasers.MiddleOfRoad(Runner);
        Runner.Position += Runner.Right * (Space.MoveTowards(aside, 0, RoomSpeed * Time.Delta) - aside);
    }

    /// <summary>The first beast holds the runner up by one foot, while he kicks.</summary>
    void Dangle(SceneObject model)
    {
        if (_bone is null || _foot is null || _dead < ClassicChasers.LeapTime)
            return;
        // The runner's weight stretches the leg that is held, and the arm on its side would reach into the beast's mouth.
        foreach (var limb in _still)
            limb?.LocalRotation = Quaternion.Identity;
        model.LocalAngles = new(-OffArm, 180, 180 + OffFace + Swing * MathF.Sin(_dead * SwingRate));
        model.Position += _bone.ToWorld(_fist) - _foot.Position;
    }

    /// <summary>The runner leaps out of the fire, but his trousers burn on.</summary>
    void Hop(SceneObject model, float share)
    {
        model.LocalPosition = new(0, HopHeight * 4 * share * (1 - share), HopReach * share);
        model.LocalAngles = new(0, 150 * share, 0);
        if (_fire is not null)
            _fire.LocalPosition = model.LocalPosition + new Vector3(0, Trousers, 0);
    }

    /// <summary>The runner bounces off: on the road he lies down, beside it he falls into the river.</summary>
    void Crash(SceneObject model)
    {
        if (_isInRiver)
        {
            Swim(model);
            return;
        }
        float since = MathF.Max(0, _dead - Sticks);
        if (!Runner.IsFalling && Runner.IsOverGround)
        {
            float share = MathF.Min(1, since / Spins);
            (model.LocalPosition, model.LocalAngles) = (new(0, 0, -Rebound * share), new(0, 180 * share, 0));
        }
        else
        {
            model.LocalPosition = Vector3.Lerp(_hit, _fling, MathF.Min(1, since / Spins)) - new Vector3(0, Pull / 2 * since * since, 0);
            if (model.Position.Y <= ClassicScene.WaterHeight)
            {
                ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.splash);
                FallIn(model);
            }
        }
        ClassicPowerShow.Show(_stars, since > 0 && !_isInRiver);
        if (_stars is null || _bone is null)
            return;
        _stars.Position = _bone.Position + new Vector3(0, StarsAbove, 0);
        _stars.LocalAngles = new(0, _dead * StarsTurn, 0);
    }

    /// <summary>Metres by which the runner's last step has carried him into the wall of a ledge.</summary>
    float DepthInWall()
    {
        const float chest = 0.3f,
            step = 0.05f;
        float depth = 0;
        if (Runner.DeathType == Death.kDeathTypeLedge)
            while (depth < Rebound && IsAtRoad(Runner.Object.Position + Runner.Forward * (chest - depth)))
                depth += step;
        return depth;
    }

    /// <summary>
    /// Whether the camera sees the runner if he is flung there into the river: the road, or something beside it, may hide him.
    /// </summary>
    bool IsInSight(Vector3 fling)
    {
        const int steps = 24;
        const float walls = 0.4f,
            body = 3;
        var river = Runner.Object.ToWorld(fling) with { Y = ClassicScene.WaterHeight };
        var eye = Game.MainCamera.EyeOver(river * ZP1_MovingObject.UnitsPerMetre, ZP1_GameCamera.EndView) / ZP1_MovingObject.UnitsPerMetre;
        for (int i = 0; i < steps; i++)
        {
            var at = Vector3.Lerp(river, eye, (float)i / steps);
            if (
                at.Y < Runner.GroundHeight / ZP1_MovingObject.UnitsPerMetre + walls && IsAtRoad(at)
                || ZP1_SceneryManager.Instance?.GetSceneryElementIntersectingSphere(at * ZP1_MovingObject.UnitsPerMetre, body) is not null
            )
                return false;
        }
        return true;
    }

    void FallIn(SceneObject model)
    {
        _isInRiver = true;
        // A fast runner falls in under the road behind the gap, where he would not be seen: move him back.
        for (int i = 0; i < MostStepsBack && IsAtRoad(model.Position + Runner.Forward); i++)
            model.Position -= Runner.Forward * StepBack;
        // Right beside the road its wall or its plants would hide the runner: move him away from it.
        foreach (var side in (Vector3[])[Runner.Right, -Runner.Right])
            for (int i = 0; i < MostStepsBack && IsBesideRoad(model.Position, side); i++)
            {
                model.Position -= side * StepBack;
                Game.PathRoot!.ClearShore();
                foreach (var way in PathShapes.Sides)
                    Game.PathRoot.GetPath(way)?.ClearShore();
            }
        if (Runner.DeathType == Death.kDeathTypeFall)
            ClearRocks(model.Position with { Y = ClassicScene.WaterHeight + 1 });
        if (_splash is not null)
            _splash.Position = model.Position with { Y = ClassicScene.WaterHeight };
        ClassicPowerShow.Again(_splash);
    }

    /// <summary>Hides rocks between the runner and the camera, which is low over the river: they would fill the picture.</summary>
    void ClearRocks(Vector3 place)
    {
        const float radius = 3;
        for (int back = 0; back <= MetresToEye; back++, place -= Runner.Forward)
            if (
                ZP1_SceneryManager.Instance?.GetSceneryElementIntersectingSphere(place * ZP1_MovingObject.UnitsPerMetre, radius) is
                { Type: not SceneryType.kSceneryTypeTree } rock
            )
                rock.Object.Active = false;
    }

    /// <summary>
    /// Whether the road beside a place hides the runner. After a slip the camera is low over the river, so a road that ends shortly before
    /// him counts, too.
    /// </summary>
    bool IsBesideRoad(Vector3 place, Vector3 side)
    {
        int metres = Runner.DeathType == Death.kDeathTypeFall ? MetresToEye : 0;
        for (int back = 0; back <= metres; back++, place -= Runner.Forward)
            if (IsAtRoad(place + side * BesideRoad) && (back == 0 || !IsAtRoad(place)))
                return true;
        return false;
    }

    /// <summary>Whether there is road at a place, above it or below it.</summary>
    bool IsAtRoad(Vector3 place) => Game.PathRoot!.IsRoad(ZP1_MovingObject.Flat(place) * ZP1_MovingObject.UnitsPerMetre);

    /// <summary>The runner goes under, and comes up again with his face to the camera.</summary>
    void Swim(SceneObject model)
    {
        bool wasUnder = _wet <= Under;
        _wet += Time.Delta;
        Runner.SetVisibility(_wet > Under);
        if (wasUnder && _wet > Under)
            Runner.Play("Flail");
        float up = Math.Clamp((_wet - Under) / Rises, 0, 1);
        model.Position = model.Position with
        {
            Y = ClassicScene.WaterHeight - float.Lerp(Deep, Afloat, up) + Bob * MathF.Sin(_wet * BobRate),
        };
        model.LocalAngles = new(-Leans, 180, 0);
        ClassicPowerShow.Show(_ripples, up > 0);
        if (_ripples is not null)
            _ripples.Position = model.Position with { Y = 0 };
    }
}
