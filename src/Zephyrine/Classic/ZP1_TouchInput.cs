/*
 * Turns tilt, mouse, keys and touches into a sideways offset and into wishes to turn, jump or
 * slide. Each Update smooths the tilt, ages the standing wishes and then, only while a run is in
 * progress, reads keys and touches for new ones. A wish is a public flag with its own age, dropped
 * once it outlives its patience. Turns are checked against the path first, and one asked for where
 * there is none makes the runner stumble.
 */
namespace Zephyrine;

/// <summary>What the player wants from the classic runner. A wish stays for a moment, until the runner can do it.</summary>
[Order(-50)]
public sealed class ZP1_TouchInput : Component
{
    const string SensitivityKey = "ZP Sensitivity";
    /// <summary>
    /// In seconds: a turn is remembered twice as long as a jump or slide.
    /// </summary>
    const float TurnPatience = 1,
        Patience = 0.5f;

    /// <summary>Share of a high window that a short swipe takes at middle sensitivity; thresholds were made for one of this height.</summary>
    const float ShortSwipe = 44,
        WindowHeight = 1100;
    /// <summary>
    /// Full offset is reached at a tilt of 1 / 10.125, about 0.1; beyond that it stays at 7.
    /// </summary>
    const float FullOffset = 7,
        TiltShare = 10.125f,
        TiltGlide = 1f / 6,
        SearchRadius = 88;
    const float TimeForSecondTap = 0.25f,
        TapRest = 0.1f;

    static readonly PerGame<ZP1_TouchInput?> _instance = new();
    public static ZP1_TouchInput? Instance => _instance.Value;

    [Live]
    public bool JustTurned,
        ShouldTurnLeft,
        ShouldTurnRight,
        ShouldJump,
        ShouldSlide;

    [Live]
    public float TimeSinceShouldTurn,
        TimeSinceLastTurn,
        TimeSinceShouldJump,
        TimeSinceShouldSlide;

    readonly PointerLean _pointer = new();
    /// <summary>
    /// Cleared once a swipe has counted, so a touch gives one wish at most until a new one begins.
    /// </summary>
    bool _isSwiping;
    Vector2 _from;
    /// <summary>
    /// The first two are seconds left, running below zero; only whether they are above it matters.
    /// </summary>
    float _secondTap,
        _tapRest,
        _tilt;

    public float Sensitivity
    {
        get;
        set { World.Current.Settings.Set(SensitivityKey, field = value); }
    }

    protected override void Created()
    {
        _instance.Value = this;
        // Goes through the setter, so the value read, or the default 0.5, is written back to the
        // settings.
        Sensitivity = World.Current.Settings.Float(SensitivityKey, 0.5f);
    }

    static ZP1_GameController Game => ZP1_GameController.SharedInstance!;
    static ZP1_CharacterPlayer Player => ZP1_CharacterPlayer.Instance!;

    public void Reset()
    {
        (JustTurned, ShouldTurnLeft, ShouldTurnRight, ShouldJump, ShouldSlide) = (false, false, false, false, false);
        (TimeSinceShouldTurn, TimeSinceLastTurn, TimeSinceShouldJump, TimeSinceShouldSlide) = (0, 0, 0, 0);
    }

    protected override void Update()
    {
        float tilt = Input.Tilt.X;
        // The pointer's reading is divided back into the measure of a tilt, and the real tilt
        // serves when there is none. Each update closes a sixth of the gap: from 0 towards 0.06
        // the first step gives 0.01.
        _tilt += ((_pointer.Read(tilt * TiltShare) is { } aside ? aside / TiltShare : tilt) - _tilt) * TiltGlide;
        if (Game.IsIntroScene)
        {
            // Where the mouse was left in the menu says nothing.
            _pointer.Reset(forget: true);
            return;
        }
        // During a stumble the offset set by Bump must last, so the tilt may not overwrite it.
        // Otherwise a tilt of 0.05 gives about -3.5.
        if (!Player.IsStumbling && !Player.StumbleAfterDelay)
            Player.PlayerXOffset = -FullOffset * MathF.Sign(_tilt) * MathF.Min(MathF.Abs(_tilt) * TiltShare, 1);
        // Comes before the input, so a wish made in this update starts at age 0.
        Age();
        if (Game is { IsPaused: true } or { IsGameStarted: false } or { IsGameOver: true })
            return;
        Keys();
        Touches();
    }

    void Age()
    {
        // The age grows only while a wish stands, because the second half of the condition is
        // skipped otherwise.
        if ((ShouldTurnLeft || ShouldTurnRight) && (TimeSinceShouldTurn += Time.Delta) > TurnPatience)
            (ShouldTurnLeft, ShouldTurnRight, TimeSinceShouldTurn) = (false, false, 0);
        if (ShouldJump && (TimeSinceShouldJump += Time.Delta) > Patience)
            (ShouldJump, TimeSinceShouldJump) = (false, 0);
        if (ShouldSlide && (TimeSinceShouldSlide += Time.Delta) > Patience)
            (ShouldSlide, TimeSinceShouldSlide) = (false, 0);
        _secondTap -= Time.Delta;
        _tapRest -= Time.Delta;
    }

    void Keys()
    {
        if (Input.IsPressed(Key.Up) || Input.IsPressed(Key.W) || Input.IsPressed(Key.CrossUp) || Input.IsPressed(Key.PadDown))
            WantJump();
        if (Input.IsPressed(Key.Down) || Input.IsPressed(Key.S) || Input.IsPressed(Key.CrossDown))
            WantSlide();
        // A key press has no length that could still grow, so it counts as a long swipe and is
        // decided at once.
        if (Input.IsPressed(Key.Left) || Input.IsPressed(Key.CrossLeft))
            WantTurn(-1, isLong: true);
        if (Input.IsPressed(Key.Right) || Input.IsPressed(Key.CrossRight))
            WantTurn(1, isLong: true);
        if (Input.IsPressed(Key.Space) || Input.IsPressed(Key.PadLeft))
            Game.Powers.UseAngelWings();
    }

    void Touches()
    {
        for (int i = 0; i < Input.Touches.Count; i++)
        {
            var touch = Input.Touches[i];
            // Follows the touch with number 0 alone; further fingers and touches already taken are
            // ignored.
            if (touch.IsTaken || touch.Id != 0)
                continue;
            if (touch.Phase == TouchPhase.Began)
                TouchBegan(touch.Position);
            else if (touch.Phase == TouchPhase.Moved)
                TouchMoved(touch.Position);
        }
    }

    void TouchBegan(Vector2 at)
    {
        (_isSwiping, _from) = (true, at);
        // A touch within 0.1 seconds of the last counted tap may start a swipe but is no tap.
        if (_tapRest > 0)
            return;
        if (_secondTap > 0)
            Game.Powers.UseAngelWings();
        // The second tap closes the window instead of renewing it: with taps at 0, 0.2 and 0.35
        // seconds the second uses the wings and the third counts as a first.
        _secondTap = _secondTap > 0 ? 0 : TimeForSecondTap;
        _tapRest = TapRest;
    }

    void TouchMoved(Vector2 to)
    {
        if (!_isSwiping)
            return;
        // Scaled to a window 1100 high: 100 in a window of 2200 become 50, and at middle
        // sensitivity 50 / 1.125 is 44.4, just enough for a short swipe.
        var way = (to - _from) * (WindowHeight / Screen.Current.Window.Y);
        float length = way.Length() / Slowness;
        if (length < ShortSwipe)
            return;
        // A tie counts as upright. A refused turn leaves the swipe open, so that it can grow long;
        // an accepted wish ends it and also keeps it from being the first half of a double tap.
        bool isUpright = MathF.Abs(way.Y) >= MathF.Abs(way.X);
        if (isUpright && way.Y > 0)
            WantJump();
        else if (isUpright)
            WantSlide();
        else if (!WantTurn(MathF.Sign(way.X), length > 2 * ShortSwipe))
            return;
        (_isSwiping, _secondTap) = (false, 0);
    }

    /// <summary>
    /// Runs from 2 at sensitivity 0 through 1.125 at 0.5 to 0.25 at 1. It also scales the search
    /// for a turn, so a higher sensitivity looks less far.
    /// </summary>
    float Slowness => (1 - Sensitivity) * 1.75f + 0.25f;

    public void WantJump() => (ShouldJump, TimeSinceShouldJump) = (true, 0);

    public void WantSlide() => (ShouldSlide, TimeSinceShouldSlide) = (true, 0);

    /// <summary>A turn where there is none ends at the wall. False when it may become clearer what is meant.</summary>
    bool WantTurn(int side, bool isLong)
    {
        var turn = Game.PathRoot?.GetPathElementIfPointOverTurn(Player.GetPosition2D(), SearchRadius * Slowness);
        // Refuses a turn that was already taken, and a short swipe with no turn in reach. A long
        // one without a turn passes.
        if (turn is not null ? turn == Game.LastTurnPathPiece : !isLong)
            return false;
        (ShouldTurnLeft, ShouldTurnRight, TimeSinceShouldTurn) = (side < 0, side > 0, 0);
        // The wish stands either way; only a runner on foot, neither jumping, sliding nor boosted,
        // hits the side.
        if (turn is null && Player is { IsJumping: false, IsSliding: false, HasBoost: false })
            Bump(side);
        return true;
    }

    static void Bump(int side)
    {
        const float walls = 9.5f,
            edge = 15,
            highOrLow = 7.5f;
        // At a ground height of 7.5 or more, up or down, the stumble is stronger and reaches out
        // to 15, without a camera shake. The offset has the opposite sign of the side, so the
        // right gives -15 here and -9.5 between walls.
        if (MathF.Abs(Player.GroundHeight) >= highOrLow)
        {
            Player.Stumble(1);
            Player.PlayerXOffset = -side * edge;
            return;
        }
        Player.Stumble(0.25f);
        ZP1_GameCamera.SharedInstance?.Shake(1, 0.5f, 1, 0.25f);
        Player.PlayerXOffset = -side * walls;
    }
}
