/*
 * Runs iterators in stretches, each up to the next yielded Wait, which says when to go on.
 * Routines.Start runs the first stretch at once and lists the routine only if it has not ended by
 * then. After that, Run resumes those whose wait is over, and RunEndOfFrame those that wait for
 * the end of a frame. Steps notes frame and time at each yield and measures the wait from there. A
 * routine that ends, is stopped or throws becomes done, and a pass drops it from the list when it
 * has gone through.
 */
namespace Engine;

/// <summary>What a cooperative routine waits for before its next stretch.</summary>
public readonly struct Wait
{
    internal enum Kind
    {
        /// <summary>
        /// As the zero value, this is what a default Wait holds, and it goes on at the next frame.
        /// </summary>
        Frames,
        Seconds,
        RealSeconds,
        EndOfFrame,
        Until,
        Steps,
    }

    internal readonly Kind For;
    internal readonly float Amount;
    internal readonly object? What;

    Wait(Kind kind, float amount = 0, object? what = null) => (For, Amount, What) = (kind, amount, what);

    public static Wait Frame => new(Kind.Frames, 1);

    /// <summary>Game seconds; 0 is the next frame.</summary>
    public static Wait Seconds(float seconds) => new(Kind.Seconds, seconds);

    public static Wait RealSeconds(float seconds) => new(Kind.RealSeconds, seconds);

    /// <summary>After layout and drawing; asked for at the end of a frame, it means the next frame's end.</summary>
    public static Wait EndOfFrame => new(Kind.EndOfFrame);

    /// <summary>Tested once a frame, from the next one on.</summary>
    public static Wait Until(Func<bool> condition) => new(Kind.Until, 0, condition);

    public static Wait After(Steps? other) => new(Kind.Steps, 0, other);

    public static implicit operator Wait(Steps? other) => After(other);
}

/// <summary>A running cooperative routine of a component.</summary>
public sealed class Steps
{
    internal readonly Component Owner;
    internal readonly string? Name;
    internal readonly Action<Exception>? Failed;
    readonly IEnumerator<Wait> _body;
    Wait _wait;
    long _since;
    double _due;
    bool _running,
        _stopped;

    internal Steps(Component owner, IEnumerator<Wait> body, string? name, Action<Exception>? failed) =>
        (Owner, _body, Name, Failed) = (owner, body, name, failed);

    public bool IsDone { get; private set; }
    internal bool WaitsForEnd => _wait.For == Wait.Kind.EndOfFrame;

    /// <summary>Ends the routine; a stretch that is running finishes first.</summary>
    public void Stop()
    {
        // Advance looks at this once MoveNext has returned, so the body is not disposed in the
        // middle of its own stretch.
        _stopped = true;
        if (!_running)
            Finish();
    }

    /// <summary>
    /// The frame has to move on whatever the wait: Seconds(0) asked for in frame 10 is due in frame
    /// 11, and so is a wait for null. EndOfFrame is never due here, as Pass resumes it without
    /// asking.
    /// </summary>
    internal bool IsDue(Clock clock) =>
        clock.Frame > _since
        && _wait.For switch
        {
            Wait.Kind.Frames => clock.Frame >= _since + (long)_wait.Amount,
            Wait.Kind.Seconds => clock.Now >= _due - 1e-6,
            Wait.Kind.RealSeconds => clock.RealNow >= _due - 1e-6,
            Wait.Kind.Until => ((Func<bool>)_wait.What!)(),
            Wait.Kind.Steps => _wait.What is not Steps other || other.IsDone,
            _ => false,
        };

    internal void Advance(Clock clock)
    {
        // An Until condition may have stopped the routine while IsDue tested it.
        if (IsDone)
            return;
        _running = true;
        try
        {
            bool more = _body.MoveNext();
            _running = false;
            if (!more || _stopped)
            {
                Finish();
                return;
            }
            _wait = _body.Current;
            _since = clock.Frame;
            _due = _wait.Amount + (_wait.For == Wait.Kind.Seconds ? clock.Now : clock.RealNow);
        }
        catch (Exception error)
        {
            _running = false;
            Fail(error);
        }
    }

    internal void Fail(Exception error)
    {
        Log.Fault(error, $"routine {Name ?? _body.GetType().Name} of {Owner.GetType().Name} on '{Owner.Object?.Name}'");
        Finish();
        Failed?.Invoke(error);
    }

    void Finish()
    {
        if (IsDone)
            return;
        // Set before the disposal, so a finally block of the body that calls Stop does not dispose
        // it again.
        IsDone = true;
        _body.Dispose();
    }
}

/// <summary>All cooperative routines of a game, resumed in the order in which they were started.</summary>
public sealed class Routines
{
    readonly List<Steps> _steps = [];

    internal Steps Start(Component owner, IEnumerator<Wait> body, string? name, Action<Exception>? failed)
    {
        var steps = new Steps(owner, body, name, failed);
        steps.Advance(owner.Object.World!.Clock);
        if (!steps.IsDone)
            _steps.Add(steps);
        return steps;
    }

    internal void Stop(Component owner, string? name)
    {
        // Stopping disposes a body, whose finally blocks may start routines and so lengthen the
        // list; a foreach would throw then.
        for (int i = 0; i < _steps.Count; i++)
            if (ReferenceEquals(_steps[i].Owner, owner) && (name is null || _steps[i].Name == name))
                _steps[i].Stop();
    }

    internal void Run(Clock clock) => Pass(clock, atEnd: false);

    internal void RunEndOfFrame(Clock clock) => Pass(clock, atEnd: true);

    void Pass(Clock clock, bool atEnd)
    {
        // Routines started during the pass have had their first stretch already and are left for a
        // later pass.
        int count = _steps.Count;
        for (int i = 0; i < count; i++)
        {
            var steps = _steps[i];
            if (steps.IsDone || steps.WaitsForEnd != atEnd)
                continue;
            try
            {
                if (atEnd || steps.IsDue(clock))
                    steps.Advance(clock);
            }
            catch (Exception error)
            {
                // Advance deals with what the body throws; an Until condition that throws inside
                // IsDue ends its routine here.
                steps.Fail(error);
            }
        }
        _steps.RemoveAll(static s => s.IsDone);
    }
}
