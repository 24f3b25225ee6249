namespace Engine;

/// <summary>What became of the values that were kept.</summary>
public enum SettingsCondition
{
    Whole,

    /// <summary>Their file could not be read: these are the ones that were saved last.</summary>
    Restored,
    Lost,

    /// <summary>Their file does not open: it stays as it is.</summary>
    Closed,
}

/// <summary>
/// Small values of this device by name: text, whole numbers and reals. They are read from their file at the first use
/// and written back by <see cref="Save"/>.
/// </summary>
public sealed class Settings(string? path)
{
    Dict? _values;

    /// <summary>What the program brings along; never saved.</summary>
    Dict _usual = [];

    /// <summary>The file is there, but does not open: nothing takes its place before it has been read.</summary>
    bool _isClosed;

    SettingsCondition _condition;

    Dict Values => _values ??= Read();

    public SettingsCondition Condition => Values is null ? default : _condition;

    /// <summary>Players edit the file by hand: what was saved last stands beside it.</summary>
    string Spare => path + ".last";

    public IEnumerable<string> Names => Values.Keys.Union(_usual.Keys);

    public bool Has(string name) => Values.ContainsKey(name);

    public int Int(string name, int missing = 0) => TryFind(name, out object? value) ? Stored.Int(value) : missing;

    public float Float(string name, float missing = 0) => TryFind(name, out object? value) ? Stored.Float(value) : missing;

    public string Text(string name, string missing = "") => TryFind(name, out object? value) ? Stored.TextOf(value) : missing;

    bool TryFind(string name, out object? value) => Values.TryGetValue(name, out value) || _usual.TryGetValue(name, out value);

    public void Set(string name, int value) => Values[name] = value;

    public void Set(string name, float value) => Values[name] = value;

    public void Set(string name, string value) => Values[name] = value;

    public void Delete(string name) => Values.Remove(name);

    /// <summary>Deletes all others.</summary>
    public void Keep(IReadOnlySet<string> names) => _values = new(Values.Where(value => names.Contains(value.Key)));

    /// <summary>Takes values from a file, if it is there, that count where this device has none of its own.</summary>
    public void TakeUsual(string file)
    {
        try
        {
            if (!File.Exists(file))
                return;
            if (ReadFile(file) is { } values)
                _usual = values;
            else
                Log.Error($"'{file}' is no JSON: the game goes on without it");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"the game goes on without '{file}': {error.Message}");
        }
    }

    /// <summary>Makes all values last; they are on the disk when this returns.</summary>
    public void Save()
    {
        string text = Json.Write(Values);
        if (path is null || _isClosed)
            return;
        try
        {
            SafeFile.Write(path, text);
            File.Copy(path, Spare, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"settings cannot be written, they last until the game ends: {error.Message}");
        }
    }

    Dict Read()
    {
        if (path is null || !File.Exists(path))
            return [];
        try
        {
            if (ReadFile(path) is { } values)
                return values;
            SafeFile.Move(path, path + ".damaged");
            Log.Error($"settings are no JSON: the file is kept as '{path}.damaged'");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            _isClosed = true;
            Log.Error($"settings cannot be read, and none are saved: {error.Message}");
        }
        var last = ReadSpare();
        _condition =
            _isClosed ? SettingsCondition.Closed
            : last is null ? SettingsCondition.Lost
            : SettingsCondition.Restored;
        return last ?? [];
    }

    Dict? ReadSpare()
    {
        Dict? last = null;
        try
        {
            last = ReadFile(Spare);
            if (last is not null && !_isClosed)
            {
                // A full disk has no room for both.
                SafeFile.Move(Spare, path!);
                File.Copy(path!, Spare);
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // There may be none yet. What was read holds, even if it could not take the place of the settings.
        }
        return last;
    }

    static Dict? ReadFile(string path)
    {
        try
        {
            return Json.Read(SafeFile.Insist(() => SafeFile.ReadText(path))) as Dict;
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }
}
