/*
 * Writes messages as errors or warnings to the engine's log, each piece with its kind and tag in
 * front.
 */
namespace Zephyrine;

/// <summary>The publisher's own way into the log: long texts come in pieces.</summary>
public static class Brevantis
{
    public static class Log
    {
        const string TAG = "[others]";
        const int LongestPiece = 3072;

        public static void e(object message) => Write("e/", message, Engine.Log.Error);

        public static void w(object message) => Write("w/", message, Engine.Log.Warn);

        static void Write(string kind, object message, Action<string> write)
        {
            // A text of 7000 characters gives pieces of 3072, 3072 and 856; an empty one logs
            // nothing.
            foreach (var piece in Stored.TextOf(message).Chunk(LongestPiece))
                write(kind + TAG + new string(piece));
        }
    }
}
