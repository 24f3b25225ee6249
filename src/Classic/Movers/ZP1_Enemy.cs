namespace Zephyrine;

/// <summary>One of the beasts behind the classic runner. The run tells it where to be; it jumps and falls by itself.</summary>
[Order(10)]
public sealed class ZP1_Enemy : ZP1_MovingObject
{
    const float Gravity = -250,
        Lowest = -40,
        FallDepth = 2;

    [Live]
    public bool IsFalling,
        IsJumping,
        JumpAfterDelay,
        IsOverGround;

    [Live]
    public float JumpDelay,
        JumpVelocity = 80,
        GroundHeight;

    protected override void Started() => Play("Idle");

    /// <summary>Begins a clip at a random point, so that the beasts do not move in step.</summary>
    /// <param name="from">The earliest share of the clip to begin with.</param>
    public void Play(string clip, float from = 0)
    {
        if (Object.Below<AnimationPlayer>() is not { } player || player.IsPlaying(clip) || !player.Play(clip))
            return;
        player[clip]!.Time = float.Lerp(from, 1, World.Current.Random.NextSingle()) * player[clip]!.Length;
    }

    public void Jump(float delay = 0)
    {
        if (IsJumping || IsFalling)
            return;
        if (delay > 0)
            (JumpAfterDelay, JumpDelay) = (true, delay);
        else
        {
            IsJumping = true;
            JumpAfterDelay = false;
            Velocity.Y = JumpVelocity;
        }
    }

    protected override void Update()
    {
        // In a pause the beast must not run on the spot.
        if (Object.Below<AnimationPlayer>() is { } player)
            player.IsEnabled = ZP1_GameController.SharedInstance is not { IsPaused: true };
        if (
            ZP1_CharacterPlayer.Instance is not { Hold: false }
            || ZP1_GameController.SharedInstance is not { IsHeld: false }
            || Position.Y < Lowest
        )
            return;
        if (JumpAfterDelay && (JumpDelay -= Time.Delta) <= 0)
        {
            JumpAfterDelay = false;
            Jump();
        }
        ApplyForce(new(0, Gravity, 0));
        Simulate();
        float height = Position.Y;
        if (IsOverGround && height < GroundHeight && !IsFalling)
        {
            SetY(GroundHeight);
            (Velocity.Y, IsJumping) = (0, false);
        }
        else if (height < GroundHeight - FallDepth)
            IsFalling = true;
    }
}
