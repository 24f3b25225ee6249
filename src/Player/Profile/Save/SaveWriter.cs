namespace Zephyrine;

/// <summary>Writes saves in the background, one after the other. Of those that wait, only the latest is written.</summary>
public sealed class SaveWriter(SaveFiles files, World game, Action<Exception?> written)
{
    /// <summary>Held by the thread that writes.</summary>
    readonly Lock _turn = new();
    Dict? _next;

    /// <summary>Writes a save. The dictionary must not change any more.</summary>
    public void Write(Dict data)
    {
        // If an older save was still waiting, the thread that comes for it takes this one.
        if (Interlocked.Exchange(ref _next, data) is null)
            game.Beside(WriteNext);
    }

    /// <summary>Returns when all saves are on the disk.</summary>
    public void Finish() => WriteNext();

    /// <summary>False when no save is waiting.</summary>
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
