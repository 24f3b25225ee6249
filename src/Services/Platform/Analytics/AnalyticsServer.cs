namespace Zephyrine;

/// <summary>
/// Sends reported events to a server, several at a time: never during a run, nor before the player has agreed to play. The server gets
/// <c>{"id":"...","version":"1.100.0.0","events":[...]}</c>; the id is a number of this installation that is used nowhere else.
/// </summary>
public sealed class AnalyticsServer : Component
{
    const float SecondsBetween = 10;

    /// <summary>Events that wait while the server does not answer; older ones are dropped.</summary>
    const int MostWaiting = 500;

    readonly List<object?> _waiting = [];
    Steps? _sending;

    public void Send(Dict entry)
    {
        if (_waiting.Count == MostWaiting)
            _waiting.RemoveAt(0);
        _waiting.Add(entry);
        if (_sending is not { IsDone: false })
            _sending = Run(SendAll());
    }

    /// <summary>Drops all events that are not sent yet.</summary>
    public void Forget()
    {
        _sending?.Stop();
        _waiting.Clear();
    }

    IEnumerator<Wait> SendAll()
    {
        while (_waiting.Count > 0)
        {
            yield return Wait.RealSeconds(SecondsBetween);
            yield return Wait.Until(static () => UserLoginManager.HasLogin && WorldInfo.TheRun is not { InProgress: true });
            List<object?> sent = [.. _waiting];
            using var job = new WebJob(
                PlatformGameSettings.AnalyticsURL,
                HttpMethod.Post,
                WebJob.Json(
                    new Dict
                    {
                        ["id"] = KorvexSystemUtilities.GetVendorID(),
                        ["version"] = GameProfile.BuildVersion,
                        ["events"] = sent,
                    }
                )
            );
            yield return Wait.Until(() => job.IsDone);
            if (job.IsSuccess)
                _waiting.RemoveAll(sent.Contains);
        }
    }
}
