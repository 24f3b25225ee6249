/*
 * Keeps the source folders under src/Zephyrine in order by searching their code as text, without
 * compiling it. The place of a row in _floors is its floor number, from Core at 0 to Game at 7,
 * and rooms of one floor may use one another. One test gathers the uses of types from higher
 * floors and compares them with _upwards both ways, so a new use fails, and so does an entry whose
 * use has gone. The other holds _floors equal to the folders on disk, because the first looks
 * nowhere else.
 */
using System.Text.RegularExpressions;

namespace Zephyrine.Tests;

/// <summary>The game is a house: whoever lives below does not depend on those above.</summary>
public partial class RoomTests
{
    /// <summary>The floors from the bottom up, with their rooms.</summary>
    static readonly string[][] _floors =
    [
        ["Core"],
        ["Config"],
        ["Sound"],
        // What belongs to the player.
        [
            "World",
            "Profile",
            "Privacy",
            "Platform",
            "Economy",
            "Collection",
            "Powers",
            "Progression",
            "Regions",
            "Store",
            "Publisher",
            "Ads",
        ],
        // What he runs through.
        ["Track", "Items", "Run"],
        ["Ui"],
        ["Classic"],
        ["Game"],
    ];

    /// <summary>Doors that everybody may knock at.</summary>
    static readonly string[] _doors = ["ZPWorldInfo", "ZPGlobals", "GameProfile"];

    /// <summary>What a room still uses of the floors above it. Each name that goes makes the house better; none should come.</summary>
    static readonly Dictionary<string, string> _upwards = new()
    {
        ["Core"] = """
            ABTests CharacterManager ClassicItem DuplicateItemManager PetManager PlayerRank PlayerStats ZPCrashlytics
            """,
        ["Config"] = """
            ABTests AlertMessagePriority Alert_SocialPopup Alert_ZPCrossPromo AttachmentManager CharacterManager ChestManager CoinSet
            CoinSetCatalogue CollectablesManager ConfigPostBoxVideo DealData DefaultLeaderboardData DeviceConfigManager
            DuplicateItemRewardData FTUEManager FTUEModule FTUEScreen FeatureKnobs HarmonyTutorialController HeadStarts HudThemeManager
            IOfferWall KorvexAdServiceInfo MailAttachment MailMessage MerchandiseData OfferWallManager OfferwallReward PauseUIVariant
            PetManager PlayerServices PostGameFTUETriggerType ProductData RealNameReport RegionChallengeDownloadData
            RegionChallengeDownloadManager SaveLoad ScrollItemType SevenSignActivity StarRewardData StreakRewardData TrackSystem
            WinBackRewardType ZPEventNames ZPKorvexStoreManager ZPPersistentData
            """,
        ["Sound"] = """
            IRunner IRunnerPowers WorldInfo
            """,
        ["World"] = """
            DownHillSlide Fall InputBlockType Luge Menu UGUIFtueDialogWidget UGUIScrollableMessageDialog UICurrencyTweenWidget
            UIDialogWidget UIImageDialogWidget UIInputDialogWidget WaterSlide ZP2TutorialTrackPacing
            """,
        ["Profile"] = """
            ZPAlertManager
            """,
        ["Privacy"] = """
            Kit
            """,
        ["Platform"] = """
            ScoreCardDialog StoreItemType UIDialogWidget
            """,
        ["Economy"] = """
            ClassicVip RewardLook StoreItemType UGUIRewardDialogWidget ZP1_RecordManager
            """,
        ["Collection"] = """
            Kit
            """,
        ["Progression"] = """
            RewardLook UGUIRewardDialogWidget
            """,
        ["Store"] = """
            GainDialog Kit RewardLook UGUIRewardDialogWidget
            """,
        ["Publisher"] = """
            GainDialog InputBlockType ParentsDialog StoreItemType UIDialogWidget UISimpleMessageMgr ZP1_RecordManager
            """,
        ["Ads"] = """
            Kit SponsorCard UGUIRegionSelectionScreen UGUIRewardDialogWidget UGUIWeeklyRewardsAdScreen UIDialogWidget UIRewardedBoostScreen
            UIWatchAds
            """,
        ["Run"] = """
            GameStart HarmonyTutorialController HudThemeManager RegionChallengeAlerts UGUIChallengeScreen UGUIHUDTheme
            ZPLoadingSplashScreenManager
            """,
        ["Ui"] = """
            ClassicStore StoreItemType
            """,
        ["Classic"] = """
            GameStart
            """,
    };

    /// <summary>
    /// Takes out line comments and ordinary string literals, so that a type named there does not
    /// count as a use. Whichever begins first wins: in "a//b" the quote comes before the slashes,
    /// so just the literal goes and the code behind it stays.
    /// </summary>
    [GeneratedRegex(@"//[^\n]*|""(?:\\.|[^""\\\n])*""")]
    private static partial Regex Silence();

    // "Wheel.Size", "new Wheel(" and "readonly Wheel", but not the members "Wheel(" and "Shape Wheel".
    [GeneratedRegex(
        @"(?<=\bnew )[A-Z]\w+|(?<![\w.]|\b(?:[A-Z]\w*|bool|double|float|int|long|object|string|uint|void)[\]>?]* )[A-Z]\w+\b(?!\()"
    )]
    private static partial Regex Use();

    /// <summary>
    /// A use counts when the lowest floor that declares the name lies above the floor of the file.
    /// Core is 0 and Sound is 2, so a Sound type named in Core is reported, while Sound may name
    /// Core's types freely.
    /// </summary>
    [Fact]
    public void Lower_rooms_do_not_depend_on_upper_ones()
    {
        string folder = Path.Combine(Root(), "src", "Zephyrine");
        var sources = _floors
            .SelectMany(
                (rooms, floor) =>
                    from room in rooms
                    from file in Directory.GetFiles(Path.Combine(folder, room), "*.cs", SearchOption.AllDirectories)
                    select (
                        Room: room,
                        Floor: floor,
                        File: Path.GetRelativePath(folder, file),
                        Text: Silence().Replace(File.ReadAllText(file), "")
                    )
            )
            .ToList();
        // A name may be declared on several floors, so the lookup keeps all of them and leaves the
        // choice of the lowest to the next query.
        var homes = sources
            .SelectMany(static source =>
                Content.SourceText.Type().Matches(source.Text).Select(type => (Name: type.Groups["name"].Value, source.Floor))
            )
            .ToLookup(static type => type.Name, static type => type.Floor);
        // Names without a home in these rooms, such as those of .NET, give an empty group. Any has
        // to come before Min, which throws on an empty sequence of numbers.
        var upwards = (
            from source in sources
            from name in Use().Matches(source.Text).Select(static use => use.Value).Distinct()
            where homes[name].Any() && homes[name].Min() > source.Floor && !_doors.Contains(name)
            select (source.Room, Name: name, source.File)
        ).ToList();
        var allowed = _upwards.SelectMany(static room =>
            room.Value.Split((char[])[' ', '\n'], StringSplitOptions.RemoveEmptyEntries).Select(name => (Room: room.Key, Name: name))
        );
        // ExceptBy also drops repeats of a pair, so if several files of a room use the same
        // forbidden name, just the first is printed. Comparing joined text with an empty one puts
        // the entries themselves into the failure message.
        Assert.Equal("", string.Join('\n', upwards.ExceptBy(allowed, static use => (use.Room, use.Name))));
        // A name that nobody needs any more would let it come back.
        Assert.Equal("", string.Join('\n', allowed.Except(upwards.Select(static use => (use.Room, use.Name)))));
    }

    /// <summary>
    /// Both sides are sorted because the disk promises no order. A folder without a floor, a floor
    /// without its folder or a room listed twice makes the sequences differ.
    /// </summary>
    [Fact]
    public void Every_room_has_its_floor() =>
        Assert.Equal(
            _floors.SelectMany(static rooms => rooms).Order(),
            Directory
                .GetDirectories(Path.Combine(Root(), "src", "Zephyrine"))
                .Select(static room => Path.GetFileName(room))
                .Where(static room => room is not ("bin" or "obj"))
                .Order()
        );

    /// <summary>
    /// Climbs from the folder of the test program to the one with the solution file, so the current
    /// directory does not matter. Above the top folder GetDirectoryName gives null and the next
    /// Path.Combine throws, so a run outside the source tree ends with an error and not in an
    /// endless loop.
    /// </summary>
    static string Root()
    {
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Zephyrine2.slnx")))
            folder = Path.GetDirectoryName(folder)!;
        return folder;
    }
}
