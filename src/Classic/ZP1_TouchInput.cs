using static Zephyrine.ZPPlayerController;

namespace Zephyrine;

/// <summary>What the player wants from the classic runner. A wish stays for a moment, until the runner can do it.</summary>
[Order(-50)]
public sealed class ZP1_TouchInput : Component
{
    const string SensitivityKey = "ZP Sensitivity";
    const float TurnPatience = 1,
        Patience = 0.5f;

    /// <summary>Pixels of a short swipe at middle sensitivity, in a window of this height.</summary>
    const float ShortSwipe = 44,
        WindowHeight = 1100;
    const float FullOffset = 7,
        TiltShare = 10.125f,
        TiltGlide = 1f / 6,
        JoystickOffset = 6;

    /// <summary>How near a corner must be for a swipe, at a slowness of 1, or a key to mean it.</summary>
    const float SwipeRadius = 88,
        KeyRadius = 100;
    const float TimeForSecondTap = 0.25f,
        TapRest = 0.1f;

    static readonly PerGame<ZP1_TouchInput?> _instance = new();
    public static ZP1_TouchInput? Instance => _instance.Value;

    [Live]
    public bool JustTurned,
        ShouldJump,
        ShouldSlide;

    [Live]
    public float TimeSinceLastTurn,
        TimeSinceShouldJump,
        TimeSinceShouldSlide;

    /// <summary>While a side is held, -1 or 1, the runner keeps to it and takes the next corner that leads there.</summary>
    public bool JoystickMode;

    [Live]
    public int joystickPosition;

    /// <summary>Sides to which the player wants to turn, the oldest wish first, and when he asked for each in <see cref="_timeRun"/>.</summary>
    readonly List<(int Side, float Since)> _turns = [];

    /// <summary>The side to which the runner will turn next: -1 is left, 1 is right, 0 none.</summary>
    public int WishedTurn => _turns.Count > 0 ? _turns[0].Side : 0;

    /// <summary>
    /// Seconds in which the runner could turn. Wishes are measured by it, so that a pause just before a corner does not make them too old.
    /// </summary>
    float _timeRun;
    readonly PointerLean _pointer = new();
    bool _isSwiping;
    Vector2 _from;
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
        Sensitivity = World.Current.Settings.Float(SensitivityKey, 0.5f);
    }

    static ZP1_GameController Game => ZP1_GameController.SharedInstance!;
    static ZP1_CharacterPlayer Player => ZP1_CharacterPlayer.Instance!;

    public void Reset()
    {
        _isSwiping = JustTurned = ShouldJump = ShouldSlide = false;
        TimeSinceLastTurn = TimeSinceShouldJump = TimeSinceShouldSlide = joystickPosition = 0;
        _turns.Clear();
    }

    protected override void Update()
    {
        float tilt = Input.Tilt.X;
        _tilt += ((_pointer.Read(tilt * TiltShare) is { } aside ? aside / TiltShare : tilt) - _tilt) * TiltGlide;
        if (Game.IsIntroScene)
        {
            // The pointer's place in the menu must not make the runner lean: wait until it moves.
            _pointer.Reset(forget: true);
            return;
        }
        if (!Player.IsStumbling && !Player.StumbleAfterDelay)
            Player.PlayerXOffset = JoystickMode
                ? -JoystickOffset * joystickPosition
                : -FullOffset * MathF.Sign(_tilt) * MathF.Min(MathF.Abs(_tilt) * TiltShare, 1);
        Age();
        if (Game is { IsPaused: true } or { IsGameStarted: false } or { IsGameOver: true })
            return;
        Keys();
        Touches();
    }

    void Age()
    {
        if (Game is { IsPaused: false, IsInCountdown: false })
            _timeRun += Time.Delta;
        while (_turns.Count > 0 && _timeRun - _turns[0].Since > TurnPatience && !Game.IsTutorialMode)
            _turns.RemoveAt(0);
        Forget(ref ShouldJump, ref TimeSinceShouldJump);
        Forget(ref ShouldSlide, ref TimeSinceShouldSlide);
        _secondTap -= Time.Delta;
        _tapRest -= Time.Delta;

        static void Forget(ref bool wish, ref float age) => wish &= (age += Time.Delta) <= Patience;
    }

    void Keys()
    {
        if (IsAnyPressed(JumpKeys) || Input.IsPressed(Key.W))
            WantJump();
        if (IsAnyPressed(SlideKeys) || Input.IsPressed(Key.S))
            WantSlide();
        if (JoystickMode)
            joystickPosition = Held(Key.Right, Key.CrossRight) - Held(Key.Left, Key.CrossLeft);
        else if (IsAnyPressed(LeftKeys))
            TurnByKey(-1);
        else if (IsAnyPressed(RightKeys))
            TurnByKey(1);
        if (IsAnyPressed(PowerKeys))
            Game.Powers.UseAngelWings();

        static int Held(Key key, Key cross) => Input.IsHeld(key) || Input.IsHeld(cross) ? 1 : 0;
    }

    void Touches()
    {
        for (int i = 0; i < Input.Touches.Count; i++)
        {
            var touch = Input.Touches[i];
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
        if (_tapRest > 0)
            return;
        if (_secondTap > 0)
            Game.Powers.UseAngelWings();
        _secondTap = _secondTap > 0 ? 0 : TimeForSecondTap;
        _tapRest = TapRest;
    }

    void TouchMoved(Vector2 to)
    {
        if (!_isSwiping)
            return;
        var way = (to - _from) * (WindowHeight / Screen.Current.Window.Y);
        float length = way.Length() / Slowness;
        if (length < ShortSwipe)
            return;
        bool isUpright = MathF.Abs(way.Y) >= MathF.Abs(way.X);
        if (isUpright && way.Y > 0)
            WantJump();
        else if (isUpright)
            WantSlide();
        else if (!TurnBySwipe(MathF.Sign(way.X), length > 2 * ShortSwipe))
            return;
        (_isSwiping, _secondTap) = (false, 0);
    }

    float Slowness => (1 - Sensitivity) * 1.75f + 0.25f;

    public void WantJump() => (ShouldJump, TimeSinceShouldJump) = (true, 0);

    public void WantSlide() => (ShouldSlide, TimeSinceShouldSlide) = (true, 0);

    /// <summary>Keeps two wishes, because in quick turns the player asks for the second corner before he has reached the first.</summary>
    void WantTurn(int side)
    {
        // In a lesson a wish waits for the corner that the lesson is about, however far that is.
        if (Game.IsTutorialMode)
            _turns.Clear();
        if (_turns.Count == 2)
            _turns.RemoveAt(0);
        _turns.Add((side, _timeRun));
    }

    /// <summary>Uses up the first wish that a corner allows: its side, or 0 for none.</summary>
    public int TakeTurn(bool left, bool right)
    {
        for (int i = 0; i < _turns.Count; i++)
        {
            int side = _turns[i].Side;
            if (side < 0 ? !left : !right)
                continue;
            // Older wishes were for this corner, too, but wrong.
            _turns.RemoveRange(0, i + 1);
            return side;
        }
        return joystickPosition < 0 && left || joystickPosition > 0 && right ? joystickPosition : 0;
    }

    void TurnByKey(int side)
    {
        WantTurn(side);
        if (CornerWithin(KeyRadius) is null)
            Bump(side);
    }

    /// <summary>False while the swipe may still become longer.</summary>
    bool TurnBySwipe(int side, bool isLong)
    {
        // High sensitivity makes swipes shorter, but a corner must not count later for them than for a key.
        var corner = CornerWithin(MathF.Max(KeyRadius, SwipeRadius * Slowness));
        if (corner is not null ? corner == Game.LastTurnPathPiece : !isLong)
            return false;
        WantTurn(side);
        if (corner is null)
            Bump(side);
        return true;
    }

    static ZP1_PathElement? CornerWithin(float radius) => Game.PathRoot?.GetPathElementIfPointOverTurn(Player.GetPosition2D(), radius);

    /// <summary>A turn where there is none makes the runner bump into the wall.</summary>
    static void Bump(int side)
    {
        const float walls = 9.5f,
            edge = 15,
            highOrLow = 7.5f;
        if (Player is not { IsDead: false, IsJumping: false, IsSliding: false, HasBoost: false })
            return;
        // No bump while the runner stands, nor in lessons, where players turn as soon as they have read the words.
        if (Game is { IsInCountdown: true } or { IsResurrecting: true } or { IsTutorialMode: true })
            return;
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
