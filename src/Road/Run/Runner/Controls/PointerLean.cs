namespace Zephyrine;

/// <summary>Lets a player who uses only the mouse lean towards the pointer, from its first move to the next key.</summary>
public sealed class PointerLean
{
    /// <summary>
    /// Shares of half the picture: with the pointer nearer to the middle the runner does not lean, and farther out he leans in full.
    /// </summary>
    const float Rest = 0.2f,
        Full = 0.65f;

    /// <summary>What a lean by keys or stick must exceed to count.</summary>
    const float Slight = 0.1f;

    Vector2 _pointer;
    bool _isFollowed;

    /// <param name="forget">Waits for the pointer's next move.</param>
    public void Reset(bool forget) => (_pointer, _isFollowed) = (Input.Pointer, _isFollowed && !forget);

    /// <summary>From -1, to the left, to 1; null while keys or a stick lead.</summary>
    /// <param name="lean">The lean that keys or stick ask for.</param>
    public float? Read(float lean)
    {
        if (_pointer != Input.Pointer)
            (_isFollowed, _pointer) = (true, Input.Pointer);
        else if (Input.IsAnyPressed)
            _isFollowed = false;
        if (MathF.Abs(lean) > Slight)
            _isFollowed = false;
        if (!_isFollowed)
            return null;
        var screen = Screen.Current;
        float aside = (_pointer.X - screen.Window.X / 2) / (screen.Scale * Screen.Width / 2);
        return MathF.Sign(aside) * Math.Clamp((MathF.Abs(aside) - Rest) / (Full - Rest), 0, 1);
    }
}
