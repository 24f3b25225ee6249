using System.Globalization;

namespace Zephyrine;

/// <summary>
/// News for players of the classic game: a small file of numbered lines, which announce something, give coins to one player, or say when to
/// look again. Each number counts once for each player.
/// </summary>
public static class ClassicPromotion
{
    const string NextCheckKey = "ZP NextPromoCheck",
        HoursKey = "ZP NextPromoBump",
        FeatureHoursKey = "ZP NextFeatureBump",
        LogChannel = "ClassicPromotion";
    const double FirstHours = 24,
        UsualHours = 48,
        MostHours = 24 * 365;

    sealed record Notice(string Title, string Text, string Action, string? Dismiss, string? Link, int Coins);

    /// <summary>News that came while the menu was closed.</summary>
    static readonly PerGame<string?> _waiting = new();

    static ZP1_RecordManager Records => ZP1_RecordManager.Instance;
    static IUISystemController Ui => WorldInfo.UISystemController!;

    /// <summary>Call it when the menu opens: shows news that has come, or looks for it when it is time.</summary>
    public static void Begin()
    {
        if (_waiting.Value is { } text)
        {
            _waiting.Value = null;
            CheckForNewInstructions(text);
        }
        else if (PlatformGameSettings.ClassicPromoURL is { Length: > 0 } address && IsTime())
            _ = new WebJob(address, done: Arrived);
    }

    /// <summary>For authors of such a file: it is fetched each time, and all its lines count again.</summary>
    static bool TestMode => PlatformGameSettings.ClassicPromoTest;

    static bool IsTime()
    {
        if (TestMode)
        {
            KorvexLog.Warn(LogChannel, "PROMO: TEST MODE.  Do not ship with this on!");
            return true;
        }
        if (long.TryParse(World.Current.Settings.Text(NextCheckKey), CultureInfo.InvariantCulture, out long next))
        {
            try
            {
                var date = DateTime.FromBinary(next);
                // No wait is longer than MostHours: if the date is, the clock was wrong when it was written.
                return Time.LocalNow >= date || date > Time.LocalNow.AddHours(MostHours);
            }
            catch (ArgumentException)
            {
                return true;
            }
        }
        // A new player gets no news on his first day.
        WaitFor(FirstHours);
        return false;
    }

    /// <summary>Hours from one look to the next.</summary>
    static double Wait => TryReadHours(World.Current.Settings.Text(HoursKey), out double hours) ? hours : UsualHours;

    static void WaitFor(double hours)
    {
        World.Current.Settings.Set(NextCheckKey, Time.LocalNow.AddHours(hours).ToBinary().ToString(CultureInfo.InvariantCulture));
        World.Current.Settings.Save();
    }

    static void Arrived(WebJob job)
    {
        if (!job.IsSuccess)
        {
            KorvexLog.Warn(LogChannel, "no news, the next look asks again: {0}", job.Fault);
            return;
        }
        WaitFor(Wait);
        _waiting.Value = job.Text;
        if (ClassicInterface.Instance is { Menu.IsShown: true, IsAsking: false })
            Begin();
    }

    static bool TryReadHours(string text, out double hours) =>
        double.TryParse(text, CultureInfo.InvariantCulture, out hours) && hours is > 0 and <= MostHours;

    /// <summary>Whether a line names this player: by his code in this game, or by the number that he can tell to support.</summary>
    static bool IsOfPlayer(string name) =>
        name.Equals(Records.GetHash(), StringComparison.OrdinalIgnoreCase)
        || name.Equals(GameProfile.GetActiveUserData().GetHash(), StringComparison.OrdinalIgnoreCase);

    /// <summary>Handles the new lines. A line that cannot be read is left out, and its number can still be used.</summary>
    public static void CheckForNewInstructions(string text)
    {
        Notice? notice = null;
        int gift = 0;
        // Some editors write a byte order mark before the first line.
        foreach (string line in text.TrimStart('\uFEFF').Split('\n', '\r'))
        {
            string[] words = line.Split(';');
            if (
                words.Length < 2
                || !int.TryParse(words[0], CultureInfo.InvariantCulture, out int number)
                || number <= Records.Player.Instruction && !TestMode
            )
                continue;
            switch (words[1])
            {
                case "PROMO" when words is [_, _, "yes", var title, var message, var action, .. var more]:
                    _ = int.TryParse(more.ElementAtOrDefault(2), CultureInfo.InvariantCulture, out int coins);
                    notice = new(title, message, action, more.ElementAtOrDefault(0), more.ElementAtOrDefault(1), coins);
                    break;
                case "PROMO" when words is [_, _, "yes", ..]:
                    continue;
                case "AWARD" when words.Length > 3 && IsOfPlayer(words[2]):
                    if (!int.TryParse(words[3], CultureInfo.InvariantCulture, out int given) || given < 1)
                        continue;
                    gift = int.CreateSaturating((long)gift + given);
                    break;
                case "NEXT" or "NEXTW3I" when words.Length > 2 && TryReadHours(words[2], out double hours):
                    string key = words[1] == "NEXT" ? HoursKey : FeatureHoursKey;
                    World.Current.Settings.Set(key, hours.ToString(CultureInfo.InvariantCulture));
                    break;
            }
            Records.Player.Instruction = Math.Max(Records.Player.Instruction, number);
        }
        Records.AddCoins(gift);
        if (gift > 0)
            Ui.Tell("FREE Coins!", Strings.Say("You've been gifted {0:#,0} coins!", gift), "Enjoy!", () => Tell(notice));
        else
            Tell(notice);
    }

    static void Tell(Notice? notice)
    {
        if (notice is null)
            return;
        if (notice.Dismiss is { } no)
            Ui.Ask(notice.Title, notice.Text, no, notice.Action, Follow);
        else
            Ui.Tell(notice.Title, notice.Text, notice.Action, Follow);

        void Follow()
        {
            if (notice.Link is not { Length: > 0 } link || !Links.Open(link) || notice.Coins < 1)
                return;
            Records.AddCoins(notice.Coins);
            Ui.Tell("FREE Coins!", Strings.Say("Added {0} coins!", notice.Coins), "Enjoy!");
        }
    }
}
