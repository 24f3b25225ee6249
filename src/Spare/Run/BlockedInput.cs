namespace Zephyrine;

/// <summary>Something that may lie over the game, such as a menu.</summary>
public interface InputBlocker
{
    bool IsPointBlocked(Vector2 inPt);
}

/// <summary>Keeps fingers that touch a part of the interface from the game behind it, as long as it is enabled.</summary>
public sealed class InputRegion : Component
{
    public bool Blocking
    {
        get => IsEnabled;
        set => IsEnabled = value;
    }

    /// <param name="point">Pixels from the lower left corner.</param>
    public bool IsPointInRegion(Vector2 point) => Object.Area?.Holds(Screen.Current.ToUnits(point)) == true;
}

/// <summary>The places where touches do not reach the game.</summary>
public sealed class BlockedInput
{
    readonly List<InputBlocker> _blockers = [];
    readonly List<InputRegion> _regions = [];

    public void AddInputBlocker(InputBlocker blocker)
    {
        KorvexAssert.Code(!_blockers.Contains(blocker), $"Adding InputBlocker multiple times. {blocker}", KorvexAssert.Type.Always);
        _blockers.Add(blocker);
    }

    public void RemoveInputBlocker(InputBlocker blocker) =>
        KorvexAssert.Code(_blockers.Remove(blocker), $"InputBlocker does not exist in list. {blocker}", KorvexAssert.Type.Always);

    /// <summary>A region that was registered already becomes the newest.</summary>
    public void RegisterBlockedInput(InputRegion? region)
    {
        KorvexAssert.Code(region is not null, "Null InputRegion passed to RegisterBlockedInput", KorvexAssert.Type.Always);
        if (region is null)
            return;
        _regions.Remove(region);
        _regions.Add(region);
    }

    public void UnRegisterBlockedInput(InputRegion? region)
    {
        KorvexAssert.Code(region is not null, "Null InputRegion passed to UnRegisterBlockedInput", KorvexAssert.Type.Always);
        if (region is not null)
            _regions.Remove(region);
    }

    public bool IsInsideBlockedInput(Vector2 point)
    {
        foreach (var blocker in _blockers)
            if (blocker.IsPointBlocked(point))
                return true;
        foreach (var region in _regions)
        {
            KorvexAssert.Code(region.IsAlive(), "Null InputRegion in InputBlockerList.  IsInsideBlockedInput", KorvexAssert.Type.Always);
            if (region is { IsEnabled: true, IsDestroyed: false } && region.IsPointInRegion(point))
                return true;
        }
        return false;
    }
}

public static class BlockedInputs
{
    extension(InputManager input)
    {
        /// <summary>Adds the fingers that are down and that no handler has taken, and returns their number.</summary>
        public int GetActiveTouches(List<TouchData> touches)
        {
            int before = touches.Count;
            for (int id = 0; input.GetTouchData(id) is { } touch; id++)
                if (touch is { IsTouching: true, WasProcessed: false })
                    touches.Add(touch);
            return touches.Count - before;
        }

        public BlockedInput Blocked
        {
            get
            {
                if (input.IsBlocked?.Target is not BlockedInput blocked)
                    input.IsBlocked = (blocked = new()).IsInsideBlockedInput;
                return blocked;
            }
        }
    }
}
