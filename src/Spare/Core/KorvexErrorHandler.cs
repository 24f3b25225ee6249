/*
 * Calls the listeners of an error code before ErrorHandler deals with it. ContinueError then
 * passes the code on whole, while FatalError fetches the texts itself, logs them and shows them
 * through ErrorHandler.Show. Both events keep their subscribers in one Listeners object, reached
 * through PerGame.
 */
namespace Zephyrine;

/// <summary>Raises the errors of <see cref="ErrorHandler"/>, and first tells listeners the number of each.</summary>
public static class KorvexErrorHandler
{
    const string LogChannel = "ErrorHandler";

    sealed class Listeners
    {
        public Action<int>? Continued,
            Ended;
    }

    static readonly PerGame<Listeners> _listeners = new(static () => new());

    public static event Action<int>? ContinueErrorEvent
    {
        add => _listeners.Value.Continued += value;
        remove => _listeners.Value.Continued -= value;
    }

    public static event Action<int>? FatalErrorEvent
    {
        add => _listeners.Value.Ended += value;
        remove => _listeners.Value.Ended -= value;
    }

    public static void ContinueError(int code)
    {
        // An exception from a listener would leave the method here, and ErrorHandler would not get
        // the error.
        _listeners.Value.Continued?.Invoke(code);
        ErrorHandler.ContinueError(code);
    }

    public static void ContinueError(int code, string argument)
    {
        _listeners.Value.Continued?.Invoke(code);
        ErrorHandler.ContinueError(code, argument, closed: null);
    }

    /// <summary>Unlike the errors of <see cref="ErrorHandler"/>, it is not sent to analytics.</summary>
    public static void FatalError(int code)
    {
        string message = ErrorHandler.GetErrorString(code);
        KorvexLog.Error(LogChannel, "FatalError Code:({0}) Msg:({1})", code, message);
        // The log entry is written before the listeners run, so it exists even when one of them
        // throws.
        _listeners.Value.Ended?.Invoke(code);
        ErrorHandler.Show(new(code, ErrorHandler.GetTitleString(code), Strings.Say("{0}\n\nError Code: {1}", message, code), null, null));
    }
}
