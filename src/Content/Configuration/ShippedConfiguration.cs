/*
 * Gathers the content's lines and lists into one packed text asset and has the game's own readers
 * try them before they are built in. The recipe packs what Files names, then Inspect runs
 * Configure on it and adds checks on promises, deaths and potions. Text goes a shorter way: it
 * joins the lines and lets PromoFile alone read them. On both ways Complaints collects what the
 * journal of World.Current reports meanwhile, and Refuse turns any mistake into an exception.
 * Configure fills the resources and managers of the game, so ServerConfiguration opens a World of
 * its own before it calls it.
 */
namespace Content;

/// <summary>
/// The configuration files that ship with the game. The records that the game reads write the lines; then the game reads the
/// whole text once, and whatever it complains about stops the build.
/// </summary>
public static class ShippedConfiguration
{
    public static readonly Recipe Recipe = new(ShippedConfigManager.BundleName, static () =>
    {
        var files = Pack();
        // Throws on any mistake, so the files are handed to the bundle only when nothing was
        // found.
        Inspect(files);
        return [(ShippedConfigManager.ResourcePath, files)];
    });

    public static ConfigData[] Lines =>
        [.. WorldLines.All, .. RunLines.All, .. RewardLines.All, .. StoreLines.All, .. PlayerLines.All, .. AdLines.All, .. FindList.Lines];

    /// <summary>What the game is configured with.</summary>
    public static string Text => Write(Lines);

    public static TextAsset Pack() => new() { Name = "config", Text = ShippedConfigManager.Pack(Files()) };

    /// <summary>
    /// The first entry uses Join, not Text: listing the files does not make the game read them, as
    /// Inspect does that later on the packed whole. ServerConfiguration.FindKeptLists compares all
    /// entries but the first with those of a release, by name.
    /// </summary>
    public static IEnumerable<(string Name, string Data)> Files() =>
        [
            (PromoLoader.ShippedConfigFileName, Join(Lines)),
            // "%1" is the address that the player set, "%2" the version of the game.
            (PromoLoader.RequestFileName, """{"u":"%1","h":{}}"""),
            (ConsentTexts.FileName, ConsentWords.Write()),
            (PowerStore.FileName, ShippedList.Write(PowerList.All)),
            (ArtifactStore.FileName, ArtifactStore.Write(AbilityList.All)),
            (ObjectivesManager.FileName, ShippedList.Write(ObjectiveList.All)),
            (NewDailyChallengeManager.FileName, ShippedList.Write(ChallengeList.All)),
            (ChallengeManager.FileName, ChallengeManager.Write(WeeklyList.All)),
            (LeaderboardData.FileName, LeaderboardNames.Text),
            (MissionsManager.FileName, ShippedList.Write(MissionList.All)),
            (RegionChallengeCalendar.FileName, ShippedList.Write(RegionChallengeList.All)),
        ];

    /// <exception cref="InvalidDataException">The game complains about the lines.</exception>
    public static string Write(IEnumerable<ConfigData> lines)
    {
        string text = Join(lines);
        // Only ProcessPromo is tried here; what PromoReaders.Finish reports is heard in Inspect.
        Refuse(Complaints(() => new PromoFile().ProcessPromo(text)));
        return text;
    }

    static string Join(IEnumerable<ConfigData> lines) => string.Join('\n', lines.Select(static line => line.Serialize()));

    /// <summary>Reads the files as a start does; false when the game does not take them.</summary>
    public static bool Configure(TextAsset files)
    {
        // The order counts: the asset must be in place before it is unpacked, and unpacked before
        // LoadConfigFile can find the lines by their name.
        Resources.Put(ShippedConfigManager.ResourcePath, files);
        ShippedConfigManager.UnpackConfigFiles();
        foreach (var read in GameStart.Lists)
            read();
        bool isTaken = new PromoFile().ProcessPromo(ShippedConfigManager.LoadConfigFile(PromoLoader.ShippedConfigFileName));
        PromoReaders.Finish();
        CollectablesManager.ProcessCollectablesDefinitionText(FindList.Text);
        return isTaken;
    }

    static void Inspect(TextAsset files)
    {
        // Complaints returns a finished list, so Configure has already run when the lists below
        // and the checks after them look at the managers.
        var complaints = Complaints(() => Configure(files));
        object[] lists =
        [
            Lines,
            ObjectiveList.All,
            ChallengeList.All,
            WeeklyList.All,
            MissionList.All,
            RegionChallengeList.All,
            GiftPacks.All.Concat(ConfigLimitGift.All).Select(static gift => gift.Goods),
            CollectablesManager.Categories,
        ];
        Refuse([
            .. complaints,
            .. Promises.FindMistakes(lists),
            .. Promises.FindUnreachable(lists),
            .. FindSilentDeaths(),
            .. FindIdlePotions(),
        ]);
    }

    static IEnumerable<string> FindSilentDeaths()
    {
        // A death needs both a sight and words, so a new value of DeathTypes without either brings
        // two mistakes.
        foreach (var death in Enum.GetValues<DeathTypes>().Where(static death => death != DeathTypes.None))
        {
            if (!RunnerDangers.Shows(death))
                yield return $"there is nothing to see of the death {death}: give it a line in {nameof(RunnerDangers)}";
            if (!Endings.Tells(death))
                yield return $"nothing is said of the death {death}: add it to {nameof(Endings)}";
        }
    }

    static IEnumerable<string> FindIdlePotions() =>
        from potion in PotionsManager.Kinds
        where !PotionsManager.Instance.HasEffect(potion)
        select $"the potion {potion} has no effect: add it to {nameof(PotionsManager)}";

    static List<string> Complaints(Func<bool> read)
    {
        List<string> complaints = [];
        void Listen(Severity severity, string message)
        {
            if (severity > Severity.Info)
                complaints.Add(message);
        }
        // Listens only while read runs, so earlier entries do not count. A read that returns false
        // without a word still leaves one complaint.
        World.Current.Journal.Written += Listen;
        if (!read())
            complaints.Add("the game does not take its configuration");
        World.Current.Journal.Written -= Listen;
        return complaints;
    }

    /// <summary>Whatever is wrong stops the build, each mistake with a line of its own.</summary>
    static void Refuse(List<string> mistakes)
    {
        if (mistakes.Count > 0)
            throw new InvalidDataException(string.Join('\n', mistakes));
    }
}
