using System.Security.Cryptography;

namespace Zephyrine;

/// <summary>
/// Counts how long this device is played each day, for the limit that parents may set. A password protects the limit. Turning the clock
/// back does not begin a new day.
/// </summary>
public sealed class PlayTime : Record
{
    public const string SettingKey = "RNVM";
    const int Rounds = 20_000,
        SaltLength = 16,
        SealLength = 32;
    public const int ShortestWord = 4;

    static readonly PerGame<PlayTime> _instance = new(static () =>
    {
        PlayTime kept = new();
        if (Json.Read(World.Current.Settings.Text(SettingKey)) is Dict record)
            kept.FromDict(record);
        return kept;
    });

    public static PlayTime Instance => _instance.Value;

    /// <summary>Seconds allowed on a day; -1 for no limit.</summary>
    [Key("limit")]
    public int DayLimit = -1;

    /// <summary>The number of the day for which seconds are counted.</summary>
    [Key("CGLD")]
    public int Day;

    /// <summary>Seconds that were played on that day.</summary>
    [Key("CGLDPT")]
    public double Seconds;

    /// <summary>
    /// The player has read the warning that his time is nearly up. It is saved, so that he does not read it again after the classic game.
    /// </summary>
    [Key("is30TS")]
    public bool IsWarned;

    /// <summary>Salt and hash of the parents' password.</summary>
    [Key("word")]
    public string Word = "";

    public bool HasWord => Word.Length > 0;

    public int SecondsPlayed
    {
        get
        {
            Turn();
            return (int)Seconds;
        }
    }

    /// <summary>Null without a limit.</summary>
    public int? SecondsLeft =>
        DayLimit < 0 ? null
        // A second window would forget how long it was played.
        : World.Current.IsGuest ? 0
        : Math.Max(0, DayLimit - SecondsPlayed);

    void Turn()
    {
        int today = ServerTimeManager.Today;
        if (today > Day)
        {
            Day = today;
            Seconds = 0;
            IsWarned = false;
        }
        // The clock was far ahead for a while. Count that time for today, or the day would not end until then.
        else if (Day > today + 1)
            Day = today;
    }

    public void Add(double seconds)
    {
        Turn();
        Seconds += seconds;
    }

    public void Keep()
    {
        World.Current.Settings.Set(SettingKey, Json.Write(ToDict()));
        World.Current.Settings.Save();
    }

    /// <summary>Sets the limit if the password is right; the first call chooses it.</summary>
    public bool SetLimit(int seconds, string word)
    {
        if (!HasWord)
        {
            if (word.Length < ShortestWord)
                return false;
            var salt = RandomNumberGenerator.GetBytes(SaltLength);
            Word = Convert.ToHexString([.. salt, .. Seal(word, salt)]);
        }
        else if (!Knows(word))
            return false;
        DayLimit = seconds;
        Keep();
        return true;
    }

    bool Knows(string word) =>
        Convert.FromHexString(Word) is var kept
        && CryptographicOperations.FixedTimeEquals(kept.AsSpan(SaltLength), Seal(word, kept[..SaltLength]));

    static byte[] Seal(string word, byte[] salt) => Rfc2898DeriveBytes.Pbkdf2(word, salt, Rounds, HashAlgorithmName.SHA256, SealLength);
}
