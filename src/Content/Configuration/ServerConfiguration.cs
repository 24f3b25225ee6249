namespace Content;

/// <summary>The configuration that a server gives to players of a released game, and what of it would not reach them.</summary>
public static class ServerConfiguration
{
    /// <param name="file">Gets the text, enciphered as players expect it.</param>
    /// <param name="content">All bundles, as they are now.</param>
    /// <param name="released">The content of the game that players have; without it they are taken to have all bundles.</param>
    /// <returns>A line for each thing that players will not notice.</returns>
    public static List<string> Write(string file, string content, string? released)
    {
        List<string> unnoticed = [];
        NoteFiles(AllBundles.All, content);
        if (released is not null)
            unnoticed.AddRange(
                LetFetch(AllBundles.All, released, Path.GetDirectoryName(file))
                    .Select(static kept =>
                        $"players keep their old '{kept.BundleName}' until its BundleVersion is above {kept.BundleVersion}"
                    )
            );
        string text;
        List<string> known = [];
        using (new World())
        {
            text = ShippedConfiguration.Text;
            // Players also know what the server has told them so far.
            if (File.Exists(file) && XLSHelper.Decrypt(File.ReadAllText(file)) is { Length: > 0 } told)
                known.Add(told);
        }
        if (released is not null)
        {
            known.Add(ReadReleased(released));
            unnoticed.AddRange([.. FindMissingTotems(released), .. FindKeptLists(released)]);
        }
        foreach (string before in known)
            unnoticed.AddRange([.. FindKeptProducts(before, text), .. FindOldNews(before, text), .. FindTaken(before, text)]);
        File.WriteAllText(file, XLSHelper.Encrypt(text));
        return [.. unnoticed.Distinct()];
    }

    /// <summary>Tells the records of bundles how large their files are, and with which checksum they are whole: a player's game wants to know that before it fetches them.</summary>
    public static void NoteFiles(IEnumerable<Recipe> recipes, string contentFolder)
    {
        foreach (var recipe in recipes)
        {
            if (recipe.Info is not { } info)
                continue;
            byte[] bytes = File.ReadAllBytes(Path.Combine(contentFolder, recipe.File + Builder.Ending));
            info.FileInfos[KorvexAssetBundleInfo.FileInfoPlatformKey] = new() { CRC = KorvexCRC32.Calculate(bytes), Size = bytes.Length };
        }
    }

    /// <summary>Marks bundles that did not come with the released game to be fetched. Needs what <see cref="NoteFiles"/> notes.</summary>
    /// <param name="released">The content of the game that they have.</param>
    /// <returns>Bundles that have changed since, but not their version: nobody would fetch them.</returns>
    public static List<KorvexAssetBundleInfo> LetFetch(IEnumerable<Recipe> recipes, string released, string? server = null)
    {
        List<KorvexAssetBundleInfo> kept = [];
        foreach (var recipe in recipes)
        {
            if (recipe.Info is not { } info)
                continue;
            string file = Path.Combine(released, recipe.File + Builder.Ending);
            if (!File.Exists(file))
            {
                info.BundleLocation = AssetBundleLocation.Downloadable;
                // It may have come by the server before, where the new one is not yet.
                file = Path.Combine(server ?? "", recipe.File.Replace("Bundles/", "Bundles/Android/") + Builder.Ending);
            }
            if (File.Exists(file) && KorvexCRC32.Calculate(File.ReadAllBytes(file)) != info.CRC)
                kept.Add(info);
        }
        return kept;
    }

    /// <summary>
    /// Names a sign-in calendar and deals that are over, and announced region challenges whose definitions are missing in the server's
    /// folder, or have mistakes.
    /// </summary>
    /// <param name="folder">Where the server has its configuration, too.</param>
    public static IEnumerable<string> FindUnseen(IEnumerable<ConfigData> lines, string folder)
    {
        using var game = new World();
        ShippedConfiguration.Configure(ShippedConfiguration.Pack());
        foreach (var line in lines)
            switch (line)
            {
                case PublisherConfigData publisher:
                    long now = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
                    if (publisher.Calendar.EndTime is > 0 and var end && end < now)
                        yield return $"players have no sign-in calendar: it ended on {Epoch.LocalDate(end):yyyy-MM-dd}";
                    foreach (var letter in publisher.Mails)
                        if (letter.StartTime > DateTimeOffset.MaxValue.ToUnixTimeSeconds() || letter.EndTime > 0 && letter.EndTime < now)
                            yield return $"nobody gets letter {letter.MailId}: it is over, or its times are no seconds";
                    foreach (var gift in publisher.Codes)
                        if (gift.Code.Any(static letter => letter > '~'))
                            yield return $"gift code '{gift.Code}' can only be pasted: no helper for writing Chinese works in the game";
                    break;
                case DealConfigData { DealDataInstance: var deal } when !deal.IsEnabled || deal.DealCostType == CostType.RealMoney:
                    yield return $"nobody can buy deal {deal.DealId}: it needs IsEnabled and a DealCostType";
                    break;
                case DealConfigData { DealDataInstance: var deal } when deal.IsDealExpired():
                    yield return $"nobody sees deal {deal.DealId}: it ended on {deal.EndDate:yyyy-MM-dd}";
                    break;
                case RegionChallengeDownloadConfigData { DownloadData: var announced }:
                    string definition = Path.Combine(
                        folder,
                        RegionChallengeManager.RegionChallengePersistentDataDirectoryName,
                        RegionChallengeDownloadManager.PathOf(announced)
                    );
                    if (!File.Exists(definition))
                        yield return $"region challenge {announced.ChallengeGuid} reaches nobody: there is no '{definition}'";
                    else
                    {
                        RegionChallengeDownloadManager.Read(announced, File.ReadAllText(definition), out var mistakes);
                        foreach (string mistake in mistakes)
                            yield return $"region challenge {announced.ChallengeGuid} in '{definition}': {mistake}";
                    }
                    break;
            }
    }

    /// <summary>A game with the configuration files that players have.</summary>
    static World Unpack(string released)
    {
        World game = new();
        Resources.Mount(Open(released, ShippedConfigManager.BundleName));
        ShippedConfigManager.UnpackConfigFiles();
        return game;
    }

    static string ReadReleased(string released)
    {
        using var game = Unpack(released);
        return ShippedConfigManager.LoadConfigFile(PromoLoader.ShippedConfigFileName) is { Length: > 0 } text
            ? text
            : throw new InvalidDataException($"the configuration in '{released}' is not readable: was it built with another passphrase?");
    }

    /// <summary>Names the lists that only a release brings, and that have changed since the last one.</summary>
    public static IEnumerable<string> FindKeptLists(string released)
    {
        using var game = Unpack(released);
        foreach (var (name, data) in ShippedConfiguration.Files())
            if (name != PromoLoader.ShippedConfigFileName && ShippedConfigManager.LoadConfigFile(name) != data)
                yield return $"players keep their old '{name}': a changed one comes with a new release only";
    }

    static Bundle Open(string released, string name) =>
        Bundle.Open(name, Path.Combine(released, name + Builder.Ending), out string? error) ?? throw new InvalidDataException(error);

    /// <summary>Names the products whose new terms would not reach players, as their saves keep the old ones.</summary>
    public static IEnumerable<string> FindKeptProducts(string before, string now)
    {
        GameProfileData save = new();
        using (new World())
            Sell(before).GiveBackProgress(save);
        using var game = new World();
        var store = Sell(now);
        var offered = store.StoreItemsDict.ToDictionary(static item => item.Key, static item => Describe(item.Value));
        store.TakeProgress(save);
        foreach (var (id, item) in store.StoreItemsDict)
            if (offered.TryGetValue(id, out string? terms) && terms != Describe(item))
                yield return $"whoever has played before keeps the old terms of product '{id}': give new ones to a deal, or to a new product";

        static string Describe(StoreItemInfo item) => Json.Write(item.ProductData.ToDict());

        static ZPKorvexStoreManager Sell(string text)
        {
            new PromoFile().ProcessPromo(text);
            PromoReaders.Finish();
            return ZPKorvexStoreManager.Instance;
        }
    }

    /// <summary>Names what players would lose with its line, and gifts that do not reach whoever took the earlier one of the same number.</summary>
    public static IEnumerable<string> FindTaken(string before, string now)
    {
        var (owned, taken) = Read(before);
        var (known, given) = Read(now);
        foreach (string thing in owned.Except(known))
            yield return $"whoever has {thing} loses it: leave its line, and let a chest hold it if it is no longer sold";
        foreach (var (number, gifts) in given)
            if (taken.TryGetValue(number, out string? earlier) && earlier != gifts)
                yield return $"whoever took the earlier gift of {number} does not get the new one: give it a new number";

        static (List<string> Things, Dictionary<string, string> Gifts) Read(string text)
        {
            using var game = new World();
            new PromoFile().ProcessPromo(text);
            var offer = ConfigData.Latest<PublisherConfigData>();
            return (
                [
                    .. AttachmentManager.SharedInstance.BundleInfos.Select(static hat => $"hat {hat.AttachmentId}"),
                    .. PetManager.SharedInstance.BundleInfos.Select(static pet => $"pet {pet.PetId}"),
                    .. CharacterManager.SharedInstance.BundleInfos.Select(static character => $"character {character.CharacterID}"),
                ],
                offer
                    .Mails.Where(static mail => mail.AwardList.Count > 0)
                    .Select(static mail => ($"letter {mail.MailId}", mail.AwardList))
                    .Concat(offer.Codes.Select(static code => ($"code '{code.Code}'", code.Gifts)))
                    .ToDictionary(
                        static mail => mail.Item1,
                        static mail => Json.Write(mail.Item2.ConvertAll(static gift => (object?)gift.ToDict()))
                    )
            );
        }
    }

    /// <summary>Names new messages that only new players would be told, as all others know the numbers up to the highest one.</summary>
    public static IEnumerable<string> FindOldNews(string before, string now)
    {
        int[] known = NumbersOf(before),
            told = NumbersOf(now);
        int last = known.DefaultIfEmpty().Max();
        foreach (int number in told.Except(known))
            if (number < last)
                yield return $"whoever has played before is not told message {number}: give it a number above {last}";
        // The next text will only be compared with this one.
        if (told.DefaultIfEmpty().Max() < last)
            yield return $"message {last} is gone, but players know its number: give the next one a number above {last}";

        static int[] NumbersOf(string text) =>
            [.. from line in text.Split('\n') where line.Contains(";PROMO2;") select int.Parse(line[..line.IndexOf(';')])];
    }

    static IEnumerable<string> FindMissingTotems(string released)
    {
        var known = Open(released, Totems.Recipe.File).Things;
        return Totems
            .Titles.Where(title => !known.ContainsKey(Totems.Folder + title))
            .Select(static title => $"players never find the totem '{title}': its stone comes with a new release only");
    }
}
