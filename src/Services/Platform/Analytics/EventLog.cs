namespace Zephyrine;

/// <summary>Writes the reported events into a file in the player's folder, one a line. Each start begins a new file.</summary>
public sealed class EventLog : Component
{
    public const string FileName = "events.txt";

    StreamWriter? _file;

    /// <summary>Whether the setting asks for the file.</summary>
    public static bool IsWanted => World.Current.DataFolder is not null && PlatformGameSettings.EventLog;

    protected override void Created()
    {
        try
        {
            _file = new(Path.Combine(Directory.CreateDirectory(World.Current.DataFolder!).FullName, FileName)) { AutoFlush = true };
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            KorvexLog.Warn(nameof(EventLog), "no events are written: {0}", fault.Message);
        }
    }

    protected override void Destroyed() => _file?.Dispose();

    public void Write(Dict entry)
    {
        try
        {
            _file?.WriteLine(Json.Write(entry));
        }
        catch (IOException)
        {
            _file = null;
        }
    }
}
