namespace Zephyrine;

/// <summary>Writes saves beside the running game, one after the other; of those that wait only the latest counts.</summary>
public sealed class SaveWriter(SaveFiles files, World game, Action<Exception?> written)
{
    readonly Lock _order = new();
    Dict? _next;
    Task _work = Task.CompletedTask;

    /// <summary>The dictionary must not change any more.</summary>
    public void Write(Dict data)
    {
        lock (_order)
        {
            bool waits = _next is not null;
            _next = data;
            if (!waits)
                _work = _work.ContinueWith(_ => WriteNext(), TaskScheduler.Default);
        }
    }

    /// <summary>Waits until all is on the disk.</summary>
    public void Finish() => _work.Wait();

    void WriteNext()
    {
        Dict data;
        lock (_order)
            (data, _next) = (_next!, null);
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
    }
}
