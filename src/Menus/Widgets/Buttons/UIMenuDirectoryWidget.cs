namespace Zephyrine;

/// <summary>The row of buttons that leads from one menu to the others.</summary>
public sealed class UIMenuDirectoryWidget(MenuButton[] buttons, SceneObject free) : Component
{
    const float Gap = 16;

    /// <param name="Event">What the publisher counts when it is pressed, and under which name.</param>
    readonly record struct Way(
        string Menu,
        string Icon,
        string Text,
        string Event,
        string Fact,
        FeatureKnobs Knob = FeatureKnobs.Unknown,
        string How = ""
    );

    static readonly Way[] _ways =
    [
        new("FE_Store", "Shop", "商店", "shop", "shop", FeatureKnobs.Store, "click"),
        new("FE_CharacterSelect", "Person", "角色", "character", "characterclick", FeatureKnobs.Character),
        new("FE_RegionSelect", "Icon_MapGeneric", "地图", "map", "mapclick", FeatureKnobs.Maps),
        new("FE_Challenges", "Star", "挑战", "map", "daychallenge", FeatureKnobs.DailyChallenges),
        new("FE_Settings", "Gear", "设置", "HomePage", "optioneUI"),
    ];

    /// <summary>Whether the menu's button does not answer yet.</summary>
    public static bool IsShut(string menu) =>
        Array.Find(_ways, way => way.Menu == menu) is { Menu: not null } way && FTUEManager.IsShut(way.Knob);

    /// <param name="frame">Its width holds all buttons.</param>
    public static UIMenuDirectoryWidget Create(SceneObject parent, Frame frame)
    {
        var row = Kit.Row(parent, "Directory", frame, Gap);
        var place = Frame.Sized(MenuButton.Size);
        var buttons = Array.ConvertAll(_ways, way => MenuButton.Create(row, place, way.Menu, way.Icon, way.Text, () => Go(way)));
        var (map, above) = (row.Find("FE_RegionSelect")!, Frame.At(Frame.Top, 0, 20, 128, 46));
        var free = Kit.Button(map, "Button_Blue", above, "试跑", 28, OpenFreeMap, "RewardedMap").Object;
        return row.Add(new UIMenuDirectoryWidget(buttons, free));
    }

    static void OpenFreeMap() => RewardedAdManager.OnRewardedMapButtonTapped("Title");

    static void Go(Way way)
    {
        Reports.Send(way.Event, (way.Fact, way.How));
        if (way.Menu == "FE_Challenges")
            UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Daily);
        else if (way.Menu == "FE_Store")
            UGUIStoreScreen.GoTo(ZPKorvexStoreManager.Instance.CountNews() > 0 ? UGUITabType.Deals : UGUITabType.Currency);
        else
            WorldInfo.UISystemController?.PushMenu(way.Menu);
    }

    /// <summary>Points to the region that a video opens, as long as one does.</summary>
    public bool OffersFreeMap;

    protected override void Created() => Object.Add(new EachSecond(Refresh));

    protected override void Enabled() => Refresh();

    /// <summary>Says behind which button something waits.</summary>
    public void Refresh()
    {
        free.Active = OffersFreeMap && RewardedAdManager.IsOfferedOnTitle;
        foreach (var (way, button) in _ways.Zip(buttons))
        {
            button.IsOpen = !FTUEManager.IsShut(way.Knob);
            // Nobody is called to a button that does not answer.
            button.News = FTUEManager.IsShut(way.Knob) ? 0 : CountNews(way.Menu, GameProfile.GetActiveUserData());
        }
    }

    static int CountNews(string menu, PlayerStats player) =>
        menu switch
        {
            "FE_Store" => ZPKorvexStoreManager.Instance.CountNews() + player.GetBadgeCountForArtifacts(),
            "FE_CharacterSelect" => player.CountCharacterCalls() + player.GetBadgeCountForAttachments() + player.CountNewPets(),
            "FE_Challenges" => CountChallenges(player),
            _ => 0,
        };

    /// <summary>
    /// Challenges of the day, the week and of friends that are still open, and a region challenge that the player does not know yet.
    /// </summary>
    static int CountChallenges(PlayerStats player)
    {
        int open = NewDailyChallengeManager.IsDailyChallengesEnabled(checkFTUE: true)
            ? NewDailyChallengeManager.GetNonAwardedChallenges(player, inRequireComplete: false).Count
                + ChallengeManager.GetNotAwardedChallenges(player).Count
            : 0;
        if (!RegionChallengeHelper.DetermineQuickAccessState(out var challenge, out bool isRunning, out _) || !isRunning)
            return open;
        var progress = player.RegionChallengePlayerDataMgr.GetRegionChallengePlayerProgress(challenge.ID);
        return progress?.Has(RegionChallengePlayerProgress.Flags.Viewed) == true ? open : open + 1;
    }
}
