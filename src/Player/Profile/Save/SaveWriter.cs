namespace Zephyrine;

/// <summary>Writes saves beside the running game, one after the other; of those that wait only the latest counts.</summary>
public sealed class SaveWriter(SaveFiles files, World game, Action<Exception?> written)
{
    /// <summary>Whoever holds it writes.</summary>
    readonly Lock _turn = new();
    Dict? _next;

    /// <summary>The dictionary must not change any more.</summary>
    public void Write(Dict data)
    {
        // Whoever is on his way to write the one before takes this one.
        if (Interlocked.Exchange(ref _next, data) is null)
            game.Beside(WriteNext);
    }

    /// <summary>Returns when all is on the disk.</summary>
    public void Finish() => WriteNext();

    /// <summary>False when there is nothing left to do.</summary>
    bool WriteNext()
    {
        lock (_turn)
        {
            if (Interlocked.Exchange(ref _next, null) is not { } data)
                return false;
            Exception? failure = null;
            try
            {
                files.Write(SaveLoad.Wrap(Json.Write(data)));
            }
            catch (Exception error)
            {
                failure = error;
            }
            game.Post(() => written(failure));
            return true;
        }
    }
}
