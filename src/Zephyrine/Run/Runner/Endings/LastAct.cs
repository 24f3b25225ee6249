/*
 * Stages the end of a run as a short scene driven by a clock. Begin picks the kind of scene from
 * the way of dying, while Fall picks one when the ground is gone and then also drives it. Both go
 * through Open, which freezes the place, the heading and the water level that later paths and
 * camera shots are measured from. Advance adds to the clock and hands over to the method for the
 * kind, until Vanish hides the runner and only props play on. End removes the props and returns to
 * None; until then a scene that the camera watches keeps Begin from starting another.
 */
namespace Zephyrine;

/// <summary>The second in which a run ends, played as a joke: what becomes of the runner, and what stays behind of him.</summary>
public sealed class LastAct(ZPRunnerPawn runner)
{
    /// <summary>Where a beast of the pack wears a hat.</summary>
    public const string BeastsHat = "Hat of a beast";

    /// <summary>How the camera watches: where it stands and what it looks at, seen from the place where the run ended.</summary>
    readonly record struct Shot(Vector3 Place, Vector3 Aim);

    /// <summary>
    /// The order counts: IsOn takes all after Feast as worth watching, and CameraAim takes Fall and
    /// all after it as falls to follow with the eye.
    /// </summary>
    enum Kind
    {
        None,
        Feast,
        Burn,
        Sink,
        Crash,
        Fall,
        Plunge,
    }

    /// <summary>
    /// None and Feast have no shot, so looking one up for them throws; CameraPlace and CameraAim
    /// may be read only while IsOn holds.
    /// </summary>
    static readonly Dictionary<Kind, Shot> _shots = new()
    {
        [Kind.Burn] = new(new(1.1f, 1.5f, -5), new(0, 0.75f, -1)),
        [Kind.Sink] = new(new(2.5f, 2, -2.2f), new(0, -0.5f, 1.9f)),
        [Kind.Crash] = new(new(2.3f, 1.9f, -3.3f), new(0, 0.75f, -0.4f)),
        [Kind.Fall] = new(new(0.4f, 4.3f, -0.4f), new(0, 0.3f, 1.2f)),
        [Kind.Plunge] = new(new(5, 3.3f, 1.6f), new(0, 0.3f, 1.2f)),
    };

    // On fire: back onto the road in two hops, a moment of dignity, and only the eyes are left.
    const float HopTime = 0.23f,
        HopsEnd = 2 * HopTime,
        HopHeight = 0.55f,
        WayBack = -1.7f,
        Vanishes = 0.84f,
        BlinkEvery = 0.33f,
        BlinkTime = 0.07f,
        EyesBeforeSmoke = 0.5f;
    static readonly Color _soot = new(0.3f, 0.25f, 0.26f);
    static readonly Vector3 _eyesInHead = new(0, 0.21f, 0.215f);

    // Into water: a last leap ahead, and the hat comes up alone.
    const float SinkTime = 0.3f,
        LeapAhead = 1.9f,
        LeapHeight = 1.6f,
        Under = 0.5f,
        HatRises = 0.22f;

    // Against something hard, which keeps his shape: the hat flies off and comes down on its owner's face, who sees things by then.
    const float LiesDown = 0.68f,
        AboveFace = 0.42f,
        HatOnFace = 0.34f;

    // Over the brink: he stands in the air until he notices, and only the hat takes its time on the way down.
    const float HangTime = 0.34f,
        StopsWithin = 1.3f,
        StopsAt = 7,
        FallDepth = 5.5f,
        FallTime = 0.5f;

    // Caught: what he had on his head now suits a beast.
    const float HatLeaves = 0.2f,
        HatArrives = 0.6f,
        HatArc = 0.8f,
        HatOnBeast = 1.45f;

    /// <summary>
    /// Holds what Bring and LoseHat hand out, the runner's own hat included, so that End can
    /// destroy it.
    /// </summary>
    readonly List<SceneObject> _props = [];
    readonly Imprint _imprint = new();
    Kind _kind;
    SceneObject? _eyes,
        _vision,
        _beast;
    LostHat? _hat;
    /// <summary>
    /// Place and heading are those at the opening, so the paths do not shift while the model itself
    /// moves and turns.
    /// </summary>
    Vector3 _place,
        _hatFrom;
    Quaternion _turn;
    /// <summary>
    /// Seconds since Open, and the height of the water, which is negative infinity where there is
    /// none.
    /// </summary>
    float _time,
        _water;
    /// <summary>
    /// Set by Vanish. From then on the model is left alone and CameraAim rests on a fixed spot
    /// instead of his feet.
    /// </summary>
    bool _isGone;

    /// <summary>Has something to show that the camera should watch.</summary>
    public bool IsOn => _kind > Kind.Feast;
    /// <summary>
    /// The height is replaced by one counted from Level, so for a plunge the camera stands 3.3
    /// above the water, however high the brink is.
    /// </summary>
    public Vector3 CameraPlace => ToWorld(_shots[_kind].Place) with { Y = Level + _shots[_kind].Place.Y };
    public Vector3 CameraAim =>
        _kind >= Kind.Fall && !_isGone
            ? runner.Body.FeetPosition + new Vector3(0, _shots[_kind].Aim.Y, 0)
            : ToWorld(_shots[_kind].Aim) with
            {
                Y = Level + _shots[_kind].Aim.Y,
            };

    /// <summary>What the picture closes in on.</summary>
    public Vector3 Middle =>
        _kind switch
        {
            Kind.Sink or Kind.Plunge => Splash,
            Kind.Burn when _eyes.Live() is { } eyes => eyes.Position,
            Kind.Fall when _hat.Live() is { } hat => hat.Object.Position,
            _ => runner.Body.ModelHead.Live()?.Position ?? runner.Object.Position,
        };

    /// <summary>Whoever falls into deep water is watched from the water.</summary>
    float Level => _kind == Kind.Plunge ? _water : _place.Y;
    /// <summary>
    /// The same distance ahead that Sink or Drop carries him, so splash and hat appear where he
    /// went in.
    /// </summary>
    Vector3 Splash => Ahead(_kind == Kind.Sink ? LeapAhead : StopsWithin) with { Y = _water };

    /// <summary>A runner near one side is watched from the other.</summary>
    Vector3 ToWorld(Vector3 local) => _place + Vector3.Transform(runner.PlayerXOffset > 0 ? local with { X = -local.X } : local, _turn);

    Vector3 Ahead(float metres) => _place + Vector3.Transform(new(0, 0, metres), _turn);

    /// <summary>
    /// Deaths without a case leave the kind as it was; after None, Advance then does nothing and
    /// the camera has nothing to watch.
    /// </summary>
    public void Begin(DeathTypes death)
    {
        // It began when the ground ended.
        if (IsOn || runner.PreviousState != ZPRunnerPawn.StateType.Running)
            return;
        switch (death)
        {
            case DeathTypes.Eaten:
                Open(Kind.Feast);
                // Without a chaser or a place for the hat this stays null, and PassHatOn leaves
                // the hat on the runner.
                _beast = runner.TheGame.Stage.TheChaser?.ModelObject.Live()?.Find(BeastsHat);
                break;
            case DeathTypes.Fire:
                Open(Kind.Burn);
                _eyes = Bring("Eyes", runner.Body.ModelHead.Live(), _eyesInHead);
                break;
            case DeathTypes.WaterLeft or DeathTypes.WaterRight:
                Open(Kind.Sink);
                // Sink's arc and the splash are reckoned from this height, so it must be finite;
                // without known water the surface is taken to lie 1 below him.
                if (_water == float.NegativeInfinity)
                    _water = _place.Y - 1;
                break;
            case DeathTypes.SceneryRock or DeathTypes.SceneryTree or DeathTypes.Wheel:
                Open(Kind.Crash);
                if (runner.CurrentTrackPiece is { } piece)
                    _imprint.Break(piece, runner.Object);
                bool isTree = death == DeathTypes.SceneryTree;
                if (isTree)
                    Flourish.Show("Leaves", _place, _turn);
                // Brought without a carrier and kept inactive, until SeeThings shows it over his
                // head.
                _vision = Bring(isTree ? "Birds" : "Stars", null, default);
                if (_vision is not null)
                    _vision.Active = false;
                if (LoseHat() is { } hat)
                    (hat.Speed, hat.Tumble, hat.Ground) = (
                        Vector3.Transform(new(0, 4.1f, -1.5f), _turn),
                        new(-500, 90, 0),
                        _place.Y + HatOnFace
                    );
                break;
        }
    }

    /// <summary>Nothing is under the runner any more, and nothing will save him.</summary>
    public void Fall(float dt)
    {
        // Only the first call opens a scene; later ones just let time pass. As this calls Advance
        // itself, calling both in one frame would run the clock twice.
        if (!IsOn)
        {
            // With no track piece at all the pattern fails too, and he falls dry.
            Open(runner.CurrentTrackPiece is { WaterLevel: > float.NegativeInfinity } ? Kind.Plunge : Kind.Fall);
            runner.Body.PlayAnimation(CoreAnims.DeathFall);
        }
        Advance(dt);
    }

    /// <summary>
    /// Clock and _isGone start afresh, but props of an earlier scene stay until End. The height
    /// comes from CurrentPosition, the rest of the place from the object.
    /// </summary>
    void Open(Kind kind)
    {
        (_kind, _place, _turn, _time, _isGone) = (
            kind,
            runner.Object.Position with
            {
                Y = runner.CurrentPosition.Y,
            },
            runner.Object.Rotation,
            0,
            false
        );
        _water = runner.CurrentTrackPiece?.WaterLevel ?? float.NegativeInfinity;
    }

    /// <summary>
    /// Null if he has no hat to take, so each caller has to check.
    /// </summary>
    LostHat? LoseHat()
    {
        if (runner.Body.TakeHat() is not { } hat)
            return null;
        _props.Add(hat);
        return _hat = hat.Add<LostHat>();
    }

    /// <summary>
    /// Null when the effect cannot be loaded; the scene then plays without it. The place is
    /// relative to the carrier, if there is one.
    /// </summary>
    SceneObject? Bring(string name, SceneObject? carrier, Vector3 place)
    {
        if (Resources.Load<SceneObject>("Effects/" + name) is not { } template)
            return null;
        var prop = SceneObject.Instantiate(template, carrier);
        prop.LocalPosition = place;
        _props.Add(prop);
        return prop;
    }

    public void Advance(float dt)
    {
        if (_kind == Kind.None || runner.ModelObject.Live() is not { } model)
            return;
        // The clock before and after this step lets the scenes do a thing once, in the step that
        // crosses its moment: at 0.46, a step from 0.45 to 0.47 does it and the next one does not.
        float before = _time;
        _time += dt;
        switch (_kind)
        {
            case Kind.Feast:
                PassHatOn(before);
                break;
            case Kind.Burn:
                Burn(model, before);
                break;
            case Kind.Sink:
                Sink(model, before);
                break;
            case Kind.Crash:
                SeeThings();
                break;
            default:
                Drop(model, before);
                break;
        }
    }

    void PassHatOn(float before)
    {
        if (_beast.Live() is not { } beast || _time < HatLeaves)
            return;
        // The hat's own component is switched off, because from here on its place is set in each
        // step.
        if (before < HatLeaves && LoseHat() is { } lost)
            (lost.IsEnabled, _hatFrom) = (false, lost.Object.Position);
        if (_hat.Live() is not { } hat)
            return;
        // From 0 at 0.2 s to 1 at 0.6 s. Halfway, at 0.4 s, the arc lifts the hat by 0.8 * 4 * 0.5
        // * 0.5 = 0.8. At 1 the lift is gone and the hat keeps following the beast.
        float way = MathF.Min(1, (_time - HatLeaves) / (HatArrives - HatLeaves));
        hat.Object.Place(
            Vector3.Lerp(_hatFrom, beast.Position, way) + new Vector3(0, HatArc * 4 * way * (1 - way), 0),
            beast.Rotation * Space.FromAngles(0, 360 * way, 0)
        );
        hat.Object.LocalScale = new(Space.Lerp(1, HatOnBeast, way));
    }

    void Burn(SceneObject model, float before)
    {
        // Shut for the last 0.07 s of every 0.33 s. This stands before the check of _isGone, since
        // the eyes go on blinking without him.
        if (_eyes.Live() is { } eyes)
            eyes.LocalScale = new(1, _time % BlinkEvery > BlinkEvery - BlinkTime ? 0.1f : 1, 1);
        if (_isGone)
            return;
        runner.Body.SetColor(_soot);
        // The sine is zero at 0.23 s and 0.46 s, which makes two hops with their tops at 0.115 s
        // and 0.345 s. Once the way is done the height is held at 0, or he would go on hopping.
        float way = MathF.Min(1, _time / HopsEnd);
        model.Position =
            Ahead(way * WayBack) + new Vector3(0, way < 1 ? HopHeight * MathF.Abs(MathF.Sin(_time / HopTime * MathF.PI)) : 0, 0);
        model.LocalRotation = Quaternion.Slerp(model.LocalRotation, Space.FromAngles(0, 180, 0), 0.25f);
        if (before < HopsEnd && way >= 1)
            runner.Body.PlayAnimation(CoreAnims.IdleAlt3);
        if (_time < Vanishes)
            return;
        // The eyes hang on his head, so they are let go before Vanish hides him. They end up 2.2
        // behind the start at their old height, facing back to the camera.
        if (_eyes.Live() is { } left)
        {
            left.SetParent(null);
            left.Place(Ahead(WayBack - EyesBeforeSmoke) with { Y = left.Position.Y }, _turn * Space.FromAngles(0, 180, 0));
        }
        Vanish("Smoke", model.Position);
    }

    void Sink(SceneObject model, float before)
    {
        if (_isGone)
            RaiseHat(before, SinkTime + HatRises);
        else if (_time >= SinkTime)
            GoUnder();
        else
        {
            float way = _time / SinkTime;
            // At the end of the leap the height is water level less 0.5, whatever the drop. With
            // water 1 below him it runs 1.6 * way - 3.1 * way * way, which gives -1.5 at way 1.
            model.Position =
                Ahead(LeapAhead * way) + new Vector3(0, LeapHeight * way - (LeapHeight + _place.Y - _water + Under) * way * way, 0);
        }
    }

    void SeeThings()
    {
        // The head is followed in each step, as the body may still be moving; the offset points
        // straight up in the world, not out of the tilted head.
        if (_time < LiesDown || _vision.Live() is not { } vision || runner.Body.ModelHead.Live() is not { } head)
            return;
        vision.Active = true;
        vision.Position = head.Position + new Vector3(0, AboveFace, 0);
    }

    void Drop(SceneObject model, float before)
    {
        bool isWet = _kind == Kind.Plunge;
        if (_isGone)
        {
            if (isWet)
                RaiseHat(before, HangTime + FallTime + HatRises);
            return;
        }
        // Stays 0 until 0.34 s and reaches 1 at 0.84 s. Squared below, it makes him fall ever
        // faster: at 0.59 s it is 0.5, a quarter of the depth.
        float drop = MathF.Max(0, _time - HangTime) / FallTime;
        float depth = isWet ? _place.Y - _water + Under : FallDepth;
        // The way out slows down by itself: when he begins to fall he has covered about 91 percent
        // of it, some 1.2 of 1.3.
        model.Position = Ahead(StopsWithin * (1 - MathF.Exp(-StopsAt * _time))) - new Vector3(0, depth * drop * drop, 0);
        // First he looks round, then he lies on his back and looks up.
        model.Rotation = Quaternion.Slerp(
            model.Rotation,
            _turn * Space.FromAngles(0, 180, 0) * Space.FromAngles(drop > 0 && !isWet ? -65 : 0, 0, 0),
            0.2f
        );
        // In a plunge he keeps the hat until GoUnder takes it.
        if (!isWet && before < HangTime && drop > 0 && LoseHat() is { } hat)
            (hat.Speed, hat.Tumble, hat.Weight) = (new(0, 0.6f, 0), new(30, 140, 50), 0.2f);
        if (drop < 1)
            return;
        if (isWet)
            GoUnder();
        else
            Vanish("Cloud", model.Position);
    }

    /// <summary>
    /// The hat is only hidden, not destroyed, because RaiseHat brings the same one up again.
    /// </summary>
    void GoUnder()
    {
        if (LoseHat() is { } hat)
            hat.Object.Active = false;
        runner.Audio.PlayFX(AudioManager.Effects.splash);
        Vanish("Splash", Splash);
    }

    void RaiseHat(float before, float at)
    {
        // Called in each step after he has gone under, but acts only in the one that crosses the
        // given moment.
        if (before >= at || _time < at || _hat.Live() is not { } hat)
            return;
        hat.Object.Place(Splash + new Vector3(0, 0.1f, 0), _turn);
        (hat.Speed, hat.Tumble, hat.Ground, hat.Swims) = (new(0, 4, 0), new(0, 200, 120), _water + 0.05f, true);
        // Shown last, when it already lies at the splash, so that it is not seen where it was
        // hidden.
        hat.Object.Active = true;
    }

    void Vanish(string effect, Vector3 place)
    {
        _isGone = true;
        Flourish.Show(effect, place);
        runner.SetVisible(false);
    }

    /// <summary>
    /// The hat is destroyed with the other props, not given back. The runner's visibility, colour
    /// and pose are not touched here.
    /// </summary>
    public void End()
    {
        foreach (var prop in _props)
            prop.Destroy();
        _props.Clear();
        _imprint.Mend();
        (_kind, _eyes, _vision, _hat, _beast) = (Kind.None, null, null, null, null);
    }
}
